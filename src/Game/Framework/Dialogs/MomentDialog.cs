namespace Q8206.Util;

/// <summary>
/// Announces great news with an animation: the old state is shown, something hits it in time with a sound, dots fly, and the new state appears beside
/// it. A touch skips to the end, and the next one closes the dialog.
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
    /// <summary>The height of the middle of the rays behind the news.</summary>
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

    /// <summary>
    /// Adds the steps of the animation. Their times count from the opening of the dialog. Things added with <see cref="Blows.Appear"/> are hidden at
    /// first.
    /// </summary>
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

    /// <summary>If the screen was hidden during the animation, it shows the end of it when it comes back.</summary>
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

/// <summary>The steps of such an animation: something is hit, and something new appears.</summary>
static class Blows
{
    /// <summary>Brings a stamp down.</summary>
    /// <param name="at">When it hits.</param>
    public static Sequence Strike(this Sequence moment, float at, InkStamp stamp) => moment.Insert(at - InkStamp.StrikeTime, stamp.Strike());

    /// <summary>Lets a sheet that was hit give way and spring back.</summary>
    public static Sequence Jolt(this Sequence moment, float at, Node sheet, float strength = 1) => moment
        .Insert(at, Tween.Punch(sheet, new(0, 16 * strength), .34f))
        .Insert(at, Tween.PunchScale(sheet, new(-.025f * strength), .26f));

    /// <summary>Lets something new appear: it grows from a part of its size, or shrinks from a larger one.</summary>
    public static Sequence Appear(this Sequence moment, float at, Node node, Vector2 from, float seconds = .28f)
    {
        node.Opacity = 0;
        return moment.Insert(at, Tween.Value(node, 0, 1, seconds, part =>
        {
            node.Opacity = Math.Clamp(part * 3, 0, 1);
            node.Scale = Vector2.Lerp(from, Vector2.One, part);
        }).Ease(Ease.OutBack));
    }

    /// <summary>
    /// Lets something grow for a moment. It is for news that come so often that the player should not have to wait for an animation.
    /// </summary>
    public static void Swell(this Node node, float by, float seconds = .22f)
    {
        Tween.Kill(node);
        Tween.PunchScale(node, new(by), seconds, vibrato: 1, elasticity: 0).Unscaled();
        // From its middle, wherever its own place is counted from.
        Tween.Punch(node, by * (node.Pivot - new Vector2(.5f)) * node.Size, seconds, vibrato: 1, elasticity: 0).Unscaled();
    }

    /// <summary>
    /// Brings a stamp down on a paper that is on the screen already. It ends when the player has seen it, so that a dialog can open over it.
    /// </summary>
    public static async Task StrikeAlone(this InkStamp stamp, Chads chads)
    {
        stamp.Strike().OnComplete(() => chads.Burst(stamp, 48));
        await Director.I.Overlay.CoverFor(.5f, stamp);
    }
}
