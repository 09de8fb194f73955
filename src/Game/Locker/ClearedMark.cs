namespace Q8206.Locker;

/// <summary>The stamp on the papers of a stage that has been cleared; (x, y) is its middle.</summary>
public sealed class ClearedMark : Node
{
    public ClearedMark(float x, float y, float radius)
    {
        Pivot = new(.5f);
        Bounds = new(x - radius, y - radius, x + radius, y + radius);
        Rotation = -14;
        Add(new Drawn((sketch, box) => sketch.Fill($"O{box.MidX} {box.MidY} {radius}", Palette.Card.WithAlpha(215)))).Fill();
        this.Icon("cleared", -.2f * radius, -.2f * radius, radius * 2.4f);
    }
}
