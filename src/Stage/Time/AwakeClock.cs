using System.Runtime.InteropServices;

namespace Stage;

/// <summary>Counts on while the computer sleeps, which .NET's own clocks do only on Windows, and never jumps like the calendar.</summary>
static partial class AwakeClock
{
    const int BootTimeOfLinux = 7, MonotonicOfMac = 6;

    static readonly double Start = Now;

    /// <summary>Seconds since it was first asked.</summary>
    public static double Seconds => Now - Start;

    static double Now
    {
        get
        {
            if (OperatingSystem.IsWindows())
                return Environment.TickCount64 / 1000.0;
            GetTime(OperatingSystem.IsMacOS() ? MonotonicOfMac : BootTimeOfLinux, out var time);
            return time.Seconds + time.Nanoseconds / 1e9;
        }
    }

    readonly struct TimeSpec
    {
        public readonly nint Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);
}
