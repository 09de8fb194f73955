namespace Q8206.World.Battle;

/// <summary>
/// What fingers do on the field, beside all buttons. Two of them hold the view, wherever they lie; one changes nothing in a fight.
/// </summary>
public sealed class InputManager : Node, IPressTarget, IDragTarget
{
    float _apart;

    public InputManager() => Fill();

    /// <summary>Units by which a finger has been drawn along the field last; null while none is.</summary>
    public float? InputX { get; private set; }

    /// <summary>Units by which two fingers have moved apart since the frame before; null while there are not two.</summary>
    public float? InputScale { get; private set; }

    /// <summary>A finger that was put on the field is lifted.</summary>
    public event Action? PointerUp;

    /// <summary>Looks at both fingers, once a frame. However their gesture ends, it has ended.</summary>
    public void Measure()
    {
        if (Engine.Current.Pointers.Down is not [var one, var other, ..])
        {
            InputScale = null;
            return;
        }
        float apart = Vector2.Distance(one.Position, other.Position);
        (InputScale, _apart) = (InputScale is null ? 0 : apart - _apart, apart);
    }

    public void OnPointerDown(Pointer pointer) { }
    public void OnPointerExit(Pointer pointer) { }
    public void OnPointerUp(Pointer pointer) => PointerUp?.Invoke();

    public void OnDragBegin(Pointer pointer) { }
    public void OnDrag(Pointer pointer) => InputX = pointer.Moved.X;
    public void OnDragEnd(Pointer pointer) => InputX = null;
}
