/*
 * Passes drags on a scroll view to callbacks and plays a tick as a list moves. Each drag override
 * lets the base scroll view handle the pointer before the callback runs. ScrollOnValueChanged
 * limits the ticks by distance and by real time.
 */
namespace Q8206.Util;

/// <summary>A scroll view with callbacks for drags.</summary>
public class CustomScrollRect : ScrollView
{
    Action? _beginDrag, _drag, _endDrag;

    public void SetBeginDragCallback(Action? action) => _beginDrag = action;
    public void SetDragCallback(Action? action) => _drag = action;
    public void SetEndDragCallback(Action? action) => _endDrag = action;

    public override void OnDragBegin(Pointer pointer)
    {
        base.OnDragBegin(pointer);
        _beginDrag?.Invoke();
    }
    public override void OnDrag(Pointer pointer)
    {
        base.OnDrag(pointer);
        _drag?.Invoke();
    }
    public override void OnDragEnd(Pointer pointer)
    {
        base.OnDragEnd(pointer);
        _endDrag?.Invoke();
    }
}

/// <summary>A list that makes ticking sounds while it scrolls.</summary>
public abstract class ScrollBase : CustomScrollRect
{
    /// <summary>Units between two ticks, and the least real time between them.</summary>
    const float ScrollMoveAmountSe = 20, ScrollSoundInterval = 0.1f;

    double _lastScrollSoundTime = double.NegativeInfinity;

    protected void ScrollOnValueChanged()
    {
        double now = Time.Real;
        if (now - _lastScrollSoundTime < ScrollSoundInterval || Content.Children.Count == 0)
            return;
        // Looks one frame ahead: at 15 with a step of 10, cell 0 becomes cell 1 and it ticks;
        // within one cell it stays silent.
        if (Cell(Scroll + Velocity * Time.Unscaled) == Cell(Scroll))
            return;
        _lastScrollSoundTime = now;
        Director.I.Sound.PlaySe(SeDefine.ScrollMove);
    }

    /// <summary>
    /// Floor keeps the cells equally wide below zero, where a plain cast would put -5 and 5 into
    /// one cell.
    /// </summary>
    static (int, int) Cell(Vector2 at) => ((int)MathF.Floor(at.X / ScrollMoveAmountSe), (int)MathF.Floor(at.Y / ScrollMoveAmountSe));
}
