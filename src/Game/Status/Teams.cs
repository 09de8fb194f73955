using Q8206.Data;
using Q8206.Definition;

namespace Q8206.OfficeTop;

using static SpecialStatus;

/// <summary>What the player wants the best five by.</summary>
public enum AutoSelect { None, Hp, Attack, Speed, Critical, Slime, Creature, Ghost, Machine, Deamon, Golem, Undead, Dragon }

/// <summary>
/// The company's people and its teams: at most five employees each, in order. Somebody can belong to several. It holds the save as it was
/// when it was made; a screen makes a new one whenever something has changed elsewhere.
/// </summary>
public sealed class Teams(HomeTables tables)
{
    const int Most = Define.OrganizationMaxEmployeeCount;

    readonly Dictionary<int, List<int>> _deck = DataStore.Character.GetDeck();
    readonly Dictionary<int, UserCharacterData> _employees = DataStore.Character.GetCharacterList().ToDictionary(employee => employee.Id);

    public HomeTables Tables => tables;

    public EmployeeStatus Status { get; } = new(tables);

    /// <summary>Everybody, in the order of the table of people.</summary>
    public IEnumerable<UserCharacterData> Employees => tables.CharacterProfileMaster.Values.OrderBy(profile => profile.SortId)
        .Select(profile => _employees.GetValueOrDefault(profile.Id)).OfType<UserCharacterData>().Where(IsKnown);

    bool IsKnown(UserCharacterData employee) => tables.ClassOf(employee) is not null && tables.CharacterProfileMaster.ContainsKey(employee.Id);

    IReadOnlyList<int> this[int team] => _deck.GetValueOrDefault(team) ?? [];

    /// <summary>Who stands at a place of a team; null where nobody does, or nobody who is there.</summary>
    public UserCharacterData? Member(int team, int place) =>
        place < this[team].Count && _employees.GetValueOrDefault(this[team][place]) is { } employee && IsKnown(employee) ? employee : null;

    public bool IsEmpty(int team) => Enumerable.Range(0, Most).All(place => Member(team, place) is null);

    /// <summary>What level its members have on average; 0 without any.</summary>
    public double Level(int team) => Enumerable.Range(0, Most).Select(place => Member(team, place)?.Level).Average() ?? 0;

    /// <summary>Where somebody stands among the members, from 1; 0 for whoever is not one.</summary>
    public int NumberOf(int team, int id) => this[team].Where(member => _employees.ContainsKey(member)).ToList().IndexOf(id) + 1;

    /// <summary>Takes somebody in, or out when he is there. False when the team is full.</summary>
    public bool UpdateDeckId(int team, int id)
    {
        var members = _deck.GetValueOrDefault(team) ?? (_deck[team] = []);
        if (members.Remove(id))
            return true;
        if (members.Count >= Most)
            return false;
        members.Add(id);
        return true;
    }

    public void Save() => DataStore.Character.SetDeck(_deck);

    /// <summary>Fills a team with the best five, and saves it; places that nobody deserves go to the highest levels.</summary>
    public void UpdateAutoSelect(int team, AutoSelect wish)
    {
        var ranked = _employees.Values.Select(employee => (Employee: employee, Score: Score(employee, wish))).ToArray();
        var best = ranked.Where(entry => entry.Score is not null).OrderByDescending(entry => entry.Score);
        var others = ranked.Where(entry => entry.Score is null).OrderByDescending(entry => entry.Employee.Level).ThenBy(entry => entry.Employee.Id);
        _deck[team] = [.. best.Concat(others).Take(Most).Select(entry => entry.Employee.Id)];
        Save();
    }

    static SpecialStatus StatusOf(AutoSelect wish) => wish switch
    {
        AutoSelect.Hp => HpUp,
        AutoSelect.Attack => AttackUp,
        AutoSelect.Speed => SpeedUp,
        AutoSelect.Critical => CriticalUp,
        _ => SlimeUp + (wish - AutoSelect.Slime),
    };

    /// <summary>Null for whoever does not count. Against a race only workers do.</summary>
    int? Score(UserCharacterData employee, AutoSelect wish)
    {
        if (tables.ClassOf(employee) is not { } step)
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
