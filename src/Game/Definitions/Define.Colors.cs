using Stage;

namespace Q8206.Definition;

public static partial class Define
{
    /// <summary>Colour of the bar over the head of one of ours whose health is so full, 0 to 1.</summary>
    public static Rgba GetHPBarColor(float value) => BarColor(value, Solid(50, 255, 64), Solid(255, 192, 0), Solid(250, 0, 6));

    /// <summary>The same for the bar on his card.</summary>
    public static Rgba GetStatusHPBarColor(float value) => BarColor(value, Solid(83, 180, 1), Solid(255, 192, 0), Solid(180, 1, 5));

    /// <summary>The same for the big bar of a boss.</summary>
    public static Rgba GetBossMainHPBarColor(float value) => BarColor(value, Solid(68, 255, 0), Solid(255, 232, 0), Solid(250, 0, 6));

    static Rgba BarColor(float value, Rgba green, Rgba yellow, Rgba red) => value < 0.2f ? red : value < 0.5f ? yellow : green;

    static Rgba Solid(byte red, byte green, byte blue) => new(red, green, blue, 255);
}
