/*
 * Asks for an id in three fields and a code in a fourth, and offers the transfer button only when
 * all are full. Every change runs ChangeEnableTransferButton, and a full id field also moves the
 * focus on through OnIdChanged. The button sets IsOk and closes the dialog; the caller then reads
 * IsOk, InputId and InputPin. Closed in any other way, IsOk stays false.
 */
using SkiaSharp;
using Stage;

namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

/// <summary>Takes the user id, in its three parts, and the code that the other device shows. What is complete leads to the next field.</summary>
sealed class TransferInputDialog : DialogBase
{
    const int UserIdJudgeCount = 3, PinNumberCount = 8;

    readonly InputField[] _idFields;
    readonly InputField _inputFieldPinNumber;
    readonly CommonButton _transferButton;
    readonly HostCard _card;

    /// <summary>The nine digits without their points.</summary>
    public string InputId => string.Concat(_idFields.Select(part => part.Text));
    public string InputPin => _inputFieldPinNumber.Text;

    /// <summary>The player wants the company of this id and code.</summary>
    public bool IsOk { get; private set; }

    /// <param name="id">What was typed the last time, as was <paramref name="pin"/>.</param>
    public TransferInputDialog(string id = "", string pin = "") : base(new HostCard(new(40, 360, 600, 880), Texts.TransferData_21, Host.Post, ""))
    {
        // The cast holds because the constructor itself passes a HostCard to the base; it is kept
        // for Words, which change with the button.
        _card = (HostCard)Card;
        var heading = new TextStyle(24, FontWeight.Black);
        Card.Write(Texts.TransferData_12, new SKRect(44, 60, 516, 100), heading);
        Card.Write(Texts.TransferData_13, new SKRect(44, 198, 516, 238), heading);
        _idFields = new InputField[3];
        for (int i = 0; i < 3; i++)
        {
            // A copy for the handler below. All handlers would share the loop's own i, which is 3
            // by the time they run.
            int index = i;
            _idFields[i] = AddField(new(44 + i * 166, 102, 184 + i * 166, 178), $"Id{i + 1}", "000", UserIdJudgeCount, char.IsAsciiDigit);
            // "123456789" fills the fields with 123, 456 and 789; a shorter "12345" gives 123, 45
            // and an empty field. The text is set before Changed, so filling in cannot move the
            // focus or reach the button, which does not exist yet.
            _idFields[i].Text = new(id.Skip(i * UserIdJudgeCount).Take(UserIdJudgeCount).ToArray());
            _idFields[i].Changed = text => OnIdChanged(index, text);
            if (i < 2)
                Card.Add(new Drawn(static (sketch, _) => sketch.Fill("O5 5 5", Palette.Ink)) { Bounds = SKRect.Create(192 + i * 166, 159, 10, 10) });
        }
        _inputFieldPinNumber = AddField(new(44, 240, 516, 316), "Code", Texts.TransferData_23, PinNumberCount, char.IsAsciiLetterOrDigit);
        _inputFieldPinNumber.Text = pin;
        _inputFieldPinNumber.Changed = _ => ChangeEnableTransferButton();
        Card.Write(Texts.ModelChange_12, new SKRect(32, 322, 528, 370),
            Lettering.Body with { Size = 22, Align = Align.Centre, Colour = Palette.Red });
        _transferButton = Card.Add(new StampButton(Texts.TransferData_22) { Name = "TransferButton", Bounds = new(130, 384, 430, 476) });
        _transferButton.SetClick(() =>
        {
            IsOk = true;
            CloseDialog();
        });
        // Sets the first state of button and words, since the texts filled in above went past the
        // handlers.
        ChangeEnableTransferButton();
    }

    InputField AddField(SKRect bounds, string name, string hint, int limit, Func<char, bool> isTaken)
    {
        var field = Card.Add(new FormField(hint) { Bounds = bounds }).Input;
        field.Name = name;
        field.Limit = limit;
        // '\0' refuses the typed character. Only ASCII passes, so full-width digits are turned
        // away as well.
        field.Validate = (_, _, typed) => isTaken(typed) ? typed : '\0';
        return field;
    }

    /// <summary>
    /// The last field leads to the code only if the whole id is there and the code is not: with 12,
    /// 456 and 789 the focus stays where it is.
    /// </summary>
    void OnIdChanged(int index, string text)
    {
        ChangeEnableTransferButton();
        if (text.Length < UserIdJudgeCount)
            return;
        if (index < 2)
            _idFields[index + 1].Focus();
        else if (InputId.Length == 3 * UserIdJudgeCount && InputPin.Length < PinNumberCount)
            _inputFieldPinNumber.Focus();
    }

    void ChangeEnableTransferButton()
    {
        // No id field holds more than three characters, so a joined length of nine means that all
        // three are full.
        _transferButton.IsEnable = InputId.Length == 3 * UserIdJudgeCount && InputPin.Length == PinNumberCount;
        _card.Words = _transferButton.IsEnable ? Texts.ModelChange_7 : Texts.ModelChange_6;
    }
}
