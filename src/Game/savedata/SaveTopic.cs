namespace Q8206.Data;

/// <summary>The values of one save file, named by the members of an enumeration.</summary>
internal sealed class SaveTopic<TKind>(string file, Func<TKind, string> keyName) where TKind : struct, Enum
{
    public T Get<T>(TKind kind, T defaultValue) => DataStore.LoadData(file, keyName(kind), defaultValue);

    public void Set<T>(TKind kind, T value) where T : notnull => DataStore.SaveData(file, keyName(kind), value);

    /// <summary>Only a stored 1 counts as set.</summary>
    public bool GetFlag(TKind kind) => Get(kind, (byte)0) == 1;

    public void SetFlag(TKind kind, bool value) => Set(kind, value ? (byte)1 : (byte)0);

    public bool Exists(TKind kind) => DataStore.ExistsKey(file, keyName(kind));

    public void Delete(TKind kind) => DataStore.DeleteFileKey(file, keyName(kind));

    public void DeleteFile() => DataStore.DeleteFile(file);

    /// <summary>New records each time: changes reach the file only when the list is handed back.</summary>
    public List<T> GetList<T>(TKind kind) => SaveText.ReadList<T>(Get(kind, ""));

    public void SetList<T>(TKind kind, IEnumerable<T> list) => Set(kind, SaveText.WriteList(list));

    /// <summary>A table from numbers to lists of ids.</summary>
    public Dictionary<int, List<int>> GetTable(TKind kind) => GetList<UserSaveIdListData>(kind).ToDictionary(entry => entry.Index, entry => entry.Ids);

    public void SetTable(TKind kind, IReadOnlyDictionary<int, List<int>> table) =>
        SetList(kind, table.Select(entry => new UserSaveIdListData { Index = entry.Key, Ids = entry.Value }));
}
