using System.Text.Encodings.Web;
using System.Text.Json;

namespace Q8206.Network;

/// <summary>Converts records from and to the servers' JSON. Missing members keep their defaults.</summary>
static class Wire
{
    static readonly JsonSerializerOptions Form = new(JsonSerializerDefaults.Web) { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static T Read<T>(JsonElement data) => data.Deserialize<T>(Form) ?? throw new JsonException($"No {typeof(T).Name}");

    /// <summary>Reads a list that is a member of the answer.</summary>
    public static Func<JsonElement, List<T>> ListOf<T>(string name) => data => Read<List<T>>(data.GetProperty(name));

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Form);
}
