namespace Stage;

public enum Align { Left, Centre, Right }
public enum VAlign { Top, Middle, Bottom }

/// <summary>How a text looks. Change single values with <c>with</c>.</summary>
public sealed record TextStyle(float Size = 26, FontWeight Weight = FontWeight.Bold)
{
    public Rgba Colour { get; init; } = new(0x2F, 0x2B, 0x3A, 0xFF);
    public Align Align { get; init; }
    public VAlign VAlign { get; init; } = VAlign.Middle;
    public bool Wraps { get; init; } = true;

    /// <summary>In sizes.</summary>
    public float LineHeight { get; init; } = 1.3f;

    /// <summary>Lines keep their distance when the letters get smaller: they stand on ruled paper.</summary>
    public bool IsRuled { get; init; }

    /// <summary>A text too long for its box shrinks to this size. Smaller letters cannot be read, so what is still too long is squeezed.</summary>
    public float MinSize { get; init; } = 20;
    public Rgba Outline { get; init; } = Rgba.White;
    public float OutlineWidth { get; init; }
    public Rgba Shadow { get; init; }
    public Vector2 ShadowOffset { get; init; }
}
