/*
 * Runs the game as a separate process with short scripts and checks what it leaves behind: exit
 * code, output, errors, pictures, recordings and logs. Run writes the script to a subfolder named
 * after the run and hands it to Play, so that runs within a test can go on side by side. The test
 * framework makes a new instance for each test, so each has its own temporary folder, which
 * Dispose deletes.
 */
using System.Diagnostics;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

public sealed class DriveTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("drive-tests").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    Task<Play.Result> Run(string script, string name = "script", params string[] options)
    {
        string folder = Directory.CreateDirectory(Path.Combine(_folder, name)).FullName, path = Path.Combine(folder, $"{name}.txt");
        File.WriteAllText(path, script);
        return Play.Script(path, folder, options);
    }

    [Fact]
    public async Task The_same_script_gives_the_same_pictures_at_any_speed()
    {
        // The empty line at the end of the text supplies the line break that separates it from the
        // board's first act.
        const string title = """
            scene Title
            wait 1.5
            shot walking.png
            tap 320,500
            see StartText
            shot logo.png
            tap 320,500
            tap English
            wait 0.2
            shot language.png

            """, board = """
            found
            shot board.png
            listen
            tap Die2
            wait 3
            shot walk.png
            """;
        // The run with --real gets only the title part, so it takes three pictures where the
        // others take five.
        var plays = await Task.WhenAll(Run(title + board, "one"), Run(title + board, "two"), Run(title, "slow", "--real"));
        Assert.All(plays, play => Assert.Equal(new(0, "", ""), play));
        var first = Pictures("one");
        // All five must differ; if the screen never changed, equal pictures would prove nothing.
        Assert.Equal(5, first.Values.Distinct().Count());
        Assert.Equal(first, Pictures("two"));
        // Looked up from the slow run's side, because it has no pictures of the board.
        Assert.All(Pictures("slow"), picture => Assert.Equal(first[picture.Key], picture.Value));
    }

    /// <summary>Digests of the pictures that a run has taken.</summary>
    SortedDictionary<string, string> Pictures(string run) =>
        new(Directory.GetFiles(Path.Combine(_folder, run), "*.png")
            .ToDictionary(path => Path.GetFileName(path), path => Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(path)))));

    [Fact]
    public async Task A_killed_game_goes_on_with_the_next_line_on_the_same_data()
    {
        // The lines after the kill are played by a second start of the game. The last one prints a
        // value from the save, which shows that the language chosen before the kill was stored.
        var play = await Run("""
            scene Title
            tap 320,500
            see StartText
            tap 320,500
            tap 한국어
            tap ChangeButton
            wait 1
            kill
            scene Title
            save UserFile.json 018_Localize
            """, options: ["--sound", "heard.wav"]);
        Assert.Equal(new(0, "UserFile.json 018_Localize = 3\n", ""), play);

        // The sounds of both runs are in one recording, one after the other.
        string heard = Path.Combine(_folder, "script", "heard");
        string[] tunes = [.. File.ReadLines($"{heard}.log").Where(line => line.EndsWith("music TitleRaw"))];
        Assert.Equal(2, tunes.Length);
        byte[] file = File.ReadAllBytes($"{heard}.wav");
        // A plain WAV header has 44 bytes, and the four at offset 40 give the length of the
        // samples. It has to cover both runs, not just the first.
        Assert.Equal(file.Length - 44, BitConverter.ToInt32(file, 40));
        double second = double.Parse(tunes[1].Split("  music")[0]);
        // At 48,000 frames a second and 4 bytes a frame, a tune that starts at 2.5 s is looked for
        // from byte 480,000. The cast comes before the factor 4 to keep to whole frames. One byte
        // other than zero is enough to show that the second run was heard.
        Assert.Contains(file.AsSpan((int)(second * 48000) * 4).ToArray(), sample => sample != 0);
    }

    /// <summary>Otherwise a script that presses a disabled button would not find the error.</summary>
    [Fact]
    public async Task A_script_cannot_tap_a_disabled_button_and_each_run_adds_to_the_album()
    {
        const string way = """
            scene Title
            tap 320,500
            wait 1
            tap ChangeModelButton
            tap gift
            tap PinNumberButton
            hold TransferButton 0.1

            """;
        string album = Path.Combine(_folder, "album");
        // The same way is played twice, with a kill between; only the second time does it go on to
        // tap the disabled button.
        var play = await Run($"{way}kill\n{way}tap TransferButton", options: ["--album", album]);
        Assert.Contains("TransferButton is disabled", play.Errors);
        Assert.DoesNotContain("ChangeModelButton", play.Errors); // what could be tapped instead does not lie under a dialog
        // Both runs write to one folder, so the count would fall short if the second replaced the
        // pictures of the first.
        Assert.Equal(10, Directory.GetFiles(album).Length);
    }

    [Theory]
    [InlineData("see Nobody", "Nobody cannot be seen after 10 s")]
    [InlineData("scene Battle 1", "Battle is not shown; this is Title after 1 s")]
    [InlineData("expect UserFile.json 006_Money > 5", "006_Money is ")]
    [InlineData("dance", "there is no act 'dance'")]
    public async Task The_first_line_that_fails_ends_the_run_with_its_reason_and_a_picture(string line, string reason)
    {
        // The failing line is the third, since the empty one counts too; the message and the
        // picture's name must both say 3. The long wait after it would show if the run went on.
        var play = await Run($"scene Title\n\n{line} # here\nwait 1000");
        Assert.Equal(1, play.ExitCode);
        Assert.Contains($"script.txt:3: {line}", play.Errors);
        Assert.Contains(reason, play.Errors);
        Assert.Contains("TouchButton", play.Errors); // what could be tapped instead
        Assert.True(File.Exists(Path.Combine(_folder, "script", "script-line3.png")));
    }

    [Fact]
    public async Task An_invalid_data_folder_is_reported_in_one_line()
    {
        string data = Path.Combine(_folder, "data");
        // A file now stands where the game needs a folder.
        File.WriteAllText(data, "");
        var play = await Run("scene Title", options: ["--data", data]);
        Assert.Equal(1, play.ExitCode);
        Assert.Contains(data, Assert.Single(play.Errors.Split('\n', StringSplitOptions.RemoveEmptyEntries)));
    }

    /// <summary>The player is told what to do, so it is no error in the game, which would come with its stack and end the script.</summary>
    [Fact]
    public async Task A_server_file_of_a_later_version_is_reported_in_one_line()
    {
        string data = Path.Combine(_folder, "data"), file = Path.Combine(Directory.CreateDirectory(Path.Combine(data, "server")).FullName, "server.db");
        // Without pooling, the connection really closes at the end of the block and does not hold
        // the file when the game opens it.
        using (var later = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            later.Open();
            using var command = later.CreateCommand();
            // SQLite keeps this number in the file for the application's own use.
            command.CommandText = "PRAGMA user_version = 1000";
            command.ExecuteNonQuery();
        }
        var play = await Run("scene Title\nweigh", options: ["--data", data]);
        Assert.Equal((0, $"{file} is of a later version\n"), (play.ExitCode, play.Errors));
    }

    /// <summary>Otherwise it would keep its data folder locked, and no other game could be started.</summary>
    [Fact]
    public async Task A_game_whose_display_cannot_be_reached_says_so_and_ends()
    {
        if (!OperatingSystem.IsLinux() || Directory.Exists("/dev/dri"))
            return; // there is always a display, at least the console
        var command = Play.Command(_folder, "--data", Path.Combine(_folder, "data"));
        // No display is expected under this number, and without the Wayland variable the game
        // cannot turn to a Wayland session instead.
        command.Environment["DISPLAY"] = ":4711";
        command.Environment.Remove("WAYLAND_DISPLAY");
        using var game = Process.Start(command)!;
        try
        {
            // After 300 s this throws, and the kill below keeps a hanging game from outliving the
            // test. If the game has already ended, the kill does nothing.
            await game.WaitForExitAsync().WaitAsync(TimeSpan.FromSeconds(300));
        }
        finally
        {
            game.Kill();
        }
        Assert.Equal(1, game.ExitCode);
        Assert.Contains("the display :4711 cannot be reached", await game.StandardError.ReadToEndAsync());
    }

    [Fact]
    public async Task A_game_ends_when_the_computer_tells_it_to()
    {
        if (OperatingSystem.IsWindows())
            return; // which sends no such signal
        string script = Path.Combine(_folder, "endless.txt"), picture = Path.Combine(_folder, "title.png");
        // The picture tells the test that the game is running, and the long wait leaves the signal
        // as the only reason to end soon.
        File.WriteAllText(script, "scene Title\nshot title.png\nwait 1000000");
        using var game = Play.Begin(script, _folder, "--from", "0", "--data", Path.Combine(_folder, "data"));
        while (!File.Exists(picture) && !game.HasExited)
            await Task.Delay(50);
        // Without this, a game that broke off by itself would pass as one that obeyed the signal.
        Assert.False(game.HasExited);
        Process.Start("sh", ["-c", $"kill {game.Id}"]); // the shell's own: small systems have no program of that name
        try
        {
            // Ending in time is all that is asked; the exit code is left open.
            await game.WaitForExitAsync().WaitAsync(TimeSpan.FromSeconds(300));
        }
        finally
        {
            game.Kill();
        }
    }
}
