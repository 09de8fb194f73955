namespace Q8206.Data;

/// <summary>
/// One read-only table. It is loaded with a batch of assets or by itself, and stays in memory, through changes of scene, until it is removed. Every
/// caller gets a list of his own.
/// </summary>
/// <remarks>Only the text is kept, and read anew each time, which takes less than a millisecond. Lists would have to stay in memory for
/// good.</remarks>
public sealed class MasterTable<T> : ICold where T : MasterDataBase
{
    readonly MasterKind _kind;
    ResourceManager? _source;

    public MasterTable(MasterKind kind)
    {
        _kind = kind;
        WarmUp.Add(this);
    }

    /// <summary>The text of the table; null until it has loaded, and when <see cref="DataStore.Resource"/> has been replaced.</summary>
    string? Text { get => _source == DataStore.Resource ? field : null; set => (_source, field) = (DataStore.Resource, value); }

    /// <summary>Queues the table for the next batch, unless it is there.</summary>
    public void Register()
    {
        if (Text is null)
            DataStore.Resource.RegisterListMaster(_kind, Take);
    }

    /// <summary>The rows; none, with a warning, while the table is not there.</summary>
    public List<T> Get()
    {
        if (Text is not null)
            return MasterJson.Read<T>(Text);
        Fault.Note($"{Define.File(_kind)} は読み込まれていません。");
        return [];
    }

    /// <summary>Calls back with the rows: at once if the table is there, otherwise when it has loaded.</summary>
    public void Load(Action<List<T>>? completed = null)
    {
        if (Text is not null)
        {
            completed?.Invoke(Get());
            return;
        }
        DataStore.Resource.LoadMaster(_kind, () =>
        {
            Take();
            completed?.Invoke(Get());
        });
    }

    public void Remove()
    {
        Text = null;
        DataStore.Resource.ReleaseDataMaster(_kind);
    }

    void ICold.Warm(Action<Action> aside) => DataStore.Resource.LoadMaster(_kind, () =>
    {
        if (DataStore.Resource.GetMaster(_kind) is { } text)
            aside(() => MasterJson.Read<T>(text));
    });

    void Take() => Text ??= DataStore.Resource.GetMaster(_kind);
}
