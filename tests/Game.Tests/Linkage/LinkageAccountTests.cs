/*
 * Checks how a company joins the linkage server, reports its achievements and is paid for
 * missions. The constructor founds the company, and LinkageAccount.Enter then gives it an account
 * and stores the password in DataStore.Cooperation. Rewards take two steps: Bookings.Book asks the
 * server about mission keys, and Bookings.Pay credits what was booked and remembers the keys as
 * paid. The tests read the outcome from DataStore, which holds the sent flags, bookings, paid
 * missions and money.
 */
using Game.Tests.Server;
using Q8206.Cooperation;
using Q8206.Network;

public class LinkageAccountTests : ServerTest
{
    public LinkageAccountTests()
    {
        Found("Soup & Co.");
    }

    /// <summary>
    /// Gives the plain task a result, so that it can be passed to Await like the calls that return
    /// a value.
    /// </summary>
    async Task<bool> ReportQuietly()
    {
        await LinkageAccount.ReportQuietly();
        return true;
    }

    /// <summary>
    /// Single throws when the mission is missing or listed twice, so a lost achievement cannot pass
    /// for one that is merely not sent.
    /// </summary>
    static bool IsTold(int mission) => DataStore.Cooperation.GetCooperationAchievementList().Single(one => one.Id == mission).IsSendData;

    [Fact]
    public void Achievements_are_reported_as_soon_as_the_company_has_an_account()
    {
        DataStore.Cooperation.AddCooperationAchievement(1, CooperationMissionType.Special);
        // Without an account the report leaves the mission unsent, and Enter below delivers it
        // without another call.
        Await(ReportQuietly());
        Assert.False(IsTold(1));
        Assert.True(Await(LinkageAccount.Enter()));
        Assert.True(IsTold(1));
        Assert.Equal(10, DataStore.Cooperation.GetCooperationPassword().Length);

        DataStore.Cooperation.AddCooperationAchievement(2, CooperationMissionType.Special);
        Await(ReportQuietly());
        Assert.True(IsTold(2));
    }

    [Theory] // the restored backup of the server is older than the company's account, or than its move to this device
    [InlineData("")]
    [InlineData("an earlier one")]
    public void A_company_joins_again_when_the_server_was_restored_from_a_backup(string password)
    {
        // The text from the test data only selects the case: here the company joins first, and the
        // variable takes the password it was really given. In the empty case the server has no
        // account for the company yet.
        if (password != "")
        {
            Await(LinkageAccount.Enter());
            password = DataStore.Cooperation.GetCooperationPassword();
        }
        // The save now holds a password that the server does not know. Enter must still succeed,
        // and must store one that differs from both this and the former one.
        DataStore.Cooperation.SetCooperationPassword("forgotten!");
        Assert.True(Await(LinkageAccount.Enter()));
        Assert.DoesNotContain(DataStore.Cooperation.GetCooperationPassword(), (string[])[password, "forgotten!"]);
    }

    [Fact]
    public void A_report_that_fails_after_a_trip_shows_nothing_and_is_made_later()
    {
        Await(LinkageAccount.Enter());
        DataStore.Cooperation.AddCooperationAchievement(2, CooperationMissionType.Special);
        // The server goes away after the company has joined, so the report fails for want of a
        // connection and not of an account.
        Await(Task.Run(() =>
        {
            Server.Dispose();
            return true;
        }));
        Await(ReportQuietly());
        Step(30);
        Assert.Null(Director.Dialog.ErrorDialogRoot.Find<DialogBase>());
        Assert.False(IsTold(2));
    }

    [Fact]
    public void Missions_pay_what_the_server_names()
    {
        TakeThread();
        Await(LinkageAccount.Enter());
        var partner = Await(CooperationRestClient.GetAppList(Failure.Leaves)).ResultData![0];
        Await(CooperationRestClient.CooperationAccept(partner.AppId, partner.UserId, Failure.Leaves));
        List<MessageItemData> reward = [new() { Id = Define.MoneyItemId, Type = ItemType.Money, Quantity = 7 }];
        string Key(int id) => new MissionKey(partner.AppId, CooperationMissionType.Special, id).ToString();

        Assert.Equal(40419, Await(Bookings.Book(BookingService.Linkage, [(Key(2), reward)])).ErrorCode); // that mission will be done in ten minutes
        var booked = Await(Bookings.Book(BookingService.Linkage, [(Key(1), reward)])).ResultData!;
        // Payment is tried three times for one key, twice from the same answer and once from a new
        // one, yet the money ends at 7 and not at 14 or 21.
        Bookings.Pay(booked, BakedBoards.Home);
        Bookings.Pay(booked, BakedBoards.Home);
        Bookings.Pay(Await(Bookings.Book(BookingService.Linkage, [(Key(1), reward)])).ResultData!, BakedBoards.Home); // from a list of before
        Assert.Equal(7, DataStore.User.GetMoney());
    }

    /// <summary>The server was restored from an old backup, or a new day has begun since the game asked.</summary>
    [Fact]
    public void A_mission_is_paid_once_for_each_of_its_days()
    {
        TakeThread();
        Director.Time.Synchronise(1_700_000_000);
        List<MessageItemData> reward = [new() { Id = Define.MoneyItemId, Type = ItemType.Money, Quantity = 7 }];
        var once = new MissionKey(501, CooperationMissionType.Special, 1);
        // The deadline lies 500 seconds after the clock set above, so this daily mission is still
        // running.
        var today = new MissionKey(501, CooperationMissionType.Repeat_Daily, 14, 1_700_000_500);
        Assert.False(once.IsPaid || today.IsPaid);
        // The bookings are written straight into the save, so Pay finds them as if they had been
        // left from an earlier run.
        DataStore.User.SetBookings([.. new[] { once, today }.Select(key =>
            new UserBookingData { Service = BookingService.Linkage, Id = $"{key}", Items = reward })]);
        Bookings.Pay(DataStore.User.GetBookings(), BakedBoards.Home);
        Assert.True(once.IsPaid && today.IsPaid);
        // The deadline is part of the key: the same mission a day later is another one and still
        // unpaid.
        Assert.False((today with { Deadline = today.Deadline + TimeManager.Day }).IsPaid);

        // One second past the deadline, Remember drops the daily key even though it is given
        // nothing to add, while the key without a deadline stays.
        Director.Time.Synchronise(today.Deadline + 1);
        MissionKey.Remember([]);
        Assert.Equal([$"{once}"], DataStore.Cooperation.GetPaidMissions());
    }

    sealed class Forgetful : ITransport
    {
        public Task<WebReply> Send(WebRequest request) => Task.FromResult(new WebReply(200, """{"data":{"receivedList":[]}}"""));
    }

    [Fact]
    public void A_mission_that_the_answer_leaves_out_pays_nothing()
    {
        // The company must join before the transport is replaced, as Forgetful gives the same
        // empty list in reply to whatever is asked.
        Await(LinkageAccount.Enter());
        RestClient.Transport = new Forgetful();
        List<MessageItemData> reward = [new() { Id = Define.MoneyItemId, Type = ItemType.Money, Quantity = 7 }];
        var key = new MissionKey(201, CooperationMissionType.Special, 1);
        // The request succeeds but names no mission, so nothing may be paid, and no booking may
        // stay behind to be tried again.
        Assert.Empty(Await(Bookings.Book(BookingService.Linkage, [($"{key}", reward)])).ResultData!);
        Assert.Empty(DataStore.User.GetBookings());
    }
}
