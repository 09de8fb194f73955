using System.Collections;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Q8206.Data;

/// <summary>Records and lists of records as the texts that stand under the keys of the save files.</summary>
internal static class SaveText
{
    static readonly JsonSerializerOptions Options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new PositionConverter(), new TextConverter(), new FlagConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepLists } },
    };

    /// <summary>No list of a record is ever absent: where null was stored, the empty one stays with which the record was made.</summary>
    static void KeepLists(JsonTypeInfo type)
    {
        foreach (var property in type.Properties)
            if (property.PropertyType.IsAssignableTo(typeof(IList)) && property.Set is { } set)
                property.Set = (record, list) =>
                {
                    if (list is not null)
                        set(record, list);
                };
    }

    public static List<T> ReadList<T>(string text) => text == "" ? [] : Read<Serialization<T>>(text).Target;

    public static string WriteList<T>(IEnumerable<T> list) => Write(new Serialization<T> { Target = [.. list] });

    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, Options) ?? throw new JsonException($"No {typeof(T).Name}: {text}");

    public static string Write<T>(T record) => JsonSerializer.Serialize(record, Options);

    /// <summary>A number that is no member reads as the first one.</summary>
    public static T Known<T>(this T value) where T : struct, Enum => Enum.IsDefined(value) ? value : default;

    /// <summary>Reads null as the empty text.</summary>
    sealed class TextConverter : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString() ?? "";

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }

    /// <summary>Flags are bytes, of which any but 0 counts as set. So does a number that is too large for one.</summary>
    sealed class FlagConverter : JsonConverter<byte>
    {
        public override byte Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TryGetByte(out byte flag) ? flag : (byte)1;

        public override void Write(Utf8JsonWriter writer, byte value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    }

    sealed class PositionConverter : JsonConverter<Vector2>
    {
        readonly record struct Position(float x, float y);

        public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<Position>(ref reader) is var (x, y) ? new(x, y) : default;

        public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, new Position(value.X, value.Y));
    }
}
