using LocalServer;
using Q8206.Network;
using Stage;
using Fault = Stage.Fault;
using Host = LocalServer.Host;

namespace Brindlemoor;

/// <summary>The game server that comes with the game. It starts beside the first picture; only the first request waits for it.</summary>
sealed class OwnServer : IDisposable
{
    readonly Task<Host> _host;

    /// <param name="folder">Of this installation.</param>
    public OwnServer(string folder, TimeProvider time, int? seed, string debugKey)
    {
        // The company beside it was founded here, whatever has become of the server's memory.
        var rules = new Rules
        {
            Time = time, Seed = seed, IsInGame = true, DebugKey = debugKey, OnFault = static error => MainThread.Post(() => Fault.Report(error)),
        };
        _host = Task.Run(() => Host.Start(Path.Combine(folder, "server"), rules));
    }

    public async Task<ServerSettings> Settings()
    {
        var at = (await _host.ConfigureAwait(false)).Addresses;
        return new(at.InvokeUrl, at.CooperationInvokeUrl, at.OAuth2Url, at.PageUrl, at.ApiKey, at.CooperationApiKey, at.OAuth2ClientId);
    }

    /// <exception cref="ArgumentException">The words make no sense; the message says why.</exception>
    public string Operate(string[] words) => _host.Result.Operate(words);

    public void Dispose()
    {
        try
        {
            _host.Result.Dispose();
        }
        catch (AggregateException) { } // it never started, which the first request has reported
    }
}
