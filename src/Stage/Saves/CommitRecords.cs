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

    /// <summary>
    /// What is known to stand in each file: its length and how it begins, which is the same in no two of them. Null for one that this program has
    /// perhaps written in part.
    /// </summary>
    readonly string?[] _marks = new string?[Kept];

    static string Name(long number) => $"commit.{number % Kept}";

    static IEnumerable<string> Names => Enumerable.Range(0, Kept).Select(i => Name(i));

    public IEnumerable<string> Paths => Names.Select(name => Path.Combine(folder, name));

    /// <summary>Takes the files as they are now. Whatever is read of them comes later, so that no change in between goes unnoticed.</summary>
    public void Look()
    {
        foreach (var (i, path) in Paths.Index())
            _marks[i] = ReadMark(path);
    }

    /// <summary>Whether somebody else has written, or deleted, since.</summary>
    public bool HaveChanged => Paths.Index().Any(file => _marks[file.Index] is { } known && known != ReadMark(file.Item));

    static string ReadMark(string path)
    {
        if (!File.Exists(path)) // an unplugged disk is no change
            return Directory.Exists(Path.GetDirectoryName(path)) ? "" : throw new DirectoryNotFoundException($"{path} has gone with its folder");
        using var file = File.OpenHandle(path, share: FileShare.ReadWrite | FileShare.Delete);
        Span<byte> head = stackalloc byte[SaveCipher.Head];
        return Mark(head[..RandomAccess.Read(file, head, 0)], RandomAccess.GetLength(file));
    }

    static string Mark(ReadOnlySpan<byte> head, long length) => $"{length} {Convert.ToHexString(head)}";

    public Generation? ReadNewest(SaveCipher cipher) => Names.Select(name => Read(name, cipher)).MaxBy(generation => generation?.Number);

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

        // One that is new gets its name when it is whole: else nobody could tell it from one that is damaged, or has still to arrive.
        string target = Path.Combine(folder, name), written = File.Exists(target) ? target : Path.Combine(folder, SaveCopies.UnfinishedName);
        _marks[generation.Number % Kept] = null;
        using (var file = File.OpenHandle(written, FileMode.OpenOrCreate, FileAccess.Write))
        {
            RandomAccess.Write(file, _sealed.AsSpan(0, size), 0);
            RandomAccess.SetLength(file, size);
            RandomAccess.FlushToDisk(file);
        }
        if (written != target)
            File.Move(written, target);
        _marks[generation.Number % Kept] = Mark(_sealed.AsSpan(0, SaveCipher.Head), size);
        if (generation.IsFirst)
            DeleteOthers(generation);
    }

    public void DeleteOthers(Generation only)
    {
        foreach (var (i, path) in Paths.Index())
            if (i != only.Number % Kept)
            {
                File.Delete(path);
                _marks[i] = "";
            }
    }
}
