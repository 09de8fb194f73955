/*
 * Tests the link between a company and partner games: joining, applying to a partner, and the
 * missions that pay. A company joins with its game token and a password of its own, logs in
 * through Shared for a linkage token, and applies with that token. The partner accepts after a
 * minute of the test's clock, and only then are missions listed. The tests therefore move Time.Now
 * after each application, and read the outcome through Mission.
 */
using System.Text.Json;

namespace LocalServer.Tests;

public class LinkageTests : ServerTest
{
    /// <summary>
    /// Joins twice with different passwords, as a client does that missed the first answer. The
    /// second join must replace the password, since the login uses that one.
    /// </summary>
    async Task<string> Join()
    {
        var company = await Found();
        for (int i = 0; i < 2; i++)
            await Join(company.Id, $"password {i}", company.Token); // the first answer got lost
        return (await Shared("/login", new { appId = 401, userId = company.Id, passwd = "password 1" }))["token"];
    }

    /// <summary>Numbers are known to partners, and the key to every game.</summary>
    [Fact]
    public async Task NobodyJoinsUnderTheNumberOfAnotherCompany()
    {
        Company company = await Found(), other = await Found();
        Assert.Equal(200, (await Join(company.Id, "own", company.Token)).Status);
        // Neither a request without a login nor the login of another company may set the password.
        // The last assertion shows that the owner's still works.
        foreach (string login in (string[])["", other.Token])
            Assert.Equal(40100, (await Join(company.Id, "stolen", login)).Error);
        Assert.Equal(200, (await Shared("/login", new { appId = 401, userId = company.Id, passwd = "own" })).Status);
    }

    static object Target(int appId, string userId) => new { target = new { appId, userId } };

    /// <summary>The game pays for missions by a table of its own.</summary>
    [Fact]
    public async Task PartnersAcceptAfterAMinuteAndHaveTheMissionsThatTheGameKnows()
    {
        string token = await Join();
        Dictionary<string, int> apps = new() { ["Tamsolin"] = 103, ["Quillon"] = 201, ["Harrowyn"] = 301, ["Tezko"] = 501 };
        foreach (int app in apps.Values)
            Assert.Equal(200, (await Shared("/cooperation/apply", token, Target(app, $"{app}000123"))).Status);
        Assert.Equal(0, (await Shared("/cooperation/achievement/list", token)).Data.GetProperty("achievementList").GetArrayLength());
        Time.Now += TimeSpan.FromMinutes(1);

        // Flattens the answer to one entry of app, mission and type for each mission, the shape in
        // which the table is read below.
        var offered = from list in (await Shared("/cooperation/achievement/list", token)).Data.GetProperty("achievementList").EnumerateArray()
                      from mission in list.GetProperty("missionList").EnumerateArray()
                      select (Number(list, "appId"), Number(mission, "id"), Number(mission, "type"));
        Dictionary<string, int> types = new() { ["Special"] = 1, ["Repeat_Daily"] = 11, ["Repeat_Weekly"] = 12, ["Repeat_Monthly"] = 13 };
        // Takes the rows that have a third column and belong to one of the four partners. A row
        // beginning with Tezko 14 Repeat_Daily becomes (501, 14, 11).
        var known = from line in File.ReadLines(Path.Combine(Project, "content", "tables", "linkage.txt"))
                    let row = line.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                    where row.Length > 2 && apps.ContainsKey(row[0])
                    select (apps[row[0]], int.Parse(row[1]), types[row[2]]);
        // Sorted on both sides, as the order of missions does not matter. One too many fails as
        // well as one missing, because the game could not pay for it.
        Assert.Equal(known.Order(), offered.Order());
    }

    static int Number(JsonElement from, string name) => from.GetProperty(name).GetInt32();

    /// <summary>
    /// Climbs from the folder of the built tests to the first one above that holds a content
    /// folder, so the tests run from any build folder below the project.
    /// </summary>
    static string Project
    {
        get
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            while (!Directory.Exists(Path.Combine(folder.FullName, "content")))
                folder = folder.Parent!;
            return folder.FullName;
        }
    }

    [Fact]
    public async Task ADailyMissionPaysAgainOnTheNextDayAndASpecialOneNever()
    {
        string token = await Join();
        await Shared("/cooperation/apply", token, Target(501, "501000123"));
        Time.Now += TimeSpan.FromHours(3);
        // The first round adds no time and the second a whole day. The special mission is open in
        // the first round only, the daily one in both.
        foreach (int day in (int[])[0, 1])
        {
            Time.Now += TimeSpan.FromDays(day);
            Assert.Equal((day == 0, true), (await IsOpen(1, 1), await IsOpen(11, 14)));
            // Both missions are reported on both days. On the second the special one is already
            // paid, and the request must still succeed for the sake of the other.
            var receivedList = new[] { new { appId = 501, missionList = new[] { new { type = 1, id = 1 }, new { type = 11, id = 14 } } } };
            Assert.Equal(200, (await Shared("/cooperation/reward/receive", token, new { receivedList })).Status);
            Assert.Equal((false, false), (await IsOpen(1, 1), await IsOpen(11, 14)));
        }

        async Task<bool> IsOpen(int type, int id) => (await Mission(token, type, id)).GetProperty("received").GetInt64() == 0;
    }

    /// <summary>
    /// Looks in the first partner's list, so it suits tests that have applied to a single partner.
    /// Single throws when the mission is missing or listed twice.
    /// </summary>
    async Task<JsonElement> Mission(string token, int type, int id) =>
        (await Shared("/cooperation/achievement/list", token)).Data.GetProperty("achievementList")[0].GetProperty("missionList").EnumerateArray()
            .Single(mission => (Number(mission, "type"), Number(mission, "id")) == (type, id));

    [Fact]
    public async Task AReceiptThatArrivesTheNextDayLeavesThatDaysRewardAlone()
    {
        string token = await Join();
        await Shared("/cooperation/apply", token, Target(501, "501000123"));
        Time.Now += TimeSpan.FromHours(3);
        // The deadline tells which day a receipt is for. It is read on the first day and sent on
        // the second, where it must not mark the new day's mission as received, not even when it
        // is sent twice.
        long deadline = (await Mission(token, 11, 14)).GetProperty("deadline").GetInt64();
        Time.Now += TimeSpan.FromDays(1);
        var receivedList = new[] { new { appId = 501, missionList = new[] { new { type = 11, id = 14, deadline } } } };
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Shared("/cooperation/reward/receive", token, new { receivedList })).Status);
        Assert.Equal(0, (await Mission(token, 11, 14)).GetProperty("received").GetInt64());
    }

    [Fact]
    public async Task ALinkFromAClockThatRanAheadBeginsNow()
    {
        var company = await Found();
        await Join(company.Id, "own", company.Token);
        var now = Time.Now;
        Time.Now += TimeSpan.FromDays(4 * 365);
        string token = await Enter();
        await Shared("/cooperation/apply", token, Target(501, "501000123"));
        // The application now lies four years in the future. Waiting until a minute after it would
        // keep the partner silent for all that time, so the server has to count from the present.
        // Two minutes later the mission is cleared.
        Time.Now = now;
        token = await Enter();
        Time.Now += TimeSpan.FromMinutes(2);
        Assert.NotEqual(0, (await Mission(token, 1, 1)).GetProperty("cleared").GetInt64());

        async Task<string> Enter() => (await Shared("/login", new { appId = 401, userId = company.Id, passwd = "own" }))["token"];
    }
}
