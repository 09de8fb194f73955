namespace Q8206.Util;

/// <summary>Receives links such as brindlemoor://oauth2?code=…, with which a browser returns to the game, and passes them on to listeners.</summary>
public sealed class SchemeManager
{
    public enum HostType { None, OAuth2 }

    /// <summary>The host of the last link that could be read, to which <see cref="Queries"/> belong, too.</summary>
    public HostType Host { get; private set; }
    public IReadOnlyDictionary<string, string> Queries { get; private set; } = new Dictionary<string, string>();

    public event Action<HostType, IReadOnlyDictionary<string, string>>? OnDeepLinkEvent;

    /// <summary>Reads a link. One that is not valid, for example with the same name twice, is ignored.</summary>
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
