namespace Q8206.Util;

/// <summary>Refills the stamina, for seals or for watching a video. The price and the refill are one commit.</summary>
public static class StaminaRefill
{
    /// <summary>How many videos can still be watched for it today.</summary>
    public static int VideosLeft => Define.StaminaDayMaxCount - DataStore.User.GetStaminaVideo();

    /// <summary>Seconds until the next video can be watched; 0 or less when it can be now.</summary>
    public static long VideoWait => Director.I.Time.LastRecoveryStaminaTime + Define.StaminaVideoInterval - Director.I.Time.GetNowTime();

    /// <summary>False, and nothing changes, when there are too few seals.</summary>
    public static bool ForSeals() => new Price(Define.RecoveryStaminaUseBlackCoin, IsSeals: true).Pay(Fill);

    /// <summary>Refills it after a video that was watched to its end. The video also counts towards the bonus for videos.</summary>
    public static void ForVideo() => DataStore.Together(() =>
    {
        DataStore.User.SetStaminaVideo(DataStore.User.GetStaminaVideo() + 1);
        DataStore.User.SetStaminaVideoTime(Director.I.Time.GetNowTime());
        DataStore.User.SetVideoBonus(DataStore.User.GetVideoBonus() + 1);
        Fill();
    });

    /// <summary>Adds a full bar to the present stamina.</summary>
    static void Fill() => Director.I.Common.AddStamina(Director.I.Common.MaxStamina, true);
}
