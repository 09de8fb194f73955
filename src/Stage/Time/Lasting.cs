namespace Stage;

/// <summary>Something that goes on for a while. What comes after it awaits its <see cref="End"/>.</summary>
public abstract class Lasting
{
    TaskCompletionSource? _end;
    bool? _isComplete;

    /// <summary>
    /// Completes in the frame in which it arrives. If it is broken off, since its node is hidden or something else takes its place, whoever waits is
    /// cancelled.
    /// </summary>
    public Task End
    {
        get
        {
            _end ??= new();
            Tell();
            return _end.Task;
        }
    }

    private protected void SetEnd(bool isComplete)
    {
        _isComplete ??= isComplete;
        Tell();
    }

    void Tell()
    {
        if (_isComplete == true)
            _end?.TrySetResult();
        else if (_isComplete == false)
            _end?.TrySetCanceled();
    }
}
