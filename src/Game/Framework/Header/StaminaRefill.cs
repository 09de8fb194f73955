namespace Q8206.Util;

/// <summary>Fills the stamina up, for seals or for a film. Each way is paid and delivered in one commit.</summary>
public static class StaminaRefill
{
    /// <summary>Films that may still be watched today.</summary>
    public static int VideosLeft => Define.StaminaDayMaxCount - DataStore.User.GetStaminaVideo();

    /// <summary>Seconds until the next film; 0 or less when there is one.</summary>
    public static long VideoWait => Director.I.Time.LastRecoveryStaminaTime + Define.StaminaVideoInterval - Director.I.Time.GetNowTime();

    /// <summary>False, and nothing changes, when there are too few seals.</summary>
    public static bool ForSeals() => new Price(Define.RecoveryStaminaUseBlackCoin, IsSeals: true).Pay(Fill);

    /// <summary>What a film earns that has been seen to its end. It also counts towards the bonus for films.</summary>
    public static void ForVideo() => DataStore.Together(() =>
    {
        DataStore.User.SetStaminaVideo(DataStore.User.GetStaminaVideo() + 1);
        DataStore.User.SetStaminaVideoTime(Director.I.Time.GetNowTime());
        DataStore.User.SetVideoBonus(DataStore.User.GetVideoBonus() + 1);
        Fill();
    });

    /// <summary>A full bar on top of what there is.</summary>
    static void Fill() => Director.I.Common.AddStamina(Director.I.Common.MaxStamina, true);
}
