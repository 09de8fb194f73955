using Q8206.Definition;
using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>
/// Pages side by side, 640 wide, under a title with arrows and dots. Arrows and a flick turn to the next one; behind the last comes the first.
/// </summary>
public abstract class Pager : Node, IDragTarget
{
    /// <summary>Where the pages begin.</summary>
    protected const float Head = 104;

    const float PageTime = 0.15f, PageWidth = Define.CanvasWidth;

    /// <summary>A finger must get farther than fifty pixels of a phone 1080 wide from one frame to the next.</summary>
    const float Flick = 50.5f, PhonePixels = 1080 / Define.CanvasWidth;

    readonly Node _contentRoot;
    readonly Label _title;
    readonly Drawn _circles;
    readonly int _count;
    Pointer? _finger;
    float _before;

    /// <param name="count">Of pages.</param>
    /// <param name="high">Of a page.</param>
    protected Pager(int count, float high, SKColor tape)
    {
        _count = count;
        Size = new(PageWidth, Head + high);
        Add(new Drawn((sketch, box) => sketch.Tape(box, tape)) { Bounds = new(160, 20, 480, 72) });
        _title = this.Write("", new SKRect(176, 22, 464, 74),
            Lettering.Word with { Size = 30, Colour = Palette.IsDark(tape) ? Palette.Card : Palette.Ink });
        Add(new PageArrow(76, 46, isLeft: true)).SetClick(() => ChangePage(Index - 1));
        Add(new PageArrow(564, 46, isLeft: false)).SetClick(() => ChangePage(Index + 1));
        _circles = Add(new Drawn(DrawCircles) { Bounds = new(0, 78, PageWidth, 94) });
        var view = Add(new Mask { Bounds = new(0, Head - 14, PageWidth, Head + high) });
        _contentRoot = view.Add(new Node { Name = "Pages", Position = new(0, 14) });
    }

    /// <summary>The page in view.</summary>
    public int Index { get; private set; }

    /// <summary>Another page came into view.</summary>
    public Action? Changed { get; init; }

    protected abstract string TitleOf(int index);

    /// <summary>Remembers which page the player has turned to.</summary>
    protected abstract void Keep(int index);

    protected T AddPage<T>(T page) where T : Node
    {
        page.Position = new(_contentRoot.Children.Count * PageWidth, 0);
        return _contentRoot.Add(page);
    }

    float Place => -Index * PageWidth;

    /// <summary>Shows a page at once and without a word.</summary>
    protected void Open(int index)
    {
        Show(index);
        _contentRoot.X = Place;
    }

    void Show(int index)
    {
        Index = (index + _count) % _count;
        _title.Text = TitleOf(Index);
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

    /// <summary>Looked at once a frame, so that a mouse that reports a thousand times a second turns pages as well.</summary>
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
