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
            try
            {
                var stream = browser.GetStream();
                await Answer(stream, await Read(stream).Excuse().WaitAsync(TimeSpan.FromSeconds(5)));
            }
            catch (Exception error) when (error is IOException or TimeoutException or ObjectDisposedException) { } // the browser will try again
    }

    /// <summary>The first line of the browser's request.</summary>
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
        // Browsers also ask for an icon, which does not exist.
        bool isLink = asked.StartsWith("GET /oauth2?");
        string? text = isLink ? await Receive(_link + asked.Split(' ')[1]["/oauth2".Length..]) : null;
        byte[] page = Encoding.UTF8.GetBytes(text is null ? ""
            : $"<!doctype html><meta charset=\"utf-8\"><title>Brindlemoor</title>{Style}{WebUtility.HtmlEncode(text).Replace("\n", "<br>")}");
        string state = text is not null ? "200 OK" : isLink ? "500 Internal Server Error" : "404 Not Found";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 {state}\r\nContent-Type: text/html\r\nContent-Length: {page.Length}\r\nConnection: close\r\n\r\n"));
        await stream.WriteAsync(page);
    }

    /// <summary>Null if the game fails, which it reports by itself.</summary>
    Task<string?> Receive(string link)
    {
        var answer = new TaskCompletionSource<string?>(TaskCreationOptions.RunContinuationsAsynchronously);
        MainThread.Post(() =>
        {
            string? text = null;
            try
            {
                text = _receive(link);
            }
            finally
            {
                answer.SetResult(text);
            }
        });
        return answer.Task;
    }
}
