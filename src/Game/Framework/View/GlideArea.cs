namespace Q8206.Util;

/// <summary>
/// Lets the player look around in a picture: it follows a drag, glides on and slows down, and the mouse wheel zooms. Everything else that can be
/// touched lies above it.
/// </summary>
/// <param name="rate">How many units the picture moves when the finger moves by a pixel of a screen that is 1080 pixels wide.</param>
/// <param name="friction">The speed is multiplied by this each frame.</param>
/// <param name="least">Below this speed, in units a frame, the picture stops.</param>
/// <param name="most">The highest speed. After a slow frame the finger may have moved very far at once.</param>
public abstract class GlideArea(float rate, float friction, float least, float most = float.PositiveInfinity)
    : Node, IPressTarget, IDragTarget, IWheelTarget
{
    protected const float PhonePixels = 1080f / 640;

    /// <summary>For how many frames the finger may stand still before it is lifted without stopping the glide.</summary>
    const int Holding = 3;

    /// <summary>How far one click of the wheel zooms.</summary>
    const float WheelStep = 0.5f;

    Vector2 _acceleration, _dragged;
    Pointer? _finger;
    long _frame;
    int _rest;

    protected virtual bool IsOperative => true;

    protected abstract void Move(Vector2 way);

    /// <param name="change">Positive to zoom in.</param>
    protected abstract void Zoom(float change);

    /// <summary>Ends every glide.</summary>
    public void Stop() => _acceleration = default;

    protected override void OnUpdate()
    {
        if (!IsOperative)
            Stop();
        if (_acceleration == default)
            return;
        // A finger that stands still stops the picture, but only after a few frames: a mouse reports nothing between two moves.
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

    /// <summary>May be called several times in a frame, as a mouse reports more often than that; the moves are added up.</summary>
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
