using System.Globalization;
using System.Net;
using System.Text;
using LocalServer.Services;
using LocalServer.State;
using Microsoft.AspNetCore.Http.Features;

namespace LocalServer.Pages;

/// <summary>
/// Where players sign in as somebody. No outside account is involved, and the page says so. The answer goes to the game that
/// asked: by its own kind of link or, where the game listens on a port of this computer, there.
/// </summary>
sealed class SignInPage(Database data, Rules rules, Keys keys, Guesses guesses)
{
    public const string Path = "/oauth2/authorize";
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
    /// <param name="name">The one that was not let in, and <paramref name="why"/>.</param>
    static Task AskPassword(HttpContext http, string name = "", Fault? why = null)
    {
        var page = Page.Of("signin-password", http.Request.Headers.AcceptLanguage.ToString()).With($"{LeastNewPassword}");
        var (who, password, end, later, tooShort) = (page.Matters[0], page.Matters[1], page.Matters[2], page.Matters[3], page.Matters[4]);
        string? alert = why switch
        {
            null => null,
            Fault.TryLater => later.Text,
            Fault.Malformed => tooShort.Text,
            _ => end.Text,
        };
        return (page with { Matters = [who, password] }).Send(http, $"""
            <form method="post">{(alert is null ? "" : $"<p role=\"alert\"><b>{Page.Escape(alert)}</b></p>")}<input name="name" maxlength="30" placeholder="{Page.Escape(who.Title)}" value="{Page.Escape(name)}" required>
            <input name="password" type="password" minlength="{LeastPassword}" maxlength="100" placeholder="{Page.Escape(password.Title)}" required>
            <button>{Page.Escape(end.Title)}</button></form>
            """);
    }

    /// <summary>In letters. Whoever has many addresses finds a common short one, so that new names need more. Old names keep theirs.</summary>
    const int LeastPassword = 8, LeastNewPassword = 12;

    const int MostBytes = 4096;

    async Task SignIn(HttpContext http)
    {
        var form = await Read(http);
        string name = form["name"].ToString().Trim(), password = form["password"].ToString();
        if (Request(http.Request.Query) is not { } request || name.Length is 0 or > 30 || !rules.IsInGame && password.Length < LeastPassword)
        {
            await Refuse(http);
            return;
        }
        string challenge = http.Request.Query["code_challenge"].ToString(), state = http.Request.Query["state"].ToString(), code;
        try
        {
            string digest = rules.IsInGame ? "" : await Check(http, request.Provider, name, password);
            code = await data.DoAsync(() =>
            {
                string made = Identities.SignIn(data, request.Provider, name, digest, challenge, rules.Now);
                guesses.Forgive(Endpoints.SenderOf(http), About(request.Provider, name));
                return made;
            });
        }
        catch (Refusal refusal)
        {
            await AskPassword(http, name, refusal.Fault);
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

    static string About(string provider, string name) => $"{provider} {Spelling.Plain(name)}";

    readonly Caution _caution = new(TimeSpan.FromSeconds(1));

    /// <summary>One at a time, since the games need the other cores.</summary>
    readonly SlowWork _digests = new(atOnce: 1);

    /// <summary>The digest of the right password. A new name takes the first one that it hears.</summary>
    async Task<string> Check(HttpContext http, string provider, string name, string password)
    {
        string about = About(provider, name);
        Task<T> Digest<T>(Func<T> work) => _digests.Do(about, work, http.RequestAborted);
        var (digest, isFree) = await data.DoAsync(() =>
        {
            var known = Identities.Password(data, provider, name);
            if (!known.IsFree)
                guesses.Count(Endpoints.SenderOf(http), about, rules.Now);
            return known;
        });
        if (isFree)
        {
            // Also of one that is too short: whoever could ask without waiting would soon know who has a name here.
            string chosen = await Digest(() => Secrets.DigestPassword(password, Secrets.RoundsForPeople));
            return password.Length >= LeastNewPassword ? chosen : throw new Refusal(Fault.Malformed);
        }
        bool isRight = digest != "" && await _caution.Hear(about, http.Connection.RemoteIpAddress ?? IPAddress.None, rules.Now,
            () => Digest(() => Secrets.IsPassword(password, digest, Secrets.RoundsForPeople)), http.RequestAborted);
        return isRight ? digest : throw new Refusal(Fault.WrongPassword);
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
