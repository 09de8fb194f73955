using Stage;

namespace Q8206.Definition;

public static partial class Define
{
    public static readonly Rgba CooperationColor_Red = Solid(241, 57, 57);
    public static readonly Rgba CooperationColor_Blue = Solid(117, 106, 255);
    public static readonly Rgba CooperationColor_Green = Solid(0, 255, 126);
    public static readonly Rgba CooperationColor_Orange = Solid(255, 150, 0);
    public static readonly Rgba CooperationColor_Gold = Solid(255, 192, 0);
    public static readonly Rgba CooperationColor_Yellow = Solid(255, 186, 0);
    public static readonly Rgba CooperationColor_Gray = Solid(128, 128, 128);

    /// <summary>Colour of the stars of rarity 1 to 5; any other rarity has that of 1.</summary>
    public static Rgba GetRarityStarColor(int rarity) => rarity switch
    {
        2 => Solid(205, 238, 117),
        3 => Solid(106, 210, 244),
        4 => Solid(233, 81, 228),
        5 => Solid(255, 167, 63),
        _ => Solid(255, 240, 194),
    };

    /// <summary>Colour that stands for a race of enemies.</summary>
    public static Rgba GetEnemyTypeColor(EnemyType type) => type switch
    {
        EnemyType.Slime => Solid(118, 222, 166),
        EnemyType.Creature => Solid(186, 222, 119),
        EnemyType.Ghost => Solid(222, 118, 218),
        EnemyType.Machine => Solid(118, 180, 222),
        EnemyType.Daemon => Solid(154, 118, 222),
        EnemyType.Golem => Solid(222, 196, 118),
        EnemyType.Undead => Solid(170, 170, 170),
        EnemyType.Dragon => Solid(237, 55, 53),
        _ => Rgba.White,
    };

    /// <summary>Colour of the bar over the head of one of ours whose health is so full, 0 to 1.</summary>
    public static Rgba GetHPBarColor(float value) => BarColor(value, Solid(50, 255, 64), Solid(255, 192, 0), Solid(250, 0, 6));

    /// <summary>The same for the bar on his card.</summary>
    public static Rgba GetStatusHPBarColor(float value) => BarColor(value, Solid(83, 180, 1), Solid(255, 192, 0), Solid(180, 1, 5));

    /// <summary>The same for the big bar of a boss.</summary>
    public static Rgba GetBossMainHPBarColor(float value) => BarColor(value, Solid(68, 255, 0), Solid(255, 232, 0), Solid(250, 0, 6));

    static Rgba BarColor(float value, Rgba green, Rgba yellow, Rgba red) => value < 0.2f ? red : value < 0.5f ? yellow : green;

    static Rgba Solid(byte red, byte green, byte blue) => new(red, green, blue, 255);
}
