namespace Q8206.Util;

/// <summary>A dotted line between two parts of a card.</summary>
public sealed class Dots() : Drawn(static (sketch, box) => sketch.Stroke($"M2 {box.MidY}H{box.Right - 2}", Palette.PaperShade, 4, 1, 10));
