namespace Q8206.Util;

/// <summary>Takes links such as brindlemoor://oauth2?code=…, with which a browser returns to the game, and tells who listens.</summary>
public sealed class SchemeManager
{
    public enum HostType { None, OAuth2 }

    /// <summary>Of the last link that could be read, as are <see cref="Queries"/>.</summary>
    public HostType Host { get; private set; }
    public IReadOnlyDictionary<string, string> Queries { get; private set; } = new Dictionary<string, string>();

    public event Action<HostType, IReadOnlyDictionary<string, string>>? OnDeepLinkEvent;

    /// <summary>A link that makes no sense, such as one with the same name twice, changes nothing.</summary>
    public void OnDeepLinkActivated(string url)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var link))
            return;
        Dictionary<string, string> queries = [];
        foreach (string piece in link.GetComponents(UriComponents.Query, UriFormat.SafeUnescaped).Split('&'))
            if (piece.Split('=') is [var name, var value] && !queries.TryAdd(name, value))
                return;
        (Host, Queries) = (GetHost(link.Host), queries);
        OnDeepLinkEvent?.Invoke(Host, Queries);
    }

    public static HostType GetHost(string host) => host == "oauth2" ? HostType.OAuth2 : HostType.None;
}
