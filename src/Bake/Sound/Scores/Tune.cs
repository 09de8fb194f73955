namespace Bake.Sound;

/// <summary>A place in the band and whoever sits there.</summary>
/// <param name="Low">Lowest tone that the numbers of a pattern reach.</param>
/// <param name="Bass">Plays the ground: its numbers count from the bass note of the chord.</param>
/// <param name="Shift">Semitones by which it sounds higher than written.</param>
public sealed record Part(string Name, string Instrument, double Volume, double Side, double Room, int Low, bool Bass, int Shift = 0);

/// <summary>A tune as written in content/sound/music; the README.md there explains how to write one.</summary>
public sealed class Tune
{
    sealed class Section
    {
        public readonly Dictionary<string, List<string>> Lines = [];
        public readonly HashSet<string> Own = [];
        public string Last = "";
    }

    readonly Dictionary<string, Section> _sections = [];
    readonly Dictionary<string, Part> _parts = [];
    string[] _order = [];
    double _tempo = 100, _swing = 0.5;
    int _beats = 4, _key;

    public string Name { get; private set; } = "";
    public double Seconds { get; private set; }

    /// <summary>Second to which the end returns, or null when the tune comes to a close.</summary>
    public double? Loop { get; private set; }

    public Tune(string path) => Read(path);

    /// <summary>A score and whatever it is like.</summary>
    public static IEnumerable<string> FilesOf(string path) =>
        [path, .. Lines(path).Where(line => line.StartsWith(Like)).Select(line => Beside(path, line)).Where(File.Exists).SelectMany(FilesOf)];

    const string Like = "like ";

    static IEnumerable<string> Lines(string path) => File.ReadLines(Recipe.Allow(path)).Select(l => l.Split("//")[0].TrimEnd());

    static string Beside(string path, string line) => Path.Combine(Path.GetDirectoryName(path)!, line[Like.Length..]);

    void Read(string path)
    {
        Section? section = null;
        int number = 0;
        foreach (string line in Lines(path))
        {
            number++;
            try
            {
                if (line == "")
                    continue;
                if (line[0] == '[')
                    section = Open(line.Trim('[', ']'));
                else if (line.StartsWith(Like))
                    Read(Beside(path, line));
                else if (section is null || !line.Contains('|'))
                    Set(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
                else
                    Write(section, line);
            }
            catch (Exception e) when (e is not IOException)
            {
                throw new FormatException($"{Path.GetFileName(path)}, line {number}: {e.Message}", e);
            }
        }
    }

    /// <summary>"[B]" is a new section; "[B2 from B]" begins as a copy, and its own lines replace those of B.</summary>
    Section Open(string title)
    {
        var words = title.Split(" from ");
        var section = _sections[words[0]] = new Section();
        if (words.Length > 1)
            foreach (var (name, bars) in _sections[words[1]].Lines)
                section.Lines[name] = bars;
        return section;
    }

    /// <summary>A line without a name goes on with the one before.</summary>
    void Write(Section section, string line)
    {
        int bar = line.IndexOf('|');
        string name = line[..bar].Trim() is { Length: > 0 } own ? own : section.Last;
        if (name != "chords")
            Find(name);
        if (section.Own.Add(section.Last = name))
            section.Lines[name] = [];
        section.Lines[name].AddRange(line[(bar + 1)..].TrimEnd('|').Split('|'));
    }

    void Set(string[] words)
    {
        switch (words[0])
        {
            case "tune": Name = words[1]; break;
            case "beats": _beats = int.Parse(words[1]); break;
            case "play": _order = words[1..]; break;
            case "part":
                var said = words[3..].Chunk(2).ToDictionary(w => w[0], w => w[1]);
                double Share(string key, double other) => said.TryGetValue(key, out var v)
                    ? double.Parse(v) / 100 : other;
                int octave = 4, low = 52;
                if (said.TryGetValue("low", out var note) || said.TryGetValue("bass", out note))
                    Notation.IsNote(note, ref octave, out low);
                _parts[words[1]] = new Part(words[1], "", Share("volume", 0.8),
                    Share("right", 0) - Share("left", 0), Share("room", 0.2), low, said.ContainsKey("bass"));
                Change(words[1], words[2]);
                break;
            default: Change(words[0], words[1]); break;
        }
    }

    /// <summary>
    /// Changes tempo, swing or key, or gives a part to another instrument; "clarinet-12" plays an octave lower.
    /// Worlds colour their tunes with it.
    /// </summary>
    public void Change(string what, string value)
    {
        if (what == "tempo")
            _tempo = int.Parse(value);
        else if (what == "swing")
            _swing = int.Parse(value) / 100.0;
        else if (what == "key")
            _key = int.Parse(value);
        else
        {
            int sign = value.IndexOfAny(['-', '+']);
            _parts[what] = Find(what) with
            {
                Instrument = sign < 0 ? value : value[..sign],
                Shift = sign < 0 ? 0 : int.Parse(value[sign..]),
            };
        }
    }

    Part Find(string part) => _parts.GetValueOrDefault(part) ?? throw new FormatException($"there is no part \"{part}\"");

    /// <summary>All notes as the band plays them.</summary>
    public List<Note> Perform()
    {
        var notes = new List<Note>();
        int start = 0;
        Loop = null;
        foreach (string name in _order)
        {
            if (name == "|:")
            {
                Loop = Time(start);
                continue;
            }
            var lines = _sections[name].Lines;
            var chords = lines["chords"].SelectMany((bar, i) => Notation.Share(bar).Where(w => w.Word != ".")
                .Select(w => (At: (i + w.At) * _beats, Chord: Chord.Read(w.Word)))).ToList();
            foreach (var part in _parts.Values.Where(p => lines.ContainsKey(p.Name)))
            {
                var player = new Player(part, _key, notes);
                for (int bar = 0; bar < lines["chords"].Count; bar++)
                    foreach (var (word, share, length) in Notation.Share(lines[part.Name][bar % lines[part.Name].Count]))
                    {
                        double at = (bar + share) * _beats;
                        player.Read(word, Time(start + at), Time(start + at + length * _beats), chords.Last(c => c.At <= at + 0.001).Chord,
                            Swell(at));
                    }
            }
            start += lines["chords"].Count * _beats;
        }
        Seconds = Time(start);
        return notes;
    }

    /// <summary>How loud the band plays at a beat of a section: a bar's first note leads, and each four bars lean towards the third.</summary>
    double Swell(double at)
    {
        double beat = at % _beats, phrase = at / _beats % 4 / 4;
        double meter = beat < 0.01 ? 1.06 : Math.Abs(beat - Math.Round(beat)) < 0.01 ? 1 : 0.92;
        return meter * (0.88 + 0.22 * Math.Sin(Math.PI * Math.Pow(phrase, 1.3)));
    }

    /// <summary>Beats to seconds. Swing leans on the first half of each beat.</summary>
    double Time(double beat)
    {
        double whole = Math.Floor(beat + 1e-6), part = Math.Max(0, beat - whole);
        part = part < 0.5 ? part * 2 * _swing : _swing + (part - 0.5) * 2 * (1 - _swing);
        return (whole + part) * 60 / _tempo;
    }

    public Wave Render()
    {
        var notes = Perform();
        // An intro rings into the loop, but only the first time. So the file goes on with the first
        // seconds of the loop, and returns to the place behind them.
        double again = Loop > 0 ? Desk.Tail : 0;
        var desk = new Desk(Seconds + again);
        foreach (var (part, pitch, at, length, force) in notes)
        {
            var instrument = Orchestra.Find(part.Instrument);
            double unlike = instrument.Office ? 1 + 0.04 * Math.Sin(at * 37) : 1;   // no two knocks are the same
            var sound = instrument.Play(new Tone(Notation.Hertz(pitch) * unlike, length * 0.96, force));
            desk.Add(sound, at, part.Volume, part.Side, part.Room);
            if (at >= Loop && at < Loop + again)
                desk.Add(sound, at - Loop.Value + Seconds, part.Volume, part.Side, part.Room);
        }
        return desk.Finish(Loop + again) with { Keys = Key.Follow(notes, Seconds, Loop ?? 0, again) };
    }
}
