using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Q8206.Network;

/// <summary>The account of a new company.</summary>
public sealed record UserCreateData(string Id, [property: JsonPropertyName("passwd")] string Password);

/// <summary>The company's state, for the staff who look after accounts.</summary>
public sealed record UserUpdateData(int CompanyLevel, int Year, int Month, long Money, long PaidBlackMoney, long FreeBlackMoney)
{
    public static UserUpdateData Now => new(DataStore.User.GetCompanyLevel(), DataStore.User.GetYear(), DataStore.User.GetMonth(),
        DataStore.User.GetMoney(), DataStore.User.GetBlackMoney(PaymentType.Paid), DataStore.User.GetBlackMoney(PaymentType.Free));
}

public sealed record MessageCount(int Count, bool IsForce);

/// <summary>A backup, and the digest that tells whether it is whole.</summary>
public sealed record SaveData(string Data, string MD5);

/// <summary>The company's account: its founding, mail, backups, and the move to another device.</summary>
public static class UserRestClient
{
    public static Task<TaskResult<UserCreateData>> CreateUser(string userName, Failure failure) =>
        RestClient.Send(new("/users/create", Proof.ApiKey, new { name = userName.ConvertJsonString() })).Report(ReadFounding, failure);

    /// <summary>
    /// An answer without id or password counts as an error: the new company could never log in, but would replace the present save.
    /// </summary>
    static UserCreateData ReadFounding(JsonElement data) =>
        Wire.Read<UserCreateData>(data) is { Id: not (null or ""), Password: not (null or "") } company ? company : throw new JsonException("No account");

    public static Task<TaskResult> UpdateData(bool isUpdateName, Failure failure, bool isBackGround = false)
    {
        string data = Wire.Write(UserUpdateData.Now), name = isUpdateName ? DataStore.User.GetUserName().ConvertJsonString() : "";
        return Send("/users/update", name == "" ? new { data } : new { data, name }, isBackGround).Report(failure);
    }

    /// <param name="isQuiet">If the server cannot be reached, the player stays on his screen.</param>
    public static Task<TaskResult<MessageCount>> GetMessageCount(Failure failure, bool isBackGround = false, bool isQuiet = false) =>
        RestClient.Send(new("/users/messages/count", Proof.Login, IsBackGround: isBackGround, IsQuiet: isQuiet))
            .Report(Wire.Read<MessageCount>, failure);

    public static Task<TaskResult<List<MessageData>>> GetMessageList(Failure failure) =>
        Send("/users/messages/list")
            .Report(static data => Wire.ListOf<MessageData>("mbox")(Inflate(Text(data, "json"))), failure);

    /// <summary>Such lists can be long, so the server compresses them.</summary>
    static JsonElement Inflate(string packed)
    {
        using var zlib = new ZLibStream(new MemoryStream(Convert.FromBase64String(packed)), CompressionMode.Decompress);
        try
        {
            return JsonDocument.Parse(zlib).RootElement;
        }
        catch (InvalidDataException error)
        {
            throw new JsonException("The mail is damaged", error);
        }
    }

    /// <summary>The highest number of letters in one request. If there are more, they are sent in several requests.</summary>
    public const int MostLetters = 1000;

    /// <param name="isQuiet">Runs in the background. Only a refusal by the server is reported.</param>
    public static Task<TaskResult> ReceiveMessage(IEnumerable<string> idList, Failure failure, bool isQuiet = false) =>
        RestClient.Send(new("/users/messages/receive", Proof.Login, new { items = idList }, IsQuiet: isQuiet)).Report(failure);

    /// <summary>Sent with each copy, so that the server can tell the newest one even if they arrive in the wrong order.</summary>
    static readonly string Run = RandomNumberGenerator.GetHexString(16, lowercase: true);
    static int _copies;

    /// <summary>The company whose newest copy has not arrived yet.</summary>
    static string Owed
    {
        get => Engine.Current.Preferences.Get("OwedCopy");
        set
        {
            Engine.Current.Preferences.Set("OwedCopy", value);
            Engine.Current.Preferences.SaveIfPossible();
        }
    }

    /// <summary>Sends the server a copy of the save as it is now, while the player waits.</summary>
    public static Task<TaskResult> UploadSaveData(Failure failure) => Upload(failure);

    /// <summary>
    /// The same in the background. If the copy gets no answer, a new one follows after a minute, then after two, four and so on up to an hour, until
    /// the server answers or another one was sent meanwhile. So none comes after the one with which a move begins, and ends that move.
    /// </summary>
    /// <param name="isQuiet">If the server cannot be reached, the player stays on his screen.</param>
    public static Task<TaskResult> SendCopy(Failure failure, bool isQuiet = false) => Upload(failure, isQuiet, pause: 1);

    /// <summary>
    /// Sends a copy in the background, in case the player moves to another device. He hears of it only when he has done so already.
    /// </summary>
    public static void KeepCopy() => SendCopy(Failure.Noted, isQuiet: true).Forget();

    /// <summary>Sends the copy that could not be sent before the game was left.</summary>
    public static void KeepOwedCopy()
    {
        if (Owed is not "" and var company && company == DataStore.User.GetId())
            KeepCopy();
    }

    /// <param name="pause">Minutes after which a copy without an answer is followed by a new one; null while the player waits.</param>
    static async Task<TaskResult> Upload(Failure failure, bool isQuiet = false, int? pause = null)
    {
        var gone = Director.I.Gone;
        string company = Owed = DataStore.User.GetId(), savedata = DataStore.GenerateCompressSaveData();
        int number = ++_copies;
        var copy = new { savedata, md5 = Cryption.GetMD5Hash(savedata), run = Run, number };
        var sending = RestClient.Send(new("/users/savedata/upload", Proof.Login, copy, IsBackGround: pause is not null, IsQuiet: isQuiet));
        var result = await sending.Report(failure);
        if (result.IsSuccess && number == _copies)
            Owed = "";
        // The result has also ended when the server has refused the copy, and the player is told. Without an id no server knows the company.
        if ((await sending).IsEnded && pause is { } wait && company != "")
            Follow(wait).Forget();
        return result;

        async Task Follow(int wait)
        {
            await Task.Delay(TimeSpan.FromMinutes(wait), GameClock.Unscaled).WaitAsync(gone);
            if (number == _copies && company == DataStore.User.GetId())
                await Upload(Failure.Noted, isQuiet: true, Math.Min(2 * wait, 60));
        }
    }

    /// <param name="token">The login of another company whose backup is wanted; see <see cref="AppRestClient.LoginAs"/>.</param>
    public static Task<TaskResult<SaveData>> DownloadSaveData(Failure failure, string? token = null) =>
        RestClient.Send(new("/users/savedata/download", Proof.Login, Token: token))
            .Report(static data => new SaveData(Text(data, "savedata"), Text(data, "etag").Trim('"')), failure);

    /// <summary>Gives a code with which another device can take the company over, once it is verified.</summary>
    public static Task<TaskResult<string>> CreateTransferId(Failure failure) =>
        Send("/users/migrations/create").Report(static data => Text(data, "tid"), failure);

    public static Task<TaskResult> VerifyTransferId(string transferId, Failure failure) =>
        Send("/users/migrations/verify", new { tid = transferId }).Report(failure);

    /// <summary>Gives the password with which this device can log in as the other's company.</summary>
    public static Task<TaskResult<string>> MigrateData(string userId, string transferId, Failure failure) =>
        Migrate("transfer", userId, transferId).Report(static data => Text(data, "passwd"), failure);

    public static Task<TaskResult> CompleteMigration(string userId, string transferId, Failure failure) =>
        Migrate("complete", userId, transferId).Report(failure);

    public static Task<TaskResult> CancelMigration(string userId, string transferId, Failure failure) =>
        Migrate("cancel", userId, transferId).Report(failure);

    static Task<Reply> Migrate(string step, string id, string tid) =>
        RestClient.Send(new("/users/migrations/" + step, Proof.ApiKey, new { id, tid }));

    static Task<Reply> Send(string path, object? body = null, bool isBackGround = false) =>
        RestClient.Send(new(path, Proof.Login, body, IsBackGround: isBackGround));

    static string Text(JsonElement data, string name) => data.GetProperty(name).GetString() ?? "";
}
