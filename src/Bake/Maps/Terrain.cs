using Bake.Art;
using Bake.Pictures;
using Q8206.World.Sugoroku.Map;

namespace Bake.Maps;

/// <summary>The layers of a land, from the ground up.</summary>
enum LandLayer { FloorEdge, Floor, Water, Lively, Standing }

/// <summary>
/// A stage's land while it is laid out: what lies and stands where, and what room is left. It counts in cells, y up; a thing's feet need room,
/// its head may cover land behind it, but no square.
/// </summary>
sealed class Terrain(int world, int seed, IReadOnlyCollection<GridPoint> roads, IReadOnlyCollection<GridPoint> foes)
{
    /// <summary>A square's front edge hangs so far into the land below it.</summary>
    const float EdgeBelow = 0.12f;

    /// <summary>How much stays empty before a landmark.</summary>
    const float Forecourt = 0.9f;

    readonly Dictionary<LandLayer, List<BlockTile>> _layers = Enum.GetValues<LandLayer>().ToDictionary(layer => layer, _ => new List<BlockTile>());
    readonly HashSet<GridPoint> _roads = [.. roads], _stood = [];
    readonly List<SKRect> _taken = [];

    /// <summary>Pictures of landmarks, which stand free.</summary>
    readonly List<SKRect> _landmarks = [];
    readonly List<string> _pictures = [], _moving = [];
    readonly List<BlockMotion> _motions = [];

    /// <summary>Where nothing floats, and nothing needs an island.</summary>
    public Func<SKPoint, bool> IsDry { get; set; } = static _ => true;

    /// <summary>All chance of the land.</summary>
    public Dicer Dicer = new(seed);

    public int World => world;
    public IReadOnlyList<string> Pictures => _pictures;
    public IReadOnlyList<BlockMotion> Motions => _motions;
    public IReadOnlyList<BlockTile> this[LandLayer layer] => _layers[layer];

    public SKPoint Somewhere() => new(Dicer.Next(0.5f, Define.BlockSize - 0.5f), Dicer.Next(0.5f, Define.BlockSize - 0.5f));

    /// <summary>How far the nearest square is.</summary>
    public float FromRoad(SKPoint at) => _roads.Min(square => SKPoint.Distance(at, Middle(square)));

    public static SKPoint Middle(GridPoint cell) => new(cell.X + 0.5f, cell.Y + 0.5f);

    /// <summary>No square within a box, grown by a gap.</summary>
    public bool IsOffRoads(SKRect box, float gap)
    {
        for (int x = (int)MathF.Floor(box.Left - gap); x <= box.Right + gap; x++)
            for (int y = (int)MathF.Floor(box.Top - gap); y <= box.Bottom + gap; y++)
                if (_roads.Contains(new(x, y)))
                    return false;
        return true;
    }

    public bool IsFree(SKRect box) => !_taken.Exists(box.IntersectsWith);

    /// <summary>Nothing else stands or swims there any more.</summary>
    public void Take(SKRect box) => _taken.Add(box);

    public int NumberOf(string address) => NumberOf(_pictures, address);

    static int NumberOf(List<string> names, string name)
    {
        int known = names.IndexOf(name);
        if (known >= 0)
            return known;
        names.Add(name);
        return names.Count - 1;
    }

    /// <summary>Puts a picture on a layer, whatever is there.</summary>
    /// <param name="piece">Moves as what is called so does; it need not move.</param>
    public void Put(LandLayer layer, string address, SKPoint at, float scale = 1, string piece = "")
    {
        var cell = new GridPoint((int)at.X, (int)at.Y);
        _layers[layer].Add(new(cell.X, cell.Y, NumberOf(address), Round(at.X - cell.X - 0.5f), Round(at.Y - cell.Y - 0.5f), Round(scale),
            MotionOf(piece, isFlat: layer != LandLayer.Standing)));
    }

    static float Round(float value) => MathF.Round(value, 2);

    /// <summary>The number of a motion; 0 for what stands still.</summary>
    public int MotionOf(string piece, bool isFlat = false)
    {
        if (Worlds.MotionOf(piece) is not { } motion)
            return 0;
        int number = NumberOf(_moving, piece);
        if (number == _motions.Count)
        {
            var pivot = isFlat ? default : Worlds.PivotOf(world, piece);
            _motions.Add(new(motion.Clip.Seconds, motion.IsEven, motion.IsTogether, Round(pivot.X), Round(pivot.Y),
            [
                .. from key in motion.Clip.Keys
                   let pose = key.Joints.GetValueOrDefault("all", Joint.Rest)
                   select (float[])[key.Time, -pose.Turn, pose.X, -pose.Y, pose.Wide, pose.High],
            ]));
        }
        return number + 1;
    }

    /// <summary>Stands something there if it has room, and hides neither a square nor a foe or a landmark.</summary>
    /// <param name="gap">To the nearest square.</param>
    public bool Stand(string name, SKPoint at, float scale, float gap)
    {
        var head = PictureOf(name, at, scale);
        float half = head.Width / 2;
        head.Bottom = at.Y + MathF.Max(0.5f, head.Height + EdgeBelow);
        var foot = new SKRect(at.X - half, at.Y - 0.07f, at.X + half, at.Y + 0.5f);
        // Neighbours may cover each other by a third.
        var room = SKRect.Inflate(foot, -half / 3, -0.12f);
        var cell = new GridPoint((int)at.X, (int)at.Y);
        if (at.X < 0 || at.Y < 0 || cell.X >= Define.BlockSize || cell.Y >= Define.BlockSize || _stood.Contains(cell)
            || !IsOffRoads(foot, gap) || !IsOffRoads(head, 0) || !IsFree(room) || _landmarks.Exists(head.IntersectsWith)
            || foes.Any(foe => at.Y < foe.Y && PictureOf(foe).IntersectsWith(head)))
            return false;
        if (Worlds.Floats(name) && (IsDry(at) || IsDry(new(head.Left, at.Y)) || IsDry(new(head.Right, at.Y))))
            return false;
        _taken.Add(room);
        _stood.Add(cell);
        // Lockers and other sights bear numbers and notes.
        bool isMirrored = Worlds.MayFlip(name) && Dicer.Next() < 0.4f && !Worlds.Sights(world).Contains(name);
        if (!IsDry(at) && !Worlds.Floats(name))
            Put(LandLayer.Water, $"board/{world}/isle", at, (half * Worlds.Column + 16) / WorldPictures.IsleRadius);
        foreach (string piece in Worlds.Pieces(world, name))
            Put(LandLayer.Standing, $"board/{world}/prop/{piece}", at, isMirrored ? -scale : scale, piece);
        return true;
    }

    /// <summary>Stands something on the nearest free place around a square, rather above it than below.</summary>
    public SKPoint? StandNear(string name, GridPoint square, float scale, int reach, bool isLandmark = false)
    {
        var places = from x in Enumerable.Range(-4 * reach, 8 * reach + 1)
                     from y in Enumerable.Range(-4 * reach, 8 * reach + 1)
                     let way = new SKPoint(x / 4f, y / 4f)
                     orderby way.Length + (way.Y < 0 ? 1 : 0)
                     select Middle(square) + way;
        foreach (var at in places)
        {
            var seen = PictureOf(name, at, scale);
            if (isLandmark && (!IsFree(seen) || foes.Any(foe => foe.Y < at.Y && PictureOf(foe).IntersectsWith(seen))))
                continue;
            if (!Stand(name, at, scale, 0.02f))
                continue;
            if (isLandmark)
            {
                _landmarks.Add(seen with { Top = at.Y - Forecourt });
                Take(_landmarks[^1]);
            }
            return at;
        }
        return null;
    }

    /// <summary>Lays something flat on a free place around a square.</summary>
    public void LieNear(string name, GridPoint square, int reach)
    {
        var size = Worlds.Prop(world, name).Bounds;
        float wide = size.Width / Worlds.Column / 2, high = size.Height / Worlds.Row / 2;
        for (int attempt = 0; attempt < 200; attempt++)
        {
            var at = Middle(square) + new SKPoint(Dicer.Next(-reach, reach), Dicer.Next(-reach, reach));
            if (TakeFlat(at, wide, high))
            {
                Put(LandLayer.Water, $"board/{world}/prop/{name}", at, 1, name);
                return;
            }
        }
    }

    /// <summary>Takes the land for something flat, so far to either side, if nothing is there.</summary>
    public bool TakeFlat(SKPoint at, float wide, float high)
    {
        var box = new SKRect(at.X - wide, at.Y - high, at.X + wide, at.Y + high);
        if (!IsOffRoads(box, 0.15f) || !IsFree(box))
            return false;
        Take(box);
        return true;
    }

    SKRect PictureOf(string name, SKPoint at, float scale)
    {
        var size = Worlds.Prop(world, name).Bounds;
        float half = size.Width * scale / Worlds.Column / 2;
        return new(at.X - half, at.Y, at.X + half, at.Y + size.Height * scale / Worlds.Row);
    }

    /// <summary>Where somebody on a square is seen.</summary>
    static SKRect PictureOf(GridPoint foe) => new(foe.X - 0.4f, foe.Y, foe.X + 1.4f, foe.Y + 2);
}
