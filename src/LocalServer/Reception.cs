using LocalServer.Pages;
using Microsoft.AspNetCore.Http.Features;

namespace LocalServer;

/// <summary>Leads each request to the pages, the sign-in or the games' own calls.</summary>
sealed class Reception(Desk desk)
{
    readonly Endpoints _endpoints = new(desk);
    readonly SignInPage _signIn = new(desk);

    public async Task Answer(HttpContext http)
    {
        var line = http.Features.GetRequiredFeature<Connections.Line>();
        line.Ask();
        try
        {
            await Lead(http);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException or BadHttpRequestException)
        {
            http.Abort(); // the other side has gone, or speaks no HTTP
        }
        catch (Exception error)
        {
            desk.Rules.OnFault(new InvalidOperationException($"{http.Request.Method} {http.Request.Path} failed", error));
            if (!http.Response.HasStarted)
                await Endpoints.Send(http, 500, new { errCode = 50000 });
        }
        finally
        {
            line.Rest();
        }
    }

    Task Lead(HttpContext http)
    {
        string path = http.Request.Path;
        if (path.StartsWith("/oauth2/"))
            return _signIn.Answer(http);
        // Games ask first: a page that cannot be read must not stop them.
        return HttpMethods.IsGet(http.Request.Method) && !Endpoints.Calls.Contains($"GET {path}")
            && Page.Find(path, http.Request.Headers.AcceptLanguage.ToString()) is { } page ? page.Send(http) : _endpoints.Answer(http);
    }
}
