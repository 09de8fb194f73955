/*
 * Loads what the table builders share and declares the records that rows are turned into. The
 * constructor reads balance, employees, worlds, squares and texts at once, so mistakes that
 * conversion finds in these sheets stop the run before any table is built. Other sheets are read
 * on demand through Rows, which gives raw rows, or Read, which converts them. Attributes on the
 * records state the ranges and lengths that the builders rely on when they index by mark, grade or
 * stage.
 */
using System.ComponentModel.DataAnnotations;
using Bake.Texts;

namespace Bake.Tables;

/// <summary>What stands in content/tables. Each file says on top what its columns mean.</summary>
public sealed class TableSources
{
    public TableSources(string content)
    {
        // Has to come first, since Rows and Read build their paths from it.
        Content = content;
        // The balance sheet has a lever on each row, not in each column. Its rows are gathered
        // into a single one, with the lever's name as column, so that it converts like any other
        // record. Each value brings its own place along.
        var levers = new SheetRow("balance.txt", []);
        foreach (var row in Rows("balance"))
            levers.Add(row["Lever"], row["Value"], row.Place);
        Balance = levers.To<Balance>();
        // Twelve is four marks at the middle value of 3, so strengths are paid for with
        // weaknesses: 5, 3, 2, 2 passes and 4, 3, 3, 3 does not.
        Employees = [.. Rows("employees").Select(row => row.To<Employee>() is { Marks: 12 } employee
            ? employee : throw new FormatException($"{row.Place}: the marks are not twelve in all."))];
        Worlds = Read<World>("worlds");
        Squares = Square.ReadAll(content);
        Texts = new(Path.Combine(content, "texts"));
    }

    /// <summary>The folder of what people edit.</summary>
    public string Content { get; }
    public Balance Balance { get; }
    public IReadOnlyList<Employee> Employees { get; }
    public IReadOnlyList<World> Worlds { get; }
    public IReadOnlyList<Square> Squares { get; }
    /// <summary>For numbers that stand in texts, too.</summary>
    public TextSources Texts { get; }

    public IReadOnlyList<SheetRow> Rows(string name) => Sheet.Read(Path.Combine(Content, "tables", name + ".txt"));
    /// <summary>
    /// The list is filled before it is returned, so a row that cannot be converted throws here and
    /// not later in a query.
    /// </summary>
    public IReadOnlyList<T> Read<T>(string name) => [.. Rows(name).Select(row => row.To<T>())];
}

/// <summary>
/// How an employee comes to the company. Staff.Profiles derives from it the currency, the price and
/// whether he is listed under a world.
/// </summary>
public enum Joining { Starter, Free, Funds, Seals, Store }

/// <summary>
/// Marks and Grade start at 1 and are used less 1 as indexes into the lists of five in Balance, so
/// their ranges must match the lengths of those lists. World and Stage say where he can be found,
/// and stay 0 when the sheet leaves them out.
/// </summary>
public sealed record Employee(int Id, [Range(1, 5)] int Grade, uint Skill, [Range(1, 5)] int Hp, [Range(1, 5)] int Attack, [Range(1, 5)] int Speed,
    [Range(1, 5)] int Critical, Joining Joins, int World = 0, int Stage = 0, int Price = 0)
{
    public int Marks => Hp + Attack + Speed + Critical;
}

/// <summary>
/// Ids must run from 1 without gaps, as stages are numbered by (Id - 1) * LastStage. Lists marked
/// with LastStage have one entry for each stage, read at stage - 1. The order of the worlds counts
/// too: an enemy's drop is priced by the first world that lists him.
/// </summary>
public sealed record World(int Id, IReadOnlyList<int> Enemies, int MiddleBoss, [Values(Define.LastStage)] IReadOnlyList<int> Middles,
    [Values(Define.LastStage), Each(1, 2)] IReadOnlyList<int> Together, [Values(Define.LastStage)] IReadOnlyList<int> Ends,
    float LastHp, int Mimic, BgmDefine Board, BgmDefine MiddleMusic, BgmDefine BossMusic, IReadOnlyList<Reward> Page,
    [Values(Define.LastStage)] IReadOnlyList<float> Foes, [Values(Define.LastStage)] IReadOnlyList<float> Pay);

public sealed record Reward
{
    public ItemType Item { get; init; }
    public int Quantity { get; init; }
}

/// <summary>
/// Percent is what a worker raises this status by at level 1, before WorkerStepGain is added.
/// Statuses without an entry use WorkerRaceGain.
/// </summary>
public sealed record WorkerGain
{
    public SpecialStatus Status { get; init; }
    public int Percent { get; init; }
}

/// <summary>The levers of balance.txt, which says what each does.</summary>
public sealed record Balance(
    int EmployeeHp, int EmployeeAttack, float EmployeeGrowth, float EmployeeMark, float EmployeeGrade,
    [Values(5)] IReadOnlyList<float> EmployeeSpeeds, [Values(5)] IReadOnlyList<float> EmployeeCriticals,
    [Values(5)] IReadOnlyList<int> PromotionLevels, [Values(5)] IReadOnlyList<int> PromotionPrices, float PromotionGain,
    [Values(8)] IReadOnlyList<int> WorkerSteps, IReadOnlyList<WorkerGain> WorkerGains, int WorkerRaceGain, float WorkerStepGain,
    int EnemyHp, float EnemyHpGrowth, int EnemyAttack, float EnemyAttackGrowth, float EnemyBlow, float EnemySpeed,
    float EnemyCritical, [Range(0, 1)] float DropRate,
    IReadOnlyList<MasterDropItemData> RareDrops,
    int FirstStageLevel, int LastStageLevel, int FirstStagePay, int LastStagePay, float StagePayCurve,
    float BaseGold, int BattleDrive, int FirstStageStamina,
    int WorldStamina, int FirstStageCompanyExp, float CompanyExpGrowth, [Values(Define.LastStage)] IReadOnlyList<int> ClearSeals,
    int LineUpStart, int LineUpEnd,
    float AwayGoldFirstHour, float AwayGoldHour, int AwayTalentsFirstHour, int AwayTalentsWorlds,
    float ItemSaleShare, int JunkPrice, int JunkPriceWorld, int GoodsPrice, int GoodsPriceWorld, int DropPrice, float DropPriceGrowth,
    int RareDropPrice,
    [Values(3)] IReadOnlyList<int> RelicPrices, float RelicPriceWorld, [Values(3)] IReadOnlyList<int> RelicPoints,
    int RoomLevels, float RoomCostGrowth, float RoomTimeGrowth, [Values(3)] IReadOnlyList<int> RankSeals, int RankTalents, int RankGold,
    int EquipmentAttack, int EquipmentHp, int RecruitHp, int RecruitAttack, int RecruitAdvantage);
