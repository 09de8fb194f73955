using Bake.Tables;
using Q8206.Data;
using Q8206.Definition;

namespace Bake.Checks;

/// <summary>What maps need.</summary>
static class MapRelations
{
    /// <summary>Squares of the maps that exist, against the tables that tell what happens on them.</summary>
    public static void Check(TableCheck check, GameTables tables, BakedAssets assets)
    {
        var kinds = tables.Rows<MasterSquareData>().Select(square => square.Kind).ToHashSet();
        var lineUps = tables.Rows<MasterEnemyAppearData>().ToLookup(row => (row.World, row.Stage));
        foreach (var stage in tables.Rows<MasterSugorokuWorldData>())
        {
            var address = assets.AddressOf(resources => resources.RegisterListMapRoute(stage.WorldId, stage.StageId));
            if (assets.Text(address) is not { } text)
            {
                check.Exists(address);
                continue;
            }
            var routes = MasterJson.Read<CreatedMapInfo>(text);
            var bosses = assets.Text(assets.AddressOf(resources => resources.RegisterListBossObjInfo(stage.WorldId, stage.StageId))) is { } standing ? MasterJson.Read<BossTileObjInfo>(standing) : [];
            check.Faults.AddRange(Maps.MapCheck.Faults(stage.WorldId, stage.StageId, routes, bosses));
            var squares = routes.SelectMany(route => route.RouteList).ToArray();
            var battles = lineUps[(stage.WorldId, stage.StageId)].ToArray();
            check.Faults.AddRange(
                from square in squares
                let fault = !kinds.Contains(square.Kind) ? "which is not in Square"
                    : GroupOf(square.Kind) is { } kind && battles.All(battle => battle.EnemyGroup != kind) ? "which has no line-up in EnemyAppear"
                    : null
                where fault != null
                select $"Map {stage.WorldId}-{stage.StageId} ({square.Pos.X}, {square.Pos.Y}): kind names {square.Kind}, {fault}.");
            check.Faults.AddRange(
                from battle in battles
                where battle.EnemyGroupSubId > 0 && squares.All(square => (GroupOf(square.Kind), square.EventId) != (battle.EnemyGroup, battle.EnemyGroupSubId))
                select $"EnemyAppear {battle.Id}: EnemyGroupSubId names {battle.EnemyGroupSubId}, which is no such battle on map {stage.WorldId}-{stage.StageId}.");
        }
    }

    private static EnemyGroup? GroupOf(SquareKind kind) => kind switch
    {
        SquareKind.BattleNormal => EnemyGroup.Normal,
        SquareKind.BattleHard => EnemyGroup.Hard,
        SquareKind.BattleMiddle => EnemyGroup.Middle,
        SquareKind.BattleBoss => EnemyGroup.Boss,
        _ => null,
    };
}
