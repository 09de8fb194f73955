using System.Diagnostics;
using System.Text;

/// <summary>The real program, playing a script as <c>./drive</c> does.</summary>
static class Play
{
    static readonly string Program = Path.Combine(AppContext.BaseDirectory, "Brindlemoor.dll");

    public sealed record Result(int ExitCode, string Output, string Errors);

    public static Process Start(string path, string folder, params string[] options) =>
        Process.Start(new ProcessStartInfo("dotnet", [Program, "--drive", path, .. options])
    {
        WorkingDirectory = folder, RedirectStandardOutput = true, RedirectStandardError = true,
        StandardOutputEncoding = Encoding.UTF8, StandardErrorEncoding = Encoding.UTF8,
    })!;

    /// <param name="folder">Where relative names of pictures lead.</param>
    public static async Task<Result> Script(string path, string folder, params string[] options)
    {
        using var game = Start(path, folder, options);
        var (output, errors) = (game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        await game.WaitForExitAsync();
        return new(game.ExitCode, await output, await errors);
    }
}
