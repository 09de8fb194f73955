/*
 * Tests the letters that the server sends without an operator: on logins, at certain dates and for
 * ranks reached. Begin starts the server anew with letters switched on, and the clock is moved to
 * reach each occasion. Receive empties the mailbox between the steps, so that Titles shows what
 * came since.
 */
namespace LocalServer.Tests;

/// <summary>What the server writes to companies by itself.</summary>
public class LetterTests : ServerTest
{
    public LetterTests() => Begin();

    /// <summary>
    /// The running server must let go of the database before another opens it.
    /// </summary>
    void Begin(bool isInGame = false)
    {
        Server.Dispose();
        Server = Start(isInGame, writesLetters: true);
    }

    async Task<string[]> Titles(string token) => [.. (await Mail(token)).Select(letter =>
        letter.GetProperty("message").GetProperty("en").GetProperty("title").GetString()!)];

    [Fact]
    public async Task EachOccasionBringsOneLetter()
    {
        var company = await Found();
        await Login(company.Id, company.Password);
        Assert.Equal(["Midsummer greetings", "To everybody upstairs"], await Titles(company.Token)); // it is April
        // Mail is listed newest first, so the welcome, written before the greetings, comes second.
        var welcome = (await Mail(company.Token))[1];
        Assert.Equal("""[{"iid":10001,"type":8,"n":50}]""", welcome.GetProperty("items").ToString());
        Assert.Equal("", welcome.GetProperty("message").GetProperty("default").GetProperty("title").GetString());
        await Receive();

        // Rank 10 is never reported, but going from 9 to 21 passes it and its letter must come.
        // The repeated 21 and 30 must not bring a second one.
        foreach (int rank in (int[])[9, 21, 21, 30, 30])
            await Post("/users/update", company.Token, new { data = $$"""{"companyLevel":{{rank}},"year":1}""" });
        var congratulations = await Titles(company.Token);
        Assert.Distinct(congratulations);
        Assert.All(["This is the top", "About the new chair", "Concerning rank 10"], title => Assert.Contains(title, congratulations));
        await Receive();

        Time.Now = new(2027, 1, 5, 0, 0, 0, TimeSpan.Zero);
        await Login(company.Id, company.Password);
        Time.Now += TimeSpan.FromDays(1);
        Assert.Equal(["Summer holidays"], await Titles(await Login(company.Id, company.Password)));
        Time.Now = new(2027, 4, 1, 0, 0, 0, TimeSpan.Zero); // another year, another bonus
        Assert.Equal(["Midsummer greetings", "Summer holidays"], await Titles(await Login(company.Id, company.Password)));

        async Task Receive() => await Post("/users/messages/receive", company.Token,
            new { items = (await Mail(company.Token)).Select(one => one.GetProperty("id").ToString()) });
    }

    [Fact]
    public async Task ALostMemoryPaysNothingTwice()
    {
        // A company taken up again may have had its rewards before the memory was lost, so neither
        // the login nor the step to rank 25 brings a letter.
        Begin(isInGame: true);
        string token = await Login("123456789", "secret");
        await Post("/users/update", token, new { data = """{"companyLevel":25}""" });
        Assert.Empty(await Titles(token));
    }
}
