namespace Q8206.Util;

/// <summary>Shows all rewarded videos of the game. With a pass the player gets the reward without the video.</summary>
public sealed class AdManager(OutsideServices services)
{
    RewardedAdController? _rewardedAd;

    /// <summary>True from the request for a video until its reward has been given. The back key does nothing meanwhile.</summary>
    public bool IsPlayingVideo { get; private set; }

    /// <summary>Uses the network that the server names, as soon as the player has allowed advertisements.</summary>
    public async Task SelectAdPlatform(int platform)
    {
        await GdprUtility.WaitCanRequestAds();
        var settings = Settings.Current;
        RewardedAdController? named = (AdPlatform)platform switch
        {
            AdPlatform.FirstNetwork => new(AdPlatform.FirstNetwork, services.FirstAdNetwork, settings.FirstNetworkAdUnitId),
            AdPlatform.MediationNetwork => new(AdPlatform.MediationNetwork, services.AdMediation, settings.MediationAdUnitId,
                settings.MediationSdkKey),
            _ => null,
        };
        if (named is null)
            return;
        _rewardedAd = named;
        await named.Request();
    }

    /// <summary>Opens the page that the network has for developers, if one has been named.</summary>
    public void OpenDebugger() => _rewardedAd?.OpenDebugger();

    /// <summary>
    /// Shows a video and answers whether it has earned its reward. When it has not, the player has been told why.
    /// </summary>
    /// <param name="reward">
    /// What a video seen to its end earns, paid before the music comes back. The player gets it even if the screen that awaits this is gone by then.
    /// </param>
    public async Task<bool> PlayVideo(AdVideo purpose, Action? reward = null)
    {
        if (Director.I.Common.IsSkipVideo)
        {
            reward?.Invoke();
            return true;
        }
        if (IsPlayingVideo)
            return false;
        IsPlayingVideo = true;
        try
        {
            if (_rewardedAd is { } ad && await IsReady(ad))
                return await Play(ad, purpose, reward);
            return Refuse(ScriptLocalization.ErrorMessageList.NotReadyVideo);
        }
        finally
        {
            IsPlayingVideo = false;
        }
    }

    static async Task<bool> IsReady(RewardedAdController ad)
    {
        using var overlay = new LoadingHold();
        return await ad.Request();
    }

    static async Task<bool> Play(RewardedAdController ad, AdVideo purpose, Action? reward)
    {
        var sound = Director.I.Sound;
        sound.IsBgmSilent = true;
        try
        {
            var status = await Show(ad);
            ad.Request().Forget();
            if (status is not RewardedAdStatus.Earned)
                return Refuse(status is RewardedAdStatus.NotEarned
                    ? ScriptLocalization.ErrorMessageList.VideoHaventSeenTheLast
                    : ScriptLocalization.ErrorMessageList.NotReadyVideo);
            if (reward is not null)
                await DiskNotice.Insist(reward);
            Director.I.Tracking.TrackEventAdVideoAttribution(purpose);
            return true;
        }
        finally
        {
            sound.IsBgmSilent = false;
        }
    }

    /// <summary>Pauses the game during the video. Its speed is restored before the reward is given, since the reward may change it.</summary>
    static async Task<RewardedAdStatus> Show(RewardedAdController ad)
    {
        var (speed, isPaused) = (Time.Speed, Time.IsPaused);
        Time.IsPaused = true;
        try
        {
            return await ad.Show();
        }
        finally
        {
            (Time.Speed, Time.IsPaused) = (speed, isPaused);
        }
    }

    static bool Refuse(string why)
    {
        Director.I.Dialog.Refuse(null, why);
        return false;
    }
}
