using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Q8206.Data;

/// <summary>
/// A colour as on a web page, without the sign in front: red, green, blue and perhaps opacity, with one or two digits
/// each. Any other text is white.
/// </summary>
internal sealed class ColourConverter : JsonConverter<Rgba>
{
    public override Rgba Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var text = reader.GetString() ?? "";
        if (text.Length is 3 or 4)
            text = string.Concat(text.Select(digit => $"{digit}{digit}"));
        if (text.Length is 6)
            text += "ff";
        if (text.Length != 8 || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgba))
            return Rgba.White;
        return Rgba.Of(Part(24), Part(16), Part(8), Part(0));

        float Part(int shift) => (rgba >> shift & 255) / 255f;
    }

    public override void Write(Utf8JsonWriter writer, Rgba value, JsonSerializerOptions options) =>
        writer.WriteStringValue($"{value.R:x2}{value.G:x2}{value.B:x2}{value.A:x2}");
}
