using System.Diagnostics;
using System.IO.Compression;
using System.IO.Hashing;
using Q8206.Definition;
using Q8206.Util;
using Stage.Saves;

namespace Q8206.Data;

public static partial class DataStore
{
    /// <summary>The save files as one text, to be kept by the server: a zip archive in Base64.</summary>
    public static string GenerateCompressSaveData()
    {
        var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var name in Define.SaveFileName.BackUpFileList.Where(name => ExistsFile(GetMd5FileName(name))))
            {
                using var entry = zip.CreateEntry(name, CompressionLevel.SmallestSize).Open();
                entry.Write(LoadByteData(name));
            }
        return Convert.ToBase64String(archive.GetBuffer(), 0, (int)archive.Length);
    }

    /// <summary>
    /// Puts the files of a backup in place of all present ones. False, and nothing has changed, when the backup is damaged.
    /// </summary>
    /// <param name="etag">The digest that the server keeps with the backup.</param>
    public static bool OverWrite(string saveData, string etag)
    {
        if (Cryption.GetMD5Hash(saveData) != etag || Unpack(saveData) is not { } files)
        {
            Trace.TraceError("ファイルが欠損しています。");
            return false;
        }
        Together(() =>
        {
            foreach (var name in Define.SaveFileName.BackUpFileList)
                if (files.TryGetValue(name, out var contents))
                    SaveByteData(contents, name);
                else
                    DeleteFile(name);
        });
        ResetSettings();
        return true;
    }

    /// <summary>The contents by name, null when a single one cannot be read. Names that are none of the save are left out.</summary>
    static Dictionary<string, byte[]>? Unpack(string saveData)
    {
        try
        {
            using var zip = new ZipArchive(new MemoryStream(Convert.FromBase64String(saveData)));
            var files = new Dictionary<string, byte[]>();
            foreach (var name in Define.SaveFileName.BackUpFileList)
            {
                if (zip.GetEntry(name) is not { } entry)
                    continue;
                using var contents = new MemoryStream();
                using (var stream = entry.Open())
                    stream.CopyTo(contents);
                files[name] = contents.ToArray();
                if (Crc32.HashToUInt32(files[name]) != entry.Crc32) // The reader does not look at it.
                    return null;
            }
            return files.Values.All(contents => SaveFile.IsReadable(contents)) ? files : null;
        }
        catch (Exception e) when (e is FormatException or InvalidDataException)
        {
            return null;
        }
    }
}
