/*
 * Tests the life of a company on the real server: founding, backups, moves between devices,
 * sign-in links, joining another server and deletion. A typical test founds companies with Found,
 * lets Line replace a server answer by its path, runs a client call through Await and compares
 * DataStore with what the server then accepts. DataStore.User describes one company at a time, so
 * a test that needs an earlier one again notes its id, password or code before the next Found.
 * Tests of dialogs add a manager to Engine.Canvas, start a dialog without waiting for it, and work
 * it with See, Press and Tap.
 */
using Q8206;
using Q8206.Network;
using Game.Tests.Server;
using Q8206.OfficeTop;
using Q8206.Title;

namespace Game.Tests.Title;

/// <summary>Creates, moves and deletes companies on the real server. One device plays both parts of a move, one after the other.</summary>
public sealed class AccountTests : ServerTest
{
    /// <summary>A connection to the server on which the test can replace answers.</summary>
    sealed class Line : ITransport
    {
        readonly HttpTransport _http = new();

        /// <summary>Stands for an answer that never comes.</summary>
        public static readonly WebReply Silence = new(-1);

        /// <summary>
        /// Keyed by the path of the request. An entry holds for repeated requests until the test
        /// clears or replaces it, and gives way to one in FirstAnswers for the same path.
        /// </summary>
        public Dictionary<string, WebReply> Answers { get; } = [];
        /// <summary>Answers that are given only once, in place of the server's.</summary>
        public Dictionary<string, WebReply> FirstAnswers { get; } = [];
        /// <summary>The requests, with their times by the game's clock.</summary>
        public List<(string Path, double Time)> Asked { get; } = [];

        public Task<WebReply> Send(WebRequest request)
        {
            // Noted before an answer is chosen, so the list also holds attempts that did not reach
            // the server.
            Asked.Add((request.Address.AbsolutePath, Time.UnscaledNow));
            // Remove finds and uses up a one-time answer in a single step; failing that, a lasting
            // answer counts, and without either the request goes to the server. Silence becomes a
            // task that does not complete, which leaves it to the caller to stop waiting.
            return FirstAnswers.Remove(request.Address.AbsolutePath, out var answer) || Answers.TryGetValue(request.Address.AbsolutePath, out answer)
                ? answer == Silence ? new TaskCompletionSource<WebReply>().Task : Task.FromResult(answer) : _http.Send(request);
        }
    }

    readonly Line _line;

    public AccountTests() : this(new()) { }

    /// <summary>
    /// The detour over a second constructor lets the base class and the field share one Line, so
    /// that what a test puts into _line affects the requests of the game.
    /// </summary>
    AccountTests(Line line) : base(line) => _line = line;

    /// <summary>Prepares a move: a rich company waits on the server to be received, and a poor one is on this device.</summary>
    (string Id, string Code) OfferRichCompany()
    {
        // The clock has to be set first, because the stamina time below is taken from it.
        Director.Time.Synchronise(Await(AppRestClient.GetServerTime(Failure.Leaves)).ResultData);
        Found("Rich");
        DataStore.User.SetMoney(500);
        DataStore.User.SetCompanyLevel(11);
        DataStore.User.SetStamina(7);
        DataStore.User.SetStaminaTime(Director.Time.GetNowTime());
        // The receiving side downloads this copy, so money, level and stamina must be set before
        // it is sent.
        Await(UserRestClient.UploadSaveData(Failure.Leaves));
        // The id and the code must be fetched while Rich is the company on this device, since
        // Found("Poor") replaces it. The sums of 500 and 3 later tell which of the two is present.
        string id = DataStore.User.GetId(), code = Await(UserRestClient.CreateTransferId(Failure.Leaves)).ResultData!;
        Await(UserRestClient.VerifyTransferId(code, Failure.Leaves));
        Found("Poor");
        DataStore.User.SetMoney(3);
        return (id, code);
    }

    (string, long) Company => (DataStore.User.GetUserName(), DataStore.User.GetMoney());

    [Fact]
    public void A_new_company_replaces_everything_or_nothing()
    {
        // Money and an item are put in place first, so that a founding that breaks off halfway
        // would show as a changed sum or an empty list.
        DataStore.User.SetMoney(99);
        DataStore.Item.SetItemList([new()]);
        var reset = DataStore.ResetShell;
        DataStore.ResetShell = static () => throw new IOException(); // at this point half of the changes have been written
        Assert.Throws<IOException>(() => TitleConnection.Found(new("123456789", "secret"), "Half"));
        // The delegate is static, so it must be put back, or the second founding would throw as
        // well.
        DataStore.ResetShell = reset;
        Assert.Equal((99, 1, ""), (DataStore.User.GetMoney(), DataStore.Item.GetItemList().Count, DataStore.User.GetId()));

        // Set before the second founding to show that the language survives it, while the money
        // returns to 0 and the item list to empty.
        DataStore.User.SetLocalize(LocalizeType.Korean);
        TitleConnection.Found(new("123456789", "secret"), "Whole");
        Assert.Equal(("Whole", 0, LocalizeType.Korean, "123456789", "secret"),
            (DataStore.User.GetUserName(), DataStore.User.GetMoney(), DataStore.User.GetLocalize(), DataStore.User.GetId(),
            DataStore.User.GetPassword()));
        Assert.Empty(DataStore.Item.GetItemList());
        Assert.Single(DataStore.Cooperation.GetCooperationAchievementList());
        // Director.Common keeps its own values beside DataStore, so they must have followed the
        // new company too.
        Assert.Equal((30, 30, "123456789"), (Director.Common.Stamina, Director.Common.MaxStamina, Director.Common.UserId));
    }

    [Fact]
    public void A_company_arrives_with_its_stamina_and_its_old_device_starts_anew()
    {
        var (id, code) = OfferRichCompany();
        Assert.True(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        // Stamina is the 7 that was uploaded, not a full bar, and the maximum is 40 at company
        // level 11 where a new company has 30.
        Assert.Equal((("Rich", 500L), 7, 40, id), (Company, Director.Common.Stamina, Director.Common.MaxStamina, Director.Common.UserId));
        Assert.Null(DataStore.TakeOver.Pending);
        Assert.True(Await(AppRestClient.Login(Failure.Leaves)).IsSuccess);
        // Once a take-over is complete the server refuses to cancel it, here with 40406.
        Assert.Equal(40406, Await(UserRestClient.CancelMigration(id, code, Failure.ForCaller)).ErrorCode);
    }

    /// <summary>
    /// Each case breaks a different request of the take-over: the download, the login, the transfer
    /// and the upload of the company that is to make room.
    /// </summary>
    [Theory]
    [InlineData("/prod/users/savedata/download", """{"data":{"savedata":"UEsFBgAAAAA=","etag":"0"}}""")]
    [InlineData("/prod/users/login", """{"errCode":40008}""")]
    [InlineData("/prod/users/migrations/transfer", """{"errCode":40012}""")]
    [InlineData("/prod/users/savedata/upload", "")] // or the company here would be gone without a copy
    public void A_take_over_that_fails_changes_nothing(string path, string answer)
    {
        var (id, code) = OfferRichCompany();
        // The own id and password are noted because a take-over writes those of the other company
        // in their place.
        string own = DataStore.User.GetId(), password = DataStore.User.GetPassword();
        int days = DataStore.User.GetLoginCount();
        // An empty answer becomes the default reply, a body with errCode gets status 400, and the
        // save data gets 200. The first case therefore has to fail because of its content, in
        // spite of a status of success.
        _line.Answers[path] = answer == "" ? default : new(answer.Contains("errCode") ? 400 : 200, answer);
        Assert.False(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        Assert.Equal((("Poor", 3L), own, password, days, own),
            (Company, DataStore.User.GetId(), DataStore.User.GetPassword(), DataStore.User.GetLoginCount(), Director.Common.UserId));
        _line.Answers.Clear();
        // The replaced answers are gone by now, so this login shows that the server itself still
        // accepts the id and password left on the device.
        Assert.True(Await(AppRestClient.Login(Failure.Leaves)).IsSuccess);
    }

    /// <summary>
    /// The status is that of the failed confirmation, end is what happens to the move afterwards,
    /// and name is the company that must be on this device in the end.
    /// </summary>
    [Theory]
    [InlineData(400, "", "Rich")]
    [InlineData(400, "called off", "Poor")] // by the other device
    [InlineData(400, "deleted", "Poor")] // by the other device
    [InlineData(500, "", "Rich")] // after this error the title opens again
    public void A_move_that_nobody_confirmed_is_settled_before_anything_else(int status, string end, string name)
    {
        var (id, code) = OfferRichCompany();
        // The refused confirmation comes last in a take-over: Rich is already stored here, but the
        // move stays in TakeOver.Pending together with the way back to Poor.
        _line.Answers["/prod/users/migrations/complete"] = new(status, """{"errCode":10007}""");
        Assert.False(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        Assert.Equal("Rich", DataStore.User.GetUserName());
        Assert.NotNull(DataStore.TakeOver.Pending);
        Assert.Equal("", Await(TransferDataManager.StartTransferData())); // it can neither move on before that
        Assert.False(Await(TitleConnection.ConnectServer())); // nor be played
        _line.Answers.Clear();
        if (end == "called off")
            Await(UserRestClient.CancelMigration(id, code, Failure.Leaves));
        else if (end == "deleted")
            Delete();

        // ApiLogin settles the pending move first. If the server still knows the move, it is
        // confirmed, Rich stays and the result is true; if it was called off or Rich was deleted,
        // Poor is put back and the result is false.
        Assert.Equal(end == "", Await(TitleConnection.ApiLogin())); // at the start of the game, or before the company is linked or sent
        Assert.Equal(name, DataStore.User.GetUserName());
        Assert.Null(DataStore.TakeOver.Pending);
        // Succeeds only if id and password belong together, so it would reveal a name restored
        // without its login.
        Assert.True(Await(AppRestClient.Login(Failure.Leaves)).IsSuccess);
    }

    [Fact]
    public void A_move_that_was_called_off_ends_before_the_player_chooses_anything_about_the_wrong_company()
    {
        var (id, code) = OfferRichCompany();
        // Given once, so that the take-over stays unconfirmed while the later attempt to settle
        // it, made on opening the dialog, reaches the server and learns of the cancellation.
        _line.FirstAnswers["/prod/users/migrations/complete"] = new(400, """{"errCode":10007}""");
        Await(TransferDataManager.StartDownloadTransferData(id, code));
        Await(UserRestClient.CancelMigration(id, code, Failure.Leaves));
        var manager = Engine.Canvas.Add(new TransferDataManager());
        // Not awaited, because the method may wait for the player; AwaitAnswers then lets the
        // requests it has sent come back.
        manager.OpenTransferSelectDialog().Forget();
        AwaitAnswers();
        Assert.Equal(("Poor", 3L), Company);
        // The choice must not be offered here, since the player would have made it with Rich in
        // view while Poor was being put back.
        Assert.Null(Director.Dialog.DialogRoot.Find<TransferSelectDialog>());
        manager.Destroy();
        Step(5);
    }

    /// <summary>Two players who share a device take turns by their sign-ins.</summary>
    [Fact]
    public void The_company_that_makes_room_can_be_fetched_back_as_it_was()
    {
        var (id, code) = OfferRichCompany();
        // Must be read before the take-over, which replaces the stored login by that of Rich.
        var own = LoginInfo.Stored;
        Assert.True(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        // The download is given the token of a separate login as Poor, so it fetches the copy of
        // the former company although Rich is the one on this device. The test has not uploaded
        // Poor itself; the take-over must have done so.
        var left = Await(UserRestClient.DownloadSaveData(Failure.Leaves, Await(AppRestClient.LoginAs(own, Failure.Leaves)).ResultData)).ResultData!;
        Assert.True(DataStore.OverWrite(left.Data, left.MD5));
        Assert.Equal(("Poor", 3L), Company);
    }

    void Delete()
    {
        Await(AppRestClient.DeleteAccount(Failure.Leaves));
        // The server goes on deleting after it has accepted the request, so a test that continued
        // at once could still find the company. The loop needs no pause, as each round waits for
        // an answer.
        while (Await(AppRestClient.CheckAccountStatus()).ResultData == AccountStatus.Running)
        {
        }
    }

    /// <summary>The server loses the confirmation, and is then restored from an old backup.</summary>
    [Fact]
    public void A_company_that_joins_on_its_way_here_may_move_on()
    {
        var (id, code) = OfferRichCompany();
        _line.Answers["/prod/users/migrations/complete"] = new(400, """{"errCode":10007}""");
        Await(TransferDataManager.StartDownloadTransferData(id, code));
        // From here on the confirmation meets a server that does not know the move, as after the
        // loss of its newer data. The replaced answer stays in force to the end of the test.
        _line.Answers["/prod/users/migrations/complete"] = new(404, """{"errCode":40400}""");
        // An id that the server does not know, which makes ConnectServer fail and offer to join.
        DataStore.User.SetId("111222333");
        Assert.False(Await(TitleConnection.ConnectServer()));
        See<CommonManagerDialog>().CloseDialog();
        Assert.True(Await(TitleConnection.Join()));
        Assert.True(Await(TitleConnection.ConnectServer()));
        Assert.Equal("Rich", DataStore.User.GetUserName());
        // StartTransferData gives an empty code while a take-over is pending, so a code here shows
        // that joining has ended the old move.
        Assert.NotEqual("", Await(TransferDataManager.StartTransferData()));
    }

    /// <summary>The confirmation is lost, and the player enters the code again. Only then the other device calls the move off.</summary>
    [Fact]
    public void A_take_over_tried_twice_still_gives_the_former_company_back()
    {
        var (id, code) = OfferRichCompany();
        _line.Answers["/prod/users/migrations/complete"] = new(400, """{"errCode":10007}""");
        // At the second attempt Rich is already the company on this device. The one remembered as
        // former must still be Poor; if Rich were remembered instead, the cancellation below could
        // not bring Poor back.
        for (int i = 0; i < 2; i++)
            Await(TransferDataManager.StartDownloadTransferData(id, code));
        _line.Answers.Clear();
        Await(UserRestClient.CancelMigration(id, code, Failure.Leaves));

        // The result is false because the move no longer exists, and the former company is
        // restored in the same call.
        Assert.False(Await(TransferDataManager.CompleteTakeOver()));
        Assert.Equal(("Poor", 3L), Company);
        Assert.True(Await(AppRestClient.Login(Failure.Leaves)).IsSuccess);
    }

    /// <summary>Both have entered the code, but only the later one has a valid password.</summary>
    [Fact]
    public void Of_two_devices_with_one_code_the_earlier_gets_its_own_company_back()
    {
        var (id, code) = OfferRichCompany();
        _line.Answers["/prod/users/migrations/complete"] = new(400, """{"errCode":10007}""");
        Await(TransferDataManager.StartDownloadTransferData(id, code));
        _line.Answers.Clear();
        // Plays the second device by a direct call, which leaves DataStore untouched. The server
        // gives out a new password for Rich, and the one that the first device received ends with
        // it.
        string other = Await(UserRestClient.MigrateData(id, code, Failure.Leaves)).ResultData!;

        Assert.False(Await(TransferDataManager.CompleteTakeOver()));
        Assert.Equal(("Poor", 3L), Company);
        // Settling the move on the first device must not have cancelled it for the second, whose
        // password still has to work.
        Assert.True(Await(AppRestClient.LoginAs(new(id, other), Failure.Leaves)).IsSuccess);
    }

    /// <summary>If a move is interrupted, the next backup must still belong to the right company.</summary>
    [Theory]
    [InlineData(true)] // the download is refused, and a renewed login is that of the company here
    [InlineData(false)] // the disk is full
    public void An_interrupted_take_over_never_mixes_two_companies(bool isRefused)
    {
        var (id, code) = OfferRichCompany();
        // Gives Poor a copy of its own on the server, so that a later upload to the wrong company
        // could be told from one to the right company.
        Await(UserRestClient.UploadSaveData(Failure.Leaves));
        var reset = DataStore.ResetShell;
        // The refusal comes once, so a repeated download would reach the server with whatever
        // login was renewed in between.
        if (isRefused)
            _line.FirstAnswers["/prod/users/savedata/download"] = new(401, """{"errCode":40100}""");
        else
            DataStore.ResetShell = static () => throw new IOException();
        // Started here but awaited below, because one case ends with a result and the other with
        // an exception.
        var taking = TransferDataManager.StartDownloadTransferData(id, code);
        if (isRefused)
            Await(taking);
        else
            Assert.ThrowsAny<Exception>(() => Await(taking));
        DataStore.ResetShell = reset;

        Assert.Equal(("Poor", 3L), Company);
        // A new login is made only if no token is left. A token that remains is used as it is,
        // since the upload below has to show whose it is.
        if (!RestClient.ExistJWT(ServerConfig.InvokeUrlKind.Main))
            Await(AppRestClient.Login(Failure.Leaves));
        Await(UserRestClient.UploadSaveData(Failure.Leaves));
        Assert.True(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        // Rich must still have 500. Had the upload above gone to the copy of Rich under a leftover
        // token, the money would now be 3.
        Assert.Equal(("Rich", 500L), Company);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // nobody knows where it lives
    public void A_company_is_not_received_where_it_lives(bool isHeard)
    {
        Found("Home");
        Await(UserRestClient.UploadSaveData(Failure.Leaves));
        string id = DataStore.User.GetId(), code = Await(UserRestClient.CreateTransferId(Failure.Leaves)).ResultData!;
        Await(UserRestClient.VerifyTransferId(code, Failure.Leaves));
        // The copy on the server lacks these 5, so receiving the company on its own device would
        // lose them.
        DataStore.User.SetMoney(5); // earned after the last backup
        if (!isHeard)
            _line.FirstAnswers["/prod/users/login"] = new(400, """{"errCode":10007}""");
        // Not awaited yet: the take-over waits until its message is closed, so awaiting it here
        // would not end.
        var taking = TransferDataManager.StartDownloadTransferData(id, code);
        var told = See<CommonManagerDialog>();
        // The parent tells the two messages apart. The explanation that the company lives here
        // lies in DialogRoot, while the failed login is reported elsewhere.
        Assert.Equal(isHeard, told.Parent == Director.Dialog.DialogRoot);
        told.CloseDialog();
        Assert.False(Await(taking));
        Assert.Equal(("Home", 5L), Company);
        Assert.True(Await(AppRestClient.Login(Failure.Leaves)).IsSuccess);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_device_whose_company_has_moved_or_was_deleted_may_start_anew(bool hasMoved)
    {
        Found("Gone");
        string id = DataStore.User.GetId();
        // The part of the receiving device is played by direct calls. They change the password on
        // the server but not in DataStore, so this device keeps a login that has ended.
        if (hasMoved)
        {
            string code = Await(UserRestClient.CreateTransferId(Failure.Leaves)).ResultData!;
            Await(UserRestClient.VerifyTransferId(code, Failure.Leaves));
            Await(UserRestClient.MigrateData(id, code, Failure.Leaves));
            Await(UserRestClient.CompleteMigration(id, code, Failure.Leaves));
        }
        else
        {
            Delete();
        }
        Assert.False(Await(TitleConnection.ConnectServer()));
        var offer = See<CommonManagerDialog>();
        Assert.Equal(id, DataStore.User.GetId()); // nothing is deleted before the player agrees
        Tap(offer.RightButton.WorldPosition);
        Step(30);
        // After agreement the id must be gone from DataStore as well as from Director.Common,
        // which holds its own.
        Assert.Equal(("", ""), (DataStore.User.GetId(), Director.Common.UserId));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_game_left_open_hears_after_its_next_trip_or_purchase_that_the_company_was_received_elsewhere(bool isTrip)
    {
        TakeThread();
        Found("Gone");
        string id = DataStore.User.GetId(), code = Await(UserRestClient.CreateTransferId(Failure.Leaves)).ResultData!;
        Await(UserRestClient.VerifyTransferId(code, Failure.Leaves));
        Await(UserRestClient.MigrateData(id, code, Failure.Leaves));
        Await(UserRestClient.CompleteMigration(id, code, Failure.Leaves));
        // Makes sure that no message is open yet, so the one seen below must come from the backup
        // or the purchase.
        Assert.Null(Director.Dialog.ErrorDialogRoot.Find<DialogBase>());
        if (isTrip)
            OfficeTopManager.BackUp().Forget();
        else
            UserRestClient.KeepCopy();
        See<CommonManagerDialog>();
        // At sixty steps a second this is five minutes, enough for a repeated upload to show:
        // after a missing answer the next attempt follows within two minutes.
        Step(5 * 60 * 60);
        Assert.Single(_line.Asked, static one => one.Path == Upload); // else he would be told again and again
    }

    const string Upload = "/prod/users/savedata/upload";

    [Fact]
    public void A_copy_that_was_not_answered_does_not_end_the_move_that_begins_after_it()
    {
        TakeThread();
        Found("Cut off");
        // The first copy gets the default reply, which leaves it waiting to be sent again.
        _line.FirstAnswers[Upload] = default;
        UserRestClient.KeepCopy();
        Step(30 * 60);
        string id = DataStore.User.GetId(), code = Await(TransferDataManager.StartTransferData());
        Await(UserRestClient.MigrateData(id, code, Failure.Leaves));
        // Ten minutes, in which the repetition of the unanswered copy would fall due. If it were
        // sent, the server would take the company as still played here, and the confirmation below
        // would fail.
        Step(10 * 60 * 60); // it takes the other device some time to load the company
        AwaitAnswers();
        Assert.True(Await(UserRestClient.CompleteMigration(id, code, Failure.ForCaller)).IsSuccess);
    }

    [Fact]
    public void A_copy_without_an_answer_is_sent_again_until_the_server_has_it()
    {
        TakeThread();
        Found("Cut off");
        // Gives the times of the uploads so far in minutes, computed anew at each call, so that
        // later calls also see later attempts.
        List<double> Asked() => [.. _line.Asked.Where(static one => one.Path == Upload).Select(static one => one.Time / 60)];
        _line.FirstAnswers[Upload] = Line.Silence;
        OfficeTopManager.BackUp().Forget();
        Step(40 * 60);
        _line.Answers[Upload] = default; // now there is no connection at all
        Step(200 * 60 * 60);
        // After the half minute without an answer, the pause starts at one minute and doubles:
        // 1.5, then 2, 4, 8, 16 and 32 minutes more. The next would be 64 but is held at 60, hence
        // 63.5, 123.5 and 183.5. Times count from the first attempt.
        double[] minutes = [0, 1.5, 3.5, 7.5, 15.5, 31.5, 63.5, 123.5, 183.5]; // the first waits for its answer for half a minute
        Assert.Equal(minutes, Asked().Select(time => time - Asked()[0]), static (one, other) => Math.Abs(one - other) < .1);
        _line.Answers.Clear();
        DataStore.User.SetMoney(77);
        Step(60 * 60 * 60);
        // The nine attempts so far are followed by one at 243.5 minutes, which falls into this
        // added hour and reaches the server.
        Assert.Equal(10, Asked().Count);
        Assert.Null(Director.Dialog.ErrorDialogRoot.Find<DialogBase>());
        // The copy holds 77, which was set after the first attempt, so a repetition sends the
        // state of its own moment. The money is set to 0 before the copy is read back, or the last
        // check would prove nothing.
        var copy = Await(UserRestClient.DownloadSaveData(Failure.Leaves)).ResultData!;
        DataStore.User.SetMoney(0);
        Assert.True(DataStore.OverWrite(copy.Data, copy.MD5));
        Assert.Equal(77, DataStore.User.GetMoney());
    }

    [Fact]
    public void What_was_played_without_a_server_is_sent_at_the_next_start()
    {
        Found("Cut off");
        DataStore.User.SetMoney(77);
        _line.FirstAnswers[Upload] = default;
        // The upload fails without a message, and the company has to remember that its copy is
        // still owed.
        Await(UserRestClient.SendCopy(Failure.Noted, isQuiet: true));
        Assert.True(Await(TitleConnection.ConnectServer()));
        // ConnectServer may return while the owed copy is still on its way, so the download must
        // wait for it.
        AwaitAnswers();
        var copy = Await(UserRestClient.DownloadSaveData(Failure.Leaves)).ResultData!;
        DataStore.User.SetMoney(0);
        Assert.True(DataStore.OverWrite(copy.Data, copy.MD5));
        Assert.Equal(77, DataStore.User.GetMoney());
    }

    [Fact]
    public void A_game_that_started_before_its_server_learns_the_time_when_it_goes_on()
    {
        Found("Early");
        // Founding a company talks to the server but leaves the clock unset; ConnectServer has to
        // fetch the time.
        Assert.False(Director.Time.IsInitTime);
        Assert.True(Await(TitleConnection.ConnectServer()));
        Assert.True(Director.Time.IsInitTime);
    }

    [Theory] // the other server does not know the company's id, or another company has it there
    [InlineData(false)]
    [InlineData(true)]
    public void A_company_that_has_played_alone_joins_a_server_with_all_that_it_has(bool isNumberTaken)
    {
        // Founded just to get an id that the server knows under another password. The second
        // company then claims that id, or one that the server does not know.
        Found("Somebody else");
        string taken = DataStore.User.GetId();
        Found("Elsewhere");
        DataStore.User.SetId(isNumberTaken ? taken : "111222333");
        DataStore.User.SetMoney(77);
        Assert.False(Await(TitleConnection.ConnectServer()));
        string refused = DataStore.User.GetId();
        See<CommonManagerDialog>().CloseDialog(); // the test itself does what the Yes button would
        Assert.True(Await(TitleConnection.Join()));
        Assert.True(Await(TitleConnection.ConnectServer()));
        Assert.NotEqual(refused, DataStore.User.GetId());
        Assert.Equal(("Elsewhere", 77), (DataStore.User.GetUserName(), DataStore.User.GetMoney()));
        // Joining gives a new id, and a copy must already lie under it on the server.
        Assert.True(Await(UserRestClient.DownloadSaveData(Failure.Leaves)).IsSuccess);
    }

    [Fact]
    public void Whoever_plays_twice_a_day_sees_another_title()
    {
        Found("Daily");
        // Each round connects once and expects the next pattern. Opening the folder again works
        // like a restart, so the progress must have been saved and not just kept in memory.
        foreach (var time in (TitleType[])[TitleType.Noon, TitleType.Evening, TitleType.Night])
        {
            Assert.Equal(time, new TitleAnimationManager().BackPattern);
            Assert.True(Await(TitleConnection.ConnectServer()));
            DataStore.Open(SaveFolder);
        }
    }

    /// <summary>
    /// Asks the server which sign-ins the company now logged in has; an empty string means that
    /// there are none.
    /// </summary>
    string Links => string.Join(' ', Await(OAuth2RestClient.GetStatus(Failure.Leaves)).ResultData!.List.Select(link => link.Type));

    [Fact]
    public void A_sign_in_is_linked_moves_only_when_the_player_agrees_and_is_removed_by_another_tap()
    {
        Found("First");
        var manager = Engine.Canvas.Add(new TransferDataManager());
        manager.OpenAccountLinkDialog().Forget();
        Press<AccountLinkDialog>("GoogleButton");
        SignInAs("Sumi");
        See<CommonManagerDialog>().CloseDialog();
        Assert.Equal("Google", Links);
        See<AccountLinkDialog>().CloseDialog();
        // Noted before Found("Second") overwrites it, since the test returns to the first company
        // at the end.
        var (firstId, firstPassword) = LoginInfo.Stored;
        Step(30);

        Found("Second");
        // The refusal comes first, because after an agreement the sign-in would already belong to
        // the second company and there would be nothing left to ask.
        foreach (bool moves in new[] { false, true })
        {
            manager.OpenAccountLinkDialog().Forget();
            Press<AccountLinkDialog>("GoogleButton");
            SignInAs("Sumi");
            Press<AccountOverwrideDialog>(moves ? "Yes" : "No");
            See<CommonManagerDialog>().CloseDialog();
            Step(30);
            Assert.Equal(moves ? "Google" : "", Links);
            // With the sign-in linked, the same button removes it; after a refusal the dialog is
            // merely closed.
            if (moves)
                Press<AccountLinkDialog>("GoogleButton");
            else
                See<AccountLinkDialog>().CloseDialog();
            Step(30);
        }
        See<CommonManagerDialog>();
        Assert.Equal("", Links);
        // Puts the login of the first company back, so that Links then asks about that company.
        DataStore.User.SetId(firstId);
        DataStore.User.SetPassword(firstPassword);
        Await(AppRestClient.Login(Failure.Leaves));
        Assert.Equal("", Links); // the account has been moved from the first company to the second
        manager.Destroy(); // otherwise the test would wait for its task
        Step(5);
    }

    [Fact]
    public void The_browser_says_signed_in_only_when_the_game_has_heard_it()
    {
        Found("Busy");
        var manager = Engine.Canvas.Add(new TransferDataManager());
        manager.OpenAccountLinkDialog().Forget();
        // Two presses open two sign-in pages, and the older one is used first.
        for (int i = 0; i < 2; i++) // both pages are valid
        {
            Press<AccountLinkDialog>("GoogleButton");
            AwaitAnswers();
        }
        Assert.EndsWith(string.Format(ScreenWord.Title.SignedIn, "Google"), SignInAs("Sumi", back: 1));
        See<CommonManagerDialog>().CloseDialog();
        Step(30);
        // The game has already taken one sign-in, so the page left over must not claim success.
        Assert.EndsWith(ScreenWord.Title.SignInUnheard, SignInAs("Nitta"));

        // Here the dialog is closed before the sign-in is finished, which must end the listening
        // too and leave the Google link as it was.
        Press<AccountLinkDialog>("AppleButton");
        See<AccountLinkDialog>().CloseDialog();
        Step(30);
        Assert.EndsWith(ScreenWord.Title.SignInUnheard, SignInAs("Sumi"));
        Assert.Equal("Google", Links);
        manager.Destroy();
        Step(5);
    }

    [Fact]
    public void A_deletion_is_asked_about_every_second_and_leaves_only_the_language()
    {
        Found("Gone");
        DataStore.Item.SetItemList([new()]);
        DataStore.User.SetLocalize(LocalizeType.Korean);
        Director.Font.Wake();
        DataStore.User.SetDeleteData(true);
        Assert.True(Await(AppRestClient.DeleteAccount(Failure.Leaves)).IsSuccess);
        var manager = Engine.Canvas.Add(new DeleteDataManager());
        manager.StartCheckStatus().Forget();
        // The button becomes active once the deletion has ended, so waiting for it covers the
        // whole series of requests.
        var told = See<CommonManagerDialog>(dialog => dialog.RightButton.IsActive);

        double[] asked = [.. _line.Asked.Where(one => one.Path.EndsWith("/account/state")).Select(one => one.Time)];
        Assert.Equal(4, asked.Length);
        // Pairs each time with its successor, so four requests give three gaps, which must be one
        // second each within a tenth.
        Assert.All(asked.Zip(asked.Skip(1)), pair => Assert.Equal(1, pair.Second - pair.First, .1));
        Assert.Equal([UserDataKind.Localize], Enum.GetValues<UserDataKind>().Where(DataStore.User.ExistsKey));
        // The user file has to remain because the language is stored there; the other save files
        // must be gone.
        Assert.Equal([Define.SaveFileName.UserFile],
            Define.SaveFileName.BackUpFileList.Where(name => DataStore.ExistsFile(DataStore.GetMd5FileName(name))));

        Assert.Equal(LocalizeType.Korean, Director.Font.LocalizeType); // the player who has deleted the company can read this
        told.CloseDialog();
        Step(120);
        Assert.Equal((SceneName.Splash, LocalizeType.English), (Director.Scene.CurrentScene, Director.Font.LocalizeType));
    }

    [Fact]
    public void A_move_is_called_off_only_when_the_player_means_it()
    {
        Found("Rich");
        string code = Await(TransferDataManager.StartTransferData());
        var manager = Engine.Canvas.Add(new TransferDataManager());
        // Brings back the waiting dialog of a move that has already been started.
        manager.Resume();
        foreach (bool isMeant in new[] { false, true })
        {
            See<TransferWaitingDialog>();
            Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
            var question = See<CommonManagerDialog>();
            Step(30);
            Tap((isMeant ? question.RightButton : question.LeftButton).WorldPosition);
            Step(60);
            // Calling off needs an answer from the server, which arrives in real time and not by
            // steps of the game; the loop goes on until Receive has nothing more to wait for.
            while (Engine.Receive())
                Thread.Sleep(1);
            // After a No the stored code is unchanged and the waiting dialog appears again in the
            // next round; after a Yes it is empty.
            Assert.Equal(isMeant ? "" : code, DataStore.User.GetTransferId());
        }
        manager.Destroy();
        Step(5);
    }

    [Fact]
    public void A_sign_in_brings_its_company_along_once_the_player_agrees()
    {
        Found("First");
        DataStore.User.SetMoney(500); // the server has no copy of this yet
        var manager = Engine.Canvas.Add(new TransferDataManager());
        manager.OpenAccountLinkDialog().Forget();
        Press<AccountLinkDialog>("GoogleButton");
        SignInAs("Sumi");
        See<CommonManagerDialog>().CloseDialog();
        See<AccountLinkDialog>().CloseDialog();
        Step(30);

        Found("Second");
        manager.OpenTransferSelectDialog().Forget();
        Press<TransferSelectDialog>("gift");
        // The refusal comes first and leaves the receiving dialog open, so that the second round
        // can press the same button.
        foreach (bool agrees in new[] { false, true })
        {
            Press<TransferSelectReceiveDialog>("GoogleButton");
            SignInAs("Sumi");
            Press<AccountOverwrideDialog>(agrees ? "Yes" : "No");
            var told = See<CommonManagerDialog>();
            // After a refusal Second is untouched with 0. After agreement First arrives with 500,
            // so a copy made after that sum was set must have reached the server on the way.
            Assert.Equal(agrees ? ("First", 500) : ("Second", 0), Company);
            if (!agrees)
                told.CloseDialog();
        }
        manager.Destroy();
        Step(5);
    }

    [Fact]
    public void Players_are_warned_of_overwriting_only_where_something_is_left()
    {
        Assert.False(SaveChange.HasCompany);
        Found("First");
        Assert.True(SaveChange.HasCompany);
        // The other data of the company is still there, so an empty id alone must not suppress the
        // warning.
        Director.Common.UserId = ""; // as after the loss of the owner's file alone
        Assert.True(SaveChange.HasCompany);
    }

    [Theory]
    [InlineData("link")]
    [InlineData("device")]
    public void A_company_from_another_server_is_asked_to_come_along_before_it_is_linked_or_sent(string way)
    {
        Found("Newcomer");
        DataStore.User.SetId("111222333");
        // Forces a new login before linking or sending, and that login finds out that the server
        // does not know the id.
        Director.Common.IsLogin = false;
        var manager = Engine.Canvas.Add(new TransferDataManager());
        manager.OpenTransferSelectDialog().Forget();
        Press<TransferSelectDialog>(way);
        var offer = See<CommonManagerDialog>();
        Step(30);
        Assert.Equal([offer], Director.Dialog.DialogRoot.Children.Where(dialog => dialog.IsActive)); // nothing lies over it, or behind
        Tap(offer.RightButton.WorldPosition);
        Step(30);
        AwaitAnswers();
        // A new id under the old name shows that the button made the company join instead of
        // replacing it by a new one.
        Assert.NotEqual("111222333", DataStore.User.GetId());
        Assert.Equal("Newcomer", DataStore.User.GetUserName());
        manager.Destroy();
        Step(5);
    }

    /// <summary>The company had moved away. Then the player restored an older copy of its data folder.</summary>
    [Fact]
    public void A_company_whose_password_has_ended_comes_back_by_its_sign_in()
    {
        Found("Lost");
        var manager = Engine.Canvas.Add(new TransferDataManager());
        manager.OpenAccountLinkDialog().Forget();
        Press<AccountLinkDialog>("GoogleButton");
        SignInAs("Sumi");
        See<CommonManagerDialog>().CloseDialog();
        See<AccountLinkDialog>().CloseDialog();
        Step(30);
        var (id, password) = (DataStore.User.GetId(), DataStore.User.GetPassword());
        string code = Await(UserRestClient.CreateTransferId(Failure.Leaves)).ResultData!;
        Await(UserRestClient.VerifyTransferId(code, Failure.Leaves));
        // The company moves to this same device: the server gives out a new password, which is
        // stored at once so that the login and upload below are made with it. The password noted
        // before ends by this.
        DataStore.User.SetPassword(Await(UserRestClient.MigrateData(id, code, Failure.Leaves)).ResultData!);
        Await(UserRestClient.CompleteMigration(id, code, Failure.Leaves));
        Await(AppRestClient.Login(Failure.Leaves));
        DataStore.User.SetMoney(500);
        Await(UserRestClient.UploadSaveData(Failure.Leaves));
        // The state of the older folder: a password that has ended and 3 in place of the 500 on
        // the server.
        DataStore.User.SetPassword(password);
        DataStore.User.SetMoney(3);

        Assert.False(Await(TitleConnection.ConnectServer()));
        var offer = See<CommonManagerDialog>();
        Step(30);
        Tap(offer.LeftButton.WorldPosition); // keeps the company, instead of replacing it by a new one
        Step(30);
        manager.OpenTransferSelectDialog().Forget();
        Press<TransferSelectDialog>("gift");
        Press<TransferSelectReceiveDialog>("GoogleButton");
        SignInAs("Sumi");
        Press<AccountOverwrideDialog>("Yes");
        See<CommonManagerDialog>();
        // 500 shows that the copy on the server was received, and not that the local company with
        // 3 was kept.
        Assert.Equal(("Lost", 500), Company);
        Assert.True(Await(AppRestClient.Login(Failure.Leaves)).IsSuccess);
        manager.Destroy();
        Step(5);
    }

    /// <summary>
    /// A unit is used only when more than one of it has passed: 86,401 seconds give 1 day, but
    /// exactly 86,400 are still 24 hours, and 60 are still seconds. A time in the future, such as
    /// -60, counts as 0.
    /// </summary>
    [Theory]
    [InlineData(86_401, "1 d ago")]
    [InlineData(86_400, "24 h ago")]
    [InlineData(3_600, "60 min ago")]
    [InlineData(60, "60 s ago")]
    [InlineData(-60, "0 s ago")]
    public void The_last_login_is_told_in_units_of_which_more_than_one_has_passed(long seconds, string text)
    {
        ScriptLocalization.Load("English",
            "Common/Time_DayBefore\t{0:N0} d ago\nCommon/Time_HourBefore\t{0} h ago\nCommon/Time_MinuteBefore\t{0} min ago\nCommon/Time_SecondBefore\t{0} s ago\n");
        ScriptLocalization.Language = "English";
        Assert.Equal(text, AccountOverwrideDialog.TimeBefore(seconds));
    }
}
