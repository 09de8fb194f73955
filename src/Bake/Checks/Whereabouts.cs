using System.Text.RegularExpressions;

namespace Bake.Checks;

/// <summary>Rows, drawings, motions and tunes are kept without the line that they were read from: a key or a word leads back to it.</summary>
public static partial class Whereabouts
{
    const int Most = 3;

    /// <summary>What tables of the game are made of, where a row there has the key of its line.</summary>
    static readonly Dictionary<string, string> Sources = new()
    {
        ["Character"] = "tables/employees.txt", ["CharacterProfile"] = "tables/employees.txt", ["Skill"] = "tables/skills.txt",
        ["Enemy"] = "tables/enemies.txt", ["EnemySkeleton"] = "tables/enemies.txt", ["World"] = "tables/worlds.txt",
        ["Item"] = "tables/items.txt", ["HiddenTreasure"] = "tables/relics.txt", ["Office"] = "tables/rooms.txt", ["Square"] = "tables/squares.txt",
        ["StoryScenario"] = "texts/stories/Story.txt", ["CharacterScenario"] = "texts/stories/Character.txt",
        ["StageClearScenario"] = "texts/stories/StageClear.txt", ["TutorialScenario"] = "texts/stories/Tutorial.txt",
    };

    /// <summary>A fault after the places of the row or word that it names, unless there are too many to help.</summary>
    public static string Find(string fault, string content)
    {
        if (NamesFile().IsMatch(fault))
            return fault;
        if (Row().Match(fault) is { Success: true } row && Sources.TryGetValue(row.Groups["table"].Value, out var source))
            return After(Places($"^([A-Za-z]+_)?{row.Groups["key"]}(?!\\S)", [Path.Combine(content, source)]));
        return Quoted().Match(fault) is { Success: true } quoted
            ? After(Places($@"(?<![\w-]){Regex.Escape(quoted.Groups["word"].Value)}(?![\w-])",
                Recipes.FilesIn(content, SearchOption.AllDirectories)))
            : fault;

        string After(string[] places) => places.Length is 0 or > Most ? fault : $"{string.Join(", ", places)}: {fault}";
    }

    static string[] Places(string pattern, IEnumerable<string> files) =>
    [
        .. (from file in files
            from line in File.ReadLines(file).Index()
            where Regex.IsMatch(line.Item, pattern)
            select $"{Path.GetFileName(file)}:{line.Index + 1}").Take(Most + 1),
    ];

    [GeneratedRegex(@"^\S+\.(txt|json)\b")]
    private static partial Regex NamesFile();

    [GeneratedRegex(@"^(?<table>\w+) \(?(?<key>\w+).*: ")]
    private static partial Regex Row();

    [GeneratedRegex("""["'](?<word>[^"']+)["']|Key: (?<word>.+)$""")]
    private static partial Regex Quoted();
}
