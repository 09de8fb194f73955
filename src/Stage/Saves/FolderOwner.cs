using System.IO.Pipes;
using System.Security.Cryptography;

namespace Stage.Saves;

/// <summary>
/// Keeps a data folder for one process. Whoever comes later, be it the player's second click or the browser that
/// returns from a sign-in, hands its link to the first and ends before it has opened anything.
/// </summary>
public sealed class FolderOwner : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    readonly FileStream _lock;
    readonly CancellationTokenSource _ended = new();

    /// <summary>
    /// Another process was started on this folder: time to come to the front. Gives the link that it was started with,
    /// or an empty text. Raised on the main thread.
    /// </summary>
    public event Action<string>? Called;

    FolderOwner(FileStream @lock, string pipe)
    {
        _lock = @lock;
        _ = Listen(pipe);
    }

    /// <summary>Null when another process has the folder; it has taken the link, and this one should end.</summary>
    /// <param name="display">Where this process shows its window, if there may be several such places.</param>
    /// <exception cref="FolderTakenException">The other one does not answer, or comes to the front where nobody sees it from here.</exception>
    public static FolderOwner? Claim(string folder, string link = "", string display = "")
    {
        Directory.CreateDirectory(folder);
        // Lies in the folder, since more than one path may lead there.
        var nameFile = Path.Combine(folder, "lock.name");
        var owner = new Owner("", 0, "");
        for (var start = TimeProvider.System.GetTimestamp(); TimeProvider.System.GetElapsedTime(start) < Patience;)
        {
            if (TryLock(Path.Combine(folder, "lock")) is { } free)
                return new(free, WriteName(nameFile, display));
            // The first one may still be starting, or just ending: then the folder becomes free.
            if (ReadName(nameFile) is { Length: > 0 } name)
            {
                owner = Owner.Read(name);
                if (TryHandOver(owner.Pipe, link))
                    return owner.Display == display ? null : throw new FolderTakenException($"{owner}");
            }
            Thread.Sleep(20);
        }
        throw new FolderTakenException($"{owner}, which does not answer");
    }

    /// <summary>What others know of the process that has the folder.</summary>
    sealed record Owner(string Pipe, int Process, string Display)
    {
        public string Stored => $"{Pipe} {Process} {Display}";

        public static Owner Read(string stored) => stored.Split(' ', 3) is [var pipe, var process, var display]
            ? new(pipe, int.TryParse(process, out int id) ? id : 0, display) : new(stored, 0, "");

        public override string ToString() => Process == 0 ? "another process" : Display == "" ? $"process {Process}" : $"process {Process} on display {Display}";
    }

    static FileStream? TryLock(string path)
    {
        try
        {
            return new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (Disk.IsInUse(error))
        {
            return null;
        }
    }

    /// <summary>Nothing while it is still being written, when Windows lets nobody read it, or where the disk had no room for it.</summary>
    static string ReadName(string path)
    {
        try
        {
            return File.Exists(path) ? File.ReadAllText(path) : "";
        }
        catch (IOException)
        {
            return "";
        }
    }

    /// <summary>Says under which name this process can be called.</summary>
    static string WriteName(string path, string display)
    {
        var owner = new Owner("folder-" + RandomNumberGenerator.GetHexString(16, lowercase: true), Environment.ProcessId, display);
        try
        {
            Disk.Insist(() => File.WriteAllText(path, owner.Stored));
        }
        catch (IOException) { } // A full disk. The game can be played all the same; it only cannot be called.
        return owner.Pipe;
    }

    static bool TryHandOver(string name, string link)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(200);
            using var writer = new BinaryWriter(pipe);
            writer.Write(link);
            writer.Flush();
            return pipe.ReadAsync(new byte[1]).AsTask().WaitAsync(Patience).GetAwaiter().GetResult() == 1;
        }
        catch (Exception e) when (e is TimeoutException or IOException)
        {
            return false;
        }
    }

    async Task Listen(string name)
    {
        while (!_ended.IsCancellationRequested)
        {
            try
            {
                using var pipe = new NamedPipeServerStream(name, PipeDirection.InOut, 1, PipeTransmissionMode.Byte,
                    PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(_ended.Token).ConfigureAwait(false);
                using var reader = new BinaryReader(pipe);
                var link = await Task.Run(reader.ReadString).WaitAsync(Patience, _ended.Token).ConfigureAwait(false);
                MainThread.Post(() => Called?.Invoke(link));
                // The caller waits for it: a connection made just before the last one closed would otherwise be lost.
                await pipe.WriteAsync(new byte[1], _ended.Token).ConfigureAwait(false);
            }
            catch (Exception e) when (e is IOException or TimeoutException or OperationCanceledException)
            {
                // One caller that falls silent must not keep out the next.
                await Task.Delay(100).ConfigureAwait(false);
            }
        }
    }

    public void Dispose()
    {
        _ended.Cancel();
        _lock.Dispose();
    }
}

/// <summary>Another process has the folder, and cannot be brought before the player. The message says which one.</summary>
public sealed class FolderTakenException(string owner) : Exception(owner);
