using Q8206.Collection;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Simulate;

/// <summary>
/// What a player does between two trips. Everybody has his favourites among colleagues, workers and relics, so that over several players all of
/// them are tried.
/// </summary>
/// <param name="without">What he leaves alone: relics, talents, rooms.</param>
sealed class Household(HomeTables tables, SingleRandom random, IReadOnlyCollection<string> without)
{
    /// <summary>Seconds for a walk through the office, and for each thing bought.</summary>
    const double WalkTime = 25, PurchaseTime = 0.7;

    /// <summary>What he spends on a room, of all that he has.</summary>
    const double RoomShare = 0.3;

    /// <summary>A talent that is worth keeping.</summary>
    const int KeptRarity = 3, MostKept = 3;

    readonly Dictionary<(string, int), float> _tastes = [];

    /// <summary>How he likes something that is worth so much to everybody.</summary>
    float Liking(string kind, int id, float worth) =>
        worth + (_tastes.TryGetValue((kind, id), out float taste) ? taste : _tastes[(kind, id)] = random.Range(0f, 2f));

    static List<UserCharacterData> Team => [.. DataStore.Character.GetDeck().GetValueOrDefault(0, [])
        .Join(DataStore.Character.GetCharacterList(), id => id, employee => employee.Id, (_, employee) => employee)];

    public double TeamLevel => Team.Average(employee => employee.Level);

    /// <summary>Gives the team another level, and the titles that belong to it.</summary>
    public void Suppose(int level)
    {
        var team = Team.Select(employee => employee.Id).ToHashSet();
        var employees = DataStore.Character.GetCharacterList();
        foreach (var employee in employees.Where(employee => team.Contains(employee.Id)))
        {
            employee.Level = level;
            employee.CareerCount = employee.SkillLv = tables.CharacterMaster.Values.Count(row => row.Id == employee.Id && row.ClassLevel <= level);
            employee.WorkerIds = [.. employee.WorkerIds.Take(employee.CareerCount)];
        }
        DataStore.Character.SetCharacterList(employees);
        Staff();
    }

    /// <summary>Takes what there is to take, and spends it. Answers how many seconds that took.</summary>
    public double Manage()
    {
        double talk = Arrive();
        Collect();
        int bought = (Uses("rooms") ? Build() : 0) + Hire() + Train();
        Staff();
        if (Uses("relics"))
            Equip();
        if (Uses("talents"))
            Learn();
        return WalkTime + talk + bought * PurchaseTime;
    }

    bool Uses(string choice) => !without.Contains(choice);

    /// <summary>The calendar turns its leaf, and he hears the news. Answers how long people talked.</summary>
    double Arrive()
    {
        if (ReturnedDispatch.Close() is not DispatchProgress.Clear)
            return 0;
        foreach (var (content, _) in Unlocks.Untold(tables))
            DataStore.User.SetOpenContent(content);
        var story = OfficeStory.Choose(tables, random);
        story?.Remember();
        return (story?.Lines.Count ?? 0) * Watch.Line;
    }

    void Collect()
    {
        foreach (var stage in tables.SugorokuWorldMaster.Values)
            FirstClear.Claim(stage);
        foreach (int world in tables.CollectionMaster.Keys)
            new WorldRelics(tables, world).Claim();
        new RelicSets(tables).SellSpares();
        if (!SideIncome.IsOpen)
            return;
        SideIncome.Begin();
        new SideIncome(tables).Collect(hasSeenVideo: false);
    }

    int Build()
    {
        int begun = 0;
        var rooms = new Rooms(tables);
        foreach (int id in rooms.All.Select(room => room.Id).ToList())
        {
            rooms.Complete(id);
            if (!rooms[id].IsTop && rooms[id].NextStep.Cost <= DataStore.User.GetMoney() * RoomShare && rooms.Begin(id))
                begun++;
        }
        return begun;
    }

    int Hire() => Scouting.Listed(tables).ToList().Count(profile => profile.ScoutMoney != StorePrice && Scouting.Hire(tables, profile));

    /// <summary>Those whom only the store sells.</summary>
    const int StorePrice = 1;

    /// <summary>Raises his favourites, always whoever costs least, and sends the best.</summary>
    int Train()
    {
        int bought = 0;
        var staff = new Personnel(tables);
        HashSet<int> favourites = [.. staff.Employees.OrderByDescending(Liking).Take(Define.OrganizationMaxEmployeeCount).Select(one => one.Id)];
        while (staff.Employees.Where(employee => favourites.Contains(employee.Id))
            .Select(employee => (employee.Id, Price: staff.LevelPrice(employee) ?? staff.PromotionPrice(employee)))
            .Where(step => step.Price is not null).OrderBy(step => step.Price).FirstOrDefault() is { Id: > 0 } next
            && (staff.LevelUp(next.Id) || staff.Promote(next.Id)))
            bought++;
        var deck = DataStore.Character.GetDeck();
        deck[0] = [.. staff.Employees.OrderByDescending(employee => employee.Level + Liking(employee)).Take(Define.OrganizationMaxEmployeeCount)
            .Select(employee => employee.Id)];
        DataStore.Character.SetDeck(deck);
        return bought;
    }

    float Liking(UserCharacterData employee) => Liking("employee", employee.Id, tables.CharacterMaster[(employee.Id, 1)].Rarity);

    /// <summary>Nobody's places for workers stay empty.</summary>
    void Staff()
    {
        var staff = new Personnel(tables);
        var wishes = tables.WorkerMaster.Values.OrderByDescending(worker => Liking("worker", worker.WorkerId, 0))
            .ToLookup(worker => worker.EmployeeId);
        foreach (var employee in staff.Employees.Where(Personnel.LacksWorker))
            foreach (var worker in wishes[employee.Id].Where(worker => !employee.WorkerIds.Contains(worker.WorkerId)))
                staff.ChangeWorker(employee.Id, worker.WorkerId);
    }

    void Equip()
    {
        var sets = new RelicSets(tables);
        sets.Clear();
        foreach (var relic in sets.Owned.OrderByDescending(relic => Liking("relic", relic.Id, relic.Item.Rarity)))
            sets.Change(relic);
    }

    /// <summary>Draws until there are no points left, or nothing to wish for.</summary>
    void Learn()
    {
        if (!Unlocks.IsCleared(Define.PotentialOpenWorld, Define.PotentialOpenStage))
            return;
        var talents = new Talents(tables);
        talents.Begin();
        while (talents[0].Count(slot => slot.Lock) < MostKept && talents.Draw(0) > 0)
            for (int slot = 0; slot < talents[0].Count; slot++)
                if (!talents[0][slot].Lock && talents.TalentOf(talents[0][slot]) is { Rarity: >= KeptRarity })
                    talents.ChangeLock(0, slot);
    }
}
