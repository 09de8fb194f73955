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
    readonly DataManager _data;
    readonly Pool<SquareNumGuide> _pool;
    readonly Pool<WarpTrail> _trails;
    readonly List<(SquareNumGuide Guide, GridPoint Pos)> _shown = [];
    readonly List<WarpTrail> _shownTrails = [];
    int _guideNum = -1;

    public SquareNumGuides(SugorokuMap map, DataManager data)
    {
        (_map, _data) = (map, data);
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
            var (left, right) = ViewAround(guide);
            var kind = _data.Square.KindOf(ahead.Pos);
            guide.SetInfo(num, NameOf(kind), left, right,
                isOverRoad: _data.Square.KindOf(ahead.Pos with { Y = ahead.Pos.Y - 1 }) is not SquareKind.None);
            _map.MarkSquare(ahead.Pos, true);
            _shown.Add((guide, ahead.Pos));
            if (ahead.Warp is not { } warp)
                continue;
            var trail = _trails.Get();
            trail.Position = CharacterManager.PlaceOf(warp);
            trail.LeadTo((guide.Position - trail.Position) * _map.Unit);
            _shownTrails.Add(trail);
        }
    }

    /// <summary>How far the view reaches on both sides of a flag's square.</summary>
    (float Left, float Right) ViewAround(SquareNumGuide guide)
    {
        float half = _map.Width / 2 / Size, way = (guide.Position.X - _map.Camera.Position.X) * _map.Unit.X;
        return (half + way, half - way);
    }

    /// <summary>The flags stand while the team walks up to them, and the view goes along.</summary>
    public void KeepInView()
    {
        foreach (var (guide, _) in _shown)
        {
            var (left, right) = ViewAround(guide);
            guide.KeepInView(left, right);
        }
    }

    static string NameOf(SquareKind kind) => kind switch
    {
        // Where a warp ends nothing happens to whoever just walks by.
        SquareKind.WarpExit => ScreenWord.Board.WarpExit,
        // Nobody would guess what his name stands for, before it is too late.
        SquareKind.GodOfDeath => ScreenWord.Board.DeadlineAhead,
        _ => EventManager.GetSquareTitle(kind),
    };

    /// <summary>Whether a flag stands on this square, and it is not a plain one.</summary>
    public bool LeadToSign(GridPoint pos) => _shown.Exists(shown => shown.Pos == pos) && _data.Square.KindOf(pos) is not SquareKind.Normal;

    /// <summary>How large a unit of pictures is seen.</summary>
    float Size => (_map.ToCanvas(Vector2.UnitX) - _map.ToCanvas(default)).X / _map.Unit.X;

    /// <summary>Whether one of the flags, or its name, lies in a box of the canvas.</summary>
    public bool IsIn(SKRect box)
    {
        float size = Size;
        foreach (var (guide, _) in _shown)
            if (guide.IsIn(box, _map.ToCanvas(guide.Position), size))
                return true;
        return false;
    }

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
