namespace LocalServer.Services;

/// <summary>
/// Lets each sender begin so many companies and sign-ins a day: without an end they would fill the disk. For the database's turn only.
/// </summary>
sealed class Newcomers
{
    /// <summary>Enough for a school whose computers share an address; --help names it.</summary>
    const int Allowed = 800;

    readonly Dictionary<string, int> _today = [];
    long _day;

    public bool LetIn(string sender, long now)
    {
        if (Days.Of(now) != _day)
            _today.Clear();
        _day = Days.Of(now);
        return (_today[sender] = _today.GetValueOrDefault(sender) + 1) <= Allowed;
    }
}
