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
/// <remarks>
/// The newest commit that opens is the save. Beside it each file lies in the folder under its own name;
/// should that commit be lost, these copies are the save, provided that all of them open and belong together.
/// For the game's thread alone.
/// </remarks>
public sealed class SaveStore : IDisposable
{
    /// <summary>The file that opens all others.</summary>
    public const string KeyName = "save.key";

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

    Opened _save;
    long _writer = NewWriter();
    bool _together, _forgetEarlier;
    SaveReplacedException? _replaced;

    /// <summary>A state of the save, and what opens it.</summary>
    /// <param name="Path">Its own file; null when it comes from the copies.</param>
    sealed record Opened(SaveKey Key, SaveCipher Cipher, Generation Last, string? Path = null);

    /// <summary>What this store was when it was replaced, and where that lies.</summary>
    (Generation State, string Folder)? _own;

    /// <param name="folder">May hold other things too: the files of a save have names of 32 hexadecimal digits.</param>
    /// <param name="password">Where it is empty, a random one is made and kept in the folder.</param>
    public SaveStore(string folder, string password = "")
    {
        Directory.CreateDirectory(folder);
        _folder = folder;
        _password = password;
        _commits = new(folder);
        _copies = new(folder);
        _save = Open() ?? Empty();
        WriteCopies();
    }

    static long NewWriter() => Random.Shared.NextInt64();

    /// <summary>Some commit has ended with a <see cref="SaveReplacedException"/>, and so will all others.</summary>
    public bool IsReplaced => _replaced != null;

    /// <summary>
    /// Files are there, but nothing in them opens. They may be damaged, or still on their way here. Until <see cref="StartAnew"/> they stay as
    /// they are, and whatever is committed is forgotten with this store.
    /// </summary>
    public SaveGap Gap { get; private set; }

    Opened? Open()
    {
        _commits.Look();
        if (!_copies.Exist && !_commits.Paths.Any())
            return null;
        var keys = SaveKey.Known(_folder, _password).ToList();
        var found = keys.SelectMany(Find).ToList();
        if (found.Count == 0)
        {
            Gap = keys.Count == 0 ? SaveGap.NoKey : SaveGap.NothingWhole;
            return null;
        }
        // Several computers may have played at the same time, or each have had a save of its own before their folders became one.
        var longest = found.MaxBy(static save => save.Last.Number)!;
        var strays = found.FindAll(save => save.Path != null && (save.Path != _commits.PathOf(save.Last.Number) || !Continues(longest, save)));
        if (strays.Count > 0)
            ClearUp(strays, longest);
        foreach (var cipher in found.Select(static save => save.Cipher).Distinct().Where(cipher => cipher != longest.Cipher))
            cipher.Dispose();
        if (longest.Last.IsFirst)
            _commits.DeleteOthers(longest.Last, longest.Cipher); // killed before it had done so
        Compare(_copies.Read(longest.Cipher), longest);
        return longest;
    }

    /// <summary>All that a key opens.</summary>
    List<Opened> Find(SaveKey key)
    {
        var cipher = new SaveCipher(key.Password);
        var found = (from path in _commits.Paths
                     let commit = CommitRecords.Read(path, cipher)
                     where commit != null
                     select new Opened(key, cipher, commit, path)).ToList();
        var copies = _copies.Read(cipher);
        if (_copies.CommitOf(copies, cipher) is { } copied)
            found.Add(new(key, cipher, copied));
        if (found.Count == 0)
            cipher.Dispose();
        return found;
    }

    /// <summary>Where nobody has written down who made them, those that lie where they belong are taken for one after the other.</summary>
    bool Continues(Opened longest, Opened save) => save == longest
        || save.Key == longest.Key && (longest.Last.Continues(save.Last) ?? save.Path == _commits.PathOf(save.Last.Number));

    /// <summary>
    /// Leaves one state in this folder, and the last steps to it. What others have played goes into a folder of its own, which a store can open by
    /// itself.
    /// </summary>
    void ClearUp(List<Opened> strays, Opened longest)
    {
        var others = strays.FindAll(save => !Continues(longest, save));
        if (others.Count > 0)
        {
            string target = MakeFormer();
            foreach (var (_, _, _, path) in others)
                System.IO.File.Copy(path!, Path.Combine(target, Path.GetFileName(path!)));
        }
        string place = _commits.PathOf(longest.Last.Number);
        if (longest.Path != place)
            _commits.Write(longest.Last, longest.Cipher);
        foreach (var (_, _, _, path) in strays.Where(save => save.Path != place))
            System.IO.File.Delete(path!);
        _commits.Look();
    }

    /// <summary>Killed between a commit and its copies, or with a copy that is damaged, there is something to be written again.</summary>
    void Compare(Dictionary<string, byte[]?> copies, Opened save)
    {
        foreach (var path in copies.Keys.Union(save.Last.Files.Keys))
            if (!copies.GetValueOrDefault(path).AsSpan().SequenceEqual(save.Last.Files.GetValueOrDefault(path)))
                _behind.Add(path);
        _areCopiesWhole = _behind.Count == 0 && _copies.CommitOf(copies, save.Cipher) != null;
    }

    /// <summary>It goes on counting, so that it is not taken for one that has been played less.</summary>
    Opened Empty(long number = 0)
    {
        var key = SaveKey.Known(_folder, _password).FirstOrDefault() ?? SaveKey.New(_folder);
        return new(key, new(key.Password), new(number, false, new Dictionary<string, byte[]>(), []));
    }

    /// <summary>
    /// Begins an empty save. The one that was there stays whole, in a folder inside this one which a store can open by itself.
    /// </summary>
    public void StartAnew()
    {
        // Killed on the way, the program finds the newest state in one of the two places, and its key in both.
        string target = MakeFormer();
        foreach (var path in _commits.Paths.OrderBy(System.IO.File.GetLastWriteTimeUtc).ToList())
            System.IO.File.Move(path, Path.Combine(target, Path.GetFileName(path)));
        _copies.MoveTo(target);
        Array.ForEach(SaveKey.Paths(_folder), System.IO.File.Delete);
        Forget();
        Take(Empty(_save.Last.Number));
        _commits.Look();
    }

    void Take(Opened save)
    {
        _save.Cipher.Dispose();
        _save = save;
    }

    /// <summary>What comes now may not continue what this store has written before.</summary>
    void Forget()
    {
        _writer = NewWriter();
        _open.Clear();
        _behind.Clear();
        _areCopiesWhole = true; // there are none, or they are looked at
        Gap = SaveGap.None;
    }

    /// <summary>
    /// Takes up what lies in the folder now. Where this store was replaced and has been played longer than what has come, it comes back, and
    /// the other one goes where it was put.
    /// </summary>
    public void OpenAgain()
    {
        Forget();
        Take(Open() ?? Empty());
        _replaced = null;
        if (Gap is SaveGap.None && _own is var (state, folder))
        {
            if (state.Number > _save.Last.Number)
                Return(state, folder);
            _own = null;
        }
        WriteCopies();
    }

    /// <summary>At every moment both states are on the disk.</summary>
    void Return(Generation own, string folder)
    {
        string? others = _save.Last.Files.Count > 0 ? PutAside(_save.Last) : null;
        _save.Key.Keep();
        _commits.Write(own with { IsFirst = true }, _save.Cipher);
        _save = _save with { Last = own };
        Compare(_copies.Read(_save.Cipher), _save);
        Directory.Delete(folder, recursive: true);
        if (others != null)
            Directory.Move(others, folder);
    }

    /// <summary>A new folder for a save that is played no more, with all keys.</summary>
    string MakeFormer()
    {
        string target = Directory.CreateDirectory(NextFormer).FullName;
        foreach (var key in SaveKey.Paths(_folder))
            System.IO.File.Copy(key, Path.Combine(target, Path.GetFileName(key)));
        return target;
    }

    string NextFormer => Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(_folder, $"former-{number}"))
        .First(static path => !Directory.Exists(path));

    /// <summary>Keeps a state that is in no file, and answers where.</summary>
    string PutAside(Generation state)
    {
        string folder = NextFormer;
        using var store = new SaveStore(folder, _password);
        store.Together(() =>
        {
            foreach (var (path, contents) in state.Files)
                store.Write(path, contents);
        });
        return folder;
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

    byte[]? Contents(string path) => _changes.TryGetValue(path, out var changed) ? changed : _save.Last.Files.GetValueOrDefault(path);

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
        foreach (var path in _save.Last.Files.Keys.Union(_changes.Keys).Where(path => path.StartsWith(folder, StringComparison.Ordinal)).ToList())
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
        var files = new Dictionary<string, byte[]>(_save.Last.Files);
        foreach (var (path, contents) in _changes)
            if (contents is null)
                files.Remove(path);
            else
                files[path] = contents;
        var next = _save.Last.Next(_writer, _forgetEarlier, files);
        if (Gap is SaveGap.None)
            Write(next);
        _save = _save with { Last = next };
    }

    void Write(Generation next)
    {
        if (_replaced is null && _commits.HaveChanged)
        {
            _own = (_save.Last, PutAside(_save.Last));
            _replaced = new(_own.Value.Folder);
        }
        if (_replaced != null)
            throw _replaced;
        _save.Key.Keep();
        _commits.Write(next, _save.Cipher);
        _behind.UnionWith(_changes.Keys);
        _areCopiesWhole = false;
    }

    void WriteCopies()
    {
        try
        {
            foreach (var path in _behind)
            {
                if (_save.Last.Files.TryGetValue(path, out var contents))
                    _copies.Write(path, contents, _save.Cipher);
                else
                    _copies.Delete(path);
                _behind.Remove(path);
            }
            if (!_areCopiesWhole)
                _copies.Conclude(_save.Last, _save.Cipher);
            _areCopiesWhole = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The commit stands all the same. Another program may be reading the copy: the next commit tries again.
        }
    }

    public void Dispose() => _save.Cipher.Dispose();
}
