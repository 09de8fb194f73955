/*
 * Keeps the player's progress through the stages with the battle settings, and which parts of the
 * story have been shown. World and Scenario each own a SaveTopic for one file and read or write it
 * by enum kind. Two values are checked when read, the battle speed and the tutorial state, because
 * a stored number need not be one the enum knows. Seen stories form a list without repeats as long
 * as they are entered through AddStoryScenario.
 */
using Q8206.Definition;

namespace Q8206.Data;

public static partial class DataStore
{
    /// <summary>The stages that can be entered, and how the player likes to fight.</summary>
    public static partial class World
    {
        private static readonly SaveTopic<UserWorldKind> Values = new(Define.SaveFileName.WorldFile, Define.KeyName);

        public static void DeleteKind(UserWorldKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();

        public static List<UserWorldProgressData> GetWorldProgressList() => Values.GetList<UserWorldProgressData>(UserWorldKind.WorldList);
        public static void SetWorldProgressList(IEnumerable<UserWorldProgressData> stages) => Values.SetList(UserWorldKind.WorldList, stages);

        /// <summary>
        /// A number that names no member of the enum is read as Normal. None is itself a member and
        /// passes the check, so with nothing stored the caller gets None and can tell that no speed
        /// was chosen.
        /// </summary>
        public static BattleSpeed GetBattleSpeed() =>
            Values.Get(UserWorldKind.BattleSpeed, BattleSpeed.None) is var speed && Enum.IsDefined(speed) ? speed : BattleSpeed.Normal;
        public static void SetBattleSpeed(BattleSpeed speed) => Values.Set(UserWorldKind.BattleSpeed, speed);

        /// <summary>
        /// GetFlag and SetFlag belong together, so change both if one is changed to the plain Get
        /// and Set.
        /// </summary>
        public static bool GetBattleAutoSkill() => Values.GetFlag(UserWorldKind.BattleAutoSkill);
        public static void SetBattleAutoSkill(bool isAuto) => Values.SetFlag(UserWorldKind.BattleAutoSkill, isAuto);

        /// <summary>
        /// World 1 when nothing is stored, so a new player gets a world id and not 0.
        /// </summary>
        public static int GetBeforeWorldId() => Values.Get(UserWorldKind.BeforeWorldId, 1);
        public static void SetBeforeWorldId(int worldId) => Values.Set(UserWorldKind.BeforeWorldId, worldId);
    }

    /// <summary>What has been told: tutorial, stories and the opening comic.</summary>
    public static partial class Scenario
    {
        private static readonly SaveTopic<UserScenarioKind> Values = new(Define.SaveFileName.ScenarioFile, Define.KeyName);

        public static void DeleteKind(UserScenarioKind kind) => Values.Delete(kind);
        public static void DeleteFile() => Values.DeleteFile();
        public static bool ExistsKey(UserScenarioKind kind) => Values.Exists(kind);

        /// <summary>
        /// The state passes through Known on its way out, so callers get its answer and not the raw
        /// stored state. Use ExistsKey to tell a missing state from a stored None.
        /// </summary>
        public static TutorialState GetTutorial() => Values.Get(UserScenarioKind.Tutorial, TutorialState.None).Known();
        public static void SetTutorial(TutorialState state) => Values.Set(UserScenarioKind.Tutorial, state);

        public static bool GetComicFlag() => Values.GetFlag(UserScenarioKind.Comic);
        public static void SetComicFlag(bool isShown) => Values.SetFlag(UserScenarioKind.Comic, isShown);

        public static List<StoryScenario> GetStoryScenarioList() => Values.GetList<StoryScenario>(UserScenarioKind.Story);
        public static void SetStoryScenarioList(IEnumerable<StoryScenario> stories) => Values.SetList(UserScenarioKind.Story, stories);

        /// <summary>Marks a story as seen.</summary>
        public static void AddStoryScenario(StoryScenario story)
        {
            var stories = GetStoryScenarioList();
            // A story seen before causes no write. The list keeps the order of first viewing: A,
            // B, A leaves A, B.
            if (!stories.Contains(story))
                SetStoryScenarioList([.. stories, story]);
        }
    }
}
