/*
 * Checks how a request ends for its caller and what the player is told, with a transport that
 * gives prepared replies instead of using a network. A test sets replies by path, starts requests,
 * steps the game and then looks at the result, at the error dialogs and at the scene. A result can
 * succeed, fail with a code for the caller, or be ended, which means that the failure has been
 * dealt with and the caller should stop. Logins, settings and texts are static, so the constructor
 * sets them up anew before each test.
 */
using Q8206;
using Q8206.Network;
using Stage.Saves;

namespace Game.Tests.Server;

/// <summary>How requests end, with answers that the test chooses.</summary>
public sealed class RequestTests : GameTest
{
    /// <summary>Gives the prepared answers by path. All other requests stay open.</summary>
    sealed class Wire : ITransport
    {
        /// <summary>
        /// Holds the path and the key of each request in the order of sending, including those that
        /// are never answered.
        /// </summary>
        public List<string> Sent { get; } = [];
        public List<TaskCompletionSource<WebReply>> Open { get; } = [];
        public Dictionary<string, Queue<WebReply>> Replies { get; } = [];

        /// <summary>
        /// Replaces what was prepared for the path before. Several replies are given one after the
        /// other.
        /// </summary>
        public void Say(string path, params WebReply[] replies) => Replies[path] = new(replies);

        public Task<WebReply> Send(WebRequest request)
        {
            // Five characters are cut off without a look at them. This fits addresses under
            // "/prod", but turns "/oauth2/token" into "h2/token", and replies for such a path have
            // to be prepared under the shortened name.
            string path = request.Address.AbsolutePath["/prod".Length..];
            Sent.Add($"{path} {request.Key}");
            // The last reply stays in the queue and is repeated. After a 401 and a 200 are
            // prepared, the first request gets the 401 and all later ones the 200. An empty list
            // of replies would make Peek throw.
            if (Replies.TryGetValue(path, out var replies))
                return Task.FromResult(replies.Count > 1 ? replies.Dequeue() : replies.Peek());
            // A path without replies leaves the request open, which is how the tests get a
            // time-out. The source is kept so that a test can still answer it late.
            Open.Add(new());
            return Open[^1].Task;
        }
    }

    /// <summary>Counts the logins that are reported to analytics.</summary>
    sealed class Doorman : IAnalytics
    {
        public int Logins;
        /// <summary>
        /// Nobody is ever told of a message, so subscribers need not be kept.
        /// </summary>
        public event Action<PushMessage>? MessageReceived { add { } remove { } }
        public Task<bool> StartAsync() => Task.FromResult(true);
        public void SetUserId(string userId) { }
        public void Log(string name, params (string Name, object Value)[] parameters) => Logins += name == "login" ? 1 : 0;
    }

    readonly Wire _server = new();

    /// <summary>
    /// The logins are reset for each kind of server, since RestClient keeps them beyond a test. The
    /// tests start in the office, so that a return to the title or the splash shows as a change of
    /// scene.
    /// </summary>
    public RequestTests() : base(services: new() { Analytics = new Doorman() })
    {
        ScriptLocalization.Load("English", "ErrorMessageList/CommonList_5\tCancel\nErrorMessageList/CommonList_6\tReconnect\n");
        ScriptLocalization.Language = "English";
        RestClient.Transport = _server;
        UseServer("http://127.0.0.1");
        foreach (var kind in Enum.GetValues<ServerConfig.InvokeUrlKind>())
            RestClient.ResetJWT(kind);
        DataStore.User.SetId("123456789");
        DataStore.User.SetPassword("secret");
        Director.Scene.ChangeScene(SceneName.OfficeTop, false);
        Step(5);
    }

    /// <summary>
    /// The linkage is on the same host unless a test names another. Replacing Find is enough to
    /// change the server for later requests.
    /// </summary>
    static void UseServer(string root, string? linkage = null) =>
        ServerConfig.Find = () => Task.FromResult(
        new ServerSettings(root + "/prod", linkage ?? root + "/linkage/prod", root, root, "key", "linkage key", "client"));

    /// <summary>
    /// The token, the count and the weekly flag all differ from those of LogIn, so a test can tell
    /// which login was used.
    /// </summary>
    const string LoginReply = """{"data":{"token":"new","lcnt":5,"rw":true}}""";

    /// <summary>
    /// Leaves the token "old" in the client and clears the list, so that the tests see just their
    /// own requests.
    /// </summary>
    void LogIn()
    {
        _server.Say("/users/login", new WebReply(200, """{"data":{"token":"old","lcnt":0,"rw":false}}"""));
        End(AppRestClient.Login(Failure.Leaves));
        _server.Sent.Clear();
    }

    /// <summary>Lets the game run until a request has ended.</summary>
    T End<T>(Task<T> request)
    {
        // Requests go on only while the game runs. 120 frames are two seconds, well below the
        // time-out of a request, so one that is left open fails here.
        for (int i = 0; i < 120 && !request.IsCompleted; i++)
            Step();
        Assert.True(request.IsCompleted, "nobody heard the end");
        return request.Result;
    }

    CommonManagerDialog[] Dialogs => [.. Director.Dialog.ErrorDialogRoot.Children.OfType<CommonManagerDialog>()];

    /// <summary>
    /// The second of waiting lets the dialog close and a change of scene take place before the test
    /// goes on.
    /// </summary>
    void Tap(CommonButton button)
    {
        Tap(button.WorldPosition);
        Step(60);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_expired_login_is_renewed_once_and_the_request_repeated(bool isBackGround)
    {
        LogIn();
        _server.Say("/users/messages/count", new(401, """{"errCode":40100}"""), new(200, """{"data":{"count":3,"isForce":false}}"""));
        _server.Say("/users/login", new WebReply(200, LoginReply));
        Assert.Equal(3, End(UserRestClient.GetMessageCount(Failure.Leaves, isBackGround: isBackGround)).ResultData!.Count);
        // The refused request carries the old token, the login carries the general key, and the
        // repetition carries the new token.
        Assert.Equal(["/users/messages/count old", "/users/login key", "/users/messages/count new"], _server.Sent);

        _server.Sent.Clear();
        _server.Say("/users/messages/count", new WebReply(401, """{"errCode":40100}"""));
        var refused = End(UserRestClient.GetMessageCount(Failure.ForCaller, isBackGround));
        // If the repetition is refused as well, there is no further login, so three requests are
        // sent and not an endless row. In the background the request is ended without a word, and
        // otherwise the caller gets 40100.
        Assert.Equal((isBackGround, isBackGround ? 0 : 40100, 3), (refused.IsEnded, refused.ErrorCode, _server.Sent.Count));
        Assert.Empty(Dialogs);
    }

    [Fact]
    public void The_shared_server_renews_its_own_login()
    {
        DataStore.Cooperation.SetCooperationPassword("linkage");
        RestClient.CooperationApi.Init("123456789");
        string[] tokens = ["first", "second"];
        // The reply is put together anew for each request and reads the token from the array, so
        // changing the array changes what the next login gives.
        RestClient.Transport = new Recorder(request => request.Address.AbsolutePath switch
        {
            "/linkage/prod/login" => new(200, $$$"""{"data":{"token":"{{{tokens[0]}}}","rw":false,"now":1}}"""),
            _ when request.Key == "second" => new(200, """{"data":{"appList":[{"appId":201,"userId":"201000456","status":"AWAITING"},{"appId":301,"userId":"","status":"linked"}]}}"""),
            _ => new(401, "{}"),
        });
        End(CooperationRestClient.CooperationLogin("linkage", Failure.Leaves));
        // From here on the client's token "first" is refused and a new login gives "second", with
        // which the list is answered. Without a renewal the 401 would reach the test.
        tokens[0] = "second";
        // The status has to match in upper and lower case: "linked" is not recognised and becomes
        // NONE.
        Assert.Equal([CooperationStatus.AWAITING, CooperationStatus.NONE],
            End(CooperationRestClient.GetAppList(Failure.Leaves)).ResultData!.Select(app => app.Status));
    }

    /// <summary>The linkage may be on a server of other people, who could use the login to play as this company.</summary>
    [Theory]
    [InlineData("http://127.0.0.1/linkage/prod", "old")]
    [InlineData("https://elsewhere.example/prod", "")]
    public void Only_the_game_s_own_server_sees_its_login(string linkage, string seen)
    {
        // The login comes first, while the game's own server is set, so there is a token that
        // could leak to the other host.
        LogIn();
        UseServer("http://127.0.0.1", linkage);
        // Null stays if no request is sent at all, which differs from the empty login that the
        // other host should see.
        string? login = null;
        RestClient.Transport = new Recorder(request =>
        {
            login = request.Login;
            return new(200, """{"data":{}}""");
        });
        End(CooperationRestClient.CreateCooperationUser("Soup", "0123456789", Failure.Leaves));
        Assert.Equal(seen, login);
    }

    /// <summary>
    /// Pairs an error at the start of the server with the words that the player must read: a code,
    /// the file or the date.
    /// </summary>
    public static TheoryData<Exception, string> Refusals => new()
    {
        { Disk.Full("no room"), "10005" },
        { new ClosedFileException("/home/server.db", new IOException()), "/home/server.db" },
        { new LaterFileException("/home/server.db", new IOException()), "later /home/server.db" },
        { new CertificateDateException("home", new(2020, 3, 4)), "4 March 2020" },
    };

    /// <summary>The server inside the game needs a disk.</summary>
    [Theory]
    [MemberData(nameof(Refusals))]
    public void A_server_that_cannot_start_says_why_and_the_next_request_finds_it(Exception refusal, string said)
    {
        ScriptLocalization.Load("English", "ErrorMessageList/CommonList_18\t{1}\nStart.FileClosed\t{0}\nStart.FileLater\tlater {0}\nStart.CertificateDate\t{0:d MMMM yyyy}\n");
        var find = ServerConfig.Find;
        // The search for the server fails before anything can be sent, so this reaches the client
        // as an exception and not as a reply.
        ServerConfig.Find = () => Task.FromException<ServerSettings>(refusal);
        Assert.False(End(AppRestClient.Login(Failure.ForCaller, isQuiet: true)).IsSuccess);
        Assert.Empty(Dialogs); // a quiet request shows no message
        Assert.True(End(AppRestClient.GetAppData(Failure.Leaves)).IsEnded);
        Assert.Equal(said, Assert.Single(Dialogs).Find<ScrollView>()!.Find<Label>()!.Text);
        // The failure must not be remembered: as soon as the search works again, the next request
        // goes through without a restart.
        ServerConfig.Find = find;
        _server.Say("/appdata", new WebReply(200, """{"data":{}}"""));
        Assert.True(End(AppRestClient.GetAppData(Failure.Leaves)).IsSuccess);
    }

    /// <summary>
    /// Answers at once from a function, for tests that need to see the whole request or to choose
    /// the reply by its content.
    /// </summary>
    sealed class Recorder(Func<WebRequest, WebReply> answer) : ITransport
    {
        public Task<WebReply> Send(WebRequest request) => Task.FromResult(answer(request));
    }

    /// <summary>
    /// Unreadable time within good data still counts as success, but a reply without data is 50013
    /// and an empty 204 is 50014. A refusal passes on the server's code, or 0 if its text is no
    /// JSON. As the caller handles failures here, none is ended and no dialog appears.
    /// </summary>
    [Theory]
    [InlineData(200, """{"data":{"time":7}}""", true, 0)]
    [InlineData(200, """{"data":{"time":"soon"}}""", true, 0)]
    [InlineData(200, """{"result":1}""", false, 50013)]
    [InlineData(200, "<html>", false, 0)]
    [InlineData(204, "", false, 50014)]
    [InlineData(400, """{"errCode":40001}""", false, 40001)]
    [InlineData(401, """{"errCode":40009}""", false, 40009)]
    [InlineData(404, "<html>", false, 0)]
    public void Each_answer_has_one_meaning(int status, string text, bool isSuccess, int code)
    {
        _server.Say("/time", new WebReply(status, text));
        var result = End(AppRestClient.GetServerTime(Failure.ForCaller));
        Assert.Equal((isSuccess, code, false), (result.IsSuccess, result.ErrorCode, result.IsEnded));
        Assert.Empty(Dialogs);
    }

    /// <summary>An expired login has the same status, but then another try can help.</summary>
    [Theory]
    [InlineData(Failure.Leaves)]
    [InlineData(Failure.Told)]
    [InlineData(Failure.Noted)]
    [InlineData(Failure.ForCaller)]
    public void A_key_that_the_server_refuses_is_told_whoever_asks(Failure failure)
    {
        ScriptLocalization.Load("English", "ErrorMessageList/CommonList_18\t{1}\nStart.ServerRefusesKey\tnew settings\n");
        LogIn();
        var refusal = new WebReply(401, """{"errCode":40100}""");
        // The login is refused with the same code as the request, and that is the sign that the
        // key is wrong and not the token.
        foreach (string path in (string[])["/users/messages/count", "/users/login", "/appdata", "/time"])
            _server.Say(path, refusal);
        // Even a caller who wants to handle failures gets an ended result, because no caller can
        // repair a wrong key.
        Assert.True(End(AppRestClient.GetAppData(failure)).IsEnded);
        Assert.Equal("new settings", Said());
        Assert.True(End(UserRestClient.GetMessageCount(failure)).IsEnded); // this request would log in again
        Assert.Equal("new settings", Said());
        // No frame passes between this call and the look at the dialogs, so the refusal has to be
        // told before a browser would open.
        OAuth2RestClient.Authorize(OAuth2AccountType.Google).Forget();
        Assert.Equal("new settings", Said());
        Assert.Empty(((NoDesktop)Engine.Desktop).Browsed); // a browser could not tell
        // Now the login succeeds and only the request is refused. The key must be good, so the
        // player reads the plain code 40100.
        _server.Say("/users/login", new WebReply(200, LoginReply));
        Assert.True(End(UserRestClient.GetMessageCount(Failure.Leaves)).IsEnded);
        Assert.Equal("40100", Said());

        // Reads the message, closes it and goes back to the office, since closing may lead to
        // another scene. The next check then starts without a dialog.
        string Said()
        {
            var dialog = Assert.Single(Dialogs);
            string text = dialog.Find<ScrollView>()!.Find<Label>()!.Text;
            Step(60);
            Tap(dialog.RightButton);
            Director.Scene.ChangeScene(SceneName.OfficeTop, false);
            Step(5);
            return text;
        }
    }

    [Theory]
    [InlineData(403, """{"errCode":1}""", false)]
    [InlineData(502, "<html>", false)]
    [InlineData(0, "", false)] // the connection was refused, though there is a network
    [InlineData(500, "{}", true)]
    public void A_broken_server_leads_back_to_the_title(int status, string text, bool isBackGround)
    {
        _server.Say("/time", new WebReply(status, text));
        // Two requests fail at the same time, but the player may get one dialog only, which
        // Assert.Single checks below.
        Task<TaskResult<long>>[] requests =
            [AppRestClient.GetServerTime(Failure.Leaves, isBackGround), AppRestClient.GetServerTime(Failure.Leaves, isBackGround)];
        Assert.All(requests, request => Assert.True(End(request).IsEnded));
        Step(60);
        Tap(Assert.Single(Dialogs).RightButton);
        Assert.Equal(SceneName.Title, Director.Scene.CurrentScene);
    }

    [Theory]
    [InlineData(0, "no answer from 127.0.0.1")]
    [InlineData(WebReply.Senseless, "another at 127.0.0.1")]
    [InlineData(404, "another at 127.0.0.1")]
    public void A_shared_server_that_does_not_answer_is_named_to_whoever_waits(int status, string said)
    {
        ScriptLocalization.Load("English",
            "ErrorMessageList/CommonList_6\tReconnect\nErrorMessageList/CommonList_18\t{1}\nStart.ServerSilent\tno answer from {0}\nStart.ServerOther\tanother at {0}\n");
        // A server in the settings makes it a shared one, and the messages then name its host.
        Settings.Current = new() { Server = End(ServerConfig.Find()) };
        var silent = AppRestClient.GetServerTime(Failure.Leaves, isBackGround: true);
        // 31 seconds at 60 frames a second, just past the time-out. In the background neither
        // silence nor a late reply may open a dialog.
        Step(31 * 60);
        Assert.True(End(silent).IsEnded);
        _server.Say("/time", new WebReply(WebReply.TooLate));
        Assert.True(End(AppRestClient.GetServerTime(Failure.Leaves, isBackGround: true)).IsEnded);
        Assert.Empty(Dialogs);

        // Without prepared replies the next request stays open again and runs into the time-out.
        _server.Replies.Clear();
        var time = AppRestClient.GetServerTime(Failure.Leaves);
        Step(31 * 60);
        Assert.Equal("no answer from 127.0.0.1", Said());
        _server.Say("/time", new WebReply(200, """{"data":{"time":7}}"""));
        // The right button sends the same request again, and the task that the caller has been
        // awaiting since the start gets the 7.
        Tap(Assert.Single(Dialogs).RightButton);
        Assert.Equal(7, End(time).ResultData);
        // The requests that were given up are answered now. Their failure must be ignored, or it
        // would open a dialog after the successful repetition.
        _server.Open.ForEach(static first => first.SetResult(new(0, "reset")));
        Step(60);
        Assert.Empty(Dialogs); // the player has reconnected long ago

        _server.Say("/appdata", new WebReply(status, "as it says"));
        Assert.True(End(AppRestClient.GetAppData(Failure.Leaves)).IsEnded);
        // The message was made while the shared server was set, so it keeps its text although the
        // settings are put back first.
        Settings.Current = new();
        Assert.Equal(said, Said());
        Step(60);
        Tap(Assert.Single(Dialogs).RightButton);
        Assert.Equal(SceneName.Title, Director.Scene.CurrentScene); // from where he can try again at once

        string Said() => Assert.Single(Dialogs).Find<ScrollView>()!.Find<Label>()!.Text;
    }

    /// <summary>Players hand it on when they ask for help.</summary>
    [Theory]
    [InlineData(502)]
    [InlineData(WebReply.TooLate)]
    public void The_log_tells_what_failed_but_nothing_that_signs_in(int status)
    {
        List<string> notes = [];
        // The handler is static, so it is restored at the end even if an assertion fails.
        var before = Fault.NoteHandler;
        Fault.NoteHandler = notes.Add;
        try
        {
            // The reply repeats the code that was sent, so a log that quoted the body would give
            // it away. The odd path is what is left of "/oauth2/token" after five characters are
            // cut off.
            _server.Say("h2/token", new WebReply(status, "You sent: one-time code"));
            var token = OAuth2RestClient.GetToken("one-time code", Failure.Leaves);
            Step(10);
            // Makes sure that something was noted at all, since the check below would also pass
            // with an empty list.
            Assert.Contains(notes, static note => note.Contains("/oauth2/token"));
            Assert.All(notes, static note => Assert.DoesNotMatch("one-time|code", note));
            // The request ends only after its dialog has been closed.
            Assert.Single(Dialogs).CloseDialog();
            End(token);
        }
        finally
        {
            Fault.NoteHandler = before;
        }
    }

    [Theory]
    [InlineData(LocalizeType.Korean, "닫았어요")]
    [InlineData(LocalizeType.SimplifiedChinese, "Closed")] // there is no text in this language
    public void Maintenance_is_told_in_the_players_language_or_else_in_English(LocalizeType language, string text)
    {
        DataStore.User.SetLocalize(language);
        // Simplified Chinese has no text of its own here, so the empty field has to lead to the
        // English one and not to an empty message.
        Assert.Equal(text, new LocalizeText { English = "Closed", Korean = "닫았어요" }.NowText);
    }

    [Fact]
    public void Nothing_disturbs_the_splash()
    {
        Director.Scene.ChangeScene(SceneName.Splash, false);
        Step(5);
        // The same reply opens a dialog in the office, even for a request in the background.
        // During the splash the request is ended in silence.
        _server.Say("/time", new WebReply(500, "{}"));
        Assert.True(End(AppRestClient.GetServerTime(Failure.Leaves, isBackGround: true)).IsEnded);
        Assert.Empty(Dialogs);
    }

    /// <summary>The error page of a proxy contains no code. A server that leaves its code out means 0.</summary>
    [Theory]
    [InlineData("{}", "code 0")]
    [InlineData("<html>", "no code")]
    public void A_failure_is_told_with_the_code_that_the_server_has_sent(string answer, string said)
    {
        // Two different texts tell the cases apart: {} can be read and gives the code 0, while a
        // page that is no JSON has no code to show.
        ScriptLocalization.Load("English", "ErrorMessageList/CommonList_17\tno code\nErrorMessageList/CommonList_18\tcode {1}\n");
        _server.Say("/appdata", new WebReply(404, answer));
        Assert.True(End(AppRestClient.GetAppData(Failure.Leaves)).IsEnded);
        Assert.Equal(said, Assert.Single(Dialogs).Find<ScrollView>()!.Find<Label>()!.Text);
    }

    [Fact]
    public void A_failure_nobody_handles_leads_back_to_the_start()
    {
        // An unexpected refusal by a working server leads to the splash, whereas a broken server
        // leads to the title.
        _server.Say("/appdata", new WebReply(404, """{"errCode":40400}"""));
        Assert.True(End(AppRestClient.GetAppData(Failure.Leaves)).IsEnded);
        Assert.True(End(UserRestClient.GetMessageCount(Failure.Leaves)).IsEnded); // not even sent, as there is no login, and no second message
        Assert.Single(_server.Sent);
        Step(60);
        Tap(Assert.Single(Dialogs).RightButton);
        Assert.Equal(SceneName.Splash, Director.Scene.CurrentScene);
    }

    /// <summary>
    /// The first request asks the question and stays open until it is answered. The second, which
    /// times out beside it, ends without a question of its own, and so does the one in the
    /// background.
    /// </summary>
    [Fact]
    public void Two_requests_without_an_answer_ask_once_whether_to_try_again()
    {
        var first = AppRestClient.GetServerTime(Failure.Leaves);
        var second = AppRestClient.GetAppData(Failure.Leaves);
        var silent = AppRestClient.GetServerTime(Failure.Leaves, isBackGround: true);
        Assert.True(Director.Dialog.IsActiveLoadingDialog());
        Time.IsPaused = true;
        // A minute goes by while the game is paused and must not count. Then 29 seconds are too
        // short for the time-out and two more are enough.
        Step(60 * 60);
        Assert.Empty(Dialogs); // the time-out is in game time
        Time.IsPaused = false;
        Step(29 * 60);
        Assert.Empty(Dialogs);
        Step(2 * 60);
        Assert.True(End(second).IsEnded && End(silent).IsEnded);
        _server.Say("/time", new WebReply(200, """{"data":{"time":7}}"""));
        // Just the first request is still waiting, so the button repeats that one, and the loading
        // sign disappears with its success.
        Tap(Assert.Single(Dialogs).RightButton);
        Assert.Equal(7, End(first).ResultData);
        Assert.False(Director.Dialog.IsActiveLoadingDialog());
    }

    [Fact]
    public void Giving_up_ends_a_login_with_a_failure_and_everything_else_at_the_title()
    {
        // With no network, a request that gets no reply asks whether to reconnect. When there is a
        // network, a failed connection counts as a broken server instead.
        UseServer("https://192.0.2.1");
        ((NoDesktop)Engine.Desktop).HasNetwork = false;
        // The type has to be written out: a bare default would be taken for the whole array of
        // replies, which would then be null.
        _server.Say("/users/login", default(WebReply));
        _server.Say("/time", default(WebReply));
        var login = AppRestClient.Login(Failure.ForCaller);
        Step(60);
        Tap(Assert.Single(Dialogs).LeftButton);
        var failure = End(login);
        // Giving up a login is a plain failure for the caller, without another message. For the
        // request below the caller leaves failures to the client, so it is ended and a further
        // dialog follows.
        Assert.Equal((false, false, 0), (failure.IsSuccess, failure.IsEnded, Dialogs.Length));

        var time = AppRestClient.GetServerTime(Failure.Leaves);
        Step(60);
        Tap(Assert.Single(Dialogs).LeftButton);
        Assert.True(End(time).IsEnded);
        Assert.Single(Dialogs);
    }

    [Fact]
    public void A_scene_that_changes_takes_the_question_with_it()
    {
        var time = AppRestClient.GetServerTime(Failure.Leaves);
        Step(31 * 60);
        Assert.Single(Dialogs);
        // The question belongs to the scene. When that changes, the waiting request must end too,
        // or its caller would wait for a button that no longer exists.
        Director.Scene.ChangeScene(SceneName.Title, false);
        Assert.True(End(time).IsEnded);
        Step(60);
        Assert.Empty(Dialogs);
    }

    [Fact]
    public void Another_login_count_means_another_day()
    {
        // The stored count of 4 differs from the server's 5, and that alone marks a new day. The
        // weekly reset comes from "rw" in the reply.
        DataStore.User.SetLoginCount(4);
        _server.Say("/users/login", new WebReply(200, LoginReply));
        End(AppRestClient.Login(Failure.Leaves));
        Assert.True(DataStore.User.GetLoginDateChange() && DataStore.User.GetResetWeekly());
        // Three more logins bring the same count of 5, so the mark that was taken away must not
        // return.
        DataStore.User.SetLoginDateChange(false);
        for (int i = 0; i < 3; i++)
            End(AppRestClient.Login(Failure.Leaves));
        Assert.Equal((false, 5), (DataStore.User.GetLoginDateChange(), DataStore.User.GetLoginCount()));

    }

    /// <summary>
    /// Null, a list, or a null flag in the data gives 50016 and is still reported to analytics. A
    /// missing count fails with code 0 and is not reported. Just the complete reply succeeds.
    /// </summary>
    [Theory]
    [InlineData(LoginReply, 0, 1)]
    [InlineData("""{"data":null}""", 50016, 1)] // still counts as a login
    [InlineData("""{"data":[]}""", 50016, 1)]
    [InlineData("""{"data":{"token":"new","lcnt":5,"rw":null}}""", 50016, 1)]
    [InlineData("""{"data":{"token":"new","rw":true}}""", 0, 0)]
    public void A_login_that_the_server_forgets_to_finish_fails_and_is_counted(string reply, int code, int logins)
    {
        _server.Say("/users/login", new WebReply(200, reply));
        var login = End(AppRestClient.Login(Failure.ForCaller));
        Assert.Equal((reply == LoginReply, code, logins), (login.IsSuccess, login.ErrorCode, ((Doorman)Director.Services.Analytics).Logins));
    }

    /// <summary>
    /// The status is 200, but a company without both values could never log in again. The caller
    /// therefore gets a failure without data and not a half-filled result.
    /// </summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("""{"id":"123456789","passwd":null}""")]
    [InlineData("""{"id":"","passwd":"secret"}""")]
    public void A_new_company_without_an_id_or_a_password_is_an_error(string data)
    {
        _server.Say("/users/create", new WebReply(200, $$"""{"data":{{data}}}"""));
        var founding = End(UserRestClient.CreateUser("Soup", Failure.ForCaller));
        Assert.Equal((false, false, null), (founding.IsSuccess, founding.IsEnded, founding.ResultData));
    }

    [Fact]
    public void Without_a_password_nobody_logs_in()
    {
        DataStore.User.SetPassword("");
        // No reply is prepared, so a login that was sent would stay open and fail in End. It has
        // to be refused before sending.
        Assert.False(End(AppRestClient.Login(Failure.ForCaller)).IsSuccess);
    }

    [Theory]
    [InlineData("null")]
    [InlineData("\"no letters\"")]
    [InlineData("\"AAAA\"")]
    public void A_mail_list_that_cannot_be_read_is_a_failure(string json)
    {
        LogIn();
        // With three dollar signs, three braces enclose the value, and the two braces after it
        // belong to the JSON.
        _server.Say("/users/messages/list", new WebReply(200, $$$"""{"data":{"json":{{{json}}}}}"""));
        var list = End(UserRestClient.GetMessageList(Failure.ForCaller));
        // A list that cannot be read must not look like an empty mailbox, so it is a failure, with
        // code 0 as the server sent none.
        Assert.Equal((false, false, 0), (list.IsSuccess, list.IsEnded, list.ErrorCode));
    }

    [Fact]
    public void Names_and_missions_go_out_as_the_servers_read_them()
    {
        LogIn();
        List<string?> bodies = [];
        RestClient.Transport = new Recorder(request =>
        {
            bodies.Add(request.Body);
            return new(200, """{"data":{"id":"1","passwd":"2","missionList":[],"receivedList":[]}}""");
        });
        End(UserRestClient.CreateUser("A \"b\"\r\n\\社", Failure.Leaves));
        End(CooperationRestClient.CooperationLogin("x", Failure.ForCaller));
        RestClient.CooperationApi.Init("987654321");
        // The name is escaped twice and loses its line break. Reading the JSON once gives A
        // \"b\"\\社, and a second reading gives the quotation marks and the single backslash again.
        Assert.Equal("""{"name":"A \\\"b\\\"\\\\社"}""", bodies[0]);

        CooperationMissionInfo special = new() { Type = CooperationMissionType.Special, Id = 3, Deadline = 9 },
        weekly = new() { Type = CooperationMissionType.Repeat_Weekly, Id = 4, Deadline = 9 };
        RestClient.Transport = new Recorder(request =>
        {
            bodies.Add(request.Body);
            return new(200, """{"data":{"token":"t","missionList":[],"receivedList":[{"appId":"101","missionList":[{"type":1,"id":3}]}]}}""");
        });
        End(CooperationRestClient.CooperationLogin("x", Failure.Leaves));
        End(CooperationRestClient.UpdateAchievement([special, weekly], Failure.Leaves));
        // Both missions have a deadline of 9, but only the weekly one sends it, as the special one
        // is known by its type and id.
        Assert.Equal("""{"missionList":[{"type":1,"id":3},{"type":12,"id":4,"deadline":9}]}""", bodies[^1]);
        var received = End(CooperationRestClient.ReceiveReward([new(101, [special]), new(201, [special]), new(101, [weekly])], Failure.Leaves));
        // Entries for the same app are joined at the place of the first: 101, 201 and 101 go out
        // as two entries, and both missions of 101 are in one list.
        Assert.Equal("""{"receivedList":[{"appId":101,"missionList":[{"type":1,"id":3},{"type":12,"id":4,"deadline":9}]},{"appId":201,"missionList":[{"type":1,"id":3}]}]}""", bodies[^1]);
        // The reply has the app's number as a text, "101", which must be read as a number as well.
        Assert.Equal(101, received.ResultData![0].AppId);
        End(CooperationRestClient.UpdateAchievement([weekly with { Deadline = 0 }], Failure.Leaves));
        // A weekly deadline of 0 is still written out, so leaving it out depends on the type and
        // not on the value.
        Assert.Equal("""{"missionList":[{"type":12,"id":4,"deadline":0}]}""", bodies[^1]);
    }

    [Fact]
    public void Mail_made_here_keeps_its_form_and_never_shares_a_name()
    {
        // Twenty messages are made within moments, when a clock alone could give several the same
        // id.
        MessageData[] mail = [.. Enumerable.Range(0, 20)
            .Select(_ => new MessageData(LocalMessageType.Offerwall, [new() { Id = 10001, Type = ItemType.BlackMoney, Quantity = 5 }]))];
        foreach (var message in mail)
            DataStore.User.AddLocalMessage(message);
        Assert.Equal(20, DataStore.User.GetLocalMessages().DistinctBy(message => message.Id).Count());
        // The ids are taken from the objects made here, so they must be the ones that were stored.
        // A shared id would delete the first message as well.
        DataStore.User.DeleteLocalMessage([.. mail[1..].Select(message => message.Id)]);
        var kept = Assert.Single(DataStore.User.GetLocalMessages());
        // The first message has its date of receipt as its id, and -1 stands as its expiry
        // difference after it was stored and read.
        Assert.Equal(($"{kept.ReceiveDate}", -1L, true, ItemType.BlackMoney, 5),
            (kept.Id, kept.DifferenceExpired, kept.IsCollectivelyRecieve, kept.Items[0].Type, kept.Items[0].Quantity));
    }
}
