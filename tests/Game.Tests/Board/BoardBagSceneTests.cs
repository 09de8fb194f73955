/*
 * Plays with the bag by touch, on a trip that Open starts on square 1 with three dice. What the
 * bag should hold goes straight into the data of the BoardPresenter; then a test taps nodes by
 * name and reads the result from the nodes on the canvas. Step runs a fixed number of frames, and
 * Until runs them up to a condition. Open waits only for a die that can be used, so the tests that
 * tap wait for Pointers.Cover to go off as well.
 */
using Q8206;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;
using Q8206.World.UI;
using Q8206.World.Sugoroku.Util;

/// <summary>What lies in the bag, and the windows that show it.</summary>
public class BoardBagSceneTests : BoardSceneTest
{
    /// <summary>The list shows five of eight people. Its arrows stop only where a person begins.</summary>
    [Fact]
    public void The_windows_of_the_bag_open_in_the_players_turn_and_close_by_escape()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        var data = Engine.Canvas.Find<BoardPresenter>()!.Data;
        // Seven companions and the leader make the eight people of the list.
        for (int i = 0; i < 7; i++)
            data.AddCompanion(data.Tables.CompanionMaster.Keys.First());
        data.AddBuff([new() { Id = (int)BuffType.RatioAttack, ValueF = 0.125f, IsInfinity = 1 }]);
        data.TreasureSave[999] = new() { Id = 999, Quantity = 1 }; // another version of the game knew what it was
        Step(60);
        foreach (var (button, window) in ((string, Type)[])[("Status", typeof(StatusWindow)), ("Bag", typeof(TreasureInventoryWindow))])
        {
            Tap(Named(button));
            Step(40);
            Assert.Contains(All<SugorokuDialogBase>(), open => open.GetType() == window);
            // From one person to the next it is 145. Eight people less the five in view leave
            // three steps, so 3 × 145 = 435 is the end: the fourth Down stays there, and Up
            // returns to 290.
            if (button == "Status")
                Assert.Equal([145, 290, 435, 435, 290], ((string[])["Down", "Down", "Down", "Down", "Up"]).Select(arrow =>
                {
                    Tap(Named(arrow));
                    return All<MemberList>()[0].Place;
                }));
            Escape();
            Step(40);
            Assert.DoesNotContain(All<SugorokuDialogBase>(), open => open.GetType() == window);
        }
        // Four ways to put the details of a buff away: Escape, the same flag again, a place on the
        // map, and a die. Every round has to open them anew, so it also needs the round before to
        // have closed them.
        foreach (var leave in (Action[])[Escape, () => Tap(Named("Buff2")), () => Tap(new Vector2(500, 700)), () => Tap(Named("Die1"))])
        {
            Tap(Named("Buff2"));
            Assert.Contains(All<Node>(), node => node.Name == "BuffDetails");
            leave();
            Step(5);
            Assert.DoesNotContain(All<Node>(), node => node.Name == "BuffDetails");
        }
        // Escape may close only what is open; it must not bring up the menu as well.
        Assert.Empty(All<WorldMenuDialog>());
    }

    [Fact]
    public void What_a_flag_says_stays_on_the_screen_with_its_tail()
    {
        ScriptLocalization.Load("English", "Common/Status_PlusPercent\t+{0}%");
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        Engine.Canvas.Find<BoardPresenter>()!.Data.AddBuff(
            [.. Enumerable.Range(1, 7).Select(static id => new UserBuffData { Id = id, ValueF = 0.1f, IsInfinity = 1 })]);
        Step(60);
        var flags = Engine.Canvas.Find<BuffBar>()!.Find<ScrollView>()!;
        foreach (var (scroll, x) in new[] { (60, 110), (60, 635) })
        {
            // Set again before the second tap, so that both taps meet the same row of flags: one
            // near its left end, one far to the right.
            flags.Scroll = new(scroll, 0);
            Tap(new Vector2(x, 90));
            Step(30);
            var bubble = Named("BuffDetails");
            Assert.InRange(bubble.Pivot.X, 0.1f, 0.9f);
            // Both edges have to be inside. A bubble 200 wide on a canvas of 640, for example, may
            // begin at 440 at the latest.
            Assert.InRange(bubble.Bounds.Left, 0, Engine.Canvas.Width - bubble.Width);
        }
    }

    [Fact]
    public void A_new_relic_that_was_found_twice_shows_that_it_is_new_and_how_many_there_are()
    {
        ScriptLocalization.Load("English", "Board.New\tNEW\nSugoroku/TreasureInventory_Count\t×{0}");
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        Engine.Canvas.Find<BoardPresenter>()!.Data.AddTreasure(17, 2);
        Tap(Named("Bag"));
        // Except leaves the expected texts that no label shows, so other labels do not matter and
        // a failure names what is missing.
        Assert.Empty(((string[])["NEW", "×2"]).Except(All<Label>().Select(static label => label.Text)));
    }

    /// <summary>
    /// The last name is the button whose window is tested; those before it only lead there. For
    /// "Bag" nothing comes before, so no window is open at first and none may be left at the end.
    /// </summary>
    [Theory]
    [InlineData("Bag")]
    [InlineData("MenuButton")]
    [InlineData("MenuButton", "sound")]
    [InlineData("MenuButton", "home")]
    public void A_window_can_be_touched_while_it_opens_and_what_lies_behind_it_cannot(params string[] way)
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        foreach (string button in way[..^1])
            Tap(Named(button));
        int open = All<SugorokuDialogBase>().Length;
        Tap(Named(way[^1]).WorldPosition);
        // Goes on in the first frame in which the window exists, while it is still opening. The
        // next tap aims at the die behind it, the one after that at its own button.
        Until(() => All<SugorokuDialogBase>().Length > open);
        Tap(Named("Die1").WorldPosition);
        Tap(All<CommonButton>().Last(static button => button is CloseButton || button.Name == "No").WorldPosition);
        Step(40);
        Assert.Equal((open, false), (All<SugorokuDialogBase>().Length, All<DiceButton>().Any(static die => die.IsSelected)));
    }

    [Fact]
    public void The_visible_parts_of_the_bag_lie_on_its_tab_in_every_window_size()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        for (int item = 77; item < 86; item++)
            board.Data.GetItem(item);
        Step(10);
        var (tab, view) = (board.UI.Tools.Children[0], board.UI.Tools.Find<ScrollView>()!);
        // The first size comes again at the end, since a layout may grow correctly and still not
        // find its way back.
        foreach (var window in (Vector2[])[new(640, 1136), new(1260, 540), new(640, 1136)])
        {
            Engine.Canvas.SetWindow(window);
            // The last item may be cut off by the scroll view. If it ends at 700 and the view at
            // 600, only 600 can be seen.
            float seen = MathF.Min(Spotlight.EdgesOf(All<InventoryItem>()[^1]).Right, Spotlight.EdgesOf(view).Right);
            Assert.InRange(Spotlight.EdgesOf(tab).Right - seen, 0, 20);
        }
    }

    [Fact]
    public void A_date_stamp_shows_where_each_number_leads_and_takes_the_team_there()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        var data = Engine.Canvas.Find<BoardPresenter>()!.Data;
        data.GetItem(77);
        Step(10);
        Until(() => All<InventoryItem>().Length > 0);
        Tap(Named("Item77"));
        Until(() => All<ItemUseDialog>().Length > 0 && !Engine.Pointers.Cover.IsOn);
        Tap(Named("Use"));
        Until(() => All<ConfirmDialog>().Length > 0);
        Until(() => !Engine.Pointers.Cover.IsOn);
        Tap(Named("More"));
        Step(60);
        var (map, flag) = (Engine.Canvas.Find<SugorokuMap>()!, All<SquareNumGuide>().Single());
        // One tap on More has to lead to square 3, two beyond the square on which the trip was
        // opened.
        Assert.Equal(CharacterManager.PlaceOf(data.Square.GetSquarePos(0, 3)), flag.Position);
        Assert.True(map.ToCanvas(flag.Position).Y < Spotlight.EdgesOf(Named("Stamp")).Top);
        Tap(All<StampButton>().Single());
        Until(() => data.RouteListIndex == 3);
        // The stamp was the only item, so using it has to empty the bag.
        Assert.Empty(data.ItemSave);
    }
}
