using System.Net;
using System.Net.Sockets;
using Q8206.Network;

namespace Game.Tests.Server;

public sealed class TransportTests
{
    [Fact]
    public async Task An_unused_connection_is_soon_closed()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var reply = new HttpTransport().Send(new(HttpMethod.Get, new($"http://{server.LocalEndpoint}/")));
        using var game = await server.AcceptTcpClientAsync();
        var stream = game.GetStream();
        var heard = new byte[4096];
        Assert.NotEqual(0, await stream.ReadAsync(heard));
        await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}"u8.ToArray());
        Assert.Equal(200, (await reply).Status);
        Assert.Equal(0, await stream.ReadAsync(heard).AsTask().WaitAsync(TimeSpan.FromSeconds(20))); // the game has closed the connection
    }
}
