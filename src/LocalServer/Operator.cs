using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using LocalServer.Services;
using LocalServer.State;

namespace LocalServer;

/// <summary>What the people who run the server can do, in words. It works on the same file as the server, running or not.</summary>
static class Operator
{
    /// <summary>
    /// A new command needs a line here as well as an arm in Do.
    /// </summary>
    public const string Usage = """
        accounts                                     lists all companies, and by which names they sign in
        mail ID|all TITLE BODY [THING=NUMBER …] [days=N] [single]
                                                     sends mail; \n begins a new line. Things are funds, seals, talent,
                                                     stamina-day, stamina-pass, video-day, video-pass, employee:ID and item:ID;
                                                     "single" keeps it out of "receive all"
        maintenance on [TEXT | en=TEXT jp=TEXT …]    keeps players at the title, with a text for each language or one for all
        maintenance off
        version [a.b.c]                              shows or sets the version that games need
        password ID                                  makes a new password for whoever has lost that of his company's sign-in
        backups [ID]                                 shows what is kept for one company or all
        backup FILE                                  writes a whole copy of everything, also while people play
        """;

    public static string Do(Database data, Rules rules, string[] words)
    {
        // Unlike the other commands this one is not wrapped in data.Do. A relative name counts
        // from the current directory of this process.
        if (words is ["backup", var file])
            return $"Copied to {data.CopyTo(Path.GetFullPath(file))}";
        long now = rules.Now;
        // Mail needs an addressee, a title and a body; whatever follows lands in rest, which may
        // be empty. Its \n arrives as two characters and becomes a real line break here. Two or
        // more words after "backups" fall through to the usage text.
        return data.Do(() => words switch
        {
            ["accounts"] => Accounts(data),
            ["mail", var to, var title, var body, .. var rest] =>
                Mail(data, now, Number(to), title, body.Replace("\\n", "\n"), rest),
            ["maintenance", "on", .. var texts] => Close(data, texts),
            ["maintenance", "off"] => Open(data),
            ["version"] => data.Setting("version") ?? "Every version is welcome.",
            ["version", var version] => Require(data, version),
            ["password", var id] => Table("No sign-in is linked to this company.",
                Identities.Renew(data, Number(id)).Select(static one => $"{one.Service}: {one.Name} signs in with {one.Password}")),
            ["backups", .. var id] when id.Length < 2 => Backups(data, id is [var one] ? Number(one) : ""),
            _ => throw new ArgumentException(Usage),
        });
    }

    /// <summary>Players read their company's number in groups, such as 806.051.757.</summary>
    static string Number(string id) => id.Replace(".", "");

    /// <summary>
    /// Each line is cleaned before the joining, not after: a line break is itself a control
    /// character and would be replaced. So a name with a line break in it cannot begin a line of
    /// its own.
    /// </summary>
    static string Table(string nothing, IEnumerable<string> lines) => string.Join('\n', lines.Select(Plain)) is { Length: > 0 } text ? text : nothing;

    /// <summary>A terminal obeys some letters instead of showing them, and companies choose their own names.</summary>
    static string Plain(string line) => string.Concat(line.Select(static letter => char.GetUnicodeCategory(letter) is UnicodeCategory.Control
        or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator ? '\ufffd' : letter));

    /// <summary>
    /// Takes seconds since 1970, of which 0 stands for never: 86400 gives 1970-01-02 00:00 UTC.
    /// </summary>
    static string When(long time) => time == 0 ? "never" : $"{DateTimeOffset.FromUnixTimeSeconds(time):yyyy-MM-dd HH:mm} UTC";

    static string Accounts(Database data)
    {
        // A lookup gives an empty sequence for a company it does not know, from which
        // DefaultIfEmpty below makes "no sign-in".
        var signIns = Identities.Linked(data).ToLookup(static one => one.User, static one => $"{one.Service}: {one.Name}");
        // Columns are read by their place in the SELECT, so the numbers must follow any change of
        // its order. Only a deletion of "done" shortens the line; with any other value the company
        // is listed in full.
        return Table("There are no companies yet.", data.Rows($"SELECT id, name, last_login, logins, summary, deletion FROM users ORDER BY made", row =>
            row.GetString(5) == "done" ? $"{row.GetString(0)}  deleted"
                : $"{row.GetString(0)}  {row.GetString(1)}  {string.Join(", ", signIns[row.GetString(0)].DefaultIfEmpty("no sign-in"))}  last login {When(row.GetInt64(2))}, on {row.GetInt64(3)} days  {row.GetString(4)}"));
    }

    /// <summary>What is left to do after an update of the server; empty when nothing is.</summary>
    public static string ToDo(Database data)
    {
        // Nothing is to be done when this is empty, which is why Table gets an empty text here
        // instead of a message.
        string players = Table("", data.Do(() => Identities.Linked(data)).Where(static one => !one.HasPassword)
            .Select(static one => $"{one.User}  {one.Service}: {one.Name}"));
        return players == "" ? "" : $"""
            From now on the server makes the passwords. These players need a new one before they can sign in again: type "password" and the number.
            {players}
            """;
    }

    /// <summary>
    /// An empty id matches every row, because '' stands in the list itself; any other matches only
    /// its own company. Within a company the highest id comes first.
    /// </summary>
    static string Backups(Database data, string id) =>
        Table("There are no backups.", data.Rows($"SELECT user, made, LENGTH(data), md5 FROM backups WHERE {id} IN ('', user) ORDER BY user, id DESC",
        static row => $"{row.GetString(0)}  {When(row.GetInt64(1))}  {row.GetInt64(2)} bytes  {row.GetString(3)}"));

    static string Mail(Database data, long now, string to, string title, string body, string[] rest)
    {
        var items = new JsonArray();
        // Stays so unless a word such as days=7 sets it to now + 7 * Days.Seconds. Of several such
        // words the last one counts.
        long expires = Mailbox.Never;
        bool isInBulk = true;
        foreach (string word in rest)
        {
            if (word == "single")
            {
                isInBulk = false;
                continue;
            }
            // What is neither "single" nor days is taken for a thing to give, so these two have to
            // be recognised first.
            if (Gifts.Number(word) is ("days", var days))
                expires = now + days * Days.Seconds;
            else
                items.Add(Gifts.Read(word));
        }
        // A company whose deletion is not empty gets no mail: left out of "all", and reported as
        // missing when named by its number.
        var users = data.Rows($"SELECT id FROM users WHERE deletion = '' AND {to} IN ('all', id)", static row => row.GetString(0));
        // With "all", an empty server is no mistake: the answer is then "Sent to 0."
        if (users.Count == 0 && to != "all")
            throw new ArgumentException($"There is no company {to}");
        string texts = JsonSerializer.Serialize(
            new[] { "jp", "kr", "en", "tw", "cn", "default" }.ToDictionary(language => language, _ => new { title, body }));
        // Made once before the loop, so that all copies of this mail share it while the next
        // sending gets another.
        string occasion = Secrets.Make(24);
        foreach (string user in users)
            data.Run($"INSERT INTO mail (user, granted, expires, in_bulk, items, texts, occasion) VALUES ({user}, {now}, {expires}, {isInBulk}, {items.ToJsonString()}, {texts}, {occasion})");
        return $"Sent to {users.Count}.";
    }

    static string Close(Database data, string[] texts)
    {
        // Removes the texts of an earlier maintenance first, or those in languages not named now
        // would remain. It deletes the switch too, so "on" has to be set after it.
        Open(data);
        data.Set("maintenance", "on");
        foreach (string text in texts)
        {
            // "en=Back soon" is stored for en as "Back soon": the cut skips the two letters and
            // the sign. A single text without a language goes to all of them, but among several it
            // is refused. Without any text, only the switch is set.
            if (Notices.Languages.FirstOrDefault(language => text.StartsWith(language + "=")) is { } named)
                data.Set("maintenance " + named, text[(named.Length + 1)..]);
            else if (texts.Length == 1)
                foreach (string language in Notices.Languages)
                    data.Set("maintenance " + language, text);
            else
                throw new ArgumentException($"'{text}' should begin with its language, such as en=");
        }
        return "Players wait at the title.";
    }

    static string Open(Database data)
    {
        // The % matches "maintenance" itself as well as "maintenance en" and its like.
        data.Run($"DELETE FROM settings WHERE name LIKE 'maintenance%'");
        return "Players may come in.";
    }

    static string Require(Database data, string version)
    {
        // Exactly three whole numbers from 0 that fit an int: 1.0.10 passes, while 1.0, 1.-1.0 and
        // 1.0.3000000000 do not. The version is then stored as it was typed.
        if (version.Split('.') is not { Length: 3 } parts || !parts.All(part => int.TryParse(part, out int number) && number >= 0))
            throw new ArgumentException($"'{version}' should be a version such as 1.0.10");
        data.Set("version", version);
        return $"Games need version {version}.";
    }
}
