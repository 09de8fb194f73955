namespace Q8206.World.Battle;

/// <summary>What makes a moment of a fight larger than the others.</summary>
/// <param name="Weight">Shortly after one moment only a weightier one counts.</param>
/// <param name="Stop">Seconds for which everything holds its breath.</param>
/// <param name="Slow">Seconds of slow motion after that.</param>
/// <param name="Jolt">Canvas units by which the picture jumps.</param>
/// <param name="Nearer">Share by which the picture comes nearer meanwhile.</param>
/// <param name="Scraps">How much paper flies.</param>
readonly record struct Moment(int Weight, float Stop, float Slow = 0, float Jolt = 0, float Nearer = 0, int Scraps = 0)
{
    public static readonly Moment
        SidesMeet = new(1, 0.1f, Jolt: 10, Nearer: 0.05f),
        ColleagueFalls = new(2, 0.09f, Jolt: 8),
        SkillCalled = new(3, 0.22f),
        SkillLands = new(4, 0.12f, Jolt: 16, Nearer: 0.07f),
        LastFoe = new(5, 0.12f, 0.45f, 14, 0.14f),
        Boss = new(6, 0.2f, 0.9f, 22, 0.22f, 40);
}

/// <summary>
/// How many steps a fight makes in each frame: two while the sides still run towards each other, and none or few for a moment when something great
/// happens. The steps themselves are always the same, so that none of this changes how the fight goes.
/// </summary>
sealed class Pace(Fight fight)
{
    /// <summary>Between the bodies of both sides: from here on they hurry, and after so much running their clash is a moment.</summary>
    const float Apart = 1.2f, FarApart = 2.5f;

    /// <summary>Seconds after a moment in which only a weightier one counts.</summary>
    const float Rest = 1.2f;

    /// <summary>Steps in a frame while the sides run towards each other, and frames for a step in slow motion.</summary>
    const int Hurry = 2, SlowFrames = 3;

    const float JoltSeconds = 0.3f, NearerRate = 18, BackRate = 6;

    /// <summary>While the player places such blows, the fight does not hurry: he reaches every foe, and has only some seconds.</summary>
    readonly SkillPunch[] _blows = [.. fight.Skill.SkillList.OfType<SkillPunch>()];

    Moment _last;
    float _since = Rest, _stop, _slow, _jolt, _nearerGoal, _nearer;
    int _frame;
    bool _comesFromAfar;

    /// <summary>How far the picture is thrown from its place.</summary>
    public Vector2 Jolt => _jolt * MathF.Max(0, 1 - _since / JoltSeconds) * new Vector2(MathF.Sin(_since * 95), MathF.Cos(_since * 71));

    /// <summary>How many times larger it is.</summary>
    public float Nearer => 1 + _nearer;

    /// <param name="size">Of whom it is about: a giant is near enough.</param>
    /// <returns>Whether it counts.</returns>
    public bool Mark(in Moment moment, float size = 1)
    {
        if (_since < Rest && moment.Weight <= _last.Weight)
            return false;
        (_last, _since) = (moment, 0);
        (_stop, _slow, _jolt, _nearerGoal) = (moment.Stop, moment.Slow, moment.Jolt, moment.Nearer / MathF.Sqrt(size));
        Steps = 0;
        return true;
    }

    /// <summary>Whether a blow is the first after a long run towards each other.</summary>
    public bool TakeClash()
    {
        bool isClash = _comesFromAfar;
        _comesFromAfar = false;
        return isClash;
    }

    /// <summary>How many steps the fight makes in this frame. A great moment sets it to 0 at once, and no further step is made.</summary>
    public int Steps { get; private set; } = 1;

    /// <summary>The part of the last step that is still to be seen: in slow motion the picture takes several frames for one.</summary>
    public float Unseen { get; private set; }

    /// <summary>How fast the fight is seen: 0 while everything holds its breath, 1 as usual.</summary>
    public float Speed => _stop > 0 ? 0 : _slow > 0 ? 1f / SlowFrames : 1;

    /// <summary>Another frame. In a pause there is none.</summary>
    public void Begin(float seconds)
    {
        if (seconds > 0)
            Steps = Count(seconds);
    }

    int Count(float seconds)
    {
        _since += seconds;
        _frame++;
        bool isStill = _stop > 0, isSlow = !isStill && _slow > 0;
        if (isStill)
            _stop -= seconds;
        else
            _slow -= seconds;
        bool isMoment = isStill || isSlow;
        Unseen = Math.Max(0, isSlow && _frame % SlowFrames == 0 ? 1 - 1f / SlowFrames : Unseen - 1f / SlowFrames);
        _nearer += ((isMoment ? _nearerGoal : 0) - _nearer) * Math.Min(1, (isMoment ? NearerRate : BackRate) * seconds);
        if (isStill)
            return 0;
        if (isSlow)
            return _frame % SlowFrames == 0 ? 1 : 0;
        if (fight.State is not BattleState.Battle)
            return 1;
        float gap = Gap();
        _comesFromAfar |= gap > FarApart;
        return gap > Apart && !Array.Exists(_blows, static blows => blows.Count > 0) ? Hurry : 1;
    }

    /// <summary>Between the bodies of both sides; endless while the next foes are still on their way.</summary>
    float Gap()
    {
        var ours = Reach(fight.Chara.AllAliveList);
        var foes = Reach(fight.Enemy.EnemyUnitList);
        return Math.Max(foes.Min - ours.Max, ours.Min - foes.Max);
    }

    static (float Min, float Max) Reach<T>(UnitList<T> units) where T : UnitBase
    {
        var (min, max) = (float.MaxValue, float.MinValue);
        foreach (var unit in units)
            (min, max) = (Math.Min(min, unit.Body.Min.X), Math.Max(max, unit.Body.Max.X));
        return (min, max);
    }
}
