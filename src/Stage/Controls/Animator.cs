namespace Stage;

/// <summary>
/// The moods of a control: states with a clip each, and what leads from one to the next. It runs on unscaled time, since menus
/// move while the game stands still, and only while something moves. Hidden or destroyed, the control falls back to its first state.
/// </summary>
public sealed class Animator(Node node) : IOwned
{
    readonly record struct Passage(int From, int To, string? Parameter, bool Value);

    sealed record State(string Name, float Seconds, Action<float>? Pose, bool Loops);

    readonly List<State> _states = [];
    readonly List<Passage> _passages = [];
    readonly HashSet<string> _on = [];
    string? _fired;
    int _now;
    float _elapsed;
    Routine? _clip;
    bool _isOwned;

    /// <summary>Adds a state; the first one is where it rests.</summary>
    /// <param name="pose">Shows the clip at a moment from 0 to 1; 0 comes once when it begins, 1 once when it ends.</param>
    public Animator Add(string name, float seconds = 0, Action<float>? pose = null, bool loops = false)
    {
        _states.Add(new(name, seconds, pose, loops));
        return this;
    }

    /// <summary>Leads from one state to another as soon as a parameter has this value.</summary>
    public Animator When(string parameter, bool value, string from, string to) => Join(from, to, parameter, value);

    /// <summary>Leads from any state to this one when the trigger is fired.</summary>
    public Animator On(string trigger, string to) => Join(null, to, trigger, true);

    /// <summary>Leads to another state when the clip has come to its end.</summary>
    public Animator Then(string from, string to) => Join(from, to, null, true);

    Animator Join(string? from, string to, string? parameter, bool value)
    {
        _passages.Add(new(from is null ? -1 : IndexOf(from), IndexOf(to), parameter, value));
        return this;
    }

    int IndexOf(string name) => _states.FindIndex(state => state.Name == name) is >= 0 and var index
        ? index : throw new ArgumentException($"No state is called \"{name}\"");

    /// <summary>The name of the state it is in.</summary>
    public string Current => _states.Count > 0 ? _states[_now].Name : "";

    public void Set(string parameter, bool value)
    {
        if (value ? _on.Add(parameter) : _on.Remove(parameter))
            Wake();
    }

    public void Fire(string trigger)
    {
        _fired = trigger;
        Wake();
    }

    void Wake()
    {
        if (!node.IsShown)
        {
            Reset();
            return;
        }
        if (!_isOwned)
        {
            node.Own(this);
            _isOwned = true;
        }
        Follow();
        if (_clip is null or { IsDone: true } && IsMoving)
            _clip = node.Run(Play());
    }

    bool IsMoving => _states[_now] is var state && (state.Loops || _elapsed < state.Seconds);

    IEnumerator<Wait> Play()
    {
        while (IsMoving)
        {
            yield return Wait.Frame;
            var state = _states[_now];
            _elapsed += Time.Unscaled;
            // All looping clips of a length swing together, and go on with real time.
            Show(state, state.Loops ? Phase(state.Seconds) : Math.Min(_elapsed / state.Seconds, 1));
            Follow();
        }
    }

    /// <summary>
    /// Where a clip of this length is now, 0 to 1, the same for everyone who asks. What repeats for ever counts by it: for seconds since the start
    /// single precision is too coarse after some days.
    /// </summary>
    /// <param name="isScaled">Whether it stands still in a pause, as play does.</param>
    public static float Phase(float seconds, bool isScaled = false) => (float)((isScaled ? Time.Now : Time.Real) / seconds % 1);

    /// <summary>Goes on from state to state as far as the parameters lead.</summary>
    void Follow()
    {
        for (int guard = 0; guard < 16 && Next() is { } next; guard++)
            Enter(next);
    }

    int? Next()
    {
        foreach (var (from, to, parameter, value) in _passages)
        {
            if (from >= 0 && from != _now)
                continue;
            if (from < 0 && _fired != parameter)
                continue;
            if (from >= 0 && (parameter is null ? IsMoving : _on.Contains(parameter) != value))
                continue;
            if (from < 0)
                _fired = null;
            return to;
        }
        return null;
    }

    void Enter(int state)
    {
        (_now, _elapsed) = (state, 0);
        Show(_states[state], 0);
        if (_states[state].Seconds <= 0)
            Show(_states[state], 1);
    }

    /// <summary>Skips the way to where the parameters lead.</summary>
    public void Arrive()
    {
        for (int guard = 0; guard < 16 && IsMoving && !_states[_now].Loops; guard++)
        {
            _elapsed = _states[_now].Seconds;
            Show(_states[_now], 1);
            Follow();
        }
    }

    /// <summary>Back to rest at once, with all parameters off.</summary>
    public void Reset()
    {
        _on.Clear();
        _fired = null;
        if (_now == 0 && !IsMoving)
            return;
        Show(_states[_now], 1); // what else it moves comes to rest as well
        (_now, _elapsed) = (0, _states[0].Seconds);
        Show(_states[0], 0);
        Show(_states[0], 1);
    }

    /// <summary>A pose that fails is reported, and the way goes on: whoever waits for its end would wait for ever.</summary>
    void Show(State state, float part)
    {
        try
        {
            state.Pose?.Invoke(part);
        }
        catch (Exception error)
        {
            Fault.Report(error);
        }
    }

    void IOwned.Release()
    {
        _isOwned = false;
        Reset();
    }
}
