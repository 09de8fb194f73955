namespace Q8206.Shop;

/// <summary>An outside service at which players earn seals by doing something for others. It may fail or fall silent at every step.</summary>
public interface IOfferwall
{
    /// <summary>Answers whether the service accepts this game. It is asked before anything else.</summary>
    Task<bool> ConnectAsync(string sdkKey);

    /// <summary>Shows the jobs that there are, until the player closes them.</summary>
    /// <param name="placement">The place in the game from which the player comes.</param>
    /// <param name="asking">Called with true when the service's page is open. From then on nobody waits for the service, but for the player.</param>
    Task ShowAsync(string placement, Action<bool> asking);

    /// <summary>The seals that the player has earned and not yet received.</summary>
    Task<int> GetBalanceAsync();

    /// <summary>
    /// Takes seals from the balance; false when there are too few. If the same number is sent again, nothing more is taken, and the answer is the
    /// same.
    /// </summary>
    Task<bool> SpendAsync(string number, int seals);
}
