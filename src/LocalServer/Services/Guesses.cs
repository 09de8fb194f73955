using System.Runtime.InteropServices;

namespace LocalServer.Services;

/// <summary>
/// Keeps strangers from trying codes and passwords one after the other. It lives in memory alone, since a refusal undoes whatever its
/// request has written. For the database's turn only.
/// </summary>
sealed class Guesses
{
    const int Allowed = 10;
    const long Period = 10 * 60;

    readonly Dictionary<string, (int Count, long Since)> _wrong = [];

    /// <summary>Turns a request down before it can learn anything, when there were too many wrong ones about the same thing.</summary>
    public void Check(string about, long now)
    {
        if (_wrong.TryGetValue(about, out var wrong) && wrong.Since > now - Period && wrong.Count >= Allowed)
            throw new Refusal(Fault.TryLater);
    }

    /// <summary>Notes a wrong answer, and is the refusal of it.</summary>
    public Refusal Wrong(string about, Fault fault, long now)
    {
        foreach (var (old, _) in _wrong.Where(one => one.Value.Since <= now - Period).ToList())
            _wrong.Remove(old);
        ref var wrong = ref CollectionsMarshal.GetValueRefOrAddDefault(_wrong, about, out bool isKnown);
        wrong = (wrong.Count + 1, isKnown ? wrong.Since : now);
        return new(fault);
    }
}
