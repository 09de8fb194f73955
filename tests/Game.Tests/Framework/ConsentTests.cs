/// <summary>
/// Checks that the answers of the consent service decide whether the menu shows its privacy row and
/// when the wait for advertisements ends. Law plays that service; it reaches the game through the
/// services given to the base constructor, and a test sets its answers before the game asks for
/// them.
/// </summary>
public class ConsentTests() : GameTest(services: new() { AdConsent = Service })
{
    sealed class Law : IAdConsent
    {
        /// <summary>
        /// Null makes GetStatusAsync throw before it returns a task, which is the case of a service
        /// that gives no answer; the menu must then hide the row instead of failing.
        /// </summary>
        public PrivacyOptionsRequirement? Status;
        public Task<PrivacyOptionsRequirement> GetStatusAsync() => Status is { } status
            ? Task.FromResult(status) : throw new InvalidOperationException("no answer");
        public bool CanRequestAds { get; set; }
        public Task<bool> ShowFormIfRequiredAsync(Action<bool> asking) => Task.FromResult(CanRequestAds);
        public Task ShowPrivacyOptionsAsync() => Task.CompletedTask;
        public void Reset() => CanRequestAds = false;
    }

    // It is static because an argument of the base constructor cannot use instance members. Its
    // state therefore outlives a single test, so each test first sets the answer it depends on.
    static readonly Law Service = new();

    [Theory]
    [InlineData(PrivacyOptionsRequirement.Required, true)]
    [InlineData(PrivacyOptionsRequirement.NotRequired, false)]
    [InlineData(null, false)]
    public void The_menu_offers_privacy_only_where_the_law_wants_it(PrivacyOptionsRequirement? status, bool isOffered)
    {
        Service.Status = status;
        var menu = Engine.Canvas.Add(new MenuDialog());
        menu.OpenDialog();
        Step(30);
        Assert.Equal(isOffered, menu.CooperationMenu.Parent!.Children.Any(row => row is { Name: "privacy", IsShown: true }));
    }

    [Fact]
    public async Task Advertisements_wait_until_the_player_has_agreed()
    {
        Service.CanRequestAds = false;
        var wait = GdprUtility.WaitCanRequestAds();
        await GdprUtility.LoadAndShowConsentFormIfRequired(_ => { });
        // The form has been dealt with, but CanRequestAds is still false, so the wait must not end
        // merely because a form was handled.
        Assert.False(wait.IsCompleted);
        Service.CanRequestAds = true;
        await GdprUtility.ShowPrivacyOptionsForm();
        await wait;
    }
}
