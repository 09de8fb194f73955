/*
 * Picks the concrete record for a skill by its template number, so that mixed skills can be read
 * through their abstract base.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using Q8206.World.Battle;

namespace Q8206.Data;

/// <summary>Reads each skill with the record of its template.</summary>
internal sealed class SkillConverter : JsonConverter<MasterSkillData>
{
    public override MasterSkillData Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var row = JsonElement.ParseValue(ref reader);
        // A row without a template number counts as template 0.
        var template = (SkillTemplate)(row.TryGetProperty("b", out var number) ? number.GetInt32() : 0);
        return SkillTemplates.All.TryGetValue(template, out var known)
            ? (MasterSkillData)row.Deserialize(known.Record, options)!
            : throw new JsonException($"There is no skill template {template}.");
    }

    /// <summary>
    /// The runtime type brings in the derived record's properties; naming the base type would lead
    /// back into this converter endlessly.
    /// </summary>
    public override void Write(Utf8JsonWriter writer, MasterSkillData value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, value.GetType(), options);
}
