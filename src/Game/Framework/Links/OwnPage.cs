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

    static readonly FrozenDictionary<(string Name, string Language), OwnPage> All = Read(TextEntry.ReadOwn("pages.txt"));

    static readonly FrozenDictionary<string, OwnPage> ByPath = (
        from place in Places
        from page in All
        where page.Key.Name == place.Name
        select (string.Format(place.Path, page.Key.Language), page.Value)).ToFrozenDictionary(entry => entry.Item1, entry => entry.Value);

    /// <summary>Stands before the name of a page.</summary>
    public const string Beginning = "page ";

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

    /// <summary>Pages by name and language. The form is explained on top of content/pages/pages.txt.</summary>
    /// <exception cref="FormatException">Something cannot be shown; the message says where it stands.</exception>
    public static FrozenDictionary<(string Name, string Language), OwnPage> Read(IEnumerable<TextEntry> entries)
    {
        Dictionary<(string, string), OwnPage> pages = [];
        string name = "";
        foreach (var entry in entries)
            if (entry.Heading.StartsWith(Beginning))
            {
                name = entry.Heading[Beginning.Length..];
                foreach (var (language, title) in entry.ForAll())
                    if (!pages.TryAdd((name, language), new(language, title, new List<Matter>())))
                        throw entry.Fault("stands there already");
            }
            else if (name == "")
                throw entry.Fault("belongs to no page");
            else
                foreach (var (language, title, text) in entry.PairsForAll())
                    ((List<Matter>)pages[(name, language)].Matters).Add(new(entry.Heading, title, text));
        return pages.ToFrozenDictionary();
    }
}
