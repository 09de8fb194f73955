using Q8206.Cooperation;
using Q8206.Network;
using Q8206.World.Data;

namespace Q8206.OfficeTop;

/// <summary>The office above the soup shop, from which all ways lead and to which every trip comes back.</summary>
public sealed class OfficeTopManager : CompanyScene
{
    /// <summary>How long the office takes no touch after a talk: whoever taps quickly through it must not press what lay behind.</summary>
    const float Breath = .4f;

    readonly OfficeDisplay _display;
    readonly HistoryDialog _historyDialog;
    readonly MenuDialog _menuDialog;
    readonly DevilDialog _devilDialog;
    StatusDialog _statusDialog = null!;

    public OfficeTopManager()
    {
        _display = Add(new OfficeDisplay());
        Add(HeaderManager);
        _historyDialog = Add(new HistoryDialog());
        _menuDialog = Add(new MenuDialog());
        _menuDialog.SetChangeNameCallback(() => HeaderManager.SetName(DataStore.User.GetUserName()));
        _devilDialog = Add(new DevilDialog());
        _display.DispatchButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.Locker));
        _display.MailButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.MailBox));
        _display.ShopButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.Shop));
        _display.InduceCharacter.SetClick(static () => Director.I.Scene.FadeTo(SceneName.Shop));
        _display.HistoryButton.SetClick(_historyDialog.OpenDialog);
        _display.MenuButton.SetClick(_menuDialog.OpenDialog);
        _menuDialog.SetCloseAction(() => _display.ShowMenuBadge(LinkageEntrance.IsNew));
    }

    /// <summary>All ways lead here; from here, only out.</summary>
    protected override void Return() => Director.I.Common.EndApplication();

    protected override void OnStart()
    {
        // The first trip comes before the office.
        if (DataStore.Scenario.GetTutorial() < TutorialState.Phase6)
            Director.I.Scene.ChangeScene(SceneName.Sugoroku, saveFlag: false);
        else
            base.OnStart();
    }

    protected override SeDefine[] CommonSounds =>
    [
        SeDefine.OpenOffice, SeDefine.LevelUpOffice, SeDefine.OpenLocker, SeDefine.CareerUp, SeDefine.IndicateGachaRareIcon, SeDefine.ChangePage,
        SeDefine.SelectIcon, SeDefine.RemoveIcon, SeDefine.IndicateGachaNormalIcon, SeDefine.CombineEquipment, SeDefine.TextAnimation,
    ];

    protected override SeDefine[] Sounds => [SeDefine.GetGold];

    protected override async Task Load()
    {
        var director = Director.I;
        var tutorial = DataStore.Scenario.GetTutorial();
        _display.Calendar.SetYears(DataStore.User.GetYear(), DataStore.User.GetMonth());
        _historyDialog.Init();
        director.Time.UpdateServerTime(null, isBackGround: true);
        var tables = await HomeTables.Load(this);
        var homecoming = new Homecoming(_display.Calendar, HeaderManager);
        var returned = ReturnedDispatch.Close();
        if (returned is not DispatchProgress.None)
            BackUp().Forget();
        var story = returned is DispatchProgress.Clear && tutorial is TutorialState.End
            ? OfficeStory.Choose(tables, new GlobalRandom()) : null;
        var films = Today.Begin();
        var office = new OfficeView(tables, await OfficeMap.Load(this), HeaderManager);
        Insert(office, 0);
        _statusDialog = Add(new StatusDialog(tables)
        {
            CloseStartCallback = () =>
            {
                HeaderManager.LoadData();
                office.UpdateFloorButtons();
            },
        });
        _display.EmployeeButton.SetClick(_statusDialog.OpenDialog);
        office.Changed = () => ShowWhatWaits(tables);
        ShowWhatWaits(tables);
        _display.InduceCharacter.InitInduceCharacter(tables);
        _display.ShowMenuBadge(LinkageEntrance.IsNew);
        await office.LoadStaff();
        var lessons = tutorial is TutorialState.End
            ? null : new OfficeLessons(new(this, tables.TutorialScenarioMaster), Scouting.FirstColleague(tables).Id, _display, _statusDialog);
        var news = Unlocks.Untold(tables);
        if (returned is not DispatchProgress.None)
            Add(homecoming);
        await Open();
        if (returned is not DispatchProgress.None)
            await homecoming.Play(isMore: lessons is not null || story is not null || news.Count + films.Count > 0);
        if (lessons is not null)
        {
            await lessons.Teach();
            return;
        }
        await OpenContents(news);
        if (story is not null)
            await Tell(story, tables);
        await StayOpen(films);
    }

    /// <summary>Marks the ways to whatever can be had at once.</summary>
    void ShowWhatWaits(HomeTables tables) => _display.ShowBadges(
        mail: Director.I.TempData.Get(TempKey.MessageCount, 0) + DataStore.User.GetLocalMessageCount(),
        staff: DataStore.Character.GetCharacterList().Exists(Personnel.LacksWorker), shop: Scouting.Affordable(tables).Any());

    /// <summary>Days go by, also while nobody leaves the office.</summary>
    /// <param name="films">What the new day has paid for yesterday's films.</param>
    async Task StayOpen(IReadOnlyList<Reward> films)
    {
        for (; ; films = Today.Begin())
        {
            if (films.Count > 0)
            {
                HeaderManager.CountMoney();
                await ItemGetDialog.Open(films, this);
            }
            await Task.Delay(TimeSpan.FromMinutes(1), GameClock.Unscaled).WaitAsync(Gone);
            await Today.LogIn().WaitAsync(Gone);
        }
    }

    /// <summary>Everybody gathers, and the story is told to its end.</summary>
    async Task Tell(OfficeStory story, HomeTables tables)
    {
        var talk = Add(new ScenarioDialog());
        foreach (var lines in story.Conversations(tables))
            await talk.Talk(lines).WaitAsync(Gone);
        await talk.Close().WaitAsync(Gone);
        talk.Destroy();
        await Director.I.Overlay.CoverFor(Breath, this);
        if (story.Remember() is not { Count: > 0 } paid)
            return;
        HeaderManager.CountMoney();
        await ItemGetDialog.Open(paid, this);
    }

    /// <summary>The server keeps a copy of the company after every trip. The player does not wait for it.</summary>
    internal static async Task BackUp()
    {
        var copy = await UserRestClient.UploadSaveData(isBackGround: true);
        if (copy.IsSuccess)
            await UserRestClient.UpdateData(isBackGround: true);
    }

    /// <summary>Norma tells what has become available, one thing after the other and each only once.</summary>
    async Task OpenContents(List<(OpenContent Content, string Text)> news)
    {
        foreach (var (content, text) in news)
        {
            DataStore.User.SetOpenContent(content);
            _devilDialog.SetText(text);
            _devilDialog.OpenDialog();
            await _devilDialog.Closed(this);
        }
    }
}
