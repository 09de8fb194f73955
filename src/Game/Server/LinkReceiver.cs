using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Q8206.Network;

/// <summary>
/// Takes the game's own links where the system leads no browser to it: on a port of this computer. It stays open until the game ends, since a page
/// may come back long after the player has. It takes whatever comes; whether that was asked for is for others to see.
/// </summary>
sealed class LinkReceiver
{
    const string Style = "<body style=\"font:bold 1.6em/1.6 sans-serif;text-align:center;margin-top:20vh;background:#efe3c4;color:#2e2a3b\">";

    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly string _link;
    readonly Func<string, string> _receive;

    /// <param name="link">The link without its query, which is what the browser brings.</param>
    /// <param name="receive">Takes the whole link, on the game's thread, and answers what the browser is to say.</param>
    public LinkReceiver(string link, Func<string, string> receive)
    {
        (_link, _receive) = (link, receive);
        _listener.Start();
        _ = Task.Run(Listen);
    }

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    async Task Listen()
    {
        while (true)
            try
            {
                _ = Serve(await _listener.AcceptTcpClientAsync()); // browsers open connections on which they never say anything
            }
            catch (SocketException)
            {
                await Task.Delay(100); // that one has left already, or the system can open no more at the moment
            }
    }

    async Task Serve(TcpClient browser)
    {
        using (browser)
            try
            {
                var stream = browser.GetStream();
                await Answer(stream, await Read(stream).WaitAsync(TimeSpan.FromSeconds(5)));
            }
            catch (Exception error) when (error is IOException or TimeoutException or ObjectDisposedException) { } // the next one may be the browser
    }

    /// <summary>The first line of what the browser asks.</summary>
    static async Task<string> Read(NetworkStream stream)
    {
        using var reader = new StreamReader(stream, Encoding.ASCII, leaveOpen: true);
        string first = await reader.ReadLineAsync() ?? "";
        while (await reader.ReadLineAsync() is { Length: > 0 })
        {
        }
        return first;
    }

    async Task Answer(NetworkStream stream, string asked)
    {
        // Browsers also ask for an icon.
        bool isLink = asked.StartsWith("GET /oauth2?");
        string text = isLink ? WebUtility.HtmlEncode(await Receive(_link + asked.Split(' ')[1]["/oauth2".Length..])).Replace("\n", "<br>") : "";
        byte[] page = Encoding.UTF8.GetBytes(isLink ? $"<!doctype html><meta charset=\"utf-8\"><title>Brindlemoor</title>{Style}{text}" : "");
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {(isLink ? "200 OK" : "404 Not Found")}\r\nContent-Type: text/html\r\nContent-Length: {page.Length}\r\nConnection: close\r\n\r\n"));
        await stream.WriteAsync(page);
    }

    Task<string> Receive(string link)
    {
        var answer = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
        MainThread.Post(() => answer.SetResult(_receive(link)));
        return answer.Task;
    }
}
