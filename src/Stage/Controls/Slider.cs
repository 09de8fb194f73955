namespace Stage;

/// <summary>A value from 0 to 1 that is set by pressing and dragging; <see cref="Knob"/> shows where it stands.</summary>
public class Slider : Node, IPressTarget, IDragTarget
{
    float _value;

    /// <summary>How far the ends of its way lie inside the box.</summary>
    public float Inset { get; init; } = 22;

    public bool IsEnable
    {
        get;
        set
        {
            field = value;
            OnChange();
        }
    } = true;
    public bool IsPressed { get; private set; }

    /// <summary>Hears of every change, also of those by code.</summary>
    public event Action<float>? ValueChanged;

    /// <summary>The player let go of it.</summary>
    public event Action? Released;

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (_value == value)
                return;
            _value = value;
            OnChange();
            ValueChanged?.Invoke(value);
        }
    }

    /// <summary>Where the value stands in the box.</summary>
    protected float Knob => Inset + (Width - 2 * Inset) * Value;

    /// <summary>Its value, or the way it should look, changed.</summary>
    protected virtual void OnChange() { }

    void Follow(Pointer pointer)
    {
        if (!IsPressed || !Matrix3x2.Invert(BoxMatrix, out var inverse))
            return;
        Value = (Vector2.Transform(pointer.Position, inverse).X - Inset) / MathF.Max(Width - 2 * Inset, 1);
    }

    void Press(bool isPressed)
    {
        IsPressed = isPressed;
        OnChange();
    }

    public void OnPointerDown(Pointer pointer)
    {
        if (!IsEnable)
            return;
        Press(true);
        Follow(pointer);
    }

    public void OnPointerUp(Pointer pointer)
    {
        if (!IsPressed)
            return;
        Press(false);
        Released?.Invoke();
    }

    public void OnPointerExit(Pointer pointer) { }
    public void OnDragBegin(Pointer pointer) => Follow(pointer);
    public void OnDrag(Pointer pointer) => Follow(pointer);
    public void OnDragEnd(Pointer pointer) => Follow(pointer);
    protected override void OnDisable() => IsPressed = false;
}
