namespace Bake.Art;

/// <summary>Breaks lines by the rules of the script: Japanese and Chinese between characters, all others at spaces.</summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．！？!?,.)」』）】〉》”’…ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ：；:;%％・";
    const string NeverLast = "（(「『【〈《“‘";
    static readonly char[] EndOfPhrase = [.. "、。！？,.!?"];

    public static string[] Wrap(string text, SKFont font, float width) =>
        [.. text.Split('\n').SelectMany(paragraph => Balanced(paragraph, font, width))];

    /// <summary>
    /// Nothing looks as forgotten as a few characters on a last line: give them their whole phrase for company, or else make all lines shorter.
    /// </summary>
    static List<string> Balanced(string paragraph, SKFont font, float width)
    {
        var lines = Break(paragraph, font, width);
        if (lines.Count < 2 || !IsLonely(lines[^1]))
            return lines;
        var before = lines[^2][..(lines[^2].LastIndexOfAny(EndOfPhrase) + 1)];
        var phrase = paragraph[(paragraph.LastIndexOf(before) + before.Length)..].Trim();
        if (!IsLonely(before) && !IsLonely(phrase) && !NeverFirst.Contains(phrase[0]) && font.MeasureText(phrase) <= width)
            return [.. lines.SkipLast(2), before, phrase];
        for (var less = width - font.Size / 2; less > width * .4f; less -= font.Size / 2)
        {
            var other = Break(paragraph, font, less);
            if (other.Count > lines.Count)
                break;
            if (!IsLonely(other[^1]))
                return other;
        }
        return lines;
    }

    static bool IsLonely(string line) => line.Count(letter => !NeverFirst.Contains(letter)) < 4;

    static List<string> Break(string paragraph, SKFont font, float width)
    {
        var lines = new List<string>();
        var line = "";
        for (var i = 0; i < paragraph.Length;)
        {
            var unit = paragraph[i..EndOfUnit(paragraph, i)];
            if (line.Length > 0 && font.MeasureText((line + unit).TrimEnd()) > width)
            {
                lines.Add(line.TrimEnd());
                line = "";
            }
            line += unit;
            i += unit.Length;
        }
        lines.Add(line.TrimEnd());
        return lines;
    }

    /// <summary>A character with what clings to it, or a word with its space.</summary>
    static int EndOfUnit(string text, int start)
    {
        var end = start + 1;
        if (!BreaksAnywhere(text[start]))
        {
            while (end < text.Length && !BreaksAnywhere(text[end]) && text[end - 1] != ' ')
                end++;
        }
        while (end < text.Length && (NeverFirst.Contains(text[end]) || NeverLast.Contains(text[end - 1])))
            end++;
        return end;
    }

    /// <summary>Korean syllables stand in the same range, but Korean breaks at spaces.</summary>
    static bool BreaksAnywhere(char letter) => letter >= 0x2E80 && letter is not (>= '\uAC00' and <= '\uD7A3');
}
