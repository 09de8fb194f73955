/*
 * Checks the lines of the tutorial, story, employee and stage-clear scenarios, and then whether
 * the stories as a whole can be told. Lines makes the demands that the four tables share and hands
 * back the rules, to which Check chains those of one table. The last two steps compare rows and
 * tables with each other, so they write to Faults directly instead of going through the rules of a
 * table.
 */
using Bake.Tables;

namespace Bake.Checks;

/// <summary>What the lines of the stories need.</summary>
static class StoryRelations
{
    public static void Check(TableCheck check, GameTables tables)
    {
        Lines<MasterTutorialScenarioData>(check)
            .Rule("Group", row => row.Group is not TutorialState.None && Enum.IsDefined(row.Group), "is no phase of the tutorial");
        Lines<MasterStoryScenarioData>(check)
            .Rule("Kind", row => row.Kind is not StoryScenario.None && Enum.IsDefined(row.Kind), "is no member of StoryScenario")
            .Rule("Timing", row => row.Timing is not ScenarioTiming.None, "is no moment of a trip")
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Relations.Places(tables), "SugorokuWorld");
        // A story's number follows from its employee: CharaId 7 must have Kind 107.
        Lines<MasterCharacterScenarioData>(check)
            .Rule("Kind", row => (int)row.Kind == 100 + row.CharaId, "is not the story of this employee")
            .Names("CharaId", row => row.CharaId, tables.Rows<MasterCharacterProfileData>().Select(row => row.Id), "CharacterProfile");
        // Each world takes three numbers from 201 on, so stage 3 of world 2 is 201 + 3 + 2 = 206.
        // A fourth stage would run into the next world: stage 4 of world 1 gives 204, as does
        // stage 1 of world 2.
        Lines<MasterStageClearScenarioData>(check)
            .Rule("Kind", row => (int)row.Kind == 201 + 3 * (row.WorldId - 1) + row.StageId - 1, "is not the story of this stage")
            .Names("(WorldId, StageId)", row => (row.WorldId, row.StageId), Relations.Places(tables), "SugorokuWorld");

        // A story has many lines, hence Distinct. With kinds A, A, B at one moment, A stands first
        // in the table and B is reported.
        check.Faults.AddRange(
            from moment in tables.Rows<MasterStoryScenarioData>().GroupBy(row => (row.WorldId, row.StageId, row.Timing), row => row.Kind)
            from late in moment.Distinct().Skip(1)
            select $"StoryScenario.{late} is never told: {moment.First()} has the same moment.");

        var told = tables.Rows<MasterStoryScenarioData>().Select(row => row.Kind)
            .Concat(tables.Rows<MasterCharacterScenarioData>().Select(row => row.Kind))
            .Concat(tables.Rows<MasterStageClearScenarioData>().Select(row => row.Kind));
        // GetValues sorts by number and the slice drops the lowest, so None must stay the lowest
        // member of StoryScenario.
        check.Faults.AddRange(Enum.GetValues<StoryScenario>()[1..].Except(told)
            .Select(story => $"StoryScenario.{story}: content/texts/stories has no lines under a heading \"# {(int)story} · …\"."));
    }

    static TableCheck.Rules<T> Lines<T>(TableCheck check) where T : MasterScenarioBase
    {
        // Texts of the tutorial have a shorter prefix than their table: row 12 needs
        // "Tutorial/Tutorial_12".
        var table = GameTables.KindOf(typeof(T)) is MasterKind.TutorialScenario ? "Tutorial" : GameTables.KindOf(typeof(T)).ToString();
        // A line may have no talker; then neither a name nor an icon is asked for.
        return check.Table<T>(row => row.Id)
            .Rule("Scene", row => row.Scene is not ScenarioScene.None, "is none, so nobody hears the line")
            .HasText(row => $"{table}/{table}_{row.Id}")
            .Rule("Talker", row => row.Talker is ScenarioTalker.None || HasName(check, row.Talker), "has no name")
            .IsDrawn("Talker", row => row.Talker.ToString(), (assets, row) =>
                assets.RegisterListScenarioTalker(Define.GetTalkerIconFileName(row.Talker)), row => row.Talker is not ScenarioTalker.None);
    }

    /// <summary>Employees are called by the first of their names, everybody else has a term.</summary>
    static bool HasName(TableCheck check, ScenarioTalker talker) => talker switch
    {
        ScenarioTalker.Chara1_Pixel => HasName(check, ScenarioTalker.Chara1),
        >= ScenarioTalker.Chara1 and <= ScenarioTalker.Chara20 =>
            check.HasTerm($"CharaNickName/CharaNickName_{talker - ScenarioTalker.Chara1 + 1}"),
        _ => Enum.IsDefined(talker),
    };
}
