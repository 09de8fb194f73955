using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Data;
using Q8206.World.UI;
using Stage;

namespace Q8206.World.Battle;

/// <summary>The scene of a fight: it loads what the record of the trip asks for, shows the fight and leads back to the board.</summary>
public sealed class BattleManager : ManagerBase<BattleManager>
{
    /// <summary>How long the end of a fight is looked at.</summary>
    const float EndSeconds = 1.5f, LostSeconds = 3;

    DataManager _data = null!;
    BattleField? _field;
    bool _isLeaving;

    public BattleManager() => Fill();

    /// <summary>What the fight pays is the trip's luck.</summary>
    public IRandom Luck { get; init; } = new GlobalRandom();

    /// <summary>How the foes come.</summary>
    public WaveData Waves { get; init; } = WaveData.Ordinary;

    /// <summary>Where a fight that has ended leads.</summary>
    public Action Ended { get; init; } = static () => Director.I.Scene.FadeTo(SceneName.Sugoroku);

    /// <summary>The fight itself; null while it loads.</summary>
    public Fight? Fight { get; private set; }

    protected override void Init() => this.Begin(async () =>
    {
        RunTables.Register();
        await DataStore.Resource.LoadAll().WaitAsync(Gone);
        var tables = new RunTables();
        if (tables.Missing.Count > 0)
        {
            Console.Error.WriteLine("敵マスターデータがない");
            Director.I.Scene.ChangeScene(SceneName.Splash, saveFlag: false);
            return;
        }
        DataBase = _data = new(tables, RunState.Load());
        OnDataLoaded();
    }, ScreenWord.Board.SomethingWrong);

    protected override void OnGraphicLoaded()
    {
        base.OnGraphicLoaded();
        this.Begin(() =>
        {
            Build();
            return Task.CompletedTask;
        }, ScreenWord.Board.SomethingWrong);
    }

    void Build()
    {
        var (resource, stage) = (DataStore.Resource, _data.SugorokuWorldMaster);
        _field = Add(new BattleField(
            new(resource.GetBackGroundSky(stage.BattleSky), resource.GetBackGround(stage.BattleBG), resource.GetBackGroundFL(stage.BattleFL))));
        Fight = new(_data, new(_data.Tables, _data.FindFigure, resource.GetBattleSkillSpriteAnimationClip), Random, Luck, _field, Waves);
        _field.Show(Fight);
        var sound = Director.I.Sound;
        sound.World = _data.WorldId;
        sound.RegisterBgm(_data.FieldBgm, stage.MiddleBossBattleBGMId, stage.BossBattleBGMId);
        // A fight can be opened without the board, which has the last two.
        sound.RegisterSe([.. Define.BattleSeList, SeDefine.EnteringBossBattle, SeDefine.CloseDialogRetro]);
        sound.LoadSound(OnSoundLoaded);
    }

    protected override void OnInitCompleted()
    {
        base.OnInitCompleted();
        SetTimeScale(1);
        Director.I.Sound.PlayMainBgm(_data.FieldBgm);
        Director.I.Fade.SwitchFadeImmediately(false);
        Director.I.Fade.EffectFadeIn(null, FadeManager.EffectFadeTime);
        Fight!.Begin();
    }

    protected override void OnUpdate()
    {
        if (Fight is not { } fight)
            return;
        // Two fingers on the screen hold the view, however their gesture ends.
        fight.Camera.IsHeld = Engine.Current.Pointers.Down.Count > 1;
        fight.Step(Time.Delta);
        if (fight.State is not BattleState.End || _isLeaving)
            return;
        _isLeaving = true;
        // What is decided is stored before anybody looks at it: a game that is closed now keeps its victory.
        var result = _data.EndFight(fight.IsWon);
        After(fight.IsWon ? EndSeconds : LostSeconds, () => Leave(result).Forget());
    }

    async Task Leave(TripResult? result)
    {
        if (result is null && !Fight!.IsWon && !await GoesOn())
            result = _data.Settle(TripEnd.Lost);
        if (result is null)
            Ended();
        else
            Add(new ResultDialog(_data)).OpenDialog();
    }

    /// <summary>Whether a beaten team gets up once more. In a lesson it always does.</summary>
    Task<bool> GoesOn() =>
        _data.IsTutorial() ? Task.FromResult(_data.Continue(SecondChance.Lesson)) : Add(new ContinueDialogs()).Offer(_data);
}
