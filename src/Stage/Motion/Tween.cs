namespace Stage;

public enum LoopKind
{
    /// <summary>Jumps back to the start.</summary>
    Restart,
    /// <summary>Runs back and forth.</summary>
    BackAndForth,
    /// <summary>Goes on from where it arrived.</summary>
    Incremental,
}

/// <summary>
/// A change over time. It belongs to a node, moves it a little each frame, and ends with its time on show.
/// <c>await Tween.Move(card, new(0, 40), 0.2f).Ease(Ease.OutBack).End</c>; several become one with <see cref="Stage.Sequence"/>.
/// <para>
/// What it changes is read when it begins, after its delay, so a tween may be made ahead of time.
/// <see cref="OnKill"/> runs exactly once, whether it arrived or was ended by <see cref="Kill()"/>, and then whoever awaits its
/// <see cref="Lasting.End"/> goes on; only hiding or destroying the node ends it in silence.
/// </para>
/// </summary>
public partial class Tween : Lasting, IOwned
{
    readonly Node _owner;
    readonly Action? _begin;

    /// <summary>Puts back what only passes by, however the tween ends.</summary>
    Action? _settle;
    readonly Action<float>? _apply;
    float _delay, _overshoot = Easing.Overshoot, _period;
    Ease? _ease;
    int _loops = 1;
    LoopKind _loopKind;
    Action? _onComplete, _onKill;
    bool _isUnscaled, _hasBegun, _hasArrived, _isInSequence;
    double _elapsed;

    Tween(Node owner, float duration, Action? begin, Action<float> apply)
    {
        (_owner, Duration, _begin, _apply) = (owner, Math.Max(duration, 0), begin, apply);
        Start();
    }

    private protected Tween(Node owner)
    {
        _owner = owner;
        Start();
    }

    /// <summary>Arrived or ended.</summary>
    public bool IsDone { get; private set; }

    public Node Owner => _owner;

    /// <summary>Seconds of one time round.</summary>
    private protected float Duration { get; set; }

    internal bool HasBegun => _hasBegun;

    /// <summary>Seconds of all it does.</summary>
    internal float Total => _delay + Duration * _loops;

    void Start()
    {
        if (!_owner.Appears)
        {
            IsDone = true;
            SetEnd(isComplete: false);
            return;
        }
        _owner.Own(this);
        Engine.Current.Tweens.Add(this);
    }

    // How it runs. All of these answer the tween itself.

    public Tween Ease(Ease ease, float overshoot = Easing.Overshoot, float period = 0)
    {
        (_ease, _overshoot, _period) = (ease, overshoot, period);
        return this;
    }

    /// <summary>Runs several times; -1 never ends by itself.</summary>
    public Tween Loops(int times, LoopKind kind = LoopKind.Restart)
    {
        (_loops, _loopKind) = (times < 0 ? int.MaxValue : Math.Max(times, 1), kind);
        return this;
    }

    /// <summary>Waits before it begins, once.</summary>
    public Tween Delay(float seconds)
    {
        _delay = seconds;
        return this;
    }

    /// <summary>Runs on while the game stands still, as menus do.</summary>
    public Tween Unscaled()
    {
        _isUnscaled = true;
        return this;
    }

    /// <summary>Runs only when it arrives, while <see cref="Lasting.End"/> also comes when it is killed.</summary>
    public Tween OnComplete(Action action)
    {
        _onComplete += action;
        return this;
    }
    public Tween OnKill(Action action)
    {
        _onKill += action;
        return this;
    }

    /// <summary>Ends it where it stands.</summary>
    public void Kill()
    {
        if (IsDone)
            return;
        Cease();
        TellEnd(arrives: false);
    }

    /// <summary>Ends it where it stands, since something in it went wrong.</summary>
    internal void Fail(Exception error)
    {
        if (IsDone)
        {
            SetEnd(error);
        }
        else
        {
            Cease();
            TellEnd(arrives: false, error);
        }
    }

    /// <summary>Jumps to the end, as if it had arrived.</summary>
    public void Complete()
    {
        if (IsDone)
            return;
        Show(Duration * (double)(_loops == int.MaxValue ? 1 : _loops));
        Arrive();
    }

    void Arrive()
    {
        Cease();
        TellEnd(arrives: true);
    }

    /// <summary>Runs what follows, and then tells whoever waits. What goes wrong in a part of a sequence is left to the sequence.</summary>
    void TellEnd(bool arrives, Exception? error = null)
    {
        try
        {
            try
            {
                if (arrives)
                    _onComplete?.Invoke();
            }
            finally
            {
                _onKill?.Invoke();
            }
        }
        catch (Exception next) when (!_isInSequence)
        {
            error ??= next;
        }
        if (error is null)
            SetEnd(isComplete: true);
        else
            SetEnd(error);
    }

    void Cease()
    {
        IsDone = true;
        _owner.Disown(this);
        _settle?.Invoke();
        OnEnd();
    }

    private protected virtual void OnEnd() { }

    void IOwned.Release()
    {
        if (IsDone)
            return;
        Cease();
        SetEnd(isComplete: false);
    }

    void IOwned.Hasten()
    {
        if (_loops != int.MaxValue && !_isInSequence)
            Complete();
    }

    /// <summary>One frame. Answers whether it still runs.</summary>
    internal bool Step()
    {
        if (IsDone || _isInSequence)
            return false;
        _elapsed += _isUnscaled ? Time.Unscaled : Time.Delta;
        double at = _elapsed - _delay;
        if (at < 0)
            return true;
        double end = _loops == int.MaxValue ? double.MaxValue : (double)Duration * _loops;
        bool arrives = at >= end - 1e-6;
        Show(arrives ? end : at);
        if (IsDone)
            return false; // by its own doing
        if (arrives)
            Arrive();
        return !IsDone;
    }

    /// <summary>Puts everything where it is at a time, the delay left out.</summary>
    void Show(double time)
    {
        if (!_hasBegun)
        {
            _hasBegun = true;
            _begin?.Invoke();
        }
        int cycle = Duration <= 0 ? 0 : (int)Math.Min(Math.Floor(time / Duration + 1e-7), _loops - 1);
        float at = (float)Math.Clamp(time - cycle * (double)Duration, 0, Duration);
        bool back = _loopKind == LoopKind.BackAndForth && cycle % 2 == 1;
        if (back)
            at = Duration - at;
        float share = Duration <= 0 ? 1 : at / Duration;
        float value = (_ease ?? OwnEase).At(share, _overshoot, _period);
        if (_loopKind == LoopKind.Incremental)
            value += cycle;
        Show(value, cycle, back);
    }

    private protected virtual Ease OwnEase => Stage.Ease.OutQuad;

    private protected bool Restarts => _loopKind == LoopKind.Restart;

    /// <param name="value">0 at the start, 1 at the end.</param>
    /// <param name="cycle">How often it came round.</param>
    private protected virtual void Show(float value, int cycle, bool back) => _apply!(value);

    // As part of a sequence, which runs it from then on.

    internal void BecomePart()
    {
        _isInSequence = true;
        _owner.Disown(this);
        _owner.Own(this);
    }

    internal void ShowInSequence(float time)
    {
        if (time < _delay || _owner.IsGone)
            return;
        float end = Total - _delay;
        bool arrives = time - _delay >= end - 1e-6f;
        Show(arrives ? end : time - _delay);
        if (arrives && !_hasArrived)
        {
            _hasArrived = true;
            TellEnd(arrives: true);
        }
    }

    /// <summary>Back to how it was before it began.</summary>
    internal virtual void Rewind()
    {
        if (_hasBegun)
            Show(0);
        _hasArrived = false;
    }

    /// <summary>An empty sequence: fill it before the next frame.</summary>
    public static Sequence Sequence(Node owner) => new(owner);

    /// <summary>Ends all that run for a node.</summary>
    public static void Kill(Node owner, bool complete = false) => Engine.Current.Tweens.Kill(owner, complete);
}
