using System.Text.Json;
using System.Text.Json.Serialization;
using static Q8206.Network.ServerConfig;

namespace Q8206.Network;

public static partial class RestClient
{
    public static class CooperationApi
    {
        public const int AppId = (int)CooperationAppli.Brindle;

        /// <summary>The player's id, which is the same as on the game server. It has to be set before the first request.</summary>
        public static string UserId { get; private set; } = "";

        /// <summary>Sets the id. A login belongs to one id, so it is dropped when the id changes.</summary>
        public static void Init(string userId)
        {
            if (userId == UserId)
                return;
            ResetJWT(InvokeUrlKind.Cooperation);
            UserId = userId;
        }

        internal static async Task<Reply> Login(string password, bool isQuiet)
        {
            var reply = await Send(new("/login", Proof.ApiKey, new { appId = AppId, userId = UserId, passwd = password }, InvokeUrlKind.Cooperation,
                IsCancelHeard: true, IsQuiet: isQuiet));
            if (!reply.IsValue)
                return reply;
            if (reply.Data.ValueKind != JsonValueKind.Object)
                return Reply.Failure(NoLogin);
            if (!reply.Data.TryGetProperty("token", out var token) || token.ValueKind is not (JsonValueKind.String or JsonValueKind.Null))
                return Reply.Failure();
            SetJWT(InvokeUrlKind.Cooperation, token.GetString());
            return reply;
        }
    }
}

/// <summary>An app of the linkage, and whether it can be used now.</summary>
public sealed record MaintenanceAppList(int AppId, [property: JsonPropertyName("enabled")] bool IsEnabled,
    [property: JsonPropertyName("maintenance")] bool IsMaintenance);

public sealed record CooperationMaintenanceInfo
{
    [JsonPropertyName("maintenance")] public bool IsMaintenance { get; init; }
    [JsonPropertyName("maintDesc")] public LocalizeText MaintenanceDescription { get; init; } = new();
    public List<MaintenanceAppList> AppList { get; init; } = [];

    public bool IsAppEnabled(int appId) => AppList.Find(app => app.AppId == appId)?.IsEnabled ?? false;
    public bool IsAppMaintenance(int appId) => AppList.Find(app => app.AppId == appId)?.IsMaintenance ?? false;
}

public sealed record CooperationUserCreateData(string AppId, string UserId, [property: JsonPropertyName("passwd")] string Password);
public sealed record CooperationLoginData(string Token, [property: JsonPropertyName("rw")] bool ResetWeek,
    [property: JsonPropertyName("now")] long NowTime);
public sealed record CooperationUserNameData(string Name, [property: JsonPropertyName("exists")] bool IsExist);

/// <summary>The link with the account of a player in another app.</summary>
public sealed record CooperationAppInfo
{
    public int AppId { get; init; }
    public string UserId { get; init; } = "";
    [JsonInclude, JsonPropertyName("status")] internal string SentStatus { get; init; } = "";
    /// <summary>None when the server sends a word that this version does not know.</summary>
    [JsonIgnore] public CooperationStatus Status => Array.Find(Enum.GetValues<CooperationStatus>(), status => status.ToString() == SentStatus);
}

/// <summary>The state of a mission that linked apps share. Times are Unix seconds, and 0 as long as it has not happened.</summary>
public sealed record CooperationMissionInfo
{
    [JsonInclude, JsonPropertyName("type")] internal int SentType { get; init; }
    public int Id { get; init; }
    /// <summary>When a repeated mission starts again.</summary>
    public long Deadline { get; init; }
    public long Cleared { get; init; }
    public long Received { get; init; }
    [JsonIgnore]
    public CooperationMissionType Type
    {
        get => Enum.IsDefined((CooperationMissionType)SentType) ? (CooperationMissionType)SentType : CooperationMissionType.None;
        init => SentType = (int)value;
    }
}

/// <summary>Missions of one app: those that the server lists, or those for which the reward is requested.</summary>
[JsonNumberHandling(JsonNumberHandling.AllowReadingFromString)]
public sealed record CooperationMissionList(int AppId, List<CooperationMissionInfo> MissionList);

/// <summary>The server that the linked apps share.</summary>
public static class CooperationRestClient
{
    public static Task<TaskResult<CooperationMaintenanceInfo>> GetCooperationMaintenaceInfo(Failure failure) =>
        Send("/cooperation", Proof.ApiKey).Report(Wire.Read<CooperationMaintenanceInfo>, failure);

    public static Task<TaskResult<CooperationUserCreateData>> CreateCooperationUser(string userName, string password, Failure failure) =>
        RestClient.Send(new("/user/create", Proof.ApiKey,
            new
            {
                appId = RestClient.CooperationApi.AppId,
                userId = RestClient.CooperationApi.UserId,
                name = userName.ConvertJsonString(),
                passwd = password,
            }, InvokeUrlKind.Cooperation, ShowsCompany: true))
            .Report(Wire.Read<CooperationUserCreateData>, failure);

    public static Task<TaskResult<CooperationLoginData>> CooperationLogin(string password, Failure failure, bool isQuiet = false) =>
        RestClient.CooperationApi.Login(password, isQuiet).Report(Wire.Read<CooperationLoginData>, failure);

    public static Task<TaskResult<CooperationUserNameData>> GetTargetUserName(int targetAppID, string targetUserID, Failure failure) =>
        Send("/user/name/v2", Proof.Login, Target(targetAppID, targetUserID)).Report(Wire.Read<CooperationUserNameData>, failure);

    public static Task<TaskResult> ChangeTargetUserName(string userName, Failure failure) =>
        Send("/user/name/update", Proof.Login, new { value = userName.ConvertJsonString() }).Report(failure);

    // Each of these answers with all links of the player.

    public static Task<TaskResult<List<CooperationAppInfo>>> GetAppList(Failure failure) =>
        Links("/cooperation/app/list", null, failure);

    public static Task<TaskResult<List<CooperationAppInfo>>> CooperationApply(int targetAppID, string targetUserID, Failure failure) =>
        Links("/cooperation/apply", Target(targetAppID, targetUserID), failure);

    /// <summary>Refuses another player's request, or withdraws this player's own.</summary>
    public static Task<TaskResult<List<CooperationAppInfo>>> CooperationReject(int targetAppID, string targetUserID, Failure failure) =>
        Links("/cooperation/application/reject", Target(targetAppID, targetUserID), failure);

    public static Task<TaskResult<List<CooperationAppInfo>>> CooperationRelease(int targetAppID, string targetUserID, Failure failure) =>
        Links("/cooperation/release", Target(targetAppID, targetUserID), failure);

    public static Task<TaskResult<List<CooperationAppInfo>>> CooperationAccept(int targetAppID, string targetUserID, Failure failure) =>
        Links("/cooperation/accept", Target(targetAppID, targetUserID), failure);

    /// <summary>Reports what this player has achieved. The answer is what the server has stored of it.</summary>
    public static Task<TaskResult<List<CooperationMissionInfo>>> UpdateAchievement(IEnumerable<CooperationMissionInfo> missions,
        Failure failure, bool isQuiet = false)
    {
        var missionList = missions.Select(Sent);
        return Send("/cooperation/achievement/update", Proof.Login, new { missionList }, isQuiet)
            .Report(Wire.ListOf<CooperationMissionInfo>("missionList"), failure);
    }

    public static Task<TaskResult<List<CooperationMissionList>>> GetAchievementList(Failure failure) =>
        Send("/cooperation/achievement/list", Proof.Login).Report(Wire.ListOf<CooperationMissionList>("achievementList"), failure);

    public static Task<TaskResult<List<CooperationMissionList>>> ReceiveReward(IEnumerable<CooperationMissionList> missions,
        Failure failure, bool isQuiet = false)
    {
        var receivedList = missions.GroupBy(static list => list.AppId, static (appId, lists) => new
        {
            appId,
            missionList = lists.SelectMany(static list => list.MissionList).Select(Sent),
        });
        return Send("/cooperation/reward/receive", Proof.Login, new { receivedList }, isQuiet)
            .Report(Wire.ListOf<CooperationMissionList>("receivedList"), failure);
    }

    /// <summary>For a repeated mission the server also needs the end of the day, week or month that is meant; 0 when it is unknown.</summary>
    static object Sent(CooperationMissionInfo mission) => mission.Type == CooperationMissionType.Special
        ? new { type = (int)mission.Type, id = mission.Id }
        : new { type = (int)mission.Type, id = mission.Id, deadline = mission.Deadline };

    static object Target(int appId, string userId) => new { target = new { appId, userId } };

    static Task<TaskResult<List<CooperationAppInfo>>> Links(string path, object? body, Failure failure) =>
        Send(path, Proof.Login, body).Report(Wire.ListOf<CooperationAppInfo>("appList"), failure);

    static Task<Reply> Send(string path, Proof proof, object? body = null, bool isQuiet = false) =>
        RestClient.Send(new(path, proof, body, InvokeUrlKind.Cooperation, IsQuiet: isQuiet));
}
