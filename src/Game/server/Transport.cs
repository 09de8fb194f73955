using System.Net;
using System.Text;

namespace Q8206.Network;

/// <summary>A request as it goes over the wire.</summary>
/// <param name="Header">Which header shows who sends it; none where it is empty.</param>
public sealed record WebRequest(HttpMethod Method, Uri Address, string Header = "", string Key = "", string? Body = null,
    string ContentType = "application/json");

/// <param name="Status">0 when there was no answer at all.</param>
public readonly record struct WebReply(int Status, string Text = "");

/// <summary>Carries requests. Tests put their own in its place.</summary>
public interface ITransport
{
    Task<WebReply> Send(WebRequest request);
}

sealed class HttpTransport : ITransport
{
    const int RedirectLimit = 5;

    /// <summary>The game has a time-out of its own, in its own time.</summary>
    readonly HttpClient _http = new(new SocketsHttpHandler { MaxAutomaticRedirections = RedirectLimit }) { Timeout = Timeout.InfiniteTimeSpan };

    public async Task<WebReply> Send(WebRequest request)
    {
        using var message = new HttpRequestMessage(request.Method, request.Address);
        if (request.Header != "")
            message.Headers.TryAddWithoutValidation(request.Header, request.Key);
        // Servers want the type also where there is no body.
        message.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(request.Body ?? ""));
        message.Content.Headers.ContentType = new(request.ContentType);
        try
        {
            using var response = await _http.SendAsync(message).ConfigureAwait(false);
            // One that still leads elsewhere has led round in circles.
            bool isLost = response.Headers.Location != null
                && response.StatusCode is >= HttpStatusCode.MultipleChoices and < HttpStatusCode.BadRequest;
            return isLost ? default : new((int)response.StatusCode, await response.Content.ReadAsStringAsync().ConfigureAwait(false));
        }
        catch (Exception error) when (error is HttpRequestException or IOException)
        {
            return default;
        }
    }
}
