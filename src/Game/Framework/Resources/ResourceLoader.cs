using System.Runtime.CompilerServices;

namespace Q8206.Util;

/// <summary>
/// Loads assets by address, at most 100 at a time, and keeps each until it is released. References are not counted: one release is enough, however
/// many have asked for the asset. An address that cannot be loaded counts as loaded, so that nobody waits for ever, and is tried again when it is
/// asked for the next time.
/// </summary>
/// <param name="isPatient">Whether assets beyond the first 100 wait until loading is started again, instead of following by themselves.</param>
public sealed class ResourceLoader(IAssets assets, bool isPatient = false)
{
    const int MaxLoad = 100;

    sealed class Entry(string address, Action<Action<object?>> load)
    {
        public string Address => address;
        public Action<Action<object?>> Load => load;
        public object? Data { get; set; }
        public List<Action> Completed { get; set; } = [];
    }

    sealed record Waiting(Action Completed)
    {
        public bool IsStarted { get; set; }
    }

    readonly OrderedDictionary<string, Entry> _queued = [];
    readonly Dictionary<string, Entry> _loading = [];
    readonly Dictionary<string, Entry> _loaded = [];
    readonly List<Entry> _askedAgain = [];
    readonly List<Waiting> _waiting = [];

    /// <summary>
    /// Queues an asset. <paramref name="completed"/> runs when it has loaded; if it is there already, when the next batch
    /// starts.
    /// </summary>
    public void Register<T>(string address, Action? completed) where T : class
    {
        if (_loaded.TryGetValue(address, out var entry))
        {
            if (entry.Data is not null)
                _askedAgain.Add(entry);
            else
                Release(address);
        }
        entry = Find(address);
        if (entry is null)
            _queued[address] = entry = new(address, done => assets.Load<T>(address, done));
        if (completed is not null)
            entry.Completed.Add(completed);
    }

    Entry? Find(string address) =>
        _queued.GetValueOrDefault(address) ?? _loading.GetValueOrDefault(address) ?? _loaded.GetValueOrDefault(address);

    /// <summary>
    /// Runs <paramref name="completed"/> once, after the next <see cref="StartLoadAll"/>, as soon as nothing is queued or loading any more. Several
    /// run in the order in which they were set.
    /// </summary>
    public void SetCompletedAll(Action completed) => _waiting.Add(new(completed));

    /// <summary>Drops all callbacks that are waiting for an asset or for the end of a batch, because their scene is gone.</summary>
    public void ForgetCompleted()
    {
        _waiting.Clear();
        _askedAgain.Clear();
        foreach (var entry in (IEnumerable<Entry>)[.. _queued.Values, .. _loading.Values, .. _loaded.Values])
            entry.Completed = [];
    }

    /// <summary>Starts loading all that is queued, and lets the callbacks of <see cref="SetCompletedAll"/> run at its end.</summary>
    public void StartLoadAll()
    {
        foreach (var waiting in _waiting)
            waiting.IsStarted = true;
        StartLoad();
    }

    /// <summary>Starts loading all that is queued, the newest of each batch first.</summary>
    public void StartLoad()
    {
        // One of the callbacks may ask for more assets.
        while (_askedAgain is [.., var newest])
        {
            _askedAgain.RemoveAt(_askedAgain.Count - 1);
            Complete(newest);
        }
        Entry[] batch = [.. _queued.Values.Take(MaxLoad)];
        if (batch.Length == 0)
        {
            EndBatch();
            return;
        }
        foreach (var entry in batch)
        {
            _queued.Remove(entry.Address);
            _loading.Add(entry.Address, entry);
        }
        var left = batch.Length;
        foreach (var entry in batch.Reverse())
        {
            entry.Load(data =>
            {
                entry.Data = data;
                _loading.Remove(entry.Address);
                _loaded.Add(entry.Address, entry);
                Complete(entry);
                if (--left == 0)
                    EndBatch();
            });
        }
    }

    static void Complete(Entry entry)
    {
        var completed = entry.Completed;
        entry.Completed = [];
        completed.ForEach(Run);
    }

    void EndBatch()
    {
        if (_queued.Count > 0 && !isPatient)
        {
            StartLoad();
            return;
        }
        if (_queued.Count + _loading.Count > 0)
            return;
        var ended = _waiting.FindAll(waiting => waiting.IsStarted);
        _waiting.RemoveAll(waiting => waiting.IsStarted);
        ended.ForEach(waiting => Run(waiting.Completed));
    }

    /// <summary>A listener that fails must not keep the others waiting.</summary>
    static void Run(Action completed)
    {
        try
        {
            completed();
        }
        catch (Exception error)
        {
            Fault.Report(error);
        }
    }

    /// <summary>The asset; null when there is none. If it has not been loaded, that is logged.</summary>
    public T? Get<T>(string address) where T : class
    {
        if (_loaded.TryGetValue(address, out var entry))
            return (T?)entry.Data;
        Fault.Note($"{address}:が読み込まれていないです");
        return null;
    }

    /// <summary>Takes an address out of the queue. What is loading or loaded stays.</summary>
    public void Remove(string address) => _queued.Remove(address);

    public void ClearQueue() => _queued.Clear();

    /// <summary>Forgets a loaded asset. One that is queued or loading still comes.</summary>
    public void Release(string address) => _loaded.Remove(address);

    public void ReleaseAll() => _loaded.Clear();

    /// <summary>Releases all assets that nothing uses any more, and frees their memory.</summary>
    public void ReleaseUnused()
    {
        var loaded = LetGo();
        FreedMemory.Collect();
        foreach (var (entry, data) in loaded)
            if (data.TryGetTarget(out var held))
                entry.Data = held;
            else
                _loaded.Remove(entry.Address);
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // no reference may be left on the stack while garbage is collected
    List<(Entry Entry, WeakReference<object> Data)> LetGo()
    {
        List<(Entry, WeakReference<object>)> loaded = [];
        foreach (var entry in _loaded.Values)
        {
            if (entry.Data is null || _askedAgain.Contains(entry))
                continue;
            loaded.Add((entry, new(entry.Data)));
            entry.Data = null;
        }
        return loaded;
    }
}
