/*
 * Runs the home screen. The constructor builds the display, header and dialogs and wires the
 * buttons; OnStart then hands over to Load, which does the rest in a fixed order. Load leaves at
 * once for the first trip while the tutorial is early; otherwise it loads tables and sounds,
 * closes a returned trip, builds the office behind the widgets and fades in. After that come
 * either the lessons, or the news of what has opened and perhaps a story with its reward.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.Network;
using Q8206.Util;
using Q8206.World.Data;
using Stage;

namespace Q8206.OfficeTop;

/// <summary>The office above the soup shop, from which all ways lead and to which every trip comes back.</summary>
public sealed class OfficeTopManager : Node
{
    static readonly SeDefine[] Sounds =
    [
        SeDefine.SelectIcon, SeDefine.RemoveIcon, SeDefine.ChangePage, SeDefine.OpenOffice, SeDefine.LevelUpOffice, SeDefine.IndicateGachaRareIcon,
    ];

    const float MoneyTime = 1.5f;

    readonly HeaderManager _headerManager;
    readonly OfficeDisplay _display;
    readonly HistoryDialog _historyDialog;
    readonly MenuDialog _menuDialog;
    readonly DevilDialog _devilDialog;

    public OfficeTopManager()
    {
        Fill();
        _display = Add(new OfficeDisplay());
        _headerManager = Add(new HeaderManager());
        _historyDialog = Add(new HistoryDialog());
        _menuDialog = Add(new MenuDialog());
        // The header shows its own copy of the name, so it has to be told after a change.
        _menuDialog.SetChangeNameCallback(() => _headerManager.SetName(DataStore.User.GetUserName()));
        _devilDialog = Add(new DevilDialog());
        _display.DispatchButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.Locker));
        _display.MailButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.MailBox));
        _display.ShopButton.SetClick(static () => Director.I.Scene.FadeTo(SceneName.Shop));
        _display.InduceCharacter.SetInduceButton(static () => Director.I.Scene.FadeTo(SceneName.Shop));
        _display.HistoryButton.SetClick(_historyDialog.OpenDialog);
        _display.MenuButton.SetClick(_menuDialog.OpenDialog);
    }

    protected override void OnEnable() => Director.I.BackKey.AddKeyCallback(this, Director.I.Common.EndApplication);

    protected override void OnDisable()
    {
        // The director may already be gone when this node is disabled, and then there is no
        // callback to take back.
        if (!Director.IsNull)
            Director.I.BackKey.RemoveKeyCallback(this);
    }

    protected override void OnStart() => this.Begin(Load, ScreenWord.Home.SomethingWrong);

    async Task Load()
    {
        var director = Director.I;
        var tutorial = DataStore.Scenario.GetTutorial();
        // Leaves before any table or sound is loaded. Phase6 and later phases short of End go on,
        // and get the lessons below.
        if (tutorial < TutorialState.Phase6)
        {
            // The first trip comes before the office.
            director.Scene.ChangeScene(SceneName.Sugoroku, saveFlag: false);
            return;
        }
        _headerManager.LoadData();
        _headerManager.SetActive(true);
        // The calendar turns its leaf when the player is back the next time.
        _display.SetYears(DataStore.User.GetYear(), DataStore.User.GetMonth());
        _historyDialog.Init();
        director.Time.UpdateServerTime(null, isBackGround: true);
        var tables = await HomeTables.Load(this);
        director.Sound.RegisterBgm(BgmDefine.OfficeHome);
        director.Sound.RegisterSe(Sounds);
        // Loads what was registered just above, so registering comes first. Waiting with Gone ends
        // Load by an exception once this node is gone, and nothing below touches it.
        await TaskExtension.CallbackAwait(director.Sound.LoadSound).WaitAsync(Gone);

        // Asked once and kept, since the answer decides both the backup and the story.
        var returned = ReturnedDispatch.Close();
        if (returned is not DispatchProgress.None)
            BackUp().Forget();
        // Only a cleared trip after the tutorial can bring a story, and even then Choose may give
        // none. It is chosen here but told last.
        var story = returned is DispatchProgress.Clear && tutorial is TutorialState.End
            ? OfficeStory.Choose(tables, new GlobalRandom()) : null;
        Today.Begin();
        // Made here and not in the constructor because it needs the tables. The header reloads as
        // the dialog starts to close.
        var statusDialog = Add(new StatusDialog(tables) { CloseStartCallback = _headerManager.LoadData });
        _display.EmployeeButton.SetClick(statusDialog.OpenDialog);
        // Mail adds both counts, so 3 and 2 show as 5, and a missing first count is 0. The shop's
        // badge needs just one person whom the present money can pay.
        _display.ShowBadges(
            mail: director.TempData.Get(TempKey.MessageCount, 0) + DataStore.User.GetLocalMessageCount(),
            shop: Scouting.Affordable(tables).Any());
        _display.InduceCharacter.InitInduceCharacter();
        var office = new OfficeView(tables, await OfficeMap.Load(this), _headerManager);
        // Put in at 0 to lie behind the display, header and dialogs, which were added long before.
        Insert(office, 0);
        await office.LoadStaff();
        // Null once the tutorial is at End, so lessons and a story never come together.
        var lessons = tutorial is TutorialState.End
            ? null : new OfficeLessons(new(this, tables.TutorialScenarioMaster), Scouting.FirstColleague(tables).Id, _display, statusDialog);
        director.Sound.PlayMainBgm(BgmDefine.OfficeHome);
        // Fades in only when the staff is loaded, and waits for the end so that no dialog opens in
        // the dark.
        await TaskExtension.CallbackAwait(end => director.Fade.FadeIn(end, FadeManager.FadeTime)).WaitAsync(Gone);
        if (lessons is not null)
        {
            // The return after this skips the news of opened content, which is therefore not
            // marked as told.
            await lessons.Teach();
            return;
        }
        await OpenContents(tables);
        if (story is not null)
            await Tell(story);
    }

    /// <summary>Everybody gathers, and the story is told to its end.</summary>
    async Task Tell(OfficeStory story)
    {
        var talk = Add(new ScenarioDialog());
        foreach (var lines in SpokenLine.Conversations(story.Sheet, story.Lines))
            await talk.Talk(lines).WaitAsync(Gone);
        await talk.Close().WaitAsync(Gone);
        talk.Destroy();
        // Read before Remember, which may pay, so that the header can count up from the old sum.
        long before = DataStore.User.GetMoney();
        // Reached only when the talk has closed: leaving midway neither remembers the story nor
        // pays for it. Null or an empty list ends here without a reward dialog.
        if (story.Remember() is not { Count: > 0 } paid)
            return;
        _headerManager.SetMoneyAnimation(before, DataStore.User.GetMoney(), MoneyTime);
        var received = Add(new ItemGetDialog());
        received.Init();
        foreach (var reward in paid)
            received.AddRewardItem(reward.Type, reward.Id, reward.Quantity);
        received.OpenDialog();
        await received.Closed(this);
    }

    /// <summary>The server keeps a copy of the company after every trip. The player does not wait for it.</summary>
    static async Task BackUp()
    {
        // No answer counts as a failure too, and then UpdateData is left out.
        if (await UserRestClient.UploadSaveData(isBackGround: true) is { IsSuccess: true })
            await UserRestClient.UpdateData(isBackGround: true);
    }

    /// <summary>Norma tells what has become available, one thing after the other and each only once.</summary>
    async Task OpenContents(HomeTables tables)
    {
        foreach (var (content, text) in Unlocks.Untold(tables))
        {
            // Marked before the dialog opens, so leaving while it is open does not bring the same
            // news again.
            DataStore.User.SetOpenContent(content);
            _devilDialog.SetText(text);
            _devilDialog.OpenDialog();
            // One dialog serves for all the news, so the next text must wait until this one is
            // closed.
            await _devilDialog.Closed(this);
        }
    }
}
