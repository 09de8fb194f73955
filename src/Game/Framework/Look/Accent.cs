namespace Q8206.Util;

/// <summary>The colours for papers and tapes that belong to a world.</summary>
public static class Accent
{
    static readonly SKColor[] Worlds =
    [
        Palette.Leaf, Palette.Manila, Palette.Sky, Palette.Pink, Palette.Blue, Palette.Orange, Palette.Plum, Palette.Green, Palette.Lilac,
        Palette.Brick,
    ];

    public static SKColor Of(int world) => Worlds[Math.Clamp(world, 1, Worlds.Length) - 1];

    /// <summary>The colour of the paper.</summary>
    public static SKColor PaperOf(int world) => Palette.Tint(Of(world), .62f);

    /// <summary>The colour of the tape, which is dark enough for white letters.</summary>
    public static SKColor TapeOf(int world) => Of(world) is var colour && Palette.IsDark(colour) ? colour : Palette.Shade(colour, .35f);
}
