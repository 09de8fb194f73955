/*
 * Makes the rows of the partner apps for each language, and those of the missions, which are read
 * from a sheet and repeated for each edition of an app that has several. Both number their rows
 * from 1 only after the whole list is joined, so ids depend on the order of languages, apps and
 * lines.
 */
namespace Bake.Tables;

/// <summary>The partner apps, and missions that all linked apps share.</summary>
static class Linkage
{
    static readonly CooperationAppli[] Everywhere = [CooperationAppli.Quillon, CooperationAppli.Harrowyn, CooperationAppli.Tezko];

    /// <summary>
    /// The order must follow the values of LocalizeType from 1 on, since Apps takes the entry at
    /// the language's value less one: language 2 gets the second.
    /// </summary>
    static readonly CooperationAppli[] Tamsolins =
        [CooperationAppli.TamsolinJP, CooperationAppli.TamsolinEN, CooperationAppli.TamsolinKR, CooperationAppli.TamsolinTW];

    /// <summary>One app has an edition for each of four languages; the others are the same everywhere.</summary>
    public static IEnumerable<MasterCooperationAppliData> Apps() => (
        from language in Enum.GetValues<LocalizeType>()[1..]
        from app in Tamsolins.Skip((int)language - 1).Take(1).Concat(Everywhere)
        select new MasterCooperationAppliData
        {
            Language = language,
            Appli = app,
            Banner = $"CooperationBanner_{(int)app}_{(int)language}",
            StoreURL_Android = $"/store/android/{(int)app}",
            StoreURL_IOS = $"/store/ios/{(int)app}",
        }).Index().Select(row => row.Item with { Id = row.Index + 1 });

    sealed record SharedMission(string App, int Mission, CooperationMissionType MissionType, CooperationMissionReward RewardItem, int RewardAmount);

    /// <summary>
    /// A first line for Tamsolin takes ids 1 to 4, and the next line begins at 5.
    /// </summary>
    public static IEnumerable<MasterCooperationMissionData> Missions(TableSources sources) => (
        from mission in sources.Read<SharedMission>("linkage")
        from app in mission.App == "Tamsolin" ? Tamsolins : [Enum.Parse<CooperationAppli>(mission.App)]
        select new MasterCooperationMissionData
        {
            Appli = app,
            MissionId = mission.Mission,
            IsEnabled = true,
            MissionType = mission.MissionType,
            RewardItem = mission.RewardItem,
            RewardAmount = mission.RewardAmount,
        }).Index().Select(row => row.Item with { Id = row.Index + 1 });
}
