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
        string tid = Secrets.Make(8, Secrets.Readable);
        return WithCode(user, tid, code =>
        {
            foreach (string taken in call.Data.Rows($"SELECT code FROM transfers WHERE user = {user} AND state = 'taken'", static row =>
                row.GetString(0)))
                GiveUp(call, user, taken);
            call.Data.Run($"DELETE FROM transfers WHERE user = {user} AND state IN ('new', 'valid')");
            call.Data.Run($"INSERT INTO transfers (code, user, made, state) VALUES ({code}, {user}, {call.Now}, {state})");
            return new { tid };
        });
    }

    /// <summary>Goes on with the digest of a code. Whoever copies one by hand may leave the shift key alone.</summary>
    static object WithCode(string user, string tid, Func<string, object> then) =>
        Interlude.Of(() => Secrets.DigestCode(tid, user), then);

    public static object Verify(Call call) => WithCode(call.Caller, call.Text("tid"), code =>
    {
        if (Find(call, call.Caller, code) is null)
            throw new Refusal(Fault.UnknownTransfer);
        call.Data.Run($"UPDATE transfers SET state = 'valid' WHERE code = {code} AND state = 'new'");
        return Call.Nothing;
    });

    static string? Find(Call call, string user, string code) => call.Data.Text($"SELECT state FROM transfers WHERE user = {user} AND code = {code}");

    /// <summary>Goes on with the code of a request whose sender has nothing else to show for himself, if that move has one of these states.</summary>
    static object Guess(Call call, string user, Fault wrong, string[] states, Func<string, string, object> then)
    {
        if (call.Data.Text($"SELECT deletion FROM users WHERE id = {user}") is not "")
            throw new Refusal(Fault.UnknownUser);
        call.Guesses.Count(call.Sender, user, call.Now);
        return WithCode(user, call.Text("tid"), code =>
        {
            if (Find(call, user, code) is not { } state || !states.Contains(state))
                throw new Refusal(wrong);
            call.Guesses.Forgive(call.Sender, user);
            return then(code, state);
        });
    }

    /// <summary>
    /// Hands the new device a password of its own. Only the last one counts: a device that asks again never heard the answer, and two of
    /// them must not both keep the company.
    /// </summary>
    public static object Take(Call call)
    {
        string user = call.Text("id");
        return Guess(call, user, Fault.WrongTransferCode, ["valid", "taken"], (code, _) =>
        {
            if (call.Data.Number($"SELECT made FROM transfers WHERE code = {code}") < call.Now - Life)
                throw new Refusal(Fault.TransferExpired);
            Accounts.ShutOut(call, user, code, others: false);
            string passwd = Secrets.Make(32);
            Accounts.AddPassword(call, user, passwd, code);
            call.Data.Run($"UPDATE transfers SET state = 'taken' WHERE code = {code}");
            return new { passwd };
        });
    }

    /// <summary>The new device has everything: from now on the company is there and nowhere else.</summary>
    public static object Complete(Call call)
    {
        string user = call.Text("id");
        return Guess(call, user, Fault.UnknownTransfer, ["taken", "complete"], (code, state) =>
        {
            if (state == "taken")
            {
                Accounts.ShutOut(call, user, code, others: true);
                call.Data.Run($"UPDATE transfers SET state = 'complete' WHERE code = {code}");
            }
            return Call.Nothing;
        });
    }

    /// <summary>
    /// The games wipe themselves when they hear that the company has moved or was deleted, so that is said only when it is true.
    /// A code that nobody knows has nothing to cancel. Guesses are not counted: they open nothing, and whoever made them could keep a company that
    /// shares his address from playing on.
    /// </summary>
    public static object Cancel(Call call)
    {
        string user = call.Text("id"), tid = call.Text("tid");
        switch (call.Data.Text($"SELECT deletion FROM users WHERE id = {user}"))
        {
            case null: return Call.Nothing;
            case "done": throw new Refusal(Fault.Deleted);
        }
        return WithCode(user, tid, code =>
        {
            if (Find(call, user, code) == "complete")
                throw new Refusal(Fault.TransferComplete);
            GiveUp(call, user, code);
            return Call.Nothing;
        });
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
