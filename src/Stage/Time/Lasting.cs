namespace Stage;

/// <summary>Something that goes on for a while. What comes after it awaits its <see cref="End"/>.</summary>
public abstract class Lasting
{
    static readonly Task BrokenOff = Task.FromCanceled(new(canceled: true));

    Waiters? _waiting;
    Task? _end;
    Exception? _error;

    /// <summary>
    /// Completes in the frame in which it arrives. If it is broken off, since its node is hidden or something else takes its place, whoever waits is
    /// cancelled. An error in it goes to whoever waits; if nobody does, it is reported.
    /// </summary>
    public Task End => _end ?? (_error is null ? (_waiting ??= new()).Add() : Task.FromException(_error));

    private protected void SetEnd(bool isComplete)
    {
        if (_end is not null)
            return;
        _end = isComplete ? Task.CompletedTask : BrokenOff;
        if (isComplete)
            _waiting?.Tell();
        else
            _waiting?.Cancel();
    }

    /// <summary>It has ended in an error. That is told in the next frame, since a first step can fail before anybody waits.</summary>
    private protected void SetEnd(Exception error) => MainThread.Post(() =>
    {
        _error = error;
        (_waiting ??= new()).Fail(error);
    });
}
