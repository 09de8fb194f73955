/*
 * Builds the options menu as a list of rows and owns the dialogs that the rows open. The
 * constructor adds everything once. A click then loads the stored values into a dialog where it
 * needs them, and opens it. While one of these dialogs or another dialog is open, the check in
 * each update sets the menu aside. Confirming another language leads back to the title, as does
 * the exit row.
 */
using Q8206.Cooperation;
using Q8206.Network;

namespace Q8206.Util;

/// <summary>The options menu: settings, account, help. The dialogs that it opens take its place until they close.</summary>
public sealed class MenuDialog : ListDialog
{
    readonly TransferDataManager _transferManager;
    readonly DeleteDataManager _deleteDataManager;
    readonly ChangeNameDialog _changeNameDialog;
    readonly ChangeVolumeDialog _changeVolumeDialog;
    readonly ChangeLanguageDialog _changeLanguageDialog;
    readonly NotificationDialog _notificationDialog;
    readonly MenuItem _privacyMenu;
    readonly DialogBase[] _dialogs;
    readonly Aside _aside;
    /// <summary>
    /// The language in use when the language dialog was last opened, kept to find out after
    /// confirming whether it has really changed.
    /// </summary>
    LocalizeType _currentLocalize;

    /// <summary>Leads to the linked games. It has a badge until the player has been there.</summary>
    public MenuItem CooperationMenu { get; }

    /// <summary>
    /// The two data managers come before the rows, because their methods are bound to click
    /// handlers right there. The other dialogs can follow later, because their handlers read the
    /// fields only when a row is clicked.
    /// </summary>
    public MenuDialog() : base(ScriptLocalization.Common.Menu_Setting)
    {
        List.Spacing = new(0, 10);
        _aside = new(Card);
        _transferManager = Add(new TransferDataManager());
        _deleteDataManager = Add(new DeleteDataManager());
        // Appends a row and returns it, so that the caller can attach a click or keep it. The
        // icon's key also serves as the name of the row.
        MenuItem Item(string icon, SKColor spine, string text) => List.Add(new MenuItem(icon, text, spine) { Name = icon });
        Item("account", Palette.Green, ScriptLocalization.Common.Menu_NameChange).SetClick(OpenChangeNameDialog);
        Item("sound", Palette.Green, ScriptLocalization.Common.Menu_SoundSetting).SetClick(OpenChangeVolumeDialog);
        Item("bell", Palette.Green, ScriptLocalization.Common.Menu_Push).SetClick(OpenNotificationDialog);
        Item("language", Palette.Green, ScriptLocalization.Common.Menu_LanguageSetting).SetClick(OpenChangeLanguageDialog);
        Item("device", Palette.Blue, ScriptLocalization.Common.Menu_SmartPhoneChange).SetClick(_transferManager.OpenTransferConfirmDialog);
        Item("link", Palette.Blue, ScriptLocalization.Common.Menu_AccountLink).SetClick(_transferManager.OpenAccountLinkDialog);
        CooperationMenu = Item("apps", Palette.Blue, ScriptLocalization.Common.Menu_Cooperation);
        CooperationMenu.SetClick(OpenLinks);
        Item("help", Palette.Yellow, ScriptLocalization.Common.Menu_Help).SetClick(static () => SFSafariView.OpenURL(UrlDefine.HelpPage));
        Item("contact", Palette.Yellow, ScriptLocalization.Common.Menu_ContactUs).SetClick(static () => CustomOpenURL.OpenURL(UrlDefine.Support));
        Item("document", Palette.Yellow, ScriptLocalization.Common.Menu_Terms).SetClick(static () => CustomOpenURL.OpenURL(UrlDefine.TermsOfService));
        _privacyMenu = Item("privacy", Palette.Yellow, ScriptLocalization.Common.Menu_Privacy);
        _privacyMenu.SetClick(GdprUtility.ShowPrivacyOptionsForm);
        // The row stays hidden until the status has been fetched, and for good if that gives
        // anything but Required.
        _privacyMenu.IsActive = false;
        Item("trash", Palette.Char, ScriptLocalization.Common.Menu_UserDataDelete).SetClick(_deleteDataManager.StartDeleteData);
        Item("exit", Palette.Char, ScriptLocalization.Common.Menu_ReturnTitleButton).SetClick(ReturnTitle);

        // The update to the server is started and not awaited, so the name dialog does not wait
        // for its result.
        _changeNameDialog = Add(new ChangeNameDialog(isTitleScene: false, veil: 0)
        {
            UpdateServerData = static () => UserRestClient.UpdateData(isUpdateName: true, Failure.Leaves, isBackGround: true).Forget(),
        });
        _changeVolumeDialog = Add(new ChangeVolumeDialog(veil: 0));
        _notificationDialog = Add(new NotificationDialog(veil: 0));
        // The notification dialog does not save by itself. Without this close action the switches
        // would change nothing that is stored.
        _notificationDialog.SetCloseAction(_notificationDialog.SaveData);
        _changeLanguageDialog = Add(new ChangeLanguageDialog(veil: 0));
        // Runs after the dialog has stored the language and closed, so GetLocalize gives the new
        // one here. Confirming the language that was already in use leaves the player in the menu.
        _changeLanguageDialog.SetChangeButtonCallback(() =>
        {
            // All texts on the screens have to be written anew in the other language.
            if (DataStore.User.GetLocalize() != _currentLocalize)
                ReturnTitle();
        });
        // The dialogs that OnUpdate watches. One that is missing here hides the menu only if
        // Director.I.Dialog counts it.
        _dialogs = [_changeNameDialog, _changeVolumeDialog, _notificationDialog, _changeLanguageDialog];
    }

    /// <summary>
    /// The request runs on its own, so the menu can be used before the answer arrives. Waiting with
    /// Gone ends the wait when the menu goes away, and the row is then left alone.
    /// </summary>
    protected override void OnStart() => OfferPrivacy().Forget();

    /// <summary>Shows the entry for the privacy options of advertisements only where the law requires them.</summary>
    async Task OfferPrivacy() =>
        _privacyMenu.IsActive = await GdprUtility.GetStatusAsync().WaitAsync(Gone) == PrivacyOptionsRequirement.Required;

    public override void OpenDialog()
    {
        // Read again at each opening, because the links may have been visited since the menu was
        // built.
        CooperationMenu.SetBadge(LinkageEntrance.IsNew);
        base.OpenDialog();
    }

    async Task OpenLinks()
    {
        // The visit can outlast the menu, hence the check of IsGone before the badge is touched.
        await LinkageEntrance.Open();
        if (!IsGone)
            CooperationMenu.SetBadge(LinkageEntrance.IsNew);
    }

    /// <summary>The callback runs when the company's name has been changed.</summary>
    public void SetChangeNameCallback(Action? callback) => _changeNameDialog.ChangeCallback = callback;

    public async Task OpenChangeNameDialog()
    {
        // The task ends only after the dialog has closed and TellStored has finished, so a caller
        // can await the whole change of name.
        _changeNameDialog.OpenDialog();
        await _changeNameDialog.Closed;
        await _changeNameDialog.TellStored();
    }

    public void OpenChangeVolumeDialog()
    {
        // Loading first puts the stored volumes on the sliders, whatever was left there by an
        // earlier visit that ended without saving.
        _changeVolumeDialog.LoadVolume();
        _changeVolumeDialog.OpenDialog();
    }

    public void OpenNotificationDialog()
    {
        _notificationDialog.LoadData();
        _notificationDialog.OpenDialog();
    }

    public void OpenChangeLanguageDialog()
    {
        // The language in use has to be noted before the dialog can store another one, otherwise
        // the comparison in the callback would find no difference.
        _changeLanguageDialog.LoadLanguage();
        _currentLocalize = DataStore.User.GetLocalize();
        _changeLanguageDialog.OpenDialog();
    }

    /// <summary>The menu is hidden while any other dialog is open. It does not come back between two dialogs that follow each other.</summary>
    protected override void OnUpdate()
    {
        // Checked in each update instead of on opening and closing, so the menu needs no message
        // from the dialogs.
        _aside.Set(Director.I.Dialog.HasDialogs || Array.Exists(_dialogs, static dialog => dialog.IsActive));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _aside.Forget();
    }

    public static void ReturnTitle() => Director.I.Scene.FadeTo(SceneName.Title);
}
