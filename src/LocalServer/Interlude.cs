namespace LocalServer;

/// <summary>
/// What an endpoint gives instead of an answer when something before it would take too long for the database's turn. It is done between that turn and
/// another one, in which the endpoint goes on.
/// </summary>
/// <param name="About">The company whose secret it is.</param>
/// <param name="Work">Leaves the database alone, and returns the rest, which answers.</param>
sealed record Interlude(string About, Func<Func<object>> Work)
{
    public static Interlude Of<T>(string about, Func<T> work, Func<T, object> then) => new(about, () =>
    {
        T result = work();
        return () => then(result);
    });
}
