namespace Q8206.Util;

/// <summary>Small values that one scene leaves for the next. They live as long as the process.</summary>
public sealed class TemporaryDataStorage
{
    readonly Dictionary<TempKey, object> _data = [];

    public void Add<T>(TempKey key, T value) where T : notnull => _data[key] = value;
    public T Get<T>(TempKey key, T defaultValue) => _data.TryGetValue(key, out var value) ? (T)value : defaultValue;

    /// <summary>Reads a value, and forgets it.</summary>
    public T Take<T>(TempKey key, T defaultValue) => _data.Remove(key, out var value) ? (T)value : defaultValue;

    public bool Remove(TempKey key) => _data.Remove(key);
    public bool Exists(TempKey key) => _data.ContainsKey(key);
    public void Clear() => _data.Clear();
}
