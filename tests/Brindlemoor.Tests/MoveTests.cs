/*
 * Moves a save between two data folders by playing scripts in the real game, against a server that
 * the test itself starts. The constructor starts the server and writes its addresses into the
 * settings of both devices; On then runs the game once for each script. What a run leaves in a
 * device's folder and on the server is where the next one begins, so the scripts of a test depend
 * on their order.
 */
using System.Text.Json;

/// <summary>Two installations on one computer that use the same server.</summary>
public sealed class MoveTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("move-tests").FullName;
    readonly LocalServer.Host _server;

    public MoveTests()
    {
        // Has to come before the settings are written, since they hold the server's addresses.
        _server = LocalServer.Host.Start(Path.Combine(_folder, "server"));
        foreach (string device in (string[])["old", "new"])
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(_folder, device)).FullName, "settings.json"),
                JsonSerializer.Serialize(new { server = _server.Addresses }, JsonSerializerOptions.Web));
    }

    public void Dispose()
    {
        // The server was given a folder below _folder, so it is stopped before that is deleted.
        _server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Plays a script on a device, and answers with the values that it has looked up.</summary>
    async Task<string[]> On(string device, string script)
    {
        string folder = Path.Combine(_folder, device), path = Path.Combine(folder, "script.txt");
        File.WriteAllText(path, script);
        var play = await Play.Script(path, folder, "--data", folder);
        Assert.Equal((0, ""), (play.ExitCode, play.Errors));
        // Takes the piece after the first " = ": a line "a = 5" gives "5". A line without it
        // throws.
        return [.. play.Output.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split(" = ")[1])];
    }

    [Fact]
    public async Task A_company_moves_and_the_old_device_starts_anew()
    {
        var shown = await On("old", """
            found
            store UserFile.json 006_Money 123456
            kill
            scene Title
            tap 320,500
            tap ChangeModelButton
            tap device
            tap GetCode
            see CallOff
            save UserFile.json 013_UserId
            save UserFile.json 033_TransferId
            """);
        // The answers come in the order of the script's two save lines.
        string id = shown[0], code = shown[1];
        // The id is typed in three pieces: 123456789 would become 123, 456 and 789.
        await On("new", $"""
            found
            kill
            scene Title
            tap 320,500
            tap ChangeModelButton
            tap gift
            tap PinNumberButton
            tap Id1
            type {id[..3]}
            type {id[3..6]}
            type {id[6..]}
            type {code}
            tap TransferButton
            see "Your data has arrived"
            expect UserFile.json 013_UserId = {id}
            expect UserFile.json 006_Money = 123456
            tap Yes
            scene Splash
            start
            scene Sugoroku 30
            """);
        // The old device still shows the code from its first run, but calling it off now only
        // reveals the move, and the money is back at 0.
        await On("old", $"""
            scene Title
            tap 320,500
            see "{code}"
            wait 1
            tap 320,150                  # the title takes no taps meanwhile
            wait 2
            tap CallOff
            see "this code stops working"
            tap Yes
            see "Your data has moved"
            tap Yes
            scene Splash
            found
            expect UserFile.json 006_Money = 0
            """);
    }
}
