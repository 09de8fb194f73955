namespace Stage;

/// <summary>
/// A single switch that somebody holds: the last call wins and nothing is counted. It goes off by itself when its holder
/// is hidden or destroyed, so that a dialog which dies in the middle of its animation never leaves the game locked.
/// </summary>
public sealed class HeldSwitch : IOwned
{
    Node? _holder;

    public bool IsOn { get; private set; }

    /// <summary>When it was last switched on, in <see cref="Time.UnscaledNow"/>.</summary>
    public double Since { get; private set; }

    public void On(Node holder)
    {
        _holder?.Disown(this);
        _holder = holder.IsShown ? holder : null;
        _holder?.Own(this);
        (IsOn, Since) = (_holder != null, Time.UnscaledNow);
    }

    public void Off()
    {
        _holder?.Disown(this);
        _holder = null;
        IsOn = false;
    }

    void IOwned.Release() => Off();
}
