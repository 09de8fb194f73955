namespace Q8206.Shop;

/// <summary>An outside service at which players earn seals by doing something for others. It may fail or fall silent at every step.</summary>
public interface IOfferwall
{
    /// <summary>Answers whether the game is let in. Nothing else is asked of the service before.</summary>
    Task<bool> ConnectAsync(string sdkKey);

    /// <summary>Shows what there is to do, until the player has had enough.</summary>
    /// <param name="placement">From which place in the game the player comes.</param>
    /// <param name="asking">Told true when its page is open, since the player may take his time.</param>
    Task ShowAsync(string placement, Action<bool> asking);

    /// <summary>Seals that the player has earned and that nobody has taken yet.</summary>
    Task<int> GetBalanceAsync();

    /// <summary>Takes seals out of the balance; false when there are too few. A number counts once: asked again, it answers the same.</summary>
    Task<bool> SpendAsync(string number, int seals);
}
