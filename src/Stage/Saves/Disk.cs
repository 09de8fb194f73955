namespace Stage.Saves;

/// <summary>Files as systems differ about them, and why a disk takes nothing.</summary>
public static class Disk
{
    // Systems answer with numbers of their own, which .NET hands on.
    const int NoSpace = 28, QuotaOnMac = 69, QuotaOnLinux = 122, ReadOnly = 30;
    const int HandleFullOnWindows = 39, FullOnWindows = 112, ProtectedOnWindows = 19;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Writes what others may be reading. Windows refuses that as long as they do, and virus scanners look at whatever has changed; soon they have
    /// seen enough.
    /// </summary>
    public static void Insist(Action write)
    {
        for (long start = TimeProvider.System.GetTimestamp(); ;)
        {
            try
            {
                write();
                return;
            }
            catch (Exception error) when (OperatingSystem.IsWindows() && error is IOException or UnauthorizedAccessException && !IsFull(error)
                && TimeProvider.System.GetElapsedTime(start) < Patience)
            {
                Thread.Sleep(20);
            }
        }
    }

    /// <summary>For what has run into a full disk and says it in words of its own.</summary>
    public static IOException Full(string message) => new(message, OperatingSystem.IsWindows() ? FullOnWindows : NoSpace);

    static int Code(Exception error) => error.HResult & 0xFFFF;

    public static bool IsFull(Exception error) => error is IOException && (OperatingSystem.IsWindows()
        ? Code(error) is FullOnWindows or HandleFullOnWindows : Code(error) is NoSpace or QuotaOnMac or QuotaOnLinux);

    /// <summary>The player may not write there, or nobody may.</summary>
    public static bool IsClosed(Exception error) => error is UnauthorizedAccessException
        || error is IOException && Code(error) == (OperatingSystem.IsWindows() ? ProtectedOnWindows : ReadOnly);
}
