namespace Q8206.Util;

/// <summary>A tab of a folder; it stands on the panel's upper edge. The chosen one is a part of the page below it.</summary>
public sealed class Tab : TouchArea
{
    readonly PaperNode _paper;
    readonly Label _text;

    public bool IsChosen
    {
        get;
        set
        {
            field = value;
            Restyle();
        }
    }
    public bool IsGrey
    {
        get => _paper.IsGrey;
        set
        {
            _paper.IsGrey = value;
            Restyle();
        }
    }

    public Tab(string text)
    {
        _paper = Add(new PaperNode(Draw));
        _paper.Fill();
        _text = Add(new Label(text));
        Restyle();
    }

    protected override void OnResize() => Restyle();

    float Top => IsChosen ? 0 : 9;

    void Restyle()
    {
        _paper.Redraw();
        _text.Bounds = new(18, Top + 2, Width - 18, Height);
        _text.Style = Lettering.Word with { Size = 25, Colour = IsGrey ? Palette.Stone : IsChosen ? Palette.Ink : Palette.Shade(Palette.Bark, .3f) };
    }

    void Draw(Sketch sketch, SKRect r)
    {
        var paper = _paper.In(IsChosen ? Palette.Card : Palette.Shade(Palette.Manila, .06f));
        float top = Top;
        sketch.Piece($"M2 {r.Bottom}L12 {top + 12}Q14 {top} 26 {top}H{r.Right - 26}Q{r.Right - 14} {top} {r.Right - 12} {top + 12}L{r.Right - 2} {r.Bottom}z", paper, shade: 0);
        if (IsChosen)
            sketch.Box(new(5, r.Bottom - 3, r.Right - 5, r.Bottom + 4), 0, paper);
    }
}

/// <summary>A slider that looks like a ruler with a pin. Height 56: the whole pin can be touched.</summary>
public sealed class Ruler : Slider
{
    readonly PaperNode _look;

    public Ruler() => (_look = Add(new PaperNode(Draw))).Fill();

    protected override void OnChange()
    {
        if (_look == null)
            return; // the base class is still being built
        _look.IsGrey = !IsEnable;
        _look.Redraw();
    }

    void Draw(Sketch sketch, SKRect r)
    {
        var (x, y) = (Knob, r.MidY);
        sketch.Piece(new SKRect(0, y - 13, r.Right, y + 13), 7, 2, _look.In(Palette.Manila), shade: 0, drop: 3);
        sketch.Box(new(3, y - 10, x, y + 10), 4, _look.In(Palette.Green));
        for (int i = 1; i < 20; i++)
            sketch.Line(r.Width * i / 20, y + 10, r.Width * i / 20, y + (i % 5 == 0 ? 0 : 5), Palette.Ink.WithAlpha(150), 2.5f);
        sketch.Piece($"O{x} {y} {(IsPressed ? 25 : 22)}", _look.In(Palette.Red), drop: 4);
        sketch.Fill($"O{x - 6} {y - 7} 5", Palette.Mix(_look.In(Palette.Red), Palette.Card, .6f));
    }
}

/// <summary>Shows how far a view is scrolled, and can be dragged; it is 20 wide and hides when there is nothing to scroll.</summary>
public sealed class ScrollBar : Drawn, IDragTarget, IWheelTarget
{
    readonly ScrollView _view;
    readonly Drawn _knob;
    float _from;

    public ScrollBar(ScrollView view)
    {
        _view = view;
        _knob = Add(new Drawn((sketch, r) =>
        {
            sketch.Piece(r, 9, 1, Palette.Steel, 3.5f, 3);
            for (int i = -1; i <= 1; i++)
                sketch.Line(6, r.MidY + i * 7, 14, r.MidY + i * 7, Palette.Char, 3);
        }));
    }

    protected override void OnLateUpdate()
    {
        float part = _view.Height / MathF.Max(_view.Content.Height, 1), high = MathF.Min(MathF.Max(56, Height * part), Height);
        Opacity = part < 1 ? 1 : 0;
        LetsTouchesThrough = part >= 1;
        _knob.Size = new(20, high);
        _knob.Y = _view.End.Y > 0 ? (Height - high) * Math.Clamp(_view.Scroll.Y / _view.End.Y, 0, 1) : 0;
    }

    public void OnDragBegin(Pointer pointer)
    {
        _view.StopMovement();
        _from = _view.Scroll.Y;
    }

    /// <summary>The knob stays under the pointer, so that the view moves the other way than under a finger, and farther.</summary>
    public void OnDrag(Pointer pointer)
    {
        float moved = (pointer.Position.Y - pointer.PressedAt.Y) / BoxMatrix.M22, way = MathF.Max(Height - _knob.Height, 1);
        _view.Scroll = _view.Scroll with { Y = Math.Clamp(_from + moved / way * _view.End.Y, 0, _view.End.Y) };
    }

    public void OnDragEnd(Pointer pointer) { }

    public void OnWheel(Vector2 clicks) => _view.OnWheel(clicks);

    protected override void OnSketch(Sketch sketch, SKRect r) => sketch.Box(new(5, 0, 15, r.Bottom), 5, Palette.Ink.WithAlpha(50));
}
