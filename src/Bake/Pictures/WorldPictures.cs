using Bake.Art;
using Bake.Maps;
using Bake.Tables;

namespace Bake.Pictures;

/// <summary>The ten worlds: what fights happen in front of, squares and things of the boards.</summary>
static class WorldPictures
{
    const string Root = "Assets/AssetBundle/BackGround/";

    /// <summary>Bands are large and plain, and the widest view shrinks them to a fifth.</summary>
    const float BandScale = 1.5f;

    /// <summary>Of an island in the harbour, in units of pictures.</summary>
    public const float IsleRadius = 100;

    /// <summary>
    /// Three bands that repeat every 1280 units: the sky, 640 high, ends at the horizon; the far ridges stand on it; of the ground the
    /// horizon lies 120 below the upper edge, for things that stand there, and 150 further down the line on which people fight.
    /// </summary>
    public static void BakeBands(Output output)
    {
        foreach (var plan in StagePlan.ReadAll(output.Content).Where(plan => plan.Stage != Define.TutorialStageId))
        {
            var (id, backdrop) = (Stages.BackdropNumber(plan.World, plan.Stage), BackdropOf(plan));
            output.StartPage();
            Band($"Sky/BattleSky{id}.png", new(0, 0, Worlds.Tile, 640), canvas => Worlds.SkyBand(canvas, backdrop, 640));
            Band($"BG/BattleBG{id}.png", new(0, -300, Worlds.Tile, 0), canvas => Worlds.FarBand(canvas, backdrop));
            Band($"FL/BattleFL{id}.png", new(0, Worlds.Horizon - 120, Worlds.Tile, 420), canvas => Worlds.GroundBand(canvas, backdrop));
        }

        void Band(string address, SKRect box, Action<SKCanvas> draw) => output.Picture(Root + address, box, draw, reach: 0, scale: BandScale);
    }

    /// <summary>A fight takes place where the team stands on the board: in the same light, on the same ground, before the same things.</summary>
    static Backdrop BackdropOf(StagePlan plan)
    {
        var (world, light, colour, land) = (World.Of(plan.World), plan.Ground.Light, plan.Ground.Colour, plan.Land);
        var ground = Palette.Mix(Lit(world.Ground), colour, .5f);
        string[] standing = [.. land.Landmark.Concat(land.Beside).Concat(land.Grows).Where(name => !Worlds.Prop(plan.World, name).IsFlat)];
        return new(world with
        {
            Ground = ground,
            Ground2 = Palette.Mix(ground, colour, .4f),
            Path = Lit(world.Path),
            Edge = Lit(world.Edge),
            Leaf = Lit(world.Leaf),
            Sky = (Lit(world.Sky.High), Lit(world.Sky.Low)),
        }, plan.World + 10 * (plan.Stage - 1), standing, [.. standing.Except(land.Landmark)], standing.Intersect(land.Landmark).FirstOrDefault())
        {
            Light = light,
        };

        SKColor Lit(SKColor c) => new((byte)(c.Red * light.Red / 255), (byte)(c.Green * light.Green / 255), (byte)(c.Blue * light.Blue / 255));
    }

    /// <summary>
    /// board/WORLD/ground, six columns by seven rows, which repeats on all sides; wall, the same for quiet screens; view, the world on a small
    /// picture; cell and cell-reachable; pond-1 to 3; tuft, wave and glint; isle; prop/NAME, standing on the middle of its lower edge.
    /// </summary>
    public static void BakeBoards(Output output)
    {
        for (var id = 1; id <= Define.LastWorld; id++)
        {
            var world = id;
            output.StartPage();
            output.Picture($"board/{id}/ground", 600, 588, canvas => Worlds.Ground(canvas, world, new(0, 0, 600, 588), world, repeats: true),
                reach: 0, scale: BandScale);
            output.Picture($"board/{id}/wall", 32, 64, canvas => Wall(canvas, World.Of(world)), reach: 0);
            output.Picture($"board/{id}/view", 104, 104, canvas => View(canvas, world), reach: 0);
            for (var number = 1; number <= Worlds.Ponds; number++)
            {
                var (reach, seed) = (Worlds.PondReach(number), number * 100 + id);
                output.Picture($"board/{id}/pond-{number}", new SKRect(-reach.Width, -reach.Height, reach.Width, reach.Height), canvas =>
                {
                    using var shape = Worlds.Blob(0, 0, reach.Width, reach.Height, seed, 8, .13f);
                    Worlds.Water(canvas, world, shape);
                });
            }
            foreach (var isReachable in new[] { false, true })
                output.Picture($"board/{id}/cell{(isReachable ? "-reachable" : "")}", new SKRect(-50, -42, 50, 42),
                    canvas => Worlds.Cell(canvas, world, isReachable), reach: 24);
            foreach (var name in Worlds.Props(id).Concat(Worlds.Sights(id)))
            {
                if (Worlds.Prop(id, name) is { IsFlat: true } flat)
                {
                    output.Picture($"board/{id}/prop/{name}", flat.Bounds, canvas => flat.Draw(canvas, 0, 0, ink: 0), reach: 0, scale: BandScale);
                    continue;
                }
                var size = Worlds.Prop(id, name).Bounds;
                foreach (var piece in Worlds.Pieces(id, name))
                    output.Picture($"board/{id}/prop/{piece}", new SKRect(-size.Width / 2, -size.Height, size.Width / 2, 0),
                        canvas => Worlds.DrawPiece(canvas, world, piece), reach: 40);
            }
            if (id == 5)
                output.Picture($"board/{id}/isle", new SKRect(-IsleRadius, -IsleRadius / 3, IsleRadius, IsleRadius / 3),
                    canvas => Worlds.Isle(canvas, 0, 0, IsleRadius));
            foreach (var name in (string[])["tuft", "wave", "glint"])
            {
                var thing = Worlds.OnGround(id, name);
                output.Picture($"board/{id}/{name}", thing.Bounds, canvas => thing.Draw(canvas, 0, 0, ink: 0), reach: 4);
            }
        }
    }

    static void Wall(SKCanvas canvas, World world)
    {
        canvas.Clear(world.Ground);
        foreach (var (x, y) in new[] { (0, 0), (32, 0), (16, 32), (0, 64), (32, 64) })
            Paper.Fill(canvas, $"O{x} {y} 4", world.Ground2);
    }

    static void View(SKCanvas canvas, int world)
    {
        Worlds.View(canvas, world, new(0, 0, 104, 56), 3);
        Worlds.Ground(canvas, world, new(0, 56, 104, 104));
        foreach (var (name, x) in Worlds.Props(world).Zip([32f, 76]))
            Worlds.DrawProp(canvas, world, name, x, 96, .55f);
    }
}
