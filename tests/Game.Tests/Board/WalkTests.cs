/*
 * Plays turns on small roads and compares the squares, offered ways and events a Player has seen
 * with the place and phase of the trip. SetHand stores three dice, and Play runs the trip with a
 * Player who is given the positions of the dice to choose and the directions to take. When these
 * choices run out, the trip stays waiting, which is why many tests end in the phase Action or
 * Fork. Tests that need their own clock or outcome of a fight build the manager or trip
 * themselves.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

using static Direction4;

public class WalkTests : BoardTest
{
    /// <summary>
    /// No road of these tests reaches this point.
    /// </summary>
    static readonly GridPoint Nowhere = new(40, 40);

    /// <summary>
    /// Roads 1 and 2 share their index 0 with the fork, so a walk enters them at index 1. Road 7
    /// hangs on no fork and is reached only by a warp.
    /// </summary>
    static readonly CreatedMapInfo[] Fork =
        [Route(0, "S..", null, To(1, Right), To(2, Down)), Route(1, ".C...."), Route(2, "......"), Route(7, "....")];

    /// <summary>A gate that nobody can pass.</summary>
    static readonly Dictionary<SquareKind, SquareEvent> Closed = new()
    {
        [SquareKind.CheckPoint] = at =>
        {
            at.Event.IsSucceededEnterEvent = false;
            return Task.CompletedTask;
        },
    };

    [Fact]
    public void A_turn_walks_as_far_as_the_die_says_and_offers_the_ways_of_a_fork()
    {
        SetHand(DiceKind.Num1, DiceKind.Num5, DiceKind.Num2);
        // Position 1 in the hand is the 5: two steps to the fork, then three down road 2 to index
        // 3.
        var (data, player) = Play(Fork, new([1], Down));

        Assert.Equal(["1,0", "2,0", "ways Right Down", "1,2", "2,2", "3,2", "Normal"], player.Seen);
        Assert.Equal((2, 3, PhaseStatus.Action), (data.RouteListNum, data.RouteListIndex, data.Phase));
    }

    [Fact]
    public void A_checkpoint_that_refuses_leaves_the_other_ways_and_when_all_refuse_all_are_open_again()
    {
        SetHand(DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        CreatedMapInfo[] routes = [Route(0, "S.", null, To(1, Right), To(2, Down)), Route(1, ".C."), Route(2, ".C.")];
        var (data, player) = Play(routes, new([0], Right, Down), Closed);

        // The gate acts before the team steps on it, so 1,1 and 1,2 are never seen. A refused way
        // is left out of the next offer until none remains.
        Assert.Equal(["1,0", "ways Right Down", "CheckPoint", "ways Down", "CheckPoint", "ways Right Down"], player.Seen);
        Assert.Equal((0, 1, PhaseStatus.Fork), (data.RouteListNum, data.RouteListIndex, data.Phase));
    }

    [Fact]
    public void A_checkpoint_without_another_way_ends_the_turn()
    {
        SetHand(DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        var (data, player) = Play([Route(0, "S.C.")], new([0]), Closed);

        // After the refusal the team stays on 1,0, and the event of that square still takes place.
        Assert.Equal(["1,0", "CheckPoint", "Normal"], player.Seen);
        Assert.Equal(PhaseStatus.Action, data.Phase);
    }

    /// <summary>Squares that act in passing, and gates, act once. The last square of a road is reached with any number that is high enough.</summary>
    [Theory]
    [InlineData("S.t", new[] { "1,0", "2,0", "ChestNormal" })]
    [InlineData("S$.", new[] { "1,0", "Shop", "2,0", "Normal" })]
    [InlineData("S.C", new[] { "1,0", "CheckPoint", "2,0" })]
    [InlineData("S.?", new[] { "1,0", "2,0", "99" })]
    public void The_end_of_the_road_ends_turn_and_trip(string road, string[] seen)
    {
        SetHand(DiceKind.Num5, DiceKind.Num1, DiceKind.Num1);
        var (data, player) = Play([Route(0, road)], new([0]));

        Assert.Equal(seen, player.Seen);
        Assert.True(player.Trip.IsCompletedSuccessfully);
        Assert.Equal(PhaseStatus.End, data.Phase);
        // The record keeps the last square with the phase Action; End is found only in the running
        // data.
        Assert.Equal((2, PhaseStatus.Action), (DataStore.Dispatch.GetRouteListIndex(), DataStore.Dispatch.GetPhaseStatus()));
    }

    [Fact]
    public void A_warp_on_the_way_ends_the_walk_at_its_target()
    {
        SetHand(DiceKind.Num5, DiceKind.Num1, DiceKind.Num1);
        var (data, player) = Play([Route(0, "SW....", new(0, 7)), .. Fork[1..]], new([0]));

        // One step reaches the warp, and the other four of the 5 are lost.
        Assert.Equal(["1,0", "Warp_TypeThrough"], player.Seen);
        Assert.Equal((7, 0), (data.RouteListNum, data.RouteListIndex));
        // The target must be in the record too, so that a restart goes on from there.
        Assert.Equal((7, 0), (DataStore.Dispatch.GetRouteListNum(), DataStore.Dispatch.GetRouteListIndex()));
    }

    [Fact]
    public void A_warp_without_a_road_at_its_exit_has_no_effect()
    {
        SetHand(DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (data, _) = Play([Route(0, "Sw...", Nowhere)], new([0]));

        Assert.Equal((0, 1), (data.RouteListNum, data.RouteListIndex));
    }

    [Fact]
    public void A_fixed_die_is_looked_at_before_the_team_walks()
    {
        SetHand(DiceKind.Num1, DiceKind.Num5, DiceKind.Num1);
        var (clock, player) = (new StoppedClock(), new Player([1]));
        _ = new ProgressManager(new(Tables, RunState.Load(), [Route(0, "S.......")]), player, new SingleRandom(1), clock).Play();

        // Nothing is walked until the clock rings; then five squares and the event of the last one
        // follow within that call.
        Assert.Equal(TimeSpan.FromSeconds(0.4), clock.Asked);
        Assert.Empty(player.Seen);
        clock.Ring();
        Assert.Equal(5 + 1, player.Seen.Count);
    }

    /// <summary>
    /// A clock on which a wait ends only when the test calls Ring. It remembers the length and the
    /// callback of the latest timer.
    /// </summary>
    sealed class StoppedClock : TimeProvider
    {
        public TimeSpan Asked { get; private set; }
        public Action Ring { get; private set; } = () => { };

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
        {
            (Asked, Ring) = (dueTime, () => callback(state));
            // The caller needs a timer to hold and dispose of; this one never fires.
            return System.CreateTimer(static _ => { }, null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        }
    }

    [Fact]
    public void An_event_can_run_inside_another_and_another_can_take_its_place()
    {
        List<string> ran = [];
        // Notes the kind on entry, and the kind with its EventId on leaving, so the list shows
        // which event ran inside which.
        SquareEvent Event(Func<SquareVisit, Task>? then = null) => async at =>
        {
            ran.Add(at.Kind.ToString());
            await (then?.Invoke(at) ?? Task.CompletedTask);
            ran.Add($"{at.Kind} {at.EventId}");
        };
        var events = new Dictionary<SquareKind, SquareEvent>
        {
            [SquareKind.ChestNormal] = Event(async at =>
            {
                // Set before the inn is run, yet the shop has to wait until the chest's own event
                // has ended.
                at.NextSquareEvent = SquareKind.Shop;
                await at.Event.EventSquare(SquareKind.Inn, 7);
            }),
            [SquareKind.Inn] = Event(), [SquareKind.Shop] = Event(),
        };
        SetHand(DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Play([Route(0, "St...")], new([0]), events);

        Assert.Equal(["ChestNormal", "Inn", "Inn 7", "ChestNormal 0", "Shop", "Shop 0"], ran);
    }

    [Fact]
    public void A_fight_ends_walk_and_turn_and_the_trip_goes_on_from_its_record()
    {
        var state = NewTrip();
        state.Dice.AddRange([DiceKind.Num2, DiceKind.Num5, DiceKind.Num2]);
        var fights = 0;
        // The first turn takes the 5 and is stopped by the fight after two steps. The second takes
        // position 0 of the restored hand, a 2, and ends on the same square.
        var player = new Player([1, 0]);
        CreatedMapInfo[] road = [Route(0, "S.M.....")];
        // The counter is 0 at the first fight, so that one is lost, and the next one is won.
        var trip = new UnseenTrip(Tables, road, player, new SingleRandom(1), after => after.BattleData.IsWin = fights++ > 0).Play(state);

        // The first fight is lost: the team is back where its turn began, with the old hand.
        Assert.Equal(["1,0", "2,0", "BattleMiddle", "1,0", "2,0", "BattleMiddle"], player.Seen.Take(6));
        Assert.Equal((2, 2), (fights, state.RouteListIndex));
        // After the win the trip asks for a third die, which this player doesn't have.
        Assert.False(trip.IsCompleted);
    }
}
