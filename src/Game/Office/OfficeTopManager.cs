using Q8206.Cooperation;
using Q8206.Network;
using Q8206.World.Data;

namespace Q8206.OfficeTop;

/// <summary>The office. All other screens are reached from here, and every trip ends here.</summary>
public sealed class OfficeTopManager : CompanyScene
{
    readonly OfficeDisplay _display;
    readonly HistoryDialog _historyDialog;
    readonly MenuDialog _menuDialog;
    OfficeView _office = null!;

    public OfficeTopManager()
    {
        _display = Add(new OfficeDisplay());
        Add(HeaderManager);
        _historyDialog = Add(new HistoryDialog());
        _menuDialog = Add(new MenuDialog());
        _menuDialog.SetChangeNameCallback(() => HeaderManager.SetName(DataStore.User.GetUserName()));
        _display.DispatchButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.Locker));
        _display.MailButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.MailBox));
        _display.ShopButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.Shop));
        _display.InduceCharacter.SetClick(static () => Director.I.Scene.FadeTo(SceneName.Shop));
        _display.HistoryButton.SetClick(_historyDialog.OpenDialog);
        _display.MenuButton.SetClick(OpenMenu);
    }

    async Task OpenMenu()
    {
        _menuDialog.OpenDialog();
        await _menuDialog.Closed;
        _display.ShowMenuBadge(LinkageEntrance.IsNew);
    }

    /// <summary>There is no screen before this one, so going back means to end the game.</summary>
    protected override void Return() => Director.I.Common.EndApplication();

    protected override Task Enter()
    {
        if (DataStore.Scenario.GetTutorial() >= TutorialState.Phase6)
            return base.Enter();
        Director.I.Scene.ChangeScene(SceneName.Sugoroku, saveFlag: false); // the first trip comes before the office
        return Task.CompletedTask;
    }

    protected override SeDefine[] CommonSounds =>
    [
        SeDefine.OpenOffice, SeDefine.LevelUpOffice, SeDefine.OpenLocker, SeDefine.CareerUp, SeDefine.IndicateGachaRareIcon, SeDefine.ChangePage,
        SeDefine.SelectIcon, SeDefine.RemoveIcon, SeDefine.IndicateGachaNormalIcon, SeDefine.CombineEquipment, SeDefine.TextAnimation,
    ];

    protected override SeDefine[] Sounds => [SeDefine.GetGold];

    protected override async Task Load()
    {
        _display.Calendar.SetYears(DataStore.User.GetYear(), DataStore.User.GetMonth());
        _historyDialog.Init().Forget();
        Director.I.Time.UpdateServerTime(isBackGround: true).Forget();
        var tables = await HomeTables.Load(this);
        bool isLearning = DataStore.Scenario.IsTutorial;
        var before = Director.I.TempData.Take(TempKey.CompanyBefore, CompanyValues.Current);
        var returned = ReturnedDispatch.Close();
        var homecoming = returned is DispatchProgress.None ? null : new Homecoming(_display.Calendar, HeaderManager, before);
        if (homecoming is not null)
            Report(tables).Forget();
        var story = returned is DispatchProgress.Clear && !isLearning ? OfficeStory.Choose(tables, new GlobalRandom()) : null;
        var news = new OfficeNews(this, () => _office.CountMoney(), () => CountLetters(tables).Forget(), tables, story, films: Today.Begin());
        if (isLearning)
            Director.I.Resource.RegisterListTalkers(tables.TutorialScenarioMaster.Where(static line => line.Scene is ScenarioScene.Office));
        else
            news.RegisterTalkers();
        var folder = await Furnish(tables);
        var lessons = isLearning
            ? new OfficeLessons(new(this, tables.TutorialScenarioMaster), Scouting.FirstColleague(tables).Id, _display, folder) : null;
        if (homecoming is not null)
            Add(homecoming);
        await Open();
        if (homecoming is not null)
            await homecoming.Play(isMore: isLearning || news.IsAny);
        await (lessons?.Teach() ?? news.Tell());
    }

    /// <summary>
    /// Adds the view of the office behind the buttons, and loads the staff. Answers with the folder in which employees and teams are improved.
    /// </summary>
    async Task<StatusDialog> Furnish(HomeTables tables)
    {
        _office = new(tables, await OfficeMap.Load(this), HeaderManager);
        Insert(_office, 0);
        var folder = Add(new StatusDialog(tables)
        {
            CloseStartCallback = () =>
            {
                HeaderManager.LoadData();
                _office.UpdateFloorButtons();
            },
        });
        _display.EmployeeButton.SetClick(folder.OpenDialog);
        _office.Changed = () => ShowWhatWaits(tables);
        ShowWhatWaits(tables);
        _display.InduceCharacter.InitInduceCharacter(tables);
        _display.ShowMenuBadge(LinkageEntrance.IsNew);
        await _office.LoadStaff();
        return folder;
    }

    /// <summary>Puts badges on the buttons behind which the player can do something now.</summary>
    void ShowWhatWaits(HomeTables tables) => _display.ShowBadges(
        mail: Director.I.TempData.Get(TempKey.MessageCount, 0) + DataStore.User.GetLocalMessageCount(),
        staff: DataStore.Character.GetCharacterList().Exists(Personnel.LacksWorker), shop: Scouting.Affordable(tables).Any());

    /// <summary>Sends word of the trip, to which the server may answer with a letter.</summary>
    async Task Report(HomeTables tables)
    {
        if (await BackUp().WaitAsync(Gone))
            await CountLetters(tables);
    }

    /// <summary>The title has counted the letters that were there then, and the game may have been open for weeks since.</summary>
    async Task CountLetters(HomeTables tables)
    {
        var unread = await UserRestClient.GetMessageCount(Failure.Noted, isQuiet: true).WaitAsync(Gone);
        if (unread.ResultData is not { Count: var count })
            return;
        Director.I.TempData.Add(TempKey.MessageCount, count);
        ShowWhatWaits(tables);
    }

    /// <summary>The server keeps a copy of the company after every trip. The player does not wait for it. Answers whether it has arrived.</summary>
    internal static async Task<bool> BackUp() => (await UserRestClient.SendCopy(Failure.Leaves)).IsSuccess
        && (await UserRestClient.UpdateData(isUpdateName: false, Failure.Leaves, isBackGround: true)).IsSuccess;
}
