using System.Text;

namespace Bake.Checks;

/// <summary>Knows what has been baked, and where the game would look for something.</summary>
public sealed class BakedAssets
{
    readonly HashSet<string> _addresses = [];
    readonly Dictionary<string, (Pack Pack, PackedFile File)> _files = [];
    readonly Lookout _lookout = new();

    public BakedAssets(string folder)
    {
        foreach (var pack in Directory.GetFiles(folder, "*.pack").Select(Pack.Open).OfType<Pack>())
        {
            _addresses.UnionWith([.. pack.Pictures.Keys, .. pack.Files.Keys]);
            foreach (var (address, file) in pack.Files)
                _files[address] = (pack, file);
        }
    }

    public bool Has(string address) => _addresses.Contains(address);

    /// <summary>Whether an asset of this name lies somewhere below a folder.</summary>
    public bool Has(string folder, string name) => _addresses.Any(address => address.StartsWith(folder) && address.Contains($"/{name}"));

    public IEnumerable<string> Under(string folder) => _addresses.Where(address => address.StartsWith(folder)).Order();

    /// <summary>A text, or null where none was baked.</summary>
    public string? Text(string address) => _files.TryGetValue(address, out var file) ? Encoding.UTF8.GetString(file.Pack.Read(file.File)) : null;

    /// <summary>The address that the game asks for when it loads an asset so.</summary>
    public string AddressOf(Action<ResourceManager> register)
    {
        var resources = new ResourceManager(_lookout);
        register(resources);
        resources.StartLoadAll();
        return _lookout.Address;
    }

    /// <summary>Loads nothing, but sees what it is asked for.</summary>
    sealed class Lookout : IAssets
    {
        public string Address { get; private set; } = "";
        public bool IsLoading => false;

        public Picture? Find(string address) => null;

        public Task<T?> Load<T>(string address) where T : class
        {
            Address = address;
            return Task.FromResult<T?>(null);
        }
    }
}
