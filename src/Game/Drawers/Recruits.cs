using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>
/// Workers who are recruited by chance. Nothing in the game uses them yet, so the company has no seats for them. They are not stored either, since
/// their ids already stand for other workers in the save. The list lasts as long as its screen, and only developers' samples fill it.
/// </summary>
/// <param name="seats">The most that the company can have.</param>
/// <param name="free">How many more can be recruited.</param>
/// <param name="byVideo">And how many by a video each, after that.</param>
[NothingLeadsHere]
public sealed class Recruits(DrawerTables tables, int seats = 0, int free = 0, int byVideo = 0)
{
    const int LastId = 101;

    static readonly float[] Rates = [50, 20, 15, 10, 5];

    /// <summary>By employee, in the order in which they were given to him.</summary>
    readonly Dictionary<int, List<int>> _members = [];

    public DrawerTables Tables => tables;
    public List<UserWorkerData> Workers { get; } = [];
    public int MaxWorkerCount => seats;
    public bool IsFull => Workers.Count >= seats;
    public bool HasFree => free > 0;
    public bool HasVideo => byVideo > 0;

    public UserWorkerData? Find(int id) => Workers.Find(worker => worker.Id == id);

    public MasterWorkerAbilityData AbilityOf(UserWorkerData worker) => tables.WorkerAbilityMaster[worker.AbilityId];

    /// <summary>Draws a new worker. This uses up a free try or, if none is left, one that a video has paid for.</summary>
    public UserWorkerData Recruit()
    {
        if (free > 0)
            free--;
        else
            byVideo--;
        var name = Any(tables.WorkerNameMaster.Values);
        int rarity = Talents.RarityAt(Chance.Range(0, Rates.Sum()), Rates);
        var worker = new UserWorkerData
        {
            Id = Enumerable.Range(1, LastId).First(id => id == LastId || Find(id) is null),
            FamilyId = Any(tables.WorkerFamilyMaster.Values).Id,
            NameId = name.Id,
            PersonId = Any(tables.WorkerPersonMaster.Values.Where(person => person.Type == name.Type)).Id,
            AbilityId = Any(tables.WorkerAbilityMaster.Values.Where(ability => ability.Rarity == rarity)).Id,
            Personality = Any(Enum.GetValues<Personality>().Where(static personality => personality is not Personality.None)),
            Level = 1,
        };
        Workers.Add(worker);
        return worker;
    }

    public string NameOf(UserWorkerData worker) => string.Format(ScriptLocalization.Office.WorkerDetail_WorkerName,
        Localization.GetText(LocalizeSheet.WorkerFamily, worker.FamilyId), Localization.GetText(LocalizeSheet.WorkerName, worker.NameId));

    public string IconOf(UserWorkerData worker) => tables.WorkerPersonMaster[worker.PersonId].Icon;

    static T Any<T>(IEnumerable<T> all)
    {
        T[] list = [.. all];
        return list[Chance.Range(0, list.Length)];
    }

    /// <summary>Removes recruits from the company, and from the employees for whom they work.</summary>
    public void Dismiss(IReadOnlySet<int> ids)
    {
        Workers.RemoveAll(worker => ids.Contains(worker.Id));
        foreach (var members in _members.Values)
            members.RemoveAll(ids.Contains);
    }

    public IReadOnlyList<int> MembersOf(int employee) => _members.GetValueOrDefault(employee) ?? [];

    /// <summary>What an employee's places show. The colour behind a recruit is stronger the rarer he is.</summary>
    public WorkerLook[] LooksOf(int employee) =>
    [
        .. from id in MembersOf(employee)
           let worker = Find(id)
           select worker is null ? default : new WorkerLook(IconOf(worker), WorkerItem.GetRarityColor(AbilityOf(worker).Rarity)),
    ];

    /// <summary>The race against which an employee's recruits help most; null when they help against none.</summary>
    public MasterAdvantageData? AdvantageOf(int employee) =>
        MembersOf(employee).Select(Find).OfType<UserWorkerData>().SelectMany(member => AbilityOf(member).Advantages)
            .Where(static advantage => advantage.EnemyType is not EnemyType.None).MaxBy(static advantage => advantage.Value);

    /// <summary>The employee for whom a worker works; 0 for none.</summary>
    public int BossOf(int worker) => _members.FirstOrDefault(team => team.Value.Contains(worker)).Key;

    /// <summary>Gives a recruit to an employee, and takes him away from any other. False when the employee has no free place.</summary>
    public bool Add(UserCharacterData employee, int worker)
    {
        var members = _members.TryGetValue(employee.Id, out var known) ? known : _members[employee.Id] = [];
        if (members.Contains(worker) || members.Count >= PlacesOf(employee))
            return false;
        Remove(worker);
        members.Add(worker);
        return true;
    }

    static int PlacesOf(UserCharacterData employee) => Math.Min(employee.CareerCount, Define.MaxWorkerEachCharacter);

    public void Remove(int worker)
    {
        foreach (var members in _members.Values)
            members.Remove(worker);
    }

    /// <summary>
    /// Fills an employee's places with the workers who suit the wish best and work for nobody else. Among equals the rarest come first.
    /// </summary>
    public void UpdateAutoSelect(UserCharacterData employee, AutoSelect wish) => _members[employee.Id] =
    [
        .. Workers.Where(worker => BossOf(worker.Id) is var boss && (boss == 0 || boss == employee.Id))
            .OrderByDescending(worker => Score(AbilityOf(worker), wish))
            .ThenByDescending(worker => AbilityOf(worker).Rarity).ThenBy(worker => worker.Id).Take(PlacesOf(employee)).Select(worker => worker.Id),
    ];

    /// <summary>How well a worker suits the wish; 0 when he does not help with it at all.</summary>
    static float Score(MasterWorkerAbilityData ability, AutoSelect wish) => wish switch
    {
        AutoSelect.Hp => ability.BaseHp,
        AutoSelect.Attack => ability.BaseAttack,
        AutoSelect.Speed => ability.BaseMoveSpeed,
        AutoSelect.Critical => ability.BaseCritical,
        _ => ability.Advantages.FirstOrDefault(advantage => advantage.EnemyType == EnemyType.Slime + (wish - AutoSelect.Slime))?.Value ?? 0,
    };
}
