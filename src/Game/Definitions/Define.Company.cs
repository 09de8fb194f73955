using System.Globalization;

namespace Q8206.Definition;

public static partial class Define
{
    /// <summary>Money that all of an employee's levels have cost, up to this one.</summary>
    public static long GetCharacterTotalMoney(int level)
    {
        long total = 0;
        for (var below = Math.Min(level, MaxLevelCharacter) - 1; below > 0; below--)
            total += LevelPrice(below);
        return total;
    }

    /// <summary>Price of the next level; 0 at the highest.</summary>
    public static long GetCharacterNextRankMoney(int nowLevel) =>
        GetCharacterTotalMoney(nowLevel + 1) - GetCharacterTotalMoney(nowLevel);

    static long LevelPrice(int level) => level switch
    {
        < 20 => 50 + 50 * level,
        < 40 => 1000 + 100 * (level - 19),
        < 60 => 3000 + 150 * (level - 39),
        < 80 => 6000 + 500 * (level - 59),
        _ => 16000 + 600 * (level - 79),
    };

    /// <summary>Experience that the company needs in all for a level.</summary>
    public static int GetCompanyTotalExp(int level) =>
        (int)(22.08008f * MathF.Pow(Math.Clamp(level, 1, MaxCompanyLevel) - 1, 2.5f) + 0.5f);

    public static int GetMaxStamina(int companyLevel) =>
        StaminaDefaultValue + StaminaLevelUpValue * (companyLevel - 1);

    /// <summary>The nearest whole number; halves go away from zero.</summary>
    public static int GetRoundedToOneDemicalPlace(float value) =>
        (int)MathF.Round(value, MidpointRounding.AwayFromZero);

    /// <summary>The nearest hundred, by the tens digit alone.</summary>
    public static int GetRoundedToNearestHundred(float value)
    {
        var tens = (int)(MathF.Abs(value) / 10);
        return (tens + 5) / 10 * 100 * MathF.Sign(value);
    }

    public static int GetSaveHireDate(int year, int month) => year * 100 + month;

    public static (int Year, int Month) GetLoadHireDate(int hireDate) => (hireDate / 100, hireDate % 100);

    /// <summary>A version "a.b.c" as a number that can be compared.</summary>
    public static int CalcVersion(string version) => version.Split('.') switch
    {
        [var major, var minor, var patch, ..] => Number(major) * 10000 + Number(minor) * 100 + Number(patch),
        _ => throw new FormatException($"\"{version}\" is no version of three numbers."),
    };

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>A player's id in three groups of three; any other text has no such form.</summary>
    public static string GetFormattedId(string id) => id.Length == 9 ? $"{id[..3]}.{id[3..6]}.{id[6..]}" : "";

    /// <summary>Whether the album of relics needs a badge. It never does, since its pages show what can be claimed.</summary>
    public static bool CollectionCheck() => false;

    /// <summary>Where the game goes on after the title.</summary>
    public static SceneName GetSceneNameFromTutorialState(TutorialState state) =>
        state is >= TutorialState.None and <= TutorialState.Phase5 ? SceneName.Sugoroku : SceneName.OfficeTop;
}
