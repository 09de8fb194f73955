/*
 * Checks which stories the office picks, against the baked home tables. The constructor employs
 * characters 1 and 4, Clear marks stages as cleared once, and OfficeStory.Choose then returns a
 * story or null. Remember hands out the rewards of a story and keeps it from being chosen again,
 * which the loop of the first test needs in order to end.
 */
using Game.Tests.Board;
using Q8206.Data;
using Q8206.Definition;
using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Game.Tests.Office;

/// <summary>What the office talks about when a team comes home from a stage that it has cleared.</summary>
public class OfficeStoryTests : GameTest
{
    static readonly HomeTables Tables = BakedBoards.Home;

    public OfficeStoryTests() => DataStore.Character.SetCharacterList([new() { Id = 1 }, new() { Id = 4 }]);

    static void Clear(params (int World, int Stage)[] stages) =>
        DataStore.World.SetWorldProgressList(stages.Select(stage => new UserWorldProgressData(stage.World, stage.Stage) { ClearCount = 1 }));

    [Fact]
    public void Stages_are_talked_of_in_their_order_one_each_time_and_the_last_pays_once()
    {
        Clear((3, 1), (2, 3), (10, 3));
        List<(int, long)> told = [];
        while (OfficeStory.Choose(Tables, new SingleRandom(7)) is { Sheet: LocalizeSheet.StageClearScenario } story)
            told.Add(((int)story.Kind, story.Remember().Sum(reward => reward.Quantity)));
        Assert.Equal([(206, 0), (207, 0), (230, 500_000)], told);
        Assert.Equal(500_000, DataStore.User.GetMoney());
    }

    [Fact]
    public void Then_now_and_then_somebody_who_works_here_tells_of_himself()
    {
        // Nothing is remembered here, so each draw meets the same state. About 30 of 100 returns
        // bring a story, so 2,800 to 3,200 of these 10,000 must.
        const int Returns = 10_000;
        var random = new SingleRandom(1);
        var told = Enumerable.Range(0, Returns).Select(_ => OfficeStory.Choose(Tables, random)?.Kind).ToLookup(story => story);
        Assert.InRange(Returns - told[null].Count(), Returns * 0.28, Returns * 0.32);
        Assert.Equal([StoryScenario.Chara1, StoryScenario.Chara4], told.Select(story => story.Key).OfType<StoryScenario>().Order());
    }
}
