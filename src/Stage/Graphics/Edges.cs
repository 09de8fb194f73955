namespace Stage;

/// <summary>Widths along the four sides of a box, in units.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom);
