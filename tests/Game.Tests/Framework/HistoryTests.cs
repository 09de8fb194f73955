/// <summary>
/// Checks that the history dialog sorts stored events by year and month and writes each year and
/// month once, with names and portraits filled in. The events are stored through DataStore.User
/// under the year and month set just before, then the dialog is opened, filled and read back as
/// text.
/// </summary>
public class HistoryTests : ShellTest
{
    [Fact]
    public void Years_stand_in_order_with_who_joined_and_each_month_once()
    {
        TakeThread();
        // Stored out of order on purpose. Within a month the stored order is kept, and the unknown
        // person 99 appears with an empty name instead of breaking the list.
        foreach (var (year, month, type, value) in new[]
        {
            (2, 5, HistoryType.Promotion, 2), (1, 9, HistoryType.ClearWorld, 1), (1, 4, HistoryType.JoinCompany, 1),
            (1, 4, HistoryType.JoinCompany, 99), (1, 9, HistoryType.JoinCompany, 2),
        })
        {
            DataStore.User.SetYear(year);
            DataStore.User.SetMonth(month);
            DataStore.User.AddHistory(type, value);
        }
        DataStore.User.SetUserName("Yorozu");
        var portrait = Icon("IconCharacter/OfficePersonMini/ann.png", 72, 72);
        var dialog = Show(new HistoryDialog());
        dialog.OpenDialog();
        dialog.Init().Forget();
        dialog.Init().Forget(); // must not add everything a second time
        Load();
        var rows = dialog.Find<Stage.Column>()!;
        Assert.Equal(["Year 1", "Ann joined", "M4", " joined", "cleared Plains", "M9", "Bob joined", "Year 2", "Yorozu is handy", "M5"], Read(rows));
        Assert.All(rows.Children.OfType<HistoryYearItem>(), static row => Assert.True(row.Height >= (row.CharacterIcon?.Height ?? 0)));
        var photos = rows.Children.OfType<HistoryYearItem>().Select(row => row.CharacterIcon).ToArray();
        // The first three rows have an icon, but just Ann's has a picture; a missing one leaves
        // the icon empty. The fourth has no icon at all, so Take(3) stops before it.
        Assert.Equal([portrait, null, null], photos.Take(3).Select(photo => photo!.Picture));
        Assert.Null(photos[3]);
    }
}
