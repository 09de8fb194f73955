using Stage;

namespace Brindlemoor;

/// <summary>
/// Errors of the game's own code. The game plays on, and whoever mends it finds them here; the same error is written once,
/// since a broken screen would repeat it sixty times a second.
/// </summary>
sealed class ErrorLog(string path) : IDisposable
{
    readonly HashSet<string> _known = [];
    StreamWriter? _file;

    /// <summary>How many different ones there were.</summary>
    public int Count => _known.Count;

    public void Write(Exception error)
    {
        if (!_known.Add(error.ToString()))
            return;
        _file ??= new StreamWriter(path, append: true) { AutoFlush = true };
        _file.WriteLine($"{DateTimeOffset.Now:O} frame {Time.Frame}\n{error}\n");
        Console.Error.WriteLine(error);
    }

    public void Dispose() => _file?.Dispose();
}
