/*
 * Runs the account code of the game against a local server that keeps its data in a temporary
 * folder. Requests go through Line, which lets a test answer for chosen paths while the others
 * reach the server. Await keeps the engine running until a request has ended. OfferRichCompany
 * founds one company, offers it for transfer and founds a second in its place, and the take-over
 * tests start from there. Data store, transport and server settings are static, so the tests share
 * them and Dispose puts the transport back.
 */
using System.Diagnostics;
using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Network;
using Q8206.Title;
using Q8206.Util;
using Stage;

namespace Game.Tests.Title;

/// <summary>Companies are founded, move and go, on the real server. One device plays both parts, one after the other.</summary>
public sealed class AccountTests : GameTest
{
    /// <summary>A line to the server on which somebody else may answer.</summary>
    sealed class Line : ITransport
    {
        readonly HttpTransport _http = new();

        public Dictionary<string, WebReply> Answers { get; } = [];

        /// <summary>
        /// Looked up by path alone, without host or query. A request answered from here never
        /// reaches the server, so the state there stays as it was.
        /// </summary>
        public Task<WebReply> Send(WebRequest request) => Answers.TryGetValue(request.Address.AbsolutePath, out var answer) ? Task.FromResult(answer) : _http.Send(request);
    }

    readonly string _folder = Directory.CreateTempSubdirectory("server").FullName;
    readonly LocalServer.Host _server;
    readonly Line _line = new();

    public AccountTests()
    {
        RestClient.Transport = _line;
        _server = LocalServer.Host.Start(_folder);
        var at = _server.Addresses;
        // The port is known only once the server has started, so the settings come after it and
        // before the first scene.
        ServerConfig.Settings = Task.FromResult(new ServerSettings(at.InvokeUrl, at.CooperationInvokeUrl, at.OAuth2Url, at.PageUrl, at.ApiKey, at.CooperationApiKey, at.OAuth2ClientId));
        Director.Scene.ChangeScene(SceneName.OfficeTop, false);
        Step(5);
    }

    public override void Dispose()
    {
        // The server closes before its folder is deleted, because a database file that is still
        // open cannot be removed on every system.
        base.Dispose();
        _server.Dispose();
        RestClient.Transport = new HttpTransport();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>
    /// Blocking on the task would stop the engine that has to deliver the answer. Each turn
    /// therefore takes in what has arrived, and steps the game when there was nothing. After ten
    /// seconds the assertion fails, so that Result is read only from a finished task and cannot
    /// hang.
    /// </summary>
    T Await<T>(Task<T> task)
    {
        for (long asked = Stopwatch.GetTimestamp(); !task.IsCompleted && Stopwatch.GetElapsedTime(asked).TotalSeconds < 10;)
            if (!Engine.Receive()) Step();
        Assert.True(task.IsCompleted, "no end");
        return task.Result;
    }

    /// <summary>
    /// Leaves nothing of the company that was here before: the files go first, then the common
    /// state is set up again, and only then is the new company founded and logged in.
    /// </summary>
    void Found(string name)
    {
        DataStore.DeleteAllFiles();
        Director.Common.Init();
        TitleConnection.Found(Await(UserRestClient.CreateUser(name)).ResultData!, name);
        Assert.True(Await(AppRestClient.Login()).IsSuccess);
    }

    /// <summary>A rich company waits to be taken, and a poor one has taken its place here.</summary>
    (string Id, string Code) OfferRichCompany()
    {
        Director.Time.Synchronise(Await(AppRestClient.GetServerTime()).ResultData);
        Found("Rich");
        DataStore.User.SetMoney(500);
        DataStore.User.SetCompanyLevel(11);
        DataStore.User.SetStamina(7);
        // Stamina is stored together with the moment it was counted. The clock was set by the
        // server above, so the 7 arrives as 7 instead of growing by time that seems to have
        // passed.
        DataStore.User.SetStaminaTime(Director.Time.GetNowTime());
        Await(UserRestClient.UploadSaveData());
        // Taken before the second company is founded, since that wipes the id from the store. The
        // upload comes earlier still, as the server can hand over only what it has.
        string id = DataStore.User.GetId(), code = Await(UserRestClient.CreateTransferId()).ResultData!;
        Await(UserRestClient.VerifyTransferId(code));
        Found("Poor");
        DataStore.User.SetMoney(3);
        return (id, code);
    }

    (string, long) Company => (DataStore.User.GetUserName(), DataStore.User.GetMoney());

    [Fact]
    public void A_new_company_replaces_everything_or_nothing()
    {
        DataStore.User.SetMoney(99);
        DataStore.Item.SetItemList([new()]);
        var reset = DataStore.ResetShell;
        DataStore.ResetShell = static () => throw new IOException(); // half of it is written by then
        Assert.Throws<IOException>(() => TitleConnection.Found(new("123456789", "secret"), "Half"));
        DataStore.ResetShell = reset;
        // Money, item and the empty id are those from before the attempt, so what had been written
        // by the time of the exception was taken back.
        Assert.Equal((99, 1, ""), (DataStore.User.GetMoney(), DataStore.Item.GetItemList().Count, DataStore.User.GetId()));

        // The language belongs to the player and not to the company, so it is the one setting here
        // that has to outlast the founding.
        DataStore.User.SetLocalize(LocalizeType.Korean);
        TitleConnection.Found(new("123456789", "secret"), "Whole");
        Assert.Equal(("Whole", 0, LocalizeType.Korean, "123456789", "secret"), (DataStore.User.GetUserName(), DataStore.User.GetMoney(), DataStore.User.GetLocalize(), DataStore.User.GetId(), DataStore.User.GetPassword()));
        Assert.Empty(DataStore.Item.GetItemList());
        Assert.Single(DataStore.Cooperation.GetCooperationAchievementList());
        Assert.Equal((30, 30, "123456789"), (Director.Common.Stamina, Director.Common.MaxStamina, Director.Common.UserId));
    }

    [Fact]
    public void A_company_arrives_with_its_stamina_and_its_old_device_starts_anew()
    {
        var (id, code) = OfferRichCompany();
        Assert.True(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        // Level 11 brings room for 40 stamina where a new company has 30, so the shared state must
        // have been rebuilt from the data that arrived.
        Assert.Equal((("Rich", 500L), 7, 40, id), (Company, Director.Common.Stamina, Director.Common.MaxStamina, Director.Common.UserId));
        Assert.Null(DataStore.TakeOver.Pending);
        Assert.True(Await(AppRestClient.Login()).IsSuccess);
        // Once the move is complete, the old device can no longer call it off.
        Assert.Equal(40406, Await(UserRestClient.CancelMigration(id, code, onError: static _ => { })).ErrorCode);
    }

    /// <summary>
    /// Each case breaks the take-over at another request: the download brings unusable data, or the
    /// login or the transfer is refused.
    /// </summary>
    [Theory]
    [InlineData("/prod/users/savedata/download", """{"data":{"savedata":"UEsFBgAAAAA=","etag":"0"}}""")]
    [InlineData("/prod/users/login", """{"errCode":40008}""")]
    [InlineData("/prod/users/migrations/transfer", """{"errCode":40012}""")]
    public void A_take_over_that_fails_changes_nothing(string path, string answer)
    {
        var (id, code) = OfferRichCompany();
        string own = DataStore.User.GetId(), password = DataStore.User.GetPassword();
        int days = DataStore.User.GetLoginCount();
        // An answer with an errCode goes out with status 400 and one without it with 200, so the
        // bad download looks like a success until its content is read.
        _line.Answers[path] = new(answer.Contains("errCode") ? 400 : 200, answer);
        Assert.False(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        Assert.Equal((("Poor", 3L), own, password, days, own), (Company, DataStore.User.GetId(), DataStore.User.GetPassword(), DataStore.User.GetLoginCount(), Director.Common.UserId));
        _line.Answers.Clear();
        Assert.True(Await(AppRestClient.Login()).IsSuccess);
    }

    /// <summary>
    /// The server refuses the last step, yet the download counts as done and the company is already
    /// here. Pending keeps the open move until CompleteTakeOver asks again. It returns true when
    /// the server confirms, and false after a cancellation, when the company from before comes
    /// back.
    /// </summary>
    [Theory]
    [InlineData(false, "Rich")]
    [InlineData(true, "Poor")] // the other device has called the move off
    public void A_move_that_nobody_confirmed_is_settled_at_the_next_start(bool isCancelled, string name)
    {
        var (id, code) = OfferRichCompany();
        _line.Answers["/prod/users/migrations/complete"] = new(400, """{"errCode":10007}""");
        Assert.True(Await(TransferDataManager.StartDownloadTransferData(id, code)));
        Assert.Equal("Rich", DataStore.User.GetUserName());
        Assert.NotNull(DataStore.TakeOver.Pending);
        _line.Answers.Clear();
        if (isCancelled) Await(UserRestClient.CancelMigration(id, code));

        Assert.Equal(!isCancelled, Await(TransferDataManager.CompleteTakeOver()));
        Assert.Equal(name, DataStore.User.GetUserName());
        Assert.Null(DataStore.TakeOver.Pending);
        Assert.True(Await(AppRestClient.Login()).IsSuccess);
    }

    /// <summary>
    /// A unit is used only above one whole of it. 86,401 seconds are more than a day and give 1 d,
    /// while exactly 86,400 are not and fall to the next unit: 86,400 / 3,600 = 24 h.
    /// </summary>
    [Theory]
    [InlineData(86_401, "1 d ago")]
    [InlineData(86_400, "24 h ago")]
    [InlineData(3_600, "60 min ago")]
    [InlineData(60, "60 s ago")]
    public void The_last_login_is_told_in_units_of_which_more_than_one_has_passed(long seconds, string text)
    {
        ScriptLocalization.Load("English", "Common/Time_DayBefore\t{0:N0} d ago\nCommon/Time_HourBefore\t{0} h ago\nCommon/Time_MinuteBefore\t{0} min ago\nCommon/Time_SecondBefore\t{0} s ago\n");
        ScriptLocalization.Language = "English";
        Assert.Equal(text, AccountOverwrideDialog.TimeBefore(seconds));
    }
}
