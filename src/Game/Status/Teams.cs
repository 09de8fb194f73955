using System.Diagnostics.CodeAnalysis;

namespace Q8206.OfficeTop;

using static SpecialStatus;

/// <summary>By what the best five employees can be chosen: one of their values, or their workers' strength against a race.</summary>
public enum AutoSelect { None, Hp, Attack, Speed, Critical, Slime, Creature, Ghost, Machine, Deamon, Golem, Undead, Dragon }

/// <summary>The company's people and its teams: at most five employees each, in order. Somebody can belong to several.</summary>
public sealed class Teams
{
    const int Most = Define.OrganizationMaxEmployeeCount;

    readonly StoredChanges<Dictionary<int, List<int>>> _changes = new(DataStore.Character.GetDeck, DataStore.Character.SetDeck);

    Dictionary<int, List<int>> _deck;
    Dictionary<int, UserCharacterData> _employees;

    public Teams(HomeTables tables)
    {
        Tables = tables;
        Update();
    }

    public HomeTables Tables { get; }

    public EmployeeStatus Status { get; private set; }

    /// <summary>Reads the save anew. Screens call it whenever something may have changed elsewhere.</summary>
    [MemberNotNull(nameof(_deck), nameof(_employees), nameof(Status))]
    public void Update()
    {
        _deck = _changes.Current;
        _employees = DataStore.Character.GetCharacterList().Where(Tables.Knows).ToDictionary(employee => employee.Id);
        Status = new(Tables);
    }

    /// <summary>All employees, in the order of the table of people.</summary>
    public IEnumerable<UserCharacterData> Employees => Tables.CharacterProfileMaster.Values.OrderBy(profile => profile.SortId)
        .Select(profile => _employees.GetValueOrDefault(profile.Id)).OfType<UserCharacterData>();

    IReadOnlyList<int> this[int team] => _deck.GetValueOrDefault(team) ?? [];

    /// <summary>The member at a place of a team; null for an empty place, and for somebody whom this version does not know.</summary>
    public UserCharacterData? Member(int team, int place) =>
        place < this[team].Count ? _employees.GetValueOrDefault(this[team][place]) : null;

    public IEnumerable<UserCharacterData> Members(int team) =>
        Enumerable.Range(0, Most).Select(place => Member(team, place)).OfType<UserCharacterData>();

    public bool IsEmpty(int team) => !Members(team).Any();
    public bool IsFull(int team) => Members(team).Count() == Most;

    /// <summary>The average level of its members; 0 for an empty team.</summary>
    public double Level(int team) => Members(team).Average(static member => (int?)member.Level) ?? 0;

    /// <summary>A member's place in the team, from 1; 0 for somebody who is not in it.</summary>
    public int NumberOf(int team, int id) => this[team].Where(member => _employees.ContainsKey(member)).ToList().IndexOf(id) + 1;

    /// <summary>Adds somebody to a team, or removes him if he is in it. False when the team is full.</summary>
    public bool UpdateDeckId(int team, int id)
    {
        Update();
        // Members whom this version does not know are removed as well: they are not shown, so the player could not do it.
        int[] gone = [.. this[team].Where(member => member == id || !_employees.ContainsKey(member))];
        bool joins = !gone.Contains(id);
        if (joins && this[team].Count - gone.Length >= Most)
            return false;
        Change(team, members =>
        {
            members.RemoveAll(gone.Contains);
            if (joins)
                members.Add(id);
        });
        return true;
    }

    /// <summary>Fills a team with the five employees who suit the wish best.</summary>
    public void UpdateAutoSelect(int team, AutoSelect wish)
    {
        Update();
        int[] chosen = Best(wish, Most);
        Change(team, members =>
        {
            members.Clear();
            members.AddRange(chosen);
        }, isAtOnce: true);
    }

    /// <summary>The employees who suit a wish best. If there are too few, those with the highest levels follow.</summary>
    public int[] Best(AutoSelect wish, int count)
    {
        var ranked = _employees.Values.Select(employee => (Employee: employee, Score: Score(employee, wish))).ToArray();
        var best = ranked.Where(entry => entry.Score is not null).OrderByDescending(entry => entry.Score);
        var others = ranked.Where(entry => entry.Score is null).OrderByDescending(entry => entry.Employee.Level).ThenBy(entry => entry.Employee.Id);
        return [.. best.Concat(others).Take(count).Select(entry => entry.Employee.Id)];
    }

    public EnemyType RaceOf(int id) => _employees.TryGetValue(id, out var employee) ? Status.RaceOf(employee) : EnemyType.None;

    void Change(int team, Action<List<int>> change, bool isAtOnce = false)
    {
        _changes.Make(deck => change(deck.TryGetValue(team, out var members) ? members : deck[team] = []), isAtOnce);
        _deck = _changes.Current;
    }

    /// <inheritdoc cref="StoredChanges{T}.Save"/>
    public void Save() => _changes.Save();

    static SpecialStatus StatusOf(AutoSelect wish) => wish switch
    {
        AutoSelect.Hp => HpUp,
        AutoSelect.Attack => AttackUp,
        AutoSelect.Speed => SpeedUp,
        AutoSelect.Critical => CriticalUp,
        _ => SlimeUp + (wish - AutoSelect.Slime),
    };

    /// <summary>How well an employee suits a wish; null if not at all. Against a race only his workers help.</summary>
    int? Score(UserCharacterData employee, AutoSelect wish)
    {
        if (Tables.ClassOf(employee) is not { } step)
            return null;
        int percent = Status.WorkerPercent(employee, StatusOf(wish));
        return wish switch
        {
            AutoSelect.Hp => Raised(Define.GetHp(step, employee.Level)),
            AutoSelect.Attack => Raised(Define.GetAttack(step, employee.Level)),
            AutoSelect.Speed => RaisedRate(step.BaseMoveSpeed * 100),
            AutoSelect.Critical => RaisedRate(step.BaseCritical * 100),
            _ => percent > 0 ? percent : null,
        };

        int Raised(int value) => (int)((float)(value * percent) * 0.01f + value);
        int RaisedRate(float value) => (int)(value + value * percent * 0.01f);
    }
}
