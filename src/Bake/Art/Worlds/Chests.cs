/*
 * Paints one chest from back to front, around the middle of its foot, with heights going negative
 * upwards. The kind picks the colours and the trimmings. The value of open chooses between two
 * pictures: at 0 a closed lid lies over the body, above 0 a raised lid and a dark inside are
 * painted before the body, which then covers their lower part.
 */
using SkiaSharp;

namespace Bake.Art;

/// <summary>
/// A kind added here gets the colours of SuperRare through the last arm in Draw, but the lock of
/// Normal and Rare, unless Draw tells it apart.
/// </summary>
enum Chest { Suspicious, Old, Normal, Rare, SuperRare }

static class Chests
{
    /// <summary>A chest 150 wide. open 0 to 1 lifts the lid; x is its middle, y its foot.</summary>
    public static void Draw(SKCanvas c, Chest kind, float x, float y, float open = 0, float scale = 1)
    {
        var (body, band, mark) = kind switch
        {
            Chest.Suspicious => (Palette.Plum, Palette.Steel, Palette.Pink),
            Chest.Old => (Palette.Mix(Palette.Bark, Palette.Stone, .45f), Palette.Mix(Palette.Stone, Palette.Char, .3f), Palette.Stone),
            Chest.Normal => (Palette.Wood, Palette.Yellow, Palette.Red),
            Chest.Rare => (Palette.Blue, Palette.Card, Palette.Yellow),
            _ => (Palette.Yellow, Palette.Red, Palette.Card),
        };
        void P(string shape, SKColor k, float ink = 5, float shade = 6)
        {
            using var s = Outline.Read(shape);
            Paper.Piece(c, s, k, ink, shade);
        }
        c.Save();
        // Moved before scaling, so x and y stay in the caller's units.
        c.Translate(x, y);
        c.Scale(scale);
        Paper.Fill(c, "O8 -2 86 16", Palette.Ink.WithAlpha(60));
        if (open > 0)
        {
            P("M-70 -72L-78 -132c0 -14 10 -20 24 -20H54c14 0 24 6 24 20L70 -72z", Palette.Shade(body, .12f));
            P("M-62 -74L-66 -126H66L62 -74z", Palette.Shade(body, .45f), 0, 0);
            // The opening lies around height -72, and the body painted next hides its front half.
            P("O0 -72 70 13", Palette.Ink, 4, 0);
        }
        P("M-72 -72H72L68 -8c0 6 -4 8 -8 8H-60c-4 0 -8 -2 -8 -8z", body);
        P("M-50 -72h20l2 72h-20zM50 -72h-20l-2 72h20z", band, 0, 0);
        if (open == 0)
        {
            // Turns the lid about its left end, so that the right end, 140 away, rises by about
            // 12.
            var tilt = kind == Chest.Suspicious ? -5 : 0;
            c.Save();
            c.RotateDegrees(tilt, -70, -70);
            if (kind == Chest.Suspicious)
            {
                // Painted in the tilted frame before the lid, which covers it above -72 and leaves
                // a dark slit with two eyes.
                Paper.Fill(c, "M-66 -74H70V-62H-66z", Palette.Ink);
                Paper.Fill(c, "O-18 -68 5O16 -68 5", Palette.Yellow);
            }
            P("M-76 -72v-18c0 -28 18 -42 44 -42H32c26 0 44 14 44 42v18z", body);
            P("M-52 -72v-54c6 -4 12 -6 20 -6v60zM52 -72v-54c-6 -4 -12 -6 -20 -6v60z", band, 0, 0);
            // The bands have covered part of the lid's ink, so the same outline is drawn once
            // more; keep both strings alike. The body gets the same treatment below.
            Paper.Stroke(c, "M-76 -72v-18c0 -28 18 -42 44 -42H32c26 0 44 14 44 42v18z", Palette.Ink, 5);
            c.Restore();
            if (kind == Chest.Suspicious)
                P("M-26 -70c2 22 4 40 18 40s16 -18 14 -38z", mark, 4, 4); // that is not a label
        }
        Paper.Stroke(c, "M-72 -72H72L68 -8c0 6 -4 8 -8 8H-60c-4 0 -8 -2 -8 -8z", Palette.Ink, 5);
        if (kind == Chest.Old)
        {
            P("M-64 -46L34 -20l-4 14L-68 -32z", Palette.Manila, 3, 0);
            Paper.Stroke(c, "M76 -110c-20 4 -30 16 -34 36M76 -92c-12 2 -18 8 -20 18M70 -126L44 -76", Palette.Card, 2.5f);
        }
        else if (kind != Chest.Suspicious)
        {
            // Comes after the last ink line, so that the seam at -72 doesn't cut through star or
            // lock.
            P(kind == Chest.SuperRare ? "X0 -62 30 14 5" : "B-15 -84 30 36 6", kind == Chest.SuperRare ? mark : kind == Chest.Rare
                ? Palette.Yellow : band, 4, 4);
            if (kind != Chest.SuperRare)
                Paper.Fill(c, "O0 -70 5B-2 -70 4 14", Palette.Ink);
        }
        if (kind == Chest.SuperRare)
            foreach (var (sx, sy, r) in new[] { (-92f, -120f, 15f), (96f, -96f, 18f), (70f, -156f, 11f) })
                P($"X{sx} {sy} {r} {r * .36f} 4", Palette.Card, 3, 0);
        c.Restore();
    }
}
