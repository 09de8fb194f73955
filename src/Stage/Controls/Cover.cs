namespace Stage;

/// <summary>
/// Covers its box with one colour in the order that a grey picture gives: its dark places first. At 0 it is not there, at 1 it covers all.
/// </summary>
public sealed class Cover : Node, IColoured
{
    /// <summary>Half the range of greys over which an edge is softened.</summary>
    const float Softness = 0.02f;

    Dissolve? _dissolve;

    public Rgba Colour { get; set; } = new(0, 0, 0, 255);

    /// <summary>The grey picture; without one the cover comes all at once.</summary>
    public ITexture? Mask
    {
        get => _dissolve?.Mask;
        set => _dissolve = value is null ? null : new Dissolve(value) { IsDarkFirst = true };
    }

    public float Range { get; set; }

    protected internal override void OnDraw(Painter painter)
    {
        if (Range <= 0) return;
        if (_dissolve != null) _dissolve.Threshold = Range * (1 + 2 * Softness) - Softness;
        painter.List.Dissolve = Range < 1 ? _dissolve : null;
        painter.Fill(default, Size, Colour);
        painter.List.Dissolve = null;
    }
}
