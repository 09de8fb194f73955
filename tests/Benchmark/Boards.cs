/*
 * Times frames of the dice board, first in the usual view, then from farthest away, then with a
 * rolling die. Begin sets up the stored state and a run of five members before it adds the
 * SugorokuManager, while Run plays frames until a die can be chosen. The view is not set back, so
 * the die rolls in the farthest one.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.UI;

namespace Benchmark;

/// <summary>The dice board with a full team: a frame may keep the game's thread busy for a quarter of its sixtieth of a second, 4.2 ms.</summary>
static class Boards
{
    public static void Run()
    {
        using var engine = Windowless.StartGame();
        Begin().Forget();
        // A button that is absent and one that is disabled both keep the loop going.
        while (engine.Canvas.Find<DiceButton>() is not { IsEnable: true })
            Play();
        Measure.Print("a frame while the player chooses a die", 2000, Play);
        engine.Canvas.Find<CameraManager>()!.OrthographicSize = CameraManager.ScalingMax;
        Measure.Print("the same from the farthest view", 2000, Play);
        var die = new DiceBehaviour();
        engine.Canvas.Add(die);
        die.Roll(DiceKind.Normal, 6, null).Forget();
        // Measure.Print plays a tenth more beforehand, so this takes 99 frames of the roll.
        Measure.Print("a frame while a die tumbles", 90, Play);

        async Task Begin()
        {
            var tables = await RunTables.Load();
            DataStore.Scenario.SetTutorial(TutorialState.End);
            DataStore.Scenario.SetStoryScenarioList(Enum.GetValues<StoryScenario>());
            RunRecord.Begin(tables, 1, 1,
                [.. Enumerable.Range(1, 5).Select(id => RunRecord.CreateMember(tables, new() { Id = id, Level = 1, CareerCount = 1 }))]);
            DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Action);
            engine.Canvas.Add(new SugorokuManager());
        }

        void Play()
        {
            engine.Receive();
            engine.Step();
            engine.Paint();
        }
    }
}
