/*
 * Plays short trips to a boss and checks which stories are told, in which order, and what the
 * store remembers of them. Begin writes a new run record, Take reads that record into a fresh
 * DataManager, and Play lets a ProgressManager run it with a Listener that notes the cues. What
 * has been told outlives a new Begin, so a second run of the same stage can be compared with the
 * first.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

/// <summary>The stories of the stages, and when they are told.</summary>
public class StoryTests : BoardTest
{
    /// <summary>Goes on square by square, and notes which stories are told.</summary>
    sealed class Listener() : Unseen(new(new SingleRandom(1)))
    {
        public List<string> Heard { get; } = [];

        public override Task Show(Cue cue)
        {
            // A talk is noted as the number of its first line's kind and its GroupSubId, such as
            // "24.1"; of the other cues only the listed types count.
            if (cue is Talk talk)
                Heard.Add($"{(int)talk.Lines[0].Kind}.{talk.Lines[0].GroupSubId}");
            else if (cue is Darkness or BossesAppear or Opening or Returning or BattleBegins)
                Heard.Add(cue.GetType().Name);
            return Task.CompletedTask;
        }
    }

    static DataManager Take(string squares = "S.B") => new(Tables, RunState.Load(), [Route(0, squares)])
    {
        AllBossObjInfoList = [new() { Pos = new(2, 0), Category = EnemyCategory.Boss }],
    };

    static List<string> Play(DataManager data)
    {
        var listener = new Listener();
        // NoWaiting and the finished tasks of Show let the whole trip run inside this call, so the
        // list is complete when it is returned.
        Assert.True(new ProgressManager(data, listener, new SingleRandom(1), new NoWaiting()).Play().IsCompletedSuccessfully);
        return listener.Heard;
    }

    static void Begin(int world, int stage) =>
        RunRecord.Begin(Tables, world, stage, [RunRecord.CreateMember(Tables, new() { Id = 1, Level = 1, CareerCount = 1 })]);

    [Fact]
    public void A_company_hears_each_story_once()
    {
        Begin(1, 2);
        Assert.Equal(["Opening", "1.0", "BattleBegins"], Play(Take()));
        Assert.Equal([StoryScenario.Enter_World1], DataStore.Scenario.GetStoryScenarioList());
        Begin(1, 2);
        Assert.Equal(["Opening", "BattleBegins"], Play(Take()));
    }

    [Fact]
    public async Task The_story_of_a_cleared_stage_comes_before_its_settlement()
    {
        Begin(9, 3);
        Assert.Equal(["Opening", "21.0", "23.0", "BattleBegins"], Play(Take()));
        // The win is settled on a second DataManager, so it must reach the next Take through the
        // stored record.
        Assert.Null(await Take().EndFight(isWin: true));

        Assert.Equal(["Returning", "24.0", "Darkness", "24.1", "Darkness"], Play(Take()));
        Assert.DoesNotContain(StoryScenario.End_9_3, DataStore.Scenario.GetStoryScenarioList()); // if the game is killed now, the story is told again
    }

    [Fact]
    public void The_last_boss_appears_after_the_talk_before_him_and_stands_there_ever_after()
    {
        Begin(10, 3);
        var first = Take();
        // The boss at 2,0 counts as absent until his story has been told; BossesAppear between the
        // two Darkness cues empties this list.
        Assert.Equal([new(2, 0)], first.AbsentBosses);
        Assert.Equal(["Opening", "31.0", "33.0", "Darkness", "BossesAppear", "Darkness", "BattleBegins"], Play(first));
        Assert.Empty(first.AbsentBosses);
        Begin(10, 3);
        Assert.Empty(Take().AbsentBosses);
    }

    [Theory]
    [InlineData(9, BgmDefine.Field03)]
    [InlineData(10, BgmDefine.Comic3)] // the one with the game's main motif
    public async Task Only_the_very_last_scene_has_a_tune_of_its_own(int world, BgmDefine tune)
    {
        Begin(world, 3);
        var trip = Take();
        Assert.Equal(trip.FieldBgm, trip.Tune);
        // The trip must have reached its boss before EndFight can settle the fight.
        Play(trip);
        await Take().EndFight(isWin: true);
        Assert.Equal(tune, Take().Tune);
    }
}
