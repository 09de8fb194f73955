using Stage.Saves;

namespace Q8206.Title;

/// <summary>
/// The title. The first tap ends the logo's rise. The next one starts the game: a new player chooses language and name first, then
/// the server is asked, and what the save tells decides where play goes on.
/// </summary>
public sealed class TitleManager : Node, IConfirmed
{
    readonly TitleAnimationManager _animationManager;
    readonly TitleDisplay _titleDisplayRoot;
    readonly TransferDataManager _transferManager;
    readonly DeleteDataManager _deleteDataManager;

    /// <summary>Why the save cannot be opened, if so. The player then first has to decide what to do with it.</summary>
    readonly SaveGap _gap = DataStore.Gap;

    /// <summary>The company is being moved to another device or deleted. Until that is done nothing can be played.</summary>
    readonly bool _isAccountLock = DataStore.User.GetAccountLock() || DataStore.User.GetDeleteData();

    bool _isTitleAnimation = true, _isStarting;
    float _shown = 1;

    public TitleManager()
    {
        Fill();
        // The computer's language counts only at the first launch. Later the game keeps its own.
        if (!DataStore.User.ExistsKey(UserDataKind.Localize))
            DataStore.User.SetLocalize(DataStore.User.GetChosenLocalize());
        _animationManager = Add(new TitleAnimationManager());
        var touchButton = Add(new TouchArea { Name = "TouchButton" });
        touchButton.Fill();
        touchButton.Tapped += ClickStartButton;
        _titleDisplayRoot = Add(new TitleDisplay(isEnable: !_isAccountLock && _gap is SaveGap.None) { IsActive = false });
        _transferManager = Add(new TransferDataManager());
        _deleteDataManager = Add(new DeleteDataManager());
        _titleDisplayRoot.ChangeModelButton.SetClick(() => Begin(_transferManager.OpenTransferSelectDialog));
        _titleDisplayRoot.DeleteButton.SetClick(() => Begin(_deleteDataManager.StartDeleteData));
        _titleDisplayRoot.InquiryButton.SetClick(static () => CustomOpenURL.OpenURL(UrlDefine.Support));
    }

    /// <summary>Logo and buttons fade out behind dialogs, and stay hidden while the game starts.</summary>
    protected override void OnUpdate()
    {
        bool isCovered = Director.I.Dialog.HasDialogs || _isStarting && _shown < 1;
        _shown = Math.Clamp(_shown + (isCovered ? -Time.Unscaled : Time.Unscaled) / FadeManager.FadeTime, 0, 1);
        _titleDisplayRoot.Opacity = _animationManager.LogoOpacity = _shown;
    }

    protected override void OnEnable() => Director.I.BackKey.HoldWhileShown(this, OnBackKey);

    void OnBackKey()
    {
        if (_isTitleAnimation)
            _animationManager.FinishTitleLogo();
        else
            Director.I.Common.EndApplication();
    }

    protected override void OnStart() => Begin(Load);

    /// <summary>
    /// Runs whatever the player starts here, or has to wait for. If it breaks, he begins anew at another title, which also takes up again a move or
    /// a deletion that is under way. This one would go on ignoring his touches.
    /// </summary>
    void Begin(Func<Task> part) => this.Begin(part, error =>
    {
        this.ShowPaper();
        Director.I.Scene.ReturnToTitle(DiskNotice.Tell(error)).Forget();
    });

    async Task Load()
    {
        await LoadSoundData();
        await _animationManager.Init();
        var logo = _animationManager.StartTitleLogo();
        Director.I.Sound.PlayMainBgm(BgmDefine.TitleRaw);
        Director.I.Fade.FadeIn(FadeManager.FadeTime).Forget();
        await logo;
        Open();
    }

    Task LoadSoundData()
    {
        var sound = Director.I.Sound;
        SoundManager.AddCommonSe(SeDefine.ButtonOKBig);
        sound.RegisterBgm(BgmDefine.TitleRaw);
        return sound.LoadCommonSound();
    }

    /// <summary>The logo has come to rest: the player can begin.</summary>
    void Open()
    {
        _titleDisplayRoot.IsActive = true;
        _isTitleAnimation = false;
        Director.I.Notice.TellMissed(this);
        if (_isAccountLock)
            Begin(DataStore.User.GetDeleteData() ? _deleteDataManager.StartCheckStatus : _transferManager.Resume);
        if (_gap is not SaveGap.None)
            Begin(AskAboutGap);
    }

    async Task AskAboutGap()
    {
        string why = _gap is SaveGap.NoKey ? string.Format(ScreenWord.Start.KeyMissing, SaveStore.KeyName) : ScreenWord.Start.NothingOpens;
        if (await Director.I.Dialog.OpenDialog(ScreenWord.Start.CompanyData, $"{why}\n\n{ScreenWord.Start.StillComing}",
            ScreenWord.Start.StartAnew, ScreenWord.Start.TryAgain).Answer is not { } triesAgain)
            return;
        if (triesAgain)
            SaveChange.OpenAgain();
        else
            SaveChange.StartAnew(keepsOld: true);
        Leaving.FadeTo(SceneName.Title);
    }

    public void Confirm() => ClickStartButton();

    void ClickStartButton()
    {
        if (_isTitleAnimation)
        {
            _animationManager.FinishTitleLogo();
            return;
        }
        if (_gap is not SaveGap.None)
            Begin(AskAboutGap);
        else if (!_isAccountLock && !_isStarting)
            Begin(Start);
    }

    async Task Start()
    {
        _isStarting = true;
        try
        {
            await StartGame();
        }
        finally
        {
            _isStarting = false;
        }
    }

    async Task StartGame()
    {
        if (Director.I.Common.UserId == ""
            && !(await MayReplaceSave() && await UpdateLanguage() && await UpdateTermsOfService() && await UpdateName()))
            return;
        var director = Director.I;
        director.Sound.PlaySe(SeDefine.ButtonOK);
        await director.Fade.FadeOut(FadeManager.FadeTime, keepsPicture: true).WaitAsync(Gone);

        bool isConnected = false;
        try
        {
            using (new LoadingHold())
                isConnected = await TitleConnection.ConnectServer();
        }
        finally
        {
            if (!isConnected && !IsGone)
                director.Fade.FadeIn(FadeManager.FadeTime).Forget();
        }
        _titleDisplayRoot.Write(); // there may be an account now
        if (!isConnected || IsGone)
            return;
        director.Tracking.TrackEventAttribution(AttributionDefine.Login);
        Leaving.ChangeScene(NextScene.Enter());
    }

    /// <summary>If only the file with the account is lost, asks before a new company takes the place of the other files.</summary>
    static Task<bool> MayReplaceSave()
    {
        if (!SaveChange.HasCompany)
            return Task.FromResult(true);
        return Director.I.Dialog.OpenDialog(ScriptLocalization.ErrorMessageList.SaveDataBreakErrorList_0, ScreenWord.Title.OwnerMissing,
            ScriptLocalization.Common.Button_Cancel, ScriptLocalization.Common.Button_Ok).Confirmed();
    }

    // The steps of a new player. Each shows one dialog and answers whether it was confirmed; none of them outlives its tap.

    async Task<bool> UpdateLanguage()
    {
        var dialog = new ChangeLanguageDialog(ScriptLocalization.Common.Button_Ok);
        dialog.LoadLanguage();
        await Director.I.Dialog.ShowDialog(dialog, this);
        if (!dialog.IsOk)
            return false;
        _animationManager.ChangeTitleLogo();
        _titleDisplayRoot.Write();
        return true;
    }

    async Task<bool> UpdateTermsOfService()
    {
        var dialog = new ConsentDialog();
        await Director.I.Dialog.ShowDialog(dialog, this);
        return dialog.IsOk;
    }

    async Task<bool> UpdateName()
    {
        var dialog = new ChangeNameDialog(isTitleScene: true);
        await Director.I.Dialog.ShowDialog(dialog, this);
        await dialog.TellStored();
        return dialog.IsOk;
    }
}
