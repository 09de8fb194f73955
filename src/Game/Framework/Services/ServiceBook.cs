using System.Text.Json;

namespace Q8206.Util;

/// <summary>
/// What a stand-in for an outside service remembers. It lies on this computer and not in the save: as with the real service, a save that is
/// lost, moved or put back changes nothing in it.
/// </summary>
sealed class ServiceBook<T>(string name) where T : class, new()
{
    public T Read() => Engine.Current.Preferences.Get(name) is not "" and var page ? JsonSerializer.Deserialize<T>(page) ?? new() : new();

    /// <inheritdoc cref="Preferences.Store"/>
    public void Write(T page) => Engine.Current.Preferences.Store(name, JsonSerializer.Serialize(page));
}
