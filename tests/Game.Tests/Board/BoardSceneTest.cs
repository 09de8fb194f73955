using Q8206.World.Data;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;

/// <summary>For tests that play the whole scene by touch, on the game's own stages.</summary>
public abstract class BoardSceneTest : SceneTest
{
    /// <summary>The road on which a trip is opened.</summary>
    protected int Route { get; set; }

    /// <summary>Opens a trip in the middle of stage 1-1, with these dice in the hand.</summary>
    protected void Open(int square, params DiceKind[] dice) => Open(new GlobalRandom(), square, dice);

    protected void Open(IRandom source, int square, params DiceKind[] dice) => Open(1, 1, source, square, dice);

    protected void Open(int world, int stage, IRandom source, int square, params DiceKind[] dice)
    {
        TakeThread();
        Begin().Forget();
        Until(() => Engine.Canvas.Find<DiceButton>() is { IsEnable: true });

        async Task Begin()
        {
            var tables = await RunTables.Load();
            DataStore.Scenario.SetTutorial(TutorialState.End);
            DataStore.Scenario.SetStoryScenarioList(Enum.GetValues<StoryScenario>());
            RunRecord.Begin(tables, world, stage, [RunRecord.CreateMember(tables, new() { Id = 1, Level = 1, CareerCount = 1 })]);
            DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Action);
            DataStore.Dispatch.SetRouteListNum(Route);
            DataStore.Dispatch.SetRouteListIndex(square);
            DataStore.Dispatch.SetDiceList(dice.Select(die => new UserDiceData { Id = (int)die }));
            Engine.Canvas.Add(new SugorokuManager { Source = source });
        }
    }
}
