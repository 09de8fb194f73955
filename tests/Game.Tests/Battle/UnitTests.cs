/*
 * Checks single units: their health and colours, the damage they take, pushes, touches, blows and
 * coming back. Formulas are tested with fixed rows, and rules of contact by placing units on or
 * beside each other and stepping the fight. For this the tests switch off what would disturb the
 * count, such as movement, being thrown back and critical hits. Two of them change the setting
 * itself, with a relic in the trip or a skeleton without a body.
 */
using Q8206.World.Battle;
using Stage.Skeletons;
using Q8206.World.Data;

namespace Game.Tests.Battle;

public class UnitTests : FightTest
{
    /// <summary>
    /// The rows fit a growth of 2% of the base per level, times bonus, times buff, rounded up: 137
    /// × 1.14 × 1.1 × 1.2 is 206.2 and gives 207, 250 × 1.24 × 1.15 × 1.1 is 392.15 and gives 393.
    /// </summary>
    [Theory]
    [InlineData(137, 7, 0.1f, 0.2f, 207)]
    [InlineData(250, 12, 0.15f, 0.1f, 393)]
    public void Health_grows_with_drive_bonuses_and_buffs(int baseHp, int level, float bonus, float buff, int expected)
    {
        var master = Tables.CharacterMaster[(1, 1)] with { BaseHp = baseHp };
        var save = Member();
        (save.Level, save.StatusUp) = (level, [new() { StatusType = SpecialStatus.HpUp, ValueF = bonus }]);
        var run = new DataManager(Tables, Trip(EnemyGroup.Normal, Slime));
        run.AddBuff([new() { Id = (int)BuffType.RatioMaxHp, ValueF = buff, Remaining = 3 }]);
        Assert.Equal(expected, run.MaxHp(new CharacterData(master, Tables.CharacterProfileMaster[1], new() { Id = 1, Level = 1 }, save)));
    }

    [Fact]
    public void Bars_turn_yellow_below_a_half_and_red_below_a_fifth()
    {
        foreach (var colour in (Func<float, Rgba>[])
            [Define.GetHPBarColor, Define.GetUnitHPBarColor, Define.GetStatusHPBarColor, Define.GetBossMainHPBarColor])
            Assert.Equal([colour(0), colour(0.3f), colour(0.3f), colour(1)], ((float[])[0.19f, 0.2f, 0.49f, 0.5f]).Select(colour));
    }

    /// <summary>
    /// The first level adds nothing, so level 9 has eight steps: 120 + 8 × 13 = 224.
    /// </summary>
    [Fact]
    public void Foes_grow_with_their_level() =>
        Assert.Equal(224, Parameters.Of(Tables.EnemyMaster[Slime] with { BaseHp = 120, UpHp = 13 }, 9).MaxHp);

    /// <summary>
    /// The positive rows fit damage / (1 + 0.06 × defence), cut to a whole number: 200 / 1.3 gives
    /// 153, 200 / 2.2 gives 90 and 215 / 1.72 gives 125. Negative defence makes a hit stronger, and
    /// even 0.4 costs one point.
    /// </summary>
    [Theory]
    [InlineData(200, 5, 153)]
    [InlineData(200, 20, 90)]
    [InlineData(200, -10, 292)]
    [InlineData(215, 12, 125)]
    [InlineData(0.4f, 0, 1)]
    public void Defence_takes_its_share_of_a_hit(float damage, int defence, int expected)
    {
        var fight = Begin(Goat);
        var (chara, foe) = (fight.Chara.CharaUnitList[0], fight.Enemy.LineUp[0]);
        foe.Param.Defense = defence;
        int before = foe.Param.Hp;
        Assert.True(foe.Damage(damage, chara, -1, out _));
        Assert.Equal(expected, before - foe.Param.Hp);
    }

    [Theory]
    [InlineData(Slime, 100)]
    [InlineData(Goat, 80)]
    public void An_advantage_counts_for_its_race(int kind, int expected)
    {
        // The advantage of 0.25 is against slimes: 80 × 1.25 = 100, while the goat loses the plain
        // 80.
        var trip = Trip(EnemyGroup.Normal, kind);
        trip.Characters[0].StatusUp = [new() { StatusType = SpecialStatus.SlimeUp, ValueF = 0.25f }];
        var fight = Begin(trip);
        var foe = fight.Enemy.LineUp[0];
        int before = foe.Param.Hp;
        foe.Damage(80, fight.Chara.CharaUnitList[0], -1, out _);
        Assert.Equal(expected, before - foe.Param.Hp);
    }

    [Fact]
    public void A_push_throws_as_far_and_as_high_as_it_should()
    {
        var fight = Begin(Slime);
        var chara = fight.Chara.CharaUnitList[0];
        fight.Step(Time.FrameStep);
        var (from, steps, top) = (chara.Position.X, 0, 0f);
        chara.Fly(new(-6, 4.5f));
        // The state lasts as long as the flight, so the loop counts its steps and keeps the
        // highest point on the way.
        for (; chara.Has(UnitState.HitBack); steps++, top = Math.Max(top, chara.Position.Y))
            fight.Step(Time.FrameStep);
        Assert.InRange(steps, 56, 58);
        Assert.InRange(from - chara.Position.X, 7, 7.2f);
        Assert.InRange(top, 1.32f, 1.36f);
    }

    [Fact]
    public void Only_a_forced_push_moves_somebody_who_is_about_to_strike()
    {
        var fight = Begin(8);
        var foe = fight.Enemy.LineUp[0];
        fight.Step(Time.FrameStep);
        // No step follows until the checks, so the foe still wants to attack during each push.
        foe.AddState(UnitState.WantAttack);
        for (int i = 0; i < 20; i++)
            foe.SetHitBack(1, 4, 3);
        Assert.False(foe.Has(UnitState.HitBack));
        foe.SetHitBackForce(1, 4, 3);
        Assert.True(foe.Has(UnitState.HitBack));
    }

    [Fact]
    public void Touching_a_foe_hurts_every_three_tenths_of_a_second()
    {
        var fight = Begin(Slime);
        var (chara, foe) = (fight.Chara.CharaUnitList[0], fight.Enemy.LineUp[0]);
        (chara.Param.HitbackRate, foe.Param.HitbackRate, chara.Param.MoveSpeed, foe.Param.MoveSpeed) = (0, 0, 0, 0);
        (chara.Param.Attack, chara.Param.Critical, foe.Param.Critical) = (0, -1, -1);
        chara.Position = foe.Position;
        int before = chara.Param.Hp;
        // The first touch counts at once and the next ones at 0.3, 0.6, 0.9 and 1.2 seconds, which
        // makes five. A sixth would come at 1.5.
        Step(fight, 1.45f);
        // Without critical hits each touch costs the foe's attack, so the division gives the
        // number of touches.
        Assert.Equal(5, (before - chara.Param.Hp) / foe.Param.Attack);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_foe_in_the_air_touches_nobody_unless_he_hangs_there_frozen(bool isFrozen)
    {
        var fight = Begin(Slime);
        var (chara, foe) = (fight.Chara.CharaUnitList[0], fight.Enemy.LineUp[0]);
        (chara.Param.HitbackRate, chara.Param.MoveSpeed, chara.Param.Attack) = (0, 0, 0);
        foe.Fly(new(0, 6));
        // Frozen, he keeps the state of being thrown but does not move on, and in this case alone
        // his touch counts.
        foe.Param.TimeScale = isFrozen ? 0 : 1;
        chara.Position = foe.Position;
        int before = chara.Param.Hp;
        for (int frame = 0; frame < 5; frame++)
            fight.Step(Time.FrameStep);
        Assert.True(foe.Has(UnitState.HitBack));
        Assert.Equal(isFrozen, chara.Param.Hp < before);
    }

    [Fact]
    public void A_blow_hurts_only_while_its_area_shows()
    {
        var fight = Begin(Goat);
        var foe = fight.Enemy.LineUp[0];
        Assert.Equal(foe is CanAttackEnemyUnit, foe.Skeleton.IsCanAttack);

        fight = Begin(10);
        var (ogre, chara) = (fight.Enemy.LineUp[0], fight.Chara.CharaUnitList[0]);
        (chara.Param.HitbackRate, chara.Param.MoveSpeed, ogre.Param.MoveSpeed, ogre.Param.Critical) = (0, 0, 0, -1);
        fight.Step(Time.FrameStep);
        chara.Position = new(ogre.Position.X - 1, 0);
        ogre.AddState(UnitState.WantAttack);
        int before = chara.Param.Hp;
        fight.Step(Time.FrameStep);
        Assert.True(ogre.Has(UnitState.Attack));
        // The blow has begun and its target is in reach, but the area that hurts does not show
        // yet. Damage at this point would mean that the start of the attack is what hurts.
        Step(fight, 0.2f);
        Assert.Equal(before, chara.Param.Hp);
        Step(fight, 1.5f);
        Assert.True(chara.Param.Hp < before);
        Assert.False(ogre.Has(UnitState.Attack));
    }

    /// <summary>The peacock has a hole for everybody; the till adds somebody up as long as it rolls over him.</summary>
    [Theory]
    [InlineData(Peacock, true)]
    [InlineData(12, false)]
    public void Some_blows_hurt_everybody_once_and_some_in_every_frame(int kind, bool isOnce)
    {
        var fight = Stand(out var hits, kind);
        var (boss, chara) = (fight.Enemy.LineUp[0], fight.Chara.CharaUnitList[0]);
        (boss.Param.TimeScale, boss.Param.MoveSpeed, chara.Param.HitbackRate, chara.Param.Hp) = (1, 0, 0, int.MaxValue);
        // The damage of the first attack serves as its mark: other hits on him have to differ from
        // it to be left out of the count.
        int cost = (int)(boss.Skeleton.Master.GetAttack(1).DamageRate * boss.Param.Attack);
        var blows = new List<int>();
        for (int i = 0; i < 20; i++)
        {
            hits.Clear();
            chara.Position = new(boss.Position.X + 3 * boss.Direction, 0);
            boss.AddState(UnitState.WantAttack);
            // The first step turns the wish into an attack, so it has to come before the state is
            // asked for.
            do
                fight.Step(Time.FrameStep);
            while (boss.Has(UnitState.Attack));
            // Rounds without such a hit, for example with the other blow, say nothing and are left
            // out.
            if (hits.Count(hit => hit.Damage == cost) is > 0 and var count) // it has two blows
                blows.Add(count);
        }
        Assert.NotEmpty(blows);
        Assert.All(blows, count => Assert.Equal(isOnce, count == 1));
    }

    [Theory]
    [InlineData(50, true)]
    [InlineData(1, false)]
    public void A_relic_spares_some_who_have_more_than_one_point(int hp, bool isSpared)
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        var fight = Begin(new RunState
        {
            WorldId = 1, StageId = 1, Characters = trip.Characters, BattleData = trip.BattleData,
            HiddenTreasures = new HashSet<int> { (int)HiddenTreasureEvent.DuringBattle_WithstandAttack },
        });
        var (chara, foe) = (fight.Chara.CharaUnitList[0], fight.Enemy.LineUp[0]);
        int spared = 0;
        for (int i = 0; i < 100_000; i++)
        {
            chara.Param.Hp = hp;
            chara.Damage(1000, foe, -1, out _);
            // A hit of 1000 leaves nothing unless the relic acts, which leaves one point. The sum
            // of what is left is therefore the number of times he was spared.
            spared += chara.Param.Hp;
        }
        float chance = Tables.HiddenTreasureMaster[(int)HiddenTreasureEvent.DuringBattle_WithstandAttack].Share;
        Assert.Equal(isSpared ? chance : 0, spared / 100_000f, 0.005f);
    }

    [Fact]
    public void A_foe_whose_body_is_hidden_cannot_be_touched()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        var seen = Figures.Enemy(Tables.EnemyMaster[Slime]).Look;
        // A single key at time 0 that shows nothing. Added at the end of each motion's timelines,
        // it keeps the body hidden for the whole motion.
        var nothing = new AttachmentTimeline(seen.FindSlot("Collision"), [0], [null]);
        var hidden = new SkeletonData(seen.Name, seen.Atlas, seen.Bones, seen.Slots, seen.Skins,
            [.. seen.Motions.Select(motion => motion with { Timelines = [.. motion.Timelines, nothing] })]);
        var fight = new Fight(new(Tables, trip), new(Tables, _ => hidden, _ => null, _ => null), new(1), new SingleRandom(2), new UnseenFight());
        fight.Begin();
        fight.Enemy.LineUp[0].Position = fight.Chara.CharaUnitList[0].Position;
        Step(fight, 1);
        // After a second in the same place neither has lost health: without a body the foe can be
        // neither struck nor hurt anybody by touch.
        Assert.Equal((1, 1), (fight.Enemy.LineUp[0].Param.HpShare, fight.Chara.CharaUnitList[0].Param.HpShare));
    }

    [Fact]
    public void A_fallen_member_comes_back_beside_his_team_even_while_he_is_still_flying()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        trip.Characters.Add(Member(5));
        var fight = Begin(trip);
        var (chara, other) = (fight.Chara.CharaUnitList[0], fight.Chara.CharaUnitList[1]);
        chara.Damage(1e9f, fight.Enemy.LineUp[0], 0, out _);
        Step(fight, 0.3f);
        // He leaves the list of the living at once, but is still shown on his flight when he is
        // called back.
        Assert.True(chara.IsShown && !fight.Chara.AllAliveList.Contains(chara));

        Assert.True(chara.Revival(10));
        Assert.InRange(chara.Position.X, other.Position.X - 0.5f, other.Position.X + 0.5f);
        // Whoever comes back is added at the end, even if he stood first before.
        Assert.Equal([other, chara], fight.Chara.AllAliveList);
        Step(fight, 0.1f);
        // The old flight has to be dropped, or it would carry him away from his team again.
        Assert.Null(chara.Flight);
    }
}
