namespace Q8206.OfficeTop;

/// <summary>What the office has to tell whoever enters it, one thing after the other.</summary>
/// <param name="films">What a new day has paid for yesterday's films.</param>
sealed class OfficeNews(Node office, HeaderManager header, HomeTables tables, OfficeStory? story, IReadOnlyList<Reward> films)
{
    /// <summary>How long the office takes no touch after a talk: whoever taps quickly through it must not press what lay behind.</summary>
    const float Breath = .4f;

    readonly List<(OpenContent Content, string Text)> _opened = Unlocks.Untold(tables);

    public bool IsAny => story is not null || _opened.Count + films.Count > 0;

    /// <summary>Queues the looks of all who tell it.</summary>
    public void RegisterTalkers()
    {
        if (_opened.Count > 0)
            Director.I.Resource.RegisterListWorldOther(ScreenFigure.Norma);
        Director.I.Resource.RegisterListTalkers(story?.Lines ?? []);
    }

    /// <summary>Never ends: days go by, also while nobody leaves the office.</summary>
    public async Task Tell()
    {
        if (_opened.Count > 0)
            await Director.I.Dialog.ShowDialog(new DevilDialog(_opened), office);
        if (story is not null)
            await TellStory(story);
        for (var paid = films; ; paid = Today.Begin())
        {
            await Show(paid);
            await Task.Delay(TimeSpan.FromMinutes(1), GameClock.Unscaled).WaitAsync(office.Gone);
            await Today.LogIn().WaitAsync(office.Gone);
        }
    }

    /// <summary>Everybody gathers, and the story is told to its end.</summary>
    async Task TellStory(OfficeStory story)
    {
        var talk = office.Add(new ScenarioDialog());
        foreach (var lines in story.Conversations(tables))
            await talk.Talk(lines).WaitAsync(office.Gone);
        await talk.Close().WaitAsync(office.Gone);
        talk.Destroy();
        await Director.I.Overlay.CoverFor(Breath, office);
        await Show(story.Remember());
    }

    async Task Show(IReadOnlyList<Reward> paid)
    {
        if (paid.Count == 0)
            return;
        header.CountMoney();
        await ItemGetDialog.Open(paid, office);
    }
}
