/*
 * Runs effects and skills inside a fight that Step moves on by seconds. Two tests borrow an effect
 * from fight.Effects, play its phases and count what the callbacks report. The last follows the
 * cooldown and the number of uses from the trip into the fight and back.
 */
using Q8206.Definition;
using Q8206.World.Battle;

namespace Game.Tests.Battle;

public class SkillTests : FightTest
{
    /// <summary>A missile, which hurts all the time.</summary>
    const string Missile = "BattleSkill_Missile00001";

    [Fact]
    public void An_effect_meets_each_foe_once_and_forgets_its_skill_when_it_is_given_back()
    {
        var fight = Begin(Slime, Goat);
        var met = new List<EnemyUnit>();
        var effect = fight.Effects.Take(Missile);
        effect.SetOnTriggerEnter(met.Add);
        effect.Play(SkillEffectState.Idle, isLoop: true);
        foreach (var foe in fight.Enemy.LineUp)
            foe.Param.TimeScale = 0;
        // The foes' time was stopped above, so they stay within reach of the effect for the whole
        // half second.
        effect.Position = fight.Enemy.LineUp[0].Body.Middle;
        Step(fight, 0.5f);
        Assert.Equal(fight.Enemy.LineUp, met); // they stand close together

        // Take hands out the same object again. It plays in the same place for the same time but
        // without a callback, so a count above 2 would mean that the old skill still hears it.
        fight.Effects.Release(effect);
        Assert.Same(effect, fight.Effects.Take(Missile));
        effect.Play(SkillEffectState.Idle, isLoop: true);
        effect.Position = fight.Enemy.LineUp[0].Body.Middle;
        Step(fight, 0.5f);
        Assert.Equal(2, met.Count);
    }

    [Fact]
    public void Phases_end_once_or_come_round_and_one_that_is_missing_is_over_at_once()
    {
        var fight = Begin(Slime);
        var ended = new List<string>();
        var effect = fight.Effects.Take("BattleEffect0008"); // has only an end
        // A phase the effect lacks completes inside Play itself, before any Step.
        effect.Play(SkillEffectState.Start, onComplete: () => ended.Add("start"));
        Assert.Equal(["start"], ended);
        effect.Play(SkillEffectState.End, onComplete: () => ended.Add("end"));
        Step(fight, 5);
        Assert.Equal(["start", "end"], ended);

        effect = fight.Effects.Take(Missile);
        effect.Play(SkillEffectState.Idle, isLoop: true, () => ended.Add("round"));
        Step(fight, 2);
        // Two entries are there from above, so this asks for 2 to 18 rounds in two seconds.
        Assert.InRange(ended.Count, 4, 20);
    }

    [Fact]
    public void A_skill_cools_down_counts_its_uses_and_leaves_both_to_the_trip()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        var chara = trip.Characters[0];
        (chara.SkillCool, chara.SkillUseTimes) = (2, 2);
        // The fight takes over the 2 seconds of cooldown left on the character. After 2.1 seconds
        // the skill has reported once that it is ready, and stands at exactly 0.
        var fight = Begin(trip);
        var skill = fight.Skill.SkillList[0];
        int ready = 0;
        skill.OnSkillCoolReset += () => ready++;
        Step(fight, 2.1f);
        Assert.Equal((1, 0f), (ready, skill.CurrentCool));
        Assert.True(skill.DoExecute());
        Assert.Equal(skill.Data.CoolDown(1), skill.CurrentCool);

        Kill(fight, fight.Enemy.LineUp[0]);
        Step(fight, 0.1f);
        // With the only foe dead, the character in the trip holds the uses counted in the fight
        // and the rest of the cooldown.
        Assert.Equal((skill.CurrentUseTimes, true), (chara.SkillUseTimes, chara.SkillCool > 0));
    }
}
