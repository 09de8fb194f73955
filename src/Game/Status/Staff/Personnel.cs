namespace Q8206.OfficeTop;

/// <summary>
/// Gives employees levels, titles and workers. Each change is stored in one commit with its price. In the first lessons, changes of levels and
/// workers are only kept here until <see cref="Save"/>.
/// </summary>
public sealed class Personnel(HomeTables tables)
{
    sealed class Books
    {
        public List<UserCharacterData> Employees { get; } = DataStore.Character.GetCharacterList();
        public long Money { get; set; } = DataStore.User.GetMoney();

        public void Write() => DataStore.Together(() =>
        {
            DataStore.User.SetMoney(Money);
            DataStore.Character.SetCharacterList(Employees);
        });
    }

    readonly StoredChanges<Books> _books = new(static () => new(), static books => books.Write());

    public HomeTables Tables => tables;

    /// <summary>Whether promotions are free, as they are in the staff register.</summary>
    public bool IsPromotionFree { get; init; }

    public List<UserCharacterData> Employees => _books.Current.Employees;
    public long Money => _books.Current.Money;

    /// <summary>Whether an employee has an empty place for a worker.</summary>
    public static bool LacksWorker(UserCharacterData employee) => employee.WorkerIds.Count < employee.CareerCount;

    /// <summary>The price of the next level; null when a new title is needed first. In a lesson it is never more than the company has.</summary>
    public long? LevelPrice(UserCharacterData employee) =>
        employee.Level >= tables.LevelCap(employee) ? null
        : Define.GetCharacterNextRankMoney(employee.Level) is var price && DataStore.Scenario.IsTutorial ? Math.Min(price, Money) : price;

    /// <summary>Buys the next level. False, and nothing changes, when a new title is needed first or the company cannot pay.</summary>
    public bool LevelUp(int id) => Buy(id, LevelPrice, static employee => employee.Level++);

    /// <summary>The price of the next title; null when the employee's level is too low for it, or there is none.</summary>
    public long? PromotionPrice(UserCharacterData employee) =>
        tables.NextClass(employee) is { } next && employee.Level >= next.ClassLevel ? IsPromotionFree ? 0 : next.ClassUpGold : null;

    /// <summary>Buys the next title. It also raises the skill, and opens another place for a worker.</summary>
    public bool Promote(int id) => Buy(id, PromotionPrice, static employee => employee.CareerCount = employee.SkillLv = employee.CareerCount + 1,
        isAtOnce: true);

    /// <summary>Gives an employee a worker, or takes him away if he is there. False when there is no place for him.</summary>
    public bool ChangeWorker(int id, int worker)
    {
        if (Employees.Find(employee => employee.Id == id) is not { } employee)
            return false;
        bool isHere = employee.WorkerIds.Contains(worker);
        if (!isHere && (!LacksWorker(employee) || tables.WorkerMaster[worker].OpenClassLevel > employee.CareerCount))
            return false;
        Change(id, 0, isHere ? one => one.WorkerIds.Remove(worker) : one => one.WorkerIds.Add(worker));
        return true;
    }

    bool Buy(int id, Func<UserCharacterData, long?> price, Action<UserCharacterData> change, bool isAtOnce = false)
    {
        var books = _books.Current;
        if (books.Employees.Find(employee => employee.Id == id) is not { } employee || price(employee) is not { } cost || cost > books.Money)
            return false;
        Change(id, cost, change, isAtOnce);
        return true;
    }

    void Change(int id, long cost, Action<UserCharacterData> change, bool isAtOnce = false) => _books.Make(books =>
    {
        change(books.Employees.First(employee => employee.Id == id));
        books.Money -= cost;
    }, isAtOnce);

    /// <inheritdoc cref="StoredChanges{T}.Save"/>
    public void Save() => _books.Save();
}
