/*
 * Times the built program three times, from its start to its first picture and from there through
 * ten minutes of game time. Run writes a script that takes a picture and then waits, watches for
 * the file, and counts the rest until the exit as play. Find locates a built library for the
 * command line.
 */
using System.Diagnostics;
using Stage.Desktop;

namespace Benchmark;

/// <summary>The program as players start it: how soon it shows something, and how fast a script can play it.</summary>
static class Starts
{
    public static string Program => Find("src/Brindlemoor");

    /// <summary>What a project of a folder was built to.</summary>
    public static string Find(string folder) =>
        Directory.EnumerateFiles(Path.Combine(DesktopHost.FindAssets(), "..", folder, "bin/Release"), $"{Path.GetFileName(folder)}.dll",
            SearchOption.AllDirectories).First();

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("brindlemoor-benchmark").FullName, script = Path.Combine(folder, "script"),
        picture = Path.Combine(folder, "first.png");
        const int Minutes = 10;
        File.WriteAllText(script, $"shot {picture}\nscene Splash\nwait {Minutes * 60}\n");
        for (int run = 0; run < 3; run++)
        {
            // A picture left from the run before would end the wait below at once.
            File.Delete(picture);
            var start = Stopwatch.StartNew();
            using var process = Process.Start(
                new ProcessStartInfo("dotnet", [Program, "--drive", script, "--from", "0", "--data", Path.Combine(folder, $"{run}")]))!;
            // A program that ends without a picture must not keep this waiting forever.
            while (!File.Exists(picture) && !process.HasExited)
                Thread.Sleep(1);
            double first = start.Elapsed.TotalSeconds;
            process.WaitForExit();
            double play = start.Elapsed.TotalSeconds - first;
            // If the 600 game seconds take 10 s, this prints 60.
            Console.WriteLine($"  first picture after {first:0.00} s (goal 1), {Minutes * 60 / play:0} game seconds a second (goal 50)");
        }
        Directory.Delete(folder, true);
    }
}
