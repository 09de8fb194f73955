using System.Text.Encodings.Web;
using System.Text.Json;
using LocalServer.Services;
using LocalServer.State;

namespace LocalServer;

/// <summary>How a sender shows that it may ask.</summary>
enum Proof { GameKey, GameLogin, SignIn, LinkageKey, LinkageLogin }

/// <summary>Every call of the games: who may make it, and what answers it.</summary>
sealed class Endpoints(Database data, Rules rules, Keys keys)
{
    /// <summary>Far above the largest backup.</summary>
    const int MostBytes = 32 << 20;

    public const string Game = "/prod", Shared = "/linkage/prod";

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
        ["POST " + Shared + "/user/create"] = (Proof.LinkageKey, Linkage.Join),
        ["POST " + Shared + "/login"] = (Proof.LinkageKey, Linkage.Login),
        ["POST " + Shared + "/user/name/v2"] = (Proof.LinkageLogin, Linkage.NameOf),
        ["POST " + Shared + "/user/name/update"] = (Proof.LinkageLogin, Linkage.Rename),
        ["POST " + Shared + "/cooperation/app/list"] = (Proof.LinkageLogin, Linkage.Links),
        ["POST " + Shared + "/cooperation/apply"] = (Proof.LinkageLogin, Linkage.Apply),
        ["POST " + Shared + "/cooperation/application/reject"] = (Proof.LinkageLogin, Linkage.Reject),
        ["POST " + Shared + "/cooperation/accept"] = (Proof.LinkageLogin, Linkage.Accept),
        ["POST " + Shared + "/cooperation/release"] = (Proof.LinkageLogin, Linkage.Release),
        ["POST " + Shared + "/cooperation/achievement/update"] = (Proof.LinkageLogin, Linkage.Report),
        ["POST " + Shared + "/cooperation/achievement/list"] = (Proof.LinkageLogin, Linkage.Missions),
        ["POST " + Shared + "/cooperation/reward/receive"] = (Proof.LinkageLogin, Linkage.Receive),
    };

    public async Task Answer(HttpContext http)
    {
        try
        {
            if (!Table.TryGetValue($"{http.Request.Method} {http.Request.Path}", out var endpoint))
                throw new Refusal(Fault.UnknownPath);
            var body = await Read(http.Request);
            object answer = await data.DoAsync(() =>
            {
                long now = rules.Time.GetUtcNow().ToUnixTimeSeconds();
                return endpoint.Answer(new(data, rules, now, body, Prove(endpoint.Proof, http.Request.Headers, now)));
            });
            await Send(http, 200, new { data = answer });
        }
        catch (Refusal refusal)
        {
            await Send(http, refusal.Status, new { errCode = (int)refusal.Fault });
        }
    }

    /// <summary>Who the sender is; empty where a key is enough.</summary>
    string Prove(Proof proof, IHeaderDictionary headers, long now)
    {
        string? caller = proof switch
        {
            Proof.GameKey => Secrets.AreEqual(headers["ApiKey"].ToString(), keys.Game) ? "" : null,
            Proof.LinkageKey => Secrets.AreEqual(headers["ApiKey"].ToString(), keys.Linkage) ? "" : null,
            Proof.GameLogin => Accounts.WhoHas(data, headers["Auth"].ToString(), now),
            Proof.LinkageLogin => Linkage.WhoHas(data, headers["Auth"].ToString(), now),
            _ => Identities.WhoHas(data, headers.Authorization.ToString(), now),
        };
        return caller ?? throw new Refusal(Fault.NotAllowed);
    }

    /// <summary>The body, which may be missing.</summary>
    static async Task<JsonElement> Read(HttpRequest request)
    {
        if (request.ContentLength > MostBytes)
            throw new Refusal(Fault.TooLarge);
        var bytes = new MemoryStream();
        byte[] piece = new byte[16 << 10];
        while (await request.Body.ReadAsync(piece) is > 0 and var count)
        {
            bytes.Write(piece, 0, count);
            if (bytes.Length > MostBytes)
                throw new Refusal(Fault.TooLarge);
        }
        if (bytes.Length == 0)
            return default;
        try
        {
            var body = JsonElement.Parse(bytes.GetBuffer().AsSpan(0, (int)bytes.Length));
            return body.ValueKind == JsonValueKind.Object ? body : throw new Refusal(Fault.Malformed);
        }
        catch (JsonException)
        {
            throw new Refusal(Fault.Malformed);
        }
    }

    static readonly JsonSerializerOptions Form = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static async Task Send(HttpContext http, int status, object answer)
    {
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(answer, Form);
        http.Response.StatusCode = status;
        http.Response.ContentType = "application/json";
        http.Response.ContentLength = bytes.Length;
        await http.Response.Body.WriteAsync(bytes);
    }
}
