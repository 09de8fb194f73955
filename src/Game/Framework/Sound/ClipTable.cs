namespace Q8206.Util;

/// <summary>
/// The loaded sounds of a kind by name, and the names of those that wait to be loaded. Sounds with several variants play them in turn.
/// </summary>
sealed class ClipTable<T>(string kind, Func<T, string[]> fileNames, AssetFamily<Sound> files) where T : struct, Enum
{
    readonly Dictionary<T, Queue<Sound>> _clips = [];
    readonly List<T> _queue = [];

    public IReadOnlyCollection<T> Names => _clips.Keys;

    /// <summary>The variant whose turn it is; null for a sound that is not loaded.</summary>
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
    /// Registers the files of all sounds in the queue, also of those that were requested before and have not loaded yet. There is a task for each; it
    /// ends when the sound can be played, or cannot be loaded.
    /// </summary>
    public Task[] Load() => Array.ConvertAll(_queue.ToArray(), Load);

    async Task Load(T name)
    {
        string[] takes = fileNames(name);
        await Task.WhenAll(takes.Select(files.RegisterList));
        Take(name, takes);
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

    /// <summary>Releases the files, but keeps the sounds that were made from them.</summary>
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
