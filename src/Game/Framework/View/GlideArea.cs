namespace Q8206.Util;

/// <summary>
/// Lets the player look around: a drag moves the picture, which glides on and slows down, and the wheel brings it nearer. It lies under
/// everything else that can be touched.
/// </summary>
/// <param name="rate">Units of the picture a frame for a pixel of a phone of 1080 × 1920, 480 to the inch.</param>
/// <param name="friction">What a frame leaves of the speed.</param>
/// <param name="least">Below this speed it stands.</param>
/// <param name="most">It is never faster, though a frame that comes late may bring the way of many.</param>
public abstract class GlideArea(float rate, float friction, float least, float most = float.PositiveInfinity)
    : Node, IPressTarget, IDragTarget, IWheelTarget
{
    protected const float PhonePixels = 1080f / 640;

    /// <summary>Frames in which a finger may rest before it lets go, and the picture still glides on.</summary>
    const int Holding = 3;

    /// <summary>A click of the wheel spreads two fingers by so much.</summary>
    const float WheelStep = 0.5f;

    Vector2 _acceleration, _dragged;
    Pointer? _finger;
    long _frame;
    int _rest;

    protected virtual bool IsOperative => true;

    protected abstract void Move(Vector2 way);

    /// <param name="change">By how much less is to be seen.</param>
    protected abstract void Zoom(float change);

    /// <summary>Ends every glide.</summary>
    public void Stop() => _acceleration = default;

    protected override void OnUpdate()
    {
        if (!IsOperative)
            Stop();
        if (_acceleration == default)
            return;
        // Who holds still, holds the picture. Fingers on glass always tremble a little, and a mouse may stand.
        if (_finger is { IsDown: true } && _rest++ > 0)
        {
            if (_rest > Holding)
                Stop();
            return;
        }
        Move(_acceleration);
        _acceleration *= friction;
        if (MathF.Abs(_acceleration.X) < least && MathF.Abs(_acceleration.Y) < least)
            Stop();
    }

    public virtual void OnPointerDown(Pointer pointer) => (_finger, _rest) = (pointer, 1);
    public virtual void OnPointerUp(Pointer pointer) { }
    public virtual void OnPointerExit(Pointer pointer) { }
    public void OnDragBegin(Pointer pointer) { }
    public void OnDragEnd(Pointer pointer) { }

    /// <summary>A mouse may tell its way through one frame in many parts.</summary>
    public void OnDrag(Pointer pointer)
    {
        if (!IsOperative)
            return;
        (_finger, _rest) = (pointer, 0);
        if (_frame != Time.Frame)
            (_frame, _dragged) = (Time.Frame, default);
        _dragged += new Vector2(-pointer.Moved.X, pointer.Moved.Y) * PhonePixels * rate;
        _acceleration = _dragged * Math.Min(1, most / _dragged.Length());
    }

    public void OnWheel(Vector2 clicks)
    {
        if (IsOperative)
            Zoom(clicks.Y * WheelStep);
    }
}
