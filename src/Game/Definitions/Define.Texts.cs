namespace Q8206.Definition;

using static ScriptLocalization;

public static partial class Define
{
    /// <summary>The last boss's number among the foes.</summary>
    const int GrandStamp = 40;

    /// <summary>Name of a language as the term tables have it.</summary>
    public static string Localize(LocalizeType language) => language switch
    {
        LocalizeType.Japanese => "Japanese",
        LocalizeType.Korean => "Korean",
        LocalizeType.TraditionalChinese => "Chinese (Taiwan)",
        LocalizeType.SimplifiedChinese => "Chinese",
        _ => "English",
    };

    /// <summary>Code of a language in web addresses.</summary>
    public static string Path(LocalizeType language) => language switch
    {
        LocalizeType.Japanese => "jp",
        LocalizeType.Korean => "kr",
        LocalizeType.TraditionalChinese => "tw",
        LocalizeType.SimplifiedChinese => "cn",
        _ => "en",
    };

    /// <summary>What the player's rank is called.</summary>
    public static string StatusName(CompanyStatus status) =>
        status is CompanyStatus.None ? "" : Word("CompanyStatus", (int)status);

    // What the player reads for a race, a rarity and the like.
    public static string Word(EnemyType race) => Word("EnemyType", (int)race);
    public static string Word(TargetParameter parameter) => Word("Parameter", (int)parameter);
    public static string Word(SpecialStatus status) => Word("SpecialStatus", (int)status);
    public static string Word(string list, int id) => Text(LocalizeSheet.Define, list, id);

    public static string Name(LocalizeSheet sheet) => Enum.GetName(sheet) ?? "";

    /// <summary>Name under which somebody speaks in a scenario.</summary>
    public static string GetTalkerName(ScenarioTalker talker) => talker switch
    {
        ScenarioTalker.None => "",
        ScenarioTalker.Kakaricho or ScenarioTalker.Kakaricho_Pixel => Common.ScenarioTalker_Kakaricho,
        ScenarioTalker.Devil or ScenarioTalker.Devil_Pixel => Common.ScenarioTalker_Devil,
        ScenarioTalker.DevilKing_Pixel => Common.ScenarioTalker_DevilKing,
        ScenarioTalker.GrandStamp_Pixel => Text(LocalizeSheet.EnemyName, "EnemyName", GrandStamp),
        ScenarioTalker.Unknown => Common.ScenarioTalker_Unknown,
        ScenarioTalker.Chara1_Pixel => GetTalkerName(ScenarioTalker.Chara1),
        _ => Text(LocalizeSheet.CharaNickName, "CharaNickName", talker - ScenarioTalker.Chara1 + 1),
    };

    /// <summary>Whether the recommended level of a world is kept secret, as it is for the last one.</summary>
    public static bool IsUnknown(int world) => world == LastWorld;

    /// <summary>Name of a partner app; this game itself has none here.</summary>
    public static string GetAppliName(CooperationAppli appli) =>
        appli is CooperationAppli.Brindle ? "" : Text(LocalizeSheet.Cooperation, "Appli_" + TermWord(appli));

    public static string GetMissionDescription(CooperationAppli appli, int missionId) =>
        Text(LocalizeSheet.Cooperation, $"Mission_Desc_{TermWord(appli)}{missionId:00}");

    /// <summary>The enemy that is drawn on an app's banner, by its id.</summary>
    public static uint GetAppliMascot(CooperationAppli appli) => appli switch
    {
        CooperationAppli.Quillon => 27,
        CooperationAppli.Harrowyn => 7,
        CooperationAppli.Tezko => 11,
        _ => 39,
    };

    /// <summary>What the terms call an app; the editions of one app share their texts.</summary>
    public static string TermWord(CooperationAppli appli) => appli switch
    {
        >= CooperationAppli.TamsolinJP and <= CooperationAppli.TamsolinTW => "Tamsolin",
        CooperationAppli.Quillon => "QuillonDrove",
        CooperationAppli.Harrowyn => "Harrowyn",
        CooperationAppli.Brindle => "Brindlemoor",
        CooperationAppli.Tezko => "Tezko",
        _ => "",
    };

    static string Text(LocalizeSheet sheet, string key, int id = -1) =>
        Localization.GetText(sheet, key, id) ?? "";
}
