namespace Bake.Sound;

/// <summary>What can be heard is mostly taste; what can be counted is checked here.</summary>
public static class Checks
{
    // The motif as steps in semitones, in major and in minor. Its eighth note hangs in the air;
    // only the last scene lets it fall home, one step instead of a third.
    static readonly int[][] Motif = [[5, 2, 2, 5, -2, -5], [5, 2, 1, 5, -1, -5]];
    const int Open = -3, Home = -2;
    const string LastScene = "Comic3";

    /// <summary>Everything that is wrong with a sound, in words.</summary>
    public static IEnumerable<string> Run(Item item, Wave wave, double lufs) =>
        Sound(item, wave, lufs).Concat(item.Tune is { } tune ? Score(tune) : []);

    static IEnumerable<string> Sound(Item item, Wave wave, double lufs)
    {
        if (Math.Abs(lufs - item.Lufs) > 1)
            yield return $"is at {lufs:0.0} LUFS, its group at {item.Lufs:0.0}";
        if (wave.Peak > 0.97)
            yield return "clips";
        if (item.Loops != wave.Loop >= 0)
            yield return item.Loops ? "should loop" : "should not loop";
        if (item.Tune is not null && wave.Seconds is < 45 or > 130)
            yield return $"lasts {wave.Seconds:0} s, not 45 to 130";
        if (item.Tune is null && wave.Seconds > (item.Group == "jingle" ? 16 : 8))
            yield return $"lasts {wave.Seconds:0.0} s";
        foreach (var side in new[] { wave.Left, wave.Right })
        {
            if (wave.Loop >= 0 && Seam(side, wave.Loop) is > 1.5 and var step)
                yield return $"clicks where it loops ({step:0.0})";
            if (wave.Loop < 0 && Math.Abs(side[^1]) > 0.002)
                yield return "is cut off at the end";
        }
    }

    /// <summary>The step across the seam, compared with the largest step close to it. A note that begins there makes it 1, a click more.</summary>
    static double Seam(float[] side, int loop)
    {
        int near = Math.Min(2000, (side.Length - loop) / 2);
        double largest = 1e-4;
        for (int i = 1; i < near; i++)
            largest = Math.Max(largest, Math.Max(Math.Abs(side[loop + i] - side[loop + i - 1]), Math.Abs(side[^i] - side[^(i + 1)])));
        return Math.Abs(side[loop] - side[^1]) / largest;
    }

    static IEnumerable<string> Score(Tune tune)
    {
        var notes = tune.Perform();
        var voices = notes.Where(n => !Orchestra.Find(n.Part.Instrument).Office).ToList();
        bool open = false, closed = false;
        foreach (var voice in voices.GroupBy(n => n.Part))
        {
            var steps = voice.OrderBy(n => n.At).Select(n => n.Pitch).ToList() is var line
                ? line.Zip(line.Skip(1), (a, b) => b - a).Where(step => step != 0).ToList() : [];   // repeated notes count once
            for (int i = 0; i + 7 < steps.Count; i++)
            {
                if (!Motif.Any(m => m.SequenceEqual(steps[i..(i + 6)])))
                    continue;
                open |= steps[i + 6] == Open;
                closed |= steps[i + 6] == Home || (steps[i + 6] == Open && steps[i + 7] == 1);
            }
        }
        if (!open)
            yield return "never quotes the motif";
        if (closed != (tune.Name == LastScene))
            yield return closed ? "closes the motif too early" : "leaves the motif open";

        // A semitone between the tune and what lies under it hurts when it is held.
        foreach (var high in voices.Where(n => n.Part.Name is "lead" or "second"))
            foreach (var low in voices.Where(n => n.At < high.At + high.Length && high.At < n.At + n.Length && n.Part != high.Part))
            {
                double together = Math.Min(high.At + high.Length, low.At + low.Length) - Math.Max(high.At, low.At);
                int apart = Math.Abs(high.Pitch - low.Pitch);
                if (together > 0.3 && (apart == 1 || (low.Part.Bass && apart % 12 == 1 && high.Pitch > low.Pitch)))
                    yield return $"{high.Part.Name} and {low.Part.Name} rub at {high.At:0.0} s ({high.Pitch} on {low.Pitch})";
            }
    }
}
