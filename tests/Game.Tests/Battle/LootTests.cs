/*
 * Checks what beaten foes leave: gold, ordinary drops and relics. The gold and boss tests kill
 * foes in a fight and read the trip afterwards. The shares of ordinary drops and mimic relics are
 * measured by asking one Loot thousands of times and allowing a small tolerance.
 */
using Q8206.World.Battle;
using Q8206.World.Data;

namespace Game.Tests.Battle;

public class LootTests : FightTest
{
    /// <summary>
    /// 7 × 1.5 is 10.5 and must count as 11. The second row ends above the range of an int, so gold
    /// has to stay a long all the way.
    /// </summary>
    [Theory]
    [InlineData(7, 11)]
    [InlineData(2_000_000_000, 3_000_000_000)]
    public void The_gold_of_a_foe_is_raised_by_the_bonus_of_the_winner(long baseGold, long expected)
    {
        var trip = Trip(EnemyGroup.Normal);
        trip.BattleData = new([Slime], [1], 0, 0, baseGold, 0, false, false, false);
        var fight = Begin(trip);
        fight.Chara.CharaUnitList[0].Param.GoldUpBuff = 1.5f;
        Kill(fight, fight.Enemy.LineUp[0]);
        Assert.Equal(expected, trip.Gold);
    }

    [Fact]
    public void Ordinary_foes_drop_their_own_thing_or_junk_or_goods()
    {
        var loot = new Loot(new(Tables, Trip(EnemyGroup.Normal, Slime)), new SingleRandom(1), new UnseenFight());
        var foe = Tables.EnemyMaster[Slime] with { DropItems = [new() { Id = 130, Rate = 0.1f }] };
        const int Kills = 100_000;
        int own = 0, junk = 0, goods = 0;
        for (int i = 0; i < Kills; i++)
            switch (loot.GetTreasure_EnemyNormalOrHard(foe, 0))
            {
                case null: break;
                case 130: own++; break;
                case { } id when Tables.ItemMaster[id].TreasureType is TreasureType.Junk: junk++; break;
                default: goods++; break;
            }
        // The expected shares add up to 0.3 per kill: 0.3 × 0.1 for the own thing, while the
        // remaining 0.27 splits 7 to 3 between junk and goods.
        Assert.Equal(0.03, own / (double)Kills, 0.005);
        Assert.Equal(0.189, junk / (double)Kills, 0.005);
        Assert.Equal(0.081, goods / (double)Kills, 0.005);
    }

    [Fact]
    public void Two_of_five_chests_that_bite_leave_a_relic()
    {
        var trip = Trip(EnemyGroup.Mimic, Tables.EnemyMaster.Values.First(static foe => foe.EnemyCategory is EnemyCategory.Mimic).Id);
        var fight = Begin(trip);
        var mimic = fight.Enemy.LineUp[0];
        Kill(fight, mimic);
        // The kill above has already paid out, so its finds are removed before the counting
        // starts.
        trip.Treasures.Clear();
        var loot = new Loot(new(Tables, trip), new SingleRandom(1), new UnseenFight());
        const int Kills = 5000;
        for (int i = 0; i < Kills; i++)
            loot.GetGoldAndTreasure(mimic);
        var relics = Tables.HiddenTreasureMaster.Values.Select(static relic => relic.ItemId).ToHashSet();
        Assert.Equal(0.4, trip.Treasures.Where(found => relics.Contains(found.Key)).Sum(static found => found.Value.Quantity) / (double)Kills, 0.03);
    }

    [Fact]
    public void Of_two_bosses_only_the_last_leaves_a_relic()
    {
        var trip = Trip(EnemyGroup.Boss, Peacock, Peacock);
        var fight = Begin(trip);
        // Last means last to fall, not last in the line-up: the second boss dies first and leaves
        // nothing.
        Kill(fight, fight.Enemy.LineUp[1]);
        Assert.Empty(trip.Treasures);
        Kill(fight, fight.Enemy.LineUp[0]);
        Assert.Contains(Tables.HiddenTreasureMaster.Values, relic => relic.ItemId == Assert.Single(trip.Treasures).Key);
    }
}
