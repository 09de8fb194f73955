using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>What chance gives the team: items to use on the way, and treasures to take home.</summary>
public sealed class RewardDraws(DataManager data, IRandom random)
{
    /// <summary>Whether the item can be come by on a board, and then does something there.</summary>
    public static bool IsOnBoard(MasterItemData item) => item is
    {
        ItemGetRoute: ItemGetRoute.Sugoroku or ItemGetRoute.All, ItemType: ItemType.HpHeal or ItemType.Sugoroku or ItemType.SugorokuAuto,
    };

    /// <summary>How many different items, as long as there are enough kinds; none when there is not one.</summary>
    public List<MasterItemData> GetRandomItemReward(int requiredNum)
    {
        // A team that always has a fourth die has no use for another, nor for a second gold card.
        bool hasDie = data.IsEquippedHiddenTreasure(HiddenTreasureEvent.InitialBuff_AddDice);
        bool hasCard = data.Carried(ItemEvent.GoldCard) is not null;
        List<MasterItemData> kinds = [.. data.Tables.ItemMaster.Values
            .Where(item => IsOnBoard(item)
                && !(item.ItemEvent is ItemEvent.Buff_DicePlus && hasDie || item.ItemEvent is ItemEvent.GoldCard && hasCard))
            .OrderBy(_ => random.Range(0f, 1f))];
        return kinds.Count == 0 ? kinds : [.. Enumerable.Range(0, requiredNum).Select(i => kinds[i % kinds.Count])];
    }

    /// <summary>What lies in a chest; null when the tables have nothing of the kind.</summary>
    public MasterItemData? GetRandomTreasureReward(ChestKind kind)
    {
        var outcomes = kind switch
        {
            ChestKind.ChestSuspicious => Define.TreasureEmissionRate_ChestSuspicious,
            ChestKind.ChestOld => Define.TreasureEmissionRate_ChestOld,
            ChestKind.ChestRare => Define.TreasureEmissionRate_ChestRare,
            ChestKind.ChestSuperRare => Define.TreasureEmissionRate_ChestSuperRare,
            _ => Define.TreasureEmissionRate_ChestNormal,
        };
        return random.Draw([TreasureType.Junk, TreasureType.Goods, TreasureType.HiddenTreasure], type => outcomes[type - TreasureType.Junk]) switch
        {
            TreasureType.HiddenTreasure => data.DrawRelic(random),
            var type => random.Draw(
                [.. data.Tables.ItemMaster.Values.Where(item => item.ItemType is ItemType.Treasure && item.TreasureType == type)], static _ => 1),
        };
    }
}
