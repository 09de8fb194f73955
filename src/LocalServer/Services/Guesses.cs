using System.Runtime.InteropServices;

namespace LocalServer.Services;

/// <summary>
/// Keeps strangers from trying codes one after the other. Whoever does so shuts out himself, not the owner. It lives in memory alone, since a
/// refusal undoes whatever its request has written. For the database's turn only.
/// </summary>
sealed class Guesses
{
    const int Allowed = 10;
    const long Period = 10 * 60;

    readonly Dictionary<(string Sender, string User), (int Count, long Since)> _wrong = [];
    long _cleared;

    /// <summary>
    /// Comes before a guess is looked at, and counts it as wrong: of many that arrive at once, no more are heard than of many in a row. Turns
    /// it down when its sender has been wrong about the same company too often.
    /// </summary>
    public void Count(string sender, string user, long now)
    {
        if (IsOver(_cleared, now))
        {
            foreach (var (old, _) in _wrong.Where(one => IsOver(one.Value.Since, now)).ToList())
                _wrong.Remove(old);
            _cleared = now;
        }
        ref var wrong = ref CollectionsMarshal.GetValueRefOrAddDefault(_wrong, (sender, user), out _);
        if (IsOver(wrong.Since, now))
            wrong = (0, now);
        if (wrong.Count >= Allowed)
            throw new Refusal(Fault.TryLater);
        wrong.Count++;
    }

    /// <summary>Also when the clock was put back since.</summary>
    static bool IsOver(long since, long now) => since <= now - Period || since > now;

    /// <summary>It was right after all.</summary>
    public void Forgive(string sender, string user)
    {
        if (_wrong.TryGetValue((sender, user), out var wrong) && wrong.Count > 1)
            _wrong[(sender, user)] = wrong with { Count = wrong.Count - 1 };
        else
            _wrong.Remove((sender, user));
    }
}
