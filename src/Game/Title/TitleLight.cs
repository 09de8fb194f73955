namespace Q8206.Title;

/// <summary>
/// A time of day: the colours that tint the pictures, which are drawn for noon, the enemies that appear, and where in the landscape the title begins.
/// </summary>
/// <param name="Sky">Goes on above the landscape where the window is taller, as <paramref name="Ground"/> does below it.</param>
/// <param name="Start">Units of the landscape that have already gone by.</param>
sealed record TitleLight(Rgba Logo, SKColor Sky, SKColor Ground, Rgba Character, Rgba Dragon, float Start, params EnemyType[] Enemies)
{
    static readonly TitleLight
        Noon = new(Rgb(255, 255, 255), Rgb(154, 210, 236), Rgb(37, 90, 42), Rgb(255, 255, 255), Rgb(163, 225, 255), 180,
            EnemyType.Slime, EnemyType.Creature, EnemyType.Golem, EnemyType.Dragon),
        Evening = new(Rgb(255, 243, 233), Rgb(255, 170, 81), Rgb(114, 44, 2), Rgb(255, 230, 206), Rgb(255, 154, 83), 895,
            EnemyType.Slime, EnemyType.Daemon, EnemyType.Machine),
        Night = new(Rgb(209, 220, 255), Rgb(21, 96, 229), Rgb(18, 43, 69), Rgb(151, 152, 255), Rgb(79, 95, 236), 577,
            EnemyType.Slime, EnemyType.Ghost, EnemyType.Undead);

    static SKColor Rgb(byte red, byte green, byte blue) => new(red, green, blue);

    public static TitleLight Of(TitleType time) => time switch
    {
        TitleType.Evening => Evening,
        TitleType.Night => Night,
        _ => Noon,
    };
}
