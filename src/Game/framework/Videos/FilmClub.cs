namespace Q8206.Util;

/// <summary>Stands in for advertising: it always has the same little film of our own, and nobody pays for it.</summary>
sealed class FilmClub : IAdNetwork, IRewardedAd
{
    public Task StartAsync() => Task.CompletedTask;

    public Task<IRewardedAd?> LoadAsync(string adUnitId) => Task.FromResult<IRewardedAd?>(this);

    public async Task ShowAsync(Action earned, Action<AdRevenue> paid)
    {
        var player = Director.I.Overlay.Content.Add(new FilmPlayer(new SoupFilm(), earned));
        try
        {
            await TaskExtension.CallbackAwait(player.SetCloseAction).WaitAsync(player.Gone);
        }
        finally
        {
            player.Destroy();
        }
    }
}
