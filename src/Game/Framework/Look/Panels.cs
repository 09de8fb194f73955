/*
 * Draws a sheet of paper in one of several kinds. The constructor settles kind, colour and shadow;
 * OnSketch picks the drawing method of that kind and hands it the box, the colour and the shadow's
 * length. These methods keep no state and paint from back to front, so the order of their calls
 * decides what covers what. In the outline strings, capitals take absolute coordinates and small
 * letters take steps from the last point.
 */
namespace Q8206.Util;

/// <summary>The sheets that dialogs and lists lie on.</summary>
public enum PanelKind { Card, IndexCard, Form, Folder, Sticky, Ticket, Receipt }

/// <summary>A sheet in any size and colour.</summary>
public sealed class Panel : PaperNode
{
    readonly PanelKind _kind;
    readonly SKColor _paper;
    readonly float _drop;

    /// <param name="paper">Each kind has a colour of its own unless given.</param>
    /// <param name="drop">How far its shadow falls.</param>
    public Panel(PanelKind kind = PanelKind.Card, SKColor? paper = null, float drop = 8)
    {
        (_kind, _drop) = (kind, drop);
        // A colour from the caller wins over the kind's own; Card and IndexCard share the default.
        _paper = paper ?? kind switch
        {
            PanelKind.Form => Palette.Green,
            PanelKind.Folder => Palette.Manila,
            PanelKind.Sticky => Palette.Yellow,
            PanelKind.Ticket => Palette.Mint,
            PanelKind.Receipt => Palette.White,
            _ => Palette.Card,
        };
        // The first of the form's boxes is ticked.
        if (kind == PanelKind.Form)
            Add(new Image("ui/icon/check") { Size = new(28), Anchor = new(1, 0), Position = new(-109, 13) });
    }

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        Action<Sketch, SKRect, SKColor, float> draw = _kind switch
        {
            PanelKind.IndexCard => IndexCard,
            PanelKind.Form => Form,
            PanelKind.Folder => Folder,
            PanelKind.Sticky => Sticky,
            PanelKind.Ticket => Ticket,
            PanelKind.Receipt => Receipt,
            _ => Card,
        };
        // In greys the colour at each drawing, so _paper keeps the true one for when IsGrey is
        // taken back.
        draw(sketch, box, In(_paper), _drop);
    }

    /// <summary>The card of all dialogs, on a second sheet that peeps out below.</summary>
    static void Card(Sketch s, SKRect r, SKColor colour, float drop)
    {
        // The rear sheet goes first and alone casts the shadow; the seeds 3 and 1 give the two
        // sheets different corners.
        s.Piece(new SKRect(r.Left + 10, r.Top + 12, r.Right + 5, r.Bottom + 11), 18, 3, Palette.PaperShade, shade: 0, drop: drop);
        s.Piece(r, 18, 1, colour, shade: 6);
    }

    static void IndexCard(Sketch s, SKRect r, SKColor colour, float drop)
    {
        s.Piece(r, 18, 1, colour, shade: 6, drop: drop);
        s.Line(r.Left + 14, r.Top + 58, r.Right - 14, r.Top + 58, Palette.Pink, 3);
        s.Line(r.Left + 14, r.Top + 64, r.Right - 14, r.Top + 64, Palette.Sky, 2);
    }

    /// <summary>Three boxes to tick on the upper right.</summary>
    static void Form(Sketch s, SKRect r, SKColor colour, float drop)
    {
        s.Piece(r, 10, 2, Palette.Paper, shade: 6, drop: drop);
        s.Box(new(r.Left + 12, r.Top + 12, r.Right - 12, r.Top + 46), 5, Palette.Tint(colour, .55f));
        // Left edges lie 108, 76 and 44 from the right. The constructor's tick covers the first
        // box, so both must move together.
        for (int i = 0; i < 3; i++)
            s.Box(new(r.Right - 108 + i * 32, r.Top + 16, r.Right - 82 + i * 32, r.Top + 42), 4, Palette.Card);
        using var frame = Cut.Sheet(SKRect.Inflate(r, -12, -12), 5, 2);
        s.Stroke(frame, Palette.Shade(Palette.Tint(colour, .3f), .05f), 3);
    }

    /// <summary>Its tab reaches from the left edge + 24 to + 180.</summary>
    static void Folder(Sketch s, SKRect r, SKColor colour, float drop)
    {
        var (x, y) = (r.Left, r.Top);
        // The body's upper edge lies at y + 40, with the tab above it. The tab's slope ends at x +
        // 200, so in a box narrower than 216 the edge would run backwards.
        s.Piece($"M{x} {r.Bottom - 16}V{y + 56}q0 -16 14 -16h8l8 -30q3 -10 14 -10H{x + 176}q10 0 14 10l10 30H{r.Right - 16}q16 0 16 16V{r.Bottom - 16}q0 16 -16 16H{x + 16}q-16 0 -16 -16z", colour, shade: 6, drop: drop);
        s.Line(x + 14, y + 52, r.Right - 14, y + 52, Palette.Tint(colour), 4);
    }

    static void Sticky(Sketch s, SKRect r, SKColor colour, float drop)
    {
        const float fold = 34;
        // The lower right corner is cut off along a slant, and the flap drawn last meets it at the
        // same two points.
        s.Piece($"M{r.Left + 1} {r.Top}L{r.Right} {r.Top + 1}V{r.Bottom - fold}L{r.Right - fold} {r.Bottom}L{r.Left - 1} {r.Bottom - 2}z", colour,
            shade: 0, drop: drop);
        s.Box(new(r.Left + 3, r.Top + 3, r.Right - 3, r.Top + 22), 0, Palette.Shade(colour, .08f));
        s.Piece($"M{r.Right} {r.Bottom - fold}Q{r.Right - fold * .9f} {r.Bottom - fold * 1.25f} {r.Right - fold} {r.Bottom}z",
            Palette.Tint(colour), shade: 0);
    }

    internal static void Ticket(Sketch s, SKRect r, SKColor colour, float drop)
    {
        // Straight lengths between the corner bites of radius 16: a width of 300 leaves 268. Below
        // 32 they would turn negative.
        var (wide, high) = (r.Width - 32, r.Height - 32);
        s.Piece($"M{r.Left + 16} {r.Top}h{wide}a16 16 0 0 0 16 16v{high}a16 16 0 0 0 -16 16h{-wide}a16 16 0 0 0 -16 -16v{-high}a16 16 0 0 0 16 -16z",
            colour, shade: 5, drop: drop);
        s.Stroke($"B{r.Left + 13} {r.Top + 13} {r.Width - 26} {r.Height - 26} 12", Palette.Tint(colour, .7f), 3);
    }

    /// <summary>Torn off above and below.</summary>
    static void Receipt(Sketch s, SKRect r, SKColor colour, float drop)
    {
        // A whole number of teeth brings the zigzag exactly to the right edge: 300 / 16 = 18.75
        // gives 19 teeth, each about 15.8 wide. The path starts 8 inside the box because the tips
        // reach 8 outwards.
        int teeth = Math.Max(3, (int)MathF.Round(r.Width / 16));
        float wide = r.Width / teeth;
        string upper = string.Concat(Enumerable.Repeat($"l{wide / 2} -8l{wide / 2} 8", teeth));
        string lower = string.Concat(Enumerable.Repeat($"l{-wide / 2} 8l{-wide / 2} -8", teeth));
        s.Piece($"M{r.Left} {r.Top + 8}{upper}V{r.Bottom - 8}{lower}z", colour, shade: 5, drop: drop);
    }
}
