/*
 * Checks the course of whole battles: how they end, what they leave in the trip, and how waves,
 * camera, target and comment lines behave. Several tests begin a fight with the helpers of
 * FightTest, force a situation by killing or placing units, and then step the fight so that it can
 * react. Play instead lets UnseenFight run a battle to its end and condenses it to a tuple.
 */
using Q8206.World.Battle;
using Q8206.World.Data;

namespace Game.Tests.Battle;

public class FightTests : FightTest
{
    /// <summary>
    /// Returns a tuple because tuples compare by value, so two battles can be checked for equality
    /// at once. Each call builds its own trip, as the battle writes its result into it and a second
    /// one would start from changed data.
    /// </summary>
    static (bool IsWon, int Frames, int Hp, long Gold) Play(uint seed, params int[] foes)
    {
        var trip = Trip(EnemyGroup.Normal, foes);
        trip.Characters.AddRange([Member(5), Member(7)]);
        var fight = UnseenFight.Play(Tables, Figures, trip, seed, new SingleRandom(1));
        Assert.True(fight.State is BattleState.End, $"{string.Join(", ", foes)} never ends");
        Assert.Equal(fight.IsWon, trip.BattleData.IsWin);
        return (fight.IsWon, fight.Clock.Frame, trip.Characters.Sum(chara => chara.Hp), trip.Gold);
    }

    [Fact]
    public void The_same_seed_gives_the_same_fight()
    {
        Assert.Equal(Play(3, Slime, Goat, 8, 10), Play(3, Slime, Goat, 8, 10));
        Assert.NotEqual(Play(3, Slime, Goat, 8, 10), Play(4, Slime, Goat, 8, 10));
    }

    /// <summary>All 42 enemies, each against a new team.</summary>
    [Fact]
    public void Every_foe_can_be_fought_to_an_end()
    {
        // The foe's id is also the seed, so a battle that fails can be repeated exactly.
        foreach (int foe in Tables.EnemyMaster.Keys)
            Play((uint)foe, foe, foe);
    }

    [Fact]
    public void A_victory_leaves_health_gold_and_everybody_on_his_feet()
    {
        var trip = Trip(EnemyGroup.Normal, Slime, Slime);
        trip.Characters.Add(Member(5));
        var fight = Begin(trip);
        // The second member falls before the foes do and is expected back with 1 health, while the
        // first keeps the 33 set below.
        Kill(fight, fight.Chara.CharaUnitList[1]);
        fight.Chara.CharaUnitList[0].Param.Hp = 33;
        foreach (var foe in fight.Enemy.LineUp)
            Kill(fight, foe);
        // One step is enough for the fight to notice that no foe is left and to write the result
        // to the trip.
        fight.Step(Time.FrameStep);

        Assert.Equal((true, 14), (trip.BattleData.IsWin, trip.Gold));
        Assert.Equal([33, 1], trip.Characters.Select(chara => chara.Hp));
    }

    [Fact]
    public void A_team_that_falls_together_with_the_last_foe_has_won_unless_another_wave_follows()
    {
        // With one Slime nobody is left to come, so the double fall counts as a victory. With two,
        // the first wave holds one and the other still waits, so the same fall is a defeat.
        foreach (var (foes, isWon) in new[] { (1, true), (2, false) })
        {
            var fight = Begin(Trip(EnemyGroup.Normal, [.. Enumerable.Repeat(Slime, foes)]), waves: new(2, 1, 0));
            Kill(fight, fight.Enemy.LineUp[0]);
            // No step lies between the two kills, so the fight finds both sides fallen at the same
            // time.
            Kill(fight, fight.Chara.CharaUnitList[0]);
            Step(fight, 1);
            Assert.Equal((BattleState.End, isWon), (fight.State, fight.IsWon));
        }
    }

    [Fact]
    public void A_record_without_foes_is_won_at_once()
    {
        // Without arguments the foes are an empty array, not null, so there is nobody to beat and
        // the first step decides the battle.
        var fight = Begin();
        fight.Step(Time.FrameStep);
        Assert.True(fight.IsWon);
    }

    [Fact]
    public void A_battle_stands_still_while_a_menu_is_open()
    {
        var fight = Begin(Slime);
        Step(fight, 1);
        // Drawing a number here moves the generator on, so the draw at the end gives a later
        // number of the same sequence.
        var (frame, x, next) = (fight.Clock.Frame, fight.Enemy.LineUp[0].Position.X, fight.Random.Next());
        fight.Step(0);
        Assert.Equal((frame, x), (fight.Clock.Frame, fight.Enemy.LineUp[0].Position.X));
        Assert.NotEqual(next, fight.Random.Next());
    }

    [Fact]
    public void Waves_come_when_the_last_one_has_fallen_and_stand_before_our_first()
    {
        // Seven foes in three waves make 2, 2 and 3: what cannot be shared out evenly goes to the
        // last wave.
        var fight = Begin(Trip(EnemyGroup.Normal, [.. Enumerable.Repeat(Slime, 7)]), waves: new(3, 2, 1));
        var waves = new List<int>();
        while (fight.State is BattleState.Battle)
        {
            waves.Add(fight.Enemy.EnemyUnitList.Count);
            // All seven have been spawned only when the third wave stands. Index 4 is its first
            // foe, after the 2 + 2 of the earlier waves.
            if (fight.Enemy.SpawnedCount == 7)
                Assert.Equal(10, fight.Enemy.LineUp[4].Position.X - fight.Chara.AllAliveList[0].Position.X, 3);
            // Goes through a copy, because a kill may change the list while it is being read.
            foreach (var foe in fight.Enemy.EnemyUnitList.ToArray())
                Kill(fight, foe);
            // The fallen get 60 frames to leave the list, which must then still be empty. The
            // single frame after that brings the next wave, counted at the top of the loop, or
            // ends the battle and with it the loop.
            Step(fight, 1);
            Assert.Empty(fight.Enemy.EnemyUnitList);
            fight.Step(Time.FrameStep);
        }
        Assert.Equal([2, 2, 3], waves);
    }

    [Fact]
    public void The_view_opens_as_far_as_the_two_sides_are_apart()
    {
        var fight = Begin(Slime);
        Step(fight, 2.6f);
        Assert.Equal(10, fight.Camera.Size, 2);
        // A time scale of 0 keeps both units where they are put, 30 apart, so the view has a fixed
        // goal. It must still be on its way after 2.4 seconds and have arrived at 35 after 2.6.
        foreach (var unit in new UnitBase[] { fight.Chara.CharaUnitList[0], fight.Enemy.LineUp[0] })
        {
            unit.Param.TimeScale = 0;
            unit.Position = new(unit is EnemyUnit ? 30 : 0, 0);
        }
        Step(fight, 2.4f);
        Assert.InRange(fight.Camera.Size, 33.5f, 34.5f);
        Step(fight, 0.2f);
        Assert.Equal(35, fight.Camera.Size, 2);
    }

    [Fact]
    public void Comments_repeat_only_when_all_have_been_used_and_never_twice_in_a_row()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        // Asks for the same world, stage and group that Trip sets, so this is the number of lines
        // the fights below can choose from.
        int lines = MasterBattleCommentData.For(Tables.BattleCommentMaster, 1, 1, EnemyGroup.Normal).Count;
        // All fights share one trip, since the choice of a line depends on those used in earlier
        // fights. Three times as many fights as lines also cover the passage from one round to the
        // next, where a line could follow itself.
        int[] said = [.. Enumerable.Range(1, 3 * lines).Select(seed => Begin(trip, (uint)seed).Comment!.Id)];
        Assert.Equal(lines, said.Take(lines).Distinct().Count());
        Assert.DoesNotContain(said.Zip(said.Skip(1)), pair => pair.First == pair.Second);
    }

    [Fact]
    public void The_last_boss_of_a_world_always_gets_the_line_written_for_him_and_nobody_else_does()
    {
        const int First = 21;
        foreach (var (world, stage) in Tables.SugorokuWorldMaster.Keys)
            foreach (var group in Enum.GetValues<EnemyGroup>())
            {
                var lines = MasterBattleCommentData.For(Tables.BattleCommentMaster, world, stage, group).Select(comment => comment.Id);
                if ((stage, group) == (Define.LastStage, EnemyGroup.Boss))
                    Assert.Equal([First + world - 1], lines);
                else
                    Assert.DoesNotContain(lines, line => line >= First && line < First + Define.LastWorld);
            }
    }

    [Fact]
    public void Changing_the_target_leads_through_all_foes_and_back_to_the_first()
    {
        var fight = Stand(out _, Slime, Goat, Mole);
        // Puts foes on both sides of 0, where the character is placed later, so that going through
        // them makes him turn.
        foreach (var (foe, x) in fight.Enemy.LineUp.Zip([4f, -6, 20]))
            foe.Position = new(x, 0);
        Step(fight, 0.5f);
        var (chara, map) = (fight.Chara.CharaUnitList[0], fight.Map);
        Assert.Equal((chara.Position.X, 20, map.FieldCenter + 50), (map.UnitMin, map.UnitMax, map.FieldMax));

        // Seen from 0, the sign of a foe's X is the direction to face: -1 for the foe at -6, 1 for
        // those at 4 and 20.
        chara.Position = default;
        var first = fight.Target.EnemyTarget!;
        // The sequence has side effects, so ToArray runs it just once; a lazy one would change the
        // target again each time it is read below.
        var after = Enumerable.Range(0, 3).Select(_ =>
        {
            fight.Target.ChangeEnemyTarget();
            Assert.Equal(Math.Sign(fight.Target.EnemyTarget!.Position.X), chara.Direction);
            return fight.Target.EnemyTarget;
        }).ToArray();
        Assert.Equal((3, first), (after.Distinct().Count(), after[2]));
    }
}
