namespace Q8206.Util;

/// <summary>
/// The five languages, each in its own name, or in English where no font has its letters. The guide greets in the one that is chosen, or says what
/// it needs.
/// </summary>
public sealed class ChangeLanguageDialog : DialogBase
{
    static readonly (string Name, string English, string Welcome)[] Languages =
    [
        ("日本語", "Japanese", "いらっしゃいませ！"), ("English", "English", "Welcome!!"), ("한국어", "Korean", "어서 오세요!"),
        ("繁體中文", "Traditional Chinese", "歡迎光臨！"), ("简体中文", "Simplified Chinese", "欢迎光临！"),
    ];

    sealed class LanguageButton : SheetButton
    {
        readonly Label _text;
        readonly Image _check;

        public LanguageButton(string caption) : base(new(472, 65))
        {
            _text = Sheet.Write(caption, new SKRect(0, 0, 472, 65), Lettering.Word with { Size = 29 });
            _check = Sheet.Icon("check", 20, 7, 50);
        }

        public bool IsChosen
        {
            get;
            set
            {
                field = value;
                _text.Colour = value ? SKColors.Black : SKColors.White;
                _check.IsActive = value;
                Sheet.Redraw();
            }
        }

        protected override void DrawSheet(Sketch sketch, SKRect box) =>
            sketch.Piece(box, 14, 1, IsChosen ? Palette.Tint(Palette.Yellow, .55f) : Palette.Char, shade: 0, drop: 4 * Lift);
    }

    readonly LanguageButton[] _languageButtonArray;
    readonly StampButton _changeButton;
    readonly HostCard _card;
    LocalizeType _currentLocalizeType;
    Action? _changeCallback;

    /// <summary>Whether the player has confirmed a language.</summary>
    public bool IsOk { get; private set; }

    /// <param name="confirm">The text of the button that confirms the choice.</param>
    public ChangeLanguageDialog(string? confirm = null, float veil = .6f)
        : base(new HostCard(new(40, 296, 600, 898), ScriptLocalization.Common.Menu_LanguageSetting, Host.Guide, "", feet: 156, motion: "Cheer_Front",
            size: 32), veil)
    {
        _card = (HostCard)Card;
        _languageButtonArray = new LanguageButton[Languages.Length];
        for (int i = 0; i < Languages.Length; i++)
        {
            var type = (LocalizeType)(i + 1);
            var button = _languageButtonArray[i] = Card.Add(new LanguageButton(HasLettersOf(type) ? Languages[i].Name : Languages[i].English)
            {
                Name = Languages[i].Name, Bounds = SKRect.Create(44, 64 + i * 80, 472, 65),
            });
            button.SetClick(() => SetCurrentLocalizeType(type));
        }
        _changeButton = Card.Add(new StampButton(confirm ?? ScriptLocalization.Common.Menu_Change)
        {
            Name = "ChangeButton", Bounds = new(150, 484, 410, 572),
        });
        _changeButton.SetClick(OnClickChangeButton);
    }

    static bool HasLettersOf(LocalizeType type) => Engine.Current.Text.Fonts.HasLettersOf((Language)type);

    public override void Confirm() => _changeButton.Confirm();

    /// <summary>Marks the language that is stored. Where no font has its letters, the player thus learns why the game speaks another.</summary>
    public void LoadLanguage() => SetCurrentLocalizeType(DataStore.User.GetChosenLocalize());

    public void SetCurrentLocalizeType(LocalizeType type)
    {
        _currentLocalizeType = type;
        UpdateCurrentLanguageBtn();
    }

    void UpdateCurrentLanguageBtn()
    {
        int chosen = (int)_currentLocalizeType - 1;
        foreach (var (i, button) in _languageButtonArray.Index())
            button.IsChosen = i == chosen;
        _changeButton.IsEnable = HasLettersOf(_currentLocalizeType);
        _card.Words = _changeButton.IsEnable ? Languages[chosen].Welcome
            : chosen >= 0 ? ScreenWord.Shell.NeedsFont : ""; // the stored language may be an unknown one
    }

    /// <summary>The callback runs when the player has chosen a language, which is stored and in use by then.</summary>
    public void SetChangeButtonCallback(Action? callback) => _changeCallback = callback;

    public void SaveLanguageSetting() => DataStore.User.SetLocalize(_currentLocalizeType);

    public void OnClickChangeButton()
    {
        SaveLanguageSetting();
        Director.I.Font.SetFont(_currentLocalizeType);
        Director.I.Notice.Translate();
        IsOk = true;
        CloseDialog();
        _changeCallback?.Invoke();
    }
}
