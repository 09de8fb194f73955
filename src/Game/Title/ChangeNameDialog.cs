namespace Q8206.Util;

/// <summary>
/// Asks for the company's name: the first one at the title, or another one in the running game, where the user id can be copied, too.
/// </summary>
public sealed class ChangeNameDialog : DialogBase
{
    /// <summary>The length that fits the header: eight wide letters or sixteen narrow ones.</summary>
    public const int MaxNameByte = 16;

    readonly bool _isTitleScene;
    readonly HostCard _card;
    readonly InputField _nameInputField;
    readonly Label _companyStatusText;

    /// <summary>Sends a changed name to the server. A new company's name is sent when its account is made.</summary>
    public Action? UpdateServerData { get; set; }

    /// <summary>Runs when a name has been stored.</summary>
    public Action? ChangeCallback { get; set; }

    /// <summary>Whether a name has been stored since it was opened.</summary>
    public bool IsOk { get; private set; }

    public ChangeNameDialog(bool isTitleScene, float veil = .6f)
        : base(new HostCard(isTitleScene ? new(40, 380, 600, 800) : new(40, 330, 600, 830), TitleOf(isTitleScene), Host.Chief, "",
            close: !isTitleScene, feet: 92), veil)
    {
        _isTitleScene = isTitleScene;
        _card = (HostCard)Card;
        var form = Card.Add(new FormField(ScriptLocalization.Common.Menu_NameChange_2) { Bounds = new(44, 76, 516, 152) });
        _nameInputField = form.Input;
        _nameInputField.Name = "NameInput";
        _nameInputField.Hold(MaxNameByte, OnNameValueChanged);
        float below = 160;
        if (isTitleScene)
        {
            Card.Write(ScreenWord.Title.NameLimit,
                new SKRect(48, below, 512, below + 32), Lettering.Body with { Size = 21, Colour = Palette.Stone });
            below += 52;
        }
        _companyStatusText = Card.Write("", new SKRect(32, below, 528, below + 48), Lettering.Body with { Size = 25, Align = Align.Centre });
        if (!isTitleScene)
            AddIdButton();
        var changeButton = Card.Add(new StampButton(isTitleScene ? ScriptLocalization.Common.Button_Ok : ScriptLocalization.Common.Menu_Change)
        {
            Name = "ChangeButton", Bounds = isTitleScene ? new(150, 294, 410, 386) : new(150, 370, 410, 464),
        });
        changeButton.SetClick(SaveInputField);
    }

    static string TitleOf(bool isTitleScene) => isTitleScene
        ? ScriptLocalization.Common.Menu_NameChange_2 : ScriptLocalization.Common.Menu_NameChange;

    void AddIdButton()
    {
        string id = Director.I.Common.UserId;
        string text = string.Format(ScriptLocalization.Common.Display_YourUserId, Define.GetFormattedId(id));
        var button = Card.Add(new LabelButton(text) { Name = "IdButton", Bounds = new(44, 230, 516, 310) });
        button.SetClick(() =>
        {
            Engine.Current.Desktop.Clipboard = id;
            Director.I.Dialog.OpenDialog(ScriptLocalization.Common.Copy_UserId, ScriptLocalization.Common.Copy_UserIdText);
        });
    }

    public override void OpenDialog()
    {
        IsOk = false;
        LoadInputField();
        LoadCompanyStatus();
        base.OpenDialog();
    }

    void LoadInputField()
    {
        _nameInputField.Text = DataStore.User.GetUserName();
        _nameInputField.SelectAll();
        _card.Words = _isTitleScene ? ScriptLocalization.Common.ModelChange_16 : ScriptLocalization.Common.ModelChange_18;
    }

    void LoadCompanyStatus() => _companyStatusText.Text = ScriptLocalization.Define.CompanyStatus_1;

    void OnNameValueChanged(string name)
    {
        if (_isTitleScene)
            _card.Words = !string.IsNullOrWhiteSpace(name) ? ScriptLocalization.Common.ModelChange_17
                : ScreenWord.Title.Nameless;
    }

    async Task SaveInputField()
    {
        string name = _nameInputField.Text;
        if (string.IsNullOrWhiteSpace(name))
        {
            await Director.I.Dialog.OpenDialog(TitleOf(_isTitleScene), ScriptLocalization.Common.Menu_NameChangeWarning).Closed;
            _nameInputField.Focus();
            return;
        }
        DataStore.User.SetUserName(name);
        IsOk = true;
        ChangeCallback?.Invoke();
        UpdateServerData?.Invoke();
        CloseDialog();
    }

    /// <summary>Follows the dialog: if a name has been stored, the player is told, and it ends when he has read that.</summary>
    public Task TellStored() => !IsOk ? Task.CompletedTask : Director.I.Dialog.OpenDialog(TitleOf(_isTitleScene), _isTitleScene
        ? ScriptLocalization.Common.Menu_NameChangeFinish_2 : ScriptLocalization.Common.Menu_NameChangeFinish).Closed;
}
