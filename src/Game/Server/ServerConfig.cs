namespace Q8206.Network;

/// <summary>The addresses of the servers, and the keys that they ask for.</summary>
/// <param name="InvokeUrl">The game server; the path ends in "/prod".</param>
/// <param name="CooperationInvokeUrl">The server that the linked apps share; likewise.</param>
/// <param name="OAuth2Url">Where players sign in; without a path.</param>
/// <param name="PageUrl">Where the store page is.</param>
public sealed record ServerSettings(
    string InvokeUrl, string CooperationInvokeUrl, string OAuth2Url, string PageUrl, string ApiKey, string CooperationApiKey, string OAuth2ClientId)
{
    /// <exception cref="InvalidDataException">An address is invalid, or passwords would be sent to it without encryption.</exception>
    public void Check()
    {
        foreach (string address in (string[])[InvokeUrl, CooperationInvokeUrl, OAuth2Url, PageUrl])
            Check(address);
    }

    /// <inheritdoc cref="Check()"/>
    public static void Check(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttps
            && !(uri.Scheme == Uri.UriSchemeHttp && uri.IsLoopback))
            throw new InvalidDataException($"'{address}' should be an address with https://; http:// is for this computer only.");
    }
}

/// <summary>The server inside the game may not use its own file: it belongs to another user of this computer.</summary>
public sealed class ClosedFileException(string file, Exception cause) : Exception($"{file} is closed to this user", cause)
{
    public string File => file;
}

/// <summary>A later version of the game has written the file of the server inside, and this one leaves it alone.</summary>
public sealed class LaterFileException(string file, Exception cause) : Exception($"{file} is of a later version", cause)
{
    public string File => file;
}

/// <summary>The servers that the game talks to.</summary>
public static class ServerConfig
{
    public enum InvokeUrlKind { Main, Cooperation, Debug }

    /// <summary>Answers with the servers' addresses. It is asked before each request, as the server inside the game may still be starting.</summary>
    public static Func<Task<ServerSettings>> Find { get; set; } = static () =>
        Task.FromException<ServerSettings>(new InvalidOperationException("No server is set"));

    public static string GetInvokeUrl(this ServerSettings server, InvokeUrlKind kind) => kind switch
    {
        InvokeUrlKind.Main => server.InvokeUrl,
        InvokeUrlKind.Cooperation => server.CooperationInvokeUrl,
        _ => Q8206.Settings.Current.DebugUrl is { Length: > 0 } own ? own : server.PageUrl + "/debug",
    };

    public static string GetApiKey(this ServerSettings server, InvokeUrlKind kind) => kind switch
    {
        InvokeUrlKind.Main => server.ApiKey,
        InvokeUrlKind.Cooperation => server.CooperationApiKey,
        _ => Q8206.Settings.Current.DebugApiKey,
    };
}
