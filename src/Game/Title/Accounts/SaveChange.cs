using Q8206.Network;

namespace Q8206.Util;

/// <summary>Another company, or none, takes the place of the one on this device.</summary>
static class SaveChange
{
    /// <summary>Leaves this device as after its installation, in the computer's language.</summary>
    /// <param name="keepsOld">The company may still be played elsewhere, so its save is only put aside.</param>
    public static void StartAnew(bool keepsOld = false)
    {
        if (keepsOld)
            DataStore.PutAside();
        else
            DataStore.DeleteAllFiles();
        DataStore.User.SetLocalize(DataStore.User.GetLocalize());
        TakeUp();
    }

    /// <summary>Goes on with what lies in the folder now.</summary>
    public static void OpenAgain()
    {
        Engine.Current.Preferences.ReadAgain(); // before anything is written there
        DataStore.OpenAgain();
        TakeUp();
    }

    /// <summary>Everything that was read from the save before is that of another company.</summary>
    public static void TakeUp()
    {
        var director = Director.I;
        RestClient.ResetJWT(ServerConfig.InvokeUrlKind.Main);
        RestClient.ResetJWT(ServerConfig.InvokeUrlKind.Cooperation);
        director.Common.Init();
        director.Tracking.SetUserIdAnalytics();
        if (director.Time.IsInitTime)
            director.Time.Synchronise(director.Time.GetNowTime());
        director.Sound.LoadVolumes();
        director.Font.SetFont(DataStore.User.GetLocalize());
    }
}
