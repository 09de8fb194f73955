using System.Diagnostics;

namespace Benchmark;

/// <summary>
/// An evening of a company that knows nearly all worlds, with all pictures on the graphics card as in a window: what each scene costs, and each
/// way to one. The processor draws, which takes more of the computer's memory than a graphics card would leave in use.
/// </summary>
static class Evenings
{
    /// <summary>A new company gets past the lessons.</summary>
    internal const string FirstEvening = """
        found
        store Scenario.json 001_Tutorial 10
        store Dispatch.json 001_Dispatch 0
        kill
        scene Title
        """;

    /// <summary>A walk on the board until a fight begins, and through that.</summary>
    internal const string Fight = """
        until Battle 300 HighAndLow Yes FrontCover High ArrowRight ArrowUp ArrowLeft ArrowDown Die1 Die2 Die3 320,520
        scene Sugoroku 300
        """;

    /// <summary>Past all lockers and back, into a fight, on the board again, and home.</summary>
    const string Evening = $"""
        start
        scene OfficeTop 60
        wait 3
        until Locker 120 Dispatch 320,520
        wait 2
        drag 60,500 600,500 0.1
        wait 3
        drag 600,500 60,500 0.1
        wait 3
        tap Select
        tap Stage1
        tap Go
        scene Sugoroku 60
        {Fight}
        wait 3
        until OfficeTop 120 Return Yes home MenuButton FrontCover 320,520
        wait 3
        """;

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("brindlemoor-benchmark").FullName, old = Path.Combine(folder, "old"),
            script = Path.Combine(folder, "script");
        Found(old);
        File.WriteAllText(script, Evening);
        Console.WriteLine("  goals: after the title no frame over 100 ms, within a trip none over 16.7, and 400 MB");
        using (var process = Process.Start("dotnet",
            [Starts.Program, "--drive", script, "--data", old, "--from", "0", "--seed", "1", "--ways", "--real"]))
            process.WaitForExit();
        Directory.Delete(folder, true);
    }

    /// <summary>Plays nearly the whole game, and leaves the company in a folder.</summary>
    internal static void Found(string folder)
    {
        string[] campaign = [Starts.Find("tests/Simulate"), "campaign", "--players", "1", "--until", "10-1", "--save", folder];
        using var process = Process.Start(new ProcessStartInfo("dotnet", campaign) { RedirectStandardOutput = true })!;
        process.StandardOutput.ReadToEnd();
        process.WaitForExit();
    }
}
