namespace LocalServer;

/// <summary>Does what keeps a core busy for a while, two pieces at a time: the database and the other requests need the rest.</summary>
sealed class HeavyWork
{
    /// <summary>So many does a company need that moves.</summary>
    readonly FairQueue<TaskCompletionSource> _waiting = new(first: 4);
    int _free = 2;

    public async Task<T> Do<T>(Func<T> work, CancellationToken gone)
    {
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_waiting)
        {
            _waiting.Add(turn);
            LetNextIn();
        }
        using (gone.Register(() => turn.TrySetCanceled(gone)))
            await turn.Task;
        try
        {
            return work();
        }
        finally
        {
            lock (_waiting)
            {
                _free++;
                LetNextIn();
            }
        }
    }

    void LetNextIn()
    {
        while (_free > 0 && _waiting.TryTake(out var turn))
            if (turn.TrySetResult()) // unless he has gone
                _free--;
    }
}
