using System.Runtime.InteropServices;
using System.Text;

namespace Stage.Saves;

/// <summary>The contents of every file of a save after one commit, by path. After a first one, no earlier commit may come back.</summary>
/// <param name="Writers">Who has brought the save this far, the last one last. Earlier games did not write it down.</param>
sealed record Generation(long Number, bool IsFirst, IReadOnlyDictionary<string, byte[]> Files, Writer[] Writers)
{
    /// <summary>Nothing older than that lies about: each start clears up.</summary>
    const int KnownWriters = 20;

    /// <summary>The next commit, by a store that has perhaps made this one.</summary>
    public Generation Next(long writer, bool isFirst, IReadOnlyDictionary<string, byte[]> files) => new(Number + 1, isFirst, files,
        [.. Writers.Where(one => one.Id != writer).TakeLast(KnownWriters - 1), new(writer, Number + 1)]);

    /// <summary>Whether it has grown out of another one, or is the same; null when nobody knows.</summary>
    public bool? Continues(Generation other) => Writers.Length == 0 || other.Writers is not [.., var last]
        ? null : Writers.Any(one => one.Id == last.Id && one.Last >= last.Last);
}

/// <summary>A store, from one opening to the next, and the last commit that it has made.</summary>
readonly record struct Writer(long Id, long Last)
{
    public static ReadOnlySpan<byte> ToBytes(Writer[] writers) => MemoryMarshal.AsBytes<Writer>(writers);
    public static Writer[] Read(ReadOnlySpan<byte> bytes) => MemoryMarshal.Cast<byte, Writer>(bytes).ToArray();
}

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

    public string PathOf(long number) => Path.Combine(folder, Name(number));

    /// <summary>
    /// All that may hold a commit. Programs that keep the folders of several computers alike put a file that was changed on both under another name,
    /// with the same ending.
    /// </summary>
    public IEnumerable<string> Paths => Enumerable.Range(0, Kept).SelectMany(i => Directory.GetFiles(folder, $"commit*.{i}"));

    /// <summary>Takes the files as they are now. Whatever is read of them comes later, so that no change in between goes unnoticed.</summary>
    public void Look()
    {
        for (int i = 0; i < Kept; i++)
            _marks[i] = ReadMark(PathOf(i));
    }

    /// <summary>Whether somebody else has written, or deleted, since.</summary>
    public bool HaveChanged => _marks.Index().Any(mark => mark.Item != null && mark.Item != ReadMark(PathOf(mark.Index)));

    static string ReadMark(string path)
    {
        if (!File.Exists(path)) // an unplugged disk is no change
            return Directory.Exists(Path.GetDirectoryName(path)) ? "" : throw new DirectoryNotFoundException($"{path} has gone with its folder");
        using var file = File.OpenHandle(path, share: FileShare.ReadWrite | FileShare.Delete);
        Span<byte> head = stackalloc byte[SaveCipher.Head];
        return Mark(head[..RandomAccess.Read(file, head, 0)], RandomAccess.GetLength(file));
    }

    static string Mark(ReadOnlySpan<byte> head, long length) => $"{length} {Convert.ToHexString(head)}";

    /// <summary>Null when the cipher doesn't open it.</summary>
    public static Generation? Read(string path, SaveCipher cipher)
    {
        if (cipher.Open(File.ReadAllBytes(path), Name(path[^1] - '0')) is not { } plain)
            return null;
        using var reader = new BinaryReader(new MemoryStream(plain), Encoding.UTF8);
        var (number, isFirst, count) = (reader.ReadInt64(), reader.ReadBoolean(), reader.ReadInt32());
        var files = new Dictionary<string, byte[]>(count);
        for (int i = 0; i < count; i++)
            files.Add(reader.ReadString(), reader.ReadBytes(reader.ReadInt32()));
        return new(number, isFirst, files, Writer.Read(plain.AsSpan((int)reader.BaseStream.Position)));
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
            writer.Write(Writer.ToBytes(generation.Writers));
        }
        var plain = _plain.GetBuffer().AsSpan(0, (int)_plain.Length);
        int size = SaveCipher.SealedSize(plain.Length);
        if (_sealed.Length < size)
            _sealed = new byte[size * 2];
        var name = Name(generation.Number);
        cipher.Seal(plain, name, _sealed.AsSpan(0, size));

        // One that is new gets its name when it is whole: else nobody could tell it from one that is damaged, or has still to arrive.
        string target = PathOf(generation.Number), written = File.Exists(target) ? target : Path.Combine(folder, SaveCopies.UnfinishedName);
        _marks[generation.Number % Kept] = null;
        using (var file = File.OpenHandle(written, FileMode.OpenOrCreate, FileAccess.Write))
        {
            RandomAccess.Write(file, _sealed.AsSpan(0, size), 0);
            RandomAccess.SetLength(file, size);
            RandomAccess.FlushToDisk(file);
        }
        if (written != target)
            Disk.Move(written, target);
        _marks[generation.Number % Kept] = Mark(_sealed.AsSpan(0, SaveCipher.Head), size);
        if (generation.IsFirst)
            DeleteOthers(generation, cipher);
    }

    /// <summary>What the cipher doesn't open is no earlier state of this save, and may be all that is left of another one.</summary>
    public void DeleteOthers(Generation only, SaveCipher cipher)
    {
        foreach (var path in Paths.Where(path => path != PathOf(only.Number) && Read(path, cipher) != null).ToList())
        {
            File.Delete(path);
            if (path == PathOf(path[^1] - '0'))
                _marks[path[^1] - '0'] = "";
        }
    }
}
