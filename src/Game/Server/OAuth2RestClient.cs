using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Q8206.Network;

/// <summary>The services with which a player can sign in.</summary>
[Flags]
public enum OAuth2AccountType { None, Google = 1, Apple = 2, GoogleAndApple = 4 }

/// <summary>The names of these services on the sign-in server.</summary>
public static class OAuth2Response
{
    public static string Name(OAuth2AccountType type) => type switch
    {
        OAuth2AccountType.Google => "Google",
        OAuth2AccountType.Apple => "SignInWithApple",
        _ => "",
    };

    public static OAuth2AccountType GetType(string name) => name switch
    {
        "Google" => OAuth2AccountType.Google,
        "SignInWithApple" => OAuth2AccountType.Apple,
        _ => OAuth2AccountType.None,
    };

    // One value can hold several services.
    public static bool IsFlag(OAuth2AccountType a, OAuth2AccountType b) => (a & b) != 0;
    public static OAuth2AccountType Add(OAuth2AccountType a, OAuth2AccountType b) => a | b;
    public static OAuth2AccountType Delete(OAuth2AccountType a, OAuth2AccountType b) => a & ~b;
}

/// <summary>An outside account that is linked to this company.</summary>
public sealed record OAuthStatusData(string Status, string ProviderName, string Name)
{
    public OAuth2AccountType Type => OAuth2Response.GetType(ProviderName);
}

public sealed record OAuthStatusDataList
{
    public List<OAuthStatusData> List { get; init; } = [];
}

/// <summary>The company that an outside account is linked to.</summary>
/// <param name="Id">Empty when there is none.</param>
/// <param name="LastLoginTime">In Unix seconds.</param>
/// <param name="SaveTime">Of the save that another device would receive; 0 where the server does not say.</param>
public sealed record ExternalUserData(string Id, [property: JsonPropertyName("lat")] long LastLoginTime,
    [property: JsonPropertyName("name")] string NickName, [property: JsonPropertyName("saved")] long SaveTime = 0);

/// <summary>
/// Signs in with an account outside the game. <see cref="Authorize"/> opens the web page, whose answer comes as a link. <see cref="CodeOf"/> checks
/// that the link belongs to this sign-in, and <see cref="GetToken"/> turns its code into the token that the other requests need.
/// </summary>
public static class OAuth2RestClient
{
    const string RedirectUri = "brindlemoor://oauth2";

    static OAuth2AccountType _type;
    static string _state = "", _verifier = "";
    static LinkReceiver? _receiver;

    /// <summary>
    /// Opens the page where the player signs in. If he opens it twice, both pages work. A page for another service makes the former ones invalid.
    /// </summary>
    public static async Task Authorize(OAuth2AccountType type)
    {
        // If the server does not know these settings, or cannot be reached, the game can tell the player what to do. The browser could not.
        if (!(await AppRestClient.GetServerTime(Failure.Told)).IsSuccess)
            return;
        var server = await ServerConfig.Find();
        if (_state == "" || _type != type)
            (_type, _state, _verifier) = (type, MakeSecret(), MakeSecret());
        _receiver ??= new LinkReceiver(RedirectUri, Receive);
        CustomOpenURL.OpenURL((server.OAuth2Url + "/oauth2/authorize").AddQuerieParameter(new Dictionary<string, object>
        {
            ["identity_provider"] = OAuth2Response.Name(type),
            ["response_type"] = "CODE",
            ["scope"] = "email openid",
            ["client_id"] = server.OAuth2ClientId,
            ["redirect_uri"] = RedirectUri,
            ["state"] = _state,
            ["code_challenge"] = Convert.ToBase64String(SHA256.HashData(Encoding.ASCII.GetBytes(_verifier))).TrimEnd('=').Replace('+', '-')
                .Replace('/', '_'),
            ["code_challenge_method"] = "S256",
            ["port"] = _receiver.Port,
        }));
    }

    /// <summary>
    /// Passes a link on to the game, and answers with the text for the browser's last page. If no dialog was open to use the link, the sign-in has
    /// failed.
    /// </summary>
    static string Receive(string link)
    {
        string asked = _state;
        Director.I.Scheme.OnDeepLinkActivated(link);
        return _state == asked ? ScreenWord.Title.SignInUnheard : string.Format(ScreenWord.Title.SignedIn, _type);
    }

    /// <summary>Letters and digits only, as these can stand in a link without being changed.</summary>
    static string MakeSecret() => RandomNumberGenerator.GetString("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789", 48);

    /// <summary>
    /// The code that a link brings; null when the link does not answer the last <see cref="Authorize"/>, since anybody can send links.
    /// </summary>
    public static string? CodeOf(IReadOnlyDictionary<string, string> queries)
    {
        if (_state == "" || queries.GetValueOrDefault("state") != _state || !queries.TryGetValue("code", out string? code))
            return null;
        _state = "";
        return code;
    }

    /// <summary>Exchanges the code for a token, which is kept for the requests below.</summary>
    public static async Task<TaskResult> GetToken(string code, Failure failure)
    {
        string clientId = "";
        try
        {
            clientId = (await ServerConfig.Find()).OAuth2ClientId;
        }
        catch (Exception) { } // the request below fails for the same reason, and reports it
        string path = "/oauth2/token".AddQuerieParameter(new Dictionary<string, object>
        {
            ["grant_type"] = "authorization_code",
            ["scope"] = "openid",
            ["client_id"] = clientId,
            ["redirect_uri"] = RedirectUri,
            ["code"] = code,
            ["code_verifier"] = _verifier,
        });
        return await RestClient.Send(new(path, Proof.None)).Report(static data =>
        {
            if (data.TryGetProperty("id_token", out var token) && token.ValueKind == JsonValueKind.String)
                RestClient.IdToken = token.GetString()!;
            return true;
        }, failure);
    }

    /// <summary>Links the outside account to this company.</summary>
    public static Task<TaskResult<OAuthStatusData>> UserLickAccount(Failure failure) =>
        Send("/users/link", Proof.Login, new { token = RestClient.IdToken }).Report(Wire.Read<OAuthStatusData>, failure);

    public static Task<TaskResult<OAuthStatusDataList>> GetStatus(Failure failure) =>
        Send("/users/link/status", Proof.Login).Report(Wire.Read<OAuthStatusDataList>, failure);

    public static Task<TaskResult> UnlinkByName(string name, Failure failure) =>
        Send("/users/unlink", Proof.Login, new { name }).Report(failure);

    /// <summary>Removes the outside account's link to another company, which ends only when the new link has been made.</summary>
    public static Task<TaskResult> UnlinkById(string id, Failure failure) =>
        Send("/users/unlink/token", Proof.IdToken, new { id }).Report(failure);

    public static Task<TaskResult<ExternalUserData>> GetUserData(Failure failure) =>
        Send("/users/link/user", Proof.IdToken).Report(Wire.Read<ExternalUserData>, failure);

    /// <summary>Gives a code with which this device can receive the company that the outside account is linked to.</summary>
    public static Task<TaskResult<string>> CreateTransferId(string id, Failure failure) =>
        Send("/users/migrations/create/link", Proof.IdToken, new { id })
            .Report(static data => data.GetProperty("tid").GetString() ?? "", failure);

    /// <summary>Deletes a sign-in from the server that was not used for anything.</summary>
    public static async Task<TaskResult> ExternalUserDelete(Failure failure)
    {
        string token = RestClient.IdToken;
        if (token == "")
            return new(true);
        return await Send("/users/link/external/delete", Proof.IdToken).Report(_ =>
        {
            if (RestClient.IdToken == token)
                RestClient.IdToken = ""; // a newer sign-in may have replaced the token meanwhile
            return true;
        }, failure);
    }

    static Task<Reply> Send(string path, Proof proof, object? body = null) => RestClient.Send(new(path, proof, body));
}
