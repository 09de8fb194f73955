using System.Runtime.InteropServices;

namespace LocalServer.Services;

/// <summary>
/// Keeps strangers from trying codes and passwords one after the other. Whoever does so shuts out himself, not the owner. It lives in memory
/// alone, since a refusal undoes whatever its request has written. For the database's turn only.
/// </summary>
sealed class Guesses
{
    const int Allowed = 10;
    const long Period = 10 * 60;

    readonly Dictionary<(string Sender, string About), (int Count, long Since)> _wrong = [];

    /// <summary>Turns a request down before it can learn anything, when its sender has been wrong about the same thing too often.</summary>
    public void Check(string sender, string about, long now)
    {
        if (_wrong.TryGetValue((sender, about), out var wrong) && !IsOver(wrong.Since, now) && wrong.Count >= Allowed)
            throw new Refusal(Fault.TryLater);
    }

    /// <summary>Also when the clock was put back since.</summary>
    static bool IsOver(long since, long now) => since <= now - Period || since > now;

    /// <summary>Notes a wrong answer, and is the refusal of it.</summary>
    public Refusal Wrong(string sender, string about, Fault fault, long now)
    {
        foreach (var (old, _) in _wrong.Where(one => IsOver(one.Value.Since, now)).ToList())
            _wrong.Remove(old);
        ref var wrong = ref CollectionsMarshal.GetValueRefOrAddDefault(_wrong, (sender, about), out bool isKnown);
        wrong = (wrong.Count + 1, isKnown ? wrong.Since : now);
        return new(fault);
    }
}
