using Q8206.World.Battle.UI;

namespace Q8206.World.Battle;

/// <summary>
/// The field of a fight as the player sees it: landscape, units, and what blows leave in the air. It reads the fight in every frame.
/// </summary>
public sealed class BattleField : Node, IBattlePresenter
{
    /// <summary>Canvas units for a grown-up in the view for which all pictures of the field were drawn. The <see cref="Lens"/> comes nearer.</summary>
    public const float FarGrownup = 56.8f;

    /// <summary>From the lower edge of the screen up to the ground line at least, with a full team.</summary>
    const float GroundLine = 426;

    /// <summary>How far down from the upper edge of the screen the gauges of bosses reach.</summary>
    const float Gauges = 150;

    /// <summary>How far below the ground line those stand who are nearest.</summary>
    const float Nearest = 54;

    /// <summary>How many people high the land lies above the line, so that those in the last row stand before its hedges.</summary>
    const float LandAbove = 0.6f;

    /// <summary>While the fight stands still for a moment, sparks and numbers still move at this part of their speed.</summary>
    const float Floating = 0.3f;

    /// <summary>In which the field is cleared for a photograph.</summary>
    const float ClearSeconds = 0.2f;

    /// <summary>In which helpers come to the front, and go back.</summary>
    const float ForwardSeconds = 0.5f;

    /// <summary>From how far beside the picture people come for a photograph.</summary>
    const float PhotoCall = 3;

    readonly PostProcessingManager _look;
    readonly Landscape _landscape;
    readonly Stage.World _world;
    readonly SmallThings _things;
    readonly Numbers _numbers, _numbersOfCrowd;
    readonly UnitViews _views;
    readonly Dictionary<SkillEffect, EffectView> _effects = [];
    readonly FightSounds _sounds = new();
    Fight? _fight;
    Lens? _lens;
    Pace? _pace;
    Highlights? _highlights;
    GroupPhoto? _photo;
    float _groundLine = GroundLine;

    /// <summary>
    /// How much is still seen of the effects of skills. They fade when the fight is over, or they would come down on foes who have gone.
    /// </summary>
    float _skillsLeft = 1;

    /// <summary>Seconds of the fight that are seen in this frame.</summary>
    float _passed;

    /// <summary>Where a tap lands a blow, as long as that blow is being struck.</summary>
    Vector2? _tapped;

    public BattleField(Landscape landscape)
    {
        Fill();
        (_look = Add(new PostProcessingManager())).Fill();
        (_landscape = _look.Add(landscape)).Fill();
        (_world = _look.Add(new Stage.World())).Fill();
        _views = new(this, _world);
        _things = new(this, _world);
        _numbers = _world.Add(new Numbers(this) { SortOrder = Row.Signs });
        _numbersOfCrowd = _world.Add(new Numbers(this) { SortOrder = Row.Crowd });
    }

    /// <summary>Below whoever is in the air.</summary>
    internal Picture? Shadow { get; } = Engine.Current.Assets.Find("battle/shadow");

    /// <summary>Behind whoever flies out of the picture.</summary>
    internal Picture? Trail { get; } = Engine.Current.Assets.Find("battle/trail");

    internal Dictionary<UnitBase, UnitView>.ValueCollection Views => _views.All;

    /// <summary>By how many seconds the picture is behind the fight.</summary>
    internal float Behind => _pace!.Unseen * _fight!.Clock.Delta;

    internal UnitView ViewOf(UnitBase unit) => _views.Of(unit);

    /// <summary>The field tells whoever counts what foes leave behind: the foe, its gold, and the item if it has dropped one.</summary>
    public event Action<EnemyUnit, long, int?>? FoePaid;

    /// <summary>Canvas units for a grown-up. People are always equally large; where the picture shows more of the field, they stand closer.</summary>
    public float Grownup { get; private set; } = Lens.Largest;

    /// <summary>How broad and how high a unit of the field looks beside people.</summary>
    internal Vector2 Unit => _world.Unit;

    /// <summary>From a place on the field to where layers that lie over all of it draw.</summary>
    internal Vector2 ToPicture(Vector2 place) => place * Unit * new Vector2(1, -1);

    /// <summary>How far helpers have come to the front, from 0 to 1: nobody of the staff stands there any more, and they fight on alone.</summary>
    internal float Forward { get; private set; }

    /// <summary>How far up from the lower edge of the screen buttons lie over the field. Everybody stands above them.</summary>
    public float Covered { get; set; }

    /// <summary>What hangs on these lies over the sky: somebody's words, and the call to tap.</summary>
    public IReadOnlyList<Node> Written { private get; set; } = [];

    /// <summary>How high above the line nothing lies over a stretch of the field.</summary>
    internal float Sky(float x, float half)
    {
        float left = ToCanvas(new(x - half, 0)).X, right = ToCanvas(new(x + half, 0)).X, lowest = Gauges;
        // By number, since these lists would leave their enumerators behind in every frame.
        for (int i = 0; i < Written.Count; i++)
            for (int j = 0; Written[i].IsShown && j < Written[i].Children.Count; j++)
                if (Spotlight.EdgesOf(Written[i].Children[j]) is var edges && edges.Left < right && edges.Right > left)
                    lowest = MathF.Max(lowest, edges.Bottom);
        return _world.FromCanvas(new(0, lowest)).Y;
    }

    /// <summary>Shows this fight from now on.</summary>
    public void Show(Fight fight)
    {
        (_fight, _lens, _pace) = (fight, new(fight, ViewOf), new(fight));
        _highlights = new(_pace, _things);
        // A smaller team has fewer cards below, and the ground then lies in the middle of what they leave free.
        _groundLine = GroundLine - (Define.OrganizationMaxEmployeeCount - fight.Skill.SkillList.Count) * StatusRow.Tall / 2;
        _views.LineUp(fight.Enemy.LineUp);
        Look();
    }

    /// <summary>Lets the fight go on by as many steps as this frame has.</summary>
    public void Step(Fight fight)
    {
        double seen = fight.Clock.Now - Behind;
        _pace!.Begin(Time.Delta);
        for (int i = 0; i < _pace.Steps; i++)
            fight.Step(Time.Delta);
        _passed = (float)(fight.Clock.Now - Behind - seen);
        _look.Step(_passed);
    }

    /// <summary>From the field to the canvas.</summary>
    public Vector2 ToCanvas(Vector2 place) => _world.ToCanvas(place);

    /// <summary>Strikes where the player taps. The blow is seen just there, even where the fight has the foe at a somewhat different place.</summary>
    public void Punch(SkillPunch skill, Vector2 finger)
    {
        _tapped = _world.FromCanvas(finger);
        skill.Punch(Aim(finger));
        _tapped = null;
    }

    /// <summary>
    /// The place of the fight that a tap means. Foes are drawn in rows, and not quite where the fight has them: a tap on what is seen of a foe means
    /// that foe.
    /// </summary>
    public Vector2 Aim(Vector2 finger)
    {
        var (place, order) = (_world.FromCanvas(finger), int.MinValue);
        foreach (var foe in _fight!.Enemy.EnemyUnitList)
            if (ViewOf(foe) is var view && view.SortOrder > order && view.ToFight(_world.FromCanvas(finger, view)) is var on && view.Covers(on))
                (place, order) = (on, view.SortOrder);
        return place;
    }

    protected override void OnLateUpdate()
    {
        float seconds = Time.Delta * float.Lerp(_pace?.Speed ?? 1, 1, Floating);
        _things.Step(seconds);
        _numbers.Step(seconds);
        _numbersOfCrowd.Step(seconds);
        _highlights?.Step(seconds);
        if (_lens is { IsOver: true })
        {
            _photo?.Step(seconds, Unit.X);
            _skillsLeft = MathF.Max(0, _skillsLeft - seconds / ClearSeconds);
        }
        Look();
        _sounds.Step();
    }

    void Look()
    {
        if (_lens is not { } lens || _pace is not { } pace || _highlights is not { } highlights)
            return;
        if (_fight is { State: BattleState.Battle } fight)
            Forward = Math.Clamp(Forward + (fight.Chara.IsStaffOut ? _passed : -_passed) / ForwardSeconds, 0, 1);
        lens.Follow(Width, _passed);
        float unit = lens.Unit * pace.Nearer;
        Grownup = Lens.Largest * pace.Nearer;
        _world.Unit = new(unit / Grownup, 1);
        float ground = Height - MathF.Max(_groundLine, Covered + Nearest) + pace.Jolt.Y, middle = lens.Middle + pace.Jolt.X / unit;
        (_landscape.Ground, _landscape.Zoom) = (ground - LandAbove * Grownup, Grownup / FarGrownup);
        // The land grows and shrinks with the people on it, around the middle of the picture.
        _landscape.Middle += (middle - _world.Camera.Position.X) * Unit.X * FarGrownup;
        _landscape.Light = highlights.LandLight;
        _world.Camera.HalfHeight = Height / 2 / Grownup;
        _world.Camera.Position = new(middle, (ground - Height / 2) / Grownup);
        foreach (var view in _views.All)
            view.Place();
        foreach (var view in _effects.Values)
        {
            view.Place();
            view.Opacity = _skillsLeft;
        }
    }

    /// <summary>Where whatever hits all foes is seen to come down: on the one whom ours attack.</summary>
    internal float Target => _fight!.Target.EnemyTarget is { } foe ? ViewOf(foe).Position.X : _lens!.Middle;

    /// <summary>Whether a place along the field is in the picture, or no farther beside it.</summary>
    internal bool Shows(float x, float beside) => Math.Abs(x - _world.Camera.X) < HalfWidth + beside;

    /// <summary>Where something that the picture cuts off would be seen whole.</summary>
    internal float Inside(float x, float half) =>
        Shows(x, half) ? _world.Camera.X + Math.Clamp(x - _world.Camera.X, half - HalfWidth, HalfWidth - half) : x;

    /// <summary>What the picture shows of the field to both sides.</summary>
    float HalfWidth => Width / 2 / (Grownup * Unit.X);

    internal Rgba LightOn(UnitView view) => _highlights!.LightOn(view);

    // What the fight reports.

    public void Entered(UnitBase unit)
    {
        var view = ViewOf(unit);
        view.Enter();
        view.Place();
    }

    public void Returned(CharacterBase unit)
    {
        var view = ViewOf(unit);
        if (!view.IsOfCrowd)
            _highlights!.Return(view);
        view.DropIn();
    }

    public void Appeared(SkillEffect effect)
    {
        if (!_effects.TryGetValue(effect, out var view))
            _effects[effect] = view = _world.Add(new EffectView(this, effect));
        view.Begin(_tapped);
    }

    public void Struck(in Spark spark)
    {
        var view = ViewOf(spark.Unit);
        _things.Spark(spark, view);
        _highlights!.Strike(view);
    }

    public void Hurt(UnitBase unit, int damage, bool isCritical)
    {
        var view = ViewOf(unit);
        view.Strike();
        NumbersOver(view).Hurt(damage, view, isCritical);
        if (unit.IsAlive)
            _sounds.Blow(view, damage / (float)unit.Param.MaxHp, isCritical);
        else
            Fall(view);
    }

    void Fall(UnitView fallen)
    {
        _highlights!.Fall(fallen);
        if (fallen.IsFoe)
            _lens!.Blow = fallen.Unit.Position.X;
    }

    public void Used(SkillBase skill)
    {
        var owner = ViewOf(skill.Owner);
        _highlights!.Call(skill, owner);
        _sounds.MakeRoom();
        if (skill is SkillCD_Reduction)
            _things.PlugIn(owner);
    }

    public void Landed(SkillBase skill, EnemyUnit foe) => _highlights!.Land(skill, ViewOf(foe));

    public void Paid(EnemyUnit foe, long gold, int? treasure) => FoePaid?.Invoke(foe, gold, treasure);

    public void Healed(UnitBase unit, int amount)
    {
        var view = ViewOf(unit);
        NumbersOver(view).Heal(amount, view);
    }

    Numbers NumbersOver(UnitView view) => view.IsHelper ? _numbersOfCrowd : _numbers;

    public void TimeStopped(float seconds) => _look.SetSkillTimeStopEffect(seconds);

    public void Dusty(UnitBase unit, int look)
    {
        if (ViewOf(unit) is { IsOfCrowd: false } runner) // a crowd would run in a cloud
            _things.Dust(runner, look);
    }

    public void Sounded(SeDefine sound, UnitBase from) => _sounds.Play(sound, ViewOf(from));

    public void Hums(SeDefine sound, UnitBase from) => _sounds.Play(sound, ViewOf(from), isLoop: true);

    public void Silenced(SeDefine sound) => _sounds.Silence(sound);

    /// <summary>
    /// The fight is over. Sounds that would go on for ever end, and so do all colours of skills. After a victory our people take their places for a
    /// photograph.
    /// </summary>
    public void Hush()
    {
        _sounds.EndHums();
        _look.End();
        _highlights?.End();
        if (_fight is { IsWon: true })
            _photo = new([.. _views.All.Where(view => view is { IsFoe: false, Unit.IsAlive: true } && Shows(view.Position.X, PhotoCall))],
                _fight.Camera.X, 2 * Lens.Photo);
    }

    protected override void OnDestroy() => _sounds.End();
}
