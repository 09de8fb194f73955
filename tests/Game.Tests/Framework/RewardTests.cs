/// <summary>
/// Checks the rows that ItemGetDialog builds for rewards: order, texts, fading in and icon size.
/// The constructor starts Init without awaiting it and lets Load finish the work, so tests can add
/// rows at once.
/// </summary>
public class RewardTests : ShellTest
{
    readonly ItemGetDialog _dialog;

    public RewardTests()
    {
        _dialog = Show(new ItemGetDialog());
        _dialog.Init().Forget();
        Load();
    }

    [Fact]
    public void Rows_stand_in_the_order_in_which_they_came()
    {
        _dialog.ClearItems();
        _dialog.AddRewardItem(ItemType.Money, 1, 1500);
        _dialog.AddRewardItem(ItemType.Character, 2, 7);
        _dialog.AddRewardItem(ItemType.Money, 77, 1); // an unknown item, which is left out
        // The character is counted as ×1 although 7 was passed.
        Assert.Equal(["Funds", "×1,500", "Bob", "×1"], _dialog.Items.SelectMany(Read));
        _dialog.ClearItems();
        Assert.Empty(_dialog.Items);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(60)]
    public void A_bulk_receipt_is_there_as_soon_as_a_small_one(int count)
    {
        for (int i = 0; i < count; i++)
            _dialog.AddRewardItem(ItemType.Money, 1, 1500);
        _dialog.OpenDialog();
        // The same 55 steps must do for 60 rows, so the delay from row to row cannot be fixed.
        Step(55);
        Assert.All(_dialog.Items, row => Assert.Equal(1, row.Children[^1].Opacity));
    }

    [Theory]
    [InlineData(40, 80, 26, 52)]
    [InlineData(104, 52, 52, 26)]
    public void Icons_keep_their_shape(float width, float height, float shownWidth, float shownHeight)
    {
        Icon("Item/funds.png", width, height);
        _dialog.AddTypeItem(1, 1);
        Load();
        // The longer side becomes 52 and the other follows: 40 by 80 shrinks by .65 to 26 by 52.
        Assert.Equal(new(shownWidth, shownHeight), _dialog.Items[0].Find<Image>()!.Size);
    }
}
