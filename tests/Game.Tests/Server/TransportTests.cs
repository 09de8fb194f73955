/*
 * Checks HttpTransport against a server played by hand: the network tests listen on a free
 * loopback port, so that they decide which bytes the game gets and when the connection ends. Send
 * is started without being awaited, since it cannot finish until the test has accepted the
 * connection and dealt with it. The certificate test needs no connection; it builds a chain in
 * memory and hands it to HttpTransport.IsTrusted.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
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
        // A read of 0 bytes means that the other side has closed. HTTP/1.1 keeps a connection open
        // unless told otherwise, so the closing is the transport's own doing; after 20 seconds
        // WaitAsync throws and the test fails.
        Assert.Equal(0, await stream.ReadAsync(heard).AsTask().WaitAsync(TimeSpan.FromSeconds(20))); // the game has closed the connection
    }

    [Fact]
    public async Task An_answer_without_an_end_makes_no_sense()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var reply = new HttpTransport().Send(new(HttpMethod.Get, new($"http://{server.LocalEndpoint}/")));
        using var game = await server.AcceptTcpClientAsync();
        var stream = game.GetStream();
        long sent = 0;
        // With neither a length nor chunks, the body lasts until the connection closes, so the
        // transport cannot know its size beforehand.
        await stream.WriteAsync("HTTP/1.1 200 OK\r\n\r\n"u8.ToArray());
        await Assert.ThrowsAnyAsync<IOException>(async () =>
        {
            // Offers up to 1 GiB in pieces of 1 MiB. The transport has to hang up before that,
            // which makes a write fail; if all 1024 pieces go through, nothing is thrown and the
            // test fails.
            for (var piece = new byte[1 << 20]; sent < 1 << 30; sent += piece.Length)
                await stream.WriteAsync(piece);
        });
        Assert.Equal(WebReply.Senseless, (await reply).Status);
    }

    [Theory] // the address of another server does answer
    [InlineData("http", "HTTP/1.1 302 Found\r\nLocation: /\r\nContent-Length: 0\r\n\r\n", WebReply.Senseless)]
    [InlineData("http", "SSH-2.0-OpenSSH\r\n", WebReply.Senseless)]
    [InlineData("https", "HTTP/1.1 400 Bad Request\r\n\r\n", WebReply.Senseless)]
    [InlineData("http", "", 0)]
    public async Task Only_silence_is_no_answer(string scheme, string answer, int status)
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var reply = new HttpTransport().Send(new(HttpMethod.Get, new($"{scheme}://{server.LocalEndpoint}/")));
        // One request may open several connections, so each gets the same answer until the reply
        // is there.
        while (!reply.IsCompleted)
        {
            var call = server.AcceptTcpClientAsync();
            if (await Task.WhenAny(reply, call) == reply)
                break;
            using var game = await call;
            var heard = new byte[4096];
            try
            {
                // An empty answer ends this loop after the first read, and the connection is then
                // closed without a byte sent, which has to give status 0.
                while (!reply.IsCompleted && await game.GetStream().ReadAsync(heard) > 0 && answer != "")
                    await game.GetStream().WriteAsync(Encoding.ASCII.GetBytes(answer));
            }
            catch (IOException) { } // the game has hung up before it was noticed here that it knows enough
        }
        Assert.Equal(status, (await reply).Status);
    }

    [Theory] // the certificate's days, counted from today, and how the game refuses it
    [InlineData(-1, 1, true, null)]
    [InlineData(-2, -1, true, typeof(CertificateDateException))]
    [InlineData(1, 2, true, typeof(CertificateDateException))]
    [InlineData(1, 2, false, typeof(UntrustedServerException))] // a right date would not help
    public void A_certificate_is_told_from_its_date(int from, int until, bool isKnown, Type? refusal)
    {
        using var key = RSA.Create(2048);
        using var certificate = new CertificateRequest("CN=Home", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(from), DateTimeOffset.UtcNow.AddDays(until));
        // Only the certificates added below count as roots, whatever this machine trusts, and no
        // revocation list is asked for.
        using var chain = new X509Chain();
        (chain.ChainPolicy.TrustMode, chain.ChainPolicy.RevocationMode) = (X509ChainTrustMode.CustomRootTrust, X509RevocationMode.NoCheck);
        if (isKnown)
            chain.ChainPolicy.CustomTrustStore.Add(certificate);
        // A wrong date and an unknown root both end in the same error here, so IsTrusted has to
        // tell them apart by the chain. In the last row both apply, and the unknown root must win.
        var errors = chain.Build(certificate) ? SslPolicyErrors.None : SslPolicyErrors.RemoteCertificateChainErrors;
        Assert.Equal(refusal, Record.Exception(() => HttpTransport.IsTrusted("home", chain, errors))?.GetType());
    }
}
