namespace Stage;

/// <summary>
/// Baked content by address, loaded on workers and handed over on the main thread. It stays as long as somebody holds it.
/// </summary>
public interface IAssets
{
    /// <summary>
    /// A picture at once, for controls that are built in one go: its size and borders are known from the start,
    /// its pixels follow within a few frames. Null where the address does not exist.
    /// </summary>
    Picture? Find(string address);

    /// <summary>Hears once of each picture that is wanted and does not exist. Players see an empty place; tests and driven plays fail.</summary>
    Action<string>? Missing { set { } }

    /// <summary>
    /// Loads one asset. It comes on the main thread in a later frame, in the order of asking, and is null where the address does not exist or cannot
    /// be read. Text comes as <see cref="string"/>, other kinds as their own class.
    /// </summary>
    Task<T?> Load<T>(string address) where T : class;

    /// <summary>Something that was asked for has not arrived yet.</summary>
    bool IsLoading { get; }

    /// <summary>Keeps the textures that are there now for the next scene, which may show half of them again, until <see cref="LetGo"/>.</summary>
    void Hold() { }

    void LetGo() { }
}
