namespace Q8206.OfficeTop;

/// <summary>Rules for hiring: who can join the company, and at what price.</summary>
public static class Scouting
{
    /// <summary>Stands in the table in place of a world for people who cannot be hired.</summary>
    const int NeverListed = 9999;

    static int LastWorld => DataStore.World.GetWorldProgressList().Select(row => row.Id).DefaultIfEmpty().Max();

    /// <summary>Everybody who can be hired and does not work here yet, up to the people of the world after the last one reached.</summary>
    public static IEnumerable<MasterCharacterProfileData> Listed(HomeTables tables)
    {
        var employed = DataStore.Character.GetCharacterList().Select(employee => employee.Id).ToHashSet();
        int last = LastWorld + 1;
        return tables.CharacterProfileMaster.Values.OrderBy(profile => profile.SortId)
            .Where(profile => !employed.Contains(profile.Id) && profile.ScoutId != NeverListed && profile.ScoutId <= last);
    }

    /// <summary>People whose world has not been reached are listed as unknown.</summary>
    public static bool IsKnown(MasterCharacterProfileData profile) => profile.ScoutId <= LastWorld;

    /// <summary>Whether he would join now: his stage has been cleared or, if he has none, his world reached. Some have no condition at all.</summary>
    public static bool IsOpen(MasterCharacterProfileData profile) => profile switch
    {
        { ScoutId: 0 } => true,
        { ScoutArea: 0 } => DataStore.World.GetWorldProgressList().Exists(row => row.Id == profile.ScoutId),
        _ => Unlocks.IsCleared(profile.ScoutId, profile.ScoutArea),
    };

    /// <summary>The colleague who is hired in the tutorial.</summary>
    public static MasterCharacterProfileData FirstColleague(HomeTables tables) =>
        tables.CharacterProfileMaster.Values.First(static profile => (profile.ScoutId, profile.ScoutArea) == (1, 0));

    public static Price PriceOf(MasterCharacterProfileData profile) =>
        profile.ScoutBlackMoney > 0 ? new(profile.ScoutBlackMoney, IsSeals: true) : new(profile.ScoutMoney);

    /// <summary>The team's average level, and what it costs to raise a new colleague from level 1 to that level, promotions included.</summary>
    public static (int Level, long Price) TrainingOf(IEnumerable<MasterCharacterData> classes, int id)
    {
        var team = DataStore.Character.GetDeck().GetValueOrDefault(DataStore.Character.GetDeckIndex(), []);
        int level = (int)DataStore.Character.GetCharacterList().Where(mate => mate.Id != id && team.Contains(mate.Id))
            .Select(static mate => mate.Level).DefaultIfEmpty().Average();
        long price = Enumerable.Range(1, Math.Max(level - 1, 0)).Sum(Define.GetCharacterNextRankMoney)
            + classes.Where(title => title.Id == id && title.ClassLevel <= level).Sum(static title => (long)title.ClassUpGold);
        return (level, price);
    }

    /// <summary>The same as a sentence; empty if it costs nothing, as the team is still on level 1.</summary>
    public static string TellTraining(IEnumerable<MasterCharacterData> classes, int id) =>
        TrainingOf(classes, id) is (var level, > 0 and var price) ? string.Format(ScreenWord.Shop.UpToTeam, level, price) : "";

    /// <summary>
    /// The ordinary staff who would join now and whom the company can pay; the shop's badge tells of them. Somebody with two prices is paid in seals
    /// alone, but counts here only if the company has both amounts.
    /// </summary>
    public static IEnumerable<MasterCharacterProfileData> Affordable(HomeTables tables) => Listed(tables).Where(static profile =>
        !profile.IsSpecial && IsOpen(profile) && DataStore.User.GetMoney() >= profile.ScoutMoney
        && DataStore.User.GetBlackMoney() >= profile.ScoutBlackMoney);

    /// <summary>Pays and hires in one commit. False, and nothing changes, when he would not come, is here already or is too expensive.</summary>
    public static bool Hire(HomeTables tables, MasterCharacterProfileData profile) =>
        IsOpen(profile) && Listed(tables).Contains(profile)
        && PriceOf(profile).Pay(() => Hiring.Hire(profile.Id, [.. tables.WorkerMaster.Values]));
}
