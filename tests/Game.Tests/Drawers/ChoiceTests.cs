/*
 * Tests Choice, a list of ids with a fixed number of places, and the SelectWorldItem dialog that
 * edits the remembered items. The dialog is driven by taps on named buttons while the engine is
 * stepped by hand, and the result is read back from DataStore.
 */
using Q8206.Drawers;

namespace Game.Tests.Drawers;

/// <summary>The items that are chosen in the former form for a trip.</summary>
public class ChoiceTests : GameTest
{
    [Fact]
    public void A_full_choice_ignores_one_more_and_closes_up_where_one_goes()
    {
        var choice = new Choice(4, [7, 3]);
        Assert.True(choice.Change(5) && choice.Change(9));
        Assert.False(choice.Change(1));
        Assert.Equal([7, 3, 5, 9], choice.Ids);
        // Change takes out an id that is present: without 3, the ids 5 and 9 move up and 1 gets
        // the last place.
        Assert.True(choice.Change(3) && choice.Change(1));
        Assert.Equal([7, 5, 9, 1], choice.Ids);
    }

    [Theory]
    [InlineData("CloseButton", 2)]
    [InlineData("Confirm", 0)]
    public void Only_what_is_confirmed_is_remembered_for_the_next_trip(string end, int packed)
    {
        int[] items = [.. BakedBoards.Home.ItemMaster.Keys.Take(3)];
        // The quantities are 0, 1 and 2, so ForgetMissing drops the first item and keeps the other
        // two.
        DataStore.Item.SetItemList(items.Select((id, i) => new UserItemData { Id = id, Quantity = i }));
        DataStore.Item.SetPrevWorldItem(items);
        SelectWorldItem.ForgetMissing();
        Assert.Equal(items[1..], DataStore.Item.GetPrevWorldItem());

        var dialog = new SelectWorldItem(BakedBoards.Home);
        Director.Dialog.ShowDialog(dialog, Engine.Canvas).Forget();
        Press("Reset");
        Press(end);
        Assert.True(dialog.IsGone);
        Assert.Equal(packed, DataStore.Item.GetPrevWorldItem().Count);

        void Press(string name)
        {
            Wait();
            Find(dialog, name)!.Tap();
            Wait();
        }

        void Wait()
        {
            // Taps need a dialog that has appeared, and IsGone one that has closed, so frames run
            // before and after each tap.
            for (int i = 0; i < 60; i++)
                Engine.Step();
        }
    }

    static ButtonBase? Find(Node node, string name) => node is ButtonBase button && node.Name == name
        ? button : node.Children.Select(child => Find(child, name)).FirstOrDefault(found => found is not null);
}
