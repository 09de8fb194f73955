using System.Security.Cryptography;
using System.Text;
using LocalServer.State;

namespace LocalServer.Services;

/// <summary>
/// Signing in as somebody outside the game. The people are made up and live here only; the page says so. The way is the usual one:
/// a page hands out a code, the program that asked for it trades it for an id token, with the key whose digest it had sent before.
/// </summary>
static class Identities
{
    const long CodeLife = 10 * 60, TokenLife = Days.Seconds;

    public static readonly string[] Providers = ["Google", "SignInWithApple"];

    /// <summary>As players know it.</summary>
    public static string NameOf(string provider) => provider.Replace("SignInWith", "");

    public static List<string> Names(Database data, string provider) =>
        data.Rows($"SELECT name FROM identities WHERE provider = {provider} ORDER BY id", static row => row.GetString(0));

    /// <summary>
    /// Whom a name means in a game, where nobody needs a password, and however it is written. From earlier days there may be several: then the exact
    /// one, or else the first who has a company.
    /// </summary>
    public static long InGame(Database data, string provider, string name) =>
        data.Number($"SELECT id FROM identities WHERE provider = {provider} AND spelling = {Spelling.Plain(name)} ORDER BY name <> {name}, user IS NULL, id")
        is not 0 and var known ? known : Add(data, provider, name, "");

    static long Add(Database data, string provider, string name, string password) =>
        data.Number($"INSERT INTO identities (provider, name, spelling, password) VALUES ({provider}, {name}, {Spelling.Plain(name)}, {password}) RETURNING id");

    /// <summary>None that people take for another one in their own handwriting, such as S and 5.</summary>
    const string Letters = "ACDEFHJKLMNPQRTUVWXY3479";

    /// <summary>Nobody guesses it, however often he may try.</summary>
    static string MakePassword() => Secrets.Make(12, Letters).Insert(8, "-").Insert(4, "-");

    /// <summary>However people write it down and type it.</summary>
    static string Bare(string password) => string.Concat(Spelling.Plain(password).Where(Letters.Contains));

    static string Digest(string name, string password) => Secrets.Digest($"{Spelling.Plain(name)} {Bare(password)}");

    /// <summary>The password of somebody new, who may have the same name as others: so nobody learns who is here.</summary>
    public static string Welcome(Database data, string provider, string name)
    {
        string password = MakePassword();
        Add(data, provider, name, Digest(name, password));
        return password;
    }

    /// <summary>Whoever has this name and password; 0 for nobody.</summary>
    public static long Find(Database data, string provider, string name, string password) => data.Number(
        $"SELECT id FROM identities WHERE provider = {provider} AND spelling = {Spelling.Plain(name)} AND password = {Digest(name, password)}");

    /// <summary>Gives the sign-ins of a company a new password, one for all. Whoever is signed in by the old one is no longer.</summary>
    public static IEnumerable<(string Service, string Name, string Password)> Renew(Database data, string user)
    {
        string password = MakePassword();
        var all = data.Rows($"SELECT id, provider, name FROM identities WHERE user = {user} ORDER BY id",
            static row => (Id: row.GetInt64(0), Provider: row.GetString(1), Name: row.GetString(2)));
        foreach (var (id, _, name) in all)
        {
            data.Run($"UPDATE identities SET password = {Digest(name, password)} WHERE id = {id}");
            data.Run($"DELETE FROM sign_ins WHERE identity = {id}");
        }
        return all.Select(one => (NameOf(one.Provider), one.Name, password));
    }

    /// <summary>All that open a company. Those who chose their passwords on an earlier server have none any more.</summary>
    public static List<(string User, string Service, string Name, bool HasPassword)> Linked(Database data) =>
        data.Rows($"SELECT user, provider, name, password <> '' FROM identities WHERE user IS NOT NULL ORDER BY id",
            static row => (row.GetString(0), NameOf(row.GetString(1)), row.GetString(2), row.GetBoolean(3)));

    /// <summary>Makes the code for the program that asked who the player is.</summary>
    public static string SignIn(Database data, long identity, string challenge, long now)
    {
        // Letters and digits only: the games take links apart at every other sign.
        string code = Secrets.Make(40);
        data.Run($"DELETE FROM sign_ins WHERE made < {now - TokenLife} OR identity = {identity} AND digest NOT IN (SELECT digest FROM sign_ins WHERE identity = {identity} ORDER BY made DESC LIMIT {Accounts.KeptLogins - 1})");
        data.Run($"INSERT INTO sign_ins (digest, identity, made, challenge, is_code) VALUES ({Secrets.Digest(code)}, {identity}, {now}, {challenge}, 1)");
        return code;
    }

    /// <summary>
    /// The id token for a code; null when the code or the proof is wrong. Without a proof a code works once. With one it may come again, since
    /// answers get lost, and only the last token counts.
    /// </summary>
    public static string? Trade(Database data, string code, string verifier, long now)
    {
        string digest = Secrets.Digest(code);
        var (identity, challenge) = data.First(
            $"SELECT identity, challenge FROM sign_ins WHERE digest = {digest} AND is_code = 1 AND made >= {now - CodeLife}",
            static row => (row.GetInt64(0), row.GetString(1)));
        if (identity == 0 || challenge != "" && challenge != Challenge(verifier))
            return null;
        string token = Secrets.Make(64);
        data.Run($"DELETE FROM sign_ins WHERE digest = {digest} AND challenge = '' OR challenge = {digest}");
        // Nobody challenges a token: there stands the code that it is for.
        data.Run($"INSERT INTO sign_ins (digest, identity, made, challenge, is_code) VALUES ({Secrets.Digest(token)}, {identity}, {now}, {digest}, 0)");
        return token;
    }

    static string Challenge(string verifier) =>
        Convert.ToBase64String(SHA256.HashData(Encoding.ASCII.GetBytes(verifier))).TrimEnd('=').Replace('+', '-').Replace('/', '_');

    /// <summary>The identity behind an id token.</summary>
    public static string? WhoHas(Database data, string token, long now) =>
        data.Text($"SELECT identity FROM sign_ins WHERE digest = {Secrets.Digest(token)} AND is_code = 0 AND made >= {now - TokenLife}");

    /// <summary>The link's own name tells the provider, too: most people are called the same everywhere.</summary>
    static object Link(string provider, string name) => new { status = "LINKED", providerName = provider, name = $"{provider}_{name}" };

    public static object Bind(Call call)
    {
        string identity = WhoHas(call.Data, call.Text("token"), call.Now) ?? throw new Refusal(Fault.NotAllowed);
        var (provider, name, owner, mayMove) = call.Data.First(
            $"SELECT provider, name, IFNULL(user, ''), may_move FROM identities WHERE id = {identity}",
            static row => (row.GetString(0), row.GetString(1), row.GetString(2), row.GetBoolean(3)));
        if (owner != call.Caller)
        {
            if (owner != "" && !mayMove)
                throw new Refusal(Fault.IdentityTaken);
            if (call.Data.Number($"SELECT COUNT(*) FROM identities WHERE user = {call.Caller} AND provider = {provider}") > 0)
                throw new Refusal(Fault.ProviderLinked);
            call.Data.Run($"UPDATE identities SET user = {call.Caller}, may_move = 0 WHERE id = {identity}");
        }
        return Link(provider, name);
    }

    public static object List(Call call) => new
    {
        list = call.Data.Rows($"SELECT provider, name FROM identities WHERE user = {call.Caller} ORDER BY id", static row =>
            Link(row.GetString(0), row.GetString(1))),
    };

    public static object Unbind(Call call)
    {
        call.Data.Run(
            $"UPDATE identities SET user = NULL, may_move = 0 WHERE user = {call.Caller} AND provider || '_' || name = {call.Text("name")}");
        return Call.Nothing;
    }

    /// <summary>
    /// The first half of a move to another company. The old link stands until the new one does, so that a move that breaks off
    /// leaves nobody without a sign-in.
    /// </summary>
    public static object LetMove(Call call)
    {
        call.Data.Run($"UPDATE identities SET may_move = 1 WHERE id = {call.Caller} AND user = {call.Text("id")}");
        return Call.Nothing;
    }

    public static object Owner(Call call)
    {
        var (id, lat, name) = call.Data.First(
            $"SELECT users.id, last_login, users.name FROM identities JOIN users ON users.id = user WHERE identities.id = {call.Caller}",
            static row => (row.GetString(0), row.GetInt64(1), row.GetString(2)));
        // What another device would receive is as old as the last backup.
        return new { id = id ?? "", lat, name = name ?? "", saved = call.Data.Number($"SELECT made FROM backups WHERE user = {id} ORDER BY id DESC") };
    }

    /// <summary>
    /// Forgets somebody who signed in for nothing. Whoever has a company stays: games also ask this after a failed sign-in, with the token of the one
    /// before. So does whoever has a password, which he has written down.
    /// </summary>
    public static object Forget(Call call)
    {
        call.Data.Run($"DELETE FROM identities WHERE id = {call.Caller} AND user IS NULL AND password = ''");
        return Call.Nothing;
    }
}
