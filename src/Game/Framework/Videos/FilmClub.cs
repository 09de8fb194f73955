namespace Q8206.Util;

/// <summary>Stands in for a network of rewarded videos. It shows short films of the game's own in turn.</summary>
public sealed class FilmClub : IAdNetwork, IRewardedAd
{
    sealed class Books
    {
        /// <summary>How many films have been started on this computer.</summary>
        public int Shown { get; set; }
    }

    readonly ServiceBook<Books> _books = new("FilmClub");

    /// <summary>How the next films end; null for a network that never answers.</summary>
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
            return; // as if the player had closed the film before its end
        asking(true);
        var books = _books.Read();
        var player = Director.I.Overlay.Content.Add(new FilmPlayer(new SoupFilm(books.Shown++), earned));
        _books.WriteIfPossible(books);
        try
        {
            await player.Play();
        }
        finally
        {
            player.Destroy();
        }
    }
}
