namespace Q8206.Util;

/// <summary>Assets of one kind, whose addresses differ only in the name that stands for {0}.</summary>
public sealed class AssetFamily<T>(ResourceLoader loader, string path) where T : class
{
    string Address(string fileName) => string.Format(path, fileName);

    /// <summary>Queues an asset for the next batch.</summary>
    public void RegisterList(string fileName, Action? completed = null) =>
        loader.Register<T>(Address(fileName), completed);

    /// <summary>Loads an asset at once, with all that is queued.</summary>
    public void Load(string fileName, Action? completed = null)
    {
        RegisterList(fileName, completed);
        loader.StartLoad();
    }

    public T? Get(string fileName) => loader.Get<T>(Address(fileName));

    public void ReleaseData(string fileName) => loader.Release(Address(fileName));
}
