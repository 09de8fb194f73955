using System.Text.Json.Serialization;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>Anything that can be held or gained: board items, treasures, currencies, passes.</summary>
public sealed record MasterItemData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public ItemType ItemType { get; init; }
    [Key("c")] public ItemEvent ItemEvent { get; init; }
    [Key("d")] public ItemGetRoute ItemGetRoute { get; init; }
    [Key("e")] public TreasureType TreasureType { get; init; }
    [Key("f")] public int Rarity { get; init; }
    [Key("g")] public EffectUnit EffectUnit { get; init; }
    [Key("h")] public float Value { get; init; }
    /// <summary>Turns that the effect lasts; −1 is the rest of the run.</summary>
    [Key("i")] public int DurationTurn { get; init; }
    [Key("j")] public string Icon { get; init; } = "";
    [Key("k")] public int BuyValue { get; init; }
    [Key("l")] public int SaleValue { get; init; }
}

/// <summary>A weapon, armour or accessory.</summary>
public sealed record MasterEquipData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public ItemType ItemType { get; init; }
    [Key("c")] public string IconName { get; init; } = "";
    [Key("n")] public IReadOnlyList<MasterEquipStatusData> Status { get; init; } = [];
}

/// <summary>What a piece of equipment adds, at first and with each level.</summary>
public sealed record MasterEquipStatusData
{
    [Key("a")] public int BaseAttack { get; init; }
    [Key("b")] public int UpAttack { get; init; }
    [Key("c")] public int BaseHp { get; init; }
    [Key("d")] public int UpHp { get; init; }
}

/// <summary>A special effect that equipment can have, with one value for each rarity.</summary>
public sealed record MasterEquipSpecialData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public ItemType ItemType { get; init; }
    [Key("mm")] public IReadOnlyList<MasterEquipParameterData> Parameters { get; init; } = [];
}

/// <summary>What a special effect raises, and by how much.</summary>
public sealed record MasterEquipParameterData
{
    [Key("a")] public TargetParameter TargetParameter { get; init; }
    [Key("b")] public float Value { get; init; }
}

/// <summary>A treasure that acts while it is worn in the chosen set.</summary>
public sealed record MasterHiddenTreasureData : MasterDataBase
{
    /// <summary>Also the number of its <see cref="HiddenTreasureEvent"/>.</summary>
    [Key("a")] public int Id { get; init; }
    [Key("b"), JsonConverter(typeof(JsonNumberEnumConverter<HiddenTreasureKind>))]
    public HiddenTreasureKind Kind { get; init; }
    [Key("c")] public int WorldId { get; init; }
    [Key("d")] public int ItemId { get; init; }
    /// <summary>How many points it costs in a set.</summary>
    [Key("f")] public int TreasurePoint { get; init; }
    [Key("g"), JsonConverter(typeof(JsonNumberEnumConverter<SpecialStatus>))]
    public SpecialStatus StatusUpKind { get; init; }
    /// <summary>Percent.</summary>
    [Key("h")] public int StatusUpValue { get; init; }
    /// <summary>How strong its effect is, mostly in percent, and a second number for effects that need one.</summary>
    [Key("i")] public int Amount { get; init; }
    [Key("j")] public int Also { get; init; }

    [JsonIgnore] public float Share => Amount / 100f;
    [JsonIgnore] public float AlsoShare => Also / 100f;
}

/// <summary>Reward for completing a page of the collection book.</summary>
public sealed record MasterCollectionData : MasterDataBase
{
    /// <summary>World of the page.</summary>
    [Key("a")] public int Id { get; init; }
    [Key("b")] public ItemType ItemType { get; init; }
    [Key("c")] public int Quantity { get; init; }
}

/// <summary>A buff of a run.</summary>
public sealed record MasterBuffData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public BuffType BuffType { get; init; }
    [Key("c")] public BuffActivation BuffActivation { get; init; } = BuffActivation.Given;
    [Key("d")] public EffectUnit EffectUnit { get; init; }
    [Key("e")] public BuffDuplicationBehaviour DuplicationBehaviour { get; init; }
    [Key("f")] public bool IsDisplayIcon { get; init; }
    [Key("g")] public string Icon { get; init; } = "";
}

/// <summary>A potential that a slot can hold.</summary>
public sealed record MasterPotentialData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int Rarity { get; init; }
    [Key("c")] public SpecialStatus Type { get; init; }
    /// <summary>Percent.</summary>
    [Key("d")] public float Value { get; init; }
}
