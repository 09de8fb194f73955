using System.Text.Encodings.Web;
using System.Text.Json;

namespace Q8206.Network;

/// <summary>Records as the servers write them: by the names of their members, whatever is missing at its default.</summary>
static class Wire
{
    static readonly JsonSerializerOptions Form = new(JsonSerializerDefaults.Web) { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static T Read<T>(JsonElement data) => data.Deserialize<T>(Form) ?? throw new JsonException($"No {typeof(T).Name}");

    /// <summary>A reader for a list that stands under a name.</summary>
    public static Func<JsonElement, List<T>> ListOf<T>(string name) => data => Read<List<T>>(data.GetProperty(name));

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Form);
}
