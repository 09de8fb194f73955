namespace Stage;

/// <summary>
/// All who wait for the same moment. Each has a task of his own, and they go on one after the other in the order in which they came. If they shared
/// one, only one of them would go on at once, and the others a frame later.
/// </summary>
public sealed class Waiters
{
    sealed class Waiter(CancellationToken gone) : TaskCompletionSource
    {
        public bool IsGone => gone.IsCancellationRequested;
    }

    readonly List<Waiter> _waiting = [];

    /// <summary>Ends at the next <see cref="Tell"/>, unless it is cancelled or fails before.</summary>
    /// <param name="gone">Cancelled when he stops waiting. Then he hears of no error either.</param>
    public Task Add(CancellationToken gone = default)
    {
        var one = new Waiter(gone);
        _waiting.Add(one);
        return one.Task.WaitAsync(gone);
    }

    public void Tell()
    {
        foreach (var one in Take())
            one.SetResult();
    }

    public void Cancel()
    {
        foreach (var one in Take())
            one.SetCanceled();
    }

    /// <summary>Hands an error to whoever waits. If nobody does, it is reported.</summary>
    public void Fail(Exception error)
    {
        bool isHeard = false;
        foreach (var one in Take())
            if (!one.IsGone)
            {
                one.SetException(error);
                isHeard = true;
            }
        if (!isHeard)
            Fault.Report(error);
    }

    /// <summary>Whoever comes while these go on waits for the next time.</summary>
    Waiter[] Take()
    {
        var waiting = _waiting.ToArray(); // allocates nothing where nobody waits, as for the end of most sounds
        _waiting.Clear();
        return waiting;
    }
}
