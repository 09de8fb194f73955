/*
 * Collects an id in the card's fields and hands it to the caller's send function. The send button
 * works only while the id is whole; success sets IsSent and closes the dialog, failure leaves it
 * open for another try. The caller reads IsSent afterwards to tell a sent request from a cancelled
 * one.
 */
namespace Q8206.Cooperation;

/// <summary>Asks for the player's id in another game.</summary>
public sealed class CooperationInputDialog : DialogBase
{
    readonly IdFields _id;

    /// <param name="send">Requests the link. The dialog closes only if that succeeds.</param>
    public CooperationInputDialog(string body, Func<string, Task<bool>> send)
        : base(new DialogCard(new(40, 280, 600, 820), ScriptLocalization.Cooperation.DialogCommon_Title, close: false))
    {
        Card.Write(body, new SKRect(28, 60, 532, 190), Lettering.Body with { Align = Align.Centre });
        _id = Card.Add(new IdFields(Lettering.Number with { Align = Align.Centre, Size = 34 }) { Position = new(44, 214) });
        var sendButton = Card.Add(new StampButton(ScriptLocalization.Cooperation.Send_Accept)
        {
            Name = "Send", IsEnable = false, Bounds = new(290, 400, 530, 494),
        });
        sendButton.SetColor(Define.CooperationColor_Blue);
        sendButton.SetClick(() => Send(send));
        _id.Changed = () => sendButton.IsEnable = _id.IsWhole;
        Card.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Bounds = new(30, 400, 270, 494) }).SetClick(() => CloseDialog());
    }

    /// <summary>Whether the server has taken the request.</summary>
    public bool IsSent { get; private set; }

    async Task Send(Func<string, Task<bool>> send)
    {
        // If the dialog goes before the answer comes, the wait throws and IsSent stays false,
        // although the request itself may still reach the server.
        IsSent = await send(_id.Text).WaitAsync(Gone);
        if (IsSent)
            CloseDialog();
    }
}
