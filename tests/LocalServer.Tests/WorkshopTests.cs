/*
 * Checks the calls under /debug, by which developers keep numbered saves and look up a company's
 * backups. Ask sends each body there with the developers' key unless a test gives another. The
 * server that the base class provides refuses that key, so a test that wants to be let in calls
 * Open first, which starts the server again on the same folder with the key set.
 */
using System.Text.Json;

namespace LocalServer.Tests;

/// <summary>What the developers' pages ask of the server.</summary>
public class WorkshopTests : ServerTest
{
    const string Key = "a key for developers";

    Task<Answer> Ask(string path, object body, string key = Key) =>
        Send("POST", Server.Addresses.OAuth2Url + "/debug" + path, "ApiKey", key, JsonSerializer.Serialize(body));

    void Open()
    {
        Server.Dispose();
        Server = Host.Start(Folder, new() { Time = Time, DebugKey = Key });
    }

    [Fact]
    public async Task WithoutAKeyOfItsOwnItIsClosed()
    {
        // The empty key matters most: where no key is set, sending none must not count as a match.
        foreach (string key in (string[])["", Key, Server.Addresses.ApiKey])
            Assert.Equal(401, (await Ask("/sd/list", new { startIdx = 1 }, key)).Status);
        Open();
        Assert.Equal(401, (await Ask("/sd/list", new { startIdx = 1 }, Server.Addresses.ApiKey)).Status);
        Assert.Equal(200, (await Ask("/sd/list", new { startIdx = 1 })).Status);
    }

    [Fact]
    public async Task SavesAreKeptByNumberFifteenToAPage()
    {
        Open();
        // The numbers lie on both sides of a page's end: 1 to 15 are one page, and 16 begins the
        // next. The titles are sent with backslashes before their quotes and come back without
        // them.
        foreach (int no in (int[])[1, 15, 16])
            await Ask("/sd/upload", new { no, md5 = Md5("save " + no), savedata = "save " + no, title = "No. \\\"" + no + "\\\"" });
        Assert.Equal("1 15", await Numbers(1));
        Assert.Equal("16", await Numbers(16));
        Assert.Equal("No. \"16\"", (await Ask("/sd/list", new { startIdx = 16 })).Data[0].GetProperty("title").GetString());
        Assert.Equal("save 15", (await Ask("/sd/download", new { id = 15 }))["savedata"]);

        // An empty save clears its number, so 15 leaves the list and can no longer be downloaded.
        await Ask("/sd/upload", new { no = 15, md5 = Md5(""), savedata = "", title = "" });
        Assert.Equal("1", await Numbers(1));
        Assert.Equal(404, (await Ask("/sd/download", new { id = 15 })).Status);

        async Task<string> Numbers(int startIdx) =>
            string.Join(' ', (await Ask("/sd/list", new { startIdx })).Data.EnumerateArray().Select(slot => slot.GetProperty("id")));
    }

    [Fact]
    public async Task BackupsAreFoundByTheirTime()
    {
        Open();
        var company = await Found();
        Assert.Equal("40401", (await Ask("/bk/list", new { id = company.Id, env = "prod" }))["errCode"]); // in an answer that succeeds
        foreach (string savedata in (string[])["old", "new"])
        {
            await Post("/users/savedata/upload", company.Token, new { savedata, md5 = Md5(savedata) });
            // Backups are named by the server's clock, so a minute between the saves gives names
            // ending in 030000 and 030100. The list has the newer one first.
            Time.Now += TimeSpan.FromMinutes(1);
        }
        var found = (await Ask("/bk/list", new { id = company.Id, env = "prod" })).Data;
        Assert.Equal(["260401030100.bin", "260401030000.bin"], found.EnumerateArray().Select(backup => backup.GetProperty("Key").GetString()));
        Assert.Equal("old", (await Ask("/bk/download", new { id = company.Id, sid = "260401030000.bin", env = "prod" }))["savedata"]);
        Assert.Equal("40401", (await Ask("/bk/download", new { id = company.Id, sid = "0.bin", env = "prod" }))["errCode"]);
    }
}
