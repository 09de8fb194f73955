using Bake.Art;
using Bake.Pictures;
using Bake.Tables;
using Q8206.World.Sugoroku.Map;

namespace Bake.Maps;

/// <summary>
/// Furnishes the land around a stage's roads by itself, as one composes a picture: what the stage is known by gets its place first and stands
/// free, groves frame the road, and most of the land stays calm.
/// </summary>
sealed class Landscape(StagePlan plan, IReadOnlyList<CreatedMapInfo> routes, StageTables tables)
{
    const int Ponds = 24, PondsNear = 6;

    /// <summary>One blade of grass, or wave, stands on so many cells; in some worlds nothing grows that could bend.</summary>
    const int CellsForTuft = 9;

    /// <summary>On the first trip foes stand where the team does not hide them, and where it sees them from the square before.</summary>
    static readonly SKPoint FirstFoes = new(-0.3f, -0.25f);

    /// <summary>From the middle of a square to the next one's sign, in squares, and how far somebody may stand from the middle of his own.</summary>
    const float SignFree = 0.7f, MostAside = 0.5f;

    public BlockTemplate Make()
    {
        var squares = routes.SelectMany(route => route.RouteList).DistinctBy(square => square.Pos).ToArray();
        GridPoint[] places = [.. squares.Select(square => square.Pos)];
        var land = new Terrain(plan.World, plan.Seed * 101 + plan.World * 7, places,
            [.. squares.Where(square => FoesOn(square) is not null || square.Kind is SquareKind.CheckPoint).Select(square => square.Pos)]);
        var (floors, sights, groves) = (new Floors(plan, land, places), new Sights(plan, land, routes), new Groves(plan, land, routes));
        land.IsDry = floors.IsDry;
        floors.LaySlabs();
        sights.PlaceLandmarks();
        floors.LaySheets(sights.Landmarks);
        sights.PlaceRoadside();
        for (int i = 0; i < Ponds; i++)
            PlacePond(land, floors, i < PondsNear ? places[land.Dicer.Int(places.Length)] : null);
        new Passers(plan, land, places).Send();
        groves.Grow();
        groves.StandRareThings();
        LayTufts(land, floors);

        // Plain squares stay plain, so that the others catch the eye.
        var icons = tables.Squares.Where(row => row.Kind != SquareKind.Normal)
            .ToDictionary(row => row.Kind, row => $"Assets/AssetBundle/Square/{row.Icon}.png");
        var signs = squares.Where(square => icons.ContainsKey(square.Kind)).Select(square => square.Pos).ToHashSet();
        int cell = land.NumberOf($"board/{plan.World}/cell"), breath = land.MotionOf("foe");
        return new()
        {
            WorldId = plan.World,
            StageId = plan.Stage,
            BackgroundTileA = $"board/{plan.World}/ground",
            Light = $"{(uint)plan.Ground.Light & 0xFFFFFF:x6}",
            NormalA_2_Edge = land[LandLayer.FloorEdge],
            NormalA_2 = land[LandLayer.Floor],
            NormalA_1 = land[LandLayer.Water],
            Lively = land[LandLayer.Lively],
            ObjectTileA = land[LandLayer.Standing],
            SugorokuLine = [.. squares.Select(square => new BlockTile(square.Pos.X, square.Pos.Y, cell, 0, 0))],
            SugorokuMap = [.. from square in squares
                              where icons.ContainsKey(square.Kind)
                              select new BlockTile(square.Pos.X, square.Pos.Y, land.NumberOf(icons[square.Kind]), 0, 0)],
            SugorokuObject = [.. from square in squares
                                 let foes = FoesOn(square)
                                 where foes is not null
                                 let offset = plan.Stage == Define.TutorialStageId ? FirstFoes : new(Aside(square.Pos, foes, signs), 0)
                                 select new BlockTile(square.Pos.X, square.Pos.Y, land.NumberOf(FoePictures.AddressOf(foes)), offset.X, offset.Y,
                                     Motion: breath)],
            Pictures = land.Pictures,
            Motions = land.Motions,
        };
    }

    /// <summary>Those who wait on a square for everybody to see.</summary>
    SeenFoe? FoesOn(SquareInfo square) =>
        tables.Foes.FirstOrDefault(foe => (foe.World, foe.Stage, foe.Group, foe.Square)
            == (plan.World, plan.Stage, MapCheck.GroupOf(square.Kind), square.EventId));

    /// <summary>How far a boss who is broader than his square steps to the right, or to the left, so that he stands on no sign beside him.</summary>
    static float Aside(GridPoint pos, SeenFoe boss, HashSet<GridPoint> signs)
    {
        var (left, right) = FoePictures.Reach(boss);
        return Beyond(left, -1) - Beyond(right, 1);

        float Beyond(float reach, int way) =>
            signs.Contains(pos with { X = pos.X + way }) ? Math.Clamp(reach / Worlds.Column - SignFree, 0, MostAside) : 0;
    }

    /// <param name="near">A square from which it shall be seen; null for anywhere.</param>
    static void PlacePond(Terrain land, Floors floors, GridPoint? near)
    {
        int number = 1 + land.Dicer.Int(Worlds.Ponds);
        var reach = Worlds.PondReach(number);
        var (wide, high) = (reach.Width / Worlds.Column, reach.Height / Worlds.Row);
        for (int attempt = 0; attempt < 20; attempt++)
        {
            var at = near is { } square ? Terrain.Middle(square) + new SKPoint(land.Dicer.Next(-4, 4), land.Dicer.Next(-4, 4)) : land.Somewhere();
            if (floors.IsOnSlabs(at) || !land.TakeFlat(at, wide * 1.15f, high * 1.15f))
                continue;
            land.Put(LandLayer.Water, $"board/{land.World}/pond-{number}", at);
            land.Put(LandLayer.Lively, $"board/{land.World}/glint", at + new SKPoint(land.Dicer.Next(-wide, wide) / 2, 0.1f), 1, "glint");
            return;
        }
    }

    void LayTufts(Terrain land, Floors floors)
    {
        if (plan.World is 7 or 8 or 10)
            return;
        string name = plan.World is 5 or 9 ? "wave" : "tuft";
        for (int i = 0; i < Define.BlockSize * Define.BlockSize / CellsForTuft; i++)
        {
            var at = land.Somewhere();
            var box = new SKRect(at.X - 0.15f, at.Y - 0.1f, at.X + 0.15f, at.Y + 0.1f);
            if (!floors.IsOnSlabs(at) && land.IsFree(box) && land.IsOffRoads(box, 0.1f))
                land.Put(LandLayer.Lively, $"board/{plan.World}/{name}", at, land.Dicer.Next(0.8f, 1.2f), name);
        }
    }
}
