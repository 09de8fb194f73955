/*
 * Checks how rooms are released, built, shortened and paid for, with Rooms reading its state from
 * DataStore and its clock from Director.Time. The constructor lays down a company with one open
 * room, money and a cleared first world, and each test changes what it needs. Most of the building
 * tests start with After, which begins the infirmary and moves the clock on. Time passes only
 * through Synchronise, so nobody has to wait.
 */
using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>Building work that goes on while the player is elsewhere. In these tests every step takes an hour.</summary>
public class RoomTests : GameTest
{
    const long Begun = 1_000_000, Minute = TimeManager.Minute, Hour = TimeManager.Hour;
    const int Infirmary = 2, Notice = 2002;

    /// <summary>
    /// OpenTime counts minutes, so 60 agrees with Hour. The tables are copied with the new times,
    /// and the shared ones keep their own.
    /// </summary>
    static readonly HomeTables Tables = BakedBoards.Home with
    {
        OfficeMaster = BakedBoards.Home.OfficeMaster.ToDictionary(row => row.Key, row => row.Value with
        {
            FloorList = [.. row.Value.FloorList.Select(step => step with { OpenTime = 60 })],
        }),
    };

    public RoomTests()
    {
        DataStore.Office.SetOfficeDataList([new() { Id = Rooms.GeneralAffairs, Level = 1 }]);
        DataStore.User.SetMoney(10_000);
        Clear(1, 0, 1, 2, 3);
    }

    /// <summary>
    /// The list replaces the earlier progress. Without stages it is empty, which is how a test
    /// makes a world uncleared.
    /// </summary>
    static void Clear(int world, params int[] stages) =>
        DataStore.World.SetWorldProgressList(stages.Select(stage => new UserWorldProgressData(world, stage) { ClearCount = 1 }));

    /// <summary>The rooms so many seconds after the infirmary's first step was begun. The game has been started again since.</summary>
    Rooms After(long seconds)
    {
        // The clock must be set first, because Begin refuses while the time is unknown. The new
        // Rooms at the end has only the stored data to go by.
        Director.Time.Synchronise(Begun);
        Assert.True(new Rooms(Tables).Begin(Infirmary));
        Director.Time.Synchronise(Begun + seconds);
        return new(Tables);
    }

    [Fact]
    public void A_room_can_be_opened_when_its_world_is_cleared_with_the_tutorial()
    {
        // Stage 0 is missing, so the infirmary stays closed although stages 1 to 3 are cleared.
        Clear(1, 1, 2, 3);
        Assert.Equal([FloorState.Open, FloorState.None], new Rooms(Tables).All.Take(2).Select(room => room.State));
        Clear(1, 0, 1, 2, 3);
        Assert.Equal([FloorState.Open, FloorState.Possible, FloorState.None], new Rooms(Tables).All.Take(3).Select(room => room.State));
    }

    [Theory]
    [InlineData(+3, FloorState.Open)]
    [InlineData(+3, FloorState.Progress)]
    [InlineData(0, FloorState.Progress)]
    public void A_room_that_had_more_levels_when_the_company_was_founded_stands_at_the_top(int above, FloorState state)
    {
        int top = Tables.OfficeMaster[Infirmary].FloorList.Count;
        DataStore.Office.SetOfficeDataList([new() { Id = Infirmary, Level = top + above }]);
        DataStore.Office.SetFloorDataList([new() { Id = Infirmary, FloorState = state, OpenTime = Begun }]);
        Assert.Equal((top, FloorState.Open), (new Rooms(Tables)[Infirmary].Level, new Rooms(Tables)[Infirmary].State));
        // The surplus levels are also taken out of the store, not just hidden in the room that is
        // shown.
        Assert.Equal(top, DataStore.Office.GetOfficeDataList().Find(static room => room.Id == Infirmary)?.Level);
    }

    /// <param name="world">The world that the room requires, if not that of the tables: 0 for none, or one without stages.</param>
    [Theory]
    [InlineData(Rooms.GeneralAffairs, false, 0, true, true, false)]
    [InlineData(Rooms.GeneralAffairs, false, 10_000, true, false, false)] // can be tapped to see which world it requires
    [InlineData(Rooms.GeneralAffairs, true, 10_000, true, false, true)]
    [InlineData(Infirmary, true, 0, true, true, true)]
    [InlineData(Infirmary, true, 10_000, false, false, true, 0)]
    [InlineData(Infirmary, true, 10_000, false, false, true, 99)]
    public void A_tag_is_grey_only_if_there_are_not_enough_funds(int room, bool isCleared, long money, bool isShown, bool isGrey, bool hasBadge,
        int? world = null)
    {
        if (!isCleared)
            Clear(1);
        var master = Tables.OfficeMaster[room];
        var shown = new Room(master with { OpenWorld = world ?? master.OpenWorld },
            room == Rooms.GeneralAffairs ? FloorState.Open : FloorState.Possible, room == Rooms.GeneralAffairs ? 1 : 0, 0, 0);
        var tag = Engine.Canvas.Add(new OpenFloorButton(shown.Id));
        tag.Show(shown, new Rooms(Tables).IsReleased(shown), money);
        // In these rows grey follows the money alone and the badge follows isCleared alone: a
        // cleared world without funds gives a tag that is grey and still has its badge.
        Assert.Equal((isShown, isGrey, hasBadge), (tag.IsActive, tag.Children.OfType<PaperNode>().First().IsGrey, tag.Badge.IsActive));
    }

    [Fact]
    public void Nothing_begins_without_the_time_or_the_funds()
    {
        var rooms = new Rooms(Tables);
        Assert.False(rooms.Begin(Infirmary));
        Director.Time.Synchronise(Begun);
        // One coin too few is refused, the exact cost is enough. The second Begin fails because
        // the step is already running, and the 0 left at the end shows that it was paid once.
        DataStore.User.SetMoney(rooms[Infirmary].NextStep.Cost - 1);
        Assert.False(rooms.Begin(Infirmary));
        DataStore.User.SetMoney(rooms[Infirmary].NextStep.Cost);
        Assert.True(rooms.Begin(Infirmary));
        Assert.False(rooms.Begin(Infirmary));
        Assert.Equal(0, DataStore.User.GetMoney());
    }

    [Fact]
    public void A_step_goes_on_by_the_clock_and_counts_when_the_player_looks()
    {
        var rooms = After(1);
        Assert.Equal(Hour - 1, rooms[Infirmary].Left);
        rooms.Complete(Infirmary);
        Assert.Equal((FloorState.Progress, 0), (rooms[Infirmary].State, rooms[Infirmary].Level));

        Director.Time.Synchronise(Begun + Hour);
        // When the hour is over the step is finished, but the level rises only with Complete. A
        // second Complete must not add another level.
        Assert.Equal((true, 0), (rooms[Infirmary].IsFinished, rooms[Infirmary].Level));
        rooms.Complete(Infirmary);
        rooms.Complete(Infirmary);
        Assert.Equal((FloorState.Open, 1), (rooms[Infirmary].State, rooms[Infirmary].Level));
    }

    /// <summary>In how many seconds the player will get the notice that the infirmary is finished.</summary>
    double Due() => new TimeSpan(Director.Notice.Schedule[Notice].Ticks).TotalSeconds;

    [Fact]
    public void A_video_shortens_a_step_once()
    {
        var rooms = After(15 * Minute);
        Assert.True(rooms[Infirmary].TakesVideo);
        double before = Due();
        long? left = rooms[Infirmary].Left;
        rooms.Shorten(Infirmary);
        // The second call must change nothing: the time left drops by one ExpandOfficeShortenTime,
        // not two.
        rooms.Shorten(Infirmary);
        Assert.Equal((false, left - Define.ExpandOfficeShortenTime * Minute), (rooms[Infirmary].TakesVideo, rooms[Infirmary].Left));
        // The notice has to move forward with the step. One minute of tolerance is allowed, since
        // its time is not compared exactly.
        Assert.True(Due() < before - (Define.ExpandOfficeShortenTime - 1) * Minute);
    }

    [Theory]
    [InlineData(59, 0)]
    [InlineData(90, 1)]
    [InlineData(600, 15)]
    public void Seals_finish_a_step_at_once(int left, int price)
    {
        var rooms = After(Hour - left);
        Assert.Equal(price, rooms[Infirmary].SealPrice);
        DataStore.User.SetBlackMoney(14, PaymentType.Free);

        // With 14 seals the prices 0 and 1 can be paid and 15 can't. A refusal keeps the seals and
        // leaves the notice in place, while success removes the notice.
        Assert.Equal(price <= 14, rooms.Finish(Infirmary, price));
        Assert.Equal((price <= 14, price <= 14 ? 14 - price : 14), (rooms[Infirmary].IsFinished, DataStore.User.GetBlackMoney()));
        Assert.Equal(price > 14, Director.Notice.Schedule.ContainsKey(Notice));
    }

    [Fact]
    public void Seals_stay_when_the_builders_have_left_before_the_answer()
    {
        var rooms = After(Hour - 90);
        DataStore.User.SetBlackMoney(14, PaymentType.Free);
        Director.Time.Synchronise(Begun + Hour);
        // The price of 1 was asked with 90 seconds left, but the hour is now over. Finish still
        // succeeds and takes nothing.
        Assert.True(rooms.Finish(Infirmary, 1));
        Assert.Equal(14, DataStore.User.GetBlackMoney());
    }

    [Fact]
    public void Whoever_leaves_the_question_open_pays_for_no_minute_that_has_passed()
    {
        var rooms = After(Hour - 600);
        DataStore.User.SetBlackMoney(15, PaymentType.Free);
        Director.Time.Synchronise(Begun + Hour - 90);
        // The question named 15 with 600 seconds left. At the answer only 90 remain, which cost 1,
        // so 15 - 1 = 14 stay.
        Assert.True(rooms.Finish(Infirmary, 15));
        Assert.Equal(14, DataStore.User.GetBlackMoney());
    }
}
