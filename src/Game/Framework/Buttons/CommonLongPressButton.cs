namespace Q8206.Util;

/// <summary>
/// A button that is made to be held down. The finger may move meanwhile, and a long press is never a click, even if it has no action.
/// </summary>
public class CommonLongPressButton : CommonButton
{
    public CommonLongPressButton(string text = "", KeyKind kind = KeyKind.Stamp) : base(text, kind)
    {
        SetEnableDragExit(false);
        SetEnableLongPress(true);
    }
}
