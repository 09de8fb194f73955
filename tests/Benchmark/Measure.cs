using System.Diagnostics;

namespace Benchmark;

static class Measure
{
    /// <summary>Prints how long an action takes as a rule, which it answers, and how long it takes once in a hundred times.</summary>
    public static double Print(string what, int times, Action action)
    {
        for (int i = 0; i < times / 10; i++)
            action();
        var taken = new double[times];
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            action();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / times;
        Array.Sort(taken);
        Console.WriteLine($"  {what,-60} {taken[times / 2],8:0.000} ms   1 in 100 {taken[times * 99 / 100],8:0.000} ms   {bytes,9:N0} bytes");
        return taken[times / 2];
    }
}
