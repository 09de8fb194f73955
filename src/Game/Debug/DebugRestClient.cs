using System.Text.Json;
using System.Text.Json.Serialization;
using static Q8206.Network.ServerConfig;

namespace Q8206.Network;

/// <summary>A numbered place for a whole save.</summary>
public sealed record DebugSaveData(int Id, [property: JsonPropertyName("cdate")] string Date, [property: JsonPropertyName("md5")] string MD5,
    string Title)
{
    static readonly string DigestOfNothing = Cryption.GetMD5Hash("");

    /// <summary>Servers may keep a place whose save has been deleted.</summary>
    public bool IsEmpty => string.IsNullOrEmpty(MD5) || MD5 == DigestOfNothing;
}

/// <summary>A backup that the server keeps of a company, by the name under which it can be had.</summary>
public sealed record DebugBackUpListData([property: JsonPropertyName("Key")] string KeyFile, [property: JsonPropertyName("md5")] string MD5);

/// <summary>The developers' side of the server. What fails there is said by whoever asked; it leads nobody anywhere.</summary>
public static class DebugRestClient
{
    /// <summary>Without a key the server lets nobody in.</summary>
    public static bool IsOpen => Settings.Current.DebugApiKey != "";

    public static Task<TaskResult<List<DebugSaveData>>> UpdateDataList(int startIdx) =>
        Send("/sd/list", new { startIdx }, Wire.Read<List<DebugSaveData>>);

    public static Task<TaskResult<SaveData>> DownloadData(int id) => Send("/sd/download", new { id }, ReadSave);

    /// <summary>Stores the save as it is now.</summary>
    public static Task<TaskResult<bool>> UploadData(int id, string title) =>
        Put(id, title, DataStore.GenerateCompressSaveData(withPassword: true));

    /// <summary>An empty save empties the place.</summary>
    public static Task<TaskResult<bool>> DeleteData(int id) => Put(id, "", "");

    public static Task<TaskResult<List<DebugBackUpListData>>> SearchBackUpData(string id, string env) =>
        Send("/bk/list", new { id, env }, Wire.Read<List<DebugBackUpListData>>);

    public static Task<TaskResult<SaveData>> DownloadBackUpData(string id, string key, string env) =>
        Send("/bk/download", new { id, sid = key, env }, ReadSave);

    static Task<TaskResult<bool>> Put(int no, string title, string savedata) =>
        Send("/sd/upload", new { no, md5 = Cryption.GetMD5Hash(savedata), savedata, title = title.ConvertJsonString() }, static _ => true);

    static SaveData ReadSave(JsonElement data) => new(data.GetProperty("savedata").GetString() ?? "", data.GetProperty("md5").GetString() ?? "");

    static Task<TaskResult<T>> Send<T>(string path, object body, Func<JsonElement, T> read) =>
        RestClient.Send(new(path, Proof.ApiKey, body, InvokeUrlKind.Debug, IsQuiet: true)).Report(read, null, static _ => { });
}
