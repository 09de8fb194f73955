using System.Text.Encodings.Web;
using System.Text.Json;
using Stage.Saves;
using static Q8206.Network.ServerConfig;

namespace Q8206.Network;

/// <summary>How a request shows who sends it.</summary>
enum Proof { ApiKey, Login, IdToken, None }

/// <summary>A request as a screen makes it.</summary>
/// <param name="Body">Becomes a JSON object with the same names.</param>
/// <param name="IsBackGround">The player sees nothing of it, neither waiting nor a time-out.</param>
/// <param name="IsQuiet">In the background as well, and a server that cannot be reached leads the player nowhere: the caller tries again.</param>
/// <param name="IsCancelHeard">If the player gives up waiting, the caller gets a failure. Otherwise the player is led to the title.</param>
/// <param name="ShowsCompany">Whether the company's login is sent along, which proves to the linkage server that it is this company.</param>
/// <param name="Token">The login of another company than this device's. When it runs out it is not renewed, as there is no password for that.</param>
sealed record Request(string Path, Proof Proof, object? Body = null, InvokeUrlKind Kind = InvokeUrlKind.Main,
    bool IsBackGround = false, RequestType Type = RequestType.Post, bool IsCancelHeard = false, string? Token = null,
    bool ShowsCompany = false, bool IsQuiet = false)
{
    public bool IsBackGround { get; init; } = IsBackGround || IsQuiet;

    /// <summary>For the log, which players hand on: what follows in the path can prove who they are, as can a server's answer.</summary>
    public string Name => Path.Split('?')[0];
}

/// <summary>
/// How a request ended: with data, with a failure, or with <paramref name="IsEnded"/>. In the last case the caller does nothing more: the player is
/// on the way to another scene, or the request was a quiet one that failed.
/// </summary>
/// <param name="Code">Null when the reason of the failure is unknown.</param>
readonly record struct Reply(bool IsValue, JsonElement Data = default, int? Code = null, bool IsEnded = false)
{
    public static Reply Value(JsonElement data) => new(true, data);
    public static Reply Failure(int? code = null) => new(false, Code: code);
    public static readonly Reply Ended = new(false, IsEnded: true);
}

/// <summary>
/// What happens when a request fails. Whatever the player can mend by himself, such as a key that the server does not know, he is told in any case,
/// and returns to the first screen.
/// </summary>
public enum Failure
{
    /// <summary>The player is told why, and returns to the first screen. The caller does nothing more.</summary>
    Leaves,
    /// <summary>The player is told why, and stays on his screen.</summary>
    Told,
    /// <summary>
    /// The player is told nothing, unless his company has moved to another device. It stands in the log, and is tried again another time.
    /// </summary>
    Noted,
    /// <summary>The caller looks at the code and does what is right.</summary>
    ForCaller,
}

/// <summary>
/// The one way to the servers. It shows that the player is waiting, asks what to do when no answer comes, renews a login that has run
/// out, and leads back to a scene from which things go on when a server is broken.
/// </summary>
public static partial class RestClient
{
    /// <summary>In seconds of game time: it stops while the game's clock does.</summary>
    const double TimeOut = 30;

    // Codes that the game itself makes.
    const int NoToken = 10000, NoData = 50013, OddStatus = 50014, NoLogin = 50016;

    public static ITransport Transport { get; set; } = new HttpTransport();

    static readonly JsonSerializerOptions Form = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>The login tokens by server. They are not stored, so each start of the game logs in anew.</summary>
    static readonly Dictionary<InvokeUrlKind, string> Tokens = [];

    /// <summary>The token of the outside account with which the player has signed in.</summary>
    internal static string IdToken { get; set; } = "";

    public static bool ExistJWT(InvokeUrlKind kind) => GetJWT(kind) != "";
    public static string GetJWT(InvokeUrlKind kind) => Tokens.GetValueOrDefault(kind, "");
    public static void ResetJWT(InvokeUrlKind kind) => Tokens.Remove(kind);
    internal static void SetJWT(InvokeUrlKind kind, string? token) => Tokens[kind] = token ?? "";

    enum Outcome { Value, Failure, Refused, NoAnswer, Mendable, Broken, Ended }

    /// <param name="Remedy">What the player can do about it, if he is still waiting.</param>
    readonly record struct Answer(Outcome Outcome, JsonElement Data = default, int? Code = null, string? Remedy = null);

    /// <summary>Goes on with <c>Report</c>, which asks what happens when it fails: otherwise nobody hears of it.</summary>
    internal static async Task<Reply> Send(Request request)
    {
        var answer = await AskUntilAnswered(request);
        if (answer.Outcome == Outcome.Refused && request.Proof is Proof.Login or Proof.IdToken && request.Token is null)
        {
            var login = await LoginAgain(request.Kind, isQuiet: request.IsBackGround);
            if (!login.IsValue)
                // Background requests fail silently, with one exception: when the company has moved to another device, the player must know, as his
                // progress here would be lost.
                return request.IsBackGround && login.Code != ServerFault.HasMoved ? Reply.Ended : login;
            answer = await AskUntilAnswered(request);
            if (answer.Outcome == Outcome.Refused && request.IsBackGround)
                return Reply.Ended;
        }
        switch (answer.Outcome)
        {
            case Outcome.Value: return Reply.Value(answer.Data);
            case Outcome.Refused or Outcome.Failure:
                return request.IsBackGround && answer.Code == NoData ? Reply.Ended : Reply.Failure(answer.Code);
            case Outcome.Broken when !request.IsQuiet:
                ReturnTop(answer.Remedy);
                break;
            case Outcome.Mendable when !request.IsQuiet: // only by the player: he is told how, whoever has sent the request
                ErrorReturnTop(answer.Remedy);
                break;
        }
        return Reply.Ended;
    }

    /// <summary>Sends a request, again and again as long as no answer comes and the player wants to wait.</summary>
    static async Task<Answer> AskUntilAnswered(Request request)
    {
        while (true)
        {
            if (request.Proof == Proof.Login && request.Token is null && !ExistJWT(request.Kind))
            {
                if (!request.IsQuiet)
                    ErrorReturnTop(ScriptLocalization.ErrorMessageList.CommonList_7, NoToken);
                return new(Outcome.Ended);
            }
            Answer answer;
            try
            {
                if (!request.IsBackGround)
                    Director.I.Dialog.ShowLoadingAuto();
                answer = await Ask(request);
            }
            finally
            {
                if (!request.IsBackGround && !Director.IsNull)
                    Director.I.Dialog.HideLoadingAuto();
            }
            if (Director.IsNull)
                return new(Outcome.Ended); // the player has closed the game
            if (answer.Outcome != Outcome.NoAnswer)
                return answer;
            if (request.IsBackGround || await AskRetry(answer.Remedy) is not { } isAgain)
                return new(Outcome.Ended);
            if (!isAgain)
                return new(request.IsCancelHeard ? Outcome.Failure : Outcome.Broken);
        }
    }

    /// <summary>Renews the login for a server; each server has one of its own.</summary>
    static Task<Reply> LoginAgain(InvokeUrlKind kind, bool isQuiet) => kind == InvokeUrlKind.Main
        ? AppApi.Login(LoginInfo.Stored, isQuiet)
        : CooperationApi.Login(Data.DataStore.Cooperation.GetCooperationPassword(), isQuiet);

    /// <summary>
    /// Sends once and waits, at most for the time-out. Of what comes later the player hears nothing: he may have reconnected by then.
    /// </summary>
    static async Task<Answer> Ask(Request request)
    {
        using var expected = MainThread.Expect();
        using var answered = new CancellationTokenSource();
        var answer = AskServer(request);
        var timeOut = Task.Delay(TimeSpan.FromSeconds(TimeOut), GameClock.Scaled, answered.Token);
        if (await Task.WhenAny(answer, timeOut) == timeOut)
            return TooLate(request);
        answered.Cancel();
        return await answer;
    }

    static Answer TooLate(Request request)
    {
        string? shared = Settings.Current.Server is { } server ? Build(request, server).Address.Authority : null;
        Fault.Note($"{shared ?? "The server inside the game"} has not answered {request.Name} in time.");
        return new(Outcome.NoAnswer, Remedy: shared is null ? null : string.Format(ScreenWord.Start.ServerSilent, shared));
    }

    static async Task<Answer> AskServer(Request request)
    {
        try
        {
            var web = Build(request, await ServerConfig.Find());
            return Understand(request, web, await Transport.Send(web));
        }
        // The server inside the game could not start. The next request has it try again.
        catch (Exception error) when (Disk.IsFull(error))
        {
            return new(Outcome.Failure, Code: DiskNotice.DiskIsFull);
        }
        catch (Exception error) when (RemedyFor(error) is { } remedy)
        {
            return Mendable(remedy, error.Message);
        }
        catch (Exception error)
        {
            Fault.Report(error);
            return new(Outcome.Broken);
        }
    }

    static Answer Understand(Request request, WebRequest web, WebReply reply)
    {
        string server = web.Address.Authority;
        // Any other web server has pages to show, or says that it has none of this name.
        if (reply.Status is 200 or 404 && !reply.Text.AsSpan().TrimStart().StartsWith('{') && !Settings.Current.IsAlone)
            reply = new(WebReply.Senseless, $"{reply.Status} without data");
        switch (reply.Status)
        {
            case WebReply.TooLate:
                return TooLate(request);
            case WebReply.Senseless:
                Fault.Note($"{server} does not answer as the game's server does: {reply.Text}");
                return Broken(ScreenWord.Start.ServerOther);
            case 0:
                Fault.Note($"{server} does not answer: {reply.Text}");
                // A server on this computer can be reached without a network.
                bool isReachable = web.Address.IsLoopback || Engine.IsRunning && Engine.Current.Desktop.HasNetwork;
                return isReachable ? Broken(ScreenWord.Start.ServerSilent) : new(Outcome.NoAnswer);
            // A server that was set up anew has a new key for its games. A request to join the linkage also sends a login, and that may be what was
            // refused. With a code of its own the server refuses something else, such as an account.
            case 401 when request is { Proof: Proof.ApiKey, ShowsCompany: false }
                && Read(reply, isWrapped: true).Code is null or 0 or ServerFault.NotLoggedIn:
                return Mendable(ScreenWord.Start.ServerRefusesKey, $"{server} does not know the key that settings.json has for it.");
        }
        var answer = Read(reply, request.Proof != Proof.None);
        if (answer.Outcome == Outcome.Broken)
            Fault.Note($"{server} answers {request.Name} with {reply.Status}.");
        if (answer.Code == ServerFault.UnknownPath)
            Fault.Note($"{server} does not know {web.Method} {web.Address.AbsolutePath}. Endpoints.cs names all that it answers.");
        return answer;

        Answer Broken(string remedy) => new(Outcome.Broken, Remedy: Settings.Current.IsAlone ? null : string.Format(remedy, server));
    }

    static Answer Mendable(string remedy, string cause)
    {
        Fault.Note(cause);
        return new(Outcome.Mendable, Remedy: remedy);
    }

    /// <summary>What the player can do about an error; null when he can do nothing.</summary>
    static string? RemedyFor(Exception error) => error switch
    {
        UntrustedServerException untrusted => string.Format(ScreenWord.Start.ServerUntrusted, untrusted.Server),
        CertificateDateException date => string.Format(ScreenWord.Start.CertificateDate, date.Today),
        ClosedFileException closed => string.Format(ScreenWord.Start.FileClosed, closed.File),
        LaterFileException later => string.Format(ScreenWord.Start.FileLater, later.File),
        _ => null,
    };

    static WebRequest Build(Request request, ServerSettings server)
    {
        var method = request.Type == RequestType.Get ? HttpMethod.Get : HttpMethod.Post;
        if (request.Proof == Proof.None)
            return new(method, new(server.OAuth2Url + request.Path), ContentType: "application/x-www-form-urlencoded");
        var (header, key) = request.Proof switch
        {
            Proof.ApiKey => ("ApiKey", server.GetApiKey(request.Kind)),
            Proof.Login => ("Auth", request.Token ?? GetJWT(request.Kind)),
            _ => ("Authorization", IdToken),
        };
        // The company's login may be sent to the linkage only if that is a part of the game server.
        bool isOneServer = new Uri(server.InvokeUrl).Authority == new Uri(server.CooperationInvokeUrl).Authority;
        return new(method, new(server.GetInvokeUrl(request.Kind) + request.Path), header, key, request.Body is null
            ? null : JsonSerializer.Serialize(request.Body, Form), Login: request.ShowsCompany && isOneServer ? GetJWT(InvokeUrlKind.Main) : "");
    }

    /// <param name="isWrapped">The game's servers put what they say under "data", and have codes for what they turn down.</param>
    static Answer Read(WebReply reply, bool isWrapped)
    {
        var body = Parse(reply.Text);
        int? code = isWrapped && body is { } said ? CodeOf(said) : null;
        return reply.Status switch
        {
            200 when body is null => new(Outcome.Failure),
            200 when !isWrapped => new(Outcome.Value, body.Value),
            200 when body.Value.TryGetProperty("data", out var data) => new(Outcome.Value, data),
            200 => new(Outcome.Failure, Code: code == 0 ? NoData : code),
            > 200 and < 400 => new(Outcome.Failure, Code: OddStatus),
            401 => new(Outcome.Refused, Code: code),
            400 or 404 => new(Outcome.Failure, Code: code),
            _ => new(Outcome.Broken), // for example a proxy's error page
        };
    }

    static int CodeOf(JsonElement body) =>
        body.TryGetProperty("errCode", out var code) && code.ValueKind == JsonValueKind.Number && code.TryGetInt32(out int sent) ? sent : 0;

    /// <summary>The text as an object; null when it is none.</summary>
    static JsonElement? Parse(string text)
    {
        try
        {
            return JsonElement.Parse(text) is { ValueKind: JsonValueKind.Object } body ? body : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Turns the end of a request into a result for screens, once the player knows of a failure as far as he should.</summary>
    internal static async Task<TaskResult<T>> Report<T>(this Task<Reply> sending, Func<JsonElement, T> read, Failure failure)
    {
        var reply = await sending;
        if (reply.IsEnded)
            return TaskResult<T>.Ended;
        if (reply.IsValue)
            try
            {
                return new(true, read(reply.Data));
            }
            catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
            {
                Fault.Note($"A server's answer is not what this version knows: {error.Message}");
            }
        int code = reply.Code ?? 0;
        switch (failure)
        {
            case Failure.Leaves:
                ErrorReturnTop(null, reply.Code);
                return TaskResult<T>.Ended;
            case Failure.Told:
                Director.I.Dialog.OpenErrorDialog(code);
                break;
            case Failure.Noted:
                Fault.Note($"A server has turned a request down: {code}.");
                if (code == ServerFault.HasMoved) // else he would play on for nothing
                    ErrorReturnTop(null, code);
                break;
        }
        return new(false, default, code);
    }

    /// <summary>The same for requests whose answer contains no data.</summary>
    internal static async Task<TaskResult> Report(this Task<Reply> sending, Failure failure) => await sending.Report(static _ => true, failure);
}
