using System.Text.Json.Serialization;

namespace Q8206.Data;

// In all records of the save a letter is the stored name, and letters never change their meaning. A missing one leaves
// the value at its default.

/// <summary>An employee. With <see cref="CareerCount"/> the id selects the row of the character table.</summary>
public sealed class UserCharacterData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int Level { get => Math.Clamp(field, 0, Define.MaxLevelCharacter); set; }
    [JsonPropertyName("c")] public int Experience { get; set; }
    /// <summary>Raised by each class-up.</summary>
    [JsonPropertyName("d")] public int CareerCount { get; set; }
    [JsonPropertyName("e")] public List<int> WorkerIds { get; set; } = [];
    [JsonPropertyName("f")] public int SkillLv { get => Math.Clamp(field, 1, Define.MaxSkillLevel); set; } = 1;
    /// <summary>Packed by <see cref="Define.GetSaveHireDate"/>.</summary>
    [JsonPropertyName("g")] public int HireDate { get; set; }
    /// <summary><see cref="UserEquipData.Id"/> of the piece; 0 for none. So are the next two.</summary>
    [JsonPropertyName("h")] public int WeaponId { get; set; }
    [JsonPropertyName("i")] public int ArmorId { get; set; }
    [JsonPropertyName("j")] public int AccessoryId { get; set; }
}

/// <summary>A worker who can be assigned to an employee.</summary>
public sealed class UserWorkerData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int FamilyId { get; set; }
    [JsonPropertyName("c")] public int NameId { get; set; }
    [JsonPropertyName("d")] public int PersonId { get; set; }
    [JsonPropertyName("e")] public int AbilityId { get; set; }
    [JsonPropertyName("f")] public int Level { get; set; }
    [JsonPropertyName("g")] public Personality Personality { get => field.Known(); set; }
    [JsonPropertyName("h")] public int Reserved => 0;
}

/// <summary>A piece of equipment that the company owns.</summary>
public sealed class UserEquipData
{
    /// <summary>The piece's own number, by which employees refer to it.</summary>
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int Level { get; set; } = 1;
    [JsonPropertyName("c")] public int Rare { get; set; } = 1;
    [JsonPropertyName("d")] public int SpecialOne { get; set; }
    [JsonPropertyName("e")] public int SpecialTwo { get; set; }
    /// <summary>Its row in the equipment table.</summary>
    [JsonPropertyName("f")] public int EquipId { get; set; }
    /// <summary>The enemies against whom the first special effect works.</summary>
    [JsonPropertyName("g")] public EnemyType EnemyTypeOne { get => field.Known(); set; }
    [JsonPropertyName("h")] public EnemyType EnemyTypeTwo { get => field.Known(); set; }
    [JsonPropertyName("i")] public ItemType ItemType { get => field.Known(); set; }
    [JsonPropertyName("j")] public int Experience { get; set; }
}

/// <summary>Some pieces of one item, in the company's store or carried on a trip.</summary>
public sealed class UserItemData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int Quantity { get; set; }
    [JsonPropertyName("c")] public bool IsBringIn { get; set; }
}

public sealed class UserHiddenTreasureData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int Quantity { get; set; }
    /// <summary>1 while it belongs to the set that is out on a trip.</summary>
    [JsonPropertyName("c")] public byte IsEquip { get; set; }
    /// <summary>1 once it has been found.</summary>
    [JsonPropertyName("d")] public byte IsRelease { get; set; }
}

/// <summary>One slot of a set of potentials; master id 0 is an empty slot.</summary>
public sealed class UserPotentialData
{
    [JsonPropertyName("a")] public int MasterId { get; set; }
    /// <summary>Changing the set leaves a locked slot as it is.</summary>
    [JsonPropertyName("b")] public bool Lock { get; set; }
}

/// <summary>An entry of a table from numbers to lists of ids.</summary>
public sealed class UserSaveIdListData
{
    [JsonPropertyName("a")] public int Index { get; set; }
    [JsonPropertyName("b")] public List<int> Ids { get; set; } = [];
}

public static partial class DataStore
{
    /// <summary>One stored set of potentials.</summary>
    public sealed class SaveSetList
    {
        [JsonPropertyName("a")] public int Index { get; set; }
        [JsonPropertyName("b")] public List<UserPotentialData> SetList { get; set; } = [];
    }
}
