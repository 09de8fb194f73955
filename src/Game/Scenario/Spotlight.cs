namespace Q8206.Util;

/// <summary>
/// Lies over a screen while somebody teaches: nothing below it can be touched but the one thing that it points at. That is lit, and all else
/// lies in the dark.
/// </summary>
public sealed class Spotlight : Node
{
    public const float Darkness = 0.5f;

    const float Margin = 8, Corner = 16, FadeTime = 0.15f;

    /// <summary>What has been pressed may lead elsewhere: the screen would flash up on the way.</summary>
    const float Linger = 0.07f;

    /// <summary>From anything on a screen to its farthest edge.</summary>
    const float Far = 2400;

    readonly Drawn _dark;
    readonly GuideArrow _arrow;
    Node? _lit;

    /// <summary>The list in which the lit thing lies. It stands still meanwhile, or that could be drawn out of reach.</summary>
    ScrollView? _list;
    Direction4 _dir;
    SKRect _edges;

    public Spotlight()
    {
        Fill();
        BlocksTouches = true;
        // A line that is so wide that nobody sees more of it than its inner edge.
        _dark = Add(new Drawn(static (sketch, box) =>
        {
            const float Out = Margin + Far / 2;
            sketch.Stroke($"B{-Out} {-Out} {box.Width + 2 * Out} {box.Height + 2 * Out} {Corner + Far / 2}",
                Palette.Ink.WithAlpha((byte)(255 * Darkness)), Far);
        }));
        _dark.Opacity = 0;
        _arrow = Add(new GuideArrow { IsActive = false });
    }

    /// <summary>What can be touched of the thing that it points at.</summary>
    public Node? Usable { get; private set; }

    /// <summary>Can be touched all the time.</summary>
    public Node? Free { get; set; }

    /// <param name="lit">What is seen.</param>
    /// <param name="usable">The part of it that can be touched, if it is not all.</param>
    /// <param name="isSudden">It has been dark already.</param>
    public void PointAt(Node lit, Direction4 dir, Node? usable = null, bool isSudden = false)
    {
        (_lit, _dir, Usable, _edges) = (lit, dir, usable ?? lit, default);
        Hold(lit.Above<ScrollView>());
        _arrow.IsActive = true;
        Tween.Kill(_dark);
        if (isSudden)
            _dark.Opacity = 1;
        else
            _dark.Opacity = MathF.Max(_dark.Opacity, Director.I.Dialog.Dusk.TakeFor(Darkness));
        Tween.Fade(_dark, 1, FadeTime).Unscaled();
        Follow();
    }

    /// <summary>Points at nothing any more; all is light, and out of reach.</summary>
    public void Release()
    {
        _lit = Usable = null;
        Hold(null);
        _arrow.IsActive = false;
        Tween.Kill(_dark);
        Tween.Fade(_dark, 0, FadeTime).Delay(Linger).Unscaled();
    }

    void Hold(ScrollView? list)
    {
        _list?.CanScroll = true;
        _list = list;
        _list?.CanScroll = false;
    }

    /// <summary>What was still fading when its screen went is gone when that comes back.</summary>
    protected override void OnDisable()
    {
        if (_lit != null)
            return;
        Tween.Kill(_dark);
        _dark.Opacity = 0;
    }

    public override bool Contains(Vector2 point) => !(Usable?.Contains(point) ?? false) && !(Free?.Contains(point) ?? false);

    /// <summary>Where a thing is on the screen.</summary>
    public static SKRect EdgesOf(Node thing)
    {
        var (from, to) = (Vector2.Transform(default, thing.BoxMatrix), Vector2.Transform(thing.Size, thing.BoxMatrix));
        return new(MathF.Min(from.X, to.X), MathF.Min(from.Y, to.Y), MathF.Max(from.X, to.X), MathF.Max(from.Y, to.Y));
    }

    protected override void OnLateUpdate() => Follow();

    /// <summary>Things bob, windows change their shape, and whoever is hired leaves the list.</summary>
    void Follow()
    {
        if (_lit is { IsGone: true })
            Release();
        if (_lit is null)
            return;
        var edges = EdgesOf(_lit);
        if (_edges == edges)
            return;
        _dark.Bounds = _edges = edges;
        _arrow.PointAt(edges, _dir);
    }
}
