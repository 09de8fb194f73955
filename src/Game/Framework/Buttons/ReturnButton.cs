namespace Q8206.Util;

/// <summary>Leads back to the previous screen or, if it is held down, directly to the office.</summary>
public class ReturnButton : CommonLongPressButton
{
    public ReturnButton() : base(ScriptLocalization.Common.Button_Return, KeyKind.Label)
    {
        Name = "Back";
        BackImage.Icon = "back";
        SetEnableDragExit(true);
        SetSE(SeDefine.ButtonCancel);
        SetLongPressCallback(static () => Director.I.Scene.FadeTo(SceneName.OfficeTop));
    }
}
