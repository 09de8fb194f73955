/*
 * Checks that seals earned with odd jobs reach the player's letters once, whatever the connection
 * does. Line wraps PracticeOffers and can hold back a request or an answer. Director.Offerwall
 * works on the shared Jobs, while other tests build an Offerwall around a service of their own.
 * The balance is stored in the preferences under "PracticeOffers", so tests set it by writing
 * there. Time passes only with Step, sixty of which make a second, and TakeThread has to come
 * before them.
 */
using Q8206;
using Q8206.Shop;

/// <summary>Seals from odd jobs, over a connection that loses some requests and some answers.</summary>
public class OfferwallTests() : GameTest(services: new() { Offerwall = Jobs })
{
    // With QuestionLost the service does not hear of the request until Found ends. With AnswerLost
    // it has already acted, but the game never learns of it.
    enum Fate { Arrives, QuestionLost, AnswerLost }

    /// <summary>The game's own replacement for the service, over a bad connection.</summary>
    sealed class Line : IOfferwall
    {
        readonly PracticeOffers _offers = new();

        public Fate Next;
        public bool IsClosed;

        /// <summary>Ends when a delayed request arrives after all.</summary>
        public TaskCompletionSource Found = new();
        /// <summary>
        /// Counts the attempts to connect, so that a test can tell whether several calls have
        /// shared one.
        /// </summary>
        public int Knocks;

        /// <summary>
        /// Replaces the stored state as a whole: 5 after 30 makes 5, not 35.
        /// </summary>
        public int Earned { set => Engine.Current.Preferences.Set("PracticeOffers", $$"""{"Balance":{{value}}}"""); }

        public Task<bool> ConnectAsync(string sdkKey)
        {
            Knocks++;
            return Task.FromResult(!IsClosed);
        }

        public Task ShowAsync(string placement, Action<bool> asking) => _offers.ShowAsync(placement, asking);

        public Task<int> GetBalanceAsync() => Lose(_offers.GetBalanceAsync);

        public Task<bool> SpendAsync(string number, int seals) => Lose(() => _offers.SpendAsync(number, seals));

        /// <summary>
        /// Takes a function instead of a task, because a task would already have reached the
        /// service before its request could be held back. Next is read again after the answer, so a
        /// change made in the meantime counts.
        /// </summary>
        async Task<T> Lose<T>(Func<Task<T>> ask)
        {
            if (Next is Fate.QuestionLost)
                await Found.Task;
            var answer = await ask();
            // Only payments answer with a bool, so a balance still comes through. Nobody can
            // complete the new source, which leaves the caller waiting for good.
            if (Next is Fate.AnswerLost && typeof(T) == typeof(bool))
                await new TaskCompletionSource().Task;
            return answer;
        }
    }

    // Static because it is handed to the base constructor, where no instance member can be used
    // yet.
    static readonly Line Jobs = new();

    static int InLetters => DataStore.User.GetLocalMessages().Sum(letter => letter.Items.Sum(item => item.Quantity));

    [Fact]
    public void Whatever_breaks_off_each_earning_comes_in_exactly_one_letter()
    {
        TakeThread();
        var random = new Random(5);
        int sum = 0;
        for (int i = 1; i <= 100; i++)
        {
            // The value of an assignment is what was assigned, so this works without a getter.
            // After three rounds 1 + 2 + 3 = 6 seals must have come.
            sum += Jobs.Earned = i;
            // The upper bound is exclusive: one to three visits break off before the one that goes
            // well.
            for (int visits = random.Next(1, 4); visits > 0; visits--)
            {
                Jobs.Next = (Fate)random.Next(3);
                Director.Offerwall.Collect().Forget();
                Step(3);
                DataStore.ClearSaveList(); // the game was killed here
            }
            // This visit has to finish whatever the broken ones have left, be it a balance not yet
            // spent or a booking not yet sent.
            Jobs.Next = Fate.Arrives;
            Director.Offerwall.Collect().Forget();
            Step(3);
            // An exact sum shows both mistakes: a lost earning makes it too small, one paid twice
            // too large.
            Assert.Equal(sum, InLetters);
            Assert.Empty(DataStore.User.GetBookings());
            Director.Dialog.RemoveAllDialog();
        }
    }

    /// <summary>Otherwise the next start, which would not know of the payment, would pay again.</summary>
    [Fact]
    public async Task A_payment_that_cannot_be_stored_is_not_made()
    {
        Engine.Preferences = new(Path.Combine(SaveFolder, "preferences.json"));
        Engine.Preferences.Set("PracticeOffers", """{"Balance":30}""");
        var offers = new PracticeOffers();
        WithoutDisk(() =>
        {
            // The second try uses the same number. If the first had left it marked as paid in
            // memory, this one would succeed instead of throwing.
            for (int visits = 0; visits < 2; visits++)
                Assert.ThrowsAny<IOException>(() => offers.SpendAsync("1", 30).GetAwaiter().GetResult());
        });
        // The values are asked for from left to right: 30 are still there, the same number can now
        // be paid, and then 0 remain.
        Assert.Equal((30, true, 0), (await offers.GetBalanceAsync(), await offers.SpendAsync("1", 30), await offers.GetBalanceAsync()));
    }

    [Fact]
    public async Task What_does_not_come_in_five_seconds_comes_with_the_next_visit()
    {
        TakeThread();
        Step();
        // Jobs outlives a single test, so its fate is set anew.
        Jobs.Next = Fate.Arrives;
        var slow = new Line { Earned = 30, Next = Fate.QuestionLost };
        var offers = new Offerwall(slow);
        var first = offers.Collect();
        // 298 steps are just short of five seconds. The five that follow pass the limit, and the
        // visit ends with 0.
        Step(5 * 60 - 2);
        Assert.False(first.IsCompleted);
        Step(5);
        Assert.Equal(0, await first);
        // The request arrives after its visit has given up. That visit must not write a letter any
        // more, and the 30 seals wait for the next one.
        slow.Found.SetResult();
        Step(5);
        Assert.Equal(0, InLetters);
        slow.Found = new();
        var second = offers.Collect();
        Step(60); // somebody is there: one waits for him again
        slow.Found.SetResult();
        Step(3);
        Assert.Equal((30, 30), (await second, InLetters));
    }

    [Fact]
    public void A_silent_service_gives_the_screen_and_the_music_back()
    {
        TakeThread();
        Step();
        // A volume that is neither 0 nor 1 shows that the old value comes back and not some
        // default.
        Director.Sound.SetBgmVolume(.6f);
        Jobs.Next = Fate.Arrives;
        var silent = new Offerwall(new PracticeOffers { IsSilent = true });
        var shown = silent.Show();
        Step(60);
        Assert.Equal((0f, true), (Director.Sound.BgmVolume, Director.Dialog.IsActiveLoadingDialog()));
        // Together with the second before, this makes 31, just over the half minute after which
        // the game gives up.
        Step(30 * 60);
        Assert.Equal((.6f, false, true), (Director.Sound.BgmVolume, Director.Dialog.IsActiveLoadingDialog(), shown.IsCompletedSuccessfully));
    }

    [Fact]
    public void If_the_service_refuses_the_game_the_player_is_back_at_once_and_has_earned_nothing()
    {
        TakeThread();
        Step();
        Director.Sound.SetBgmVolume(.6f);
        var closed = new Line { IsClosed = true, Earned = 5 };
        var offers = new Offerwall(closed);
        // All three need the connection and start at the same moment, yet the service is asked
        // only once. The 5 seals stay where they are.
        var all = Task.WhenAll(offers.Connect(), offers.Show(), offers.Collect());
        Step(3);
        Assert.Equal((true, .6f, false, 0, 1), (all.IsCompletedSuccessfully, Director.Sound.BgmVolume, Director.Dialog.IsActiveLoadingDialog(),
            InLetters, closed.Knocks));
        Assert.Null(Engine.Canvas.Find<OfferList>());
    }

    [Fact]
    public async Task Odd_jobs_come_again_with_each_month_and_pay_once_in_it()
    {
        TakeThread();
        Engine.Preferences.Set("PracticeOffers", """{"Balance":50,"Done":["shopkeeper"]}"""); // stored by a version in which jobs did not come again
        var offers = new PracticeOffers();
        var month = new DateTimeOffset(2027, 2, 1, 3, 0, 0, TimeSpan.FromHours(9));
        // A month begins at three in the morning, nine hours ahead of UTC. At first two jobs are
        // open and bring 110, from 50 to 160; all three bring 160. After the jump of nine years
        // March is still done, so it pays nothing, but April pays although it lies before the
        // latest visit.
        foreach (var (time, open, balance) in new[]
        {
            (month.AddMinutes(-10), 2, 160), (month.AddMinutes(-5), 0, 160), (month, 3, 320),
            (month.AddDays(27), 0, 320), (month.AddMonths(1), 3, 480),
            (month.AddYears(9), 3, 640), (month.AddMonths(1), 0, 640), (month.AddMonths(2), 3, 800), // the clock was wrong for a while
        })
        {
            Director.Time.Synchronise(time.ToUnixTimeSeconds());
            offers.ShowAsync("", static _ => { }).Forget();
            Step(60);
            var list = Engine.Canvas.Find<OfferList>()!;
            // The list is fixed before the first tap, because a job that is done loses its active
            // button and would drop out of a lazy query.
            var jobs = OddJob.All.Select(job => Find(list, $"Do{job.Host}")!).Where(button => button.IsActive).ToList();
            Assert.Equal(open, jobs.Count);
            foreach (var job in jobs)
            {
                job.Tap();
                Step(60);
            }
            Assert.Equal(balance, await offers.GetBalanceAsync());
            Director.Dialog.RemoveAllDialog();
            Step(60);
        }
    }

    // Looks at the node itself, then through its children in depth, and gives null if no button
    // has that name.
    static ButtonBase? Find(Node node, string name) => node is ButtonBase button && node.Name == name
        ? button : node.Children.Select(child => Find(child, name)).FirstOrDefault(found => found is not null);
}
