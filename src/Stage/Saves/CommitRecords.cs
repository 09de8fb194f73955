using System.Text;

namespace Stage.Saves;

/// <summary>The contents of every file of a save after one commit, by path. After a first one, no earlier commit may come back.</summary>
sealed record Generation(long Number, bool IsFirst, IReadOnlyDictionary<string, byte[]> Files);

/// <summary>
/// The last few commits, each whole and in a file of its own. A new one is written over the oldest:
/// cut off in the middle it does not open, and the one before it still stands.
/// Saves are small, so writing all of one costs no more than a journal would and needs no replay.
/// </summary>
sealed class CommitRecords(string folder)
{
    const int Kept = 3;

    // Used again for each commit: they are as large as the whole save.
    readonly MemoryStream _plain = new();
    byte[] _sealed = [];

    static string Name(long number) => $"commit.{number % Kept}";

    static IEnumerable<string> Names => Enumerable.Range(0, Kept).Select(i => Name(i));

    public IEnumerable<string> Paths => Names.Select(name => Path.Combine(folder, name));

    public Generation? ReadNewest(SaveCipher cipher)
    {
        var newest = Names.Select(name => Read(name, cipher)).MaxBy(generation => generation?.Number);
        if (newest is { IsFirst: true })
            DeleteOthers(newest); // Killed before it had done so.
        return newest;
    }

    Generation? Read(string name, SaveCipher cipher)
    {
        var path = Path.Combine(folder, name);
        if (!File.Exists(path) || cipher.Open(File.ReadAllBytes(path), name) is not { } plain)
            return null;
        using var reader = new BinaryReader(new MemoryStream(plain), Encoding.UTF8);
        var (number, isFirst, count) = (reader.ReadInt64(), reader.ReadBoolean(), reader.ReadInt32());
        var files = new Dictionary<string, byte[]>(count);
        for (int i = 0; i < count; i++)
            files.Add(reader.ReadString(), reader.ReadBytes(reader.ReadInt32()));
        return new(number, isFirst, files);
    }

    /// <summary>Returns when the commit is on the disk, not only on its way there.</summary>
    public void Write(Generation generation, SaveCipher cipher)
    {
        _plain.SetLength(0);
        using (var writer = new BinaryWriter(_plain, Encoding.UTF8, leaveOpen: true))
        {
            writer.Write(generation.Number);
            writer.Write(generation.IsFirst);
            writer.Write(generation.Files.Count);
            foreach (var (path, contents) in generation.Files)
            {
                writer.Write(path);
                writer.Write(contents.Length);
                writer.Write(contents);
            }
        }
        var plain = _plain.GetBuffer().AsSpan(0, (int)_plain.Length);
        int size = SaveCipher.SealedSize(plain.Length);
        if (_sealed.Length < size)
            _sealed = new byte[size * 2];
        var name = Name(generation.Number);
        cipher.Seal(plain, name, _sealed.AsSpan(0, size));

        using (var file = File.OpenHandle(Path.Combine(folder, name), FileMode.OpenOrCreate, FileAccess.Write))
        {
            RandomAccess.Write(file, _sealed.AsSpan(0, size), 0);
            RandomAccess.SetLength(file, size);
            RandomAccess.FlushToDisk(file);
        }
        if (generation.IsFirst)
            DeleteOthers(generation);
    }

    void DeleteOthers(Generation only)
    {
        foreach (var name in Names.Where(name => name != Name(only.Number)))
            File.Delete(Path.Combine(folder, name));
    }
}
