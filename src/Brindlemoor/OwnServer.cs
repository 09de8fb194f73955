using LocalServer;
using Microsoft.Data.Sqlite;
using Q8206.Network;
using SQLitePCL;
using Stage.Saves;
using Fault = Stage.Fault;
using Host = LocalServer.Host;

namespace Brindlemoor;

/// <summary>The game server that comes with the game. It starts beside the first picture; only the first request waits for it.</summary>
sealed class OwnServer : IDisposable
{
    readonly string _folder;
    readonly Rules _rules;
    Task<Host> _host;

    /// <param name="folder">Of this installation.</param>
    public OwnServer(string folder, TimeProvider time, int? seed, string debugKey)
    {
        _folder = Path.Combine(folder, "server");
        _rules = new()
        {
            Time = time, Seed = seed, IsInGame = true, DebugKey = debugKey, OnFault = static error => MainThread.Post(() => Fault.Report(error)),
        };
        _host = Task.Run(Start);
    }

    Host Start()
    {
        try
        {
            return Host.Start(_folder, _rules);
        }
        catch (SqliteException error) when (Host.IsDiskFull(error))
        {
            throw Disk.Full(error.Message);
        }
        catch (LaterVersionException error)
        {
            throw new LaterFileException(error.File, error);
        }
        catch (Exception error) when (error is UnauthorizedAccessException
            or SqliteException { SqliteErrorCode: raw.SQLITE_CANTOPEN or raw.SQLITE_READONLY or raw.SQLITE_PERM })
        {
            throw new ClosedFileException(Path.Combine(_folder, Host.FileName), error);
        }
    }

    /// <summary>Where it is. One that could not start tries again: there may be room on the disk by now.</summary>
    public async Task<ServerSettings> Settings()
    {
        if (_host.Exception is not null) // not IsFaulted: an error that nobody has read is reported as one in the game's own code
            _host = Task.Run(Start);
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
