namespace Q8206.Util;

/// <summary>Stands in for advertising: it has little films of our own, which take turns, and nobody pays for them.</summary>
public sealed class FilmClub : IAdNetwork, IRewardedAd
{
    sealed class Books
    {
        /// <summary>How many films have begun on this computer.</summary>
        public int Shown { get; set; }
    }

    readonly ServiceBook<Books> _books = new("FilmClub");

    /// <summary>What becomes of a film; null for a club that says nothing at all.</summary>
    public RewardedAdStatus? Answer { get; set; } = RewardedAdStatus.Earned;

    Task Listen() => Answer is null ? new TaskCompletionSource().Task : Task.CompletedTask;

    public Task StartAsync(string sdkKey) => Listen();

    public async Task<IRewardedAd?> LoadAsync(string adUnitId)
    {
        await Listen();
        return Answer is RewardedAdStatus.NotReady ? null : this;
    }

    public void OpenDebugger()
    {
        var desk = new FilmDesk(Answer, answer => Answer = answer);
        Director.I.Dialog.ShowDialog(desk, desk).Forget();
    }

    public async Task ShowAsync(Action<bool> asking, Action earned, Action<AdRevenue> paid)
    {
        await Listen();
        if (Answer is RewardedAdStatus.Failed)
            throw new InvalidOperationException("The film has torn.");
        if (Answer is RewardedAdStatus.NotEarned)
            return; // as if somebody had left early
        asking(true);
        var books = _books.Read();
        var player = Director.I.Overlay.Content.Add(new FilmPlayer(new SoupFilm(books.Shown++), earned));
        _books.Write(books);
        try
        {
            await player.Await(player.SetCloseAction);
            await player.End(Tween.Fade(player, 0, FadeManager.FadeTime).Unscaled());
        }
        finally
        {
            player.Destroy();
        }
    }
}
