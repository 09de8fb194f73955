using System.Security.Cryptography;
using System.Text;

namespace Stage.Saves;

/// <summary>
/// The password of a save: the setting, or where none is set a random one that is kept beside the files for this user alone. It is
/// kept twice, since with it everything would be lost.
/// </summary>
sealed class SaveKey
{
    static readonly string[] Names = ["save.key", "spare.key"];

    readonly string _folder;
    bool _needsKeeping;

    SaveKey(string folder, string password, bool isKept)
    {
        _folder = folder;
        Password = password;
        _needsKeeping = isKept;
    }

    public string Password { get; }

    public static IEnumerable<string> Paths(string folder) => Names.Select(name => Path.Combine(folder, name));

    /// <summary>What may open the save that is there. A kept one counts before the setting, since the files were written with it.</summary>
    public static IEnumerable<SaveKey> Known(string folder, string setting)
    {
        foreach (var password in Paths(folder).Where(File.Exists).Select(File.ReadAllText).Where(static text => text != "").Distinct())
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
        foreach (var path in Paths(_folder))
            if (!File.Exists(path) || File.ReadAllText(path) != Password)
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
        File.Move(unfinished, path, overwrite: true);
    }
}
