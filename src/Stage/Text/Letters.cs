namespace Stage;

/// <summary>One character of a text that is ready to be placed.</summary>
struct Letter
{
    public int Rune, Face;
    public ushort Glyph;
    public float Size, Advance;
    public Rgba Colour;
    public bool HasColour, IsSlanted;
}

/// <summary>
/// Turns a text into letters. With markup, these tags change how it goes on and are not letters themselves:
/// <c>&lt;b&gt; &lt;i&gt; &lt;color=#rrggbb&gt; &lt;size=30&gt; &lt;size=80%&gt;</c>, each until its end tag. Anything else in angle brackets is text.
/// </summary>
static class Markup
{
    struct State
    {
        public FontWeight Weight;
        public bool IsSlanted, HasColour;
        public Rgba Colour;
        public float Size;
    }

    public static void Read(ReadOnlySpan<char> text, bool isRich, TextStyle style, float size, TextPainter painter, List<Letter> letters)
    {
        letters.Clear();
        var state = new State { Weight = style.Weight, Size = size };
        Span<State> outer = stackalloc State[8];
        int depth = 0;
        for (int i = 0; i < text.Length;)
        {
            if (isRich && text[i] == '<' && text[i..].IndexOf('>') is > 0 and var end && Apply(text.Slice(i + 1, end - 1), ref state, outer, ref depth, size))
            {
                i += end + 1;
                continue;
            }
            System.Text.Rune.DecodeFromUtf16(text[i..], out var rune, out int used);
            i += used;
            if (rune.Value == '\r') continue;
            int face = painter.Fonts.Of(painter.Language, state.Weight);
            var (actual, glyph, advance) = rune.Value == '\n' ? (face, (ushort)0, 0) : painter.Find(rune.Value, face);
            letters.Add(new() { Rune = rune.Value, Face = actual, Glyph = glyph, Size = state.Size, Advance = advance * state.Size, Colour = state.Colour, HasColour = state.HasColour, IsSlanted = state.IsSlanted });
        }
    }

    static bool Apply(ReadOnlySpan<char> tag, ref State state, Span<State> outer, ref int depth, float size)
    {
        if (tag is "/b" or "/i" or "/color" or "/size")
        {
            if (depth > 0) state = outer[--depth];
            return true;
        }
        var next = state;
        if (tag is "b") next.Weight = FontWeight.Black;
        else if (tag is "i") next.IsSlanted = true;
        else if (tag.StartsWith("color=") && Rgba.TryParse(tag[6..].Trim('"'), out next.Colour)) next.HasColour = true;
        else if (tag.StartsWith("size=") && ReadSize(tag[5..], size) is > 0 and var wanted) next.Size = wanted;
        else return false;
        if (depth == outer.Length) return true; // deeper than anybody writes
        outer[depth++] = state;
        state = next;
        return true;
    }

    static float ReadSize(ReadOnlySpan<char> value, float size) =>
        value.EndsWith("%") ? float.TryParse(value[..^1], out float share) ? size * share / 100 : 0
        : float.TryParse(value, out float units) ? units : 0;
}
