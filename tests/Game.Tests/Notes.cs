/// <summary>For tests that compare what has ended, and in which order.</summary>
static class Notes
{
    /// <summary>Adds something in the frame in which a flow ends, and nothing if that is cancelled.</summary>
    public static void AddAfter<T>(this List<T> log, Task flow, T what)
    {
        Follow().Forget();

        async Task Follow()
        {
            await flow;
            log.Add(what);
        }
    }
}
