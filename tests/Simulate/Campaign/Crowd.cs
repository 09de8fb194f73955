using System.Diagnostics;
using System.Text.Json;

namespace Simulate;

/// <summary>
/// Many players at once. A program knows only one company, so several programs share them and hand back what each player has written down. What
/// comes of it is the same as if one had played for all.
/// </summary>
static class Crowd
{
    static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    /// <summary>Leaves half of the computer to whoever works at it.</summary>
    public static List<Diary> Play(Options options, int players)
    {
        int programs = Math.Clamp(Environment.ProcessorCount / 2, 1, players), seed = options.Number("seed", 1);
        var shares = Enumerable.Range(0, programs + 1).Select(i => players * i / programs).ToList();
        var all = shares.Zip(shares.Skip(1), (from, to) => Begin(options.With("players", to - from).With("seed", seed + from))).ToList();
        return [.. all.SelectMany(End)];
    }

    /// <summary>What each of these programs does.</summary>
    public static void PlayShare(Options options)
    {
        using var engine = Campaign.Launch();
        foreach (var diary in Campaign.Play(options))
            Console.WriteLine(JsonSerializer.Serialize(diary, Format));
    }

    static (Process Program, Task<string> Said) Begin(Options options)
    {
        var program = Process.Start(new ProcessStartInfo("dotnet", [typeof(Crowd).Assembly.Location, "share", .. options.All])
        {
            RedirectStandardOutput = true,
        })!;
        return (program, program.StandardOutput.ReadToEndAsync());
    }

    static IEnumerable<Diary> End((Process Program, Task<string> Said) share)
    {
        string said = share.Said.Result;
        share.Program.WaitForExit();
        return share.Program.ExitCode == 0
            ? said.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(static line => JsonSerializer.Deserialize<Diary>(line, Format)!)
            : throw new InvalidOperationException("Some players have not come to an end.");
    }
}
