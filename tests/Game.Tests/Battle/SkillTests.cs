/*
 * Covers the life of skills in a fight: how their effects touch foes, how they cool down, count
 * uses, start by themselves and hand their state to the trip. Most tests build a trip, begin a
 * fight from it, set health and time scales by hand, and then step the clock between checks. What
 * must outlast a battle is read from the trip or from a second fight begun with it. BeginWith
 * prepares the common case of one skill against foes that stand still.
 */
using Q8206.World.Battle;
using Q8206.World.Data;
using Stage.Skeletons;

namespace Game.Tests.Battle;

public class SkillTests : FightTest
{
    /// <summary>The effect of a missile, which can hurt all the time.</summary>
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
        // With their time scale at 0 the foes stay where they are, so one effect placed on the
        // first can reach both.
        effect.Position = fight.Enemy.LineUp[0].Body.Middle;
        Step(fight, 0.5f);
        Assert.Equal(fight.Enemy.LineUp, met); // they stand close together

        fight.Effects.Release(effect);
        // Released effects are used again, so the same object comes back. No handler is set this
        // time: if the old one had survived the release, the list would grow beyond two.
        Assert.Same(effect, fight.Effects.Take(Missile));
        effect.Play(SkillEffectState.Idle, isLoop: true);
        effect.Position = fight.Enemy.LineUp[0].Body.Middle;
        Step(fight, 0.5f);
        Assert.Equal(2, met.Count);
    }

    [Fact]
    public void A_phase_of_an_effect_ends_once_or_repeats_and_a_missing_one_ends_at_once()
    {
        var fight = Begin(Slime);
        var ended = new List<string>();
        var effect = fight.Effects.Take("BattleEffect0008"); // has only an end
        // The missing phase completes inside Play itself, before any step, so whoever waits for
        // the callback is not left hanging.
        effect.Play(SkillEffectState.Start, onComplete: () => ended.Add("start"));
        Assert.Equal(["start"], ended);
        effect.Play(SkillEffectState.End, onComplete: () => ended.Add("end"));
        Step(fight, 5);
        Assert.Equal(["start", "end"], ended);

        effect = fight.Effects.Take(Missile);
        effect.Play(SkillEffectState.Idle, isLoop: true, () => ended.Add("round"));
        Step(fight, 2);
        // Two entries are there from before, so at least two rounds must have ended in two
        // seconds. A looping phase reports each round, unlike the single end above.
        Assert.InRange(ended.Count, 4, 20);
    }

    [Fact]
    public void A_skill_cools_down_counts_its_uses_and_leaves_both_to_the_trip()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        var chara = trip.Characters[0];
        (chara.SkillCool, chara.SkillUseTimes) = (2, 2);
        var fight = Begin(trip);
        var skill = fight.Skill.SkillList[0];
        int ready = 0;
        skill.OnSkillCoolReset += () => ready++;
        // The trip says two seconds are left, so after 2.1 the wait is over. The event must have
        // come once, not in each later frame as well.
        Step(fight, 2.1f);
        Assert.Equal((1, 0f), (ready, skill.CurrentCool));
        Assert.True(skill.DoExecute());
        Assert.Equal(skill.Data.CoolDown(1), skill.CurrentCool);

        // Killing the last foe ends the fight, and the following step is what carries the cooldown
        // and the uses back to the trip.
        Kill(fight, fight.Enemy.LineUp[0]);
        Step(fight, 0.1f);
        Assert.Equal((skill.CurrentUseTimes, true), (chara.SkillUseTimes, chara.SkillCool > 0));
    }

    [Fact]
    public void The_great_stamp_hits_every_foe_once_by_hand_and_by_itself()
    {
        var trip = Trip(EnemyGroup.Normal, Slime, Goat);
        trip.Characters[0] = Member(SkillTemplate.OmnipotentAttack);
        trip.Characters[0].SkillCool = 0;
        var fight = Begin(trip);
        foreach (var foe in fight.Enemy.LineUp)
            (foe.Param.TimeScale, foe.Param.Hp) = (0, 100_000);
        // Foes and owner stand still in time, so lost health can come from the skill alone. The
        // skill has its own time and still runs.
        fight.Chara.CharaUnitList[0].Param.TimeScale = 0;
        fight.Skill.IsAuto = true;
        Step(fight, 1.5f);
        var skill = fight.Skill.SkillList[0];
        Assert.InRange(skill.CurrentCool, 1, skill.TotalCool);
        int[] once = [.. fight.Enemy.LineUp.Select(foe => 100_000 - foe.Param.Hp)];
        Assert.All(once, lost => Assert.True(lost > 0));

        fight.Skill.IsAuto = false;
        skill.DoExecute();
        Step(fight, 1.5f);
        // The loss is counted from the start, so it holds both stamps: at least one point more
        // than the first took, and at most four times as much.
        Assert.All(fight.Enemy.LineUp.Zip(once), pair => Assert.InRange(100_000 - pair.First.Param.Hp, pair.Second + 1, pair.Second * 4));
    }

    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(2, false)] // others fight on until it is ready
    public void A_skill_lay_idle_only_if_it_was_ready_before_its_owner_fell(float cool, bool wasReady)
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        trip.Characters.Add(Member(2));
        (trip.Characters[0].SkillCool, trip.Characters[1].SkillCool) = (cool, 0);
        var fight = Begin(trip);
        fight.Enemy.LineUp[0].Param.Hp = 1_000_000;
        Step(fight, 1);
        Kill(fight, fight.Chara.CharaUnitList[0]);
        // A skill goes on cooling while its owner is down: 1 + 1.5 seconds is more than 2, so both
        // rows store 0. They differ in what was left when he fell, nothing in the first row and
        // one second in the second.
        Step(fight, 1.5f);
        Kill(fight, fight.Chara.CharaUnitList[1]);
        Step(fight, 0.1f);
        Assert.Equal((0, wasReady), (trip.Characters[0].SkillCool, trip.WereSkillsReady));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // his skill lay idle
    public void A_skill_did_not_lie_idle_while_nobody_needed_it(bool hasColleague)
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        trip.Characters[0] = Member(SkillTemplate.Recovery);
        if (hasColleague)
            trip.Characters.Add(Member(2));
        foreach (var member in trip.Characters)
            member.SkillCool = 0;
        var fight = Begin(trip);
        Step(fight, 0.1f);
        foreach (var chara in fight.Chara.CharaUnitList)
            Kill(fight, chara);
        Step(fight, 0.1f);
        // On his own, the owner of the recovery skill had nobody to call back, so his ready skill
        // does not count as idle. With a colleague, whose skill also had no wait left, the flag is
        // set.
        Assert.Equal((BattleState.End, hasColleague), (fight.State, trip.WereSkillsReady));
    }

    [Fact]
    public void A_skill_that_became_ready_while_its_owner_was_gone_starts_by_itself_when_he_is_back()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        trip.Characters.Add(Member(2));
        trip.Characters[0].SkillCool = 2;
        var fight = Begin(trip);
        (fight.Enemy.LineUp[0].Param.Hp, fight.Skill.IsAuto) = (1_000_000, true);
        Step(fight, 1.5f);
        var owner = fight.Chara.CharaUnitList[0];
        Kill(fight, owner);
        // Half a second was left when the owner fell, so the wait runs out during this second.
        // Automatic use must hold back while he is gone, which the cooldown of 0 shows.
        Step(fight, 1);
        var skill = fight.Skill.SkillList[0];
        Assert.Equal(0, skill.CurrentCool);
        // No step follows before the check, so the return itself has to start the skill and set
        // the full wait.
        owner.Revival(100);
        Assert.Equal(skill.TotalCool, skill.CurrentCool);
    }

    [Fact]
    public void Relics_shorten_the_wait_for_a_fallen_worker_and_now_and_then_for_a_use()
    {
        int who = Tables.WhoHas(SkillTemplate.OmnipotentAttack),
            worker = Tables.WorkerMaster.Values.First(worker => worker.EmployeeId == who).WorkerId;
        var fight = Begin(new RunState
        {
            WorldId = 1, StageId = 1, Characters = [Member(who)], BattleData = Trip(EnemyGroup.Normal, Slime).BattleData,
            Employees = new Dictionary<int, UserCharacterData> { [who] = new() { Id = who, Level = 1, CareerCount = 1, WorkerIds = [worker] } },
            HiddenTreasures = new HashSet<int>
            {
                (int)HiddenTreasureEvent.DuringBattle_ReduceSkillCoolTime_WorkerDead,
                (int)HiddenTreasureEvent.DuringBattle_ReduceSkillCoolTime_UseSkill,
            },
        });
        var skill = fight.Skill.SkillList[0];
        float full = skill.Data.CoolDown(1);
        int returned = 0;
        for (int i = 0; i < 1000; i++)
        {
            // DoExecute does not ask whether the wait is over, so it can be called a thousand
            // times in a row. Each use sets the wait anew, either in full or, when the relic acts,
            // to a tenth of it.
            skill.DoExecute();
            returned += skill.CurrentCool < full ? 1 : 0;
            Assert.True(MathF.Round(skill.CurrentCool / full, 3) is 0.1f or 1);
        }
        Assert.Equal(fight.Data.ShareOf(HiddenTreasureEvent.DuringBattle_ReduceSkillCoolTime_UseSkill), returned / 1000f, 0.03f);

        float before = skill.CurrentCool;
        Kill(fight, fight.Chara.CharaUnitList[0].Workers[0]);
        // The relic takes a share of the full cooldown, not of what is left. The last use may have
        // left just a tenth, hence the floor at 0 in the check.
        float sooner = fight.Data.ShareOf(HiddenTreasureEvent.DuringBattle_ReduceSkillCoolTime_WorkerDead) * full;
        Assert.Equal(Math.Max(before - sooner, 0), skill.CurrentCool, 0.001f);

        before = skill.CurrentCool;
        // The death of a double of the worker must not count as the death of a worker, or calling
        // doubles would shorten the wait.
        Kill(fight, fight.Guests.CallDouble(fight.Chara.CharaUnitList[0].Workers[0], 1, 1, new(0, 9, "BattleEffect0007")));
        Assert.Equal(before, skill.CurrentCool);
    }

    /// <summary>
    /// Begins a fight whose first member has the given skill. He cannot be thrown back, and the
    /// foes are frozen with 100,000 health each, so callers read the damage as 100,000 less the
    /// health that is left.
    /// </summary>
    static Fight BeginWith(SkillTemplate skill, params int[] foes)
    {
        var trip = Trip(EnemyGroup.Normal, foes);
        trip.Characters[0] = Member(skill);
        var fight = Begin(trip);
        fight.Chara.CharaUnitList[0].Param.HitbackRate = 0;
        foreach (var foe in fight.Enemy.LineUp)
            (foe.Param.TimeScale, foe.Param.Hp) = (0, 100_000);
        return fight;
    }

    [Fact]
    public void Blows_add_up_and_hit_where_the_player_taps_and_unused_ones_hit_somewhere_in_view()
    {
        var fight = BeginWith(SkillTemplate.Punch, Slime);
        var skill = Assert.IsType<SkillPunch>(fight.Skill.SkillList[0]);
        skill.DoExecute();
        int once = skill.Count;
        Step(fight, 1);
        skill.DoExecute();
        // A second use adds its blows to those left over, but the time starts again at 6 instead
        // of adding up: one second had already passed.
        Assert.Equal((2 * once, 6f), (skill.Count, skill.Time));

        skill.Punch(fight.Enemy.LineUp[0].Body.Middle);
        Step(fight, 0.4f);
        Assert.True(fight.Enemy.LineUp[0].Param.Hp < 100_000);
        // These taps land far from the foe and serve to use up blows until two remain.
        while (skill.Count > 2)
            skill.Punch(new(-50, 0));
        // 0.4 + 5.55 makes 5.95 of the 6 seconds, so the two blows are still unused. Just after
        // that they must strike without a tap, near the camera and not higher than 3.
        Step(fight, 5.55f);
        Assert.Equal(2, skill.Count);
        while (skill.Count > 0)
            Step(fight, 1 / 60f);
        Assert.Equal(2, fight.Effects.Shown.Count);
        Assert.All(fight.Effects.Shown, blow =>
        {
            Assert.InRange(blow.Position.X - fight.Camera.X, -5.1f, 5.1f);
            Assert.InRange(blow.Position.Y, 0, 3);
        });
    }

    [Fact]
    public void A_skill_without_uses_left_has_none_in_the_next_battle()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        trip.Characters[0] = Member(SkillTemplate.SuperDash);
        trip.Characters[0].SkillUseTimes = 2;
        var fight = Begin(trip);
        var skill = fight.Skill.SkillList[0];
        // The three calls follow each other without a step. The third is refused because both uses
        // are spent, not because of the cooldown, which does not stop the second.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => skill.DoExecute()));
        Kill(fight, fight.Enemy.LineUp[0]);
        Step(fight, 0.1f);
        Assert.True(Begin(trip).Skill.SkillList[0].IsUsedUp);
    }

    [Theory] // an enemy to the right, one to the left and high up, and none
    [InlineData(4f, 0)]
    [InlineData(-4f, 2)]
    [InlineData(null, 0)]
    public void The_parcel_dash_draws_back_hits_one_foe_at_most_and_leaves_its_owner_on_his_feet(float? ahead, float up)
    {
        var fight = BeginWith(SkillTemplate.SuperDash, Slime, Slime);
        var owner = fight.Chara.CharaUnitList[0];
        Step(fight, 0.1f);
        var (target, other) = (fight.Enemy.LineUp[0], fight.Enemy.LineUp[1]);
        // Far out of the way, so that a hit on this foe would show that the dash strikes more than
        // its target.
        other.Position = new(60, 0);
        if (ahead is { } away)
            target.Position = owner.Position + new System.Numerics.Vector2(away, up);
        else
            foreach (var foe in fight.Enemy.LineUp)
                Kill(fight, foe);
        // A comparison with null is false, so without a target the way is to the right. Drawing
        // back means moving against this sign.
        float from = owner.Position.X, way = ahead < 0 ? -1 : 1;
        fight.Skill.SkillList[0].DoExecute();
        Step(fight, 0.2f);
        Assert.True((owner.Position.X - from) * way < -0.1f);
        Step(fight, 1);
        Assert.False(owner.Has(UnitState.SkillAction));
        Assert.Equal(0, owner.Rotation);
        Assert.Equal(100_000, ahead is null ? 100_000 : other.Param.Hp);
        Assert.True(ahead is null || target.Param.Hp < 100_000);
    }

    /// <summary>The skill can be ready again before its owner has arrived.</summary>
    [Fact]
    public void A_dash_that_begins_anew_keeps_its_effect_and_draws_back_once_more()
    {
        var fight = BeginWith(SkillTemplate.SuperDash, Slime);
        Step(fight, 0.1f);
        var owner = fight.Chara.CharaUnitList[0];
        // The target is 30 away, so the dash is still under way when the skill is used again half
        // a second later.
        fight.Enemy.LineUp[0].Position = owner.Position + new System.Numerics.Vector2(-30, 0);
        fight.Skill.SkillList[0].DoExecute();
        var effect = Assert.Single(fight.Effects.Shown);
        var around = effect.Position;
        Step(fight, 0.5f);
        float from = owner.Position.X;
        fight.Skill.SkillList[0].DoExecute();
        Step(fight, 0.2f);
        // The foe is on the left, so drawing back once more moves the owner to the right.
        Assert.True(owner.Position.X > from);
        Assert.Same(effect, Assert.Single(fight.Effects.Shown));
        // The effect stays at the place of the first start, although the owner has moved since,
        // and the second use must not send it into its end.
        Assert.Equal((around, true), (effect.Position, effect.State is not SkillEffectState.End));
    }

    [Fact]
    public void A_skill_neither_cools_down_nor_moves_while_its_time_stands_still()
    {
        var fight = BeginWith(SkillTemplate.Missile, Slime);
        var skill = fight.Skill.SkillList[0];
        skill.DoExecute();
        // Time enough for missiles to be out, as the checks below need at least one to follow.
        Step(fight, 0.6f);
        var (cool, places) = (skill.CurrentCool, Places());
        skill.TimeScale = 0;
        Step(fight, 0.1f);
        Assert.True(skill.IsFreeze);
        Assert.Equal((cool, places[0]), (skill.CurrentCool, Places()[0]));
        skill.TimeScale = 1;
        Step(fight, 0.1f);
        Assert.NotEqual((cool, places[0]), (skill.CurrentCool, Places()[0]));

        System.Numerics.Vector2[] Places() => [.. fight.Effects.Shown.Where(effect => effect.Name == Missile).Select(effect => effect.Position)];
    }

    [Fact]
    public void Each_part_of_an_effect_that_hurts_meets_each_foe_once()
    {
        const string Stamp = "BattleEffect0008";
        var one = Figures.Effect(Stamp).Skeleton!;
        // The copied slot is appended, so its index is the old number of slots. Attachments and
        // timelines refer to slots by index and have to be copied to the same one, or the second
        // part would never show.
        int slot = one.FindSlot("AttackCollision1"), second = one.Slots.Length;
        var looks = one.Skins[0].Attachments.ToArray();
        var two = new SkeletonData(Stamp, one.Atlas, one.Bones, [.. one.Slots, one.Slots[slot] with { Name = "AttackCollision2" }],
            [new("", [.. looks, .. looks.Where(look => look.Slot == slot).Select(look => (second, look.Attachment))])],
            [.. one.Motions.Select(motion => motion with
            {
                Timelines = [.. motion.Timelines, .. motion.Timelines.OfType<AttachmentTimeline>().Where(line => line.Slot == slot)
                    .Select(line => new AttachmentTimeline(second, line.Times, line.Names))],
            })]);
        var fight = Begin(Slime);
        var met = new List<HitArea>();
        // These effects do not belong to the fight, which steps its own set, so the loop below has
        // to step them by hand.
        var effects = new SkillEffects(fight, new(Tables, _ => two, _ => null, _ => null));
        var effect = effects.PlayOnce(Stamp, default);
        effect.SetOnTriggerEnter(_ => met.Add(effect.Area));
        for (int i = 0; i < 60; i++)
        {
            effects.Step();
            fight.Step(1 / 60f);
        }
        // One foe stands there, so two meetings in two different areas mean once for each part. A
        // memory kept per effect would give one, and none at all would give a meeting in many
        // frames.
        Assert.Equal((2, 2), (met.Count, met.Distinct().Count()));
    }
}
