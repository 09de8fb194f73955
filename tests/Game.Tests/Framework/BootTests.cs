/*
 * Runs the start of the game from the first scene through the logo to the title, with outside
 * services that work, fail or stay silent. Launch opens a save in a temporary folder, hands the
 * services to Director and begins the first scene. WaitFor then steps frames and returns how long
 * the wanted scene took, which the tests compare with a range. Broken, Form and Messenger stand in
 * for the services whose behaviour a test has to control.
 */
using Q8206;
using Q8206.Shop;

public sealed class BootTests : StageTest
{
    /// <summary>Services that throw errors, or never answer.</summary>
    sealed class Broken(bool isSilent) : IAnalytics, IAdConsent, IOfferwall
    {
        /// <summary>
        /// The loud variant throws during the call itself and returns no failed task, so the caller
        /// must guard the call as well as the await. The silent one returns a task that never
        /// completes.
        /// </summary>
        Task<T> Fail<T>() => isSilent ? new TaskCompletionSource<T>().Task : throw new InvalidOperationException("broken");
        public event Action<PushMessage>? MessageReceived { add { } remove { } }
        public Task<bool> StartAsync() => Fail<bool>();
        public void SetUserId(string userId) { }
        public void Log(string name, params (string Name, object Value)[] parameters) { }
        public Task<PrivacyOptionsRequirement> GetStatusAsync() => Fail<PrivacyOptionsRequirement>();
        public Task<bool> ShowFormIfRequiredAsync(Action<bool> asking) => Fail<bool>();
        public Task ShowPrivacyOptionsAsync() => Fail<bool>();
        public bool CanRequestAds => false;
        public void Reset() { }
        public Task<bool> ConnectAsync(string sdkKey) => Fail<bool>();
        public Task ShowAsync(string placement, Action<bool> asking) => Fail<bool>();
        public Task<int> GetBalanceAsync() => Fail<int>();
        public Task<bool> SpendAsync(string number, int seals) => Fail<bool>();
    }

    /// <summary>Asks for consent with a form that stays open until the test answers.</summary>
    sealed class Form : IAdConsent
    {
        public readonly TaskCompletionSource<bool> Answer = new();
        public Task<PrivacyOptionsRequirement> GetStatusAsync() => Task.FromResult(PrivacyOptionsRequirement.Required);
        public bool CanRequestAds => Answer.Task.IsCompleted;
        public Task<bool> ShowFormIfRequiredAsync(Action<bool> asking)
        {
            // The caller hears that a form is on the screen before it gets the task, which stays
            // open until the test sets Answer.
            asking(true);
            return Answer.Task;
        }
        public Task ShowPrivacyOptionsAsync() => Task.CompletedTask;
        public void Reset() { }
    }

    sealed class Messenger : IAnalytics
    {
        public event Action<PushMessage>? MessageReceived;
        public void Send(PushMessage message) => MessageReceived?.Invoke(message);
        public Task<bool> StartAsync() => Task.FromResult(true);
        public void SetUserId(string userId) { }
        public void Log(string name, params (string Name, object Value)[] parameters) { }
    }

    /// <summary>
    /// The test runner makes a new instance for each case, so no two cases share a save.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("brindlemoor-test").FullName;

    void Launch(OutsideServices? services = null)
    {
        // The store is opened before Director is launched, so that the game starts on the empty
        // test folder.
        DataStore.Open(_folder);
        Director.Launch(services).Scene.Begin(SceneName.First);
    }

    /// <summary>Seconds until a scene is entered.</summary>
    float WaitFor(SceneName scene)
    {
        // The wait gives up after 3600 frames, so a result of 60 seconds means that the scene
        // never came. A scene that is already current gives 0.
        int frames = 0;
        for (; Director.I.Scene.CurrentScene != scene && frames < 3600; frames++)
            Step();
        return frames / 60f;
    }

    public override void Dispose()
    {
        base.Dispose();
        // The store is closed before its folder is deleted, since files that are still open can
        // prevent the deletion.
        DataStore.Close();
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void Untouched_the_title_follows_the_logo_and_the_caution()
    {
        Launch();
        Assert.InRange(WaitFor(SceneName.Splash), 0.5f, 1);
        // This time counts from the splash scene, not from the launch, because each call of
        // WaitFor starts at zero.
        Assert.InRange(WaitFor(SceneName.Title), 11.3f, 11.6f);
        Assert.True(Director.I.Fade.IsFadeOut());
    }

    [Fact]
    public void A_tap_during_the_logo_goes_straight_to_the_title()
    {
        Launch();
        WaitFor(SceneName.Splash);
        Step(30);
        Tap(new System.Numerics.Vector2(320, 600));
        // At most 6 frames may pass after the tap, against more than 11 seconds without it.
        Assert.InRange(WaitFor(SceneName.Title), 0, 0.1f);
    }

    [Theory]
    [InlineData(Keys.Enter)]
    [InlineData(' ')]
    [InlineData(Keys.Escape)]
    public void So_does_a_key(int key)
    {
        Launch();
        WaitFor(SceneName.Splash);
        Step(30);
        Engine.Step([new(InputKind.KeyDown, Code: key)]);
        Assert.InRange(WaitFor(SceneName.Title), 0, 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_broken_or_silent_service_keeps_the_player_out(bool isSilent)
    {
        TakeThread(); // otherwise the test runner would wait for tasks that never end
        var broken = new Broken(isSilent);
        Launch(new() { Analytics = broken, AdConsent = broken, Offerwall = broken });
        // The upper limit of 11 seconds allows for waiting on a silent service, but not for
        // waiting without end.
        Assert.InRange(WaitFor(SceneName.Splash), 0.5f, 11);
    }

    [Fact]
    public void The_logo_waits_for_the_player_to_read_the_consent_form()
    {
        TakeThread();
        var form = new Form();
        Launch(new() { AdConsent = form });
        // Sixty seconds is the limit of WaitFor: the splash has not come while the form is open.
        // Once it is answered, 6 frames are enough.
        Assert.Equal(60, WaitFor(SceneName.Splash));
        form.Answer.SetResult(true);
        Assert.InRange(WaitFor(SceneName.Splash), 0, 0.1f);
    }

    [Fact]
    public void Messages_that_come_during_play_are_shown_once()
    {
        var messenger = new Messenger();
        Launch(new() { Analytics = messenger });
        WaitFor(SceneName.Splash);
        messenger.Send(new("Maintenance", "Tonight", WasOpened: false));
        // Only the first of the three messages leads to a notice: this one was already opened by
        // the player, and the next has neither title nor text.
        messenger.Send(new("Maintenance", "Tonight", WasOpened: true));
        messenger.Send(new(null, null, WasOpened: false));
        Step();
        Assert.Equal([("Maintenance", "Tonight")], ((NoDesktop)Engine.Desktop).Notices);
    }
}
