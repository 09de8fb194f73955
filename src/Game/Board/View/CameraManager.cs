using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// The camera above the board: it follows the team, looks closely at an event and shakes when somebody is hurt. Three things add up to where it
/// looks, and none of them depends on the others: the place that it follows, a lean towards the road ahead, and the shaking.
/// </summary>
public sealed class CameraManager(SugorokuMap map, RoadAhead road, CharacterManager team) : Node
{
    /// <summary>The nearest view of the whole road, at which pictures have their natural size, and the farthest.</summary>
    public const float ScalingMin = 10, ScalingMax = 15;

    const float EventSquare_CheckPoint_Time = 0.5f;
    const float ShakeTime_Damage = 0.8f, ShakeStrength_Damage = 0.5f;
    const int ShakeCount_Damage = 15, ShakeValue_Damage = 50;

    /// <summary>The Deadline is heard before the board shakes.</summary>
    public const float BeforeGodOfDeathAttackDelay = 2.3f;

    /// <summary>How far to the left and down, and to the right and up, the signs ahead reach from the middle of their squares.</summary>
    static readonly Vector2 SignLow = new(0.5f, 0.4f), SignHigh = new(0.6f, 0.8f);

    /// <summary>So much stays free above the leader's feet, in units of pictures: there is some air over his head.</summary>
    const float Air = 168;

    const float LeanTime = 0.4f, FartherTime = 0.6f;

    readonly List<SKRect> _aroundTeam = [];
    Tween? _move, _zoom;

    /// <summary>How much the player wants to see, and which part of that a close look leaves.</summary>
    float _size = Director.I.TempData.Get(TempKey.BoardZoom, ScalingMin), _part = 1;
    bool _isClose;

    Vector2 _lean, _leanSpeed;
    float _farther = 1, _fartherSpeed;

    /// <summary>
    /// It does not lean towards the road now: nobody has placed it yet, the player looks around, or somebody beside the team is to be seen.
    /// </summary>
    bool _isFree = true;

    /// <summary>From then on how much it shows changes gently, also where the place does not.</summary>
    bool _isPlaced;

    /// <summary>How much is seen, as far as the road needs no more. It leaves the place in the middle where it is.</summary>
    public float OrthographicSize
    {
        get => _size * _part;
        set
        {
            _size = value;
            _farther = MathF.Min(_farther, ScalingMax / _size);
            Look();
        }
    }

    /// <summary>The player wants to see more or less, until the trip is over.</summary>
    public void Zoom(float change)
    {
        OrthographicSize = Math.Clamp(_size - change, ScalingMin, ScalingMax);
        Director.I.TempData.Add(TempKey.BoardZoom, _size);
    }

    /// <summary>What it looks at: the team, unless the player or an event wants to see something else.</summary>
    public Vector2 Place
    {
        get;
        set
        {
            field = value;
            Look();
        }
    }

    /// <summary>From the middle of the view to its edges, in squares.</summary>
    Vector2 Half => map.Size / 2 / Square;

    /// <summary>How much it shows.</summary>
    float Shown => OrthographicSize * _farther;

    /// <summary>How large a unit of the board's pictures is seen.</summary>
    public float UnitSize => ScalingMin / Shown;

    /// <summary>How large a square is seen.</summary>
    Vector2 Square => map.Unit * UnitSize;

    /// <summary>A taller window shows more of the board, not a larger one. Nothing is to be seen beyond the board.</summary>
    void Look()
    {
        map.Camera.HalfHeight = map.Height / 2 * Shown / ScalingMin;
        map.Camera.Position = OnBoard(Place + _lean);
    }

    Vector2 OnBoard(Vector2 place) => Vector2.Clamp(place, Half, Vector2.Max(new Vector2(Define.BlockSize) - Half, Half));

    /// <summary>A very narrow or flat window shows more than there is, and nothing else to look at.</summary>
    bool ShowsWholeBoard => Half.X > Define.BlockSize / 2 || Half.Y > Define.BlockSize / 2;

    protected override void OnUpdate()
    {
        float farther = Farther();
        _farther = farther + Spring.Draw(_farther - farther, ref _fartherSpeed, FartherTime, Time.Delta);
        var end = Lean();
        _lean = end + new Vector2(Spring.Draw(_lean.X - end.X, ref _leanSpeed.X, LeanTime, Time.Delta),
            Spring.Draw(_lean.Y - end.Y, ref _leanSpeed.Y, LeanTime, Time.Delta));
        Look();
    }

    /// <summary>Whatever can lie over the board.</summary>
    IOverBoard[] OverBoard => field ??= [.. Parent!.All<IOverBoard>()];

    /// <summary>Where nothing lies over the board, from its lower left to its upper right corner.</summary>
    public (Vector2 Low, Vector2 High) Clear
    {
        get
        {
            var (low, high) = Free(static thing => thing is { IsText: false, IsAway: false });
            return (map.Camera.Position + low, map.Camera.Position + high);
        }
    }

    /// <summary>Where the road can be seen.</summary>
    (Vector2 Low, Vector2 High) FreeForRoad => Free(static thing => !thing.IsText);

    /// <summary>What some things leave free, counted from the middle of the view.</summary>
    (Vector2 Low, Vector2 High) Free(Func<IOverBoard, bool> counts)
    {
        Vector2 low = default, high = default;
        foreach (var thing in OverBoard)
            if (counts(thing))
                (low, high) = (Vector2.Max(low, thing.Low), Vector2.Max(high, thing.High));
        return (low / Square - Half, Half - high / Square);
    }

    /// <summary>Where the team is.</summary>
    public Vector2 Standing => team.Position;

    /// <summary>Its people, and at a fork the arrows around them, in units of pictures, y up.</summary>
    public List<SKRect> AroundTeam
    {
        get
        {
            _aroundTeam.Clear();
            foreach (var thing in OverBoard)
                thing.Note(_aroundTeam);
            return _aroundTeam;
        }
    }

    /// <summary>How much of the board the team needs, to the left and down, and to the right and up.</summary>
    (Vector2 Low, Vector2 High) Room
    {
        get
        {
            var room = new SKRect(0, 0, 0, Air);
            foreach (var box in AroundTeam)
                room.Union(box);
            return (new Vector2(-room.Left, -room.Top) / map.Unit, new Vector2(room.Right, room.Bottom) / map.Unit);
        }
    }

    /// <summary>The least by which it has to look farther so that both the team and the end of the road are seen whole, if that can be.</summary>
    float Farther()
    {
        if (_isClose)
            return 1;
        if (_isFree)
            return _farther;
        var ((least, most), (low, high)) = (road.Extent, Room);
        var (ahead, back) = (Vector2.Max(high, most + SignHigh), Vector2.Max(low, SignLow - least));
        // Of the ways up and down only the longer one counts: room for both would need a view from very far away, which changes with every step. At a
        // fork nobody walks, and the player compares them.
        float tall = road.IsAtFork ? ahead.Y + back.Y : MathF.Max(ahead.Y + low.Y, high.Y + back.Y);
        var needed = new Vector2(ahead.X + back.X, tall) * map.Unit * ScalingMin / _size;
        (low, high) = FreeForRoad;
        var clear = (high - low) * Square;
        return Math.Clamp(MathF.Max(needed.X / clear.X, needed.Y / clear.Y), 1, ScalingMax / _size);
    }

    /// <summary>
    /// The least by which the view has to leave the team so that the road ahead is seen. Where there is no room for all of that, the team is seen
    /// and as much of the road as possible.
    /// </summary>
    Vector2 Lean()
    {
        if (_isFree || _isClose)
            return default;
        var ((least, most), (low, high)) = (road.Extent, FreeForRoad);
        Vector2 from = most + SignHigh - high, to = least - SignLow - low;
        (low, high) = Free(static _ => true);
        return Vector2.Clamp(Vector2.Clamp(default, Vector2.Min(from, to), Vector2.Max(from, to)), Room.High - high, -Room.Low - low);
    }

    /// <summary>The player looks around, from where the view is and no farther than the road.</summary>
    public void LookAround(Vector2 way)
    {
        if (ShowsWholeBoard)
            Fault.Note("範囲設定値が正しくありません。");
        else
            LookAside(OnBoard(road.Hold(map.Camera.Position + way)));
    }

    /// <summary>Looks at a place, whatever there is on the road ahead.</summary>
    public void LookAside(Vector2 place)
    {
        _move?.Kill();
        (_isFree, _lean, _leanSpeed) = (true, default, default);
        Place = place;
    }

    /// <summary>Turns to the road again, without haste.</summary>
    /// <param name="reach">How far it matters. The less that is, the more is seen around the team.</param>
    public void LookAhead(int reach = RoadAhead.HighestNumber)
    {
        road.Reach = reach;
        _isFree = false;
    }

    /// <summary>While the player chooses a way, he also sees who waits at the ends.</summary>
    public bool IsAtFork { set => road.IsAtFork = value; }

    /// <summary>
    /// Turns to the team and whoever is beside it, without haste: where the road leads far to one side, they stand at the other edge.
    /// </summary>
    public void LookAtTeam() => _isFree = true;

    /// <summary>Goes there evenly. It also goes on when another move takes its place.</summary>
    public Tween MoveCamera(Vector2 to, float duration)
    {
        _move?.Kill();
        var from = Place;
        return _move = Tween.Value(this, 0, 1, duration, part => Place = Vector2.Lerp(from, to, part)).Ease(Ease.Linear);
    }

    public void MoveCamera(Vector2 to)
    {
        _move?.Kill();
        if (_isFree)
        {
            _isFree = false;
            if (!_isPlaced)
                _farther = Farther();
            _isPlaced = true;
            _lean = Lean();
        }
        Place = to;
    }

    /// <summary>Looks closely at a place, or back to how it was.</summary>
    public void ZoomCamera(bool isZoom, Vector2 to)
    {
        _isClose = isZoom;
        _zoom?.Kill();
        _zoom = Tween.Value(this, _part, isZoom ? 0.5f : 1, EventSquare_CheckPoint_Time, part => _part = part);
        MoveCamera(to, EventSquare_CheckPoint_Time);
    }

    /// <summary>Back to the team.</summary>
    public void RefreshCamera() => ZoomCamera(false, team.Position);

    public async Task ShakeCamera_Damage(SquareKind kind, float delay)
    {
        bool isFatal = kind == SquareKind.GodOfDeath;
        Director.I.Sound.PlaySe(isFatal ? SeDefine.GodOfDeathAttacks : SeDefine.Damaged, isFatal ? BeforeGodOfDeathAttackDelay : delay);
        await this.PauseScaled(delay);
        await Tween.Shake(map.Camera, new(ShakeStrength_Damage), ShakeTime_Damage, ShakeCount_Damage, ShakeValue_Damage).End;
    }
}
