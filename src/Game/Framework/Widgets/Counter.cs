namespace Q8206.Util;

/// <summary>
/// The wooden counter at the lower edge of a screen, with the return button. Other buttons can be added to <see cref="Keys"/>, which is as wide as
/// the smallest canvas.
/// </summary>
public sealed class Counter : Drawn
{
    public const float Tall = 101;

    public Node Keys { get; }
    public ReturnButton ReturnButton { get; }

    public Counter()
    {
        (Anchors, Size, Position) = ((new(0, 1), new(1, 1)), new(0, Tall), new(0, -Tall));
        BlocksTouches = true;
        Keys = Add(new Node { Size = new(Canvas.Least.X, Tall), Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        ReturnButton = Keys.Add(new ReturnButton { Bounds = new(16, 14, 196, 94) });
    }

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        sketch.Box(box, 0, Palette.Wood);
        sketch.Box(new(0, 0, box.Right, 12), 0, Palette.Tint(Palette.Wood, .3f));
        foreach (var (x, y, length) in (ReadOnlySpan<(float, float, float)>)[(228, 38, 124), (418, 30, 94), (298, 72, 164), (538, 62, 74)])
            sketch.Line(x, y, x + length, y, Palette.Shade(Palette.Wood, .12f), 4);
        sketch.Line(0, 0, box.Right, 0, Palette.Ink, 5);
    }
}
