using System.Text.Json;

namespace Q8206.Network;

/// <summary>The id and the password of an account.</summary>
public sealed record LoginInfo(string Id, string PassWord)
{
    public static LoginInfo Stored => new(DataStore.User.GetId(), DataStore.User.GetPassword());
}

public static partial class RestClient
{
    public static class AppApi
    {
        internal static async Task<Reply> Login(LoginInfo info, bool isQuiet = false)
        {
            if (info.Id == "" || info.PassWord == "")
            {
                Fault.Note("There is no account to log in with.");
                return Reply.Failure(); // the server could only answer the same
            }
            var reply = await Send(new("/users/login", Proof.ApiKey, new { id = info.Id, passwd = info.PassWord }, IsCancelHeard: true, IsQuiet: isQuiet));
            if (!reply.IsValue)
                return reply;
            try
            {
                bool isKnown = reply.Data.ValueKind == JsonValueKind.Object && Take(reply.Data, isOwn: info == LoginInfo.Stored);
                Director.I.Tracking.TrackEventLoginAnalytics(); // it counts as a login even if part of the answer is missing
                return isKnown ? reply : Reply.Failure(NoLogin);
            }
            catch (Exception error) when (error is KeyNotFoundException or InvalidOperationException or FormatException)
            {
                return Reply.Failure();
            }
        }

        /// <param name="isOwn">Whether it is this device's own account. For any other one, neither the login nor the count of days is stored.</param>
        /// <returns>False when the answer does not tell whether a new week has begun.</returns>
        static bool Take(JsonElement data, bool isOwn)
        {
            string? token = data.GetProperty("token").GetString();
            if (isOwn)
            {
                SetJWT(ServerConfig.InvokeUrlKind.Main, token);
                Director.I.Common.LoginDay = Director.I.Time.Today;
            }
            var count = data.GetProperty("lcnt");
            if (isOwn)
                TakeCount(count.ValueKind == JsonValueKind.Null ? 0 : count.GetInt32());
            var isNewWeek = data.GetProperty("rw");
            if (isNewWeek.ValueKind == JsonValueKind.Null)
                return false;
            if (isOwn && isNewWeek.GetBoolean() && !DataStore.User.GetResetWeekly())
                DataStore.User.SetResetWeekly(true);
            return true;
        }

        /// <summary>
        /// The server counts the days on which the company logs in. If the number has changed, a new day has begun, and with it the daily things in
        /// the office.
        /// </summary>
        static void TakeCount(int count)
        {
            if (count == DataStore.User.GetLoginCount())
                return;
            DataStore.Together(() =>
            {
                DataStore.User.SetLoginDateChange(true);
                DataStore.User.SetLoginCount(count);
            });
        }
    }
}

/// <summary>
/// The game server's requests that belong to no single screen. Each method here and in the similar classes answers with its result; what happens
/// when it fails is named by the caller.
/// </summary>
public static class AppRestClient
{
    /// <summary>The name that this device has in requests to delete an account.</summary>
    const string DeleteDataId = "default";

    /// <summary>Logs in with the stored account.</summary>
    public static Task<TaskResult> Login(Failure failure, bool isQuiet = false) =>
        RestClient.AppApi.Login(LoginInfo.Stored, isQuiet).Report(failure);

    /// <summary>Logs in to another account than this device's own, and answers with its token. This device's own login stays as it is.</summary>
    public static Task<TaskResult<string>> LoginAs(LoginInfo info, Failure failure) =>
        RestClient.AppApi.Login(info).Report(static data => data.GetProperty("token").GetString() ?? throw new JsonException("No login"), failure);

    public static Task<TaskResult<AppData>> GetAppData(Failure failure) =>
        RestClient.Send(new("/appdata", Proof.ApiKey, Type: RequestType.Get)).Report(Wire.Read<AppData>, failure);

    /// <summary>In Unix seconds; 0 when the answer is no number.</summary>
    public static Task<TaskResult<long>> GetServerTime(Failure failure, bool isBackGround = false) =>
        RestClient.Send(new("/time", Proof.ApiKey, Type: RequestType.Get, IsBackGround: isBackGround))
            .Report(static data => long.TryParse(data.GetProperty("time").ToString(), out long time) ? time : 0, failure);

    public static Task<TaskResult> DeleteAccount(Failure failure) =>
        RestClient.Send(new("/account/delete", Proof.Login, new { did = DeleteDataId })).Report(failure);

    /// <summary>How far the deletion of the account is. If the request fails, this is told by the status, too.</summary>
    public static async Task<TaskResult<AccountStatus>> CheckAccountStatus()
    {
        var result = await RestClient.Send(new("/account/state", Proof.ApiKey, new { uid = DataStore.User.GetId(), did = DeleteDataId }))
            .Report(static data => data.GetProperty("status").ToString() switch
            {
                "SUCCEEDED" => AccountStatus.Succeeded,
                "RUNNING" => AccountStatus.Running,
                "UNEXECUTED" => AccountStatus.Unexecuted,
                "FAILED" => AccountStatus.Failed,
                "TIMED_OUT" => AccountStatus.TimedOut,
                "ABORTED" => AccountStatus.Aborted,
                _ => AccountStatus.Unknown,
            }, Failure.ForCaller);
        return result.IsSuccess || result.IsEnded ? result : new(true, AccountStatus.Error);
    }
}
