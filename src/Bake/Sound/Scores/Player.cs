namespace Bake.Sound;

/// <summary>One note, in seconds from the start of the tune.</summary>
public sealed record Note(Part Part, int Pitch, double At, double Length, double Force);

/// <summary>Reads one line of a section word by word, and adds what it plays to the notes.</summary>
sealed class Player(Part part, int key, List<Note> notes)
{
    readonly Instrument _instrument = Orchestra.Find(part.Instrument);
    readonly List<int> _held = [];   // places in the notes of what still sounds
    string _last = "", _under = "";
    int _octave = 4, _ground = part.Low + 8;

    /// <param name="swell">How loud the whole band plays just now.</param>
    public void Read(string word, double at, double end, Chord chord, double swell = 1)
    {
        bool moved = chord.Name != _under;
        // What is held moves along when the chord changes; a note written by name stays.
        if (word == "." && moved && _held.Count > 0 && !_instrument.Office && IsPattern(_last))
            word = _last;
        if (word == ".")
        {
            foreach (int i in _held)
                notes[i] = notes[i] with { Length = end - notes[i].At };
            return;
        }
        _held.Clear();
        if (word == "-")
            return;
        _last = word;
        _under = chord.Name;

        string core = word.TrimEnd('!', '\'');
        double length = (end - at) * (word.EndsWith('\'') ? 0.45 : 1);
        // Nobody plays like a machine: some notes come a little softer, some a little late.
        double force = 0.82 + 0.05 * Math.Sin(notes.Count * 2.4), late = 0.003 + 0.003 * Math.Sin(notes.Count * 1.7);
        if (word.Contains('!') || core == "X")
            force += 0.13;
        if (core == "o")
            force *= 0.55;
        if (moved && part.Bass && IsPattern(core))
            core = "1";   // the bass names each new chord
        var pitches = Pitches(core, chord);
        if (!_instrument.Office)
            force = Math.Min(1.1, force * swell);
        if (!IsPattern(core))
            force *= 1 + Math.Clamp((pitches[0] - part.Shift - 74) * 0.012, -0.12, 0.12); // who climbs, leans in
        for (int i = 0; i < pitches.Length; i++)
        {
            if (i > 0 && _instrument is Pluck)
                late += 0.011;   // a hand runs over the strings
            _held.Add(notes.Count);
            notes.Add(new Note(part, pitches[i], at + late, length - late, force / Math.Sqrt(pitches.Length)));
        }
    }

    static bool IsPattern(string word) => word[0] is 'x' or 'X' or 'o' or (>= '1' and <= '9');

    int[] Pitches(string word, Chord chord)
    {
        int shift = _instrument.Office ? 0 : key + part.Shift;
        if (Notation.IsNote(word, ref _octave, out int pitch))
            return [pitch + shift];
        if (part.Bass)
        {
            // The bass takes the nearest way from chord to chord, up or down, within a good octave.
            _ground = Enumerable.Range(part.Low, 17).Where(p => (p - chord.Bass) % 12 == 0).MinBy(p => Math.Abs(p - _ground));
        }
        int low = part.Bass ? _ground : part.Low;
        if (int.TryParse(word, out int n))
            return [chord.Tone(n, low, part.Bass) + shift];
        if (!IsPattern(word))
            throw new FormatException($"{part.Name} cannot read \"{word}\"");
        return _instrument.Office ? [60] : [.. chord.Tones.Select((_, i) => chord.Tone(i + 1, low, part.Bass) + shift)];
    }
}
