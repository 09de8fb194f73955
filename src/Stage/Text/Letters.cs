/*
 * Walks a text once and builds the flat list of letters that LineBreaks later measures and splits.
 * Read passes what stands between angle brackets to Apply and stamps the current state on every
 * character it keeps. Apply saves enclosing states on a small stack that Read owns. Faces and
 * widths come from the painter, so a list holds only for the language set while it was read.
 */
namespace Stage;

/// <summary>One character of a text that is ready to be placed.</summary>
struct Letter
{
    public int Rune, Face;
    public ushort Glyph;
    /// <summary>
    /// Advance is already multiplied by Size, so the width of a line is a plain sum.
    /// </summary>
    public float Size, Advance;
    public Rgba Colour;
    public bool HasColour, IsSlanted;

    /// <summary>No line ends before it: see <see cref="Label.Bond"/>.</summary>
    public bool IsBound;
}

/// <summary>
/// Turns a text into letters. With markup, these tags change how it goes on and are not letters themselves:
/// <c>&lt;b&gt; &lt;i&gt; &lt;color=#rrggbb&gt; &lt;size=30&gt; &lt;size=80%&gt;</c>, each until its end tag. Anything else in angle brackets is
/// text.
/// </summary>
static class Markup
{
    struct State
    {
        public int Face;
        public bool IsSlanted, HasColour;
        public Rgba Colour;
        public float Size;
    }

    public static void Read(ReadOnlySpan<char> text, bool isRich, TextStyle style, float size, TextPainter painter, List<Letter> letters)
    {
        letters.Clear();
        var state = new State { Face = painter.Fonts.Of(painter.Language, style.Weight), Size = size };
        Span<State> outer = stackalloc State[8];
        int depth = 0;
        bool isInBond = false, isBound = false;
        for (int i = 0; i < text.Length;)
        {
            // For "<b>" end is 2: the tag is the one character between, and i moves on by 3. If
            // Apply refuses, the '<' becomes a letter.
            if (isRich && text[i] == '<' && text[i..].IndexOf('>') is > 0 and var end
                && Apply(text.Slice(i + 1, end - 1), ref state, outer, ref depth, size, painter))
            {
                i += end + 1;
                continue;
            }
            int rune = text[i++];
            if (char.IsSurrogate((char)rune))
            {
                // A lone surrogate gives U+FFFD with used at 1, so i stays just behind it.
                System.Text.Rune.DecodeFromUtf16(text[(i - 1)..], out var whole, out int used);
                rune = whole.Value;
                i += used - 1;
            }
            if (rune == '\r')
                continue;
            // The sign toggles and is dropped. The first letter inside stays unbound, so a line
            // may still end before the group: of "ab" in bonds only b is bound.
            if (rune == Label.Bond)
            {
                (isInBond, isBound) = (!isInBond, false);
                continue;
            }
            var letter = new Letter
            {
                Rune = rune, Size = state.Size, Colour = state.Colour, HasColour = state.HasColour,
                IsSlanted = state.IsSlanted, IsBound = isBound,
            };
            isBound = isInBond;
            // A line feed stays in the list without glyph or width, because LineBreaks splits
            // paragraphs at it.
            if (rune != '\n')
            {
                ref readonly var shape = ref painter.Find(rune, state.Face);
                (letter.Face, letter.Glyph, letter.Advance) = (shape.Face, shape.Glyph, shape.Advance * state.Size);
            }
            letters.Add(letter);
        }
    }

    static bool Apply(ReadOnlySpan<char> tag, ref State state, Span<State> outer, ref int depth, float size, TextPainter painter)
    {
        // End tags are not matched by name: the state saved last comes back, whichever tag set it.
        // With nothing open they are swallowed.
        if (tag is "/b" or "/i" or "/color" or "/size")
        {
            if (depth > 0)
                state = outer[--depth];
            return true;
        }
        // Works on a copy, since a failed TryParse still writes Colour and a refused tag must
        // leave state untouched.
        var next = state;
        if (tag is "b")
            next.Face = painter.Fonts.Of(painter.Language, FontWeight.Black);
        else if (tag is "i")
            next.IsSlanted = true;
        else if (tag.StartsWith("color=") && Rgba.TryParse(tag[6..].Trim('"'), out next.Colour))
            next.HasColour = true;
        else if (tag.StartsWith("size=") && ReadSize(tag[5..], size) is > 0 and var wanted)
            next.Size = wanted;
        else
            return false;
        if (depth == outer.Length)
            return true; // deeper than anybody writes
        outer[depth++] = state;
        state = next;
        return true;
    }

    /// <summary>
    /// Percentages refer to the size given to Read, not the enclosing tag's: 80% of 30 is 24, at
    /// any depth. 0 means unreadable, and the tag stays text.
    /// </summary>
    static float ReadSize(ReadOnlySpan<char> value, float size) =>
        value.EndsWith("%") ? float.TryParse(value[..^1], out float share) ? size * share / 100 : 0
        : float.TryParse(value, out float units) ? units : 0;
}
