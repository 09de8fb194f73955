namespace LocalServer.Services;

/// <summary>
/// Keeps strangers from trying codes one after the other. Whoever does so shuts out himself, not the owner. It lives in memory alone, since a
/// refusal undoes whatever its request has written. For the database's turn only.
/// </summary>
sealed class Guesses
{
    const int Allowed = 10;
    const long Period = 10 * 60;

    /// <summary>How often each sender was wrong about a company, and since when that is counted.</summary>
    readonly Dictionary<(string Sender, string User), (int Count, long Since)> _wrong = [];
    long _cleared;

    /// <summary>Turns down whoever has been wrong about the same company too often.</summary>
    public void LetTry(string sender, string user, long now)
    {
        if (_wrong.TryGetValue((sender, user), out var wrong) && wrong.Count >= Allowed && !IsOver(wrong.Since, now))
            throw new Refusal(Fault.TryLater);
    }

    public void CountWrong(string sender, string user, long now)
    {
        if (IsOver(_cleared, now))
        {
            foreach (var (old, _) in _wrong.Where(one => IsOver(one.Value.Since, now)).ToList())
                _wrong.Remove(old);
            _cleared = now;
        }
        _wrong[(sender, user)] = _wrong.TryGetValue((sender, user), out var wrong) && !IsOver(wrong.Since, now)
            ? wrong with { Count = wrong.Count + 1 } : (1, now);
    }

    /// <summary>Also when the clock was put back since.</summary>
    static bool IsOver(long since, long now) => since <= now - Period || since > now;
}
