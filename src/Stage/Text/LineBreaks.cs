using System.Runtime.InteropServices;

namespace Stage;

/// <summary>One line: which letters, and how wide without the blank at its end.</summary>
readonly record struct Line(int Start, int End, float Width);

/// <summary>
/// Breaks lines by the rules of the script: Japanese between words, as far as the kinds of characters tell where one ends, Chinese between
/// characters, but rather behind a phrase, all others at spaces, short texts of them <see cref="EvenLines">evenly</see>.
/// </summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．！？!?,.)」』）】〉》”’…ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ：；:;%％・";
    const string NeverLast = "（(「『【〈《“‘";
    const string Particles = "てにをは", Joins = "のでにがをはと", Polite = "おご";
    const string Slashes = "/\\";
    const string EndsPhrase = "、。！？，；", EndsPhraseBeforeSpace = ",.!?";

    /// <summary>Answers whether all words are whole: one that is longer than a line has to be broken, unless its letters get smaller.</summary>
    public static bool Break(List<Letter> all, float width, bool wraps, List<Line> lines)
    {
        bool isWhole = true;
        lines.Clear();
        var letters = CollectionsMarshal.AsSpan(all);
        for (int start = 0; start <= letters.Length;)
        {
            int end = start;
            while (end < letters.Length && letters[end].Rune != '\n')
                end++;
            if (wraps)
                isWhole &= Paragraph(letters, start, end, width, lines);
            else
                lines.Add(LineOf(letters, start, end));
            start = end + 1;
        }
        return isWhole;
    }

    /// <summary>
    /// Nothing looks as forgotten as a few characters on a last line: they get their whole phrase for company,
    /// or else all lines become a little shorter.
    /// </summary>
    static bool Paragraph(ReadOnlySpan<Letter> letters, int start, int end, float width, List<Line> lines)
    {
        int first = lines.Count;
        if (LineOf(letters, start, end) is var whole && whole.Width <= width + 0.01f)
        {
            lines.Add(whole);
            return true;
        }
        bool isWhole = Fill(letters, start, end, width, lines);
        int count = lines.Count - first;
        if (isWhole && EvenLines.Add(letters, start, end, width, count, lines))
        {
            lines.RemoveRange(first, count);
            return true;
        }
        if (BySentence(letters, start, end, width, lines, first))
            return isWhole;
        if (IsChinese(letters[start..end]))
        {
            lines.RemoveRange(first, count);
            Fill(letters, start, end, width, lines, endsPhrases: true);
            if (lines.Count - first > count)
            {
                lines.RemoveRange(first, lines.Count - first);
                Fill(letters, start, end, width, lines);
            }
        }
        if (count < 2 || !IsLonely(letters, lines[^1].Start, lines[^1].End))
            return isWhole;

        var (before, last) = (lines[^2], lines[^1]);
        int phrase = before.End;
        while (phrase > before.Start && !IsNewPhrase(letters, phrase))
            phrase--;
        if (phrase > before.Start)
        {
            var moved = LineOf(letters, phrase, last.End);
            if (!IsLonely(letters, before.Start, phrase) && !IsLonely(letters, phrase, last.End) && !Has(NeverFirst, letters[moved.Start])
                && moved.Width <= width)
            {
                (lines[^2], lines[^1]) = (LineOf(letters, before.Start, phrase), moved);
                return isWhole;
            }
        }
        float step = letters[start].Size / 2;
        for (float less = width - step; less > width * 0.4f; less -= step)
        {
            lines.RemoveRange(first, lines.Count - first);
            bool isStillWhole = Fill(letters, start, end, less, lines);
            if (lines.Count - first > count || isWhole && !isStillWhole)
                break;
            if (!IsLonely(letters, lines[^1].Start, lines[^1].End))
                return isWhole;
        }
        lines.RemoveRange(first, lines.Count - first);
        return Fill(letters, start, end, width, lines);
    }

    /// <summary>
    /// What a thing is and what it does are two thoughts: each sentence begins a line, where that takes no more lines and leaves none lonely.
    /// </summary>
    static bool BySentence(ReadOnlySpan<Letter> letters, int start, int end, float width, List<Line> lines, int first)
    {
        int filled = lines.Count;
        for (int at = start, next; at < end; at = next)
        {
            for (next = at + 1; next < end && (letters[next - 1].Rune != '。' || Has(NeverFirst, letters[next]));)
                next++;
            if (next - at == end - start)
                return false;
            Paragraph(letters, at, next, width, lines);
        }
        bool isBetter = lines.Count - filled <= filled - first;
        for (int i = filled; i < lines.Count; i++)
            isBetter &= !IsLonely(letters, lines[i].Start, lines[i].End);
        lines.RemoveRange(isBetter ? first : filled, isBetter ? filled - first : lines.Count - filled);
        return isBetter;
    }

    /// <summary>A name such as settings.json is no two phrases.</summary>
    static bool IsNewPhrase(ReadOnlySpan<Letter> letters, int at) =>
        Has(EndsPhrase, letters[at - 1]) || Has(EndsPhraseBeforeSpace, letters[at - 1]) && letters[at].Rune == ' ';

    /// <param name="endsPhrases">Chinese has no signs between words: lines end with a phrase, where that leaves them more than half full.</param>
    static bool Fill(ReadOnlySpan<Letter> letters, int start, int end, float width, List<Line> lines, bool endsPhrases = false)
    {
        bool isWhole = true;
        int lineStart = start;
        for (int at = start; at < end;)
        {
            int next = EndOfUnit(letters, at, end, isWhole: true);
            if (next > at + 1 && LineOf(letters, at, next).Width > width && EndOfUnit(letters, at, end, isWhole: false) is var part && part < next)
                (next, isWhole) = (part, false);
            if (at > lineStart && LineOf(letters, lineStart, next).Width > width + 0.01f)
            {
                int lineEnd = at;
                if (endsPhrases && IsKanji(letters[at]) && IsKanji(letters[at - 1]))
                    while (lineEnd > lineStart && !IsNewPhrase(letters, lineEnd)
                        && (letters[lineEnd - 1].Rune != ' ' || letters[lineEnd].IsBound))
                        lineEnd--;
                if (LineOf(letters, lineStart, lineEnd) is var phrase && phrase.Width < width / 2)
                    phrase = LineOf(letters, lineStart, lineEnd = at);
                lines.Add(phrase);
                lineStart = lineEnd;
            }
            at = next;
        }
        lines.Add(LineOf(letters, lineStart, end));
        return isWhole;
    }

    internal static Line LineOf(ReadOnlySpan<Letter> letters, int start, int end)
    {
        while (start < end && letters[start].Rune == ' ')
            start++;
        int visible = end;
        while (visible > start && letters[visible - 1].Rune == ' ')
            visible--;
        float width = 0;
        for (int i = start; i < visible; i++)
            width += letters[i].Advance;
        return new(start, end, width);
    }

    /// <summary>Latin letters are half as wide: a word of seven is as short as three characters.</summary>
    internal static bool IsLonely(ReadOnlySpan<Letter> letters, int start, int end)
    {
        int count = 0;
        bool isLatin = true;
        for (int i = start; i < end; i++)
        {
            isLatin &= letters[i].Rune < 0x2E80;
            if (!Has(NeverFirst, letters[i]))
                count++;
        }
        return count < (isLatin ? 8 : 4);
    }

    /// <summary>A character with what clings to it, or a word with its space.</summary>
    /// <param name="isWhole">Else Japanese words are broken, too, and the paths of files, since they are longer than a line.</param>
    internal static int EndOfUnit(ReadOnlySpan<Letter> letters, int start, int limit, bool isWhole)
    {
        int end = start + 1;
        if (!BreaksAnywhere(letters[start]))
        {
            while (end < limit && !BreaksAnywhere(letters[end]) && (letters[end - 1].Rune != ' ' || letters[end].IsBound)
                && (isWhole || end == start + 1 || !Has(Slashes, letters[end - 1])))
                end++;
            if (isWhole && end < limit && IsDigit(letters[end - 1]))
                end = EndOfWord(letters, end, limit); // what is counted
        }
        else if (isWhole)
            end = Math.Max(EndOfWord(letters, start, limit), EndOfName(letters, start, limit));
        if (isWhole && !letters[start].IsBound) // else they are longer than a line
            while (end < limit && letters[end].IsBound)
                end++;
        while (end < limit && (Has(NeverFirst, letters[end]) && letters[end - 1].Rune != ' ' || Has(NeverLast, letters[end - 1])
            || letters[end - 1].Rune == '%' && Has(Joins, letters[end]) || letters[end - 1].Rune == '・' && IsDigit(letters[end])))
            end++;
        return end;
    }

    /// <summary>A word of katakana, or a few characters, with the hiragana behind it. If those are many, a particle ends the word.</summary>
    static int EndOfWord(ReadOnlySpan<Letter> letters, int start, int limit)
    {
        const int longestStem = 4, longestEnding = 5;
        // 新メニュー is one word, too.
        bool hasPrefix = IsKanji(letters[start]) && (start == 0 || !IsKanji(letters[start - 1]))
            && start + 1 < limit && IsKatakana(letters[start + 1]);
        bool isKatakana = hasPrefix || IsKatakana(letters[start]);
        int stem = start + 1;
        while (stem < limit && (isKatakana ? IsKatakana(letters[stem]) : IsKanji(letters[start]) && IsKanji(letters[stem])))
            stem++;
        int end = stem, particle = 0;
        for (; end < limit && IsHiragana(letters[end]); end++)
            if (particle == 0 && Has(Particles, letters[end]))
                particle = end + 1;
        if (end - stem > longestEnding && particle > 0 && end - particle > 1)
            end = particle;
        else if (end < limit && IsKanji(letters[end]) && Has(Polite, letters[end - 1]))
            return end - 1 > start ? end - 1 : EndOfWord(letters, end, limit); // 名前を|お付け
        if (isKatakana || end > stem && stem - start <= longestStem)
            return end;
        // Long words are made of pairs, such as 戦闘|開始. Chinese has no endings, and breaks anywhere.
        return stem - start > 1 && !IsChinese(letters[..limit]) ? start + 2 : start + 1;
    }

    /// <summary>A short name in quotation marks stays in one piece, with the particle behind it.</summary>
    static int EndOfName(ReadOnlySpan<Letter> letters, int start, int limit)
    {
        const int longest = 10;
        if (letters[start].Rune != '「')
            return start;
        for (int end = start + 1; end < limit && end - start <= longest + 1; end++)
            if (letters[end].Rune == '」')
                return end + 1 < limit && Has(Joins, letters[end + 1]) ? end + 2 : end + 1;
        return start;
    }

    static bool IsChinese(ReadOnlySpan<Letter> letters)
    {
        bool hasHan = false;
        foreach (ref readonly var letter in letters)
            if (IsHiragana(letter) || IsKatakana(letter))
                return false;
            else
                hasHan |= IsKanji(letter);
        return hasHan;
    }

    static bool IsDigit(in Letter letter) => letter.Rune is >= '0' and <= '9';

    static bool IsKanji(in Letter letter) => letter.Rune is >= 0x4E00 and <= 0x9FFF;

    static bool IsHiragana(in Letter letter) => letter.Rune is >= 0x3041 and <= 0x309F;
    static bool IsKatakana(in Letter letter) => letter.Rune is >= 0x30A1 and <= 0x30FA or 0x30FC;

    /// <summary>Korean syllables and their parts stand in the same range, but Korean breaks at spaces.</summary>
    internal static bool BreaksAnywhere(in Letter letter) =>
        letter.Rune >= 0x2E80 && letter.Rune is not (>= 0xAC00 and <= 0xD7A3 or >= 0x3131 and <= 0x318E);

    internal static bool Has(string set, in Letter letter) => letter.Rune <= char.MaxValue && set.Contains((char)letter.Rune);
}
