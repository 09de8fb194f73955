using System.Diagnostics;

namespace Brindlemoor.Driving;

/// <summary>
/// Plays a script in a process of its own, since <c>kill</c> really kills it, and starts that again on the same data as often as
/// the script asks. Unless told otherwise each play begins on a fresh folder and with the same seed.
/// </summary>
static class Lives
{
    const string Bookmark = "drive-line";

    public static int Play(string[] args)
    {
        string? fresh = args.Contains("--data") ? null : Directory.CreateTempSubdirectory("brindlemoor-drive").FullName;
        // What is said last counts, so the defaults stand before the rest.
        string[] all = ["--seed", "1", "--language", "English", .. fresh is null ? [] : (string[])["--data", fresh], .. args];
        string data = Options.Read(all).Data;
        try
        {
            for (int line = 0; ;)
            {
                using var life = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [.. Self, .. all, "--from", $"{line}"]))!;
                life.WaitForExit();
                if (TakeBookmark(data) is not { } next)
                    return life.ExitCode;
                line = next;
            }
        }
        finally
        {
            if (fresh != null)
                Directory.Delete(fresh, recursive: true);
        }
    }

    /// <summary>The program's own file, where it is not what the system started.</summary>
    static string[] Self => Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(Lives).Assembly.Location] : [];

    /// <summary>Ends this process without warning; the next one goes on from a line.</summary>
    public static void End(string data, int next)
    {
        File.WriteAllText(Path.Combine(data, Bookmark), $"{next}");
        Process.GetCurrentProcess().Kill();
        Thread.Sleep(Timeout.Infinite); // until the system has done it
    }

    static int? TakeBookmark(string data)
    {
        string path = Path.Combine(data, Bookmark);
        if (!File.Exists(path))
            return null;
        int line = int.Parse(File.ReadAllText(path));
        File.Delete(path);
        return line;
    }
}
