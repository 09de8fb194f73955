using R3;

namespace Q8206.Util;

/// <summary>A pass that lasts for a time, also in a pause. What is left of it counts by the server's clock, once that is known.</summary>
/// <param name="start">Where the save keeps the moment from which it counts.</param>
/// <param name="setActive">Told true while it runs and false when it has run out.</param>
sealed class PassCountdown(Node owner, long length, UserDataKind start, Func<long> readStart, Action<bool> setActive)
{
    readonly ReactiveProperty<long> _remaining = new();
    Routine? _running;

    /// <summary>The moment from which it counts; 0 without a pass.</summary>
    public long Start => readStart();
    public ReadOnlyReactiveProperty<long> Remaining => _remaining;

    public void Run()
    {
        _running?.Stop();
        _running = owner.Run(Count());
    }

    /// <summary>The pass itself goes on; only nobody counts.</summary>
    public void Stop()
    {
        _running?.Stop();
        _remaining.Value = 0;
    }

    IEnumerator<Wait> Count()
    {
        for (; ; )
        {
            long now = Director.I.Time.GetNowTime(), left = Start + length - now;
            if (now > 0)
            {
                if (left <= 0)
                    break;
                setActive(true);
                _remaining.Value = left;
            }
            yield return Wait.UnscaledSeconds(0.5f);
        }
        DataStore.User.DeleteKind(start);
        setActive(false);
        _remaining.Value = 0;
    }
}
