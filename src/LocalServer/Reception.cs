using LocalServer.Pages;
using LocalServer.Services;
using LocalServer.State;

namespace LocalServer;

/// <summary>Leads each request to the pages, the sign-in or the games' own calls.</summary>
sealed class Reception(Database data, Rules rules, Keys keys, Newcomers newcomers)
{
    readonly Endpoints _endpoints = new(data, rules, keys, newcomers);
    readonly SignInPage _signIn = new(data, rules, keys, newcomers);

    public async Task Answer(HttpContext http)
    {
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
            rules.OnFault(new InvalidOperationException($"{http.Request.Method} {http.Request.Path} failed", error));
            if (!http.Response.HasStarted)
                await Endpoints.Send(http, 500, new { errCode = 50000 });
        }
    }

    Task Lead(HttpContext http)
    {
        string path = http.Request.Path;
        if (path.StartsWith("/oauth2/"))
            return _signIn.Answer(http);
        return HttpMethods.IsGet(http.Request.Method) && Page.Find(path, http.Request.Headers.AcceptLanguage.ToString()) is { } page
            ? page.Send(http) : _endpoints.Answer(http);
    }
}
