/*
 * Parses one line of text into layers, then renders them to a single wave. The constructor fills
 * the layers and the optional loop length; Render only reads them. Times stay in milliseconds and
 * shares in per cent until Render divides them. There each note becomes a Tone, its instrument
 * plays it, and a Desk gathers the results at their offsets.
 */
namespace Bake.Sound;

/// <summary>A line of content/sound/effects: layers joined by "+", each an instrument, its notes and how they are played.</summary>
public sealed class Effect
{
    sealed record Layer(string Instrument, int[] Pitches, Dictionary<string, double> How)
    {
        public double Get(string key, double other) => How.GetValueOrDefault(key, other);
    }

    readonly List<Layer> _layers = [];
    readonly double? _loop;

    /// <summary>"at 30 every 80 for 200" are milliseconds, "loud 50" and "room 20" per cent, "to g5" is a glide.</summary>
    static readonly string[] Words = ["at", "every", "for", "loud", "to", "left", "right", "room"];

    public Effect(string text)
    {
        foreach (string layer in text.Split('+', StringSplitOptions.TrimEntries))
        {
            // An empty layer still yields one empty word, so words[0] exists.
            string[] words = [.. layer.Split(' ', StringSplitOptions.RemoveEmptyEntries).DefaultIfEmpty("")];
            if (words[0] == "loop")
            {
                _loop = int.Parse(words[1]) / 1000.0;
                continue;
            }
            Orchestra.Find(words[0]);
            var pitches = new List<int>();
            var how = new Dictionary<string, double>();
            // The octave carries over within a layer, through "to" as well: in "c5 e g" all three
            // lie in octave 5.
            int octave = 4;
            for (int i = 1; i < words.Length; i++)
            {
                if (Words.Contains(words[i]))
                {
                    string value = words[++i];
                    // A glide's target may be a note or a bare pitch number; a repeated word keeps
                    // its last value.
                    how[words[i - 1]] = words[i - 1] == "to" && Notation.IsNote(value, ref octave, out int end) ? end
                        : double.Parse(value);
                }
                else if (Notation.IsNote(words[i], ref octave, out int pitch))
                    pitches.Add(pitch);
                else if (words[i] == "-")
                    pitches.Add(0);
                else
                    throw new FormatException($"\"{layer}\": what is \"{words[i]}\"?");
            }
            // Without notes the layer plays once, at c4.
            _layers.Add(new Layer(words[0], pitches.Count > 0 ? [.. pitches] : [60], how));
        }
    }

    public Wave Render()
    {
        // Three notes with "at 30 every 80 for 200" give 30 + 240 + 200 = 470 ms. A loop length
        // overrides this.
        double end = _layers.Max(l => l.Get("at", 0) + l.Get("every", 0) * l.Pitches.Length + l.Get("for", 200)) / 1000;
        var desk = new Desk(_loop ?? end);
        foreach (var layer in _layers)
            for (int i = 0; i < layer.Pitches.Length; i++)
            {
                int pitch = layer.Pitches[i];
                // A rest makes no sound, but its index still takes up one "every".
                if (pitch == 0)
                    continue;
                // From c5 to g5 is 72 to 79, so the ratio is 2^(7/12), about 1.5.
                double glide = layer.How.TryGetValue("to", out double to) ? Math.Pow(2, (to - pitch) / 12) : 1;
                var tone = new Tone(Notation.Hertz(pitch), layer.Get("for", 200) / 1000, 0.9, glide);
                // Without "every" all notes of a layer start together, as a chord.
                desk.Add(Orchestra.Find(layer.Instrument).Play(tone), (layer.Get("at", 0) + i * layer.Get("every", 0)) / 1000,
                    layer.Get("loud", 100) / 100, (layer.Get("right", 0) - layer.Get("left", 0)) / 100, layer.Get("room", 0) / 100);
            }
        return desk.Finish(_loop is null ? null : 0) with { IsJingle = IsJingle };
    }

    /// <summary>Whether it sings, and in C. What is meant to hurt has notes of its own.</summary>
    bool IsJingle
    {
        get
        {
            int[] tones = [.. _layers.Where(layer => !Orchestra.Find(layer.Instrument).Office).SelectMany(layer => layer.Pitches)
                .Where(pitch => pitch != 0).Select(pitch => pitch % 12).Distinct()];
            // Octaves fold together, so c4 and c5 count as one tone; a single f# (66 % 12 = 6)
            // rules the jingle out.
            return _loop is null && tones.Length > 1 && tones.All(tone => tone is 0 or 2 or 4 or 5 or 7 or 9 or 11);
        }
    }
}
