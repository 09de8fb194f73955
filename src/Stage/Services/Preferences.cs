using System.Text.Json;
using Stage.Saves;

namespace Stage;

/// <summary>
/// Small texts by key that belong to this computer and not to the player's save. Without a file they last as long as the program.
/// </summary>
public sealed class Preferences(string? path = null)
{
    /// <summary>Stands in for the file when an accident has emptied it.</summary>
    readonly string? _spare = Path.ChangeExtension(path, ".spare");

    Dictionary<string, string> _values = Read(path);

    public string Get(string key, string other = "") => _values.GetValueOrDefault(key, other);

    public void Set(string key, string value) => _values[key] = value;

    /// <summary>Takes what is in the file now: another computer may have written there.</summary>
    public void ReadAgain() => _values = path is null ? _values : Read(path);

    /// <summary>Sets what must not get lost. It is on the disk when this returns; where the disk refuses, nothing has changed.</summary>
    public void Store(string key, string value)
    {
        var former = _values;
        _values = new(former) { [key] = value };
        if (path is null)
            return;
        try
        {
            Disk.Insist(() => SaveTwice(path));
        }
        catch
        {
            _values = former;
            throw;
        }
    }

    void SaveTwice(string path)
    {
        byte[] text = Replace(path, isSure: true);
        // This one keeps its name, so that its way to the disk takes along the new name of the other.
        using var spare = File.OpenHandle(_spare!, FileMode.OpenOrCreate, FileAccess.Write);
        RandomAccess.Write(spare, text, 0);
        RandomAccess.SetLength(spare, text.Length);
        RandomAccess.FlushToDisk(spare);
    }

    /// <summary>Writes what nobody will miss for long: nobody waits for the disk, and when it refuses, that is only noted.</summary>
    public void SaveIfPossible()
    {
        try
        {
            if (path != null)
                Disk.Insist(() => Replace(path, isSure: false));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Fault.Note($"The preferences are not stored: {error.Message}");
        }
    }

    /// <summary>Writes beside the old file first, so that a killed program leaves one or the other.</summary>
    byte[] Replace(string path, bool isSure)
    {
        byte[] text = JsonSerializer.SerializeToUtf8Bytes(_values);
        using (var file = File.Create(path + ".new"))
        {
            file.Write(text);
            file.Flush(flushToDisk: isSure);
        }
        File.Move(path + ".new", path, overwrite: true);
        return text;
    }

    /// <summary>None of it is worth a game that won't start: what cannot be read counts as not set.</summary>
    static Dictionary<string, string> Read(string? path) => TryRead(path) ?? TryRead(Path.ChangeExtension(path, ".spare")) ?? [];

    static Dictionary<string, string>? TryRead(string? path)
    {
        try
        {
            return path != null && File.Exists(path) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path)) : null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
