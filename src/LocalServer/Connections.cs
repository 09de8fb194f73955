using System.Net;
using System.Net.Sockets;
using LocalServer.Services;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace LocalServer;

/// <summary>
/// Listens, and holds no more connections than there is room for. Whoever comes to a full server gets in, and one that has rested long ends: of the
/// sender who has most, or of all where nobody has many. Games make a new one by themselves. The fifty that have rested longest stay: so do players
/// who were there before a crowd. Where one has to go that does not rest, there is a crowd, and its sender is turned away for ten seconds.
/// </summary>
sealed class Connections : IConnectionListenerFactory, IConnectionListener
{
    /// <summary>Each takes one of the files that the process may open, of which some systems allow 1000. Without any left it ends.</summary>
    const int Most = 500;

    /// <summary>More than a school has behind one address. Were it near the fifty that stay, its next player would be the one to go.</summary>
    const int Many = 100;

    public sealed record Line(string Sender, ConnectionContext Connection)
    {
        public long RestsFrom { get; private set; }

        /// <summary>Does not rest for ten seconds. Whoever needs longer to ask or to be answered is slow, or keeps room for nothing.</summary>
        public void Ask() => RestsFrom = Environment.TickCount64 + 10_000;
        public void Rest() => RestsFrom = Environment.TickCount64;
    }

    readonly List<Line> _open = [];
    readonly Limit _sentAway = new(1, 10_000);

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
        line.Ask(); // or is about to
        connection.Features.Set(line);
        lock (_open)
        {
            _open.Add(line);
            if (_open.Count <= Most)
                return connection;
            long now = Environment.TickCount64;
            var numbers = _open.CountBy(static line => line.Sender).ToDictionary();
            var tooMany = _sentAway.IsReached(line.Sender, now) ? line
                : _open.OrderBy(line => (-Math.Max(numbers[line.Sender], Many), line.RestsFrom)).ElementAt(50);
            if (tooMany.RestsFrom > now)
                _sentAway.Count(tooMany.Sender, now);
            _open.Remove(tooMany);
            tooMany.Connection.Abort();
            return connection;
        }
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
