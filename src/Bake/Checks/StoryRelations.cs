using Bake.Tables;
using Q8206.Data;
using Q8206.Definition;

namespace Bake.Checks;

/// <summary>What the lines of the stories need. Their tables may still be empty.</summary>
static class StoryRelations
{
    public static void Check(TableCheck check, GameTables tables)
    {
        Lines<MasterTutorialScenarioData>(check)
            .Rule("Group", row => row.Group is not TutorialState.None, "is no phase of the tutorial");
        Lines<MasterStoryScenarioData>(check)
            .Rule("Kind", row => row.Kind is not StoryScenario.None, "is no story")
            .Rule("Timing", row => row.Timing is not ScenarioTiming.None, "is no moment of a trip")
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Relations.Places(tables), "SugorokuWorld");
        Lines<MasterCharacterScenarioData>(check)
            .Rule("Kind", row => (int)row.Kind == 100 + row.CharaId, "is not the story of this employee")
            .Names("CharaId", row => row.CharaId, tables.Rows<MasterCharacterProfileData>().Select(row => row.Id), "CharacterProfile");
        Lines<MasterStageClearScenarioData>(check)
            .Rule("Kind", row => (int)row.Kind == 201 + 3 * (row.WorldId - 1) + row.StageId - 1, "is not the story of this stage")
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Relations.Places(tables), "SugorokuWorld");
    }

    static TableCheck.Rules<T> Lines<T>(TableCheck check) where T : MasterScenarioBase
    {
        var table = GameTables.KindOf(typeof(T)) is MasterKind.TutorialScenario ? "Tutorial" : GameTables.KindOf(typeof(T)).ToString();
        return check.Table<T>(row => row.Id, mayBeEmpty: true)
            .Rule("Scene", row => row.Scene is not ScenarioScene.None, "is none, so nobody hears the line")
            .HasText(row => $"{table}/{table}_{row.Id}")
            .IsDrawn("Talker", row => row.Talker.ToString(), (assets, row) =>
                assets.RegisterListScenarioTalker(Define.GetTalkerIconFileName(row.Talker)), row => row.Talker is not ScenarioTalker.None);
    }
}
