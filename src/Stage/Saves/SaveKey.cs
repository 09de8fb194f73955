using System.Security.Cryptography;
using System.Text;

namespace Stage.Saves;

/// <summary>
/// The password of a save: the setting, or where none is set a random one that is kept beside the files for this user alone. It is
/// kept twice, since with it everything would be lost: the second time under a name that no other key has. Where a program keeps the folders of
/// several computers alike, one of them may have brought a <c>save.key</c> of its own.
/// </summary>
sealed class SaveKey
{
    readonly string _folder;
    bool _needsKeeping;

    SaveKey(string folder, string password, bool isKept)
    {
        _folder = folder;
        Password = password;
        _needsKeeping = isKept;
    }

    public string Password { get; }

    /// <summary>Every key that lies there, under whatever name another program has put it aside.</summary>
    public static string[] Paths(string folder) => Directory.GetFiles(folder, "*.key");

    /// <summary>What may open the save that is there. A kept one counts before the setting, since the files were written with it.</summary>
    public static IEnumerable<SaveKey> Known(string folder, string setting)
    {
        foreach (var password in Paths(folder).OrderByDescending(static path => Path.GetFileName(path) == SaveStore.KeyName).Select(File.ReadAllText)
            .Where(static text => text != "").Distinct())
            yield return new(folder, password, isKept: true);
        if (setting != "")
            yield return new(folder, setting, isKept: false);
    }

    public static SaveKey New(string folder) => new(folder, Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)), isKept: true);

    /// <summary>Comes before the first write. Looking into an empty folder leaves it empty.</summary>
    public void Keep()
    {
        if (!_needsKeeping)
            return;
        string own = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Password)).AsSpan(0, 8));
        foreach (var name in (string[])[SaveStore.KeyName, $"{own}.key"])
            if (Path.Combine(_folder, name) is var path && File.Exists(path) && File.ReadAllText(path) == Password)
                Disk.Settle(path); // another program may have put it here a moment ago
            else
                Write(path);
        _needsKeeping = false;
    }

    void Write(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) // There a user's folders are closed to others anyway.
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var unfinished = path + ".new";
        File.Delete(unfinished);
        using (var file = new FileStream(unfinished, options))
        {
            file.Write(Encoding.ASCII.GetBytes(Password));
            file.Flush(flushToDisk: true);
        }
        Disk.Move(unfinished, path, overwrite: true);
    }
}
