using System.Runtime.CompilerServices;
using System.Text.Json;
using Stage.Saves;

namespace Q8206.Data;

// One value of a save file each. Marked [Operations], a field gives its class a getter and a setter:
// _bgmVolume makes GetBgmVolume and SetBgmVolume. The topic, named _ alone, gives it ExistsKey, DeleteKind and DeleteFile.

/// <summary>All values of a file, whatever they are.</summary>
/// <param name="keyName">The text of each key.</param>
internal sealed class Topic<TKind>(string file, Func<TKind, string> keyName) where TKind : struct, Enum
{
    public bool ExistsKey(TKind kind) => DataStore.ExistsKey(file, keyName(kind));
    public void DeleteKind(TKind kind) => DataStore.DeleteFileKey(file, keyName(kind));
    public void DeleteFile() => DataStore.DeleteFile(file);
}

/// <summary>A number, a flag, a text or a member of an enumeration.</summary>
internal sealed class SavedValue<T> : ICold where T : notnull
{
    readonly string _file, _key;
    readonly T _absent;
    readonly Func<T, T>? _reading, _writing;

    /// <param name="absent">What is read until something has been stored.</param>
    /// <param name="reading">Corrects a stored value that is not allowed, as in a damaged save.</param>
    public SavedValue(string file, string key, T absent, Func<T, T>? reading = null, Func<T, T>? writing = null)
    {
        (_file, _key, _absent, _reading, _writing) = (file, key, absent, reading, writing);
        if (typeof(T).IsEnum) // the first use is slow: it looks up the members
            WarmUp.Add(this);
    }

    public T Get()
    {
        var value = DataStore.LoadData(_file, _key, _absent);
        return _reading is null ? value : _reading(value);
    }

    public void Set(T value) => DataStore.SaveData(_file, _key, _writing is null ? value : _writing(value));

    void ICold.Warm(Action<Action> aside) => aside(() => SaveText.Write(_absent));
}

/// <summary>
/// A value that is stored as JSON. Reading one that the game does not understand throws, so a save from another device is checked with
/// <see cref="Check"/> before it takes the place of this one.
/// </summary>
internal interface IRecorded
{
    string File { get; }

    /// <exception cref="JsonException">The file holds something else in this place.</exception>
    void Check(SaveFile stored);
}

/// <summary>A record.</summary>
internal sealed class SavedRecord<T> : IRecorded, ICold
{
    readonly string _key;
    readonly Func<T> _absent;

    /// <param name="absent">Makes what is read until one has been stored.</param>
    public SavedRecord(string file, string key, Func<T> absent)
    {
        (File, _key, _absent) = (file, key, absent);
        WarmUp.Add(this);
    }

    public string File { get; }

    public T Get() => Read(DataStore.LoadData(File, _key, ""));

    public void Set(T record) => DataStore.SaveData(File, _key, SaveText.Write(record));

    public void Check(SaveFile stored) => Read(stored.Get(_key, ""));

    T Read(string text) => text == "" ? _absent() : SaveText.Read<T>(text);

    void ICold.Warm(Action<Action> aside) => aside(() => Read(SaveText.Write(_absent())));
}

/// <summary>A list of records or plain values. Each read makes new ones: changes reach the file only when the list is set again.</summary>
internal sealed class SavedList<T> : IRecorded, ICold
{
    readonly string _key;
    readonly Func<T, int>? _number;

    /// <param name="number">The number that identifies a record. In a damaged save two may have the same; then only the first is kept.</param>
    public SavedList(string file, string key, Func<T, int>? number = null)
    {
        (File, _key, _number) = (file, key, number);
        WarmUp.Add(this);
    }

    public string File { get; }

    public List<T> Get()
    {
        var list = SaveText.ReadList<T>(DataStore.LoadData(File, _key, ""));
        return _number is null ? list : [.. list.DistinctBy(_number)];
    }

    public void Check(SaveFile stored)
    {
        if (SaveText.ReadList<T>(stored.Get(_key, "")).Exists(static entry => entry is null))
            throw new JsonException($"{_key} has gaps");
    }

    public void Set(IEnumerable<T> list) => DataStore.SaveData(File, _key, SaveText.WriteList(list));

    void ICold.Warm(Action<Action> aside) => aside(static () =>
    {
        // Some types have no constructor without values.
        var any = typeof(T) == typeof(string) ? default! : (T)RuntimeHelpers.GetUninitializedObject(typeof(T));
        SaveText.ReadList<T>(SaveText.WriteList([any]));
    });
}

/// <summary>A flag of which only a stored 1 counts as set.</summary>
internal sealed class SavedFlag(string file, string key)
{
    public bool Get() => DataStore.LoadData(file, key, (byte)0) == 1;

    public void Set(bool value) => DataStore.SaveData(file, key, value ? (byte)1 : (byte)0);
}

/// <summary>Lists of ids by number: teams, or sets.</summary>
/// <param name="absent">How many empty lists there are until something has been stored.</param>
internal sealed class SavedTable(string file, string key, int absent = 0) : IRecorded
{
    readonly SavedList<UserSaveIdListData> _entries = new(file, key, static entry => entry.Index);

    public string File => file;

    public void Check(SaveFile stored) => _entries.Check(stored);

    public Dictionary<int, List<int>> Get() => DataStore.ExistsKey(file, key)
        ? _entries.Get().ToDictionary(entry => entry.Index, entry => entry.Ids)
        : Enumerable.Range(0, absent).ToDictionary(index => index, _ => new List<int>());

    public void Set(IReadOnlyDictionary<int, List<int>> table) =>
        _entries.Set(table.Select(entry => new UserSaveIdListData { Index = entry.Key, Ids = entry.Value }));
}
