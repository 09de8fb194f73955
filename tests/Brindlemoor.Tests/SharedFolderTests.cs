/// <summary>Two computers whose data folders are synchronised by another program, which copies file by file and at any time.</summary>
public sealed class SharedFolderTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("shared-tests").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Creates the folder on first use, so a computer needs no setting up before On or Carry.
    /// </summary>
    string Data(string computer) => Directory.CreateDirectory(Path.Combine(_folder, computer)).FullName;

    string Write(string computer, string script)
    {
        // Lies beside the data folders and not in them, so Carry does not copy it.
        string path = Path.Combine(_folder, $"{computer}.txt");
        File.WriteAllText(path, script);
        return path;
    }

    async Task On(string computer, string script)
    {
        // The language is fixed because the scripts look for English sentences.
        var play = await Play.Script(Write(computer, script), _folder, "--data", Data(computer), "--language", "English");
        Assert.Equal((0, ""), (play.ExitCode, play.Errors));
    }

    void Carry(string from, string to, Func<string, bool> isCarried)
    {
        // Names are relative to the data folder, and those that begin with "lock" stay behind
        // whatever isCarried says. Files that exist only at the target are left there, so this
        // adds and overwrites but does not mirror.
        foreach (string file in Directory.GetFiles(Data(from), "*", SearchOption.AllDirectories))
            if (Path.GetRelativePath(Data(from), file) is var name && !name.StartsWith("lock") && isCarried(name))
            {
                string target = Path.Combine(Data(to), name);
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Copy(file, target, overwrite: true);
            }
    }

    [Fact]
    public async Task A_company_that_arrives_before_its_key_waits_for_it()
    {
        await On("old", "found\nstore UserFile.json 006_Money 123456");
        // Leaves the key behind, as if the other program had not come to it yet.
        Carry("old", "new", static name => !name.EndsWith(".key"));
        await On("new", """
            scene Title
            tap 320,500
            see "its key is missing: save.key"
            tap Yes
            wait 2
            scene Title
            tap 320,500
            see "its key is missing: save.key"
            key Escape
            wait 0.5
            tap 320,500              # nothing begins before that is settled
            see "its key is missing: save.key"
            """);
        // The key alone follows; the data carried before must have survived the refused starts.
        Carry("old", "new", static name => name.EndsWith(".key"));
        await On("new", """
            start
            scene Sugoroku 30
            expect UserFile.json 006_Money = 123456
            """);
    }

    [Fact]
    public async Task An_open_game_goes_on_with_what_another_computer_has_played()
    {
        const string office = "start\nscene OfficeTop\n";
        await On("old", "found\nstore Scenario.json 001_Tutorial 10\nstore Dispatch.json 001_Dispatch 0\nkill\n" + office);
        // Gives both computers the same company, from which they then part.
        Carry("old", "new", static _ => true);
        // The company has been played for longer on the other computer.
        await On("old", office + string.Concat(Enumerable.Repeat("store UserFile.json 006_Money 123456\n", 20)));
        // Runs beside the test instead of being awaited, since files have to change while the game
        // is open. Its own 5 must give way to 123456 from the other computer.
        using var open = Play.Begin(Write("new", office + """
            store UserFile.json 006_Money 5
            pause
            tap settings
            tap sound
            wait 0.5
            drag 542,498 331,498 0.5
            tap ChangeButton
            see "Another computer has changed"
            wait 0.5
            tap Close
            scene Splash
            scene Title 20
            expect UserFile.json 006_Money = 123456
            """), _folder, "--from", "0", "--data", Data("new"), "--language", "English");
        // Reading begins at once, so that a full pipe cannot hold up the game.
        var errors = open.StandardError.ReadToEndAsync();
        // The first line of output is the sign that the files may now change; null would mean that
        // the output ended without one.
        Assert.NotNull(await open.StandardOutput.ReadLineAsync());
        Carry("old", "new", static name => !name.StartsWith("server"));
        // A line of input lets the paused script go on, now that the files are in place.
        await open.StandardInput.WriteLineAsync();
        await open.WaitForExitAsync();
        Assert.True(open.ExitCode == 0, await errors);
        // The money that gave way is kept in the folder former-1. The save can be read only now
        // that the game has ended.
        Assert.Equal(5, Play.Read(Path.Combine(Data("new"), "former-1"), DataStore.User.GetMoney));
    }
}
