using LocalServer.State;

namespace LocalServer.Services;

/// <summary>
/// A company moves to another device by a code. Until the move is complete both devices can log in; then the old one's password
/// ends, or, when the old one cancels, the new one's. Each step may come twice, since answers get lost.
/// </summary>
static class Transfers
{
    const long Life = 30 * Days.Seconds;

    public static object Create(Call call) => Issue(call, call.Caller, "new");

    /// <summary>A new code ends earlier moves that were never completed: the device that took one may have broken off for good.</summary>
    static object Issue(Call call, string user, string state)
    {
        string tid = Secrets.Make(8, Secrets.Readable), code = Secrets.DigestCode(tid, user, Secrets.Rounds);
        foreach (string taken in Taken(call, user))
            GiveUp(call, user, taken);
        call.Data.Run($"DELETE FROM transfers WHERE user = {user} AND state IN ('new', 'valid')");
        call.Data.Run($"INSERT INTO transfers (code, user, made, state, rounds) VALUES ({code}, {user}, {call.Now}, {state}, {Secrets.Rounds})");
        return new { tid };
    }

    public static object Verify(Call call)
    {
        var (code, _) = Find(call, call.Caller) ?? throw new Refusal(Fault.UnknownTransfer);
        call.Data.Run($"UPDATE transfers SET state = 'valid' WHERE code = {code} AND state = 'new'");
        return Call.Nothing;
    }

    /// <summary>The move whose code a request names: its digest, and how far it is. Nothing when the company has none by that code.</summary>
    static (string Code, string State)? Find(Call call, string user)
    {
        string tid = call.Text("tid");
        foreach (int rounds in call.Data.Rows($"SELECT DISTINCT rounds FROM transfers WHERE user = {user} ORDER BY rounds", static row => row.GetInt32(0)))
        {
            string code = Secrets.DigestCode(tid, user, rounds);
            if (call.Data.Text($"SELECT state FROM transfers WHERE user = {user} AND code = {code}") is { } state)
                return (code, state);
        }
        return null;
    }

    /// <summary>The same for a sender who has nothing else to show for himself. The move must have one of these states.</summary>
    static (string Code, string State) Guess(Call call, string user, Fault wrong, params string[] states)
    {
        if (call.Data.Text($"SELECT deletion FROM users WHERE id = {user}") is not "")
            throw new Refusal(Fault.UnknownUser);
        string guesser = $"{call.Sender} {user}";
        if (call.Desk.Guesses.IsReached(guesser, call.Now))
            throw new Refusal(Fault.TooManyGuesses);
        if (Find(call, user) is { } move && states.Contains(move.State))
            return move;
        call.Desk.Guesses.Count(guesser, call.Now);
        throw new Refusal(wrong);
    }

    /// <summary>
    /// Hands the new device a password of its own. Only the last one counts: a device that asks again never heard the answer, and two of
    /// them must not both keep the company.
    /// </summary>
    public static object Take(Call call)
    {
        string user = call.Text("id");
        var (code, _) = Guess(call, user, Fault.WrongTransferCode, "valid", "taken");
        if (call.Data.Number($"SELECT made FROM transfers WHERE code = {code}") < call.Now - Life)
            throw new Refusal(Fault.TransferExpired);
        Accounts.ShutOut(call, user, code, others: false);
        string passwd = Secrets.Make(32);
        Accounts.AddPassword(call, user, passwd, code);
        call.Data.Run($"UPDATE transfers SET state = 'taken' WHERE code = {code}");
        return new { passwd };
    }

    /// <summary>The new device has everything: from now on the company is there and nowhere else.</summary>
    public static object Complete(Call call)
    {
        string user = call.Text("id");
        var (code, state) = Guess(call, user, Fault.UnknownTransfer, "taken", "complete");
        if (state == "taken")
        {
            Accounts.ShutOut(call, user, code, others: true);
            call.Data.Run($"UPDATE transfers SET state = 'complete' WHERE code = {code}");
            Backups.OfferAgain(call, user);
        }
        return Call.Nothing;
    }

    /// <summary>
    /// The games wipe themselves when they hear that the company has moved or was deleted, so that is said only when it is true.
    /// A code that nobody knows has nothing to cancel. Guesses are not counted: they open nothing, and whoever made them could keep a company that
    /// shares his address from playing on.
    /// </summary>
    public static object Cancel(Call call)
    {
        string user = call.Text("id");
        switch (call.Data.Text($"SELECT deletion FROM users WHERE id = {user}"))
        {
            case null: return Call.Nothing;
            case "done": throw new Refusal(Fault.Deleted);
        }
        if (Find(call, user) is var (code, state))
        {
            if (state == "complete")
                throw new Refusal(Fault.TransferComplete);
            GiveUp(call, user, code);
        }
        return Call.Nothing;
    }

    static List<string> Taken(Call call, string user) =>
        call.Data.Rows($"SELECT code FROM transfers WHERE user = {user} AND state = 'taken'", static row => row.GetString(0));

    /// <summary>
    /// A device has sent a new copy of its company. If another one took the company and never completed the move, what that one has is old by now.
    /// </summary>
    public static void GiveUpOlder(Call call)
    {
        string? own = call.Data.Text($"SELECT transfer FROM passwords JOIN tokens ON password = passwords.id WHERE tokens.digest = {Secrets.Digest(call.Login)}");
        foreach (string taken in Taken(call, call.Caller).Where(taken => taken != own))
            GiveUp(call, call.Caller, taken);
    }

    static void GiveUp(Call call, string user, string code)
    {
        if (call.Data.Run($"UPDATE transfers SET state = 'cancelled' WHERE user = {user} AND code = {code}") > 0)
            call.Data.Run($"DELETE FROM passwords WHERE user = {user} AND transfer = {code}");
    }

    /// <summary>Whoever signs in as the company's owner needs no code from the old device.</summary>
    public static object CreateForSignIn(Call call)
    {
        string user = call.Text("id");
        if (call.Data.Number($"SELECT COUNT(*) FROM identities WHERE id = {call.Caller} AND user = {user}") == 0)
            throw new Refusal(Fault.UnknownLink);
        return Issue(call, user, "valid");
    }
}
