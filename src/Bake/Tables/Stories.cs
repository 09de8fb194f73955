/*
 * Reads the text files of lessons and stories and turns their spoken lines into the scenario rows
 * of four tables. Read walks a file from top to bottom, remembers the last heading and
 * conversation, and stamps them on each line that names a talker. The four public methods differ
 * in the file they read and in how they interpret the heading: its number becomes a lesson, story
 * or employee, its words a scene or timing through Starts, and its stage a place.
 */
using System.Text.RegularExpressions;

namespace Bake.Tables;

/// <summary>
/// The lines of lessons and stories. They are written where their texts are: a heading says which story begins and when it is told, each line
/// names its talker.
/// </summary>
static partial class Stories
{
    /// <param name="Kind">The number of the story, or of the lesson.</param>
    /// <param name="Group">The conversation in it.</param>
    /// <param name="Place">The stage that the heading names, when it names one.</param>
    sealed record Line(int Id, ScenarioTalker Talker, int Kind, int Group, string When, (int World, int Stage) Place);

    /// <summary>
    /// The scene comes from the first words of the heading, so one that begins with "shop" plays
    /// its lines in the shop.
    /// </summary>
    public static IEnumerable<MasterTutorialScenarioData> Lessons(TableSources sources) =>
        Read(sources, "Tutorial").Select(line => new MasterTutorialScenarioData
        {
            Id = line.Id, GroupSubId = line.Group, Talker = line.Talker, Group = (TutorialState)line.Kind,
            Scene = Starts(line, ("board", ScenarioScene.Sugoroku), ("battle", ScenarioScene.Battle), ("office", ScenarioScene.Office),
                ("shop", ScenarioScene.Shop)),
        });

    /// <summary>
    /// The heading gives both timing and place: "after 2-3" means Cleared, in world 2 and stage 3.
    /// A heading without a stage leaves both numbers 0.
    /// </summary>
    public static IEnumerable<MasterStoryScenarioData> Worlds(TableSources sources) =>
        Read(sources, "Story").Select(line => new MasterStoryScenarioData
        {
            Id = line.Id, GroupSubId = line.Group, Talker = line.Talker, Kind = (StoryScenario)line.Kind, Scene = ScenarioScene.Sugoroku,
            WorldId = line.Place.World, StageId = line.Place.Stage,
            Timing = Starts(line, ("entering", ScenarioTiming.FirstEnter), ("after", ScenarioTiming.Cleared),
                ("before the middle boss", ScenarioTiming.BeforeMiddle), ("before the boss", ScenarioTiming.BeforeBoss)),
        });

    /// <summary>
    /// Employees are counted from Chara1, whose stories belong to employee 1. This needs the Chara
    /// values of StoryScenario to follow each other in the order of the employees' ids.
    /// </summary>
    public static IEnumerable<MasterCharacterScenarioData> Employees(TableSources sources) =>
        Read(sources, "Character").Select(line => new MasterCharacterScenarioData
        {
            Id = line.Id, GroupSubId = line.Group, Talker = line.Talker, Kind = (StoryScenario)line.Kind, Scene = ScenarioScene.Office,
            CharaId = line.Kind - (int)StoryScenario.Chara1 + 1,
        });

    public static IEnumerable<MasterStageClearScenarioData> Returns(TableSources sources) =>
        Read(sources, "StageClear").Select(line => new MasterStageClearScenarioData
        {
            Id = line.Id, GroupSubId = line.Group, Talker = line.Talker, Kind = (StoryScenario)line.Kind, Scene = ScenarioScene.Office,
            WorldId = line.Place.World, StageId = line.Place.Stage,
        });

    /// <summary>
    /// The first known beginning wins, so a phrase that begins with another one has to stand before
    /// it. When none fits, the result is the default of T, the enum value 0, and nothing is thrown.
    /// </summary>
    static T Starts<T>(Line line, params (string Words, T Meaning)[] meanings) =>
        meanings.FirstOrDefault(known => line.When.StartsWith(known.Words)).Meaning;

    /// <summary>
    /// Runs only while its result is enumerated, so a badly written line throws at that point,
    /// after the lines before it have been handed out.
    /// </summary>
    static IEnumerable<Line> Read(TableSources sources, string name)
    {
        // These hold for all lines up to the next heading. Lines above the first heading would get
        // kind 0 and group 0.
        var (kind, group, when, place) = (0, 0, "", (0, 0));
        foreach (var (number, text) in File.ReadLines(Recipe.Allow(Path.Combine(sources.Texts.Stories, name + ".txt"))).Index())
        {
            // A new heading sets the group back to 0 and replaces the place, so neither leaks from
            // the story before. Lines with "## " number a conversation; empty and indented lines
            // are skipped. Anything else must be a spoken line, so a misspelt heading throws
            // instead of being passed over.
            if (Heading().Match(text) is { Success: true } heading)
            {
                (kind, group, when) = (int.Parse(heading.Groups["kind"].Value), 0, heading.Groups["when"].Value);
                place = Stage().Match(when) is { Success: true } stage
                    ? (int.Parse(stage.Groups[1].Value), int.Parse(stage.Groups[2].Value)) : (0, 0);
            }
            else if (text.StartsWith("## "))
                group = int.Parse(text[3..]);
            else if (text != "" && text[0] != ' ')
                yield return Spoken().Match(text) is { Success: true } line
                    ? new(int.Parse(line.Groups["id"].Value), (ScenarioTalker)int.Parse(line.Groups["talker"].Value), kind, group, when, place)
                    : throw new FormatException($"{name}.txt:{number + 1}: \"{text}\" is no line with its talker.");
        }
    }

    [GeneratedRegex(@"^# (?<kind>\d+) · (?<when>.+)$")]
    private static partial Regex Heading();

    /// <summary>
    /// Not anchored, as the stage may stand anywhere among the words of the heading; the first pair
    /// of numbers counts.
    /// </summary>
    [GeneratedRegex(@"(\d+)-(\d+)")]
    private static partial Regex Stage();

    [GeneratedRegex(@"^\w+_(?<id>\d+) (?<talker>\d+)$")]
    private static partial Regex Spoken();
}
