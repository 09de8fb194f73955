namespace Q8206.Util;

/// <summary>A key that is made to be held: the finger may wander meanwhile, and a long hold is no click even if nothing comes of it.</summary>
public class CommonLongPressButton : CommonButton
{
    public CommonLongPressButton(string text = "", KeyKind kind = KeyKind.Stamp) : base(text, kind)
    {
        SetEnableDragExit(false);
        SetEnableLongPress(true);
    }
}
