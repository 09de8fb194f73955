using Stage;

namespace Brindlemoor;

/// <summary>
/// Errors of the game's own code. The game plays on, and whoever mends it finds them here; the same error is written once,
/// since a broken screen would repeat it sixty times a second.
/// </summary>
sealed class ErrorLog(string path)
{
    readonly HashSet<string> _known = [];

    /// <summary>How many different ones there were.</summary>
    public int Count => _known.Count;

    public void Write(Exception error)
    {
        if (!_known.Add(error.ToString()))
            return;
        Console.Error.WriteLine(error);
        try
        {
            File.AppendAllText(path, $"{DateTimeOffset.Now:O} frame {Time.Frame}\n{error}\n\n");
        }
        catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException) { } // a full disk may be the very error
    }
}
