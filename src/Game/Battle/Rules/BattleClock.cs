namespace Q8206.World.Battle;

/// <summary>
/// The time of a fight. It moves only when the fight makes a step, and so stands still behind an open menu. Everything in a fight that waits, lasts
/// or repeats counts by it and not by real time: that is why a fight goes the same way with a window and without.
/// </summary>
public sealed class BattleClock
{
    /// <summary>Times are sums of many small steps, so that two which should be equal can differ a little.</summary>
    internal const double Tolerance = 1e-5;

    readonly List<Sequence> _running = [];

    /// <summary>Steps since the start.</summary>
    public int Frame { get; private set; }

    /// <summary>How many seconds this step lasts. They are more when the player watches faster.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds since the start.</summary>
    public double Now { get; private set; }

    public bool IsEvery(int frames) => Frame % frames == 0;

    /// <summary>Runs a sequence that can pause: it yields how many seconds to wait before it goes on, 0 for the next step.</summary>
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

    /// <summary>A running sequence, or an action that waits. It ends by itself, with the fight, or when it is stopped.</summary>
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
