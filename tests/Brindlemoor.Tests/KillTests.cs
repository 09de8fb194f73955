using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;
using Q8206.Cooperation;
using Q8206.OfficeTop;
using Q8206.Shop;

/// <summary>
/// Kills the real game while it hires, builds, teaches or is being paid. After each kill the money must still match everything that was bought with
/// it. The environment variable KILLS sets how often; by default only a few times.
/// </summary>
public sealed class KillTests : IDisposable
{
    static readonly int Kills = int.TryParse(Environment.GetEnvironmentVariable("KILLS"), out int kills) ? kills : 2;

    readonly string _folder = Directory.CreateTempSubdirectory("kill-tests").FullName;
    readonly Random _random = new();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    const string Office = """
        start
        scene OfficeTop

        """;

    T Read<T>(Func<T> look) => Play.Read(_folder, look);

    void Change(Action change) => Read(() =>
    {
        DataStore.Together(change);
        return true;
    });

    async Task Do(string script, params string[] options)
    {
        string path = Path.Combine(_folder, "script.txt");
        File.WriteAllText(path, script);
        var play = await Play.Script(path, _folder, ["--data", _folder, .. options]);
        Assert.True(play.ExitCode == 0, play.Errors);
    }

    /// <summary>Creates a company with all stages cleared, and some money.</summary>
    async Task Found()
    {
        await Do("found");
        Change(static () =>
        {
            DataStore.Scenario.SetTutorial(TutorialState.End);
            DataStore.Dispatch.DeleteFile();
            DataStore.User.SetMoney(Funds);
            DataStore.User.SetBlackMoney(Seals, PaymentType.Free);
            DataStore.User.SetOpenList(Enum.GetValues<OpenContent>().Select(static content => (int)content));
            DataStore.World.SetWorldProgressList(BakedBoards.Home.SugorokuWorldMaster.Keys.Select(static stage =>
                new UserWorldProgressData(stage.WorldId, stage.StageId) { ClearCount = 1, IsFirstPlay = true, IsGetReward = true }));
        });
    }

    const long Funds = 500_000, Seals = 3_000;

    /// <summary>
    /// Creates a company, and starts and kills the game again and again, each time soon after it has stored something. When a company has nothing
    /// left to do, a new one is created.
    /// </summary>
    /// <param name="life">How to get to the right screen, and what to do there.</param>
    async Task KillAgainAndAgain(Func<Task> found, Func<(string Way, string Acts)> life, Action? also = null)
    {
        (long, long) before = default;
        bool isDone = true;
        for (int kills = 0, lives = 0; kills < Kills; kills += isDone ? 0 : 1)
        {
            Assert.True(++lives <= 10 * Kills, "Most lives end by themselves");
            if (isDone)
            {
                Directory.Delete(_folder, recursive: true);
                Directory.CreateDirectory(_folder);
                await found();
                before = Read(Worth);
            }
            var (way, acts) = life();
            isDone = !await Live(way, acts);
            Assert.Equal(before, Read(Worth));
            also?.Invoke();
        }
    }

    /// <summary>False when the game has ended before it could be killed.</summary>
    async Task<bool> Live(string way, string acts)
    {
        string path = Path.Combine(_folder, "life.txt");
        File.WriteAllText(path, $"{way}save UserFile.json 006_Money\n{acts}");
        using var game = Play.Begin(path, _folder, "--from", "0", "--data", _folder, "--language", "English");
        var errors = game.StandardError.ReadToEndAsync();
        if (await game.StandardOutput.ReadLineAsync() is null)
            Assert.Fail(await errors);
        for (int commits = _random.Next(1, 4); commits > 0 && !game.HasExited; commits--)
            for (var last = LastCommit; last == LastCommit && !game.HasExited;)
                await Task.Delay(1);
        await Task.Delay(_random.Next(2) == 0 ? _random.Next(10) : _random.Next(200));
        bool isAlive = !game.HasExited;
        game.Kill();
        await game.WaitForExitAsync();
        return isAlive;
    }

    DateTime LastCommit => Directory.GetFiles(_folder, "commit.*").Max(File.GetLastWriteTimeUtc);

    /// <summary>All funds and seals that the company has ever had, including those that it has spent.</summary>
    (long Funds, long Seals) Worth()
    {
        var tables = BakedBoards.Home;
        var staff = DataStore.Character.GetCharacterList();
        long funds = DataStore.User.GetMoney(), seals = DataStore.User.GetBlackMoney();
        foreach (var employee in staff.Where(static employee => employee.Id != 1))
            if (Scouting.PriceOf(tables.CharacterProfileMaster[employee.Id]) is { IsSeals: true } price)
                seals += price.Amount;
            else
                funds += Scouting.PriceOf(tables.CharacterProfileMaster[employee.Id]).Amount;
        funds += staff.Sum(static employee => Define.GetCharacterTotalMoney(employee.Level));
        var levels = DataStore.Office.GetOfficeDataList().ToDictionary(static room => room.Id, static room => room.Level);
        foreach (var floor in DataStore.Office.GetFloorDataList())
        {
            int level = levels.GetValueOrDefault(floor.Id) + (floor.FloorState is FloorState.Progress ? 1 : 0);
            // Every company has the first level of the first room from the beginning.
            funds += tables.OfficeMaster[floor.Id].FloorList.Take(level).Skip(floor.Id == Rooms.GeneralAffairs ? 1 : 0).Sum(static step => step.Cost);
        }
        funds -= DataStore.User.GetPurchases().Count * PurchaseData.Of(ShopItemType.CompletePack).Funds;
        funds -= PaidMissions(CooperationMissionReward.Money);
        seals -= PaidMissions(CooperationMissionReward.BlackMoney);
        // Every employee has to be in the history exactly once.
        Assert.Equal(staff.Select(static employee => employee.Id).Order(), DataStore.User.GetHistoryList()
            .Where(static line => line.HistoryType is HistoryType.JoinCompany).Select(static line => line.Value).Order());
        return (funds, seals);
    }

    /// <summary>All missions that the server regards as paid. If the game still has to pay one of them, that is noted in its save.</summary>
    List<string> Receipts()
    {
        using var server = new SqliteConnection($"Data Source={Path.Combine(_folder, "server", "server.db")};Pooling=False");
        server.Open();
        using var command = server.CreateCommand();
        command.CommandText = "SELECT app, type, id, deadline FROM receipts";
        using var rows = command.ExecuteReader();
        List<string> missions = [];
        while (rows.Read())
            missions.Add($"{new MissionKey(rows.GetInt32(0), (CooperationMissionType)rows.GetInt32(1), rows.GetInt32(2), rows.GetInt64(3))}");
        return missions;
    }

    long PaidMissions(CooperationMissionReward reward)
    {
        DataStore.Cooperation.RegisterCooperationMissionMaster();
        DataStore.Resource.StartLoadAll();
        var missions = DataStore.Cooperation.GetCooperationMissionMaster().FindAll(mission => mission.RewardItem == reward)
            .ToDictionary(static mission => new MissionKey((int)mission.Appli, mission.MissionType, mission.MissionId).ToString(),
                static mission => (long)mission.RewardAmount);
        return Receipts().Except(DataStore.User.GetBookings().Select(static open => open.Id))
            .Sum(paid => missions.GetValueOrDefault(string.Join('/', paid.Split('/').Take(3))));
    }

    [Theory]
    [InlineData("tap shop\nscene Shop", "Yes Close Hire2 Hire3 Hire4 Hire5 Hire6 Hire7 Hire8 Hire9 Hire10 Hire11 Hire12")]
    [InlineData("", "Build Room1 Room2 Room3 Room4 Room5 Room6 Room7 Room8 Room9")]
    [InlineData("tap staff\nwait 1", "LevelUp")]
    public Task What_a_killed_game_has_bought_it_has_paid_for_once(string way, string targets) =>
        KillAgainAndAgain(Found, () => ($"{Office}{way}\n", $"until Nowhere 1000 {targets}"));

    /// <summary>Every mission of a linked game is paid once, and the repeated ones once on each day.</summary>
    [Fact]
    public async Task A_killed_game_is_paid_once_for_each_mission()
    {
        const string links = Office + "tap settings\nwait 0.5\ntap apps\nscene CooperationLinkage\n";
        // Scrolls to the last of the missions that are done once, or opens the list of the daily ones.
        const string missions = links + "tap TamsolinEN1\nscene CooperationMission\nwait 1\n",
            once = missions + "drag 320,900 320,100 0.1\nwait 1\n", recurring = missions + "tap TabRepeat\nwait 1\n";
        string take = $"until Nowhere 30 {string.Join(' ', Enumerable.Range(1, 20).Select(static mission => $"Receive{mission}"))} Close";
        int day = 0;
        await KillAgainAndAgain(async () =>
        {
            day = 0;
            await Found();
            await Do(links + """
                wait 1
                tap TamsolinEN2
                tap Id1
                type 102
                type 000
                type 123
                tap Send
                see "Your request is on its way"
                """);
        }, () =>
        {
            File.WriteAllText(Path.Combine(_folder, "drive-time"), $"{++day * 86400}");
            return (day % 3 == 0 ? recurring : once, take);
        });
        var before = Read(Worth);
        await Assert.ThrowsAnyAsync<Exception>(() => Do(once + take)); // there is no scene called Nowhere, so this waits until the time is over
        Assert.Equal(before, Read(Worth));
        Assert.Superset(new HashSet<string>(["102/1/8", "102/1/9", "102/1/10"]), Receipts().ToHashSet());
    }

    /// <summary>Buys one pack of seals after the other until the game is killed.</summary>
    [Fact]
    public async Task A_purchase_in_a_killed_game_is_paid_once_and_arrives_once()
    {
        const string shop = Office + "tap ShopBlackCoin\nscene Shop\n";
        await Found();
        for (int kills = 0; kills < Kills; kills++)
            await Live(shop, "until Nowhere 1000 StoreBuy Close BC120");
        await Do(shop + "wait 1\n");
        var preferences = JsonNode.Parse(File.ReadAllText(Path.Combine(_folder, "preferences.json")))!;
        int sold = JsonNode.Parse((string)preferences["PracticeStore"]!)!["Sold"]!.AsArray().Count;
        Assert.NotEqual(0, sold);
        Assert.Equal(sold * PurchaseData.Of(ShopItemType.BC120).Seals, Read(static () => DataStore.User.GetBlackMoney(PaymentType.Paid)));
    }

    /// <summary>A purchase arrives while the first colleague is hired and trained.</summary>
    [Fact]
    public Task A_killed_game_loses_no_purchase_that_arrives_during_a_lesson()
    {
        const string learn = "follow\nscene OfficeTop\n", hire = """
            follow
            tap Yes
            see "has joined"
            tap Close
            tap Back
            scene OfficeTop

            """;
        return KillAgainAndAgain(async () =>
        {
            await Found();
            await Do(Office + """
                tap shop
                scene Shop
                service store Deferred
                tap TabPack
                tap CompletePack
                wait 0.5
                tap StoreBuy
                see "Payment pending"
                """);
            Change(static () =>
            {
                DataStore.Scenario.SetTutorial(TutorialState.Phase6);
                DataStore.User.SetMoney(800);
            });
        },
        () => (Office, Read(DataStore.Scenario.GetTutorial) < TutorialState.Phase8 ? hire + learn : learn),
        () => Assert.True(Read(DataStore.Scenario.GetTutorial) < TutorialState.Phase8 || Read(DataStore.User.GetPurchases).Count == 1));
    }
}
