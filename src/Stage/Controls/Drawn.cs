namespace Stage;

/// <summary>
/// A node that sketches what it looks like. It sketches again only after <see cref="Redraw"/> or when its size has changed;
/// all other frames just draw the result.
/// </summary>
/// <param name="look">What to sketch in the box, whose upper left corner is (0, 0); classes may override <see cref="OnSketch"/> instead.</param>
public class Drawn(Action<Sketch, SKRect>? look = null) : Node, IColoured
{
    readonly Sketch _sketch = new();
    float _pixelsPerUnit;

    /// <summary>The same with its place first, for a sketch of several lines.</summary>
    public Drawn(SKRect bounds, Action<Sketch, SKRect> look) : this(look) => Bounds = bounds;

    /// <summary>Laid over all its colours; white leaves them as they are.</summary>
    public Rgba Colour { get; set; } = Rgba.White;

    /// <summary>
    /// Leaves out what lies beyond a line of its box: a point of the line, and the way across it of length 1. Free to change every frame.
    /// </summary>
    public (Vector2 Edge, Vector2 Way)? CutOff { get; set; }

    protected virtual void OnSketch(Sketch sketch, SKRect box) => look?.Invoke(sketch, box);

    /// <summary>Sketches anew before it is seen next.</summary>
    public void Redraw() => _pixelsPerUnit = 0;

    /// <summary>Sets what belongs to the sketch, and sketches anew if that changes it.</summary>
    protected void Set<T>(ref T part, T value)
    {
        if (EqualityComparer<T>.Default.Equals(part, value))
            return;
        part = value;
        Redraw();
    }

    /// <summary>Sketches already what will be seen later, so that it does not hold up the frame in which it appears.</summary>
    public void Prepare() => SketchFor(Engine.Current.Canvas.PixelsPerUnit);

    void SketchFor(float pixelsPerUnit)
    {
        _pixelsPerUnit = pixelsPerUnit;
        _sketch.Begin(pixelsPerUnit);
        OnSketch(_sketch, new(0, 0, Width, Height));
    }

    protected override void OnResize() => Redraw();

    protected internal override void OnDraw(Painter painter)
    {
        float now = new Vector2(painter.Box.M11, painter.Box.M12).Length();
        // A control that grows and shrinks for a moment keeps its triangles.
        if (now > _pixelsPerUnit * 1.5f || now < _pixelsPerUnit * 0.4f)
            SketchFor(now);
        if (CutOff is { } cut)
            _sketch.DrawBehind(painter.List, painter.Blank, painter.Box, Colour, cut.Edge, cut.Way);
        else
            Draw(painter, _sketch);
    }

    /// <summary>Draws what has been sketched: once, in its box.</summary>
    protected virtual void Draw(Painter painter, Sketch sketch) => sketch.Draw(painter.List, painter.Blank, painter.Box, Colour);
}
