/*
 * Checks items, relics, buffs, companions and equipment: that the rows which the game's enums and
 * fixed numbers call for exist, and that each row has its texts and pictures where it needs them.
 * Check works through the tables one after another and leaves its findings in the Faults of the
 * given TableCheck, without throwing for a bad row. Several tables use their Id as the number of
 * an enum member, so renumbering a row or a member breaks the match.
 */
using Bake.Tables;
using Q8206.World.Sugoroku;

namespace Bake.Checks;

/// <summary>What items, relics, buffs, companions and equipment need.</summary>
static class ThingRelations
{
    public static void Check(TableCheck check, GameTables tables)
    {
        // ToDictionary throws on a repeated key, so DistinctBy keeps the first row of each Id; the
        // repetition itself is reported when the item table is begun below.
        var items = tables.Rows<MasterItemData>().DistinctBy(item => item.Id).ToDictionary(item => item.Id);
        (int, ItemType)[] known =
        [
            (152, ItemType.StaminaRecovery), (153, ItemType.StaminaRecovery), (154, ItemType.StaminaRecovery), (10000, ItemType.Money),
            (10001, ItemType.BlackMoney),
            (10002, ItemType.PotentialPoint), (10003, ItemType.StaminaSkip), (10004, ItemType.StaminaSkip), (10005, ItemType.VideoSkip),
            (10006, ItemType.VideoSkip),
        ];

        // Id and type are compared as a pair, so item 10000 with a type other than Money counts as
        // missing. In the demands by rarity, rows of another sort yield 0, which is not among the
        // things asked for. The rule for SaleValue multiplies in long to avoid both rounding and
        // overflow: at a price of 100, 40 passes (200 <= 200) and 41 does not (205 > 200). Items
        // with a price of 0 are exempt.
        check.Table<MasterItemData>(row => row.Id)
            .NeedsEach("item", known, row => (row.Id, row.ItemType))
            .NeedsEach("an item for", Enum.GetValues<ItemEvent>()[1..], row => row.ItemEvent)
            .NeedsEach("a packed lunch of rarity", [1, 2, 3], row => row.ItemEvent is ItemEvent.BringingItem_HpHeal ? row.Rarity : 0)
            .NeedsEach("a stamina drink of rarity", [1, 2, 3], row => row.ItemType is ItemType.StaminaRecovery ? row.Rarity : 0)
            .NeedsEach("a treasure of type", [TreasureType.Junk, TreasureType.Goods], row => row.ItemType is ItemType.Treasure
                ? row.TreasureType : TreasureType.None)
            .Needs("something for each of the seven places on and beside the prize wheel",
                row => row.ItemGetRoute is ItemGetRoute.Sugoroku or ItemGetRoute.All, 7)
            .Rule("ItemType", row => row.ItemEvent is ItemEvent.None || row.ItemType is ItemType.HpHeal or ItemType.Sugoroku or ItemType.SugorokuAuto,
                "is one that trips do not load")
            .Rule("Rarity", row => row.Rarity <= 3, "is more than 3")
            .Rule("SaleValue", row => row.BuyValue == 0 || row.SaleValue * 5L <= row.BuyValue * 2L, "is more than two fifths of the price")
            .IsDrawn("Icon", row => row.Icon, (assets, row) => assets.RegisterListItem(row.Icon))
            .HasText(row => $"ItemName/ItemName_{row.Id}")
            .HasText(row => $"ItemDetail/ItemDetail_{row.Id}");

        // Begun for its key alone: no two relics may share an item.
        check.Table<MasterHiddenTreasureData>(row => row.ItemId);
        // NeedsEach and IsDefined together make rows and members match in both directions. An
        // unknown ItemId passes the rule on rarity as null, since Names has already reported it.
        // The name of the member must start with the row's Kind, so a StatusUp relic needs one
        // beginning with "StatusUp_". An undefined Id turns into bare digits there and is reported
        // for its Kind as well.
        check.Table<MasterHiddenTreasureData>(row => row.Id)
            .NeedsEach("in relics.txt the line of", Enum.GetValues<HiddenTreasureEvent>()[1..], row => (HiddenTreasureEvent)row.Id)
            .Rule("Id", row => Enum.IsDefined((HiddenTreasureEvent)row.Id), "is no member of HiddenTreasureEvent")
            .Rule("Id", row => row.Kind is HiddenTreasureKind.StatusUp || Relics.All.ContainsKey((HiddenTreasureEvent)row.Id),
                "has no row in Relics.cs, so the relic does nothing")
            .NeedsEach("a relic of world", Relations.AllWorlds, row => row.WorldId)
            .Names("WorldId", row => row.WorldId, Relations.AllWorlds, "the ten worlds")
            .Names("ItemId", row => row.ItemId, items.Keys, "Item")
            .Rule("ItemId", row => items.GetValueOrDefault(row.ItemId)
                is null or { TreasureType: TreasureType.HiddenTreasure, Rarity: >= 1 and <= 3 }, "is no relic whose rarity is 1, 2 or 3")
            .Rule("Kind", row => ((HiddenTreasureEvent)row.Id).ToString().StartsWith(row.Kind + "_"), "does not fit what the relic does")
            .Rule("StatusUpKind", row => row.StatusUpKind is SpecialStatus.None ? row.Kind is not HiddenTreasureKind.StatusUp
                : row.StatusUpValue > 0, "is missing, or raises nothing");

        // As Id must equal the number of BuffType and is unique, no type can have two rows without
        // a fault.
        check.Table<MasterBuffData>(row => row.Id)
            .NeedsEach("buff", Enum.GetValues<BuffType>()[1..], row => row.BuffType)
            .Rule("BuffType", row => (int)row.BuffType == row.Id, "is not the number of the row")
            .IsDrawn("Icon", row => row.Icon, (assets, row) => assets.RegisterListBuff(row.Icon));

        check.Table<MasterCompanionData>(row => row.Id)
            .IsDrawn("WorldIconName", row => row.WorldIconName, (assets, row) => assets.RegisterListIconWorldCompanion(row.WorldIconName))
            .IsDrawn("AnimeName", row => row.AnimeName, (assets, row) => assets.RegisterListWorldCompanion(row.AnimeName))
            .HasText(row => $"CompanionName/CompanionName_{row.Id}");

        // Whatever is neither weapon nor armor is looked for among the accessories. The discard
        // turns the switch expression into a statement, which a lambda without a result needs.
        check.Table<MasterEquipData>(row => row.Id)
            .IsDrawn("IconName", row => row.IconName, (assets, row) =>
                _ = row.ItemType switch
                {
                    ItemType.Weapon => assets.RegisterListIconWeapon(row.IconName),
                    ItemType.Armor => assets.RegisterListIconArmor(row.IconName),
                    _ => assets.RegisterListIconAccessory(row.IconName),
                })
            .HasText(row => $"Equip/Equip_{row.Id}");
        // The list is read by rarity, so a shorter or longer one is a fault even if its values are
        // good.
        check.Table<MasterEquipSpecialData>(row => row.Id).Rule("Parameters", row => row.Parameters.Count == 5, "are not one for each rarity");
    }
}
