namespace Q8206.Util;

/// <summary>How the game waits for outside services: behind the loading overlay, and not for ever.</summary>
static class Outside
{
    /// <summary>How long a service may take, without the time that the player takes.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    /// <summary>Asks a service for something. If it takes too long, the task is cancelled, and a late answer is ignored.</summary>
    /// <param name="question">Gets a callback for the service. With true it tells that it has opened a page of its own: the overlay is hidden and
    /// there is no time limit, as the player may take his time. With false it goes on by itself.</param>
    public static Task Ask(Func<Action<bool>, Task> question) => Ask(async asking =>
    {
        await question(asking);
        return true;
    });

    /// <inheritdoc cref="Ask(Func{Action{bool}, Task})"/>
    public static async Task<T> Ask<T>(Func<Action<bool>, Task<T>> question)
    {
        var limit = new CancellationTokenSource(Patience, GameClock.Unscaled);
        using var overlay = new LoadingHold();
        try
        {
            return await question(SetAsking).WaitAsync(limit.Token);
        }
        finally
        {
            limit.Cancel();
        }

        void SetAsking(bool isAsking)
        {
            if (limit.IsCancellationRequested)
                return;
            limit.CancelAfter(isAsking ? Timeout.InfiniteTimeSpan : Patience);
            if (isAsking)
                overlay.Hide();
            else
                overlay.Show();
        }
    }
}
