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

    static Expectations _expected = new();

    sealed class Expectations
    {
        public int Count;
    }

    /// <summary>Whether an answer from outside is on its way: a fast run lets the game's clock stand still for it.</summary>
    public static bool IsExpecting => Volatile.Read(ref _expected.Count) > 0;

    /// <summary>Says that an answer from outside will come; dispose what it gives when it has.</summary>
    public static IDisposable Expect() => new Expectation();

    sealed class Expectation : IDisposable
    {
        readonly Expectations _all = _expected;
        int _isOver;
        public Expectation() => Interlocked.Increment(ref _all.Count);
        public void Dispose()
        {
            if (Interlocked.Exchange(ref _isOver, 1) == 0)
                Interlocked.Decrement(ref _all.Count);
        }
    }

    /// <summary>Runs what was waiting when it was called; what that posts waits for the next frame.</summary>
    internal static void RunWaiting()
    {
        for (int i = Waiting.Count; i > 0 && Waiting.TryDequeue(out var next); i--)
            try
            {
                next.Action(next.State);
            }
            catch (Exception error)
            {
                Fault.Report(error);
            }
    }

    /// <summary>The engine has ended: nobody waits any more, whatever is still on its way.</summary>
    internal static void Clear()
    {
        Waiting.Clear();
        _expected = new();
    }
}
