using Bake.Tables;
using Q8206.Data;
using Q8206.Definition;

namespace Bake.Checks;

/// <summary>What enemies and battles need.</summary>
static class FoeRelations
{
    public static void Check(TableCheck check, GameTables tables)
    {
        var worlds = tables.Rows<MasterWorldData>();
        var enemies = tables.Rows<MasterEnemyData>().Select(enemy => enemy.Id).ToArray();

        check.Table<MasterEnemyData>(row => row.Id)
            .Names("SkeletonID", row => row.SkeletonID, tables.Rows<MasterEnemySkeletonData>().Select(skeleton => skeleton.Id), "EnemySkeleton")
            .Names("DropItems", row => row.DropItems.Select(drop => drop.Id), Relations.Items(tables), "Item")
            .Rule("EnemyCategory", row => row.EnemyCategory is not EnemyCategory.None, "is none, and such enemies drop nothing")
            .IsDrawn("SkeletonID", row => row.SkeletonName, (assets, row) => assets.RegisterListBattleEnemy(row.SkeletonName))
            .HasText(row => $"EnemyName/EnemyName_{row.Id}");

        check.Table<MasterEnemySkeletonData>(row => row.Id)
            .Rule("Attacks", row => row.Attacks.DistinctBy(attack => attack.Index).Count() == row.Attacks.Count, "have an index twice");

        check.Table<MasterWorldData>(row => (row.Id, row.Area)).Names("EnemyList", row => row.IdList, enemies, "Enemy");

        check.Table<MasterEnemyAppearData>(row => row.Id)
            .Names("(World, Stage)", row => (row.World, row.Stage), Relations.Places(tables), "SugorokuWorld")
            .Names("EnemyList", row => row.IdList, enemies, "Enemy")
            .Names("EnemyList", row => row.IdList.Select(enemy => (row.World, enemy)),
                worlds.SelectMany(world => world.IdList.Select(enemy => (world.Id, enemy))), "World with its enemies")
            .Rule("EnemyList", row => row.EnemyList.Count > 0
                && row.EnemyList.All(enemy => enemy.Num > 0 && enemy.MinLevel > 0 && enemy.MinLevel <= enemy.MaxLevel),
                "has no enemies, or levels the wrong way round")
            .NeedsEach("a line-up for", from stage in tables.Rows<MasterSugorokuWorldData>()
                                        from kind in stage.StageId == Define.TutorialStageId
                                            ? [EnemyGroup.Normal, EnemyGroup.Hard, EnemyGroup.Boss] : Enum.GetValues<EnemyGroup>()
                                        select (stage.WorldId, stage.StageId, kind), row => (row.World, row.Stage, row.EnemyGroup));

        check.Table<MasterBattleCommentData>(row => row.Id)
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Relations.Places(tables), "SugorokuWorld")
            .Rule("Category", row => row.Category is EnemyCategory.Normal or EnemyCategory.Boss, "is one that no battle asks for")
            .HasText(row => $"BattleComment/BattleComment_{row.Id}");
    }
}
