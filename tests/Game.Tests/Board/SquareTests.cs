/*
 * Checks which squares a SquareManager finds a given number of steps ahead. Each expected entry
 * pairs a position, with the road's number as its y, with that road's number. The cases cover
 * forks, bosses, warps and loops, each on tiny roads written as strings.
 */
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

public class SquareTests : BoardTest
{
    [Fact]
    public void Squares_ahead_lie_on_every_branch_that_goes_so_far()
    {
        var square = new SquareManager(
        [
            Route(0, "S..", null, To(1, Direction4.Right), To(2, Direction4.Down), To(3, Direction4.Up)),
            Route(1, "...."), Route(2, "..."), Route(3, ".."),
        ]);

        // Index 0 of a following road is the fork itself: 2,0 is step one, index 1 step two, index
        // 2 step three. Road 3 ends after two steps and drops out.
        Assert.Equal([new(new(2, 1), 1), new(new(2, 2), 2)], square.GetSquareInfoAheadList(3, 0, 1));
        Assert.Equal([new(new(2, 0), 0)], square.GetSquareInfoAheadList(1, 0, 1));
        Assert.Empty(square.GetSquareInfoAheadList(6, 0, 0));
    }

    [Theory]
    [InlineData("S.M..", 1, 1)]
    [InlineData("S.M..", 4, 2)]
    [InlineData("S..B", 6, 3)]
    public void Steps_end_where_a_boss_stands(string road, int num, int at) =>
        Assert.Equal([new(new(at, 0), 0)], new SquareManager([Route(0, road)]).GetSquareInfoAheadList(num, 0, 0));

    /// <summary>One kind of warp takes everybody who passes; the other one only those who stop on it.</summary>
    [Theory]
    [InlineData("S.W..", 1, "1,0")]
    [InlineData("S.W..", 2, "2,0 0,1")]
    [InlineData("S.W", 6, "2,0 0,1")]
    [InlineData("S.w..", 2, "2,0 0,1")]
    [InlineData("S.w..", 3, "3,0")]
    public void Steps_lead_through_a_warp_to_its_exit(string road, int num, string places) =>
        Assert.Equal(places, string.Join(' ', new SquareManager([Route(0, road, new(0, 1)), Route(1, "..")]).GetSquareInfoAheadList(num, 0, 0)
            .Select(ahead => $"{ahead.Pos.X},{ahead.Pos.Y}")));

    [Fact]
    public void Looking_ahead_ends_on_roads_that_go_round()
    {
        var square = new SquareManager(
        [
            Route(0, "S.", null, To(1, Direction4.Right), To(0, Direction4.Up)),
            Route(1, ".", null, To(1, Direction4.Right), To(0, Direction4.Up)),
        ]);

        // Road 0 leads back into itself, yet six steps give one square, and a million must return
        // empty instead of circling on.
        Assert.Single(square.GetSquareInfoAheadList(6, 0, 0));
        Assert.Empty(square.GetSquareInfoAheadList(1_000_000, 0, 0));
    }
}
