namespace Bake.Sound;

/// <summary>A finished stereo sound.</summary>
/// <param name="Loop">Sample to which the end returns, or -1 when it plays once.</param>
public sealed record Wave(float[] Left, float[] Right, int Loop = -1)
{
    /// <inheritdoc cref="Stage.Sound.IsJingle"/>
    public bool IsJingle { get; init; }

    /// <inheritdoc cref="Stage.Sound.Keys"/>
    public sbyte[] Keys { get; init; } = [];

    public double Seconds => Left.Length / (double)Instrument.Rate;
    public float Peak => Math.Max(PeakOf(Left), PeakOf(Right));

    public static float PeakOf(float[] side)
    {
        float peak = 0;
        foreach (float sample in side)
            peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }

    /// <summary>What is heard at a sample, also before the start and after the end.</summary>
    public (float Left, float Right) this[int at]
    {
        get
        {
            if (at >= Left.Length && Loop >= 0)
                at = Loop + (at - Left.Length) % (Left.Length - Loop);
            if (at < 0 && Loop == 0)
                at = Left.Length - 1 - (-at - 1) % Left.Length;
            return at >= 0 && at < Left.Length ? (Left[at], Right[at]) : default;
        }
    }

    public void Amplify(double factor)
    {
        foreach (var side in new[] { Left, Right })
            for (int i = 0; i < side.Length; i++)
                side[i] *= (float)factor;
    }
}
