/// <summary>
/// Checks the sizes and places that columns and grids work out for their children, which are read
/// only after a Step, since that is when a change takes effect.
/// </summary>
public class LayoutTests : StageTest
{
    [Fact]
    public void A_column_fits_what_it_holds_and_follows_every_change()
    {
        var column = Engine.Canvas.Add(new Column { Spacing = new(0, 10), Padding = new(5, 5, 5, 5), Across = 0.5f });
        var inner = column.Add(new Column { Spacing = new(0, 4) });
        var first = inner.Add(new Node { Size = new(30, 20) });
        inner.Add(new Node { Size = new(30, 40), Pivot = new(0.5f) });
        var last = column.Add(new Node { Size = new(100, 50) });
        Step();
        // The inner column is 20 + 4 + 40 = 64 high. So the last node stands at 5 + 64 + 10 = 79,
        // and the whole is 79 + 50 + 5 = 134 high.
        Assert.Equal((new Vector2(110, 134), new Vector2(5, 79)), (column.Size, last.Position));
        Assert.Equal(new Vector2(40, 5), first.WorldPosition); // 30 wide in the middle of 100

        first.Size = new(30, 60);
        Step();
        Assert.Equal((174, 119), (column.Height, last.Y));
        inner.IsActive = false;
        Step();
        // An inactive child gives up its spacing too: 5 + 50 + 5 = 60.
        Assert.Equal((60, 5), (column.Height, last.Y));
    }

    [Theory]
    [InlineData(0, 3, 230)] // as many as fit
    [InlineData(2, 2, 340)]
    public void A_grid_fills_row_by_row(int columns, int aRow, float height)
    {
        var grid = Engine.Canvas.Add(
            new Grid { Width = 330, Columns = columns, Cell = new(100, 100), Spacing = new(10, 10), Padding = new(0, 10, 0, 10) });
        for (int i = 0; i < 6; i++)
            grid.Add(new Node());
        Step();
        // Three cells take 3 * 100 + 2 * 10 = 320 of 330. Either way the second row begins at 10 +
        // 100 + 10 = 120.
        Assert.Equal((height, new Vector2(0, 120)), (grid.Height, grid.Children[aRow].Position));
    }
}
