using System.Diagnostics;

namespace Benchmark;

static class Measure
{
    /// <summary>
    /// Prints how long an action takes as a rule, which it answers, how long it takes once in a hundred times, and how much memory it leaves on
    /// average, and how often any.
    /// </summary>
    public static double Print(string what, int times, Action action)
    {
        for (int i = 0; i < times / 10; i++)
            action();
        var taken = new double[times];
        long before = GC.GetAllocatedBytesForCurrentThread(), last = before;
        int leaving = 0;
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            action();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            long now = GC.GetAllocatedBytesForCurrentThread();
            leaving += now > last ? 1 : 0;
            last = now;
        }
        Array.Sort(taken);
        Console.WriteLine($"  {what,-60} {taken[times / 2],8:0.000} ms   1 in 100 {taken[times * 99 / 100],8:0.000} ms   {(last - before) / times,9:N0} bytes"
            + $"   in {100.0 * leaving / times,5:0.0} %");
        return taken[times / 2];
    }
}
