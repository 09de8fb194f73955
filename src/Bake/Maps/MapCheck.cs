/*
 * Walks the routes of one stage and gathers a sentence for each broken rule, rather than stopping
 * at the first. Faults builds one instance per call, whose lookups by route number and by first
 * square are filled once and then only read, while the fault list grows. For a route long enough
 * to check, it looks at the way along it, then at its fork, then at its squares one by one. Bosses
 * and line-ups are compared with the whole stage at the end. An empty list means that no rule was
 * broken.
 */
using Q8206.World.Sugoroku;

namespace Bake.Maps;

/// <summary>Whether a stage can be walked: one line for each fault.</summary>
public sealed class MapCheck
{
    readonly string _map;
    readonly bool _isLesson;
    readonly IReadOnlyList<CreatedMapInfo> _routes;
    readonly IReadOnlyList<MasterEnemyAppearData> _lineUps;
    readonly ILookup<int, CreatedMapInfo> _byNumber;
    readonly ILookup<GridPoint, CreatedMapInfo> _starts;
    readonly SquareInfo[] _squares;
    readonly List<string> _faults = [];

    MapCheck(int world, int stage, IReadOnlyList<CreatedMapInfo> routes, IReadOnlyList<MasterEnemyAppearData> lineUps)
    {
        (_map, _isLesson, _routes, _lineUps) = ($"Map {world}-{stage}", stage == Define.TutorialStageId, routes, lineUps);
        // A lookup holds two routes with the same number side by side and gives an empty sequence
        // for a missing one, so the checks can report both cases without an exception.
        _byNumber = routes.ToLookup(route => route.RouteNum);
        // Empty routes are left out because they have no first square to read. Branches of one
        // fork share their first square, so they land under the same key.
        _starts = routes.Where(route => route.RouteList.Count > 0).ToLookup(route => route.RouteList[0].Pos);
        _squares = [.. routes.SelectMany(route => route.RouteList)];
    }

    /// <param name="lineUps">Whom the team can meet on this stage.</param>
    public static List<string> Faults(int world, int stage, IReadOnlyList<CreatedMapInfo> routes, IReadOnlyList<BossTileObjInfo> bosses,
        IReadOnlyList<MasterEnemyAppearData> lineUps)
    {
        var check = new MapCheck(world, stage, routes, lineUps);
        if (check._byNumber[0].FirstOrDefault()?.RouteList is not [{ Kind: SquareKind.Start }, ..])
            check.Fault("route 0 does not begin at a start");
        foreach (var route in routes)
        {
            if (check._byNumber[route.RouteNum].Count() > 1)
                check.Fault(route, "its number stands twice");
            if (route.RouteList.Count < 2)
            {
                check.Fault(route, "it has fewer than two squares");
                // CheckWay and CheckFork read the first or last square, which would throw on an
                // empty route.
                continue;
            }
            check.CheckWay(route);
            check.CheckFork(route);
            foreach (var (i, square) in route.RouteList.Index())
                check.CheckSquare(route, i, square);
        }
        check.CheckFights(bosses);
        return check._faults;
    }

    void Fault(string what) => _faults.Add($"{_map}: {what}.");

    void Fault(CreatedMapInfo route, string what) => _faults.Add($"{_map}, route {route.RouteNum}: {what}.");

    /// <summary>Something leads to the route, along all of it, and on to a boss.</summary>
    void CheckWay(CreatedMapInfo route)
    {
        var squares = route.RouteList;
        for (int i = 0; i + 1 < squares.Count; i++)
            if (Step(squares[i]) != squares[i + 1].Pos)
                Fault(route, $"square {i} leads {squares[i].NextDir}, where the next one is not");
        // Route 0 needs no way in. For any other, a fork must name its number or a warp must aim
        // at its first square.
        if (route.RouteNum != 0 && !_routes.Any(before => Leads(before, route)) && !_squares.Any(square => square.WarpTo == squares[0].Pos))
            Fault(route, "nothing leads to it");
        if (route.ForkList.Count == 0 && squares[^1].Kind is not (SquareKind.BattleBoss or SquareKind.Warp_TypeThrough) && !_isLesson)
            Fault(route, "it ends without a boss");
    }

    static bool Leads(CreatedMapInfo before, CreatedMapInfo route) => before.ForkList.Any(fork => fork.Num == route.RouteNum);

    void CheckFork(CreatedMapInfo route)
    {
        var (last, forks) = (route.RouteList[^1], route.ForkList);
        foreach (var fork in forks)
        {
            // A branch needs its first square, which repeats the junction, and a second one to go
            // to; a shorter route is reported like a missing one.
            if (_byNumber[fork.Num].FirstOrDefault() is not { RouteList: [var first, _, ..] })
            {
                Fault(route, $"it leads to route {fork.Num}, which does not exist");
                continue;
            }
            if (first.Pos != last.Pos)
                Fault(route, $"route {fork.Num} does not begin where it ends");
            if (first.NextDir != fork.Dir)
                Fault(route, $"route {fork.Num} leaves {first.NextDir}, not {fork.Dir}");
        }
        if (forks.Count < 2)
            return;
        if (last.NextDir != Direction4.Fork)
            Fault(route, "its fork carries no sign");
        if (forks.All(fork => _byNumber[fork.Num].FirstOrDefault()?.RouteList is [_, { Kind: SquareKind.CheckPoint }, ..]))
            Fault(route, "every way out of its fork has a checkpoint");
        if (forks.DistinctBy(fork => fork.Dir).Count() < forks.Count)
            Fault(route, "two branches leave in the same direction");
    }

    void CheckSquare(CreatedMapInfo route, int index, SquareInfo square)
    {
        // Index 0 is the junction itself, so the first square after a fork has index 1. A route
        // that merely continues another as its single branch does not count as coming after a
        // fork.
        if (square.Kind == SquareKind.CheckPoint && !(index == 1 && _routes.Any(before => before.ForkList.Count > 1 && Leads(before, route))))
            Fault(route, $"square {index} is a checkpoint, but not the first after a fork");
        if (square.Kind == SquareKind.BattleBoss && (index + 1 < route.RouteList.Count || route.ForkList.Count > 0))
            Fault(route, $"it goes on after the boss on square {index}");
        // A square with number 0 accepts any line-up of its group; one with number 3 needs a row
        // of that group with sub id 3. Squares that are no fight have no group and are passed
        // over.
        if (GroupOf(square.Kind) is { } group
            && !_lineUps.Any(row => row.EnemyGroup == group && (square.EventId == 0 || row.EnemyGroupSubId == square.EventId)))
            Fault(route, $"nobody waits for battle {square.EventId} of group {group} on square {index}");
        if (square is { Kind: SquareKind.BattleMiddle or SquareKind.BattleBoss, EventId: 0 }
            && _lineUps.Any(row => row.EnemyGroup == GroupOf(square.Kind) && row.EnemyGroupSubId > 0))
            Fault(route, $"the boss on square {index} has no number, so that each of the stage can be fought there");
        if (square.Kind == SquareKind.BattleMiddle && ComesAgain(route, index))
            Fault(route, $"whoever has beaten the middle boss on square {index} can come to him again");
        // A junction where two branches begin counts 2 and an unknown target 0; only exactly one
        // leaves no doubt where the warp goes on.
        if (IsWarp(square.Kind) && _starts[square.WarpTo].Count() != 1)
            Fault(route, $"square {index} warps to where {_starts[square.WarpTo].Count()} routes begin");
    }

    /// <summary>
    /// Follows warps and forks from the boss's square on and asks whether they lead back to the
    /// same route. Warps before him are skipped at first, but later routes count from their first
    /// square, where one enters them. With the boss on route 0, a warp behind him to route 1 and a
    /// fork from there to 0, the set becomes 1, then 0, and the answer is true. The set also ends
    /// the search when routes form a circle.
    /// </summary>
    bool ComesAgain(CreatedMapInfo route, int index)
    {
        HashSet<int> reached = [];
        var open = new Stack<CreatedMapInfo>(After(route, index));
        while (open.TryPop(out var next))
            if (reached.Add(next.RouteNum))
                foreach (var later in After(next, 0))
                    open.Push(later);
        return reached.Contains(route.RouteNum);
    }

    /// <summary>The routes to which one leads from a square on.</summary>
    IEnumerable<CreatedMapInfo> After(CreatedMapInfo route, int index) =>
        route.RouteList.Skip(index).Where(square => IsWarp(square.Kind)).SelectMany(square => _starts[square.WarpTo])
            .Concat(route.ForkList.SelectMany(fork => _byNumber[fork.Num]));

    /// <summary>Whoever waits for a fight, in the tables or for all to see, has a square for it.</summary>
    void CheckFights(IReadOnlyList<BossTileObjInfo> bosses)
    {
        foreach (var boss in bosses)
            if (!_squares.Any(square => square.Pos == boss.Pos && square.EventId == boss.EventId
                && square.Kind is SquareKind.BattleBoss or SquareKind.BattleMiddle))
                Fault($"a boss stands at ({boss.Pos.X}, {boss.Pos.Y}), where no fight is");
        // A junction stands in the route that ends there and again in each branch, so squares are
        // counted once per position. Unnumbered middle bosses share the number 0 and count
        // together.
        foreach (var (number, count) in _squares.DistinctBy(square => square.Pos).Where(square => square.Kind == SquareKind.BattleMiddle)
            .CountBy(square => square.EventId))
            if (count > 1)
                Fault($"{count} middle bosses have the number {number}, so beating one would remove another");
        foreach (var row in _lineUps.Where(row => row.EnemyGroupSubId > 0))
            if (!_squares.Any(square => (GroupOf(square.Kind), square.EventId) == (row.EnemyGroup, row.EnemyGroupSubId)))
                Fault($"no square is battle {row.EnemyGroupSubId} of group {row.EnemyGroup}, for which EnemyAppear {row.Id} waits");
    }

    /// <summary>Who waits on a square of this kind, if it is a fight.</summary>
    public static EnemyGroup? GroupOf(SquareKind kind) => SquareEvents.Of(kind).Fight;

    public static bool IsWarp(SquareKind kind) => kind is SquareKind.Warp_TypeStop or SquareKind.Warp_TypeThrough;

    /// <summary>
    /// Up raises Y. Fork and End give a point that matches no neighbour, so CheckWay reports either
    /// of them before the last square.
    /// </summary>
    static GridPoint Step(SquareInfo square) => square.NextDir switch
    {
        Direction4.Up => square.Pos with { Y = square.Pos.Y + 1 },
        Direction4.Down => square.Pos with { Y = square.Pos.Y - 1 },
        Direction4.Right => square.Pos with { X = square.Pos.X + 1 },
        Direction4.Left => square.Pos with { X = square.Pos.X - 1 },
        _ => new(-9, -9),
    };
}
