using System.Net;
using Microsoft.AspNetCore.Connections;

namespace LocalServer;

/// <summary>
/// Holds no more connections than there is room for. Whoever comes to a full server gets in: of the sender who has most, the oldest ends. Games whose
/// connection was only resting make a new one by themselves.
/// </summary>
sealed class Connections
{
    /// <summary>Each takes one of the process's files, without which it ends. Few systems allow less than 4000.</summary>
    const int Most = 1000;

    readonly List<(string Sender, ConnectionContext Line)> _open = [];

    public async Task Serve(ConnectionContext line, ConnectionDelegate next)
    {
        var one = (Sender.At(((IPEndPoint)line.RemoteEndPoint!).Address), line);
        ConnectionContext? tooMany = null;
        lock (_open)
        {
            _open.Add(one);
            if (_open.Count > Most)
            {
                var oldest = _open.GroupBy(static open => open.Sender).MaxBy(static lines => lines.Count())!.First();
                _open.Remove(oldest);
                tooMany = oldest.Line;
            }
        }
        tooMany?.Abort();
        try
        {
            await next(line);
        }
        finally
        {
            lock (_open)
                _open.Remove(one);
        }
    }
}
