/*
 * Plays the tutorial's trip through TutorialProgressManager, with boards that note cues instead of
 * drawing them. The first test lets Play run to a battle, ends it as planned and builds a new
 * DataManager, so the RunState is what carries the trip from one fight to the next. The second
 * plays one throw on a short road and compares the order of steps, talk and event.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

/// <summary>The tutorial's trip, played by its rules alone.</summary>
public class FirstTripTests : BoardTest
{
    /// <param name="fights">How each battle ends: won, lost, or lost after its lesson was finished.</param>
    /// <param name="places">The lesson and the square of each battle.</param>
    /// <param name="foes">How many battles are still to come, each time the board appears.</param>
    [Theory]
    [InlineData("won won", "2@3 4@11", "2 1 0")]
    [InlineData("lost lost won won", "2@3 2@3 2@3 4@11", "2 2 2 1 0")]
    [InlineData("won lost late won", "2@3 4@11 4@11 4@11", "2 1 1 1 0")]
    public async Task A_lesson_whose_fight_was_not_won_comes_again_on_the_same_squares(string fights, string places, string foes)
    {
        RunState trip = new()
        {
            WorldId = Define.TutorialWorldId, StageId = Define.TutorialStageId, Tutorial = TutorialState.None,
            Characters = [RunRecord.CreateMember(Tables, new() { Id = 1, Level = 1, CareerCount = 1 })],
        };
        List<string> met = [];
        var ends = new Queue<string>(fights.Split(' '));
        var data = new DataManager(Tables, trip, BakedBoards.Routes(1, 0));
        var board = new Onlooker { Data = data };
        // A result other than Battle ends the loop, and the checks below then tell whether the
        // trip got as far as planned.
        while (await new TutorialProgressManager(data, board, new SingleRandom(1), new NoWaiting()).Play() is TripPause.Battle)
        {
            met.Add($"{(int)trip.Tutorial}@{data.RouteListIndex}");
            string end = ends.Dequeue();
            // The lesson is moved on to Phase5 before the loss is recorded. The next battle must
            // still be noted as 4@11, so the loss has to take the lesson back.
            if (end is "late")
                trip.Tutorial = TutorialState.Phase5;
            await new DataManager(Tables, trip, BakedBoards.Routes(1, 0)).EndFight(isWin: end is "won");
            // The onlooker needs the new data too, as it counts the remaining foes from it when
            // the board appears again.
            board.Data = data = new DataManager(Tables, trip, BakedBoards.Routes(1, 0));
        }

        // For "lost lost won won" the board appears five times: two foes at the start and after
        // both losses, then one, then none.
        Assert.Equal((places, foes), (string.Join(' ', met), string.Join(' ', board.Seen)));
        Assert.Empty(ends);
        // These values are the same in the three cases, so lost fights neither add experience nor
        // change the number of continues.
        Assert.Equal((150, Define.ContinueCount), (trip.Characters[0].Experience, trip.ContinueCount));
    }

    /// <summary>The first lesson has a die with a three.</summary>
    [Theory]
    [InlineData("S.$.b", "1 2 talk Shop")]
    [InlineData("SW..b", "1 talk Warp_TypeThrough")]
    [InlineData("S..M.", "1 2 3 talk BattleMiddle")]
    [InlineData("S...b", "1 2 3 talk Normal")]
    public void In_a_lesson_the_talk_comes_before_the_event_of_a_square(string road, string seen)
    {
        RunState trip = new()
        {
            WorldId = Define.TutorialWorldId, StageId = Define.TutorialStageId, Tutorial = TutorialState.Phase1,
            Characters = [RunRecord.CreateMember(Tables, new() { Id = 1, Level = 1, CareerCount = 1 })],
            Dice = [DiceKind.Num3, DiceKind.Num6, DiceKind.Num3],
        };
        var pupil = new Pupil();
        // The task is not awaited. An async method runs on the caller's thread up to the first
        // unfinished task, and the checks below rely on Play having come past the event by then.
        new TutorialProgressManager(new(Tables, trip, [Route(0, road)]), pupil, new SingleRandom(1), new NoWaiting()).Play();
        Assert.Equal(seen, string.Join(' ', pupil.Seen));
        Assert.Equal([DiceKind.Num3, DiceKind.Num3, DiceKind.Num3], trip.Dice);
        // The event is announced, but it leaves neither gold nor a buff behind.
        Assert.Equal((0, 0), (trip.Gold, trip.Buffs.Count));
    }

    /// <summary>Notes where the team goes, and what happens next.</summary>
    sealed class Pupil() : Unseen(new(new SingleRandom(1)))
    {
        public List<string> Seen { get; } = [];

        public override Task Show(Cue cue)
        {
            // On a straight road X is the number of the square. With a three, "S...b" gives 1 2 3,
            // but "S.$.b" stops at the shop on 2.
            if (cue is TeamSteps step)
                Seen.Add($"{step.Square.Pos.X}");
            else if (cue is LessonTalk { Number: 3 })
                Seen.Add("talk");
            else if (cue is EventBegins begin)
                Seen.Add($"{begin.Kind}");
            return base.Show(cue);
        }
    }

    sealed class Onlooker() : Unseen(new(new SingleRandom(1)))
    {
        /// <summary>
        /// The battle squares come from the baked route, so the count follows the board if it
        /// changes.
        /// </summary>
        static readonly GridPoint[] Fights = [.. BakedBoards.Routes(1, 0)[0].RouteList
            .Where(square => square.Kind is SquareKind.BattleNormal or SquareKind.BattleHard).Select(square => square.Pos)];

        public required DataManager Data { get; set; }
        public List<int> Seen { get; } = [];

        public override Task Show(Cue cue)
        {
            // These two cues stand for the board appearing. Battle squares not yet among the
            // absent bosses are the foes still to come.
            if (cue is CallersWait or Returning)
                Seen.Add(Fights.Except(Data.AbsentBosses).Count());
            return base.Show(cue);
        }
    }
}
