namespace Q8206.Util;

/// <summary>Words for players as content holds them: a heading, and below it, indented, a line for each language. # begins a remark.</summary>
/// <param name="Place">The file and the line of the heading.</param>
/// <param name="Texts">By language, as content writes it. A line for "all" stands for each of them.</param>
internal sealed record TextEntry(string Heading, string Place, IReadOnlyDictionary<string, string> Texts)
{
    /// <summary>Languages as content writes them, and as addresses and mail do.</summary>
    static readonly Dictionary<string, string> Languages = new() { ["ja"] = "jp", ["en"] = "en", ["ko"] = "kr", ["tw"] = "tw", ["cn"] = "cn" };

    /// <param name="file">For the places.</param>
    /// <exception cref="FormatException">A line makes no sense; the message says which.</exception>
    public static IEnumerable<TextEntry> Read(string file, IEnumerable<string> lines)
    {
        string heading = "", place = "";
        Dictionary<string, string> texts = [];
        int number = 0;
        foreach (string line in lines.Select(static line => line.TrimEnd()))
        {
            number++;
            if (line == "" || line.TrimStart()[0] == '#')
                continue;
            string[] words = line.Split((char[]?)null, 2, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            string language = words[0], here = $"{file}:{number}";
            if (char.IsWhiteSpace(line[0]))
            {
                foreach (string one in language == "all" ? Languages.Keys : (IEnumerable<string>)[language])
                    if (heading == "" || !Languages.ContainsKey(one) || !texts.TryAdd(one, words.ElementAtOrDefault(1) ?? ""))
                        throw new FormatException($"{here}: \"{line.TrimStart()}\" is no text of a new language.");
                continue;
            }
            if (Languages.ContainsKey(language))
                throw new FormatException($"{here}: \"{line}\" is not indented.");
            if (heading != "")
                yield return new(heading, place, texts);
            (heading, place, texts) = (line, here, []);
        }
        if (heading != "")
            yield return new(heading, place, texts);
    }

    /// <summary>Those of a file that is part of this program.</summary>
    public static IEnumerable<TextEntry> ReadOwn(string file)
    {
        using var text = new StreamReader(typeof(TextEntry).Assembly.GetManifestResourceStream(file)!);
        return Read(file, text.ReadToEnd().Split('\n'));
    }

    /// <summary>The texts by language as it is sent. Nobody may get one that he cannot read.</summary>
    /// <exception cref="FormatException">A language is missing.</exception>
    public IEnumerable<(string Language, string Text)> ForAll()
    {
        string[] missing = [.. Languages.Keys.Where(language => Texts.GetValueOrDefault(language, "") == "")];
        return missing.Length == 0 ? Languages.Select(language => (language.Value, Texts[language.Key]))
            : throw Fault($"has no text in {string.Join(", ", missing)}");
    }

    /// <summary>The same for those that consist of a title and a text: "  en TITLE | TEXT".</summary>
    /// <exception cref="FormatException">A language is missing, or a part of it.</exception>
    public IEnumerable<(string Language, string Title, string Text)> PairsForAll() =>
        ForAll().Select(one => one.Text.Split(" | ") is [var title, var text]
            ? (one.Language, title, text) : throw Fault($"has no title and text, parted by \" | \": {one.Text}"));

    public FormatException Fault(string what) => new($"{Place}: \"{Heading}\" {what}");
}
