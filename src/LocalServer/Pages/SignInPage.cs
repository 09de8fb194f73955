using System.Text;
using LocalServer.Services;
using LocalServer.State;

namespace LocalServer.Pages;

/// <summary>
/// Where players sign in as somebody. No outside account is involved, and the page says so. The answer goes to the game that
/// asked: by its own kind of link or, where the game listens on a port of this computer, there.
/// </summary>
sealed class SignInPage(Database data, Rules rules, Keys keys)
{
    const string DeepLink = "brindlemoor://oauth2";

    /// <summary>Offered beside the names that were used before.</summary>
    static readonly string[] Suggested = ["Sumi", "Nitta", "Kiyo"];

    public Task Answer(HttpContext http) => $"{http.Request.Method} {http.Request.Path}" switch
    {
        "GET /oauth2/authorize" => Ask(http),
        "POST /oauth2/authorize" => SignIn(http),
        "POST /oauth2/token" => Trade(http),
        _ => Endpoints.Send(http, 404, new { error = "not_found" }),
    };

    /// <summary>What the game asks for; null when something in it is not ours.</summary>
    (string Provider, string Back)? Request(IQueryCollection query)
    {
        string provider = query["identity_provider"].ToString(), port = query["port"].ToString();
        bool isOurs = Identities.Providers.Contains(provider) && query["client_id"] == keys.Client && query["redirect_uri"] == DeepLink;
        if (!isOurs || port != "" && !ushort.TryParse(port, out _))
            return null;
        return (provider, port == "" ? DeepLink : $"http://127.0.0.1:{port}/oauth2");
    }

    async Task Ask(HttpContext http)
    {
        var page = Page.Of("signin", http.Request.Headers.AcceptLanguage.ToString());
        if (Request(http.Request.Query) is not { } request)
        {
            await Endpoints.Send(http, 400, new { error = "invalid_request" });
            return;
        }
        var known = await data.DoAsync(() =>
            data.Rows($"SELECT name FROM identities WHERE provider = {request.Provider} ORDER BY id", static row => row.GetString(0)));
        var form = new StringBuilder("<form method=\"post\">");
        foreach (string name in known.Union(Suggested))
            form.Append($"<button name=\"name\" value=\"{Page.Escape(name)}\">{Page.Escape(name)}</button>");
        // The last matter of the page labels the field for a name of one's own.
        form.Append($"</form><form method=\"post\"><input name=\"name\" maxlength=\"30\" required><button>{Page.Escape(page.Matters[^1].Title)}</button></form>");
        await (page with { Matters = [.. page.Matters.SkipLast(1)] }).Send(http, form.ToString());
    }

    async Task SignIn(HttpContext http)
    {
        var query = http.Request.Query;
        string name = (await http.Request.ReadFormAsync())["name"].ToString().Trim();
        if (Request(query) is not { } request || name.Length is 0 or > 30)
        {
            await Endpoints.Send(http, 400, new { error = "invalid_request" });
            return;
        }
        string challenge = query["code_challenge"].ToString();
        string code = await data.DoAsync(() => Identities.SignIn(data, request.Provider, name, challenge, Now));
        string state = query["state"].ToString();
        http.Response.StatusCode = 303;
        http.Response.Headers.Location = $"{request.Back}?code={code}{(state == "" ? "" : "&state=" + Uri.EscapeDataString(state))}";
    }

    async Task Trade(HttpContext http)
    {
        var query = http.Request.Query;
        string? token = query["client_id"] == keys.Client && query["grant_type"] == "authorization_code"
            ? await data.DoAsync(() => Identities.Trade(data, query["code"].ToString(), query["code_verifier"].ToString(), Now))
            : null;
        await (token is null ? Endpoints.Send(http, 400, new { error = "invalid_grant" }) : Endpoints.Send(http, 200, new { id_token = token }));
    }

    long Now => rules.Time.GetUtcNow().ToUnixTimeSeconds();
}
