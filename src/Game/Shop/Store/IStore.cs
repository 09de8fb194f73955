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

    /// <summary>What it sells of these now, and for how much.</summary>
    Task<IReadOnlyList<StoreProduct>> GetProductsAsync(IReadOnlyCollection<string> ids);

    /// <summary>Lets the player buy something in the store's own sheet.</summary>
    /// <param name="asking">Told true when the sheet is open, since the player may take his time, and false when the store goes on alone.</param>
    Task<PurchaseState> BuyAsync(string productId, Action<bool> asking);

    /// <summary>Reports once more what has been paid and not confirmed.</summary>
    Task RestoreAsync();

    /// <summary>The goods have been handed over and stored.</summary>
    void Confirm(StorePurchase purchase);

    /// <summary>A company goes on under another number.</summary>
    void Rename(string former, string company) { }
}

/// <param name="Title">As the store writes it, in the player's language; so is <paramref name="PriceText"/>.</param>
public sealed record StoreProduct(string Id, string Title, string PriceText, StorePrice Price);

/// <param name="Number">No other purchase has it.</param>
public sealed record StorePurchase(string Number, string ProductId);

/// <summary>What came of the wish to buy something.</summary>
public enum PurchaseState
{
    /// <summary>It has been paid; the purchase itself is reported by its own way.</summary>
    Bought,
    /// <summary>The payment takes a while.</summary>
    Deferred,
    PaymentRestricted, Unavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
    DuplicateTransaction, Unknown,
}
