/*
 * Opens the mailbox scene on letters from the server and on local offers, taps through it, and
 * checks rows, money and requests. The constructor puts a Postman between game and server, which
 * passes requests on and notes the ids of letters being received. Letters are created with
 * Server.Operate or with AddLocalMessage before the scene opens, and Remember changes the server's
 * database directly where a state cannot be reached by playing. Titles, SeeLetter and ReceiveAll
 * wait for the screen, so tests need no step counts of their own before calling them.
 */
using System.Text.Json;
using Game.Tests.Definitions;
using Game.Tests.Server;
using Microsoft.Data.Sqlite;
using Q8206;
using Q8206.MailBox;
using Q8206.Network;

/// <summary>The mailbox on the screen, with the real server.</summary>
public sealed class MailSceneTests : ServerTest
{
    /// <summary>Notes which letters are requested, one entry for each request.</summary>
    sealed class Postman : ITransport
    {
        readonly HttpTransport _http = new();

        public List<string[]> Received { get; } = [];

        public Task<WebReply> Send(WebRequest request)
        {
            // The ids are read from the body before it is sent on, so a request is noted even when
            // the server refuses it.
            if (request.Address.AbsolutePath.EndsWith("/messages/receive"))
                Received.Add(JsonDocument.Parse(request.Body!).RootElement.GetProperty("items").Deserialize<string[]>()!);
            return _http.Send(request);
        }
    }

    const string Everything = "Everything", Job = "A job";

    readonly Postman _postman;

    /// <summary>
    /// The postman is created here and handed on, so that the base class and the field share one
    /// instance.
    /// </summary>
    public MailSceneTests() : this(new Postman()) { }

    MailSceneTests(Postman postman) : base(postman, new Assets(new NullGraphics(), BakedNamesTests.FindAssets()))
    {
        _postman = postman;
        // Tabs separate keys and texts. The tests find the button and the rows of offers by these
        // texts.
        ScriptLocalization.Load(ScriptLocalization.Language, $"""
            Office/MailBox_AllReceive	{Everything}
            Office/MailBox_OfferwallTitle	{Job}
            Common/Button_No	No
            Common/Button_Yes	Yes
            """);
        Found("Soup & Co.");
    }

    public override void Dispose()
    {
        // The loaded texts would otherwise outlive this test and show up in others.
        ScriptLocalization.Load(ScriptLocalization.Language, "");
        base.Dispose();
    }

    string[] Titles()
    {
        // Waits for a first row, so this cannot be used to check that a mailbox is empty.
        See<MailItem>();
        // Inactive rows are skipped, and sorting by Y gives the order on the screen whatever the
        // order of the children.
        return [.. Engine.Canvas.Find<MailBoxScroll>()!.Content.Children.OfType<MailItem>().Where(static row => row.IsActive)
            .OrderBy(static row => row.Y).Select(static row => row.Find<Label>()!.Text)];
    }

    /// <summary>Waits until the screen is uncovered, which happens only when all pictures have loaded.</summary>
    MailItem SeeLetter() => See<MailItem>(_ => !Director.Fade.IsFadeOut());

    void ReceiveAll()
    {
        SeeLetter();
        Tap(See<StampButton>(static button => button.Text == Everything).WorldPosition);
        var question = See<CommonManagerDialog>();
        // The dialog gets time to open, so that the tap hits the button where it comes to rest.
        Step(60);
        Tap(question.RightButton.WorldPosition);
        See<ItemGetDialog>();
    }

    /// <summary>The server was restored from a backup that is older than the payment.</summary>
    [Fact]
    public void A_server_that_was_restored_from_a_backup_pays_no_letter_twice()
    {
        TakeThread();
        Server.Operate("mail", "all", "Soup", "", "funds=100");
        var soup = Await(UserRestClient.GetMessageList(Failure.Leaves)).ResultData!.Find(static letter => letter.ShownText.Title == "Soup")!;
        Bookings.Pay(Await(Bookings.Book(BookingService.Mail, [(soup.Id, soup.Items)])).ResultData!, BakedBoards.Home);
        // Makes the server offer the paid letter again, as an old backup would, while the
        // company's save still knows that it was paid.
        Remember("UPDATE mail SET received = 0");
        Server.Operate("mail", "all", "Dice", "", "funds=2");
        Open(SceneName.MailBox);
        Assert.Equal(["Dice"], Titles());
        Assert.Equal(1, Director.TempData.Get(TempKey.MessageCount, 0));
        Step(60);
        // Both letters were open in the database before the scene started. A count of 1 shows that
        // opening the mailbox has also settled the paid one with the server.
        Assert.Equal(1, Await(UserRestClient.GetMessageCount(Failure.Leaves)).ResultData!.Count);
    }

    /// <summary>Changes the server's database.</summary>
    void Remember(string sql)
    {
        // Without pooling the file is released as soon as the connection is disposed, and not kept
        // open beside the server's own use of it.
        using var memory = new SqliteConnection($"Data Source={Memory};Pooling=False");
        memory.Open();
        using var command = memory.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    /// <summary>A single request for all of them would be too long for the server.</summary>
    [Fact]
    public void Thousands_of_letters_are_received_at_once()
    {
        Server.Operate("mail", "all", "Soup", "", "funds=2");
        // The counter runs from 1 to 2499 and is joined with the single letter in the table, which
        // makes 2500 letters in all. Each copy gets a random occasion, so that they differ from
        // one another.
        Remember("""
            WITH RECURSIVE more (n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM more WHERE n < 2499)
            INSERT INTO mail (user, granted, expires, in_bulk, items, texts, occasion)
            SELECT user, granted, expires, in_bulk, items, texts, lower(hex(randomblob(16))) FROM mail, more
            """);
        Director.Time.Synchronise(1_700_000_000);
        Open(SceneName.MailBox);
        ReceiveAll();
        // All 2500 ids go out in three requests, and at 2 each they bring 5000.
        Assert.Equal((3, 2500), (_postman.Received.Count, _postman.Received.Sum(static ids => ids.Length)));
        Assert.Equal(5000, DataStore.User.GetMoney());
        Assert.Empty(DataStore.User.GetBookings());
    }

    /// <summary>The server pays a letter only once. After a move, the other device has only this copy of the save.</summary>
    [Fact]
    public void What_a_letter_has_brought_is_in_the_copy_that_the_server_keeps()
    {
        TakeThread();
        Server.Operate("mail", "all", "Soup", "", "funds=100");
        var soup = Assert.Single(Await(UserRestClient.GetMessageList(Failure.Leaves)).ResultData!);
        Bookings.Pay(Await(Bookings.Book(BookingService.Mail, [(soup.Id, soup.Items)])).ResultData!, BakedBoards.Home);
        SaveData? copy = null;
        // The answer has no data until a first copy has arrived, so the question is repeated up to
        // 100 times.
        for (int tries = 0; copy is null && tries < 100; tries++) // the copy is sent in the background
            copy = Await(UserRestClient.DownloadSaveData(Failure.ForCaller)).ResultData;
        // The money is cleared first, so that the 100 found afterwards can only come from the
        // copy.
        DataStore.User.SetMoney(0);
        Assert.True(DataStore.OverWrite(copy!.Data, copy.MD5));
        Assert.Equal(100, DataStore.User.GetMoney());
    }

    [Fact]
    public void The_chosen_letter_comes_out_from_under_the_open_one()
    {
        // Eight offers make the list long enough to scroll, and item 7 is the last of them,
        // counted from 0.
        for (int seals = 1; seals <= 8; seals++)
            DataStore.User.AddLocalMessage(new(LocalMessageType.Offerwall,
                [new() { Id = Define.BlackMoneyItemId, Type = ItemType.BlackMoney, Quantity = seals }]));
        Director.Time.Synchronise(1_700_000_000);
        Open(SceneName.MailBox);
        SeeLetter();
        var list = Engine.Canvas.Find<MailBoxScroll>()!;
        list.SetPosition(list.End);
        Step();
        Tap(list.GetItem(7).WorldPosition + new System.Numerics.Vector2(20));
        var letter = See<Letter>(static letter => letter.IsTextBoxAppear);
        Step(30);
        Assert.True(list.GetItem(7).IsSelected);
        // The row's position plus its height must not lie below the top of the opened letter, or
        // the letter would cover the row that was tapped.
        Assert.InRange(list.GetItem(7).WorldPosition.Y + list.CellSize.Y, 0, letter.WorldPosition.Y);
        // A second tap on the same row closes the letter. The list must then rest at its end
        // again, within half a unit, and not keep the shift that made room for the letter.
        Tap(list.GetItem(7).WorldPosition + new System.Numerics.Vector2(20));
        Step(60);
        Assert.Equal(list.Content.Height - list.Height, list.Scroll.Y, .5);
    }

    [Fact]
    public void In_another_language_letters_are_written_anew_and_the_open_one_goes_down()
    {
        DataStore.User.AddLocalMessage(new(LocalMessageType.Offerwall,
            [new() { Id = Define.BlackMoneyItemId, Type = ItemType.BlackMoney, Quantity = 5 }]));
        Director.Time.Synchronise(1_700_000_000);
        Open(SceneName.MailBox);
        Assert.Equal([Job], Titles());
        Tap(SeeLetter().WorldPosition + new System.Numerics.Vector2(20));
        var letter = See<Letter>(static letter => letter.IsTextBoxAppear);
        // The scene is not opened again: the rows must take the new title by themselves when text
        // and font change.
        ScriptLocalization.Load(Define.Localize(LocalizeType.Korean), "Office/MailBox_OfferwallTitle\t일");
        Director.Font.SetFont(LocalizeType.Korean);
        Step(30);
        Assert.Equal(["일"], Titles());
        Assert.False(letter.IsTextBoxAppear);
    }

    [Fact]
    public void Receiving_all_asks_once_for_what_is_marked_and_leaves_the_rest()
    {
        // The word "single" exempts a letter from receiving all, so of the three only Soup may be
        // requested.
        Server.Operate("mail", "all", "Pudding", "", "funds=1", "single");
        Server.Operate("mail", "all", "Soup", "", "funds=100");
        Server.Operate("mail", "all", "Dice", "", "funds=2", "single");
        for (int seals = 5; seals <= 6; seals++)
            DataStore.User.AddLocalMessage(new(LocalMessageType.Offerwall,
                [new() { Id = Define.BlackMoneyItemId, Type = ItemType.BlackMoney, Quantity = seals }]));
        var letters = Await(UserRestClient.GetMessageList(Failure.Leaves)).ResultData!;
        Director.Time.Synchronise(1_700_000_000);
        Open(SceneName.MailBox);
        // The server's letters come first, in the order of its list, and the two local offers
        // follow.
        Assert.Equal([.. letters.Select(static letter => letter.ShownText.Title), Job, Job], Titles());
        ReceiveAll();
        // One request with one id: the local offers are paid as well, 5 + 6 = 11, but the server
        // is not asked about them.
        Assert.Equal([[letters.Single(static letter => letter.ShownText.Title == "Soup").Id]], _postman.Received);
        Assert.Equal((100, 11), (DataStore.User.GetMoney(), DataStore.User.GetBlackMoney()));
        // Sorted and then reversed, the two titles compare equal in whichever order their rows
        // stand.
        Assert.Equal(["Pudding", "Dice"], Titles().Order().Reverse());
        Assert.Empty(DataStore.User.GetLocalMessages());
    }
}
