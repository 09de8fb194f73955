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
    const string Farewell =
        "<!doctype html><meta charset=\"utf-8\"><title>OK</title><body style=\"font:6em sans-serif;text-align:center;margin-top:20vh\">&#10003;<script>close()</script>";

    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly string _link;
    readonly Action<string> _received;

    /// <param name="link">The link without its query, which is what the browser brings.</param>
    public LinkReceiver(string link, Action<string> received)
    {
        (_link, _received) = (link, received);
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
        string page = isLink ? Farewell : "";
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {(isLink ? "200 OK" : "404 Not Found")}\r\nContent-Type: text/html\r\nContent-Length: {page.Length}\r\nConnection: close\r\n\r\n{page}"));
    }

    public void Dispose() => _listener.Dispose();
}
