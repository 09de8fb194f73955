using System.Text.Json.Nodes;

namespace LocalServer.Services;

/// <summary>A letter that the server writes by itself.</summary>
/// <param name="Occasion">"welcome", "rank N" or "from MM-DD".</param>
/// <param name="Items">The gifts, as mail holds them.</param>
/// <param name="Texts">By language, likewise.</param>
sealed record Letter(string Occasion, string Items, string Texts)
{
    public const string Welcome = "welcome", Rank = "rank ", From = "from ";

    /// <summary>The form is explained on top of content/pages/letters.txt.</summary>
    /// <param name="highest">The rank above which there is none, for whoever knows it.</param>
    /// <exception cref="FormatException">One of them cannot be sent; the message says where it stands.</exception>
    public static List<Letter> Read(IEnumerable<TextEntry> entries, int highest = int.MaxValue)
    {
        List<Letter> letters = [];
        foreach (var entry in entries)
        {
            var words = entry.Heading.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).ToLookup(static word => word.Contains('='));
            string occasion = string.Join(' ', words[false]);
            if (!IsOccasion(occasion, highest))
                throw entry.Fault("begins with no occasion, such as: welcome, rank 5, from 03-01");
            if (letters.Exists(letter => letter.Occasion == occasion))
                throw entry.Fault("has the occasion of another letter, and only one of them is sent");
            try
            {
                letters.Add(new(occasion, new JsonArray([.. words[true].Select(Gifts.Read)]).ToJsonString(), TextsOf(entry).ToJsonString()));
            }
            catch (ArgumentException unknown)
            {
                throw entry.Fault($"cannot hold that: {unknown.Message}");
            }
        }
        return letters;
    }

    static JsonObject TextsOf(TextEntry entry)
    {
        var texts = new JsonObject { ["default"] = Text("", "") }; // a filled one would stand in for all others
        foreach (var (language, title, text) in entry.PairsForAll())
            texts[language] = Text(title, text);
        return texts;

        static JsonObject Text(string title, string body) => new() { ["title"] = title, ["body"] = body };
    }

    static bool IsOccasion(string words, int highest) => words.Split(' ') switch
    {
        ["welcome"] => true,
        ["rank", var rank] => int.TryParse(rank, out int level) && level > 1 && level <= highest,
        ["from", var day] => DateOnly.TryParseExact($"2001-{day}", "yyyy-MM-dd", out _),
        _ => false,
    };
}
