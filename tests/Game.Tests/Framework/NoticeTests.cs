/// <summary>
/// Checks when notices are scheduled, shown, stored and reported as missed. Director.Time holds the
/// game's time, set by Synchronise, while Watch replaces the calendar clock against which notices
/// fall due. A typical test schedules notices, moves the focus with TurnTo, puts Watch forward and
/// steps the engine, so that it looks at the schedule again. ReScheduleNotifications plays the part
/// of the next start and fills Missed.
/// </summary>
public class NoticeTests : GameTest
{
    /// <summary>A clock that the test can set.</summary>
    sealed class Watch : TimeProvider
    {
        public DateTimeOffset At = new(2026, 12, 23, 22, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => At;
        public TimeZoneInfo Zone = TimeZoneInfo.Utc;
        public override TimeZoneInfo LocalTimeZone => Zone;
    }

    const long Now = 1_700_000_000, Interval = Define.StaminaRecoverySecond;

    readonly Watch _watch = new();

    NotificationManager Notice => Director.Notice;
    /// <summary>
    /// Needs NoDesktop as the engine's desktop, which keeps the notices in a list where a test can
    /// read them.
    /// </summary>
    List<(string, string)> Shown => ((NoDesktop)Engine.Desktop).Notices;

    public NoticeTests()
    {
        Time.Calendar = _watch;
        Director.Common.IsLogin = true;
        Director.Time.Synchronise(Now);
    }

    /// <summary>
    /// At keeps an offset of zero and the zone is UTC unless a test changes it, so the difference
    /// in ticks is just the time left.
    /// </summary>
    double DueIn(int id) => TimeSpan.FromTicks(Notice.Schedule[id].Ticks - _watch.At.Ticks).TotalSeconds;

    /// <summary>
    /// A focus event with code 1 means that the game comes to the front, 0 that another window
    /// does.
    /// </summary>
    void TurnTo(bool game) => Engine.Step([new(InputKind.Focus, Code: game ? 1 : 0)]);

    /// <summary>
    /// The bar holds 30, so 25 lacks five points. Each takes one Interval, and the 60 seconds
    /// already gone are taken off: 5 * Interval - 60.
    /// </summary>
    [Theory]
    [InlineData(25, 60, 5 * Interval - 60)]
    [InlineData(29, 60, Interval - 60)]
    [InlineData(25, 0, 5 * Interval)]
    public void Full_stamina_is_announced_for_the_second_when_it_will_be(int stamina, long secondsAgo, double expected)
    {
        DataStore.User.SetStaminaTime(Now - secondsAgo);
        Director.Common.SetStamina(stamina, false);
        Director.Time.Synchronise(Now);
        Notice.PushStaminaMax();
        // The second push must replace the first, not stand beside it.
        Notice.PushStaminaMax();
        Assert.Equal([1000], Notice.Schedule.Keys);
        Assert.Equal(expected, DueIn(1000));
    }

    /// <summary>
    /// Both nights start at 22:00 UTC, and the clocks change at 01:00 UTC. Five real hours move the
    /// local clock from 23:00 to 05:00 in March, but from 00:00 to 04:00 in October. A due time
    /// reckoned in local time would thus be an hour off.
    /// </summary>
    [Theory]
    [InlineData(3, 28)]
    [InlineData(10, 24)]
    public void A_night_in_which_clocks_are_put_on_or_back_brings_no_notice_early_or_late(int month, int day)
    {
        // Week 5 in a floating rule means the last such weekday of the month, even if there are
        // only four.
        static TimeZoneInfo.TransitionTime LastSunday(int month, int hour) =>
            TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new(1, 1, 1, hour, 0, 0), month, 5, DayOfWeek.Sunday);
        var summer = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1),
            LastSunday(3, 2), LastSunday(10, 3));
        _watch.Zone = TimeZoneInfo.CreateCustomTimeZone("Here", TimeSpan.FromHours(1), null, null, null, [summer]);
        _watch.At = new(2026, month, day, 22, 0, 0, TimeSpan.Zero);
        Notice.AddLocalNotification(NoticeType.StaminaMax, "Full", "", 5 * TimeManager.Hour);
        TurnTo(game: false);
        // 4.9 hours are just too few; the .1 added below makes up the five.
        _watch.At = _watch.At.AddHours(4.9);
        Step(70);
        Assert.Empty(Shown);
        _watch.At = _watch.At.AddHours(.1);
        Step(70);
        Assert.Single(Shown);
    }

    [Fact]
    public void Spending_from_a_full_bar_counts_a_whole_first_interval()
    {
        Director.Common.SetStamina(30, false);
        Step();
        // One point is missing from now on, and recovery only starts with this spending, so
        // nothing is taken off the interval.
        Director.Common.AddStamina(-1, true);
        Assert.Equal(Interval, DueIn(1000));
    }

    [Fact]
    public void Each_floor_has_its_own_notice_and_the_bag_none_once_it_is_full()
    {
        Notice.PushExpandOffice(3, 600);
        Notice.PushExpandOffice(5, 600);
        // After 13 hours away the bag is already full, so the push below has nothing left to
        // announce.
        DataStore.User.SetOfflineTime(Now - 13 * 3600);
        Notice.PushOfflineRewardMax();
        Assert.Equal([2003, 2005], Notice.Schedule.Keys);
        Notice.DeleteExpandOffice(3);
        Assert.Equal([2005], Notice.Schedule.Keys);
        // The setting stops later pushes only; the notice for floor 5 has to be deleted by the
        // call below.
        DataStore.User.SetPushExpand(false);
        Notice.DeleteAllExpandOffice();
        Notice.PushExpandOffice(3, 600);
        Assert.Empty(Notice.Schedule);
    }

    [Fact]
    public void Notices_are_shown_only_while_another_window_is_in_front()
    {
        Notice.AddLocalNotification(NoticeType.OfficeExpand, 1, "during play", "", 5);
        Notice.AddLocalNotification(NoticeType.OfficeExpand, 2, "away", "", 50);
        // The first notice falls due while the game is in front, so it is dropped: it is neither
        // shown later nor reported as missed.
        _watch.At += TimeSpan.FromSeconds(10);
        Step(61);
        TurnTo(game: false);
        _watch.At += TimeSpan.FromSeconds(50);
        Step(61);
        Assert.Equal([("away", "")], Shown);
        Notice.ReScheduleNotifications();
        Assert.Empty(Notice.Missed);
    }

    [Fact]
    public void Notices_are_shown_even_if_they_cannot_be_stored()
    {
        // Nothing can be written to this path, so the schedule has to work from memory, and the
        // first notice must not come twice.
        Engine.Preferences = new("/nowhere/preferences.json");
        for (int i = 1; i <= 2; i++)
            Notice.AddLocalNotification(NoticeType.OfficeExpand, i, $"{i}", "", 50 * i);
        TurnTo(game: false);
        for (int i = 0; i < 2; i++)
        {
            _watch.At += TimeSpan.FromSeconds(60);
            Step(61);
        }
        Assert.Equal([("1", ""), ("2", "")], Shown);
    }

    [Fact]
    public void Notices_that_the_computer_cannot_show_appear_at_the_next_start()
    {
        ((NoDesktop)Engine.Desktop).HasNotices = false;
        Notice.AddLocalNotification(NoticeType.OfficeExpand, 1, "away", "", 50);
        TurnTo(game: false);
        _watch.At += TimeSpan.FromSeconds(60);
        Step(61);
        // Coming back to the game must not discard the notice that could not be shown; the next
        // start still has to report it.
        TurnTo(game: true);
        Step(61);
        Notice.ReScheduleNotifications();
        Assert.Equal("away", Assert.Single(Notice.Missed).Title);
    }

    [Fact]
    public void The_next_start_keeps_what_is_to_come_and_tells_once_what_fell_due()
    {
        // The seconds also serve as index, giving the keys 2100, 2105 and 2111. After 100 seconds
        // the first is reported as missed, the third, 11 seconds ahead, stays, and the second,
        // only 5 ahead, is in neither list.
        foreach (int seconds in new[] { 100, 105, 111 })
            Notice.AddLocalNotification(NoticeType.OfficeExpand, seconds, $"{seconds}", "「漆」", seconds);
        TurnTo(game: false);
        _watch.At += TimeSpan.FromSeconds(100);
        Notice.ReScheduleNotifications();
        Assert.Equal([2111], Notice.Schedule.Keys);
        Assert.Equal(("100", "「漆」"), (Assert.Single(Notice.Missed).Title, Notice.Missed[0].Message));
        Notice.ReScheduleNotifications();
        Assert.Empty(Notice.Missed);
        Assert.Equal([2111], Notice.Schedule.Keys);
    }

    /// <summary>
    /// An object instead of an array, text that breaks off, and an array with entries of the wrong
    /// kind or with fields missing.
    /// </summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("[")]
    [InlineData("""[1, null, "x", "{\"id\":9}", "{\"id\":2,\"index\":1,\"ticks\":9}"]""")]
    public void A_damaged_schedule_is_ignored(string stored)
    {
        Engine.Preferences.Set("local_notification_save_key", stored);
        Notice.ReScheduleNotifications();
        Assert.Equal((0, 0), (Notice.Schedule.Count, Notice.Missed.Count));
    }
}
