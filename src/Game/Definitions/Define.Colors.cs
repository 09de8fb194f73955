namespace Q8206.Definition;

// Colours with a meaning, such as those of health bars and rarities. All others on the screens are in the palette.
public static partial class Define
{
    // Buttons and rows of linked games. Gold is not used.

    public static readonly SKColor CooperationColor_Red = new(241, 57, 57);
    public static readonly SKColor CooperationColor_Blue = new(117, 106, 255);
    public static readonly SKColor CooperationColor_Green = new(0, 255, 126);
    public static readonly SKColor CooperationColor_Orange = new(255, 150, 0);
    public static readonly SKColor CooperationColor_Gold = new(255, 192, 0);
    public static readonly SKColor CooperationColor_Yellow = new(255, 186, 0);
    public static readonly SKColor CooperationColor_Gray = new(128, 128, 128);

    // What the rarity of recruits, and the races against which they are strong, look like.

    public static readonly SKColor RarityStarOneColor = new(255, 240, 194);
    public static readonly SKColor RarityStarTwoColor = new(205, 238, 117);
    public static readonly SKColor RarityStarThreeColor = new(106, 210, 244);
    public static readonly SKColor RarityStarFourColor = new(233, 81, 228);
    public static readonly SKColor RarityStarFiveColor = new(255, 167, 63);

    public static readonly SKColor EnemyTypeSlimeColor = new(118, 222, 166);
    public static readonly SKColor EnemyTypeCreatureColor = new(186, 222, 119);
    public static readonly SKColor EnemyTypeGhostColor = new(222, 118, 218);
    public static readonly SKColor EnemyTypeMachineColor = new(118, 180, 222);
    public static readonly SKColor EnemyTypeDaemonColor = new(154, 118, 222);
    public static readonly SKColor EnemyTypeGolemColor = new(222, 196, 118);
    public static readonly SKColor EnemyTypeUndeadColor = new(170, 170, 170);
    public static readonly SKColor EnemyTypeDragonColor = new(237, 55, 53);

    // Health.

    public static readonly Rgba HPGreen = Solid(0, 172, 0);
    public static readonly Rgba HPYellow = Solid(255, 192, 0);
    public static readonly Rgba HPRed = Solid(250, 0, 6);
    public static readonly Rgba BossHPGreen = Solid(68, 255, 0);
    public static readonly Rgba BossHPYellow = Solid(255, 232, 0);
    public static readonly Rgba BossHPRed = Solid(250, 0, 6);

    /// <summary>Colour of a bar that shows how full somebody's health is, 0 to 1.</summary>
    public static Rgba GetHPBarColor(float value) => BarColor(value, HPGreen, HPYellow, HPRed);

    /// <summary>The same for the small bar beside a member of the team in a battle, which must be easy to see in a crowd.</summary>
    public static Rgba GetUnitHPBarColor(float value) => BarColor(value, Solid(50, 255, 64), HPYellow, HPRed);

    /// <summary>The same for the bar on a member's card.</summary>
    public static Rgba GetStatusHPBarColor(float value) => BarColor(value, Solid(83, 180, 1), HPYellow, Solid(180, 1, 5));

    /// <summary>The same for the big bar of a boss.</summary>
    public static Rgba GetBossMainHPBarColor(float value) => BarColor(value, BossHPGreen, BossHPYellow, BossHPRed);

    static Rgba BarColor(float value, Rgba green, Rgba yellow, Rgba red) =>
        value < HPRedThreshold ? red : value < HPYellowThreshold ? yellow : green;

    static Rgba Solid(byte red, byte green, byte blue) => new(red, green, blue, 255);
}
