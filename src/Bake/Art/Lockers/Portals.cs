/*
 * Paints the view through an open locker from back to front: scenery, ground, landmark, a winding
 * road of nine squares, then things and enemies. Squares and things get their places from the same
 * function At, which turns a sideways position and a depth (0 near the horizon, 1 at the sill)
 * into a point, so they share one perspective. What stands where is read from one entry per world,
 * which Sights also uses to name the things. Spill is a separate step, since it leaves the
 * rectangle to which Draw clips.
 */
namespace Bake.Art;

/// <summary>The worlds as they look from the changing room: a road of squares leads from the sill to a landmark on the horizon.</summary>
static class Portals
{
    /// <summary>
    /// Things and Spill are texts for Read. Height is handed to Stand as a factor of size, not as a
    /// length.
    /// </summary>
    sealed record Portal(string Landmark, float Height, string Things, string Spill);

    /// <summary>A thing of the world or, as a number, an enemy.</summary>
    sealed record Standing(string Name, float X, float Depth);

    /// <summary>
    /// Worlds count from 1, so world 1 is entry 0 and the order in the file matters.
    /// </summary>
    static readonly Portal[] All = ArtData.ReadJson<Portal[]>("art/worlds/portals.json");

    /// <summary>The larger squares that have an icon, from the horizon to the sill.</summary>
    static readonly string?[] Icons = [null, "sq-treasure", null, "sq-battle", null, "sq-heal", null, null, null];

    /// <summary>What a world is known for: its landmark, and then whatever else stands there.</summary>
    public static IEnumerable<string> Sights(int world) => Read(All[world - 1].Things).Select(thing => thing.Name)
        .Where(name => !int.TryParse(name, out _)).Prepend(All[world - 1].Landmark).Distinct();

    /// <summary>
    /// Takes "name x [depth]" joined by bars; a missing depth means 1. So "rock -1.2 .5|3 .8" gives
    /// a rock at -1.2, depth .5, and enemy 3 at .8, depth 1. Blanks around a bar break the parsing,
    /// and so does an empty text. It runs lazily, so errors appear only when the result is walked
    /// through.
    /// </summary>
    static IEnumerable<Standing> Read(string things) =>
        things.Split('|').Select(text => text.Split(' '))
            .Select(words => new Standing(words[0], float.Parse(words[1]), words.Length > 2 ? float.Parse(words[2]) : 1));

    /// <summary>The view through an open door.</summary>
    public static void Draw(SKCanvas canvas, int world, SKRect r)
    {
        var (portal, colours) = (All[world - 1], World.Of(world));
        var horizon = r.Top + r.Height * .4f;
        canvas.Save();
        canvas.ClipRect(r);
        Worlds.View(canvas, world, new(r.Left - 30, r.Top, r.Right + 30, horizon), world);
        Worlds.Ground(canvas, world, new(r.Left, horizon, r.Right, r.Bottom), world, .6f);
        // Drawn after view and ground to cover the seam between them.
        Paper.Box(canvas, new(r.Left, horizon - 3, r.Right, horizon + 5), 0, Palette.Tint(colours.Ground, colours.IsDark ? .12f : .4f));
        // The last value is divided by the factor so that the product of both stays 4 for small
        // and large landmarks alike.
        Worlds.Prop(world, portal.Landmark).Stand(canvas, r.MidX + r.Width * .06f, horizon + 16, portal.Height, 4 / portal.Height);
        for (var i = 0; i < Icons.Length; i++)
        {
            // The power crowds the squares towards the horizon: i = 0 gives .06, i = 4 about .43,
            // i = 8 exactly 1. The 8 is the last index of Icons; with a longer list, depth would
            // pass 1 and leave the sill.
            var depth = .06f + .94f * MathF.Pow(i / 8f, 1.35f);
            // Each world starts the sway at another phase. The factor (1 - depth) fades it out, so
            // the road ends in the middle of the sill.
            var bend = .42f * MathF.Sin(depth * 5.2f + world) * (1 - depth);
            Square(canvas, colours, At(bend, depth), .16f + .84f * depth, Icons[i]);
        }
        // Far things first, so that nearer ones cover them.
        foreach (var thing in Read(portal.Things).OrderBy(thing => thing.Depth))
            Stand(canvas, world, thing, At(thing.X, thing.Depth), .26f + .62f * thing.Depth, r.MidX);
        canvas.Restore();

        // Both the spread and the way down grow with depth. In a rectangle 252 wide, x = 1 lies 76
        // units from the middle at depth 0, but 131 at depth 1, which is past the edge and partly
        // clipped.
        SKPoint At(float x, float depth) =>
            new(r.MidX + x * r.Width * (.3f + .22f * depth), horizon + (r.Bottom - horizon) * (.03f + .97f * MathF.Pow(depth, 1.25f)));
    }

    static void Stand(SKCanvas canvas, int world, Standing thing, SKPoint at, float size, float middle)
    {
        if (!int.TryParse(thing.Name, out _))
        {
            Worlds.DrawProp(canvas, world, thing.Name, at.X, at.Y, size, thing.X > 0 && Worlds.MayFlip(thing.Name), 3.6f);
            return;
        }
        Paper.Fill(canvas, $"O{at.X} {at.Y} {34 * size} {8 * size}", Palette.Ink.WithAlpha(45));
        Creatures.Draw(canvas, thing.Name, "idle", at.X, at.Y, Creatures.HeightBeside(thing.Name, 138 * size), at.X < middle);
    }

    /// <summary>A square of the board, seen from so low that it is a trapezium.</summary>
    static void Square(SKCanvas canvas, World colours, SKPoint at, float size, string? icon)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.Scale(size);
        const string face = "M-52 -20h104q6 0 8 6l7 29q0 6 -6 6h-122q-6 0 -6 -6l7 -29q2 -6 8 -6z";
        // Scaled, this becomes 4 × size + 1, so the contours of tiny far squares do not vanish:
        // about 1.8 at size .21, and 5 at size 1. Size must not be zero.
        var ink = 4 + 1 / size;
        // The same face 11 units lower, in the edge colour, gives the square its thickness.
        canvas.Translate(0, 11);
        Paper.Piece(canvas, face, colours.Edge, ink, 0);
        canvas.Translate(0, -11);
        Paper.Piece(canvas, face, colours.Path, ink, 0);
        if (icon != null)
            Art.Icons.Draw(canvas, icon, -26, -28.5f, 52);
        canvas.Restore();
    }

    /// <summary>What comes over the sill into the changing room.</summary>
    public static void Spill(SKCanvas canvas, int world, SKRect r)
    {
        var colours = World.Of(world);
        var dicer = new Dicer(world + 3);
        using var edge = new SKPathBuilder();
        edge.MoveTo(r.Left + 4, r.Bottom - 16);
        edge.QuadTo(r.MidX, r.Bottom - 26, r.Right - 4, r.Bottom - 16);
        edge.LineTo(r.Right + 6, r.Bottom + 10);
        // Hangs uneven drops from right to left along the lower edge. The end of a drop is held at
        // r.Left - 6, so the last one does not overshoot: in the locker, x = -120 and a width of
        // 30 end at -132, not -150.
        for (var x = r.Right + 6; x > r.Left - 4;)
        {
            var (wide, drop) = (dicer.Next(24, 46), dicer.Next(12, 40));
            edge.CubicTo(x, r.Bottom + drop, x - wide, r.Bottom + drop, MathF.Max(r.Left - 6, x - wide), r.Bottom + 10);
            x -= wide;
        }
        edge.Close();
        using var heap = edge.Detach();
        Paper.Piece(canvas, heap, world == 5 ? colours.Water : colours.Ground, 4, 5, 5);
        // Only the sign of X counts here: above zero goes to the right corner, the rest to the
        // left. Depth is ignored, and two things on one side land on the same spot.
        foreach (var thing in Read(All[world - 1].Spill))
            Worlds.DrawProp(canvas, world, thing.Name, thing.X > 0 ? r.Right - 20 : r.Left + 22, r.Bottom + 22, .86f, thing.X > 0);
    }

    /// <summary>One of two kinds of light things that the wind of the world carries into the room.</summary>
    public static void Leaf(SKCanvas canvas, int world, bool other)
    {
        var colours = World.Of(world);
        // Shapes lie around (0, 0), so the caller moves the canvas. World 3 ignores the choice and
        // has one kind only.
        var (shape, colour) = world switch
        {
            1 => ("M-14 2q14 -18 28 -2q-14 16 -28 2z", other ? Palette.Wood : colours.Leaf),
            3 => ("O0 0 9", Palette.Card),
            4 => ("O0 0 9", other ? Palette.Card : colours.Leaf),
            5 => ("M0 -15c10 12 12 16 12 20a12 11 0 0 1 -24 0c0 -4 2 -8 12 -20z", other ? colours.Water : Palette.Blue),
            6 => ("M-12 -11h24v18l-6 6h-18z", other ? Palette.Yellow : colours.Leaf),
            10 => ("X0 0 13 6 4", other ? Palette.Yellow : Palette.Orange),
            _ => ("M-14 -10l28 -3l2 19l-27 4z", other ? colours.Path : Palette.Card),
        };
        Paper.Piece(canvas, shape, colour, 3.4f, 0);
    }
}
