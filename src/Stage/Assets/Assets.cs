using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Stage.Skeletons;

namespace Stage;

/// <summary>The packs of a folder. Without a folder there are no assets, which every caller must bear anyway.</summary>
public sealed class Assets : IAssets
{
    /// <summary>Most that is handed to the graphics card in one frame; a larger sheet goes alone.</summary>
    const int BytesAFrame = 8 << 20;

    /// <summary>Makes an object of a file's bytes, on a worker; some objects also need a texture.</summary>
    sealed record Kind(Func<byte[], object> Read, Func<object, string>? TextureOf = null, Action<object, ITexture?>? TakeTexture = null);

    /// <summary>Somebody waits. Requests are answered in the order of asking, so that a run goes the same way each time.</summary>
    sealed record Request(Task<object?>? Reading, Sheet? Sheet, Action<object?> Answer);

    readonly IGraphics? _graphics;
    readonly Dictionary<string, (Pack Pack, PackedFile File)> _files = [];
    readonly Dictionary<string, (Picture Picture, Sheet Sheet)> _pictures = [];
    readonly Dictionary<string, Sheet> _textures = [];
    readonly Dictionary<(Type, string), Task<object?>> _read = [];
    readonly Queue<Request> _requests = new();
    readonly Dictionary<Type, Kind> _kinds = new()
    {
        [typeof(string)] = new(Encoding.UTF8.GetString),
        [typeof(byte[])] = new(bytes => bytes),
        [typeof(Sound)] = new(Sound.Read),
        [typeof(SkeletonData)] = new(bytes => SkeletonFile.Read(new MemoryStream(bytes)), data => ((SkeletonData)data).Atlas,
            (data, texture) => ((SkeletonData)data).Texture = texture),
    };
    bool _pumps;

    public Assets() { }

    public Assets(IGraphics graphics, string folder)
    {
        _graphics = graphics;
        if (!Directory.Exists(folder))
            return;
        foreach (var path in Directory.GetFiles(folder, "*.pack").Order(StringComparer.Ordinal))
        {
            if (Pack.Open(path) is { } pack)
                Add(pack);
        }
    }

    void Add(Pack pack)
    {
        foreach (var (address, file) in pack.Files)
            _files[address] = (pack, file);
        Sheet[] sheets = [.. pack.Pages.Select(page => new Sheet(_graphics!, () => pack.Read(page)))];
        foreach (var (address, p) in pack.Pictures)
        {
            var outline = pack.Files.GetValueOrDefault(address + Picture.OutlineFile);
            var picture = new Picture(default, p.Size, p.Overhang, p.Borders, p.Repeats,
                outline is null ? null : MemoryMarshal.Cast<byte, Vector2>(pack.Read(outline)).ToArray());
            sheets[p.Page].Pictures.Add((picture, p));
            _pictures[address] = (picture, sheets[p.Page]);
        }
    }

    public bool IsLoading => _requests.Count > 0;

    /// <summary>Teaches how files become objects of a class; <paramref name="read"/> runs on workers.</summary>
    public void Teach<T>(Func<byte[], T> read) where T : class => _kinds[typeof(T)] = new(read);

    /// <summary>The same for objects that show a texture, which arrives before they are handed over.</summary>
    public void Teach<T>(Func<byte[], T> read, Func<T, string> textureOf, Action<T, ITexture?> takeTexture) where T : class =>
        _kinds[typeof(T)] = new(read, value => textureOf((T)value), (value, texture) => takeTexture((T)value, texture));

    public Picture? Find(string address)
    {
        if (!_pictures.TryGetValue(address, out var found))
            return null;
        if (!found.Sheet.Wanted.Contains(address))
            Await(new(null, Want(found.Sheet, address), static _ => { }));
        return found.Picture;
    }

    public void Load<T>(string address, Action<T?> done) where T : class
    {
        if (typeof(T) == typeof(Picture))
        {
            var found = _pictures.GetValueOrDefault(address);
            Await(new(null, found.Sheet == null
                ? null : Want(found.Sheet, address), _ => done(found.Picture is { IsLoaded: true } picture ? (T)(object)picture : null)));
        }
        else if (typeof(T) == typeof(ITexture))
        {
            var sheet = TextureSheet(address, address);
            Await(new(null, sheet, _ => done((T?)sheet?.Texture)));
        }
        else if (_kinds.TryGetValue(typeof(T), out var kind))
        {
            Await(new(Read(typeof(T), kind, address), null, value => Finish(kind, address, value, done)));
        }
        else
        {
            throw new InvalidOperationException($"Nobody taught how to read a {typeof(T).Name}.");
        }
    }

    static Sheet Want(Sheet sheet, string address)
    {
        sheet.Want(address);
        return sheet;
    }

    /// <summary>A file that is one whole texture; it stays as long as one of those who want it is not released.</summary>
    Sheet? TextureSheet(string address, string wantedBy)
    {
        if (!_textures.TryGetValue(address, out var sheet))
        {
            if (!_files.TryGetValue(address, out var at))
                return null;
            _textures[address] = sheet = new(_graphics!, () => at.Pack.Read(at.File));
        }
        return Want(sheet, wantedBy);
    }

    /// <summary>What several ask for is read once.</summary>
    Task<object?> Read(Type type, Kind kind, string address)
    {
        if (_read.TryGetValue((type, address), out var reading))
            return reading;
        return _read[(type, address)] = _files.TryGetValue(address, out var at) ? Task.Run(() =>
        {
            try
            {
                return kind.Read(at.Pack.Read(at.File));
            }
            catch (Exception e)
            {
                // A damaged file is an answer like a missing one.
                Console.Error.WriteLine($"{address} cannot be read: {e.Message}");
                return (object?)null;
            }
        }) : Task.FromResult<object?>(null);
    }

    void Finish<T>(Kind kind, string address, object? value, Action<T?> done) where T : class
    {
        if (value == null || kind.TextureOf == null)
        {
            done((T?)value);
            return;
        }
        var sheet = TextureSheet(kind.TextureOf(value), address);
        Await(new(null, sheet, _ =>
        {
            kind.TakeTexture!(value, sheet?.Texture);
            done((T)value);
        }));
    }

    public void Release(string address)
    {
        if (_pictures.TryGetValue(address, out var found))
            found.Sheet.Release(address);
        if (_textures.TryGetValue(address, out var texture))
            texture.Release(address);
        foreach (var key in _read.Keys.Where(key => key.Item2 == address).ToArray())
        {
            if (_kinds[key.Item1].TextureOf is { } textureOf && _read[key] is { IsCompletedSuccessfully: true, Result: { } value })
                _textures.GetValueOrDefault(textureOf(value))?.Release(address);
            _read.Remove(key);
        }
    }

    void Await(Request request)
    {
        _requests.Enqueue(request);
        if (_pumps)
            return;
        _pumps = true;
        MainThread.Post(Pump);
    }

    /// <summary>Answers what has arrived. Runs once a frame as long as anybody waits.</summary>
    void Pump()
    {
        var bytes = 0;
        while (_requests.TryPeek(out var next) && next.Reading is null or { IsCompleted: true } && next.Sheet is null or { IsDecoded: true }
            && bytes < BytesAFrame)
        {
            _requests.Dequeue();
            bytes += next.Sheet?.Upload() ?? 0;
            next.Answer(next.Reading?.Result);
        }
        _pumps = _requests.Count > 0;
        if (_pumps)
            MainThread.Post(Pump);
    }
}
