namespace Q8206.Util;

/// <summary>
/// Great news, as paper that is being decided: the old state lies there, something hits it on the blow of its own sound, dots fly, and what is
/// new settles beside it. A touch shows how it ends, and the next one closes it.
/// </summary>
/// <example>
/// <code>
/// sealed class SoupNews : MomentDialog
/// {
///     readonly InkStamp _stamp;
///
///     public SoupNews() => _stamp = Card.Add(new InkStamp(320, Middle, ScreenWord.Home.Soup, 58, -3, 470));
///
///     protected override void Play(Sequence moment) => moment.Strike(.5f, _stamp).Insert(.5f, () => Celebrate(_stamp));
/// }
///
/// await Director.I.Dialog.ShowDialog(new SoupNews(), this); // until it has closed
/// </code>
/// </example>
public abstract class MomentDialog : DialogBase
{
    /// <summary>The height that the light comes from.</summary>
    protected const float Middle = 430;

    readonly Rays _rays;
    Sequence? _moment;

    /// <summary>In front of everything.</summary>
    protected Chads Chads { get; }

    /// <param name="veil">How dark it gets behind the news.</param>
    protected MomentDialog(float veil = .72f)
        : base(new Node { Pivot = new(.5f), Bounds = new(0, 0, Define.CanvasWidth, Define.CanvasHeight) }, veil)
    {
        _rays = Add(new Rays(1500, Palette.Yellow.WithAlpha(70), 16) { Anchor = new(.5f), Position = new(0, Middle - Canvas.Least.Y / 2) });
        Card.ToFront();
        Chads = Add(new Chads());
        SetCoverClose(true);
    }

    protected override void PoseCard(float shown, float place)
    {
        base.PoseCard(shown, place);
        _rays.Opacity = shown;
    }

    /// <summary>Puts in what happens, counted from the moment when the dialog opens. What comes later hides itself by that.</summary>
    protected abstract void Play(Sequence moment);

    public override void OpenDialog()
    {
        base.OpenDialog();
        Begin();
    }

    /// <summary>The hit of something great: light behind it, dots all over the screen.</summary>
    protected void Celebrate(Node hit, int dots = 72)
    {
        _rays.IsActive = true;
        Chads.Burst(hit, dots);
        Chads.Rain();
    }

    void Begin()
    {
        _rays.IsActive = false;
        _moment = Tween.Sequence(this);
        _moment.Unscaled();
        Play(_moment);
    }

    protected override void OnBeside()
    {
        if (_moment is { IsDone: false })
            _moment.Complete();
        else
            CloseDialog();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (_moment is not null)
            Run(Return());
    }

    /// <summary>Its screen was hidden meanwhile: it has come to its end.</summary>
    IEnumerator<Wait> Return()
    {
        yield return Wait.Frame;
        Begin();
        _moment!.Complete();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!IsActive)
            _moment = null;
    }
}

/// <summary>What hits something, and what comes of it, as parts of a sequence.</summary>
static class Blows
{
    /// <summary>A stamp comes down.</summary>
    /// <param name="at">When it hits.</param>
    public static Sequence Strike(this Sequence moment, float at, InkStamp stamp) => moment.Insert(at - InkStamp.StrikeTime, stamp.Strike());

    /// <summary>What has been hit gives way and springs back.</summary>
    public static Sequence Jolt(this Sequence moment, float at, Node sheet, float strength = 1) => moment
        .Insert(at, Tween.Punch(sheet, new(0, 16 * strength), .34f))
        .Insert(at, Tween.PunchScale(sheet, new(-.025f * strength), .26f));

    /// <summary>Something new unfolds from a part of its size, or drops in from above it.</summary>
    public static Sequence Appear(this Sequence moment, float at, Node node, Vector2 from, float seconds = .28f)
    {
        node.Opacity = 0;
        return moment.Insert(at, Tween.Value(node, 0, 1, seconds, part =>
        {
            node.Opacity = Math.Clamp(part * 3, 0, 1);
            node.Scale = Vector2.Lerp(from, Vector2.One, part);
        }).Ease(Ease.OutBack));
    }

    /// <summary>Grows for a moment, for what happens so often that nobody should have to wait for it.</summary>
    public static void Swell(this Node node, float by, float seconds = .22f)
    {
        if (node.Pivot == default)
        {
            // From its middle, and not from where it is written.
            var place = node.Bounds;
            node.Pivot = new(.5f);
            node.Bounds = place;
        }
        Tween.Kill(node);
        Tween.PunchScale(node, new(by), seconds, vibrato: 1, elasticity: 0).Unscaled();
    }

    /// <summary>A stamp strikes a paper that lies there anyway. Whatever opens above it waits so long.</summary>
    public static async Task StrikeAlone(this InkStamp stamp, Chads chads)
    {
        stamp.Strike().OnComplete(() => chads.Burst(stamp, 48));
        await Director.I.Overlay.CoverFor(.5f, stamp);
    }
}
