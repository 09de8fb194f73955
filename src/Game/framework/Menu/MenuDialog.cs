/*
 * Shows the options as rows on one card; a row opens a dialog, a web page or the title, or says
 * that its function is still to come. The dialogs are made once in the constructor and added
 * beside the card, not on it, so they stay visible while the card fades. The Open methods lead to
 * GiveWayTo, which opens the dialog, hides the card and brings it back when the dialog is
 * inactive. Volume, notification and language are loaded anew before each opening.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.Network;
using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>The options menu: settings, account, help. The dialogs that it opens take its place until they close.</summary>
public sealed class MenuDialog : DialogBase
{
    /// <summary>
    /// Seconds for the card to fade out, and again to fade in. At 0.03 seconds a frame the opacity
    /// changes by a quarter each time.
    /// </summary>
    const float StepAside = 0.12f;

    readonly ScrollView _content;
    readonly ChangeNameDialog _changeNameDialog;
    readonly ChangeVolumeDialog _changeVolumeDialog;
    readonly ChangeLanguageDialog _changeLanguageDialog;
    readonly NotificationDialog _notificationDialog;
    /// <summary>
    /// The language in use when the language dialog was last opened, kept for the comparison in its
    /// change callback.
    /// </summary>
    LocalizeType _currentLocalize;

    /// <summary>The way to the linked apps, which may carry a badge.</summary>
    public MenuItem CooperationMenu { get; }

    public MenuDialog() : base(new DialogCard(new(40, 130, 600, 1020), ScriptLocalization.Common.Menu_Setting, close: false))
    {
        var list = new Column { Padding = new(22, 8, 0, 8), Spacing = new(0, 10) };
        _content = Card.Add(new ScrollView(list) { Bounds = new(4, 48, 556, 770) });
        Card.Add(new ScrollBar(_content) { Bounds = new(522, 56, 542, 762) });
        Card.Add(new Drawn(static (sketch, box) => sketch.Line(0, 2, box.Right, 2, Palette.PaperShade, 4)) { Bounds = new(8, 770, 552, 774) });
        var close = Card.Add(new LabelButton(ScriptLocalization.Common.Button_Close) { Bounds = new(160, 786, 400, 872) });
        close.SetSE(SeDefine.ButtonCancel);
        // The base class wires only a close button that belongs to the card. This one stands
        // apart, so it needs its own click.
        close.SetClick(() => CloseDialog());

        // Adds a row to the list, so the order of the calls below is the order of the rows. A call
        // without an action gets a notice with the row's own text.
        MenuItem Item(string icon, SKColor spine, string text, Action? action = null)
        {
            var item = list.Add(new MenuItem(icon, text, spine) { Name = icon });
            item.SetMenuCallback(action ?? (() => Coming.Say(text)));
            return item;
        }
        Item("account", Palette.Green, ScriptLocalization.Common.Menu_NameChange, OpenChangeNameDialog);
        Item("sound", Palette.Green, ScriptLocalization.Common.Menu_SoundSetting, OpenChangeVolumeDialog);
        Item("bell", Palette.Green, ScriptLocalization.Common.Menu_Push, OpenNotificationDialog);
        Item("language", Palette.Green, ScriptLocalization.Common.Menu_LanguageSetting, OpenChangeLanguageDialog);
        Item("device", Palette.Blue, ScriptLocalization.Common.Menu_SmartPhoneChange);
        Item("link", Palette.Blue, ScriptLocalization.Common.Menu_AccountLink);
        CooperationMenu = Item("apps", Palette.Blue, ScriptLocalization.Common.Menu_Cooperation);
        Item("help", Palette.Yellow, ScriptLocalization.Common.Menu_Help, OpenHelpPage);
        Item("contact", Palette.Yellow, ScriptLocalization.Common.Menu_ContactUs, () => CustomOpenURL.OpenURL(UrlDefine.Support));
        Item("document", Palette.Yellow, ScriptLocalization.Common.Menu_Terms, () => CustomOpenURL.OpenURL(UrlDefine.TermsOfService));
        Item("trash", Palette.Char, ScriptLocalization.Common.Menu_UserDataDelete);
        Item("exit", Palette.Char, ScriptLocalization.Common.Menu_ReturnTitleButton, ReturnTitle);

        // No veil of its own: only the card fades when a dialog takes over, so the menu's veil
        // still darkens the screen behind it.
        _changeNameDialog = Add(new ChangeNameDialog(isTitleScene: false, veil: 0) { UpdateServerData = static () => UserRestClient.UpdateData(isUpdateName: true, isBackGround: true) });
        _changeVolumeDialog = Add(new ChangeVolumeDialog(veil: 0));
        _notificationDialog = Add(new NotificationDialog(veil: 0));
        // Settings are saved when the dialog closes, not at each change. The dialog holds a single
        // close action, so setting another one, or awaiting Closed, would replace the saving.
        _notificationDialog.SetCloseAction(_notificationDialog.SaveData);
        _changeLanguageDialog = Add(new ChangeLanguageDialog(veil: 0));
        // Choosing the language that was already in use leaves the player in the menu.
        _changeLanguageDialog.SetChangeButtonCallback(() =>
        {
            // Everything that is written on the screens is made anew in the other language.
            if (DataStore.User.GetLocalize() != _currentLocalize) ReturnTitle();
        });
    }

    /// <summary>Runs when the company has another name.</summary>
    public void SetChangeNameCallback(Action? callback) => _changeNameDialog.ChangeCallback = callback;

    public void OpenChangeNameDialog() => GiveWayTo(_changeNameDialog);

    public void OpenChangeVolumeDialog()
    {
        _changeVolumeDialog.LoadVolume();
        GiveWayTo(_changeVolumeDialog);
    }

    public void OpenNotificationDialog()
    {
        _notificationDialog.LoadData();
        GiveWayTo(_notificationDialog);
    }

    public void OpenChangeLanguageDialog()
    {
        _changeLanguageDialog.LoadLanguage();
        // Must be read before the player can choose. Read afterwards, it would equal the new
        // language and the callback would never lead to the title.
        _currentLocalize = DataStore.User.GetLocalize();
        GiveWayTo(_changeLanguageDialog);
    }

    void GiveWayTo(DialogBase dialog)
    {
        // Opening makes the dialog active, and that is the state the routine below watches to know
        // when the card may return.
        dialog.OpenDialog();
        Run(Wait());

        // Within this method the name Wait means this local function, so the type has to be
        // written as Stage.Wait.
        IEnumerator<Wait> Wait()
        {
            for (float part = 1; part > 0; part -= Time.Unscaled / StepAside) { Card.Opacity = part; yield return Stage.Wait.Frame; }
            // The loop ends without drawing its last step, so the end value is set by hand;
            // otherwise a faint card would remain.
            Card.Opacity = 0;
            while (dialog.IsActive) yield return Stage.Wait.Frame;
            // A dialog turns inactive only after its closing animation, so the card does not come
            // back underneath one that is still moving.
            for (float part = 0; part < 1; part += Time.Unscaled / StepAside) { Card.Opacity = part; yield return Stage.Wait.Frame; }
            Card.Opacity = 1;
        }
    }

    public static void OpenHelpPage()
    {
        var dialogs = Director.I.Dialog;
        dialogs.ClearWebViewData();
        dialogs.AddWebViewData(WebViewType.Normal, UrlDefine.HelpPage);
        dialogs.OpenWebViewList();
    }

    public static void ReturnTitle() => Director.I.Scene.FadeTo(SceneName.Title);

    /// <summary>It opens at its top each time.</summary>
    public override void OpenDialog()
    {
        // Done before the base call, so the list is already at its top when the opening animation
        // begins.
        InitScrollPos();
        base.OpenDialog();
    }

    public void InitScrollPos()
    {
        // Stopped first, since a list still gliding from the last flick would move away from the
        // top again.
        _content.StopMovement();
        _content.Scroll = default;
    }
}
