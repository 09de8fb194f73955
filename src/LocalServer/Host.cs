using System.Net;
using LocalServer.Services;
using LocalServer.State;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Data.Sqlite;

namespace LocalServer;

/// <summary>Where the games find the server, and the keys that let them in; named as in the settings of the game.</summary>
public sealed record Addresses(
    string InvokeUrl, string CooperationInvokeUrl, string OAuth2Url, string PageUrl, string ApiKey, string CooperationApiKey, string OAuth2ClientId);

/// <summary>What lets the games in. Made at the first start of a folder.</summary>
sealed record Keys(string Game, string Linkage, string Client)
{
    const string GameKey = "game key";

    public static bool AreIn(Database data) => data.Setting(GameKey) != null;

    public static Keys Of(Database data) => new(
        data.SettingOr(GameKey, static () => Secrets.Make(36)),
        data.SettingOr("linkage key", static () => Secrets.Make(48)),
        data.SettingOr("client id", static () => Secrets.Make(26, "abcdefghijklmnopqrstuvwxyz0123456789")));
}

/// <summary>The running server. It listens when <see cref="Start"/> returns and leaves nothing running when its process is killed.</summary>
public sealed class Host : IDisposable
{
    readonly WebApplication _app;
    readonly Rules _rules;

    internal Database Data { get; }

    public Addresses Addresses { get; }

    /// <param name="folder">Holds the server's memory; made where it is missing.</param>
    public static Host Start(string folder, Rules? rules = null, Door? door = null) => new(folder, rules ?? new(), door ?? Door.Own);

    Host(string folder, Rules rules, Door door)
    {
        if (!IPAddress.IsLoopback(door.Address) && door.Certificate is null)
            throw new ArgumentException("Other computers can be served only with a certificate.");
        _rules = rules;
        string root = door.Root;
        Data = rules.IsInGame ? OpenOrReplace(folder, rules.OnFault) : Open(folder, isChecked: true);
        try
        {
            Data.CompactOnce(rules.OnFault);
            var keys = Data.Do(() =>
            {
                Accounts.EraseAsked(Data);
                return Keys.Of(Data);
            });
            _app = Build(door);
            var reception = new Reception(new(Data, rules, keys));
            _app.Run(reception.Answer);
            _app.Start();
            root += $":{new Uri(_app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First()).Port}";
            Addresses = new(root + Endpoints.Game, root + Endpoints.Shared, root, root, keys.Game, keys.Linkage, keys.Client);
        }
        catch
        {
            Data.Dispose();
            throw;
        }
    }

    /// <summary>Nothing but the web server itself: the game's first picture should not wait for anything else.</summary>
    static WebApplication Build(Door door)
    {
        var connections = new Connections();
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            // The endpoints have lower limits, with an answer that games understand. What is longer than this nobody reads to its end for that.
            kestrel.Limits.MaxRequestBodySize = 1 << 20;
            // Games give up after 30 seconds. Whoever takes longer for what he sends or reads has to be quicker than any save needs.
            kestrel.Limits.MinRequestBodyDataRate = kestrel.Limits.MinResponseDataRate = new(8 << 10, TimeSpan.FromSeconds(30));
            kestrel.AddServerHeader = false;
            kestrel.Listen(door.Address, door.Port, listen =>
            {
                listen.Protocols = HttpProtocols.Http1; // else a single connection brings a hundred requests at once
                listen.Use(next => line => connections.Serve(line, next));
                if (door.Certificate != null)
                    listen.UseHttps(door.Certificate);
            });
        });
        if (door.Certificate != null)
            builder.WebHost.UseKestrelHttpsConfiguration();
        builder.Services.AddSingleton<IConnectionListenerFactory>(connections);
        builder.Services.AddSingleton<IHostLifetime, LifeOfTheProcess>();
        return builder.Build();
    }

    /// <summary>
    /// Does nothing. The usual one ends the server by itself on Ctrl+C, and the game around it would play on without one: the program says when.
    /// </summary>
    sealed class LifeOfTheProcess : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken ended) => Task.CompletedTask;
        public Task StopAsync(CancellationToken ended) => Task.CompletedTask;
    }

    public const string FileName = "server.db";

    /// <summary>The disk is full. Without room for the file that processes share, SQLite calls that an ordinary error.</summary>
    public static bool IsDiskFull(SqliteException error) =>
        error is { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL } or { SqliteExtendedErrorCode: SQLitePCL.raw.SQLITE_IOERR_SHMSIZE };

    internal static Database Open(string folder, bool isChecked = false)
    {
        Directory.CreateDirectory(folder);
        return new Database(Path.Combine(folder, FileName), isChecked);
    }

    /// <summary>
    /// For an operator. Whoever forgets to say where the server keeps its companies, or is another user than the server, must not be told that all is
    /// well with a new and empty folder.
    /// </summary>
    /// <exception cref="ArgumentException">No server has run there.</exception>
    internal static Database OpenUsed(string folder)
    {
        if (File.Exists(Path.Combine(folder, FileName)))
        {
            var data = Open(folder);
            if (Keys.AreIn(data))
                return data;
            data.Dispose();
        }
        throw new ArgumentException($"{folder} is no server's folder, or closed to you. Name the right one with --data.");
    }

    /// <summary>
    /// For the server inside a game, which learns again from the game whom it has served: a damaged file is put aside, and a new one begun. That of a
    /// later version is left alone.
    /// </summary>
    static Database OpenOrReplace(string folder, Action<Exception> onFault)
    {
        try
        {
            return Open(folder, isChecked: true);
        }
        catch (Exception error) when (error is InvalidDataException
            or SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB })
        {
            string file = Path.Combine(folder, FileName);
            onFault(new InvalidDataException($"{file} was put aside, and a new one begun", error));
            File.Move(file, file + ".damaged", overwrite: true);
            foreach (string part in (string[])["-wal", "-shm"])
                File.Delete(file + part);
            return Open(folder);
        }
    }

    /// <summary>Does what an operator asks, in words, and answers in words.</summary>
    /// <exception cref="ArgumentException">The words make no sense; the message says why.</exception>
    public string Operate(params string[] words) => Operator.Do(Data, _rules, words);

    bool _isOver;

    public void Dispose()
    {
        if (_isOver)
            return;
        _isOver = true;
        _app.StopAsync(TimeSpan.FromSeconds(1)).GetAwaiter().GetResult();
        _app.DisposeAsync().AsTask().GetAwaiter().GetResult();
        Data.Dispose();
    }
}
