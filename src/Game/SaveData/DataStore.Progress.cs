namespace Q8206.Data;

using static Define;
using static Define.SaveFileName;

public static partial class DataStore
{
    /// <summary>The stages that can be entered, and how the player likes to fight.</summary>
    public static partial class World
    {
        [Operations] private static readonly Topic<UserWorldKind> _ = new(WorldFile, KeyName);
        [Operations] private static readonly SavedList<UserWorldProgressData> _worldProgressList = new(WorldFile, KeyName(UserWorldKind.WorldList));
        [Operations]
        private static readonly SavedValue<BattleSpeed> _battleSpeed =
            new(WorldFile, KeyName(UserWorldKind.BattleSpeed), BattleSpeed.None, MemberOr(BattleSpeed.Normal));
        [Operations] private static readonly SavedFlag _battleAutoSkill = new(WorldFile, KeyName(UserWorldKind.BattleAutoSkill));
        /// <summary>The world that was chosen last.</summary>
        [Operations] private static readonly SavedValue<int> _beforeWorldId = new(WorldFile, KeyName(UserWorldKind.BeforeWorldId), 1);
    }

    /// <summary>What has been told: tutorial, stories and the opening comic.</summary>
    public static partial class Scenario
    {
        [Operations] private static readonly Topic<UserScenarioKind> _ = new(ScenarioFile, KeyName);
        [Operations]
        private static readonly SavedValue<TutorialState> _tutorial =
            new(ScenarioFile, KeyName(UserScenarioKind.Tutorial), TutorialState.None, MemberOr(TutorialState.None));
        [Operations] private static readonly SavedFlag _comicFlag = new(ScenarioFile, KeyName(UserScenarioKind.Comic));
        [Operations] private static readonly SavedList<StoryScenario> _storyScenarioList = new(ScenarioFile, KeyName(UserScenarioKind.Story));
        /// <summary>What has been said on trips; see <see cref="Q8206.World.Sugoroku.UI.Hearsay"/>.</summary>
        [Operations] private static readonly SavedList<int> _heardTexts = new(ScenarioFile, KeyName(UserScenarioKind.Heard));

        /// <summary>The player still has lessons to take.</summary>
        public static bool IsTutorial => GetTutorial() is not TutorialState.End;

        /// <summary>Marks a story as seen.</summary>
        public static void AddStoryScenario(StoryScenario story)
        {
            var stories = GetStoryScenarioList();
            if (!stories.Contains(story))
                SetStoryScenarioList([.. stories, story]);
        }
    }
}
