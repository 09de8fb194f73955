namespace LocalServer.State;

/// <summary>
/// A copy that is being written beside the place where it belongs. Its lock ends with whoever writes it, even if he is killed: so others know which
/// ones they may clear away.
/// </summary>
sealed class UnfinishedCopy : IDisposable
{
    const string Lock = ".lock", Ending = ".unfinished";

    readonly FileStream _lock;

    public string Path { get; }

    /// <exception cref="IOException">Somebody else is writing it.</exception>
    public UnfinishedCopy(string file)
    {
        Path = file + Ending;
        _lock = new(Path + Lock, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
        Clear();
    }

    /// <summary>Makes room in a folder, whatever the copies there were to be called.</summary>
    public static void ClearKilled(string folder)
    {
        foreach (string killed in Directory.GetFiles(folder, "*" + Ending + Lock))
            try
            {
                new UnfinishedCopy(killed[..^(Ending + Lock).Length]).Dispose();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // It is being written, or another user's.
            }
    }

    void Clear()
    {
        File.Delete(Path);
        File.Delete(Path + "-journal"); // SQLite leaves it on a full disk
    }

    /// <summary>Leaves nothing but what was moved away.</summary>
    public void Dispose()
    {
        Clear();
        _lock.Dispose();
    }
}
