namespace Q8206.OfficeTop;

using static SpecialStatus;

/// <summary>
/// What raises the employees' values: their workers, the company's talents and rooms and, on a trip only, its relics and the sum of all levels. The
/// company is read once, so a screen makes a new object whenever something has changed.
/// </summary>
public sealed class EmployeeStatus(HomeTables tables)
{
    readonly List<MasterPotentialData> _potentials =
    [
        .. from slot in DataStore.Potential.GetList().GetValueOrDefault(DataStore.Potential.GetIndex()) ?? []
           where tables.PotentialMaster.ContainsKey(slot.MasterId)
           select tables.PotentialMaster[slot.MasterId],
    ];

    readonly List<MasterHiddenTreasureData> _treasures =
    [
        .. from id in DataStore.HiddenTreasure.GetIdList().GetValueOrDefault(DataStore.HiddenTreasure.GetIndex()) ?? []
           where tables.HiddenTreasureMaster.GetValueOrDefault(id) is { StatusUpKind: not None }
           select tables.HiddenTreasureMaster[id],
    ];

    readonly Dictionary<int, int> _rooms = DataStore.Office.GetOfficeDataList().ToDictionary(room => room.Id, room => room.Level);

    /// <summary>What his workers add, in percent for each kind, the largest first. Workers who belong to another employee do not count.</summary>
    public List<(SpecialStatus Status, int Total)> GetWorkerStatusList(UserCharacterData employee) =>
    [
        .. employee.WorkerIds.Select(id => tables.WorkerMaster.GetValueOrDefault(id))
            .Where(worker => worker?.EmployeeId == employee.Id)
            .GroupBy(worker => worker!.Status, (status, workers) => (Status: status, Total: workers.Sum(worker => worker!.Value)))
            .OrderByDescending(bonus => bonus.Total),
    ];

    public int WorkerPercent(UserCharacterData employee, SpecialStatus status) =>
        GetWorkerStatusList(employee).Find(bonus => bonus.Status == status).Total;

    /// <summary>The race against which his workers help most; none when they don't help against any.</summary>
    public EnemyType RaceOf(UserCharacterData employee) =>
        GetWorkerStatusList(employee).Find(static bonus => bonus.Status is >= SlimeUp and <= DragonUp) is { Total: > 0 } best
            ? EnemyType.Slime + (best.Status - SlimeUp) : EnemyType.None;

    /// <summary>The values as screens show them: with whole percentages, and without what only a trip adds.</summary>
    public (int Hp, int Attack) Shown(UserCharacterData employee)
    {
        if (tables.ClassOf(employee) is not { } step)
            return default;
        return (Raised(Define.GetHp(step, employee.Level), Percent(employee, HpUp)),
            Raised(Define.GetAttack(step, employee.Level), Percent(employee, AttackUp)));
    }

    int Percent(UserCharacterData employee, SpecialStatus status) =>
        RoomPercent(status) + _potentials.Where(talent => talent.Type == status).Sum(talent => (int)talent.Value) + WorkerPercent(employee, status);

    static int Raised(int value, int percent) => value + (int)MathF.Ceiling(value * percent / 100f);

    /// <summary>The percentage that the company's rooms add. If several rooms raise the same value, only the first counts.</summary>
    public int RoomPercent(SpecialStatus status) => tables.OfficeMaster.Values.FirstOrDefault(room => room.Status == status) is { } found
        && _rooms.GetValueOrDefault(found.Id) is > 0 and var level ? (int)found.FloorList[Math.Min(level, found.FloorList.Count) - 1].Value : 0;

    /// <summary>What the sum of all levels adds to the HP and the attack of every employee, in percent.</summary>
    public static (float Hp, float Attack) LevelBoost(IEnumerable<UserCharacterData> employees)
    {
        int levels = employees.Sum(employee => employee.Level);
        return (Percent(Define.LevelBoostHpRate), Percent(Define.LevelBoostAttackRate));

        float Percent(float rate) => MathF.Floor(levels * rate * 10) * 0.1f;
    }

    /// <summary>Everything that an employee takes on a trip, in ten-thousandths; each kind once, in the order in which it first comes.</summary>
    public List<UserStatusUpData> ForTrip(UserCharacterData employee, IEnumerable<UserCharacterData> all)
    {
        var boost = LevelBoost(all);
        var bonuses = new OrderedDictionary<SpecialStatus, int>();
        foreach (var worker in employee.WorkerIds.Select(id => tables.WorkerMaster.GetValueOrDefault(id)))
            if (worker?.EmployeeId == employee.Id)
                Add(worker.Status, worker.Value);
        foreach (var talent in _potentials)
            Add(talent.Type, talent.Value);
        foreach (var treasure in _treasures)
            Add(treasure.StatusUpKind, treasure.StatusUpValue);
        foreach (var (id, level) in _rooms)
            if (tables.OfficeMaster.GetValueOrDefault(id) is { } room && level > 0 && level <= room.FloorList.Count)
                Add(room.Status, room.FloorList[level - 1].Value);
        Add(HpUp, boost.Hp);
        Add(AttackUp, boost.Attack);
        return [.. bonuses.Select(bonus => new UserStatusUpData { StatusType = bonus.Key, Value = bonus.Value })];

        void Add(SpecialStatus status, float percent) => bonuses[status] = bonuses.GetValueOrDefault(status) + (int)(percent * 100);
    }
}
