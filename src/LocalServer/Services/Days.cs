namespace LocalServer.Services;

/// <summary>Days begin at three in the morning of Japan, weeks on Monday.</summary>
static class Days
{
    public const long Seconds = 24 * 60 * 60;
    const long Offset = (9 - 3) * 60 * 60;

    public static long Of(long time) => (time + Offset) / Seconds;
    public static long Start(long day) => day * Seconds - Offset;
    /// <summary>Day 0 was a Thursday.</summary>
    public static long WeekOf(long time) => (Of(time) + 3) / 7;
}
