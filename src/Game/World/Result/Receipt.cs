namespace Q8206.World.UI;

/// <summary>Paper that a printer pushes out, down to its torn edge.</summary>
sealed class Receipt : Node
{
    const float Slot = 92, Left = 36, Wide = 568, Tall = 780, Shadow = 24, Teeth = 12;

    readonly Panel _paper;
    readonly Node _printer;

    /// <summary>What is printed on it, at its final place. It is seen as far as the paper is out.</summary>
    public Node Print { get; }

    public Receipt()
    {
        Size = Canvas.Least;
        var window = Add(new Mask { Bounds = new(0, Slot, 640, Slot + Tall + Shadow) });
        _paper = window.Add(new Panel(PanelKind.Receipt, Palette.Card, 10) { Bounds = SKRect.Create(Left, -Tall, Wide, Tall) });
        _printer = Add(new Drawn(new(16, 72, 624, 104), static (sketch, box) =>
        {
            sketch.Piece(box, 12, 1, Palette.Char, 5, 0, 6);
            sketch.Box(new(20, 12, box.Right - 20, 20), 4, Palette.Ink);
        }));
        Print = Add(new Mask { Size = new(Canvas.Least.X, 0) });
    }

    protected override void OnUpdate() => Print.Size = new(Canvas.Least.X, MathF.Max(0, Slot + _paper.Y + Tall - Teeth));

    /// <summary>Prints on until the edge has come so far down.</summary>
    public Tween PrintTo(float edge, float seconds) =>
        Tween.MoveY(_paper, edge - Slot - Tall, seconds).Ease(Ease.Linear).Unscaled();

    /// <summary>Something else hides where the paper comes from.</summary>
    public void HidePrinter() => Tween.Fade(_printer, 0, 0.2f).Unscaled();
}
