using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Stage.Saves;

/// <summary>
/// Each file of a save under its own name in the folder, sealed, and a digest that tells whether all of them come from one commit.
/// What else lies there is left alone.
/// </summary>
sealed class SaveCopies(string folder)
{
    /// <summary>One name for all, so that a killed program leaves at most one such file, which the next write replaces.</summary>
    public const string UnfinishedName = "save.new";

    readonly string _unfinished = Path.Combine(folder, UnfinishedName);

    const string DigestName = "save.sum";

    static bool IsSave(string path) => Path.GetFileName(path) is { Length: 32 } name && name.All(char.IsAsciiHexDigitLower);

    /// <summary>Whether anything of a save lies here.</summary>
    public bool Exist => Paths.Any() || File.Exists(Path.Combine(folder, DigestName));

    IEnumerable<string> Paths => Directory.EnumerateFileSystemEntries(folder).Where(IsSave)
        .SelectMany(entry => Directory.Exists(entry) ? Directory.EnumerateFiles(entry, "*", SearchOption.AllDirectories) : [entry])
        .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'));

    /// <summary>Takes all of them to another folder.</summary>
    public void MoveTo(string target)
    {
        foreach (var path in Paths.Append(DigestName).Where(path => File.Exists(Path.Combine(folder, path))).ToList())
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(target, path))!);
            Disk.Copy(Path.Combine(folder, path), Path.Combine(target, path));
            Delete(path);
        }
    }

    /// <summary>The contents by path, null where a file does not open.</summary>
    public Dictionary<string, byte[]?> Read(SaveCipher cipher) =>
        Paths.ToDictionary(path => path, path => cipher.Open(File.ReadAllBytes(Path.Combine(folder, path)), path));

    public void Write(string path, byte[] contents, SaveCipher cipher)
    {
        var target = Path.Combine(folder, path);
        var bytes = new byte[SaveCipher.SealedSize(contents.Length)];
        cipher.Seal(contents, path, bytes);
        File.WriteAllBytes(_unfinished, bytes);
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.Move(_unfinished, target, overwrite: true);
    }

    /// <summary>The commit that has left all these contents here; null when they are a mixture of several.</summary>
    public Generation? CommitOf(IReadOnlyDictionary<string, byte[]?> files, SaveCipher cipher)
    {
        var path = Path.Combine(folder, DigestName);
        if (files.Values.Contains(null) || !File.Exists(path) || cipher.Open(File.ReadAllBytes(path), DigestName) is not { } digest
            || !digest.AsSpan().StartsWith(Digest(files!)))
            return null;
        var about = digest.AsSpan(SHA256.HashSizeInBytes);
        return about.IsEmpty ? new(0, false, files!, []) // earlier games wrote nothing down
            : new(BinaryPrimitives.ReadInt64LittleEndian(about), false, files!, Writer.Read(about[sizeof(long)..]));
    }

    /// <summary>Comes after the last copy of a commit.</summary>
    public void Conclude(Generation commit, SaveCipher cipher) =>
        Write(DigestName, [.. Digest(commit.Files), .. BitConverter.GetBytes(commit.Number), .. Writer.ToBytes(commit.Writers)], cipher);

    static byte[] Digest(IReadOnlyDictionary<string, byte[]> files)
    {
        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var (path, contents) in files.OrderBy(static file => file.Key, StringComparer.Ordinal))
        {
            digest.AppendData(Encoding.UTF8.GetBytes($"{path} {contents.Length} "));
            digest.AppendData(contents);
        }
        return digest.GetHashAndReset();
    }

    /// <summary>Folders that become empty go too.</summary>
    public void Delete(string path)
    {
        File.Delete(Path.Combine(folder, path));
        for (var parent = Path.GetDirectoryName(path); !string.IsNullOrEmpty(parent); parent = Path.GetDirectoryName(parent))
        {
            var directory = Path.Combine(folder, parent);
            if (!Directory.Exists(directory) || Directory.EnumerateFileSystemEntries(directory).Any())
                return;
            Directory.Delete(directory);
        }
    }
}
