namespace Stage.Saves;

/// <summary>
/// The folder of a save: which of the states that lie there counts, and what becomes of the others. The newest commit that opens is the save.
/// Beside it each file lies there under its own name; should that commit be lost, these copies are the save, provided that all of them open and
/// belong together.
/// </summary>
sealed class SaveFolder : IDisposable
{
    readonly string _folder, _password;
    readonly CommitRecords _commits;
    readonly SaveCopies _copies;

    /// <summary>Files whose copy does not show the last commit yet.</summary>
    readonly HashSet<string> _behind = [];
    bool _areCopiesWhole = true;

    /// <summary>Who writes here, until the folder is opened anew.</summary>
    long _writer = NewWriter();

    Opened _save;
    SaveReplacedException? _replaced;

    /// <summary>A state of the save, and what opens it.</summary>
    /// <param name="Path">Its own file; null when it comes from the copies.</param>
    sealed record Opened(SaveKey Key, SaveCipher Cipher, Generation Last, string? Path = null);

    /// <summary>What this save was when it was replaced, and where that lies.</summary>
    (Generation State, string Folder)? _own;

    public SaveFolder(string folder, string password)
    {
        Directory.CreateDirectory(folder);
        (_folder, _password) = (folder, password);
        _commits = new(folder);
        _copies = new(folder);
        _save = Open() ?? Empty();
        WriteCopies();
    }

    static long NewWriter() => Random.Shared.NextInt64();

    /// <summary>The state that counts.</summary>
    public Generation Last => _save.Last;

    /// <inheritdoc cref="SaveStore.IsReplaced"/>
    public bool IsReplaced => _replaced != null;

    /// <inheritdoc cref="SaveStore.Gap"/>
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

    /// <summary>Earlier games did not write down who made a commit: those that lie in their own places are then taken to follow each other.</summary>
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
                Disk.Copy(path!, Path.Combine(target, Path.GetFileName(path!)));
        }
        string place = _commits.PathOf(longest.Last.Number);
        if (longest.Path != place)
            _commits.Write(longest.Last, longest.Cipher);
        foreach (var (_, _, _, path) in strays.Where(save => save.Path != place))
            File.Delete(path!);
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

    /// <inheritdoc cref="SaveStore.StartAnew"/>
    public void StartAnew()
    {
        // Killed on the way, the program finds the newest state in one of the two places, and its key in both.
        string target = MakeFormer();
        foreach (var path in _commits.Paths.OrderBy(File.GetLastWriteTimeUtc).ToList())
            Disk.Move(path, Path.Combine(target, Path.GetFileName(path)));
        _copies.MoveTo(target);
        Array.ForEach(SaveKey.Paths(_folder), File.Delete);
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
        _behind.Clear();
        _areCopiesWhole = true; // there are none, or they are looked at
        Gap = SaveGap.None;
    }

    /// <inheritdoc cref="SaveStore.OpenAgain"/>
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
            Disk.Copy(key, Path.Combine(target, Path.GetFileName(key)));
        return target;
    }

    string NextFormer => Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(_folder, $"former-{number}"))
        .First(static path => !Directory.Exists(path));

    /// <summary>Keeps a state that is in no file, and answers where.</summary>
    string PutAside(Generation state)
    {
        string folder = NextFormer;
        using var former = new SaveFolder(folder, _password);
        former.Commit(state.Files!);
        return folder;
    }

    /// <summary>What is committed is on the disk as a whole, or not at all.</summary>
    /// <param name="changes">New contents by path; null deletes a file.</param>
    /// <param name="isFirst">No earlier state may come back.</param>
    /// <inheritdoc cref="SaveStore.Together" path="/exception"/>
    public void Commit(IReadOnlyDictionary<string, byte[]?> changes, bool isFirst = false)
    {
        if (changes.Count > 0 || isFirst)
        {
            var files = new Dictionary<string, byte[]>(Last.Files);
            foreach (var (path, contents) in changes)
                if (contents is null)
                    files.Remove(path);
                else
                    files[path] = contents;
            var next = Last.Next(_writer, isFirst, files);
            if (Gap is SaveGap.None)
                Write(next, changes.Keys);
            _save = _save with { Last = next };
        }
        WriteCopies();
    }

    void Write(Generation next, IEnumerable<string> changed)
    {
        try
        {
            if (_replaced is null && _commits.HaveChanged)
            {
                _own = (_save.Last, PutAside(_save.Last));
                _replaced = new(_own.Value.Folder);
            }
            if (_replaced != null)
                throw _replaced;
            Disk.Insist(() =>
            {
                _save.Key.Keep();
                _commits.Write(next, _save.Cipher);
            });
            _behind.UnionWith(changed);
            _areCopiesWhole = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new CommitException(error);
        }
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
