using System.Text.Json.Serialization;
using Q8206.Network;

namespace Q8206.Data;

/// <summary>A room of the office.</summary>
public sealed class UserOfficeData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public int Level { get; set; }
}

/// <summary>The building work on the floor of a room, which has the same id.</summary>
public sealed class UserFloorData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public FloorState FloorState { get => field.Known(); set; }
    /// <summary>Server time in seconds at which the running step began; whatever shortens the step moves it back.</summary>
    [JsonPropertyName("c")] public long OpenTime { get; set; }
    /// <summary>Videos watched to shorten the running step.</summary>
    [JsonPropertyName("d")] public int VideoCount { get; set; }
}

/// <summary>A stage that can be entered.</summary>
public sealed class UserWorldProgressData(int id, int stageId)
{
    /// <summary>The world.</summary>
    [JsonPropertyName("a")] public int Id { get; set; } = id;
    [JsonPropertyName("b")] public int StageId { get; set; } = stageId;
    [JsonPropertyName("c")] public int ClearCount { get; set; }
    [JsonPropertyName("d")] public bool IsFirstPlay { get; set; }
    [JsonPropertyName("e")] public bool IsGetReward { get; set; }
}

/// <summary>Gifts that an outside service was asked to confirm, and that are not paid yet.</summary>
public sealed class UserBookingData
{
    [JsonPropertyName("a")] public BookingService Service { get => field.Known(); set; }
    /// <summary>What the service calls them.</summary>
    [JsonPropertyName("b")] public string Id { get; set; } = "";
    [JsonPropertyName("c")] public List<MessageItemData> Items { get; set; } = [];
}

/// <summary>A purchase in the store that has been delivered: the store may ask for it again, and must not get it twice.</summary>
public sealed class UserPurchaseData
{
    [JsonPropertyName("a")] public string Number { get; set; } = "";
    /// <summary>What the shop has still to show of it.</summary>
    [JsonPropertyName("b")] public List<MessageItemData> Items { get; set; } = [];
}

/// <summary>A line of the company's history.</summary>
public sealed class UserHistoryData
{
    [JsonPropertyName("a")] public int Year { get; set; }
    [JsonPropertyName("b")] public int Month { get; set; }
    /// <summary>As stored: a later version may know what this one does not.</summary>
    [JsonInclude, JsonPropertyName("c")] private HistoryType StoredType { get; set; }
    [JsonIgnore] public HistoryType HistoryType { get => StoredType.Known(); set => StoredType = value; }
    /// <summary>Whom or what it is about; for someone who joined, the employee's id.</summary>
    [JsonPropertyName("d")] public int Value { get; set; }
}

/// <summary>The reward for a completed page of the collection book; a page is a world.</summary>
public sealed class UserCollectionData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("c")] public byte GetComplete { get; set; }
    [JsonIgnore] public bool IsGetComplete { get => GetComplete != 0; set => GetComplete = value ? (byte)1 : (byte)0; }
}

/// <summary>A mission shared with the partner apps that was achieved here.</summary>
public sealed class UserCooperationMissionData
{
    [JsonPropertyName("a")] public int Id { get; set; }
    [JsonPropertyName("b")] public CooperationMissionType Type { get => field.Known(); set; }
    [JsonPropertyName("c"), JsonConverter(typeof(OnlyOneConverter))] public bool IsCleared { get; set; }
    /// <summary>The linkage server has taken it.</summary>
    [JsonPropertyName("d"), JsonConverter(typeof(OnlyOneConverter))] public bool IsSendData { get; set; }
}
