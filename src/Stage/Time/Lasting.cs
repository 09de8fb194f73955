namespace Stage;

/// <summary>Something that goes on for a while. What comes after it awaits its <see cref="End"/>.</summary>
public abstract class Lasting
{
    Waiters? _waiting;
    bool? _isComplete;

    /// <summary>
    /// Completes in the frame in which it arrives. If it is broken off, since its node is hidden or something else takes its place, whoever waits is
    /// cancelled.
    /// </summary>
    public Task End => _isComplete switch
    {
        true => Task.CompletedTask,
        false => Task.FromCanceled(new(canceled: true)),
        null => (_waiting ??= new()).Add(),
    };

    private protected void SetEnd(bool isComplete)
    {
        if (_isComplete is not null)
            return;
        _isComplete = isComplete;
        if (isComplete)
            _waiting?.Tell();
        else
            _waiting?.Cancel();
    }
}
