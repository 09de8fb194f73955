using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;

namespace Stage;

/// <summary>
/// What becomes of an error in game code. One broken node must not end the program, so the game records errors and plays
/// on; tests set nothing and fail.
/// </summary>
public static class Fault
{
    /// <summary>Takes errors; without it they are thrown on.</summary>
    public static Action<Exception>? Handler { get; set; }

    /// <summary>Takes what <see cref="Note"/> tells.</summary>
    public static Action<string> NoteHandler { get; set; } = Console.Error.WriteLine;

    /// <summary>
    /// Tells whoever looks after the game what it had to do without: a damaged file, a service that does not answer. Nothing in its code is
    /// broken by that. Safe from every thread.
    /// </summary>
    public static void Note(string text) => NoteHandler(text);

    static readonly ConditionalWeakTable<Exception, object> Reported = [];

    /// <summary>How many errors there have been.</summary>
    public static int Count { get; private set; }

    /// <summary>Several may have waited for what went wrong, and each reports it: it is one error all the same.</summary>
    public static void Report(Exception error)
    {
        if (Handler is not { } handler)
            ExceptionDispatchInfo.Throw(error);
        else if (Reported.TryAdd(error, error))
        {
            Count++;
            handler(error);
        }
    }
}
