using Q8206.OfficeTop;

namespace Q8206.Shop;

/// <summary>
/// Stands in for a store and works like one: its sheet asks the player, its books keep every purchase until the game has confirmed it, and each
/// run hears again of the others. Only the money is pretended: a purse that cleared stages fill.
/// </summary>
public sealed class PracticeStore : IStore
{
    /// <summary>How long a deferred payment takes. If the game is closed before that, it arrives at the next start.</summary>
    static readonly TimeSpan Deferral = TimeSpan.FromSeconds(20);

    /// <summary>
    /// How many dollars the player gets for clearing a stage, the first time and every other time. All first clears together are enough for three or
    /// four of the most expensive products; for more, stages have to be cleared again.
    /// </summary>
    const decimal FirstFee = 2, LaterFee = .1m;

    sealed record Sale(string Company, string ProductId);

    sealed class Books
    {
        public List<StorePurchase> Open { get; set; } = [];

        /// <summary>Everything that was bought, by company, since each has a purse of its own.</summary>
        public List<Sale> Sold { get; set; } = [];

        /// <summary>How many repeated clears each company already had when it first came to the store. Only later ones are paid.</summary>
        public Dictionary<string, int> Seen { get; set; } = [];
    }

    readonly ServiceBook<Books> _books = new("PracticeStore");
    readonly HashSet<StorePurchase> _deferred = [];
    Action<StorePurchase> _bought = static _ => { };

    /// <summary>How the next purchases end; null for a store that never answers.</summary>
    public PurchaseState? Answer { get; set; } = PurchaseState.Bought;

    Task Listen() => Answer is null ? new TaskCompletionSource().Task : Task.CompletedTask;

    public async Task StartAsync(Action<StorePurchase> bought)
    {
        _bought = bought;
        await RestoreAsync();
    }

    public async Task RestoreAsync()
    {
        await Listen();
        _books.Read().Open.FindAll(purchase => !_deferred.Contains(purchase)).ForEach(_bought);
    }

    public async Task<IReadOnlyList<StoreProduct>> GetProductsAsync(IReadOnlyCollection<string> ids)
    {
        await Listen();
        var books = _books.Read();
        if (books.Seen.TryAdd(Director.I.Common.UserId, LaterClears))
            _books.WriteIfPossible(books);
        return [.. PurchaseData.All.Where(item => ids.Contains(item.Id)).Select(Offer)];
    }

    static StoreProduct Offer(PurchaseData item)
    {
        decimal price = InCurrency(item.Revenue);
        return new(item.Id, item.Name, Write(price), new(price, IsInYen ? "JPY" : "USD"));
    }

    static bool IsInYen => DataStore.User.GetLocalize() is LocalizeType.Japanese;

    /// <summary>
    /// Converts dollars into yen for players who read Japanese. The sums are rounded so that a purse buys the same in both currencies.
    /// </summary>
    static decimal InCurrency(decimal dollars)
    {
        const int Yen = 150;
        return IsInYen ? Math.Round(dollars, 1) * Yen : dollars;
    }

    static string Write(decimal amount) => IsInYen ? $"¥{amount:N0}" : $"${amount:0.00}";

    /// <summary>What the company's cleared stages have earned, less what it has bought.</summary>
    static decimal Purse(Books books)
    {
        string company = Director.I.Common.UserId;
        int first = DataStore.World.GetWorldProgressList().Count(static stage => stage.ClearCount > 0);
        int later = Math.Max(0, LaterClears - books.Seen.GetValueOrDefault(company, LaterClears));
        return first * InCurrency(FirstFee) + later * InCurrency(LaterFee) - books.Sold.Where(sale => sale.Company == company)
            .Sum(static sale => InCurrency(PurchaseData.All.First(item => item.Id == sale.ProductId).Revenue));
    }

    static int LaterClears => DataStore.World.GetWorldProgressList().Sum(static stage => Math.Max(0, stage.ClearCount - 1));

    public async Task<PurchaseState> BuyAsync(string productId, Action<bool> asking)
    {
        await Listen();
        var books = _books.Read();
        if (books.Open.Exists(purchase => purchase.ProductId == productId))
            return PurchaseState.ExistingPurchasePending;
        var item = PurchaseData.All.First(item => item.Id == productId);
        string training = item.Employee > 0 ? Scouting.TellTraining(DataStore.Character.GetCharacterMaster(), item.Employee) : "";
        var sheet = new StoreSheet(item.Icon, Offer(item), Purse(books), InCurrency(FirstFee), InCurrency(LaterFee), Write, training);
        asking(true);
        await Director.I.Dialog.ShowDialog(sheet, sheet);
        asking(false);
        if (!sheet.IsBought)
            return PurchaseState.UserCancelled;
        await Listen();
        if (Answer is not (PurchaseState.Bought or PurchaseState.Deferred) and { } refusal)
            return refusal;
        var purchase = new StorePurchase($"{Guid.NewGuid():N}", productId);
        books = _books.Read();
        books.Open.Add(purchase);
        books.Sold.Add(new(Director.I.Common.UserId, productId));
        _books.Write(books);
        if (Answer is PurchaseState.Deferred)
        {
            ReportLater(purchase).Forget();
            return PurchaseState.Deferred;
        }
        _bought(purchase);
        return PurchaseState.Bought;
    }

    public void Rename(string former, string company)
    {
        var books = _books.Read();
        books.Sold = [.. books.Sold.Select(sale => sale.Company == former ? sale with { Company = company } : sale)];
        if (books.Seen.Remove(former, out int seen))
            books.Seen[company] = seen;
        _books.Write(books);
    }

    async Task ReportLater(StorePurchase purchase)
    {
        _deferred.Add(purchase);
        await Task.Delay(Deferral, GameClock.Unscaled);
        _deferred.Remove(purchase);
        _bought(purchase);
    }

    public void Confirm(StorePurchase purchase)
    {
        var books = _books.Read();
        books.Open.Remove(purchase);
        _books.WriteIfPossible(books); // or the next run hears of it again, and confirms it
    }
}
