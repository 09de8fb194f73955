/*
 * Gives each test a running server in a temporary folder, a clock that the test sets, and helpers
 * that send real requests. The Post, PostAs, Get, Shared and Join helpers differ in address and
 * credentials and all end in Send, which turns the response into an Answer. Found and Login build
 * on them to supply a company with a valid token. Restart keeps the folder and the clock, so
 * stored data outlives it, and Dispose removes everything.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace LocalServer.Tests;

/// <summary>A server with a folder and a clock of its own, asked over real HTTP as the games ask.</summary>
public abstract class ServerTest : IDisposable
{
    /// <summary>
    /// Stands still until a test sets Now. Only the time of day is replaced; timers and timestamps
    /// taken from this provider still run in real time.
    /// </summary>
    protected sealed class Clock : TimeProvider
    {
        /// <summary>A Wednesday noon in Japan.</summary>
        public DateTimeOffset Now { get; set; } = new(2026, 4, 1, 3, 0, 0, TimeSpan.Zero);
        public override DateTimeOffset GetUtcNow() => Now;
    }

    /// <summary>
    /// Field initializers run before the constructor's body, so the folder, clock and client exist
    /// by the time Start needs them.
    /// </summary>
    protected readonly string Folder = Directory.CreateTempSubdirectory("server").FullName;
    protected readonly Clock Time = new();
    /// <summary>
    /// Tests may replace this to ask from another address. Send reads it anew for each request.
    /// </summary>
    protected HttpClient Http = From(IPAddress.Loopback);
    protected Host Server;

    protected ServerTest() => Server = Start();

    /// <summary>A sender with an address of its own; all of 127.* is this computer.</summary>
    protected static HttpClient From(IPAddress address) => new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        ConnectCallback = async (context, ended) =>
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            // Binding before connecting fixes the address that the server sees as the sender; port
            // 0 lets the system pick a free one.
            socket.Bind(new IPEndPoint(address, 0));
            await socket.ConnectAsync(context.DnsEndPoint, ended);
            // The stream owns the socket, so closing the connection frees both.
            return new NetworkStream(socket, ownsSocket: true);
        },
    });

    protected Host Start(bool isInGame = false, bool writesLetters = false) =>
        Host.Start(Folder, new() { Time = Time, IsInGame = isInGame, WritesLetters = writesLetters });

    /// <summary>
    /// The old server is disposed first because both use the same folder. The options are not
    /// carried over: isInGame falls back to false unless given again.
    /// </summary>
    protected void Restart(bool isInGame = false)
    {
        Server.Dispose();
        Server = Start(isInGame);
    }

    /// <summary>An answer: its status, and what stands under "data", or else all of it.</summary>
    protected sealed record Answer(int Status, JsonElement Data)
    {
        /// <summary>
        /// Strings come back as their text and other values as JSON text. A missing name throws, so
        /// reading a value also checks that it is there.
        /// </summary>
        public string this[string name] => Data.GetProperty(name).ToString();
        /// <summary>
        /// Gives 0 for status 200. Any other answer must carry "errCode", or this throws.
        /// </summary>
        public int Error => Status == 200 ? 0 : Data.GetProperty("errCode").GetInt32();
    }

    /// <summary>
    /// An empty header or login sends no such header, and a null body sends no content.
    /// </summary>
    protected async Task<Answer> Send(string method, string url, string header, string key, string? body, string login = "")
    {
        using var request = new HttpRequestMessage(new(method), url);
        if (login != "")
            request.Headers.TryAddWithoutValidation("Auth", login);
        if (header != "")
            request.Headers.TryAddWithoutValidation(header, key);
        if (body != null)
            request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        using var response = await Http.SendAsync(request);
        var all = JsonElement.Parse(await response.Content.ReadAsStringAsync());
        // Only a 200 answer is unwrapped; errors stay whole, so that Error finds "errCode" at the
        // top.
        return new((int)response.StatusCode, response.StatusCode == HttpStatusCode.OK && all.TryGetProperty("data", out var data) ? data : all);
    }

    protected static string Md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    static string? Json(object? body) => body is null ? null : JsonSerializer.Serialize(body);

    protected Task<Answer> Get(string path) => Send("GET", Server.Addresses.InvokeUrl + path, "ApiKey", Server.Addresses.ApiKey, null);
    /// <summary>With the game's key.</summary>
    protected Task<Answer> Post(string path, object? body = null) =>
        Send("POST", Server.Addresses.InvokeUrl + path, "ApiKey", Server.Addresses.ApiKey, Json(body));
    /// <summary>
    /// A string as second argument selects this overload, not the one above, so it is taken as the
    /// login token and not as a body.
    /// </summary>
    protected Task<Answer> Post(string path, string token, object? body = null) =>
        Send("POST", Server.Addresses.InvokeUrl + path, "Auth", token, Json(body));
    /// <summary>
    /// Authorises with the token of a sign-in instead of a company's login.
    /// </summary>
    protected Task<Answer> PostAs(string idToken, string path, object? body = null) =>
        Send("POST", Server.Addresses.InvokeUrl + path, "Authorization", idToken, Json(body));
    protected Task<Answer> Shared(string path, object? body = null) =>
        Send("POST", Server.Addresses.CooperationInvokeUrl + path, "ApiKey", Server.Addresses.CooperationApiKey, Json(body));
    protected Task<Answer> Shared(string path, string token, object? body = null) =>
        Send("POST", Server.Addresses.CooperationInvokeUrl + path, "Auth", token, Json(body));

    /// <summary>With the password that the linkage is to know, and the company's own login.</summary>
    protected Task<Answer> Join(string id, string password, string login) =>
        Send("POST", Server.Addresses.CooperationInvokeUrl + "/user/create", "ApiKey", Server.Addresses.CooperationApiKey,
            Json(new { appId = 401, userId = id, name = "", passwd = password }), login);

    /// <summary>The mailbox of whoever has this login.</summary>
    protected async Task<JsonElement[]> Mail(string token)
    {
        // The mailbox comes as Base64 around zlib-compressed JSON.
        byte[] packed = Convert.FromBase64String((await Post("/users/messages/list", token))["json"]);
        using var zlib = new ZLibStream(new MemoryStream(packed), CompressionMode.Decompress);
        // The document is left undisposed on purpose of use: the returned elements read from it
        // and would fail once it was gone.
        return [.. JsonDocument.Parse(zlib).RootElement.GetProperty("mbox").EnumerateArray()];
    }

    /// <summary>
    /// The token is the one from the founding and can expire through a move; tests then make a copy
    /// with a newer one.
    /// </summary>
    protected sealed record Company(string Id, string Password, string Token);

    protected async Task<Company> Found(string name = "Yorozu")
    {
        var made = await Post("/users/create", new { name });
        return new(made["id"], made["passwd"], await Login(made["id"], made["passwd"]));
    }

    /// <summary>
    /// A refused login has no "token" to read and throws, so merely calling this checks that the
    /// password works.
    /// </summary>
    protected async Task<string> Login(string id, string passwd) => (await Post("/users/login", new { id, passwd }))["token"];

    public void Dispose()
    {
        // The server goes first, so that its files are closed when the folder is deleted.
        Server.Dispose();
        Http.Dispose();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }
}
