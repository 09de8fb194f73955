/*
 * Plays a thousand whole trips on each board with random choices and checks that none sticks. The
 * hand-made board has a loop; the others are those of all stages in the tables. Walk wins every
 * fight, and reuses one trip but starts each walk from a new state. One generator with a fixed
 * seed serves player and trip, so a failure can be repeated.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

public class ThousandWalksTests : BoardTest
{
    /// <summary>A road with a loop, warps in both directions, and a gate.</summary>
    static readonly CreatedMapInfo[] Winding =
    [
        Route(0, "S..$", null, To(1, Direction4.Right), To(2, Direction4.Down)),
        Route(1, ".C..w....", new(0, 5), To(3, Direction4.Right)),
        Route(2, "..W....", new(0, 3)),
        Route(3, "..b..B"),
        Route(5, "...t.", null, To(1, Direction4.Up), To(3, Direction4.Right)),
    ];

    /// <summary>
    /// The loop leads from the w on road 1 to road 5, whose Up branch returns to road 1.
    /// </summary>
    [Fact]
    public void Every_walk_on_a_winding_road_ends_on_its_last_square() => Walk(Winding);

    public static TheoryData<string> Stages => [.. Tables.SugorokuWorldMaster.Values.Select(stage => $"{stage.WorldId}-{stage.StageId}")];

    [Theory]
    [MemberData(nameof(Stages))]
    public void Every_walk_of_a_stage_ends_on_the_last_square_of_a_road(string stage)
    {
        int[] number = [.. stage.Split('-').Select(int.Parse)];
        Walk(BakedBoards.Routes(number[0], number[1]));
    }

    static void Walk(IReadOnlyList<CreatedMapInfo> routes)
    {
        var random = new SingleRandom(1);
        var trip = new UnseenTrip(Tables, routes, new Unseen(new(random)), random, static state => state.BattleData.IsWin = true);
        for (var walk = 0; walk < 1000; walk++)
        {
            var state = NewTrip();
            var end = trip.Play(state);

            Assert.True(end.IsCompletedSuccessfully, $"Walk {walk} sticks at {state.RouteListNum}, {state.RouteListIndex}: {end.Exception}");
            Assert.True(end.Result.Square.IsLastIndex(end.Result.RouteListNum, end.Result.RouteListIndex));
            // A road that ends in a fork has a last square too, so the trip is over only where no
            // way leads on.
            Assert.Empty(end.Result.Square.GetNextForkInfo(end.Result.RouteListNum));
        }
    }
}
