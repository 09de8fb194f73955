/*
 * Paints office props onto a canvas in plain painter's order, each call covering what lies under
 * it. Named things are looked up in a table that is read once and handed to Drawing.Read, while
 * the locker is put together here from Paper pieces, with its number and lock on top. Its measures
 * all hang on the left edge and the foot.
 */
using SkiaSharp;

namespace Bake.Art;

/// <summary>Furniture and office things seen from the side; a person is 100 high.</summary>
public static class Supplies
{
    static readonly Dictionary<string, string> Table = ArtData.ReadTable("office/things.txt");

    /// <summary>
    /// A name that the table lacks throws; there is no fallback drawing.
    /// </summary>
    public static Drawing Get(string name) => Drawing.Read(Table[name]);

    /// <summary>A locker 50 × 126; x is its left edge, foot its lower edge.</summary>
    public static void Locker(SKCanvas canvas, int world, float x, float foot, bool open, bool ajar = false, bool note = false)
    {
        var w = World.Of(world);
        // Open lockers take a colour from their world, closed ones are stone. The worlds singled
        // out below replace the mixture, again only when open.
        var k = open ? Palette.Mix(w.Leaf, w.Edge, .18f) : Palette.Stone;
        var t = foot - 126;
        if (world == 7 && open)
            k = Palette.Plum;
        if (world == 10 && open)
            k = Palette.Shade(Palette.Red, .25f);
        if (world == 5 && open)
            k = Palette.Blue;
        if (world == 3 && open)
            k = w.Water;
        if (world == 9 && open)
            k = Palette.Lilac;
        Paper.Piece(canvas, new(x, t, x + 50, foot), 4, world, k, 4, 5, 0);
        // Ajar ends the drawing early, so slits, number, lock and note are left out, even if a
        // note was asked for.
        if (ajar)
        {   // the world shines out
            using var hole = Paper.Sheet(new(x + 6, t + 7, x + 44, foot - 7), 2);
            Paper.Piece(canvas, hole, w.Ground, 4, 0);
            canvas.Save();
            // The clip keeps the view inside the opening; it is lifted before the contour, which
            // then covers the view's edge at full width.
            canvas.ClipPath(hole);
            Worlds.View(canvas, world, new(x + 6, t + 7, x + 44, foot - 42), world);
            canvas.Restore();
            Paper.Stroke(canvas, hole, Palette.Ink, 4);
            Paper.Fill(canvas, $"M{x + 6} {foot}h40l16 20h-72z", Palette.Card.WithAlpha(120));
            // The door swings out to x - 16 and 5 below the foot, so it needs room beyond the
            // locker's 50.
            Paper.Piece(canvas, $"M{x + 4} {t}l-20 9v{126 - 4}l20 -5z", Palette.Tint(k, .25f), 4, 0);
            return;
        }
        for (var i = 0; i < 3; i++)
            Paper.Line(canvas, x + 15, t + 40 + i * 7, x + 35, t + 40 + i * 7, Palette.Shade(k, .35f), 3.5f);
        Paper.Box(canvas, new(x + 11, t + 9, x + 39, t + 32), 3, Palette.Card);
        Lettering.Line(canvas, world.ToString(), x + 25, t + 20.5f, new(19, Weight.Black, Align: Align.Centre, MinSize: 12));
        Paper.Box(canvas, new(x + 37, t + 70, x + 42, t + 86), 2, Palette.Yellow);
        if (!open)
            Icons.Draw(canvas, "lock", x + 11, t + 76, 28);
        if (note)
        {
            Paper.Piece(canvas, $"M{x + 7} {t + 62}l30 -3l2 28l-31 2z", Palette.Yellow, 3, 0);
            Paper.Line(canvas, x + 13, t + 69, x + 31, t + 67, Palette.Ink, 2.5f);
            Paper.Line(canvas, x + 14, t + 77, x + 27, t + 76, Palette.Ink, 2.5f);
        }
    }
}
