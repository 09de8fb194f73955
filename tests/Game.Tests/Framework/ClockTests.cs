/*
 * Checks the game's clock, which takes its time from the server and then runs on by a source of
 * elapsed seconds, and what depends on it: stamina, passes, video gifts and floor openings. The
 * field _real is that source, and Pass moves it forward and steps one frame. Most tests first
 * write times relative to Now into DataStore, then call Common.Init and let Clock.Synchronise play
 * the server's answer. Return does all this for a logged-in player with saved stamina.
 */
using Q8206.Shop;

public class ClockTests : GameTest
{
    const long Now = 1_700_000_000, Interval = Define.StaminaRecoverySecond;

    double _real;

    TimeManager Clock => Director.Time;
    CommonManager Common => Director.Common;

    public ClockTests()
    {
        // The source reads the field at each call, so changing _real is enough to let time pass.
        Time.RealSource = () => _real;
        DataStore.User.SetId("u1");
    }

    /// <summary>A save that was last written some seconds ago. Then the server tells its time.</summary>
    void Return(int stamina, long secondsAgo)
    {
        DataStore.User.SetStamina(stamina);
        DataStore.User.SetStaminaTime(Now - secondsAgo);
        LogIn();
        Clock.Synchronise(Now);
    }

    void LogIn()
    {
        Common.Init();
        // Before this is set, the clock stores no stamina, so tests of recovery need it.
        Common.IsLogin = true;
    }

    void Pass(double seconds)
    {
        _real += seconds;
        Step();
    }

    [Fact]
    public void Time_counts_whole_seconds_since_the_servers_answer()
    {
        _real = 5.5;
        Assert.Equal(0, Clock.GetNowTime());
        Clock.Synchronise(Now);
        _real = 16.2;
        Step();
        // From 5.5 to 16.2 are 10.7 seconds, which count as 11. Local time is nine hours ahead of
        // the server's.
        Assert.Equal((Now + 11, Now + 11 + 9 * 3600), (Clock.GetNowTime(), Clock.GetNowLocalTime()));
    }

    [Fact]
    public async Task An_unreadable_time_is_ignored_but_counts_as_an_answer()
    {
        var (ask, isAnswered) = (TimeManager.AskServer, false);
        // AskServer is static, so the finally block must restore it, or later tests would get this
        // answer of 0.
        TimeManager.AskServer = static _ => Task.FromResult<long?>(0);
        try
        {
            isAnswered = await Clock.UpdateServerTime(isBackGround: true);
        }
        finally
        {
            TimeManager.AskServer = ask;
        }
        Step();
        Assert.Equal((true, false, 0, 0), (isAnswered, Clock.IsInitTime, Clock.GetNowTime(), Common.Stamina));
    }

    /// <summary>
    /// The first row, with an interval of 300 seconds: 1000 seconds hold three intervals, so 10
    /// becomes 13. The remaining 100 seconds leave 200 to wait, and the saved time moves to 100
    /// seconds before Now so that they are not lost.
    /// </summary>
    [Theory]
    [InlineData(10, 1_000, 13, 200, -100)] // the interval that has begun goes on
    [InlineData(0, 100_000, 30, 0, 0)]
    [InlineData(29, 299, 29, 1, -299)]
    [InlineData(40, 5_000, 40, 0, -5_000)] // it stays above the maximum, but does not grow
    [InlineData(10, -500, 10, 300, 0)] // the save was written by a clock that was ahead
    public void Stamina_returns_by_one_every_five_minutes(int saved, long secondsAgo, int expected, long next, long savedTime)
    {
        Return(saved, secondsAgo);
        Assert.Equal((expected, next, Now + savedTime),
            (Common.Stamina, Clock.ChangeStaminaRecoveryTime.CurrentValue, DataStore.User.GetStaminaTime()));
    }

    [Fact]
    public void What_was_spent_from_a_full_bar_stays_spent_when_the_server_tells_its_time_again()
    {
        Return(30, 100_000);
        Pass(60);
        // Recovery starts anew when the full bar is broken, so 299 seconds later one second is
        // missing. Counting from an older time would fill the bar again at the next
        // synchronisation.
        Common.AddStamina(-5, true);
        Pass(Interval - 1);
        Clock.Synchronise(Now + 60 + Interval - 1);
        Assert.Equal((25, 1), (Common.Stamina, Clock.ChangeStaminaRecoveryTime.CurrentValue));
        Pass(1);
        Assert.Equal(26, Common.Stamina);
    }

    sealed class Moved(int days) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow().AddDays(days);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(30)]
    public void Moving_the_computers_clock_gains_and_loses_nothing(int days)
    {
        Return(10, 0);
        // Only the calendar jumps; the elapsed seconds in _real do not. So 100 seconds count as
        // 100, whichever way the date moved.
        Time.Calendar = new Moved(days);
        Pass(100);
        Assert.Equal((10, Interval - 100, Now + 100), (Common.Stamina, Clock.ChangeStaminaRecoveryTime.CurrentValue, Clock.GetNowTime()));
    }

    [Fact]
    public void A_pass_runs_out_by_the_servers_clock_and_waits_for_it()
    {
        // The start is chosen so that the pass ends two seconds after Now.
        DataStore.User.SetStaminaSkipTime(Now + 2 - Define.StaminaSkipTime);
        DataStore.User.SetStamina(7);
        Common.Init();
        Step(60);
        // Until the server has answered, the pass counts as active but shows no remaining time.
        Assert.Equal((true, 0), (Common.IsSkipStamina, Clock.RemainingTimeStaminaSkip.CurrentValue));
        DataStore.User.SetStaminaTime(Now);
        Clock.Synchronise(Now);
        Step(31);
        Assert.Equal(2, Clock.RemainingTimeStaminaSkip.CurrentValue);
        Common.AddStamina(-5, true);
        // Spending takes nothing while the pass is active, so the stamina is still 7.
        Assert.Equal(7, Common.Stamina);
        Pass(2);
        Step(31);
        Assert.Equal((false, 0, 7), (Common.IsSkipStamina, Clock.RemainingTimeStaminaSkip.CurrentValue, Common.Stamina));
    }

    [Theory]
    [InlineData(-3650, TimeManager.Day)] // the computer has lost its time
    [InlineData(3650, 0)]
    public void A_wrong_clock_takes_no_time_from_a_pass(int days, long shown)
    {
        DataStore.User.SetVideoSkipTime(Now - TimeManager.Hour);
        Common.Init();
        // The pass began an hour before Now and lasts a day. A clock ten years behind shows at
        // most the full day, and one ten years ahead shows 0. In both cases the right time then
        // brings back the 23 hours, so the stored start must survive a wrong clock.
        foreach (var (now, left) in ((long, long)[])[(Now + days * TimeManager.Day, shown), (Now, 23 * TimeManager.Hour)])
        {
            Clock.Synchronise(now);
            Step(31);
            Assert.Equal((left > 0, left), (Common.IsSkipVideo, Clock.RemainingTimeVideoSkip.CurrentValue));
        }
    }

    [Fact]
    public void A_pass_ends_with_its_company()
    {
        Clock.Synchronise(Now);
        DataStore.User.SetStaminaSkipTime(Now);
        DataStore.User.SetVideoSkipTime(Now);
        Common.Init();
        Step(60);
        Assert.True(Common.IsSkipStamina && Common.IsSkipVideo);
        // The clock stays synchronised, so the passes can only end because Init finds no start
        // times any more.
        DataStore.DeleteAllFiles();
        Common.Init();
        Step(60);
        Assert.Equal((false, false, 0), (Common.IsSkipStamina, Common.IsSkipVideo, Clock.RemainingTimeStaminaSkip.CurrentValue));
    }

    [Fact]
    public void What_was_spent_before_the_time_was_known_stays_spent()
    {
        DataStore.User.SetStamina(30);
        DataStore.User.SetStaminaTime(Now - 100_000);
        LogIn();
        // The player spends while the saved time is still 100,000 seconds old. If the later
        // synchronisation counted from there, it would fill the bar; instead, recovery starts at
        // the answer, and one interval gives 26.
        Common.AddStamina(-5, true);
        Clock.Synchronise(Now);
        Assert.Equal((25, 0), (Common.Stamina, Clock.GetNowTime() - Now));
        Pass(Interval);
        Assert.Equal(26, Common.Stamina);
    }

    /// <summary>The server's clock was four years ahead when these times were stored.</summary>
    [Fact]
    public void Start_times_in_the_future_are_set_to_the_present()
    {
        const long ahead = Now + 4 * 365 * TimeManager.Day;
        DataStore.User.SetStaminaVideoTime(ahead);
        DataStore.User.SetOfflineTime(ahead);
        VideoGift.Seals.SetTime(ahead);
        VideoGift.TalentPoints.SetTime(Now - TimeManager.Hour);
        DataStore.Office.SetFloorDataList([new() { Id = 1, OpenTime = Now - 5 }, new() { Id = 2, OpenTime = ahead }]);
        Common.Init();
        Clock.Synchronise(Now);
        Assert.Equal(Now, DataStore.User.GetOfflineTime());
        // A start moved to the present means a full wait again, so the seals need all 4 hours. The
        // talent points started an hour ago, which is left alone, so 3 remain.
        Assert.Equal((Define.StaminaVideoInterval, 4 * TimeManager.Hour, 3 * TimeManager.Hour),
            (StaminaRefill.VideoWait, VideoGift.Seals.Wait, VideoGift.TalentPoints.Wait));
        Assert.Equal([Now - 5, Now], DataStore.Office.GetFloorDataList().Select(floor => floor.OpenTime));
    }

    [Fact]
    public void The_clock_stores_nothing_before_the_login()
    {
        Common.Init();
        Clock.Synchronise(Now);
        // Two intervals pass, enough to change the stamina, yet no key is written without a login.
        Pass(600);
        Assert.False(DataStore.User.ExistsKey(UserDataKind.Stamina));
    }

    [Fact]
    public void The_running_clock_costs_no_memory()
    {
        Return(10, 0);
        DataStore.User.SetVideoSkipTime(Now);
        Common.UpdateVideoSkip();
        // Two seconds of warm-up keep allocations that happen only once out of the measurement.
        for (int i = 0; i < 120; i++)
            Pass(1 / 60.0);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 600; i++)
            Pass(1 / 60.0);
        // Ten seconds of frames may allocate 1,000 bytes in all, less than two per frame, so even
        // one small object in each frame would fail.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1_000);
    }
}
