/*
 * Checks over HTTP how a company moves to another device and how outside sign-ins are tied to
 * companies. A move runs through create, verify, transfer and then complete or cancel; Issue does
 * the first two steps, and the tests take the rest in differing orders, repeated or with wrong
 * codes. Sign-ins go through the server's own page: Choose posts a name and its password, SignIn
 * follows the redirect and trades the code for a token, and PostAs uses that token. Nearly every
 * call goes out through the inherited Http client, so a test that replaces it changes the address
 * from which the server is asked.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using System.Web;
using LocalServer.State;
using Microsoft.Data.Sqlite;

namespace LocalServer.Tests;

/// <summary>Companies on their way to other devices, and the sign-ins that they are bound to.</summary>
public class MoveTests : ServerTest
{
    /// <summary>
    /// Creates a move and confirms it, so the code returned is ready for transfer. The early
    /// transfer in between is refused on purpose, and CodesCannotBeGuessed counts it as one failed
    /// try. The company's token must still be valid, or there is no "tid" to read and the indexer
    /// throws.
    /// </summary>
    async Task<string> Issue(Company company)
    {
        string tid = (await Post("/users/migrations/create", company.Token))["tid"];
        Assert.Equal(8, tid.Length);
        Assert.Equal(40012, (await Post("/users/migrations/transfer", new { id = company.Id, tid })).Error); // not before the giver has heard of it
        await Post("/users/migrations/verify", company.Token, new { tid });
        return tid;
    }

    /// <summary>
    /// Walks through a whole move: until it is completed the old password and the newest new one
    /// both work, and afterwards only the new one does.
    /// </summary>
    [Fact]
    public async Task AfterTheMoveOnlyTheNewDeviceGetsIn()
    {
        var company = await Found();
        string tid = await Issue(company);
        // The stored codes, all joined together, must not contain the one just issued, so the
        // table does not hold it in readable form.
        Assert.DoesNotContain(tid, string.Concat(Server.Data.Rows($"SELECT code FROM transfers", static row => row.GetString(0))));
        // Transfer may be repeated, and the code counts in small letters too. Each call hands out
        // a fresh password and drops the one before, so that first gets 40009 below while second
        // works.
        string first = (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"];
        string second = (await Post("/users/migrations/transfer", new { id = company.Id, tid = tid.ToLower() }))["passwd"];
        foreach (string password in (string[])[company.Password, second])
            await Login(company.Id, password); // nobody is shut out half-way
        Assert.Equal(40009, (await Post("/users/login", new { id = company.Id, passwd = first })).Error); // two devices cannot both keep it
        // The second pass is a device that asks again because it missed the answer; it must get
        // 200 as well.
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Post("/users/migrations/complete", new { id = company.Id, tid })).Status);

        Assert.Equal(40009, (await Post("/users/login", new { id = company.Id, passwd = company.Password })).Error);
        // The token from before the move is dead too, not just the password, so a game still
        // running on the old device cannot upload.
        Assert.Equal(401,
            (await Post("/users/savedata/upload", company.Token, new { savedata = "", md5 = "d41d8cd98f00b204e9800998ecf8427e" })).Status);
        await Login(company.Id, second);
        // A completed move can neither be called off (40406) nor have its code used for another
        // password (40012).
        Assert.Equal(40406, (await Post("/users/migrations/cancel", new { id = company.Id, tid })).Error);
        Assert.Equal(40012, (await Post("/users/migrations/transfer", new { id = company.Id, tid })).Error);
    }

    /// <summary>Else it would join as a company of its own, and there would be two.</summary>
    [Fact]
    public async Task ADeviceHearsThatItsCompanyHasMovedHoweverLongAgoThatWas()
    {
        // Moves the company six times in a row, then tries the very first password. It must still
        // give 40009, as right after a single move, and not the 40008 that
        // ACancelledMoveLeavesTheOldDeviceAlone expects for a password from a cancelled move.
        var company = await Found();
        string password = company.Password;
        for (int move = 0; move < 6; move++)
        {
            // Each move ends the token before it, so every pass signs in with the latest password
            // and puts the new token into a copy of the record. The record itself keeps the first
            // password for the check at the end.
            string tid = await Issue(company with { Token = await Login(company.Id, password) });
            password = (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"];
            await Post("/users/migrations/complete", new { id = company.Id, tid });
        }
        Assert.Equal(40009, (await Post("/users/login", new { id = company.Id, passwd = company.Password })).Error);
    }

    /// <summary>
    /// Ten refused codes from one address block that address, even for the right code, until ten
    /// minutes have passed; other addresses are not affected.
    /// </summary>
    [Fact]
    public async Task CodesCannotBeGuessed()
    {
        var company = await Found();
        string tid = await Issue(company);
        // Post reads Http at the moment of the call, so the same function asks from whichever
        // address is set at the time.
        Task<Answer> Take(string code, string way = "transfer") => Post("/users/migrations/" + way, new { id = company.Id, tid = code });
        // Here i is the number of refusals so far. Issue has already caused one, and each pass
        // adds three, so 1 + 3 * 3 makes ten. Wrong codes sent to complete count along with those
        // sent to transfer.
        for (int i = 1; i < 10; i += 3)
            Assert.Equal((40012, 40403, 40012), ((await Take("WRONG")).Error, (await Take("WRONG", "complete")).Error, (await Take("WRONG")).Error));
        // The pattern matches whatever comes, and so the default is not reached; it only gives the
        // awaited answer a name, so that status and error are read from one request.
        Assert.Equal((400, 10007), await Take(tid) is var answer ? (answer.Status, answer.Error) : default);
        // Keeps hold of the blocked client while Http is replaced, and disposes it at the end of
        // the block.
        using (var stranger = Http)
        {
            Http = From(IPAddress.Parse("127.0.0.2")); // the owner is not shut out by a stranger
            Assert.Equal(200, (await Take(tid)).Status);
        }
        // This is a new connection from the blocked address 127.0.0.1. Ten minutes on the test's
        // own clock lift the block without any real waiting.
        Http = From(IPAddress.Loopback);
        Time.Now += TimeSpan.FromMinutes(10);
        Assert.Equal(200, (await Take(tid)).Status);
    }

    /// <summary>Both devices mostly have one address, and the old one cannot play before.</summary>
    [Fact]
    public async Task AMoveCanBeCalledOffAfterAnyNumberOfWrongCodes()
    {
        var company = await Found();
        string tid = await Issue(company);
        // Eleven wrong codes each way make 22, well beyond the ten that block a transfer.
        foreach (string way in (string[])["transfer", "cancel"])
            for (int i = 0; i < 11; i++)
                await Post("/users/migrations/" + way, new { id = company.Id, tid = "WRONG" });
        Assert.Equal(200, (await Post("/users/migrations/cancel", new { id = company.Id, tid })).Status);
        // Waiting lifts the block first. The 40012 therefore comes from the cancelled code and not
        // from too many tries, which would give 10007.
        Time.Now += TimeSpan.FromMinutes(10);
        Assert.Equal(40012, (await Post("/users/migrations/transfer", new { id = company.Id, tid })).Error);
    }

    /// <summary>
    /// After a cancel the handed-out password and the code are worthless, the old password still
    /// works and a new move can begin.
    /// </summary>
    [Fact]
    public async Task ACancelledMoveLeavesTheOldDeviceAlone()
    {
        var company = await Found();
        string tid = await Issue(company);
        string taken = (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"];
        // Cancelling is repeatable, and an unknown code gets 200 as well, so a device that missed
        // the answer can simply ask again.
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Post("/users/migrations/cancel", new { id = company.Id, tid })).Status);
        Assert.Equal(200, (await Post("/users/migrations/cancel", new { id = company.Id, tid = "NEVERWAS" })).Status);

        // 40008 rather than 40009: this password belongs to no move that took place.
        Assert.Equal(40008, (await Post("/users/login", new { id = company.Id, passwd = taken })).Error);
        Assert.Equal(40403, (await Post("/users/migrations/complete", new { id = company.Id, tid })).Error);
        await Login(company.Id, company.Password);
        // Issue carries its own checks, so this shows that the old token still works and that the
        // cancelled move does not stand in the way of another.
        await Issue(company);
    }

    /// <summary>Its last answer may have got lost weeks ago.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task AMoveThatWasNeverCompletedEndsOnceTheOldDeviceSendsANewerCopy(bool isOld)
    {
        var company = await Found();
        await Upload(company.Token, 1);
        string tid = await Issue(company), taken = (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"];
        // Number 1 is sent twice, and the login with the new password on the next line shows that
        // the repeat has not ended the move. Only a higher number counts as a newer copy.
        await Upload(company.Token, 1); // the same one again, on a slow way
        await Login(company.Id, taken);
        // Number 2 decides the case. Sent with the old token, it ends the move, so complete gives
        // 40403 and the old password stays. Sent from the new device, it leaves the move open, and
        // complete succeeds with Error 0.
        await Upload(isOld ? company.Token : await Login(company.Id, taken), 2);
        Assert.Equal(isOld ? 40403 : 0, (await Post("/users/migrations/complete", new { id = company.Id, tid })).Error);
        await Login(company.Id, isOld ? company.Password : taken);

        // The content is the same each time, so the number within the run is all that tells one
        // copy from the next.
        async Task Upload(string login, int number) => Assert.Equal(200,
            (await Post("/users/savedata/upload", login, new { savedata = "new", md5 = Md5("new"), run = "one", number })).Status);
    }

    /// <summary>
    /// The page address as the game opens it. With an empty challenge the code can be traded
    /// without proof, which ACodeThatAnybodyCouldTradeWorksOnce relies on. SignIn expects the state
    /// "abc" to come back unchanged.
    /// </summary>
    string SignInAddress(string provider = "Google", string challenge = "") =>
        $"{Server.Addresses.OAuth2Url}/oauth2/authorize?identity_provider={provider}&response_type=CODE&scope=email+openid&client_id={Server.Addresses.OAuth2ClientId}&redirect_uri=brindlemoor%3a%2f%2foauth2&state=abc&code_challenge={challenge}&code_challenge_method=S256";

    /// <summary>
    /// The passwords handed out so far, by name and provider. The test framework builds a new
    /// object for each test case, so nothing carries over.
    /// </summary>
    readonly Dictionary<string, string> _notes = [];

    /// <summary>
    /// Posts the page's form as a browser would. The client follows no redirects, so callers can
    /// read the Location header themselves.
    /// </summary>
    Task<HttpResponseMessage> Submit(string page, params (string, string)[] form) =>
        Http.PostAsync(page, new FormUrlEncodedContent(form.Select(static field => KeyValuePair.Create(field.Item1, field.Item2))));

    /// <summary>The password that the page hands to somebody new.</summary>
    async Task<string> Join(string name, string page) =>
        Regex.Match(await (await Submit(page, ("name", name), ("new", "yes"))).Content.ReadAsStringAsync(), "([A-Z0-9]{4}-){2}[A-Z0-9]{4}").Value;

    /// <summary>Leads back to the game, with the password that came with the name at the first time.</summary>
    async Task<HttpResponseMessage> Choose(string page, string name)
    {
        // Spellings that Plain makes equal share one entry, so a later spelling reuses the first
        // password instead of joining as somebody new. The appended True or False keeps the two
        // providers apart.
        string who = LocalServer.State.Spelling.Plain(name) + page.Contains("Apple");
        if (!_notes.TryGetValue(who, out string? password))
            _notes[who] = password = await Join(name, page);
        return await Submit(page, ("name", name), ("password", password));
    }

    [Fact]
    public async Task OnlyTheNewestSignInsOfANameAreRemembered()
    {
        // Twenty sign-ins under one name leave ten rows, so older ones are dropped as new ones
        // come.
        for (int i = 0; i < 20; i++)
            Assert.Equal(HttpStatusCode.SeeOther, (await Choose(SignInAddress(), "Sumi")).StatusCode);
        Assert.Equal(10, Server.Data.Number($"SELECT COUNT(*) FROM sign_ins"));
        // A challenge of 3000 characters is refused outright, rather than being stored with the
        // sign-in.
        Assert.Equal(HttpStatusCode.BadRequest, (await Submit(SignInAddress(challenge: new('a', 3000)), ("name", "Sumi"))).StatusCode);
    }

    /// <summary>Where a name and a password lead, or else the page that comes back, without what was typed.</summary>
    async Task<string> Return(string name, string password)
    {
        using var answer = await Submit(SignInAddress(), ("name", name), ("password", password));
        // A redirect yields its scheme, "brindlemoor". Otherwise the page's text is returned with
        // the quoted name and password cut out, so that two refusals can be compared letter by
        // letter.
        return answer.Headers.Location?.Scheme ?? (await answer.Content.ReadAsStringAsync()).Replace($"\"{name}\"", "").Replace($"\"{password}\"", "");
    }

    [Fact]
    public async Task OnAServerForSeveralANameOpensOnlyWithItsPassword()
    {
        string first = await Join("Sumi", SignInAddress()), second = await Join("Sumi", SignInAddress()); // the name is free for everybody
        Assert.NotEqual(first, second);
        // The password is accepted in small letters, with spaces for hyphens and with a leading
        // space, and the name in wide letters. Both people called Sumi get in, each with his own
        // password.
        foreach (string mine in (string[])[first, second, $" {first.ToLower().Replace('-', ' ')}"])
            Assert.Equal("brindlemoor", await Return("ｓｕｍｉ", mine));
        // A name that nobody has and a known name with a wrong password must lead to the very same
        // page. Twenty rounds also supply the failed tries after which the right password must
        // still work.
        for (int i = 0; i < 20; i++)
            Assert.Equal(await Return("Nobody", first), await Return("Sumi", "a wrong guess")); // nobody hears who is here
        Assert.Equal("brindlemoor", await Return("Sumi", first)); // nor does he keep anybody out
        // The page gives back what was typed so that it can be corrected, which is why Return has
        // to cut it out.
        Assert.Contains("value=\"a slip\"", await (await Submit(SignInAddress(), ("name", "Sumi"), ("password", "a slip"))).Content.ReadAsStringAsync());

        // With isInGame the page lists the known names, and a new name signs in at once without a
        // password.
        Restart(isInGame: true);
        Assert.Contains("Sumi", await Http.GetStringAsync(SignInAddress()));
        Assert.Equal(HttpStatusCode.SeeOther, (await Submit(SignInAddress(), ("name", "Nitta"))).StatusCode); // where nobody else can come
    }

    /// <summary>
    /// Starts the server on a database from an earlier schema and checks that the accounts in it
    /// wait for the operator to give them a password.
    /// </summary>
    [Fact]
    public async Task WhoeverOnceChoseHisPasswordHimselfGetsAnotherFromTheOperator()
    {
        // The server must let go of its database before the file can be deleted and written anew.
        Server.Dispose();
        string memory = Path.Combine(Folder, Host.FileName);
        File.Delete(memory);
        // Without pooling, the file is closed together with the connection, and the server can
        // then open it undisturbed.
        using (var earlier = new SqliteConnection($"Data Source={memory};Pooling=False"))
        {
            earlier.Open();
            using var command = earlier.CreateCommand();
            // Only the first two schema steps are run, and user_version says so, which leaves the
            // later ones to the server's start. The two names differ only in capitals and belong
            // to different providers and users.
            command.CommandText = $"{Schema.Steps[0]}; {Schema.Steps[1]}; PRAGMA user_version = 2; INSERT INTO users (id, name, made) VALUES ('1', '', 1), ('2', '', 1);"
                + $"INSERT INTO identities (provider, name, user, password) VALUES ('Google', 'Anna', '1', '00:E0E40B25D43F2579B1C5DABD3F2EEF88BACF664C38F0DC6EE8112E883BF8E456'), ('SignInWithApple', 'ANNA', '2', '00:00')";
            command.ExecuteNonQuery();
        }
        Server = Start();
        // Anna gets the same page as a name that does not exist, so the refusal does not tell that
        // her account is waiting.
        Assert.Equal(await Return("Nobody", "soup&dice"), await Return("Anna", "soup&dice"));
        Assert.EndsWith("1  Google: Anna\n2  Apple: ANNA", Operator.ToDo(Server.Data));
        // The operator's answer ends with the new password, so the text after the last space is
        // what Anna types. Account 1 then leaves the list while 2 stays.
        Assert.Equal("brindlemoor", await Return("anna", Server.Operate("password", "1").Split(' ')[^1]));
        Assert.EndsWith("the number.\n2  Apple: ANNA", Operator.ToDo(Server.Data));
        // The account list still names her, although her password has not been renewed.
        Assert.Contains("Apple: ANNA", Server.Operate("accounts"));
        Server.Operate("password", "2");
        // Once nobody is waiting, the text is empty, without even its introduction.
        Assert.Equal("", Operator.ToDo(Server.Data));
    }

    /// <summary>
    /// Senders are told apart by the first 64 bits of an IPv6 address, except link-local ones,
    /// which count in full. An IPv4 address wrapped in IPv6 counts as the plain IPv4 one.
    /// </summary>
    [Fact]
    public void UnderIPv6ASenderIsAWholeNetwork()
    {
        static string At(string address) => Sender.At(IPAddress.Parse(address));
        Assert.Equal(At("2001:db8:1:2::1"), At("2001:db8:1:2:3::4"));
        Assert.NotEqual(At("2001:db8:1:2::1"), At("2001:db8:1:3::1"));
        Assert.NotEqual(At("fe80::1"), At("fe80::2")); // where everybody is in the same one
        Assert.Equal("10.0.0.1", At("::ffff:10.0.0.1"));
    }

    /// <summary>Those that earlier servers have stored take long to check, and anybody with a game's settings can send some.</summary>
    [Fact]
    public async Task GamesDoNotWaitForCodes()
    {
        var company = await Found();
        await Issue(company);
        // Raises the cost of checking the stored code, so that the requests below pile up.
        Server.Data.Do(() => Server.Data.Run($"UPDATE transfers SET rounds = {Secrets.EarlierRounds}"));
        HttpClient[] strangers = [.. Enumerable.Range(2, 50).Select(static last => From(IPAddress.Parse($"127.0.0.{last}")))];
        var here = Http;
        List<Task<Answer>> codes = [];
        foreach (var stranger in strangers)
        {
            Http = stranger;
            // AddRange runs through the sequence at once, and Send reads Http before its first
            // wait. Each batch of eight therefore leaves from its own stranger, though Http
            // changes on the next pass.
            codes.AddRange(Enumerable.Range(0, 8).Select(number => Post("/users/migrations/cancel", new { id = company.Id, tid = $"WRONG{number}" })));
        }
        Http = here;
        // One finished answer shows that the server has begun on the codes before the game asks
        // for the time.
        await Task.WhenAny(codes);
        Assert.Equal(200, (await Get("/time")).Status);
        // At most 360 of the 400 may be done by now. Were nearly all finished, the time request
        // would have waited behind them, and the test would prove nothing.
        Assert.InRange(codes.Count(static code => code.IsCompleted), 1, codes.Count * 9 / 10);
        Assert.All(await Task.WhenAll(codes), static answer => Assert.Equal(200, answer.Status));
        // The clients may go only after all answers are in, since disposing one breaks off its
        // open requests.
        foreach (var stranger in strangers)
            stranger.Dispose();
    }

    [Fact]
    public async Task ASignInIsTheSameInCapitalsAndInWideLetters()
    {
        var company = await Found();
        await Post("/users/link", company.Token, new { token = await SignIn("Anna ガス") });
        // The second spelling mixes wide Latin letters and a wide space with narrow kana. Both
        // must lead to the company that was linked under the first spelling.
        foreach (string name in (string[])["anna ガス", "ＡＮＮＡ　ｶﾞｽ"])
            Assert.Equal(company.Id, (await PostAs(await SignIn(name), "/users/link/user"))["id"]);
    }

    /// <summary>As a browser does it: chooses a name on the page and follows it back to the game.</summary>
    async Task<string> SignIn(string name, string provider = "Google")
    {
        // The challenge is the SHA-256 hash of the verifier in URL-safe Base64 without padding, as
        // the S256 method wants it. The page sees only the challenge; the verifier follows with
        // the trade.
        string verifier = "a-random-text-that-only-the-game-knows",
        challenge = Convert.ToBase64String(SHA256.HashData(Encoding.ASCII.GetBytes(verifier))).TrimEnd('=').Replace('+', '-').Replace('/', '_');
        using var chosen = await Choose(SignInAddress(provider, challenge), name);
        Assert.Equal(HttpStatusCode.SeeOther, chosen.StatusCode);
        Assert.Equal("brindlemoor://oauth2", chosen.Headers.Location!.GetLeftPart(UriPartial.Authority));
        var answer = HttpUtility.ParseQueryString(chosen.Headers.Location.Query);
        Assert.Equal("abc", answer["state"]);
        // A wrong verifier is refused but does not use up the code, for the right one still works
        // afterwards.
        Assert.Equal(400, (await Trade(answer["code"], "a guess")).Status);
        // With the right verifier a code can be traded again, in case the answer was lost. The
        // later token replaces the earlier, which then gets 401.
        string lost = (await Trade(answer["code"], verifier))["id_token"], token = (await Trade(answer["code"], verifier))["id_token"];
        Assert.Equal(401, (await PostAs(lost, "/users/link/user")).Status); // the game asks again only if it never heard that one
        return token;
    }

    /// <summary>
    /// Everything travels in the address, and the empty header name makes Send leave out any key.
    /// The proof may be empty for a sign-in that began without a challenge.
    /// </summary>
    Task<Answer> Trade(string? code, string proof) =>
        Send("POST", $"{Server.Addresses.OAuth2Url}/oauth2/token?grant_type=authorization_code&scope=openid&client_id={Server.Addresses.OAuth2ClientId}&redirect_uri=brindlemoor%3a%2f%2foauth2&code={code}&code_verifier={proof}", "", "", null);

    [Fact]
    public async Task ACodeThatAnybodyCouldTradeWorksOnce()
    {
        using var chosen = await Choose(SignInAddress(), "Sumi");
        string? code = HttpUtility.ParseQueryString(chosen.Headers.Location!.Query)["code"];
        // Without a challenge nothing shows who is asking, so the second trade gets 400, unlike
        // the repeated one in SignIn.
        Assert.Equal((200, 400), ((await Trade(code, "")).Status, (await Trade(code, "")).Status));
    }

    /// <summary>
    /// Moving a sign-in takes two calls, an unlink with the sign-in's token and then a link by the
    /// other company. Until the second succeeds, the first company remains the owner.
    /// </summary>
    [Fact]
    public async Task ASignInMovesToAnotherCompanyOnlyWhenBothStepsAreDone()
    {
        Company old = await Found("Old"), other = await Found("Other");
        string token = await SignIn("Nitta <b>");
        Assert.Equal("", (await PostAs(token, "/users/link/user"))["id"]);
        Assert.Equal("Google", (await Post("/users/link", old.Token, new { token }))["providerName"]);
        Assert.Equal(("Old", old.Id), await Owner());
        // While the old company has not let go, the other is refused with 40017.
        Assert.Equal(40017, (await Post("/users/link", other.Token, new { token })).Error);

        await PostAs(token, "/users/unlink/token", new { id = old.Id });
        Assert.Equal(("Old", old.Id), await Owner()); // the other company has not taken it yet
        // Linking twice to the same company is allowed, so a lost answer does no harm.
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Post("/users/link", other.Token, new { token })).Status);
        Assert.Equal(("Other", other.Id), await Owner());
        Assert.Equal(0, (await Post("/users/link/status", old.Token)).Data.GetProperty("list").GetArrayLength());

        await PostAs(token, "/users/link/external/delete"); // spares whoever has a company
        Assert.Equal(("Other", other.Id), await Owner());
        // A company holds one sign-in for each provider: a second from Google gets 40018, while
        // the one from Apple on the next line is accepted.
        Assert.Equal(40018, (await Post("/users/link", other.Token, new { token = await SignIn("Kiyo") })).Error);
        await Post("/users/link", other.Token, new { token = await SignIn("Nitta <b>", "SignInWithApple") });
        var links = (await Post("/users/link/status", other.Token)).Data.GetProperty("list");
        // Both links belong to people called "Nitta <b>", so the listed name has to pick out just
        // one. The first is the Google one, whose token then has no owner.
        await Post("/users/unlink", other.Token, new { name = links[0].GetProperty("name").GetString() });
        Assert.Equal(("", ""), await Owner());
        links = (await Post("/users/link/status", other.Token)).Data.GetProperty("list"); // of the same name, and still there
        Assert.Equal("SignInWithApple", Assert.Single(links.EnumerateArray()).GetProperty("providerName").GetString());

        // Asks with the Google token from above, and gives name and id, both empty when no company
        // is linked.
        async Task<(string, string)> Owner() => await PostAs(token, "/users/link/user") is var owner ? (owner["name"], owner["id"]) : default;
    }

    [Fact]
    public async Task ASignInTakesItsCompanyOverWithoutTheOldDevice()
    {
        Company company = await Found(), other = await Found();
        string token = await SignIn("Sumi", "SignInWithApple");
        await Post("/users/link", company.Token, new { token });
        // The sign-in opens only the company it is linked to; any other id gives 40404.
        Assert.Equal(40404, (await PostAs(token, "/users/migrations/create/link", new { id = other.Id })).Error);
        for (int i = 0; i < 2; i++) // the first device broke off
        {
            // This code needs no verify step, as transfer accepts it straight away. Asking twice
            // is fine, and the second code works too.
            string tid = (await PostAs(token, "/users/migrations/create/link", new { id = company.Id }))["tid"];
            await Login(company.Id, (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"]);
        }
        await Issue(company); // the old device never heard of those, and could not call them off

        Server.Operate("password", company.Id); // somebody may have found the paper with the old one, and be signed in
        // A new password from the operator also ends the sign-ins made with the old one, so the
        // token is refused as a whole.
        Assert.Equal(401, (await PostAs(token, "/users/migrations/create/link", new { id = company.Id })).Status);
    }

    /// <summary>
    /// The page redirects only to the game's own address or to a port on this computer, and takes
    /// only ordinary forms.
    /// </summary>
    [Fact]
    public async Task TheSignInPageAnswersOnlyTheGame()
    {
        string page =
            $"{Server.Addresses.OAuth2Url}/oauth2/authorize?identity_provider=Google&client_id={Server.Addresses.OAuth2ClientId}&redirect_uri=";
        foreach (string elsewhere in (string[])["http%3a%2f%2fexample.com", "brindlemoor%3a%2f%2foauth2&port=80%2f@example.com",
            "brindlemoor%3a%2f%2foauth2&port=80%0a"])
            Assert.Equal(HttpStatusCode.BadRequest, (await Http.GetAsync(page + elsewhere)).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest,
            (await Http.PostAsync(page + "brindlemoor%3a%2f%2foauth2", new StringContent("{}", Encoding.UTF8, "application/json"))).StatusCode);
        // The charset is part of the content type, so even a proper form is refused when it claims
        // to be UTF-7.
        using var odd = new ByteArrayContent("name=Sumi"u8.ToArray()) { Headers = { { "Content-Type", "application/x-www-form-urlencoded; charset=utf-7" } } };
        Assert.Equal(HttpStatusCode.BadRequest, (await Http.PostAsync(page + "brindlemoor%3a%2f%2foauth2", odd)).StatusCode);
        using var chosen = await Choose(page + "brindlemoor%3a%2f%2foauth2&port=5000", "Sumi");
        Assert.StartsWith("http://127.0.0.1:5000/oauth2?code=", chosen.Headers.Location!.ToString());
    }
}
