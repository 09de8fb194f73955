using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace LocalServer;

/// <summary>
/// Listens, and holds no more connections than there is room for. Whoever comes to a full server gets in: of the sender who has most, the oldest
/// ends, if possible one that has asked for nothing yet. Games whose connection was only resting make a new one by themselves.
/// </summary>
sealed class Connections : IConnectionListenerFactory, IConnectionListener
{
    /// <summary>Each takes one of the files that the process may open, of which some systems allow 1000. Without any left it ends.</summary>
    const int Most = 500;

    public sealed class Line(string sender, ConnectionContext connection)
    {
        public string Sender => sender;
        public ConnectionContext Connection => connection;
        public volatile bool HasAsked;
    }

    readonly List<Line> _open = [];

    /// <summary>It reads at once what comes with a connection: if that may be much, the next ones have to wait.</summary>
    readonly SocketTransportFactory _usual =
        new(new OptionsWrapper<SocketTransportOptions>(new() { MaxReadBufferSize = 64 << 10 }), NullLoggerFactory.Instance);

    IConnectionListener _door = null!;

    public EndPoint EndPoint => _door.EndPoint;

    public async ValueTask<IConnectionListener> BindAsync(EndPoint place, CancellationToken ended = default)
    {
        _door = await _usual.BindAsync(place, ended);
        return this;
    }

    /// <summary>Makes room at once: on a busy computer hundreds may come before anybody is served.</summary>
    public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken ended = default)
    {
        if (await _door.AcceptAsync(ended) is not { } connection)
            return null;
        var line = new Line(Sender.At(((IPEndPoint)connection.RemoteEndPoint!).Address), connection);
        connection.Features.Set(line);
        Line? tooMany = null;
        lock (_open)
        {
            _open.Add(line);
            if (_open.Count > Most)
            {
                tooMany = _open.GroupBy(static open => open.Sender)
                    .MaxBy(static lines => (lines.Count(), lines.Any(static line => !line.HasAsked)))!.MinBy(static line => line.HasAsked)!;
                _open.Remove(tooMany);
            }
        }
        tooMany?.Connection.Abort();
        return connection;
    }

    public async Task Serve(ConnectionContext connection, ConnectionDelegate next)
    {
        try
        {
            await next(connection);
        }
        finally
        {
            lock (_open)
                _open.Remove(connection.Features.GetRequiredFeature<Line>());
        }
    }

    public ValueTask UnbindAsync(CancellationToken ended = default) => _door.UnbindAsync(ended);
    public ValueTask DisposeAsync() => _door.DisposeAsync();
}
