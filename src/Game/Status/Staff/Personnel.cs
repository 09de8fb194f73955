using Q8206.Data;
using Q8206.Definition;

namespace Q8206.OfficeTop;

/// <summary>
/// Raises people. It always changes the stored staff, since somebody may have joined meanwhile, and price and goods are one commit. In the
/// first lessons levels and workers change only here, until <see cref="Save"/>.
/// </summary>
public sealed class Personnel(HomeTables tables)
{
    List<UserCharacterData>? _held;
    long _heldMoney;

    public HomeTables Tables => tables;

    /// <summary>The staff register promotes for nothing.</summary>
    public bool IsPromotionFree { get; init; }

    public List<UserCharacterData> Employees => _held ?? DataStore.Character.GetCharacterList();
    public long Money => _held is null ? DataStore.User.GetMoney() : _heldMoney;

    static bool IsLesson => DataStore.Scenario.GetTutorial() is not TutorialState.End;

    /// <summary>A place for a worker is open and empty.</summary>
    public static bool LacksWorker(UserCharacterData employee) => employee.WorkerIds.Count < employee.CareerCount;

    /// <summary>What the next level costs; null where the title allows no more. A lesson takes what is there.</summary>
    public long? LevelPrice(UserCharacterData employee) =>
        employee.Level >= tables.LevelCap(employee) ? null
        : Define.GetCharacterNextRankMoney(employee.Level) is var price && IsLesson ? Math.Min(price, Money) : price;

    /// <summary>False, and nothing changes, when somebody cannot get higher or the company cannot pay.</summary>
    public bool LevelUp(int id) => Buy(id, LevelPrice, static employee => employee.Level++, isHeld: IsLesson);

    /// <summary>What the next title costs; null while it is not due.</summary>
    public long? PromotionPrice(UserCharacterData employee) =>
        tables.NextClass(employee) is { } next && employee.Level >= next.ClassLevel ? IsPromotionFree ? 0 : next.ClassUpGold : null;

    /// <summary>The skill and the places for workers grow with the title.</summary>
    public bool Promote(int id) => Buy(id, PromotionPrice, static employee => employee.CareerCount = employee.SkillLv = employee.CareerCount + 1,
        isHeld: false);

    /// <summary>Takes a worker, or sends him back. False when there is no place for him.</summary>
    public bool ChangeWorker(int id, int worker)
    {
        var employees = Employees;
        if (employees.Find(employee => employee.Id == id) is not { } employee)
            return false;
        if (!employee.WorkerIds.Remove(worker))
        {
            if (!LacksWorker(employee) || tables.WorkerMaster[worker].OpenClassLevel > employee.CareerCount)
                return false;
            employee.WorkerIds.Add(worker);
        }
        Keep(employees, Money, isHeld: IsLesson);
        return true;
    }

    bool Buy(int id, Func<UserCharacterData, long?> price, Action<UserCharacterData> change, bool isHeld)
    {
        var (employees, money) = (Employees, Money);
        if (employees.Find(employee => employee.Id == id) is not { } employee || price(employee) is not { } cost || cost > money)
            return false;
        change(employee);
        Keep(employees, money - cost, isHeld);
        return true;
    }

    void Keep(List<UserCharacterData> employees, long money, bool isHeld)
    {
        if (isHeld)
        {
            (_held, _heldMoney) = (employees, money);
            return;
        }
        Write(employees, money);
        _held = null;
    }

    /// <summary>Writes what the first lessons held back.</summary>
    public void Save()
    {
        if (_held is not null)
            Keep(_held, _heldMoney, isHeld: false);
    }

    static void Write(List<UserCharacterData> employees, long money) => DataStore.Together(() =>
    {
        DataStore.User.SetMoney(money);
        DataStore.Character.SetCharacterList(employees);
    });
}
