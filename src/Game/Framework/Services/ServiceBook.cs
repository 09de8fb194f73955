using System.Text.Json;

namespace Q8206.Util;

/// <summary>
/// The data of a replacement for an outside service. It is stored on this computer but not in the save, so that it stays the same when a save is
/// lost, moved or restored, as with a real service.
/// </summary>
sealed class ServiceBook<T>(string name) where T : class, new()
{
    public T Read() => Engine.Current.Preferences.Get(name) is not "" and var page ? JsonSerializer.Deserialize<T>(page) ?? new() : new();

    /// <inheritdoc cref="Preferences.Store"/>
    public void Write(T page) => Engine.Current.Preferences.Store(name, JsonSerializer.Serialize(page));

    /// <summary>The same for what hardly matters: the service goes on although the disk refuses.</summary>
    public void WriteIfPossible(T page)
    {
        Engine.Current.Preferences.Set(name, JsonSerializer.Serialize(page));
        Engine.Current.Preferences.SaveIfPossible();
    }
}
