namespace Q8206.Util;

/// <summary>What a button does when it is held down instead of tapped. That also works while the button is disabled.</summary>
public abstract partial class ButtonBase
{
    const float DefaultLongPressTime = 0.5f;

    Action? _longPressCallback;
    bool? _isEnableLongPress;
    Routine? _hold;

    /// <summary>Unless it was set, a button can be held as soon as there is something to do.</summary>
    public bool IsEnableLongPress => _isEnableLongPress ?? _longPressCallback != null;

    /// <summary>Seconds after which a hold acts.</summary>
    public float LongPressTime { get; set; } = DefaultLongPressTime;

    /// <summary>Seconds held so far.</summary>
    public float PressTime { get; private set; }

    /// <summary>Whether it is being held down.</summary>
    public bool IsLongPress => _hold is { IsDone: false };

    public virtual void SetLongPressCallback(Action? action) => _longPressCallback = action;
    public void SetEnableLongPress(bool isEnable) => _isEnableLongPress = isEnable;
    public void SetEnableDragExit(bool isEnable) => isDragExit = isEnable;
    public void SetLongPressTime(float seconds) => LongPressTime = seconds;

    void StartHold()
    {
        if (IsEnableLongPress)
            _hold = Run(Hold());
    }

    IEnumerator<Wait> Hold()
    {
        Engine.Current.FocusChanged += OnFocusChange;
        try
        {
            for (; PressTime < LongPressTime; PressTime += Time.Unscaled)
                yield return Wait.Frame;
        }
        finally
        {
            Engine.Current.FocusChanged -= OnFocusChange;
            PressTime = 0;
        }
        _hold = null;
        CancelPress(); // so no click follows
        if (IsSe)
            Director.I.Sound.PlaySe(se);
        _longPressCallback?.Invoke();
    }

    /// <summary>The press ends when the player changes to another window.</summary>
    void OnFocusChange(bool hasFocus) => CancelPress();
}
