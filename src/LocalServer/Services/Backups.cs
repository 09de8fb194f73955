using System.Security.Cryptography;
using System.Text;

namespace LocalServer.Services;

/// <summary>Saves that the games leave for safe keeping. Nobody here looks into them.</summary>
static class Backups
{
    /// <summary>How many of each company are kept.</summary>
    const int Kept = 10;

    /// <summary>Companies send a copy after every trip and purchase. So that ten of them reach back, all but the newest lie this far apart.</summary>
    const long Apart = 60 * 60;

    /// <summary>The save that a request brings, if it has arrived whole.</summary>
    public static (string Data, string Md5) Read(Call call)
    {
        string data = call.Text("savedata"), md5 = call.Text("md5");
        return Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(data))) == md5 ? (data, md5) : throw new Refusal(Fault.BackupDamaged);
    }

    public static object Upload(Call call)
    {
        var (data, md5) = Read(call);
        // A slow copy must not take the place of the one after it, and one that comes again is no news. Earlier games do not number theirs.
        string run = call.OptionalText("run") ?? "";
        long number = run == "" ? 0 : Call.Number(call.Body, "number");
        if (run != "" && call.Data.Number($"SELECT COUNT(*) FROM backups WHERE user = {call.Caller} AND run = {run} AND number >= {number}") > 0)
            return Call.Nothing;
        Transfers.GiveUpOlder(call);
        var newest = call.Data.Rows($"SELECT id, made FROM backups WHERE user = {call.Caller} ORDER BY id DESC LIMIT 2", static row =>
            (Id: row.GetInt64(0), Made: row.GetInt64(1)));
        if (newest is [var last, var before] && last.Made - before.Made is >= 0 and < Apart)
            call.Data.Run($"DELETE FROM backups WHERE id = {last.Id}");
        call.Data.Run($"INSERT INTO backups (user, made, md5, data, run, number) VALUES ({call.Caller}, {call.Now}, {md5}, {data}, {run}, {number})");
        call.Data.Run($"DELETE FROM backups WHERE user = {call.Caller} AND id NOT IN (SELECT id FROM backups WHERE user = {call.Caller} ORDER BY id DESC LIMIT {Kept})");
        return Call.Nothing;
    }

    public static object Download(Call call)
    {
        var (savedata, etag) = call.Data.First($"SELECT data, md5 FROM backups WHERE user = {call.Caller} ORDER BY id DESC LIMIT 1", static row =>
            (row.GetString(0), row.GetString(1)));
        return savedata is null ? throw new Refusal(Fault.NoBackup) : new { savedata, etag };
    }

    /// <summary>A company goes on from its newest copy. What it has received since is not in there, so it can be taken once more.</summary>
    public static void OfferAgain(Call call, string user)
    {
        long copied = call.Data.Number($"SELECT MAX(made) FROM backups WHERE user = {user}");
        call.Data.Run($"UPDATE mail SET received = 0 WHERE user = {user} AND received > {copied}");
        call.Data.Run($"DELETE FROM receipts WHERE member = {user} AND received > {copied}");
    }
}
