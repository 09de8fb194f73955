/*
 * Checks which game events reach the attribution and analytics services, and in what form. One
 * Listener plays both services, so its Heard list keeps the reports to both in the order in which
 * they are made. The tests call TrackingManager directly and compare that list with the expected
 * texts; an event that is not reported leaves no entry. Settings.Current is static and outlives a
 * test, so the constructor fills it and Dispose puts a fresh one in its place.
 */
using Q8206;

public sealed class TrackingTests : GameTest
{
    /// <summary>Replaces both services, and writes down what is reported to them.</summary>
    sealed class Listener : IAttribution, IAnalytics
    {
        public readonly List<string> Heard = [];
        /// <summary>
        /// Empty accessors satisfy the interface without keeping a handler, so this listener
        /// delivers no push messages.
        /// </summary>
        public event Action<PushMessage>? MessageReceived { add { } remove { } }
        public Task<bool> StartAsync() => Task.FromResult(true);
        public void Start(string appToken) { }
        public void Track(string eventToken, StorePrice? revenue) =>
            Heard.Add(revenue is null ? eventToken : $"{eventToken} {revenue.Amount} {revenue.Currency}");
        public void TrackAdRevenue(AdPlatform source, AdRevenue revenue) => Heard.Add($"{source} pays {revenue.Amount} {revenue.Currency}");
        public void SetUserId(string userId) => Heard.Add("user " + userId);
        public void Log(string name, params (string Name, object Value)[] parameters) =>
            Heard.Add(string.Join(' ', [name, .. parameters.Select(parameter => $"{parameter.Name}={parameter.Value}")]));
    }

    readonly Listener _listener = new();
    readonly TrackingManager _tracking;

    public TrackingTests()
    {
        _tracking = new(_listener, _listener);
        // BC_0120 is reported by its token k4tr9w, while names that are absent here, such as
        // Buy15, are heard under the name itself.
        Settings.Current = new() { EventLog = true, EventTokens = { ["Login"] = "", ["BC_0120"] = "k4tr9w" } };
    }

    public override void Dispose()
    {
        Settings.Current = new();
        base.Dispose();
    }

    [Fact]
    public void Only_what_has_an_event_is_sent()
    {
        // Of the ranks 9 to 16 only 9, 10 and 15 are reported.
        for (int rank = 9; rank <= 16; rank++)
            _tracking.TrackEventCompanyRankAttribution(rank);
        foreach (var (world, stage) in new[] { (1, 1), (10, 3), (11, 1), (3, 4), (0, 0) })
            _tracking.TrackEventClearWorldAttribution(world, stage);
        foreach (int id in new[] { 4, 8, 13, 20 })
            _tracking.TrackEventBuyCharacterAttribution(id);
        // The cast accepts numbers without a named value, so the manager itself has to leave out
        // what has no event: two of these three packs are heard.
        foreach (int pack in new[] { 0, 4, 5 })
            _tracking.TrackEventPpAttribution((PotentialShopBuy)pack);
        foreach (int video in new[] { 0, 1, 10, 11 })
            _tracking.TrackEventAdVideoAttribution((AdVideo)video);
        _tracking.TrackEventAttribution(AttributionDefine.Login);
        Assert.Equal(["CompanyRank_009", "CompanyRank_010", "CompanyRank_015", "ClearWorld_01_01", "ClearWorld_10_03", "Buy04", "Buy13",
            "PP_0100", "PP_5000", "AdVideo_Stamina", "AdVideo_BattleSpeedUp"], _listener.Heard);
    }

    [Theory]
    [InlineData(ShopItemType.BC120, 160, "JPY", "k4tr9w 160 JPY")]
    [InlineData(ShopItemType.Character05, 9, "EUR", "Buy15 1.99 USD")]
    public void Purchases_are_counted_in_currencies_that_the_service_knows(ShopItemType item, int price, string currency, string expected)
    {
        // JPY is reported with its own amount; for EUR the last argument is sent instead, as 1.99
        // USD.
        _tracking.TrackEventPurchaseAttribution(item, new(price, currency), 1.99m);
        // Item 18 has no event, so the list must still hold a single entry.
        _tracking.TrackEventPurchaseAttribution((ShopItemType)18, new(price, currency), 1.99m);
        Assert.Equal([expected], _listener.Heard);
    }

    [Fact]
    public void Analytics_hear_of_the_player_and_of_each_result()
    {
        // There is no user id yet, so this call must report nothing.
        _tracking.SetUserIdAnalytics();
        Director.Common.UserId = "u1";
        _tracking.SetUserIdAnalytics();
        DataStore.User.SetCompanyLevel(7);
        // The two numbers are padded to two digits and joined: 3 and 2 give 0302.
        _tracking.TrackEventFirstPlayAnalytics(3, 2);
        _tracking.TrackEventPlayResultAnalytics(10, 3, true, 4, 12);
        // In debug mode the login is held back, which is why the expected list ends with the play
        // result.
        _tracking.IsDebug = true;
        _tracking.TrackEventLoginAnalytics();
        Assert.Equal(["user u1", "play_first play_id=0302 level=7", "play_result play_id=1003 result=True clear_count=4 level=12"], _listener.Heard);
    }

    [Fact]
    public void A_log_that_cannot_be_written_disturbs_nobody()
    {
        // The folder does not exist, and there is no assertion: the test passes when the failed
        // write throws nothing.
        var log = new EventLog(Path.Combine(Path.GetTempPath(), "no such folder", "events.log"));
        new TrackingManager(log, log).TrackEventLoginAnalytics();
    }
}
