using Stage.Saves;

namespace Q8206.Data;

/// <summary>
/// All that the player owns and has done, in files of named values; one nested class for each file. Every write is on the
/// disk when it returns. What belongs together, such as a payment and its goods, is written <see cref="Together"/>.
/// </summary>
public static partial class DataStore
{
    static readonly Dictionary<(string File, string Folder), string> Paths = [];

    static SaveStore? _store;

    public static bool IsOpen => _store is not null;

    static SaveStore Store => _store ?? throw new InvalidOperationException("No save is open");

    /// <summary>Where everything of this installation lies.</summary>
    public static string Folder { get; private set; } = "";

    static LocalizeType SystemLanguage { get; set; }
    static Func<Language, bool>? HasLettersOf { get; set; }

    /// <summary>Cancels the scheduled notices and forgets what scenes hand over. The shell sets it.</summary>
    public static Action ResetShell { get; set; } = static () => { };

    /// <summary>
    /// Called before each commit. Returns an action that restores the values that are kept in memory beside the save; it runs if the commit fails.
    /// The shell sets it.
    /// </summary>
    public static Func<Action> Remember { get; set; } = static () => static () => { };

    /// <summary>Why nothing opens, although there is a save. Until the player has decided about it, nothing is stored.</summary>
    public static SaveGap Gap => Store.Gap;

    /// <summary>Another computer's save has taken the place of this one. Nothing is stored until it is opened again.</summary>
    public static bool IsReplaced => _store is { IsReplaced: true };

    /// <summary>Takes up the save of a folder. One that is open is closed first.</summary>
    /// <param name="password">The cipher password of the files; where it is empty, the folder gets its own.</param>
    /// <param name="systemLanguage">The computer's; it counts until the player has chosen one.</param>
    /// <param name="hasLettersOf">Whether the computer can show a language.</param>
    public static void Open(string folder, string password = "", Language systemLanguage = Language.English,
        Func<Language, bool>? hasLettersOf = null)
    {
        Close();
        (_store, Folder) = (new(folder, password), folder);
        SystemLanguage = (LocalizeType)systemLanguage;
        HasLettersOf = hasLettersOf;
    }

    /// <summary>Reads the folder again, after another computer has written there.</summary>
    public static void OpenAgain()
    {
        Store.OpenAgain();
        ResetSettings();
    }

    public static void Close()
    {
        _store?.Dispose();
        _store = null;
    }

    /// <summary>
    /// Makes one commit of all that <paramref name="changes"/> writes and deletes: after a crash all of it is there or none,
    /// and if it throws, nothing has changed. It must not wait for anything. Calls may be nested; the outermost commits.
    /// </summary>
    public static void Together(Action changes)
    {
        var takeBack = Remember();
        try
        {
            Store.Together(changes);
        }
        catch
        {
            takeBack();
            throw;
        }
    }

    /// <summary>
    /// From now on no damage brings back a state from before this commit: the save has a new owner, or the old one is gone.
    /// </summary>
    public static void ForgetEarlierStates() => Store.ForgetEarlier();

    public static SaveFile GetSaveFile(string fileName, bool isCompress, string folderName = "") =>
        Store.File(GetMd5FileName(fileName, folderName), isCompress);

    /// <summary>Path of a file below the data folder, with the digest of each name in its place.</summary>
    public static string GetMd5FileName(string fileName = "", string folderName = "")
    {
        if (!Paths.TryGetValue((fileName, folderName), out var path))
        {
            var folders = folderName == "" ? "" : string.Concat(folderName.Split('/').Select(name => Cryption.GetMD5Hash(name) + "/"));
            Paths[(fileName, folderName)] = path = folders + (fileName == "" ? "" : Cryption.GetMD5Hash(fileName));
        }
        return path;
    }

    /// <summary>Forgets the open files; each is taken from the last commit again at its next use.</summary>
    public static void ClearSaveList() => Store.CloseFiles();

    public static T LoadData<T>(string fileName, string keyName, T defaultValue, bool isCompress = false, string folderName = "") =>
        GetSaveFile(fileName, isCompress, folderName).Get(keyName, defaultValue);

    public static void SaveData<T>(string fileName, string keyName, T data, bool isCompress = false, bool isSync = true, string folderName = "")
        where T : notnull
    {
        var file = GetSaveFile(fileName, isCompress, folderName);
        file.Set(keyName, data);
        if (isSync)
            Store.Save(file);
    }

    /// <summary>An index from 0 to <paramref name="count"/> - 1. If the save holds any other number, it reads as 0.</summary>
    static SavedValue<int> OneOf(int count, string file, string key) => new(file, key, 0, reading: index => index >= 0 && index < count ? index : 0);

    public static bool ExistsKey(string fileName, string key, bool isCompress = false, string folderName = "") =>
        GetSaveFile(fileName, isCompress, folderName).Has(key);

    public static void DeleteFileKey(string fileName, string keyName, bool isCompress = false, bool isSync = true, string folderName = "")
    {
        var file = GetSaveFile(fileName, isCompress, folderName);
        if (file.Remove(keyName) && isSync)
            Store.Save(file);
    }

    public static string[] GetFileKeys(string fileName, bool isCompress = false, string folderName = "") =>
        [.. GetSaveFile(fileName, isCompress, folderName).Keys];

    /// <summary>Writes values that were set or deleted without writing them at once.</summary>
    public static void SyncData(string fileName, bool isCompress = false, string folderName = "") =>
        Store.Save(GetSaveFile(fileName, isCompress, folderName));

    /// <summary>Whether a key begins like another.</summary>
    public static bool IsMatchKey(string target, string baseKey) => target.StartsWith(baseKey, StringComparison.Ordinal);

    /// <summary>Also forgets every open file.</summary>
    public static void DeleteFile(string fileName, string folderName = "")
    {
        Store.Delete(GetMd5FileName(fileName, folderName));
        ClearSaveList();
    }

    public static void DeleteFolder(string folderName)
    {
        Store.DeleteFolder(GetMd5FileName(folderName: folderName));
        ClearSaveList();
    }

    /// <param name="saveFile">The path itself, as <see cref="GetMd5FileName"/> gives it.</param>
    public static bool ExistsFile(string saveFile) => Store.Exists(saveFile);

    /// <summary>The whole contents in a form that any installation can take up with <see cref="SaveByteData"/>.</summary>
    public static byte[] LoadByteData(string fileName, string folderName = "") =>
        Store.Read(GetMd5FileName(fileName, folderName));

    public static void SaveByteData(byte[] data, string fileName, string folderName = "") =>
        Store.Write(GetMd5FileName(fileName, folderName), data);

    public static void ResetSettings()
    {
        ResetShell();
        ClearSaveList();
    }

    /// <summary>Leaves the game as after its installation. No earlier state returns.</summary>
    public static void DeleteAllFiles()
    {
        Together(static () =>
        {
            Delete(Define.SaveFileName.BackUpFileList);
            Delete(Define.SaveFileName.NotBackUpFileList);
            ForgetEarlierStates();
        });
        ResetSettings();
    }

    /// <summary>Deletes what a backup would bring back.</summary>
    public static void DeleteUserAllFiles()
    {
        Together(static () => Delete(Define.SaveFileName.BackUpFileList));
        ResetSettings();
    }

    /// <summary>Deletes what belongs to this device alone.</summary>
    public static void DeleteNotBackUpAllFiles()
    {
        Together(static () => Delete(Define.SaveFileName.NotBackUpFileList));
        ClearSaveList();
    }

    static void Delete(IReadOnlyList<string> names)
    {
        foreach (var name in names)
            Store.Delete(GetMd5FileName(name));
    }

    /// <summary>Leaves the game as after its installation, but loses nothing: the old save lies in a folder of its own beside the new one.</summary>
    public static void PutAside()
    {
        Store.StartAnew();
        ResetSettings();
    }

    // Rules that many values share.

    static long ReadMoney(long stored) => stored is < -Define.MaxMoney or > Define.MaxMoney ? 0 : stored;

    static long ClampMoney(long money) => Math.Clamp(money, -Define.MaxMoney, Define.MaxMoney);

    /// <summary>Reads a number that is no member of its enumeration as <paramref name="other"/>.</summary>
    static Func<T, T> MemberOr<T>(T other) where T : struct, Enum =>
        stored => Enum.IsDefined(stored) ? stored : other;
}
