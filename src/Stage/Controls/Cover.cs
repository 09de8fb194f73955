namespace Stage;

/// <summary>
/// Covers its box with one colour in the order that a grey picture gives: its dark places first. At 0 it is not there, at 1 it covers all.
/// </summary>
public sealed class Cover : Node, IColoured
{
    /// <summary>Half the range of greys over which an edge is softened.</summary>
    const float Softness = 0.006f;

    Dissolve[] _cuts = [];

    public Rgba Colour { get; set; } = new(0, 0, 0, 255);

    /// <summary>What is seen of the cut, from the cover outwards; widths count in greys.</summary>
    public (float Width, Rgba Colour)[] Edge { get; init; } = [];

    /// <summary>The grey picture; without one the cover comes all at once.</summary>
    public ITexture? Mask
    {
        get => _cuts is [var cut, ..] ? cut.Mask : null;
        set => _cuts = value is null ? [] : [.. Enumerable.Range(0, Edge.Length + 1).Select(_ => new Dissolve(value) { IsDarkFirst = true })];
    }

    public float Range { get; set; }

    protected internal override void OnDraw(Painter painter)
    {
        if (Range <= 0)
            return;
        if (Range < 1 && _cuts.Length > 0)
            Cut(painter);
        else
            painter.Fill(default, Size, Colour);
    }

    void Cut(Painter painter)
    {
        float all = 1 + 2 * Softness;
        foreach (var (width, _) in Edge)
            all += width;
        float threshold = Range * all - Softness;
        for (int i = Edge.Length; i >= 0; i--)
        {
            _cuts[i].Threshold = threshold;
            painter.List.Dissolve = _cuts[i];
            painter.Fill(default, Size, i == 0 ? Colour : Edge[i - 1].Colour);
            if (i > 0)
                threshold -= Edge[i - 1].Width;
        }
        painter.List.Dissolve = null;
    }
}
