using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Q8206.Data;

/// <summary>Records and lists of records as the texts that stand under the keys of the save files.</summary>
internal static class SaveText
{
    static readonly JsonSerializerOptions Options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new PositionConverter() },
    };

    public static List<T> ReadList<T>(string text) => text == "" ? [] : Read<Serialization<T>>(text).Target ?? throw new JsonException($"No list: {text}");

    public static string WriteList<T>(IEnumerable<T> list) => Write(new Serialization<T> { Target = [.. list] });

    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException($"No {typeof(T).Name}: {text}");

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    /// <summary>A number that is no member reads as the first one.</summary>
    public static T Known<T>(this T value) where T : struct, Enum => Enum.IsDefined(value) ? value : default;

    sealed class PositionConverter : JsonConverter<Vector2>
    {
        readonly record struct Position(float x, float y);

        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<Position>(ref reader) is var (x, y) ? new(x, y) : default;

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new Position(value.X, value.Y));
    }
}
