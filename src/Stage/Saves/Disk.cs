namespace Stage.Saves;

/// <summary>Files as systems differ about them, and why a disk takes nothing.</summary>
public static class Disk
{
    // Systems answer with numbers of their own, which .NET hands on.
    const int NoSpace = 28, QuotaOnMac = 69, QuotaOnLinux = 122, ReadOnly = 30;
    const int HandleFullOnWindows = 39, FullOnWindows = 112, ProtectedOnWindows = 19;
    const int InUseOnWindows = 32, InUseOnMac = 35, InUseOnLinux = 11;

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

    /// <summary>
    /// Gives a file another name, which it keeps when the power goes: a new name is not on the disk as soon as the contents are. Takes some
    /// milliseconds more than <see cref="File.Move(string, string)"/>, so it is nothing for what is renamed all the time.
    /// </summary>
    public static void Move(string path, string target, bool overwrite = false)
    {
        File.Move(path, target, overwrite);
        Settle(target);
    }

    /// <summary>Returns when the copy is on the disk, so that the other file can be deleted.</summary>
    public static void Copy(string path, string target)
    {
        File.Copy(path, target);
        Settle(target);
    }

    /// <summary>
    /// Returns when a file is on the disk, and its name with it, whoever has put it there. Only Windows asks for the right to write; there, nothing
    /// happens to a file that is read-only.
    /// </summary>
    public static void Settle(string path) => Insist(() =>
    {
        bool mayWrite = OperatingSystem.IsWindows() && !File.GetAttributes(path).HasFlag(FileAttributes.ReadOnly);
        using var file = File.OpenHandle(path, access: mayWrite ? FileAccess.Write : FileAccess.Read, share: FileShare.ReadWrite | FileShare.Delete);
        RandomAccess.FlushToDisk(file);
    });

    /// <summary>For what has run into a full disk and says it in words of its own.</summary>
    public static IOException Full(string message) => new(message, OperatingSystem.IsWindows() ? FullOnWindows : NoSpace);

    static int Code(Exception error) => error.HResult & 0xFFFF;

    public static bool IsFull(Exception error) => error is IOException && (OperatingSystem.IsWindows()
        ? Code(error) is FullOnWindows or HandleFullOnWindows : Code(error) is NoSpace or QuotaOnMac or QuotaOnLinux);

    /// <summary>Another process has the file for itself.</summary>
    public static bool IsInUse(Exception error) => error is IOException && (OperatingSystem.IsWindows()
        ? Code(error) is InUseOnWindows : Code(error) is InUseOnMac or InUseOnLinux);

    /// <summary>The player may not write there, or nobody may.</summary>
    public static bool IsClosed(Exception error) => error is UnauthorizedAccessException
        || error is IOException && Code(error) == (OperatingSystem.IsWindows() ? ProtectedOnWindows : ReadOnly);
}
