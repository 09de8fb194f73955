using System.Runtime.InteropServices;

namespace Stage;

/// <summary>Gives memory that is free back to the system, so that the game takes no more after hours than after minutes.</summary>
public static partial class FreedMemory
{
    const int DirectFrom = -3;

    /// <summary>More than the 64 KB that software drawing asks for again and again in each frame: else it takes 60 % longer.</summary>
    const int Large = 80 << 10;

    /// <summary>
    /// Decoded pictures and what compiling needs come and go. Linux would soon keep their blocks for the next time, in between smaller things
    /// that stay: a fifth of the game's memory. From now on large ones are taken from the system one by one, and given back when they are freed.
    /// </summary>
    public static void GoesBack() => Ask(static () => SetOption(DirectFrom, Large));

    /// <summary>
    /// Looks for garbage everywhere, which takes a while. Linux keeps a heap for each thread that has ever asked for memory: what is free
    /// in all of these goes back, too, or it would grow by a megabyte every few minutes.
    /// </summary>
    public static void Collect()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Ask(static () => Trim(0));
    }

    /// <summary>The same while the game goes on, without holding it up: all has been given back after a moment.</summary>
    public static void CollectAside() => Task.Run(static async () =>
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        await Task.Delay(TimeSpan.FromSeconds(1)); // textures go with one of the next frames
        Ask(static () => Trim(0));
    });

    static void Ask(Func<int> linux)
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            linux();
        }
        catch (EntryPointNotFoundException) { } // a system that keeps nothing
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);
}
