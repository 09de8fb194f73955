/*
 * Builds a card with a prompt, two buttons that open a legal page each, and a stamp button by
 * which the player agrees. Agreeing sets IsOk before the dialog closes, so whatever follows the
 * closing can read the answer. Each opening clears that answer again, so it holds for one showing
 * only.
 */
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.Title;

/// <summary>Asks a new player to agree to the terms of service and the privacy policy, and shows both.</summary>
public sealed class ConsentDialog : DialogBase
{
    /// <summary>The player has agreed since it was opened last.</summary>
    public bool IsOk { get; private set; }

    public ConsentDialog()
        : base(new HostCard(new(40, 380, 600, 890), ScriptLocalization.Office.Title_TermsOfServiceTitle, Host.Law,
            ScreenWord.Of("全部読みました。\nとてもよく眠れます。", "I have read it all.\nOne sleeps very well.", "전부 읽었습니다.\n잠이 아주 잘 옵니다.", "我全部讀完了。\n非常好睡。",
                "我全部读完了。\n非常好睡。"), close: false))
    {
        Card.Write(ScreenWord.Of("利用規約とプライバシーポリシーを\nご確認ください。", "Please read our terms of service\nand our privacy policy.",
            "이용 약관과 개인정보 처리방침을\n확인해 주십시오.",
            "請確認使用條款\n與隱私權政策。", "请确认使用条款\n和隐私政策。"), new SKRect(28, 56, 532, 140),
                Lettering.Body with { Size = 27, Align = Align.Centre, LineHeight = 1.4f });
        AddPage(160, "info", ScriptLocalization.Office.Title_TermsOfServiceButton, () => UrlDefine.TermsOfService);
        AddPage(252, "lock", ScriptLocalization.Office.Title_PrivacyPolicyButton, () => UrlDefine.PrivacyPolicy);
        var agreeButton = Card.Add(new StampButton(ScriptLocalization.Common.Button_Agree) { Name = "AgreeButton", Bounds = new(44, 382, 516, 478) });
        agreeButton.SetClick(() =>
        {
            IsOk = true;
            CloseDialog();
        });
    }

    /// <summary>
    /// The address comes as a function and is called at the click, so the button uses the value
    /// that UrlDefine has then, not the one from when the dialog was built. A button is 80 high:
    /// tops of 160 and 252 leave 12 between the two.
    /// </summary>
    void AddPage(float top, string icon, string text, Func<string> address)
    {
        var button = Card.Add(new LabelButton(text) { Bounds = new(44, top, 516, top + 80) });
        button.BackImage.Icon = icon;
        button.SetClick(() => CustomOpenURL.OpenURL(address()));
    }

    public override void OpenDialog()
    {
        base.OpenDialog();
        IsOk = false;
    }
}
