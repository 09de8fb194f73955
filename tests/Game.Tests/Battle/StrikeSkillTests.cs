/*
 * Checks skills that strike an area: zones, pillars, thunder, shouts and stamps. Each test makes a
 * fight with Stand, builds the skill straight from made-up master data and executes it for the
 * first member. Results are read from the list of hits, which Stand hands out, or from the effects
 * that the fight shows, where position and state tell what the skill has planned.
 */
using Q8206.World.Battle;

namespace Game.Tests.Battle;

public class StrikeSkillTests : FightTest
{
    /// <summary>
    /// Attack 200 × rate 1.5 is 300. In the long zone five ticks a second share this, 60 each,
    /// which makes 15 ticks in 3 seconds. Half a second has room for 2.5 ticks, so the two that
    /// happen deal 300 / 2.5 = 120.
    /// </summary>
    [Theory]
    [InlineData(3, 15, 60)]
    [InlineData(0.5f, 2, 120)]
    public void A_zone_hurts_whoever_stands_in_it_several_times_a_second(float seconds, int ticks, int damage)
    {
        var fight = Stand(out var hits, Slime, Slime);
        var owner = fight.Chara.CharaUnitList[0];
        owner.Param.Attack = 200;
        // The second slime stands at 9, outside the range of 5, and must not appear among the
        // hits.
        foreach (var (foe, x) in fight.Enemy.LineUp.Zip([0f, 9]))
            (foe.Param.Hp, foe.Position) = (100_000, new(x, 0));
        new SkillDamageZone(new()
        {
            Levels = [new() { EffectName = "BattleEffect0009", DurationTime = seconds, DamageRate = 1.5f, Range = 5, Count = 6, Scale = 1 }],
        }, owner).DoExecute();
        Step(fight, seconds + 2);
        Assert.Equal(Enumerable.Repeat(((UnitBase)fight.Enemy.LineUp[0], damage), ticks), hits);
        Assert.Empty(fight.Effects.Shown);
    }

    /// <summary>With relics the skill can be ready again while it is still acting.</summary>
    [Fact]
    public void The_end_of_a_zone_also_stops_the_placing_of_the_next_one()
    {
        var fight = Stand(out _, Slime);
        var skill = new SkillDamageZone(new()
        {
            Levels = [new() { EffectName = "BattleEffect0009", DurationTime = 1, Range = 5, Count = 30, Scale = 1 }],
        }, fight.Chara.CharaUnitList[0]);
        skill.DoExecute();
        Step(fight, 0.9f);
        skill.DoExecute();
        // The first zone ended 0.7 seconds ago while the second is still open. With 30 to place,
        // ten at most may be left, so the placing has to stop with the end of the first.
        Step(fight, 0.8f);
        Assert.InRange(fight.Effects.Shown.Count(static effect => effect.State is not SkillEffectState.End), 1, 10);
    }

    [Fact]
    public void Pillars_stand_before_their_owner_and_rise_one_after_the_other()
    {
        var fight = Stand(out _, Slime);
        var owner = fight.Chara.CharaUnitList[0];
        owner.SetDirectionForce(-1);
        owner.Position = new(5.5f, 0);
        new SkillPillar(new()
        {
            SpawnPos = SkillSpawnPosition.CharacterPosition, ColumnDelay = 0.2f, RowDelay = 0.1f,
            Levels = [new() { EffectName = "BattleEffect0010", Column = 3, ColumnSpace = 2, Row = 2, RowSpace = 1 }],
        }, owner).DoExecute();
        var pillars = fight.Effects.Shown.ToArray();
        // Columns run in the direction the owner faces, here to the left in steps of 2, and each
        // column is filled upwards before the next one.
        Assert.Equal([new(2, 0), new(2, 1), new(0, 0), new(0, 1), new(-2, 0), new Vector2(-2, 1)], pillars.Select(pillar => pillar.Position));
        // The last pillar is in the third column and second row, so it waits 2 × 0.2 + 0.1 = 0.5
        // seconds. The checks fall just before and just after that.
        Step(fight, 0.48f);
        Assert.Equal(SkillEffectState.Start, pillars[5].State);
        Step(fight, 0.05f);
        Assert.Equal(SkillEffectState.End, pillars[5].State);
    }

    /// <summary>Each enemy near the middle is struck once. Half of the other strikes hit them, too, and the rest fall anywhere.</summary>
    [Theory]
    [InlineData(1, 4, 3)]
    [InlineData(2, 5, 4)]
    [InlineData(0, 3, 0)]
    public void Thunder_finds_foes_near_the_middle(int near, int count, int expected)
    {
        // With one foe near and four strikes, one is aimed at him and half of the other three,
        // rounded up to two, hit him as well: 3. With two near and five strikes it is 2 + 2 = 4.
        var fight = Stand(out _, Slime, Slime, Slime);
        foreach (var (i, foe) in fight.Enemy.LineUp.Index())
            foe.Position = new(i < near ? 0.25f : 100, 0);
        new SkillThunder(new() { Levels = [new() { EffectName = "BattleEffect0014", Count = count, Range = 5 }] }, fight.Chara.CharaUnitList[0])
            .DoExecute();
        Assert.Equal(count, fight.Effects.Shown.Count);
        // Strikes that fall anywhere are spread over the range, so this exact position marks those
        // aimed at a foe.
        Assert.Equal(expected, fight.Effects.Shown.Count(strike => strike.Position.X == 0.25f));
        Assert.All(fight.Effects.Shown, strike => Assert.InRange(strike.Position.X, -5, 5));
    }

    [Fact]
    public void Thunder_follows_whom_it_has_struck()
    {
        var fight = Stand(out _, Slime, Slime, Slime);
        var bolt = new MasterSkillLevelDataThunder { EffectName = "BattleEffect0014", Count = 1, Range = 100 };
        new SkillThunder(new() { Delay = 0.1f, LoopCount = 3, Tracking = true, Levels = [bolt] }, fight.Chara.CharaUnitList[0]).DoExecute();
        float[] first = [.. fight.Enemy.LineUp.Select(foe => foe.Position.X)];
        int struck = Array.IndexOf(first, fight.Effects.Shown[0].Position.X);
        fight.Enemy.LineUp[struck].Position += new Vector2(1, 0);
        // Later than the second strike at 0.1 and before a third, so the last effect is the one
        // that has to follow the foe to his new place.
        Step(fight, 0.15f);
        Assert.Equal(first[struck] + 1, fight.Effects.Shown[^1].Position.X);
    }

    [Fact]
    public void What_a_skill_does_more_to_a_race_only_this_race_feels()
    {
        var fight = Stand(out var hits, Slime, Goat);
        var shout = new MasterSkillLevelDataVoice
        {
            EffectName = "BattleEffect0011", DamageRate = 1, ExtraDamageType = ExtraDamage.Slime, ExtraDamageRate = 1,
        };
        new SkillVoice(new() { Levels = [shout] }, fight.Chara.CharaUnitList[0]).DoExecute();
        // For the slime the extra rate is added to the usual one, 1 + 1, so he loses twice as much
        // as the goat.
        Assert.Equal(2 * hits[1].Damage, hits[0].Damage);
    }

    [Fact]
    public void A_shout_hits_everybody_even_when_it_kills()
    {
        var fight = Stand(out var hits, Slime, Goat, Slime);
        var owner = fight.Chara.CharaUnitList[0];
        owner.Param.Attack = 100_000;
        new SkillVoice(new() { Levels = [new() { EffectName = "BattleEffect0011", DamageRate = 1 }] }, owner).DoExecute();
        // Foes leave EnemyUnitList as they die, in the middle of the shout. LineUp keeps them, so
        // it shows that nobody was skipped.
        Assert.Equal(fight.Enemy.LineUp, hits.Select(hit => hit.Unit));
        Assert.Empty(fight.Enemy.EnemyUnitList);
    }

    [Fact]
    public void A_stamp_prints_no_mirror_writing_when_its_owner_looks_to_the_left()
    {
        var fight = Stand(out _, Slime);
        var owner = fight.Chara.CharaUnitList[0];
        owner.SetDirectionForce(-1);
        new SkillOmnipotentAttack(new() { Levels = [new() { EffectName = "BattleEffect0008", DamageRate = 1 }] }, owner).DoExecute();
        // A negative horizontal scale would mirror the writing, so the effect must not take over
        // the direction of its owner.
        Assert.True(Assert.Single(fight.Effects.Shown).Scale.X > 0);
    }
}
