namespace Q8206.Shop;

/// <summary>
/// An outside service that sells for money, everything as often as players like. It reports on the main thread, and may fail or fall silent at
/// every step.
/// </summary>
public interface IStore
{
    /// <summary>Ends when it can be used.</summary>
    /// <param name="bought">
    /// Told of every purchase that has been paid, whenever that happens, and in each run again until the purchase is confirmed.
    /// </param>
    Task StartAsync(Action<StorePurchase> bought);

    /// <summary>Which of these products it sells now, with their prices.</summary>
    Task<IReadOnlyList<StoreProduct>> GetProductsAsync(IReadOnlyCollection<string> ids);

    /// <summary>Lets the player buy something in the store's own sheet.</summary>
    /// <param name="asking">Called with true when the sheet is open, since the player may take his time, and with false when the store goes on by
    /// itself.</param>
    Task<PurchaseState> BuyAsync(string productId, Action<bool> asking);

    /// <summary>Reports once more what has been paid and not confirmed.</summary>
    Task RestoreAsync();

    /// <summary>To be called when the goods have been stored. The store then stops reporting the purchase.</summary>
    void Confirm(StorePurchase purchase);

    /// <summary>Tells the store that a company has got another id.</summary>
    void Rename(string former, string company) { }
}

/// <param name="Title">As the store writes it, in the player's language; so is <paramref name="PriceText"/>.</param>
public sealed record StoreProduct(string Id, string Title, string PriceText, StorePrice Price);

/// <param name="Number">Identifies the purchase.</param>
public sealed record StorePurchase(string Number, string ProductId);

/// <summary>What came of the wish to buy something.</summary>
public enum PurchaseState
{
    /// <summary>It has been paid. The goods follow when the store reports the purchase, see <see cref="IStore.StartAsync"/>.</summary>
    Bought,
    /// <summary>The payment takes a while.</summary>
    Deferred,
    PaymentRestricted, Unavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
    DuplicateTransaction, Unknown,
}
