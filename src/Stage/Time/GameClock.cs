/*
 * Lets .NET timers and R3 observables run on the game's frames. Each of the two clocks reads its
 * own time and keeps its own list of timers: CreateTimer puts a timer in through Change, and the
 * static Step rings those that are due, first scaled, then unscaled. GameFrames does the like for
 * R3 with a list of work items that its own Step moves on. The lists have no lock, so they need
 * one thread.
 */
using R3;

namespace Stage;

/// <summary>
/// The game's time as .NET knows it, so that <c>Task.Delay</c>, time-outs and observables wait in frames like everything
/// else: their ends come on the main thread, and a fast run without a window takes them along.
/// </summary>
public sealed class GameClock : TimeProvider
{
    /// <summary>Stands still in a pause and follows the game's speed.</summary>
    public static GameClock Scaled { get; } = new(static () => Time.Now);

    public static GameClock Unscaled { get; } = new(static () => Time.UnscaledNow);

    readonly Func<double> _now;
    readonly List<Timer> _timers = [];

    GameClock(Func<double> now) => _now = now;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    /// <summary>
    /// In ticks, to match TimestampFrequency: 1.5 seconds give 15,000,000.
    /// </summary>
    public override long GetTimestamp() => (long)(_now() * TimeSpan.TicksPerSecond);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        // Change also enters the timer in the clock's list. With a negative dueTime, such as
        // Timeout.InfiniteTimeSpan, it stays out until a later Change sets it.
        timer.Change(dueTime, period);
        return timer;
    }

    internal static void Step()
    {
        Scaled.Ring();
        Unscaled.Ring();
    }

    internal static void Clear()
    {
        Scaled._timers.Clear();
        Unscaled._timers.Clear();
    }

    void Ring()
    {
        // The microsecond takes up rounding in the summed seconds, which could otherwise make a
        // timer ring one frame late.
        double now = _now() + 1e-6;
        // Count is read anew each time, since a callback may add timers; one without delay still
        // rings in this pass.
        for (int i = 0; i < _timers.Count; i++)
            if (_timers[i].Due <= now)
                _timers[i].Ring();
        // Only after the loop, so that no index shifts while callbacks run.
        _timers.RemoveAll(static timer => !timer.IsSet);
    }

    sealed class Timer(GameClock clock, TimerCallback callback, object? state) : ITimer
    {
        double _period;

        public bool IsSet { get; private set; }
        public double Due { get; private set; } = double.MaxValue;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            bool wasSet = IsSet;
            IsSet = dueTime >= TimeSpan.Zero;
            Due = IsSet ? clock._now() + dueTime.TotalSeconds : double.MaxValue;
            _period = period > TimeSpan.Zero ? period.TotalSeconds : 0;
            // A timer set again inside its own callback is still in the list and must not enter it
            // twice.
            if (IsSet && !clock._timers.Contains(this))
                clock._timers.Add(this);
            return wasSet || IsSet;
        }

        public void Ring()
        {
            // The state moves on before the callback, so that a Change or Dispose made there has
            // the last word.
            if (_period > 0)
                Due += _period;
            else
                (IsSet, Due) = (false, double.MaxValue);
            callback(state);
        }

        public void Dispose() => (IsSet, Due) = (false, double.MaxValue);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}

/// <summary>Lets observables count frames.</summary>
sealed class GameFrames : FrameProvider
{
    readonly List<IFrameRunnerWorkItem> _items = [];

    public override long GetFrameCount() => Time.Frame;

    public override void Register(IFrameRunnerWorkItem callback) => _items.Add(callback);

    internal void Step()
    {
        // Items that go on slide to the front in their old order; the rest is cut off at the end.
        int kept = 0;
        for (int i = 0; i < _items.Count; i++)
        {
            var item = _items[i];
            if (item.MoveNext(Time.Frame))
                _items[kept++] = item;
        }
        _items.RemoveRange(kept, _items.Count - kept);
    }
}
