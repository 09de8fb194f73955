/*
 * Puts the server under bad input, large crowds and sudden ends, and checks that it refuses what
 * it should, keeps what it has answered and goes on serving others. Tests reach it in three ways:
 * by HTTP through Send and Post, by raw connections through Open, Ask, Read and Play, and by work
 * handed straight to Server.Data. Some start LocalServer.dll as a process of its own, because
 * limits and kills apply to whole processes. A test that needs other settings disposes of Server
 * before it starts another on the same Folder, and puts the new one in Server, which the helpers
 * read at each call.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using LocalServer.State;
using Microsoft.Data.Sqlite;

namespace LocalServer.Tests;

/// <summary>What the server makes of nonsense, crowds and sudden ends.</summary>
public class SoundnessTests : ServerTest
{
    [Theory]
    [InlineData("/users/create", "{\"name\":", 40001)]
    [InlineData("/users/create", "[1,2]", 40001)]
    [InlineData("/users/create", "{}", 40001)]
    [InlineData("/users/create", "{\"name\":5}", 40001)]
    [InlineData("/users/create", "{\"name\":\"\\ud800\"}", 40001)]
    [InlineData("/users/create", "{\"name\":\"\",\"\\ud800\":1}", 40001)]
    [InlineData("/users/create", "{\"name\":\"\",\"more\":[{\"deep\":\"\\uDFFF\"}]}", 40001)]
    [InlineData("/users/login", "{\"id\":\"1' OR '1'='1\",\"passwd\":\"\"}", 40400)]
    [InlineData("/users/nothing", "{}", 40499)]
    public async Task NonsenseIsTurnedDownAndChangesNothing(string path, string body, int error)
    {
        Assert.Equal(error, (await Send("POST", Server.Addresses.InvokeUrl + path, "ApiKey", Server.Addresses.ApiKey, body)).Error);
        // The answer alone would not show that the quotes in the login case matched nobody; the
        // operator's list would show a login that had happened.
        Assert.DoesNotContain("last login", Server.Operate("accounts"));
    }

    /// <summary>A fault of the server's own is for its operator; no request may cause one.</summary>
    [Fact]
    public async Task NoBodyOfAnyCallIsAFaultOfTheServer()
    {
        // OnFault collects what the server reports to its operator, and the DebugKey opens the
        // debug calls, so that they too get past the key check.
        Server.Dispose();
        List<Exception> faults = [];
        Server = Host.Start(Folder, new() { Time = Time, OnFault = faults.Add, DebugKey = "debug" });
        var company = await Found();
        await Join(company.Id, "linkage", company.Token);
        // The shared calls take a token of their own, which this login gives to the company that
        // has just joined with the same password.
        string member = (await Shared("/login", new { appId = 401, userId = company.Id, passwd = "linkage" }))["token"];
        // Wrong in kind, in range or in content: 1e300 is a valid JSON number that fits no integer
        // type, and the raw string keeps its escape, so a text that should hold JSON has a broken
        // name inside.
        object?[] values = [null, "", "\0", """{"\ud800ompanyLevel":1}""", -1, 1e300, long.MaxValue, true, new object?[] { null, 1, "x", Array.Empty<int>() }, new { appId = 1e300, userId = "" }];
        // All names are sent in one body with the same value, so each call finds the ones it reads
        // without a list of which call reads what.
        string[] names = ["id", "name", "passwd", "data", "uid", "items", "savedata", "md5", "tid", "token", "userId", "target", "missionList",
            "receivedList", "value", "startIdx", "no", "title", "sid"];
        foreach (string call in Endpoints.Calls)
        {
            // A call is written as a method and a path with a space between. The path's beginning
            // decides which key opens it, since a wrong key would end the request before its body
            // mattered.
            string path = call.Split(' ')[1], root = Server.Addresses.OAuth2Url, key = path.StartsWith(Endpoints.Debug) ? "debug"
                : path.StartsWith(Endpoints.Shared) ? Server.Addresses.CooperationApiKey : Server.Addresses.ApiKey;
            foreach (object? value in values)
                await Send("POST", root + path, "ApiKey", key, System.Text.Json.JsonSerializer.Serialize(names.ToDictionary(name => name, _ => value)),
                    path.StartsWith(Endpoints.Shared) ? member : company.Token);
        }
        // The answers were not looked at, as any refusal will do; only a fault reported to the
        // operator counts.
        Assert.Empty(faults);
    }

    [Fact]
    public async Task AFullDiskIsThePlayersOwnToClear()
    {
        Restart(isInGame: true);
        var company = await Found();
        string savedata = new('A', 200_000);
        Task<Answer> Upload() => Post("/users/savedata/upload", company.Token, new { savedata, md5 = Md5(savedata) });
        // SQLite does not set this limit below the pages already in use, so 1 means the present
        // size, and the next write that needs a new page fails as on a full disk.
        Server.Data.Run($"PRAGMA max_page_count = 1"); // no more than there are
        // The pattern "is var" matches anything; it only names the answer so that two of its
        // members can be compared at once. The default is never reached.
        Assert.Equal((400, 10005), await Upload() is var answer ? (answer.Status, answer.Error) : default);
        Server.Data.Run($"PRAGMA max_page_count = 100000");
        // The same upload succeeds on the same running server, so the failure has left nothing
        // locked or half done.
        Assert.Equal(200, (await Upload()).Status);
    }

    /// <summary>Requests share a commit. On a full disk those that only read go on.</summary>
    [Fact]
    public async Task WhatUndoesSeveralPiecesOfWorkFailsAlone()
    {
        for (int i = 0; i < 20; i++) // on a busy machine each may come by itself
        {
            // While this event is unset the first piece of work holds up the queue, and the next
            // two gather behind it, where they are likely to be taken into one commit.
            using var held = new ManualResetEventSlim();
            var before = Server.Data.DoAsync("", () => held.Wait(TimeSpan.FromMinutes(1)));
            var innocent = Server.Data.DoAsync("", () => Server.Data.Run($"INSERT INTO settings VALUES ({i}, 'kept')"));
            // On a conflict, OR ROLLBACK undoes the whole transaction and not just this statement.
            // If the innocent row shares the transaction, it is undone too, and must still be
            // there in the end.
            var guilty = Server.Data.DoAsync("", () => Server.Data.Run($"INSERT OR ROLLBACK INTO users (id, name, made) VALUES ('1', NULL, 0)"));
            held.Set();
            // Wait gives true only if the event was set within its minute, so this also shows that
            // the queue was really held until then.
            Assert.True(await before);
            Assert.Equal(1, await innocent);
            await Assert.ThrowsAsync<SqliteException>(() => guilty);
        }
        // One row for each of the 20 rounds: an answer of 1 to the innocent must mean that its row
        // is stored, not only that it was once inserted.
        Assert.Equal(20, Server.Data.Do(() => Server.Data.Number($"SELECT COUNT(*) FROM settings WHERE value = 'kept'")));
    }

    [Fact]
    public async Task WrongKeysAndHugeBodiesAreTurnedDown()
    {
        var company = await Found();
        // Each key or token here is good somewhere else or empty: the cooperation key on a game
        // call, no token on a player's call, a company's token on a cooperation call.
        Assert.Equal((401, 40100), await Ask("/prod/time", "GET", "ApiKey", Server.Addresses.CooperationApiKey));
        Assert.Equal((401, 40100), await Ask("/prod/users/messages/count", "POST", "Auth", ""));
        Assert.Equal((401, 40100), await Ask("/linkage/prod/cooperation/app/list", "POST", "Auth", company.Token));
        Assert.Equal((404, 40499), await Ask("/elsewhere", "GET", "", ""));

        // The limit for a save lies between these two lengths; one is accepted and the other
        // refused.
        string large = new('A', 250_000), huge = new('A', 270_000);
        Assert.Equal(200, (await Post("/users/savedata/upload", company.Token, new { savedata = large, md5 = Md5(large) })).Status);
        Assert.Equal(40016, (await Post("/users/savedata/upload", company.Token, new { savedata = huge, md5 = Md5(huge) })).Error);
        // The md5 belongs to "cut off" but the data is "cut", as when the end of an upload is
        // lost.
        Assert.Equal(40015, (await Post("/users/savedata/upload", company.Token, new { savedata = "cut", md5 = Md5("cut off") })).Error);
        // Each item takes 10 characters with its quotes and comma, about 100,000 in all. That is
        // less than the save accepted above, so this call allows less than an upload does.
        Assert.Equal(40016, (await Post("/users/messages/receive", company.Token, new { items = Enumerable.Repeat("welcome", 10_000) })).Error);
        // The etag is still that of the first save, so neither refused upload has replaced it.
        Assert.Equal(Md5(large), (await Post("/users/savedata/download", company.Token))["etag"]);

        async Task<(int, int)> Ask(string path, string method, string header, string key) =>
            await Send(method, Server.Addresses.OAuth2Url + path, header, key, null) is var answer ? (answer.Status, answer.Error) : default;
    }

    /// <summary>Only the head of a request is sent: whoever waits for the rest would keep room for it.</summary>
    [Theory]
    [InlineData("ApiKey: a guess", 30_000_000, 401)]
    [InlineData("Auth: a guess", 30_000_000, 401)]
    [InlineData("ApiKey: {0}", 30_000_000, 400)] // every game has the key, so it opens no room for much
    public async Task NoStrangersBodyIsRead(string proof, int length, int status)
    {
        // An HTTP client would go on to send the body, so the head is written by hand on a plain
        // connection.
        var address = new Uri(Server.Addresses.InvokeUrl);
        using var line = new TcpClient(address.Host, address.Port);
        string path = proof.StartsWith("Auth") ? "/prod/users/savedata/upload" : "/prod/users/create";
        // Only the third proof has a {0} for Format to fill with the real key; the others pass
        // through unchanged.
        await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(
            $"POST {path} HTTP/1.1\r\nHost: a\r\n{string.Format(proof, Server.Addresses.ApiKey)}\r\nContent-Length: {length}\r\n\r\n"));
        using var reader = new StreamReader(line.GetStream());
        // No byte of the body ever comes. A server that waited for it would not answer, and the
        // time limit would fail the test.
        Assert.StartsWith($"HTTP/1.1 {status} ", await reader.ReadLineAsync().WaitAsync(TimeSpan.FromSeconds(60)));
    }

    [Fact]
    public async Task BrowsersAreNotToldWhereAComputerKeepsItsData()
    {
        string page = await Http.GetStringAsync(Server.Addresses.PageUrl + "/games-support-en/");
        // The sentence is matched up to its closing tag, with nothing after "folder" but the full
        // stop, where a path might otherwise stand.
        Assert.Contains("in the data folder. It says what happened.</p>", page);
    }

    /// <summary>Else one computer that asks and goes, again and again, fills the memory.</summary>
    [Fact]
    public async Task WhoeverHangsUpLeavesNoWorkBehind()
    {
        using var held = new ManualResetEventSlim();
        using var line = new CancellationTokenSource();
        var before = Server.Data.DoAsync("", () => held.Wait(TimeSpan.FromMinutes(1)));
        // It waits behind the held work, so it is cancelled before its turn. It would empty the
        // whole table, which makes it easy to see whether it ran after all.
        var gone = Server.Data.DoAsync("a stranger", () => Server.Data.Run($"DELETE FROM settings"), line.Token);
        line.Cancel();
        // The event is still unset, so the task can end only by leaving the queue. If it waited
        // for its turn, the result would be a TimeoutException, which this assertion does not
        // accept.
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => gone.WaitAsync(TimeSpan.FromSeconds(30))); // while the others still wait
        held.Set();
        Assert.True(await before);
        // This is asked through the same queue, after the held work is done; rows are left, so the
        // DELETE was never carried out.
        Assert.NotEqual(0, Server.Data.Do(() => Server.Data.Number($"SELECT COUNT(*) FROM settings")));
    }

    /// <summary>Half of a request, from somebody who has the keys. Others may share his address.</summary>
    [Fact]
    public async Task SlowRequestsHoldUpNobody()
    {
        List<TcpClient> slow = [];
        // The doubled brace is a single one in an interpolated string, so each sends 1 of the 9
        // bytes it promised.
        for (int i = 0; i < 200; i++) // the server gives each up after some seconds
            slow.Add(await Open(IPAddress.Loopback, $"POST /prod/users/create HTTP/1.1\r\nHost: a\r\nApiKey: {Server.Addresses.ApiKey}\r\nContent-Length: 9\r\n\r\n{{"));
        await Found().WaitAsync(TimeSpan.FromSeconds(60));
        slow.ForEach(static line => line.Dispose());
    }

    /// <summary>Each takes one of the files that the process may open, without which it ends.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task AFullServerLetsNewcomersInAndKeepsItsPlayers(bool comeFromEverywhere)
    {
        List<TcpClient> crowd = [];
        var home = IPAddress.Parse("127.0.0.2");
        using var player = await Open(home, "");
        using var slow = await Open(home, Begun);
        for (int i = 0; i < 600; i++)
        {
            // With 200 to a block every visitor has his own address: number 450 comes from
            // 127.1.2.50. In the other case all 600 share one.
            crowd.Add(await Open(comeFromEverywhere ? new([127, 1, (byte)(i / 200), (byte)(i % 200)]) : IPAddress.Loopback, ""));
            await Ask(crowd[^1]); // also when all the others have asked for something and only rest
            // Asking at every hundredth visitor keeps this line from being the one that has rested
            // longest.
            if (i % 100 == 0)
                await Ask(player);
        }
        // An early visitor has asked once and rested since, and had to make room. The exception
        // means a line cut off; an orderly close would give 0 bytes instead.
        await Assert.ThrowsAsync<IOException>(() => Read(crowd[100]));
        await Ask(player);
        // Begun promised 2 bytes and sent 1, so this brace completes the body. Any bytes in return
        // show that the line was kept.
        await slow.GetStream().WriteAsync("}"u8.ToArray()); // whoever is in the middle of a request does not rest
        Assert.NotEqual(0, await Read(slow));
        crowd.ForEach(static line => line.Dispose());
    }

    /// <summary>They come from everywhere, and are always in the middle of something. The players are a school, and share an address.</summary>
    [Fact]
    public async Task ACrowdThatNeverEndsItsRequestsKeepsNobodyOut()
    {
        List<TcpClient> crowd = [];
        // The address comes from the size of the crowd before the newcomer is added. Calls must
        // therefore be awaited one by one, or two would get the same address.
        async Task Come() => crowd.Add(await Open(new([127, 1, (byte)(crowd.Count / 200), (byte)(crowd.Count % 200)]), Begun));
        var home = IPAddress.Parse("127.0.0.2");
        var players = await Play(50, home);
        while (crowd.Count < 600)
            await Come();
        using var newcomer = await Open(home, "");
        // One more arrives between the newcomer's connecting and his first question, when he has
        // nothing yet to set him apart from the crowd.
        await Come(); // before he has asked
        await Ask(newcomer);
        // The first player has been silent since before the crowd came, and still has his line.
        await Ask(players[0]);
        players.Concat(crowd).ToList().ForEach(static line => line.Dispose());
    }

    /// <summary>Else the server has no time for anybody: over HTTPS, whoever is let in is much work.</summary>
    [Fact]
    public async Task ACrowdThatComesBackAtOnceIsTurnedAway()
    {
        var players = await Play(60, IPAddress.Loopback);
        // ToList makes the 700 clients once. Without it each later pass over the crowd would
        // create new ones, with no connection.
        var crowd = Enumerable.Range(0, 700).Select(static _ => new TcpClient(new IPEndPoint(IPAddress.Parse("127.0.0.2"), 0))).ToList();
        foreach (var line in crowd) // some are sent away before they know that they have come
            await Record.ExceptionAsync(() => line.ConnectAsync(IPAddress.Loopback, new Uri(Server.Addresses.InvokeUrl).Port));
        // The newcomer shares the players' address and not the crowd's, so he must be let in
        // however busy the other address is.
        using var newcomer = await Open(IPAddress.Loopback, "");
        await Ask(newcomer);
        // Of the first 400 at least one must have been sent away, but no more than 100: the server
        // limits the crowd without closing to an address altogether.
        Assert.InRange(crowd.Take(400).Count(HadToGo), 1, 100);
        Assert.DoesNotContain(players, HadToGo);
        players.Concat(crowd).ToList().ForEach(static line => line.Dispose());

        // A line is readable when bytes have come or when it has been closed. The crowd has asked
        // nothing and the players' answers were read, so here it means closed.
        static bool HadToGo(TcpClient line) => line.Client.Poll(0, SelectMode.SelectRead);
    }

    /// <summary>
    /// The head promises 2 bytes and one brace follows, so the request stays unfinished until
    /// somebody sends the other.
    /// </summary>
    const string Begun = "POST /prod/users/create HTTP/1.1\r\nHost: a\r\nContent-Length: 2\r\n\r\n{";

    /// <summary>
    /// No key is sent, since any answer will do, even a refusal: 0 bytes would mean that the server
    /// had closed the line. Each answer is read before the next question, so lines can be asked
    /// again.
    /// </summary>
    static async Task Ask(TcpClient line)
    {
        await line.GetStream().WriteAsync("GET /prod/time HTTP/1.1\r\nHost: a\r\n\r\n"u8.ToArray());
        Assert.NotEqual(0, await Read(line));
    }

    /// <summary>
    /// Each player is answered before the next one comes, so all of them are known to have been let
    /// in. The caller disposes of them.
    /// </summary>
    async Task<List<TcpClient>> Play(int count, IPAddress from)
    {
        List<TcpClient> players = [];
        while (players.Count < count)
        {
            players.Add(await Open(from, ""));
            await Ask(players[^1]);
        }
        return players;
    }

    /// <summary>
    /// Gives 0 when the server has closed the line in order, throws an IOException when it was cut
    /// off, and a TimeoutException after a minute of silence.
    /// </summary>
    static Task<int> Read(TcpClient line) => line.GetStream().ReadAsync(new byte[1000]).AsTask().WaitAsync(TimeSpan.FromSeconds(60));

    /// <summary>
    /// Binding to an address before connecting decides which sender the server sees; port 0 lets
    /// the system choose a free one. With an empty text the line is open but has asked nothing.
    /// </summary>
    async Task<TcpClient> Open(IPAddress from, string sent)
    {
        var line = new TcpClient(new IPEndPoint(from, 0));
        await line.ConnectAsync(IPAddress.Loopback, new Uri(Server.Addresses.InvokeUrl).Port);
        await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(sent));
        return line;
    }

    [Fact]
    public async Task NobodyFillsTheDiskWithNewCompanies()
    {
        Server.Dispose();
        List<Exception> faults = [];
        Server = Host.Start(Folder, new() { Time = Time, WritesLetters = false, OnFault = faults.Add });
        int founded = 0, error = 0;
        // The loop ends at the first refusal, which is not counted, or at 1000, where the range
        // below fails because there was no limit.
        while (founded < 1000 && (error = (await Post("/users/create", new { name = "" })).Error) == 0)
            founded++;
        Assert.InRange(founded, 200, 900); // a school may share an address
        Assert.Equal(40014, error);
        Assert.StartsWith("127.0.0.1 has begun", Assert.Single(faults).Message);
        // Signing in with a new name is a second way to found a company, and has to count against
        // the same limit.
        var page = new Uri($"{Server.Addresses.OAuth2Url}/oauth2/authorize?identity_provider=Google&client_id={Server.Addresses.OAuth2ClientId}&redirect_uri=brindlemoor://oauth2");
        Task<HttpResponseMessage> SignIn() => Http.PostAsync(page, new FormUrlEncodedContent([new("name", "Anna"), new("new", "yes")]));
        Assert.Contains("Please come back tomorrow", await (await SignIn()).Content.ReadAsStringAsync());
        // From another address a company can still be founded at once, so the limit belongs to the
        // sender and not to the whole server.
        Http = From(IPAddress.Parse("127.0.0.2"));
        await Found();
        // Back at the address that was refused, only the day added to the clock can make the
        // difference.
        Http = From(IPAddress.Loopback);
        Time.Now += TimeSpan.FromDays(1);
        await Found();
        Assert.Equal(HttpStatusCode.OK, (await SignIn()).StatusCode);
    }

    [Fact]
    public void NobodyWaitsForACrowdThatNeverStops()
    {
        const int first = FairQueue<string>.First;
        var queue = new FairQueue<string>();
        void Ask(string sender, int times)
        {
            for (int i = 0; i < times; i++)
                queue.Add(sender, sender);
        }
        // The list is filled at once, which matters where the result is thrown away: a lazy
        // sequence would take nothing from the queue. An empty queue gives "", which no expected
        // list contains.
        List<string> Next(int count) => [.. Enumerable.Range(0, count).Select(_ => queue.TryTake(out string? next) ? next : "")];
        foreach (string stranger in (string[])["a", "b", "c"])
            Ask(stranger, 3 * first);
        // The strangers queued 9 × First pieces and 5 × First are taken, so 4 × First still wait
        // when the player comes.
        Next(5 * first);
        // One more than the number that goes ahead of the crowd, so that a last piece is left to
        // wait by turns.
        Ask("a player", first + 1);
        Assert.Equal(Enumerable.Repeat("a player", first), Next(first));
        Ask("another", first);
        Assert.Equal(Enumerable.Repeat("another", first), Next(first));
        // At most four senders are left, the three strangers and the player, so a round takes no
        // more than 4 and his turn must come within 7.
        Assert.Contains("a player", Next(7)); // from then on by turns
    }

    [Fact]
    public async Task OtherComputersAreServedOnlyOverHttps()
    {
        Assert.Throws<ArgumentException>(() => Host.Start(Folder, door: new(IPAddress.Any, 0)));
        using var key = RSA.Create(2048);
        using var certificate = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        // This address is from a range reserved for documentation, so it should not be one of this
        // computer's own. The message has to begin with it, to say what could not be used.
        var elsewhere = IPAddress.Parse("198.51.100.7");
        Assert.StartsWith($"{elsewhere} ", Assert.Throws<ArgumentException>(() => Host.Start(Folder, door: new(elsewhere, 0, certificate))).Message);
        using var server = Host.Start(Folder, door: new(IPAddress.Any, 0, certificate));
        Assert.StartsWith("https://localhost:", server.Addresses.InvokeUrl);
        // Nobody vouches for a certificate that signed itself, so the client accepts exactly this
        // one by its thumbprint.
        using var client = new HttpClient(
            new HttpClientHandler { ServerCertificateCustomValidationCallback = (_, sent, _, _) => sent!.Thumbprint == certificate.Thumbprint });
        // A refusal for want of a key is enough: the request came through HTTPS to the server's
        // own check.
        Assert.Equal(HttpStatusCode.Unauthorized, (await client.GetAsync(server.Addresses.InvokeUrl + "/time")).StatusCode);
    }

    /// <summary>The program itself, killed without a warning between two answers.</summary>
    [Fact]
    public async Task AKilledProgramHasKeptAllThatItAnswered()
    {
        List<string> made = [];
        for (int start = 0; start < 2; start++)
        {
            string[] command = [Path.Combine(AppContext.BaseDirectory, "LocalServer.dll"), "--data", Path.Combine(Folder, "own"), "--port", "0"];
            var program = new ProcessStartInfo("dotnet", command) { RedirectStandardOutput = true, RedirectStandardInput = true };
            using var running = Process.Start(program)!;
            try
            {
                string settings = "";
                await running.StandardOutput.ReadLineAsync();
                // The settings are JSON over several lines. Only the outermost closing brace
                // stands at the start of a line, so this does not stop at an inner one.
                while (!settings.EndsWith("\n}"))
                    settings += "\n" + await running.StandardOutput.ReadLineAsync();
                var server = System.Text.Json.JsonElement.Parse(settings).GetProperty("server");
                string url = server.GetProperty("invokeUrl").ToString(), key = server.GetProperty("apiKey").ToString();
                // On the first start the list is empty. On the second, 40008 shows that the
                // company is known, since an unknown id gets 40400 even with an empty password.
                foreach (string id in made)
                    Assert.Equal(40008, (await Send("POST", url + "/users/login", "ApiKey", key, $$"""{"id":"{{id}}","passwd":""}""")).Error);
                // An id is noted only after its answer has come, and the kill follows the last one
                // directly, so whatever is in the list was promised.
                for (int i = 0; i < 20; i++)
                    made.Add((await Send("POST", url + "/users/create", "ApiKey", key, """{"name":""}"""))["id"]);
            }
            finally
            {
                running.Kill();
            }
        }
    }

    /// <summary>The program itself, where it may open few files and nobody hears what it says: without any file left it would end.</summary>
    [Fact]
    public async Task NoCrowdEndsAServerThatWasForgotten()
    {
        if (OperatingSystem.IsWindows())
            return; // which has no such limits
        // The program's output will be closed, so it cannot tell which port it chose. The system
        // names a free one here, and the listener gives it up before the program starts.
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        var place = (IPEndPoint)free.LocalEndpoint;
        free.Stop();
        string dll = Path.Combine(AppContext.BaseDirectory, "LocalServer.dll"), own = Path.Combine(Folder, "own");
        // The limit is inherited by what bash starts, and exec puts dotnet in bash's place, so
        // that Kill reaches the program itself. The last three signs close its input, output and
        // error streams.
        using var running = Process.Start("bash", ["-c", $"ulimit -n 900; exec dotnet '{dll}' --data '{own}' --port {place.Port} <&- >&- 2>&-"])!;
        try
        {
            await UntilItAnswers();
            var crowd = await Task.WhenAll(Enumerable.Range(0, 2000).Select(async _ =>
            {
                var line = new TcpClient();
                await Record.ExceptionAsync(() => line.ConnectAsync(place));
                return line;
            }));
            await UntilItAnswers(); // some of the crowd are still on their way, and a question can get lost among them
            // UntilItAnswers also returns when the program has ended, so only this line tells the
            // two apart.
            Assert.False(running.HasExited);
            Array.ForEach(crowd, static line => line.Dispose());
        }
        finally
        {
            running.Kill();
            await running.WaitForExitAsync();
        }

        async Task UntilItAnswers()
        {
            while (await Record.ExceptionAsync(() => Http.GetStringAsync($"http://{place}/store")) != null && !running.HasExited)
                await Task.Delay(100);
        }
    }

    /// <summary>The program itself, where no file may become as large as its memory is already.</summary>
    [Fact]
    public async Task WithoutRoomToCompactItsMemoryTheServerStartsAndMakesUpForItLater()
    {
        if (OperatingSystem.IsWindows())
            return; // which has no such limit
        // Latin-1 turns every byte into one character, so plain text can be searched for in a
        // binary file.
        string Memory() => File.ReadAllText(Path.Combine(Folder, Host.FileName), Encoding.Latin1);
        // Otherwise SQLite might overwrite deleted content with zeros, and there would be no old
        // text to find.
        Server.Data.Run($"PRAGMA secure_delete = OFF"); // as it once was
        Server.Data.Run($"INSERT INTO slots VALUES (1, 0, '', '', {"deleted long ago" + new string('x', 100_000)})");
        // The limit below is 2000 blocks of 1024 bytes, 2,048,000 in all. This row alone makes the
        // file larger than that, so it cannot be written anew as a whole.
        Server.Data.Run($"INSERT INTO slots VALUES (2, 0, '', '', {new string('x', 3_000_000)})");
        Server.Data.Run($"DELETE FROM slots WHERE number = 1");
        // Without this mark the next start takes the file for one that has yet to be compacted.
        Server.Data.Run($"DELETE FROM settings WHERE name = 'compacted'");
        Server.Dispose();

        // Writing past the limit normally kills a process with the signal XFSZ. Ignoring it, which
        // exec passes on, makes the write fail with an error that the program can handle.
        string program = $"trap '' XFSZ; ulimit -f 2000; exec dotnet '{Path.Combine(AppContext.BaseDirectory, "LocalServer.dll")}' --data '{Folder}' --port 0";
        using var running = Process.Start(new ProcessStartInfo("bash", ["-c", program])
        {
            RedirectStandardOutput = true, RedirectStandardInput = true, Environment = { ["DOTNET_EnableWriteXorExecute"] = "0" }, // needs a huge file
        })!;
        try
        {
            Assert.StartsWith("Put this into", await running.StandardOutput.ReadLineAsync());
            using var data = Host.OpenUsed(Folder);
            Assert.Equal("Players may come in.", Operator.Do(data, new(), ["maintenance", "off"]));
        }
        finally
        {
            running.Kill();
            await running.WaitForExitAsync();
        }
        // The deleted text is still in the file, so the compacting did fail and the start went on
        // without it.
        Assert.Contains("deleted long ago", Memory());
        Server = Start();
        // Disposing first lets the server finish with the file before it is read.
        Server.Dispose();
        Assert.DoesNotContain("deleted long ago", Memory());
    }

    /// <summary>SERVER_LOAD_SECONDS makes it longer, for people who want to know.</summary>
    [Fact]
    public async Task TwoHundredCompaniesAtOnceLoseNothing()
    {
        var length = TimeSpan.FromSeconds(
            double.TryParse(Environment.GetEnvironmentVariable("SERVER_LOAD_SECONDS"), out double seconds) ? seconds : 1);
        var times = new ConcurrentBag<double>();
        var companies = await Task.WhenAll(Enumerable.Range(0, 200).Select(number => Found($"Company {number}")));
        var clock = Stopwatch.StartNew();
        await Task.WhenAll(companies.Select(async (company, number) =>
        {
            // Each company does two rounds however slow the machine is, and then goes on until the
            // time is up.
            for (int written = 1; written < 3 || clock.Elapsed < length; written++)
            {
                // The number and the round are part of the save, so another company's data or an
                // older save would not pass for this one.
                string savedata = $"{number}:{written}:{new string('x', 50_000)}";
                long asked = Stopwatch.GetTimestamp();
                Assert.Equal(200, (await Post("/users/savedata/upload", company.Token, new { savedata, md5 = Md5(savedata) })).Status);
                Assert.Equal(savedata, (await Post("/users/savedata/download", company.Token))["savedata"]);
                // The time covers an upload and a download, so half of it stands for one request;
                // the count is doubled again below.
                times.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds / 2);
            }
        }));
        var sorted = times.Order().ToList();
        Console.WriteLine(
            $"{sorted.Count * 2 / clock.Elapsed.TotalSeconds:0} requests/s, median {sorted[sorted.Count / 2]:0} ms, slowest {sorted[^1]:0} ms");
    }
}
