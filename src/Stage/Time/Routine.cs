namespace Stage;

/// <summary>What a routine waits for before its next step.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Scaled, Unscaled, Until, Routine, Frames }
    internal readonly Kind For;
    internal readonly double Amount;
    internal readonly object? Thing;

    Wait(Kind kind, double amount = 0, object? thing = null) => (For, Amount, Thing) = (kind, amount, thing);

    public static Wait Frame => default;
    public static Wait Frames(int count) => new(Kind.Frames, count);
    /// <summary>Scaled seconds: they stand still in a pause.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Scaled, seconds);
    public static Wait UnscaledSeconds(float seconds) => new(Kind.Unscaled, seconds);
    /// <summary>Asked now and then once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Until, 0, condition);
    /// <summary>Until the other routine has ended, in whatever way.</summary>
    public static implicit operator Wait(Routine routine) => new(Kind.Routine, 0, routine);
}

/// <summary>
/// A sequence that runs a step each frame. Its first step runs inside the call that starts it; it ends with its node,
/// without running what would have come after. Start one with <see cref="Node.Run"/>, and await its <see cref="Lasting.End"/>.
/// </summary>
public sealed class Routine : Lasting, IOwned
{
    readonly Node _owner;
    readonly IEnumerator<Wait> _steps;
    Wait _wait;
    double _due;

    public bool IsDone { get; private set; }

    internal Routine(Node owner, IEnumerator<Wait> steps) => (_owner, _steps) = (owner, steps);

    /// <summary>Goes on until the routine has to wait, and answers whether it still runs.</summary>
    internal bool Step()
    {
        while (!IsDone)
        {
            bool goesOn;
            try
            {
                if (!IsReady())
                    break;
                goesOn = _steps.MoveNext();
            }
            catch (Exception error)
            {
                Cease();
                _owner.LetGo();
                SetEnd(error);
                return false;
            }
            if (!goesOn)
            {
                if (!IsDone)
                    Finish(isComplete: true);
                break;
            }
            _wait = _steps.Current;
            _due = _wait.For switch
            {
                Wait.Kind.Scaled => Time.Now + _wait.Amount,
                Wait.Kind.Unscaled => Time.UnscaledNow + _wait.Amount,
                Wait.Kind.Frame => Time.Frame + 1,
                Wait.Kind.Frames => Time.Frame + _wait.Amount,
                _ => 0,
            };
        }
        return !IsDone;
    }

    const double Tolerance = 1e-6;

    bool IsReady() => _wait.For switch
    {
        Wait.Kind.Scaled => Time.Now >= _due - Tolerance,
        Wait.Kind.Unscaled => Time.UnscaledNow >= _due - Tolerance,
        Wait.Kind.Until => ((Func<bool>)_wait.Thing!)(),
        Wait.Kind.Routine => ((Routine)_wait.Thing!).IsDone,
        _ => Time.Frame >= _due,
    };

    /// <summary>Ends it where it stands; nothing of it runs any more, except its own <c>finally</c> blocks.</summary>
    public void Stop()
    {
        if (!IsDone)
            Finish(isComplete: false);
    }

    void Finish(bool isComplete)
    {
        Cease();
        SetEnd(isComplete);
    }

    void Cease()
    {
        IsDone = true;
        _owner.Disown(this);
        // A routine that stops itself is still inside MoveNext and must not be disposed there.
        try
        {
            _steps.Dispose();
        }
        catch (NotSupportedException) { }
    }

    void IOwned.Release() => Stop();

    void IOwned.Hasten()
    {
        if (_wait.For is Wait.Kind.Scaled or Wait.Kind.Unscaled)
            _due = 0;
    }
}

/// <summary>The running routines, in the order in which they started.</summary>
sealed class Routines
{
    readonly List<Routine> _running = [];

    public void Start(Routine routine)
    {
        if (routine.Step())
            _running.Add(routine);
    }

    public void Step()
    {
        int kept = 0;
        for (int i = 0; i < _running.Count; i++)
        {
            var routine = _running[i];
            if (routine.Step())
                _running[kept++] = routine;
        }
        _running.RemoveRange(kept, _running.Count - kept);
    }
}

public partial class Node
{
    /// <summary>Starts a routine that ends with this node's time on show. On a hidden node nothing starts.</summary>
    public Routine Run(IEnumerator<Wait> steps)
    {
        var routine = new Routine(this, steps);
        if (!IsShown)
        {
            routine.Stop();
            return routine;
        }
        Own(routine);
        Engine.Current.Routines.Start(routine);
        return routine;
    }

    /// <summary>Runs an action after some scaled seconds, unless the node is hidden before.</summary>
    public Routine After(float seconds, Action action) => Run(Delayed(Wait.Seconds(seconds), action));

    public Routine AfterUnscaled(float seconds, Action action) => Run(Delayed(Wait.UnscaledSeconds(seconds), action));

    static IEnumerator<Wait> Delayed(Wait wait, Action action)
    {
        yield return wait;
        action();
    }
}
