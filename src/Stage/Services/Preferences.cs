using System.Text.Json;

namespace Stage;

/// <summary>
/// Small texts by key that belong to this computer and not to the player's save. Without a file they last as long as the program.
/// </summary>
public sealed class Preferences(string? path = null)
{
    readonly Dictionary<string, string> _values = Read(path);

    public string Get(string key, string other = "") => _values.GetValueOrDefault(key, other);

    public void Set(string key, string value) => _values[key] = value;

    /// <summary>Writes all of it, beside the old file first, so that a killed program leaves one or the other.</summary>
    public void Save()
    {
        if (path is null)
            return;
        File.WriteAllText(path + ".new", JsonSerializer.Serialize(_values));
        File.Move(path + ".new", path, overwrite: true);
    }

    /// <summary>The same for what nobody will miss for long: when the disk refuses, that is only noted.</summary>
    public void SaveIfPossible()
    {
        try
        {
            Save();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Fault.Note($"The preferences are not stored: {error.Message}");
        }
    }

    /// <summary>None of it is worth a game that won't start: what cannot be read counts as not set.</summary>
    static Dictionary<string, string> Read(string? path)
    {
        try
        {
            return path != null && File.Exists(path) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path)) ?? [] : [];
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }
}
