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
            Take(DataStore.Resource.RegisterListMaster(_kind)).Forget();
    }

    /// <summary>The rows; none, with a warning, while the table is not there.</summary>
    public List<T> Get()
    {
        if (Text is not null)
            return MasterJson.Read<T>(Text);
        Fault.Note($"{Define.File(_kind)} は読み込まれていません。");
        return [];
    }

    /// <summary>The rows: at once if the table is there, otherwise when it has loaded.</summary>
    public async Task<List<T>> Load()
    {
        if (Text is null)
            await Take(DataStore.Resource.LoadMaster(_kind));
        return Get();
    }

    public void Remove()
    {
        Text = null;
        DataStore.Resource.ReleaseDataMaster(_kind);
    }

    async Task Take(Task loaded)
    {
        await loaded;
        Text ??= DataStore.Resource.GetMaster(_kind);
    }

    void ICold.Warm(Action<Action> aside)
    {
        ReadOnce().Forget();

        async Task ReadOnce()
        {
            await DataStore.Resource.LoadMaster(_kind);
            if (DataStore.Resource.GetMaster(_kind) is { } text)
                aside(() => MasterJson.Read<T>(text));
        }
    }
}
