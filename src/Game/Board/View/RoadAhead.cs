using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// The part of the board that matters now: the team's square and those to which a die can lead from there, on every way. The exit of a warp
/// is one of them when it lies no farther off than one can walk.
/// </summary>
public sealed class RoadAhead(DataManager data)
{
    public const int HighestNumber = 6;

    /// <summary>How far off somebody who waits at the end of a way still matters at a fork.</summary>
    const int FarthestBoss = 12;

    /// <summary>How many squares a boss reaches beyond the signs around him, to both sides and up. Without his face nobody knows him.</summary>
    static readonly Vector2 BossReach = new(0.5f, 1.7f);

    /// <summary>How far to the left and down, and to the right and up, a square is well seen from the middle of a phone's view.</summary>
    static readonly Vector2 SightLow = new(2.2f, 1.8f), SightHigh = new(2.2f, 4.5f);

    (int Route, int Index)? _from;
    Vector2 _least, _most;
    Vector2[]? _road;

    /// <summary>The highest number that matters: a lesson is about one die only.</summary>
    public int Reach
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _from = null;
        }
    } = HighestNumber;

    /// <summary>The team stands at a fork and chooses a way. Then the bosses at the ends matter, too.</summary>
    public bool IsAtFork
    {
        get;
        set
        {
            field = value;
            _from = null;
        }
    }

    /// <summary>How many squares it reaches from the team to the left and down, and to the right and up.</summary>
    public (Vector2 Least, Vector2 Most) Extent
    {
        get
        {
            Survey();
            return (_least, _most);
        }
    }

    /// <summary>The nearest place to look at from which some of the road is still seen, so that nobody gets lost when he looks around.</summary>
    public Vector2 Hold(Vector2 place)
    {
        var nearest = place;
        float least = float.MaxValue;
        foreach (var square in _road ??= [.. data.Square.GetAllPos().Select(CharacterManager.PlaceOf)])
        {
            var held = Vector2.Clamp(place, square - SightHigh, square + SightLow);
            float way = Vector2.DistanceSquared(held, place);
            if (way < least)
                (nearest, least) = (held, way);
        }
        return nearest;
    }

    /// <summary>Looks again when the team has gone on.</summary>
    void Survey()
    {
        if (_from == (data.RouteListNum, data.RouteListIndex))
            return;
        _from = (data.RouteListNum, data.RouteListIndex);
        (_least, _most) = (default, default);
        var team = CharacterManager.PlaceOf(data.Square.GetSquarePos(data.RouteListNum, data.RouteListIndex));
        for (int number = 1; number <= Reach; number++)
            foreach (var (pos, _, _) in data.Square.GetSquareInfoAheadList(number, data.RouteListNum, data.RouteListIndex))
                Include(pos, HighestNumber);
        if (IsAtFork)
            foreach (var boss in data.AllBossObjInfoList.Where(boss => data.IsBossAt(boss.Pos)))
                Include(boss.Pos, FarthestBoss, BossReach);

        void Include(GridPoint pos, int farthest, Vector2 beyond = default)
        {
            var way = CharacterManager.PlaceOf(pos) - team;
            if (MathF.Abs(way.X) + MathF.Abs(way.Y) <= farthest)
                (_least, _most) = (Vector2.Min(_least, way with { X = way.X - beyond.X }), Vector2.Max(_most, way + beyond));
        }
    }
}
