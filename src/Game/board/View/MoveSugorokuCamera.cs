using System.Numerics;
using Stage;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// Lets the player look around: a drag moves the board, which glides on and slows down, and the wheel brings it nearer. It lies under
/// everything else on the screen and does nothing while the board is busy.
/// </summary>
public sealed class MoveSugorokuCamera : Node, IPressTarget, IDragTarget, IWheelTarget
{
    /// <summary>Squares a frame for a pixel of a phone of 1080 × 1920, 480 to the inch.</summary>
    const float AdjustMoveCameraRate = 0.005f, PhonePixels = 1080f / 640;

    const float Friction = 0.95f, Least = 0.03f;

    /// <summary>A click of the wheel spreads two fingers by so many pixels.</summary>
    const float WheelStep = 0.5f;

    readonly CameraManager _camera;
    readonly Func<bool> _isOperative;
    Vector2 _acceleration;

    public MoveSugorokuCamera(CameraManager camera, Func<bool> isOperative)
    {
        (_camera, _isOperative) = (camera, isOperative);
        Fill();
    }

    /// <summary>The player has begun to look around.</summary>
    public event Action? Touched;

    /// <summary>The board moved under the player's finger, or glided on.</summary>
    public event Action? OnMoveCamera;

    /// <summary>Ends every glide.</summary>
    public void Stop() => _acceleration = default;

    protected override void OnUpdate()
    {
        if (!_isOperative())
            Stop();
        if (_acceleration == default)
            return;
        _camera.Place += _acceleration;
        OnMoveCamera?.Invoke();
        _acceleration *= Friction;
        if (MathF.Abs(_acceleration.X) < Least && MathF.Abs(_acceleration.Y) < Least)
            Stop();
    }

    public void OnPointerDown(Pointer pointer)
    {
        if (_isOperative())
            Touched?.Invoke();
    }

    public void OnPointerUp(Pointer pointer) { }
    public void OnPointerExit(Pointer pointer) { }
    public void OnDragBegin(Pointer pointer) { }
    public void OnDragEnd(Pointer pointer) { }

    public void OnDrag(Pointer pointer)
    {
        if (_isOperative())
            _acceleration = new Vector2(-pointer.Moved.X, pointer.Moved.Y) * PhonePixels * AdjustMoveCameraRate;
    }

    public void OnWheel(Vector2 clicks)
    {
        if (!_isOperative())
            return;
        _camera.OrthographicSize = Math.Clamp(_camera.OrthographicSize - clicks.Y * WheelStep, CameraManager.ScalingMin, CameraManager.ScalingMax);
        OnMoveCamera?.Invoke();
    }
}
