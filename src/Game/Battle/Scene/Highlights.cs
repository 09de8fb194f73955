namespace Q8206.World.Battle;

/// <summary>
/// Stresses what matters most in a fight: the clash of both sides, somebody's fall, a skill that is used and one that hits. The fight pauses or slows
/// down for it (<see cref="Pace"/>), a star appears behind everybody, and whoever uses a skill stands in the light.
/// </summary>
sealed class Highlights(Pace pace, SmallThings things)
{
    const float LandInShade = 0.45f, PeopleInShade = 0.64f, LightSeconds = 0.3f;

    const float StarSize = 0.8f, StarByJolt = 0.1f, Flash = 1, GreatFlash = 1.6f, ReturnStar = 1.6f;
    const int ReturnScraps = 16;

    UnitView? _caller;
    SkillBase? _called;
    float _shade;

    /// <summary>How much light lies on the landscape.</summary>
    public float LandLight => 1 - (1 - LandInShade) * _shade;

    public Rgba LightOn(UnitView view)
    {
        if (_shade == 0 || view == _caller)
            return Rgba.White;
        float light = 1 - (1 - PeopleInShade) * _shade;
        return Rgba.Of(light, light, light);
    }

    /// <param name="seconds">That have passed on the field.</param>
    public void Step(float seconds) => _shade = Math.Max(0, _shade - seconds / LightSeconds);

    /// <summary>The fight is over: the light is on again, whoever called last.</summary>
    public void End() => _shade = 0;

    /// <summary>A blow has landed.</summary>
    public void Strike(UnitView struck)
    {
        if (pace.TakeClash())
            Mark(Moment.SidesMeet, struck);
    }

    public void Fall(UnitView fallen)
    {
        if (MeaningOf(fallen.Unit) is { } moment)
            Mark(moment, fallen);
    }

    /// <summary>A colleague is back from lunch.</summary>
    public void Return(UnitView back) => things.Burst(back, ReturnStar, ReturnScraps);

    static Moment? MeaningOf(UnitBase fallen) => fallen switch
    {
        CharacterUnit { IsDouble: false } => Moment.ColleagueFalls,
        EnemyUnit foe when foe.Fight.Enemy.Bosses.Contains(foe) => Moment.Boss,
        EnemyUnit { Fight.Enemy: var foes } when foes.EnemyUnitList.Count == 1 && foes.SpawnedCount >= foes.LineUp.Count => Moment.LastFoe,
        _ => null,
    };

    /// <summary>Somebody uses his skill. The fight pauses only for those that the player starts himself.</summary>
    public void Call(SkillBase skill, UnitView owner)
    {
        bool isByHand = !skill.Owner.Fight.Skill.IsAuto;
        things.Flash(owner, isByHand ? GreatFlash : Flash);
        if (isByHand && pace.Mark(Moment.SkillCalled))
            (_called, _caller, _shade) = (skill, owner, 1);
    }

    /// <summary>It has reached somebody.</summary>
    public void Land(SkillBase skill, UnitView foe)
    {
        if (skill != _called)
            return;
        _called = null;
        Mark(Moment.SkillLands, foe);
    }

    /// <summary>The picture comes less close to giants, who fill it already.</summary>
    void Mark(in Moment moment, UnitView view)
    {
        if (pace.Mark(moment, MathF.Max(1, view.Unit.HeightScale)))
            things.Burst(view, StarSize + moment.Jolt * StarByJolt, moment.Scraps);
    }
}
