namespace LocalServer.Services;

/// <summary>
/// How often anybody may do something within some time. It lives in memory alone, since a refusal undoes whatever its request has written. Only one
/// thread may use it at a time.
/// </summary>
sealed class Limit(int allowed, long period)
{
    /// <summary>How often each has done it, and since when that is counted.</summary>
    readonly Dictionary<string, (int Count, long Since)> _done = [];
    long _cleared;

    public bool IsReached(string who, long now) => _done.TryGetValue(who, out var done) && done.Count >= allowed && !IsOver(done.Since, now);

    public void Count(string who, long now)
    {
        if (IsOver(_cleared, now))
        {
            foreach (var (old, _) in _done.Where(one => IsOver(one.Value.Since, now)).ToList())
                _done.Remove(old);
            _cleared = now;
        }
        _done[who] = _done.TryGetValue(who, out var done) && !IsOver(done.Since, now) ? done with { Count = done.Count + 1 } : (1, now);
    }

    /// <summary>Also when the clock was put back since.</summary>
    bool IsOver(long since, long now) => since <= now - period || since > now;
}
