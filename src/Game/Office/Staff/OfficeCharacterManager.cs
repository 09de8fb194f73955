namespace Q8206.OfficeTop;

/// <summary>
/// Decides who sits where, who gets up next, and what for. It only needs the places in the office, so it also works without a window.
/// </summary>
public sealed class OfficeCharacterManager(OfficePlaces places) : Node
{
    /// <summary>Something that employees do again and again: every so many seconds, plus or minus half the range, one of them starts it.</summary>
    /// <param name="Spot">What they need for it, if anything.</param>
    sealed record Habit(OfficeAction Action, float CycleTime, float ErrorRange, OfficeObjectType Spot = OfficeObjectType.None);

    static readonly Habit[] Habits =
    [
        new(OfficeAction.Doze, 40, 20),
        new(OfficeAction.Rest, 30, 10, OfficeObjectType.RestArea),
        new(OfficeAction.Vending, 30, 10, OfficeObjectType.Vending),
        new(OfficeAction.Special, 45, 15, OfficeObjectType.SpecialPoint),
        new(OfficeAction.ToOffice, 30, 10, OfficeObjectType.Door),
        new(OfficeAction.ToHome, 60, 20, OfficeObjectType.Door),
    ];

    readonly List<OfficeCharacter> _officeCharacters = [];
    readonly List<Routine> _habits = [];
    readonly List<OfficeObject> _free = [];
    Dictionary<int, OfficePattern> _floors = [];
    readonly List<OfficeCharacter> _candidates = [];
    readonly Dictionary<int, Dictionary<(OfficeAnimation, OfficePattern, int), OfficeClip>> _characterAnimations = [];

    public IReadOnlyList<OfficeCharacter> OfficeCharacters => _officeCharacters;

    /// <summary>The section chief, who sits in the first room even if he is not among the employees.</summary>
    public OfficeCharacter? Chief => _officeCharacters.Find(character => character.CharacterId == Define.SectionChiefCharacterId);

    /// <summary>Runs when the chief is tapped.</summary>
    public Action? OpenOfflineRewardCallback { get; set; }

    /// <summary>Loads the office animations of all employees.</summary>
    public async Task LoadAnimation()
    {
        var rows = DataStore.Character.GetOfficeAnimationMaster().ToLookup(row => row.Id);
        foreach (int id in Employees().Append(Define.SectionChiefCharacterId))
            _characterAnimations[id] = OfficeClip.Register(id, rows[id]);
        await Director.I.Resource.StartLoadAll().WaitAsync(Gone);
    }

    static IEnumerable<int> Employees() =>
        DataStore.Character.GetCharacterList().Select(employee => employee.Id).Where(id => id != Define.SectionChiefCharacterId);

    /// <summary>
    /// Takes the rooms that are in use now, each with its furnishing. New furniture calls everybody back to work, since old desks are gone.
    /// </summary>
    /// <param name="opened">Rooms that were just opened. Employees without a desk get one there.</param>
    public void UpdateFloors(IReadOnlyDictionary<int, OfficePattern> floors, params IReadOnlyCollection<int> opened)
    {
        int[] refurnished = [.. floors.Keys.Where(floor => _floors.TryGetValue(floor, out var before) && before != floors[floor])];
        _floors = new(floors);
        if (refurnished.Length > 0)
            foreach (var character in _officeCharacters.ToArray())
            {
                character.SetNoneState();
                if (!refurnished.Contains(character.SeatObject.FloorId))
                    continue;
                _officeCharacters.Remove(character);
                character.Destroy();
            }
        places.Update(floors);
        CreateCharacterObject([.. refurnished, .. opened]);
        if (refurnished.Length > 0)
            foreach (var character in _officeCharacters)
                character.Begin(OfficeAction.Working);
    }

    /// <summary>Gives free desks in some rooms to employees who are not in the office yet, and the chief his own.</summary>
    void CreateCharacterObject(IReadOnlyCollection<int> floorIds)
    {
        var seats = places[OfficeObjectType.Seat].Where(seat => floorIds.Contains(seat.FloorId))
            .Except(_officeCharacters.Select(static character => character.SeatObject)).ToArray();
        for (int i = 0; i < seats.Length; i++)
        {
            int other = Chance.Range(0, seats.Length);
            (seats[i], seats[other]) = (seats[other], seats[i]);
        }
        var speeds = DataStore.Character.GetCharacterMaster().DistinctBy(row => row.Id).ToDictionary(row => row.Id, row => row.BaseMoveSpeed / 10);
        // Another version of the game may have hired somebody who is missing in the tables here.
        var absent = Employees().Where(speeds.ContainsKey).Except(_officeCharacters.Select(character => character.CharacterId));
        foreach (var (id, seat) in absent.Zip(seats).ToArray())
            Create(id, seat, speeds[id]);
        if (Chief is null && places[OfficeObjectType.SectionChief] is [var desk])
            Create(Define.SectionChiefCharacterId, desk, OfficeCharacter.BaseWalkSpeed).TouchCallback = () => OpenOfflineRewardCallback?.Invoke();
    }

    OfficeCharacter Create(int id, OfficeObject seat, float speed)
    {
        var character = Add(new OfficeCharacter(id, seat, places, _characterAnimations.GetValueOrDefault(id) ?? [], speed));
        _officeCharacters.Add(character);
        character.Begin(OfficeAction.Working);
        return character;
    }

    protected override void OnEnable() => StartManageAnimation();

    /// <summary>Lets people leave their desks, each habit at its own times.</summary>
    public void StartManageAnimation()
    {
        StopManageAnimation();
        _habits.AddRange(Habits.Select(habit => Run(Keep(habit))));
    }

    /// <summary>From now on nobody leaves his desk any more. Those who are under way still come back.</summary>
    public void StopManageAnimation()
    {
        foreach (var habit in _habits)
            habit.Stop();
        _habits.Clear();
    }

    IEnumerator<Wait> Keep(Habit habit)
    {
        while (true)
        {
            yield return Wait.Seconds(habit.CycleTime + Chance.Range(0, habit.ErrorRange) - habit.ErrorRange / 2);
            Begin(habit);
        }
    }

    /// <summary>Chooses a free place for the action, and then an employee who is at his desk or, to come to the office, at home.</summary>
    void Begin(Habit habit)
    {
        OfficeObject? spot = null;
        if (habit.Spot is not OfficeObjectType.None)
        {
            _free.Clear();
            foreach (var thing in places[habit.Spot])
                if (!thing.IsUse)
                    _free.Add(thing);
            if (_free.Count == 0)
                return;
            spot = _free[Chance.Range(0, _free.Count)];
        }
        var before = habit.Action is OfficeAction.ToOffice ? OfficeAction.None : OfficeAction.Working;
        _candidates.Clear();
        foreach (var character in _officeCharacters)
            if (character.CurrentAction == before && character.ContainsAction(habit.Action))
                _candidates.Add(character);
        if (_candidates.Count > 0)
            _candidates[Chance.Range(0, _candidates.Count)].Begin(habit.Action, spot);
    }
}
