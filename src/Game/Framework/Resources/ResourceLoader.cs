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

    sealed class Entry(string address, Func<Task<object?>> load)
    {
        public string Address => address;
        public object? Data { get; set; }

        /// <summary>Those who have asked for it since it was last there.</summary>
        public Waiters Waiting { get; } = new();

        public async Task Load()
        {
            try
            {
                Data = await load();
            }
            catch (Exception error)
            {
                Fault.Report(error);
            }
        }
    }

    readonly OrderedDictionary<string, Entry> _queued = [];
    readonly Dictionary<string, Entry> _loading = [];
    readonly Dictionary<string, Entry> _loaded = [];
    readonly List<Entry> _askedAgain = [];
    readonly Waiters _all = new();

    /// <summary>Queues an asset. The task ends when it has loaded; if it is there already, when the next batch starts.</summary>
    public Task Register<T>(string address) where T : class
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
            _queued[address] = entry = new(address, async () => await assets.Load<T>(address));
        return entry.Waiting.Add();
    }

    Entry? Find(string address) =>
        _queued.GetValueOrDefault(address) ?? _loading.GetValueOrDefault(address) ?? _loaded.GetValueOrDefault(address);

    /// <summary>Cancels all who wait for an asset or for the end of a batch, because their scene is gone.</summary>
    public void CancelWaiting()
    {
        _askedAgain.Clear();
        _all.Cancel();
        foreach (var entry in (IEnumerable<Entry>)[.. _queued.Values, .. _loading.Values, .. _loaded.Values])
            entry.Waiting.Cancel();
    }

    /// <summary>Loads all that is queued. The task ends as soon as nothing is queued or loading any more.</summary>
    public Task StartLoadAll()
    {
        var all = _all.Add();
        StartLoad();
        return all;
    }

    /// <summary>Starts loading all that is queued, the newest of each batch first.</summary>
    public void StartLoad()
    {
        // Whoever waits may ask for more assets as soon as he has his own.
        while (_askedAgain is [.., var newest])
        {
            _askedAgain.RemoveAt(_askedAgain.Count - 1);
            newest.Waiting.Tell();
        }
        Load([.. _queued.Values.Take(MaxLoad)]).Forget(_all.Fail);
    }

    async Task Load(Entry[] batch)
    {
        foreach (var entry in batch)
        {
            _queued.Remove(entry.Address);
            _loading.Add(entry.Address, entry);
        }
        await Task.WhenAll(batch.Reverse().Select(Load));
        if (_queued.Count > 0 && !isPatient)
            StartLoad();
        else if (_queued.Count + _loading.Count == 0)
            _all.Tell();
    }

    async Task Load(Entry entry)
    {
        await entry.Load();
        _loading.Remove(entry.Address);
        _loaded.Add(entry.Address, entry);
        entry.Waiting.Tell();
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
