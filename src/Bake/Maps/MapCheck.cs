using Q8206.World.Sugoroku;

namespace Bake.Maps;

/// <summary>Whether a stage can be walked: one line for each fault.</summary>
public static class MapCheck
{
    /// <param name="lineUps">Whom the team can meet on this stage.</param>
    public static List<string> Faults(
        int world, int stage, IReadOnlyList<CreatedMapInfo> routes, IReadOnlyList<BossTileObjInfo> bosses,
        IReadOnlyList<MasterEnemyAppearData> lineUps)
    {
        List<string> faults = [];
        void Fault(CreatedMapInfo route, string what) => faults.Add($"Map {world}-{stage}, route {route.RouteNum}: {what}.");
        bool isLesson = stage == 0;
        if (routes.FirstOrDefault(route => route.RouteNum == 0)?.RouteList is not [{ Kind: SquareKind.Start }, ..])
            faults.Add($"Map {world}-{stage}: route 0 does not begin at a start.");
        var byNumber = routes.ToLookup(route => route.RouteNum);
        var starts = routes.Where(route => route.RouteList.Count > 0).ToLookup(route => route.RouteList[0].Pos);
        var followers = routes.SelectMany(route => route.ForkList).Select(fork => fork.Num).ToHashSet();

        foreach (var route in routes)
        {
            var squares = route.RouteList;
            if (byNumber[route.RouteNum].Count() > 1)
                Fault(route, "its number stands twice");
            if (squares.Count < 2)
            {
                Fault(route, "it has fewer than two squares");
                continue;
            }
            var last = squares[^1];
            for (int i = 0; i + 1 < squares.Count; i++)
                if (Step(squares[i]) != squares[i + 1].Pos)
                    Fault(route, $"square {i} leads {squares[i].NextDir}, where the next one is not");

            foreach (var fork in route.ForkList)
            {
                if (byNumber[fork.Num].FirstOrDefault() is not { RouteList.Count: > 1 } next)
                {
                    Fault(route, $"it leads to route {fork.Num}, which does not exist");
                    continue;
                }
                if (next.RouteList[0].Pos != last.Pos)
                    Fault(route, $"route {fork.Num} does not begin where it ends");
                if (next.RouteList[0].NextDir != fork.Dir)
                    Fault(route, $"route {fork.Num} leaves {next.RouteList[0].NextDir}, not {fork.Dir}");
            }
            if (route.ForkList.Count > 1 && last.NextDir != Direction4.Fork)
                Fault(route, "its fork carries no sign");
            if (route.ForkList.Count > 1
                && route.ForkList.All(fork => byNumber[fork.Num].FirstOrDefault()?.RouteList is [_, { Kind: SquareKind.CheckPoint }, ..]))
                Fault(route, "every way out of its fork has a checkpoint");
            if (route.ForkList.DistinctBy(fork => fork.Dir).Count() < route.ForkList.Count)
                Fault(route, "two branches leave in the same direction");

            foreach (var (i, square) in squares.Index())
            {
                if (square.Kind == SquareKind.CheckPoint
                    && !(i == 1 && routes.Any(before => before.ForkList.Count > 1 && before.ForkList.Any(fork => fork.Num == route.RouteNum))))
                    Fault(route, $"square {i} is a checkpoint, but not the first after a fork");
                if (square.Kind == SquareKind.BattleBoss && (i + 1 < squares.Count || route.ForkList.Count > 0))
                    Fault(route, $"it goes on after the boss on square {i}");
                if (GroupOf(square.Kind) is { } group
                    && !lineUps.Any(row => row.EnemyGroup == group && (square.EventId == 0 || row.EnemyGroupSubId == square.EventId)))
                    Fault(route, $"nobody waits for battle {square.EventId} of group {group} on square {i}");
                if (square.Kind == SquareKind.BattleMiddle && ComesAgain(route, i))
                    Fault(route, $"whoever has beaten the middle boss on square {i} can come to him again");
                if (IsWarp(square.Kind) && starts[square.WarpTo].Count() != 1)
                    Fault(route, $"square {i} warps to where {starts[square.WarpTo].Count()} routes begin");
            }
            bool isWarpedTo = routes.SelectMany(other => other.RouteList).Any(square => square.WarpTo == squares[0].Pos);
            if (route.RouteNum != 0 && !followers.Contains(route.RouteNum) && !isWarpedTo)
                Fault(route, "nothing leads to it");
            if (route.ForkList.Count == 0 && last.Kind is not (SquareKind.BattleBoss or SquareKind.Warp_TypeThrough) && !isLesson)
                Fault(route, "it ends without a boss");
        }
        foreach (var boss in bosses)
            if (!routes.SelectMany(route => route.RouteList)
                .Any(square => square.Pos == boss.Pos && square.EventId == boss.EventId
                && square.Kind is SquareKind.BattleBoss or SquareKind.BattleMiddle))
                faults.Add($"Map {world}-{stage}: a boss stands at ({boss.Pos.X}, {boss.Pos.Y}), where no fight is.");
        foreach (var number in routes.SelectMany(route => route.RouteList).DistinctBy(square => square.Pos)
            .Where(square => square.Kind == SquareKind.BattleMiddle).CountBy(square => square.EventId))
            if (number.Value > 1)
                faults.Add($"Map {world}-{stage}: {number.Value} middle bosses have the number {number.Key}, so beating one would remove another.");
        foreach (var row in lineUps.Where(row => row.EnemyGroupSubId > 0))
            if (!routes.SelectMany(route => route.RouteList)
                .Any(square => (GroupOf(square.Kind), square.EventId) == (row.EnemyGroup, row.EnemyGroupSubId)))
                faults.Add($"Map {world}-{stage}: no square is battle {row.EnemyGroupSubId} of group {row.EnemyGroup}, for which EnemyAppear {row.Id} waits.");
        return faults;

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

        IEnumerable<CreatedMapInfo> After(CreatedMapInfo route, int index) =>
            route.RouteList.Skip(index).Where(square => IsWarp(square.Kind)).SelectMany(square => starts[square.WarpTo])
                .Concat(route.ForkList.SelectMany(fork => byNumber[fork.Num]));
    }

    /// <summary>Who waits on a square of this kind, if it is a fight.</summary>
    public static EnemyGroup? GroupOf(SquareKind kind) => SquareEvents.Of(kind).Fight;

    public static bool IsWarp(SquareKind kind) => kind is SquareKind.Warp_TypeStop or SquareKind.Warp_TypeThrough;

    static GridPoint Step(SquareInfo square) => square.NextDir switch
    {
        Direction4.Up => square.Pos with { Y = square.Pos.Y + 1 },
        Direction4.Down => square.Pos with { Y = square.Pos.Y - 1 },
        Direction4.Right => square.Pos with { X = square.Pos.X + 1 },
        Direction4.Left => square.Pos with { X = square.Pos.X - 1 },
        _ => new(-9, -9),
    };
}
