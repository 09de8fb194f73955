using System.Runtime.InteropServices;

namespace Stage.Desktop;

/// <summary>
/// Decoded pictures come and go in blocks of many megabytes. Linux would soon keep such blocks for the next time, in
/// between smaller things that stay: a fifth of the game's memory.
/// </summary>
static partial class FreedMemory
{
    const int DirectFrom = -3, Large = 256 << 10;

    /// <summary>Has large blocks taken from the system one by one, and given back when they are freed.</summary>
    public static void GoesBack()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(DirectFrom, Large);
        }
        catch (EntryPointNotFoundException) { } // a system that never keeps them
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
