using LocalServer.Services;
using LocalServer.State;

namespace LocalServer;

/// <summary>What lies ready for every request.</summary>
sealed record Desk(Database Data, Rules Rules, Keys Keys)
{
    /// <summary>Works on the memory when the turn of the request has come. Whoever hangs up before gives his up.</summary>
    public Task<T> Do<T>(HttpContext http, Func<T> work) => Data.DoAsync(Sender.Of(http), work, http.RequestAborted);

    /// <summary>Wrong codes for a company, so that strangers cannot try them all. Whoever does so shuts out himself, not the owner.</summary>
    public Limit Guesses { get; } = new(10, 10 * 60);

    /// <summary>Enough for a school whose computers share an address; --help names it.</summary>
    const int NewcomersOfADay = 800;

    readonly Limit _newcomers = new(NewcomersOfADay, Days.Seconds);

    /// <summary>Counts a new company or sign-in: without an end they would fill the disk.</summary>
    /// <exception cref="Refusal">There were too many from there.</exception>
    public void LetBegin(string sender)
    {
        long now = Rules.Now;
        if (_newcomers.IsReached(sender, now))
            throw new Refusal(Fault.TooManyNewcomers);
        _newcomers.Count(sender, now);
        if (_newcomers.IsReached(sender, now))
            Rules.OnFault(new InvalidOperationException(
                $"{sender} has begun {NewcomersOfADay} companies and sign-ins today, and can begin no more until tomorrow."));
    }
}
