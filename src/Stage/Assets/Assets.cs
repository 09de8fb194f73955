using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using Stage.Skeletons;

namespace Stage;

/// <summary>
/// The packs of a folder. Without a folder there are no assets, which every caller must bear anyway. It holds nothing that it has handed
/// over: what nobody has any more goes with the next collection of garbage, textures included, and is read again when asked for.
/// </summary>
public sealed class Assets : IAssets
{
    /// <summary>Milliseconds after which what else has arrived waits for the next frame, so that play goes on smoothly on any computer.</summary>
    const double PartOfAFrame = 4;

    /// <summary>Makes an object of a file's bytes, on a worker; some objects also need a texture.</summary>
    sealed record Kind(Func<byte[], object> Read, Func<object, string>? TextureOf = null, Action<object, ITexture?>? TakeTexture = null);

    /// <summary>Somebody waits. Requests are answered in the order of asking, so that a run goes the same way each time.</summary>
    sealed class Request(Task? reading, Sheet? sheet)
    {
        readonly TaskCompletionSource<ITexture?> _answer = new();

        public bool IsReady => reading is null or { IsCompleted: true } && (sheet is null || sheet.Want());

        /// <summary>Its texture, if it needs one.</summary>
        public Task<ITexture?> Answer => _answer.Task;

        public void Tell() => _answer.SetResult(sheet?.Take());
    }

    /// <summary>An object that is being read, or has been and may still be somewhere.</summary>
    sealed class Known
    {
        public Task<object?>? Reading;
        public readonly WeakReference<object?> Value = new(null);
    }

    readonly IGraphics? _graphics;
    readonly LatePacks? _late;
    readonly Dictionary<string, (Pack Pack, PackedFile File)> _files = [];
    readonly Dictionary<string, PictureFile> _pictures = [];
    readonly Dictionary<string, Sheet> _textures = [];
    readonly List<Sheet> _sheets = [];
    readonly List<ITexture> _held = [];
    readonly Dictionary<(Type, string), Known> _known = [];
    readonly HashSet<string> _missed = [];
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
        _late = new(folder);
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
        _sheets.AddRange(sheets);
        foreach (var (address, p) in pack.Pictures)
        {
            var picture = new PictureFile(p, sheets[p.Page]);
            sheets[p.Page].Pictures.Add(picture);
            _pictures[address] = picture;
        }
    }

    public void Hold() => _held.AddRange(_sheets.Concat(_textures.Values).Select(sheet => sheet.Texture).OfType<ITexture>());

    public void LetGo() => _held.Clear();

    public bool IsLoading => _requests.Count > 0;

    /// <summary>Teaches how files become objects of a class; <paramref name="read"/> runs on workers.</summary>
    public void Teach<T>(Func<byte[], T> read) where T : class => _kinds[typeof(T)] = new(read);

    public Action<string>? Missing { private get; set; }

    public Picture? Find(string address)
    {
        if (!_pictures.TryGetValue(address, out var file))
        {
            if (Missing != null && _missed.Add(address))
                Missing(address);
            return null;
        }
        var picture = file.Get();
        if (!picture.IsLoaded)
            _ = InTurn(sheet: file.Sheet);
        return picture;
    }

    public async Task<T?> Load<T>(string address) where T : class
    {
        if (typeof(T) == typeof(Picture))
        {
            var file = _pictures.GetValueOrDefault(address);
            return await InTurn(sheet: file?.Sheet) is null ? null : (T)(object)file!.Get();
        }
        if (typeof(T) == typeof(ITexture))
            return (T?)await InTurn(sheet: TextureSheet(address));
        if (!_kinds.TryGetValue(typeof(T), out var kind))
            throw new InvalidOperationException($"Nobody taught how to read a {typeof(T).Name}.");

        var known = Read(typeof(T), kind, address);
        var reading = known.Reading!;
        await InTurn(reading);
        object? value = await reading;
        known.Value.SetTarget(value);
        known.Reading = null;
        if (value is not null && kind.TextureOf is not null)
            kind.TakeTexture!(value, await InTurn(sheet: TextureSheet(kind.TextureOf(value))));
        return (T?)value;
    }

    /// <summary>A file that is one whole texture.</summary>
    Sheet? TextureSheet(string address)
    {
        if (!_textures.TryGetValue(address, out var sheet) && _files.TryGetValue(address, out var at))
            _textures[address] = sheet = new(_graphics!, () => at.Pack.Read(at.File));
        return sheet;
    }

    /// <summary>What several ask for is read once.</summary>
    Known Read(Type type, Kind kind, string address)
    {
        ref var known = ref CollectionsMarshal.GetValueRefOrAddDefault(_known, (type, address), out _);
        known ??= new();
        if (known.Reading is null)
            known.Reading = known.Value.TryGetTarget(out var value) ? Task.FromResult<object?>(value)
                : PlaceOf(type, address) is { } place ? Task.Run(() => Read(kind, address, place))
                : Task.FromResult<object?>(null);
        return known;
    }

    /// <summary>Tells a worker where a file lies; null for one that there isn't. Tunes may still be on their way.</summary>
    Func<(Pack, PackedFile)?>? PlaceOf(Type type, string address)
    {
        if (_files.TryGetValue(address, out var known))
            return () => known;
        return type == typeof(Sound) && _late is { } late ? () => late.Await(address) : null;
    }

    static object? Read(Kind kind, string address, Func<(Pack, PackedFile)?> place)
    {
        try
        {
            return place() is var (pack, file) ? kind.Read(pack.Read(file)) : null;
        }
        catch (Exception e)
        {
            // A damaged file is an answer like a missing one.
            Fault.Note($"{address} cannot be read: {e.Message}");
            return null;
        }
    }

    /// <summary>Waits until something has been read, and a texture is there, and whoever has asked before has his answer.</summary>
    Task<ITexture?> InTurn(Task? reading = null, Sheet? sheet = null)
    {
        var request = new Request(reading, sheet);
        _requests.Enqueue(request);
        sheet?.Want();
        if (!_pumps)
        {
            _pumps = true;
            MainThread.Post(Pump);
        }
        return request.Answer;
    }

    /// <summary>Answers what has arrived. Runs once a frame as long as anybody waits.</summary>
    void Pump()
    {
        long start = Stopwatch.GetTimestamp();
        while (_requests.TryPeek(out var next) && next.IsReady && Stopwatch.GetElapsedTime(start).TotalMilliseconds < PartOfAFrame)
        {
            _requests.Dequeue();
            next.Tell();
        }
        _pumps = _requests.Count > 0;
        if (_pumps)
            MainThread.Post(Pump);
    }
}
