/*
 * Opens the relic page with every relic owned, scrolls its list, opens the dialog of sets and
 * closes it with or without a choice, then looks where the list stands.
 */
using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>The page of relics, on the game's own tables.</summary>
public class RelicPageTests : GameTest
{
    static readonly HomeTables Tables = BakedBoards.Home;

    const int Animation = 40;

    [Theory]
    [InlineData(false, 900)]
    [InlineData(true, 0)]
    public void The_list_stays_where_it_was_unless_another_set_is_chosen(bool isChosen, float scroll)
    {
        TakeThread();
        DataStore.HiddenTreasure.SetHiddenTreasureList(
            Tables.HiddenTreasureMaster.Keys.Select(id => new UserHiddenTreasureData { Id = id, Quantity = 1, IsRelease = 1 }));
        // The page starts on index 1, so that pressing the first set below is a real change.
        DataStore.HiddenTreasure.SetIndex(1);
        var page = new StatusTreasure(Tables, 0);
        Engine.Canvas.Insert(page, 0);
        page.UpdateTreasure();
        var list = page.Find<TreasureScroll>()!;
        list.Scroll = new(0, 900);

        Press(page.Find<LabelButton>()!);
        var sets = Engine.Canvas.Find<TreasureChangeSetDialog>()!;
        if (isChosen)
            Press(sets.Find<TreasureChangeSetButton>()!); // the first set
        sets.CloseDialog();
        Step(Animation);
        Assert.Equal(scroll, list.Scroll.Y);
    }

    /// <summary>
    /// Waits after the tap, so that a dialog has opened before the test searches it.
    /// </summary>
    void Press(Node button)
    {
        Tap(button.WorldPosition);
        Step(Animation);
    }
}
