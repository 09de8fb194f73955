namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

/// <summary>Where moving begins: link the company to a sign-in, send it to another device, or receive one.</summary>
sealed class TransferSelectDialog : DialogBase
{
    public enum Way { None, Link, Send, Receive }

    /// <summary>What the player chose; nothing when he just closed it.</summary>
    public Way Choice { get; private set; }

    public TransferSelectDialog()
        : base(new HostCard(new(40, 330, 600, 880), Texts.TransferData_0, Host.Post, Director.I.Common.UserId == ""
            ? Texts.ModelChange_2 : Texts.ModelChange_1))
    {
        AddWay(Way.Link, 70, "link", Texts.TransferData_1, Texts.TransferData_2);
        AddWay(Way.Send, 222, "device", Texts.TransferData_3, Texts.TransferData_7);
        AddWay(Way.Receive, 374, "gift", Texts.TransferData_8, Texts.TransferData_9);
    }

    void AddWay(Way way, float top, string icon, string title, string line)
    {
        // A new player has no company that could be linked or sent.
        var button = Card.Add(new MoveButton(32, top, icon, title, line, hasMarks: way == Way.Link)
        {
            IsEnable = way == Way.Receive || Director.I.Common.UserId != "",
        });
        button.SetClick(() =>
        {
            Choice = way;
            CloseDialog();
        });
    }
}

/// <summary>Says what a code does before it is made.</summary>
sealed class TransferConfirmDialog : DialogBase
{
    public bool IsOk { get; private set; }

    public TransferConfirmDialog() : base(new HostCard(new(40, 350, 600, 850), Texts.TransferData_3, Host.Post,
        Settings.Current.IsAlone ? ScreenWord.Title.DeliversHereOnly : Texts.ModelChange_3))
    {
        Card.Write(Settings.Current.IsAlone ? ScreenWord.Title.CodeLeadsNowhere : Texts.TransferData_14, new SKRect(32, 56, 528, 354),
            Lettering.Body with { Size = 27, Align = Align.Centre, LineHeight = 1.5f });
        var transferSettingButton = Card.Add(
            new StampButton(Texts.TransferData_15)
            {
                Name = "GetCode", IsEnable = Director.I.Common.UserId != "", Bounds = new(110, 376, 450, 470),
            });
        transferSettingButton.SetClick(() =>
        {
            IsOk = true;
            CloseDialog();
        });
    }
}

/// <summary>Shows what has to be entered on the other device, for as long as the move takes. Only calling it off closes it.</summary>
sealed class TransferWaitingDialog : DialogBase
{
    TaskCompletionSource _cancel = new();

    public TransferWaitingDialog(string userId, string transferId)
        : base(new HostCard(new(40, 330, 600, 910), Texts.TransferData_16, Host.Rookie,
            Settings.Current.IsAlone ? ScreenWord.Title.NobodyAtTheAddress : Texts.ModelChange_4, close: false))
    {
        if (Settings.Current.IsAlone)
            Card.Write(ScreenWord.Title.CodeStaysHere, new SKRect(32, 54, 528, 112),
                Lettering.Body with { Size = 21, Align = Align.Centre, Colour = Palette.Red });
        else
            Card.Write(Texts.TransferData_17, new SKRect(32, 56, 528, 104), Lettering.Body with { Align = Align.Centre });
        AddLabel(118, Texts.TransferData_12, string.Format(Texts.TransferData_10, Define.GetFormattedId(userId)));
        AddLabel(262, Texts.TransferData_13, string.Format(Texts.TransferData_11, transferId));
        Card.Write(Texts.ModelChange_13, new SKRect(32, 398, 528, 440),
            Lettering.Body with { Size = 21, Align = Align.Centre, Colour = Palette.Stone });
        var cancelButton = Card.Add(new LabelButton(Texts.TransferData_18) { Name = "CallOff", Bounds = new(150, 456, 410, 546) });
        cancelButton.SetSE(SeDefine.ButtonCancel);
        cancelButton.SetClick(OnBackKey);
    }

    /// <summary>Ends when the player next wants to call the move off, by the button or the back key.</summary>
    public Task Cancelled()
    {
        _cancel = new();
        return _cancel.Task.WaitAsync(Gone);
    }

    protected override void OnBackKey() => _cancel.TrySetResult();

    /// <summary>An address label, to be copied by hand.</summary>
    void AddLabel(float top, string name, string value)
    {
        var label = Card.Add(new Drawn(SKRect.Create(44, top, 472, 130), static (sketch, box) =>
        {
            sketch.Piece(box, 10, 2, Palette.Paper, shade: 4, drop: 3);
            sketch.Box(new(4, 4, box.Right - 4, 42), 6, Palette.Tint(Palette.Blue, .65f));
        }));
        label.Write(name, new SKRect(20, 2, 452, 42), Lettering.Body with { Size = 22, Weight = FontWeight.Black });
        label.Write(value, new SKRect(12, 44, 460, 126), Lettering.Number with { Size = 50, Align = Align.Centre });
    }
}
