namespace Q8206.Util;

/// <summary>
/// Always keeps one video of a network ready. Errors of the network end here and are only logged: it may answer late or not at all, refuse a video,
/// or break it off.
/// </summary>
public sealed class RewardedAdController(AdPlatform platform, IAdNetwork network, string adUnitId, string sdkKey = "")
{
    Task? _start;
    Task<IRewardedAd?>? _load;

    public void OpenDebugger() => network.OpenDebugger();

    /// <summary>Loads a video, unless one is loading or loaded, and answers whether one can be shown.</summary>
    public async Task<bool> Request()
    {
        if (_load is null or { IsCompletedSuccessfully: true, Result: null })
            _load = Load();
        return await _load is not null;
    }

    async Task<IRewardedAd?> Load()
    {
        try
        {
            return await StartAndLoad().WaitAsync(Outside.Patience, GameClock.Unscaled);
        }
        catch (Exception error)
        {
            Fault.Note($"Videos of {platform}: {error.Message}");
            return null;
        }
    }

    async Task<IRewardedAd?> StartAndLoad()
    {
        if (_start is null or { IsFaulted: true } or { IsCanceled: true })
            _start = network.StartAsync(sdkKey);
        await _start;
        return await network.LoadAsync(adUnitId);
    }

    /// <summary>Shows the loaded video. The next one has to be requested.</summary>
    public async Task<RewardedAdStatus> Show()
    {
        if (_load is not { IsCompletedSuccessfully: true, Result: { } ad })
            return RewardedAdStatus.NotReady;
        _load = null;
        bool isEarned = false;
        try
        {
            await Outside.Ask(asking => ad.ShowAsync(asking, () => isEarned = true, paid => Director.I.Tracking.TrackAdRevenue(platform, paid)));
            await Task.Yield(); // a reward that is reported at the same time as the end counts, too
        }
        catch (OperationCanceledException) when (Director.IsNull) { } // the player has closed the game during the video
        catch (Exception error)
        {
            Fault.Note($"A video of {platform}: {error}"); // with its place, since films of the game's own can fail, too
            return isEarned ? RewardedAdStatus.Earned : RewardedAdStatus.Failed;
        }
        return isEarned ? RewardedAdStatus.Earned : RewardedAdStatus.NotEarned;
    }
}
