using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Q8206.Network;

/// <summary>
/// Takes the game's own links where the system leads no browser to it: a port of this computer, open while the player is away in the
/// browser. It takes whatever comes; whether that was asked for is for others to see.
/// </summary>
sealed class LinkReceiver : IDisposable
{
    const string Style = "<body style=\"font:bold 1.6em/1.6 sans-serif;text-align:center;margin-top:20vh;background:#efe3c4;color:#2e2a3b\">";

    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly string _link;
    readonly Action<string> _received;
    readonly string _expected, _farewell;

    /// <param name="link">The link without its query, which is what the browser brings.</param>
    /// <param name="expected">Stands in the query when the answer is the one that the player is away for.</param>
    /// <param name="farewell">What the browser then says.</param>
    public LinkReceiver(string link, string expected, string farewell, Action<string> received)
    {
        (_link, _expected, _farewell, _received) = (link, expected, farewell, received);
        _listener.Start();
        _ = Task.Run(Listen);
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    async Task Listen()
    {
        try
        {
            while (true)
                _ = Serve(await _listener.AcceptTcpClientAsync()); // browsers open connections on which they never say anything
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException) { } // closed
    }

    async Task Serve(TcpClient browser)
    {
        using (browser)
            try
            {
                await Answer(browser.GetStream()).WaitAsync(TimeSpan.FromSeconds(5));
            }
            catch (Exception error) when (error is IOException or TimeoutException or ObjectDisposedException) { } // the next one may be the browser
    }

    async Task Answer(NetworkStream stream)
    {
        using var reader = new StreamReader(stream, Encoding.ASCII, leaveOpen: true);
        string first = await reader.ReadLineAsync() ?? "";
        while (await reader.ReadLineAsync() is { Length: > 0 })
        {
        }
        // Browsers also ask for an icon.
        bool isLink = first.StartsWith("GET /oauth2?");
        if (isLink)
            MainThread.Post(() => _received(_link + first.Split(' ')[1]["/oauth2".Length..]));
        string text = isLink && first.Contains(_expected) ? WebUtility.HtmlEncode(_farewell).Replace("\n", "<br>") : "";
        byte[] page = Encoding.UTF8.GetBytes(isLink ? $"<!doctype html><meta charset=\"utf-8\"><title>Brindlemoor</title>{Style}{text}" : "");
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {(isLink ? "200 OK" : "404 Not Found")}\r\nContent-Type: text/html\r\nContent-Length: {page.Length}\r\nConnection: close\r\n\r\n"));
        await stream.WriteAsync(page);
    }

    public void Dispose() => _listener.Dispose();
}
