using Bake.Art;

namespace Bake.Maps;

/// <summary>
/// Lays a stage's roads on the grid: they wander, never touch another road or themselves, and leave a fork in different
/// directions. The same plan and seed always give the same land.
/// </summary>
sealed class Surveyor(StagePlan plan)
{
    /// <summary>Steps that one try may take before it starts anew.</summary>
    const int Patience = 4000;

    /// <summary>A square and where it lies.</summary>
    public sealed record Placed(PlannedSquare Square, GridPoint At);

    /// <summary>A road with its own number. Its first place is the end of the road before, or, reached by warp, its first square.</summary>
    public sealed class Road(PlannedRoad plan, int number)
    {
        public PlannedRoad Plan => plan;
        public int Number => number;
        public List<Placed> Places { get; } = [];
        public List<Road> Branches { get; } = [];
    }

    static readonly (Direction4 Way, int X, int Y)[] Ways = [(Direction4.Right, 1, 0), (Direction4.Up, 0, 1), (Direction4.Down, 0, -1),
        (Direction4.Left, -1, 0)];

    readonly HashSet<GridPoint> _taken = [];
    Dicer _dicer;
    int _steps;

    public static Direction4 WayFrom(GridPoint from, GridPoint to) => Ways.First(way => (way.X, way.Y) == (to.X - from.X, to.Y - from.Y)).Way;

    /// <exception cref="FormatException">There is no room for such roads.</exception>
    public List<Road> Survey()
    {
        for (int attempt = 0; attempt < 500; attempt++)
        {
            _dicer = new(plan.Seed * 1000 + attempt);
            _taken.Clear();
            _steps = 0;
            List<Road> all = [];
            if (plan.Roads.All(road => LayFirst(road, all)) && IsClear([.. all.SelectMany(road => road.Places)]))
                return all;
        }
        throw new FormatException($"stage {plan.World}-{plan.Stage}: no land has room for these roads; make them shorter or try another seed");
    }

    /// <summary>Whoever waits on a square is taller than it and must not hide others. No boss is seen from the start or beside another one.</summary>
    bool IsClear(Placed[] places)
    {
        var bosses = places.Where(place => place.Square.Kind == SquareKind.BattleBoss).Select(place => place.At).ToArray();
        GridPoint[] apart = [places[0].At, .. bosses];
        return !places.Any(place => place.Square.Kind is SquareKind.CheckPoint or SquareKind.BattleMiddle
            && _taken.Contains(place.At with { Y = place.At.Y + 1 }))
            && !bosses.Any(boss => _taken.Any(other => Math.Abs(other.X - boss.X) < 2 && other.Y - boss.Y is 1 or 2))
            && apart.Index().All(one => apart[..one.Index].All(other => Math.Abs(other.X - one.Item.X) > 4 || Math.Abs(other.Y - one.Item.Y) > 6));
    }

    bool LayFirst(PlannedRoad planned, List<Road> all)
    {
        var road = Number(planned, all);
        // What a warp leads to lies apart from everything else.
        var from = all[0] == road ? new GridPoint(32, 44) : FarPlace();
        if (from.X < 0)
            return false;
        _taken.Add(from);
        road.Places.Add(new(planned.Squares[0], from));
        return Lay(road, 1, Direction4.Right, 3);
    }

    static Road Number(PlannedRoad planned, List<Road> all)
    {
        var road = new Road(planned, all.Count);
        all.Add(road);
        foreach (var branch in planned.Branches)
            road.Branches.Add(Number(branch, all));
        return road;
    }

    GridPoint FarPlace()
    {
        for (int i = 0; i < 200; i++)
        {
            var at = new GridPoint(28 + _dicer.Int(40), 28 + _dicer.Int(40));
            if (_taken.All(other => Math.Abs(other.X - at.X) + Math.Abs(other.Y - at.Y) > 4))
                return at;
        }
        return new(-1, -1);
    }

    /// <summary>Lays a road from one of its squares on, and then all that begins at its end.</summary>
    /// <param name="straight">How many squares may still follow before it turns.</param>
    bool Lay(Road road, int index, Direction4 way, int straight)
    {
        if (++_steps > Patience)
            return false;
        if (index == road.Plan.Squares.Count)
            return Fork(road, 0);
        var last = road.Places[^1].At;
        foreach (var (next, x, y) in Order(way, straight))
        {
            var at = new GridPoint(last.X + x, last.Y + y);
            if (!IsFree(at, last))
                continue;
            _taken.Add(at);
            road.Places.Add(new(road.Plan.Squares[index], at));
            if (Lay(road, index + 1, next, next == way ? straight - 1 : 1 + _dicer.Int(3)))
                return true;
            road.Places.RemoveAt(road.Places.Count - 1);
            _taken.Remove(at);
        }
        return false;
    }

    /// <summary>Where to go next: on, as long as the straight lasts, then in any other way; more often forwards than back.</summary>
    IEnumerable<(Direction4 Way, int X, int Y)> Order(Direction4 way, int straight)
    {
        if (plan.IsStraight)
            return [Ways[0]];
        float[] wishes = [.. Ways.Select((next, i) => (next.Way == way ? (straight > 0 ? 3 : 0.1f) : 1.2f - i * 0.25f) * (0.4f + _dicer.Next()))];
        return Enumerable.Range(0, Ways.Length).OrderByDescending(i => wishes[i]).Select(i => Ways[i]);
    }

    /// <summary>Gives every branch its first square before any goes on, so that none is walled in.</summary>
    bool Fork(Road road, int branch)
    {
        if (branch == road.Branches.Count)
        {
            if (road.Branches.All(next => Lay(next, 1, WayFrom(next.Places[0].At, next.Places[1].At), 2)))
                return true;
            _steps = Patience; // some of them lie there already: this try is over
            return false;
        }
        var next = road.Branches[branch];
        var end = road.Places[^1];
        foreach (var (_, x, y) in Order(Direction4.None, 0))
        {
            var at = new GridPoint(end.At.X + x, end.At.Y + y);
            if (!IsFree(at, end.At))
                continue;
            _taken.Add(at);
            next.Places.Clear();
            next.Places.Add(end);
            next.Places.Add(new(next.Plan.Squares[0], at));
            if (Fork(road, branch + 1))
                return true;
            next.Places.Clear();
            _taken.Remove(at);
        }
        return false;
    }

    /// <summary>Free itself, and no road on any side but the square it comes from.</summary>
    bool IsFree(GridPoint at, GridPoint from) => at.X > 12 && at.Y > 12 && at.X < Define.BlockSize - 12 && at.Y < Define.BlockSize - 12
        && !_taken.Contains(at)
        && Ways.All(way => new GridPoint(at.X + way.X, at.Y + way.Y) is var side && (side == from || !_taken.Contains(side)));
}
