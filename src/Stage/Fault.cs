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

    public static void Report(Exception error)
    {
        if (Handler is { } handler)
            handler(error);
        else
            ExceptionDispatchInfo.Throw(error);
    }
}
