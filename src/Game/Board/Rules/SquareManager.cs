namespace Q8206.World.Sugoroku;

using static SquareKind;

/// <summary>Answers every question about the routes of a stage.</summary>
public sealed class SquareManager(IReadOnlyList<CreatedMapInfo> routes)
{
    /// <summary>Nothing needs to look farther ahead. There has to be a limit, since roads can lead round in circles.</summary>
    public const int MaxStepsAhead = 12;

    static readonly GridPoint Nowhere = new(-1, -1);

    /// <summary>A square that lies some steps ahead, and its route.</summary>
    /// <param name="Warp">The square from which a warp leads there; null for where one walks.</param>
    public readonly record struct GuideInfo(GridPoint Pos, int RouteListNum, GridPoint? Warp = null);

    CreatedMapInfo? Route(int num) => routes.FirstOrDefault(route => route.RouteNum == num);

    public SquareInfo? GetSquareInfo(int num, int index) => Route(num)?.RouteList.ElementAtOrDefault(index);

    /// <summary>The place itself, or one close by if a new version of the map no longer has it.</summary>
    public (int Num, int Index) Nearest(int num, int index) => Route(num) is { RouteList.Count: var count and > 0 }
        ? (num, Math.Clamp(index, 0, count - 1))
        : (routes.FirstOrDefault()?.RouteNum ?? 0, 0);

    public bool IsLastIndex(int num, int index) => Route(num)?.RouteList.Count == index + 1;

    /// <summary>Whether anything follows this square.</summary>
    public bool HasWay(int num, int index) =>
        GetSquareInfo(num, index) is not null
        && (!IsLastIndex(num, index) || GetNextForkInfo(num).Any(fork => GetSquareInfo(fork.Num, 1) is not null));

    /// <summary>The routes that can follow this one.</summary>
    public IReadOnlyList<ForkInfo> GetNextForkInfo(int num) => Route(num)?.ForkList ?? [];

    public IEnumerable<GridPoint> GetAllCheckpointPos() =>
        routes.SelectMany(route => route.RouteList).Where(square => square.Kind is CheckPoint).Select(square => square.Pos);

    public IEnumerable<GridPoint> GetAllPos() => routes.SelectMany(route => route.RouteList).Select(square => square.Pos);

    public SquareKind KindOf(GridPoint pos) => routes.SelectMany(route => route.RouteList).FirstOrDefault(square => square.Pos == pos)?.Kind ?? None;

    /// <summary>(−1, −1) for a square that does not exist.</summary>
    public GridPoint GetSquarePos(int routeListNum, int routeListIndex) =>
        GetSquareInfo(routeListNum, routeListIndex)?.Pos ?? Nowhere;

    /// <summary>
    /// Where a warp on this square leads, and the route that starts there. A target at which no route starts is none:
    /// nobody could walk on from it.
    /// </summary>
    public (GridPoint Pos, int RouteNum)? GetWarp(int routeListNum, int routeListIndex) =>
        GetSquareInfo(routeListNum, routeListIndex) is { WarpTo: var to } && to != Nowhere
        && routes.FirstOrDefault(route => route.RouteList is [var first, ..] && first.Pos == to) is { } target
            ? (to, target.RouteNum)
            : null;

    /// <summary>
    /// The squares on which so many steps end, on every way. Bosses, and warps that take everybody who passes, end the steps early. Where they end on
    /// a warp, its exit follows in the list.
    /// </summary>
    public List<GuideInfo> GetSquareInfoAheadList(int num, int routeListNum, int routeListIndex)
    {
        var found = new List<GuideInfo>();
        if (num <= MaxStepsAhead)
            Look(num, routeListNum, routeListIndex);
        return found;

        void Look(int steps, int routeNum, int index)
        {
            if (Route(routeNum) is not { RouteList: var squares } route)
                return;
            var target = index + steps;
            for (int at = index + 1; at < Math.Min(target, squares.Count); at++)
                if (squares[at].Kind is BattleMiddle or BattleBoss or Warp_TypeThrough)
                    target = at;
            if (target < squares.Count)
            {
                found.Add(new(squares[target].Pos, routeNum));
                if (GetWarp(routeNum, target) is var (exit, behind))
                    found.Add(new(exit, behind, squares[target].Pos));
                return;
            }
            // The next route begins with the last square of this one.
            foreach (var fork in route.ForkList)
                if (Route(fork.Num) is { RouteList.Count: > 1 })
                    Look(target - squares.Count + 1, fork.Num, 0);
        }
    }

    /// <summary>The event decides whether the team may enter.</summary>
    public static bool CheckIsEnter(SquareKind kind) => SquareEvents.Of(kind).IsGate;

    /// <summary>The event runs also when the team only passes, and then never when it stops.</summary>
    public static bool CheckIsThrough(SquareKind kind) => SquareEvents.Of(kind).InPassing;

    /// <summary>Whoever ends his walk exactly there is rewarded.</summary>
    public static bool CheckIsExactlyStopBonus(SquareKind kind) => SquareEvents.Of(kind).PaysExactStop;

    /// <summary>
    /// Whether the event runs when the team stops there. At a gate it has run already: it let the team in, and would ask for the toll once more.
    /// </summary>
    public static bool CheckIsStop(SquareKind kind) => !CheckIsThrough(kind) && !CheckIsEnter(kind);
}
