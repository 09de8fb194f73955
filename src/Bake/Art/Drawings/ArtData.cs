using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Bake.Art;

/// <summary>Reads what people edit: drawings, looks, motions.</summary>
public static class ArtData
{
    static readonly JsonSerializerOptions Json = new()
    {
        PropertyNameCaseInsensitive = true, ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true, AllowDuplicateProperties = false, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <summary>The project's folder of content, from which files are named. Must be set before anything is drawn.</summary>
    public static string Content { get; set; } = "";

    public static T ReadJson<T>(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllText(Recipe.Allow(Locate(file))), Json)!;
        }
        catch (JsonException slip)
        {
            throw new FormatException($"{Path.GetFileName(file)}:{slip.LineNumber + 1}: {slip.Message}");
        }
    }

    /// <summary>A table of texts: "[name]" begins an entry, "//" a remark. Only "[none]" may be empty: some people have no hair.</summary>
    public static Dictionary<string, string> ReadTable(string file)
    {
        var table = new Dictionary<string, (StringBuilder Text, int Line)>();
        var text = new StringBuilder();
        foreach (var (i, line) in File.ReadLines(Recipe.Allow(Locate(file))).Select(l => l.Trim()).Index())
        {
            if (line == "" || line.StartsWith("//"))
                continue;
            if (!line.StartsWith('[') || !line.EndsWith(']'))
                text.Append(line).Append('\n');
            else if (!table.TryAdd(line[1..^1], (text = new(), i + 1)))
                throw new FormatException($"{Path.GetFileName(file)}:{i + 1}: there is a {line} above.");
        }
        foreach (var (name, (lines, place)) in table)
            if (lines.Length == 0 && name.Split(' ')[0] != "none")
                throw new FormatException($"{Path.GetFileName(file)}:{place}: [{name}] has no lines.");
        return table.ToDictionary(entry => entry.Key, entry => entry.Value.Text.ToString());
    }

    /// <summary>The entries of several tables together.</summary>
    public static Dictionary<string, string> ReadTables(IEnumerable<string> files)
    {
        var all = new Dictionary<string, string>();
        foreach (var file in files)
            foreach (var (name, text) in ReadTable(file))
                if (!all.TryAdd(name, text))
                    throw new FormatException($"\"{name}\" stands in {file}, and in another table before it.");
        return all;
    }

    /// <summary>Reads a piece of text, and quotes it where it cannot be read.</summary>
    public static T Quote<T>(string what, string text, Func<string, T> read)
    {
        try
        {
            return read(text);
        }
        catch (Exception slip) when (slip is FormatException or ArgumentException or KeyNotFoundException or IndexOutOfRangeException)
        {
            throw new FormatException($"This is no {what}: \"{text.Trim()}\"");
        }
    }

    /// <summary>All files of a folder, named as <see cref="ReadTable"/> wants them.</summary>
    public static IEnumerable<string> Files(string folder) => Recipes.FilesIn(Locate(folder))
        .Select(file => Path.Combine(folder, Path.GetFileName(file)));

    /// <summary>Where a file or folder of content lies on this computer.</summary>
    public static string Locate(string file) =>
        Content == "" ? throw new InvalidOperationException("Name the folder of content first: ArtData.Content.") : Path.Combine(Content, file);
}
