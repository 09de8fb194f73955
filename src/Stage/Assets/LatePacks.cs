namespace Stage;

/// <summary>
/// Packs that come while the program runs already. The first time, it begins while later tunes are still being played: whoever wants to hear one
/// waits until it is there.
/// </summary>
public sealed class LatePacks(string folder)
{
    const int Pause = 100;

    /// <summary>Null when no baker is at work any more and nobody has brought it.</summary>
    public (Pack Pack, PackedFile File)? Await(string address)
    {
        while (true)
        {
            bool isBaking = IsBaking(); // asked first: what he brought before he left is found below
            foreach (var path in Directory.GetFiles(folder, "*.pack"))
            {
                if (Pack.Open(path) is { } pack && pack.Files.TryGetValue(address, out var file))
                    return (pack, file);
            }
            if (!isBaking)
                return null;
            Thread.Sleep(Pause);
        }
    }

    bool IsBaking()
    {
        var turn = Path.Combine(folder, Pack.Turn);
        if (!File.Exists(turn))
            return false;
        try
        {
            using var free = new FileStream(turn, FileMode.Open, FileAccess.Read, FileShare.None);
            return false;
        }
        catch (IOException)
        {
            return true;
        }
        catch (UnauthorizedAccessException)
        {
            return false; // an installed game, which nobody bakes
        }
    }
}
