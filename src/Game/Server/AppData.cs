using System.Text.Json.Serialization;

namespace Q8206.Network;

/// <summary>A server's text in the five languages.</summary>
public sealed record LocalizeText
{
    [JsonPropertyName("en")] public string English { get; init; } = "";
    [JsonPropertyName("tw")] public string TraditionalChinese { get; init; } = "";
    [JsonPropertyName("cn")] public string SimplifiedChinese { get; init; } = "";
    [JsonPropertyName("jp")] public string Japanese { get; init; } = "";
    [JsonPropertyName("kr")] public string Korean { get; init; } = "";

    /// <summary>In the player's language, or in English where that has none.</summary>
    public string NowText => DataStore.User.GetLocalize() switch
    {
        LocalizeType.Japanese => Japanese,
        LocalizeType.Korean => Korean,
        LocalizeType.TraditionalChinese => TraditionalChinese,
        LocalizeType.SimplifiedChinese => SimplifiedChinese,
        _ => English,
    } is { Length: > 0 } text ? text : English;
}

/// <summary>What the server tells before anybody logs in. It has values for each kind of device, of which this game uses the first.</summary>
public sealed record AppData
{
    public sealed record Terminal<T>(T Android, T Ios);

    public Terminal<string>? Ver { get; init; }
    public Terminal<bool>? Maintenance { get; init; }
    public Terminal<LocalizeText>? MaintDesc { get; init; }
    public int AdReward { get; init; }

    /// <summary>The version that the game needs to have at least.</summary>
    public string Version => Ver?.Android ?? "";
    public bool IsMaintenance => Maintenance?.Android ?? false;
    public LocalizeText MaintenanceDescription => MaintDesc?.Android ?? new();

    /// <summary>Which service shows rewarded videos: -1 none, 0 the first one, 2 the one that chooses among several networks.</summary>
    public int RewardType => AdReward is 0 or 2 ? AdReward : -1;
}
