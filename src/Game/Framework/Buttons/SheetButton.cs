namespace Q8206.Util;

/// <summary>A button that is one sheet of paper; what is written and stuck on it lies on <see cref="Sheet"/>.</summary>
public abstract class SheetButton : PressButton
{
    const float Way = 3;

    protected PaperNode Sheet { get; }

    protected SheetButton(Vector2 size)
    {
        Size = size;
        Sheet = Add(new PaperNode(DrawSheet));
        Sheet.Fill();
    }

    protected abstract void DrawSheet(Sketch sketch, SKRect box);

    /// <summary>How high it lies over its shadow: 1 at rest, 0 when pressed.</summary>
    protected float Lift => 1 - Math.Clamp(Sunk, 0, 1);

    protected override void OnSink(float depth)
    {
        Sheet.Y = depth * Way;
        Sheet.Redraw();
    }

    protected override void OnEnableChange() => Sheet.IsGrey = !IsEnable;
}
