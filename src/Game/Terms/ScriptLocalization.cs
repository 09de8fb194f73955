using System.Collections.Frozen;

namespace Q8206;

/// <summary>
/// Every text that the game shows in its own words, in the current language. Each term of content/texts/catalogue.txt
/// has an accessor here, written when building; placeholders such as {0} stay in the text for whoever asks.
/// </summary>
public static partial class ScriptLocalization
{
    /// <summary>The names of the languages that there are texts in.</summary>
    public static readonly IReadOnlyList<string> Languages = ["Japanese", "English", "Korean", "Chinese (Taiwan)", "Chinese"];

    static readonly FrozenSet<string> Keys = ScriptTerms.All.ToFrozenSet();

    static readonly FrozenSet<string> Categories =
        ScriptTerms.All.Where(key => key.Contains('/')).Select(key => key[..key.IndexOf('/')]).ToFrozenSet();

    static readonly Dictionary<string, FrozenDictionary<string, string>> Tables = [];

    static FrozenDictionary<string, string> _current = FrozenDictionary<string, string>.Empty;

    /// <summary>
    /// Name of the language that all texts are in from now on, one of <see cref="Languages"/>. Until its table is loaded
    /// every text is empty.
    /// </summary>
    public static string Language
    {
        get;
        set
        {
            field = value;
            _current = Tables.GetValueOrDefault(value, FrozenDictionary<string, string>.Empty);
        }
    } = "English";

    /// <summary>The address of a language's table among the assets.</summary>
    public static string AddressOf(string language) => $"Texts/{language}.txt";

    /// <summary>Loads the texts of every language, so that it can change at once.</summary>
    public static Task Load(IAssets assets) =>
        Task.WhenAll(Languages.Select(async language => Load(language, await assets.Load<string>(AddressOf(language)) ?? "")));

    /// <summary>Takes over the texts of a language: a line for each term, its key, a tab and the text.</summary>
    public static void Load(string language, string table)
    {
        Tables[language] = table.Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split('\t', 2))
            // Each key is kept in memory only once for all languages.
            .ToFrozenDictionary(pair => Keys.TryGetValue(pair[0], out var key) ? key : pair[0], pair => pair[1].Replace("\\n", "\n"));
        if (language == Language)
            Language = language;
    }

    /// <summary>
    /// The text of a term whose name is put together at run time, or null when there is no such term. If the category does not exist, the term is
    /// looked for among those without a category.
    /// </summary>
    public static string? Find(string category, string term)
    {
        var key = Categories.Contains(category) ? $"{category}/{term}" : term;
        return Keys.Contains(key) ? TextOf(key) : null;
    }

    /// <summary>A term that the table lacks gives the empty text, which callers treat as missing.</summary>
    internal static string TextOf(string key) => _current.GetValueOrDefault(key, "");
}
