using System.Security.Cryptography;
using LocalServer.State;

namespace LocalServer.Services;

/// <summary>Companies, their passwords and their logins.</summary>
static class Accounts
{
    /// <summary>A login lives this long; the games renew it by themselves.</summary>
    const long TokenLife = 60 * Days.Seconds;

    /// <summary>How many logins of a company are remembered: one for each device that plays it, and some to spare.</summary>
    public const int KeptLogins = 10;

    public static object Create(Call call)
    {
        call.Desk.LetBegin(call.Sender);
        string name = call.Name("name"), id = FreeNumber(call), password = Secrets.Make(32);
        call.Data.Run($"INSERT INTO users (id, name, made) VALUES ({id}, {name}, {call.Now})");
        AddPassword(call, id, password);
        return new { id, passwd = password };
    }

    /// <summary>Nine digits, as the games show and type them.</summary>
    static string FreeNumber(Call call)
    {
        long count = call.Rules.Seed is null ? 0 : call.Data.Number($"SELECT COUNT(*) FROM users");
        while (true)
        {
            const int least = 100_000_000, most = 1_000_000_000;
            int number = call.Rules.Seed is { } seed
                ? new Random(unchecked(seed + (int)count++)).Next(least, most) : RandomNumberGenerator.GetInt32(least, most);
            if (call.Data.Number($"SELECT COUNT(*) FROM users WHERE id = {number.ToString()}") == 0)
                return number.ToString();
        }
    }

    public static void AddPassword(Call call, string user, string password, string transfer = "") =>
        call.Data.Run($"INSERT INTO passwords (user, digest, transfer) VALUES ({user}, {Secrets.Digest(password)}, {transfer})");

    /// <summary>
    /// How many devices that a company has left can still be told so. One that was forgotten would be taken for a company from
    /// another server, and play on beside the real one.
    /// </summary>
    const int KnownToHaveMoved = 1000;

    /// <summary>Shuts out the devices of a company that took it by this code, or all others.</summary>
    public static void ShutOut(Call call, string user, string transfer, bool others)
    {
        call.Data.Run($"UPDATE passwords SET has_moved = 1 WHERE user = {user} AND (transfer <> {transfer}) = {others}");
        call.Data.Run($"DELETE FROM tokens WHERE password IN (SELECT id FROM passwords WHERE user = {user} AND has_moved = 1)");
        // Whoever has a code can ask for passwords without end, and a company for codes.
        call.Data.Run($"DELETE FROM passwords WHERE user = {user} AND has_moved = 1 AND id NOT IN (SELECT id FROM passwords WHERE user = {user} AND has_moved = 1 ORDER BY id DESC LIMIT {KnownToHaveMoved})");
        call.Data.Run($"DELETE FROM transfers WHERE user = {user} AND state IN ('complete', 'cancelled') AND code NOT IN (SELECT code FROM transfers WHERE user = {user} AND state IN ('complete', 'cancelled') ORDER BY made DESC LIMIT {KnownToHaveMoved})");
    }

    public static object Login(Call call)
    {
        string id = call.Text("id"), password = call.Text("passwd");
        if (call.Data.Text($"SELECT deletion FROM users WHERE id = {id}") is not { } deletion)
        {
            if (!call.Rules.IsInGame || !IsNumber(id) || password == "")
                throw new Refusal(Fault.UnknownUser);
            call.Data.Run($"INSERT INTO users (id, name, made) VALUES ({id}, '', {call.Now})");
            AddPassword(call, id, password);
            Letters.Greet(call, id, isKnown: true);
        }
        else if (deletion == "done")
            throw new Refusal(Fault.Deleted); // what nobody here has ever heard of may live on another server

        // Those with a colon are from earlier servers, which kept few of each company.
        var match = call.Data.Rows($"SELECT id, digest, has_moved FROM passwords WHERE user = {id} AND (digest = {Secrets.Digest(password)} OR digest LIKE '%:%') ORDER BY has_moved, id DESC",
            static row => (Id: row.GetInt64(0), Digest: row.GetString(1), HasMoved: row.GetBoolean(2)))
            .Find(one => Secrets.IsPassword(password, one.Digest));
        if (match.Digest is null)
            throw new Refusal(Fault.WrongPassword);
        if (match.HasMoved)
            throw new Refusal(Fault.HasMoved);

        string token = Secrets.Make(48);
        call.Data.Run($"DELETE FROM tokens WHERE user = {id} AND digest NOT IN (SELECT digest FROM tokens WHERE user = {id} AND made BETWEEN {call.Now - TokenLife} AND {call.Now} ORDER BY made DESC LIMIT {KeptLogins - 1})");
        call.Data.Run($"INSERT INTO tokens (digest, user, password, made) VALUES ({Secrets.Digest(token)}, {id}, {match.Id}, {call.Now})");

        // Only the first login of a day counts, since games log in again whenever they need to.
        long last = call.Data.Number($"SELECT last_login FROM users WHERE id = {id}");
        bool isNewDay = Days.Of(last) != Days.Of(call.Now), isNewWeek = Days.WeekOf(last) != Days.WeekOf(call.Now);
        call.Data.Run($"UPDATE users SET last_login = {call.Now}, logins = logins + {(isNewDay ? 1 : 0)} WHERE id = {id}");
        Letters.Greet(call, id);
        return new { token, lcnt = call.Data.Number($"SELECT logins FROM users WHERE id = {id}"), rw = isNewWeek };
    }

    static bool IsNumber(string id) => id.Length == 9 && id.All(char.IsAsciiDigit);

    /// <summary>Who has logged in with this token; null when it is none, or too old.</summary>
    public static string? WhoHas(Database data, string token, long now) =>
        data.Text($"SELECT user FROM tokens WHERE digest = {Secrets.Digest(token)} AND made >= {now - TokenLife}");

    public static object Update(Call call)
    {
        // The summary is for people who look after accounts. It is kept as it comes.
        if (call.OptionalText("data") is { Length: <= 4096 } summary)
        {
            Letters.Congratulate(call, call.Caller, call.Data.Text($"SELECT summary FROM users WHERE id = {call.Caller}")!, summary);
            call.Data.Run($"UPDATE users SET summary = {summary} WHERE id = {call.Caller}");
        }
        if (call.OptionalText("name") != null)
            call.Data.Run($"UPDATE users SET name = {call.Name("name")} WHERE id = {call.Caller}");
        return Call.Nothing;
    }

    /// <summary>Deletion is asked for, then done while the player waits, so that a repeated request finds the login still valid.</summary>
    public static object Delete(Call call)
    {
        call.Data.Run($"UPDATE users SET deletion = 'asked' WHERE id = {call.Caller} AND deletion = ''");
        return new { message = "The account will be deleted." };
    }

    /// <summary>How often a game hears that the deletion is running.</summary>
    const int PollsUntilDone = 3;

    public static object DeletionState(Call call)
    {
        string id = call.Text("uid");
        var (deletion, polls) = call.Data.First($"SELECT deletion, polls FROM users WHERE id = {id}", static row =>
            (row.GetString(0), row.GetInt32(1)));
        if (deletion == "asked" && polls < PollsUntilDone)
        {
            call.Data.Run($"UPDATE users SET polls = polls + 1 WHERE id = {id}");
            return new { status = "RUNNING" };
        }
        if (deletion == "asked")
            Erase(call.Data, id);
        return new { status = deletion is "asked" or "done" ? "SUCCEEDED" : "UNEXECUTED" };
    }

    /// <summary>Finishes what was asked for by games that never came back to hear of it.</summary>
    public static void EraseAsked(Database data)
    {
        foreach (string id in data.Rows($"SELECT id FROM users WHERE deletion = 'asked'", static row => row.GetString(0)))
            Erase(data, id);
    }

    /// <summary>Only the number stays, so that nobody else gets it and old devices hear the truth.</summary>
    static void Erase(Database data, string id)
    {
        data.Run($"DELETE FROM passwords WHERE user = {id}");
        data.Run($"DELETE FROM mail WHERE user = {id}");
        data.Run($"DELETE FROM backups WHERE user = {id}");
        data.Run($"DELETE FROM transfers WHERE user = {id}");
        data.Run($"DELETE FROM members WHERE id = {id}");
        data.Run($"DELETE FROM identities WHERE user = {id}");
        data.Run($"UPDATE users SET deletion = 'done', name = '', summary = '', made = 0, logins = 0, last_login = 0, polls = 0 WHERE id = {id}");
    }
}
