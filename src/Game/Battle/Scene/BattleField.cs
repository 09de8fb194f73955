using System.Numerics;
using Q8206.Data;
using Q8206.Definition;
using Q8206.World.Battle.UI;
using Stage;

namespace Q8206.World.Battle;

/// <summary>
/// The field of a fight as the player sees it: landscape, units, and what blows leave in the air. It reads the fight in every frame.
/// </summary>
public sealed class BattleField : Node, IBattlePresenter
{
    /// <summary>Canvas units for a grown-up at the nearest view, whose size is 10.</summary>
    public const float Grownup = 56.8f, NearestSize = 10;

    /// <summary>From the lower edge of the screen up to the ground line, above the buttons of a full team.</summary>
    const float GroundLine = 416;

    const float CharaBar = 0.6f, WorkerBar = 0.39f;

    /// <summary>Few people who stand close together are looked at from so much nearer, with some room to both sides.</summary>
    const float Closest = 1.7f, Room = 1.7f;

    /// <summary>The view draws back sooner than it closes in, so that nobody who comes is missed.</summary>
    const float ClosingIn = 1.2f, DrawingBack = 6;

    readonly PostProcessingManager _look;
    readonly Landscape _landscape;
    readonly Stage.World _world;
    readonly SmallThings _things;
    readonly Dictionary<UnitBase, UnitView> _views = [];
    readonly Dictionary<SkillEffect, EffectView> _effects = [];
    readonly HashSet<SeDefine> _sounds = [];
    Fight? _fight;
    float _closeness = 1, _groundLine = GroundLine;

    public BattleField(Landscape landscape)
    {
        Fill();
        (_look = Add(new PostProcessingManager())).Fill();
        (_landscape = _look.Add(landscape)).Fill();
        (_world = _look.Add(new Stage.World())).Fill();
        (_things = _look.Add(new SmallThings(this))).Fill();
    }

    /// <summary>Below whoever is in the air.</summary>
    internal Picture? Shadow { get; } = Engine.Current.Assets.Find("battle/shadow");

    /// <summary>Behind whoever flies out of the picture.</summary>
    internal Picture? Trail { get; } = Engine.Current.Assets.Find("battle/trail");

    /// <summary>The field tells whoever counts what foes leave behind: the foe, its gold, and the item if it has dropped one.</summary>
    public event Action<EnemyUnit, long, int?>? FoePaid;

    /// <summary>How much smaller things are than at the nearest view.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>Shows this fight from now on.</summary>
    public void Show(Fight fight)
    {
        _fight = fight;
        // In the middle between the edges of what is left of the screen.
        _groundLine = GroundLine - (Define.OrganizationMaxEmployeeCount - fight.Skill.SkillList.Count) * StatusRow.Tall / 2;
        foreach (var (i, foe) in fight.Enemy.LineUp.Index())
            _views[foe] = _world.Add(OfFoe(foe, i));
        Look();
    }

    /// <summary>From the field to the canvas.</summary>
    public Vector2 ToCanvas(Vector2 place) =>
        new(Width / 2 + (place.X - (_fight?.Camera.X ?? 0)) * Grownup * Zoom, Height - _groundLine - place.Y * Grownup * Zoom);

    /// <summary>From the canvas to the field.</summary>
    public Vector2 ToField(Vector2 place) =>
        new((place.X - Width / 2) / (Grownup * Zoom) + (_fight?.Camera.X ?? 0), (Height - _groundLine - place.Y) / (Grownup * Zoom));

    protected override void OnLateUpdate() => Look();

    void Look()
    {
        if (_fight is not { } fight)
            return;
        float change = Closeness(fight) - _closeness;
        _closeness += change * Math.Min(1, Time.Delta * (change < 0 ? DrawingBack : ClosingIn));
        Zoom = _closeness * NearestSize / fight.Camera.Size;
        (_landscape.Ground, _landscape.Zoom, _landscape.Middle) = (Height - _groundLine, Zoom, fight.Camera.X * Grownup);
        _world.Camera.HalfHeight = Height / 2 / (Grownup * Zoom);
        _world.Camera.Position = new(fight.Camera.X, (Height / 2 - _groundLine) / (Grownup * Zoom));
        foreach (var view in _views.Values)
            view.Place();
        foreach (var view in _effects.Values)
            view.Place();
    }

    /// <summary>How much nearer than the fight's own view everybody on the field could still be seen.</summary>
    static float Closeness(Fight fight)
    {
        float farthest = 0;
        foreach (var unit in fight.Chara.AllAliveList)
            farthest = Math.Max(farthest, Math.Abs(unit.Position.X - fight.Camera.X));
        foreach (var foe in fight.Enemy.EnemyUnitList)
            farthest = Math.Max(farthest, Math.Abs(foe.Position.X - fight.Camera.X));
        return Math.Clamp(fight.Camera.HalfWidth / (farthest + Room), 1, Closest);
    }

    /// <summary>Where a unit shows, and what it looks like, is decided when it first steps onto the field.</summary>
    internal UnitView ViewOf(UnitBase unit)
    {
        if (!_views.TryGetValue(unit, out var view))
            _views[unit] = view = _world.Add(unit switch
            {
                CharacterUnit chara => OfOurs(chara),
                WorkerUnit worker => new(this, worker, (worker.Chara.Index + worker.Index) % 3, 100 * worker.Chara.Index + 1 + worker.Index,
                    WorkerBar, DataStore.Resource.GetWorldWorker(worker.Data.Master.AnimeName)),
                _ => new(this, unit, 1, 1000 + _views.Count, CharaBar),
            });
        return view;
    }

    UnitView OfOurs(CharacterUnit chara)
    {
        var view = new UnitView(this, chara, (chara.Index + 1) % 3, 100 * chara.Index, CharaBar);
        if (!chara.IsDouble)
            _world.Add(new LunchBox(chara, view));
        return view;
    }

    /// <summary>Large ones stand behind small ones. Bosses keep to the middle; their health has a gauge of its own.</summary>
    UnitView OfFoe(EnemyUnit foe, int number)
    {
        bool isBoss = foe.Fight.Enemy.Bosses.Contains(foe);
        int lane = isBoss ? 1 : number % 3;
        return new(this, foe, lane, -(1000 * (int)foe.Skeleton.Master.EnemySize + foe.Master.Id), isBoss ? 0 : CharaBar);
    }

    // What the fight says.

    public void Entered(UnitBase unit) => ViewOf(unit).Place();

    public void Appeared(SkillEffect effect)
    {
        if (!_effects.TryGetValue(effect, out var view))
            _effects[effect] = view = _world.Add(new EffectView(this, effect));
        view.ForgetTrail();
    }

    public void Struck(in Spark spark) => _things.Spark(spark, ViewOf(spark.Unit));

    public void Hurt(UnitBase unit, int damage, bool isCritical)
    {
        var view = ViewOf(unit);
        view.Strike();
        if (unit is EnemyUnit)
            _things.Number(damage, view, isCritical ? SmallThings.Critical : Rgba.White, isCritical ? 1.5f : 1);
        else if (!_things.IsCrowded) // the bars of our people tell as much
            _things.Number(damage, view, SmallThings.Hurt, 1);
    }

    public void Used(SkillBase skill)
    {
        var owner = ViewOf(skill.Owner);
        _things.Flash(owner);
        if (skill is SkillCD_Reduction)
            _things.PlugIn(owner);
    }

    public void Paid(EnemyUnit foe, long gold, int? treasure) => FoePaid?.Invoke(foe, gold, treasure);

    public void Healed(UnitBase unit, int amount) => _things.Number(amount, ViewOf(unit), SmallThings.Healed, 1);

    public void TimeStopped(float seconds) => _look.SetSkillTimeStopEffect(seconds);

    public void Dusty(UnitBase unit, int look) => _things.Dust(ViewOf(unit), look);

    public void Sounded(SeDefine sound) => Play(sound, isLoop: false);

    public void Hums(SeDefine sound) => Play(sound, isLoop: true);

    void Play(SeDefine sound, bool isLoop)
    {
        Director.I.Sound.PlaySe(sound, isLoop: isLoop);
        _sounds.Add(sound);
    }

    public void Silenced(SeDefine sound) => Director.I.Sound.StopSe(sound);

    protected override void OnDestroy()
    {
        foreach (var sound in _sounds)
            Director.I.Sound.StopSe(sound);
    }
}
