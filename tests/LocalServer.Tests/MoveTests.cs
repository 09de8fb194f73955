using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Web;
using LocalServer.Services;
using LocalServer.State;

namespace LocalServer.Tests;

/// <summary>Companies on their way to other devices, and the sign-ins that they are bound to.</summary>
public class MoveTests : ServerTest
{
    async Task<string> Issue(Company company)
    {
        string tid = (await Post("/users/migrations/create", company.Token))["tid"];
        Assert.Equal(8, tid.Length);
        Assert.Equal(40012, (await Post("/users/migrations/transfer", new { id = company.Id, tid })).Error); // not before the giver has heard of it
        await Post("/users/migrations/verify", company.Token, new { tid });
        return tid;
    }

    [Fact]
    public async Task AfterTheMoveOnlyTheNewDeviceGetsIn()
    {
        var company = await Found();
        string tid = await Issue(company);
        Assert.DoesNotContain(tid, string.Concat(Server.Data.Rows($"SELECT code FROM transfers", static row => row.GetString(0))));
        string first = (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"];
        string second = (await Post("/users/migrations/transfer", new { id = company.Id, tid = tid.ToLower() }))["passwd"];
        foreach (string password in (string[])[company.Password, second])
            await Login(company.Id, password); // nobody is shut out half-way
        Assert.Equal(40009, (await Post("/users/login", new { id = company.Id, passwd = first })).Error); // two devices cannot both keep it
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Post("/users/migrations/complete", new { id = company.Id, tid })).Status);

        Assert.Equal(40009, (await Post("/users/login", new { id = company.Id, passwd = company.Password })).Error);
        Assert.Equal(401,
            (await Post("/users/savedata/upload", company.Token, new { savedata = "", md5 = "d41d8cd98f00b204e9800998ecf8427e" })).Status);
        await Login(company.Id, second);
        Assert.Equal(40406, (await Post("/users/migrations/cancel", new { id = company.Id, tid })).Error);
        Assert.Equal(40012, (await Post("/users/migrations/transfer", new { id = company.Id, tid })).Error);
    }

    /// <summary>Else it would join as a company of its own, and there would be two.</summary>
    [Fact]
    public async Task ADeviceHearsThatItsCompanyHasMovedHoweverLongAgoThatWas()
    {
        var company = await Found();
        string password = company.Password;
        for (int move = 0; move < 6; move++)
        {
            string tid = await Issue(company with { Token = await Login(company.Id, password) });
            password = (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"];
            await Post("/users/migrations/complete", new { id = company.Id, tid });
        }
        Assert.Equal(40009, (await Post("/users/login", new { id = company.Id, passwd = company.Password })).Error);
    }

    [Fact]
    public async Task CodesCannotBeGuessed()
    {
        var company = await Found();
        string tid = await Issue(company);
        Task<Answer> Take(string code) => Post("/users/migrations/transfer", new { id = company.Id, tid = code });
        for (int i = 1; i < 10; i++)
            Assert.Equal(40012, (await Take("WRONG" + i)).Error);
        Assert.Equal((400, 10007), await Take(tid) is var answer ? (answer.Status, answer.Error) : default);
        using (var stranger = Http)
        {
            Http = From(IPAddress.Parse("127.0.0.2")); // the owner is not shut out by a stranger
            Assert.Equal(200, (await Take(tid)).Status);
        }
        Http = From(IPAddress.Loopback);
        Time.Now += TimeSpan.FromMinutes(10);
        Assert.Equal(200, (await Take(tid)).Status);
    }

    [Fact]
    public async Task ACancelledMoveLeavesTheOldDeviceAlone()
    {
        var company = await Found();
        string tid = await Issue(company);
        string taken = (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"];
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Post("/users/migrations/cancel", new { id = company.Id, tid })).Status);
        Assert.Equal(200, (await Post("/users/migrations/cancel", new { id = company.Id, tid = "NEVERWAS" })).Status);

        Assert.Equal(40008, (await Post("/users/login", new { id = company.Id, passwd = taken })).Error);
        Assert.Equal(40403, (await Post("/users/migrations/complete", new { id = company.Id, tid })).Error);
        await Login(company.Id, company.Password);
        await Issue(company);
    }

    string SignInAddress(string provider = "Google", string challenge = "") =>
        $"{Server.Addresses.OAuth2Url}/oauth2/authorize?identity_provider={provider}&response_type=CODE&scope=email+openid&client_id={Server.Addresses.OAuth2ClientId}&redirect_uri=brindlemoor%3a%2f%2foauth2&state=abc&code_challenge={challenge}&code_challenge_method=S256";

    Task<HttpResponseMessage> Choose(string page, string name, string password = "soup and dice") =>
        Http.PostAsync(page, new FormUrlEncodedContent([new("name", name), new("password", password)]));

    [Fact]
    public async Task OnAServerForSeveralANameOpensOnlyWithItsPassword()
    {
        string page = SignInAddress();
        Assert.Contains("type=\"password\"", await Http.GetStringAsync(page));
        Assert.Equal(HttpStatusCode.SeeOther, (await Choose(page, "Sumi")).StatusCode);
        // However many come at once, ten are heard. After that nobody is let in for a while, and is told so.
        string[] answers = await Task.WhenAll(Enumerable.Range(0, 30).Select(async _ => await Read(Choose(page, "Sumi", "a wrong guess"))));
        Assert.Equal((10, 20), (answers.Count(static answer => answer.Contains("not the password")), answers.Count(IsTooLate)));
        Assert.True(IsTooLate(await Read(Choose(page, "Sumi"))));
        Time.Now += TimeSpan.FromMinutes(10);
        Assert.Equal(HttpStatusCode.SeeOther, (await Choose(page, "Sumi")).StatusCode);

        // Old names keep what new ones may no longer choose.
        Assert.Contains("at least 12 characters for it", await Read(Choose(page, "Kiyo", "soup&dice")));
        Server.Data.Run($"INSERT INTO identities (provider, name, spelling, password) VALUES ('Google', 'Kiyo', 'KIYO', {Secrets.DigestPassword("soup&dice", Secrets.RoundsForPeople)})");
        Assert.Equal(HttpStatusCode.SeeOther, (await Choose(page, "Kiyo", "soup&dice")).StatusCode);
        Assert.Equal(HttpStatusCode.BadRequest, (await Choose(page, "Kiyo", "short")).StatusCode);

        Restart(isInGame: true);
        Assert.Contains("Sumi", await Http.GetStringAsync(SignInAddress()));
        Assert.Equal(HttpStatusCode.SeeOther, (await Choose(SignInAddress(), "Nitta", "")).StatusCode); // where nobody else can come

        static bool IsTooLate(string answer) => answer.Contains("try again in ten minutes");
        static async Task<string> Read(Task<HttpResponseMessage> answer) => await (await answer).Content.ReadAsStringAsync();
    }

    [Theory]
    [InlineData("10.0.0.", "10.0.1.1")]
    [InlineData("2001:db8:1::", "2001:db8:2::1")] // one stranger has as many as he likes
    public async Task ManyAddressesSlowEachOtherDownAndNotTheOwner(string strangers, string owner)
    {
        var caution = new Caution(TimeSpan.FromMilliseconds(20));
        using var end = new CancellationTokenSource();
        Task<bool> Guess(string address, bool isRight) => caution.Hear("Anna", IPAddress.Parse(address), 0, () => Task.FromResult(isRight), end.Token);
        List<Task<bool>> Crowd(int first) => [.. Enumerable.Range(0, 200).Select(number => Guess($"{strangers}{first + number % 100}", isRight: false))];
        var crowd = Crowd(1);
        var guess = Guess(owner, isRight: true);
        crowd.AddRange(Crowd(101)); // who have not been heard at all, and come later
        Assert.True(await guess.WaitAsync(TimeSpan.FromSeconds(20)));
        Assert.InRange(crowd.Count(static stranger => !stranger.IsCompleted), 100, 400); // which takes them a minute
        await end.CancelAsync();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => Task.WhenAll(crowd));
    }

    [Fact]
    public async Task TheFirstAndTheLastOfThoseWhoWaitAreNextByTurnsAndACrowdLetsOthersGoFirst()
    {
        var work = new SlowWork(atOnce: 1);
        using ManualResetEventSlim begun = new(), door = new();
        using var gone = new CancellationTokenSource();
        List<string> heard = [];
        Task Ask(string name, string who, CancellationToken gone = default) => work.Do(name, () =>
        {
            begun.Set();
            door.Wait();
            heard.Add(who);
            return true;
        }, gone);
        var first = Task.Run(() => Ask("Anna", "first stranger"));
        begun.Wait();
        Task[] all = [first, Ask("Anna", "stranger"), Ask("Anna", "another"), Ask("Ben", "Ben"), Ask("Anna", "Anna"), Ask("Carl", "Carl")];
        var impatient = Ask("Anna", "impatient", gone.Token);
        await gone.CancelAsync();
        await Assert.ThrowsAnyAsync<OperationCanceledException>(() => impatient);
        door.Set();
        await Task.WhenAll(all);
        Assert.Equal(["first stranger", "Carl", "stranger", "Ben", "another", "Anna"], heard);
    }

    /// <summary>Codes take long to check, and anybody with a game's settings can send them.</summary>
    [Fact]
    public async Task GamesDoNotWaitForCodes()
    {
        var company = await Found();
        HttpClient[] strangers = [.. Enumerable.Range(2, 50).Select(static last => From(IPAddress.Parse($"127.0.0.{last}")))];
        var here = Http;
        List<Task<Answer>> codes = [];
        foreach (var stranger in strangers)
        {
            Http = stranger;
            codes.AddRange(Enumerable.Range(0, 8).Select(number => Post("/users/migrations/cancel", new { id = company.Id, tid = $"WRONG{number}" })));
        }
        Http = here;
        await Task.WhenAny(codes);
        Assert.Equal(200, (await Get("/time")).Status);
        Assert.InRange(codes.Count(static code => code.IsCompleted), 1, codes.Count * 9 / 10);
        Assert.All(await Task.WhenAll(codes), static answer => Assert.Equal(200, answer.Status));
        foreach (var stranger in strangers)
            stranger.Dispose();
    }

    [Fact]
    public async Task GamesAtTheAddressOfAGuesserDoNotWaitWithHim()
    {
        string page = SignInAddress();
        await Choose(page, "Sumi");
        var here = Http;
        using (Http = From(IPAddress.Parse("127.0.0.2")))
            await Task.WhenAll(Enumerable.Range(0, 10).Select(_ => Choose(page, "Sumi", "a wrong guess"))); // from here on it gets slower
        Http = here;
        var guesses = Enumerable.Range(0, 10).Select(_ => Choose(page, "Sumi", "a wrong guess")).ToList();
        await Task.WhenAny(guesses);
        Assert.Equal(200, (await Get("/time")).Status);
        Assert.InRange(guesses.Count(static guess => guess.IsCompleted), 1, guesses.Count - 1);
    }

    [Fact]
    public async Task ASignInIsTheSameInCapitalsAndInWideLetters()
    {
        Company company = await Found(), other = await Found("Other");
        await Post("/users/link", company.Token, new { token = await SignIn("Anna ガス") });
        foreach (string name in (string[])["anna ガス", "ＡＮＮＡ　ｶﾞｽ"])
            Assert.Equal(company.Id, (await PostAs(await SignIn(name), "/users/link/user"))["id"]);
        for (int i = 0; i < 10; i++)
            await Choose(SignInAddress(), i % 2 == 0 ? "anna ガス" : "ANNA ガス", "a wrong guess");
        Assert.Equal(HttpStatusCode.OK, (await Choose(SignInAddress(), "Anna ガス")).StatusCode); // guessed ten times, however it was written

        // Earlier servers took such names for two people.
        Time.Now += TimeSpan.FromMinutes(10);
        Server.Data.Run($"INSERT INTO identities (provider, name, spelling, user) VALUES ('Google', 'ANNA ガス', 'ANNA ガス', {other.Id})");
        Server.Data.Run($"UPDATE identities SET password = {Secrets.DigestPassword("another password", Secrets.RoundsForPeople)} WHERE user = {other.Id}");
        Assert.Equal(HttpStatusCode.SeeOther, (await Choose(SignInAddress(), "ANNA ガス", "another password")).StatusCode);
        Assert.Equal(company.Id, (await PostAs(await SignIn("Anna ガス"), "/users/link/user"))["id"]);
    }

    /// <summary>As a browser does it: chooses a name on the page and follows it back to the game.</summary>
    async Task<string> SignIn(string name, string provider = "Google")
    {
        string verifier = "a-random-text-that-only-the-game-knows",
        challenge = Convert.ToBase64String(SHA256.HashData(Encoding.ASCII.GetBytes(verifier))).TrimEnd('=').Replace('+', '-').Replace('/', '_');
        using var chosen = await Choose(SignInAddress(provider, challenge), name);
        Assert.Equal(HttpStatusCode.SeeOther, chosen.StatusCode);
        Assert.Equal("brindlemoor://oauth2", chosen.Headers.Location!.GetLeftPart(UriPartial.Authority));
        var answer = HttpUtility.ParseQueryString(chosen.Headers.Location.Query);
        Assert.Equal("abc", answer["state"]);
        Assert.Equal(400, (await Trade(answer["code"], "a guess")).Status);
        string lost = (await Trade(answer["code"], verifier))["id_token"], token = (await Trade(answer["code"], verifier))["id_token"];
        Assert.Equal(401, (await PostAs(lost, "/users/link/user")).Status); // the game asks again only if it never heard that one
        return token;
    }

    Task<Answer> Trade(string? code, string proof) =>
        Send("POST", $"{Server.Addresses.OAuth2Url}/oauth2/token?grant_type=authorization_code&scope=openid&client_id={Server.Addresses.OAuth2ClientId}&redirect_uri=brindlemoor%3a%2f%2foauth2&code={code}&code_verifier={proof}", "", "", null);

    [Fact]
    public async Task ACodeThatAnybodyCouldTradeWorksOnce()
    {
        using var chosen = await Choose(SignInAddress(), "Sumi");
        string? code = HttpUtility.ParseQueryString(chosen.Headers.Location!.Query)["code"];
        Assert.Equal((200, 400), ((await Trade(code, "")).Status, (await Trade(code, "")).Status));
    }

    [Fact]
    public async Task ASignInMovesToAnotherCompanyOnlyWhenBothStepsAreDone()
    {
        Company old = await Found("Old"), other = await Found("Other");
        string token = await SignIn("Nitta <b>");
        Assert.Equal("", (await PostAs(token, "/users/link/user"))["id"]);
        Assert.Equal("Google", (await Post("/users/link", old.Token, new { token }))["providerName"]);
        Assert.Equal(("Old", old.Id), await Owner());
        Assert.Equal(40017, (await Post("/users/link", other.Token, new { token })).Error);

        await PostAs(token, "/users/unlink/token", new { id = old.Id });
        Assert.Equal(("Old", old.Id), await Owner()); // the other company has not taken it yet
        for (int i = 0; i < 2; i++)
            Assert.Equal(200, (await Post("/users/link", other.Token, new { token })).Status);
        Assert.Equal(("Other", other.Id), await Owner());
        Assert.Equal(0, (await Post("/users/link/status", old.Token)).Data.GetProperty("list").GetArrayLength());

        await PostAs(token, "/users/link/external/delete"); // spares whoever has a company
        Assert.Equal(("Other", other.Id), await Owner());
        Assert.Equal(40018, (await Post("/users/link", other.Token, new { token = await SignIn("Kiyo") })).Error);
        await Post("/users/link", other.Token, new { token = await SignIn("Nitta <b>", "SignInWithApple") });
        var links = (await Post("/users/link/status", other.Token)).Data.GetProperty("list");
        await Post("/users/unlink", other.Token, new { name = links[0].GetProperty("name").GetString() });
        Assert.Equal(("", ""), await Owner());
        links = (await Post("/users/link/status", other.Token)).Data.GetProperty("list"); // of the same name, and still there
        Assert.Equal("SignInWithApple", Assert.Single(links.EnumerateArray()).GetProperty("providerName").GetString());

        async Task<(string, string)> Owner() => await PostAs(token, "/users/link/user") is var owner ? (owner["name"], owner["id"]) : default;
    }

    [Fact]
    public async Task ASignInTakesItsCompanyOverWithoutTheOldDevice()
    {
        Company company = await Found(), other = await Found();
        string token = await SignIn("Sumi", "SignInWithApple");
        await Post("/users/link", company.Token, new { token });
        Assert.Equal(40404, (await PostAs(token, "/users/migrations/create/link", new { id = other.Id })).Error);
        for (int i = 0; i < 2; i++) // the first device broke off
        {
            string tid = (await PostAs(token, "/users/migrations/create/link", new { id = company.Id }))["tid"];
            await Login(company.Id, (await Post("/users/migrations/transfer", new { id = company.Id, tid }))["passwd"]);
        }
        await Issue(company); // the old device never heard of those, and could not call them off
    }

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
        using var chosen = await Choose(page + "brindlemoor%3a%2f%2foauth2&port=5000", "Sumi");
        Assert.StartsWith("http://127.0.0.1:5000/oauth2?code=", chosen.Headers.Location!.ToString());
    }
}
