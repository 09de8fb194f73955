namespace Bake.Sound;

/// <summary>One file that the game loads.</summary>
/// <param name="Lufs">Loudness of its volume group.</param>
/// <param name="Tune">The score, when it is music.</param>
public sealed record Item(string Name, string File, string Group, double Lufs, bool Loops, Tune? Tune, Func<Wave> Render)
{
    double Measure(Wave wave) => Tune is null ? Loudness.OfEffect(wave) : Loudness.OfMusic(wave);

    /// <summary>Renders and brings to the level of the group, as far as it goes; tells how loud it is then.</summary>
    public (Wave Wave, double Lufs) Master()
    {
        var wave = Render();
        double lufs = Measure(wave);
        // What the limiter takes costs a little loudness, so it takes more than one look.
        for (int round = 0; round < 6 && (round == 0 || Math.Abs(Lufs - lufs) > 0.2); round++)
        {
            wave.Amplify(Math.Pow(10, Math.Min(Lufs - lufs, 40) / 20));
            Limiter.Apply(wave);
            lufs = Measure(wave);
        }
        return (wave, lufs);
    }
}

/// <summary>Sounds to be baked together, with what their list of names says of them.</summary>
public sealed class Catalogue
{
    /// <summary>How worlds colour the scores beside it.</summary>
    const string Worlds = "sound/music/worlds.txt";

    /// <summary>Two lists, so that no tune is played again because there is a new effect.</summary>
    const string Tunes = "sound/names/tunes.txt", Effects = "sound/names/effects.txt";

    sealed record Entry(string Name, string File, string Group, double Lufs, bool Loops);

    /// <param name="Changes">Pairs for <see cref="Tune.Change"/>.</param>
    sealed record Colours(string Place, int World, string Tune, string[] Changes);

    public List<Item> Items { get; } = [];

    /// <summary>Names without a sound, and sounds without a name.</summary>
    public List<string> Lost { get; } = [];

    Catalogue() { }

    /// <summary>The files of all tunes.</summary>
    public static IEnumerable<string> Scores(string content) => Recipes.FilesIn(Path.Combine(content, "sound/music"))
        .Where(file => Path.GetFileName(file) != Path.GetFileName(Worlds));

    /// <summary>Tunes of one name, of which only one would be heard, and colours that nobody would hear.</summary>
    public static IEnumerable<string> Misnamed(string content)
    {
        var scores = Scores(content).ToLookup(score => new Tune(score).Name, Path.GetFileName);
        return
        [
            .. from same in scores
               where same.Count() > 1
               select $"{string.Join(" and ", same)} are both called {same.Key}.",
            .. from colours in ColoursIn(content)
               let fault = !scores.Contains(colours.Tune) ? $"no tune is called \"{colours.Tune}\""
                   : Enum.TryParse(colours.Tune, out BgmDefine music) && Define.FileNameInWorld(music, colours.World) == Define.FileName(music)
                   ? $"Define.FileNameInWorld does not count world {colours.World} for {colours.Tune}" : null
               where fault != null
               select $"{colours.Place}: {fault}.",
        ];
    }

    public static Catalogue OfEffects(string content)
    {
        var catalogue = new Catalogue();
        var effects = Recipes.FilesIn(Path.Combine(content, "sound/effects")).SelectMany(Lines)
            .Select(line => line.Text.Split(' ', 2, StringSplitOptions.TrimEntries))
            .ToDictionary(words => words[0], words => words.ElementAtOrDefault(1) ?? "");
        foreach (var (name, file, group, lufs, loops) in Names(content, Effects))
        {
            if (!effects.ContainsKey(name))
                catalogue.Lost.Add($"{name} has no sound");
            int takes = 1;
            for (string take = ""; effects.Remove(name + take, out string? text); take = $".{++takes}")
                catalogue.Items.Add(new Item(name, file + take, group, lufs, loops, null, Read(name + take, () => new Effect(text)).Render));
        }
        catalogue.Lost.AddRange(effects.Keys.Select(name => NotNamed(name, Effects)));
        return catalogue;
    }

    /// <summary>One tune, as it is written and as some worlds colour it.</summary>
    public static Catalogue OfScore(string content, string score)
    {
        var catalogue = new Catalogue();
        // "Field01-04" is what world 4 plays in the place of Field01.
        var title = new Tune(score).Name;
        int world = title.IndexOf('-') is >= 0 and var dash ? dash : title.Length;
        if (Names(content, Tunes).Find(entry => entry.Name == title[..world]) is not var (name, file, group, lufs, loops))
        {
            catalogue.Lost.Add(NotNamed(title, Tunes));
            return catalogue;
        }

        Add(file + title[world..], Path.GetFileName(score), []);
        foreach (var colours in ColoursIn(content).Where(colours => colours.Tune == title))
            Add($"{file}-{colours.World:00}", colours.Place, colours.Changes);
        return catalogue;

        void Add(string asFile, string place, string[] changes)
        {
            var tune = new Tune(score);
            Read(place, () => // finds slips of the pen now, not halfway through a bake
            {
                foreach (var change in changes.Chunk(2))
                    tune.Change(change[0], change[1]);
                return tune.Perform();
            });
            catalogue.Items.Add(new Item(name, asFile, group, lufs, loops, tune, tune.Render));
        }
    }

    static List<Colours> ColoursIn(string content)
    {
        var all = new List<Colours>();
        foreach (var (place, line) in Lines(Path.Combine(content, Worlds)))
            if (Words(line) is not [var number, var tune, .. var changes] || changes.Length % 2 != 0
                || !int.TryParse(number, out int world) || world is < 1 or > Define.LastWorld)
                throw new FormatException($"{place}: \"{line}\" is not a world, a tune, and pairs such as: tempo 98, lead horn.");
            else if (all.Exists(colours => colours.World == world && colours.Tune == tune))
                throw new FormatException($"{place}: world {world} has colours for {tune} above.");
            else
                all.Add(new(place, world, tune, changes));
        return all;
    }

    static string NotNamed(string sound, string list) => $"{sound} is not in {list}";

    static List<Entry> Names(string content, string list)
    {
        var levels = new Dictionary<string, double>();
        var names = new List<Entry>();
        foreach (var (place, line) in Lines(Path.Combine(content, list)))
        {
            if (Words(line) is ["group", var louder, var number] && double.TryParse(number, out double lufs))
                levels[louder] = lufs;
            else if (Words(line) is [var name, var file, var group, ("loops" or "once") and var how] && levels.TryGetValue(group, out double level))
                names.Add(new(name, file, group, level, how == "loops"));
            else
                throw new FormatException($"{place}: \"{line}\" is no group and its loudness, nor a name, its file, its group, and \"loops\" or \"once\".");
        }
        var twice = names.CountBy(name => name.Name).Concat(names.CountBy(name => name.File)).Where(word => word.Value > 1);
        foreach (var same in twice)
            throw new FormatException($"\"{same.Key}\" stands twice in {list}.");
        return names;
    }

    static string[] Words(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Says where a slip of the pen is.</summary>
    static T Read<T>(string where, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (Exception slip) when (slip is FormatException or KeyNotFoundException or IndexOutOfRangeException)
        {
            throw new FormatException($"{where}: {slip.Message}", slip);
        }
    }

    /// <summary>Lines without comments, and where they stand; an indented line goes on with the one before.</summary>
    static List<(string Place, string Text)> Lines(string path)
    {
        var lines = new List<(string Place, string Text)>();
        foreach (var (i, whole) in File.ReadLines(Recipe.Allow(path)).Index())
            if (whole.Split("//")[0].TrimEnd() is not { Length: > 0 } line)
                continue;
            else if (char.IsWhiteSpace(line[0]) && lines is [.., var (place, text)])
                lines[^1] = (place, $"{text} {line.Trim()}");
            else
                lines.Add(($"{Path.GetFileName(path)}:{i + 1}", line.Trim()));
        return lines;
    }
}
