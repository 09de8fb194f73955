namespace Q8206.World.Battle;

/// <summary>How skills that last hurt: every fifth of a second, and as much in a second as one that hits once.</summary>
readonly record struct Ticks(float Seconds)
{
    const float Usual = 0.2f;

    public float Interval => Math.Min(Seconds, Usual);
    public float Share => Interval / Math.Min(Seconds, 1);
}
