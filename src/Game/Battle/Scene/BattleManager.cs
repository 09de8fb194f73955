using Q8206.World.Battle.UI;
using Q8206.World.Data;
using Q8206.World.UI;

namespace Q8206.World.Battle;

/// <summary>The scene of a fight: it loads what the record of the trip asks for, shows the fight and leads back to the board.</summary>
public sealed class BattleManager : ManagerBase<BattleManager>
{
    /// <summary>How long the end of a fight is looked at; a story follows some bosses.</summary>
    const float WonSeconds = 1.5f, BossSeconds = 2.7f, StorySeconds = 7.5f, LostSeconds = 3;

    const float MusicFade = 0.5f, FanfareFade = 0.1f;

    /// <summary>A beaten team takes its time to get up.</summary>
    const float ContinueFade = 1;

    DataManager _data = null!;
    BattleField? _field;
    InputManager? _input;
    UIManager? _hud;

    /// <summary>A fight survives an error. One that has nothing but errors for so many frames never ends by itself.</summary>
    const int Hopeless = 60;

    /// <summary>Frames with an error, up to now and without one between them.</summary>
    int _broken;

    /// <summary>Ends in the frame in which one side has won.</summary>
    readonly TaskCompletionSource _decided = new();

    public BattleManager() => Fill();

    /// <summary>The trip that the fight belongs to.</summary>
    public Func<RunTables, RunState> Trip { get; init; } = static _ => RunState.Load();

    /// <summary>What the fight pays is the trip's luck.</summary>
    public IRandom Luck { get; init; } = new GlobalRandom();

    /// <summary>How the foes come.</summary>
    public WaveData Waves { get; init; } = WaveData.Ordinary;

    /// <summary>Leads back to where the fight came from, and fades for so many seconds.</summary>
    public Action<float> GoBack { get; init; } = static fade => Director.I.Scene.FadeTo(SceneName.Sugoroku, fadeTime: fade);

    /// <summary>The fight itself; null while it loads.</summary>
    public Fight? Fight { get; private set; }

    protected override async Task Init()
    {
        var tables = await RunTables.Load();
        if (tables.Missing.Count > 0)
        {
            Director.I.Scene.ChangeScene(SceneName.Splash, saveFlag: false);
            return;
        }
        _data = new(tables, Trip(tables));
        await LoadGraphics(_data);
        Build();
        var stage = _data.SugorokuWorldMaster;
        // A fight can be opened without the board, which has the last three.
        await LoadSounds([_data.FieldBgm, stage.MiddleBossBattleBGMId, stage.BossBattleBGMId],
            [.. Define.BattleSeList, SeDefine.EnteringBossBattle, SeDefine.OpenDialogRetro, SeDefine.CloseDialogRetro]);
        SetTimeScale(1);
        await Open();
        if (_data.IsTutorial() && _data.State.Tutorial is TutorialState.Phase4)
            this.Begin(Teach, Break); // the fight can be decided before the lesson ends
        await _decided.Task;
        await End();
    }

    /// <summary>Puts the scene together.</summary>
    void Build()
    {
        var resource = DataStore.Resource;
        _field = Add(new BattleField(Land()));
        var figures = new BattleFigures(_data.Tables, _data.FindFigure, resource.GetBattleSkillSpriteAnimationClip, resource.GetBattleSkillSprite);
        Rehearsal.Begin(_data, figures, Trip);
        Fight = new(_data, figures, Random, Luck, _field, Waves);
        _field.Show(Fight);
        Fight.Effects.Prepare();
        Fight.Skill.IsAuto = !_data.IsTutorial() && DataStore.World.GetBattleAutoSkill();
        _input = Add(new InputManager());
        _hud = Add(new UIManager(_data, Fight, _field, SetTimeScale, Leave));
    }

    Landscape Land()
    {
        var (resource, stage) = (DataStore.Resource, _data.SugorokuWorldMaster);
        return new(resource.GetBackGroundSky(stage.BattleSky), resource.GetBackGround(stage.BattleBG), resource.GetBackGroundFL(stage.BattleFL));
    }

    /// <summary>Lets the player see the field, on which the fight begins.</summary>
    async Task Open()
    {
        Director.I.Sound.PlayMainBgm(_data.FieldBgm);
        Fight!.State = BattleState.Opening;
        var (group, stage) = (_data.BattleData.Group, _data.SugorokuWorldMaster);
        if (group is EnemyGroup.Middle or EnemyGroup.Boss)
            await Add(new BossOpening(Fight, Land())).Play(
                group is EnemyGroup.Middle ? stage.MiddleBossBattleBGMId : stage.BossBattleBGMId);
        Director.I.Fade.SwitchFadeImmediately(false);
        Director.I.Fade.EffectFadeIn(FadeManager.EffectFadeTime).Forget();
        Fight.Begin();
        _hud!.Begin();
    }

    async Task Teach()
    {
        var tutor = new Tutor(this, _data.Tables.TutorialScenarioMaster);
        if (await SkillLesson.Teach(tutor, Fight!, _hud!))
        {
            _data.State.Tutorial = TutorialState.Phase5;
            await _data.SaveAtOnce(SaveKind.Tutorial);
        }
        tutor.Destroy();
    }

    protected override void OnUpdate()
    {
        if (Fight is not { } fight || _decided.Task.IsFaulted)
            return;
        _input!.Measure();
        fight.Camera.IsHeld = _input.InputScale is not null;
        try
        {
            _field!.Step(fight);
            _broken = 0;
        }
        catch (Exception error)
        {
            Fault.Report(error);
            fight.ClearFallen();
            if (++_broken == Hopeless)
                _decided.TrySetException(error);
        }
        if (fight.State is BattleState.End)
            _decided.TrySetResult();
    }

    async Task End()
    {
        var (battle, isWon) = (_data.BattleData, Fight!.IsWon);
        float seconds = !isWon ? LostSeconds
            : battle.Group is not EnemyGroup.Boss ? WonSeconds
            : _data.IsTutorial() || battle.IsExistClearedScenario ? StorySeconds : BossSeconds;
        // What is decided is stored before anybody looks at it: a game that is closed now keeps its victory.
        var result = _data.State.IsInSave ? await _data.EndFight(isWon) : null;
        SetTimeScale(1);
        _hud!.End();
        _field!.Hush();
        Sound(isWon, battle.Group is EnemyGroup.Boss);
        await this.PauseScaled(seconds);
        if (result is null && !isWon && _data.State.IsInSave)
        {
            _hud.Title.MakeRoom();
            result = await GoesOn() ? null : await _data.Settle(TripEnd.Lost);
        }
        if (result is null)
            GoBack(isWon ? FadeManager.FadeTime : ContinueFade);
        else
            ShowReceipt();
    }

    void Sound(bool isWon, bool isBoss)
    {
        var sound = Director.I.Sound;
        if (sound.GetBgmPlayer(BgmType.Sub) is { IsPause: false, State: SoundState.Play or SoundState.FadeOut or SoundState.FadeIn })
            sound.FadeOutSubBgm(fadeTime: MusicFade);
        else
            sound.FadePauseMainBgm(_data.FieldBgm, isWon ? FanfareFade : MusicFade);
        sound.PlaySe(!isWon ? SeDefine.DefeatBattle : isBoss ? SeDefine.VictoryBossBattle : SeDefine.VictoryBattle);
    }

    /// <summary>Whether a beaten team gets up once more. A lesson cannot be failed.</summary>
    Task<bool> GoesOn() =>
        _data.IsTutorial() ? _data.Continue(SecondChance.Lesson) : Add(new ContinueDialogs()).Offer(_data);

    /// <summary>The player has called the team home out of the menu, behind which time still stands.</summary>
    async Task Leave()
    {
        _field!.Hush();
        if (!_data.State.IsInSave)
        {
            GoBack(FadeManager.FadeTime);
            return;
        }
        await EndTrip(TripEnd.Left);
    }
}
