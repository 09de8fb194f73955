using Bake.Tables;

namespace Bake.Checks;

/// <summary>All that the tables promise each other, the texts and the drawings, and all that the game looks for in them.</summary>
static class Relations
{
    public static readonly int[] AllWorlds = [.. Enumerable.Range(1, Define.LastWorld)];

    public static void Check(TableCheck check, GameTables tables, BakedAssets assets)
    {
        StaffRelations.Check(check, tables);
        SkillRelations.Check(check, tables);
        FoeRelations.Check(check, tables);
        StageRelations.Check(check, tables);
        ThingRelations.Check(check, tables);
        CompanyRelations.Check(check, tables);
        StoryRelations.Check(check, tables);
        MapRelations.Check(check, tables, assets);
        MapRelations.CheckOffice(check, assets);
        SoundRelations.Check(check, assets);
    }

    public static IEnumerable<int> Items(GameTables tables) => tables.Rows<MasterItemData>().Select(item => item.Id);

    /// <summary>Every stage, and every world as a whole; (0, 0) is anywhere.</summary>
    public static IEnumerable<(int, int)> Places(GameTables tables) =>
        tables.Rows<MasterSugorokuWorldData>().SelectMany(stage => new[] { (stage.WorldId, stage.StageId), (stage.WorldId, 0) }).Append((0, 0));
}
