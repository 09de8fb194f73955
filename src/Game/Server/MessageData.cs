using System.Text.Json.Serialization;

namespace Q8206.Network;

public sealed record MessageTitleText
{
    [JsonPropertyName("title")] public string Title { get; init; } = "";
    [JsonPropertyName("body")] public string Body { get; init; } = "";
}

/// <summary>What a message says in each language.</summary>
public sealed record MessageLocalizeText
{
    [JsonPropertyName("jp")] public MessageTitleText Japanese { get; init; } = new();
    [JsonPropertyName("kr")] public MessageTitleText Korean { get; init; } = new();
    [JsonPropertyName("en")] public MessageTitleText English { get; init; } = new();
    [JsonPropertyName("tw")] public MessageTitleText TraditionalChinese { get; init; } = new();
    [JsonPropertyName("cn")] public MessageTitleText SimplifiedChinese { get; init; } = new();
    /// <summary>If it has a title, it is shown in all languages in place of the others.</summary>
    [JsonPropertyName("default")] public MessageTitleText Individual { get; init; } = new();

    [JsonIgnore]
    public MessageTitleText NowText => DataStore.User.GetLocalize() switch
    {
        LocalizeType.Japanese => Japanese,
        LocalizeType.Korean => Korean,
        LocalizeType.TraditionalChinese => TraditionalChinese,
        LocalizeType.SimplifiedChinese => SimplifiedChinese,
        _ => English,
    } is { Title.Length: > 0 } text ? text : English;
}

/// <summary>A gift in a message.</summary>
public sealed record MessageItemData
{
    [JsonPropertyName("iid")] public int Id { get; init; }
    /// <summary>As sent: a later server may know what this game does not.</summary>
    [JsonInclude, JsonPropertyName("type")] internal int SentType { get; init; }
    [JsonPropertyName("n")] public int Quantity { get; init; }
    [JsonIgnore] public ItemType Type { get => ((ItemType)SentType).Known(); init => SentType = (int)value; }
}

/// <summary>A message of the mailbox: from the server, or made on this device and kept in the save.</summary>
public sealed record MessageData
{
    static long _newest;

    [JsonPropertyName("id")] public string Id { get; init; } = "";
    /// <summary>Whether "receive all" takes it too.</summary>
    [JsonPropertyName("cr")] public bool IsCollectivelyRecieve { get; init; }
    /// <summary>Seconds until it expires. At 0 and below the player sees no time.</summary>
    [JsonPropertyName("expDiff")] public long DifferenceExpired { get; init; }
    /// <summary>Unix time in seconds, of a message made here in milliseconds.</summary>
    [JsonPropertyName("gt")] public long ReceiveDate { get; init; }
    [JsonPropertyName("items")] public List<MessageItemData> Items { get; init; } = [];
    [JsonPropertyName("message")] public MessageLocalizeText? Message { get; init; }
    [JsonPropertyName("local")] public LocalMessageType LocalMessageType { get; init; }

    /// <summary>Whether it was made on this device and not sent by the server.</summary>
    [JsonIgnore] public bool IsLocal => LocalMessageType is not LocalMessageType.None;

    /// <summary>Title and body in the player's language.</summary>
    [JsonIgnore]
    public MessageTitleText ShownText => this switch
    {
        { IsLocal: true } => new()
        {
            Title = ScriptLocalization.Office.MailBox_OfferwallTitle,
            Body = string.Format(ScriptLocalization.Office.MailBox_OfferwallBody, Items is [var first, ..] ? first.Quantity : 0),
        },
        { Message: { Individual.Title: not "" } message } => message.Individual,
        { Message: { } message } => message.NowText,
        _ => new(),
    };

    [JsonConstructor]
    public MessageData() { }

    /// <summary>
    /// Makes a message on this device. Its id is the time in milliseconds; messages made in the same millisecond get the following ones.
    /// </summary>
    public MessageData(LocalMessageType type, IEnumerable<MessageItemData> items)
    {
        _newest = Math.Max(_newest + 1, Time.Calendar.GetUtcNow().ToUnixTimeMilliseconds());
        (Id, ReceiveDate, DifferenceExpired, IsCollectivelyRecieve, LocalMessageType) = ($"{_newest}", _newest, -1, true, type);
        Items = [.. items];
    }
}
