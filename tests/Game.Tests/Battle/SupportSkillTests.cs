/*
 * Checks skills that help the team: buffs, healing, calling back the fallen and shortening the
 * waits of others. The smaller tests build a skill by hand and watch the numbers of one unit
 * before, during and after it. The lunch and reboot tests instead take real members from the
 * tables, because they depend on how the skills of a whole team work together in a fight.
 */
using Q8206.World.Battle;

namespace Game.Tests.Battle;

public class SupportSkillTests : FightTest
{
    /// <summary>
    /// The id tells buffs apart: the same id renews a running buff, another one counts beside it.
    /// </summary>
    static SkillBuff Buff(Fight fight, uint id = 3) => new(new()
    {
        Id = id, Target = SkillBuffTarget.All,
        Levels = [new() { EffectName = "BattleEffect0006", DurationTime = 10, Attack = 10, Invincible = 1 }],
    }, fight.Chara.CharaUnitList[0]);

    [Fact]
    public void A_buff_counts_once_lasts_anew_and_takes_away_what_it_gave()
    {
        var fight = Stand(out _, Slime);
        var unit = fight.Chara.CharaUnitList[0].Param;
        unit.Attack = 95;
        var skill = Buff(fight);
        skill.DoExecute();
        // Attack is a percentage: 95 × 1.1 is 104.5, which becomes 104.
        Assert.Equal((104, 1), (unit.Attack, unit.Invincible));
        Step(fight, 3);
        skill.DoExecute();
        Assert.Equal((104, 1), (unit.Attack, unit.Invincible));
        // Counted from the second use, 9.9 seconds are still inside the ten, although the first
        // use would have ended long before.
        Step(fight, 9.9f);
        Assert.Equal(104, unit.Attack);
        Step(fight, 0.2f);
        Assert.Equal((95, 0), (unit.Attack, unit.Invincible));

        skill.DoExecute();
        // The first call finds the buff and the second finds nothing. The steps after it go past
        // the usual end, which must not take the bonus away a second time.
        Assert.Equal([true, false], Enumerable.Range(0, 2).Select(_ => fight.Buff.Remove(fight.Chara.CharaUnitList[0], skill.Data.Id)));
        Step(fight, 11);
        Assert.Equal((95, 0), (unit.Attack, unit.Invincible));
    }

    [Fact]
    public void Two_buffs_share_one_effect_and_both_end_with_whom_they_help()
    {
        var fight = Stand(out _, Slime);
        var unit = fight.Chara.CharaUnitList[0];
        Buff(fight).DoExecute();
        Buff(fight, 4).DoExecute();
        Assert.Equal(2, unit.Param.Invincible);
        // Both buffs name the same effect, so it is shown once while invincibility is counted
        // twice.
        Assert.Single(fight.Effects.Shown);
        unit.DoDieNonAnimation();
        Assert.Equal(0, unit.Param.Invincible);
        Step(fight, 0.1f);
        Assert.Empty(fight.Effects.Shown);
    }

    [Fact]
    public void Healing_a_group_heals_its_owner_too()
    {
        var fight = Stand(out _, Slime);
        var unit = fight.Chara.CharaUnitList[0];
        unit.Param.Hp = 1;
        int whole = unit.Param.MaxHp;
        new SkillRecovery(new() { Levels = [new() { EffectName = "BattleEffect0005", HealRate = 25 }] }, unit).DoExecute();
        // HealRate is a percentage of the greatest health, not of what is left: a quarter comes on
        // top of the single point.
        Assert.Equal(1 + whole / 4, unit.Param.Hp);
    }

    /// <summary>Started by itself, it waits until somebody is out, and a moment longer for whoever falls right after him.</summary>
    [Fact]
    public void Lunch_is_over_for_the_whole_team_as_soon_as_somebody_is_out()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        trip.Characters.Add(Member(Tables.WhoHas(SkillTemplate.Recovery)));
        var fight = Begin(trip);
        fight.Skill.IsAuto = true;
        var (colleague, nurse) = (fight.Chara.CharaUnitList[0], fight.Skill.SkillList[1]);
        (fight.Enemy.LineUp[0].Param.Invincible, colleague.Param.Invincible) = (1, 1);
        Step(fight, nurse.TotalCool + 1);
        Assert.Equal((0, false), (nurse.CurrentCool, nurse.IsOfUse));

        colleague.DoDieNonAnimation();
        // The skill is of use now but holds back for a moment. It starts between 0.5 and 1.5
        // seconds after the fall, and then has no use left because the colleague is back.
        Step(fight, 0.5f);
        Assert.Equal((0, true), (nurse.CurrentCool, nurse.IsOfUse));
        Step(fight, 1);
        Assert.Equal((true, false), (nurse.CurrentCool > 0, nurse.IsOfUse));
        float rate = ((MasterSkillDataRecovery)nurse.Data).GetLvData(1).HealRate;
        Assert.Equal((int)(colleague.Param.MaxHp * rate * 0.01f), colleague.Param.Hp);
        Assert.Contains(colleague, fight.Chara.AllAliveList);
    }

    [Fact]
    public void Rebooting_makes_all_others_ready_sooner()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        int who = Tables.WhoHas(SkillTemplate.CD_Reduction);
        trip.Characters.Clear();
        trip.Characters.AddRange([Member(who), .. Tables.CharacterProfileMaster.Keys.Where(id => id != who).Take(3).Select(id => Member(id))]);
        // The waits cover each case: the reboot itself, a skill already ready, one with less left
        // than is taken off, which stops at 0, and one with more.
        foreach (var (member, cool) in trip.Characters.Zip([0f, 0, 1, 30]))
            member.SkillCool = cool;
        var skills = Begin(trip).Skill.SkillList;
        var ready = new List<SkillBase>();
        foreach (var skill in skills)
            skill.OnSkillCoolReset += () => ready.Add(skill);
        var reboot = Assert.IsType<SkillCD_Reduction>(skills[0]);
        reboot.DoExecute();
        float sooner = ((MasterSkillDataCD_Reduction)reboot.Data).GetLvData(1).FastForward;
        Assert.Equal([reboot.TotalCool, 0, 0, 30 - sooner], skills.Select(skill => skill.CurrentCool));
        // The skill that had no wait left is reported as ready, too, but neither the reboot itself
        // nor the one still cooling.
        Assert.Equal([skills[1], skills[2]], ready);
    }
}
