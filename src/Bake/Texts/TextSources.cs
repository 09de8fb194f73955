using System.Text.RegularExpressions;
using Bake.Tables;
using Brindlemoor.Generators;

namespace Bake.Texts;

/// <summary>What is written for one term: where it stands and its text by language code.</summary>
public sealed record TermText(string Key, string Place, IReadOnlyDictionary<string, string> Texts);

/// <summary>
/// Reads content/texts: a file for each category (Default.txt holds the terms without one), in it the name of a term and
/// below it, indented, a line for each language.
/// <para>Where texts follow a rule it is written once: a run of terms (Equip_6..10), or several terms side by side, share
/// their lines, and in these [a|b|c] gives each term its word in turn, counted by the term's last number. Words and
/// numbers that many texts need have a name in lists.txt and stand as [name]; so do the texts of a whole category, as in
/// "Bring a relic from [WorldName]".</para>
/// <para>Numbers of content/tables stand as [relics.Amount]: that is the cell of the row whose Item, or else Id, is the term's last number.
/// Those that are compiled into the game stand as [rules.NormaTurns] and in <see cref="Rules"/>.</para>
/// <para>The folder screens holds words that only one screen prints; they are no terms, and their keys have a point. In the folder stories
/// each term is followed by the number of its talker, and its category is what stands before its own number.</para>
/// </summary>
public sealed partial class TextSources
{
    /// <summary>The languages by their codes in the files.</summary>
    public static readonly IReadOnlyDictionary<string, Language> Languages = new Dictionary<string, Language>
    {
        ["ja"] = Language.Japanese,
        ["en"] = Language.English,
        ["ko"] = Language.Korean,
        ["tw"] = Language.TraditionalChinese,
        ["cn"] = Language.SimplifiedChinese,
    };

    public static string CodeOf(Language language) => Languages.First(known => known.Value == language).Key;

    readonly string _folder;
    readonly Dictionary<string, IReadOnlyDictionary<string, string>> _lists;
    readonly Dictionary<string, IReadOnlyDictionary<string, SheetRow>> _tables = [];

    public TextSources(string folder)
    {
        _folder = folder;
        _lists = Entries(Path.Combine(folder, "lists.txt")).ToDictionary(entry => entry.Heading,
            entry => entry.Texts.Values.CountBy(text => text.Count(letter => letter == '|')).Count() < 2 ? entry.Texts
                : throw new FormatException($"{entry.Place}: \"{entry.Heading}\" has more words in one language than in another."));
        var screens = Path.Combine(folder, "screens");
        Terms =
        [
            .. Recipes.FilesIn(folder).Where(file => char.IsUpper(Path.GetFileName(file)[0])).SelectMany(file => Read(file, '/')),
            .. Directory.Exists(screens)
                ? Recipes.FilesIn(screens).SelectMany(file => Read(file, '.'))
                : [],
            .. Directory.Exists(Stories)
                ? from file in Recipes.FilesIn(Stories)
                  from entry in Entries(file)
                  let name = entry.Heading.Split(' ')[0]
                  select new TermText($"{name.Split('_')[0]}/{name}", entry.Place, entry.Texts)
                : [],
        ];
    }

    /// <summary>The texts of one file as they are written, for whoever needs no others: nothing is filled into brackets.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> Plain(string file) =>
        Entries(file).ToDictionary(entry => entry.Heading, entry => entry.Texts);

    /// <summary>The folder of what people say.</summary>
    public string Stories => Path.Combine(_folder, "stories");

    /// <summary>Every term that has texts, file by file.</summary>
    public IReadOnlyList<TermText> Terms { get; }

    /// <summary>The words or numbers of a list in lists.txt, for tables that must agree with the texts.</summary>
    public string[] List(string name) =>
        _lists.GetValueOrDefault(name)?["en"].Split('|') ?? throw new FormatException($"lists.txt has no \"{name}\".");

    IEnumerable<TermText> Read(string file, char separator)
    {
        var category = Path.GetFileNameWithoutExtension(file);
        return from entry in Entries(file)
               from name in entry.Heading.Split(' ').SelectMany(TermRuns.Expand)
               select new TermText(
                   category == "Default" ? name : $"{category}{separator}{name}",
                   entry.Place,
                   entry.Texts.ToDictionary(text => text.Key, text => Fill(text.Value, name, text.Key)));
    }

    string Fill(string text, string term, string language) => Brackets().Replace(text, brackets =>
    {
        var words = brackets.Groups[1].Value;
        if (words.StartsWith("rules."))
            return Rules.Numbers.GetValueOrDefault(words["rules.".Length..], brackets.Value);
        if (words.Split('.') is [var table, var column] && FindTable(table)?.GetValueOrDefault(LastNumber().Match(term).Value) is { } row)
            return row.Cells.GetValueOrDefault(column, brackets.Value);
        return (FindList(words)?.GetValueOrDefault(language) ?? words).Split('|') is [_, _, ..] choices
            && LastNumber().Match(term) is { Success: true } number
            ? choices[(int.Parse(number.Value) - 1) % choices.Length]
            : brackets.Value;
    });

    IReadOnlyDictionary<string, SheetRow>? FindTable(string name)
    {
        var file = Path.Combine(_folder, "..", "tables", name + ".txt");
        if (!_tables.ContainsKey(name) && File.Exists(file))
            _tables[name] = Sheet.Read(file).GroupBy(row => row.Cells.GetValueOrDefault("Item", row["Id"])).ToDictionary(row => row.Key, row => row.First());
        return _tables.GetValueOrDefault(name);
    }

    IReadOnlyDictionary<string, string>? FindList(string name)
    {
        var category = Path.Combine(_folder, name + ".txt");
        if (!_lists.ContainsKey(name) && !name.Contains('|') && File.Exists(category))
        {
            var terms = Read(category, '/').ToList();
            _lists[name] = Languages.Keys.ToDictionary(
                language => language, language => string.Join('|', terms.Select(term => term.Texts.GetValueOrDefault(language, ""))));
        }
        return _lists.GetValueOrDefault(name);
    }

    internal static IEnumerable<TextEntry> Entries(string file) => TextEntry.Read(Path.GetFileName(file), File.ReadLines(Recipe.Allow(file)));

    [GeneratedRegex(@"\[([^\[\]]+)\]")]
    private static partial Regex Brackets();

    [GeneratedRegex(@"\d+$")]
    private static partial Regex LastNumber();
}
