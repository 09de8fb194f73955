using System.Globalization;

namespace Bake.Sound;

/// <summary>One file that the game loads.</summary>
/// <param name="Lufs">Loudness of its volume group.</param>
/// <param name="Tune">The score, when it is music.</param>
public sealed record Item(string Name, string File, string Group, double Lufs, bool Loops, Tune? Tune, Func<Wave> Render)
{
    public double Measure(Wave wave) => Tune is null ? Loudness.OfEffect(wave) : Loudness.OfMusic(wave);

    /// <summary>Renders and brings to the level of the group.</summary>
    public Wave Master()
    {
        var wave = Render();
        // What the limiter takes costs a little loudness, so it takes more than one look.
        for (int round = 0; round < 6 && Lufs - Measure(wave) is var missing && (round == 0 || Math.Abs(missing) > 0.2); round++)
        {
            wave.Amplify(Math.Pow(10, Math.Min(missing, 40) / 20));
            Limiter.Apply(wave);
        }
        return wave;
    }
}

/// <summary>Everything in names.txt, with the scores and effects that belong to it.</summary>
public sealed class Catalogue
{
    public List<Item> Items { get; } = [];

    /// <summary>Names without a sound, and sounds without a name.</summary>
    public List<string> Lost { get; } = [];

    public Catalogue(string folder)
    {
        var tunes = Directory.GetFiles(Path.Combine(folder, "music"), "*.txt").Where(f => !f.EndsWith("worlds.txt"))
            .ToDictionary(f => new Tune(f).Name);
        var effects = Directory.GetFiles(Path.Combine(folder, "effects"), "*.txt").SelectMany(Lines)
            .ToDictionary(l => l.Split(' ')[0], l => l[l.IndexOf(' ')..].Trim());
        var worlds = Lines(Path.Combine(folder, "music", "worlds.txt")).Select(l => l.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToList();
        var levels = new Dictionary<string, double>();

        foreach (var words in Lines(Path.Combine(folder, "names.txt")).Select(l => l.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
        {
            if (words[0] == "group")
            {
                levels[words[1]] = double.Parse(words[2], CultureInfo.InvariantCulture);
                continue;
            }
            var (name, file, group, loops) = (words[0], words[1], words[2], words[3] == "loops");
            if (tunes.Remove(name, out string? score))
            {
                Add(file, score, []);
                foreach (var world in worlds.Where(w => w[1] == name))
                    Add($"{file}-{int.Parse(world[0]):00}", score, world[2..]);
                // Some worlds have a tune of their own in its place.
                foreach (string own in tunes.Keys.Where(tune => tune.StartsWith(name + '-')).ToList())
                    if (tunes.Remove(own, out string? other))
                        Add(file + own[name.Length..], other, []);
            }
            else if (effects.Remove(name, out string? text))
            {
                AddEffect(file, text);
                for (int take = 2; effects.Remove($"{name}.{take}", out text); take++)
                    AddEffect($"{file}.{take}", text);
            }
            else
                Lost.Add($"{name} has no sound");

            void AddEffect(string asFile, string how) =>
                Items.Add(new Item(name, asFile, group, levels[group], loops, null, Read(name, () => new Effect(how)).Render));

            void Add(string asFile, string score, string[] changes)
            {
                var tune = new Tune(score);
                foreach (var change in changes.Chunk(2))
                    tune.Change(change[0], change[1]);
                Read(Path.GetFileName(score), tune.Perform);   // finds slips of the pen now, not halfway through a bake
                Items.Add(new Item(name, asFile, group, levels[group], loops, tune, tune.Render));
            }
        }
        Items.Sort((a, b) => (a.Tune is null).CompareTo(b.Tune is null));   // the long ones first, so that no core waits for them at the end
        Lost.AddRange(tunes.Keys.Concat(effects.Keys).Select(name => $"{name} is not in names.txt"));
    }

    /// <summary>Says where a slip of the pen is.</summary>
    static T Read<T>(string where, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (FormatException slip)
        {
            throw new FormatException($"{where}: {slip.Message}", slip);
        }
    }

    /// <summary>Lines without comments; an indented line goes on with the one before.</summary>
    static IEnumerable<string> Lines(string path) => File.ReadAllText(path).Replace("\r", "").Replace("\n ", " ").Split('\n')
        .Select(l => l.Split("//")[0].Trim()).Where(l => l != "");
}
