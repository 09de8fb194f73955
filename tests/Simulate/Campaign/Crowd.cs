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

    /// <summary>What several can play, and what each of them writes down.</summary>
    static readonly Dictionary<string, Func<Options, IEnumerable<object>>> Games = new()
    {
        ["campaign"] = Campaign.Play, ["trips"] = Trips.Play, ["fights"] = Fights.Play,
    };

    /// <summary>Leaves half of the computer to whoever works at it.</summary>
    public static List<T> Play<T>(Options options, int players)
    {
        int programs = Math.Clamp(Environment.ProcessorCount / 2, 1, players);
        var shares = Enumerable.Range(0, programs + 1).Select(i => players * i / programs).ToList();
        var all = shares.Zip(shares.Skip(1), (from, to) => Begin(options, from, to)).ToList();
        return [.. all.SelectMany(End<T>)];
    }

    /// <summary>The seeds of all players, or of those whom this program has to play.</summary>
    public static IEnumerable<uint> Seeds(Options options, int players)
    {
        int from = options.Number("from", 0), to = options.Number("to", players);
        return Enumerable.Range(options.Number("seed", 1) + from, to - from).Select(static seed => (uint)seed);
    }

    /// <summary>What each of these programs does.</summary>
    public static void PlayShare(Options options)
    {
        using var engine = Campaign.Launch();
        foreach (var written in Games[options.Word(1)](options.Rest))
            Console.WriteLine(JsonSerializer.Serialize(written, Format));
    }

    static (Process Program, Task<string> Said) Begin(Options options, int from, int to)
    {
        var program = Process.Start(new ProcessStartInfo("dotnet",
            [typeof(Crowd).Assembly.Location, "share", .. options.All, "--from", $"{from}", "--to", $"{to}"])
        {
            RedirectStandardOutput = true,
        })!;
        return (program, program.StandardOutput.ReadToEndAsync());
    }

    static IEnumerable<T> End<T>((Process Program, Task<string> Said) share)
    {
        string said = share.Said.Result;
        share.Program.WaitForExit();
        return share.Program.ExitCode == 0
            ? said.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(static line => JsonSerializer.Deserialize<T>(line, Format)!)
            : throw new InvalidOperationException("Some players have not come to an end.");
    }
}
