using System.Diagnostics;
using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace LocalServer;

/// <summary>
/// Listens, and holds no more connections than there is room for. Whoever comes to a full server gets in: of the sender who has most, the
/// quietest ends. Games whose connection was only resting make a new one by themselves.
/// </summary>
sealed class Connections : IConnectionListenerFactory, IConnectionListener
{
    /// <summary>Each takes one of the files that the process may open, of which some systems allow 1000. Without any left it ends.</summary>
    const int Most = 500;

    public sealed class Line(string sender, ConnectionContext connection)
    {
        public string Sender => sender;
        public ConnectionContext Connection => connection;
        /// <summary>When it came, or last asked for something.</summary>
        public long Heard = Stopwatch.GetTimestamp();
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
            if (_open.Count == Most) // whoever comes now is not among those who may have to go
            {
                tooMany = _open.GroupBy(static open => open.Sender)
                    .MaxBy(static lines => (lines.Count(), -lines.Min(static line => line.Heard)))!.MinBy(static line => line.Heard)!;
                _open.Remove(tooMany);
            }
            _open.Add(line);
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
