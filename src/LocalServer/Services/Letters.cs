using System.Globalization;
using System.Text;

namespace LocalServer.Services;

/// <summary>
/// Writes to each company when there is an occasion, once for each: what was sent stays in the table of mail, taken or not.
/// Their words are in content/pages/letters.txt.
/// </summary>
static class Letters
{
    static readonly List<Letter> All = [];
    static readonly List<Letter> Seasons;

    /// <summary>What is wrong with their words. Then none are sent, and all else goes on.</summary>
    public static string Fault { get; } = "";

    static Letters()
    {
        try
        {
            All = Letter.Read(TextEntry.ReadOwn("letters.txt"));
        }
        catch (FormatException slip)
        {
            Fault = slip.Message;
        }
        Seasons = [.. All.Where(static letter => letter.Occasion.StartsWith(Letter.From))
            .OrderBy(static letter => letter.Occasion, StringComparer.Ordinal)];
    }

    /// <summary>What everybody gets who looks in: the welcome, and the greetings of this season.</summary>
    /// <param name="isKnown">The company has had them before the server lost its memory.</param>
    public static void Greet(Call call, string user, bool isKnown = false)
    {
        if (!call.Rules.WritesLetters)
            return;
        var today = DateTimeOffset.FromUnixTimeSeconds(Days.Of(call.Now) * Days.Seconds);
        string day = today.ToString("MM-dd", CultureInfo.InvariantCulture);
        var season = Seasons.FindLast(letter => string.CompareOrdinal(letter.Occasion[Letter.From.Length..], day) <= 0);
        int year = season is null ? today.Year - 1 : today.Year; // the last one began before the turn of the year
        if (All.Find(static letter => letter.Occasion == Letter.Welcome) is { } welcome)
            Send(call, user, welcome, welcome.Occasion, isKnown);
        if ((season ?? Seasons.LastOrDefault()) is { } greeting)
            Send(call, user, greeting, $"{greeting.Occasion} {year}", isKnown);
    }

    /// <summary>
    /// The company has sent word of how it stands. A rank counts only when the server saw the one before it: a company that was taken up
    /// again has had its letters.
    /// </summary>
    public static void Congratulate(Call call, string user, string formerSummary, string summary)
    {
        int former = Level(formerSummary), now = Level(summary);
        if (!call.Rules.WritesLetters || former == 0)
            return;
        foreach (var letter in All.Where(static letter => letter.Occasion.StartsWith(Letter.Rank)))
            if (int.Parse(letter.Occasion[Letter.Rank.Length..]) is var rank && former < rank && rank <= now)
                Send(call, user, letter, letter.Occasion);
    }

    static int Level(string summary)
    {
        try
        {
            return (int)Call.Number(Call.Parse(Encoding.UTF8.GetBytes(summary)), "companyLevel");
        }
        catch (Refusal) // it is the game's own text, and kept as it comes
        {
            return 0;
        }
    }

    static void Send(Call call, string user, Letter letter, string occasion, bool isKnown = false) =>
        call.Data.Run($"INSERT INTO mail (user, granted, expires, in_bulk, items, texts, received, occasion) VALUES ({user}, {call.Now}, {Mailbox.Never}, 1, {letter.Items}, {letter.Texts}, {(isKnown ? call.Now : 0)}, {occasion}) ON CONFLICT (user, occasion) DO NOTHING");
}
