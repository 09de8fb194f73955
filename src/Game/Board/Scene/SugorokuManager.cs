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
        await LoadGraphics(_data = await BoardLoader.Load(DataStore.Resource));
        if (_data.Phase is PhaseStatus.Start && !_data.IsTutorial())
        {
            _announcement = Add(new OpeningUIManager(_data));
            _announcement.Appear();
        }
        await Build();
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
                await EndTrip(TripEnd.WentHome);
                break;
            default:
                await _presenter.Arrive();
                await EndTrip(TripEnd.Cleared);
                break;
        }
    }

    /// <summary>Puts the scene together.</summary>
    async Task Build()
    {
        var load = Director.I.LocalLoad;
        var land = load.LoadAsync<string>(string.Format(Define.ResourceLoad.StageMapPath, $"Sugoroku{_data.WorldId}_{_data.StageId}"));
        var gate = await load.LoadAsync<SkeletonData>(string.Format(Define.ResourceLoad.CharaWorldOtherPath, Gate));
        _map = new(BlockTemplate.Read(await land ?? throw new FileNotFoundException($"There is no land for stage {_data.WorldId}-{_data.StageId}")));
        var chara = new CharacterManager(_map.Unit.Y);
        _presenter = new(_data, _map, chara) { Announcement = _announcement };
        Insert(_presenter, 0);
        _presenter.UI.Leave = () => EndTrip(TripEnd.Left);
        chara.SetResource(DataStore.Resource.GetWorldPerson(_data.CharaList.Values.First().ProfileMaster.AnimeName));
        _map.AddCheckPoints(_data.Square.GetAllCheckpointPos(), gate);
        await this.Loaded();
    }

    /// <summary>Settles the trip and shows what came of it. Whatever the board was about to do, it does no more.</summary>
    protected override async Task EndTrip(TripEnd end)
    {
        await _data.Settle(end, _data.IsTutorial() ? LearnTrip : null);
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
}
