using System.Globalization;

namespace LocalServer.Services;

/// <summary>
/// The developers' side: numbered places for whole saves, and a look at the companies' backups. It opens only to a key of its own,
/// and without one is closed.
/// </summary>
static class Workshop
{
    const int SlotsOfAPage = 15;

    public static object Slots(Call call)
    {
        long first = Call.Number(call.Body, "startIdx");
        return call.Data.Rows($"SELECT number, made, md5, title FROM slots WHERE number >= {first} AND number < {first + SlotsOfAPage} ORDER BY number",
            static row => new { id = row.GetInt64(0), cdate = Written(row.GetInt64(1), "yyyy/MM/dd HH:mm"), md5 = row.GetString(2), title = row.GetString(3) });
    }

    public static object TakeOut(Call call)
    {
        var (savedata, md5) = call.Data.First($"SELECT data, md5 FROM slots WHERE number = {Call.Number(call.Body, "id")}",
            static row => (row.GetString(0), row.GetString(1)));
        return savedata is null ? throw new Refusal(Fault.NoBackup) : new { savedata, md5 };
    }

    /// <summary>An empty save empties the place.</summary>
    public static object PutIn(Call call)
    {
        long number = Call.Number(call.Body, "no");
        var (data, md5) = Backups.Read(call);
        if (data == "")
            call.Data.Run($"DELETE FROM slots WHERE number = {number}");
        else
            call.Data.Run($"INSERT OR REPLACE INTO slots (number, made, md5, title, data) VALUES ({number}, {call.Now}, {md5}, {call.Name("title")}, {data})");
        return Call.Nothing;
    }

    /// <summary>Backups are known by when they were made. This server is all the environments there are.</summary>
    public static object BackupsOf(Call call)
    {
        var found = call.Data.Rows($"SELECT made, md5 FROM backups WHERE user = {call.Text("id")} ORDER BY id DESC",
            static row => new { Key = Key(row.GetInt64(0)), md5 = row.GetString(1) });
        return found.Count == 0 ? NothingFound : found;
    }

    public static object Backup(Call call)
    {
        string key = call.Text("sid");
        long id = call.Data.Rows($"SELECT id, made FROM backups WHERE user = {call.Text("id")} ORDER BY id", static row =>
            (Id: row.GetInt64(0), Made: row.GetInt64(1))).FindLast(backup => Key(backup.Made) == key).Id;
        return id == 0 ? NothingFound
            : call.Data.First($"SELECT md5, data FROM backups WHERE id = {id}", static row => new { md5 = row.GetString(0), savedata = row.GetString(1) })!;
    }

    /// <summary>The tools read this out of an answer that has succeeded.</summary>
    static readonly WholeAnswer NothingFound = new(new { errCode = (int)Fault.NoBackup });

    static string Key(long made) => Written(made, "yyMMddHHmmss") + ".bin";

    static string Written(long time, string form) => DateTimeOffset.FromUnixTimeSeconds(time).ToString(form, CultureInfo.InvariantCulture);
}
