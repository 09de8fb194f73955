using R3;

namespace Q8206.Util;

/// <summary>
/// A pass that lasts for a time, also in a pause. What is left of it counts by the server's clock, once that is known. A clock can be wrong, now or
/// when the pass began: then it has nothing left or is whole, and nothing is stored that would outlast the mistake.
/// </summary>
/// <param name="readStart">The moment from which it counts, which the save keeps for good; 0 without a pass.</param>
/// <param name="setActive">Told true while it runs and false when it has run out.</param>
sealed class PassCountdown(Node owner, long length, Func<long> readStart, Action<bool> setActive)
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

    /// <summary>Goes on when it has run out: the server may tell another time, and then there is something left.</summary>
    IEnumerator<Wait> Count()
    {
        bool isOver = false;
        while (true)
        {
            if (Director.I.Time.GetNowTime() is > 0 and var now)
            {
                long left = Start == 0 ? 0 : Math.Clamp(Start + length - now, 0, length);
                if (left > 0 || !isOver)
                    setActive(left > 0);
                isOver = left == 0;
                _remaining.Value = left;
            }
            yield return Wait.UnscaledSeconds(0.5f);
        }
    }
}
