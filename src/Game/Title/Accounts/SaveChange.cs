using Q8206.Network;

namespace Q8206.Util;

/// <summary>Another company, or none, takes the place of the one on this device.</summary>
static class SaveChange
{
    /// <summary>Whether there is a company here to lose, or what is left of one whose owner's file is missing.</summary>
    public static bool HasCompany => Director.I.Common.UserId != "" || Define.SaveFileName.BackUpFileList.Any(static name =>
        name != Define.SaveFileName.UserFile && DataStore.ExistsFile(DataStore.GetMd5FileName(name)));

    /// <summary>
    /// Leaves this device as after its installation. Until the next splash the game goes on in the old company's language, so that whoever has played
    /// it can read the messages that follow.
    /// </summary>
    /// <param name="keepsOld">The company may still be played elsewhere, so its save is only put aside.</param>
    public static void StartAnew(bool keepsOld = false)
    {
        if (keepsOld)
            DataStore.PutAside();
        else
            DataStore.DeleteAllFiles();
        DataStore.User.SetLocalize(DataStore.User.GetChosenLocalize());
        Forget();
    }

    /// <summary>Reads the save again after another computer has written it.</summary>
    public static void OpenAgain()
    {
        Engine.Current.Preferences.ReadAgain(); // before anything is written there
        DataStore.OpenAgain();
        TakeUp();
    }

    /// <summary>Goes on with the company that is in the save now, in its language.</summary>
    public static void TakeUp()
    {
        Forget();
        Director.I.Font.SetFont(DataStore.User.GetLocalize());
    }

    /// <summary>Drops everything in memory that belongs to the former company, and reads it anew.</summary>
    static void Forget()
    {
        var director = Director.I;
        RestClient.ResetJWT(ServerConfig.InvokeUrlKind.Main);
        RestClient.ResetJWT(ServerConfig.InvokeUrlKind.Cooperation);
        director.Common.Init();
        director.Tracking.SetUserIdAnalytics();
        if (director.Time.IsInitTime)
            director.Time.Synchronise(director.Time.GetNowTime());
        director.Sound.LoadVolumes();
    }
}
