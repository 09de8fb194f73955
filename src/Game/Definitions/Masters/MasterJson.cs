using System.Text.Json;
using System.Text.Json.Serialization;

namespace Q8206.Data;

/// <summary>
/// How the tables are read and written: enumerations and flags are numbers. A number that is no member of its
/// enumeration reads as the first member, except where a property takes any number; any number but 0 is a set flag,
/// except where only 1 is.
/// </summary>
public static class MasterJson
{
    public static readonly JsonSerializerOptions Options = new()
    {
        IgnoreReadOnlyProperties = true,
        Converters = { new MemberConverter(), new FlagConverter(), new SkillConverter(), new ColourConverter() },
    };

    /// <summary>The rows of a table or map: {"target":[…]}, or the bare list that the skills are.</summary>
    public static List<T> Read<T>(string text) => text is ['[', ..]
        ? JsonSerializer.Deserialize<List<T>>(text, Options)!
        : JsonSerializer.Deserialize<Serialization<T>>(text, Options)!.Target;

    sealed class FlagConverter : JsonConverter<bool>
    {
        public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.GetInt32() != 0;

        public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(value ? 1 : 0);
    }

    sealed class MemberConverter : JsonConverterFactory
    {
        public override bool CanConvert(Type type) => type.IsEnum;

        public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
            (JsonConverter)Activator.CreateInstance(typeof(MemberConverter<>).MakeGenericType(type))!;
    }

    sealed class MemberConverter<T> : JsonConverter<T> where T : struct, Enum
    {
        static readonly Dictionary<int, T> Members =
            Enum.GetValues<T>().ToDictionary(member => Convert.ToInt32(member));

        static readonly T First = Members[Members.Keys.Min()];

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Members.GetValueOrDefault(reader.GetInt32(), First);

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(Convert.ToInt32(value));
    }
}

/// <summary>For flags that only a stored 1 sets.</summary>
internal sealed class OnlyOneConverter : JsonConverter<bool>
{
    public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.GetInt32() == 1;

    public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) =>
        writer.WriteNumberValue(value ? 1 : 0);
}
