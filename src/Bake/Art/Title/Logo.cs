/*
 * Draws the title logo in the current language. Draw looks up a Design, lets Letters turn both
 * rows of text into placed glyph outlines, and stacks the layers from the back: slip, shadow and
 * card around the union of all letters, ink edges, the filled letters, then President and tape.
 * Paint clips to one letter and calls Material for the filling and Rim for shadow and light. Sizes
 * and places are fixed numbers around the logo's middle, so a new language needs its own entry in
 * Designs.
 */
namespace Bake.Art;

/// <summary>
/// The game's name in five languages: two lines of letters, each cut from what one of the ten worlds drowns in.
/// Above it the company's name on tape, on the lower line the President asleep, beside it the order slip with its two wet rings.
/// </summary>
static class Logo
{
    /// <summary>
    /// Materials: the numbers of the worlds; 11 a ruler, 12 a wet ring left by a mug, 13 red ink. Drop: how much lower a letter hangs.
    /// </summary>
    sealed record Row(string Text, float Size, float Y, float Step, float Weight, int[] Materials, float[]? Drop = null);
    /// <summary>
    /// Slip is null where the letters carry the ∞ themselves: in English the two Os of MOOR are
    /// both material 12, side by side.
    /// </summary>
    sealed record Design(string Company, SKPoint Tape, Row Upper, Row Lower, SKPoint Cat, SKPoint? Slip);

    /// <summary>
    /// Materials, and Drop where given, are indexed by the character's place in Text, so they need
    /// an entry for each one. A language missing here makes Draw throw.
    /// </summary>
    static readonly Dictionary<Language, Design> Designs = new()
    {
        [Language.Japanese] = new("よろず派遣社", new(-166, -190), new("ブリンドル", 136, -36, .8f, 2, [1, 5, 4, 2, 8]),
            new("ムーア", 186, 134, .86f, 4, [6, 11, 10], [0, 36, 0]),
            new(-38, 22), new(238, 104)),
        [Language.English] = new("Yorozu Dispatch", new(-130, -166), new("BRINDLE", 132, -36, .98f, 4, [1, 5, 7, 2, 8, 9, 4]),
            new("MOOR", 186, 122, .97f, 5, [6, 12, 12, 10]), new(134, -206), null),
        [Language.Korean] = new("요로즈파견사", new(-146, -206), new("브린들", 164, -36, .96f, 0, [1, 5, 4]), new("무어", 184, 132, .98f, 0, [6, 10]),
            new(96, -236), new(206, 106)),
        [Language.TraditionalChinese] = new("萬屋派遣社", new(-146, -206), new("布林德", 164, -36, 1, -1, [1, 5, 4]), new("摩爾", 184, 134, 1, -1, [6, 13]),
            new(96, -238), new(214, 106)),
        [Language.SimplifiedChinese] = new("万屋派遣社", new(-146, -206), new("布林德", 164, -36, 1, -1, [1, 5, 4]), new("摩尔", 184, 134, 1, -1, [6, 10]),
            new(96, -238), new(214, 106)),
    };

    /// <summary>The order slip lies on its side: its lines run down, and the rings read ∞.</summary>
    static readonly Drawing Slip = Drawing.Read(
        "card M4 4L92 0L96 84L8 88z;.shade 4 M20 12l2 66M32 12l2 66;.red 4 M80 12l3 62;.mint+ B38 18 38 52 3;.green 6 O51 44 10O66 44 10");

    /// <summary>
    /// Shape is already turned, thickened and in place, in the coordinates of the logo.
    /// </summary>
    sealed record Letter(SKPath Shape, int Material);

    /// <summary>Draws the logo around its middle, within 620 × 360.</summary>
    public static void Draw(SKCanvas c, float x, float y)
    {
        var d = Designs[Words.Language];
        c.Save();
        c.Translate(x, y);
        if (d.Slip is { } slip)
        {
            c.Save();
            c.Translate(slip.X, slip.Y);
            c.RotateDegrees(9);
            Slip.Draw(c, -52, -48, 1.1f, 4);
            c.Restore();
        }
        // Collected into an array because the letters are walked several times below, and each
        // walk over the iterators would build the paths anew.
        Letter[] letters = [.. Letters(d.Upper), .. Letters(d.Lower)];
        // The border is grown from one merged shape, so the card runs through behind the letters
        // and the translucent shadow doesn't darken where they meet.
        using (var all = Union(letters))
        {
            Grow(c, all, 40, Palette.Ink.WithAlpha(60), 7, 15);
            // Copies 2 apart, shifted down by 0 to 6, add up to the thickness of the card.
            for (var i = 0; i <= 6; i += 2)
                Grow(c, all, 40, Palette.Ink, 0, i);
            // The card grows by 15.5 and the ink by 20, which leaves a rim of 4.5. It runs
            // backwards so that the bright face, i = 0, ends on top of the darker edge.
            for (var i = 6; i >= 0; i -= 2)
                Grow(c, all, 31, i == 0 ? Palette.Card : Palette.Shade(Palette.PaperShade, .1f), 0, i);
        }
        // All the ink edges come before any filling; otherwise the edge of one letter would cover
        // the paint of its neighbour.
        foreach (var l in letters)
            for (var i = 8; i >= 0; i -= 2)
                Grow(c, l.Shape, 13, Palette.Ink, 0, i);
        foreach (var l in letters)
            Paint(c, l);
        // The second ring was painted over the first, so their overlap gets a mixed colour of its
        // own, which makes the two look linked.
        foreach (var (a, b) in letters.Zip(letters.Skip(1)).Where(p => p.First.Material == 12 && p.Second.Material == 12))
            using (var both = a.Shape.Op(b.Shape, SKPathOp.Intersect))
                Paper.Fill(c, both, Palette.Mix(Palette.Mint, Palette.Green, .55f));
        Things.Get("ui/president").Draw(c, d.Cat.X, d.Cat.Y, .95f, 4.5f);
        Tape(c, d.Company, d.Tape.X, d.Tape.Y);
        c.Restore();
    }

    static void Tape(SKCanvas c, string company, float x, float y)
    {
        var style = new TextStyle(28, FontWeight.Black) { Colour = Palette.Card };
        // Half the width of the words plus a margin of 31 at each end, so the tape follows the
        // length of the name.
        var half = Lettering.Width(company, style) / 2 + 31;
        Paper.Tape(c, new(x - half, y - 24.5f, x + half, y + 24.5f), Palette.Green, turn: -4);
        c.Save();
        // The same angle as the tape, about the middle of its box, so the words stay parallel to
        // its edges.
        c.RotateDegrees(-4, x, y);
        Lettering.Draw(c, company, new(x - half, y - 22, x + half, y + 27), style);
        c.Restore();
    }

    /// <summary>
    /// A stroke lies half outside its path, so the shape grows by half of "by": 40 adds 20 all
    /// round.
    /// </summary>
    static void Grow(SKCanvas c, SKPath shape, float by, SKColor colour, float dx, float dy)
    {
        using var p = new SKPaint
        {
            IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = by,
            Color = colour
        };
        c.Save();
        c.Translate(dx, dy);
        c.DrawPath(shape, p);
        c.Restore();
    }

    static IEnumerable<Letter> Letters(Row row)
    {
        using var font = Lettering.Font(Words.Language, FontWeight.Black, row.Size);
        // A ring that is followed by another gives up .17 of the type size, about 32 for MOOR at
        // 186, which pulls the next one over it.
        var steps = row.Text.Select((ch, i) => font.MeasureText(ch.ToString()) * row.Step - (Rings(row, i) ? row.Size * .17f : 0)).ToArray();
        // Half the total to the left, so the row is centred on x = 0.
        var x = -steps.Sum() / 2;
        for (var i = 0; i < row.Text.Length; i++)
        {
            // Fixed tilts in degrees and, below, shifts in y, so the letters look hand-laid yet
            // come out the same each time. Both tables have seven entries, just enough for
            // BRINDLE; an eighth character would run past their end.
            var turn = new[] { -4f, 3, -2, 4, -3, 2, -4 }[i];
            var hop = new[] { 3f, -5, 4, -3, 5, -4, 2 }[i];
            using var glyph = font.GetTextPath(row.Text[i].ToString(), new SKPoint());
            // Adds the overlap back, so that a ring stays in the middle of its full width and only
            // what follows moves closer.
            var middle = x + (steps[i] + (Rings(row, i) ? row.Size * .17f : 0)) / 2;
            // The translation is applied first and brings the glyph from the origin to its place;
            // the rotation then turns it about a point .36 of the type size above the baseline.
            var m = SKMatrix.CreateRotationDegrees(turn, middle,
                row.Y - row.Size * .36f)
                    .PreConcat(SKMatrix.CreateTranslation(middle - font.MeasureText(row.Text[i].ToString()) / 2, row.Y + hop + (row.Drop?[i] ?? 0)));
            using var placed = new SKPath();
            glyph.Transform(m, placed);
            // Thicker returns a new path in both of its branches, so glyph and placed can be
            // disposed when the iterator moves on.
            yield return new(Thicker(placed, row.Weight), row.Materials[i]);
            x += steps[i];
        }
    }

    /// <summary>Two wet rings side by side interlock and read ∞.</summary>
    static bool Rings(Row row, int i) => row.Materials[i] == 12 && i + 1 < row.Text.Length && row.Materials[i + 1] == 12;

    /// <summary>Scissors round every corner; the dense letters stay as they are.</summary>
    static SKPath Thicker(SKPath shape, float by)
    {
        // Weights of 0 and -1 both end here. Simplify merges overlapping strokes; should it give
        // null, a copy is returned.
        if (by <= 0)
            return shape.Simplify() ?? new SKPath(shape);
        // Twice the weight, because the inner half of the stroke disappears in the union: weight 4
        // grows the letter by 4.
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = by * 2, StrokeJoin = SKStrokeJoin.Round };
        using var b = new SKPathBuilder();
        pen.GetFillPath(shape, b);
        using var edge = b.Detach();
        return shape.Op(edge, SKPathOp.Union);
    }

    static SKPath Union(IEnumerable<Letter> letters)
    {
        var all = new SKPath();
        foreach (var l in letters)
        {
            // Op makes a new path each time, so the previous sum is disposed and the letters' own
            // shapes stay untouched. The caller owns the result.
            var next = all.Op(l.Shape, SKPathOp.Union);
            all.Dispose();
            all = next;
        }
        return all;
    }

    static void Paint(SKCanvas c, Letter l)
    {
        var b = l.Shape.Bounds;
        c.Save();
        c.ClipPath(l.Shape, SKClipOperation.Intersect, true);
        Material(c, l.Material, b, l.Shape);
        // one flat shadow on the lower right, one edge of light on the upper left
        Rim(c, l.Shape, -6, -7, Palette.Ink.WithAlpha(46));
        Rim(c, l.Shape, 4, 5, Palette.White.WithAlpha(120));
        c.Restore();
    }

    /// <summary>
    /// Draws the shape opaque in a layer, then erases it with a shifted copy, which leaves a strip
    /// on the side opposite to the shift: (-6, -7) gives the lower right. The layer's paint applies
    /// the transparency once, to the finished strip.
    /// </summary>
    static void Rim(SKCanvas c, SKPath shape, float dx, float dy, SKColor colour)
    {
        using var layer = new SKPaint { Color = colour };
        using var p = new SKPaint { IsAntialias = true, Color = colour.WithAlpha(255) };
        c.SaveLayer(shape.Bounds, layer);
        c.DrawPath(shape, p);
        p.BlendMode = SKBlendMode.DstOut;
        c.Translate(dx, dy);
        c.DrawPath(shape, p);
        c.Restore();
    }

    /// <summary>Fills the box of a letter with its material; the letter itself is the clip.</summary>
    static void Material(SKCanvas c, int material, SKRect b, SKPath shape)
    {
        // From and to are fractions of the letter's height. A band reaches slightly past the box,
        // so no gap shows at the edges, and later bands cover earlier ones.
        void Band(float from, float to, SKColor k) =>
            Paper.Box(c, new(b.Left - 2, b.Top + b.Height * from, b.Right + 2, b.Top + b.Height * to + 1), 0, k);
        void Line(float x0, float y0, float x1, float y1, SKColor k, float w) =>
            Paper.Line(c, b.Left + b.Width * x0, b.Top + b.Height * y0, b.Left + b.Width * x1, b.Top + b.Height * y1, k, w);
        void Dot(float x, float y, float r, SKColor k) => Paper.Fill(c, $"O{b.Left + b.Width * x} {b.Top + b.Height * y} {r}", k);
        switch (material)
        {
            case 1: // a pencil: eraser, ferrule, painted wood
                Band(0, 1, Palette.Yellow);
                Band(0, .17f, Palette.Pink);
                Band(.17f, .26f, Palette.Steel);
                Line(0, .215f, 1, .215f, Palette.Stone, 3);
                break;
            case 2: // a carton
                Band(0, 1, SKColor.Parse("#D9A56C"));
                Band(.42f, .6f, SKColor.Parse("#E8C088"));
                break;
            case 4: // punched paper
                Band(0, 1, Palette.Pink);
                for (var i = 0; i < 60; i++)
                    Dot(i % 8 / 7f + (i / 8 % 2) * .07f, i / 8 / 6f, 5, i % 5 == 2 ? Palette.Yellow : Palette.Card);
                break;
            case 5: // ink, half full
                Band(0, 1, Palette.Tint(Palette.Blue, .38f));
                // Each t mirrors the curve before it, so crests and troughs alternate. Four pieces
                // of .28 make 1.12 widths, which carries the surface past the right edge.
                Paper.Fill(c,
                    $"M{b.Left - 5} {b.Top + b.Height * .4f}q{b.Width * .14f} -14 {b.Width * .28f} 0t{b.Width * .28f} 0t{b.Width * .28f} 0t{b.Width * .28f} 0V{b.Bottom + 5}H{b.Left - 5}z", Palette.Blue);
                break;
            case 6: // sticky note
                Band(0, 1, Palette.Orange);
                Band(0, .2f, SKColor.Parse("#DD7A2C"));
                break;
            case 7: // folder
                Band(0, 1, Palette.Lilac);
                Band(0, .24f, Palette.Plum);
                break;
            case 8: // calculator
                Band(0, 1, Palette.Green);
                // Keys have a fixed size of 15 and a pitch of 22, so they reach 131 from the upper
                // left corner whatever the letter's size.
                for (var i = 0; i < 36; i++)
                    Paper.Box(c, new(b.Left + 6 + i % 6 * 22, b.Top + 6 + i / 6 * 22, b.Left + 21 + i % 6 * 22, b.Top + 21 + i / 6 * 22), 4,
                        Palette.Tint(Palette.Green, .3f));
                break;
            case 9: // copy paper
                Band(0, 1, Palette.White);
                for (var y = .1f; y < 1; y += .14f)
                    Line(0, y, 1, y, Palette.Sky, 3);
                break;
            case 10: // a seal
                Band(0, 1, Palette.Red);
                Paper.Stroke(c, shape, Palette.Mix(Palette.Red, Palette.Card, .7f), 22);
                Paper.Stroke(c, shape, Palette.Red, 15);
                break;
            case 13: // red ink, for letters with many strokes
                Band(0, 1, Palette.Red);
                Band(.72f, 1, SKColor.Parse("#C7432F"));
                break;
            case 11: // ruler
                Band(0, 1, Palette.Yellow);
                // Every fifth mark is longer: x = 8 gives 0 and x = 53 gives 5, while 17 gives 1
                // and stays short.
                for (var x = 8f; x < b.Width; x += 9)
                    Paper.Line(c, b.Left + x, b.Top, b.Left + x + 1, b.Top + ((int)(x / 9) % 5 == 0 ? 20 : 12), Palette.Ink, 3);
                break;
            // The wet rings, 12, are filled here, as is any number without a case.
            default:
                Band(0, 1, Palette.Mint);
                break;
        }
    }
}
