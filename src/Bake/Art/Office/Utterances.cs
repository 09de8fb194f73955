namespace Bake.Art;

/// <summary>Words that are seen over somebody's head in the office.</summary>
static class Utterances
{
    /// <summary>What Sumi says to most of what lies on her desk.</summary>
    public static (float Width, Action<SKCanvas> Draw) Rejection => Bubble(Inscriptions.Get("Rejected"), Palette.Red);

    /// <summary>Over somebody asleep.</summary>
    public static (float Width, Action<SKCanvas> Draw) Snore => Bubble("Zzz", Palette.Ink);

    /// <summary>A word over somebody's head, 40 high with its tip.</summary>
    static (float Width, Action<SKCanvas> Draw) Bubble(string word, SKColor colour)
    {
        var style = new TextStyle(20, FontWeight.Black) { Colour = colour };
        var width = MathF.Ceiling(Lettering.Width(word, style)) + 20;
        var language = Words.Language; // it is drawn later
        return (width, canvas => Words.In(language, () => Draw(canvas)));

        void Draw(SKCanvas canvas)
        {
            Paper.Piece(canvas, $"M10 2h{width - 20}a8 8 0 0 1 8 8v12a8 8 0 0 1 -8 8h{42 - width}l-10 8l2 -8h-14a8 8 0 0 1 -8 -8v-12a8 8 0 0 1 8 -8z",
                Palette.Card, 3, 0);
            Lettering.Line(canvas, word, width / 2, 16, style);
        }
    }
}
