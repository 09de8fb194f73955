/*
 * Checks a scrolling list that reuses a few views for many entries. Infinite opens up the inner
 * state of the list and counts the views made and the rows filled; List puts one on the canvas
 * with cells of 90 and gaps of 10, so that a row takes 100 and three entries fit into the width of
 * 300. Most expected numbers follow from this: entry 900 is in row 300 and lies at 30,000.
 */
using Q8206;

public class ScrollListTests : GameTest
{
    sealed class Item : Node { public int Shows; }

    sealed class Infinite() : CommonInfiniteScroll<Item>(() =>
    {
        Made++;
        return new Item();
    })
    {
        // Static because the factory is handed to the base constructor, where the instance cannot
        // be used yet. Being per thread, it is not disturbed by tests that run on other threads.
        [ThreadStatic] public static int Made;
        public int Filled;

        protected override void InfoChange(Item item, int index)
        {
            Assert.InRange(index, 0, Count - 1); // rows are filled from a list of that length
            item.Shows = index;
            Filled++;
        }

        public IEnumerable<int> Shown => itemList.Select(item => item.Shows);
        public int From => firstIndex;
        // The views lie in the order of their entries: with firstIndex 9, entry 11 is at place 2.
        // The index has to be one that has a view.
        public Item ViewOf(int index) => itemList[index - firstIndex];
    }

    public ScrollListTests()
    {
        // The count outlives a test on the same thread, so it begins anew for each one.
        Infinite.Made = 0;
    }

    /// <summary>Three a row, two and a half rows visible.</summary>
    Infinite List(int count, bool horizontal = false)
    {
        // A horizontal list is the same one turned by a quarter, so the expected numbers hold for
        // both.
        var list = new Infinite
        {
            IsHorizontal = horizontal, IsVertical = !horizontal, Size = horizontal ? new(250, 300) : new(300, 250),
            CellSize = new(90, 90), Spacing = new(10, 10), Padding = new(0, 5, 0, 5)
        };
        Engine.Canvas.Insert(list, 0);
        list.InitScroll(count);
        return list;
    }

    [Theory]
    [InlineData(10, 10, 400)]
    [InlineData(1000, 12, 33_400)]
    [InlineData(0, 0, 0)]
    public void A_long_list_has_only_the_views_that_fill_its_window(int count, int views, float height)
    {
        // A thousand entries make 334 rows, at 100 each 33,400. A window of 250 can touch four
        // rows, for instance from 80 to 330, hence twelve views.
        var list = List(count);
        Assert.Equal((views, height), (list.Shown.Count(), list.Content.Height));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Scrolled_to_the_end_and_back_it_shows_every_entry_in_order_without_making_a_view(bool horizontal)
    {
        var list = List(1000, horizontal);
        HashSet<int> seen = [];
        void Check()
        {
            var shown = list.Shown.ToArray();
            // Twelve in a row even at the end, where the last row has a single entry: the views
            // then show 988 to 999.
            Assert.Equal(Enumerable.Range(list.From, 12), shown);
            foreach (int index in shown)
            {
                seen.Add(index);
                Assert.Equal(list.GetIndexPositon(index), list.GetItem(index).Position);
            }
        }
        // Steps of 130 are less than the window, so no row is skipped, and they do not fit the
        // rows, so views are also checked at odd offsets.
        for (float at = 0; at < 33_400; at += 130)
        {
            // One number fills both coordinates, which serves either direction.
            list.SetPosition(new(at));
            Check();
        }
        Assert.Equal((1000, true), (seen.Count, list.HasItem(999)));
        list.SetPosition(Vector2.Zero);
        Check();
        // Still the twelve views of the beginning: scrolling has moved and refilled them.
        Assert.Equal((0, 12), (list.From, Infinite.Made));
    }

    [Fact]
    public void A_list_that_gets_shorter_while_scrolled_starts_again_with_what_is_left()
    {
        var list = List(1000);
        list.SetPositionByIndex(900);
        list.ResetCount(5);
        Assert.Equal((0f, 5), (list.GetPosition().Y, list.Shown.Count()));
        Assert.Equal(Enumerable.Range(0, 5), list.Shown);
    }

    [Fact]
    public void A_far_jump_fills_only_what_it_arrives_at()
    {
        var list = List(1000);
        // Forgets the filling done by InitScroll, so that the jump alone is counted.
        list.Filled = 0;
        list.SetPositionByIndex(900);
        Assert.InRange(list.Filled, 1, 12);
        Assert.True(list.HasItem(900) && list.HasItem(908));
    }

    [Theory] // the new size of the window and of the cells, and the entries that can be seen when the list is at line 100
    [InlineData(300, 900, 90, 300, 326)]
    [InlineData(600, 250, 90, 300, 317)] // six a row
    [InlineData(300, 250, 40, 300, 329)] // six a row, and lower
    public void A_list_follows_its_window_and_its_cells_and_stays_where_it_was(float width, float height, float cell, int from, int to)
    {
        // Rows times entries a row give the last one: 9 × 3 = 27 leads to 326, 3 × 6 = 18 to 317,
        // and with cells of 40, which take 50 each, 5 × 6 = 30 to 329.
        var list = List(1000);
        list.SetPositionByIndex(300);
        list.Size = new(width, height);
        list.CellSize = new(cell, cell);
        // Both changes are taken up together in the next frame.
        Step();
        Assert.True(list.HasItem(from) && list.HasItem(to));
        float top = list.GetIndexPositon(from).Y - list.GetPosition().Y;
        Assert.InRange(top, 0, 10);
        Assert.InRange(list.GetItem(to).Bounds.Bottom - list.GetPosition().Y, height - cell, height + cell + 10);
    }

    [Fact]
    public void An_animated_jump_locks_the_game_until_it_ends_also_in_a_pause()
    {
        var list = List(1000);
        List<int> done = [];
        Time.IsPaused = true;
        Jump(300);
        Step(10);
        Jump(600); // ends the first at its target
        // Entry 300 is in row 100, which lies at 10,000. The list is there before the second jump
        // has moved it.
        Assert.Equal(([300], 10_000f), (done.ToArray(), MathF.Round(list.GetPosition().Y)), Same);
        Assert.False(Director.BackKey.IsEnabled);
        Step(32);
        Assert.Equal(([300, 600], 20_000f), (done.ToArray(), list.GetPosition().Y), Same);
        Assert.True(Director.BackKey.IsEnabled && !Engine.Pointers.Cover.IsOn);

        Jump(-3); // the start
        Step(32);
        // An index below zero leads to the start, and the jump still ends as usual.
        Assert.Equal((-3, 0f), (done[^1], list.GetPosition().Y));
        Jump(-3); // is already there, which takes less
        Step(14);
        Assert.Equal(4, done.Count);

        // A list that is destroyed in mid-jump does not report an end, so the count stays 4, but
        // it has to give back the key and the cover.
        Jump(9);
        list.Destroy();
        Step(40);
        Assert.Equal((4, true, false), (done.Count, Director.BackKey.IsEnabled, Engine.Pointers.Cover.IsOn));

        void Jump(int index) => done.AddAfter(list.SetPositionByIndexUseCoro(index), index);
    }

    /// <summary>
    /// Needed because tuples compare arrays by reference, so equal contents would count as
    /// different.
    /// </summary>
    static bool Same((int[] Done, float At) a, (int[] Done, float At) b) => a.At == b.At && a.Done.SequenceEqual(b.Done);

    [Fact]
    public void A_drag_on_a_button_scrolls_the_list_which_runs_on_and_ticks()
    {
        var list = List(1000);
        int ticks = 0, clicks = 0;
        // Ties the real clock to the stepped frames, so that a speed measured by it does not
        // depend on the machine.
        Time.RealSource = () => Time.UnscaledNow;
        Director.Sound.Played += se => ticks += se == Q8206.Definition.SeDefine.ScrollMove ? 1 : 0;
        var button = list.GetItem(0).Add(new StampButton("") { Bounds = new(0, 0, 90, 90) });
        button.SetClick(() => clicks++);
        var finger = new Vector2(45, 85);
        Engine.Step([new(InputKind.PointerDown, finger)]);
        for (int i = 1; i <= 8; i++)
            Engine.Step([new(InputKind.PointerMove, finger - new Vector2(0, i * 10))]);
        // Eight moves of 10 arrive in full; nothing is lost before the drag is recognised.
        Assert.Equal(80, list.GetPosition().Y);
        Engine.Step([new(InputKind.PointerUp, finger - new Vector2(0, 80))]);
        Step(240);
        Assert.InRange(list.GetPosition().Y, 120, 400);
        // The finger went down and up on the button, but a drag takes the click away from it.
        Assert.Equal(0, clicks);
        Assert.InRange(ticks, 3, 12);
    }
}
