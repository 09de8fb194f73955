using System.IO.Compression;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Stage.Saves;

/// <summary>
/// Typed values under text keys, all in memory. Its stored form is a JSON object,
/// which any later program can read without knowing the types.
/// </summary>
public sealed class SaveFile
{
    static readonly JsonSerializerOptions Json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, IncludeFields = true };

    const byte GzipMark = 0x1f;

    readonly Dictionary<string, object> _values = [];
    readonly bool _compress;

    internal SaveFile(string path, ReadOnlySpan<byte> stored, bool compress)
    {
        Path = path;
        _compress = compress;
        if (!stored.IsEmpty)
            _values = Unpack(stored);
    }

    public string Path { get; }
    public IEnumerable<string> Keys => _values.Keys;

    public bool Has(string key) => _values.ContainsKey(key);
    public bool Remove(string key) => _values.Remove(key);

    /// <summary>Numbers and texts are converted once, at the first read after opening; from then on a read costs one look-up.</summary>
    public T Get<T>(string key, T fallback)
    {
        if (!_values.TryGetValue(key, out var stored))
            return fallback;
        if (stored is T ready)
            return ready;
        try
        {
            var element = stored as JsonElement? ?? JsonSerializer.SerializeToElement(stored, Json);
            if (element.Deserialize<T>(Json) is not { } value)
                return fallback;
            if (IsPlain(value))
                _values[key] = value;
            return value;
        }
        catch (JsonException) // Stored as another kind of value.
        {
            return fallback;
        }
    }

    public void Set<T>(string key, T value) where T : notnull =>
        _values[key] = IsPlain(value) ? value : JsonSerializer.SerializeToElement(value, Json);

    /// <summary>Others are kept as JSON: whoever holds such an object may go on changing it.</summary>
    static bool IsPlain(object value) => value is string or ValueType;

    public byte[] ToBytes()
    {
        var json = JsonSerializer.SerializeToUtf8Bytes(_values, Json);
        if (!_compress)
            return json;
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal))
            gzip.Write(json);
        return packed.ToArray();
    }

    /// <exception cref="JsonException">These are no contents of a save file.</exception>
    /// <exception cref="InvalidDataException">They were compressed and are damaged.</exception>
    static Dictionary<string, object> Unpack(ReadOnlySpan<byte> stored)
    {
        if (stored[0] != GzipMark)
            return JsonSerializer.Deserialize<Dictionary<string, object>>(stored, Json) ?? throw new JsonException("No values");
        using var gzip = new GZipStream(new MemoryStream(stored.ToArray()), CompressionMode.Decompress);
        return JsonSerializer.Deserialize<Dictionary<string, object>>(gzip, Json) ?? throw new JsonException("No values");
    }

    /// <summary>
    /// A file that belongs to no save, from contents that came from elsewhere; null when they are none. Compressed ones could unpack to any size, and
    /// no game sends them.
    /// </summary>
    public static SaveFile? Parse(ReadOnlySpan<byte> stored)
    {
        try
        {
            return stored.IsEmpty || stored[0] == GzipMark ? null : new("", stored, compress: false);
        }
        catch (Exception e) when (e is JsonException or InvalidDataException)
        {
            return null;
        }
    }
}
