/*
 * Paints one tile of the title's landscape from back to front. Tile takes the colours from Of,
 * paints sky and Heaven, then the strips from far to near and the road inside a layer tinted by
 * the land colour. Lamps, Locker and Foreground follow outside that layer and keep their own
 * colours. Wave ties the strips together, giving the ground line both to the edges of the stamps
 * and to the props on them. Whatever crosses the sides has to fit the period of Width, and the
 * lights in Lamps are placed by hand to match the props in Strips.
 */
using Q8206.Title;

namespace Bake.Art;

/// <summary>
/// The title's landscape: the moor as a sheet of stamps, one for each world, and a road with an open locker on it.
/// One tile, 1280 wide and 1386 high, seamless sideways; it lies at y -125 to 1261 of the screen, and all who march have their feet at 820.
/// </summary>
public static class Moor
{
    public const float Width = 1280, Top = -125, Bottom = 1261;

    /// <summary>Colours of one time of day. With those of sky and ground the game goes on above and below the tile.</summary>
    sealed record Light(SKColor Sky, SKColor Ground, SKColor Horizon, SKColor Land, SKColor Cloud);

    /// <summary>
    /// Sky and ground come from TitleLight, the rest from here. The last case serves night and any
    /// other value.
    /// </summary>
    static Light Of(TitleType time)
    {
        var game = TitleLight.Of(time);
        return time switch
        {
            TitleType.Noon => Day("#F1F8E4", "#FFFFFF", "#FFFDF6"),
            TitleType.Evening => Day("#FFE9AE", "#FFC2A0", "#FFE3B4"),
            _ => Day("#6AA6F6", "#6F83D6", "#3F7DEA"),
        };

        Light Day(string horizon, string land, string cloud) =>
            new(game.Sky, game.Ground, SKColor.Parse(horizon), SKColor.Parse(land), SKColor.Parse(cloud));
    }

    /// <summary>A row of stamps: the line of its upper edge, the size of what stands there, and how pale the air makes it.</summary>
    sealed record Strip(float Y, float Bend, float Scale, float Air, (int World, float To, string Props)[] Stamps);

    /// <summary>
    /// Listed from far to near, which is also the order of drawing: scale grows and air thins
    /// towards the viewer. Each stamp starts where the one before ends, and the last must end at
    /// 1280 to close the tile. Props are "name x", parted by bars, with x measured on the tile and
    /// not on the stamp.
    /// </summary>
    static readonly Strip[] Strips =
    [
        new(552, 12, .5f, .34f, [(10, 300, "keep-tower 84|banner 160"), (8, 620, "key-tower 372|chimney 440|cogs 560"),
            (9, 950, "card-house 700|fold-tree 782|fold-tree 834"), (7, 1280, "book-shelf 1030|bare-tree 1110|eye-lamp 1216")]),
        new(632, 13, .62f, .16f, [(5, 420, "paper-boat 130|lighthouse 268"), (6, 850, "note-pine 478|urgent-mill 620|note-tree 740"),
            (3, 1280, "white-fir 916|white-fir 972|fluid-bottle 1150")]),
        new(714, 11, .78f, 0, [(2, 560, "pin-cactus 62|pyramid 222|cartons 382|pin-cactus 462"), (4, 1020, "blossom 622|pagoda 782|blossom 942"),
            (1, 1280, "pencil-tree 1182|pencil-tree 1262")]),
    ];

    /// <param name="hasLandmarks">Sun and locker, which don't repeat.</param>
    public static void Tile(SKCanvas canvas, TitleType time, bool hasLandmarks)
    {
        var light = Of(time);
        // The rectangle ends at 625, while the farthest strip's edge never sinks below 570, so no
        // gap opens between sky and land.
        using (var sky =
            new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, 60), new(0, 580), [light.Sky, light.Horizon], SKShaderTileMode.Clamp) })
            canvas.DrawRect(0, Top, Width, 750, sky);
        Heaven(canvas, time, light, hasLandmarks);
        // Multiplies strips and road by the land colour when the layer is restored. White, as at
        // noon, changes nothing; the blue of night darkens them all alike.
        using (var tint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(light.Land, SKBlendMode.Modulate) })
        {
            canvas.SaveLayer(tint);
            foreach (var strip in Strips)
            {
                // A layer for each strip, because SrcATop colours only what is already in the
                // layer. Without it the air would also pale the strips behind.
                canvas.SaveLayer();
                Worlds.Repeat(canvas, () => Stamps(canvas, strip));
                using var air = new SKPaint { Color = SKColor.Parse("#EAF4EC").WithAlpha((byte)(255 * strip.Air)), BlendMode = SKBlendMode.SrcATop };
                canvas.DrawRect(0, 0, Width, 900, air); // far paper is paler
                canvas.Restore();
            }
            Worlds.Repeat(canvas, () => TheRoad(canvas));
            canvas.Restore();
        }
        // Comes after the tinted layer is closed, or the night colour would dim the lights.
        if (time == TitleType.Night)
            Worlds.Repeat(canvas, () => Lamps(canvas));
        if (hasLandmarks)
            Locker(canvas, 1010, time);
        Foreground(canvas, light);
    }

    /// <summary>
    /// Two waves with 2 and 5 whole periods across Width, so the height at 0 equals that at 1280
    /// and the seam doesn't show. The phase depends on y, which gives each strip a different line.
    /// It strays from y by at most 1.5 times bend: 18 for a bend of 12.
    /// </summary>
    static float Wave(float x, float y, float bend) =>
        y - bend * MathF.Sin(x / Width * MathF.Tau * 2 + y) - bend * .5f * MathF.Sin(x / Width * MathF.Tau * 5 + y * 2);

    static void Heaven(SKCanvas canvas, TitleType time, Light light, bool hasSun)
    {
        var d = new Dicer(11);
        // Every sixth star is a large X, and of the others every third is a bigger dot. They keep
        // 12 away from both sides, so no dot is cut at the seam.
        if (time == TitleType.Night)
            for (var i = 0; i < 150; i++)
                Paper.Fill(canvas,
                    $"{(i % 6 == 0 ? "X" : "O")}{d.Next(12, Width - 12)} {d.Next(Top, 520)} {(i % 6 == 0 ? "11 2.6 4" : i % 3 == 0 ? "3.5" : "2")}",
                    Palette.Paper.WithAlpha((byte)d.Next(130, 255)));
        if (hasSun)
        {
            // sun and moon are punched out of the sky
            var sun = Landmarks.SunOf(time);
            // The disc takes .36 of the landmark's width as its radius, and the pale halo 1.36
            // times that: a width of 100 gives 36 and about 49.
            var (x, y, r) = (sun.MidX, sun.MidY, sun.Width * .36f);
            Paper.Fill(canvas, $"O{x} {y} {r * 1.36f}", Palette.Card.WithAlpha(60));
            Paper.Fill(canvas, $"O{x} {y} {r}", time == TitleType.Evening ? SKColor.Parse("#FFF3C4") : Palette.Card);
        }
        foreach (var (cx, cy, s) in new[] { (60f, 40f, 1.1f), (420f, 130f, 1.3f), (760f, 60f, 1.2f), (980f, 180f, 1f), (1120f, 20f, 1.2f),
            (150f, 470f, .9f),
            (560f, 500f, 1.1f), (860f, 450f, .9f), (1090f, 500f, 1f) })
            Worlds.Repeat(canvas, () => Worlds.Cloud(canvas, cx, cy, s, light.Cloud, Palette.Mix(light.Cloud, light.Sky, .25f)));
        if (time != TitleType.Night)
            foreach (var (px, py, turn) in new[] { (826f, 46f, -8f), (1230f, 110f, 6f), (350f, 76f, 4f) })
            {
                canvas.Save();
                canvas.Translate(px, py);
                canvas.RotateDegrees(turn);
                // The trail goes first, so the plane lies over its end.
                Paper.Stroke(canvas, "M40 16q60 22 120 2t90 20", Palette.Card, 4, 1, 13);
                Worlds.Prop(9, "plane").Draw(canvas, -44, -14, .78f, 4, flip: false);
                canvas.Restore();
            }
    }

    static void Stamps(SKCanvas canvas, Strip s)
    {
        var x = 0f;
        // Low enough to disappear under the next strip: the first one ends at 682, and the edge of
        // the second lies at 651.5 or higher.
        var low = s.Y + 130;
        foreach (var (world, to, _) in s.Stamps)
        {
            using var b = new SKPathBuilder();
            b.MoveTo(x, low);
            // Steps of 10 meet the right side exactly because all the To values are multiples of
            // 10; another value would leave the last piece of the edge sloping down to the corner.
            for (var q = x; q <= to; q += 10)
                b.LineTo(q, Wave(q, s.Y, s.Bend));
            b.LineTo(to, low);
            b.Close();
            using var shape = b.Detach();
            canvas.Save();
            // The ground is painted in a larger box and cut to the stamp. The clip is lifted
            // before the border is drawn, so that the border can straddle the edge.
            canvas.ClipPath(shape, SKClipOperation.Intersect, true);
            Worlds.Ground(canvas, world, new(x - 20, s.Y - 40, to + 20, low), world, .5f);
            canvas.Restore();
            var w = 9 + 5 * s.Scale;
            Paper.Stroke(canvas, shape, Palette.Card, w);
            Paper.Stroke(canvas, shape, Palette.Shade(World.Of(world).Edge, .1f), w * .4f, .1f, w * .95f);
            x = to;
        }
        // Props wait until all stamps of the strip are down; otherwise the next stamp would cut
        // off those near its side.
        foreach (var prop in s.Stamps.SelectMany(t => t.Props.Split('|').Select(p => (t.World, Words: p.Split(' ')))))
        {
            var px = float.Parse(prop.Words[1]);
            // Placed 34 times the scale below the wavy edge, 17 in the farthest strip, so that
            // they stand on the stamp and not on its border.
            Worlds.DrawProp(canvas, prop.World, prop.Words[0], px, Wave(px, s.Y, s.Bend) + 34 * s.Scale, s.Scale * .9f, ink: 2 + 1.6f * s.Scale);
        }
    }

    static void TheRoad(SKCanvas canvas)
    {
        var k = World.Of(1);
        Worlds.Ground(canvas, 1, new(0, 778, Width, 900), 3, .5f);
        // The path above covers this box down to 842, so its last 10 units remain as a kerb.
        Paper.Box(canvas, new(0, 800, Width, 852), 0, k.Edge);
        Paper.Box(canvas, new(0, 792, Width, 842), 0, k.Path);
        // The pattern repeats every 40, which goes into 1280 exactly 32 times. The lower dashes
        // are shifted by half a period.
        for (var x = 10f; x < Width; x += 40)
        {
            Paper.Line(canvas, x, 799, x + 18, 799, Palette.Mix(k.Path, k.Edge, .5f), 3);
            Paper.Line(canvas, x + 20, 835, x + 38, 835, Palette.Mix(k.Path, k.Edge, .5f), 3);
        }
    }

    /// <summary>What stays bright at night; light is a paler paper shape.</summary>
    static void Lamps(SKCanvas canvas)
    {
        var light = SKColor.Parse("#FFEFB0");
        // Centred on the lighthouse lamp. The beams end 608 to either side, beyond the gradient's
        // radius of 600, so they fade out before their ends.
        using (var beam = new SKPaint
        {
            IsAntialias = true, Shader = SKShader.CreateRadialGradient(new(268, 574), 600,
            [light.WithAlpha(120), light.WithAlpha(80), light.WithAlpha(0)], [0, .4f, 1], SKShaderTileMode.Clamp)
        })
        using (var beams = Outline.Read("M262 574L-340 468V542zM274 574L876 468V542z"))
            canvas.DrawPath(beams, beam);
        // These places follow the props in Strips: the lighthouse at 268, the eye-lamp at 1216,
        // windows at the keep-tower, 84, and the pagoda, 782. Whoever moves one of those props
        // must move its light too.
        Paper.Box(canvas, new(256, 566, 280, 582), 2, light); // lighthouse
        Paper.Fill(canvas, "M1226 538L1278 596H1216z", light.WithAlpha(90)); // desk lamp
        Paper.Fill(canvas, "B78 528 12 12 1B352 512 36 12 2B610 612 9 9 1B772 712 8 14 1B784 712 8 14 1", light); // windows
    }

    /// <summary>The way from the office into the moor, with the light left on.</summary>
    static void Locker(SKCanvas canvas, float x, TitleType time)
    {
        const float y = 796;
        var glow = SKColor.Parse("#FFEFB0");
        // A halo around the locker, left out at noon.
        if (time != TitleType.Noon)
            Paper.Box(canvas, new(x - 22, y - 218, x + 130, y + 4), 30, glow.WithAlpha(60));
        // Light falling on the ground: it starts as wide as the opening and spreads to the left,
        // away from the door.
        Paper.Fill(canvas, $"M{x + 10} {y}h84l-30 46h-120z", glow.WithAlpha(170));
        Paper.Piece(canvas, new(x, y - 196, x + 108, y), 7, 2, Palette.Steel, 5, 7);
        Paper.Piece(canvas, new(x + 12, y - 184, x + 96, y - 9), 3, 1, SKColor.Parse("#FFF1BC"), 4, 0);
        Paper.Line(canvas, x + 14, y - 142, x + 94, y - 142, Palette.Stone, 6);
        Things.Get("office/box-pile").Draw(canvas, x + 30, y - 180, .56f, 4);
        Things.Get("office/clock").Draw(canvas, x + 62, y - 178, .8f, 4);
        Paper.Stroke(canvas, $"M{x + 54} {y - 142}v12M{x + 34} {y - 116}l20 -14l20 14", Palette.Char, 4);
        Paper.Piece(canvas, $"M{x + 34} {y - 116}l20 -6l20 6l5 66h-50z", Palette.Green, 4, 5); // somebody's cardigan
        // The open door, hinged on the right. It is drawn after the contents, and its slats below
        // slope by 7 in 22, about the same as its upper edge.
        Paper.Piece(canvas, $"M{x + 105} {y - 194}l56 18v192l-56 -16z", Palette.Mix(Palette.Steel, Palette.Card, .3f), 5, 6);
        for (var i = 0; i < 3; i++)
            Paper.Line(canvas, x + 122, y - 162 + i * 11, x + 144, y - 155 + i * 11, Palette.Char, 4.5f);
        Paper.Piece(canvas, $"M{x + 118} {y - 118}l30 10v26l-30 -9z", Palette.Card, 3, 0);
        Paper.Line(canvas, x + 124, y - 104, x + 142, y - 98, Palette.Red, 4);
        Paper.Fill(canvas, $"M{x + 148} {y - 70}l7 2v26l-7 -2z", Palette.Yellow);
    }

    /// <summary>Dark paper in front, perforated like the edge of a sheet; buttons and small print stand on it.</summary>
    static void Foreground(SKCanvas canvas, Light light)
    {
        var hedge = Palette.Mix(light.Ground, Palette.Mix(light.Horizon, light.Land, .5f), .2f);
        Worlds.Repeat(canvas, () =>
        {
            for (var i = 0; i < 8; i++)
                Worlds.Prop(1, i % 3 == 1 ? "shaving-flower" : "bush").Draw(canvas, 20 + i * 163 + i % 2 * 30, 838 + i % 3 * 5, 1 + i % 2 * .2f, 0,
                    colour: Recolour.Silhouette(hedge));
        });
        // Closes the space between the bushes and the page in the same colour, so they read as one
        // hedge; it also shows through the holes in the page's edge.
        Paper.Box(canvas, new(0, 886, Width, 940), 0, hedge);
        using var b = new SKPathBuilder();
        // The page reaches past the tile at the sides and below, so its own edges stay out of
        // sight.
        b.MoveTo(-20, Bottom + 9);
        b.LineTo(-20, 912);
        // Each step of 20 cuts a half circle, 11 wide, down into the page and leaves 9 of straight
        // edge. Since 20 divides 1280, the holes carry on across the seam.
        for (var x = -20f; x < Width + 20; x += 20)
        {
            b.LineTo(x + 5, 912);
            b.ArcTo(5.5f, 5.5f, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, x + 16, 912);
        }
        b.LineTo(Width + 20, 912);
        b.LineTo(Width + 20, Bottom + 9);
        b.Close();
        using var page = b.Detach();
        Paper.Fill(canvas, page, light.Ground);
    }
}
