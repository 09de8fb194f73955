/*
 * Draws text on shapes that are sized or cut for it: tape, ribbon and speech bubble. Tape grows
 * with its text, while ribbon and bubble fill the rectangle they are given and reach beyond it
 * with their ends or tail. Each one paints its paper first and the lettering last, in a light or
 * dark ink that suits the paper.
 */
using SkiaSharp;

namespace Bake.Art;

/// <summary>
/// For Down and Up the tail's place is measured along the width, for Left and Right along the
/// height.
/// </summary>
public enum BubbleTail { Down, Up, Left, Right }

public static partial class Controls
{
    /// <summary>A heading on tape.</summary>
    public static void TitleTape(SKCanvas canvas, float x, float y, string text, SKColor? colour = null, float turn = -1, float size = 32, float minWidth = 0)
    {
        var tape = colour ?? Palette.Green;
        var style = new TextStyle(size, Weight.Black, Palette.IsDark(tape) ? Palette.Card : Palette.Ink, Align.Centre, Wrap: false);
        // Text width plus 1.1 times the size on either side: at size 32 that is about 35 each, on
        // a tape 56 high.
        var (wide, high) = (MathF.Max(minWidth, Lettering.Width(text, style) + size * 2.2f), size * 1.75f);
        var r = new SKRect(x - wide / 2, y - high / 2, x + wide / 2, y + high / 2);
        Paper.Tape(canvas, r, tape, turn: turn);
        canvas.Save();
        // The tape gets its turn as an argument, so the text has to be turned by the same angle
        // about the same centre.
        canvas.RotateDegrees(turn, x, y);
        Lettering.Draw(canvas, text, new(r.Left, r.Top + 2, r.Right, r.Bottom + 2), style);
        canvas.Restore();
    }

    /// <summary>A ribbon with folded ends, for results and unlocked things.</summary>
    public static void Ribbon(SKCanvas canvas, SKRect r, string text, SKColor? colour = null)
    {
        var ribbon = colour ?? Palette.Yellow;
        const float end = 44;
        // The ends hang lower, and a fold leads to them.
        foreach (var (x, way) in new[] { (r.Left, 1), (r.Right, -1) })
        {
            // The sign in way mirrors the right end. Each end runs 18 beyond the fold line at 44,
            // and the middle piece, drawn later, covers part of that.
            Paper.Piece(canvas, $"M{x} {r.Top + 16}h{way * (end + 18)}V{r.Bottom + 16}H{x}L{x + way * 18} {r.MidY + 16}z", Palette.Shade(ribbon, .14f),
                shade: 0, drop: 3);
            Paper.Piece(canvas, $"M{x + way * end} {r.Bottom}l{way * 18} 16v-20z", Palette.Shade(ribbon, .5f), shade: 0);
        }
        Paper.Piece(canvas, new(r.Left + end, r.Top, r.Right - end, r.Bottom), 4, 1, ribbon, shade: 0);
        foreach (var y in new[] { r.Top + 10, r.Bottom - 10 })
            Paper.Line(canvas, r.Left + end + 10, y, r.Right - end - 10, y, Palette.Tint(ribbon), 3);
        Lettering.Draw(canvas, text, new(r.Left + end + 16, r.Top, r.Right - end - 16, r.Bottom),
            new(r.Height * .52f, Weight.Black, Palette.IsDark(ribbon) ? Palette.Card : Palette.Ink, Align.Centre, Wrap: false));
    }

    /// <summary>A speech bubble or, in ink, a tooltip.</summary>
    /// <param name="at">Where the tail leaves the edge, 0 to 1.</param>
    public static void Bubble(SKCanvas canvas, SKRect r, string text, BubbleTail tail = BubbleTail.Down, float at = .3f, bool tooltip = false, float size = 25)
    {
        var (x, y) = (r.Left + r.Width * at, r.Top + r.Height * at);
        // The foot of the tail lies 8 inside the bubble, so that the two shapes overlap and can be
        // joined. The foot reaches up to 21 from its point, so at needs some distance from 0 and
        // 1.
        using var point = Outline.Read(tail switch
        {
            BubbleTail.Down => $"M{x - 15} {r.Bottom - 8}L{x - 6} {r.Bottom + 26}L{x + 21} {r.Bottom - 8}z",
            BubbleTail.Up => $"M{x - 15} {r.Top + 8}L{x - 6} {r.Top - 26}L{x + 21} {r.Top + 8}z",
            BubbleTail.Left => $"M{r.Left + 8} {y - 15}L{r.Left - 26} {y + 6}L{r.Left + 8} {y + 15}z",
            _ => $"M{r.Right - 8} {y - 15}L{r.Right + 26} {y + 6}L{r.Right - 8} {y + 15}z",
        });
        using var sheet = Paper.Sheet(r, tooltip ? 12 : 22, 1);
        // Joined into one path, so that no edge is drawn between bubble and tail.
        using var bubble = sheet.Op(point, SKPathOp.Union);
        Paper.Piece(canvas, bubble, tooltip ? Palette.Char : Palette.Card, shade: tooltip ? 0 : 5, drop: 5);
        Lettering.Draw(canvas, text, new(r.Left + 18, r.Top + 8, r.Right - 18, r.Bottom - 8), new(size, Colour: tooltip ? Palette.Card : Palette.Ink));
    }
}
