/*
 * Checks the tables of stages, world names, squares, missions and collection pages against each
 * other, the texts and the baked pictures. Each Table call demands rows with unique keys, and the
 * rules chained to it run at once over the rows and add what they find to the Faults of the shared
 * TableCheck. Nothing stops at a bad row, so later rules must cope with one that an earlier rule
 * has reported. Where a table is begun twice, a second key must be unique, too.
 */
using Bake.Tables;
using Q8206.World.Sugoroku;

namespace Bake.Checks;

/// <summary>What stages and their squares need.</summary>
static class StageRelations
{
    public static void Check(TableCheck check, GameTables tables)
    {
        var stages = tables.Rows<MasterSugorokuWorldData>().Select(stage => (stage.WorldId, stage.StageId)).ToArray();

        check.Table<MasterSugorokuWorldData>(row => row.Id);
        // Range takes a count, so from 1 it runs up to LastStage itself. Rows with StageId 0 may
        // stand beside these stages and are excused from having a name.
        check.Table<MasterSugorokuWorldData>(row => (row.WorldId, row.StageId))
            .NeedsEach("stage", from world in Relations.AllWorlds from stage in Enumerable.Range(1, Define.LastStage) select (world, stage),
                row => (row.WorldId, row.StageId))
            .Needs("the tutorial's stage", row => (row.WorldId, row.StageId) == (Define.TutorialWorldId, Define.TutorialStageId))
            .Names("TreasureList", row => row.IdList, Relations.Items(tables), "Item")
            .Rule("MainBGMId",
                row => new[] { row.MainBGMId, row.MiddleBossBattleBGMId, row.BossBattleBGMId }.All(music => Define.FileName(music) != ""),
                "or another is no music")
            .Rule("GoldBase", row => row is { GoldBase: > 0, GoldUp: > 0 }, "or GoldUp is 0, and gold packs of the shop would be empty")
            .IsDrawn("LockerIcon", row => row.LockerIcon, (assets, row) => assets.RegisterListLocker(row.LockerIcon))
            .IsDrawn("BattleBG", row => row.BattleBG, (assets, row) => assets.RegisterListBackGround(row.BattleBG))
            .IsDrawn("BattleFL", row => row.BattleFL, (assets, row) => assets.RegisterListBackGroundFL(row.BattleFL))
            .IsDrawn("BattleSky", row => row.BattleSky, (assets, row) => assets.RegisterListBackGroundSky(row.BattleSky))
            .Rule("StageId", row => row.StageId == 0 || check.HasTerm($"StageName/StageName_{row.WorldId}_{row.StageId}"), "has no name");

        // The key includes PortalId, so an Id may recur with other portals.
        check.Table<MasterWorldNameData>(row => (row.Id, row.PortalId)).Names("(Id, AreaId)", row => (row.Id, row.AreaId), stages, "SugorokuWorld");

        // Only kinds strictly between None and Direction_N must have a line; one from Direction_N
        // on may be absent, but if it has a row, the rules below hold for it as well.
        check.Table<MasterSquareData>(row => row.Kind)
            .NeedsEach("in squares.txt the line of", Enum.GetValues<SquareKind>().Where(kind => kind is > SquareKind.None and < SquareKind.Direction_N),
                row => row.Kind)
            .Rule("Kind", row => SquareEvents.All.ContainsKey(row.Kind), "has no row in SquareEvents.cs, so nothing happens there")
            .Rule("Kind", row => row.Kind is SquareKind.Normal || check.HasTerm($"Sugoroku/{EventManager.TitleOf(row.Kind)}"),
                "has no text Square_NAME_Title")
            .IsDrawn("Icon", row => row.Icon, (assets, row) => assets.RegisterListSquare(row.Icon))
            .Needs("a kind that surprises can turn into", row => row is { IsAppearHappening: true, Icon: not "" });
        // No rule follows because beginning the table is the check: two squares with the same icon
        // are a fault.
        check.Table<MasterSquareData>(row => row.Icon);
        check.Table<MasterSquareData>(row => row.Id)
            .NeedsEach("for the icons of buffs, row", [BuffType.RatioMaxHp, BuffType.RatioAttack, BuffType.RatioBattleExp, BuffType.RatioGold],
                row => (BuffType)row.Id);

        // The message names the first thing missing in the order given here: without 41 and 3 it
        // says "mission 41 and 1 more are missing."
        check.Table<MasterMissionData>(row => row.Id)
            .NeedsEach("mission", [1, 41, 3], row => row.Id)
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Relations.Places(tables), "SugorokuWorld")
            .Names("RewardId", row => row.RewardId, Relations.Items(tables), "Item")
            .HasText(row => $"Mission/Mission_{row.Id}");

        check.Table<MasterCollectionData>(row => row.Id)
            .NeedsEach("the page of world", Relations.AllWorlds, row => row.Id)
            .Rule("ItemType", row => row.ItemType is ItemType.Money or ItemType.BlackMoney or ItemType.PotentialPoint,
                "is nothing that a page can pay");
    }
}
