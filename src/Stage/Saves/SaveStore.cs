namespace Stage.Saves;

/// <summary>The disk has refused a commit, for whatever reason. Nothing of it has happened.</summary>
public sealed class CommitException : IOException
{
    public CommitException(Exception cause) : base(cause.Message, cause) => HResult = cause.HResult;
}

/// <summary>
/// The enciphered files of one save. All that changes <see cref="Together"/> is one commit:
/// whatever happens meanwhile, the next start finds the whole of it or nothing.
/// </summary>
/// <remarks>
/// The newest commit that opens is the save. Beside it each file lies in the folder under its own name;
/// should every commit be lost, these copies are the save, provided that all of them open and belong together.
/// For the game's thread alone.
/// </remarks>
public sealed class SaveStore : IDisposable
{
    readonly string _folder;
    readonly CommitRecords _commits;
    readonly SaveCopies _copies;
    readonly Dictionary<string, SaveFile> _open = [];

    /// <summary>The commit under way; null deletes a file.</summary>
    readonly Dictionary<string, byte[]?> _changes = [];

    /// <summary>Files whose copy does not show the last commit yet.</summary>
    readonly HashSet<string> _behind = [];
    bool _areCopiesWhole = true;

    readonly string _password;

    SaveKey _key;
    SaveCipher _cipher;
    Generation _last;
    bool _together, _forgetEarlier;

    /// <param name="folder">May hold other things too: the files of a save have names of 32 hexadecimal digits.</param>
    /// <param name="password">Where it is empty, a random one is made and kept in the folder.</param>
    public SaveStore(string folder, string password = "")
    {
        Directory.CreateDirectory(folder);
        _folder = folder;
        _password = password;
        _commits = new(folder);
        _copies = new(folder);
        if (Open() is { } found)
        {
            (_key, _cipher, _last) = found;
        }
        else
        {
            SetAside = MoveAway("damaged");
            (_key, _cipher, _last) = Empty();
        }
        WriteCopies();
    }

    /// <summary>The folder to which the files were moved because nothing in them could be read any more; else null.</summary>
    public string? SetAside { get; }

    /// <summary>Null when there are files of which no key makes anything whole.</summary>
    (SaveKey, SaveCipher, Generation)? Open()
    {
        if (!_copies.Entries.Concat(_commits.Paths).Any(Path.Exists))
            return Empty();
        foreach (var key in SaveKey.Known(_folder, _password))
        {
            var cipher = new SaveCipher(key.Password);
            if (Find(cipher) is { } found)
                return (key, cipher, found);
            cipher.Dispose();
        }
        return null;
    }

    (SaveKey, SaveCipher, Generation) Empty()
    {
        var key = SaveKey.Known(_folder, _password).FirstOrDefault() ?? SaveKey.New(_folder);
        return (key, new(key.Password), new(0, false, new Dictionary<string, byte[]>()));
    }

    Generation? Find(SaveCipher cipher)
    {
        var copies = _copies.Read(cipher);
        var newest = _commits.ReadNewest(cipher);
        _areCopiesWhole = _copies.AreOneCommit(copies, cipher);
        if (newest is null)
            return _areCopiesWhole ? new(0, false, copies!) : null;

        // Killed between a commit and its copies, or a copy is damaged.
        foreach (var path in copies.Keys.Union(newest.Files.Keys))
            if (!copies.GetValueOrDefault(path).AsSpan().SequenceEqual(newest.Files.GetValueOrDefault(path)))
                _behind.Add(path);
        _areCopiesWhole &= _behind.Count == 0;
        return newest;
    }

    /// <summary>
    /// Begins an empty save. The one that was there stays whole, in a folder inside this one which a store can open by itself.
    /// </summary>
    public void StartAnew()
    {
        MoveAway("former");
        _cipher.Dispose();
        _open.Clear();
        _behind.Clear();
        (_key, _cipher, _last) = Empty();
    }

    string MoveAway(string name)
    {
        _areCopiesWhole = true; // there are none
        int number = 1;
        while (Directory.Exists(Target()))
            number++;
        Directory.CreateDirectory(Target());
        // Killed on the way, the program finds the newest state in one of the two places, and its key in both.
        var keys = SaveKey.Paths(_folder).Where(System.IO.File.Exists).ToList();
        foreach (var key in keys)
            System.IO.File.Copy(key, In(key));
        foreach (var entry in _commits.Paths.Where(Path.Exists).OrderBy(System.IO.File.GetLastWriteTimeUtc).Concat(_copies.Entries).ToList())
            Directory.Move(entry, In(entry));
        keys.ForEach(System.IO.File.Delete);
        return Target();

        string In(string entry) => Path.Combine(Target(), Path.GetFileName(entry));

        string Target() => Path.Combine(_folder, $"{name}-{number}");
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

    byte[]? Contents(string path) => _changes.TryGetValue(path, out var changed) ? changed : _last.Files.GetValueOrDefault(path);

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
        foreach (var path in _last.Files.Keys.Union(_changes.Keys).Where(path => path.StartsWith(folder, StringComparison.Ordinal)).ToList())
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
            if (_changes.Count > 0 || _forgetEarlier)
                try
                {
                    Commit();
                }
                catch (Exception error) when (error is IOException or UnauthorizedAccessException)
                {
                    throw new CommitException(error);
                }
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
        WriteCopies();
    }

    void Commit()
    {
        var files = new Dictionary<string, byte[]>(_last.Files);
        foreach (var (path, contents) in _changes)
            if (contents is null)
                files.Remove(path);
            else
                files[path] = contents;
        var next = new Generation(_last.Number + 1, _forgetEarlier, files);
        _key.Keep();
        _commits.Write(next, _cipher);
        _last = next;
        _behind.UnionWith(_changes.Keys);
        _areCopiesWhole = false;
    }

    void WriteCopies()
    {
        try
        {
            foreach (var path in _behind)
            {
                if (_last.Files.TryGetValue(path, out var contents))
                    _copies.Write(path, contents, _cipher);
                else
                    _copies.Delete(path);
                _behind.Remove(path);
            }
            if (!_areCopiesWhole)
                _copies.Conclude(_last.Files, _cipher);
            _areCopiesWhole = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The commit stands all the same. Another program may be reading the copy: the next commit tries again.
        }
    }

    public void Dispose() => _cipher.Dispose();
}
