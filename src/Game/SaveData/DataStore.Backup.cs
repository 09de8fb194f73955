using System.IO.Compression;
using System.IO.Hashing;
using System.Reflection;
using System.Text.Json;
using Stage.Saves;

namespace Q8206.Data;

public static partial class DataStore
{
    /// <summary>
    /// The save files as one text, to be kept by the server: a zip archive in Base64. Who has it can play the company, but not log in as it.
    /// </summary>
    /// <param name="withPassword">Whether the account's password is included. Only for texts that stay on this device or go to the
    /// developers.</param>
    public static string GenerateCompressSaveData(bool withPassword = false)
    {
        var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var name in Define.SaveFileName.BackUpFileList.Where(name => ExistsFile(GetMd5FileName(name))))
            {
                using var entry = zip.CreateEntry(name, CompressionLevel.SmallestSize).Open();
                entry.Write(withPassword || name != Define.SaveFileName.UserFile ? LoadByteData(name) : WithoutPassword(LoadByteData(name)));
            }
        return Convert.ToBase64String(archive.GetBuffer(), 0, (int)archive.Length);
    }

    static byte[] WithoutPassword(byte[] userFile)
    {
        var file = SaveFile.Parse(userFile)!;
        file.Remove(Define.KeyName(UserDataKind.UserPassword));
        return file.ToBytes();
    }

    /// <summary>
    /// Puts the files of a backup in place of all present ones. False, and nothing has changed, when the backup is damaged or holds what
    /// only a later version of the game can read.
    /// </summary>
    /// <param name="etag">The digest that the server keeps with the backup.</param>
    public static bool OverWrite(string saveData, string etag)
    {
        if (Cryption.GetMD5Hash(saveData) != etag || Unpack(saveData) is not { } files || !AreKnown(files))
        {
            Fault.Note("ファイルが欠損しています。");
            return false;
        }
        Replace(files);
        return true;
    }

    static void Replace(Dictionary<string, byte[]> files)
    {
        Together(() =>
        {
            foreach (var name in Define.SaveFileName.BackUpFileList)
                if (files.TryGetValue(name, out var contents))
                    SaveByteData(contents, name);
                else
                    DeleteFile(name);
        });
        ResetSettings();
    }

    /// <summary>Every list and record of the save, wherever it is declared.</summary>
    static readonly Lazy<ILookup<string, IRecorded>> Records = new(static () => typeof(DataStore).GetNestedTypes()
        .SelectMany(static topic => topic.GetFields(BindingFlags.Static | BindingFlags.NonPublic))
        .Where(static field => field.FieldType.IsAssignableTo(typeof(IRecorded)))
        .Select(static field => (IRecorded)field.GetValue(null)!).ToLookup(static record => record.File));

    /// <summary>Whether the game can read every list in these files, and not only the files.</summary>
    static bool AreKnown(Dictionary<string, byte[]> files)
    {
        try
        {
            foreach (var (name, contents) in files)
            {
                var file = SaveFile.Parse(contents)!;
                foreach (var record in Records.Value[name])
                    record.Check(file);
            }
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>Far above what all files of a save have. Whoever gives a company away can pack billions of blanks into a small one.</summary>
    const int LargestSave = 4 << 20;

    /// <summary>The contents by name; null when even one of them cannot be read. Files that do not belong to a save are left out.</summary>
    static Dictionary<string, byte[]>? Unpack(string saveData)
    {
        try
        {
            using var zip = new ZipArchive(new MemoryStream(Convert.FromBase64String(saveData)));
            var files = new Dictionary<string, byte[]>();
            long room = LargestSave;
            foreach (var name in Define.SaveFileName.BackUpFileList)
            {
                if (zip.GetEntry(name) is not { } entry)
                    continue;
                if ((room -= entry.Length) < 0) // the reader stops at this length, also where it is not true
                    return null;
                using var contents = new MemoryStream();
                using (var stream = entry.Open())
                    stream.CopyTo(contents);
                files[name] = contents.ToArray();
                if (Crc32.HashToUInt32(files[name]) != entry.Crc32) // the reader does not check it
                    return null;
            }
            return files.Values.All(contents => SaveFile.Parse(contents) is not null) ? files : null;
        }
        catch (Exception e) when (e is FormatException or InvalidDataException)
        {
            return null;
        }
    }
}
