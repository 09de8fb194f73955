using System.Collections.Frozen;

namespace Q8206.Util;

/// <summary>One of the game's own pages, such as the help: a title, and sections below it.</summary>
/// <param name="Language">The language as it is written in addresses: jp, en, kr, tw or cn.</param>
internal sealed record OwnPage(string Language, string Title, IReadOnlyList<OwnPage.Matter> Matters)
{
    /// <summary>A question and its answer, or a clause and its text, with the name of an icon.</summary>
    public sealed record Matter(string Icon, string Title, string Text);

    /// <summary>The paths of the pages, which are the same on every host; {0} is the language.</summary>
    static readonly (string Name, string Path)[] Places =
    [
        ("terms", "/html/prod/{0}/terms/license_{0}.html"), ("privacy", "/html/prod/{0}/terms/privacypolicy_{0}.html"),
        ("help", "/prod/html/{0}/index.html"), ("links", "/prod/html/{0}/about_collabomission.html"), ("support", "/games-support-{0}/"),
    ];

    /// <summary>Languages as content writes them, and as addresses and mail do.</summary>
    static readonly Dictionary<string, string> Languages = new() { ["ja"] = "jp", ["en"] = "en", ["ko"] = "kr", ["tw"] = "tw", ["cn"] = "cn" };

    static readonly FrozenDictionary<(string Name, string Language), OwnPage> All = ReadAll();

    static readonly FrozenDictionary<string, OwnPage> ByPath = (
        from place in Places
        from page in All
        where page.Key.Name == place.Name
        select (string.Format(place.Path, page.Key.Language), page.Value)).ToFrozenDictionary(entry => entry.Item1, entry => entry.Value);

    public static OwnPage Get(string name, string language) => All[(name, language)];

    public static string PathOf(string name, string language) => string.Format(Places.First(place => place.Name == name).Path, language);

    /// <summary>The page at the path of an address; what follows a "?" doesn't matter.</summary>
    public static OwnPage? Find(string path) => ByPath.GetValueOrDefault(path.Split('?')[0]);

    /// <param name="word">What only whoever shows the page knows.</param>
    public OwnPage With(string word) => this with
    {
        Title = string.Format(Title, word),
        Matters = [.. Matters.Select(matter => matter with { Text = string.Format(matter.Text, word) })],
    };

    static FrozenDictionary<(string, string), OwnPage> ReadAll()
    {
        using var text = new StreamReader(typeof(OwnPage).Assembly.GetManifestResourceStream("OwnPages")!);
        return Read(text);
    }

    /// <summary>Pages by name and language. The form is explained on top of content/pages/pages.txt.</summary>
    public static FrozenDictionary<(string Name, string Language), OwnPage> Read(TextReader text)
    {
        Dictionary<(string, string), OwnPage> pages = [];
        string name = "", icon = "";
        bool isTitle = false;
        while (text.ReadLine()?.TrimEnd() is { } line)
        {
            if (line is "" or ['#', ..])
                continue;
            if (!char.IsWhiteSpace(line[0]))
            {
                isTitle = line.StartsWith("page ");
                if (isTitle)
                    name = line[5..];
                else
                    icon = line;
                continue;
            }
            var (language, parts) = ReadText(line);
            if (isTitle)
                pages[(name, language)] = new(language, parts[0], new List<Matter>());
            else
                ((List<Matter>)pages[(name, language)].Matters).Add(new(icon, parts[0], parts[1]));
        }
        return pages.ToFrozenDictionary();
    }

    /// <summary>A line such as "  ja TITLE | TEXT".</summary>
    /// <returns>The language as it is sent.</returns>
    public static (string Language, string[] Parts) ReadText(string line)
    {
        line = line.Trim();
        return (Languages[line[..2]], line[3..].Split(" | ", 2));
    }
}
