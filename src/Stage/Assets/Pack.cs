using System.Text;
using Stage.Saves;

namespace Stage;

/// <summary>A file of a pack: where its bytes lie.</summary>
public sealed record PackedFile(long Offset, int Length);

/// <summary>A picture of a pack: its part of a page, in pixels, and how that lies in the picture's box, in units.</summary>
public sealed record PackedPicture(int Page, int X, int Y, int Width, int Height, Vector2 Size, Edges Overhang, Edges Borders, bool Repeats);

/// <summary>
/// One family of baked assets in one file: first what it holds by address, then the bytes.
/// Pages are PNG files with many pictures each.
/// </summary>
public sealed class Pack
{
    /// <summary>Changes with the format, so that older files count as unbaked.</summary>
    const string Mark = "BRINDLE1";

    /// <summary>The file that a baker holds while he works on the packs beside it.</summary>
    public const string Turn = ".lock";

    /// <summary>Names everything the pack was made of; the same recipe gives the same pack.</summary>
    public string Recipe { get; }
    public Dictionary<string, PackedFile> Files { get; } = [];
    public Dictionary<string, PackedPicture> Pictures { get; } = [];
    public List<PackedFile> Pages { get; } = [];

    readonly string _path;

    Pack(string path, BinaryReader reader)
    {
        _path = path;
        if (reader.ReadString() != Mark)
            throw new InvalidDataException($"{path} is no pack of this version.");
        Recipe = reader.ReadString();
        var start = reader.ReadInt64();
        for (var n = reader.ReadInt32(); n > 0; n--)
            Pages.Add(ReadFile());
        for (var n = reader.ReadInt32(); n > 0; n--)
            Files.Add(reader.ReadString(), ReadFile());
        for (var n = reader.ReadInt32(); n > 0; n--)
            Pictures.Add(reader.ReadString(), new(reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(),
                new(reader.ReadSingle(), reader.ReadSingle()), ReadEdges(), ReadEdges(), reader.ReadBoolean()));
        if (Pages.Concat(Files.Values).Any(file => file.Offset + file.Length > reader.BaseStream.Length))
            throw new InvalidDataException($"{path} breaks off.");

        PackedFile ReadFile() => new(start + reader.ReadInt64(), reader.ReadInt32());
        Edges ReadEdges() => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    }

    /// <summary>Reads what a pack holds; null if there is none, or none of this version, or a damaged one.</summary>
    public static Pack? Open(string path)
    {
        if (!File.Exists(path))
            return null;
        try
        {
            using var reader = new BinaryReader(OpenRead(path));
            return new(path, reader);
        }
        catch (Exception e) when (e is IOException or InvalidDataException or FormatException or ArgumentException)
        {
            return null;
        }
    }

    /// <summary>The bytes of one file or page. Any thread may ask.</summary>
    public byte[] Read(PackedFile file)
    {
        using var stream = OpenRead(_path);
        stream.Position = file.Offset;
        var bytes = new byte[file.Length];
        stream.ReadExactly(bytes);
        return bytes;
    }

    // A baker may put a new pack in its place meanwhile.
    static FileStream OpenRead(string path) => new(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);

    /// <summary>Writes a pack in one step: readers see the old one or the new one whole.</summary>
    public static void Write(string path, string recipe, IReadOnlyList<byte[]> pages, IReadOnlyDictionary<string, byte[]> files,
        IReadOnlyDictionary<string, PackedPicture> pictures)
    {
        var head = new MemoryStream();
        var writer = new BinaryWriter(head, Encoding.UTF8);
        var offset = 0L;
        writer.Write(pages.Count);
        foreach (var page in pages)
            WriteFile(page);
        writer.Write(files.Count);
        foreach (var (address, bytes) in files)
        {
            writer.Write(address);
            WriteFile(bytes);
        }
        writer.Write(pictures.Count);
        foreach (var (address, p) in pictures)
        {
            writer.Write(address);
            foreach (var number in (ReadOnlySpan<int>)[p.Page, p.X, p.Y, p.Width, p.Height])
                writer.Write(number);
            writer.Write(p.Size.X);
            writer.Write(p.Size.Y);
            foreach (var (left, top, right, bottom) in (ReadOnlySpan<Edges>)[p.Overhang, p.Borders])
            {
                writer.Write(left);
                writer.Write(top);
                writer.Write(right);
                writer.Write(bottom);
            }
            writer.Write(p.Repeats);
        }

        var unfinished = path + ".new";
        using (var file = new BinaryWriter(File.Create(unfinished), Encoding.UTF8))
        {
            file.Write(Mark);
            file.Write(recipe);
            file.Write(file.BaseStream.Position + sizeof(long) + head.Length);
            file.Write(head.GetBuffer().AsSpan(0, (int)head.Length));
            foreach (var bytes in pages.Concat(files.Values))
                file.Write(bytes);
        }
        Disk.Insist(() => File.Move(unfinished, path, overwrite: true));

        void WriteFile(byte[] bytes)
        {
            writer.Write(offset);
            writer.Write(bytes.Length);
            offset += bytes.Length;
        }
    }
}
