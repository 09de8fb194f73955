using Bake.Maps;
using Q8206.Definition;

namespace Bake.Tests.Maps;

public class StageMapTests
{
    static readonly (StagePlan Plan, List<CreatedMapInfo> Routes, List<BossTileObjInfo> Bosses)[] All =
        [.. from plan in StagePlan.ReadAll(Content.Folder) let made = StageMaps.Make(plan, Content.Tables) select (plan, made.Routes, made.Bosses)];

    [Fact]
    public void Every_stage_can_be_walked()
    {
        Assert.NotEmpty(All);
        Assert.Empty(All.SelectMany(map => MapCheck.Faults(map.Plan.World, map.Plan.Stage, map.Routes, map.Bosses)));
    }

    [Fact]
    public void Stages_are_long_enough_and_hold_what_players_look_for()
    {
        foreach (var (plan, routes, _) in All.Where(map => map.Plan.Stage > 0))
        {
            var kinds = routes.SelectMany(route => route.RouteList).DistinctBy(square => square.Pos).Select(square => square.Kind).ToArray();
            Assert.InRange(kinds.Length, 45, 60);
            Assert.Equal((2, 1, 1, 1), (routes.Count(route => route.ForkList.Count > 1), kinds.Count(kind => kind == SquareKind.Shop),
                kinds.Count(kind => kind == SquareKind.Inn), kinds.Count(kind => kind == SquareKind.CheckPoint)));
            Assert.Equal(plan.Stage > 1 ? 1 : 0, kinds.Count(kind => kind == SquareKind.BattleMiddle));
        }
    }

    // A small board: 0 forks into 1 (with a checkpoint) and 2; 2 ends in a warp to 3.
    const string Board = """
        stage 5-1 seed 1
        S . x
          c . B
          . W1
        1: v . B
        """;

    public static TheoryData<string, Func<List<CreatedMapInfo>, int>> Errors => new()
    {
        { "does not begin at a start", routes => Change(routes, 0, 0, square => square with { Kind = SquareKind.Normal }) },
        { "fewer than two squares", routes => Replace(routes, 3, route => route with { RouteList = [route.RouteList[0]] }) },
        { "does not begin where it ends", routes => Change(routes, 1, 0, square => square with { Pos = new(1, 1) }) },
        { "its fork carries no sign", routes => Change(routes, 0, 2, square => square with { NextDir = Direction4.Up }) },
        { "leave in the same direction", routes => Replace(routes, 0, route => route with { ForkList = [route.ForkList[0], route.ForkList[0]] }) },
        { "is a checkpoint, but not the first after a fork", routes => Change(routes, 3, 1, square => square with { Kind = SquareKind.CheckPoint }) },
        { "every way out of its fork has a checkpoint", routes => Change(routes, 2, 1, square => square with { Kind = SquareKind.CheckPoint }) },
        { "warps to where 0 routes begin", routes => Change(routes, 2, 2, square => square with { WarpTo = new(90, 90) }) },
        { "it ends without a boss", routes => Change(routes, 1, 3, square => square with { Kind = SquareKind.Heal }) },
        { "which does not exist", routes => Replace(routes, 0, route => route with { ForkList = [route.ForkList[0], route.ForkList[1] with { Num = 9 }] }) },
        { "where the next one is not", routes => Change(routes, 0, 0, square => square with { NextDir = Direction4.Left }) },
    };

    static int Replace(List<CreatedMapInfo> routes, int route, Func<CreatedMapInfo, CreatedMapInfo> change)
    {
        routes[route] = change(routes[route]);
        return route;
    }

    static int Change(List<CreatedMapInfo> routes, int route, int index, Func<SquareInfo, SquareInfo> change) =>
        Replace(routes, route, old => old with { RouteList = [.. old.RouteList.Select((square, i) => i == index ? change(square) : square)] });

    [Theory]
    [MemberData(nameof(Errors))]
    public void Each_planted_error_is_named(string expected, Func<List<CreatedMapInfo>, int> plant)
    {
        var plan = StagePlan.Read("test", Board.Split('\n')).Single();
        var routes = StageMaps.RoutesOf(plan);
        Assert.Empty(MapCheck.Faults(5, 1, routes, []));
        plant(routes);
        Assert.Contains(MapCheck.Faults(5, 1, routes, []), fault => fault.Contains(expected));
    }

    [Theory]
    [InlineData("stage 1-1", "begins like")]
    [InlineData("stage 1-1 seed 2\nS . k", "no square is written \"k\"")]
    public void What_cannot_be_read_is_named_with_its_line(string text, string expected)
    {
        var error = Assert.Throws<FormatException>(() => StagePlan.Read("world9.txt", text.Split('\n')));
        Assert.Contains("content/maps/world9.txt(", error.Message);
        Assert.Contains(expected, error.Message);
    }
}
