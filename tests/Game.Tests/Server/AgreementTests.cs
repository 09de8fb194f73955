/*
 * Sends the client's own requests to a running server and checks that both sides read them alike.
 * The constructor founds a company and logs it in, so the tests start with a valid login. Helpers
 * wait for a request and fail with its result if it did not succeed, while tests that expect a
 * refusal await the request directly and compare the error code. The server's operator commands
 * and a simulated sign-in supply what a player could not do through the client. The steps within a
 * test build on each other and cannot be reordered.
 */
using Q8206.Network;

namespace Game.Tests.Server;

/// <summary>The game's requests to the real server, to find out whether both agree on what is sent.</summary>
public sealed class AgreementTests : ServerTest
{
    /// <summary>
    /// The id and password have to be stored before the login, which reads them from the save. The
    /// quotation marks and the ampersand in the name test the escaping, and a later test expects
    /// the name back unchanged.
    /// </summary>
    public AgreementTests()
    {
        var company = End(UserRestClient.CreateUser("Soup \"&\" Co.", Failure.Leaves));
        DataStore.User.SetId(company.Id);
        DataStore.User.SetPassword(company.Password);
        End(AppRestClient.Login(Failure.Leaves));
    }

    /// <summary>
    /// A success without data counts as a failure here, so callers can use the value without a
    /// check for null. The text of the result goes into the exception, as it tells which error
    /// came.
    /// </summary>
    T End<T>(Task<TaskResult<T>> request) => Await(request) is { IsSuccess: true, ResultData: { } value }
        ? value : throw new Xunit.Sdk.XunitException($"{request.Result}");
    /// <summary>
    /// For requests that answer without data, where success is all there is to check.
    /// </summary>
    void End(Task<TaskResult> request) => Assert.True(Await(request).IsSuccess, $"{request.Result}");

    [Fact]
    public void A_company_gets_mail_and_leaves_a_backup()
    {
        var data = End(AppRestClient.GetAppData(Failure.Leaves));
        Assert.Equal(("1.0.9", false, "", 0), (data.Version, data.IsMaintenance, data.MaintenanceDescription.NowText, data.RewardType));
        long now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
        // A minute to either side allows for a slow test run, yet would reveal a time in
        // milliseconds or in a local time zone.
        Assert.InRange(End(AppRestClient.GetServerTime(Failure.Leaves)), now - 60, now + 60);
        DataStore.User.SetUserName("New \\ name");
        End(UserRestClient.UpdateData(isUpdateName: true, Failure.Leaves));
        // The backslash has to arrive as a single one, so the name is looked up in the server's
        // own list and not in the client's save.
        Assert.Contains("New \\ name", Server.Operate("accounts"));

        // The operator's "seals=50" must reach the client as 50 pieces of BlackMoney, which ties
        // the server's word to the client's item type.
        Server.Operate("mail", "all", "郵便", "Soup", "seals=50");
        Assert.Equal(1, End(UserRestClient.GetMessageCount(Failure.Leaves)).Count);
        var mail = Assert.Single(End(UserRestClient.GetMessageList(Failure.Leaves)));
        Assert.Equal(("郵便", ItemType.BlackMoney, 50), (mail.Message!.NowText.Title, mail.Items[0].Type, mail.Items[0].Quantity));
        End(UserRestClient.ReceiveMessage([mail.Id], Failure.Leaves));
        Assert.Empty(End(UserRestClient.GetMessageList(Failure.Leaves)));

        End(UserRestClient.UploadSaveData(Failure.Leaves));
        // The money changes after the upload, so only the backup can bring back the 0 that is
        // expected at the end. With the same amount on both sides a restore that did nothing would
        // pass.
        DataStore.User.SetMoney(5);
        var backup = End(UserRestClient.DownloadSaveData(Failure.Leaves));
        Assert.True(DataStore.OverWrite(backup.Data, backup.MD5));
        Assert.Equal(0, DataStore.User.GetMoney());
    }

    /// <summary>
    /// The move keeps the id and replaces the password. Create, verify, migrate and complete must
    /// run in this order, as each takes up the code or the state that the step before has left.
    /// </summary>
    [Fact]
    public void A_company_moves_and_is_deleted()
    {
        string id = DataStore.User.GetId(), code = End(UserRestClient.CreateTransferId(Failure.Leaves));
        End(UserRestClient.VerifyTransferId(code, Failure.Leaves));
        string password = End(UserRestClient.MigrateData(id, code, Failure.Leaves));
        End(UserRestClient.CompleteMigration(id, code, Failure.Leaves));
        // A completed move can no longer be cancelled, and the old password, which is still in the
        // save, no longer logs in. Both refusals go to the caller, so their codes can be compared.
        Assert.Equal(40406, Await(UserRestClient.CancelMigration(id, code, Failure.ForCaller)).ErrorCode);
        Assert.Equal(40009, Await(AppRestClient.Login(Failure.ForCaller)).ErrorCode);
        DataStore.User.SetPassword(password);
        End(AppRestClient.Login(Failure.Leaves));

        End(AppRestClient.DeleteAccount(Failure.Leaves));
        // The deletion runs on after the request. The status has to be asked for repeatedly: three
        // answers say Running and the fourth says Succeeded.
        Assert.Equal([AccountStatus.Running, AccountStatus.Running, AccountStatus.Running, AccountStatus.Succeeded],
            Enumerable.Range(0, 4).Select(_ => End(AppRestClient.CheckAccountStatus())));
    }

    /// <summary>Many offices and schools have a proxy, which cannot reach a server on the player's own computer.</summary>
    [Fact]
    public void A_proxy_is_not_asked_for_the_server_in_the_game()
    {
        var usual = HttpClient.DefaultProxy;
        // The default proxy is replaced by one at an address of this computer where no proxy is
        // meant to answer, so a request that went through it would fail.
        HttpClient.DefaultProxy = new System.Net.WebProxy("http://127.0.0.1:9");
        try
        {
            // The transport is made after the proxy has changed, so that connections of an earlier
            // one cannot hide the effect.
            RestClient.Transport = new HttpTransport();
            Assert.True(End(AppRestClient.GetServerTime(Failure.Leaves)) > 0);
        }
        finally
        {
            // The default proxy belongs to the whole process and would otherwise disturb later
            // tests.
            HttpClient.DefaultProxy = usual;
        }
    }

    /// <summary>Browsers open connections in advance, and may then send nothing.</summary>
    [Fact]
    public void A_silent_connection_delays_no_link()
    {
        var receiver = new LinkReceiver("game://oauth2", static link => $"Heard {link}");
        // One after the other they would take much longer than the browser waits, even on a busy machine.
        var silent = Enumerable.Range(0, 20).Select(_ => new System.Net.Sockets.TcpClient("127.0.0.1", receiver.Port)).ToList();
        using var browser = new HttpClient { Timeout = TimeSpan.FromSeconds(60) };
        string page = Await(Task.Run(() => browser.GetStringAsync($"http://127.0.0.1:{receiver.Port}/oauth2?code=7")));
        Assert.EndsWith("Heard game://oauth2?code=7", page);
        silent.ForEach(static connection => connection.Dispose());
    }

    Dictionary<string, string> SignIn(OAuth2AccountType type)
    {
        Dictionary<string, string>? answer = null;
        // The queries are copied, so the answer does not depend on what becomes of the dictionary
        // after the event.
        void Hear(SchemeManager.HostType host, IReadOnlyDictionary<string, string> queries) => answer = new(queries);
        // The handler is added before the sign-in starts, or a quick link could be missed. It is
        // removed afterwards, so that a second sign-in is not heard twice.
        Director.Scheme.OnDeepLinkEvent += Hear;
        OAuth2RestClient.Authorize(type);
        SignInAs("Sumi");
        Director.Scheme.OnDeepLinkEvent -= Hear;
        return answer!;
    }

    [Fact]
    public void A_sign_in_counts_only_for_whoever_asked()
    {
        var link = SignIn(OAuth2AccountType.Apple);
        // A link with another state is turned down but does not use up the sign-in: the true link
        // still gives its code on the next line.
        Assert.Null(OAuth2RestClient.CodeOf(new Dictionary<string, string>(link) { ["state"] = "another" }));
        string code = OAuth2RestClient.CodeOf(link)!;
        Assert.Null(OAuth2RestClient.CodeOf(link)); // a link is valid only once
        End(OAuth2RestClient.GetToken(code, Failure.Leaves));
        // Before the account is linked, the user data has an empty id. After linking, it names the
        // company that was logged in.
        Assert.Equal("", End(OAuth2RestClient.GetUserData(Failure.Leaves)).Id);
        Assert.Equal(OAuth2AccountType.Apple, End(OAuth2RestClient.UserLickAccount(Failure.Leaves)).Type);
        var owner = End(OAuth2RestClient.GetUserData(Failure.Leaves));
        Assert.Equal((DataStore.User.GetId(), "Soup \"&\" Co."), (owner.Id, owner.NickName));
        Assert.Equal(8, End(OAuth2RestClient.CreateTransferId(owner.Id, Failure.Leaves)).Length);
        End(OAuth2RestClient.UnlinkByName(Assert.Single(End(OAuth2RestClient.GetStatus(Failure.Leaves)).List).Name, Failure.Leaves));
        End(OAuth2RestClient.ExternalUserDelete(Failure.Leaves));
        // Deleting a second time, when nothing is left, has to succeed too.
        End(OAuth2RestClient.ExternalUserDelete(Failure.Leaves));
    }

    [Fact]
    public void A_linked_player_s_missions_pay_once()
    {
        // The linkage has a login of its own. Its user must exist before that login, and the
        // requests below depend on it.
        RestClient.CooperationApi.Init(DataStore.User.GetId());
        DataStore.Cooperation.SetCooperationPassword("0123456789");
        End(CooperationRestClient.CreateCooperationUser("Soup", "0123456789", Failure.Leaves));
        End(CooperationRestClient.CooperationLogin("0123456789", Failure.Leaves));
        Assert.True(End(CooperationRestClient.GetCooperationMaintenaceInfo(Failure.Leaves)).IsAppEnabled((int)CooperationAppli.Tezko));
        var asked = Assert.Single(End(CooperationRestClient.GetAppList(Failure.Leaves)));
        Assert.Equal(CooperationStatus.AWAITING, asked.Status);
        Assert.Equal(CooperationStatus.LINKED, End(CooperationRestClient.CooperationAccept(asked.AppId, asked.UserId, Failure.Leaves))[0].Status);
        // The company's own id is refused as a user of app 501, while the id in the next line is
        // accepted.
        Assert.Equal(40030, Await(CooperationRestClient.CooperationApply(501, DataStore.User.GetId(), Failure.ForCaller)).ErrorCode);
        // The new application comes second, behind the app that was linked above. Rejecting it
        // leaves one entry.
        Assert.Equal(CooperationStatus.APPLYING, End(CooperationRestClient.CooperationApply(501, "501000123", Failure.Leaves))[1].Status);
        Assert.Single(End(CooperationRestClient.CooperationReject(501, "501000123", Failure.Leaves)));

        var missions = Assert.Single(End(CooperationRestClient.GetAchievementList(Failure.Leaves)));
        Assert.True(missions.MissionList[0].Cleared > 0);
        // The same reward is asked for twice and both answers name mission 1, so repeating the
        // request is no error for the client.
        for (int i = 0; i < 2; i++)
            Assert.Equal(1, End(CooperationRestClient.ReceiveReward([new(missions.AppId, [missions.MissionList[0]])], Failure.Leaves))[0]
                .MissionList[0].Id);
        Assert.True(End(CooperationRestClient.GetAchievementList(Failure.Leaves))[0].MissionList[0].Received > 0);
        // The second mission of the same app gives no reward and is refused with 40419.
        Assert.Equal(40419,
            Await(CooperationRestClient.ReceiveReward([new(missions.AppId, [missions.MissionList[1]])], Failure.ForCaller)).ErrorCode);
    }
}
