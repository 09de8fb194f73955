using System.Diagnostics;
using System.Text;

/// <summary>Starts the real program to play a script, as <c>./drive</c> does.</summary>
static class Play
{
    static readonly string Program = Path.Combine(AppContext.BaseDirectory, "Brindlemoor.dll");

    public sealed record Result(int ExitCode, string Output, string Errors);

    public static ProcessStartInfo Command(string folder, params string[] arguments) => new("dotnet", [Program, .. arguments])
    {
        WorkingDirectory = folder, RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
        StandardOutputEncoding = Encoding.UTF8, StandardErrorEncoding = Encoding.UTF8,
    };

    public static Process Begin(string path, string folder, params string[] options) =>
        Process.Start(Command(folder, ["--drive", path, .. options]))!;

    /// <param name="folder">The folder for pictures with relative names.</param>
    public static async Task<Result> Script(string path, string folder, params string[] options)
    {
        using var game = Begin(path, folder, options);
        var (output, errors) = (game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        await game.WaitForExitAsync();
        return new(game.ExitCode, (await output).ReplaceLineEndings("\n"), (await errors).ReplaceLineEndings("\n"));
    }

    /// <summary>Reads from the save of a game that is not running. Only one save can be open in the test program at a time.</summary>
    public static T Read<T>(string folder, Func<T> look)
    {
        lock (Program)
        {
            DataStore.Open(folder);
            try
            {
                return look();
            }
            finally
            {
                DataStore.Close();
            }
        }
    }
}
