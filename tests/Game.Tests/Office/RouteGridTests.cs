/*
 * Checks the search for ways over floors drawn as text, where a dot can be walked on and # is
 * blocked. Way runs the search between two places and writes the route as cells, so a test can
 * compare it with a plain string; no way gives an empty one.
 */
using Q8206.OfficeTop;

namespace Game.Tests.Office;

public class RouteGridTests
{
    static Vector2 Middle(int x, int y) => OfficeMap.PlaceOf(x + 0.5f, y + 0.5f);

    static string Way(RouteGrid grid, Vector2 from, Vector2 to)
    {
        List<Vector2> route = [];
        // The answer of GetRoute and the list it fills must agree: false goes with an empty route.
        Assert.Equal(grid.GetRoute(from, to, route), route.Count > 0);
        return string.Join(' ', route.Select(place => grid.TileList.Single(tile => tile.WorldPosition == place).TilePosition)
            .Select(cell => $"{cell.X},{cell.Y}"));
    }

    /// <summary>
    /// The bar separates the rows of a floor, and a cell is written as x,y.
    /// </summary>
    [Theory]
    [InlineData("..|..", 0, 0, 1, 1, "0,0 0,1 1,1")]
    [InlineData(".....", 0, 0, 4, 0, "0,0 1,0 2,0 3,0 4,0")]
    [InlineData("...|.#.|.#.", 0, 2, 2, 2, "0,2 0,1 0,0 1,0 2,0 2,1 2,2")]
    [InlineData(".#.", 0, 0, 2, 0, "")]
    [InlineData("..", 1, 0, 1, 0, "1,0")]
    public void People_take_the_shortest_way(string floor, int fromX, int fromY, int toX, int toY, string way) =>
        Assert.Equal(way, Way(new([new(0, 0, floor.Split('|'))]), Middle(fromX, fromY), Middle(toX, toY)));

    [Fact]
    public void Rooms_are_joined_by_their_strips_and_ends_count_from_the_nearest_cell()
    {
        RouteLayer first = new(0, 0, ["..", ".."]), strip = new(2, 1, ["."]), second = new(3, 0, ["..", ".."]);
        var (from, to) = (Middle(0, 0) + new Vector2(0, 3), Middle(4, 0) + new Vector2(0.1f));
        Assert.Equal("", Way(new([first, second]), from, to));
        Assert.Equal("0,0 0,1 1,1 2,1 3,1 3,0 4,0", Way(new([first, second, strip]), from, to));
        var (left, right, top, bottom) = (Middle(0, 1), Middle(1, 0), Middle(0, 0), Middle(1, 1));
        // In the picture cell (0, 1) lies furthest left and (1, 1) lowest. The range therefore
        // takes X and Y from different cells.
        Assert.Equal((new Vector2(left.X, bottom.Y), new Vector2(right.X, top.Y)), RouteGrid.RangeOf([first]));
    }

    /// <summary>On the floor the cell (0, 2) would be nearer. But what counts is the distance in the picture.</summary>
    [Fact]
    public void An_end_counts_from_the_cell_that_is_nearest_in_the_picture()
    {
        var place = OfficeMap.PlaceOf(.65f, 1);
        Assert.Equal("1,2", Way(new([new(0, 0, ["##", "##", ".."])]), place, place));
    }

    [Fact]
    public void A_later_layer_blocks_what_lies_below_it() =>
        Assert.Equal("", Way(new([new(0, 0, ["..."]), new(1, 0, ["#"])]), Middle(0, 0), Middle(2, 0)));

    [Fact]
    public void A_cell_that_is_cleared_can_be_crossed()
    {
        var grid = new RouteGrid([new(0, 0, [".#."])]);
        // The last two cells lie outside the grid and must be passed over without an error.
        foreach (var cell in (GridPoint[])[new(1, 0), new(9, 9), new(0, -1)])
            grid.RemoveTilePosition(cell);
        List<Vector2> route = [];
        Assert.True(grid.GetRoute(Middle(0, 0), Middle(2, 0), route));
        Assert.Equal([Middle(0, 0), Middle(1, 0), Middle(2, 0)], route);
    }
}
