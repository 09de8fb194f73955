using Q8206.World.Data;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;
using Stage.Skeletons;

namespace Q8206.World.Sugoroku;

/// <summary>The scene of a trip on the dice board: it loads what the trip needs, shows it and lets it be played.</summary>
public sealed class SugorokuManager : ManagerBase<SugorokuManager>
{
    /// <summary>The gate of checkpoints.</summary>
    const string Gate = "WorldOther008";

    DataManager _data = null!;
    SugorokuMap _map = null!;
    BoardPresenter _presenter = null!;
    OpeningUIManager? _announcement;

    public SugorokuManager() => Fill();

    /// <summary>Effects of the whole trip, beside those that every scene has. A gate opens like a locker.</summary>
    public static SeDefine[] Sounds => [.. Define.SugorokuSeList, .. Define.BattleSeList, SeDefine.OpenLocker];

    /// <summary>Where the dice and the squares take their chance from.</summary>
    public IRandom Source { get; init; } = new GlobalRandom();

    protected override async Task Init()
    {
        var (trip, state) = await new BoardLoader(DataStore.Resource, Director.I.Common).Load();
        if (trip is null)
        {
            Fail(state);
            return;
        }
        await LoadGraphics(_data = trip);
        if (_data.Phase is PhaseStatus.Start && !_data.IsTutorial())
        {
            _announcement = Add(new OpeningUIManager(_data));
            _announcement.Appear();
        }
        if (!await Build())
        {
            Fail(RunRecord.State.NotLoaded);
            return;
        }
        await LoadSounds([_data.Tune, BgmDefine.Event01, BgmDefine.Event02], Sounds);

        var progress = _data.IsTutorial()
            ? new TutorialProgressManager(_data, _presenter, Source, GameClock.Scaled)
            : new ProgressManager(_data, _presenter, Source, GameClock.Scaled);
        switch (await progress.Play())
        {
            case TripPause.Battle: // the screen is covered, and the fight leads back to this scene
                Director.I.Scene.ChangeScene(SceneName.Battle, true);
                break;
            case TripPause.WentHome:
                EndTrip(TripEnd.WentHome);
                break;
            default:
                await _presenter.Arrive();
                EndTrip(TripEnd.Cleared);
                break;
        }
    }

    /// <summary>Puts the scene together; false when there is no land for it.</summary>
    async Task<bool> Build()
    {
        var load = Director.I.LocalLoad;
        var land = load.LoadAsync<string>(string.Format(Define.ResourceLoad.StageMapPath, $"Sugoroku{_data.WorldId}_{_data.StageId}"));
        var gate = await load.LoadAsync<SkeletonData>(string.Format(Define.ResourceLoad.CharaWorldOtherPath, Gate));
        if (await land is not { } text)
            return false;

        _map = new(BlockTemplate.Read(text));
        var chara = new CharacterManager(_map.Unit.Y);
        _presenter = new(_data, _map, chara) { Announcement = _announcement };
        Insert(_presenter, 0);
        _presenter.UI.Left += () => EndTrip(TripEnd.Left);
        chara.SetResource(DataStore.Resource.GetWorldPerson(_data.CharaList.Values.First().ProfileMaster.AnimeName));
        _map.AddCheckPoints(_data.Square.GetAllCheckpointPos(), gate);
        await this.Loaded();
        return true;
    }

    /// <summary>Settles the trip and shows what came of it. Whatever the board was about to do, it does no more.</summary>
    void EndTrip(TripEnd end)
    {
        _data.Settle(end, _data.IsTutorial() ? LearnTrip : null);
        ShowReceipt();
        if (_presenter is not null)
            _presenter.IsActive = false;
    }

    /// <summary>Belongs to the settlement: without the trip's funds the lessons that follow would be stuck.</summary>
    static void LearnTrip()
    {
        DataStore.Scenario.SetTutorial(TutorialState.Phase6);
        Director.I.Tracking.TrackEventAttribution(AttributionDefine.Tutorial_World);
    }

    /// <summary>Nobody can play this trip now.</summary>
    void Fail(RunRecord.State state)
    {
        switch (state)
        {
            case RunRecord.State.NotLoaded:
                this.Leave(SceneName.Title, ScreenWord.Board.PapersMissing);
                break;
            case RunRecord.State.Renewed:
                this.Leave(SceneName.Title, ScreenWord.Board.TripRenewed);
                break;
            default:
                this.Leave(SceneName.OfficeTop, ScreenWord.Board.TripDeleted);
                break;
        }
    }

    /// <summary>
    /// Something in the trip has gone wrong. Its last record is worth another try; when the same place breaks again, the player may end the trip
    /// instead, and the first lesson begins anew.
    /// </summary>
    protected override void Break()
    {
        var place = (DataStore.Dispatch.GetPhaseStatus(), DataStore.Dispatch.GetRouteListNum(), DataStore.Dispatch.GetRouteListIndex()).ToString();
        bool isAgain = Director.I.TempData.Get(TempKey.BrokenTrip, "") == place;
        Director.I.TempData.Add(TempKey.BrokenTrip, place);
        if (isAgain)
            this.Begin(GiveUp, ScreenWord.Board.SomethingWrong);
        else
            this.Leave(SceneName.Title, ScreenWord.Board.SomethingWrong);

        async Task GiveUp()
        {
            bool isLesson = _data?.IsTutorial() ?? DataStore.Scenario.IsTutorial;
            string loss = _data is null ? ScreenWord.Board.OnlyStaminaBack : ScriptLocalization.Common.Menu_ReturnPenalty;
            if (!isLesson && !await this.Choose(SceneName.Title, $"{ScreenWord.Board.WrongAgain}\n{loss}",
                ScriptLocalization.Common.Menu_ReturnTitleButton, ScriptLocalization.Common.Menu_Return))
                return;
            if (isLesson || _data is null)
                Fail(RunRecord.Discard(await RunTables.Load(), Director.I.Common));
            else
                EndTrip(TripEnd.Left);
        }
    }
}
