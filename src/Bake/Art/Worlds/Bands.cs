namespace Bake.Art;

/// <summary>What lies behind a fight.</summary>
/// <param name="World">In the light that falls there.</param>
/// <param name="Skyline">What shows against the sky, in turn.</param>
/// <param name="Things">What stands around.</param>
/// <param name="Landmark">Stands there once.</param>
public sealed record Backdrop(World World, int Seed, IReadOnlyList<string> Skyline, IReadOnlyList<string> Things, string? Landmark = null)
{
    public SKColor Light { get; init; } = SKColors.White;
}

/// <summary>
/// The three bands behind a fight: sky, far, ground. Each repeats sideways without a seam.
/// The fight stands on height 0 of the ground band; the horizon lies 150 above it.
/// </summary>
public static partial class Worlds
{
    /// <summary>The bands repeat after so many units.</summary>
    public const float Tile = 1280;
    public const float Horizon = -150;

    /// <summary>How much of a thing's own colours is lost on the skyline: one still sees that a carton has sides.</summary>
    const float Haze = .84f;

    /// <summary>Three things for each world's skyline.</summary>
    static readonly string[][] Skyline =
    [
        ["pencil-tree", "colour-pencils", "pencil-tree"], ["pyramid", "tube-palm", "pin-cactus"], ["white-fir", "fluid-bottle", "white-fir"],
            ["pagoda", "blossom", "blossom"],
        ["lighthouse", "paper-boat", "ink-bottle"], ["note-tree", "urgent-mill", "note-pine"], ["book-shelf", "bare-tree", "cabinet"],
            ["key-tower", "chimney", "chimney"],
        ["card-house", "fold-tree", "islet"], ["keep-tower", "stamp-pillar", "banner"],
    ];

    /// <summary>Draws a thing three times, so that it may cross the edges of its band.</summary>
    internal static void Repeat(SKCanvas canvas, Action draw)
    {
        for (var i = -1; i <= 1; i++)
        {
            canvas.Save();
            canvas.Translate(i * Tile, 0);
            draw();
            canvas.Restore();
        }
    }

    /// <summary>A world as one thinks of it, no stage of it in particular.</summary>
    static Backdrop Usual(int world) => new(World.Of(world), world, Skyline[world - 1], [.. Props(world)]);

    /// <summary>From y = 0 down to the horizon at y = height.</summary>
    public static void SkyBand(SKCanvas canvas, Backdrop backdrop, float height, bool hasSun = true)
    {
        var (colours, world) = (backdrop.World, backdrop.World.Id);
        var (high, low) = colours.Sky;
        var dicer = new Dicer(backdrop.Seed * 13);
        using (var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [high, low], SKShaderTileMode.Clamp) })
            canvas.DrawRect(0, 0, Tile, height, sky);
        for (var i = 0; i < 60 && world == 7; i++)
            Paper.Fill(canvas, $"X{dicer.Next(10, Tile - 10)} {dicer.Next(10, height * .7f)} {dicer.Next(4, 9)} 2 4", Palette.Paper);
        // Over the keep no sun has ever been approved.
        if (hasSun && world != 10)
            Paper.Fill(canvas, $"O470 {height * .42f} 46", Palette.Mix(Palette.Card, Palette.Yellow, world is 2 or 6 ? .45f : .12f));
        var cloud = colours.IsDark ? Palette.Mix(high, low, .45f) : Palette.Mix(Palette.Card, low, .15f);
        for (var i = 0; i < 9; i++)
        {
            var (x, y, size) = (i * Tile / 9 + dicer.Next(-50, 50), height * dicer.Next(.2f, .74f), dicer.Next(.6f, 1.25f));
            Repeat(canvas, () => Cloud(canvas, x, y, size, cloud, Palette.Shade(cloud, colours.IsDark ? .1f : .05f)));
        }
    }

    /// <summary>A flat cloud; (x, y) is its lower left, in size 1 it is 150 wide.</summary>
    public static void Cloud(SKCanvas canvas, float x, float y, float size, SKColor colour, SKColor shade)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        using var cloud = Outline.Read(
            "M16 0C-2 0 -4 -25 16 -26C14 -46 40 -56 54 -42C66 -62 98 -54 100 -32C118 -40 134 -30 130 -18C146 -18 146 0 134 0z");
        Paper.Fill(canvas, cloud, colour);
        canvas.ClipPath(cloud, SKClipOperation.Intersect, true);
        Paper.Fill(canvas, "M-10 -7C40 -4 90 -6 150 -14V10H-10z", shade);
        canvas.Restore();
    }

    /// <summary>Two ridges with the world's skyline. Stands on y = 0 and is about 300 high.</summary>
    public static void FarBand(SKCanvas canvas, Backdrop backdrop)
    {
        var (colours, world) = (backdrop.World, backdrop.World.Id);
        var dicer = new Dicer(backdrop.Seed * 29);
        for (var layer = 0; layer < 2; layer++)
        {
            var hill = world == 10 ? colours.Edge : Palette.Mix(colours.Ground2, colours.Leaf, world == 5 ? .1f : .35f);
            hill = Palette.Mix(hill, colours.Sky.Low, layer == 0 ? world == 10 ? .35f : .6f : world == 10 ? .08f : .26f);
            var (foot, height, turns) = layer == 0 ? (-92f, 40f, 3) : (-34f, 22f, 5);
            float Ridge(float x)
            {
                var angle = MathF.Tau * x / Tile;
                var y = MathF.Sin(angle * turns) * .7f + MathF.Sin(angle * (turns + 4) + 1) * .3f;
                // The sea is flat, shelves and factories have steps, the keep has teeth.
                return foot - height * (world switch { 5 => .2f, 7 or 8 => MathF.Round(y * 1.5f) / 1.5f, 10 => 1 - 2 * MathF.Abs(y), _ => y });
            }
            var next = layer;
            for (var x = 30f; x < Tile - 40;)
            {
                var prop = Prop(world, backdrop.Skyline[next++ % backdrop.Skyline.Count]);
                var size = MathF.Min(layer == 0 ? 1.35f : .85f, (layer == 0 ? 165 : 120) / prop.Bounds.Height) * dicer.Next(.8f, 1.2f);
                var at = x;
                Repeat(canvas, () =>
                    prop.Draw(canvas, at - prop.Bounds.MidX * size, Ridge(at) + 12 - prop.Bounds.Bottom * size, size, 0,
                    colour: new(Palette.Shade(hill, .06f), Haze)));
                x += prop.Bounds.Width * size * dicer.Next(.7f, 1.1f) + (dicer.Int(3) == 0 ? dicer.Next(90, 190) : 6);
            }
            using var ridge = new SKPathBuilder();
            ridge.MoveTo(-5, 2);
            for (var x = -5f; x <= Tile + 5; x += 5)
                ridge.LineTo(x, Ridge(x));
            ridge.LineTo(Tile + 5, 2);
            using var path = ridge.Detach();
            Paper.Fill(canvas, path, hill);
        }
    }

    /// <summary>Meadow, clumps of the world's things, the strip to fight on. From the horizon down to y = 420.</summary>
    public static void GroundBand(SKCanvas canvas, Backdrop backdrop)
    {
        const float depth = 420;
        var (colours, world) = (backdrop.World, backdrop.World.Id);
        var dicer = new Dicer(backdrop.Seed * 41 + 3);
        // The right half is the left one in a mirror, so that the band repeats without a seam.
        for (var side = 0; side < 2; side++)
        {
            canvas.Save();
            canvas.Translate(side * Tile, 0);
            canvas.Scale(1 - 2 * side, 1);
            Ground(canvas, colours, new(0, Horizon, Tile / 2, depth), backdrop.Seed, .5f);
            canvas.Restore();
        }
        Paper.Box(canvas, new(0, Horizon - 2, Tile, Horizon + 5), 0, Palette.Tint(colours.Ground, colours.IsDark ? .12f : .4f));
        // Paler than those who fight before them.
        const float pale = .38f;
        var air = Palette.Mix(colours.Ground, colours.Sky.Low, .3f);
        // What stands takes half of the light.
        static float Lit(byte light) => (1 - pale) * (255 + light) / 510f;
        float[] towardsAir =
        [
            Lit(backdrop.Light.Red), 0, 0, 0, air.Red / 255f * pale,
            0, Lit(backdrop.Light.Green), 0, 0, air.Green / 255f * pale,
            0, 0, Lit(backdrop.Light.Blue), 0, air.Blue / 255f * pale,
            0, 0, 0, 1, 0,
        ];
        using (var haze = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(towardsAir) })
            canvas.SaveLayer(new SKRect(0, Horizon - 120, Tile, 0), haze); // nothing stands further down
        if (backdrop.Landmark is { } landmark)
            Repeat(canvas, () => DrawProp(canvas, world, landmark, Tile * .62f, -118, 150 / Prop(world, landmark).Bounds.Height, ink: 3.4f));
        foreach (var prop in Clumps(backdrop, ref dicer, -128, -112, .62f, 60).Concat(Clumps(backdrop, ref dicer, -86, -66, .95f, 190))
            .OrderBy(p => p.Foot))
            Repeat(canvas, () => DrawProp(canvas, world, prop.Name, prop.X, prop.Foot, prop.Scale, prop.Flip, 3.4f));
        canvas.Restore();
        FightingStrip(canvas, colours, depth, ref dicer);
    }

    /// <summary>Groups of two to four things with their feet between two heights, and gaps between the groups.</summary>
    static List<(string Name, float X, float Foot, float Scale, bool Flip)> Clumps(Backdrop backdrop, ref Dicer dicer, float from, float to,
        float size, float gap)
    {
        var names = backdrop.Things;
        var props = new List<(string, float, float, float, bool)>();
        for (var x = dicer.Next(0, 60); x < Tile - 60; x += dicer.Next(gap * .5f, gap * 1.5f))
        {
            for (var i = dicer.Int(3) + 2; i > 0 && x < Tile - 60; i--)
            {
                var name = names[dicer.Int(names.Count)];
                var box = Prop(backdrop.World.Id, name).Bounds;
                var scale = MathF.Min(size, 150 * size / box.Height);
                var width = box.Width * scale;
                props.Add((name, x + width / 2, dicer.Next(from, to), scale * dicer.Next(.85f, 1.15f), dicer.Next() < .4f && MayFlip(name)));
                x += width * .8f;
            }
        }
        return props;
    }

    static void FightingStrip(SKCanvas canvas, World colours, float depth, ref Dicer dicer)
    {
        var upper = $"M-9 -46Q{Tile / 4} -56 {Tile / 2} -47T{Tile + 9} -46";
        var road = Palette.Mix(colours.Path, colours.Ground, .12f);
        using var strip = Outline.Read($"{upper}V58Q{Tile * .75f} 68 {Tile / 2} 59T-9 58z");
        canvas.Save();
        canvas.ClipRect(new(-4, 0, Tile + 4, depth));
        canvas.Translate(0, 9);
        Paper.Fill(canvas, strip, colours.Edge);
        canvas.Restore();
        Paper.Fill(canvas, strip, road);
        Paper.Stroke(canvas, upper, Palette.Tint(colours.Path, .5f), 3);
        for (var i = 0; i < 26; i++)
            Paper.Fill(canvas, $"O{dicer.Next(20, Tile - 20)} {dicer.Next(-36, 50)} {dicer.Next(5, 20)} 3", Palette.Mix(road, colours.Edge, .28f));
    }

    /// <summary>Sky and skyline in any rectangle; the horizon is its lower edge. The seed chooses the place.</summary>
    /// <param name="hasSun">Not where the same picture is shown several times, side by side.</param>
    public static void View(SKCanvas canvas, int world, SKRect r, int seed = 1, bool hasSun = true)
    {
        var scale = Math.Clamp(r.Height / 300, .3f, 1);
        canvas.Save();
        canvas.ClipRect(r);
        canvas.Translate(r.Left, r.Top);
        canvas.Scale(scale);
        for (var x = -(float)(seed * 170 % 640); x < r.Width / scale; x += Tile)
        {
            canvas.Save();
            canvas.Translate(x, 0);
            SkyBand(canvas, Usual(world), r.Height / scale, hasSun);
            canvas.Translate(0, r.Height / scale);
            FarBand(canvas, Usual(world));
            canvas.Restore();
        }
        canvas.Restore();
    }
}
