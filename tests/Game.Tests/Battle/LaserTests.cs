/*
 * Tests the beam skill against frozen foes at fixed places, counting the hits that the fight
 * reports. Laser builds the skill for the first character and Stand arranges the field; the tests
 * then execute the beam, step through its charge and its duration, and check who was hit, how
 * often, and that nothing remains.
 */
using Q8206.World.Battle;

namespace Game.Tests.Battle;

public class LaserTests : FightTest
{
    static SkillLaser Laser(Fight fight, float seconds = 3, bool isHitFirstOne = false) => new(new()
    {
        Width = 1.2f, IsHitFirstOne = isHitFirstOne, LaserTextureName = "Line1", NoiseTextureName = "Noise",
        HeadEffectName = "BattleSkill_LaserHead00001", TrailEffectName = "BattleSkill_LaserTrail00001", HitEffectName = "BattleSkill_LaserHit00001",
        Levels = [new() { DurationTime = seconds, DamageRate = 2, Length = 9 }],
    }, fight.Chara.CharaUnitList[0]);

    /// <summary>
    /// Takes no foes, so a call with them still reaches the method of the base class. With the
    /// owner at 0 and a beam of 9, the foes at 4 and 2 are within reach, the one at 12 is too far
    /// and the one at -3 is behind him.
    /// </summary>
    static Fight Stand(out List<(UnitBase Unit, int Damage)> hits)
    {
        var fight = Stand(out hits, Slime, Slime, Slime, Slime);
        var owner = fight.Chara.CharaUnitList[0];
        (owner.Param.Attack, owner.Position) = (100, default);
        foreach (var (foe, x) in fight.Enemy.LineUp.Zip([4f, 2, 12, -3]))
            (foe.Param.Hp, foe.Position) = (100_000, new(x, 0));
        return fight;
    }

    [Theory]
    [InlineData(3, 15, 40)]
    [InlineData(0.5f, 3, 80)]
    public void A_beam_hurts_all_whom_it_reaches_several_times_a_second(float seconds, int ticks, int damage)
    {
        var fight = Stand(out var hits);
        Laser(fight, seconds).DoExecute();
        // The 2 seconds on top leave room for the charge before the beam and for its
        // disappearance.
        Step(fight, seconds + 2);
        Assert.All(hits, hit => Assert.Equal(damage, hit.Damage));
        Assert.Equal([(fight.Enemy.LineUp[0], ticks), (fight.Enemy.LineUp[1], ticks)], hits.CountBy(hit => (EnemyUnit)hit.Unit).Select(pair =>
            (pair.Key, pair.Value)));
        Assert.Empty(fight.Effects.Shown);
        Assert.False(fight.Chara.CharaUnitList[0].Has(UnitState.Skill));
    }

    [Fact]
    public void A_beam_can_end_at_the_nearest_foe_and_begins_anew_without_a_charge()
    {
        var fight = Stand(out var hits);
        var laser = Laser(fight, isHitFirstOne: true);
        laser.DoExecute();
        Step(fight, 1);
        int before = hits.Count;
        laser.DoExecute();
        // No step has passed since the second call, so this hit proves that the beam skips the
        // charge. It is also the first of the 15 that a full 3 seconds bring.
        Assert.Equal(before + 1, hits.Count);
        Step(fight, 5);
        Assert.Equal(before + 15, hits.Count);
        Assert.All(hits, hit => Assert.Same(fight.Enemy.LineUp[1], hit.Unit));
    }

    [Theory] // while it charges, while it shines, and when its owner is brought back at the same moment
    [InlineData(0.2f, false)]
    [InlineData(0.2f, true)]
    [InlineData(1, true)]
    public void A_beam_ends_with_its_owner(float after, bool isBack)
    {
        var fight = Stand(out var hits);
        Laser(fight).DoExecute();
        Step(fight, after);
        var owner = fight.Chara.CharaUnitList[0];
        owner.DoDieNonAnimation();
        // Revival is called only if isBack is set, and must then succeed. No step lies between
        // death and return, so the beam has to end although its owner is alive again at the next
        // frame.
        Assert.Equal(isBack, isBack && owner.Revival(1));
        hits.Clear();
        Step(fight, 1);
        Assert.Empty(hits);
        Assert.Empty(fight.Effects.Shown);
    }
}
