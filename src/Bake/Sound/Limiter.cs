namespace Bake.Sound;

/// <summary>
/// Leaves room for what plays at the same time: where a sound would be higher than its share, it is turned down a moment before, and up again
/// a moment later, so smoothly that only the room is noticed.
/// </summary>
static class Limiter
{
    /// <summary>Two sounds at their highest do not come above what the game plays without rounding.</summary>
    public const float Ceiling = 0.45f;

    /// <summary>Samples before and after a peak in which the volume changes.</summary>
    const int Reach = Instrument.Rate / 200;

    public static void Apply(Wave wave)
    {
        // What comes before the start and after the end of a loop counts, too, or its seam would click.
        int length = wave.Left.Length, all = length + 4 * Reach;
        var needed = new float[all];
        for (int i = 0; i < all; i++)
        {
            int at = i - 2 * Reach;
            var (left, right) = at >= 0 && at < length ? (wave.Left[at], wave.Right[at]) : wave[at];
            float highest = Math.Max(Math.Abs(left), Math.Abs(right));
            needed[i] = highest > Ceiling ? Ceiling / highest : 1;
        }
        var least = Least(needed);
        double sum = 0;
        for (int i = 0; i < 2 * Reach; i++)
            sum += least[i];
        for (int i = 0; i < length; i++)
        {
            sum += least[i + 2 * Reach];
            float volume = (float)(sum / (2 * Reach + 1));
            (wave.Left[i], wave.Right[i]) = (wave.Left[i] * volume, wave.Right[i] * volume);
            sum -= least[i];
        }
    }

    /// <summary>The least of all within reach, for each place that has as many on both sides.</summary>
    static float[] Least(float[] values)
    {
        var least = new float[values.Length - 2 * Reach];
        var candidates = new int[values.Length]; // places with rising values
        int first = 0, end = 0;
        for (int i = 0; i < values.Length; i++)
        {
            while (end > first && values[candidates[end - 1]] >= values[i])
                end--;
            candidates[end++] = i;
            if (candidates[first] < i - 2 * Reach)
                first++;
            if (i >= 2 * Reach)
                least[i - 2 * Reach] = values[candidates[first]];
        }
        return least;
    }
}
