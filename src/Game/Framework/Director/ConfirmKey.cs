namespace Q8206.Util;

/// <summary>Reacts to Enter and Space while it is what lies in the middle of the screen.</summary>
public interface IConfirmed
{
    void Confirm();
}

/// <summary>
/// Enter and Space, for players who use the keyboard: they continue a talk, close a message that was read, or start the game at the title. Holding
/// them down has no further effect, and they never pay for anything. Tab puts the cursor into a text field.
/// </summary>
public sealed class ConfirmKey : Node
{
    protected override void OnEnable() => Engine.Current.KeyPressed += Listen;
    protected override void OnDisable() => Engine.Current.KeyPressed -= Listen;

    static void Listen(InputEvent e)
    {
        var engine = Engine.Current;
        if (e.Kind != InputKind.KeyDown || engine.IsWriting || engine.Pointers.Cover.IsOn)
            return;
        if (e.Code == Keys.Tab)
            InputField.FocusNext(1);
        else if (e.Code is Keys.Enter or Keys.KeypadEnter or ' ')
            engine.Pointers.Hit(engine.Canvas.Size / 2)?.Above<IConfirmed>()?.Confirm();
    }
}
