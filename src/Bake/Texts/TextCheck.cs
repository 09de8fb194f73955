/*
 * Checks the game's texts in two separate passes and returns a line for each fault instead of
 * throwing on malformed text. The first loads the terms through TextSources, compares their keys
 * with ScriptTerms.All in both directions, then judges each term in every language for presence,
 * form, placeholders and room. The second runs letters and pages through their own readers and
 * reports the FormatException that stops one. Which limits apply to a term depends on its key
 * alone, through the patterns at the end.
 */
using System.Text;
using System.Text.RegularExpressions;
using Bake.Art;
using Brindlemoor.Generators;
using LocalServer.Services;
using Q8206;

namespace Bake.Texts;

/// <summary>Finds what is wrong with the texts of the game: a line for each fault, naming file, line and term.</summary>
public static partial class TextCheck
{
    /// <summary>The most characters that fit: Japanese and Chinese, Korean, English. The first row that matches counts.</summary>
    static readonly (Regex Terms, string Kind, int Wide, int Korean, int English)[] Limits =
    [
        (WideButton(), "wide button", 14, 15, 24),
        (Button(), "button", 7, 8, 14),
        (Name(), "name", 12, 14, 24),
        (Detail(), "detail", 40, 50, 90),
        (Bubble(), "battle bubble", 18, 22, 40),
    ];

    /// <summary>The talk box has so many rows, each with room for so many Latin letters; others are twice as wide.</summary>
    const int Rows = 3, RowLength = 36, KoreanRowLength = 40;

    /// <param name="folder">The folder of the texts; its placeholders.txt says what a term may hold.</param>
    public static IEnumerable<string> Faults(string folder)
    {
        try
        {
            // Terms and placeholders are both read in full here, inside the try, because the query
            // returned below runs only when the caller enumerates it. A file that cannot be read
            // therefore gives its message as the only line.
            var terms = new TextSources(folder).Terms;
            var placeholders = Placeholders(Path.Combine(folder, "placeholders.txt"));
            // Terms of one run share a Place, so the same fault in Equip_6 to Equip_10 becomes one
            // line that quotes the first key and text and lists the languages. A length is part of
            // What, so texts of different excess lengths stay apart. A key that placeholders.txt
            // lacks gets an empty set from the lookup, and any placeholder in it is then a fault.
            return Catalogue([.. terms.Where(term => !IsScreenWord(term))])
                .Concat(from term in terms
                        from fault in Faults(term, IsScreenWord(term) ? [0, 1, 2] : placeholders[term.Key])
                        group (term.Key, fault.Language, fault.Text) by (term.Place, fault.What) into same // terms can share their lines
                        let first = same.First()
                        let languages = string.Join(", ", same.Select(one => one.Language).Distinct())
                        select $"{same.Key.Place}: {first.Key} in {languages} {same.Key.What}{first.Text}");
        }
        catch (FormatException unreadable)
        {
            return [unreadable.Message];
        }
    }

    /// <summary>The same for letters and pages, read as the server and the game do; of each file the first fault.</summary>
    public static IEnumerable<string> PageFaults(string folder)
    {
        return
        [
            .. Fault("letters.txt", static entries => Letter.Read(entries, Define.MaxCompanyLevel)),
            .. Fault("pages.txt", static entries => OwnPage.Read(entries.Select(WithIcon))),
        ];

        // A failure in one file does not keep the other from being read.
        IEnumerable<string> Fault(string file, Action<IEnumerable<TextEntry>> read)
        {
            try
            {
                read(TextSources.Entries(Path.Combine(folder, file)));
                return [];
            }
            catch (FormatException slip)
            {
                return [slip.Message];
            }
        }
    }

    /// <summary>
    /// Runs while OwnPage.Read pulls the entries, so a heading is judged just before the reader
    /// gets its entry.
    /// </summary>
    static TextEntry WithIcon(TextEntry entry) => entry.Heading.StartsWith(OwnPage.Beginning) || Icons.Names.Contains(entry.Heading)
        ? entry : throw entry.Fault("is no icon of content/art/icons");

    /// <summary>
    /// TextSources joins file and name with a point only for the folder screens; other categories
    /// get a slash.
    /// </summary>
    static bool IsScreenWord(TermText term) => term.Key.Contains('.');

    static IEnumerable<string> Catalogue(IReadOnlyList<TermText> terms)
    {
        var catalogue = ScriptTerms.All.ToHashSet();
        var written = new Dictionary<string, TermText>();
        foreach (var term in terms)
        {
            if (!catalogue.Contains(term.Key))
                yield return $"{term.Place}: {term.Key} is no term of catalogue.txt";
            if (!written.TryAdd(term.Key, term))
                yield return $"{term.Place}: {term.Key} stands in {written[term.Key].Place} already";
        }
        // Must follow the loop, since only then does written hold every key.
        foreach (var key in ScriptTerms.All.Where(key => !written.ContainsKey(key)))
            yield return $"catalogue.txt: {key} has no text";
    }

    static IEnumerable<(string Language, string What, string Text)> Faults(TermText term, IEnumerable<int> allowed)
    {
        // The first text written for the term is the measure for the others; without any text the
        // set is empty.
        var first = Holes(term.Texts.Values.FirstOrDefault(""));
        foreach (var language in TextSources.Languages.Keys)
        {
            if (!term.Texts.TryGetValue(language, out var text) || text.Trim() == "")
            {
                yield return (language, "has no text", "");
                continue;
            }
            if (Fault(text) is { } fault)
                yield return (language, fault, $": {text}");
            // Sets are compared, so order and repetition are free: "{1} {0} {0}" agrees with "{0}
            // {1}".
            if (!Holes(text).SetEquals(first))
                yield return (language, "has other placeholders than the rest", $": {text}");
            if (!Holes(text).IsSubsetOf(allowed))
                yield return (language, "has a placeholder that placeholders.txt does not know", $": {text}");
            if (Line().IsMatch(term.Key) && !FitsTalk(text, language is "ko" ? KoreanRowLength : RowLength))
                yield return (language, $"does not fit into {Rows} rows of the talk box", $": {text}");
            // A key ending in /Shop_ScoutListButton matches both button patterns; Take(1) holds it
            // to the wide button's 14 Japanese characters, not to 7.
            foreach (var (_, kind, wide, korean, english) in Limits.Where(limit => limit.Terms.IsMatch(term.Key)).Take(1))
            {
                var limit = language switch { "en" => english, "ko" => korean, _ => wide };
                // "HP <b>{0}</b>" counts as 3: the two letters and the blank.
                var length = Markup().Replace(text, "").Length;
                if (length > limit)
                    yield return (language, $"has {length} characters, a {kind} at most {limit}", $": {text}");
            }
        }
    }

    /// <summary>
    /// Rows are split at a backslash and an n as written in the file, not at a real line break. A
    /// row of 36 holds 18 kana, and a Korean one of 40 holds 20 syllables. Only tags are free here:
    /// {0} costs three.
    /// </summary>
    static bool FitsTalk(string text, int length) =>
        Tag().Replace(text, "").Split("\\n") is { Length: <= Rows } rows
        && rows.All(row => row.Sum(letter => letter < '\u1100' ? 1 : 2) <= length);

    static string? Fault(string text)
    {
        if (text != text.Trim())
            return "begins or ends with a blank";
        if (LostList().IsMatch(text))
            return "names a list or a cell that does not exist";
        try
        {
            // Parsed only for its exception, which an unclosed brace such as "{0" raises.
            CompositeFormat.Parse(text);
            return null;
        }
        catch (FormatException)
        {
            return "has a broken placeholder";
        }
    }

    /// <summary>
    /// Takes the number alone, so {0:N0} and {0} are the same placeholder.
    /// </summary>
    static HashSet<int> Holes(string text) => [.. Hole().Matches(text).Select(hole => int.Parse(hole.Groups[1].Value))];

    /// <summary>Each line names terms, then what the game puts into {0}, {1} … of them.</summary>
    static ILookup<string, int> Placeholders(string file) => (
        from line in File.ReadLines(file)
        where line != "" && line[0] != '#'
        from key in TermRuns.Expand(line.Split(' ')[0])
        from hole in Holes(line)
        select (key, hole)).ToLookup(known => known.key, known => known.hole);

    [GeneratedRegex("/(Menu_ReturnTitle|Shop_ScoutList|Title_PrivacyPolicy)Button$")]
    private static partial Regex WideButton();

    [GeneratedRegex("/Button|Button$|ButtonName$|_Accept$|_Rejection$|/OfficeTop_")]
    private static partial Regex Button();

    [GeneratedRegex("^(ItemName|SkillName|StageName|EnemyName|CompanionName|WorldName|WorldTownName|Equip|CharaClass)/")]
    private static partial Regex Name();

    [GeneratedRegex("^(ItemDetail|SkillDetail)/")]
    private static partial Regex Detail();

    [GeneratedRegex("^BattleComment/")]
    private static partial Regex Bubble();

    [GeneratedRegex("^(Tutorial|StoryScenario|CharacterScenario|StageClearScenario)/")]
    private static partial Regex Line();

    [GeneratedRegex(@"\{(\d+)[^{}]*\}")]
    private static partial Regex Hole();

    /// <summary>What takes no room: rich-text tags, line breaks and placeholders, whose length nobody knows here.</summary>
    [GeneratedRegex(@"<[^<>]*>|\\n|\{\d+[^{}]*\}")]
    private static partial Regex Markup();

    [GeneratedRegex("<[^<>]*>")]
    private static partial Regex Tag();

    /// <summary>
    /// TextSources leaves a bracket as it stands when it finds nothing to fill in, so a Latin
    /// letter right after "[" betrays a misspelt name.
    /// </summary>
    [GeneratedRegex(@"\[[A-Za-z]")]
    private static partial Regex LostList();
}
