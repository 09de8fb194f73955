namespace Q8206.Util;

/// <summary>Pages side by side. Arrows and a flick turn to the next one; behind the last comes the first.</summary>
public abstract class PageTurner : Node, IDragTarget
{
    /// <summary>How far a finger must move within a frame to turn the page, in pixels of a screen that is 1080 wide.</summary>
    const float Flick = 50.5f, PhonePixels = 1080 / Define.CanvasWidth;

    readonly float _pageWidth;
    readonly Node _view, _contentRoot;
    readonly Drawn _circles;
    readonly int _count;
    Pointer? _finger;
    float _before;

    /// <param name="count">The number of pages.</param>
    /// <param name="page">The bounds of the page in view.</param>
    /// <param name="arrow">The middle of the left arrow. The right one is at the same distance from the right edge.</param>
    /// <param name="dots">The height of the dots that show which page is in view.</param>
    protected PageTurner(int count, SKRect page, Vector2 arrow, float dots)
    {
        const float shadows = 14;
        (_count, _pageWidth) = (count, page.Width);
        Size = new(page.Width, page.Bottom);
        _view = Add(new Mask { Bounds = page with { Top = page.Top - shadows } });
        _contentRoot = _view.Add(new Node { Name = "Pages", Position = new(0, shadows) });
        Add(new PageArrow(arrow.X, arrow.Y, isLeft: true)).SetClick(() => ChangePage(Index - 1));
        Add(new PageArrow(page.Width - arrow.X, arrow.Y, isLeft: false)).SetClick(() => ChangePage(Index + 1));
        _circles = Add(new Drawn(DrawCircles) { Bounds = new(0, dots - 8, page.Width, dots + 8) });
    }

    /// <summary>Seconds from one page to the next.</summary>
    protected float PageTime { get; init; } = 0.15f;

    /// <summary>The page in view.</summary>
    public int Index { get; private set; }

    /// <summary>Changes the height of the whole, and that of the pages with it.</summary>
    protected void Stretch(float height) => (_view.Height, Height) = (_view.Height + height - Height, height);

    /// <summary>Called when another page has come into view.</summary>
    public Action? Changed { get; init; }

    /// <summary>Called when a page comes into view.</summary>
    protected virtual void OnShow() { }

    /// <summary>Stores to which page the player has turned.</summary>
    protected virtual void Keep(int index) { }

    protected T AddPage<T>(T page) where T : Node
    {
        page.Position = new(_contentRoot.Children.Count * _pageWidth, 0);
        return _contentRoot.Add(page);
    }

    float Place => -Index * _pageWidth;

    /// <summary>Shows a page at once, without an animation or a sound.</summary>
    protected void Open(int index)
    {
        Show(index);
        _contentRoot.X = Place;
    }

    void Show(int index)
    {
        Index = (index + _count) % _count;
        OnShow();
        _circles.Redraw();
        Changed?.Invoke();
    }

    public void ChangePage(int index)
    {
        if (index == Index)
            return;
        Show(index);
        Director.I.Sound.PlaySe(SeDefine.ChangePage);
        Keep(Index);
        Run(Move());
    }

    IEnumerator<Wait> Move()
    {
        float from = _contentRoot.X;
        Director.I.Overlay.SetEnableCover(true, this);
        for (float elapsed = 0; elapsed < PageTime; elapsed += Time.Unscaled)
        {
            _contentRoot.X = from + (Place - from) * elapsed / PageTime;
            yield return Wait.Frame;
        }
        _contentRoot.X = Place;
        Director.I.Overlay.SetEnableCover(false);
    }

    void DrawCircles(Sketch sketch, SKRect box)
    {
        for (int i = 0; i < _count; i++)
            sketch.Fill($"O{box.MidX + (i - (_count - 1) / 2f) * 26} {box.MidY} 7", i == Index ? Palette.Ink : Palette.Ink.WithAlpha(80));
    }

    public void OnDragBegin(Pointer pointer) => (_finger, _before) = (pointer, pointer.Position.X);
    public void OnDrag(Pointer pointer) { }

    public void OnDragEnd(Pointer pointer)
    {
        Swipe();
        _finger = null;
    }

    /// <summary>
    /// Reads the finger's position once a frame. A mouse reports so often that its single movements would be too short to turn a page.
    /// </summary>
    protected override void OnUpdate() => Swipe();

    void Swipe()
    {
        if (_finger is null)
            return;
        float way = (_finger.Position.X - _before) * PhonePixels;
        _before = _finger.Position.X;
        if (MathF.Abs(way) <= Flick)
            return;
        _finger = null;
        ChangePage(Index - MathF.Sign(way));
    }

    protected override void OnDisable()
    {
        _finger = null;
        _contentRoot.X = Place;
    }
}

/// <summary>A pager that is 640 wide, with a title on tape between the arrows.</summary>
public abstract class Pager : PageTurner
{
    protected const float Head = 104;

    readonly Label _title;

    /// <param name="count">The number of pages.</param>
    /// <param name="high">The height of a page.</param>
    protected Pager(int count, float high, SKColor tape) : base(count, new(0, Head, Define.CanvasWidth, Head + high), new(76, 46), 86)
    {
        Add(new Drawn((sketch, box) => sketch.Tape(box, tape)) { Bounds = new(160, 20, 480, 72) });
        _title = this.Write("", new SKRect(176, 22, 464, 74),
            Lettering.Word with { Size = 30, Colour = Palette.IsDark(tape) ? Palette.Card : Palette.Ink });
    }

    protected abstract string TitleOf(int index);

    protected override void OnShow() => _title.Text = TitleOf(Index);
}
