namespace Stage;

/// <summary>An area that is tapped: released where it was pressed, without a drag.</summary>
public class TouchArea : Node, IPressTarget
{
    public event Action? Tapped;

    public bool IsPressed { get; private set; }

    /// <summary>It was pressed or let go.</summary>
    protected virtual void OnPressChange() { }

    protected virtual void OnTap() => Tapped?.Invoke();

    void Press(bool isPressed)
    {
        if (IsPressed == isPressed)
            return;
        IsPressed = isPressed;
        OnPressChange();
    }

    public virtual void OnPointerDown(Pointer pointer) => Press(true);
    public virtual void OnPointerExit(Pointer pointer) => Press(false);

    public virtual void OnPointerUp(Pointer pointer)
    {
        bool taps = IsPressed && !pointer.IsDragging;
        Press(false);
        if (taps)
            OnTap();
    }

    protected override void OnDisable() => Press(false);
}
