using System.Text;

namespace Q8206.Util;

/// <summary>Writes an amount, at once or counted up or down to it.</summary>
/// <param name="format">How the number is written, {0} standing for it.</param>
/// <param name="limit">What is larger, with either sign, is shown as this much.</param>
sealed class MoneyCounter(Node owner, Label label, string format, long limit)
{
    readonly CompositeFormat _format = CompositeFormat.Parse(format);
    long _end;
    Tween? _counting;

    /// <summary>What it shows now.</summary>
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

    /// <summary>Goes on from what it shows.</summary>
    public void Count(long to, float time)
    {
        if (to != _end)
            Count(_end, to, time);
    }

    /// <summary>A change while it still counts goes on from where it is, to the sum.</summary>
    public void Add(long add, float time) => Count(Shown, _end + add, time);

    /// <summary>Where the owner was hidden in the middle of a count, the rest is not seen.</summary>
    public void Finish() => Show(_end);

    void Show(long amount)
    {
        Shown = amount;
        // No text is made: this happens every frame.
        Span<char> text = stackalloc char[64];
        label.SetText(text.TryWrite(null, _format, out int length, amount) ? text[..length] : "…");
    }
}
