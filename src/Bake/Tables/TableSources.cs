using Bake.Texts;

namespace Bake.Tables;

/// <summary>What stands in content/tables. Each file says on top what its columns mean.</summary>
public sealed class TableSources
{
    readonly string _folder;

    public TableSources(string content)
    {
        _folder = Path.Combine(content, "tables");
        var levers = new SheetRow("balance.txt", []);
        foreach (var row in Rows("balance"))
            levers.Add(row["Lever"], row["Value"], row.Place);
        Balance = levers.To<Balance>();
        Employees = Read<Employee>("employees");
        Worlds = Read<World>("worlds");
        Squares = Square.ReadAll(content);
        Texts = new(Path.Combine(content, "texts"));
    }

    public Balance Balance { get; }
    public IReadOnlyList<Employee> Employees { get; }
    public IReadOnlyList<World> Worlds { get; }
    public IReadOnlyList<Square> Squares { get; }
    /// <summary>For numbers that stand in texts, too.</summary>
    public TextSources Texts { get; }

    public IReadOnlyList<SheetRow> Rows(string name) => Sheet.Read(Path.Combine(_folder, name + ".txt"));
    public IReadOnlyList<T> Read<T>(string name) => [.. Rows(name).Select(row => row.To<T>())];
}

public enum Joining { Starter, Free, Funds, Seals, Store }

public sealed record Employee(int Id, int Grade, uint Skill, int Hp, int Attack, int Speed, int Critical, Joining Joins, int World = 0,
    int Stage = 0, int Price = 0);

public sealed record World(int Id, IReadOnlyList<int> Enemies, int MiddleBoss, IReadOnlyList<int> Middles, IReadOnlyList<int> Together,
    IReadOnlyList<int> Ends, float LastHp, int Mimic, BgmDefine Board, BgmDefine MiddleMusic, BgmDefine BossMusic, IReadOnlyList<Reward> Page,
    IReadOnlyList<float> Foes, IReadOnlyList<float> Pay);

public sealed record Reward
{
    public ItemType Item { get; init; }
    public int Quantity { get; init; }
}

public sealed record WorkerGain
{
    public SpecialStatus Status { get; init; }
    public int Percent { get; init; }
}

/// <summary>The levers of balance.txt, which says what each does.</summary>
public sealed record Balance(
    int EmployeeHp, int EmployeeAttack, float EmployeeGrowth, float EmployeeMark, float EmployeeGrade, IReadOnlyList<float> EmployeeSpeeds,
    IReadOnlyList<float> EmployeeCriticals, IReadOnlyList<int> PromotionLevels, IReadOnlyList<int> PromotionPrices, float PromotionGain,
    IReadOnlyList<int> WorkerSteps, IReadOnlyList<WorkerGain> WorkerGains, int WorkerRaceGain, float WorkerStepGain,
    int EnemyHp, float EnemyHpGrowth, int EnemyAttack, float EnemyAttackGrowth, float EnemyBlow, float EnemySpeed,
    float EnemyCritical, float DropRate,
    IReadOnlyList<MasterDropItemData> RareDrops,
    int FirstStageLevel, int LastStageLevel, int FirstStagePay, int LastStagePay, float StagePayCurve,
    float BaseGold, int BattleDrive, int FirstStageStamina,
    int WorldStamina, int FirstStageCompanyExp, float CompanyExpGrowth, IReadOnlyList<int> ClearSeals, int LineUpStart, int LineUpEnd,
    float AwayGoldFirstHour, float AwayGoldHour, int AwayTalentsFirstHour, int AwayTalentsWorlds,
    float ItemSaleShare, int JunkPrice, int JunkPriceWorld, int GoodsPrice, int GoodsPriceWorld, int DropPrice, float DropPriceGrowth,
    int RareDropPrice,
    IReadOnlyList<int> RelicPrices, float RelicPriceWorld, IReadOnlyList<int> RelicPoints,
    int RoomLevels, float RoomCostGrowth, float RoomTimeGrowth, IReadOnlyList<int> RankSeals, int RankTalents, int RankGold,
    int EquipmentAttack, int EquipmentHp, int RecruitHp, int RecruitAttack, int RecruitAdvantage);
