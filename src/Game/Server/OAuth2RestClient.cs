using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Q8206.Network;

/// <summary>Whom a player can sign in with.</summary>
[Flags]
public enum OAuth2AccountType { None, Google = 1, Apple = 2, GoogleAndApple = 4 }

/// <summary>Their names at the sign-in server.</summary>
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

    // Several of them in one value.
    public static bool IsFlag(OAuth2AccountType a, OAuth2AccountType b) => (a & b) != 0;
    public static OAuth2AccountType Add(OAuth2AccountType a, OAuth2AccountType b) => a | b;
    public static OAuth2AccountType Delete(OAuth2AccountType a, OAuth2AccountType b) => a & ~b;
}

/// <summary>A sign-in that is bound to the company.</summary>
public sealed record OAuthStatusData(string Status, string ProviderName, string Name)
{
    public OAuth2AccountType Type => OAuth2Response.GetType(ProviderName);
}

public sealed record OAuthStatusDataList
{
    public List<OAuthStatusData> List { get; init; } = [];
}

/// <summary>The company that a sign-in is bound to.</summary>
/// <param name="Id">Empty when there is none.</param>
/// <param name="LastLoginTime">In Unix seconds.</param>
/// <param name="SaveTime">Of the save that another device would receive; 0 where the server does not say.</param>
public sealed record ExternalUserData(string Id, [property: JsonPropertyName("lat")] long LastLoginTime,
    [property: JsonPropertyName("name")] string NickName, [property: JsonPropertyName("saved")] long SaveTime = 0);

/// <summary>
/// Signing in outside the game: <see cref="Authorize"/> opens the page, a link brings the answer, <see cref="CodeOf"/> tells whether
/// it belongs to the question, and <see cref="GetToken"/> makes it count.
/// </summary>
public static class OAuth2RestClient
{
    const string RedirectUri = "brindlemoor://oauth2";

    static OAuth2AccountType _type;
    static string _state = "", _verifier = "";
    static LinkReceiver? _receiver;

    /// <summary>
    /// Opens the page where the player signs in. Whoever presses twice has two of them, and either will do; one for another account no longer counts.
    /// </summary>
    public static async Task Authorize(OAuth2AccountType type)
    {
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

    /// <summary>Hands a link on and tells the browser's last page: nobody has signed in unless a dialog was there to hear it.</summary>
    static string Receive(string link)
    {
        string asked = _state;
        Director.I.Scheme.OnDeepLinkActivated(link);
        return _state == asked ? ScreenWord.Title.SignInUnheard : string.Format(ScreenWord.Title.SignedIn, _type);
    }

    /// <summary>Letters and digits only, which no link changes on its way.</summary>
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

    /// <summary>Keeps who has signed in, for the calls below.</summary>
    public static async Task<TaskResult> GetToken(string code, Action? onComplete = null, Action<int>? onError = null)
    {
        string clientId = "";
        try
        {
            clientId = (await ServerConfig.Find()).OAuth2ClientId;
        }
        catch (Exception) { } // the request will meet the same and say so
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
        }, onComplete is null ? null : _ => onComplete(), onError);
    }

    /// <summary>Binds whoever has signed in to this company.</summary>
    public static Task<TaskResult<OAuthStatusData>> UserLickAccount(Action<OAuthStatusData>? onComplete = null, Action<int>? onError = null) =>
        Send("/users/link", Proof.Login, new { token = RestClient.IdToken }).Report(Wire.Read<OAuthStatusData>, onComplete, onError);

    public static Task<TaskResult<OAuthStatusDataList>> GetStatus(Action<OAuthStatusDataList>? onComplete = null, Action<int>? onError = null) =>
        Send("/users/link/status", Proof.Login).Report(Wire.Read<OAuthStatusDataList>, onComplete, onError);

    public static Task<TaskResult> UnlinkByName(string name, Action? onComplete = null, Action<int>? onError = null) =>
        Send("/users/unlink", Proof.Login, new { name }).Report(onComplete, onError);

    /// <summary>Lets the sign-in leave another company. Its link there ends when the new one stands.</summary>
    public static Task<TaskResult> UnlinkById(string id, Action? onComplete = null, Action<int>? onError = null) =>
        Send("/users/unlink/token", Proof.IdToken, new { id }).Report(onComplete, onError);

    public static Task<TaskResult<ExternalUserData>> GetUserData(Action<ExternalUserData>? onComplete = null, Action<int>? onError = null) =>
        Send("/users/link/user", Proof.IdToken).Report(Wire.Read<ExternalUserData>, onComplete, onError);

    /// <summary>Gives a code with which this device can take over the company of whoever has signed in.</summary>
    public static Task<TaskResult<string>> CreateTransferId(string id, Action<string>? onComplete = null, Action<int>? onError = null) =>
        Send("/users/migrations/create/link", Proof.IdToken, new { id })
            .Report(static data => data.GetProperty("tid").GetString() ?? "", onComplete, onError);

    /// <summary>Lets the server forget a sign-in that led nowhere.</summary>
    public static async Task<TaskResult> ExternalUserDelete(Action? onComplete = null, Action<int>? onError = null)
    {
        string token = RestClient.IdToken;
        if (token == "")
        {
            onComplete?.Invoke();
            return new(true);
        }
        return await Send("/users/link/external/delete", Proof.IdToken).Report(_ =>
        {
            if (RestClient.IdToken == token)
                RestClient.IdToken = ""; // another may have come meanwhile
            return true;
        }, onComplete is null ? null : _ => onComplete(), onError);
    }

    static Task<Reply> Send(string path, Proof proof, object? body = null) => RestClient.Send(new(path, proof, body));
}
