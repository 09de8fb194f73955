namespace Q8206.World.Sugoroku;

/// <summary>People talk about what is going on. Their box stays until <see cref="TalkEnds"/>.</summary>
public sealed record Talk(IReadOnlyList<MasterStoryScenarioData> Lines) : Cue;

/// <summary>Everything behind the talk goes black, or appears again.</summary>
public sealed record Darkness(bool Falls) : Cue;

/// <summary>The figures of bosses step onto the board.</summary>
public sealed record BossesAppear(IReadOnlyList<GridPoint> Places) : Cue;

/// <summary>The talk is over, and the trip goes on.</summary>
public sealed record TalkEnds : Cue;

/// <summary>Tells what a stage has to tell, each story only once to a company.</summary>
public sealed class StoryTeller(DataManager data, IBoardPresenter presenter)
{
    /// <summary>Tells the story of this moment. Nothing happens when there is none, or when it is known.</summary>
    public async Task Tell(ScenarioTiming moment)
    {
        if (data.FindStory(moment) is not [{ Kind: var story }, ..] lines)
            return;
        bool isDark = false;
        foreach (var talk in lines.GroupBy(line => line.GroupSubId).OrderBy(talk => talk.Key))
        {
            // Between two talks some time passes.
            if (talk.Key > 0)
                await presenter.Show(new Darkness(isDark = true));
            await presenter.Show(new Talk([.. talk.OrderBy(line => line.Id)]));
        }
        if (story is StoryScenario.BeforeBoss_10_3)
        {
            await presenter.Show(new Darkness(isDark = true));
            await presenter.Show(new BossesAppear(data.BossPlaces));
        }
        if (isDark)
            await presenter.Show(new Darkness(false));
        await presenter.Show(new TalkEnds());
        await data.RememberStory(story, moment);
    }
}
