using Q8206.Network;
using Q8206.OfficeTop;
using static Q8206.ScriptLocalization;

namespace Q8206.Shop;

/// <summary>
/// Buys in the store, and delivers what the store reports as paid: from a sheet in the shop, or long after, wherever the player is by then.
/// Each purchase arrives once. Its number is saved in one commit with the goods, and only then it is confirmed; one that is reported again,
/// since the game was killed in between, is just confirmed.
/// </summary>
public sealed class PurchaseManager(IStore store)
{
    /// <summary>How many numbers are remembered. A store asks again only for the few that it has not seen confirmed.</summary>
    const int Remembered = 100;

    Task? _start, _answer;
    HomeTables? _tables;
    IReadOnlyList<StoreProduct> _products = [];

    /// <summary>Goods have arrived, which the shop has to show unless it has done so before.</summary>
    public event Action? Delivered;

    /// <inheritdoc cref="IStore.Rename"/>
    public void Rename(string former, string company) => store.Rename(former, company);

    /// <summary>
    /// Asks the store for its products and prices, and for purchases that have not arrived. Without an answer nothing is offered. If the store is
    /// still busy with the question of an earlier visit, the player does not wait again; a late answer counts as soon as it has come.
    /// </summary>
    public async Task Initialize(HomeTables tables)
    {
        _tables = tables;
        if (_answer is { IsCompleted: false })
            return;
        try
        {
            await (_answer = AskForProducts()).WaitAsync(Outside.Patience, GameClock.Unscaled);
        }
        catch (Exception error)
        {
            Fault.Note($"Store: {error.Message}");
        }
    }

    async Task AskForProducts()
    {
        if (_start is { IsCompletedSuccessfully: true })
            await store.RestoreAsync();
        else
            await (_start = store.StartAsync(purchase => Deliver(purchase).Forget()));
        _products = await store.GetProductsAsync([.. PurchaseData.All.Select(static item => item.Id)]);
    }

    /// <summary>Null when the store does not sell it now.</summary>
    public StoreProduct? GetProduct(PurchaseData item) => _products.FirstOrDefault(product => product.Id == item.Id);

    /// <summary>Opens the store's sheet for a product. If it is not bought at once, the player is told why.</summary>
    public async Task Buy(PurchaseData item)
    {
        var state = GetProduct(item) is null ? PurchaseState.ProductUnavailable : await Ask(item);
        if (state is PurchaseState.ExistingPurchasePending)
        {
            // Perhaps only the disk has refused it. If it arrives now, the player has what he wanted; if it had arrived before, he wants another.
            if (!await Restore() || NextToShow is not null)
                return;
            state = await Ask(item);
        }
        if (state is not PurchaseState.Bought)
            Tell(state);
    }

    /// <summary>
    /// Asks the store to report all purchases again that are paid but were not delivered. False when that failed; the player has been told.
    /// </summary>
    public async Task<bool> Restore()
    {
        if (_start is not { IsCompletedSuccessfully: true })
            return false;
        try
        {
            await Outside.Ask(_ => store.RestoreAsync());
            return true;
        }
        catch (Exception error)
        {
            Fault.Note($"Store: {error.Message}");
            Director.I.Dialog.OpenDialog(ErrorMessageList.PurchaseError_Title, ErrorMessageList.PurchaseRestoreError);
            return false;
        }
    }

    async Task<PurchaseState> Ask(PurchaseData item)
    {
        try
        {
            return await Outside.Ask(asking => store.BuyAsync(item.Id, asking));
        }
        catch (OperationCanceledException)
        {
            return PurchaseState.Deferred; // the store will report how it ended
        }
        catch (Exception error)
        {
            Fault.Note($"Store: {error.Message}");
            return PurchaseState.Unknown;
        }
    }

    /// <summary>
    /// How many more seals a pack holds than its price would buy in the smallest ones. It is only shown: prices are reckoned with in single
    /// precision, and halves go to the even neighbour.
    /// </summary>
    public long BonusOf(PurchaseData pack)
    {
        var smallest = PurchaseData.Of(ShopItemType.BC120);
        float single = PriceOf(smallest) / smallest.Seals, price = PriceOf(pack);
        return single <= 0 || price <= 0 ? 0 : pack.Seals - Math.Min(pack.Seals, (long)Math.Round((double)(price / single)));

        float PriceOf(PurchaseData item) => (float)(GetProduct(item)?.Price.Amount ?? 0);
    }

    static void Tell(PurchaseState state)
    {
        var (title, body) = state switch
        {
            PurchaseState.Deferred => (ErrorMessageList.PurchaseWait, ErrorMessageList.PurchaseWaitComplete),
            PurchaseState.PaymentRestricted => (ErrorMessageList.PurchaseLimit, ErrorMessageList.PurchaseUnauthorized),
            _ => (ErrorMessageList.PurchaseError_Title, state switch
            {
                PurchaseState.Unavailable => ErrorMessageList.PurchaseError_Body,
                PurchaseState.ExistingPurchasePending => ErrorMessageList.PurchaseAlready,
                PurchaseState.ProductUnavailable => ErrorMessageList.PurchaseTaboo,
                PurchaseState.SignatureInvalid => ErrorMessageList.PurchaseReceiptError,
                PurchaseState.UserCancelled => ErrorMessageList.PurchaseCancel,
                PurchaseState.PaymentDeclined => ErrorMessageList.PurchasePaidError,
                PurchaseState.DuplicateTransaction => ErrorMessageList.PurchaseAlreadyComplete,
                PurchaseState.Unknown => ErrorMessageList.PurchaseFailure,
                _ => ErrorMessageList.UnknownError,
            }),
        };
        var message = Director.I.Dialog.OpenDialog(title, body);
        if (state is PurchaseState.UserCancelled)
            message.Pass(); // the player has cancelled it himself, so the message closes by itself
    }

    async Task Deliver(StorePurchase purchase)
    {
        if (PurchaseData.All.FirstOrDefault(item => item.Id == purchase.ProductId) is not { } item)
        {
            Fault.Note($"The store has sold {purchase.ProductId}, which there is not."); // a later version may sell it
            return;
        }
        if (item.Passes.Count > 0)
            await Director.I.Time.Known; // a pass for a day begins at the server's time
        if (Director.I.Common.UserId == "")
            return; // there is no company yet; the store reports the purchase again
        if (await DiskNotice.Insist(() => Store(purchase, item)))
        {
            UserRestClient.KeepCopy();
            Director.I.Tracking.TrackEventAttribution(AttributionDefine.PerchaseFlag);
            Director.I.Tracking.TrackEventPurchaseAttribution(item.Type, GetProduct(item)?.Price ?? new(item.Revenue, "USD"), item.Revenue);
        }
        Delivered?.Invoke();
        store.Confirm(purchase);
    }

    /// <summary>Stores the purchase and its goods. False when that was done before.</summary>
    bool Store(StorePurchase purchase, PurchaseData item)
    {
        var delivered = DataStore.User.GetPurchases();
        if (delivered.Exists(one => one.Number == purchase.Number))
            return false;
        var goods = item.Goods(_tables!);
        delivered.Add(new()
        {
            Number = purchase.Number,
            Items = [.. goods.Select(static one => new MessageItemData { Id = one.Id, Type = one.Type, Quantity = (int)one.Quantity })],
        });
        DataStore.Together(() =>
        {
            Payment.Pay(goods, [.. _tables!.WorkerMaster.Values], PaymentType.Paid);
            DataStore.User.SetPurchases(delivered.TakeLast(Remembered));
        });
        return true;
    }

    /// <summary>The oldest delivery that the player has not been shown, if there is one.</summary>
    public static UserPurchaseData? NextToShow => DataStore.User.GetPurchases().Find(static one => one.Items.Count > 0);

    public static void SetShown(UserPurchaseData shown)
    {
        var delivered = DataStore.User.GetPurchases();
        delivered.Find(one => one.Number == shown.Number)?.Items.Clear();
        DataStore.User.SetPurchases(delivered);
    }
}
