using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku.Map;

/// <summary>
/// The board as the player sees it: ground, road, whatever stands there, and the camera above. Places are squares: the middle of
/// square (x, y) lies at (x + 0.5, y + 0.5).
/// </summary>
public sealed class SugorokuMap : Stage.World
{
    /// <summary>From back to front. What stands on the board has order 0 and is sorted by its place.</summary>
    public const int GroundOrder = -60, FloorOrder = -55, PondOrder = -50, LivelyOrder = -45;
    public const int LineOrder = -40, SquareOrder = -30, SpotOrder = -20, EffectOrder = 10, GuideOrder = 20;

    /// <summary>Where a gate stands on its square, and how far in front of the middle people and bosses do.</summary>
    static readonly Vector2 CheckpointOffset = new(0.5f, 0.4f), FootOffset = new(0, -0.2f);

    const float HalfKeeper = 40;

    readonly Picture?[] _pictures;
    readonly TileMotion[] _motions;
    readonly TileLayer _sugorokuLine, _sugorokuMap, _sugorokuObject;
    readonly Tile _cell, _reachable;
    readonly List<CheckPoint> _checkPointList = [];
    readonly Dictionary<GridPoint, Tile> _removedSugorokuObjectList = [];

    public SugorokuMap(BlockTemplate template)
    {
        Name = "Map";
        Fill();
        Unit = new(100, 84);
        var assets = Engine.Current.Assets;
        _pictures = [.. template.Pictures.Select(assets.Find)];
        _motions = [.. template.Motions.Select(static motion => new TileMotion(motion.Seconds,
            [.. motion.Poses.Select(static pose => new TilePose(pose[0], pose[1], new(pose[2], pose[3]), new(pose[4], pose[5])))],
            new(motion.PivotX, motion.PivotY), motion.IsEven, motion.IsTogether))];
        _cell = new(assets.Find($"board/{template.WorldId}/cell"));
        _reachable = new(assets.Find($"board/{template.WorldId}/cell-reachable"));

        Rgba.TryParse(template.Light, out var light);
        var half = Rgba.Mix(light, Rgba.White, 0.5f);
        // The ground's picture covers six columns and seven rows. It is drawn a little larger, or thin lines would show between two of them when the
        // view moves.
        var backgroundTileA = Add(new TileLayer(Define.BlockSize / 6 + 1, Define.BlockSize / 7 + 1, new(6, 7))
        {
            SortOrder = GroundOrder, Colour = light,
        });
        backgroundTileA.FillAll(new(assets.Find(template.BackgroundTileA), Matrix3x2.CreateScale(1 + 1 / 588f)));
        Lay(template.NormalA_2_Edge, FloorOrder);
        Lay(template.NormalA_2, FloorOrder);
        Lay(template.NormalA_1, PondOrder).Colour = half;
        Lay(template.Lively, LivelyOrder).Colour = half;
        _sugorokuLine = Lay(template.SugorokuLine, LineOrder);
        _sugorokuMap = Lay(template.SugorokuMap, SquareOrder);
        Lay(template.ObjectTileA, 0, isStanding: true).Colour = half;
        _sugorokuObject = Lay(template.SugorokuObject, 0, isStanding: true, FootOffset);
        Add(new Breeze(this, template.WorldId));
    }

    /// <summary>Shows the road and who waits on it, or only the land.</summary>
    public void SwitchDisplaySugorokuMap(bool value) =>
        _sugorokuLine.IsActive = _sugorokuMap.IsActive = _sugorokuObject.IsActive = value;

    TileLayer Lay(IReadOnlyList<BlockTile> tiles, int order, bool isStanding = false, Vector2 offset = default)
    {
        var layer = Add(new TileLayer(Define.BlockSize, Define.BlockSize, Vector2.One) { SortOrder = order, IsStanding = isStanding });
        foreach (var tile in tiles)
        {
            var placing = Matrix3x2.CreateScale(tile.Scale, MathF.Abs(tile.Scale));
            placing.Translation = new Vector2(tile.OffsetX, tile.OffsetY) + offset;
            var laid = new Tile(_pictures[tile.Picture], placing, tile.Motion > 0 ? _motions[tile.Motion - 1] : null);
            layer[tile.X, tile.Y] = layer[tile.X, tile.Y] is { Picture: not null } below ? below with { Over = [.. below.Over ?? [], laid] } : laid;
        }
        return layer;
    }

    /// <summary>Puts a closed gate on each of these squares.</summary>
    public void AddCheckPoints(IEnumerable<GridPoint> places, Stage.Skeletons.SkeletonData? gate)
    {
        foreach (var pos in places)
        {
            var checkPoint = Add(new CheckPoint(pos, gate) { Position = new Vector2(pos.X, pos.Y) + CheckpointOffset });
            _checkPointList.Add(checkPoint);
        }
    }

    public CheckPoint? GetCheckPoint(GridPoint pos) => _checkPointList.Find(checkPoint => checkPoint.Pos == pos);

    /// <summary>Notes where keepers are seen who have stood up, in units of pictures around a place, y up.</summary>
    public void NoteKeepers(List<SKRect> boxes, Vector2 place)
    {
        foreach (var gate in _checkPointList)
            if (gate.IsUp && (gate.Position - place) * Unit is var feet)
                boxes.Add(new(feet.X - HalfKeeper, feet.Y, feet.X + HalfKeeper, feet.Y + CharacterManager.PersonHeight));
    }

    /// <summary>How high the figure on a square is, in units of pictures, also while it is off the board.</summary>
    public float HeightAt(GridPoint pos) =>
        (_sugorokuObject[pos.X, pos.Y] ?? _removedSugorokuObjectList.GetValueOrDefault(pos))?.Picture?.Size.Y ?? 0;

    /// <summary>Takes a figure off the board; it can be put back.</summary>
    public void RemoveTile_TargetSugorokuObject(GridPoint pos)
    {
        if (_sugorokuObject[pos.X, pos.Y] is { Picture: not null } tile)
            _removedSugorokuObjectList.TryAdd(pos, tile);
        _sugorokuObject[pos.X, pos.Y] = null;
    }

    public void SetTile_TargetSugorokuObject(GridPoint pos)
    {
        if (_removedSugorokuObjectList.Remove(pos, out var tile))
            _sugorokuObject[pos.X, pos.Y] = tile;
    }

    /// <summary>
    /// Lets an enemy fall who stands on the board as a figure. The bosses of the stages are pictures, and are taken off the board instead.
    /// </summary>
    public static void KillEnemy(BoardFigure enemy) => enemy.Act(CharacterManager.Fall).Forget();

    /// <summary>Lets a square shine, or look like all others.</summary>
    public void MarkSquare(GridPoint pos, bool isMarked) => _sugorokuLine[pos.X, pos.Y] = isMarked ? _reachable : _cell;
}
