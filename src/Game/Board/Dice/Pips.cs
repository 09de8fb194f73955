namespace Q8206.World.Sugoroku.Dice;

/// <summary>The eyes of dice.</summary>
static class Pips
{
    /// <summary>Place and size on a face of 200 × 200 around its middle, for 1 to 6.</summary>
    static readonly (float X, float Y, float Radius)[][] All =
    [
        [(0, 0, 34)], [(-42, -42, 19), (42, 42, 19)], [(-46, -46, 19), (0, 0, 19), (46, 46, 19)],
        [(-42, -42, 19), (42, -42, 19), (-42, 42, 19), (42, 42, 19)],
        [(-46, -46, 18), (46, -46, 18), (0, 0, 18), (-46, 46, 18), (46, 46, 18)],
        [(-42, -50, 18), (42, -50, 18), (-42, 0, 18), (42, 0, 18), (-42, 50, 18), (42, 50, 18)],
    ];

    /// <summary>As an outline around a point.</summary>
    public static string Of(int number, float x, float y, float scale) =>
        string.Concat(All[number - 1].Select(pip => $"O{x + pip.X * scale} {y + pip.Y * scale} {pip.Radius * scale}"));
}
