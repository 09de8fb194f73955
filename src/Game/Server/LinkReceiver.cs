using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Q8206.Network;

/// <summary>
/// Receives links to the game on a port of this computer, for systems where a browser cannot open such links in the game. The port stays open until
/// the game ends, as the player may finish signing in long after he has returned. It accepts every link; the receiver has to check whether it was
/// asked for.
/// </summary>
sealed class LinkReceiver
{
    const string Style = "<body style=\"font:bold 1.6em/1.6 sans-serif;text-align:center;margin-top:20vh;background:#efe3c4;color:#2e2a3b\">";

    readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    readonly string _link;
    readonly Func<string, string> _receive;

    /// <param name="link">The link without its query. The browser sends the query.</param>
    /// <param name="receive">Called with the whole link on the game's thread. It answers with the text that the browser shows.</param>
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
                _ = Serve(await _listener.AcceptTcpClientAsync()); // not awaited: browsers also open connections without sending anything
            }
            catch (SocketException)
            {
                await Task.Delay(100); // the connection was closed already, or the system cannot open any more at the moment
            }
    }

    async Task Serve(TcpClient browser)
    {
        using (browser)
        using (var patience = new CancellationTokenSource(TimeSpan.FromSeconds(5)))
            try
            {
                var stream = browser.GetStream();
                await Answer(stream, await Read(stream, patience.Token));
            }
            catch (Exception error) when (error is IOException or OperationCanceledException) { } // the browser will try again
    }

    /// <summary>The first line of the browser's request.</summary>
    static async Task<string> Read(NetworkStream stream, CancellationToken end)
    {
        using var reader = new StreamReader(stream, Encoding.ASCII, leaveOpen: true);
        string first = await reader.ReadLineAsync(end) ?? "";
        while (await reader.ReadLineAsync(end) is { Length: > 0 })
        {
        }
        return first;
    }

    async Task Answer(NetworkStream stream, string asked)
    {
        // Browsers also ask for an icon, which does not exist.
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
