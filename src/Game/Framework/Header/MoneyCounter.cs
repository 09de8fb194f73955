using System.Text;

namespace Q8206.Util;

/// <summary>Writes an amount, at once or counted up or down to it.</summary>
/// <param name="format">How the number is written, {0} standing for it.</param>
/// <param name="limit">The largest amount that is shown, with either sign. Anything beyond it looks the same.</param>
sealed class MoneyCounter(Node owner, Label label, string format, long limit)
{
    readonly CompositeFormat _format = CompositeFormat.Parse(format);
    long _end;
    Tween? _counting;

    /// <summary>The amount that is shown at this moment.</summary>
    public long Shown { get; private set; }

    public void Set(long amount)
    {
        _counting?.Kill();
        Show(_end = Math.Clamp(amount, -limit, limit));
    }

    /// <summary>Takes some seconds, also while the game is paused. A new count or amount replaces the one that runs.</summary>
    public void Count(long from, long to, float time)
    {
        Set(to);
        if (!owner.IsShown)
            return;
        Show(from = Math.Clamp(from, -limit, limit));
        _counting = Tween.Value(owner, 0, 1, time, part => Show(from + (long)((double)part * (_end - from)))).Ease(Ease.Linear).Unscaled();
    }

    /// <summary>Counts from the last amount to this one.</summary>
    public void Count(long to, float time)
    {
        if (to != _end)
            Count(_end, to, time);
    }

    /// <summary>Adds to the final amount. If it is still counting, it goes on from what it shows.</summary>
    public void Add(long add, float time) => Count(Shown, _end + add, time);

    /// <summary>Ends the counting, for when the owner is hidden.</summary>
    public void Finish() => Show(_end);

    void Show(long amount)
    {
        Shown = amount;
        // Written without creating a string, as this happens every frame.
        Span<char> text = stackalloc char[64];
        label.SetText(text.TryWrite(null, _format, out int length, amount) ? text[..length] : "…");
    }
}
