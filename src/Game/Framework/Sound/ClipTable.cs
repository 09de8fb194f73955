namespace Q8206.Util;

/// <summary>
/// The loaded sounds of a kind by name, and the names of those that wait to be loaded. Some have several takes, which play by turns.
/// </summary>
sealed class ClipTable<T>(string kind, Func<T, string[]> fileNames, AssetFamily<Sound> files) where T : struct, Enum
{
    readonly Dictionary<T, Queue<Sound>> _clips = [];
    readonly List<T> _queue = [];

    public IReadOnlyCollection<T> Names => _clips.Keys;

    /// <summary>The take whose turn it is.</summary>
    public Sound? Find(T name)
    {
        if (!_clips.TryGetValue(name, out var takes))
            return null;
        var take = takes.Dequeue();
        takes.Enqueue(take);
        return take;
    }

    public bool IsComing(T name) => _queue.Contains(name);

    public void Register(IEnumerable<T> names)
    {
        foreach (var name in names)
            if (fileNames(name).Length > 0 && !_clips.ContainsKey(name) && !_queue.Contains(name))
                _queue.Add(name);
    }

    public void ClearQueue() => _queue.Clear();

    /// <summary>
    /// Asks for all that waits, also for what somebody else has asked for and not got yet. <paramref name="loaded"/> runs
    /// once for each, whether it came or not.
    /// </summary>
    /// <returns>How many will come.</returns>
    public int Load(Action loaded)
    {
        foreach (var name in _queue)
        {
            string[] takes = fileNames(name);
            int left = takes.Length;
            foreach (string file in takes)
                files.RegisterList(file, () =>
                {
                    if (--left > 0)
                        return;
                    Take(name, takes);
                    loaded();
                });
        }
        return _queue.Count;
    }

    void Take(T name, string[] takes)
    {
        bool isFirst = _queue.Remove(name);
        if (_clips.ContainsKey(name))
            return;
        var clips = new Queue<Sound>(takes.Select(files.Get).OfType<Sound>());
        if (clips.Count > 0)
            _clips.Add(name, clips);
        if (clips.Count < takes.Length && isFirst)
            Fault.Note($"{kind} 読み込み失敗 : {takes.First(file => files.Get(file) is null)}");
    }

    public void Clear(IEnumerable<T> names)
    {
        foreach (var name in names.ToArray())
            if (_clips.Remove(name))
                Release(name);
    }

    /// <summary>Gives the files back, but keeps what was made of them.</summary>
    public void ReleaseFiles()
    {
        foreach (var name in _clips.Keys)
            Release(name);
    }

    void Release(T name)
    {
        foreach (string file in fileNames(name))
            files.ReleaseData(file);
    }
}
