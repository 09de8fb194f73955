using System.Numerics;
using Q8206.Data;
using Q8206.Definition;
using Q8206.World.Battle.UI;
using Stage;

namespace Q8206.World.Battle;

/// <summary>
/// The field of a fight as the player sees it: landscape, units, and what blows leave in the air. It reads the fight in every frame, and makes
/// moments of what it hears.
/// </summary>
public sealed class BattleField : Node, IBattlePresenter
{
    /// <summary>Canvas units for a grown-up in the view for which all pictures of the field were drawn. The <see cref="Lens"/> comes nearer.</summary>
    public const float FarGrownup = 56.8f;

    /// <summary>From the lower edge of the screen up to the ground line, above the buttons of a full team.</summary>
    const float GroundLine = 426;

    /// <summary>What lies over the upper edge.</summary>
    const float Header = 96;

    /// <summary>Whoever calls a skill stands in the light, for a moment.</summary>
    const float LandInShade = 0.45f, PeopleInShade = 0.64f, LightSeconds = 0.3f;

    /// <summary>How fast things in the air move on while the fight holds its breath.</summary>
    const float Floating = 0.3f;

    readonly PostProcessingManager _look;
    readonly Landscape _landscape;
    readonly Stage.World _world;
    readonly SmallThings _things;
    readonly Numbers _numbers;
    readonly Dictionary<UnitBase, UnitView> _views = [];
    readonly Dictionary<SkillEffect, EffectView> _effects = [];
    readonly FightSounds _sounds = new();
    Fight? _fight;
    Lens? _lens;
    Pace? _pace;
    UnitView? _caller;
    SkillBase? _called;
    float _shade, _groundLine = GroundLine;

    public BattleField(Landscape landscape)
    {
        Fill();
        (_look = Add(new PostProcessingManager())).Fill();
        (_landscape = _look.Add(landscape)).Fill();
        (_world = _look.Add(new Stage.World())).Fill();
        _things = new(this, _world);
        _world.Add(new LifeBars(this) { SortOrder = EffectView.Before - 1 });
        _numbers = _world.Add(new Numbers(this) { SortOrder = EffectView.Before + 2 });
    }

    /// <summary>Below whoever is in the air.</summary>
    internal Picture? Shadow { get; } = Engine.Current.Assets.Find("battle/shadow");

    /// <summary>Behind whoever flies out of the picture.</summary>
    internal Picture? Trail { get; } = Engine.Current.Assets.Find("battle/trail");

    internal Dictionary<UnitBase, UnitView>.ValueCollection Views => _views.Values;

    /// <summary>The field tells whoever counts what foes leave behind: the foe, its gold, and the item if it has dropped one.</summary>
    public event Action<EnemyUnit, long, int?>? FoePaid;

    /// <summary>Canvas units for a grown-up.</summary>
    public float Grownup { get; private set; } = FarGrownup;

    /// <summary>Shows this fight from now on.</summary>
    public void Show(Fight fight)
    {
        (_fight, _lens, _pace) = (fight, new(fight), new(fight));
        // In the middle between the edges of what is left of the screen.
        _groundLine = GroundLine - (Define.OrganizationMaxEmployeeCount - fight.Skill.SkillList.Count) * StatusRow.Tall / 2;
        foreach (var (i, foe) in fight.Enemy.LineUp.Index())
            _views[foe] = _world.Add(OfFoe(foe, i));
        Look();
    }

    /// <summary>Lets the fight go on by as many steps as this frame has.</summary>
    public void Step(Fight fight)
    {
        _pace!.Begin(Time.Delta);
        for (int i = 0; i < _pace.Steps; i++)
            fight.Step(Time.Delta);
    }

    /// <summary>From the field to the canvas.</summary>
    public Vector2 ToCanvas(Vector2 place) => _world.ToCanvas(place);

    /// <summary>What a finger means: whoever touches a foe as it is seen, in its row, means the foe.</summary>
    public Vector2 Aim(Vector2 finger)
    {
        var place = _world.FromCanvas(finger);
        UnitView? front = null;
        foreach (var foe in _fight!.Enemy.EnemyUnitList)
            if (_views[foe] is var view && view.Shows(place) && view.SortOrder > (front?.SortOrder ?? int.MinValue))
                front = view;
        return front is null ? place : place - (front.Position - front.Unit.Position);
    }

    protected override void OnLateUpdate()
    {
        float seconds = _pace is { Steps: 0 } ? Floating * Time.Delta : Time.Delta;
        _things.Step(seconds);
        _numbers.Step(seconds);
        _shade = Math.Max(0, _shade - seconds / LightSeconds);
        Look();
        _sounds.Step();
    }

    void Look()
    {
        if (_fight is null || _lens is not { } lens || _pace is not { } pace)
            return;
        lens.Caller = _shade > 0 ? _caller?.Unit : null;
        lens.Follow(Width, Height - _groundLine - Header, Time.Delta);
        Grownup = lens.Grownup * pace.Nearer;
        float ground = Height - _groundLine + pace.Jolt.Y, middle = lens.Middle + pace.Jolt.X / Grownup;
        (_landscape.Ground, _landscape.Zoom, _landscape.Middle) = (ground, Grownup / FarGrownup, middle * FarGrownup);
        _landscape.Light = 1 - (1 - LandInShade) * _shade;
        _world.Camera.HalfHeight = Height / 2 / Grownup;
        _world.Camera.Position = new(middle, (ground - Height / 2) / Grownup);
        foreach (var view in _views.Values)
            view.Place();
        foreach (var view in _effects.Values)
            view.Place();
    }

    /// <summary>Of those who are in the picture, or else of the one whom ours attack.</summary>
    internal float MiddleOfFoes
    {
        get
        {
            var (sum, count, half) = (0f, 0, Width / 2 / Grownup);
            foreach (var foe in _fight!.Enemy.EnemyUnitList)
                if (Math.Abs(foe.Position.X - _lens!.Middle) < half)
                    (sum, count) = (sum + foe.Position.X, count + 1);
            return count > 0 ? sum / count : _fight.Target.EnemyTarget?.Position.X ?? _lens!.Middle;
        }
    }

    /// <summary>Whether a place along the field is in the picture, or no farther beside it.</summary>
    internal bool Shows(float x, float beside) => Math.Abs(x - _world.Camera.X) < Width / 2 / Grownup + beside;

    /// <summary>Everybody stands in the shade while somebody calls his skill.</summary>
    internal Rgba LightOn(UnitView view)
    {
        if (_shade == 0 || view == _caller)
            return Rgba.White;
        float light = 1 - (1 - PeopleInShade) * _shade;
        return Rgba.Of(light, light, light);
    }

    /// <summary>Where a unit shows, and what it looks like, is decided when it first steps onto the field.</summary>
    internal UnitView ViewOf(UnitBase unit)
    {
        if (!_views.TryGetValue(unit, out var view))
            _views[unit] = view = _world.Add(unit switch
            {
                CharacterUnit chara => OfOurs(chara),
                WorkerUnit worker => OfWorker(worker),
                _ => new(this, unit, new(1 + _views.Count % 3), 1000 + _views.Count),
            });
        return view;
    }

    UnitView OfOurs(CharacterUnit chara)
    {
        var view = new UnitView(this, chara, Row.OfEmployee(chara.Index), 100 * chara.Index);
        if (!chara.IsDouble)
            _world.Add(new LunchBox(chara, view));
        return view;
    }

    UnitView OfWorker(WorkerUnit worker)
    {
        int number = worker.Chara.Index + worker.Index;
        return new(this, worker, Row.OfWorker(number), 100 * worker.Chara.Index + 1 + worker.Index, Row.Spread(worker.Chara.Index * 5 + worker.Index),
            DataStore.Resource.GetWorldWorker(worker.Data.Master.AnimeName));
    }

    /// <summary>Large ones stand behind small ones. The health of bosses has a gauge of its own.</summary>
    UnitView OfFoe(EnemyUnit foe, int number)
    {
        bool isBoss = foe.Fight.Enemy.Bosses.Contains(foe);
        return new(this, foe, isBoss ? Row.Middle : Row.OfFoe(number), -(1000 * (int)foe.Skeleton.Master.EnemySize + foe.Master.Id));
    }

    // What the fight says.

    public void Entered(UnitBase unit) => ViewOf(unit).Place();

    public void Appeared(SkillEffect effect)
    {
        if (!_effects.TryGetValue(effect, out var view))
            _effects[effect] = view = _world.Add(new EffectView(this, effect));
        view.Begin();
    }

    public void Struck(in Spark spark)
    {
        var view = ViewOf(spark.Unit);
        _things.Spark(spark, view);
        if (_pace!.Clash())
            _things.Burst(view, SizeOf(Moment.SidesMeet));
    }

    /// <summary>Of its star.</summary>
    static float SizeOf(in Moment moment) => 0.8f + moment.Jolt / 10;

    public void Hurt(UnitBase unit, int damage, bool isCritical)
    {
        var view = ViewOf(unit);
        view.Strike();
        _numbers.Hurt(damage, view, isCritical);
        if (unit.IsAlive)
            _sounds.Blow(view, damage / (float)unit.Param.MaxHp, isCritical);
        if (!unit.IsAlive && MomentOf(unit) is { } moment)
            Mark(moment, view);
    }

    /// <summary>What it means that somebody falls.</summary>
    static Moment? MomentOf(UnitBase fallen) => fallen switch
    {
        CharacterUnit { IsDouble: false } => Moment.ColleagueFalls,
        EnemyUnit foe when foe.Fight.Enemy.Bosses.Contains(foe) => Moment.Boss,
        EnemyUnit { Fight.Enemy: var foes } when foes.EnemyUnitList.Count == 1 && foes.SpawnedCount >= foes.LineUp.Count => Moment.LastFoe,
        _ => null,
    };

    void Mark(in Moment moment, UnitView view)
    {
        if (_pace!.Mark(moment, MathF.Max(1, view.Unit.HeightScale)))
            _things.Burst(view, SizeOf(moment));
    }

    public void Used(SkillBase skill)
    {
        var owner = ViewOf(skill.Owner);
        bool isByHand = !skill.Owner.Fight.Skill.IsAuto;
        _things.Flash(owner, isByHand ? 1.6f : 1);
        _sounds.MakeRoom();
        if (skill is SkillCD_Reduction)
            _things.PlugIn(owner);
        _lens!.LooksAhead |= skill.Data.Category is SkillCategory.Attack;
        if (isByHand && _pace!.Mark(Moment.SkillCalled))
            (_called, _caller, _shade) = (skill, owner, 1);
    }

    public void Landed(SkillBase skill, EnemyUnit foe)
    {
        _lens!.LooksAhead = false;
        if (skill != _called)
            return;
        _called = null;
        Mark(Moment.SkillLands, ViewOf(foe));
    }

    public void Paid(EnemyUnit foe, long gold, int? treasure) => FoePaid?.Invoke(foe, gold, treasure);

    public void Healed(UnitBase unit, int amount) => _numbers.Heal(amount, ViewOf(unit));

    public void TimeStopped(float seconds) => _look.SetSkillTimeStopEffect(seconds);

    public void Dusty(UnitBase unit, int look) => _things.Dust(ViewOf(unit), look);

    public void Sounded(SeDefine sound, UnitBase from) => _sounds.Play(sound, ViewOf(from));

    public void Hums(SeDefine sound, UnitBase from) => _sounds.Play(sound, ViewOf(from), isLoop: true);

    public void Silenced(SeDefine sound) => _sounds.Silence(sound);

    /// <summary>The fight is over: what would hum for ever ends.</summary>
    public void Hush() => _sounds.EndHums();

    protected override void OnDestroy() => _sounds.End();
}
