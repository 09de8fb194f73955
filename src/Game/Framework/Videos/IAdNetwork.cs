namespace Q8206.Util;

/// <summary>An outside service that shows rewarded videos. It reports on the main thread.</summary>
public interface IAdNetwork
{
    /// <summary>Ends when videos can be asked for.</summary>
    /// <param name="sdkKey">Empty for a network that needs none.</param>
    Task StartAsync(string sdkKey);

    /// <summary>Fetches a video; null when there is none.</summary>
    Task<IRewardedAd?> LoadAsync(string adUnitId);

    /// <summary>Opens the network's own page for developers.</summary>
    void OpenDebugger();
}

/// <summary>A video that waits to be shown, once.</summary>
public interface IRewardedAd
{
    /// <summary>Covers the screen until it is closed. One that cannot be shown throws.</summary>
    /// <param name="asking">Called with true when it has begun, since the player may take his time.</param>
    /// <param name="earned">Called when the player has seen enough for his reward.</param>
    /// <param name="paid">Called when the network pays for the showing.</param>
    Task ShowAsync(Action<bool> asking, Action earned, Action<AdRevenue> paid);
}

/// <summary>What a network pays for a showing.</summary>
/// <param name="Network">The network that the advertisement came from, if the service chooses among several.</param>
public sealed record AdRevenue(decimal Amount, string Currency, string Network = "", string AdUnitId = "", string Placement = "");
