using LocalServer.Pages;
using LocalServer.Services;
using LocalServer.State;

namespace LocalServer;

/// <summary>Leads each request to the pages, the sign-in or the games' own calls, when its sender's turn has come.</summary>
sealed class Reception(Database data, Rules rules, Keys keys, Guesses guesses)
{
    readonly Endpoints _endpoints = new(data, rules, keys, guesses);
    readonly SignInPage _signIn = new(data, rules, keys, guesses);
    readonly Turns _turns = new();
    /// <summary>Whoever guesses at passwords is kept waiting. The games at the same address, perhaps those of a whole school, are not.</summary>
    readonly Turns _signIns = new();

    public async Task Answer(HttpContext http)
    {
        try
        {
            var turns = HttpMethods.IsPost(http.Request.Method) && http.Request.Path == SignInPage.Path ? _signIns : _turns;
            await turns.Wait(Endpoints.SenderOf(http), () => Lead(http), http.RequestAborted);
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
