using System.Text.Json.Serialization;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>A floor of the office.</summary>
public sealed record MasterOfficeData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    /// <summary>What the floor raises.</summary>
    [JsonIgnore]
    public SpecialStatus Status
    {
        get => Enum.IsDefined((SpecialStatus)Level) ? (SpecialStatus)Level : SpecialStatus.None;
        init => Level = (int)value;
    }
    /// <summary>The number of <see cref="Status"/> as it is in the table, even if there is no such member.</summary>
    [Key("b")] public int Level { get; init; }
    /// <summary>The same for all; how much a floor raises stands in <see cref="FloorList"/>.</summary>
    public float Value => 1;
    /// <summary>A floor that must be open before this one; 0 for none.</summary>
    [Key("c")] public int OpenId1 { get; init; }
    /// <summary>A second one; 0 for none.</summary>
    [Key("d")] public int OpenId2 { get; init; }
    /// <summary>Level from which the floor is furnished decently.</summary>
    [Key("e")] public int NormalLevel { get; init; }
    /// <summary>Level from which it is furnished lavishly.</summary>
    [Key("f")] public int GorgeousLevel { get; init; }
    /// <summary>World whose stages must all be cleared before.</summary>
    [Key("g")] public int OpenWorld { get; init; }
    /// <summary>The floor's levels, from the first.</summary>
    [Key("n")] public IReadOnlyList<MasterOpenFloorData> FloorList { get; init; } = [];
}

/// <summary>One level of a floor.</summary>
public sealed record MasterOpenFloorData
{
    /// <summary>Percent.</summary>
    [Key("a")] public float Value { get; init; }
    [Key("b")] public int Cost { get; init; }
    /// <summary>Minutes until the work is done.</summary>
    [Key("c")] public long OpenTime { get; init; }
}

/// <summary>Something that an employee can do in the office, at one spot of one kind of floor.</summary>
public sealed record MasterOfficeAnimationData : MasterDataBase
{
    /// <summary>The employee.</summary>
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int OfficePattern { get; init; }
    /// <summary>The spot.</summary>
    [Key("c")] public int PatternId { get; init; }
    [Key("d")] public OfficeAnimation Animation { get; init; }
    [Key("e")] public float AdjustX { get; init; }
    [Key("f")] public float AdjustY { get; init; }
    /// <summary>Seconds that the animation is repeated; 0 plays it once.</summary>
    [Key("g")] public float SpecialTime { get; init; }
    [Key("h")] public float AdjustColliderX { get; init; }
    [Key("i")] public float AdjustColliderY { get; init; }
}

/// <summary>A rank of the company.</summary>
public sealed record MasterCompanyExpData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int Rank { get; init; }
    /// <summary>Company experience at which the rank is reached.</summary>
    [Key("c")] public int TotalExp { get; init; }
    [Key("d")] public int GoldBase { get; init; }
    [Key("e")] public int GoldUp { get; init; }
    [Key("f")] public int PotentialBase { get; init; }
    [Key("g")] public int PotentialUp { get; init; }
    [Key("n")] public IReadOnlyList<MasterCompanyRankUpRewardData> RewardList { get; init; } = [];
}

/// <summary>An item that reaching a rank grants.</summary>
public sealed record MasterCompanyRankUpRewardData
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int Quantity { get; init; }
}
