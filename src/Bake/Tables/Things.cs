/*
 * Builds the tables of items, relics, buffs, companions and equipment. Most rows come from sheets
 * and are completed here with prices from the balance and with asset names made from their ids;
 * ordinary treasures and gear have no sheet and are computed from their number alone. A relic
 * appears twice, as an item that can be sold in Items and with its effect in Relics, and
 * Relic.Item links the two.
 */
using System.ComponentModel.DataAnnotations;

namespace Bake.Tables;

/// <summary>All that can be held, worn or met, beside people.</summary>
static class Things
{
    /// <summary>
    /// Each world has two kinds of junk and two of goods: world 1 has 90, 91 and 110, 111, world 2
    /// has 92, 93 and 112, 113. The twenty ids between the two starts are enough for ten worlds;
    /// with an eleventh, junk would run into the goods.
    /// </summary>
    const int FirstJunk = 90, FirstGoods = 110, TreasuresOfWorld = 2;

    /// <summary>
    /// Id is also the number of the relic's HiddenTreasureEvent, so it cannot be changed freely.
    /// Rarity is used less 1 as an index into the three RelicPrices and RelicPoints.
    /// </summary>
    sealed record Relic(int Id, int World, [Range(1, 3)] int Rarity, SpecialStatus Raises = SpecialStatus.None, int Amount = 0, int Also = 0)
    {
        /// <summary>Its number among all items.</summary>
        public int Item { get => field == 0 ? Id : field; init; }

        /// <summary>What it takes to wear it; 0 where its rarity says so.</summary>
        public int Points { get; init; }
    }

    /// <summary>
    /// Joins relics, listed items, treasures of the worlds, enemy drops and rare drops into one
    /// table in the order of their ids. Icons are given at the very end, so they follow the final
    /// id whatever the source.
    /// </summary>
    public static IEnumerable<MasterItemData> Items(TableSources sources)
    {
        var balance = sources.Balance;
        var listed = sources.Read<MasterItemData>("items").Select(item => item with { SaleValue = (int)(item.BuyValue * balance.ItemSaleShare) });
        // The price rises evenly with the world, not by compounding: with RelicPriceWorld 0.5, a
        // relic of world 3 costs twice its base price. Fractions are cut off.
        var relics = from relic in sources.Read<Relic>("relics")
                     let price = (int)(balance.RelicPrices[relic.Rarity - 1] * (1 + balance.RelicPriceWorld * (relic.World - 1)))
                     select Treasure(relic.Item, TreasureType.HiddenTreasure, price) with { Rarity = relic.Rarity };
        // Here worlds count from 0, so the first world adds nothing to the base price, and number
        // runs on through all the worlds.
        var treasures = from world in Enumerable.Range(0, sources.Worlds.Count)
                        from number in Enumerable.Range(world * TreasuresOfWorld, TreasuresOfWorld)
                        from treasure in new[]
                        {
                            Treasure(FirstJunk + number, TreasureType.Junk, balance.JunkPrice + balance.JunkPriceWorld * world),
                            Treasure(FirstGoods + number, TreasureType.Goods, balance.GoodsPrice + balance.GoodsPriceWorld * world),
                        }
                        select treasure;
        // What an enemy drops is worth more the later he is first met.
        var drops = from enemy in Foes.Enemies(sources)
                    where enemy.DropItems.Count > 0
                    let world = sources.Worlds.FirstOrDefault(world => world.Enemies.Contains(enemy.Id))?.Id ?? 1
                    select Treasure(enemy.DropItems[0].Id, TreasureType.EnemyDrop,
                        (int)(balance.DropPrice * MathF.Pow(1 + balance.DropPriceGrowth, world - 1)));
        var rareDrops = balance.RareDrops.Select(drop => Treasure(drop.Id, TreasureType.EnemyDrop, balance.RareDropPrice) with { Rarity = 2 });
        // Several enemies may drop the same thing, so only the first row for each drop is kept.
        // This covers enemy drops alone: an id that two of the sources share would appear twice.
        return relics.Concat(listed).Concat(treasures).Concat(drops.DistinctBy(item => item.Id)).Concat(rareDrops).OrderBy(item => item.Id)
            .Select(item => item with { Icon = $"IconItem{item.Id:0000}" });
    }

    static MasterItemData Treasure(int id, TreasureType type, int price) =>
        new() { Id = id, ItemType = ItemType.Treasure, TreasureType = type, SaleValue = price };

    /// <summary>What a relic does, and when, says the name of its event.</summary>
    public static IEnumerable<MasterHiddenTreasureData> Relics(TableSources sources) =>
        sources.Read<Relic>("relics").Select(relic => new MasterHiddenTreasureData
        {
            Id = relic.Id,
            Kind = MomentOf((HiddenTreasureEvent)relic.Id),
            WorldId = relic.World,
            ItemId = relic.Item,
            TreasurePoint = relic.Points > 0 ? relic.Points : sources.Balance.RelicPoints[relic.Rarity - 1],
            StatusUpKind = relic.Raises,
            StatusUpValue = relic.Raises is SpecialStatus.None ? 0 : relic.Also > 0 ? relic.Also : relic.Amount,
            Amount = relic.Amount,
            Also = relic.Also,
        });

    /// <summary>
    /// The part of the event's name before the first underscore says when the relic acts. A new
    /// event must therefore begin with the name of a HiddenTreasureKind.
    /// </summary>
    static HiddenTreasureKind MomentOf(HiddenTreasureEvent relic) => Enum.TryParse(relic.ToString().Split('_')[0], out HiddenTreasureKind moment)
        ? moment : throw new FormatException($"relics.txt: {relic} does not begin with a moment of HiddenTreasureKind.");

    /// <summary>
    /// The id doubles as the BuffType, so ids in the sheet must equal the values of that enum.
    /// </summary>
    public static IEnumerable<MasterBuffData> Buffs(TableSources sources) =>
        sources.Read<MasterBuffData>("buffs").Select(buff => buff with { BuffType = (BuffType)buff.Id, Icon = $"IconBuff{buff.Id:0000}" });

    public static IEnumerable<MasterCompanionData> Companions(TableSources sources) => sources.Read<MasterCompanionData>("companions")
        .Select(companion =>
            companion with { WorldIconName = $"IconWorldCompanion{companion.Id:000}", AnimeName = $"WorldCompanion{companion.Id:000}" });

    /// <summary>Ten things in five grades each: four weapons, three suits of armour, three accessories.</summary>
    public static readonly IReadOnlyList<(int Id, ItemType Type)> Gear =
        [.. Enumerable.Range(1, 50).Select(id => (id, id <= 20 ? ItemType.Weapon : id <= 35 ? ItemType.Armor : ItemType.Accessory))];

    /// <summary>
    /// Values grow evenly with the grade, and each level adds a tenth, cut to a whole number. With
    /// EquipmentAttack 25, a weapon of grade 3 has 75 and gains 7.
    /// </summary>
    public static IEnumerable<MasterEquipData> Equipment(TableSources sources) => Gear.Select(gear =>
    {
        var (id, type) = gear;
        // Five grades of a thing follow each other: ids 1 to 5 are grades 1 to 5 of the first
        // weapon, and id 6 is grade 1 of the second.
        var grade = (id - 1) % 5 + 1;
        // Weapons give only attack and armour only hp, while accessories give both in full.
        var attack = type is ItemType.Armor ? 0 : sources.Balance.EquipmentAttack * grade;
        var hp = type is ItemType.Weapon ? 0 : sources.Balance.EquipmentHp * grade;
        return new MasterEquipData
        {
            Id = id,
            ItemType = type,
            IconName = $"Icon{type}{id:0000}",
            Status = [new() { BaseAttack = attack, UpAttack = attack / 10, BaseHp = hp, UpHp = hp / 10 }],
        };
    });

    /// <summary>Each kind of equipment can raise each value, by so many percent at each rarity.</summary>
    public static IEnumerable<MasterEquipSpecialData> EquipmentEffects()
    {
        (ItemType Type, TargetParameter Raises, int Percent)[] effects =
        [
            (ItemType.Weapon, TargetParameter.Attack, 2), (ItemType.Weapon, TargetParameter.Critical, 3),
            (ItemType.Armor, TargetParameter.Hp, 2), (ItemType.Armor, TargetParameter.Speed, 1),
            (ItemType.Accessory, TargetParameter.TreasureUp, 2), (ItemType.Accessory, TargetParameter.DropGoldUp, 2),
        ];
        // Ids come from the position in the list above, so a new effect belongs at its end if the
        // others are to keep theirs. Percentages are multiplied by rarity: 3 for a weapon's
        // critical becomes 15 at rarity 5.
        return effects.Index().Select(effect => new MasterEquipSpecialData
        {
            Id = effect.Index + 1,
            ItemType = effect.Item.Type,
            Parameters = [.. Enumerable.Range(1, 5)
                .Select(rarity => new MasterEquipParameterData { TargetParameter = effect.Item.Raises, Value = effect.Item.Percent * rarity })],
        });
    }
}
