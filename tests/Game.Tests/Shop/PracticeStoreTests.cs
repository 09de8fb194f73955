using Q8206.Shop;

/// <summary>The replacement for a store, in which players pay with pretended money.</summary>
public class PracticeStoreTests : SceneTest
{
    const string Seals = "brindlemoor.bc01", Colleague = "brindlemoor.character03"; // 1.99 and 12.99

    readonly List<StorePurchase> _reported = [];
    PracticeStore _store = new();

    public PracticeStoreTests()
    {
        TakeThread();
        Director.Sound.TellsMissing = false; // the shop, which loads the sounds, is not open
        Director.Common.UserId = "1";
        Clear(stages: 6);
        Open();
    }

    static void Clear(int stages) => DataStore.World.SetWorldProgressList(
        [.. from i in Enumerable.Range(0, stages + 1) select new UserWorldProgressData(i / 3 + 1, i % 3 + 1) { ClearCount = stages - i }]);

    void Open()
    {
        _reported.Clear();
        _store = new();
        _store.StartAsync(_reported.Add).Forget();
    }

    /// <summary>False when the button of the store's sheet is disabled.</summary>
    bool Buy(string product)
    {
        var purchase = _store.BuyAsync(product, static _ => { });
        Step(60);
        bool isOpen = ((StampButton)Named("StoreBuy")).IsEnable;
        Tap(Named("StoreBuy"));
        if (!isOpen)
            Tap(Named("StoreCancel"));
        Until(() => purchase.IsCompleted, "The answer");
        Assert.Equal(isOpen ? _store.Answer : PurchaseState.UserCancelled, purchase.Result);
        return isOpen;
    }

    [Fact]
    public void The_purse_pays_for_what_cleared_stages_have_earned_and_no_more()
    {
        Assert.False(Buy(Colleague));
        Clear(stages: 7);
        _store.Answer = PurchaseState.PaymentDeclined;
        Assert.True(Buy(Colleague));
        _store.Answer = PurchaseState.Bought;
        Assert.True(Buy(Colleague)); // the refused purchases have cost nothing
        Assert.False(Buy(Seals));

        Director.Common.UserId = "2";
        Assert.True(Buy(Seals));

        _store.Rename("1", "3"); // the company has joined another server, which gave it a new id
        Director.Common.UserId = "3";
        Assert.False(Buy("brindlemoor.character01")); // 8.99
    }

    [Fact]
    public void Whoever_clears_stages_again_can_pay_for_more_one_day()
    {
        Clear(stages: 6);
        _store.GetProductsAsync([]).Forget();
        ClearAgain(9); // repeated clears before the first visit do not count
        Assert.False(Buy(Colleague));
        ClearAgain(1);
        Assert.True(Buy(Colleague));

        static void ClearAgain(int times)
        {
            var stages = DataStore.World.GetWorldProgressList();
            stages[0].ClearCount += times;
            DataStore.World.SetWorldProgressList(stages);
        }
    }

    [Fact]
    public void A_purchase_that_is_reported_again_has_been_paid_once()
    {
        Buy(Seals);
        var bought = Assert.Single(_reported);
        Open(); // the game was killed before the goods were stored
        Assert.Equal([bought], _reported);
        _store.Confirm(bought);
        Clear(stages: 7);
        Assert.False(Buy(Colleague));
        Clear(stages: 8);
        Assert.True(Buy(Colleague));
    }

    [Fact]
    public void A_payment_that_takes_a_while_is_not_reported_before()
    {
        _store.Answer = PurchaseState.Deferred;
        Buy(Seals);
        _store.RestoreAsync().Forget();
        Assert.Empty(_reported);
        Until(() => _reported.Count > 0, "The payment");
        _store.RestoreAsync().Forget();
        Assert.Equal(2, _reported.Count);
    }
}
