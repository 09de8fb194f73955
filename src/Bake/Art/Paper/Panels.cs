/*
 * Draws the sheets under dialogs and lists, and tells how each may be stretched. Draw picks the
 * painter for a kind and fills in its usual colour; the painters build outlines from the rectangle
 * and leave shadow, fill and contour to Paper.Piece. SliceOf and the painters depend on each
 * other: an ornament moved beyond its border would be distorted when a picture of the panel is
 * stretched. Stack stands apart, with fixed colours and no kind.
 */
using SkiaSharp;

namespace Bake.Art;

/// <summary>
/// A new kind needs a case in both switches below: without one, Draw paints nothing and SliceOf
/// answers with the borders of the receipt.
/// </summary>
public enum PanelKind { IndexCard, Form, Folder, Sticky, Ticket, Receipt }

/// <summary>The sheets that dialogs and lists lie on.</summary>
public static class Panels
{
    /// <summary>All ornaments of a panel lie within these borders, so that a picture of it may be stretched between them.</summary>
    public static Slice SliceOf(PanelKind kind) => kind switch
    {
        PanelKind.IndexCard => new(28, 72, 28, 28),
        PanelKind.Form => new(28, 60, 132, 28),
        PanelKind.Folder => new(216, 60, 28, 28),
        PanelKind.Sticky => new(16, 40, 56, 56),
        PanelKind.Ticket => new(36, 36, 36, 36),
        _ => new(16, 24, 16, 24, TileX: true),
    };

    /// <summary>
    /// Without a colour each kind takes its own. For a form the colour tints only the heading band
    /// and the frame, as its sheet stays paper.
    /// </summary>
    public static void Draw(SKCanvas canvas, PanelKind kind, SKRect r, SKColor? colour = null, float drop = 8)
    {
        switch (kind)
        {
            case PanelKind.IndexCard:
                IndexCard(canvas, r, colour ?? Palette.Card, drop);
                break;
            case PanelKind.Form:
                Form(canvas, r, colour ?? Palette.Green, drop);
                break;
            case PanelKind.Folder:
                Folder(canvas, r, colour ?? Palette.Manila, drop);
                break;
            case PanelKind.Sticky:
                Sticky(canvas, r, colour ?? Palette.Yellow, drop);
                break;
            case PanelKind.Ticket:
                Ticket(canvas, r, colour ?? Palette.Mint, drop);
                break;
            case PanelKind.Receipt:
                Receipt(canvas, r, colour ?? Palette.White, drop);
                break;
        }
    }

    /// <summary>The card of all dialogs, on a second sheet that peeps out below.</summary>
    public static void Stack(SKCanvas canvas, SKRect r)
    {
        // The lower sheet goes first and shows 5 on the right and 11 below. Its shadow falls
        // another 4 and 8, so a picture needs that much room outside r.
        Paper.Piece(canvas, new(r.Left + 10, r.Top + 12, r.Right + 5, r.Bottom + 11), 18, 3, Palette.PaperShade, shade: 0, drop: 8);
        Paper.Piece(canvas, r, 18, 1, Palette.Card, shade: 6);
    }

    static void IndexCard(SKCanvas canvas, SKRect r, SKColor colour, float drop)
    {
        Paper.Piece(canvas, r, 18, 1, colour, shade: 6, drop: drop);
        // Both rules stay within the upper border of 72, so stretching the card downwards does not
        // move them.
        Paper.Line(canvas, r.Left + 14, r.Top + 58, r.Right - 14, r.Top + 58, Palette.Pink, 3);
        Paper.Line(canvas, r.Left + 14, r.Top + 64, r.Right - 14, r.Top + 64, Palette.Sky, 2);
    }

    /// <summary>Three boxes to tick on the upper right; somebody has ticked the first.</summary>
    static void Form(SKCanvas canvas, SKRect r, SKColor colour, float drop)
    {
        Paper.Piece(canvas, r, 10, 2, Palette.Paper, shade: 6, drop: drop);
        Paper.Box(canvas, new(r.Left + 12, r.Top + 12, r.Right - 12, r.Top + 46), 5, Palette.Tint(colour, .55f));
        // Each box is 26 wide with a gap of 6. The first starts 108 from the right edge and the
        // last ends 18 from it, all inside the right border of 132.
        for (var i = 0; i < 3; i++)
            Paper.Box(canvas, new(r.Right - 108 + i * 32, r.Top + 16, r.Right - 82 + i * 32, r.Top + 42), 4, Palette.Card);
        Icons.Draw(canvas, "check", r.Right - 109, r.Top + 13, 28);
        using var frame = Paper.Sheet(new(r.Left + 12, r.Top + 12, r.Right - 12, r.Bottom - 12), 5, 2);
        Paper.Stroke(canvas, frame, Palette.Shade(Palette.Tint(colour, .3f), .05f), 3);
    }

    /// <summary>Its tab reaches from the left edge + 24 to + 180.</summary>
    static void Folder(SKCanvas canvas, SKRect r, SKColor colour, float drop)
    {
        var (x, y) = (r.Left, r.Top);
        // The contour runs clockwise from the lower left. The tab's right slant meets the body at
        // x + 200, 40 below the top, and the upper edge goes on to r.Right - 16; a folder narrower
        // than 216 would turn back there and cross its tab.
        Paper.Piece(canvas, $"M{x} {r.Bottom - 16}V{y + 56}q0 -16 14 -16h8l8 -30q3 -10 14 -10H{x + 176}q10 0 14 10l10 30H{r.Right - 16}q16 0 16 16V{r.Bottom - 16}q0 16 -16 16H{x + 16}q-16 0 -16 -16z", colour, shade: 6, drop: drop);
        Paper.Line(canvas, x + 14, y + 52, r.Right - 14, y + 52, Palette.Tint(colour), 4);
    }

    static void Sticky(SKCanvas canvas, SKRect r, SKColor colour, float drop)
    {
        const float fold = 34;
        // The lower right corner is cut off along a diagonal, and the other corners are set off by
        // 1 or 2, so that the note looks cut by hand.
        Paper.Piece(canvas, $"M{r.Left + 1} {r.Top}L{r.Right} {r.Top + 1}V{r.Bottom - fold}L{r.Right - fold} {r.Bottom}L{r.Left - 1} {r.Bottom - 2}z",
            colour, shade: 0, drop: drop);
        Paper.Box(canvas, new(r.Left + 3, r.Top + 3, r.Right - 3, r.Top + 22), 0, Palette.Shade(colour, .08f));
        // The flap shares the diagonal and bulges into the sheet. Its control point is 42.5 above
        // the lower edge, which the border of 56 still covers.
        Paper.Piece(canvas, $"M{r.Right} {r.Bottom - fold}Q{r.Right - fold * .9f} {r.Bottom - fold * 1.25f} {r.Right - fold} {r.Bottom}z",
            Palette.Tint(colour), shade: 0);
    }

    static void Ticket(SKCanvas canvas, SKRect r, SKColor colour, float drop)
    {
        // The straight edges are what the two corner arcs of 16 leave over: a ticket of 200 × 100
        // has edges of 168 and 68. Both sides must be more than 32.
        var (wide, high) = (r.Width - 32, r.Height - 32);
        // The arcs turn against the clockwise contour, which makes the corners bite inwards
        // instead of rounding them.
        Paper.Piece(canvas, $"M{r.Left + 16} {r.Top}h{wide}a16 16 0 0 0 16 16v{high}a16 16 0 0 0 -16 16h{-wide}a16 16 0 0 0 -16 -16v{-high}a16 16 0 0 0 16 -16z", colour, shade: 5, drop: drop);
        Paper.Stroke(canvas, $"B{r.Left + 13} {r.Top + 13} {r.Width - 26} {r.Height - 26} 12", Palette.Tint(colour, .7f), 3);
    }

    /// <summary>Torn off above and below.</summary>
    static void Receipt(SKCanvas canvas, SKRect r, SKColor colour, float drop)
    {
        // The teeth are about 16 wide and are fitted to a whole number, at least 3. A width of 200
        // gives 12.5, rounded to the even 12, so each tooth is about 16.7 wide and the row ends at
        // the edge.
        var teeth = Math.Max(3, (int)MathF.Round(r.Width / 16));
        var wide = r.Width / teeth;
        var upper = string.Concat(Enumerable.Repeat($"l{wide / 2} -8l{wide / 2} 8", teeth));
        // The lower row runs from right to left, since the contour comes down the right side
        // first. Its tips reach r.Bottom, as the upper ones reach r.Top.
        var lower = string.Concat(Enumerable.Repeat($"l{-wide / 2} 8l{-wide / 2} -8", teeth));
        Paper.Piece(canvas, $"M{r.Left} {r.Top + 8}{upper}V{r.Bottom - 8}{lower}z", colour, shade: 5, drop: drop);
    }
}
