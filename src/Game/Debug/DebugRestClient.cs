using System.Text.Json;
using System.Text.Json.Serialization;
using static Q8206.Network.ServerConfig;

namespace Q8206.Network;

using Words = ScreenWord.Workshop;

/// <summary>A numbered slot on the server for a whole save.</summary>
public sealed record DebugSaveData(int Id, [property: JsonPropertyName("cdate")] string Date, [property: JsonPropertyName("md5")] string MD5,
    string Title)
{
    static readonly string DigestOfNothing = Cryption.GetMD5Hash("");

    /// <summary>Some servers keep the slot when its save has been deleted.</summary>
    public bool IsEmpty => string.IsNullOrEmpty(MD5) || MD5 == DigestOfNothing;
}

/// <summary>A backup of a company that the server keeps, and the name by which it can be downloaded.</summary>
public sealed record DebugBackUpListData([property: JsonPropertyName("Key")] string KeyFile, [property: JsonPropertyName("md5")] string MD5);

/// <summary>
/// The server's requests for developers. If one fails, the caller gets nothing and the developer an error message, but the game does not return to
/// the title.
/// </summary>
public static class DebugRestClient
{
    /// <summary>Whether a key is set. Without one the server refuses all of these requests.</summary>
    public static bool IsOpen => Settings.Current.DebugApiKey != "";

    public static Task<List<DebugSaveData>?> UpdateDataList(int startIdx) =>
        Ask("/sd/list", new { startIdx }, Wire.Read<List<DebugSaveData>>, "セーブリスト取得失敗", Words.ListFailed);

    public static Task<SaveData?> DownloadData(int id) =>
        Ask("/sd/download", new { id }, ReadSave, "セーブデータダウンロード", Words.DownloadFailed);

    /// <summary>Stores the save as it is now.</summary>
    public static Task<bool> UploadData(int id, string title) =>
        Put(id, title, DataStore.GenerateCompressSaveData(withPassword: true), "セーブデータアップロード", Words.UploadFailed);

    /// <summary>Empties a slot by storing an empty save there.</summary>
    public static Task<bool> DeleteData(int id) => Put(id, "", "", "セーブデータ削除", Words.DeleteFailed);

    public static Task<List<DebugBackUpListData>?> SearchBackUpData(string id, string env) =>
        Ask("/bk/list", new { id, env }, Wire.Read<List<DebugBackUpListData>>, "バックアップデータ検索失敗", Words.SearchFailed);

    public static Task<SaveData?> DownloadBackUpData(string id, string key, string env) =>
        Ask("/bk/download", new { id, sid = key, env }, ReadSave, "バックアップデータ取得失敗", Words.BackupFailed);

    static Task<bool> Put(int no, string title, string savedata, string log, string failed) => Ask("/sd/upload",
        new { no, md5 = Cryption.GetMD5Hash(savedata), savedata, title = title.ConvertJsonString() }, static _ => true, log, failed);

    static SaveData ReadSave(JsonElement data) => new(data.GetProperty("savedata").GetString() ?? "", data.GetProperty("md5").GetString() ?? "");

    static async Task<T?> Ask<T>(string path, object body, Func<JsonElement, T> read, string log, string failed)
    {
        var dialogs = Director.I.Dialog;
        dialogs.ShowLoadingAuto();
        var answer = await RestClient.Send(new(path, Proof.ApiKey, body, InvokeUrlKind.Debug, IsQuiet: true)).Report(read, Failure.ForCaller);
        dialogs.HideLoadingAuto();
        if (answer.IsSuccess)
            return answer.ResultData;
        if (answer.ErrorCode == ServerFault.NoBackup && path.StartsWith("/bk/"))
        {
            Fault.Note($"Error : バックアップデータが見つかりません : {answer.ErrorCode}");
            dialogs.OpenDialog(ScriptLocalization.ErrorMessageList.CommonList_2, Words.NoBackup, ScriptLocalization.Debug.Debug_16);
        }
        else
        {
            Fault.Note($"Error : {log}");
            dialogs.OpenDialog(Words.NoConnection, failed, ScriptLocalization.Debug.Debug_16);
        }
        return default;
    }
}
