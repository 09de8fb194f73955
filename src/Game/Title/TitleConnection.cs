using Q8206.Network;

namespace Q8206.Title;

/// <summary>
/// What the title settles with the server before the game may start. Each step answers whether the next one may follow; one that says
/// no has told the player why, or is leading him elsewhere.
/// </summary>
static class TitleConnection
{
    public static async Task<bool> ConnectServer() => await ApiGetAppData() && await ApiCreateUser() && await ApiLogin() && await ApiServerTime()
        && await ResumeBookings() && await ApiMessageCount();

    static async Task<bool> ApiGetAppData()
    {
        var result = await AppRestClient.GetAppData(Failure.Leaves);
        if (result.ResultData is not { } app)
            return false;
        var dialogs = Director.I.Dialog;
        if (app.IsMaintenance)
        {
            dialogs.OpenDialog(ScriptLocalization.ErrorMessageList.CommonList_11, app.MaintenanceDescription.NowText);
            return false;
        }
        if (!NeedsUpdate(app.Version))
        {
            Director.I.Ad.SelectAdPlatform(app.RewardType).Forget();
            return true;
        }
        OfferUpdate().Forget();
        return false;
    }

    static async Task OfferUpdate()
    {
        if (await Director.I.Dialog.OpenDialog(null, ScriptLocalization.Common.AppUpdateToStore, ScriptLocalization.Common.Button_Close,
            ScriptLocalization.Common.Button_Ok).Answer is true)
            CustomOpenURL.OpenURL(UrlDefine.Store);
    }

    /// <summary>Whether the server asks for a later version. A number that cannot be read is ignored, since otherwise nobody could play.</summary>
    public static bool NeedsUpdate(string required)
    {
        try
        {
            return Define.CalcVersion(required) > Define.CalcVersion(Define.AppVersion);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Fault.Note($"The server asks for version \"{required}\": {error.Message}");
            return false;
        }
    }

    static async Task<bool> ApiCreateUser()
    {
        if (Director.I.Common.UserId != "")
            return true;
        string name = DataStore.User.GetUserName();
        var result = await UserRestClient.CreateUser(name, Failure.Leaves);
        if (result.ResultData is not { } account)
            return false;
        Found(account, name);
        await Synchronise();
        return true;
    }

    /// <summary>The program may have started before there was a server to tell the time.</summary>
    static async Task<bool> ApiServerTime()
    {
        if (!Director.I.Time.IsInitTime)
            await Synchronise();
        return true;
    }

    /// <summary>If there is no answer, the clock goes on as it is.</summary>
    static async Task Synchronise()
    {
        var time = await AppRestClient.GetServerTime(Failure.ForCaller, isBackGround: true);
        if (time.IsSuccess && time.ResultData > 0)
            Director.I.Time.Synchronise(time.ResultData);
    }

    /// <summary>Replaces the save by a new company, in one commit, so that a killed game never leaves half of one.</summary>
    public static void Found(UserCreateData account, string name)
    {
        var language = DataStore.User.GetLocalize();
        var common = Director.I.Common;
        DataStore.Together(() =>
        {
            DataStore.DeleteAllFiles();
            DataStore.User.SetId(account.Id);
            DataStore.User.SetPassword(account.Password);
            DataStore.User.SetUserName(name);
            DataStore.User.SetLocalize(language);
            common.SaveInitialData();
            var (mission, type) = Define.GetMyCooperationMissionInfo(MyCooperationMissionKind.Install);
            DataStore.Cooperation.AddCooperationAchievement(mission, type);
        });
        common.UserId = account.Id;
        Director.I.Tracking.SetUserIdAnalytics();
    }

    internal static async Task<bool> ApiLogin()
    {
        if (!await TransferDataManager.CompleteTakeOver())
            return false;
        var result = await AppRestClient.Login(Failure.ForCaller);
        if (result.IsSuccess)
        {
            DataStore.SyncData(Define.SaveFileName.UserFile); // this also writes the next title's time of day, which was set without being written
            UserRestClient.KeepOwedCopy();
            return Director.I.Common.IsLogin = true;
        }
        if (result.IsEnded)
            return false;
        switch (result.ErrorCode)
        {
            case ServerFault.HasMoved: OfferNewStart(ScriptLocalization.Common.ModelChange_21).Forget(); break;
            case ServerFault.Deleted: OfferNewStart(ScreenWord.Title.CompanyGone).Forget(); break;
            // The company comes from another server. On this one its id is unknown, or belongs to somebody else.
            case ServerFault.UnknownUser or ServerFault.WrongPassword: OfferToJoin().Forget(); break;
            default: Director.I.Dialog.OpenErrorDialog(result.ErrorCode); break;
        }
        return false;
    }

    static async Task OfferToJoin()
    {
        if (await Offer(ScreenWord.Title.CompanyUnknown))
            await Join();
    }

    static async Task<bool> Offer(string what) => await Director.I.Dialog.OpenDialog(ScriptLocalization.Common.ModelChange_15, what,
        ScriptLocalization.Common.Button_Cancel, ScriptLocalization.Common.Button_Ok).Answer is true;

    /// <summary>Makes a new account for the company on this server. Everything else of it stays as it is.</summary>
    internal static async Task<bool> Join()
    {
        if ((await UserRestClient.CreateUser(DataStore.User.GetUserName(), Failure.Leaves)).ResultData is not { } account)
            return false;
        string former = DataStore.User.GetId();
        DataStore.Together(() =>
        {
            DataStore.User.SetId(account.Id);
            DataStore.User.SetPassword(account.Password);
            DataStore.Cooperation.SetCooperationPassword(""); // the links, too, are made anew here
            DataStore.TakeOver.Finish(); // the move by which the company came to this device can no longer be confirmed
        });
        Director.I.Purchase.Rename(former, account.Id);
        SaveChange.TakeUp();
        // If this fails, the save is sent after the next trip.
        if ((await AppRestClient.Login(Failure.ForCaller)).IsSuccess)
            await UserRestClient.UploadSaveData(Failure.ForCaller);
        Leaving.FadeTo(SceneName.Splash);
        return true;
    }

    /// <summary>This server will never let the company in again, so the only way past the title is to start anew.</summary>
    static async Task OfferNewStart(string why)
    {
        if (!await Offer(why))
            return;
        SaveChange.StartAnew();
        Leaving.FadeTo(SceneName.Splash);
    }

    /// <summary>
    /// Asks again for gifts in letters that were not paid when the game ended, so that they are there before the player sees the company.
    /// </summary>
    static async Task<bool> ResumeBookings()
    {
        await Bookings.Resume(BookingService.Mail);
        return true;
    }

    static async Task<bool> ApiMessageCount()
    {
        var result = await UserRestClient.GetMessageCount(Failure.Leaves);
        if (result.ResultData is not { } unread)
            return false;
        Director.I.TempData.Add(TempKey.MessageCount, unread.Count);
        return true;
    }
}
