/*
 * Draws the pieces of a locker on one shared grid, where y grows downwards, so that they fit
 * together when drawn at the same origin. The closed door comes from Door; the open locker is made
 * of Frame, then Inside, which paints over the dark opening, and OpenDoor with its Note at the
 * left. Each piece takes the world's number, from which Colour picks the paint, so that case and
 * door match. Portals paints what is seen through the opening.
 */
namespace Bake.Art;

/// <summary>The lockers that lead to the worlds: 288 × 646, the middle of the foot at (0, 0).</summary>
static class Lockers
{
    public static readonly SKRect Body = new(-144, -646, 144, 0);
    /// <summary>
    /// Frame's dark hole, the view and the spill share this rectangle, so they move together. The
    /// plate of the frame reaches down to -612 + 26 = -586, which leaves 8 units above the opening.
    /// </summary>
    static readonly SKRect Opening = new(-126, -578, 126, -24);

    static SKColor Colour(int world)
    {
        var colours = World.Of(world);
        return world switch
        {
            2 => Palette.Mix(colours.Edge, Palette.Yellow, .2f),
            3 => colours.Water,
            5 => Palette.Blue,
            7 => Palette.Plum,
            9 => Palette.Lilac,
            10 => Palette.Shade(Palette.Red, .25f),
            _ => Palette.Mix(colours.Leaf, colours.Edge, .18f),
        };
    }

    /// <summary>
    /// Back to front: the shadow, the feet, then the body. The feet run from -14 to 4 and the body
    /// ends at -6, so it hides their upper 8 units.
    /// </summary>
    static void Case(SKCanvas canvas, SKColor colour)
    {
        Paper.Box(canvas, new(Body.Left + 8, -12, Body.Right + 26, 12), 10, Palette.Ink.WithAlpha(60));
        foreach (var x in new[] { -128, 100 })
            Paper.Piece(canvas, $"B{x} -14 28 18 3", Palette.Char, 4, 0);
        Paper.Piece(canvas, Body with { Bottom = -6 }, 14, 1, colour, 5, 8);
    }

    static void Plate(SKCanvas canvas, int world, float x, float y)
    {
        Paper.Piece(canvas, new(x - 42, y - 26, x + 42, y + 26), 7, 2, Palette.Card, 4, 0, 3);
        foreach (var screw in new[] { -33, 33 })
            Paper.Fill(canvas, $"O{x + screw} {y} 3", Palette.Stone);
        // Line makes its box from the measured text, so the number is centred on the plate but not
        // held inside it.
        Lettering.Line(canvas, world.ToString(), x, y, new(36, FontWeight.Black));
    }

    /// <summary>The closed door, with a sticker of what lies behind it.</summary>
    public static void Door(SKCanvas canvas, int world)
    {
        var colour = Colour(world);
        Paper.Piece(canvas, new(-126, -626, 126, -26), 8, 2, Palette.Tint(colour, .12f), 4, 6);
        Plate(canvas, world, 0, -574);
        // Slits at -524, -506, -488 and -470, between the plate's lower edge (-548) and the
        // sticker's top (-414).
        for (var i = 0; i < 4; i++)
            Paper.Line(canvas, -62, -524 + i * 18, 62, -524 + i * 18, Palette.Shade(colour, .4f), 8);
        Paper.Piece(canvas, "B86 -320 20 84 8", Palette.Yellow, 4, 4);
        Stickers(canvas, world);
    }

    static void Stickers(SKCanvas canvas, int world)
    {
        var colours = World.Of(world);
        Paper.Piece(canvas, "O-14 -330 84", Palette.Card, 4, 0, 4);
        // Ten units smaller in radius than the card, which stays visible as a rim. The outline
        // also serves as the clip below.
        using var round = Outline.Read("O-14 -330 74");
        Paper.Fill(canvas, round, colours.Ground);
        canvas.Save();
        canvas.ClipPath(round, SKClipOperation.Intersect, true);
        Worlds.View(canvas, world, new(-92, -410, 64, -318), world);
        Paper.Fill(canvas, "O-14 -252 110 70", colours.Ground2);
        // The world needs at least one prop, or First throws. The smaller ratio wins, so the prop
        // fits both ways: 236 high and 100 wide gives min(.5, 1.3) = .5.
        var prop = Worlds.Prop(world, Worlds.Props(world).First());
        prop.Stand(canvas, -14, -268, MathF.Min(118 / prop.Bounds.Height, 130 / prop.Bounds.Width), 5);
        canvas.Restore();
        var dicer = new Dicer(world * 9);
        // Comes after Restore, since these pieces lie below the sticker, outside its clip. The
        // test of the world in the loop's condition means no pass at all for the other worlds.
        for (var i = 0; i < 6 && world is 2 or 4 or 6; i++)
            Paper.Fill(canvas, $"X{dicer.Next(-100, 90)} {dicer.Next(-200, -40)} 17 {(world == 4 ? 16 : 12)} {(world == 4 ? 9 : 4)} {i * 31}",
                i % 2 == 0 ? colours.Leaf : Palette.Yellow);
    }

    /// <summary>The locker without its door, dark inside.</summary>
    public static void Frame(SKCanvas canvas, int world)
    {
        Case(canvas, Colour(world));
        Paper.Piece(canvas, Opening, 6, 1, Palette.Ink, 6, 0);
        Plate(canvas, world, 0, -612);
    }

    /// <summary>The world that is seen through the open door, and what of it comes over the sill.</summary>
    public static void Inside(SKCanvas canvas, int world)
    {
        Portals.Draw(canvas, world, Opening);
        Paper.Box(canvas, Opening with { Bottom = Opening.Top + 10 }, 0, Palette.Ink.WithAlpha(60));
        Paper.Box(canvas, Opening with { Right = Opening.Left + 10 }, 0, Palette.Ink.WithAlpha(60));
        Paper.Stroke(canvas, $"B{Opening.Left} {Opening.Top} {Opening.Width} {Opening.Height} 6", Palette.Ink, 6);
        // Last and unclipped, because the heap has to cover the lower edge of the ink frame and
        // run out over the sill.
        Portals.Spill(canvas, world, Opening);
    }

    /// <summary>The door wide open, with an umbrella on its inside.</summary>
    public static void OpenDoor(SKCanvas canvas, int world)
    {
        var inside = Palette.Tint(Colour(world), .3f);
        // The hinge side is at x = -134 and the free edge at -236, well outside Body, so a canvas
        // needs room there. The free edge is the taller one, which makes the door seem to swing
        // towards the viewer.
        Paper.Piece(canvas, "M-134 -622L-226 -652Q-236 -654 -236 -642V20Q-236 32 -226 28L-134 -14z", inside, 5, 0, 6);
        Paper.Stroke(canvas, "M-146 -598L-222 -622V4L-146 -30z", Palette.Shade(inside, .14f), 5);
        Paper.Stroke(canvas, "M-186 -300v12q0 12 -10 12", Palette.Ink, 9);
        // The same hook again, thinner: 4 on 9 leaves 2.5 units of ink on either side.
        Paper.Stroke(canvas, "M-186 -300v12q0 12 -10 12", Palette.Yellow, 4);
        Things.Get("office/umbrella").Draw(canvas, -212, -278, .92f, 4);
    }

    /// <summary>The note that hangs on that door.</summary>
    public static void Note(SKCanvas canvas, int world)
    {
        canvas.Save();
        // Slants the note with the door: x' = .8x - 224, y' = y - .3x - 470. Its corner (0, 0)
        // lands at (-224, -470) and (100, 0) at (-144, -500). Everything below is laid out in the
        // note's own upright space.
        canvas.Concat(new SKMatrix(.8f, 0, -224, -.3f, 1, -470, 0, 0, 1));
        Paper.Box(canvas, new(-3, -3, 103, 107), 3, Palette.Ink);
        Paper.Box(canvas, new(1, 1, 99, 103), 2, Palette.Yellow);
        Paper.Box(canvas, new(1, 1, 99, 15), 1, Palette.Shade(Palette.Yellow, .08f));
        // Starts below the darker strip, which ends at 15. The lower MinSize lets long words
        // shrink to 16 before they are squeezed.
        Lettering.Draw(canvas, Inscriptions.Get($"Locker{world}"), new(4, 16, 96, 100), new(24, FontWeight.Black) { MinSize = 16 });
        canvas.Restore();
    }
}
