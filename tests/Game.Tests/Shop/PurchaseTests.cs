/*
 * Puts PurchaseManager before a store that loses reports and confirmations, does not start or
 * leaves its sheet open. Market keeps a paid purchase in Open until it is confirmed and reports it
 * again with each start or restore. Visit and Buy start the manager's work without waiting for it
 * and let three steps pass, after which the tests read the result from the save. A new
 * PurchaseManager on the same Market plays a restart of the game. A test that needs the time has
 * to synchronise the clock itself.
 */
using Q8206;
using Q8206.OfficeTop;
using Q8206.Shop;

/// <summary>Purchases in stores that make every mistake a store can make.</summary>
public class PurchaseTests : GameTest
{
    const long Now = 1_700_000_000;

    static readonly HomeTables Tables = BakedBoards.Home;

    /// <summary>Keeps paid purchases until they are confirmed, like every store. Its reports and the game's confirmations may get lost.</summary>
    sealed class Market : IStore
    {
        /// <summary>
        /// What has been paid but not confirmed. A purchase left here after the goods have come is
        /// the dangerous case, since it will be reported again.
        /// </summary>
        public readonly List<StorePurchase> Open = [];
        /// <summary>
        /// A product without an entry costs 1.
        /// </summary>
        public readonly Dictionary<ShopItemType, decimal> Prices = [];
        public bool HearsReports = true, HearsConfirmations = true;
        /// <summary>
        /// Awaited before anything is reported. Left unfinished it makes a silent store, and with
        /// an exception one that fails.
        /// </summary>
        public Task Start = Task.CompletedTask;
        /// <summary>
        /// Decides how a purchase ends. Through the action it is given, it can tell the game
        /// whether the player is being asked at the moment.
        /// </summary>
        public Func<Action<bool>, Task<PurchaseState>> Sheet = static _ => Task.FromResult(PurchaseState.Bought);
        Action<StorePurchase> _bought = static _ => { };
        /// <summary>
        /// Numbers the purchases, so that two of the same product can be told apart.
        /// </summary>
        int _last;

        public async Task StartAsync(Action<StorePurchase> bought)
        {
            // Has to be set before the restore, which already reports through it.
            _bought = bought;
            await RestoreAsync();
        }

        public async Task RestoreAsync()
        {
            await Start;
            // Goes through a copy, because the game may confirm during the report. That removes
            // the purchase from Open, and a loop over the list itself would throw.
            foreach (var purchase in Open.ToArray())
                Report(purchase);
        }

        public Task<IReadOnlyList<StoreProduct>> GetProductsAsync(IReadOnlyCollection<string> ids) =>
            Task.FromResult<IReadOnlyList<StoreProduct>>([.. PurchaseData.All.Select(item =>
                new StoreProduct(item.Id, "", "1", new(Prices.GetValueOrDefault(item.Type, 1), "JPY")))]);

        public async Task<PurchaseState> BuyAsync(string productId, Action<bool> asking)
        {
            var state = await Sheet(asking);
            if (state is not PurchaseState.Bought)
                return state;
            // Stored before it is reported, so that a confirmation given during the report finds
            // it. The answer is Bought even if the report gets lost.
            Open.Add(new($"{++_last}", productId));
            Report(Open[^1]);
            return state;
        }

        public void Report(StorePurchase purchase)
        {
            if (HearsReports)
                _bought(purchase);
        }

        public void Confirm(StorePurchase purchase)
        {
            // A lost confirmation leaves the purchase open, and the game has to recognise it when
            // it comes again.
            if (HearsConfirmations)
                Open.Remove(purchase);
        }
    }

    readonly Market _market = new();
    PurchaseManager _purchases;

    public PurchaseTests()
    {
        // Otherwise the test runner would wait for tasks that never end.
        TakeThread();
        Director.Common.UserId = "1";
        Director.Common.SetMaxStamina(1);
        DataStore.World.SetWorldProgressList([new(1, 1) { ClearCount = 1 }]);
        _purchases = new(_market);
    }

    /// <summary>
    /// The first visit starts the store, which also brings purchases that were left open.
    /// </summary>
    void Visit()
    {
        _purchases.Initialize(Tables).Forget();
        Step(3);
    }

    void Buy(ShopItemType type)
    {
        _purchases.Buy(PurchaseData.Of(type)).Forget();
        Step(3);
    }

    [Fact]
    public void Whenever_the_game_is_killed_each_purchase_arrives_exactly_once()
    {
        Director.Time.Synchronise(Now);
        var random = new Random(3);
        long seals = 0;
        for (int i = 0; i < 300; i++)
        {
            Visit();
            var (type, sum) = random.Next(2) == 0 ? (ShopItemType.BC120, 120) : (ShopItemType.BC420, 420);
            _market.HearsReports = random.Next(3) > 0; // as if the game was killed before it got the goods
            _market.HearsConfirmations = random.Next(3) > 0; // as if it was killed right after that
            Buy(type);
            seals += sum;
            // If the report was lost, the new seals are still missing; otherwise they are there.
            // In the first round with 120 seals that means 0 or 120.
            Assert.InRange(DataStore.User.GetBlackMoney(), seals - sum, seals);

            // From here on only the save and the store know of the purchase, as after a real
            // start.
            DataStore.ClearSaveList();
            _purchases = new(_market);
            (_market.HearsReports, _market.HearsConfirmations) = (true, random.Next(2) == 0);
            // Reports arrive now, but half of these visits lose their confirmations. So a purchase
            // can stay open over several rounds and be reported many times, and may still count
            // only once.
            Visit();
            Assert.Equal(seals, DataStore.User.GetBlackMoney());
        }
        // At last all confirmations arrive: the store must be empty, and the seals must not have
        // grown.
        _market.HearsConfirmations = true;
        _purchases = new(_market);
        Visit();
        Assert.Equal((0, seals), (_market.Open.Count, DataStore.User.GetBlackMoney()));
    }

    [Fact]
    public void The_complete_pack_ends_what_runs_fills_the_stamina_and_is_shown_once()
    {
        Director.Time.Synchronise(Now);
        Director.Common.SetStamina(10, true);
        DataStore.User.SetMoney(1000);
        Visit();
        // Bought first, so that the complete pack finds a pass that is still running.
        Buy(ShopItemType.VideoSkip24);
        Assert.Equal(TimeManager.Day, Director.Time.RemainingTimeVideoSkip.CurrentValue);

        Buy(ShopItemType.CompletePack);

        // The pack adds 22,000 to the 1000 there were. The day of the first pass drops to 0,
        // because skipping is now unlimited.
        Assert.Equal((30, 23_000, 0, true, true), (Director.Common.Stamina, DataStore.User.GetMoney(),
            Director.Time.RemainingTimeVideoSkip.CurrentValue, DataStore.User.GetStaminaInfinity(), DataStore.User.GetVideoSkipInfinity()));
        // The pass was bought first and is shown first. Only when it is marked as shown does the
        // pack come up, and after that nothing is left.
        PurchaseManager.SetShown(PurchaseManager.NextToShow!);
        var pack = PurchaseManager.NextToShow!;
        Assert.Equal([Define.VideoInfinityItemId, Define.StaminaInfinityItemId, Define.MoneyItemId], pack.Items.Select(item => item.Id));
        PurchaseManager.SetShown(pack);
        Assert.Null(PurchaseManager.NextToShow);
    }

    [Fact]
    public async Task What_the_store_never_reported_can_be_asked_for()
    {
        Assert.False(await _purchases.Restore()); // the store has not been started yet
        Visit();
        _market.HearsReports = false;
        Buy(ShopItemType.BC120);
        _market.HearsReports = true;
        Assert.Equal(0, DataStore.User.GetBlackMoney());
        Assert.True(await _purchases.Restore());
        Assert.Equal(120, DataStore.User.GetBlackMoney());

        // A failed start now makes the restore throw inside the store. The game has to turn that
        // into false and a message.
        _market.Start = Task.FromException(new InvalidOperationException("closed"));
        Assert.False(await _purchases.Restore());
        Assert.NotNull(Engine.Canvas.Find<CommonManagerDialog>());
    }

    [Theory]
    [InlineData("has read of it")]
    [InlineData("tries again")]
    [InlineData("comes back")]
    public void What_the_disk_has_refused_arrives_once_as_soon_as_the_player(string does)
    {
        Director.Time.Synchronise(Now);
        // Looks at Open at the moment of the purchase. While the first one is unconfirmed the
        // store sells no second, so a new try can only bring the goods already paid for.
        _market.Sheet = _ => Task.FromResult(_market.Open.Count > 0 ? PurchaseState.ExistingPurchasePending : PurchaseState.Bought);
        Visit();
        var errors = KeepErrors();
        WithoutDisk(() =>
        {
            Buy(ShopItemType.CompletePack);
            if (does is not "has read of it")
                CloseMessage(); // after which it is refused once more
        });
        // The purchase itself fails once. Closing the message tries again, which makes a second
        // error while the disk is still away.
        Assert.Equal(does is "has read of it" ? 1 : 2, errors.Count);
        // A refused commit must leave no trace in memory either: no money, no passes, and the
        // purchase still open.
        Assert.Equal((1, 0, false, false),
            (_market.Open.Count, DataStore.User.GetMoney(), Director.Common.IsSkipStamina, Director.Common.IsSkipVideo));

        switch (does)
        {
            case "has read of it": CloseMessage(); break;
            case "tries again": Buy(ShopItemType.CompletePack); break;
            default: Visit(); break;
        }
        // 22,000 and not 44,000: the failed tries have not added up.
        Assert.Equal((0, 22_000, true, true),
            (_market.Open.Count, DataStore.User.GetMoney(), Director.Common.IsSkipStamina, Director.Common.IsSkipVideo));
        Assert.Null(Engine.Canvas.Find<CommonManagerDialog>());

        void CloseMessage()
        {
            Step(40);
            Engine.Canvas.Find<CommonManagerDialog>()!.CloseDialog();
            Step(40);
        }
    }

    [Fact]
    public void A_pass_for_a_day_waits_for_a_clock_and_holds_nothing_else_up()
    {
        // The clock has not been synchronised here, so the start of the pass cannot be told. It
        // stays open in the store while the seals bought after it arrive.
        Visit();
        Buy(ShopItemType.StaminaSkip24);
        Buy(ShopItemType.BC120);
        Assert.Equal((0, 120, 1), (DataStore.User.GetStaminaSkipTime(), DataStore.User.GetBlackMoney(), _market.Open.Count));
        Director.Time.Synchronise(Now);
        // The clock alone sets the delivery going; no further visit is needed. The pass counts
        // from this second, not from the purchase.
        Step(3);
        Assert.Equal((Now, 0), (DataStore.User.GetStaminaSkipTime(), _market.Open.Count));
    }

    [Fact]
    public void Somebody_who_works_here_already_can_be_bought_but_changes_nothing()
    {
        Visit();
        Buy(ShopItemType.Character05);
        Buy(ShopItemType.Character05);
        // The store takes the money both times, but the second purchase adds neither an employee
        // nor an entry to the history.
        Assert.Equal([15], DataStore.Character.GetCharacterList().Select(employee => employee.Id));
        Assert.Single(DataStore.User.GetHistoryList());
    }

    [Fact]
    public void A_silent_store_holds_the_shop_up_for_half_a_minute_and_only_once()
    {
        var start = new TaskCompletionSource();
        _market.Start = start.Task;
        var visit = _purchases.Initialize(Tables);
        // 29 seconds are still within the limit, and two more pass it. The second call has to
        // return at once instead of waiting another half minute.
        Step(29 * 60);
        Assert.False(visit.IsCompleted);
        Step(2 * 60);
        Assert.True(visit.IsCompleted && _purchases.Initialize(Tables).IsCompleted);
        Assert.Null(_purchases.GetProduct(PurchaseData.Of(ShopItemType.BC120)));

        // The store may answer long after the game has stopped waiting. Its products must then be
        // there without another visit.
        start.SetResult();
        Step(3);
        Assert.NotNull(_purchases.GetProduct(PurchaseData.Of(ShopItemType.BC120)));
    }

    /// <summary>
    /// While the store itself is working, a message comes after half a minute, here at 31 seconds.
    /// While the player is being asked he may take his time, here 300 seconds.
    /// </summary>
    [Theory]
    [InlineData(false, 31, false)]
    [InlineData(true, 300, true)]
    public void Only_the_stores_own_time_is_limited(bool isAsking, int seconds, bool isStillOpen)
    {
        Visit();
        var answer = new TaskCompletionSource<PurchaseState>();
        _market.Sheet = asking =>
        {
            asking(isAsking);
            return answer.Task;
        };
        Buy(ShopItemType.BC120);
        Assert.Equal(!isAsking, Director.Dialog.IsActiveLoadingDialog());
        Step(seconds * 60);
        Assert.Equal(isStillOpen, Engine.Canvas.Find<CommonManagerDialog>() is null);
        Assert.False(Director.Dialog.IsActiveLoadingDialog());
        answer.SetResult(PurchaseState.Bought); // however late, it is paid
        Step(3);
        Assert.Equal(120, DataStore.User.GetBlackMoney());
        // The late answer neither opens a message nor closes the one that is there.
        Assert.Equal(isStillOpen, Engine.Canvas.Find<CommonManagerDialog>() is null);
    }

    /// <summary>
    /// At 120 for 120 seals one costs 1, so 420 would cost 420. A price of 362.5 saves 57.5 and
    /// gives 58, while 363.5 saves 56.5 and gives 56: halves go to the even number. A pack that is
    /// dearer gives 0 instead of -80, and so does a missing price on either side.
    /// </summary>
    [Theory]
    [InlineData(120, 362.5, 58)]
    [InlineData(120, 363.5, 56)]
    [InlineData(120, 500, 0)]
    [InlineData(0, 400, 0)]
    [InlineData(120, 0, 0)]
    public void The_ribbon_tells_what_a_larger_pack_saves(double smallest, double price, long bonus)
    {
        (_market.Prices[ShopItemType.BC120], _market.Prices[ShopItemType.BC420]) = ((decimal)smallest, (decimal)price);
        Visit();
        Assert.Equal(bonus, _purchases.BonusOf(PurchaseData.Of(ShopItemType.BC420)));
    }

    [Fact]
    public void Funds_are_sold_as_hours_of_side_income()
    {
        // A copy with a single stage, so that the amounts do not depend on the real tables and
        // those stay unchanged.
        var tables = Tables with
        {
            SugorokuWorldMaster = new Dictionary<(int, int), MasterSugorokuWorldData>
            {
                [(1, 1)] = new() { WorldId = 1, StageId = 1, GoldBase = 100, GoldUp = 50 },
            },
        };
        // Without 50 in each, 600, 1200, 2400 and 4800 remain, each twice the one before. Single
        // also makes sure that a fund holds one kind of goods.
        Assert.Equal([650, 1250, 2450, 4850], PurchaseData.All.Where(item => item.Hours > 0).Select(item => item.Goods(tables).Single().Quantity));
    }
}
