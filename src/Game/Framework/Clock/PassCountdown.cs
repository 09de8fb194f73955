using R3;

namespace Q8206.Util;

/// <summary>
/// Counts down a pass that lasts for a limited time, also while the game is paused. It needs the server's time and does nothing before that is
/// known. A wrong clock can make the pass look used up or unused for a while. As nothing of this is stored, it is right again when the clock is.
/// </summary>
/// <param name="readStart">The moment from which it counts, which the save keeps for good; 0 without a pass.</param>
/// <param name="setActive">Called with true while the pass runs, and with false when it has run out.</param>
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

    /// <summary>Stops the countdown, not the pass.</summary>
    public void Stop()
    {
        _running?.Stop();
        _remaining.Value = 0;
    }

    /// <summary>Does not end with the pass: if the server corrects its time, some of the pass may be left again.</summary>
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
