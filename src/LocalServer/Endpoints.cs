/*
 * Turns one HTTP request into one JSON answer. Answer finds the row of Table for the method and
 * path, has Prove check the headers, reads the body up to the limit of that call, and runs the
 * row's method through desk.Do, as proofs and answers may need the database. The result goes out
 * under "data" unless it is a WholeAnswer, and a Refusal thrown on the way becomes a status with
 * an errCode. A new call needs a row in Table, and a place in TakingSaves if its body may be
 * longer than usual.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using LocalServer.Services;
using LocalServer.State;
using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>How a sender shows that it may ask.</summary>
enum Proof
{
    /// <summary>
    /// Prove reads ApiKey for the keys, Auth for the logins and Authorization for SignIn.
    /// </summary>
    GameKey, GameLogin, SignIn, LinkageKey, LinkageLogin,
    /// <summary>The key, and the login of a company to the game's own server beside it.</summary>
    LinkageKeyAndGameLogin,
    /// <summary>Whoever starts the server chooses it.</summary>
    DebugKey,
}

/// <summary>An answer that does not stand under "data".</summary>
sealed record WholeAnswer(object Text);

/// <summary>Every call of the games: who may make it, and what answers it.</summary>
sealed class Endpoints(Desk desk)
{
    /// <summary>Far above what games have to say, and twice the size of a save whose lists are all full; --help names that.</summary>
    const int MostBytes = 64 << 10, MostBytesOfSaves = 256 << 10;

    /// <summary>
    /// Host builds the addresses that games are given from the first two, so a change here moves
    /// both the rows of Table and what games are told.
    /// </summary>
    public const string Game = "/prod", Shared = "/linkage/prod", Debug = "/debug";

    /// <summary>
    /// Each key is the method, one space and the path, with capitals told apart. A second row with
    /// the same key would silently replace the first, since these are assignments.
    /// </summary>
    static readonly Dictionary<string, (Proof Proof, Func<Call, object> Answer)> Table = new()
    {
        ["GET " + Game + "/time"] = (Proof.GameKey, static call => new { time = call.Now }),
        ["GET " + Game + "/appdata"] = (Proof.GameKey, Notices.AppData),
        ["POST " + Game + "/users/create"] = (Proof.GameKey, Accounts.Create),
        ["POST " + Game + "/users/login"] = (Proof.GameKey, Accounts.Login),
        ["POST " + Game + "/users/update"] = (Proof.GameLogin, Accounts.Update),
        ["POST " + Game + "/account/delete"] = (Proof.GameLogin, Accounts.Delete),
        ["POST " + Game + "/account/state"] = (Proof.GameKey, Accounts.DeletionState),

        ["POST " + Game + "/users/messages/count"] = (Proof.GameLogin, Mailbox.Count),
        ["POST " + Game + "/users/messages/list"] = (Proof.GameLogin, Mailbox.List),
        ["POST " + Game + "/users/messages/receive"] = (Proof.GameLogin, Mailbox.Receive),
        ["POST " + Game + "/users/savedata/upload"] = (Proof.GameLogin, Backups.Upload),
        ["POST " + Game + "/users/savedata/download"] = (Proof.GameLogin, Backups.Download),

        ["POST " + Game + "/users/migrations/create"] = (Proof.GameLogin, Transfers.Create),
        ["POST " + Game + "/users/migrations/verify"] = (Proof.GameLogin, Transfers.Verify),
        ["POST " + Game + "/users/migrations/transfer"] = (Proof.GameKey, Transfers.Take),
        ["POST " + Game + "/users/migrations/complete"] = (Proof.GameKey, Transfers.Complete),
        ["POST " + Game + "/users/migrations/cancel"] = (Proof.GameKey, Transfers.Cancel),
        ["POST " + Game + "/users/migrations/create/link"] = (Proof.SignIn, Transfers.CreateForSignIn),

        ["POST " + Game + "/users/link"] = (Proof.GameLogin, Identities.Bind),
        ["POST " + Game + "/users/link/status"] = (Proof.GameLogin, Identities.List),
        ["POST " + Game + "/users/unlink"] = (Proof.GameLogin, Identities.Unbind),
        ["POST " + Game + "/users/unlink/token"] = (Proof.SignIn, Identities.LetMove),
        ["POST " + Game + "/users/link/user"] = (Proof.SignIn, Identities.Owner),
        ["POST " + Game + "/users/link/external/delete"] = (Proof.SignIn, Identities.Forget),

        ["POST " + Shared + "/cooperation"] = (Proof.LinkageKey, Linkage.State),
        ["POST " + Shared + "/user/create"] = (Proof.LinkageKeyAndGameLogin, Linkage.Join),
        ["POST " + Shared + "/login"] = (Proof.LinkageKey, Linkage.Login),
        ["POST " + Shared + "/user/name/v2"] = (Proof.LinkageLogin, Linkage.NameOf),
        ["POST " + Shared + "/user/name/update"] = (Proof.LinkageLogin, Linkage.Rename),
        ["POST " + Shared + "/cooperation/app/list"] = (Proof.LinkageLogin, Linkage.Links),
        ["POST " + Shared + "/cooperation/apply"] = (Proof.LinkageLogin, Linkage.Apply),
        ["POST " + Shared + "/cooperation/application/reject"] = (Proof.LinkageLogin, Linkage.Reject),
        ["POST " + Shared + "/cooperation/accept"] = (Proof.LinkageLogin, Linkage.Accept),
        ["POST " + Shared + "/cooperation/release"] = (Proof.LinkageLogin, Linkage.Release),
        ["POST " + Shared + "/cooperation/achievement/update"] = (Proof.LinkageLogin, Missions.Report),
        ["POST " + Shared + "/cooperation/achievement/list"] = (Proof.LinkageLogin, Missions.List),
        ["POST " + Shared + "/cooperation/reward/receive"] = (Proof.LinkageLogin, Missions.Receive),

        ["POST " + Debug + "/sd/list"] = (Proof.DebugKey, Workshop.Slots),
        ["POST " + Debug + "/sd/download"] = (Proof.DebugKey, Workshop.TakeOut),
        ["POST " + Debug + "/sd/upload"] = (Proof.DebugKey, Workshop.PutIn),
        ["POST " + Debug + "/bk/list"] = (Proof.DebugKey, Workshop.BackupsOf),
        ["POST " + Debug + "/bk/download"] = (Proof.DebugKey, Workshop.Backup),
    };

    /// <summary>
    /// Looked up by the row's delegate, which equals one here when both stand for the same static
    /// method. A row that wrapped such a method in a lambda would no longer match, and its body
    /// would be held to MostBytes.
    /// </summary>
    static readonly Func<Call, object>[] TakingSaves = [Backups.Upload, Workshop.PutIn];

    /// <summary>Method and path of everything that can be asked.</summary>
    public static IEnumerable<string> Calls => Table.Keys;

    /// <summary>
    /// Refusals end here as answers. Other exceptions go on to the caller, except that of a full
    /// disk while the server runs inside a game.
    /// </summary>
    public async Task Answer(HttpContext http)
    {
        try
        {
            // The path comes without its query: /prod/time?x=1 finds the same row as /prod/time.
            if (!Table.TryGetValue($"{http.Request.Method} {http.Request.Path}", out var endpoint))
                throw new Refusal(Fault.UnknownPath);
            string sender = Sender.Of(http), login = http.Request.Headers["Auth"].ToString();
            // Runs again in the turn that answers, even if it passed before the body was read:
            // other requests may have had their turns in between, and the login may no longer
            // hold.
            string Caller() => Prove(endpoint.Proof, http.Request.Headers);
            // Also true when no length is announced, as null is not <= 65536. An upload of 65536
            // bytes is proved once, one of 65537 twice.
            if (http.Request.ContentLength is not <= MostBytes)
                await desk.Do(http, Caller); // who may not ask is turned away before such a long body is read
            var body = await Read(http.Request, TakingSaves.Contains(endpoint.Answer) ? MostBytesOfSaves : MostBytes);
            // Arguments are evaluated from left to right, so Caller refuses before Parse looks at
            // the body: whoever may not ask gets NotAllowed, whatever he has sent.
            object answer = await desk.Do(http, () => endpoint.Answer(new(desk, sender, Caller(), login, Call.Parse(body.Span))));
            await Send(http, 200, answer is WholeAnswer whole ? whole.Text : new { data = answer });
        }
        catch (Refusal refusal)
        {
            await Refuse(refusal);
        }
        // The player can do something about his own disk.
        catch (SqliteException error) when (Host.IsDiskFull(error) && desk.Rules.IsInGame)
        {
            await Refuse(new(Fault.DiskIsFull));
        }

        Task Refuse(Refusal refusal) => Send(http, refusal.Status, new { errCode = (int)refusal.Fault });
    }

    /// <summary>Who the sender is; empty where a key is enough.</summary>
    string Prove(Proof proof, IHeaderDictionary headers)
    {
        var (data, rules, keys) = desk;
        // Null means refused, empty that a key was enough. For LinkageKeyAndGameLogin a right key
        // without a valid login gives empty too, not a refusal. An empty DebugKey closes the debug
        // calls, because a missing header also reads as empty text. The last arm serves SignIn,
        // and would catch any new Proof that has no arm of its own.
        string? caller = proof switch
        {
            Proof.GameKey => Secrets.AreEqual(headers["ApiKey"].ToString(), keys.Game) ? "" : null,
            Proof.LinkageKey => Secrets.AreEqual(headers["ApiKey"].ToString(), keys.Linkage) ? "" : null,
            Proof.LinkageKeyAndGameLogin => Secrets.AreEqual(headers["ApiKey"].ToString(), keys.Linkage)
                ? Accounts.WhoHas(data, headers["Auth"].ToString(), rules.Now) ?? "" : null,
            Proof.DebugKey => rules.DebugKey != "" && Secrets.AreEqual(headers["ApiKey"].ToString(), rules.DebugKey) ? "" : null,
            Proof.GameLogin => Accounts.WhoHas(data, headers["Auth"].ToString(), rules.Now),
            Proof.LinkageLogin => Linkage.WhoHas(data, headers["Auth"].ToString(), rules.Now),
            _ => Identities.WhoHas(data, headers.Authorization.ToString(), rules.Now),
        };
        return caller ?? throw new Refusal(Fault.NotAllowed);
    }

    /// <summary>The body, which may be missing.</summary>
    static async Task<ReadOnlyMemory<byte>> Read(HttpRequest request, int mostBytes)
    {
        // A missing length compares as false here; such a body is measured while it is read.
        if (request.ContentLength > mostBytes)
            throw new Refusal(Fault.TooLarge);
        var bytes = new MemoryStream();
        byte[] piece = new byte[16 << 10];
        // Zero bytes mean the end. The length is checked after each piece, so at most one piece of
        // 16 KiB is held beyond the limit.
        while (await request.Body.ReadAsync(piece) is > 0 and var count)
        {
            bytes.Write(piece, 0, count);
            if (bytes.Length > mostBytes)
                throw new Refusal(Fault.TooLarge);
        }
        // GetBuffer spares a copy, but its array can be longer than what was written, hence the
        // cut to Length. Without a body the result is empty.
        return bytes.GetBuffer().AsMemory(0, (int)bytes.Length);
    }

    static readonly JsonSerializerOptions Form = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static Task Send(HttpContext http, int status, object answer)
    {
        // Comes before the response is touched: if an answer cannot be turned into JSON, no status
        // or length has been set yet.
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(answer, Form);
        http.Response.StatusCode = status;
        http.Response.ContentType = "application/json";
        http.Response.ContentLength = bytes.Length;
        return http.Response.Body.WriteAsync(bytes).AsTask();
    }
}
