/// <summary>
/// Checks that Payment.Pay books rewards in DataStore and returns what was really given. The
/// returned list is compared as well as the stores, since Pay merges, sorts and leaves out rewards.
/// The second argument lists the workers and only matters here when characters are paid.
/// </summary>
public class PaymentTests : GameTest
{
    /// <summary>
    /// Employee 4 has one worker for class level 1 and one for level 2, so a newcomer may bring
    /// only worker 25.
    /// </summary>
    static readonly MasterWorkerData[] Workers =
        [new() { EmployeeId = 2, WorkerId = 9, OpenClassLevel = 1 }, new() { EmployeeId = 4, WorkerId = 24, OpenClassLevel = 2 },
        new() { EmployeeId = 4, WorkerId = 25, OpenClassLevel = 1 }];

    [Fact]
    public void Money_is_summed_up_and_things_are_stacked()
    {
        DataStore.Item.SetItemList([new() { Id = 152, Quantity = 1 }]);
        var paid = Payment.Pay(
        [
            new(ItemType.StaminaRecovery, 152, 2), new(ItemType.Money, 10000, 100), new(ItemType.Money, 10000, 250),
            new(ItemType.BlackMoney, 10001, 0), new(ItemType.PotentialPoint, 10002, 7), new(ItemType.None, 77, 1),
        ], []);
        // 100 and 250 become one entry of 350, the amount of 0 is dropped, and the unknown type
        // goes last.
        Assert.Equal([new(ItemType.Money, 10000, 350), new(ItemType.PotentialPoint, 10002, 7), new(ItemType.StaminaRecovery, 152, 2),
            new(ItemType.None, 77, 1)], paid);
        Assert.Equal((350, 7), (DataStore.User.GetMoney(), DataStore.User.GetPotentialPoint()));
        Assert.Equal([(152, 3), (77, 1)], DataStore.Item.GetItemList().Select(item => (item.Id, item.Quantity)));
    }

    [Fact]
    public void Of_two_passes_the_endless_one_counts_and_fills_the_stamina_up()
    {
        Director.Time.Synchronise(1_700_000_000);
        Director.Common.SetStamina(3, true);
        Director.Common.MaxStamina = 30;
        var paid = Payment.Pay([new(ItemType.StaminaSkip, 10003, 1), new(ItemType.StaminaSkip, 10004, 1), new(ItemType.VideoSkip, 10005, 1)], []);
        // The endless pass, 10004, displaces 10003, so no skip time is stored and stamina rises
        // from 3 to 30.
        Assert.Equal([10004, 10005], paid.Select(reward => reward.Id));
        Assert.Equal((true, 0, 30), (DataStore.User.GetStaminaInfinity(), DataStore.User.GetStaminaSkipTime(), DataStore.User.GetStamina()));
        Assert.Equal((true, 1_700_000_000), (Director.Common.IsSkipVideo, DataStore.User.GetVideoSkipTime()));
    }

    [Fact]
    public void A_new_employee_joins_all_teams_while_all_fit_into_one()
    {
        // Employee 1 is owned before the main payment, which must therefore leave out both him and
        // the second 4.
        Payment.Pay([new(ItemType.Character, 1, 1)], Workers);
        var paid = Payment.Pay([.. new[] { 1, 2, 4, 4, 5, 6, 7 }.Select(id => new Reward(ItemType.Character, id, 1))], Workers);
        Assert.Equal([2, 4, 5, 6, 7], paid.Select(reward => reward.Id));
        Assert.Equal([], DataStore.Character.GetCharacterList()[1].WorkerIds);
        Assert.Equal([25], DataStore.Character.GetCharacterList()[2].WorkerIds);
        Assert.Equal(4, DataStore.Character.GetDeck().Count);
        // Six employees are owned, but a team takes five, so 7 stays out of all four.
        Assert.All(DataStore.Character.GetDeck().Values, team => Assert.Equal([1, 2, 4, 5, 6], team));
        Assert.Equal(6, DataStore.User.GetHistoryList().Count);
    }
}
