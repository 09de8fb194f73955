/*
 * Draws amounts as bars and counters straight onto the canvas, keeping nothing between calls. A
 * gauge is built in layers: a dark trough, then the filled parts clipped to the trough's outline,
 * then the edge and the text over them. The life gauge only picks a colour from its value and
 * leaves the rest to the general one. The counter is built apart from these, as a strip of paper
 * with an overhanging icon and text set from the right.
 */
using SkiaSharp;

namespace Bake.Art;

public static partial class Controls
{
    /// <summary>A gauge: value 0 to 1, and an optional paler part for what would be added.</summary>
    public static void Gauge(SKCanvas canvas, SKRect r, float value, SKColor? colour = null, float ghost = 0, string? text = null)
    {
        var radius = MathF.Min(r.Height / 2, 14);
        var main = colour ?? Palette.Green;
        using var sheet = Paper.Sheet(r, radius);
        Paper.Fill(canvas, sheet, Palette.Char);
        canvas.Save();
        canvas.ClipPath(sheet, SKClipOperation.Intersect, true);
        // The longer, paler strip must come first: with value .5 and ghost .2 it reaches .7, the
        // main strip then covers it up to .5, and only the gain stays pale.
        Bar(value + ghost, Palette.Tint(main, .6f));
        Bar(value, main);
        canvas.Restore();
        // Stroked after the clip is lifted, or the outer half of the line would be cut away.
        Paper.Stroke(canvas, sheet, Palette.Ink, 4);
        if (text != null)
            Lettering.Draw(canvas, text, r, TextStyle.Number with
            {
                Size = MathF.Max(20, r.Height * .68f),
                Colour = Palette.Card,
                Outline = Palette.Ink,
                OutlineWidth = 3,
                Align = Align.Centre
            });

        void Bar(float to, SKColor paper)
        {
            // At zero the slanted end would still leave a sliver 3 wide at the top left.
            if (to <= 0)
                return;
            // Clamped, so that a value and ghost that add up to more than 1 stop at the right
            // edge.
            var end = r.Left + r.Width * Math.Clamp(to, 0, 1);
            using var strip = Outline.Read($"M{r.Left} {r.Top}H{end + 3}L{end - 3} {r.Bottom}H{r.Left}z");
            Paper.Fill(canvas, strip, paper);
            canvas.Save();
            canvas.ClipPath(strip, SKClipOperation.Intersect, true);
            Paper.Box(canvas, r with { Top = r.Bottom - r.Height * .3f }, 0, Palette.Shade(paper, .15f));
            var light = r.Top + r.Height * .2f;
            Paper.Box(canvas, new(r.Left + radius * .8f, light, end - 8, light + 4), 2, Palette.Tint(paper, .5f));
            canvas.Restore();
        }
    }

    /// <summary>A gauge of life: green, below a half yellow, below a fifth red.</summary>
    public static void Life(SKCanvas canvas, SKRect r, float value) => Gauge(canvas, r, value, LifeColour(value));

    /// <summary>
    /// Both limits belong to the better side: exactly .2 is yellow, exactly .5 is already Leaf.
    /// </summary>
    public static SKColor LifeColour(float value) => value < .2f ? Palette.Red : value < .5f ? Palette.Yellow : Palette.Leaf;

    /// <summary>A counter with its icon hanging out on the left. Height 44.</summary>
    /// <param name="plus">The small button that leads to the shop.</param>
    public static void Pill(SKCanvas canvas, SKRect r, string icon, string text, bool plus = false, SKColor? colour = null)
    {
        Paper.Piece(canvas, new(r.Left + 14, r.Top + 2, r.Right, r.Bottom - 2), 18, 2, colour ?? Palette.Card, shade: 0);
        var size = r.Height + 6;
        Icons.Draw(canvas, icon, r.Left - 4, r.MidY - size / 2, size);
        if (plus)
            Plus(canvas, r.Right - 21, r.MidY);
        // With the plus, 41 stay free: its centre is 21 from the edge and it reaches 14 further
        // left, which leaves a gap of 6.
        Lettering.Draw(canvas, text, new(r.Left + size - 2, r.Top, r.Right - (plus ? 41 : 12), r.Bottom), TextStyle.Number with { Size = 26, Align = Align.Right });
    }
}
