/*
 * Opens the real office scene with every story seen but the last, whose stage is already cleared,
 * and taps until the story has paid its reward.
 */
using Game.Tests.Definitions;
using Game.Tests.Server;
using Q8206.OfficeTop;

/// <summary>The office as a whole.</summary>
public sealed class OfficeSceneTests() : ServerTest(assets: new Assets(new NullGraphics(), BakedNamesTests.FindAssets()))
{
    [Fact]
    public void What_the_last_story_pays_can_be_seen_on_the_rooms_at_once()
    {
        TakeThread();
        Found("Soup & Co.");
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.Scenario.SetStoryScenarioList(Enum.GetValues<StoryScenario>().Where(static story => story is not StoryScenario.StageClear_10_3));
        DataStore.World.SetWorldProgressList([new(10, 3) { ClearCount = 1 }]);
        DataStore.Dispatch.SetProgress(DispatchProgress.Clear);
        Director.Scene.Scenes.Set(SceneName.OfficeTop, static () => new OfficeTopManager());
        Open(SceneName.OfficeTop);
        Assert.True(IsGrey());
        // The dialog with the reward marks the end of the story. The limit of 200 taps turns a
        // story that hangs into a failed test instead of an endless loop.
        for (int taps = 0; Engine.Canvas.Find<ItemGetDialog>() is null; taps++)
        {
            Assert.True(taps < 200, "The story never ends.");
            Tap(Engine.Canvas.Size / 2);
            Step(20);
            AwaitAnswers();
        }
        Assert.False(IsGrey());
    }

    bool IsGrey() => See<OpenFloorButton>().Find<PaperNode>()!.IsGrey;
}
