using Q8206.World.Sugoroku.UI;
using Q8206.World.UI;

namespace Q8206.World.Battle.UI;

/// <summary>
/// What lies over the field of a fight: counters, gauges of bosses, the team's cards with their skills, and the few things that a player decides.
/// It reads the fight as it is, and hears from the field only what foes have paid.
/// </summary>
public sealed class UIManager : Node
{
    const float GoldTime = 1, TreasureTime = 0.5f;

    /// <summary>How far above the tray the middle of a button stands, and how far it reaches.</summary>
    const float ButtonRise = 42, ButtonTop = 77;

    readonly DataManager _data;
    readonly Fight _fight;
    readonly BattleField _field;
    readonly TripBar _bar;
    readonly TapLayer? _taps;
    readonly SkillCalls _calls;
    readonly Node _voices;
    readonly DropTreasures _drops;
    readonly WorldMenuDialog _menu;
    readonly TreasureInventoryWindow _bag;
    bool _hasBosses, _isStaffOut;

    /// <param name="leave">The player calls the team home.</param>
    public UIManager(DataManager data, Fight fight, BattleField field, Action<float> setTimeScale, Func<Task> leave)
    {
        Name = "Hud";
        Fill();
        (_data, _fight, _field) = (data, fight, field);
        bool isTutorial = data.IsTutorial();
        BossGauge.AddTo(this, fight);
        StatusArea = new(fight);
        foreach (var punch in fight.Skill.SkillList.OfType<SkillPunch>())
        {
            _taps = Add(new TapLayer(punch, field, StatusArea));
            punch.OnSkillExecute += Hush;
        }
        Add(StatusArea); // above the layer for taps, so that its buttons work while blows are placed
        Speed = StatusArea.Rim.Add(new ChangeSpeedButton(fight, setTimeScale) { Position = new(246, -ButtonRise), IsActive = !isTutorial });
        AutoSkillButton = StatusArea.Rim.Add(new AutoSkillButton(fight.Skill) { Position = new(107, -ButtonRise), IsActive = !isTutorial });
        _voices = Add(new Node());
        field.Written = _taps is null ? [_voices] : [_voices, .. _taps.Signs];
        _calls = Add(new SkillCalls(fight, StatusArea.ItemList, _voices));
        _bar = Add(new TripBar());
        _bar.Tension.IsActive = false;
        _bar.Gold.Set(data.Gold);
        _bar.Treasure.Set(data.TreasureSave.Values.Sum(treasure => treasure.Quantity));
        _bar.Menu.SetClick(OpenMenu);
        _bar.Bag.IsEnable = !isTutorial;
        _bar.Bag.SetClick(OpenBag);
        _drops = Add(new DropTreasures(_bar.Bag.Picture));
        _drops.Arrived += () => _bar.Treasure.Add(1, TreasureTime);
        field.FoePaid += (foe, gold, treasure) =>
        {
            _bar.Gold.Add(gold, GoldTime);
            if (treasure is { } item)
                _drops.Launch(field.ToCanvas(field.ViewOf(foe).Position), data.Tables.ItemMaster[item]);
        };
        Title = Add(new BattleResultTitle());
        _bag = Add(new TreasureInventoryWindow(data));
        _menu = Add(new WorldMenuDialog(data, async () =>
        {
            await leave(); // first, so that the fight goes on if saving fails
            fight.State = BattleState.Interruption;
        }));
    }

    public StatusArea StatusArea { get; }
    public ChangeSpeedButton Speed { get; }
    public BattleResultTitle Title { get; }

    /// <summary>Lessons show it when they come to it.</summary>
    public Node AutoSkillButton { get; }

    protected override void OnEnable() => Director.I.BackKey.HoldWhileShown(this, () => OpenMenu().Forget());

    protected override void OnUpdate()
    {
        _field.Covered = StatusArea.Height + ButtonTop * StatusArea.Rim.Scale.Y;
        // The window is hidden: the fight waits behind the menu until the player is back.
        if (Engine.Current.IsHidden && _fight.State is BattleState.Battle && Director.I.BackKey.Reaches(this))
            OpenMenu().Forget();
        // Whoever places blows needs to see how many are left. The chief waits until they are over.
        if (_fight.State is BattleState.Battle && _taps is not { IsActive: true })
            Explain();
    }

    /// <summary>Somebody says what has changed, where the player would believe that the fight is over.</summary>
    void Explain()
    {
        // The boss has fallen but others are left.
        if (_hasBosses && !_fight.Enemy.HasBoss)
        {
            _hasBosses = false;
            Say(BattleCommentTalker.Kakaricho, ScreenWord.Battle.NowTheOthers, bosses: 0);
        }
        // Nobody of the staff stands any more, but their workers fight on.
        if (_fight.Chara.IsStaffOut != _isStaffOut)
        {
            _isStaffOut = !_isStaffOut;
            if (_isStaffOut && _fight.Chara.AllAliveList.Any(static unit => unit is WorkerUnit))
                Say(BattleCommentTalker.Kakaricho, ScreenWord.Battle.WorkersCarryOn, _fight.Enemy.HasBoss ? _fight.Enemy.Bosses.Count : 0);
        }
    }

    async Task OpenMenu()
    {
        // Another finger can have opened something else in the same moment.
        if (Time.IsPaused || !Define.GetAndroidBackkeyEnabledFromBattleState(_fight.State))
            return;
        _menu.SwitchReturnButtonEnabled(!_data.IsTutorial() && _fight.State is BattleState.Battle);
        _menu.OpenDialog(); // first, since nobody could end a pause without it
        _fight.State = BattleState.Paused;
        try
        {
            await _menu.Closed;
        }
        finally
        {
            if (_fight.State is BattleState.Paused)
                _fight.State = BattleState.Battle;
        }
    }

    async Task OpenBag()
    {
        if (Time.IsPaused || _fight.State is not BattleState.Battle)
            return;
        _bag.OpenDialog();
        Time.IsPaused = true;
        try
        {
            await _bag.Closed;
        }
        finally
        {
            Time.IsPaused = false;
        }
    }

    /// <summary>The fight has begun.</summary>
    public void Begin()
    {
        Speed.Begin();
        int bosses = _fight.Enemy.Bosses.Count;
        _hasBosses = bosses > 0 && !_data.IsTutorial();
        if (_fight.Comment is { } comment)
            Say(comment.Talker, Localization.GetText(LocalizeSheet.BattleComment, (int)comment.Id) ?? "", bosses);
    }

    void Say(BattleCommentTalker talker, string text, int bosses)
    {
        Hush();
        _voices.Add(new SpeechBubble(talker, text, bosses)).Speak();
    }

    /// <summary>Whoever still talks makes room.</summary>
    void Hush() => _voices.DestroyChildren();

    /// <summary>The fight is decided: nothing can be opened any more, and what is still in the air gets into the bag.</summary>
    public void End()
    {
        _bar.Menu.IsActive = _calls.IsActive = false;
        Hush();
        _drops.Hurry();
        if (_fight.IsWon)
            Title.ShowWin(_fight.Flying.FindLast(static unit => unit is EnemyUnit));
        else
            Title.ShowLose();
    }
}
