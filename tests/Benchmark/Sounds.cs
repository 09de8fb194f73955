/*
 * Plays the game by script while its sound is recorded, cuts one stretch for each scene out of the
 * recording, and prints how loud it is. Run does this for a new company and for one that
 * Evenings.Found has prepared. Listen drives the program and takes the times of the acts from its
 * log; Read fetches the samples between two of them, and Print measures them.
 */
using System.Diagnostics;
using Bake.Sound;

namespace Benchmark;

/// <summary>
/// What players hear in each scene: how loud it is on the whole, between -22 and -16 LUFS, its highest peak, and its longest silence.
/// Peaks above -0.9 dB have been rounded.
/// </summary>
static class Sounds
{
    /// <summary>
    /// The line break at the end lets the next act follow directly.
    /// </summary>
    const string Trip = "until Locker 120 Dispatch 320,520\ntap Select\ntap Stage1\ntap Go\nscene Sugoroku 60\n";

    /// <summary>The way to each scene. What its last act lasts is listened to.</summary>
    static readonly (string Scene, string Way)[]
        New =
        [
            ("title", "scene Title\ntap 320,500\nsee \"Tap to start\"\nwait 20"), ("office", "tap 320,500\nscene OfficeTop\nwait 20"),
            ("board", $"{Trip}see Die1\nwait 20"), ("small fight", Evenings.Fight),
            ("receipt", "tap MenuButton\ntap home\ntap Yes\nwait 8"),
        ],
        Old = [("large fight", $"start\nscene OfficeTop 60\n{Trip}{Evenings.Fight}")];

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("brindlemoor-benchmark").FullName, old = Path.Combine(folder, "old");
        Evenings.Found(old);
        Listen(New, Path.Combine(folder, "new"), Evenings.FirstEvening);
        // Nothing has to be played before, as the data folder has already been filled.
        Listen(Old, old, "");
        Directory.Delete(folder, true);
    }

    static void Listen((string Scene, string Way)[] scenes, string data, string before)
    {
        string script = $"{data}.txt", sound = $"{data}.wav";
        if (before != "")
        {
            File.WriteAllText(script, before);
            // This run goes without --sound, so the preparation is not in the recording; the next
            // run continues on the same data.
            Start(Starts.Program, "--drive", script, "--data", data, "--seed", "1");
        }
        // The extra act gives the last scene an end, since a stretch lasts until the next act
        // begins.
        File.WriteAllLines(script, [.. scenes.Select(scene => scene.Way), "wait 0"]);
        Start(Starts.Program, "--drive", script, "--data", data, "--seed", "1", "--sound", sound);

        // The number before the arrow is the time at which an act began, in seconds of the
        // recording.
        double[] acts = [.. File.ReadLines($"{data}.log").Where(line => line.Contains("  > ")).Select(line => double.Parse(line.Split("  > ")[0]))];
        int last = -1;
        foreach (var (scene, way) in scenes)
        {
            // Each line of a way counts as one act. The title has four, so its last is act 3; the
            // office has three more, so its last is act 6.
            last += way.Split('\n').Length;
            if (last + 1 >= acts.Length)
                throw new InvalidOperationException($"The way to the {scene} was not found");
            Print(scene, Read(sound, acts[last], acts[last + 1]));
        }
    }

    static void Start(string program, params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, .. arguments]) { RedirectStandardOutput = true })!;
        // The output is read to its end before the wait, because a full pipe would block the
        // program for good.
        process.StandardOutput.ReadToEnd();
        process.WaitForExit();
    }

    static Wave Read(string path, double from, double to)
    {
        const int header = 44, frameBytes = 4;
        using var file = File.OpenRead(path);
        // The cast rounds down to a whole frame before the multiplication; otherwise the position
        // could fall inside a sample or swap left and right.
        file.Position = header + frameBytes * (long)(from * Packets.Rate);
        var samples = new short[2 * (int)((to - from) * Packets.Rate)];
        // If the recording ends early, the rest of the array stays zero and counts as silence.
        file.ReadAtLeast(System.Runtime.InteropServices.MemoryMarshal.AsBytes(samples.AsSpan()), 2 * samples.Length, throwOnEndOfStream: false);
        float[] Side(int first) => [.. samples.Where((_, i) => i % 2 == first).Select(sample => sample / (float)short.MaxValue)];
        return new(Side(0), Side(1));
    }

    static void Print(string scene, Wave wave)
    {
        // As a level this is about -54 dB. One frame in which either side reaches it ends a
        // silence.
        const float audible = 0.002f;
        int silent = 0, longest = 0;
        for (int i = 0; i < wave.Left.Length; i++)
            longest = Math.Max(longest, silent = Math.Max(Math.Abs(wave.Left[i]), Math.Abs(wave.Right[i])) < audible ? silent + 1 : 0);
        Console.WriteLine($"  {scene,-12} {Loudness.OfMusic(wave),6:0.0} LUFS   peak {20 * Math.Log10(wave.Peak),5:0.0} dB   "
            + $"longest silence {(double)longest / Packets.Rate,4:0.0} s of {wave.Seconds:0}");
    }
}
