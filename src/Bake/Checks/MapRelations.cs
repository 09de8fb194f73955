/*
 * Checks the baked maps of the office and of each stage against the tables. For a stage, the route
 * text is found by asking the game's own loading code for its address, then read, passed to
 * MapCheck with its bosses and line-ups, and searched for unknown kinds of square. Kinds seen on
 * the way are gathered, so that those on no map can be reported after the last stage. The tutorial
 * stage must also pay enough gold for the lessons that follow.
 */
using Bake.Tables;
using Q8206.OfficeTop;
using Q8206.World.Sugoroku;

namespace Bake.Checks;

/// <summary>What maps need.</summary>
static class MapRelations
{
    public static void CheckOffice(TableCheck check, BakedAssets assets)
    {
        if (assets.Text(OfficeMap.Address) is { } text)
            check.Faults.AddRange(Maps.OfficeCheck.Faults(OfficeMap.Read(text)));
        else
            check.Faults.Add($"There is no {OfficeMap.Address}.");
    }

    /// <summary>Squares of all maps, against the tables that tell what happens on them.</summary>
    public static void Check(TableCheck check, GameTables tables, BakedAssets assets)
    {
        var kinds = tables.Rows<MasterSquareData>().Select(square => square.Kind).ToHashSet();
        // A lookup gives an empty sequence for a stage without line-ups, so MapCheck then gets an
        // empty list.
        var lineUps = tables.Rows<MasterEnemyAppearData>().ToLookup(row => (row.World, row.Stage));
        HashSet<SquareKind> found = [];
        foreach (var stage in tables.Rows<MasterSugorokuWorldData>())
        {
            if (assets.Text(assets.AddressOf(resources => resources.RegisterListMapRoute(stage.WorldId, stage.StageId))) is not { } text)
            {
                // Without routes nothing else can be checked for this stage, so it gets this one
                // fault and the loop goes on.
                check.Faults.Add($"Map {stage.WorldId}-{stage.StageId}: there is none.");
                continue;
            }
            var routes = MasterJson.Read<CreatedMapInfo>(text);
            // A missing text of bosses is no fault here; MapCheck gets an empty list and judges it
            // against the squares.
            var bosses = assets.Text(assets.AddressOf(resources => resources.RegisterListBossObjInfo(stage.WorldId, stage.StageId))) is { } standing
                ? MasterJson.Read<BossTileObjInfo>(standing) : [];
            check.Faults.AddRange(Maps.MapCheck.Faults(stage.WorldId, stage.StageId, routes, bosses, [.. lineUps[(stage.WorldId, stage.StageId)]]));
            check.Faults.AddRange(
                from square in routes.SelectMany(route => route.RouteList)
                where !kinds.Contains(square.Kind)
                select $"Map {stage.WorldId}-{stage.StageId} ({square.Pos.X}, {square.Pos.Y}): kind names {square.Kind}, which is not in Square.");
            found.UnionWith(routes.SelectMany(route => route.RouteList).Select(square => square.Kind));
            if (stage.StageId == Define.TutorialStageId)
                CheckFirstPay(check, tables, stage, routes);
        }
        check.Faults.AddRange(PoolManager.Addresses.Where(address => !assets.Has(address))
            .Select(address => $"{address}: content/art/effects/board.txt has no [{address.Split('/')[^1]}], so the effect cannot be seen."));
        // Nothing happens at a spring.
        check.Faults.AddRange(kinds.Except(found).Where(kind => kind is not SquareKind.Fountain).Select(kind => $"Square {kind}: no map has one."));
    }

    /// <summary>Whoever waits on the first road, beating them pays for the colleague and the level that the lessons after it sell.</summary>
    static void CheckFirstPay(TableCheck check, GameTables tables, MasterSugorokuWorldData stage, IEnumerable<CreatedMapInfo> routes)
    {
        int gold = Define.GetRoundedToNearestHundred(stage.GoldRate * Define.BaseGold);
        // What each line-up pays, by its group: with gold 200 and a GoldRate of 1.5, three enemies
        // pay 3 * 300 = 900. The rate is rounded up for one enemy, before multiplying.
        var pay = tables.Rows<MasterEnemyAppearData>().Where(row => (row.World, row.Stage) == (stage.WorldId, stage.StageId))
            .ToLookup(row => row.EnemyGroup, row => row.EnemyList.Sum(enemy => enemy.Num) * (long)MathF.Ceiling(row.GoldRate * gold));
        // Takes the poorest line-up for each fighting square: of 900 and 600 it counts 600. A
        // group without line-ups adds 0, as does a square without a fight.
        long least = routes.SelectMany(route => route.RouteList)
            .Sum(square => Maps.MapCheck.GroupOf(square.Kind) is { } group ? pay[group].DefaultIfEmpty().Min() : 0);
        // The price of the step up from rank 1, and of everyone hired at (1, 0).
        long needed = Define.GetCharacterNextRankMoney(1) + tables.Rows<MasterCharacterProfileData>()
            .Where(colleague => (colleague.ScoutId, colleague.ScoutArea) == (1, 0)).Sum(colleague => colleague.ScoutMoney);
        if (least < needed)
            check.Faults.Add($"Map {stage.WorldId}-{stage.StageId}: its fights pay {least}, but the lessons after it cost {needed}.");
    }
}
