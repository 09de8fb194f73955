namespace Q8206.OfficeTop;

/// <summary>What the player is told when he comes to the office, one thing after the other.</summary>
/// <param name="countMoney">Called when the company was paid something.</param>
/// <param name="countLetters">Called when a day has begun: there may be new ones.</param>
/// <param name="films">The bonus for yesterday's videos, which was paid when the new day began; null when none has begun.</param>
sealed class OfficeNews(Node office, Action countMoney, Action countLetters, HomeTables tables, OfficeStory? story, IReadOnlyList<Reward>? films)
{
    /// <summary>How long touches are blocked after a talk, so that a player who taps quickly through it does not press something behind it.</summary>
    const float Breath = .4f;

    readonly List<(OpenContent Content, string Text)> _opened = Unlocks.Untold(tables);

    public bool IsAny => story is not null || _opened.Count > 0 || films is { Count: > 0 };

    /// <summary>Queues the portraits of all speakers for loading.</summary>
    public void RegisterTalkers()
    {
        if (_opened.Count > 0)
            Director.I.Resource.RegisterListWorldOther(ScreenFigure.Norma);
        Director.I.Resource.RegisterListTalkers(story?.Lines ?? []);
    }

    /// <summary>Tells everything. It does not end after that, since a new day may begin while the player is still in the office.</summary>
    public async Task Tell()
    {
        if (_opened.Count > 0)
            await Director.I.Dialog.ShowDialog(new DevilDialog(_opened), office);
        if (story is not null)
            await TellStory(story);
        for (var paid = films; ; paid = Today.Begin())
        {
            if (paid is not null)
            {
                countLetters();
                await Show(paid);
            }
            await Task.Delay(TimeSpan.FromMinutes(1), GameClock.Unscaled).WaitAsync(office.Gone);
            await Today.LogIn().WaitAsync(office.Gone);
        }
    }

    /// <summary>Shows a story. When it has been read to its end, it is stored as known, and may pay something.</summary>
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
        countMoney();
        await ItemGetDialog.Open(paid, office);
    }
}
