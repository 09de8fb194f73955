namespace Brindlemoor.Driving;

/// <summary>One line of a script: what to do, and the words after that as they are written.</summary>
sealed record Act(int Line, string Text, string Verb, string[] Words)
{
    public string Word(int index) => index < Words.Length ? Words[index] : throw new ScriptException($"'{Verb}' needs more words");
    public float Number(int index) => float.TryParse(Word(index), out float number)
        ? number : throw new ScriptException($"'{Word(index)}' is no number");
    public float NumberOr(int index, float other) => index < Words.Length ? Number(index) : other;
}

/// <summary>A line that cannot be done, with the reason in words for whoever wrote it.</summary>
sealed class ScriptException(string message) : Exception(message);

/// <summary>Scripts are text: an act a line, words in quotes may hold blanks, # begins a comment.</summary>
static class Script
{
    public static List<Act> Read(string path) =>
    [
        .. from line in File.ReadLines(path).Index()
           let words = Split(line.Item)
           where words.Count > 0
           select new Act(line.Index + 1, line.Item.Trim(), words[0], [.. words.Skip(1)])
    ];

    static List<string> Split(string line)
    {
        List<string> words = [];
        for (int i = 0; i < line.Length;)
        {
            if (line[i] == '#')
                break;
            if (char.IsWhiteSpace(line[i]))
            {
                i++;
                continue;
            }
            bool quoted = line[i] == '"';
            int end = quoted ? line.IndexOf('"', i + 1) : i;
            if (!quoted)
                while (end < line.Length && !char.IsWhiteSpace(line[end]))
                    end++;
            if (end < 0)
                end = line.Length;
            // The quotes stay on, since "Title" is a text to look for and Title a node.
            words.Add(line[i..Math.Min(quoted ? end + 1 : end, line.Length)]);
            i = end + 1;
        }
        return words;
    }

    public static string Unquote(string word) => word.Trim('"');

    public static bool TryPoint(string word, out Vector2 point)
    {
        var parts = word.Split(',');
        point = default;
        return parts.Length == 2 && float.TryParse(parts[0], out point.X) && float.TryParse(parts[1], out point.Y);
    }
}
