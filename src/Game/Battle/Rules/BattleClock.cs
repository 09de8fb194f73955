namespace Q8206.World.Battle;

/// <summary>
/// The time of a fight, counted in steps in which time passes: behind an open menu there are none. Whatever comes now and then, waits or lasts
/// counts on it, so that a fight goes the same way with a window and without.
/// </summary>
public sealed class BattleClock
{
    /// <summary>Times are sums of small steps.</summary>
    internal const double Tolerance = 1e-5;

    readonly List<Sequence> _running = [];

    /// <summary>Steps since the start.</summary>
    public int Frame { get; private set; }

    /// <summary>Seconds of this step. How fast the player watches changes only them, never the number of steps.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds since the start.</summary>
    public double Now { get; private set; }

    public bool IsEvery(int frames) => Frame % frames == 0;

    /// <summary>Runs something that takes its time, from top to bottom: it yields the seconds to wait, 0 for the next step.</summary>
    public Sequence Run(IEnumerator<float> steps)
    {
        var sequence = new Sequence(this, steps, null, 0);
        sequence.Step();
        if (!sequence.IsOver)
            _running.Add(sequence);
        return sequence;
    }

    public Sequence After(float seconds, Action action)
    {
        var sequence = new Sequence(this, null, action, seconds);
        _running.Add(sequence);
        return sequence;
    }

    internal void Step(float delta)
    {
        Frame++;
        Delta = delta;
        Now += delta;
        for (int i = 0, count = _running.Count; i < count; i++)
            _running[i].Step();
        _running.RemoveAll(static sequence => sequence.IsOver);
    }

    /// <summary>Something that takes its time. It ends with the fight, or when somebody stops it.</summary>
    public sealed class Sequence
    {
        readonly BattleClock _clock;
        readonly IEnumerator<float>? _steps;
        readonly Action? _end;
        double _due;

        internal Sequence(BattleClock clock, IEnumerator<float>? steps, Action? end, float wait) =>
            (_clock, _steps, _end, _due) = (clock, steps, end, clock.Now + wait);

        public bool IsOver { get; private set; }

        public void Stop() => IsOver = true;

        internal void Step()
        {
            if (IsOver || _clock.Now < _due - Tolerance)
                return;
            if (_steps?.MoveNext() is true)
            {
                _due = _clock.Now + _steps.Current;
                return;
            }
            IsOver = true;
            _end?.Invoke();
        }
    }
}
