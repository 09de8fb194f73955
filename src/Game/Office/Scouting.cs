namespace Q8206.OfficeTop;

/// <summary>Who could join the company, and for what.</summary>
public static class Scouting
{
    /// <summary>The world of those who cannot be hired.</summary>
    const int NeverListed = 9999;

    static int LastWorld => DataStore.World.GetWorldProgressList().Select(row => row.Id).DefaultIfEmpty().Max();

    /// <summary>Those who do not work here yet, as far as the first world that nobody has reached.</summary>
    public static IEnumerable<MasterCharacterProfileData> Listed(HomeTables tables)
    {
        var employed = DataStore.Character.GetCharacterList().Select(employee => employee.Id).ToHashSet();
        int last = LastWorld + 1;
        return tables.CharacterProfileMaster.Values.OrderBy(profile => profile.SortId)
            .Where(profile => !employed.Contains(profile.Id) && profile.ScoutId != NeverListed && profile.ScoutId <= last);
    }

    /// <summary>Nobody has heard of those whose world has not been reached.</summary>
    public static bool IsKnown(MasterCharacterProfileData profile) => profile.ScoutId <= LastWorld;

    /// <summary>His stage has been cleared or, where there is none, his world reached. Without a world there is no condition.</summary>
    public static bool IsOpen(MasterCharacterProfileData profile) => profile switch
    {
        { ScoutId: 0 } => true,
        { ScoutArea: 0 } => DataStore.World.GetWorldProgressList().Exists(row => row.Id == profile.ScoutId),
        _ => Unlocks.IsCleared(profile.ScoutId, profile.ScoutArea),
    };

    /// <summary>With whom the first lessons are held.</summary>
    public static MasterCharacterProfileData FirstColleague(HomeTables tables) =>
        tables.CharacterProfileMaster.Values.First(static profile => (profile.ScoutId, profile.ScoutArea) == (1, 0));

    public static Price PriceOf(MasterCharacterProfileData profile) =>
        profile.ScoutBlackMoney > 0 ? new(profile.ScoutBlackMoney, IsSeals: true) : new(profile.ScoutMoney);

    /// <summary>What somebody still costs who joins on level 1, until he has the level and the titles of the team.</summary>
    public static (int Level, long Price) TrainingOf(IEnumerable<MasterCharacterData> classes, int id)
    {
        var team = DataStore.Character.GetDeck().GetValueOrDefault(DataStore.Character.GetDeckIndex(), []);
        int level = (int)DataStore.Character.GetCharacterList().Where(mate => mate.Id != id && team.Contains(mate.Id))
            .Select(static mate => mate.Level).DefaultIfEmpty().Average();
        long price = Enumerable.Range(1, Math.Max(level - 1, 0)).Sum(Define.GetCharacterNextRankMoney)
            + classes.Where(title => title.Id == id && title.ClassLevel <= level).Sum(static title => (long)title.ClassUpGold);
        return (level, price);
    }

    /// <summary>Says so; empty while the team is new itself.</summary>
    public static string TellTraining(IEnumerable<MasterCharacterData> classes, int id) =>
        TrainingOf(classes, id) is (var level, > 0 and var price) ? string.Format(ScreenWord.Shop.UpToTeam, level, price) : "";

    /// <summary>
    /// Of the ordinary staff those who would come at once, and whom the company can pay. Who has a price in funds beside one in seals takes only
    /// the seals, but calls for attention only when both are there.
    /// </summary>
    public static IEnumerable<MasterCharacterProfileData> Affordable(HomeTables tables) => Listed(tables).Where(static profile =>
        !profile.IsSpecial && IsOpen(profile) && DataStore.User.GetMoney() >= profile.ScoutMoney
        && DataStore.User.GetBlackMoney() >= profile.ScoutBlackMoney);

    /// <summary>Pays and hires in one commit. False, and nothing changes, when he would not come, is here already or is too expensive.</summary>
    public static bool Hire(HomeTables tables, MasterCharacterProfileData profile) =>
        IsOpen(profile) && Listed(tables).Contains(profile)
        && PriceOf(profile).Pay(() => Hiring.Hire(profile.Id, [.. tables.WorkerMaster.Values]));
}
