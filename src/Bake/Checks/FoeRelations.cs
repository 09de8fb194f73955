/*
 * Checks enemies, their attacks, the line-ups of each stage and the lines spoken in battle. Worlds
 * and line-ups are compared in both directions: an enemy listed for a world must appear in one of
 * its line-ups, and a line-up may only use enemies of its world. The lookups made at the start are
 * shared by the chains below, and IsLeader reads the categories from them.
 */
using Bake.Art;
using Bake.Tables;

namespace Bake.Checks;

/// <summary>What enemies and battles need.</summary>
static class FoeRelations
{
    /// <summary>
    /// Id of the enemy that must stand first in the tutorial stage's line-ups, other than the
    /// normal ones.
    /// </summary>
    const int TalkingGoat = 4;

    public static void Check(TableCheck check, GameTables tables)
    {
        var worlds = tables.Rows<MasterWorldData>();
        // Ids must be unique here, since ToDictionary throws on a second one.
        var enemies = tables.Rows<MasterEnemyData>().ToDictionary(enemy => enemy.Id, enemy => enemy.EnemyCategory);
        var lineUps = tables.Rows<MasterEnemyAppearData>();

        check.Table<MasterEnemyData>(row => row.Id)
            .Names("SkeletonID", row => row.SkeletonID, tables.Rows<MasterEnemySkeletonData>().Select(skeleton => skeleton.Id), "EnemySkeleton")
            .Names("DropItems", row => row.DropItems.Select(drop => drop.Id), Relations.Items(tables), "Item")
            .IsDrawn("SkeletonID", row => row.SkeletonName, (assets, row) => assets.RegisterListBattleEnemy(row.SkeletonName))
            .HasText(row => $"EnemyName/EnemyName_{row.SkeletonID}");

        // Indexes 1, 2, 2 make two distinct ones for three attacks, which is a fault. The second
        // rule ties the table to the drawings: an enemy with two drawn blows needs exactly two
        // attacks.
        check.Table<MasterEnemySkeletonData>(row => row.Id)
            .Rule("Attacks", row => row.Attacks.DistinctBy(attack => attack.Index).Count() == row.Attacks.Count, "have an index twice")
            .Rule("Attacks", row => row.Attacks.Count == Creatures.Blows.Count(blow => Creatures.Has(row.Id.ToString(), blow)),
                "are not as many as he has drawn motions to strike with, attack and charge: each needs one of his Blows in enemies.txt");

        // World and enemy are compared as a pair: if world 3 lists enemy 12, a line-up of world 3
        // must have him, and one in world 4 does not help.
        check.Table<MasterWorldData>(row => row.Id)
            .Names("EnemyList", row => row.IdList, enemies.Keys, "Enemy")
            .Names("EnemyList", row => row.IdList.Select(enemy => (row.Id, enemy)),
                lineUps.SelectMany(row => row.IdList.Select(enemy => (row.World, enemy))), "any line-up of the world, so nobody meets him");

        // The count is tested apart because All is true for an empty list. For the order of
        // bosses, true sorts before false when descending: boss, normal, boss would sort to boss,
        // boss, normal, which differs and is a fault. The tutorial stage needs only normal, hard
        // and boss line-ups; other stages need one for each EnemyGroup.
        check.Table<MasterEnemyAppearData>(row => row.Id)
            .Names("(World, Stage)", row => (row.World, row.Stage), Relations.Places(tables), "SugorokuWorld")
            .Names("EnemyList", row => row.IdList.Select(enemy => (row.World, enemy)),
                worlds.SelectMany(world => world.IdList.Select(enemy => (world.Id, enemy))), "World with its enemies")
            .Rule("EnemyList", row => row.EnemyList.Count > 0
                && row.EnemyList.All(enemy => enemy.Num > 0 && enemy.MinLevel > 0 && enemy.MinLevel <= enemy.MaxLevel),
                "has no enemies, a number below 1, or levels the wrong way round")
            .Rule("EnemyList", row => row.IdList.Select(IsLeader).OrderDescending().SequenceEqual(row.IdList.Select(IsLeader)),
                "does not begin with its bosses, who stand in front and have the first gauges")
            .Rule("EnemyList", row => row.Stage != Define.TutorialStageId || row.EnemyGroup is EnemyGroup.Normal
                || row.IdList.FirstOrDefault() == TalkingGoat,
                "does not begin with the goat that speaks in the first lesson")
            .NeedsEach("a line-up for", from stage in tables.Rows<MasterSugorokuWorldData>()
                                        from kind in stage.StageId == Define.TutorialStageId
                                            ? [EnemyGroup.Normal, EnemyGroup.Hard, EnemyGroup.Boss] : Enum.GetValues<EnemyGroup>()
                                        select (stage.WorldId, stage.StageId, kind), row => (row.World, row.Stage, row.EnemyGroup));

        var comments = tables.Rows<MasterBattleCommentData>();
        // Collects the comments that For returns for each stage and kind of battle. A row whose id
        // is never among them cannot be spoken there, and the first rule below reports it.
        var spoken = (from stage in tables.Rows<MasterSugorokuWorldData>()
                      from kind in Enum.GetValues<EnemyGroup>()
                      from comment in MasterBattleCommentData.For(comments, stage.WorldId, stage.StageId, kind)
                      select comment.Id).ToHashSet();
        check.Table<MasterBattleCommentData>(row => row.Id)
            .Rule("IsAllowGeneral", row => spoken.Contains(row.Id), "or that of narrower lines keeps it from ever being spoken")
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Relations.Places(tables), "SugorokuWorld")
            .Rule("Category", row => row.Category is EnemyCategory.Normal or EnemyCategory.Boss, "is one that no battle asks for")
            .HasText(row => $"BattleComment/BattleComment_{row.Id}");

        // Middle bosses count as leaders too. An id that is not in the table takes the default
        // category instead of throwing.
        bool IsLeader(int enemy) => enemies.GetValueOrDefault(enemy) is EnemyCategory.MiddleBoss or EnemyCategory.Boss;
    }
}
