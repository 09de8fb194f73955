using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace LocalServer;

/// <summary>
/// Listens, and holds no more connections than there is room for. Whoever comes to a full server gets in, and the one that has rested longest
/// ends: of the sender who has most, or of all where nobody has many. Games whose connection was only resting make a new one by themselves.
/// </summary>
sealed class Connections : IConnectionListenerFactory, IConnectionListener
{
    /// <summary>Each takes one of the files that the process may open, of which some systems allow 1000. Without any left it ends.</summary>
    const int Most = 500;

    /// <summary>More than a game and a browser have at the same time.</summary>
    const int Many = 10;

    public sealed class Line(string sender, ConnectionContext connection)
    {
        /// <summary>Milliseconds that a request may take before it counts as rest. Who needs longer is slow, or keeps room for nothing.</summary>
        const int Patience = 10_000;

        public string Sender => sender;
        public ConnectionContext Connection => connection;

        /// <summary>Since it came, if it has asked for nothing. Otherwise the silent would stay, and answers end on their way.</summary>
        public long RestsFrom { get; private set; } = Environment.TickCount64;

        public void Ask() => RestsFrom = Environment.TickCount64 + Patience;
        public void Rest() => RestsFrom = Environment.TickCount64;
    }

    readonly List<Line> _open = [];

    /// <summary>It reads at once what comes with a connection: if that may be much, the next ones have to wait.</summary>
    readonly SocketTransportFactory _usual =
        new(new OptionsWrapper<SocketTransportOptions>(new() { MaxReadBufferSize = 64 << 10 }), NullLoggerFactory.Instance);

    IConnectionListener _door = null!;

    public EndPoint EndPoint => _door.EndPoint;

    /// <exception cref="ArgumentException">Nobody can listen there: it is another computer's address, for example.</exception>
    public async ValueTask<IConnectionListener> BindAsync(EndPoint place, CancellationToken ended = default)
    {
        try
        {
            _door = await _usual.BindAsync(place, ended);
            return this;
        }
        catch (SocketException error)
        {
            throw new ArgumentException(error.SocketErrorCode is SocketError.AddressNotAvailable
                ? $"{((IPEndPoint)place).Address} is no address of this computer." : $"{place}: {error.Message}", error);
        }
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
                var numbers = _open.CountBy(static line => line.Sender).ToDictionary();
                tooMany = _open.MinBy(line => (-Math.Max(numbers[line.Sender], Many), line.RestsFrom))!;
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
