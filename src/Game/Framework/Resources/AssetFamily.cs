namespace Q8206.Util;

/// <summary>Assets of one kind, whose addresses differ only in the name that stands for {0}.</summary>
public sealed class AssetFamily<T>(ResourceLoader loader, string path) where T : class
{
    string Address(string fileName) => string.Format(path, fileName);

    /// <inheritdoc cref="ResourceLoader.Register"/>
    public Task RegisterList(string fileName) => loader.Register<T>(Address(fileName));

    /// <summary>Loads an asset at once, with all that is queued.</summary>
    public Task Load(string fileName)
    {
        var loaded = RegisterList(fileName);
        loader.StartLoad();
        return loaded;
    }

    public T? Get(string fileName) => loader.Get<T>(Address(fileName));

    public void ReleaseData(string fileName) => loader.Release(Address(fileName));
}
