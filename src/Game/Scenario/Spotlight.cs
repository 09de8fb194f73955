namespace Q8206.Util;

/// <summary>Covers the screen during a lesson. One thing is lit and can be touched; everything else is dark and cannot.</summary>
public sealed class Spotlight : Node
{
    public const float Darkness = 0.5f;

    const float Margin = 8, Corner = 16, FadeTime = 0.15f;

    /// <summary>
    /// How long the dark stays after the lit thing was pressed. If that leads to another screen, this one would otherwise light up for a moment.
    /// </summary>
    const float Linger = 0.07f;

    /// <summary>Larger than any distance on a screen.</summary>
    const float Far = 2400;

    readonly Drawn _dark;
    readonly GuideArrow _arrow;
    Node? _lit;

    /// <summary>The list that contains the lit thing. It cannot be scrolled meanwhile, as the thing might leave the screen.</summary>
    ScrollView? _list;
    Direction4 _dir;
    SKRect _edges;

    public Spotlight()
    {
        Fill();
        BlocksTouches = true;
        // The dark is the outline of a box around the lit thing, so thick that it covers the rest of the screen.
        _dark = Add(new Drawn(static (sketch, box) =>
        {
            const float Out = Margin + Far / 2;
            sketch.Stroke($"B{-Out} {-Out} {box.Width + 2 * Out} {box.Height + 2 * Out} {Corner + Far / 2}",
                Palette.Ink.WithAlpha((byte)(255 * Darkness)), Far);
        }));
        _dark.Opacity = 0;
        _arrow = Add(new GuideArrow { IsActive = false });
    }

    /// <summary>The part of the lit thing that can be touched.</summary>
    public Node? Usable { get; private set; }

    /// <summary>Something that can be touched all the time, whether it is lit or not.</summary>
    public Node? Free { get; set; }

    /// <param name="lit">What is lit.</param>
    /// <param name="usable">The part of it that can be touched, if it is not all.</param>
    /// <param name="isSudden">Without a fade, as the screen has been dark already.</param>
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

    /// <summary>Lights the whole screen again. Nothing on it can be touched.</summary>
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

    /// <summary>If the screen is hidden during a fade, the fade has ended when it comes back.</summary>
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
        var box = thing.BoxMatrix;
        // Two of its corners are enough only where it isn't turned.
        Vector2 across = Vector2.TransformNormal(new(thing.Width, 0), box), down = Vector2.TransformNormal(new(0, thing.Height), box);
        var from = box.Translation + Vector2.Min(across, default) + Vector2.Min(down, default);
        var to = box.Translation + Vector2.Max(across, default) + Vector2.Max(down, default);
        return new(from.X, from.Y, to.X, to.Y);
    }

    protected override void OnLateUpdate() => Follow();

    /// <summary>Keeps to the lit thing: it may move, change with the window, or disappear.</summary>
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
