using System.Collections.Concurrent;

namespace Stage;

/// <summary>
/// All game code runs on one thread. Work that ends elsewhere hands its result over with <see cref="Post"/>;
/// an <c>await</c> on this thread comes back to it by itself.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    static readonly ConcurrentQueue<(SendOrPostCallback Action, object? State)> Waiting = new();

    /// <summary>Runs an action on the main thread, at the next frame. Safe from every thread.</summary>
    public static void Post(Action action) => Waiting.Enqueue((static state => ((Action)state!)(), action));

    public override void Post(SendOrPostCallback d, object? state) => Waiting.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state) => d(state);

    /// <summary>Runs what was waiting when it was called; what that posts waits for the next frame.</summary>
    internal static void RunWaiting()
    {
        for (int i = Waiting.Count; i > 0 && Waiting.TryDequeue(out var next); i--)
            try { next.Action(next.State); }
            catch (Exception error) { Fault.Report(error); }
    }

    internal static void Clear() => Waiting.Clear();
}
