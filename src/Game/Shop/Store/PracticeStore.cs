using Q8206.Data;
using Q8206.Util;
using Stage;

namespace Q8206.Shop;

/// <summary>
/// Stands in for a store and works like one: its sheet asks the player, its books keep every purchase until the game has confirmed it, and each
/// run hears again of the others. Only money never moves, and the sheet says so.
/// </summary>
public sealed class PracticeStore : IStore
{
    /// <summary>After which a deferred payment arrives, unless the game has ended before: then it has arrived by the next start.</summary>
    static readonly TimeSpan Deferral = TimeSpan.FromSeconds(20);

    sealed class Books
    {
        public List<StorePurchase> Open { get; set; } = [];
    }

    readonly ServiceBook<Books> _books = new("PracticeStore");
    Action<StorePurchase> _bought = static _ => { };

    /// <summary>What becomes of a purchase; null for a store that says nothing at all, whatever it is asked.</summary>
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
        _books.Read().Open.ForEach(_bought);
    }

    public async Task<IReadOnlyList<StoreProduct>> GetProductsAsync(IReadOnlyCollection<string> ids)
    {
        await Listen();
        return [.. PurchaseData.All.Where(item => ids.Contains(item.Id)).Select(Offer)];
    }

    /// <summary>In yen for those who read Japanese, in dollars for all others.</summary>
    static StoreProduct Offer(PurchaseData item)
    {
        const int Yen = 150, Round = 100, Small = 1000;
        if (DataStore.User.GetLocalize() is not Definition.LocalizeType.Japanese)
            return new(item.Id, item.Name, $"${item.Revenue}", new(item.Revenue, "USD"));
        decimal yen = Math.Ceiling(item.Revenue) * Yen;
        if (yen > Small)
            yen -= yen % Round;
        return new(item.Id, item.Name, $"¥{yen:N0}", new(yen, "JPY"));
    }

    public async Task<PurchaseState> BuyAsync(string productId, Action<bool> asking)
    {
        await Listen();
        if (_books.Read().Open.Exists(purchase => purchase.ProductId == productId))
            return PurchaseState.ExistingPurchasePending;
        var item = PurchaseData.All.First(item => item.Id == productId);
        var sheet = new StoreSheet(item.Icon, Offer(item));
        asking(true);
        await Director.I.Dialog.ShowDialog(sheet, sheet);
        asking(false);
        if (!sheet.IsBought)
            return PurchaseState.UserCancelled;
        await Listen();
        if (Answer is not (PurchaseState.Bought or PurchaseState.Deferred) and { } refusal)
            return refusal;
        var purchase = new StorePurchase($"{Guid.NewGuid():N}", productId);
        var books = _books.Read();
        books.Open.Add(purchase);
        _books.Write(books);
        if (Answer is PurchaseState.Deferred)
        {
            ReportLater(purchase).Forget();
            return PurchaseState.Deferred;
        }
        _bought(purchase);
        return PurchaseState.Bought;
    }

    async Task ReportLater(StorePurchase purchase)
    {
        await Task.Delay(Deferral, GameClock.Unscaled);
        _bought(purchase);
    }

    public void Confirm(StorePurchase purchase)
    {
        var books = _books.Read();
        books.Open.Remove(purchase);
        _books.Write(books);
    }
}
