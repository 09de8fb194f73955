namespace Q8206.Util;

/// <summary>What a button does that takes something from the player: nobody pays while he still turns pages.</summary>
public abstract partial class ButtonBase
{
    const double Hesitation = 1;

    double _appeared;

    /// <summary>
    /// Pressing it costs something, or answers a question about that. When it appears under a finger that was tapping, it takes no touch for a
    /// while.
    /// </summary>
    public virtual bool IsCostly { get; set; }

    bool IsTooEarly => IsCostly && Time.UnscaledNow < _appeared + Hesitation
        && Engine.Current.Pointers.LastTap is var (at, time) && time >= _appeared - Hesitation && Contains(at);

    protected override void OnEnable() => _appeared = Time.UnscaledNow;
}
