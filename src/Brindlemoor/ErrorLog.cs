namespace Brindlemoor;

/// <summary>
/// Errors of the game's own code, and notes of what it had to do without. The game plays on, and whoever mends it finds them here; the same
/// one is written once, since a broken screen would repeat it sixty times a second.
/// </summary>
sealed class ErrorLog(string path)
{
    readonly HashSet<string> _known = [];

    /// <summary>How many different errors there were.</summary>
    public int Count { get; private set; }

    public void Write(Exception error)
    {
        if (Write(error.ToString()))
            Count++;
    }

    /// <summary>Whether it is new.</summary>
    public bool Write(string text)
    {
        lock (_known)
        {
            if (!_known.Add(text))
                return false;
            Console.Error.WriteLine(text);
            try
            {
                File.AppendAllText(path, $"{DateTimeOffset.Now:O} frame {Time.Frame}\n{text}\n\n");
            }
            catch (Exception refusal) when (refusal is IOException or UnauthorizedAccessException) { } // a full disk may be the very error
            return true;
        }
    }
}
