using Q8206.Shop;

namespace Q8206.Util;

/// <summary>
/// The outside services that the game uses. Each has a replacement that works without an account. The program that starts the game can set others.
/// </summary>
public sealed record OutsideServices
{
    public IAttribution Attribution { get; init; } = new Nobody();
    public IAnalytics Analytics { get; init; } = new Nobody();
    public IAdConsent AdConsent { get; init; } = new Nobody();

    /// <summary>The server says which of the two shows rewarded videos.</summary>
    public IAdNetwork FirstAdNetwork { get; init; } = new FilmClub();

    /// <inheritdoc cref="FirstAdNetwork"/>
    public IAdNetwork AdMediation { get; init; } = new FilmClub();

    public IStore Store { get; init; } = new PracticeStore();
    public IOfferwall Offerwall { get; init; } = new PracticeOffers();

    /// <summary>Counts nothing, sends nothing and needs no consent.</summary>
    sealed class Nobody : IAttribution, IAnalytics, IAdConsent
    {
        public event Action<PushMessage>? MessageReceived { add { } remove { } }
        public void Start(string appToken) { }
        public void Track(string eventToken, StorePrice? revenue) { }
        public void TrackAdRevenue(AdPlatform source, AdRevenue revenue) { }
        public bool CanRequestAds => true;
        public Task<bool> StartAsync() => Task.FromResult(true);
        public void SetUserId(string userId) { }
        public void Log(string name, params (string Name, object Value)[] parameters) { }
        public Task<PrivacyOptionsRequirement> GetStatusAsync() => Task.FromResult(PrivacyOptionsRequirement.NotRequired);
        public Task<bool> ShowFormIfRequiredAsync(Action<bool> asking) => Task.FromResult(true);
        public Task ShowPrivacyOptionsAsync() => Task.CompletedTask;
        public void Reset() { }
    }
}

/// <summary>Finds out through which advertisement a player has come, and what he does later.</summary>
public interface IAttribution
{
    void Start(string appToken);
    void Track(string eventToken, StorePrice? revenue);
    void TrackAdRevenue(AdPlatform source, AdRevenue revenue);
}

/// <summary>Counts what players do, and can send them messages.</summary>
public interface IAnalytics
{
    /// <summary>Answers whether it can be used on this computer.</summary>
    Task<bool> StartAsync();

    /// <summary>May come on any thread.</summary>
    event Action<PushMessage>? MessageReceived;

    void SetUserId(string userId);
    void Log(string name, params (string Name, object Value)[] parameters);
}

/// <summary>A message from those who run the game.</summary>
/// <param name="Title">Null when there is nothing to show.</param>
/// <param name="WasOpened">Whether the player has already read it outside the game, and started the game from it.</param>
public sealed record PushMessage(string? Title, string? Body, bool WasOpened);

/// <summary>Whether the player must be able to change the consent to advertisements.</summary>
public enum PrivacyOptionsRequirement { Unknown, NotRequired, Required }

/// <summary>Asks players what advertisements may know about them, where the law requires it.</summary>
public interface IAdConsent
{
    Task<PrivacyOptionsRequirement> GetStatusAsync();

    /// <summary>As of the last question or form.</summary>
    bool CanRequestAds { get; }

    /// <summary>Answers, once the player is done, whether advertisements may be asked for.</summary>
    /// <param name="asking">Called with true when the form is open, since the player may take his time, and with false when the service goes on by
    /// itself.</param>
    Task<bool> ShowFormIfRequiredAsync(Action<bool> asking);

    Task ShowPrivacyOptionsAsync();

    /// <summary>Forgets what the player has answered.</summary>
    void Reset();
}

/// <summary>What a store took for a product.</summary>
/// <param name="Currency">Three letters, such as JPY.</param>
public sealed record StorePrice(decimal Amount, string Currency);
