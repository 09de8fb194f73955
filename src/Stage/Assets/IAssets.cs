namespace Stage;

/// <summary>Baked content by address, loaded on workers and handed over on the main thread.</summary>
public interface IAssets
{
    /// <summary>
    /// Asks for one asset; <paramref name="done"/> runs on the main thread, with null where the address
    /// does not exist or cannot be read. Text comes as <see cref="string"/>, other kinds as their own class.
    /// </summary>
    void Load<T>(string address, Action<T?> done) where T : class;

    /// <summary>Forgets an asset, so that its memory can go and the next load reads it anew.</summary>
    void Release(string address);
}
