using System.Text.Json.Serialization;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>The enemies that live in one area of a world; a battle on the board draws no others.</summary>
public sealed record MasterWorldData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int Area { get; init; }
    /// <summary>How many enemies there are at the same time, and how many battles they are good for.</summary>
    [Key("c")] public int MaxCount { get; init; }
    [Key("f")] public int MaxBattleCount { get; init; }
    [Key("n")] public IReadOnlyList<MasterWorldEnemyData> EnemyList { get; init; } = [];
    [Key("l")] public IReadOnlyList<MasterDropItemData> DropItems { get; init; } = [];
    [Key("MinLevel")] public int MinLevel { get; init; } = 1;
    [Key("MaxLevel")] public int MaxLevel { get; init; } = 2;

    [JsonIgnore] public List<int> IdList => [.. EnemyList.Select(enemy => enemy.Id)];
}

/// <summary>An enemy with the levels at which it appears.</summary>
public sealed record MasterWorldEnemyData
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int MinLevel { get; init; }
    [Key("c")] public int MaxLevel { get; init; }
}

/// <summary>An item and the chance, 0 to 1, that it is dropped.</summary>
public sealed record MasterDropItemData
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public float Rate { get; init; }
}

/// <summary>A portal of a world.</summary>
public sealed record MasterWorldNameData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int PortalId { get; init; }
    [Key("c")] public int AreaId { get; init; }
}

/// <summary>A floor of a dungeon. The table is empty: no scene leads into one.</summary>
[NothingLeadsHere]
public sealed record MasterDungeonData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int Floor { get; init; }
    [Key("c")] public int MaxCount { get; init; }
    [Key("d")] public int MinLevel { get; init; }
    [Key("e")] public int MaxLevel { get; init; }
    [Key("f")] public EnemyRank EnemyRank { get; init; }
    [Key("n")] public IReadOnlyList<MasterWorldEnemyData> EnemyList { get; init; } = [];
    [Key("l")] public IReadOnlyList<MasterDropItemData> DropItems { get; init; } = [];

    [JsonIgnore] public List<int> IdList => [.. EnemyList.Select(enemy => enemy.Id)];
}

/// <summary>A stage that can be walked as a dice board.</summary>
public sealed record MasterSugorokuWorldData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int WorldId { get; init; }
    [Key("c")] public int StageId { get; init; }
    /// <summary>Experience of a battle before its <see cref="MasterEnemyAppearData.TensionRate"/>.</summary>
    [Key("d")] public int BaseTensionValue { get; init; }
    /// <summary>A run's base gold in units of 10,000.</summary>
    [Key("e")] public float GoldRate { get; init; }
    /// <summary>What a dispatch costs.</summary>
    [Key("f")] public int Stamina { get; init; }
    [Key("g")] public int RecommendedLevel { get; init; }
    /// <summary>Company experience that a run grants.</summary>
    [Key("h")] public int CompanyExp { get; init; }
    /// <summary>Premium coins for the first clear.</summary>
    [Key("i")] public int BlackCoinAmount { get; init; }
    [Key("j"), JsonConverter(typeof(JsonNumberEnumConverter<BgmDefine>))]
    public BgmDefine MainBGMId { get; init; }
    [Key("w"), JsonConverter(typeof(JsonNumberEnumConverter<BgmDefine>))]
    public BgmDefine MiddleBossBattleBGMId { get; init; }
    [Key("k"), JsonConverter(typeof(JsonNumberEnumConverter<BgmDefine>))]
    public BgmDefine BossBattleBGMId { get; init; }
    /// <summary>Premium coins for every clear.</summary>
    [Key("l")] public int ClearBlackCoin { get; init; }
    [Key("m")] public string LockerIcon { get; init; } = "";
    [Key("p")] public string BattleBG { get; init; } = "";
    [Key("q")] public string BattleFL { get; init; } = "";
    [Key("r")] public string BattleSky { get; init; } = "";
    [Key("n")] public IReadOnlyList<MasterSugorokuWorldTreasureData> TreasureList { get; init; } = [];
    /// <summary>Money for the first hour that the player is away.</summary>
    [Key("s")] public int GoldBase { get; init; }
    /// <summary>Money for each further hour.</summary>
    [Key("t")] public int GoldUp { get; init; }
    /// <summary>Potential points for the first hour that the player is away.</summary>
    [Key("u")] public int PotentialBase { get; init; }
    /// <summary>Potential points for each further hour.</summary>
    [Key("v")] public int PotentialUp { get; init; }

    [JsonIgnore] public List<int> IdList => [.. TreasureList.Select(treasure => treasure.Id)];

    /// <summary>What gold gains and losses of the stage are counted in.</summary>
    [JsonIgnore] public int BaseGold => Define.GetRoundedToNearestHundred(GoldRate * Define.BaseGold);
}

/// <summary>A treasure that a stage can give, by its item.</summary>
public sealed record MasterSugorokuWorldTreasureData
{
    [Key("a")] public int Id { get; init; }
}

/// <summary>A kind of square.</summary>
public sealed record MasterSquareData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b"), JsonConverter(typeof(JsonNumberEnumConverter<SquareKind>))]
    public SquareKind Kind { get; init; }
    [Key("c")] public string Icon { get; init; } = "";
    /// <summary>The reel of a surprise square can stop at this kind.</summary>
    [Key("d")] public bool IsAppearHappening { get; init; }
}

/// <summary>A run's mission.</summary>
public sealed record MasterMissionData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    /// <summary>Kind 1 has a look of its own in the list.</summary>
    [Key("b")] public int Kind { get; init; }
    [Key("c")] public int WorldId { get; init; }
    [Key("d")] public int StageId { get; init; }
    /// <summary>Item that rewards the mission.</summary>
    [Key("e")] public int RewardId { get; init; }
    [Key("f")] public int RewardNum { get; init; }
}
