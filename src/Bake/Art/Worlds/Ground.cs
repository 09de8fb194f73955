/*
 * Draws the land of a world as flat paper shapes. Ground fills a rectangle and strews it with
 * patches and then marks, Sheet and SheetEdge lay a piece of other ground on top, and Water fills
 * a hole. Blob makes the outlines of patches and sheets, and Mark draws the small signs for both
 * Ground and Sheet. All chance comes from dicers seeded by the arguments, so the same call gives
 * the same picture, and the order of rolls is part of that picture.
 */
namespace Bake.Art;

public static partial class Worlds
{
    /// <summary>A soft closed shape around a point.</summary>
    public static SKPath Blob(float x, float y, float wide, float high, int seed, int points = 9, float uneven = .22f)
    {
        var dicer = new Dicer(seed);
        var corners = new SKPoint[points];
        for (var i = 0; i < points; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / points);
            var reach = 1 + dicer.Next(-uneven, uneven);
            // A corner moves only along its own ray, so the corners keep their order around the
            // middle. At wide 100 and uneven .22 the first one lies 78 to 122 to the right of x.
            corners[i] = new(x + wide * reach * cos, y + high * reach * sin);
        }
        using var path = new SKPathBuilder();
        Outline.Curve(path, corners, closed: true);
        // The caller owns the path: Ground disposes of its patches, while BoardMap keeps its ponds
        // for every Draw.
        return path.Detach();
    }

    /// <summary>Boards have so many kinds of ponds.</summary>
    public const int Ponds = 3;

    /// <summary>How far a pond reaches from its middle: the higher its number, the wider and flatter.</summary>
    public static SKSize PondReach(int number) => new(50 + 16 * number, 62 - 8 * number);

    /// <summary>A hole in the paper with water (or what the world has instead) in it.</summary>
    public static void Water(SKCanvas canvas, int world, SKPath shape)
    {
        var colours = World.Of(world);
        // In the harbour the sea is the ground, and holes are full of spilt ink.
        var (bank, water) = world == 5
            ? (Palette.Tint(colours.Ground, .45f), Palette.Mix(colours.Water, Palette.Blue, .6f))
            : (Palette.Mix(colours.Edge, colours.Ground, .25f), colours.Water);
        // Goes under the water, which covers the inner half of the line and leaves a rim.
        Paper.Stroke(canvas, shape, bank, 11);
        // The darker water lies below; the lighter copy, shifted inside the clip, leaves it bare
        // along the upper left.
        Paper.Fill(canvas, shape, Palette.Shade(water));
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        // The upper bank throws its shadow on the water.
        canvas.Save();
        canvas.Translate(5, 9);
        Paper.Fill(canvas, shape, water);
        canvas.Restore();
        var box = shape.Bounds;
        // Seeded by place, so a pond keeps its ripples from one drawing to the next while ponds
        // elsewhere get others.
        var dicer = new Dicer((int)box.Left + 3);
        // Ponds no higher than 34 get no ripples; one 80 high gets two rows, at 26 and 50 below
        // its top.
        for (var y = box.Top + 26; y < box.Bottom - 8; y += 24)
        {
            for (var x = box.Left + dicer.Next(10, 50); x < box.Right - 30; x += dicer.Next(64, 120))
                Paper.Stroke(canvas, $"M{x} {y}q7 -7 14 0t14 0", Palette.Tint(colours.Water, world == 10 ? .35f : .6f), 4);
        }
        canvas.Restore();
    }

    /// <summary>Ground with patches of the second ground and the world's small marks.</summary>
    /// <param name="flat">1 as on boards, less when seen from the side.</param>
    /// <param name="repeats">What crosses an edge comes in again at the opposite one.</param>
    public static void Ground(SKCanvas canvas, int world, SKRect r, int seed = 1, float flat = 1, bool repeats = false) =>
        Ground(canvas, World.Of(world), r, seed, flat, repeats);

    /// <summary>
    /// flat shortens the distance between rows as well as the shapes, and must be above 0, or the
    /// loops over y would not move on.
    /// </summary>
    static void Ground(SKCanvas canvas, World colours, SKRect r, int seed, float flat, bool repeats = false)
    {
        var dicer = new Dicer(seed + colours.Id * 31);
        Paper.Box(canvas, r, 0, colours.Ground);
        canvas.Save();
        canvas.ClipRect(r);
        // Without repeats the rows run past the lower edge, so that patches peep in from outside;
        // with repeats they stop early, since the copies fill the edges. At height 700 and flat 1
        // that makes four rows or three.
        for (var y = r.Top + 40; y < r.Bottom + (repeats ? -60 : 80); y += 210 * flat)
        {
            for (var x = r.Left + dicer.Next(-60, 80); x < r.Right + (repeats ? -200 : 60); x += dicer.Next(230, 330))
            {
                var middle = y + dicer.Next(-40, 40) * flat;
                // Rolled before Put and not in its callback, which may run nine times and must
                // draw the same patch each time. Put draws at once, so the path is still alive
                // then.
                using var patch = Blob(0, 0, dicer.Next(70, 125), dicer.Next(46, 80) * flat, dicer.Int(9999));
                Put(x, middle, () =>
                {
                    Paper.Fill(canvas, patch, colours.Ground2);
                    Paper.Stroke(canvas, patch, Palette.Shade(colours.Ground2, .045f), 4);
                });
            }
        }
        for (var y = r.Top + 20; y < r.Bottom; y += 58 * flat)
        {
            for (var x = r.Left + dicer.Next(0, 70); x < r.Right - (repeats ? 50 : 0); x += dicer.Next(70, 130))
            {
                var (foot, kind) = (y + dicer.Next(-18, 18) * flat, dicer.Int(4));
                Put(x, foot, () =>
                {
                    // Marks are squeezed less than the rows: at flat .5 the rows stand 29 apart,
                    // but the marks keep .55 of their height.
                    canvas.Scale(1, MathF.Max(.55f, flat));
                    Mark(canvas, colours, kind);
                });
            }
        }
        canvas.Restore();

        void Put(float x, float y, Action draw)
        {
            // Without repeats only i = 4 runs, which shifts by nothing. With repeats i goes from 0
            // to 8, one copy for each neighbouring place, and the clip cuts off what falls
            // outside. In a width of 600, a patch at 590 also comes in at -10 through i = 3.
            for (var i = repeats ? 0 : 4; i < (repeats ? 9 : 5); i++)
            {
                canvas.Save();
                canvas.Translate(x + (i % 3 - 1) * r.Width, y + (i / 3 - 1) * r.Height);
                draw();
                canvas.Restore();
            }
        }
    }

    /// <summary>Sheets of ground have so many outlines.</summary>
    public const int Sheets = 3;

    /// <summary>
    /// Sheet and SheetEdge both take their outline from here, so the same number makes them fit.
    /// Each call builds a new path, which the caller disposes of.
    /// </summary>
    static SKPath SheetOf(int number) => Blob(0, 0, 200, 128, 700 + number * 13, 9, .16f);

    /// <summary>A sheet of another ground, around 0 0, with the world's marks. Where two meet, no line is seen.</summary>
    public static void Sheet(SKCanvas canvas, int world, SKColor colour, int number)
    {
        using var shape = SheetOf(number);
        Paper.Fill(canvas, shape, colour);
        // Mark takes its dark from Ground2 and its pale from Ground, so both are replaced in a
        // copy to suit the sheet.
        var own = World.Of(world) with { Ground = colour, Ground2 = Palette.Shade(colour, .03f) };
        var dicer = new Dicer(world * 17 + number);
        for (var i = 0; i < 6; i++)
        {
            // Each mark starts one radian further on, so that six of them spread around the middle
            // and don't heap up.
            var (sin, cos) = MathF.SinCos(i + dicer.Next());
            canvas.Save();
            // At most 130 and 78 from the middle, while the corners of the outline come no nearer
            // than 168 and 107.
            canvas.Translate(130 * cos * dicer.Next(.3f, 1), 78 * sin * dicer.Next(.3f, 1));
            Mark(canvas, own, dicer.Int(4));
            canvas.Restore();
        }
    }

    /// <summary>What is seen around a sheet: its thickness, or foam where sand lies in the sea.</summary>
    public static void SheetEdge(SKCanvas canvas, int world, SKColor colour, int number)
    {
        using var shape = SheetOf(number);
        // Only a sheet redder than the harbour's sea counts as sand. The foam is drawn before the
        // shift, so it surrounds the sheet itself and not its lower edge.
        if (world == 5 && colour.Red > World.Of(world).Ground.Red)
            Paper.Stroke(canvas, shape, Palette.Tint(World.Of(world).Ground, .35f), 26);
        // The canvas stays shifted on return, so callers must save and restore it around this
        // call. Sheet goes on top afterwards, at the unshifted place, and leaves the lower rim in
        // view.
        canvas.Translate(0, 8);
        Paper.Stroke(canvas, shape, Palette.Shade(colour, .13f), 4);
        Paper.Fill(canvas, shape, Palette.Shade(colour, .13f));
    }

    /// <summary>Grass, ripples, confetti, squared paper: four small marks for each world.</summary>
    static void Mark(SKCanvas canvas, World w, int kind)
    {
        var dark = Palette.Shade(w.Ground2, .12f);
        var pale = Palette.Tint(w.Ground, w.IsDark ? .16f : .5f);
        void Line(string outline, SKColor colour, float width = 4) => Paper.Stroke(canvas, outline, colour, width);
        void Fill(string outline, SKColor colour) => Paper.Fill(canvas, outline, colour);
        // kind runs from 0 to 3, and the first case that fits wins, so exact pairs stand before
        // the open ones of the same world. The last two cases name no world: they serve world 10,
        // and would serve any new one.
        switch (w.Id, kind)
        {
            case (1, 3):
                Fill("O0 0 4O9 3 3", Palette.Card);
                break;
            case (1, _):
                // Kinds 0 to 2 share this tuft, and only 0 has the leaf colour, so dark tufts come
                // up about twice as often.
                Line("M-8 0l-3 -9M0 0v-12M8 0l3 -9", kind == 0 ? w.Leaf : dark);
                break;
            case (2, < 2):
                Line("M-22 0q11 -9 22 0t22 0", kind == 1 ? pale : dark);
                break;
            case (2, _):
                Line("M-12 0q6 -5 12 0t12 0", dark);
                break;
            case (3, 0):
                Fill("M-30 -6l56 -3l4 12l-58 3z", Palette.White);
                break;
            case (3, 1):
                Line("M-10 0h20", dark, 3.5f);
                break;
            case (3, _):
                Line("M0 -6v12M-6 -3l12 6M-6 3l12 -6", Palette.White, 3.5f);
                break;
            case (4, _):
                // The dots grow with the kind, from 5 to 8.
                Fill($"O0 0 {5 + kind}",
                    kind switch { 0 => w.Leaf, 1 => Palette.Card, 2 => w.Water, _ => Palette.Mix(Palette.Yellow, w.Ground, .25f) });
                break;
            case (5, < 2):
                Line("M-20 0q10 -9 20 0t20 0", kind == 0 ? Palette.Tint(w.Ground, .45f) : dark);
                break;
            case (5, _):
                Line("M-9 0q9 -8 18 0", dark);
                break;
            case (6, _):
                Fill($"X0 0 13 9.2 4 {20 + kind * 17}", kind switch
                {
                    0 => w.Leaf,
                    1 => Palette.Mix(Palette.Yellow, w.Ground, .2f),
                    2 => dark,
                    _ =>
                    Palette.Mix(Palette.Pink, w.Ground, .3f)
                });
                break;
            case (7, < 2):
                Line(kind == 0 ? "M-30 0h60M0 0v22" : "M-22 0h44", dark);
                break;
            case (7, _):
                Fill("M-12 -8l20 -3l4 18l-20 3z", kind == 2 ? pale : dark);
                break;
            case (8, < 2):
                Line("M-26 -14h52v28h-52z", dark, 3);
                break;
            case (8, 2):
                Fill("O-9 0 4O9 0 4", dark);
                break;
            case (8, _):
                Line("M-7 0h14M0 -7v14", pale);
                break;
            case (9, < 2):
                Fill("M-30 0l22 -12l26 4l14 10z", pale);
                break;
            case (9, _):
                Line("M-18 6l18 -12l18 8", dark, 3);
                break;
            case (_, 0):
                Line("M-14 -14h28v28h-28zM-6 0h12", Palette.Mix(Palette.Red, w.Ground, .45f));
                break;
            default:
                Line(kind == 1 ? "M-18 -6l10 8l8 -6l14 10" : "M-10 0l10 6l8 -10", Palette.Shade(w.Ground2, .3f));
                break;
        }
    }
}
