using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using Q8206.Util;

namespace LocalServer.Services;

/// <summary>A letter that the server writes by itself.</summary>
/// <param name="Occasion">"welcome", "rank N" or "from MM-DD".</param>
/// <param name="Items">The gifts, as mail holds them.</param>
/// <param name="Texts">By language, likewise.</param>
sealed record Letter(string Occasion, string Items, string Texts);

/// <summary>
/// Writes to each company when there is an occasion, once for each: what was sent stays in the table of mail, taken or not.
/// Their words are in content/pages/letters.txt.
/// </summary>
static class Letters
{
    const string Welcome = "welcome", Rank = "rank ", From = "from ";

    static readonly List<Letter> All = Read();
    static readonly List<Letter> Seasons =
        [.. All.Where(static letter => letter.Occasion.StartsWith(From)).OrderBy(static letter => letter.Occasion, StringComparer.Ordinal)];

    static List<Letter> Read()
    {
        using var text = new StreamReader(typeof(Letters).Assembly.GetManifestResourceStream("Letters")!);
        List<Letter> letters = [];
        string head = "";
        JsonObject texts = [];
        while (text.ReadLine()?.TrimEnd() is { } line)
        {
            if (line is "" or ['#', ..])
                continue;
            if (char.IsWhiteSpace(line[0]))
            {
                var (language, parts) = OwnPage.ReadText(line);
                texts[language] = Text(parts);
                if (texts.Count == Notices.Languages.Length)
                    letters.Add(Finish());
                continue;
            }
            if (texts.Count > 0 && !texts.ContainsKey("default"))
                throw new InvalidDataException($"The letter '{head}' is not in all languages");
            head = line;
            texts = [];
        }
        return letters;

        Letter Finish()
        {
            texts["default"] = Text(["", ""]); // a filled one would stand in for all others
            var words = head.Split(' ').ToLookup(static word => word.Contains('='));
            return new(string.Join(' ', words[false]), new JsonArray([.. words[true].Select(Gifts.Read)]).ToJsonString(), texts.ToJsonString());
        }

        static JsonObject Text(string[] parts) => new() { ["title"] = parts[0], ["body"] = parts[1] };
    }

    /// <summary>What everybody gets who looks in: the welcome, and the greetings of this season.</summary>
    /// <param name="isKnown">The company has had them before the server lost its memory.</param>
    public static void Greet(Call call, string user, bool isKnown = false)
    {
        if (!call.Rules.WritesLetters)
            return;
        var today = DateTimeOffset.FromUnixTimeSeconds(Days.Of(call.Now) * Days.Seconds);
        string day = today.ToString("MM-dd", CultureInfo.InvariantCulture);
        var season = Seasons.FindLast(letter => string.CompareOrdinal(letter.Occasion[From.Length..], day) <= 0);
        int year = season is null ? today.Year - 1 : today.Year; // the last one began before the turn of the year
        Send(call, user, All.Find(static letter => letter.Occasion == Welcome)!, Welcome, isKnown);
        Send(call, user, season ?? Seasons[^1], $"{(season ?? Seasons[^1]).Occasion} {year}", isKnown);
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
        foreach (var letter in All.Where(static letter => letter.Occasion.StartsWith(Rank)))
            if (int.Parse(letter.Occasion[Rank.Length..]) is var rank && former < rank && rank <= now)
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
