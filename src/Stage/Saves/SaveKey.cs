using System.Security.Cryptography;
using System.Text;

namespace Stage.Saves;

/// <summary>
/// The password of a save: the setting, or where none is set a random one that is kept beside
/// the files for this user alone. A kept one counts before the setting, since the files were written with it.
/// </summary>
sealed class SaveKey
{
    readonly bool _isNew;

    public SaveKey(string folder, string setting)
    {
        FilePath = Path.Combine(folder, "save.key");
        var kept = File.Exists(FilePath);
        _isNew = !kept && setting == "";
        Password = kept ? File.ReadAllText(FilePath) : _isNew ? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)) : setting;
    }

    public string FilePath { get; }
    public string Password { get; }

    /// <summary>Comes before the first write. Looking into an empty folder leaves it empty.</summary>
    public void Keep()
    {
        if (!_isNew || File.Exists(FilePath))
            return;
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) // There a user's folders are closed to others anyway.
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        var unfinished = FilePath + ".new";
        File.Delete(unfinished);
        using (var file = new FileStream(unfinished, options))
        {
            file.Write(Encoding.ASCII.GetBytes(Password));
            file.Flush(flushToDisk: true);
        }
        File.Move(unfinished, FilePath);
    }
}
