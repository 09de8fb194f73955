using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Q8206.Network;

/// <summary>A request as it goes over the wire.</summary>
/// <param name="Header">The name of the header that contains <paramref name="Key"/>; without a name none is sent.</param>
/// <param name="Login">The company's login, for the few requests that need it beside the key.</param>
public sealed record WebRequest(HttpMethod Method, Uri Address, string Header = "", string Key = "", string? Body = null,
    string ContentType = "application/json", string Login = "");

/// <param name="Status">0 when there was no answer at all, or one of the constants. Then the text says why.</param>
public readonly record struct WebReply(int Status, string Text = "")
{
    /// <summary>There was an answer, but none of a game's server.</summary>
    public const int Senseless = -1;

    /// <summary>The system has given up waiting, which some do sooner than the game.</summary>
    public const int TooLate = -2;
}

/// <summary>This computer does not trust the server's certificate.</summary>
public sealed class UntrustedServerException(string server, string reason) : Exception($"The certificate of {server} is not trusted here: {reason}")
{
    public string Server => server;
}

/// <summary>
/// The server's certificate is good, but not today: it has run out or is not valid yet, or this computer's clock is wrong.
/// </summary>
public sealed class CertificateDateException(string server, DateTime today)
    : Exception($"The certificate of {server} is not valid on {today:yyyy-MM-dd}, this computer's date")
{
    public DateTime Today => today;
}

/// <summary>Carries requests. Tests put their own in its place.</summary>
public interface ITransport
{
    Task<WebReply> Send(WebRequest request);
}

sealed class HttpTransport : ITransport
{
    const int RedirectLimit = 5;

    /// <summary>
    /// How long an unused connection stays open: just long enough for the requests that the title sends in a row. While the computer sleeps, the
    /// server may close a connection without the game noticing, and the next request over it would fail as if the server were broken.
    /// </summary>
    static readonly TimeSpan LongestRest = TimeSpan.FromSeconds(3);

    /// <summary>In bytes, and far above the largest save. An answer without an end would otherwise take all of the memory.</summary>
    const int LongestAnswer = 16 << 20;

    /// <summary>It has no time-out, since the game has one of its own, in game time.</summary>
    readonly HttpClient _http = new(new SocketsHttpHandler
    {
        MaxAutomaticRedirections = RedirectLimit, Proxy = new ProxyToOthers(), PooledConnectionIdleTimeout = LongestRest,
        SslOptions = { RemoteCertificateValidationCallback = static (connection, _, chain, errors) =>
            IsTrusted(((SslStream)connection).TargetHostName, chain, errors) },
    })
    {
        Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LongestAnswer,
    };

    /// <summary>Throws instead of answering no: then errors.log says what is wrong with the certificate.</summary>
    internal static bool IsTrusted(string server, X509Chain? chain, SslPolicyErrors errors)
    {
        if (errors == SslPolicyErrors.None)
            return true;
        var faults = chain?.ChainStatus.Select(static fault => fault.Status).ToList() ?? [];
        if (errors == SslPolicyErrors.RemoteCertificateChainErrors && faults.All(static fault => fault == X509ChainStatusFlags.NotTimeValid))
            throw new CertificateDateException(server, DateTime.Now);
        throw new UntrustedServerException(server, string.Join(", ", [errors, .. faults]));
    }

    /// <summary>Uses the player's proxy for all servers but the one inside the game, which no proxy can reach.</summary>
    sealed class ProxyToOthers : IWebProxy
    {
        public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }
        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);
        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }

    public async Task<WebReply> Send(WebRequest request)
    {
        using var message = new HttpRequestMessage(request.Method, request.Address);
        if (request.Header != "")
            message.Headers.TryAddWithoutValidation(request.Header, request.Key);
        if (request.Login != "")
            message.Headers.TryAddWithoutValidation("Auth", request.Login);
        // Servers expect the content type even if there is no content.
        message.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(request.Body ?? ""));
        message.Content.Headers.ContentType = new(request.ContentType);
        try
        {
            using var response = await _http.SendAsync(message).ConfigureAwait(false);
            // If there is still a redirect after the highest number of them, they lead round in circles.
            bool isLost = response.Headers.Location != null
                && response.StatusCode is >= HttpStatusCode.MultipleChoices and < HttpStatusCode.BadRequest;
            return isLost ? new(WebReply.Senseless, "Its redirects never end.")
                : new((int)response.StatusCode, await response.Content.ReadAsStringAsync().ConfigureAwait(false));
        }
        catch (HttpRequestException error) when (error.InnerException is CertificateDateException or UntrustedServerException)
        {
            throw error.InnerException;
        }
        // Something else than the game's server is at this address, or it speaks without encryption.
        catch (HttpRequestException error) when (error.InnerException is AuthenticationException
            || error.HttpRequestError is HttpRequestError.InvalidResponse or HttpRequestError.ConfigurationLimitExceeded)
        {
            return new(WebReply.Senseless, error.GetBaseException().Message);
        }
        catch (Exception error) when (error.GetBaseException() is SocketException { SocketErrorCode: SocketError.TimedOut })
        {
            return new(WebReply.TooLate, error.Message);
        }
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException)
        {
            return new(0, error.GetBaseException().Message);
        }
    }
}
