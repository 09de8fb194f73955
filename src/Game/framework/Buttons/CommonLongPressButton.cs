/*
 * Times a press and, once it has lasted LongPressTime, runs the long-press callback in place of
 * the click. OnPointerDown starts the timing, OnUpdate adds to it, and release, pointer exit, a
 * focus change or OnDisable ends it. They share IsLongPress, whose setter clears PressTime when it
 * turns false, so the next hold counts from zero.
 */
using Stage;

namespace Q8206.Util;

/// <summary>A button that does something else when it is held. The hold counts also while the button is disabled.</summary>
public class CommonLongPressButton : CommonButton
{
    const float DefaultLongPressTime = 0.5f;

    Action? _longPressCallback;
    bool _isEnableLongPress = true;

    public CommonLongPressButton(string text = "", KeyKind kind = KeyKind.Stamp) : base(text, kind) => isDragExit = false;

    public bool IsEnableLongPress => _isEnableLongPress;

    /// <summary>Seconds held so far.</summary>
    public float PressTime { get; private set; }
    public float LongPressTime { get; set; } = DefaultLongPressTime;

    /// <summary>A hold is being timed.</summary>
    public bool IsLongPress
    {
        get;
        set
        {
            field = value;
            if (!value)
                PressTime = 0;
        }
    }

    public virtual void SetLongPressCallback(Action? action) => _longPressCallback = action;
    public void SetEnableLongPress(bool isEnable) => _isEnableLongPress = isEnable;
    public void SetEnableDragExit(bool isEnable) => isDragExit = isEnable;
    public void SetLongPressTime(float seconds) => LongPressTime = seconds;

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        // Looked at only when the press begins. Turning the long press off during a hold does not
        // stop the one being timed.
        if (_isEnableLongPress)
            IsLongPress = true;
    }

    public override void OnPointerUp(Pointer pointer)
    {
        base.OnPointerUp(pointer);
        IsLongPress = false;
    }

    public override void OnPointerExit(Pointer pointer) => CancelHold();

    void CancelHold()
    {
        CancelPress();
        IsLongPress = false;
    }

    protected override void OnUpdate()
    {
        if (!IsLongPress)
            return;
        // Adds up frame by frame, so the callback comes in the first frame that reaches the limit:
        // with 0.5 and frames of 0.2 seconds that is the third, at 0.6.
        PressTime += Time.Unscaled;
        if (PressTime < LongPressTime)
            return;
        CancelHold(); // so no click follows
        if (IsSe)
            Director.I.Sound.PlaySe(se);
        // IsLongPress is already false here, so a finger that stays down does not run the callback
        // again.
        _longPressCallback?.Invoke();
    }

    protected override void OnEnable() => Engine.Current.FocusChanged += OnFocusChange;

    /// <summary>A finger that leaves the game holds nothing any more.</summary>
    void OnFocusChange(bool hasFocus) => CancelHold();

    protected override void OnDisable()
    {
        Engine.Current.FocusChanged -= OnFocusChange;
        base.OnDisable();
        IsLongPress = false;
    }
}
