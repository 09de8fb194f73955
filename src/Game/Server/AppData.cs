namespace Q8206.Network;

/// <summary>A server's text in the five languages.</summary>
public sealed record LocalizeText(string En = "", string Tw = "", string Cn = "", string Jp = "", string Kr = "")
{
    /// <summary>In the player's language, or in English where that has none.</summary>
    public string NowText => DataStore.User.GetLocalize() switch
    {
        LocalizeType.Japanese => Jp,
        LocalizeType.Korean => Kr,
        LocalizeType.TraditionalChinese => Tw,
        LocalizeType.SimplifiedChinese => Cn,
        _ => En,
    } is { Length: > 0 } text ? text : En;
}

/// <summary>What the server says before anybody logs in. It says it for each kind of device; this game is of the first.</summary>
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

    /// <summary>Which service shows rewarded videos: -1 none, 0 the first, 2 the one that picks among many.</summary>
    public int RewardType => AdReward is 0 or 2 ? AdReward : -1;
}
