namespace Stage.Saves;

/// <summary>The disk has refused a commit, for whatever reason. Nothing of it has happened.</summary>
public sealed class CommitException : IOException
{
    public CommitException(Exception cause) : base(cause.Message, cause) => HResult = cause.HResult;
}

/// <summary>
/// Another computer's save has arrived under this one, or somebody has deleted it. Nothing is committed before <see cref="SaveStore.OpenAgain"/>, so
/// that neither is lost; one of the two will lie in the folder.
/// </summary>
public sealed class SaveReplacedException(string folder) : Exception($"Somebody else has changed the save. What isn't played on lies in {folder}.")
{
    public string Folder => folder;
}

/// <summary>Why files that are there cannot be opened.</summary>
public enum SaveGap { None, NoKey, NothingWhole }

/// <summary>
/// The enciphered files of one save. All that changes <see cref="Together"/> is one commit:
/// whatever happens meanwhile, the next start finds the whole of it or nothing.
/// </summary>
/// <remarks>For the game's thread alone.</remarks>
public sealed class SaveStore : IDisposable
{
    /// <summary>The file that opens all others.</summary>
    public const string KeyName = "save.key";

    readonly SaveFolder _folder;
    readonly Dictionary<string, SaveFile> _open = [];

    /// <summary>The commit under way; null deletes a file.</summary>
    readonly Dictionary<string, byte[]?> _changes = [];

    bool _together, _forgetEarlier;

    /// <param name="folder">May hold other things too: the files of a save have names of 32 hexadecimal digits.</param>
    /// <param name="password">Where it is empty, a random one is made and kept in the folder.</param>
    public SaveStore(string folder, string password = "") => _folder = new(folder, password);

    /// <summary>Some commit has ended with a <see cref="SaveReplacedException"/>, and so will all others.</summary>
    public bool IsReplaced => _folder.IsReplaced;

    /// <summary>
    /// Files are there, but nothing in them opens. They may be damaged, or still on their way here. Until <see cref="StartAnew"/> they stay as
    /// they are, and whatever is committed is forgotten with this store.
    /// </summary>
    public SaveGap Gap => _folder.Gap;

    /// <summary>
    /// Begins an empty save. The one that was there stays whole, in a folder inside this one which a store can open by itself.
    /// </summary>
    public void StartAnew()
    {
        _folder.StartAnew();
        _open.Clear();
    }

    /// <summary>
    /// Takes up what lies in the folder now. Where this store was replaced and has been played longer than what has come, it comes back, and
    /// the other one goes where it was put.
    /// </summary>
    public void OpenAgain()
    {
        _open.Clear();
        _folder.OpenAgain();
    }

    /// <summary>
    /// The file with all its values, opened at its first use. One that does not exist is empty and comes into being when it is saved.
    /// </summary>
    public SaveFile File(string path, bool compress = false)
    {
        if (!_open.TryGetValue(path, out var file))
            _open[path] = file = new(path, Read(path), compress);
        return file;
    }

    /// <summary>Forgets every open file. Values that were set but not saved are gone.</summary>
    public void CloseFiles() => _open.Clear();

    public bool Exists(string path) => Contents(path) is not null;

    /// <summary>The contents of a file in the clear, so that they can be written on another computer.</summary>
    public byte[] Read(string path) => Contents(path) ?? [];

    byte[]? Contents(string path) => _changes.TryGetValue(path, out var changed) ? changed : _folder.Last.Files.GetValueOrDefault(path);

    /// <summary>A value that cannot be written makes the file forget everything since the last commit, or it would never be written again.</summary>
    public void Save(SaveFile file) => Together(() => _changes[file.Path] = file.ToBytes());

    public void Write(string path, byte[] contents)
    {
        _open.Remove(path);
        Change(path, contents);
    }

    public void Delete(string path)
    {
        _open.Remove(path);
        if (Exists(path))
            Change(path, null);
    }

    /// <param name="folder">With its closing slash.</param>
    public void DeleteFolder(string folder) => Together(() =>
    {
        foreach (var path in _folder.Last.Files.Keys.Union(_changes.Keys).Where(path => path.StartsWith(folder, StringComparison.Ordinal)).ToList())
            Delete(path);
    });

    /// <summary>No earlier state may come back, whatever gets damaged: the save now belongs to someone else.</summary>
    public void ForgetEarlier() => Together(() => _forgetEarlier = true);

    void Change(string path, byte[]? contents) => Together(() => _changes[path] = contents);

    /// <summary>
    /// Makes one commit of everything that <paramref name="changes"/> saves, writes and deletes. If it throws,
    /// or the disk refuses, nothing has changed. Inside another call it becomes part of that one.
    /// </summary>
    /// <exception cref="CommitException">The disk refuses.</exception>
    /// <exception cref="SaveReplacedException">The files are no longer those of this store.</exception>
    public void Together(Action changes)
    {
        if (_together)
        {
            changes();
            return;
        }
        _together = true;
        try
        {
            changes();
            _folder.Commit(_changes, _forgetEarlier);
        }
        catch
        {
            _open.Clear();
            throw;
        }
        finally
        {
            _changes.Clear();
            _forgetEarlier = false;
            _together = false;
        }
    }

    public void Dispose() => _folder.Dispose();
}
