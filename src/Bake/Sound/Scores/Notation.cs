namespace Bake.Sound;

/// <summary>Reads notes, chords and bars. Pitches are counted in semitones; c4 is 60.</summary>
public static class Notation
{
    public static double Hertz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    /// <summary>Reads "c5", "f#" or "bb3". A note without a number stays in the octave of the one before.</summary>
    public static bool IsNote(string word, ref int octave, out int pitch)
    {
        pitch = 0;
        if (word.Length == 0 || word[0] is < 'a' or > 'g')
            return false;
        int at = 1, step = Step(word, ref at);
        if (at < word.Length && !int.TryParse(word[at..], out octave))
            return false;
        pitch = 12 * (octave + 1) + step;
        return true;
    }

    /// <summary>The semitones of a letter above c, with the # or b that may follow it.</summary>
    internal static int Step(string word, ref int at)
    {
        int step = "c d ef g a b".IndexOf(char.ToLowerInvariant(word[0]));
        if (step < 0)
            throw new FormatException($"\"{word}\" begins with no note");
        for (; at < word.Length && word[at] is '#' or 'b'; at++)
            step += word[at] == '#' ? 1 : -1;
        return step;
    }

    /// <summary>The words of a bar share its time evenly; words joined by a comma share the time of one.</summary>
    public static IEnumerable<(string Word, double At, double Length)> Share(string bar)
    {
        var words = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (int i = 0; i < words.Length; i++)
        {
            var parts = words[i].Split(',');
            double length = 1.0 / words.Length / parts.Length;
            for (int k = 0; k < parts.Length; k++)
                yield return (parts[k], i / (double)words.Length + k * length, length);
        }
    }
}

/// <summary>A chord such as "Am7" or "C/E".</summary>
public sealed record Chord(string Name, int Bass, int[] Tones)
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["dim"] = [0, 3, 6], ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8], ["sus4"] = [0, 5, 7], ["7sus4"] = [0, 5, 7, 10], ["sus2"] = [0, 2, 7], ["add9"] = [0, 2, 4, 7], ["5"] = [0, 7],
        ["9"] = [0, 2, 4, 10], ["7b9"] = [0, 1, 4, 10],
    };

    public static Chord Read(string text)
    {
        var halves = text.Split('/');
        int at = 1, root = Notation.Step(halves[0], ref at), under = 1;
        if (!Kinds.TryGetValue(halves[0][at..], out var kind))
            throw new FormatException($"no chord \"{text}\"");
        return new Chord(text, halves.Length > 1 ? Notation.Step(halves[1], ref under) : root, [.. kind.Select(k => root + k)]);
    }

    /// <summary>The nth tone of the chord, counted upwards from <paramref name="low"/>.</summary>
    /// <param name="fromBass">The first tone is the bass note: for whoever plays the bass.</param>
    public int Tone(int n, int low, bool fromBass)
    {
        int pitch = low;
        if (fromBass)
        {
            while (Away(pitch, Bass))
                pitch++;
            if (n-- == 1)
                return pitch++;
            pitch++;
        }
        for (; ; pitch++)
            if (Tones.Any(t => !Away(pitch, t)) && --n == 0)
                return pitch;
    }

    static bool Away(int pitch, int tone) => (pitch - tone) % 12 != 0;
}
