namespace Bake.Sound;

/// <summary>Finds the key in which a jingle goes with a tune, moment by moment: the office band listens to itself.</summary>
static class Key
{
    /// <summary>Semitones. More would make a fanfare run or drag.</summary>
    const int Most = 3;

    /// <summary>Seconds for which a jingle is heard, and around which the tune tells its scale.</summary>
    const double Jingle = 1, Around = 4;

    /// <summary>What jingles in C stand on, and what they sing.</summary>
    static readonly int[] Chord = [0, 4, 7], Melody = [0, 2, 4, 7, 9];

    /// <param name="again">Seconds of the loop that follow the end once more.</param>
    public static sbyte[] Follow(IReadOnlyCollection<Note> notes, double seconds, double loop, double again)
    {
        Note[] sung = [.. notes.Where(note => !Orchestra.Find(note.Part.Instrument).Office)];
        var keys = new sbyte[(int)Math.Ceiling((seconds + again) * Stage.Sound.KeysASecond)];
        int key = 0;
        for (int i = 0; i < keys.Length; i++)
        {
            double at = i / (double)Stage.Sound.KeysASecond;
            if (at >= seconds)
                at += loop - seconds;
            double[] now = Heard(sung, at, at + Jingle), near = Heard(sung, at - Around, at + Jingle + Around);
            int last = key;
            keys[i] = (sbyte)(key = Enumerable.Range(-Most, 2 * Most + 1).MinBy(to =>
                8 * Chord.Sum(tone => now[Tone(tone + to + 1)] + now[Tone(tone + to - 1)]) // a semitone beside the chord rubs
                + 0.5 * Melody.Count(tone => near[Tone(tone + to)] < 0.02) // nobody else sings that
                + 0.1 * Math.Abs(to) + (to == last ? 0 : 0.2)));
        }
        return keys;
    }

    static int Tone(int pitch) => (pitch + 12) % 12;

    /// <summary>What part each of the twelve tones has in all that is heard meanwhile.</summary>
    static double[] Heard(Note[] notes, double from, double to)
    {
        var tones = new double[12];
        foreach (var note in notes)
            tones[note.Pitch % 12] += Math.Max(0, Math.Min(to, note.At + note.Length) - Math.Max(from, note.At));
        double all = tones.Sum();
        return all == 0 ? tones : [.. tones.Select(tone => tone / all)];
    }
}
