using System.Numerics;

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
/// <c>Tween.Move(card, new(0, 40), 0.2f).Ease(Ease.OutBack).OnComplete(…)</c>; several become one with <see cref="Sequence"/>.
/// <para>
/// What it changes is read when it begins, after its delay, so a tween may be made ahead of time.
/// <see cref="OnKill"/> runs exactly once, whether it arrived or was ended by <see cref="Kill()"/>; only hiding or
/// destroying the node ends it in silence.
/// </para>
/// </summary>
public sealed partial class Tween : IOwned
{
    /// <summary>A tween, or an action, at its place in a sequence.</summary>
    readonly record struct Part(float At, Tween? Tween, Action? Action);

    readonly Node _owner;
    readonly List<Part>? _parts;
    Action? _begin;

    /// <summary>Puts back what only passes by, however the tween ends.</summary>
    Action? _settle;
    Action<float>? _apply;
    float _duration, _delay, _overshoot = Easing.Overshoot, _period, _joinAt;
    Ease? _ease;
    Curve? _curve;
    int _loops = 1;
    LoopKind _loopKind;
    Action? _onStep, _onComplete, _onKill;
    bool _isUnscaled, _hasBegun, _hasArrived, _isInSequence;
    double _elapsed;
    float _played = -1;
    int _cycle;

    Tween(Node owner, float duration, Action? begin, Action<float> apply)
    {
        (_owner, _duration, _begin, _apply) = (owner, Math.Max(duration, 0), begin, apply);
        Start();
    }

    Tween(Node owner)
    {
        (_owner, _parts) = (owner, []);
        Start();
    }

    /// <summary>Arrived or ended.</summary>
    public bool IsDone { get; private set; }

    public Node Owner => _owner;

    float Total => _delay + _duration * _loops;

    void Start()
    {
        if (!_owner.IsShown)
        {
            IsDone = true;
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
    public Tween Ease(Curve curve)
    {
        _curve = curve;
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

    /// <summary>Each frame in which it changed something.</summary>
    public Tween OnStep(Action action)
    {
        _onStep += action;
        return this;
    }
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
        End();
        _onKill?.Invoke();
    }

    /// <summary>Jumps to the end, as if it had arrived.</summary>
    public void Complete()
    {
        if (IsDone)
            return;
        Show(_duration * (double)(_loops == int.MaxValue ? 1 : _loops));
        Arrive();
    }

    void Arrive()
    {
        End();
        _onComplete?.Invoke();
        _onKill?.Invoke();
    }

    void End()
    {
        IsDone = true;
        _owner.Disown(this);
        _settle?.Invoke();
        if (_parts != null)
            foreach (var part in _parts)
                (part.Tween as IOwned)?.Release();
    }

    void IOwned.Release()
    {
        if (!IsDone)
            End();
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
        double end = _loops == int.MaxValue ? double.MaxValue : (double)_duration * _loops;
        bool arrives = at >= end - 1e-6;
        Show(arrives ? end : at);
        if (IsDone)
            return false; // by its own doing
        _onStep?.Invoke();
        if (!IsDone && arrives)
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
        int cycle = _duration <= 0 ? 0 : (int)Math.Min(Math.Floor(time / _duration + 1e-7), _loops - 1);
        float at = (float)Math.Clamp(time - cycle * (double)_duration, 0, _duration);
        bool back = _loopKind == LoopKind.BackAndForth && cycle % 2 == 1;
        if (back)
            at = _duration - at;
        float share = _duration <= 0 ? 1 : at / _duration;
        float value = _curve?.At(share) ?? (_ease ?? (_parts is null ? Stage.Ease.OutQuad : Stage.Ease.Linear)).At(share, _overshoot, _period);
        if (_loopKind == LoopKind.Incremental)
            value += cycle;
        if (_parts is null)
            _apply!(value);
        else
            ShowParts(value * _duration, cycle != _cycle && !back, back);
        _cycle = cycle;
    }

    void ShowParts(float at, bool restarts, bool back)
    {
        if (restarts)
        {
            if (_loopKind == LoopKind.Restart)
            {
                PlayForward(_duration); // what was left of the cycle before
                for (int i = _parts!.Count - 1; i >= 0; i--)
                    _parts[i].Tween?.Rewind();
            }
            _played = -1;
        }
        if (back)
        {
            for (int i = _parts!.Count - 1; i >= 0; i--)
                if (_parts[i] is { Tween: { _hasBegun: true } tween } part)
                    tween.ShowFromSequence(Math.Max(at - part.At, 0));
        }
        else
            PlayForward(at);
        _played = at;
    }

    void PlayForward(float at)
    {
        for (int i = 0; i < _parts!.Count && !IsDone; i++)
        {
            var part = _parts[i];
            if (part.At > at + 1e-6f)
                continue;
            bool isNew = part.At > _played;
            if (part.Action != null)
            {
                if (isNew)
                    part.Action();
            }
            else if (isNew || part.At + part.Tween!.Total >= _played)
                part.Tween!.ShowFromSequence(at - part.At);
        }
    }

    void ShowFromSequence(float time)
    {
        if (time < _delay || _owner.IsGone)
            return;
        float end = Total - _delay;
        bool arrives = time - _delay >= end - 1e-6f;
        Show(arrives ? end : time - _delay);
        _onStep?.Invoke();
        if (arrives && !_hasArrived)
        {
            _hasArrived = true;
            _onComplete?.Invoke();
            _onKill?.Invoke();
        }
    }

    void Rewind()
    {
        if (_hasBegun)
            Show(0);
        (_hasArrived, _played, _cycle) = (false, -1, 0);
    }

    // Sequences.

    /// <summary>An empty sequence: fill it with <see cref="Append(Tween)"/> and its kin before the next frame.</summary>
    public static Tween Sequence(Node owner) => new(owner);

    /// <summary>Plays after all that is in the sequence.</summary>
    public Tween Append(Tween tween) => Insert(_duration, tween);

    /// <summary>Plays together with what was put in last.</summary>
    public Tween Join(Tween tween) => Insert(_joinAt, tween);

    public Tween Insert(float at, Tween tween)
    {
        tween._isInSequence = true;
        tween._owner.Disown(tween);
        tween._owner.Own(tween);
        _parts!.Add(new(at, tween, null));
        _joinAt = at;
        _duration = Math.Max(_duration, at + tween.Total);
        return this;
    }

    public Tween Interval(float seconds)
    {
        _joinAt = _duration;
        _duration += seconds;
        return this;
    }

    /// <summary>Runs an action after all that is in the sequence.</summary>
    public Tween Then(Action action) => Insert(_duration, action);

    public Tween Insert(float at, Action action)
    {
        _parts!.Add(new(at, null, action));
        _joinAt = at;
        _duration = Math.Max(_duration, at);
        return this;
    }

    /// <summary>Ends all that run for a node.</summary>
    public static void Kill(Node owner, bool complete = false) => Engine.Current.Tweens.Kill(owner, complete);
}

/// <summary>The running tweens, in the order in which they were made.</summary>
sealed class Tweens
{
    readonly List<Tween> _running = [];

    public void Add(Tween tween) => _running.Add(tween);

    public void Step()
    {
        int kept = 0, count = _running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = _running[i];
            bool goesOn = false;
            try
            {
                goesOn = tween.Step();
            }
            catch (Exception error)
            {
                tween.Kill();
                Fault.Report(error);
            }
            if (goesOn)
                _running[kept++] = tween;
        }
        // What began at the end of another moves from the next frame on, so that a chain takes as long as its parts.
        _running.RemoveRange(kept, count - kept);
    }

    public void Kill(Node owner, bool complete)
    {
        for (int i = 0; i < _running.Count; i++)
            if (_running[i] is { IsDone: false } tween && tween.Owner == owner)
            {
                if (complete)
                    tween.Complete();
                else
                    tween.Kill();
            }
    }
}
