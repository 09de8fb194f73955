/*
 * Checks the stage maps that StageMaps makes from the written plans. The first tests go over the
 * game's own stages: their roads, squares, bosses and landmarks. The later ones read a small
 * board, change one or two things in its routes and expect MapCheck to name the error, or feed
 * StagePlan.Read text that it must refuse. Tables and All are made once and shared, so a test that
 * changes routes makes its own from a plan.
 */
using Bake.Art;
using Bake.Maps;

using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Map;

namespace Bake.Tests.Maps;

public class StageMapTests
{
    /// <summary>
    /// Has to stand before All, which uses it: static fields are filled in the order in which they
    /// are written.
    /// </summary>
    static readonly StageTables Tables = StageTables.Read(Content.Folder);

    /// <summary>
    /// The land that Make also returns is not kept here, so tests that look at pictures call Make
    /// again.
    /// </summary>
    static readonly (StagePlan Plan, List<CreatedMapInfo> Routes, List<BossTileObjInfo> Bosses)[] All =
        [.. from plan in StagePlan.ReadAll(Content.Folder) let made = StageMaps.Make(plan, Tables) select (plan, made.Routes, made.Bosses)];

    /// <summary>
    /// The check gets the game's own line-ups for the plan's world and stage. The small board is
    /// called 5-1, so it is held against the real rows of 5-1 and has to suit them.
    /// </summary>
    static List<string> Faults(StagePlan plan, List<CreatedMapInfo> routes, List<BossTileObjInfo> bosses) => MapCheck.Faults(
        plan.World, plan.Stage, routes, bosses,
        [.. Content.Tables.Rows<MasterEnemyAppearData>().Where(row => (row.World, row.Stage) == (plan.World, plan.Stage))]);

    [Fact]
    public void Every_stage_can_be_walked()
    {
        // Without any map the next line would pass as well.
        Assert.NotEmpty(All);
        Assert.Empty(All.SelectMany(map => Faults(map.Plan, map.Routes, map.Bosses)));
    }

    [Fact]
    public void Stages_are_long_enough_and_hold_what_players_look_for()
    {
        foreach (var (plan, routes, _) in All.Where(map => map.Plan.Stage > 0))
        {
            // A branch begins with the last square of the road before it, so routes share squares.
            // Counting by position takes each of them once.
            var kinds = routes.SelectMany(route => route.RouteList).DistinctBy(square => square.Pos).Select(square => square.Kind).ToArray();
            Assert.InRange(kinds.Length, 45, 60);
            // A middle boss is asked for only from the second stage of a world on.
            foreach (var kind in (SquareKind[])[SquareKind.Shop, SquareKind.Inn, SquareKind.CheckPoint, .. plan.Stage > 1
                ? (ReadOnlySpan<SquareKind>)[SquareKind.BattleMiddle] : []])
                Assert.Contains(kind, kinds);
        }
    }

    /// <summary>Only the lesson has a road that ends, and there nobody can go any farther.</summary>
    [Fact]
    public void Every_die_shows_where_it_leads_from_every_square()
    {
        foreach (var (plan, routes, _) in All.Where(map => map.Plan.Stage > 0))
        {
            var square = new SquareManager(routes);
            foreach (var route in routes)
                for (int at = 0; at < route.RouteList.Count; at++)
                    for (int number = 1; number <= 6 && square.HasWay(route.RouteNum, at); number++)
                        Assert.NotEmpty(square.GetSquareInfoAheadList(number, route.RouteNum, at));
        }
    }

    /// <summary>The first lesson counts on it.</summary>
    [Fact]
    public void The_first_road_is_straight_with_fights_where_they_are_taught()
    {
        // Single also demands that the lesson has one route. Its twelve squares run from (x, y) to
        // (x + 11, y), so the hard battle at index 11 is the last.
        var road = Assert.Single(All.Single(map => map.Plan is { World: 1, Stage: 0 }).Routes).RouteList;
        Assert.Equal(Enumerable.Range(0, 12).Select(i => new GridPoint(road[0].Pos.X + i, road[0].Pos.Y)), road.Select(square => square.Pos));
        Assert.Equal((SquareKind.BattleNormal, SquareKind.Heal, SquareKind.BattleHard), (road[3].Kind, road[8].Kind, road[11].Kind));
    }

    /// <summary>Whoever has no room near a boss would otherwise be left out, or stand beyond the screen.</summary>
    [Fact]
    public void What_is_spoken_of_at_a_boss_is_seen_with_him()
    {
        foreach (var plan in All.Select(map => map.Plan).Where(plan => plan.Land.WithBoss.Length > 0))
        {
            var (_, bosses, land) = StageMaps.Make(plan, Tables);
            // Each name needs a picture at most 3 columns and 4 rows away: for a boss at (20, 10)
            // that is x from 17 to 23 and y from 6 to 14. Middle bosses are left out.
            foreach (var boss in bosses.Where(boss => boss.Category == EnemyCategory.Boss))
                Assert.All(plan.Land.WithBoss, name => Assert.Contains(land.ObjectTileA, tile => land.Pictures[tile.Picture].EndsWith($"/{name}")
                    && Math.Abs(tile.X - boss.Pos.X) <= 3 && Math.Abs(tile.Y - boss.Pos.Y) <= 4));
        }
    }

    /// <summary>For his sake the player has chosen the road, or another one.</summary>
    [Fact]
    public void Who_is_seen_at_an_end_is_fought_there_and_nowhere_else_in_the_stage()
    {
        var lineUps = Content.Tables.Rows<MasterEnemyAppearData>();
        foreach (var plan in All.Select(map => map.Plan))
        {
            var (_, bosses, land) = StageMaps.Make(plan, Tables);
            // Both calls of Single are checks too: one picture stands on the boss's square, and
            // one line-up has his number and group.
            var waiting = bosses.Select(boss => (
                Seen: land.Pictures[land.SugorokuObject.Single(tile => (tile.X, tile.Y) == (boss.Pos.X, boss.Pos.Y)).Picture],
                LineUp: lineUps.Single(row => (row.World, row.Stage, row.EnemyGroupSubId) == (plan.World, plan.Stage, boss.EventId)
                    && row.EnemyGroup == (boss.Category is EnemyCategory.Boss ? EnemyGroup.Boss : EnemyGroup.Middle)))).Distinct().ToList();
            // The picture has to be that of the first enemy in the line-up. Since equal pairs were
            // merged above, a picture seen twice below means two different line-ups behind the
            // same face.
            Assert.All(waiting, boss => Assert.Equal($"board/foe/{boss.LineUp.IdList[0]}", boss.Seen));
            Assert.Distinct(waiting.Select(boss => boss.Seen));
        }
    }

    /// <summary>Whoever asks which stage this is looks for it.</summary>
    [Fact]
    public void Every_landmark_stands_there_and_nothing_hides_it()
    {
        foreach (var plan in All.Select(map => map.Plan))
        {
            var land = StageMaps.Make(plan, Tables).Land;
            foreach (string name in plan.Land.Landmark)
            {
                // The name has to match whole here, while below every picture whose name merely
                // starts with it counts as part of the landmark and cannot hide it.
                var landmark = land.ObjectTileA.First(tile => NameOf(tile) == name);
                var box = Seen(landmark);
                Assert.All(land.ObjectTileA.Where(tile => !NameOf(tile).StartsWith(name)),
                    tile => Assert.False(Seen(tile).Top < box.Top && Seen(tile).IntersectsWith(box), $"{plan.World}-{plan.Stage}: {NameOf(tile)}"));
            }

            string NameOf(BlockTile tile) => land.Pictures[tile.Picture].Split('/')[^1];

            // The box of a picture in squares of the board. Top holds the smaller y, where the
            // picture stands, and the height is added to it. A picture with a smaller Top
            // therefore stands in front: one from 4.5 to 6.5 covers part of a landmark that begins
            // at 5.5, if their columns overlap too.
            SKRect Seen(BlockTile tile)
            {
                // Whatever follows a + or ~ is cut off before the prop is looked up, so
                // "house+lamp" is measured as "house".
                var size = Worlds.Prop(plan.World, NameOf(tile).Split('+', '~')[0]).Bounds;
                // A negative scale would swap the left and right edges, and the boxes could no
                // longer be compared.
                var (x, y, scale) = (tile.X + 0.5f + tile.OffsetX, tile.Y + 0.5f + tile.OffsetY, Math.Abs(tile.Scale));
                float half = size.Width * scale / Worlds.Column / 2;
                return new(x - half, y, x + half, y + size.Height * scale / Worlds.Row);
            }
        }
    }

    [Fact]
    public void Every_land_has_the_roads_as_they_are_written()
    {
        // The roads must not depend on the seed, so each plan is tried with twenty of them.
        foreach (int seed in Enumerable.Range(1, 20))
            foreach (var plan in All.Select(map => map.Plan with { Seed = seed }))
            {
                var routes = StageMaps.RoutesOf(plan);
                // A road that goes on from another one begins with its last square.
                var branches = routes.SelectMany(route => route.ForkList).Select(fork => fork.Num).ToHashSet();
                // Compares the order as well: a road's own squares first, then each branch with
                // all that follows from it. RoutesOf has to list its routes in the same order.
                Assert.Equal(plan.Roads.SelectMany(Kinds),
                    routes.SelectMany(route => route.RouteList.Skip(branches.Contains(route.RouteNum) ? 1 : 0)).Select(square => square.Kind));
            }

        static IEnumerable<SquareKind> Kinds(PlannedRoad road) => road.Squares.Select(square => square.Kind).Concat(road.Branches.SelectMany(Kinds));
    }

    // A small board: 0 forks into 1 (with a checkpoint) and 2; 2 ends in a warp to 3.
    const string Board = """
        stage 5-1 seed 1
        S . x
          c . B
          . W1
        1: v . B
        """;

    /// <summary>
    /// Part of the expected fault, and the change that causes it. Routes and squares are given by
    /// index: route 1 of the board is the shared x, then c, a plain square and B, so square 3 is
    /// its boss. Route 3 is the one that the warp leads to. The number returned means nothing to
    /// the test, but lets two changes be joined by + in one lambda.
    /// </summary>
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
        { "which does not exist",
            routes => Replace(routes, 0, route => route with { ForkList = [route.ForkList[0], route.ForkList[1] with { Num = 9 }] }) },
        { "it goes on after the boss", routes => Change(routes, 2, 1, square => square with { Kind = SquareKind.BattleBoss }) },
        { "nobody waits for battle 7 of group Normal", routes => Change(routes, 0, 2, square => square with { EventId = 7 }) },
        { "2 middle bosses have the number 0", routes => Change(routes, 0, 1, square => square with { Kind = SquareKind.BattleMiddle })
            + Change(routes, 0, 2, square => square with { Kind = SquareKind.BattleMiddle }) },
        { "can come to him again", routes => Change(routes, 3, 1, square => square with { Kind = SquareKind.BattleMiddle })
            + Change(routes, 3, 2, square => square with { Kind = SquareKind.Warp_TypeThrough, WarpTo = routes[3].RouteList[0].Pos }) },
        { "where the next one is not", routes => Change(routes, 0, 0, square => square with { NextDir = Direction4.Left }) },
    };

    /// <summary>
    /// Puts a changed copy into the list that was passed in, so the caller sees the change there.
    /// </summary>
    static int Replace(List<CreatedMapInfo> routes, int route, Func<CreatedMapInfo, CreatedMapInfo> change)
    {
        routes[route] = change(routes[route]);
        return route;
    }

    /// <summary>
    /// Only the square at index is changed. An index past the end would change nothing and raise no
    /// error.
    /// </summary>
    static int Change(List<CreatedMapInfo> routes, int route, int index, Func<SquareInfo, SquareInfo> change) =>
        Replace(routes, route, old => old with { RouteList = [.. old.RouteList.Select((square, i) => i == index ? change(square) : square)] });

    [Theory]
    [MemberData(nameof(Errors))]
    public void Each_planted_error_is_named(string expected, Func<List<CreatedMapInfo>, int> plant)
    {
        var plan = StagePlan.Read("test", Board.Split('\n'), Tables.Squares).Single();
        var routes = StageMaps.RoutesOf(plan);
        // The board has to be free of faults first, or the one found below might not come from the
        // planted change.
        Assert.Empty(Faults(plan, routes, []));
        plant(routes);
        Assert.Contains(Faults(plan, routes, []), fault => fault.Contains(expected));
    }

    [Fact]
    public void A_map_without_a_stage_is_named()
    {
        // World 5 has no stage 4, and Make must say so itself, before any check of the routes.
        var plan = StagePlan.Read("test", Board.Split('\n'), Tables.Squares).Single() with { Stage = 4 };
        Assert.Contains("5-4", Assert.Throws<FormatException>(() => StageMaps.Make(plan, Tables)).Message);
    }

    [Theory]
    [InlineData("stage 1-1", "begins like")]
    [InlineData("stage 1-1 seed 2\nS . ~", "no square is written \"~\"")]
    [InlineData("stage 1-1 seed 2\nland first-pencli | | | bush", "nothing in content/art/worlds is called \"1 first-pencli\"")]
    [InlineData("stage 1-1 seed 2\nground FFF0CC C7A672 shete", "ground is written")]
    public void What_cannot_be_read_is_named_with_its_line(string text, string expected)
    {
        // The message has to name both the file and what is wrong. The file name is only a label
        // here, since the lines are passed in directly.
        var error = Assert.Throws<FormatException>(() => StagePlan.Read("world9.txt", text.Split('\n'), Tables.Squares));
        Assert.Contains("world9.txt:", error.Message);
        Assert.Contains(expected, error.Message);
    }
}
