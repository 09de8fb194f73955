namespace Q8206.Definition;

// What the game itself colours in; everything that is cut from paper has its colours from the palette.
public static partial class Define
{
    public static readonly Rgba CooperationColor_Red = Solid(241, 57, 57);
    public static readonly Rgba CooperationColor_Blue = Solid(117, 106, 255);
    public static readonly Rgba CooperationColor_Green = Solid(0, 255, 126);
    public static readonly Rgba CooperationColor_Orange = Solid(255, 150, 0);
    public static readonly Rgba CooperationColor_Gold = Solid(255, 192, 0);
    public static readonly Rgba CooperationColor_Yellow = Solid(255, 186, 0);
    public static readonly Rgba CooperationColor_Gray = Solid(128, 128, 128);

    public static readonly Rgba RarityStarOneColor = Solid(255, 240, 194);
    public static readonly Rgba RarityStarTwoColor = Solid(205, 238, 117);
    public static readonly Rgba RarityStarThreeColor = Solid(106, 210, 244);
    public static readonly Rgba RarityStarFourColor = Solid(233, 81, 228);
    public static readonly Rgba RarityStarFiveColor = Solid(255, 167, 63);

    public static readonly Rgba EnemyTypeSlimeColor = Solid(118, 222, 166);
    public static readonly Rgba EnemyTypeCreatureColor = Solid(186, 222, 119);
    public static readonly Rgba EnemyTypeGhostColor = Solid(222, 118, 218);
    public static readonly Rgba EnemyTypeMachineColor = Solid(118, 180, 222);
    public static readonly Rgba EnemyTypeDaemonColor = Solid(154, 118, 222);
    public static readonly Rgba EnemyTypeGolemColor = Solid(222, 196, 118);
    public static readonly Rgba EnemyTypeUndeadColor = Solid(170, 170, 170);
    public static readonly Rgba EnemyTypeDragonColor = Solid(237, 55, 53);

    public static readonly Rgba HPGreen = Solid(0, 172, 0);
    public static readonly Rgba HPYellow = Solid(255, 192, 0);
    public static readonly Rgba HPRed = Solid(250, 0, 6);
    public static readonly Rgba BossHPGreen = Solid(68, 255, 0);
    public static readonly Rgba BossHPYellow = Solid(255, 232, 0);
    public static readonly Rgba BossHPRed = Solid(250, 0, 6);

    /// <summary>Colour of a bar that shows how full somebody's health is, 0 to 1.</summary>
    public static Rgba GetHPBarColor(float value) => BarColor(value, HPGreen, HPYellow, HPRed);

    /// <summary>The same for the small bar beside one of ours in a fight, which has to be seen in a crowd.</summary>
    public static Rgba GetUnitHPBarColor(float value) => BarColor(value, Solid(50, 255, 64), HPYellow, HPRed);

    /// <summary>The same for the bar on his card.</summary>
    public static Rgba GetStatusHPBarColor(float value) => BarColor(value, Solid(83, 180, 1), HPYellow, Solid(180, 1, 5));

    /// <summary>The same for the big bar of a boss.</summary>
    public static Rgba GetBossMainHPBarColor(float value) => BarColor(value, BossHPGreen, BossHPYellow, BossHPRed);

    static Rgba BarColor(float value, Rgba green, Rgba yellow, Rgba red) =>
        value < HPRedThreshold ? red : value < HPYellowThreshold ? yellow : green;

    static Rgba Solid(byte red, byte green, byte blue) => new(red, green, blue, 255);
}
