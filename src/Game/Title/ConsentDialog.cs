/*
 * Builds a card with two link buttons and an agree button, and leaves the player's answer in IsOk.
 * Opening the dialog clears that flag and only the agree button sets it, so it is meaningful once
 * the dialog has closed. Confirm goes through the agree button as well, so both ways share one
 * handler.
 */
namespace Q8206.Title;

/// <summary>Asks a new player to agree to the terms of service and the privacy policy, and shows both.</summary>
public sealed class ConsentDialog : DialogBase
{
    readonly StampButton _agreeButton;

    /// <summary>The player has agreed since it was opened last.</summary>
    public bool IsOk { get; private set; }

    public ConsentDialog()
        : base(new HostCard(new(40, 380, 600, 890), ScriptLocalization.Office.Title_TermsOfServiceTitle, Host.Law,
            ScreenWord.Title.ConsentHost, close: false))
    {
        Card.Write(ScreenWord.Title.ConsentBody, new SKRect(28, 56, 532, 140),
                Lettering.Body with { Size = 27, Align = Align.Centre, LineHeight = 1.4f });
        // Rows are 80 high, so tops of 160 and 252 leave a gap of 12, and the second row ends at
        // 332, 50 above the agree button.
        AddPage(160, "info", ScriptLocalization.Office.Title_TermsOfServiceButton, () => UrlDefine.TermsOfService);
        AddPage(252, "lock", ScriptLocalization.Office.Title_PrivacyPolicyButton, () => UrlDefine.PrivacyPolicy);
        _agreeButton = Card.Add(new StampButton(ScriptLocalization.Common.Button_Agree) { Name = "AgreeButton", Bounds = new(44, 382, 516, 478) });
        _agreeButton.SetClick(() =>
        {
            IsOk = true;
            CloseDialog();
        });
    }

    public override void Confirm() => _agreeButton.Confirm();

    void AddPage(float top, string icon, string text, Func<string> address)
    {
        var button = Card.Add(new LabelButton(text) { Bounds = new(44, top, 516, top + 80) });
        button.BackImage.Icon = icon;
        // The address is evaluated at each click, not when the dialog is built.
        button.SetClick(() => CustomOpenURL.OpenURL(address()));
    }

    public override void OpenDialog()
    {
        base.OpenDialog();
        IsOk = false;
    }
}
