using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// Shows where a number leads: a flag on each square that it reaches, on every way, and what the square is. From a warp a trail leads on to its
/// exit, which may lie far away.
/// </summary>
public sealed class SquareNumGuides
{
    readonly SugorokuMap _map;
    readonly CameraManager _camera;
    readonly DataManager _data;
    readonly Pool<SquareNumGuide> _pool;
    readonly Pool<WarpTrail> _trails;
    readonly List<(SquareNumGuide Guide, GridPoint Pos)> _shown = [];
    readonly List<WarpTrail> _shownTrails = [];
    readonly List<SKRect> _others = [];
    int _guideNum = -1;

    public SquareNumGuides(SugorokuMap map, CameraManager camera, DataManager data)
    {
        (_map, _camera, _data) = (map, camera, data);
        _pool = new(() => map.Add(new SquareNumGuide()), guide => guide.IsActive = true, guide => guide.IsActive = false);
        _trails = new(() => map.Add(new WarpTrail()), trail => trail.IsActive = true, trail => trail.IsActive = false);
    }

    public void OpenSquareNumGuide_Specified(int num)
    {
        if (num != _guideNum)
            Show(num, _data.Square.GetSquareInfoAheadList(num, _data.RouteListNum, _data.RouteListIndex));
    }

    /// <summary>A close look at something has no room for them.</summary>
    public bool IsHidden
    {
        get;
        set
        {
            field = value;
            foreach (var (guide, pos) in _shown)
            {
                guide.IsActive = !value;
                _map.MarkSquare(pos, !value);
            }
            foreach (var trail in _shownTrails)
                trail.IsActive = !value;
        }
    }

    /// <summary>Brings back those that the team can still reach when a gate has stayed shut.</summary>
    /// <param name="ways">Where it can go on.</param>
    /// <param name="squares">How far.</param>
    public void LeadOn(IEnumerable<ForkInfo> ways, int squares)
    {
        if (IsHidden)
            Show(_guideNum, ways.SelectMany(way => _data.Square.GetSquareInfoAheadList(squares, way.Num, 0)));
    }

    void Show(int num, IEnumerable<SquareManager.GuideInfo> squares)
    {
        CloseSquareNumGuide_All();
        _guideNum = num;
        foreach (var ahead in squares)
        {
            var guide = _pool.Get();
            guide.Position = CharacterManager.PlaceOf(ahead.Pos);
            guide.SetInfo(num, NameOf(_data.Square.KindOf(ahead.Pos)));
            _map.MarkSquare(ahead.Pos, true);
            _shown.Add((guide, ahead.Pos));
            if (ahead.Warp is not { } warp)
                continue;
            var trail = _trails.Get();
            trail.Position = CharacterManager.PlaceOf(warp);
            trail.LeadTo((guide.Position - trail.Position) * _map.Unit);
            _shownTrails.Add(trail);
        }
        Settle();
    }

    /// <summary>The team has walked, or the view has moved: what is no longer well seen takes another place.</summary>
    public void Settle()
    {
        if (_shown.Count == 0)
            return;
        var clear = _camera.Clear;
        foreach (var (guide, _) in _shown)
            guide.Settle(Around(guide.Position, clear), Others(guide.Position, withNames: true));
    }

    /// <summary>A part of the board in units of pictures around a place, y up.</summary>
    SKRect Around(Vector2 place, (Vector2 Low, Vector2 High) part)
    {
        Vector2 low = (part.Low - place) * _map.Unit, high = (part.High - place) * _map.Unit;
        return new(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>What has to be seen around a place, but for what belongs to its own square.</summary>
    List<SKRect> Others(Vector2 place, bool withNames)
    {
        _others.Clear();
        foreach (var box in _camera.AroundTeam)
            _others.Add(SquareNumGuide.Moved(box, (_camera.Standing - place) * _map.Unit));
        _map.NoteKeepers(_others, place);
        foreach (var (guide, _) in _shown)
            if (guide.Position != place) // two ways can lead to one square
                guide.Note(_others, (guide.Position - place) * _map.Unit, withNames);
        return _others;
    }

    static string NameOf(SquareKind kind) => kind switch
    {
        // The title of this square is that of the warp, but nothing happens here.
        SquareKind.WarpExit => ScreenWord.Board.WarpExit,
        // The title is a name that does not tell what will happen.
        SquareKind.GodOfDeath => ScreenWord.Board.DeadlineAhead,
        _ => EventManager.GetSquareTitle(kind),
    };

    /// <summary>Whether a flag stands on this square.</summary>
    public bool LeadTo(GridPoint pos) => _shown.Exists(shown => shown.Pos == pos);

    /// <summary>How much an arrow in a box around the team would hide of people, flags and their squares. Names move out of its way.</summary>
    public float HiddenBy(SKRect box) => SquareNumGuide.Common(box, Others(_camera.Standing, withNames: false));

    public void CloseSquareNumGuide_All()
    {
        foreach (var (guide, pos) in _shown)
        {
            _map.MarkSquare(pos, false);
            _pool.Release(guide);
        }
        _shown.Clear();
        foreach (var trail in _shownTrails)
            _trails.Release(trail);
        _shownTrails.Clear();
        _guideNum = -1;
        IsHidden = false;
    }
}
