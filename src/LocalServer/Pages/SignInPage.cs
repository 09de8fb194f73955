using System.Globalization;
using System.Text;
using LocalServer.Services;
using LocalServer.State;
using Microsoft.AspNetCore.Http.Features;

namespace LocalServer.Pages;

/// <summary>
/// Where players sign in as somebody. No outside account is involved, and the page says so. The answer goes to the game that
/// asked: by its own kind of link or, where the game listens on a port of this computer, there.
/// </summary>
sealed class SignInPage(Database data, Rules rules, Keys keys)
{
    const string Path = "/oauth2/authorize";
    const string DeepLink = "brindlemoor://oauth2";

    /// <summary>Offered beside the names that were used before.</summary>
    static readonly string[] Suggested = ["Sumi", "Nitta", "Kiyo"];

    public Task Answer(HttpContext http) => $"{http.Request.Method} {http.Request.Path}" switch
    {
        "GET " + Path => Ask(http),
        "POST " + Path => SignIn(http),
        "POST /oauth2/token" => Trade(http),
        _ => Endpoints.Send(http, 404, new { error = "not_found" }),
    };

    /// <summary>What the game asks for; null when something in it is not ours.</summary>
    (string Provider, string Back)? Request(IQueryCollection query)
    {
        string provider = query["identity_provider"].ToString(), port = query["port"].ToString();
        bool isOurs = Identities.Providers.Contains(provider) && query["client_id"] == keys.Client && query["redirect_uri"] == DeepLink;
        if (!isOurs)
            return null;
        if (port == "")
            return (provider, DeepLink);
        // The number itself goes into the address: its text may hold more than digits.
        return ushort.TryParse(port, NumberStyles.None, CultureInfo.InvariantCulture, out ushort number)
            ? (provider, $"http://127.0.0.1:{number}/oauth2") : null;
    }

    async Task Ask(HttpContext http)
    {
        if (Request(http.Request.Query) is not { } request)
            await Refuse(http);
        else if (rules.IsInGame)
            await AskName(http, request.Provider);
        else
            await AskPassword(http);
    }

    static Task Refuse(HttpContext http) => Endpoints.Send(http, 400, new { error = "invalid_request" });

    async Task AskName(HttpContext http, string provider)
    {
        var page = Page.Of("signin", http.Request.Headers.AcceptLanguage.ToString());
        var known = await data.DoAsync(() =>
            data.Rows($"SELECT name FROM identities WHERE provider = {provider} ORDER BY id", static row => row.GetString(0)));
        var form = new StringBuilder("<form method=\"post\">");
        foreach (string name in known.Union(Suggested))
            form.Append($"<button name=\"name\" value=\"{Page.Escape(name)}\">{Page.Escape(name)}</button>");
        // The last matter of the page labels the field for a name of one's own.
        form.Append($"</form><form method=\"post\"><input name=\"name\" maxlength=\"30\" required><button>{Page.Escape(page.Matters[^1].Title)}</button></form>");
        await (page with { Matters = [.. page.Matters.SkipLast(1)] }).Send(http, form.ToString());
    }

    /// <summary>Where others play, too, a name alone would open its company to everybody.</summary>
    /// <param name="name">The one that was not let in.</param>
    static Task AskPassword(HttpContext http, string name = "")
    {
        http.Response.Headers.CacheControl = "no-store"; // the next one at this computer gets another password
        string password = Identities.MakePassword();
        var page = Page.Of("signin-password", http.Request.Headers.AcceptLanguage.ToString());
        var (start, back, who, key) = (page.Matters[0], page.Matters[1], page.Matters[2], page.Matters[3]);
        string field = $"<input name=\"name\" maxlength=\"30\" autocomplete=\"username\" placeholder=\"{Page.Escape(who.Title)}\" required";
        // Browsers save a password only from a field that hides it, so that a script shows it afterwards.
        return (page with { Matters = [] }).Send(http, $"""
            <form method="post"><h2>{Page.Escape(start.Title)}</h2><p>{Page.Escape(start.Text)}</p>
            {field}><input name="password" type="password" autocomplete="new-password" value="{password}" readonly>
            <script>document.forms[0].elements.password.type = 'text'</script><noscript><b>{password}</b></noscript>
            <button name="new" value="yes">{Page.Escape(who.Text)}</button></form>
            <form method="post"><h2>{Page.Escape(back.Title)}</h2>{(name == "" ? "" : $"<p role=\"alert\"><b>{Page.Escape(back.Text)}</b></p>")}
            {field} value="{Page.Escape(name)}"><input name="password" type="password" maxlength="100" autocomplete="current-password" placeholder="{Page.Escape(key.Title)}" required>
            <button>{Page.Escape(key.Text)}</button></form>
            """);
    }

    const int MostBytes = 4096;

    async Task SignIn(HttpContext http)
    {
        var form = await Read(http);
        string name = form["name"].ToString().Trim();
        if (Request(http.Request.Query) is not { } request || name.Length is 0 or > 30)
        {
            await Refuse(http);
            return;
        }
        string challenge = http.Request.Query["code_challenge"].ToString(), state = http.Request.Query["state"].ToString();
        string? code = await data.DoAsync(() =>
        {
            long identity = rules.IsInGame ? Identities.InGame(data, request.Provider, name)
                : Identities.Find(data, request.Provider, name, form["password"].ToString(), isNew: form.ContainsKey("new"));
            return identity == 0 ? null : Identities.SignIn(data, identity, challenge, rules.Now);
        });
        if (code is null)
        {
            await AskPassword(http, name);
            return;
        }
        http.Response.StatusCode = 303;
        http.Response.Headers.Location = $"{request.Back}?code={code}{(state == "" ? "" : "&state=" + Uri.EscapeDataString(state))}";
    }

    /// <summary>What the page sends; nothing when somebody else sends something else.</summary>
    static async Task<IFormCollection> Read(HttpContext http)
    {
        if (!http.Request.HasFormContentType)
            return FormCollection.Empty;
        try
        {
            http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = MostBytes;
            return await http.Request.ReadFormAsync();
        }
        catch (Exception error) when (error is InvalidDataException or BadHttpRequestException)
        {
            return FormCollection.Empty;
        }
    }

    async Task Trade(HttpContext http)
    {
        var query = http.Request.Query;
        string? token = query["client_id"] == keys.Client && query["grant_type"] == "authorization_code"
            ? await data.DoAsync(() => Identities.Trade(data, query["code"].ToString(), query["code_verifier"].ToString(), rules.Now))
            : null;
        await (token is null ? Endpoints.Send(http, 400, new { error = "invalid_grant" }) : Endpoints.Send(http, 200, new { id_token = token }));
    }
}
