/*
 * Turns a foe's fall into gold and perhaps one item, books both in the trip's data, and only then
 * tells the presenter. EnemyManager calls in while the foe is still listed; its category picks the
 * way to a treasure, and the killer's buffs raise the odds for normal foes.
 */
using Q8206.World.Data;

namespace Q8206.World.Battle;

/// <summary>What foes leave behind. It draws from the trip's source of chance, not the fight's: the same fight can pay differently.</summary>
public sealed class Loot(DataManager data, IRandom random, IBattlePresenter presenter)
{
    public void GetGoldAndTreasure(EnemyUnit foe)
    {
        // Killer must be set before the foe is removed.
        var killer = foe.Killer!.Param;
        long gold = Define.GetBattleEnemyDropGoldAmount(data.BattleData.BaseGold, killer.GoldUpBuff);
        data.AddGold(gold);
        // The falling boss still counts itself: of two with category Boss, the first sees 2 and
        // drops nothing, the second sees 1 and draws.
        var treasure = foe.Master.EnemyCategory switch
        {
            EnemyCategory.Normal => GetTreasure_EnemyNormalOrHard(foe.Master, killer.TreasureUpBuff),
            EnemyCategory.MiddleBoss or EnemyCategory.Boss => foe.Fight.Enemy.GetAliveBossCount() < 2 ? data.DrawRelic(random)?.Id : null,
            EnemyCategory.Mimic => Chance() <= Define.HiddenTreasureEmissionRate_EnemyMimic ? data.DrawRelic(random)?.Id : PlainTreasure(),
            _ => null,
        };
        if (treasure is { } id)
            data.AddTreasure(id, 1);
        presenter.Paid(foe, gold, treasure);
    }

    float Chance() => random.Range(0f, 1f);

    internal int? GetTreasure_EnemyNormalOrHard(MasterEnemyData master, float treasureBuffRate)
    {
        // With a rate of 0.2 and a buff of 0.1, a roll of 0.25 goes on and 0.35 ends here.
        if (Chance() > data.BattleData.TreasureRate + treasureBuffRate)
            return null;
        // A second roll: drop rates of 0.1 and 0.2 leave rolls above 0.3 to plain treasure.
        return Chance() <= master.DropItems.Sum(drop => drop.Rate)
            ? random.Draw(master.DropItems, static drop => drop.Rate)?.Id
            : PlainTreasure();
    }

    int? PlainTreasure()
    {
        var type = Chance() <= Define.TreasureEmissionRate_JunkOrGoods_Junk ? TreasureType.Junk : TreasureType.Goods;
        // The tables need a treasure of either type, since an empty list fails at the index.
        List<MasterItemData> items =
            [.. data.Tables.ItemMaster.Values.Where(item => item.ItemType is ItemType.Treasure && item.TreasureType == type)];
        return items[random.Range(0, items.Count)].Id;
    }
}
