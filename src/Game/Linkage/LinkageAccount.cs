using System.Security.Cryptography;
using Q8206.Network;

namespace Q8206.Cooperation;

/// <summary>
/// The company's account on the server that links games. It has a password of its own, and reports the company's achievements there.
/// </summary>
public static class LinkageAccount
{
    const int PasswordLength = 10;
    const string PasswordLetters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    /// <summary>
    /// Logs in, reports achievements, and asks again for rewards that are still unpaid. False when it has failed; the player has been told why.
    /// </summary>
    public static async Task<bool> Enter()
    {
        RestClient.CooperationApi.Init(DataStore.User.GetId());
        if (!(await LogIn() ?? await Join()) || !await Report(Failure.Told))
            return false;
        await Bookings.Resume(BookingService.Linkage);
        return true;
    }

    /// <summary>
    /// Logs in with the company's password. Null when it has to join first: it never has, or the server does not know it any more, since an older
    /// backup of the server was restored.
    /// </summary>
    static async Task<bool?> LogIn()
    {
        if (DataStore.Cooperation.GetCooperationPassword() is not { Length: > 0 } password)
            return null;
        var login = await CooperationRestClient.CooperationLogin(password, Failure.ForCaller);
        if (login.ErrorCode is ServerFault.WrongPassword or ServerFault.UnknownMember)
            return null;
        if (!login.IsSuccess && !login.IsEnded)
            Director.I.Dialog.OpenErrorDialog(login.ErrorCode);
        return login.IsSuccess;
    }

    static async Task<bool> Join()
    {
        string password = RandomNumberGenerator.GetString(PasswordLetters, PasswordLength);
        if (await CooperationRestClient.CreateCooperationUser(DataStore.User.GetUserName(), password, Failure.Leaves) is not { IsSuccess: true })
            return false;
        DataStore.Cooperation.SetCooperationPassword(password);
        return (await CooperationRestClient.CooperationLogin(password, Failure.Told)).IsSuccess;
    }

    /// <summary>
    /// Reports achievements after a trip, if the company has such an account. Errors are only logged, and the report is repeated the next time.
    /// </summary>
    public static async Task ReportQuietly()
    {
        if (DataStore.Cooperation.GetCooperationPassword() is not { Length: > 0 } password)
            return;
        RestClient.CooperationApi.Init(DataStore.User.GetId());
        if (await CooperationRestClient.CooperationLogin(password, Failure.Noted, isQuiet: true) is { IsSuccess: true })
            await Report(Failure.Noted, isQuiet: true);
    }

    /// <summary>A special achievement is reported until the server has received it, a repeated one every time.</summary>
    static async Task<bool> Report(Failure failure, bool isQuiet = false)
    {
        long now = Director.I.Time.GetNowTime();
        var news = from achievement in DataStore.Cooperation.GetCooperationAchievementList()
                   where achievement.IsCleared
                   let isRepeated = Define.GetCooperationMissionGroupFromType(achievement.Type) is CooperationMissionGroup.Repeat
                   where isRepeated || achievement is { Type: CooperationMissionType.Special, IsSendData: false }
                   select new CooperationMissionInfo
                   {
                       Id = achievement.Id, Type = achievement.Type,
                       Deadline = isRepeated ? Define.GetCooperationMissionDeadLine(now, achievement.Type) : 0,
                   };
        var answer = await CooperationRestClient.UpdateAchievement([.. news], failure, isQuiet);
        if (answer.ResultData is not { } heard)
            return false;
        var achievements = DataStore.Cooperation.GetCooperationAchievementList();
        var told = achievements.FindAll(achievement => !achievement.IsSendData
            && heard.Exists(mission => (mission.Id, mission.Type) == (achievement.Id, achievement.Type)));
        if (told.Count == 0)
            return true;
        told.ForEach(static achievement => achievement.IsSendData = true);
        DataStore.Cooperation.SetCooperationAchievementList(achievements);
        return true;
    }
}
