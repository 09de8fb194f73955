using System.IO.Compression;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace LocalServer.Services;

/// <summary>Mail to companies, with things to take out of it. The games pay these out; here it is noted who has had them.</summary>
static class Mailbox
{
    static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static object Count(Call call) => new
    {
        count = call.Data.Number($"SELECT COUNT(*) FROM mail WHERE user = {call.Caller} AND received = 0 AND expires > {call.Now}"),
        isForce = false,
    };

    /// <summary>Newest first, as the games show them. The list can be long, so it travels packed.</summary>
    public static object List(Call call)
    {
        call.Data.Run($"UPDATE mail SET listed = 1 WHERE user = {call.Caller} AND received = 0 AND listed = 0 AND expires > {call.Now} AND expires < {Never}");
        var mail = call.Data.Rows($"SELECT occasion, in_bulk, expires, granted, items, texts FROM mail WHERE user = {call.Caller} AND received = 0 AND expires > {call.Now} ORDER BY granted DESC, id DESC", row => new JsonObject
        {
            ["id"] = row.GetString(0),
            ["cr"] = row.GetBoolean(1),
            ["expDiff"] = row.GetInt64(2) == Never ? -1 : row.GetInt64(2) - call.Now,
            ["gt"] = row.GetInt64(3),
            ["local"] = 0,
            ["items"] = JsonNode.Parse(row.GetString(4)),
            ["message"] = JsonNode.Parse(row.GetString(5)),
        });
        var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            zlib.Write(Encoding.UTF8.GetBytes(new JsonObject { ["mbox"] = new JsonArray([.. mail]) }.ToJsonString(Plain)));
        return new { json = Convert.ToBase64String(packed.ToArray()) };
    }

    public const long Never = long.MaxValue;

    /// <summary>
    /// A receipt whose answer got lost comes again and succeeds again. Mail that ran out while the player was reading it is still his.
    /// </summary>
    public static object Receive(Call call)
    {
        foreach (string name in call.List("items").Select(static item => item.ToString()).Distinct())
        {
            // Games that were closed in between may still name a letter by the number that it had for them.
            long number = long.TryParse(name, out long old) ? old : 0;
            var (id, expires, received, isListed) = call.Data.First(
                $"SELECT id, expires, received, listed FROM mail WHERE user = {call.Caller} AND (occasion = {name} OR id = {number})",
                static row => (row.GetInt64(0), row.GetInt64(1), row.GetInt64(2), row.GetBoolean(3)));
            if (id == 0)
                throw new Refusal(Fault.UnknownMail);
            if (received != 0)
                continue;
            if (expires <= call.Now && !isListed)
                throw new Refusal(Fault.MailExpired);
            call.Data.Run($"UPDATE mail SET received = {call.Now} WHERE id = {id}");
        }
        return Call.Nothing;
    }
}
