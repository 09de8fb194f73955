using System.Text.Json;

namespace LocalServer.Services;

/// <summary>The missions that linked apps set each other's players, and what has been paid for them.</summary>
static class Missions
{
    public const int Special = 1, Daily = 11, Weekly = 12, Monthly = 13;

    /// <summary>A partner clears the first mission right after linking and one more each time this has passed.</summary>
    const long UntilNextMission = 10 * 60;

    /// <summary>How long a repeated mission's receipt is remembered after its time.</summary>
    const long ReceiptLife = 60 * Days.Seconds;

    public static void ForgetOld(Call call, string member) =>
        call.Data.Run($"DELETE FROM receipts WHERE member = {member} AND deadline BETWEEN 1 AND {call.Now - ReceiptLife}");

    /// <summary>
    /// Missions of this game that its player has cleared, for the partners' rewards. They are heard, and nothing more: the partners are made up.
    /// </summary>
    public static object Report(Call call) => new
    {
        missionList = call.List("missionList").Select(mission => new
        {
            type = Call.Number(mission, "type"),
            id = Call.Number(mission, "id"),
            deadline = mission.TryGetProperty("deadline", out _) ? Call.Number(mission, "deadline") : 0,
        }).ToList(),
    };

    /// <summary>How far the partners are with the missions of their own apps.</summary>
    public static object List(Call call)
    {
        Linkage.Links(call);
        var linked = call.Data.Rows($"SELECT app, since FROM links WHERE member = {call.Caller} AND status = 'LINKED' ORDER BY app", static row =>
            (App: row.GetInt32(0), Since: row.GetInt64(1)));
        return new
        {
            achievementList = linked.ConvertAll(link => new { appId = link.App, missionList = Of(call, Partners.Find(link.App), link.Since) }),
        };
    }

    static List<object> Of(Call call, Partners.App app, long since)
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
        Linkage.Links(call);
        List<object> answer = [];
        foreach (var entry in call.List("receivedList"))
        {
            var app = Partners.Find((int)Call.Number(entry, "appId"));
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
}
