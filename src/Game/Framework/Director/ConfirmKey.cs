using Stage;

namespace Q8206.Util;

/// <summary>What Enter and Space confirm while it lies in the middle of the screen.</summary>
public interface IConfirmed
{
    void Confirm();
}

/// <summary>
/// Enter and Space, for players with their hands on the keyboard: a talk goes on, a message is read, the title starts. Held down they do it
/// once, and they never pay.
/// </summary>
public sealed class ConfirmKey : Node
{
    protected override void OnEnable() => Engine.Current.KeyPressed += Listen;
    protected override void OnDisable() => Engine.Current.KeyPressed -= Listen;

    static void Listen(InputEvent e)
    {
        var engine = Engine.Current;
        if (e is { Kind: InputKind.KeyDown, Code: Keys.Enter or Keys.KeypadEnter or ' ' } && !engine.IsWriting && !engine.Pointers.Cover.IsOn)
            engine.Pointers.Hit(engine.Canvas.Size / 2)?.Above<IConfirmed>()?.Confirm();
    }
}
