namespace Stage;

/// <summary>
/// Divides a short text with spaces between its words, such as a label or what somebody says in a bubble: lines become about as long as each
/// other, and end where one would breathe.
/// </summary>
static class EvenLines
{
    /// <summary>A longer text is read as a paragraph, whose lines are full.</summary>
    const int Most = 3;

    const string EndsSentence = ".!?…", Pauses = ",;:—–", Closes = "\"'”’)";

    /// <summary>Korean words of one syllable belong to what follows, but these to what stands before them, and the first few to both.</summary>
    const string Middle = "수줄적해", Last = "것거건걸데때후뒤전중분씨";

    /// <summary>What it costs to end a line there, in letters that the lines are longer or shorter than they would be if all were the same.</summary>
    const float AtPause = 4, BetweenWords = 8, InsideGroup = 12, TornWord = 10;

    /// <summary>Adds the lines; false if there are too many of them, or if they don't fit because of a long word.</summary>
    public static bool Add(ReadOnlySpan<Letter> letters, int start, int end, float width, int count, List<Line> lines)
    {
        if (count > Most)
            return false;
        foreach (ref readonly var letter in letters[start..end])
            if (LineBreaks.BreaksAnywhere(letter))
                return false;
        Span<int> ends = stackalloc int[count];
        float even = LineBreaks.LineOf(letters, start, end).Width / count;
        if (float.IsPositiveInfinity(Divide(letters, start, end, width, even, ends)))
            return false;
        foreach (int to in ends)
        {
            lines.Add(LineBreaks.LineOf(letters, start, to));
            start = to;
        }
        return true;
    }

    /// <summary>Finds the best ends for as many lines as there are places for them, and answers what they cost.</summary>
    static float Divide(ReadOnlySpan<Letter> letters, int start, int end, float width, float even, Span<int> ends)
    {
        float best = float.PositiveInfinity;
        Span<int> rest = stackalloc int[ends.Length - 1];
        for (int at = start; at < end;)
        {
            at = LineBreaks.EndOfUnit(letters, at, end, isWhole: true);
            float line = LineBreaks.LineOf(letters, start, at).Width;
            if (line > width + 0.01f)
                break;
            if (rest.IsEmpty != (at == end))
                continue;
            float cost = Math.Abs(line - even);
            if (!rest.IsEmpty)
                cost += PriceOf(letters[..end], at) * letters[at].Size + Divide(letters, at, end, width, even, rest);
            if (cost < best)
            {
                best = cost;
                ends[0] = at;
                rest.CopyTo(ends[1..]);
            }
        }
        return best;
    }

    static float PriceOf(ReadOnlySpan<Letter> letters, int at)
    {
        if (IsEnd(letters, at, EndsSentence))
            return 0;
        // Neither the last word of a phrase nor its first is left alone.
        int from = at - 1, to = at + 1;
        while (from > 0 && !IsPhrase(letters, from))
            from--;
        while (to < letters.Length && !IsPhrase(letters, to))
            to++;
        float torn = LineBreaks.IsLonely(letters, at, to) ? TornWord : 0;
        if (IsEnd(letters, at, Pauses))
            return AtPause + torn;
        if (LineBreaks.IsLonely(letters, from, at))
            torn = TornWord;
        return torn + (IsInsideGroup(letters, at) ? InsideGroup : BetweenWords);
    }

    static bool IsPhrase(ReadOnlySpan<Letter> letters, int at) => IsEnd(letters, at, EndsSentence) || IsEnd(letters, at, Pauses);

    /// <summary>Whether a word with one of these signs ends there, with its space.</summary>
    static bool IsEnd(ReadOnlySpan<Letter> letters, int at, string signs)
    {
        if (at < 2 || letters[at - 1].Rune != ' ')
            return false;
        int last = at - 2;
        while (last > 0 && LineBreaks.Has(Closes, letters[last]))
            last--;
        return LineBreaks.Has(signs, letters[last]);
    }

    /// <summary>Words such as "a", "for" and "my", and numbers, belong to what follows.</summary>
    static bool IsInsideGroup(ReadOnlySpan<Letter> letters, int at)
    {
        if (at + 1 < letters.Length && letters[at + 1].Rune == ' ' && (LineBreaks.Has(Middle, letters[at]) || LineBreaks.Has(Last, letters[at])))
            return true;
        int end = at - 1, start = end;
        bool isSmall = true, isNumber = true;
        while (start > 0 && letters[start - 1].Rune != ' ')
        {
            int rune = letters[--start].Rune;
            isSmall &= rune is >= 'a' and <= 'z';
            isNumber &= rune is >= '0' and <= '9' or ',';
        }
        return isNumber || (end - start == 1 ? !LineBreaks.Has(Last, letters[start]) : isSmall && end - start <= 3);
    }
}
