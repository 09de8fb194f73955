using Bake.Art;
using Bake.Pictures;
using Bake.Tables;
using Q8206.Data;
using Q8206.Definition;
using Q8206.World.Sugoroku.Map;
using SkiaSharp;

namespace Bake.Maps;

/// <summary>
/// Furnishes the land around a stage's roads by itself: ponds, clumps of what grows here, every other thing once in a while.
/// It works in cells, y up; a thing's feet need room, its head may cover land behind it, but no square.
/// </summary>
sealed class Landscape(StagePlan plan, IReadOnlyList<CreatedMapInfo> routes, GameTables tables)
{
    /// <summary>What stands everywhere in a world; all else is rare there.</summary>
    static readonly string[][] Common =
    [
        ["pencil-tree", "bush", "shaving-flower"], ["pin-cactus", "dune", "cartons"], ["white-fir", "snow-heap", "tape-drift"],
        ["blossom", "confetti", "peony"],
        ["nib", "barrel", "paper-boat"], ["note-tree", "note-pine", "leaf-heap"], ["case-grave", "candles", "bare-tree"], ["cogs", "keys", "chimney"],
        ["fold-cloud", "fold-tree", "paper-stack"], ["brazier", "nib-fence", "red-files"],
    ];

    /// <summary>So many clumps and rare things stand on a hundred cells.</summary>
    const float Clumps = 90, Rare = 9, Ponds = 2;

    /// <summary>On the first trip foes stand where the team does not hide them, and where it sees them from the square before.</summary>
    static readonly SKPoint FirstFoes = new(-0.3f, -0.25f);

    const int BesideStep = 6;

    /// <summary>A square's front edge hangs so far into the land below it.</summary>
    const float EdgeBelow = 0.12f;
    const string LockerName = "locker";

    readonly List<string> _pictures = [];
    readonly Dictionary<GridPoint, BlockTile> _standing = [];
    readonly List<BlockTile> _ponds = [];
    readonly HashSet<GridPoint> _roads = [.. routes.SelectMany(route => route.RouteList).Select(square => square.Pos)];
    readonly List<SKRect> _taken = [];
    Dicer _dicer = new(plan.Seed * 101 + plan.World * 7);

    public BlockTemplate Make()
    {
        PlaceSights();
        int all = BlockTemplate.Size * BlockTemplate.Size / 100;
        for (int i = 0; i < all * Ponds; i++)
            PlacePond();
        string[] common = plan.Land.Grows is { Length: > 0 } grows ? grows : Common[plan.World - 1];
        string[] rare = [.. Worlds.Props(plan.World).Except(common)];
        for (int i = 0; i < all * Rare; i++)
            Stand(rare[_dicer.Int(rare.Length)], Somewhere(), 0.9f, 0.25f);
        for (int i = 0; i < all * Clumps; i++)
            PlaceClump(common[i % common.Length]);

        var squares = routes.SelectMany(route => route.RouteList).DistinctBy(square => square.Pos).ToArray();
        // Plain squares stay plain, so that the others catch the eye.
        var icons = tables.Rows<MasterSquareData>().Where(row => row.Icon != "" && row.Kind != SquareKind.Normal)
            .ToDictionary(row => row.Kind, row => $"Assets/AssetBundle/Square/{row.Icon}.png");
        return new()
        {
            WorldId = plan.World,
            StageId = plan.Stage,
            BackgroundTileA = $"board/{plan.World}/ground",
            Light = $"{(uint)plan.Ground.Light & 0xFFFFFF:x6}",
            NormalA_1 = _ponds,
            ObjectTileA = [.. _standing.Values],
            SugorokuLine = [.. squares.Select(square => new BlockTile(square.Pos.X, square.Pos.Y, NumberOf($"board/{plan.World}/cell"), 0, 0))],
            SugorokuMap = [.. from square in squares
                              where icons.ContainsKey(square.Kind)
                              select new BlockTile(square.Pos.X, square.Pos.Y, NumberOf(icons[square.Kind]), 0, 0)],
            SugorokuObject = [.. from square in squares
                                 let foes = FoesOn(square)
                                 where foes is not null
                                 let offset = plan.Stage == Define.TutorialStageId ? FirstFoes : default
                                 select new BlockTile(square.Pos.X, square.Pos.Y, NumberOf(FoePictures.AddressOf(foes)), offset.X, offset.Y)],
            Pictures = _pictures,
        };
    }

    /// <summary>Those who wait on a square for everybody to see.</summary>
    MasterEnemyAppearData? FoesOn(SquareInfo square) => tables.Rows<MasterEnemyAppearData>().FirstOrDefault(row =>
        FoePictures.IsSeen(row) && (row.World, row.Stage, row.EnemyGroup) == (plan.World, plan.Stage, MapCheck.GroupOf(square.Kind)));

    /// <summary>What makes this stage unlike its neighbours gets its place before anything grows.</summary>
    void PlaceSights()
    {
        var (land, first) = (plan.Land, routes[0].RouteList);
        foreach (var name in land.Crossed)
            Cross(name, first);
        StandNear(LockerName, first[0].Pos, 1, 2);
        foreach (var name in land.Landmark)
            StandNear(name, first[^1].Pos, 1, 7);
        var bosses = routes.SelectMany(route => route.RouteList).Where(square => square.Kind is SquareKind.BattleBoss).Select(square => square.Pos);
        foreach (var at in bosses.Distinct())
            foreach (var name in land.WithBoss)
                StandNear(name, at, 1, 7);
        if (land.Beside.Length == 0)
            return;
        int i = 0;
        foreach (var route in routes)
            for (int at = 3; at < route.RouteList.Count; at += BesideStep)
                StandNear(land.Beside[i++ % land.Beside.Length], route.RouteList[at].Pos, _dicer.Next(0.85f, 1.1f), 3);
    }

    /// <summary>Lays a band right across the land, under a square on which the road leads straight over it.</summary>
    void Cross(string name, IReadOnlyList<SquareInfo> road)
    {
        var size = Worlds.Prop(plan.World, name).Bounds;
        bool isUp = size.Height > size.Width;
        var (wide, high) = (size.Width / Worlds.Column, size.Height / Worlds.Row);
        for (int i = 3; i + 1 < road.Count; i++)
        {
            var (before, at, next) = (road[i - 1].Pos, road[i].Pos, road[i + 1].Pos);
            bool leadsOver = isUp ? before.Y == at.Y && at.Y == next.Y : before.X == at.X && at.X == next.X;
            if (!leadsOver)
                continue;
            for (float x = isUp ? at.X + 0.5f : wide / 2; x < BlockTemplate.Size; x += isUp ? BlockTemplate.Size : wide)
                for (float y = isUp ? high / 2 : at.Y + 0.5f; y < BlockTemplate.Size; y += isUp ? high : BlockTemplate.Size)
                    LayFlat(name, x, y, wide, high);
            return;
        }
    }

    void LayFlat(string name, float x, float y, float wide, float high)
    {
        var cell = new GridPoint((int)x, (int)y);
        _taken.Add(new(x - wide / 2, y - high / 2, x + wide / 2, y + high / 2));
        _ponds.Add(new(cell.X, cell.Y, NumberOf($"board/{plan.World}/prop/{name}"), Round(x - cell.X - 0.5f), Round(y - cell.Y - 0.5f)));
    }

    /// <summary>Stands something on the nearest free place around a square, rather above it than below.</summary>
    void StandNear(string name, GridPoint square, float scale, int reach)
    {
        var places = from x in Enumerable.Range(-4 * reach, 8 * reach + 1)
                     from y in Enumerable.Range(-4 * reach, 8 * reach + 1)
                     let way = new SKPoint(x / 4f, y / 4f)
                     orderby way.Length + (way.Y < 0 ? 1 : 0)
                     select new SKPoint(square.X + 0.5f + way.X, square.Y + 0.5f + way.Y);
        places.Any(at => Stand(name, at, scale, 0.02f));
    }

    int NumberOf(string address)
    {
        int known = _pictures.IndexOf(address);
        if (known < 0)
        {
            _pictures.Add(address);
            known = _pictures.Count - 1;
        }
        return known;
    }

    SKPoint Somewhere() => new(_dicer.Next(0.5f, BlockTemplate.Size - 0.5f), _dicer.Next(0.5f, BlockTemplate.Size - 0.5f));

    /// <summary>No square within a box, grown by a gap.</summary>
    bool IsOffRoads(SKRect box, float gap)
    {
        for (int x = (int)MathF.Floor(box.Left - gap); x <= box.Right + gap; x++)
            for (int y = (int)MathF.Floor(box.Top - gap); y <= box.Bottom + gap; y++)
                if (_roads.Contains(new(x, y)))
                    return false;
        return true;
    }

    bool IsFree(SKRect box) =>
        !_taken.Exists(other => other.Left < box.Right && box.Left < other.Right && other.Top < box.Bottom && box.Top < other.Bottom);

    void PlacePond()
    {
        int number = 1 + _dicer.Int(3);
        var (at, wide, high) = (Somewhere(), (50 + 16 * number) / Worlds.Column, (62 - 8 * number) / Worlds.Row);
        var box = new SKRect(at.X - wide * 1.15f, at.Y - high * 1.15f, at.X + wide * 1.15f, at.Y + high * 1.15f);
        var cell = new GridPoint((int)at.X, (int)at.Y);
        if (!IsOffRoads(box, 0.15f) || !IsFree(box))
            return;
        _taken.Add(box);
        _ponds.Add(new(cell.X, cell.Y, NumberOf($"board/{plan.World}/pond-{number}"), Round(at.X - cell.X - 0.5f), Round(at.Y - cell.Y - 0.5f)));
    }

    /// <summary>Common things stand in threes, a large one between two smaller ones.</summary>
    void PlaceClump(string name)
    {
        var at = Somewhere();
        if (!Stand(name, at, _dicer.Next(0.82f, 0.95f), 0.14f) || name == "nib-fence")
            return;
        float width = Worlds.Prop(plan.World, name).Bounds.Width * 0.8f / Worlds.Column;
        Stand(name, new(at.X + width * _dicer.Next(0.8f, 1), at.Y - _dicer.Next(0.2f, 0.45f)), _dicer.Next(0.62f, 0.8f), 0);
        Stand(name, new(at.X - width * _dicer.Next(0.8f, 1), at.Y + _dicer.Next(0.2f, 0.45f)), _dicer.Next(0.62f, 0.8f), 0);
    }

    bool Stand(string name, SKPoint at, float scale, float gap)
    {
        var size = Worlds.Prop(plan.World, name).Bounds;
        float half = size.Width * scale / Worlds.Column / 2, height = size.Height * scale / Worlds.Row;
        var head = new SKRect(at.X - half, at.Y, at.X + half, at.Y + MathF.Max(0.5f, height + EdgeBelow));
        var foot = new SKRect(at.X - half, at.Y - 0.07f, at.X + half, at.Y + 0.5f);
        // Neighbours may cover each other by a third.
        var room = SKRect.Inflate(foot, -half / 3, -0.12f);
        var cell = new GridPoint((int)at.X, (int)at.Y);
        if (at.X < 0 || at.Y < 0 || cell.X >= BlockTemplate.Size || cell.Y >= BlockTemplate.Size || _standing.ContainsKey(cell)
            || !IsOffRoads(foot, gap) || !IsOffRoads(head, 0) || !IsFree(room))
            return false;
        _taken.Add(room);
        // Lockers and other sights bear numbers and notes.
        bool isMirrored = Worlds.MayFlip(name) && _dicer.Next() < 0.4f && !Worlds.Sights(plan.World).Contains(name);
        _standing[cell] = new(cell.X, cell.Y, NumberOf($"board/{plan.World}/prop/{name}"), Round(at.X - cell.X - 0.5f), Round(at.Y - cell.Y - 0.5f),
            Round(isMirrored ? -scale : scale));
        return true;
    }

    static float Round(float value) => MathF.Round(value, 2);
}
