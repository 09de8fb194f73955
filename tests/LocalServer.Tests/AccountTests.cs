/*
 * Tests what the server remembers of companies: logins, passwords, backups, mail, transfers and
 * deletion. Requests go through Post and Shared, the operator's commands through Server.Operate,
 * and time passes only when a test moves Time.Now. Many tests stop the server, read or change
 * server.db in the folder and start it again, so the order matters: the file is complete and free
 * only after Dispose. A start with isInGame takes up companies that the database does not know and
 * replaces a damaged file, while a plain start refuses both.
 */
using LocalServer.Services;
using LocalServer.State;
using Microsoft.Data.Sqlite;

namespace LocalServer.Tests;

public class AccountTests : ServerTest
{
    [Fact]
    public async Task AccountMailAndBackupOutliveARestart()
    {
        // In a raw string the backslashes are characters of their own. The operator's list further
        // down shows the name with the escapes resolved, one backslash and plain quotes.
        var company = await Found("""Say \"hi\" \\ bye""");
        // The command also takes an id in groups of three, so that 123456789 may be written
        // 123.456.789.
        Server.Operate("mail", string.Join(".", company.Id.Chunk(3).Select(part => new string(part))), "Hello", "Soup is ready", "seals=50");
        await Post("/users/savedata/upload", company.Token, new { savedata = "AAAA", md5 = "098890dde069e9abad63f19a0d9e1f32" });

        Restart();

        Assert.Equal("1", (await Post("/users/messages/count", company.Token))["count"]); // the old login still counts
        Assert.Equal("AAAA", (await Post("/users/savedata/download", company.Token))["savedata"]);
        Assert.NotEqual(company.Token, await Login(company.Id, company.Password));
        // A new login does not end the one before it.
        Assert.Equal("1", (await Post("/users/messages/count", company.Token))["count"]);
        Assert.Contains("""Say "hi" \ bye""", Server.Operate("accounts"));
        Server.Dispose(); // only now is everything in one file, and free to be read on every system
        Assert.DoesNotContain(company.Password, File.ReadAllText(Path.Combine(Folder, "server.db"), System.Text.Encoding.Latin1));
    }

    /// <summary>What a company meets is drawn by its number.</summary>
    [Fact]
    public async Task SeededNumbersAreTheSameInEveryRun()
    {
        Server.Dispose();
        Server = Host.Start(Folder, new() { Seed = 1 });
        // The array is filled from left to right, one company after the other, so each number
        // belongs to a fixed place in the sequence of the seed.
        Assert.Equal(["323801725", "793984508"], new[] { (await Found()).Id, (await Found()).Id });
    }

    /// <summary>A client can log in thousands of times, and each login looks through those before it.</summary>
    [Fact]
    public async Task OnlyTheNewestLoginsOfACompanyAreRemembered()
    {
        Company company = await Found(), other = await Found();
        await Join(company.Id, "linkage", company.Token);
        // Sets the logins made so far apart from those in the loop. Which login is the newest is
        // told by its time, so each one needs a second of its own.
        Time.Now += TimeSpan.FromSeconds(1);
        List<(string Game, string Linkage)> tokens = [];
        for (int i = 0; i < Accounts.KeptLogins + 2; i++)
        {
            tokens.Add((await Login(company.Id, company.Password), (await Shared("/login", new { appId = 401, userId = company.Id, passwd = "linkage" }))["token"]));
            Time.Now += TimeSpan.FromSeconds(1);
        }
        for (int i = 0; i < tokens.Count; i++)
        {
            // Two more than are kept were made, so those at 0 and 1 are forgotten and the rest
            // still work. Game and linkage logins are counted apart, otherwise twice as many would
            // be missing.
            int status = i < 2 ? 401 : 200;
            Assert.Equal(status, (await Post("/users/messages/count", tokens[i].Game)).Status);
            Assert.Equal(status, (await Shared("/cooperation/app/list", tokens[i].Linkage)).Status);
        }
        // This login is older than all of those above, but it belongs to another company and the
        // limit is for each company by itself.
        Assert.Equal(200, (await Post("/users/messages/count", other.Token)).Status);
    }

    /// <summary>
    /// The day changes at three in the morning at UTC+9. A login on the 2nd at 2:00 still belongs
    /// to the 1st and leaves the count at 1, and one at 3:00 raises it to 2. Days without a login
    /// are not made up for: the count goes from 2 to 3 on the 6th at 2:00, which is still Sunday
    /// the 5th. The reward flag is set at the first login and again when Monday begins.
    /// </summary>
    [Fact]
    public async Task OnlyTheFirstLoginOfADayCounts()
    {
        var made = await Post("/users/create", new { name = "" });
        async Task<(string, string)> LoginAt(int day, int hour)
        {
            Time.Now = new(2026, 4, day, hour, 0, 0, TimeSpan.FromHours(9));
            var answer = await Post("/users/login", new { id = made["id"], passwd = made["passwd"] });
            return (answer["lcnt"], answer["rw"]);
        }
        Assert.Equal(("1", "True"), await LoginAt(1, 12));
        Assert.Equal(("1", "False"), await LoginAt(2, 2)); // days begin at three
        Assert.Equal(("2", "False"), await LoginAt(2, 3));
        Assert.Equal(("2", "False"), await LoginAt(2, 23));
        Assert.Equal(("3", "False"), await LoginAt(6, 2));
        Assert.Equal(("4", "True"), await LoginAt(6, 3)); // a Monday
    }

    /// <summary>
    /// A plain server does not know the number and answers 40400. In the game the same login founds
    /// the company again, and the password that came with it is the valid one from then on, so
    /// another gets 40008. A name that is not a company number, such as x, is still refused. The
    /// linkage login is taken up in the same way.
    /// </summary>
    [Fact]
    public async Task ALostMemoryTakesTheCompanyUpAgain()
    {
        Assert.Equal(40400, (await Post("/users/login", new { id = "123456789", passwd = "secret" })).Error);
        Restart(isInGame: true);
        string token = await Login("123456789", "secret");
        Assert.Equal("0", (await Post("/users/messages/count", token))["count"]);
        Assert.Equal(40008, (await Post("/users/login", new { id = "123456789", passwd = "another" })).Error);
        Assert.Equal(40400, (await Post("/users/login", new { id = "x", passwd = "secret" })).Error);
        Assert.Equal(200, (await Shared("/login", new { appId = 401, userId = "123456789", passwd = "linkage" })).Status);
    }

    [Fact]
    public async Task ADamagedMemoryIsPutAsideWhereItCanBeReplaced()
    {
        Server.Dispose();
        string memory = Path.Combine(Folder, "server.db");
        File.WriteAllText(memory, string.Concat(Enumerable.Repeat("no database ", 1000)));
        // A plain start must fail and leave the file where it is, since the start in the game
        // expects to find it there and to move it aside with its content.
        Assert.ThrowsAny<Exception>(() => Start());
        Server = Start(isInGame: true);
        await Login("123456789", "secret");
        Assert.StartsWith("no database", File.ReadAllText(memory + ".damaged"));
    }

    /// <summary>One from before its steps were counted, and one that knows more of them.</summary>
    [Fact]
    public async Task AnOlderMemoryIsBroughtUpToDateAndANewerOneLeftAlone()
    {
        // Builds a database from the first schema step alone, without a version number. Each row
        // put in is one that a later step has to change or keep, and the assertions below follow
        // them one by one.
        Server.Dispose();
        string memory = Path.Combine(Folder, "server.db");
        File.Delete(memory);
        // One identity has no company and must go, the other is spelled in full-width letters and
        // must become ANNA. The recursive query writes 50 logins, made at 1 to 50.
        Write($"{Schema.Steps[0]}; INSERT INTO users (id, name, made) VALUES ('123456789', 'Old', 1); INSERT INTO identities (provider, name, user) VALUES ('Google', 'Sumi', NULL), ('Google', 'ａｎｎａ', '123456789');"
            + $"INSERT INTO passwords (user, digest) VALUES ('123456789', '00:2B137BC86169BC1CC79C743F8B6E30D12059AE3ACA0F4B7BB47EC71F476D0B50');"
            + $"INSERT INTO passwords (user, digest, transfer) VALUES ('123456789', '00:1F379E04D295F0456370B5ACCB6B4D5C81A280761B1092822010C22697CA8380', 'SOUPCODE');"
            + $"INSERT INTO members (id, name, digest) VALUES ('123456789', '', '00:2B137BC86169BC1CC79C743F8B6E30D12059AE3ACA0F4B7BB47EC71F476D0B50');"
            + "INSERT INTO transfers (code, user, made, state) VALUES ('SOUPCODE', '123456789', 1, 'taken');"
            + "WITH RECURSIVE login (made) AS (SELECT 1 UNION ALL SELECT made + 1 FROM login WHERE made < 50) INSERT INTO tokens SELECT 'login ' || made, '123456789', 1, made FROM login;"
            + "INSERT INTO mail (user, granted, expires, in_bulk, items, texts) VALUES ('123456789', 1, 9000000000, 1, '[]', '{}')");
        using (var earlier = new SqliteConnection($"Data Source={memory};Pooling=False")) // a server that still runs, and would go on in the old way
        {
            earlier.Open();
            using var command = earlier.CreateCommand();
            // Reading a table makes this connection take hold of the database in WAL mode, and it
            // keeps that until it is closed. Opening alone would not touch the file.
            command.CommandText = "PRAGMA journal_mode = WAL; SELECT COUNT(*) FROM users";
            command.ExecuteNonQuery();
            // The upgrade needs the file to itself, so the start gives up with SQLITE_BUSY instead
            // of changing tables under another server.
            Assert.Equal(SQLitePCL.raw.SQLITE_BUSY, Assert.Throws<SqliteException>(() => Start()).SqliteErrorCode);
        }
        Server = Start(writesLetters: true);
        Assert.Equal(Enumerable.Range(41, 10).Select(static made => $"login {made}"), // the newest
            Server.Data.Rows($"SELECT digest FROM tokens ORDER BY made", static row => row.GetString(0)));
        // The identity without a company is gone, and the other is stored in the one spelling that
        // is compared.
        Assert.Equal(["ANNA"], Server.Data.Rows($"SELECT spelling FROM identities", static row => row.GetString(0)));
        string token = await Login("123456789", "secret");
        // The old letter and two that the server writes by itself. The old one still answers to
        // its number 1, and taking it leaves two.
        Assert.Equal(3, (await Mail(token)).Length);
        Assert.Equal(200, (await Post("/users/messages/receive", token, new { items = (string[])["1"] })).Status); // asked for before
        Assert.Equal(2, (await Mail(token)).Length);
        // The code is no longer stored as it was written, but a device that holds it from before
        // can still finish its move. After that the old password is refused with 40009 and the one
        // tied to the transfer is valid.
        Assert.Equal(200, (await Post("/users/migrations/complete", new { id = "123456789", tid = "SOUPCODE" })).Status);
        Assert.Equal(40009, (await Post("/users/login", new { id = "123456789", passwd = "secret" })).Error);
        await Login("123456789", "new");
        // The linkage account has a password of its own, which the move of the company does not
        // touch.
        Assert.Equal([200, 400], from passwd in (string[])["secret", "new"] select Shared("/login", new { appId = 401, userId = "123456789", passwd }).Result.Status);

        Server.Dispose();
        Assert.DoesNotContain("SOUPCODE", Memory);
        Write("PRAGMA user_version = 1000");
        // A file from a later version is not a damaged one, so the start in the game must not put
        // it aside either.
        foreach (bool isInGame in (bool[])[false, true])
            Assert.Throws<LaterVersionException>(() => Start(isInGame));
        // Nothing but the database is left in the folder: no copy put aside and no side files of
        // an open connection.
        Assert.Equal([memory], Directory.GetFiles(Folder));

        // Pooling is off because a pooled connection would keep the file open after Dispose and
        // stand in the way of the next start.
        void Write(string sql)
        {
            using var data = new SqliteConnection($"Data Source={memory};Pooling=False");
            data.Open();
            using var command = data.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
        }
    }

    /// <summary>Such a database opens, and fails only when somebody asks for what stood there.</summary>
    [Fact]
    public async Task ADamagedPageDoesNotLockItsPlayerOut()
    {
        var company = await Found();
        // Fills the database, so that it has pages enough beyond the first for the damage to meet.
        for (int i = 0; i < 30; i++)
            await Found($"Company {i}");
        Server.Dispose();
        string memory = Path.Combine(Folder, "server.db");
        byte[] bytes = File.ReadAllBytes(memory);
        // Starts at the second page of 4096 bytes and overwrites the first 100 bytes of each,
        // where SQLite keeps the page header. The first page holds the file header and the schema.
        for (int page = 4096; page < bytes.Length; page += 4096)
            bytes.AsSpan(page, 100).Fill(0xee); // the first one lets it open
        File.WriteAllBytes(memory, bytes);
        List<Exception> faults = [];
        Server = Host.Start(Folder, new() { Time = Time, IsInGame = true, OnFault = faults.Add });
        await Login(company.Id, company.Password);
        // The login succeeds and the damage is reported once, not again for each query that
        // follows.
        Assert.Single(faults);
    }

    [Fact]
    public async Task TheMemoryIsForItsOwnerAloneAndForgetsWhatIsDeleted()
    {
        var company = await Found();
        // The copies are an hour apart because those of one hour replace each other. Of 0 to 11,
        // the ten from 2 to 11 remain.
        for (int i = 0; i < 12; i++) // more than are kept
        {
            string savedata = $"backup number {i} of a company";
            await Post("/users/savedata/upload", company.Token, new { savedata, md5 = Md5(savedata) });
            Time.Now += TimeSpan.FromHours(1);
        }
        // Checked while the server runs, so that side files of the open database are covered as
        // well as the database itself.
        foreach (string file in Directory.GetFiles(Folder))
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        Server.Dispose();
        Assert.Contains("backup number 2 of", Memory);
        // The word after the number matters, because without it the copies 10 and 11 would match
        // too. The text must be gone from the bytes of the file, not just from the table.
        Assert.DoesNotContain("backup number 1 of", Memory);
        Server = Start();
    }

    /// <summary>
    /// Latin1 turns each byte into one character, so text can be searched for in a binary file
    /// without decoding errors. The server must be stopped first, or part of the data may still be
    /// in a side file.
    /// </summary>
    string Memory => File.ReadAllText(Path.Combine(Folder, "server.db"), System.Text.Encoding.Latin1);

    /// <summary>Whoever buys often must not push out the copies of yesterday.</summary>
    [Fact]
    public async Task CopiesOfOneHourTakeEachOthersPlace()
    {
        var company = await Found();
        // Thirty copies, three in each hour. The newest can always be fetched, but within an hour
        // it takes the place of the one before it, while the first of the hour stays.
        for (int minute = 0; minute < 600; minute += 20)
        {
            string savedata = $"{minute}";
            Assert.Equal(200, (await Post("/users/savedata/upload", company.Token, new { savedata, md5 = Md5(savedata) })).Status);
            Assert.Equal(savedata, (await Post("/users/savedata/download", company.Token))["savedata"]);
            Time.Now += TimeSpan.FromMinutes(20);
        }
        // Ten are kept: the first of the hours 1 to 9, at 60 to 540 minutes, and the newest at
        // 580. The 560 gave way to 580, and the 0 was pushed out as the oldest.
        Assert.Equal([.. Enumerable.Range(1, 9).Select(static hour => $"{hour * 60}"), "580"],
            Server.Data.Rows($"SELECT data FROM backups ORDER BY id", static row => row.GetString(0)));
    }

    /// <summary>Whoever receives the company would get what it was before.</summary>
    [Fact]
    public async Task ACopyThatWasLongOnItsWayDoesNotReplaceTheOneAfterIt()
    {
        var company = await Found();
        // The second copy arrives after the third. It is answered with 200, so that the client
        // does not send it again, but 2 is below the 3 already stored for run a and is not kept.
        foreach (var (savedata, run, number) in ((string, string, int)[])[("first", "a", 1), ("third", "a", 3), ("second", "a", 2)])
            Assert.Equal(200, (await Post("/users/savedata/upload", company.Token, new { savedata, md5 = Md5(savedata), run, number })).Status);
        Assert.Equal("third", (await Post("/users/savedata/download", company.Token))["savedata"]);
        // Numbers are compared within one run only. A game that was started again counts from 1
        // under a new run, and its copy must win over number 3 of the old one.
        await Post("/users/savedata/upload", company.Token, new { savedata = "restarted", md5 = Md5("restarted"), run = "b", number = 1 });
        Assert.Equal("restarted", (await Post("/users/savedata/download", company.Token))["savedata"]);
    }

    /// <summary>A terminal obeys such letters instead of showing them.</summary>
    [Fact]
    public async Task NamesGiveAnOperatorsTerminalNoOrders()
    {
        await Found("Soup\e[2J\n999999999  forged\u202e");
        string said = Server.Operate("accounts");
        Assert.Contains("Soup", said);
        // IsControl covers the escape and the line break, which could fake a second account in the
        // list. The mark U+202E, which reverses the direction of text, is a format character and
        // has to be named separately.
        Assert.DoesNotContain(said, letter => char.IsControl(letter) || letter == '\u202e');
    }

    [Fact]
    public async Task DeletionIsDoneAfterThreeQuestionsAndStaysDone()
    {
        var company = await Found();
        Assert.Equal("UNEXECUTED", (await Post("/account/state", new { uid = company.Id, did = "default" }))["status"]);
        // A client that missed the answer asks again, so a repeated deletion has to succeed like
        // the first.
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Post("/account/delete", company.Token, new { did = "default" })).Status); // the first answer got lost
        List<string> states = [];
        for (int i = 0; i < 5; i++)
            states.Add((await Post("/account/state", new { uid = company.Id, did = "default" }))["status"]);
        // The state moves on with each question and not with the clock, which stands still here.
        // After three times RUNNING it stays at SUCCEEDED.
        Assert.Equal(["RUNNING", "RUNNING", "RUNNING", "SUCCEEDED", "SUCCEEDED"], states);

        // Started this way the server takes up numbers that it does not know. A deleted company
        // must therefore be remembered as deleted, or its next login would found it again.
        Restart(isInGame: true);
        Assert.Equal(40044, (await Post("/users/login", new { id = company.Id, passwd = company.Password })).Error);
        Assert.Equal(401, (await Post("/users/messages/count", company.Token)).Status);
        Assert.Equal(40044, (await Post("/users/migrations/cancel", new { id = company.Id, tid = "" })).Error);
    }

    /// <summary>Two memories of one server, such as a backup and what came after it.</summary>
    [Fact]
    public async Task ALetterHasTheSameNameInEveryMemoryAndNoOtherLetterHasIt()
    {
        var company = await Found();
        Server.Dispose();
        string memory = Path.Combine(Folder, "server.db");
        File.Copy(memory, memory + ".old");
        List<string[]> names = [];
        for (int i = 0; i < 2; i++)
        {
            // Both rounds begin with the same file, as if the server had gone on from one backup
            // twice. It is stopped at the end of each round so that the file can be replaced.
            File.Copy(memory + ".old", memory, overwrite: true);
            Server = Start(writesLetters: true);
            string token = await Login(company.Id, company.Password);
            Server.Operate("mail", "all", "A gift", "", "seals=50");
            names.Add([.. (await Mail(token)).Select(static letter => letter.GetProperty("id").GetString()!)]);
            Server.Dispose();
        }
        // Each round has three letters, two from the server itself and the gift. The two have the
        // same names in both rounds and the gifts have different ones: 2 shared, and 3 + 3 - 2 = 4
        // in all.
        Assert.Equal((2, 4), (names[0].Intersect(names[1]).Count(), names[0].Union(names[1]).Count()));
    }

    [Fact]
    public async Task MailComesNewestFirstAndIsPaidOnce()
    {
        var company = await Found();
        Server.Operate("mail", "all", "First", "", "employee:3=1", "days=1");
        Time.Now += TimeSpan.FromHours(1);
        Server.Operate("mail", company.Id, "Second", "郵便", "seals=50", "single");

        var mail = await Mail(company.Token);
        Assert.Equal(["Second", "First"],
            mail.Select(one => one.GetProperty("message").GetProperty("en").GetProperty("title").GetString()));
        Assert.Equal("""[{"iid":3,"type":13,"n":1}]""", mail[1].GetProperty("items").ToString());
        // The first letter was given one day, of which an hour has passed: 23 * 3600 seconds are
        // left. A letter without an end has -1.
        Assert.Equal((23 * 3600, -1), (mail[1].GetProperty("expDiff").GetInt32(), mail[0].GetProperty("expDiff").GetInt32()));

        string[] ids = [.. mail.Select(one => one.GetProperty("id").GetString()!)];
        Assert.Equal(40402, (await Post("/users/messages/receive", company.Token, new { items = (string[])[ids[0], "999"] })).Error);
        Assert.Equal("2", (await Post("/users/messages/count", company.Token))["count"]); // all or nothing
        // The second request stands for one whose first answer got lost. It succeeds, and the game
        // must not take it for an error.
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Post("/users/messages/receive", company.Token, new { items = (string[])[ids[0]] })).Status);
        // This third letter ends before any list has shown it, so asking for it fails with 40041.
        // The letter First has also run out by then, but it was listed in time and can still be
        // taken.
        Server.Operate("mail", company.Id, "Never seen", "", "seals=50", "days=1");
        Time.Now += TimeSpan.FromDays(1);
        Assert.Equal(200, (await Post("/users/messages/receive", company.Token, new { items = (string[])[ids[1]] })).Status);
        Assert.Equal(40041, (await Post("/users/messages/receive", company.Token, new { items = (string[])["3"] })).Error);
        Assert.Equal("0", (await Post("/users/messages/count", company.Token))["count"]);
    }

    [Fact]
    public async Task AnOperatorClosesTheDoorsInEachLanguage()
    {
        Assert.Equal("False", (await Get("/appdata")).Data.GetProperty("maintenance").GetProperty("android").ToString());
        Server.Operate("maintenance", "on", "en=Closed", "jp=閉店");
        Server.Operate("version", "1.0.10");
        // Both settings must come from the database, since a server that forgot them would open
        // the doors after a restart.
        Restart();
        var data = (await Get("/appdata")).Data;
        Assert.Equal(("True", "1.0.10"),
            (data.GetProperty("maintenance").GetProperty("android").ToString(), data.GetProperty("ver").GetProperty("android").ToString()));
        var texts = data.GetProperty("maintDesc").GetProperty("android");
        Assert.Equal(("Closed", "閉店"), (texts.GetProperty("en").ToString(), texts.GetProperty("jp").ToString()));
        // No Korean text was given to the command, and players in that language must still be told
        // something.
        Assert.NotEqual("", texts.GetProperty("kr").ToString());
        Assert.Throws<ArgumentException>(() => Server.Operate("version", "latest"));
        Server.Operate("maintenance", "off");
        Assert.Equal("False", (await Get("/appdata")).Data.GetProperty("maintenance").GetProperty("android").ToString());
    }
}
