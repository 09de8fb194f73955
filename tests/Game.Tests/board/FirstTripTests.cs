/*
 * Plays the tutorial trip through TutorialProgressManager with a fixed random seed and baked
 * routes. Each Play runs up to a fight or to the end of the trip, and the test then ends the fight
 * as the queue says. The DataManager is built anew after each fight, so only what is kept in the
 * RunState survives it.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

/// <summary>The trip with the lessons, played by its rules alone.</summary>
public class FirstTripTests : BoardTest
{
    /// <param name="fights">How each ends: won, lost, or lost after its own lesson had been learnt.</param>
    /// <param name="places">The lesson and the square of each.</param>
    [Theory]
    [InlineData("won won", "2@3 4@11")]
    [InlineData("lost lost won won", "2@3 2@3 2@3 4@11")]
    [InlineData("won lost late won", "2@3 4@11 4@11 4@11")]
    public async Task A_lesson_whose_fight_was_not_won_comes_again_on_the_same_squares(string fights, string places)
    {
        RunState trip = new()
        {
            WorldId = Define.TutorialWorldId, StageId = Define.TutorialStageId, Tutorial = TutorialState.None,
            Characters = [RunRecord.CreateMember(Tables, new() { Id = 1, Level = 1, CareerCount = 1 })],
        };
        List<string> met = [];
        var ends = new Queue<string>(fights.Split(' '));
        var data = new DataManager(Tables, trip, BakedBoards.Routes(1, 0));
        while (await new TutorialProgressManager(data, new Unseen(new(new SingleRandom(1))), new SingleRandom(1), new NoWaiting()).Play()
            is TripPause.Battle)
        {
            met.Add($"{(int)trip.Tutorial}@{data.RouteListIndex}");
            string end = ends.Dequeue();
            // Here the lesson's state has moved on before the fight is lost, yet the same lesson
            // has to come again at square 11.
            if (end is "late")
                trip.Tutorial = TutorialState.Phase5;
            data = new DataManager(Tables, trip, BakedBoards.Routes(1, 0));
            data.EndFight(isWin: end is "won");
        }

        Assert.Equal(places, string.Join(' ', met));
        // A fight too few leaves an ending in the queue; one too many makes Dequeue throw.
        Assert.Empty(ends);
        // Experience and chances come out the same in each case, so lost lessons cost nothing.
        Assert.Equal((150, Define.ContinueCount), (trip.Characters[0].Experience, trip.ContinueCount));
    }
}
