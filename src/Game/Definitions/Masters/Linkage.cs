/*
 * Holds two kinds of table rows, partner apps by language and missions that linked apps share,
 * filled from short JSON keys; both carry a CooperationAppli, by which a mission can be matched to
 * app rows.
 */
using System.Text.Json.Serialization;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>A partner app in one language.</summary>
public sealed record MasterCooperationAppliData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public LocalizeType Language { get; init; }
    [Key("c")] public CooperationAppli Appli { get; init; }
    [Key("d")] public string Banner { get; init; } = "";
    [Key("e")] public string StoreURL_Android { get; init; } = "";
    [Key("f")] public string StoreURL_IOS { get; init; } = "";
}

/// <summary>A mission that linked apps share.</summary>
public sealed record MasterCooperationMissionData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public CooperationAppli Appli { get; init; }
    /// <summary>Number of the mission on the shared server.</summary>
    [Key("c")] public int MissionId { get; init; }
    /// <summary>
    /// Only a stored 1 enables the mission: a 2 reads as false here, though the converter shared by
    /// the tables would make it true.
    /// </summary>
    [Key("d"), JsonConverter(typeof(OnlyOneConverter))] public bool IsEnabled { get; init; }
    [Key("e")] public CooperationMissionType MissionType { get; init; }
    [Key("f")] public CooperationMissionReward RewardItem { get; init; }
    [Key("g")] public int RewardAmount { get; init; }
}
