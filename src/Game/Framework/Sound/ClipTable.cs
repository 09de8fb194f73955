using Stage;

namespace Q8206.Util;

/// <summary>The loaded sounds of a kind by name, and the names of those that wait to be loaded.</summary>
sealed class ClipTable<T>(string kind, Func<T, string> fileName, AssetFamily<Sound> files) where T : struct, Enum
{
    readonly Dictionary<T, Sound> _clips = [];
    readonly List<T> _queue = [];

    public IReadOnlyCollection<T> Names => _clips.Keys;

    public Sound? Find(T name) => _clips.GetValueOrDefault(name);

    public void Register(IEnumerable<T> names)
    {
        foreach (var name in names)
            if (fileName(name) != "" && !_clips.ContainsKey(name) && !_queue.Contains(name))
                _queue.Add(name);
    }

    /// <summary>
    /// Asks for all that waits, also for what somebody else has asked for and not got yet. <paramref name="loaded"/> runs
    /// once for each, whether it came or not.
    /// </summary>
    /// <returns>How many will come.</returns>
    public int Load(Action loaded)
    {
        foreach (var name in _queue)
            files.RegisterList(fileName(name), () =>
            {
                Take(name);
                loaded();
            });
        return _queue.Count;
    }

    void Take(T name)
    {
        bool isFirst = _queue.Remove(name);
        if (_clips.ContainsKey(name))
            return;
        if (files.Get(fileName(name)) is { } clip)
            _clips.Add(name, clip);
        else if (isFirst)
            Fault.Note($"{kind} 読み込み失敗 : {fileName(name)}");
    }

    public void Clear(IEnumerable<T> names)
    {
        foreach (var name in names.ToArray())
            if (_clips.Remove(name))
                files.ReleaseData(fileName(name));
    }
}
