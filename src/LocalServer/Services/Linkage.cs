using System.Text.Json;
using LocalServer.State;

namespace LocalServer.Services;

/// <summary>
/// Links with players of other apps, and the missions that they set each other. This server has no other apps: their players are
/// made up, accept after a while and clear a mission now and then.
/// </summary>
static class Linkage
{
    public const int ThisApp = 401;
    const long UntilAccepted = 60, TokenLife = 60 * Days.Seconds;
    /// <summary>A partner clears the first mission right after linking and one more each time this has passed.</summary>
    const long UntilNextMission = 10 * 60;

    const int Special = 1, Daily = 11, Weekly = 12, Monthly = 13;

    /// <summary>How long a repeated mission's receipt is remembered after its time.</summary>
    const long ReceiptLife = 60 * Days.Seconds;

    /// <summary>A partner app: the numbers of its players, and its missions by type.</summary>
    sealed record App(int Id, string[] Players, (int Type, int[] Ids)[] Missions);

    static readonly (int, int[])[] InnMissions = [(Special, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]), (Daily, [15, 16]), (Weekly, [19, 20])];

    static readonly App[] Apps =
    [
        new(101, ["101000123", "101000456"], InnMissions),
        new(102, ["102000123", "102000456"], InnMissions),
        new(103, ["103000123", "103000456"], InnMissions),
        new(104, ["104000123", "104000456"], InnMissions),
        new(201, ["201000123", "201000456"], [(Special, [1, 2])]),
        new(301, ["301000123", "301000456"], [(Special, [1, 2, 3, 4])]),
        new(501, ["501000123", "501000456"], [(Special, [1, 2, 3, 4, 5, 6]), (Daily, [14]), (Weekly, [15]), (Monthly, [16])]),
    ];

    /// <summary>Somebody who asks every new member for a link, so that there is a first request to answer.</summary>
    static readonly (int App, string Player) Eager = (201, "201000456");

    public static IEnumerable<(int App, string Player)> Players => Apps.SelectMany(app => app.Players, (app, player) => (app.Id, player));

    /// <summary>Whom one can ask for a link there, with points as people write it; nothing for an app that there isn't.</summary>
    public static string? SomebodyIn(int app) =>
        Array.Find(Apps, one => one.Id == app)?.Players[0] is { } player ? $"{player[..3]}.{player[3..6]}.{player[6..]}" : null;

    static App Find(int id) => Array.Find(Apps, app => app.Id == id) ?? throw new Refusal(Fault.UnknownApp);

    public static object State(Call call) => new
    {
        maintenance = Notices.IsClosed(call.Data),
        maintDesc = Notices.Texts(call.Data),
        appList = Apps.Select(app => app.Id).Append(ThisApp).Select(id => new { appId = id, enabled = true, maintenance = false }),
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
        if (password == "" || call.Data.Text($"SELECT deletion FROM users WHERE id = {id}") is not "")
            throw new Refusal(Fault.UnknownUser);
        string digest = Secrets.DigestPassword(password);
        if (call.Data.Run($"UPDATE members SET name = {name}, digest = {digest} WHERE id = {id}") > 0)
            return;
        call.Data.Run($"INSERT INTO members (id, name, digest) VALUES ({id}, {name}, {digest})");
        call.Data.Run($"INSERT INTO links (member, app, partner, status, since) VALUES ({id}, {Eager.App}, {Eager.Player}, 'AWAITING', {call.Now})");
    }

    public static object Login(Call call)
    {
        string id = call.Text("userId"), password = call.Text("passwd");
        string? digest = call.Data.Text($"SELECT digest FROM members WHERE id = {id}");
        if (digest is null && call.Rules.IsInGame)
            Enter(call, id, "", password);
        else if (digest is null)
            throw new Refusal(Fault.UnknownMember);
        else if (!Secrets.IsPassword(password, digest))
            throw new Refusal(Fault.WrongPassword);

        // A clock that ran ahead has left links that are still to come.
        call.Data.Run($"UPDATE links SET since = {call.Now} WHERE member = {id} AND since > {call.Now}");
        call.Data.Run($"DELETE FROM receipts WHERE member = {id} AND deadline BETWEEN 1 AND {call.Now - ReceiptLife}");
        string token = Secrets.Make(48);
        call.Data.Run($"DELETE FROM member_tokens WHERE member = {id} AND made < {call.Now - TokenLife}");
        call.Data.Run($"INSERT INTO member_tokens (digest, member, made) VALUES ({Secrets.Digest(token)}, {id}, {call.Now})");
        return new { token, rw = false, now = call.Now };
    }

    public static string? WhoHas(Database data, string token, long now) =>
        data.Text($"SELECT member FROM member_tokens WHERE digest = {Secrets.Digest(token)} AND made >= {now - TokenLife}");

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
        if (!Find(app).Players.Contains(player))
            throw new Refusal(Fault.UnknownPartner);
        switch (call.Data.Text($"SELECT status FROM links WHERE member = {call.Caller} AND app = {app}"))
        {
            case "LINKED": throw new Refusal(Fault.AlreadyLinked);
            case "APPLYING" when Status(call, app, player) is null: throw new Refusal(Fault.AlreadyAsked);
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
        if (Status(call, app, player) is not ("AWAITING" or "LINKED"))
            throw new Refusal(Fault.NoRequest);
        call.Data.Run($"UPDATE links SET status = 'LINKED', since = {call.Now} WHERE member = {call.Caller} AND app = {app} AND status = 'AWAITING'");
        return Links(call);
    }

    /// <summary>Missions of this game that its player has cleared, for the partners' rewards.</summary>
    public static object Report(Call call)
    {
        var reported = call.List("missionList").Select(mission => new
        {
            type = Call.Number(mission, "type"),
            id = Call.Number(mission, "id"),
            deadline = mission.TryGetProperty("deadline", out _) ? Call.Number(mission, "deadline") : 0,
        }).ToList();
        foreach (var mission in reported)
            call.Data.Run($"INSERT OR REPLACE INTO missions (member, app, type, id, deadline, cleared) VALUES ({call.Caller}, {ThisApp}, {mission.type}, {mission.id}, {mission.deadline}, {call.Now})");
        return new { missionList = reported };
    }

    /// <summary>How far the partners are with the missions of their own apps.</summary>
    public static object Missions(Call call)
    {
        Links(call);
        var linked = call.Data.Rows($"SELECT app, since FROM links WHERE member = {call.Caller} AND status = 'LINKED' ORDER BY app", static row =>
            (App: row.GetInt32(0), Since: row.GetInt64(1)));
        return new { achievementList = linked.Select(link => new { appId = link.App, missionList = Of(call, Find(link.App), link.Since) }).ToList() };
    }

    static List<object> Of(Call call, App app, long since)
    {
        var receipts = call.Data.Rows($"SELECT type, id, deadline, received FROM receipts WHERE member = {call.Caller} AND app = {app.Id}",
            static row => (Mission: (row.GetInt32(0), row.GetInt32(1), row.GetInt64(2)), Received: row.GetInt64(3)))
                .ToDictionary(row => row.Mission, row => row.Received);
        List<object> missions = [];
        int number = 0;
        foreach (var (type, ids) in app.Missions)
            foreach (int id in ids)
            {
                long due = since + number++ * UntilNextMission, deadline = Deadline(type, call.Now);
                missions.Add(new
                {
                    type, id, deadline,
                    cleared = due <= call.Now ? due : 0,
                    received = receipts.GetValueOrDefault((type, id, deadline)),
                });
            }
        return missions;
    }

    /// <summary>When a mission starts again: with the next day, week or month; 0 for one that never does.</summary>
    static long Deadline(int type, long now)
    {
        if (type == Special)
            return 0;
        long day = Days.Of(now);
        var date = DateTimeOffset.FromUnixTimeSeconds(day * Days.Seconds);
        long next = type switch
        {
            Daily => day + 1,
            Weekly => (Days.WeekOf(now) + 1) * 7 - 3,
            _ => new DateTimeOffset(date.Year, date.Month, 1, 0, 0, 0, TimeSpan.Zero).AddMonths(1).ToUnixTimeSeconds() / Days.Seconds,
        };
        return Days.Start(next) - 1;
    }

    /// <summary>
    /// The game pays the reward when it hears that it is noted here, so a repeated call succeeds again. A receipt that says for which day, week
    /// or month it is counts for that one, however late it comes; any other for the present one.
    /// </summary>
    public static object Receive(Call call)
    {
        Links(call);
        List<object> answer = [];
        foreach (var entry in call.List("receivedList"))
        {
            var app = Find((int)Call.Number(entry, "appId"));
            long since = call.Data.Number($"SELECT since FROM links WHERE member = {call.Caller} AND app = {app.Id} AND status = 'LINKED'");
            if (since == 0)
                throw new Refusal(Fault.NotLinked);
            List<object> missions = [];
            foreach (var mission in Call.Member(entry, "missionList", JsonValueKind.Array).EnumerateArray())
            {
                int type = (int)Call.Number(mission, "type"), id = (int)Call.Number(mission, "id");
                int number = app.Missions.SelectMany(group => group.Ids, static (group, id) => (group.Type, id)).ToList().IndexOf((type, id));
                if (number < 0)
                    throw new Refusal(Fault.UnknownMission);
                long asked = mission.TryGetProperty("deadline", out _) ? Call.Number(mission, "deadline") : 0;
                long at = type != Special && asked > 0 ? Math.Min(asked, call.Now) : call.Now;
                if (since + number * UntilNextMission > at)
                    throw new Refusal(Fault.MissionNotCleared);
                call.Data.Run($"INSERT OR IGNORE INTO receipts (member, app, type, id, deadline, received) VALUES ({call.Caller}, {app.Id}, {type}, {id}, {Deadline(type, at)}, {call.Now})");
                missions.Add(new { type, id });
            }
            answer.Add(new { appId = app.Id, missionList = missions });
        }
        return new { receivedList = answer };
    }

    public static object NameOf(Call call)
    {
        var (app, player) = Target(call);
        string? name = app == ThisApp ? call.Data.Text($"SELECT name FROM members WHERE id = {player}") : Find(app).Players.Contains(player)
            ? player : null;
        return new { name = name ?? "", exists = name != null };
    }

    public static object Rename(Call call)
    {
        call.Data.Run($"UPDATE members SET name = {call.Name("value")} WHERE id = {call.Caller}");
        return Accounts.Nothing;
    }
}
