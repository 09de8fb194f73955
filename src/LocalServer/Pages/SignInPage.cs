/*
 * Signs a player in through a browser and hands the game a token, by way of an OAuth authorization
 * code. A GET shows a form, and its POST comes back to the same address, so Request can check the
 * same query both times. A successful POST redirects to the game with a code, which the game
 * trades at /oauth2/token together with its verifier. Work on the database runs inside desk.Do,
 * while the forms are written outside it.
 */
using System.Globalization;
using LocalServer.Services;
using Microsoft.AspNetCore.Http.Features;

namespace LocalServer.Pages;

/// <summary>
/// Where players sign in as somebody. No outside account is involved, and the page says so. The answer goes to the game that
/// asked: by its own kind of link or, where the game listens on a port of this computer, there.
/// </summary>
sealed class SignInPage(Desk desk)
{
    const string Path = "/oauth2/authorize";
    const string DeepLink = "brindlemoor://oauth2";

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
        // The redirect_uri has to be the deep link even when a port is given; the port alone
        // decides below whether the answer goes to this computer instead.
        bool isOurs = Identities.Providers.Contains(provider) && query["client_id"] == desk.Keys.Client && query["redirect_uri"] == DeepLink
            && query["code_challenge"].ToString().Length <= 43; // a digest, which is kept
        if (!isOurs)
            return null;
        // NumberStyles.None lets only digits through: "080" becomes 80, while "+80", " 80" and
        // "70000" give null and so a refusal.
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
        else if (desk.Rules.IsInGame)
            await new SignInForms(http, request.Provider).AskName(
                await desk.Do(http, () => Identities.Names(desk.Data, request.Provider)));
        else
            await new SignInForms(http, request.Provider).AskPassword();
    }

    static Task Refuse(HttpContext http) => Endpoints.Send(http, 400, new { error = "invalid_request" });

    const int MostBytes = 4096;

    async Task SignIn(HttpContext http)
    {
        var form = await Read(http);
        string name = form["name"].ToString().Trim(), password = form["password"].ToString();
        // The query is checked again, since a POST can arrive without a GET before it. A form
        // without a name field is refused here, which is also where the empty form from Read ends
        // up.
        if (Request(http.Request.Query) is not { } request || !form.ContainsKey("name"))
        {
            await Refuse(http);
            return;
        }
        // The fields' maxlength is kept only by browsers, so the limit of 30 is checked here too,
        // after trimming. The player simply gets the form again.
        if (name.Length is 0 or > 30) // such as blanks only
        {
            await Ask(http);
            return;
        }
        var forms = new SignInForms(http, request.Provider);
        // A newcomer gets no code yet. The note's form sends the name and the new password without
        // "new", so the next POST takes the ordinary way below.
        if (!desk.Rules.IsInGame && form.ContainsKey("new"))
        {
            try
            {
                await forms.ShowNote(name, await desk.Do(http, () =>
                {
                    // Comes before Welcome, so that a Refusal here leaves no new identity behind;
                    // it passes through desk.Do to the catch below.
                    desk.LetBegin(Sender.Of(http));
                    return Identities.Welcome(desk.Data, request.Provider, name);
                }));
            }
            catch (Refusal)
            {
                await forms.AskForPatience();
            }
            return;
        }
        string challenge = http.Request.Query["code_challenge"].ToString(), state = http.Request.Query["state"].ToString();
        string? code = await desk.Do(http, () =>
        {
            // Inside a game the name is enough; elsewhere the password has to fit as well. An
            // identity of 0 means nobody: the code stays null and the form returns with what was
            // typed.
            long identity = desk.Rules.IsInGame ? Identities.InGame(desk.Data, request.Provider, name)
                : Identities.Find(desk.Data, request.Provider, name, password);
            return identity == 0 ? null : Identities.SignIn(desk.Data, identity, challenge, desk.Rules.Now);
        });
        if (code is null)
        {
            await forms.AskPassword(name, password);
            return;
        }
        // Status 303 makes the browser go on with a GET, so the form with its password is not
        // posted again to the game's address.
        http.Response.StatusCode = 303;
        // The state goes back to the game as it came, escaped for the address: "a b" becomes
        // "&state=a%20b". An empty one is left out.
        http.Response.Headers.Location = $"{request.Back}?code={code}{(state == "" ? "" : "&state=" + Uri.EscapeDataString(state))}";
    }

    /// <summary>What the page sends; nothing when somebody else sends something else.</summary>
    static async Task<IFormCollection> Read(HttpContext http)
    {
        if (!http.Request.HasFormContentType)
            return FormCollection.Empty;
        try
        {
            // Has to be set before the body is read, as the limit is fixed from then on. A longer
            // body makes the reading throw, which ends as an empty form.
            http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = MostBytes;
            return await http.Request.ReadFormAsync();
        }
        catch (Exception error) when (error is InvalidDataException or BadHttpRequestException or NotSupportedException)
        {
            return FormCollection.Empty;
        }
    }

    async Task Trade(HttpContext http)
    {
        var query = http.Request.Query;
        // The values are taken from the query although this is a POST. A wrong client, a wrong
        // grant type and a code that gives no token all lead to the same 400.
        string? token = query["client_id"] == desk.Keys.Client && query["grant_type"] == "authorization_code"
            ? await desk.Do(http, () => Identities.Trade(desk.Data, query["code"].ToString(), query["code_verifier"].ToString(), desk.Rules.Now))
            : null;
        await (token is null ? Endpoints.Send(http, 400, new { error = "invalid_grant" }) : Endpoints.Send(http, 200, new { id_token = token }));
    }
}
