/*
 * Checks that a requested video pays its reward only when it was earned, and that the game goes on
 * as before whatever happens to the video. VideoTests drives Director.Ad with two Cinema doubles
 * whose start, load, showing and end can be made to fail or hang; FilmTests passes no services, so
 * there the game's own films play. A test prepares the double first, then calls Select, requests
 * the video and moves time on with Step. The doubles are static because they are handed to the
 * base constructor, and Dispose replaces them so that the next test gets fresh ones.
 */
using Q8206;
using Stage.Saves;

/// <summary>For tests of videos, in a game that can request them.</summary>
public abstract class VideoTest(OutsideServices? services = null) : GameTest(services: services)
{
    protected static void Select(int platform)
    {
        // Otherwise the test runner would wait for tasks that never end.
        TakeThread();
        // Not awaited, because in some tests the start fails or hangs for good; what comes of it
        // shows in the video request instead.
        _ = Director.I.Ad.SelectAdPlatform(platform);
    }

    /// <summary>What the request for a video has answered; null while it is playing.</summary>
    protected static bool? Answer(Task<bool> video) => video.IsCompleted ? video.Result : null;
}

public class VideoTests() : VideoTest(new() { FirstAdNetwork = Network, AdMediation = Other })
{
    /// <summary>A network in which every step can fail.</summary>
    sealed class Cinema : IAdNetwork, IRewardedAd
    {
        /// <summary>
        /// The defaults make a video that loads at once, is earned and ends. A test overrides only
        /// the steps that shall go wrong.
        /// </summary>
        public Task Start = Task.CompletedTask;
        /// <summary>
        /// Null means that the cinema hands out itself as the loaded ad; a task that holds null
        /// means that the network has no video to offer.
        /// </summary>
        public Task<IRewardedAd?>? Load;
        public Action<Action> Show = static earned => earned();
        public Task End = Task.CompletedTask;
        public int Loads;

        public Task StartAsync(string sdkKey) => Start;
        public void OpenDebugger() { }
        public Task<IRewardedAd?> LoadAsync(string adUnitId)
        {
            Loads++;
            return Load ?? Task.FromResult<IRewardedAd?>(this);
        }
        public Task ShowAsync(Action<bool> asking, Action earned, Action<AdRevenue> paid)
        {
            // The reward is earned before the end is returned, so an End that fails does so after
            // the reward was already earned.
            Show(earned);
            return End;
        }
    }

    static Cinema Network = new(), Other = new();

    readonly List<string> _seen = [];

    public override void Dispose()
    {
        (Network, Other) = (new(), new());
        base.Dispose();
    }

    // The source of the task is kept by nobody, so nothing can complete it.
    static Task Never => new TaskCompletionSource().Task;

    /// <summary>Requests a video in the middle of a battle at double speed, and notes the state in which the reward is given.</summary>
    Task<bool> Play(Action? reward = null)
    {
        Step(); // reads the volume from the save
        Director.Sound.SetBgmVolume(.7f);
        Time.Speed = 2;
        return Director.Ad.PlayVideo(AdVideo.ReLottery, () =>
        {
            // The noted volume tells two paths apart: 0 while a video has muted the music, 0.7
            // when a pass pays without showing one.
            _seen.Add($"paid at volume {Director.Sound.BgmVolume}{(Time.IsPaused ? " in a pause" : "")}");
            reward?.Invoke();
        });
    }

    /// <summary>Whatever has happened to the video, the game must go on as before.</summary>
    void GoesOn()
    {
        // Play has set the volume to 0.7 and the speed to 2. Music left muted, a game left paused,
        // a request still marked as playing or a loading dialog left open would all show here.
        Assert.Equal((.7f, 2, false, false, false), (Director.Sound.BgmVolume, Time.Speed, Time.IsPaused, Director.Ad.IsPlayingVideo,
            Director.Dialog.IsActiveLoadingDialog()));
    }

    [Theory]
    [InlineData("fine", true)]
    [InlineData("closed early", false)]
    [InlineData("refused", false)]
    [InlineData("cannot start", false)]
    [InlineData("silent", false)]
    [InlineData("never begins", false)]
    [InlineData("killed", false)]
    [InlineData("killed after the reward was earned", true)]
    public void A_video_pays_only_when_it_was_seen_and_the_game_always_goes_on(string what, bool pays)
    {
        // "fine" has no case and keeps the defaults.
        switch (what)
        {
            case "closed early": Network.Show = static _ => { }; break;
            case "refused": Network.Load = Task.FromResult<IRewardedAd?>(null); break;
            case "cannot start": Network.Start = Task.FromException(new InvalidOperationException("no such device")); break;
            case "silent": Network.Start = Never; break;
            // Neither a reward nor an end arrives, so the request can only finish if the game
            // stops waiting by itself.
            case "never begins": (Network.Show, Network.End) = (static _ => { }, Never); break;
            case "killed": (Network.Show, Network.End) = (static _ => { }, Task.FromException(new InvalidOperationException("gone"))); break;
            case "killed after the reward was earned": Network.End = Task.FromException(new InvalidOperationException("gone")); break;
        }
        Select(0);
        var video = Play();
        // After 1805 steps the game must have given up on a network that hangs. A start that is
        // merely slow is still waited for after 600 steps, as another test here shows.
        Step(30 * 60 + 5);
        Assert.Equal(pays, Answer(video));
        Assert.Equal(pays ? ["paid at volume 0"] : [], _seen);
        // The message appears exactly in those cases in which no reward was given.
        Assert.Equal(pays, Engine.Canvas.Find<CommonManagerDialog>() is null);
        GoesOn();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_closes_the_game_during_a_video_has_broken_nothing_and_keeps_what_he_has_earned(bool isEarned)
    {
        List<string> notes = [];
        var before = Fault.NoteHandler;
        // The handler is static, so the finally block puts the earlier one back even when an
        // assertion fails.
        Fault.NoteHandler = notes.Add;
        try
        {
            if (!isEarned)
                Network.Show = static _ => { };
            // This showing can end only through Director.Gone, with a cancellation, and that must
            // not be noted as a fault.
            Network.End = new TaskCompletionSource().Task.WaitAsync(Director.Gone);
            Select(0);
            Play().Forget();
            Step(5);
            Engine.Canvas.Destroy();
            Assert.Equal((isEarned ? 1 : 0, 0), (_seen.Count, notes.Count));
        }
        finally
        {
            Fault.NoteHandler = before;
        }
    }

    [Fact]
    public void A_reward_that_fails_is_heard_of_and_leaves_nothing_locked()
    {
        Select(0);
        var video = Play(static () => throw new InvalidOperationException("full"));
        Step(5);
        // The exception of the reward comes out of the request's own task, which wraps it in an
        // AggregateException.
        Assert.Equal("full", video.Exception?.InnerException?.Message);
        GoesOn();
        // A second request is refused while one is marked as playing, so its success shows that
        // the failed one was released.
        var next = Play();
        Step(5);
        Assert.True(Answer(next));
    }

    [Fact]
    public void A_reward_that_the_disk_refuses_comes_when_the_player_has_read_of_it()
    {
        Select(0);
        KeepErrors();
        int tries = 0;
        var video = Play(() =>
        {
            // Unlike other exceptions, a CommitException must not end the request. It stays open
            // while the message is shown, and closing the message runs the reward again, so tries
            // goes from 1 to 2.
            if (++tries == 1)
                throw new CommitException(new IOException());
        });
        Step(40);
        Assert.Null(Answer(video));
        Engine.Canvas.Find<CommonManagerDialog>()!.CloseDialog();
        Step(40);
        Assert.Equal((true, 2), (Answer(video), tries));
        GoesOn();
    }

    [Fact]
    public void A_film_is_shown_although_the_disk_refuses()
    {
        TakeThread();
        // The preferences lie in the save folder so that WithoutDisk, which renames that folder
        // while the action runs, takes them away as well.
        Engine.Preferences = new(Path.Combine(SaveFolder, "preferences.json"));
        Task film = null!;
        WithoutDisk(() => film = new FilmClub().ShowAsync(static _ => { }, static () => { }, static _ => { }));
        // An unfinished task means that the film is running; an error from the disk would have
        // completed it.
        Assert.False(film.IsCompleted);
    }

    [Fact]
    public void A_video_that_is_requested_while_the_service_starts_waits_for_it()
    {
        var start = new TaskCompletionSource();
        Network.Start = start.Task;
        Select(0);
        var video = Play();
        Step(600);
        Assert.True(Director.Dialog.IsActiveLoadingDialog() && Director.Ad.IsPlayingVideo);
        Assert.False(Answer(Play())); // only one video at a time
        start.SetResult();
        Step(5);
        Assert.True(Answer(video));
        GoesOn();
    }

    [Fact]
    public void Each_network_has_loads_of_its_own()
    {
        Network.Start = Never;
        // Number 0 picks Network and 2 picks Other, while the unknown 1 leaves Other in use.
        // Network hangs in its start and so must not be asked for a video.
        Select(0);
        Select(2);
        Select(1); // there is no network with this number
        Step(5);
        _ = Play();
        Step(5);
        Assert.Equal((0, 2), (Network.Loads, Other.Loads)); // the second load is for the next video
        Assert.Single(_seen);
    }

    [Fact]
    public void A_pass_pays_at_once()
    {
        Director.Common.IsSkipVideo = true;
        // Nothing was selected and no step follows the request, so the answer must be there as
        // soon as PlayVideo returns.
        Assert.True(Answer(Play()));
        Assert.Equal(["paid at volume 0.7"], _seen);
    }

    [Fact]
    public void Without_any_network_nothing_is_played()
    {
        // Without a call to Select there is no platform, and the request is refused at once.
        Assert.False(Answer(Play()));
        Assert.NotNull(Engine.Canvas.Find<CommonManagerDialog>());
        GoesOn();
    }
}

/// <summary>The films that belong to the game.</summary>
public class FilmTests : VideoTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Our_own_film_pays_at_its_end_and_is_left_by_two_taps_on_its_cross_alone(bool isLeft)
    {
        Select(0);
        var video = Director.Ad.PlayVideo(AdVideo.DiceShuffle);
        Step(5);
        var close = Engine.Canvas.Find<FilmPlayer>()!.Find<CloseButton>()!;
        // The back key must not close the film.
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        Step(14 * 60);
        Assert.False(video.IsCompleted);
        // Before the first tap the film has run for 5 + 1 + 840 = 846 steps. After a single tap
        // the remaining 80 or so carry it past its end, and it pays; a second tap ends it early
        // without a reward.
        for (int taps = isLeft ? 2 : 1; taps > 0; taps--) // the first tap only shows a warning
        {
            Tap(close.WorldPosition);
            Step(20);
        }
        Step(60);
        Assert.Equal(!isLeft, Answer(video));
        Assert.Null(Engine.Canvas.Find<FilmPlayer>());
        Assert.Equal(isLeft, Engine.Canvas.Find<CommonManagerDialog>() != null); // the message that explains why there is no reward
    }

    sealed class TornFilm(float at) : Film
    {
        public override float Seconds => 1;
        public override void Show(float elapsed) => _ = elapsed >= at ? throw new InvalidOperationException("torn") : 0;
    }

    /// <summary>
    /// The film lasts 1 second, so 0.5 fails in the middle and 1 fails in its last picture, just
    /// before it would count as seen.
    /// </summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(1)]
    public void An_error_in_a_film_ends_it_without_a_reward(float at)
    {
        bool isSeen = false;
        var end = Engine.Canvas.Add(new FilmPlayer(new TornFilm(at), () => isSeen = true)).Play();
        Step(90);
        Assert.Equal(("torn", false), (end.Exception?.InnerException?.Message, isSeen));
    }

    [Fact]
    public void Each_film_is_followed_by_another_also_after_a_restart()
    {
        ScriptLocalization.Load("English", "Film.Line1\tsoup\nFilm.Rookie1\trookie\nFilm.Courier1\tcourier");
        string[] films = [.. Enumerable.Range(0, 20).Select(_ =>
        {
            // A new FilmClub in each of the 20 rounds stands for a restart, so the place in the
            // sequence must be kept outside the object.
            new FilmClub().ShowAsync(static _ => { }, static () => { }, static _ => { }).Forget();
            Step(2);
            var player = Engine.Canvas.Find<FilmPlayer>()!;
            // The first line of text tells the films apart. Single also demands that exactly one
            // bubble is active at this moment.
            string first = player.Find<Film>()!.Children[0].Children.OfType<Bubble>().Single(static bubble => bubble.IsActive).Label.Text;
            player.Destroy();
            return first;
        })];
        Assert.Equal(["soup", "rookie", "courier"], films[..3]);
        Assert.Contains("soup", films[3..]); // after the last one
    }
}
