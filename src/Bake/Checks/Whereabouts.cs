using System.Text.RegularExpressions;

namespace Bake.Checks;

/// <summary>Drawings, motions and tunes are kept without the line that they were read from: the word that is wrong leads back to it.</summary>
public static partial class Whereabouts
{
    const int Most = 3;

    /// <summary>A fault after the places where the word stands that it quotes, unless there are too many to help.</summary>
    public static string Find(string fault, string content)
    {
        if (NamesFile().IsMatch(fault) || Quoted().Match(fault) is not { Success: true } quoted)
            return fault;
        var word = new Regex($@"(?<![\w-]){Regex.Escape(quoted.Groups["word"].Value)}(?![\w-])");
        string[] places =
        [
            .. (from file in Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
                from line in File.ReadLines(file).Index()
                where word.IsMatch(line.Item)
                select $"{Path.GetFileName(file)}:{line.Index + 1}").Take(Most + 1),
        ];
        return places.Length is 0 or > Most ? fault : $"{string.Join(", ", places)}: {fault}";
    }

    [GeneratedRegex(@"^\S+\.(txt|json)\b")]
    private static partial Regex NamesFile();

    [GeneratedRegex("""["'](?<word>[^"']+)["']|Key: (?<word>.+)$""")]
    private static partial Regex Quoted();
}
