/*
 * Checks that gifts are paid exactly once although requests or answers are lost and the game is
 * killed. Line stands between game and server and decides by its Next property what becomes of
 * each request. Book stores gifts in the save and asks the server for them, Bookings.Pay credits
 * them, and Resume later finishes bookings that were left open. The tests set the fate before a
 * call, and return it to Arrives before a step whose answer they rely on.
 */
using Game.Tests.Definitions;
using Game.Tests.Server;
using Q8206;
using Q8206.Collection;
using Q8206.Cooperation;
using Q8206.MailBox;
using Q8206.Network;

/// <summary>Letters of the real server, over a connection that loses some requests and some answers.</summary>
public sealed class MailTests : ServerTest
{
    /// <summary>
    /// The long test below casts random numbers from 0 to 2 to this type, so a further value would
    /// never be drawn there. Arrives comes first and is thus what a new Line starts with.
    /// </summary>
    enum Fate { Arrives, QuestionLost, AnswerLost }

    sealed class Line : ITransport
    {
        readonly HttpTransport _http = new();

        public Fate Next { get; set; }
        public int Requests { get; private set; }

        public async Task<WebReply> Send(WebRequest request)
        {
            // Counted before the fate is applied, so lost requests are included.
            Requests++;
            // Read once before the wait, so a change of Next while a request is under way does not
            // affect it.
            var fate = Next;
            var reply = fate is Fate.QuestionLost ? default : await _http.Send(request);
            // After a lost answer the server has done its work, yet the caller gets the same empty
            // reply as after a lost question and cannot tell the two apart.
            return fate is Fate.Arrives ? reply : default;
        }
    }

    readonly Line _line;

    public MailTests() : this(new Line()) { }

    MailTests(Line line) : base(line, new Assets(new NullGraphics(), BakedNamesTests.FindAssets()))
    {
        _line = line;
        Found("Soup & Co.");
    }

    List<MessageData> Letters() => Await(UserRestClient.GetMessageList(Failure.Leaves)).ResultData!;

    Task<TaskResult<List<UserBookingData>>> Book(params IEnumerable<MessageData> letters) =>
        Bookings.Book(BookingService.Mail, letters.Select(letter => (letter.Id, letter.Items)));

    void Resume()
    {
        foreach (var service in (BookingService[])[BookingService.Mail, BookingService.Linkage])
            Await(Done(Bookings.Resume(service)));
    }

    /// <summary>
    /// Gives a plain task a result for Await.
    /// </summary>
    static async Task<bool> Done(Task task)
    {
        await task;
        return true;
    }

    /// <summary>Letters, odd jobs, missions and prizes, over a bad connection, in a game that is killed again and again.</summary>
    [Fact]
    public void However_often_the_connection_or_the_game_breaks_off_everything_is_paid_once()
    {
        TakeThread();
        // The fixed seed repeats the same run, so a failure can be reproduced.
        var random = new Random(7);
        var missions = new Queue<int>(Link(Tamsolin));
        long sum = 0, seals = 0;
        for (int i = 1; i <= 300; i++)
        {
            // Rounds 30, 60 and so on to 300 claim the prizes of worlds 1 to 10 instead of handing
            // out a gift.
            if (i % 30 == 0)
            {
                int world = i / 30;
                DataStore.HiddenTreasure.SetHiddenTreasureList(from row in BakedBoards.Home.HiddenTreasureMaster.Values
                                                               select new UserHiddenTreasureData { Id = row.Id, IsRelease = 1 });
                var prize = new WorldRelics(BakedBoards.Home, world).Prize!;
                sum += prize.ItemType is ItemType.Money ? prize.Quantity : 0;
                seals += prize.ItemType is ItemType.BlackMoney ? prize.Quantity : 0;
                // Survive may kill the game before or during the claim, so it is repeated until
                // the prize is no longer open. The expected totals above count it once.
                while (new WorldRelics(BakedBoards.Home, world) is { State: WorldRelics.GetState.Possible } relics)
                    Survive(() => relics.Claim());
                continue;
            }
            // The gift of a round is worth its number, so the rounds without prizes add up to
            // 45150 - 1650 = 43500.
            sum += i;
            List<MessageItemData> funds = [new() { Id = Define.MoneyItemId, Type = ItemType.Money, Quantity = i }];
            _line.Next = Fate.Arrives;
            // Multiples of 3 give a local offer. Of the others, rounds such as 1, 41 and 61 give a
            // mission while there are some left, and the rest a letter. The missions are taken
            // from the queue in the second condition, so its parts must keep their order.
            if (i % 3 == 0)
                DataStore.User.AddLocalMessage(new(LocalMessageType.Offerwall, funds));
            else if (i % 20 != 1 || !missions.TryDequeue(out int mission))
                Server.Operate("mail", "all", $"{i}", "", $"funds={i}");
            else
                Take(() => Bookings.Book(BookingService.Linkage, [($"{new MissionKey(Tamsolin, CooperationMissionType.Special, mission)}", funds)]));
            // Take leaves a random fate behind, but the list of letters must arrive, or there
            // would be no data to read.
            _line.Next = Fate.Arrives;
            var letters = Letters();
            Take(() => Book(letters));
            // About every third round resumes, still with the random fate that Take has set at its
            // end.
            if (random.Next(3) == 0)
                Resume();
            // Less than the sum is allowed here, as gifts may still be open, but more would mean
            // that something was paid twice.
            Assert.InRange(DataStore.User.GetMoney(), 0, sum);
        }
        _line.Next = Fate.Arrives;
        for (int i = 0; i < 2; i++)
            Resume();
        // Offers need no booking, so Resume does not cover them, and those that survived a killed
        // payment are paid here.
        Bookings.Pay([], BakedBoards.Home, DataStore.User.GetLocalMessages().SelectMany(static offer => offer.Items), ForgetOffers);
        Assert.Equal((sum, seals), (DataStore.User.GetMoney(), DataStore.User.GetBlackMoney()));
        Assert.Empty(Letters());
        Assert.Empty(DataStore.User.GetBookings());

        void Take(Func<Task<TaskResult<List<UserBookingData>>>> book)
        {
            _line.Next = (Fate)random.Next(3);
            // A lost request gives no bookings, but the local offers are paid all the same.
            var booked = Await(book()).ResultData ?? [];
            var offers = DataStore.User.GetLocalMessages();
            Survive(() => Bookings.Pay(booked, BakedBoards.Home, offers.SelectMany(static offer => offer.Items), ForgetOffers));
            _line.Next = (Fate)random.Next(3);
        }

        // Kills the game before a payment, during it, or after it.
        void Survive(Action pay)
        {
            int moment = random.Next(3);
            // 0 kills the game before the payment, 1 throws after paying but still inside
            // Together, so that the changes must be dropped as a whole, and 2 lets it finish.
            if (moment > 0)
                Record.Exception(() => DataStore.Together(() =>
                {
                    pay();
                    if (moment == 1)
                        throw new OperationCanceledException();
                }));
            // Empties the store's memory, so that the next round starts from what was saved, like
            // a restarted game.
            DataStore.ClearSaveList();
        }

        // Handed to Pay instead of being called after it, so that offers disappear together with
        // their payment or not at all.
        static void ForgetOffers() => DataStore.User.SetLocalMessages([]);
    }

    const int Tamsolin = (int)CooperationAppli.TamsolinEN;

    /// <summary>Links the company with another game, and answers with the missions that its player has done there during a day.</summary>
    IEnumerable<int> Link(int app)
    {
        Await(LinkageAccount.Enter());
        Await(CooperationRestClient.CooperationApply(app, $"{app}000123", Failure.Leaves));
        // Moves the time a day ahead before the list is requested, so that the other player has
        // had time to clear missions.
        Ahead = TimeSpan.FromDays(1);
        return from list in Await(CooperationRestClient.GetAchievementList(Failure.Leaves)).ResultData!
               where list.AppId == app
               from mission in list.MissionList
               where mission is { Type: CooperationMissionType.Special, Cleared: > 0 }
               select mission.Id;
    }

    /// <summary>The computer was switched off before the server had a copy of the company with these gifts.</summary>
    [Fact]
    public void Gifts_that_only_the_former_computer_knows_of_can_be_taken_on_the_next_one()
    {
        TakeThread();
        int mission = Link(Tamsolin).First();
        List<MessageItemData> reward = [new() { Id = Define.MoneyItemId, Type = ItemType.Money, Quantity = 3 }];
        Task<TaskResult<List<UserBookingData>>> Reward() =>
            Bookings.Book(BookingService.Linkage, [($"{new MissionKey(Tamsolin, CooperationMissionType.Special, mission)}", reward)]);
        void Pay(Task<TaskResult<List<UserBookingData>>> booked) => Bookings.Pay(Await(booked).ResultData!, BakedBoards.Home);

        Server.Operate("mail", "all", "In the copy", "", "funds=100");
        Pay(Book(Letters()));
        // The server's copy holds 100 from here on. What is paid below must not get into it.
        Await(UserRestClient.UploadSaveData(Failure.Leaves));
        string id = DataStore.User.GetId(), code = Await(UserRestClient.CreateTransferId(Failure.Leaves)).ResultData!;
        Await(UserRestClient.VerifyTransferId(code, Failure.Leaves));
        Ahead += TimeSpan.FromMinutes(1);
        Server.Operate("mail", "all", "Not in it", "", "funds=20");
        var (letters, missions) = (Await(Book(Letters())), Await(Reward()));
        // The payment is saved on this computer, but the copies it sends are lost.
        _line.Next = Fate.QuestionLost;
        Bookings.Pay([.. letters.ResultData!, .. missions.ResultData!], BakedBoards.Home);
        Assert.Equal(123, DataStore.User.GetMoney());
        // Requests under way must end before the line works again, or a copy with 123 could still
        // reach the server.
        AwaitAnswers();
        _line.Next = Fate.Arrives;

        Found("The next computer");
        Assert.True(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        Assert.Equal(100, DataStore.User.GetMoney());
        Await(LinkageAccount.Enter());
        // The server must count the mission as not received again, since the copy that was moved
        // does not contain its reward.
        Assert.Equal(0, Await(CooperationRestClient.GetAchievementList(Failure.Leaves)).ResultData!.Find(static list => list.AppId == Tamsolin)!
            .MissionList.Find(one => one.Id == mission)!.Received);
        // Only the later letter is offered again. The one in the copy stays received, so the sum
        // is 100 + 20 + 3.
        Pay(Book(Assert.Single(Letters())));
        Pay(Reward());
        Assert.Equal(123, DataStore.User.GetMoney());
    }

    [Fact]
    public void Unknown_employees_and_items_in_letters_are_left_out()
    {
        TakeThread();
        Server.Operate("mail", "all", "Soup", "", "employee:99=1", "item:98765=2", "employee:2=1", "item:153=3", "funds=5");
        var paid = Bookings.Pay(Await(Book(Letters())).ResultData!, BakedBoards.Home);
        // Employee 1 is not in the letter and was there before, so the letter has added only
        // employee 2.
        Assert.Equal([1, 2], DataStore.Character.GetCharacterList().Select(static employee => employee.Id));
        Assert.Equal([153], DataStore.Item.GetItemList().Select(static item => item.Id));
        Assert.Equal([Define.MoneyItemId, 2, 153], paid.Select(static reward => reward.Id));
    }

    [Fact]
    public void Refused_gifts_are_deleted_and_do_not_affect_the_others()
    {
        Server.Operate("mail", "all", "Soup", "", "funds=100");
        var letter = Assert.Single(Letters());
        // A refused booking is removed from the save at once, and the genuine letter can be booked
        // right after it.
        Assert.Equal(40402, Await(Book(letter with { Id = "999" })).ErrorCode);
        Assert.Empty(DataStore.User.GetBookings());
        Assert.Equal(letter.Id, Assert.Single(Await(Book(letter)).ResultData!).Id);
    }

    /// <summary>There may be thousands of gifts, and the player waits at the title meanwhile.</summary>
    [Fact]
    public void Gifts_that_a_killed_game_left_unpaid_are_requested_together()
    {
        TakeThread();
        for (int i = 0; i < 40; i++)
            Server.Operate("mail", "all", $"{i}", "", "funds=5");
        var letters = Letters();
        // An id that the server does not know stands among the good ones and must not hold them
        // up.
        letters.Insert(7, letters[0] with { Id = "gone" });
        // The server hands the letters out, but the game does not hear of it and keeps the
        // bookings.
        _line.Next = Fate.AnswerLost;
        Await(Book(letters));
        _line.Next = Fate.Arrives;
        int before = _line.Requests;
        Resume();
        Assert.Equal(200, DataStore.User.GetMoney());
        Assert.Empty(DataStore.User.GetBookings());
        // Asking for the 41 bookings one by one would take more than the 25 requests allowed here.
        Assert.InRange(_line.Requests - before, 1, 25); // including the copies of the save that are sent to the server
    }

    [Fact]
    public void A_pass_for_a_day_waits_for_a_clock()
    {
        TakeThread();
        Server.Operate("mail", "all", "Pass", "", "stamina-day=1");
        _line.Next = Fate.AnswerLost;
        var letter = new MessageData { Id = "1", Items = [new() { Id = Define.StaminaSkipItemId, Type = ItemType.StaminaSkip, Quantity = 1 }] };
        Await(Book(letter));
        _line.Next = Fate.Arrives;
        // The clock has not been set, so the pass cannot start yet. Its booking has to stay in the
        // save for the second Resume, which starts it at the time given then.
        Resume();
        Assert.Equal(0, DataStore.User.GetStaminaSkipTime());
        Director.Time.Synchronise(1_700_000_000);
        Resume();
        Assert.Equal(1_700_000_000, DataStore.User.GetStaminaSkipTime());
    }

    /// <summary>
    /// Smaller units are cut off and not rounded: 90061 seconds are a day, an hour, a minute and a
    /// second and show as 1 day, and 3599 show as 59 minutes. Below a minute there is a text
    /// without a number, and from 0 downwards nothing.
    /// </summary>
    [Theory]
    [InlineData(90_061, "d1")]
    [InlineData(7_260, "h2")]
    [InlineData(3_599, "m59")]
    [InlineData(59, "soon")]
    [InlineData(0, "")]
    [InlineData(-1, "")]
    public void Only_the_largest_unit_of_what_is_left_is_shown(long seconds, string shown)
    {
        string language = ScriptLocalization.Language;
        ScriptLocalization.Load(language, """
            Office/MailBox_TimeLimit	d{0}
            Office/MailBox_TimeLimit_1	h{0}
            Office/MailBox_TimeLimit_2	m{0}
            Office/MailBox_TimeLimit_3	soon
            """);
        Assert.Equal(shown, MailItem.GetRemainingTime(seconds));
        ScriptLocalization.Load(language, "");
    }
}
