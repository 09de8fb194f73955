namespace LocalServer;

/// <summary>
/// What an endpoint gives instead of an answer when something before it would take too long for the database's turn. It is done between that turn and
/// another one, in which the endpoint goes on.
/// </summary>
/// <param name="Work">Leaves the database alone, and returns the rest, which answers.</param>
sealed record Interlude(Func<Func<object>> Work)
{
    public static Interlude Of<T>(Func<T> work, Func<T, object> then) => new(() =>
    {
        T result = work();
        return () => then(result);
    });
}
