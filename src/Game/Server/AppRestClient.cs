using System.Text.Json;

namespace Q8206.Network;

/// <summary>What the game logs in with.</summary>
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
                return Reply.Failure(); // the server could only say the same
            }
            var reply = await Send(new("/users/login", Proof.ApiKey, new { id = info.Id, passwd = info.PassWord }, IsCancelHeard: true, IsQuiet: isQuiet));
            if (!reply.IsValue)
                return reply;
            try
            {
                bool isKnown = reply.Data.ValueKind == JsonValueKind.Object && Take(reply.Data, isOwn: info == LoginInfo.Stored);
                Director.I.Tracking.TrackEventLoginAnalytics(); // the server has let somebody in, whatever it forgot to say
                return isKnown ? reply : Reply.Failure(NoLogin);
            }
            catch (Exception error) when (error is KeyNotFoundException or InvalidOperationException or FormatException)
            {
                return Reply.Failure();
            }
        }

        /// <param name="isOwn">The stored company's. Neither the login of another one nor what is said of its days is kept with it.</param>
        /// <returns>False when the answer leaves open whether a week has begun.</returns>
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

        /// <summary>The server counts days with a login: another number means another day, and the office has daily things to renew.</summary>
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
/// The game server's calls that belong to no single screen. Every operation here and in its sisters can be awaited or told what
/// to do at the end; without an <c>onError</c> a failure leads the player back to the first screen.
/// </summary>
public static class AppRestClient
{
    /// <summary>Names this device where an account is deleted.</summary>
    const string DeleteDataId = "default";

    /// <summary>With the stored account.</summary>
    public static Task<TaskResult> Login(Action? completed = null, Action<int>? onError = null, bool isQuiet = false) =>
        RestClient.AppApi.Login(LoginInfo.Stored, isQuiet).Report(completed, onError);

    /// <summary>Gives the login of an account that is not this device's, or not yet, for requests that take one. This device's own stays.</summary>
    public static Task<TaskResult<string>> LoginAs(LoginInfo info, Action<int>? onError = null) =>
        RestClient.AppApi.Login(info).Report(static data => data.GetProperty("token").GetString() ?? throw new JsonException("No login"), null, onError);

    public static Task<TaskResult<AppData>> GetAppData(Action<AppData>? completed = null, Action<int>? onError = null) =>
        RestClient.Send(new("/appdata", Proof.ApiKey, Type: RequestType.Get)).Report(Wire.Read<AppData>, completed, onError);

    /// <summary>In Unix seconds; 0 when the answer is no number.</summary>
    public static Task<TaskResult<long>> GetServerTime(Action<long>? completed = null, Action<int>? onError = null, bool isBackGround = false) =>
        RestClient.Send(new("/time", Proof.ApiKey, Type: RequestType.Get, IsBackGround: isBackGround))
            .Report(static data => long.TryParse(data.GetProperty("time").ToString(), out long time) ? time : 0, completed, onError);

    public static Task<TaskResult> DeleteAccount(Action? complete = null, Action<int>? onError = null) =>
        RestClient.Send(new("/account/delete", Proof.Login, new { did = DeleteDataId })).Report(complete, onError);

    /// <summary>How far the deletion is. A question that fails is an answer too.</summary>
    public static async Task<TaskResult<AccountStatus>> CheckAccountStatus(Action<AccountStatus>? complete = null)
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
            }, complete, _ => complete?.Invoke(AccountStatus.Error));
        return result.IsSuccess || result.IsEnded ? result : new(true, AccountStatus.Error);
    }
}
