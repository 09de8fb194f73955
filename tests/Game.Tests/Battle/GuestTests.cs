/*
 * Tests the units that skills bring in on our side: doubles of the owner and summoned helpers.
 * Each test sets the owner's values, executes a skill built from hand-written data and looks at
 * the living characters, where the newcomer stands last. Doubles are also followed over time, as
 * they leave after their duration and their objects are used again.
 */
using Q8206.World.Battle;

namespace Game.Tests.Battle;

public class GuestTests : FightTest
{
    const string Puff = "BattleEffect0007";

    static CharacterUnit OwnerOf(Fight fight) => fight.Chara.CharaUnitList[0];

    [Theory]
    [InlineData(15, 9, 7, 4)]
    [InlineData(1, 1, 1, 0)]
    public void A_double_has_a_share_of_its_owners_values_and_stays_for_a_limited_time(int hp, int attack, int expectedHp, int expectedAttack)
    {
        var fight = Stand(out _, Slime);
        (OwnerOf(fight).Param.Hp, OwnerOf(fight).Param.Attack) = (hp, attack);
        Double(fight, seconds: 3);
        var copy = fight.Chara.AllAliveList[^1].Param;
        Assert.Equal((2, expectedHp, expectedAttack), (fight.Chara.AllAliveList.Count, copy.Hp, copy.Attack));
        Step(fight, 2.9f);
        Assert.Equal(2, fight.Chara.AllAliveList.Count);
        Step(fight, 0.2f);
        Assert.Equal([OwnerOf(fight)], fight.Chara.AllAliveList);
    }

    [Fact]
    public void A_fallen_double_is_used_again_only_after_it_has_left_the_field_and_then_stays_for_its_full_time()
    {
        var fight = Stand(out _, Slime);
        Double(fight, seconds: 3);
        var first = fight.Chara.AllAliveList[^1];
        // The foe strikes the blow, and the fallen double is still on the field 0.1 seconds later,
        // so the next one has to be another object.
        first.Damage(1e9f, fight.Enemy.LineUp[0], -1, out _);
        Step(fight, 0.1f);
        Double(fight, seconds: 3);
        Assert.NotSame(first, fight.Chara.AllAliveList[^1]);

        Step(fight, 1.5f);
        Double(fight, seconds: 3);
        Assert.Same(first, fight.Chara.AllAliveList[^1]);
        // It is now 3.2 seconds since the first visit began, but only 1.6 since the second. A
        // timer left over from the first would have removed the double here.
        Step(fight, 1.6f); // the time of its first visit is over
        Assert.Contains(first, fight.Chara.AllAliveList);
    }

    static void Double(Fight fight, float seconds) => new SkillClone(new()
    {
        Levels = [new() { DurationTime = seconds, Count = 1, EffectName = Puff, InheritedHpRate = 50, InheritedAttackRate = 50 }],
    }, OwnerOf(fight)).DoExecute();

    [Fact]
    public void A_helper_grows_with_its_owner()
    {
        var trip = Trip(EnemyGroup.Normal, Slime);
        trip.Characters[0].Level = 5;
        var fight = Begin(trip);
        // Health 1 beside a maximum of 1234 shows which of the two is inherited.
        OwnerOf(fight).Param = new() { Hp = 1, MaxHp = 1234, Attack = 95 };
        var ficus = ((MasterSkillDataSummon)Tables.SkillMaster[102]).GetLvData(1);
        // The with expression copies the row from the table, so the shared tables stay unchanged
        // and the fields not named here keep their real values.
        new SkillSummon(new()
        {
            Levels =
            [
                ficus with
                {
                    UseTimes = 0, Count = 2, BaseHp = 100, UpHp = 10, InheritedHpRate = 10, BaseAttack = 0, UpAttack = 1, InheritedAttackRate = 10,
                },
            ],
        }, OwnerOf(fight)).DoExecute();
        var helpers = fight.Chara.AllAliveList.OfType<SummonsUnit>().ToArray();
        // Health is 100 + 5 levels * 10 + 123, a tenth of 1234 rounded down, which makes 273.
        // Attack is 0 + 5 * 1 + 9, from a tenth of 95, which makes 14.
        Assert.Equal([(273, 14), (273, 14)], helpers.Select(helper => (helper.Param.Hp, helper.Param.Attack)));
        Assert.All(helpers, helper => Assert.NotNull(helper.Figure));
    }
}
