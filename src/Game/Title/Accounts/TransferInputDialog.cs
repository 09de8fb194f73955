namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

/// <summary>
/// Asks for the id, in three parts, and the code that the other device shows. When a field is complete, the next one gets the cursor.
/// </summary>
sealed class TransferInputDialog : DialogBase
{
    internal const int PinNumberCount = 8;

    readonly IdFields _id;
    readonly InputField _inputFieldPinNumber;
    readonly CommonButton _transferButton;
    readonly HostCard _card;

    /// <summary>The nine digits without their points.</summary>
    public string InputId => _id.Text;
    public string InputPin => _inputFieldPinNumber.Text;

    /// <summary>Whether the player has confirmed id and code.</summary>
    public bool IsOk { get; private set; }

    /// <param name="id">What was typed the last time, as was <paramref name="pin"/>.</param>
    public TransferInputDialog(string id = "", string pin = "") : base(new HostCard(new(40, 360, 600, 880), Texts.TransferData_21, Host.Post, ""))
    {
        _card = (HostCard)Card;
        var heading = new TextStyle(24, FontWeight.Black);
        Card.Write(Texts.TransferData_12, new SKRect(44, 60, 516, 100), heading);
        Card.Write(Texts.TransferData_13, new SKRect(44, 198, 516, 238), heading);
        _id = Card.Add(new IdFields { Text = id, Position = new(44, 102), Changed = ChangeEnableTransferButton });
        _inputFieldPinNumber = Card.Add(new FormField(Texts.TransferData_23) { Bounds = new(44, 240, 516, 316) }).Input;
        _inputFieldPinNumber.Name = "Code";
        _inputFieldPinNumber.Limit = PinNumberCount;
        _inputFieldPinNumber.Validate = static (_, _, typed) => typed.ToNarrow() is var sign && char.IsAsciiLetterOrDigit(sign) ? sign : '\0';
        _inputFieldPinNumber.Text = pin;
        _inputFieldPinNumber.Changed = _ => ChangeEnableTransferButton();
        _id.Filled = () =>
        {
            if (InputPin.Length < PinNumberCount)
                _inputFieldPinNumber.Focus();
        };
        string warning = SaveChange.HasCompany ? Texts.ModelChange_12 : "";
        Card.Write(Settings.Current.IsAlone ? ScreenWord.Title.NoCodeFromElsewhere : warning, new SKRect(32, 322, 528, 370),
            Lettering.Body with { Size = 22, Align = Align.Centre, Colour = Palette.Red });
        _transferButton = Card.Add(new StampButton(Texts.TransferData_22) { Name = "TransferButton", Bounds = new(130, 384, 430, 476) });
        _transferButton.SetClick(() =>
        {
            IsOk = true;
            CloseDialog();
        });
        ChangeEnableTransferButton();
    }

    void ChangeEnableTransferButton()
    {
        _transferButton.IsEnable = _id.IsWhole && InputPin.Length == PinNumberCount;
        _card.Words = Settings.Current.IsAlone ? ScreenWord.Title.DeliversHereOnly
            : _transferButton.IsEnable ? Texts.ModelChange_7 : Texts.ModelChange_6;
    }
}
