using System.Diagnostics;

namespace Benchmark;

/// <summary>
/// What the program takes of the computer's memory in each scene of one evening, drawn by the processor: below 400 MB. With a graphics card
/// the pictures lie there, and the libraries that stand in for it are not loaded.
/// </summary>
static class Memory
{
    /// <summary>From the title into the game, and how a new company gets past the lessons.</summary>
    internal const string Begin = """
        scene Title
        tap 320,500
        see "Tap to start"
        tap 320,500

        """, FirstEvening = Begin + """
        tap English
        tap "OK"
        tap "I agree"
        tap ChangeButton
        tap "Close"
        scene Comic
        tap Skip
        tap "Yes"
        scene Sugoroku 30
        store Scenario.json 001_Tutorial 10
        store Dispatch.json 001_Dispatch 0
        kill
        scene Title
        """;

    /// <summary>The way to each scene, and its name.</summary>
    static readonly (string Scene, string Way)[] Evening =
    [
        ("title", "scene Title\nwait 5"), ("office", Begin + "scene OfficeTop\nwait 3"), ("lockers", "tap Dispatch\nscene Locker\nwait 3"),
        ("board", "tap Select\ntap Stage1\ntap Go\nscene Sugoroku 30\nwait 3"), ("a walk", "tap Die1\ntap Die1\nwait 5"),
    ];

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("brindlemoor-benchmark").FullName, data = Path.Combine(folder, "data");
        string Picture(int i) => Path.Combine(folder, $"{i}.png");
        using (var first = Play(FirstEvening))
            first.WaitForExit();
        string evening = string.Join('\n', Evening.Select((part, i) => $"{part.Way}\nshot {Picture(i)}\nwait 1"));
        using var process = Play($"{evening}\nwait 10000", "--from", "0");
        for (int i = 0; i < Evening.Length && !process.HasExited; i++)
        {
            while (!File.Exists(Picture(i)) && !process.HasExited)
                Thread.Sleep(5);
            process.Refresh();
            if (!process.HasExited)
                Console.WriteLine($"  {Evening[i].Scene,-10} {process.WorkingSet64 >> 20} MB (goal 400)");
        }
        process.Kill();
        process.WaitForExit();
        Directory.Delete(folder, true);

        Process Play(string script, params string[] options)
        {
            string path = Path.Combine(folder, "script");
            File.WriteAllText(path, script);
            return Process.Start("dotnet", [Starts.Program, "--drive", path, "--data", data, .. options]);
        }
    }
}
