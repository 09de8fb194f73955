/*
 * Lays tweens and actions on one time line in seconds and plays them as a single tween. The Insert
 * overloads place the parts and stretch Duration; Show then turns its progress into a time and
 * walks the parts in the order they were put in, not by start time. The last time and cycle shown
 * are kept, to tell which parts are new and which are over.
 */
namespace Stage;

/// <summary>
/// Several tweens, and actions between them, that run as one: <c>Tween.Sequence(card).Append(…).Join(…).Then(…).Loops(2)</c>.
/// </summary>
public sealed class Sequence : Tween
{
    /// <summary>A tween, or an action, at its place.</summary>
    readonly record struct Part(float At, Tween? Tween, Action? Action);

    readonly List<Part> _parts = [];
    float _joinAt, _played = -1;
    int _cycle;

    internal Sequence(Node owner) : base(owner) { }

    /// <summary>Plays after all that is in the sequence.</summary>
    public Sequence Append(Tween tween) => Insert(Duration, tween);

    /// <summary>Plays together with what was put in last.</summary>
    public Sequence Join(Tween tween) => Insert(_joinAt, tween);

    public Sequence Insert(float at, Tween tween)
    {
        tween.BecomePart();
        return Insert(new(at, tween, null), at + tween.Total);
    }

    public Sequence Interval(float seconds)
    {
        // A Join after a pause starts together with the pause, not after it.
        _joinAt = Duration;
        Duration += seconds;
        return this;
    }

    /// <summary>Runs an action after all that is in the sequence.</summary>
    public Sequence Then(Action action) => Insert(Duration, action);

    public Sequence Insert(float at, Action action) => Insert(new(at, null, action), at);

    Sequence Insert(Part part, float end)
    {
        _parts.Add(part);
        _joinAt = part.At;
        // With 2 s and then 1 s appended, joining 3 s starts at 2 and makes the whole 5.
        Duration = Math.Max(Duration, end);
        return this;
    }

    /// <summary>
    /// Keeps progress times Duration equal to the seconds at which parts were placed.
    /// </summary>
    private protected override Ease OwnEase => Stage.Ease.Linear;

    private protected override void OnEnd()
    {
        foreach (var part in _parts)
            (part.Tween as IOwned)?.Release();
    }

    private protected override void Show(float value, int cycle, bool back)
    {
        float at = value * Duration;
        if (cycle != _cycle && !back)
            BeginCycle();
        if (back)
        {
            // Last to first, so that of two tweens on one value the earlier decides. Actions do
            // not run on the way back.
            for (int i = _parts.Count - 1; i >= 0; i--)
                if (_parts[i] is { Tween: { HasBegun: true } tween } part)
                    tween.ShowInSequence(Math.Max(at - part.At, 0));
        }
        else
        {
            PlayForward(at);
        }
        (_played, _cycle) = (at, cycle);
    }

    void BeginCycle()
    {
        if (Restarts)
        {
            PlayForward(Duration); // what was left of the cycle before
            for (int i = _parts.Count - 1; i >= 0; i--)
                _parts[i].Tween?.Rewind();
        }
        // Below any start from 0 on, so actions run again in the new cycle.
        _played = -1;
    }

    void PlayForward(float at)
    {
        // Asks IsDone each round, since an action may end the sequence.
        for (int i = 0; i < _parts.Count && !IsDone; i++)
        {
            var part = _parts[i];
            if (part.At > at + 1e-6f)
                continue;
            // A tween from 1 to 3, last played at 2.5, is still shown at 4 to reach its end; after
            // that it is skipped, as 3 < 4.
            bool isNew = part.At > _played;
            if (part.Action != null)
            {
                if (isNew)
                    part.Action();
            }
            else if (isNew || part.At + part.Tween!.Total >= _played)
            {
                part.Tween!.ShowInSequence(at - part.At);
            }
        }
    }

    internal override void Rewind()
    {
        base.Rewind();
        (_played, _cycle) = (-1, 0);
    }
}
