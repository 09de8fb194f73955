/*
 * Keeps the membership of the linkage in the tables members, member_tokens and links. Join or
 * Login enters a member, and Login hands out a token that WhoHas later turns back into the
 * member's number. Apply, Accept, Reject and Release change one link, found by the caller and the
 * request's target, and all end in Links, which first settles requests that have waited long
 * enough and then answers with the whole list. The since of a link is also the start from which
 * Missions reckons what a partner has cleared, so it must not move once the link stands.
 */
using LocalServer.State;

namespace LocalServer.Services;

/// <summary>Who has joined the linkage, and the links with players of other apps.</summary>
static class Linkage
{
    /// <summary>
    /// Not among Partners.All, so Partners.Find refuses it: whoever handles an app number that may
    /// be this one must check for it first, as NameOf does.
    /// </summary>
    public const int ThisApp = 401;
    /// <summary>
    /// Both in seconds: a minute until a partner accepts, and sixty days for a token.
    /// </summary>
    const long UntilAccepted = 60, TokenLife = 60 * Days.Seconds;

    /// <summary>Somebody who asks every new member for a link, so that there is a first request to answer.</summary>
    static readonly (int App, string Player) Eager = (201, "201000456");

    public static object State(Call call) => new
    {
        maintenance = Notices.IsClosed(call.Data),
        maintDesc = Notices.Texts(call.Data),
        appList = Partners.All.Select(app => app.Id).Append(ThisApp).Select(id => new { appId = id, enabled = true, maintenance = false }),
    };

    /// <summary>
    /// A second call comes from a game that never heard of the first; its new password counts. Where several games play, only the company
    /// itself may therefore join under its number, which everybody can know.
    /// </summary>
    public static object Join(Call call)
    {
        string id = call.Text("userId"), password = call.Text("passwd");
        if (!call.Rules.IsInGame && call.Caller != id)
            throw new Refusal(Fault.NotAllowed);
        Enter(call, id, call.Name("name"), password);
        return new { appId = ThisApp.ToString(), userId = id, passwd = password };
    }

    static void Enter(Call call, string id, string name, string password)
    {
        // Only a user who is there and has no mark of deletion may enter; a missing row gives null
        // and is refused too.
        if (password == "" || call.Data.Text($"SELECT deletion FROM users WHERE id = {id}") is not "")
            throw new Refusal(Fault.UnknownUser);
        string digest = Secrets.Digest(password);
        // No row changed means a new member. Only then is the eager player's request added, so
        // joining again does not bring back one that was turned down.
        if (call.Data.Run($"UPDATE members SET name = {name}, digest = {digest} WHERE id = {id}") == 0)
        {
            call.Data.Run($"INSERT INTO members (id, name, digest) VALUES ({id}, {name}, {digest})");
            call.Data.Run($"INSERT INTO links (member, app, partner, status, since) VALUES ({id}, {Eager.App}, {Eager.Player}, 'AWAITING', {call.Now})");
        }
    }

    public static object Login(Call call)
    {
        string id = call.Text("userId"), password = call.Text("passwd");
        if (call.Data.Text($"SELECT digest FROM members WHERE id = {id}") is { } digest)
        {
            if (!Secrets.IsPassword(password, digest))
                throw new Refusal(Fault.WrongPassword);
        }
        else if (call.Rules.IsInGame)
            Enter(call, id, "", password);
        else
            throw new Refusal(Fault.UnknownMember);

        // A clock that ran ahead has left links that are still to come.
        call.Data.Run($"UPDATE links SET since = {call.Now} WHERE member = {id} AND since > {call.Now}");
        Missions.ForgetOld(call, id);
        string token = Secrets.Make(48);
        // Keeps the newest KeptLogins - 1 tokens, which makes room for the one added next. Tokens
        // past their life go, and so do those dated later than now.
        call.Data.Run($"DELETE FROM member_tokens WHERE member = {id} AND digest NOT IN (SELECT digest FROM member_tokens WHERE member = {id} AND made BETWEEN {call.Now - TokenLife} AND {call.Now} ORDER BY made DESC LIMIT {Accounts.KeptLogins - 1})");
        call.Data.Run($"INSERT INTO member_tokens (digest, member, made) VALUES ({Secrets.Digest(token)}, {id}, {call.Now})");
        return new { token, rw = false, now = call.Now };
    }

    /// <summary>
    /// Null for a token that is unknown or older than TokenLife. Only digests are stored, so the
    /// token is digested before the search.
    /// </summary>
    public static string? WhoHas(Database data, string token, long now) =>
        data.Text($"SELECT member FROM member_tokens WHERE digest = {Secrets.Digest(token)} AND made >= {now - TokenLife}");

    /// <summary>
    /// Acceptance is dated to the minute's end, not to this call: a request made at 1000 and first
    /// looked at by 5000 is linked since 1060, and its missions count from there.
    /// </summary>
    public static object Links(Call call)
    {
        call.Data.Run($"UPDATE links SET status = 'LINKED', since = since + {UntilAccepted} WHERE member = {call.Caller} AND status = 'APPLYING' AND since <= {call.Now - UntilAccepted}");
        return new
        {
            appList = call.Data.Rows($"SELECT app, partner, status FROM links WHERE member = {call.Caller} ORDER BY app",
                static row => new { appId = row.GetInt32(0), userId = row.GetString(1), status = row.GetString(2) }),
        };
    }

    static (int App, string Player) Target(Call call)
    {
        var target = call.Object("target");
        return ((int)Call.Number(target, "appId"), Call.Text(target, "userId"));
    }

    static string? Status(Call call, int app, string player) =>
        call.Data.Text($"SELECT status FROM links WHERE member = {call.Caller} AND app = {app} AND partner = {player}");

    public static object Apply(Call call)
    {
        var (app, player) = Target(call);
        if (player == call.Caller)
            throw new Refusal(Fault.OwnNumber);
        if (!Partners.Find(app).Players.Contains(player))
            throw new Refusal(Fault.UnknownPartner);
        // Looks at the app as a whole, whoever the partner is; Status then tells whether it is the
        // same player.
        switch (call.Data.Text($"SELECT status FROM links WHERE member = {call.Caller} AND app = {app}"))
        {
            case "LINKED": throw new Refusal(Fault.AlreadyLinked);
            case "APPLYING" when Status(call, app, player) is null: throw new Refusal(Fault.AlreadyAsked);
            // The same request again keeps its since, so asking twice does not prolong the wait.
            case "APPLYING": break;
            // Both have asked.
            case "AWAITING" when Status(call, app, player) != null: return Accept(call);
            default:
                call.Data.Run($"INSERT OR REPLACE INTO links (member, app, partner, status, since) VALUES ({call.Caller}, {app}, {player}, 'APPLYING', {call.Now})");
                break;
        }
        return Links(call);
    }

    /// <summary>Turns a request down, or takes back one's own.</summary>
    public static object Reject(Call call) => End(call, Fault.NoRequest, "APPLYING", "AWAITING");

    public static object Release(Call call) => End(call, Fault.NotLinked, "LINKED", "LINKED");

    /// <summary>
    /// A link that is already gone passes, and the delete then finds nothing, so a repeated call
    /// succeeds. A link in any other state is refused with the given fault.
    /// </summary>
    static object End(Call call, Fault otherwise, string status, string orStatus)
    {
        var (app, player) = Target(call);
        string? now = Status(call, app, player);
        if (now != null && now != status && now != orStatus)
            throw new Refusal(otherwise);
        call.Data.Run($"DELETE FROM links WHERE member = {call.Caller} AND app = {app} AND partner = {player}");
        return Links(call);
    }

    public static object Accept(Call call)
    {
        var (app, player) = Target(call);
        // LINKED passes so that a repeated call succeeds; the update below touches only AWAITING
        // and leaves the since of a standing link alone.
        if (Status(call, app, player) is not ("AWAITING" or "LINKED"))
            throw new Refusal(Fault.NoRequest);
        call.Data.Run($"UPDATE links SET status = 'LINKED', since = {call.Now} WHERE member = {call.Caller} AND app = {app} AND status = 'AWAITING'");
        return Links(call);
    }

    public static object NameOf(Call call)
    {
        var (app, player) = Target(call);
        // Partners' players have no names but their numbers. Null means nobody, whereas a member
        // entered by Login has an empty name and still exists.
        string? name = app == ThisApp ? call.Data.Text($"SELECT name FROM members WHERE id = {player}") : Partners.Find(app).Players.Contains(player)
            ? player : null;
        return new { name = name ?? "", exists = name != null };
    }

    public static object Rename(Call call)
    {
        call.Data.Run($"UPDATE members SET name = {call.Name("value")} WHERE id = {call.Caller}");
        return Call.Nothing;
    }
}
