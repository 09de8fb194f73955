namespace Q8206.Util;

/// <summary>Keeps a player who taps quickly through a talk from paying by mistake with the button that appears under his finger.</summary>
public abstract partial class ButtonBase
{
    const double Hesitation = 1;

    double _appeared;

    /// <summary>
    /// Pressing it costs something, or confirms that it does. If it appears where the player has just tapped, it ignores touches for a second.
    /// </summary>
    public virtual bool IsCostly { get; set; }

    bool IsTooEarly => IsCostly && Time.UnscaledNow < _appeared + Hesitation
        && Engine.Current.Pointers.LastTap is var (at, time) && time >= _appeared - Hesitation && Contains(at);

    protected override void OnEnable() => _appeared = Time.UnscaledNow;
}
