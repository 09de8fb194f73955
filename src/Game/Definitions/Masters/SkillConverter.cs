using System.Text.Json;
using System.Text.Json.Serialization;
using Q8206.Definition;

namespace Q8206.Data;

/// <summary>Reads each skill with the record of its template.</summary>
internal sealed class SkillConverter : JsonConverter<MasterSkillData>
{
    /// <summary>In the order of <see cref="SkillTemplate"/>.</summary>
    static readonly Type[] Records =
    [
        typeof(MasterSkillDataMeteor), typeof(MasterSkillDataRecovery), typeof(MasterSkillDataBuff),
        typeof(MasterSkillDataCD_Reduction), typeof(MasterSkillDataOmnipotentAttack), typeof(MasterSkillDataShuriken),
        typeof(MasterSkillDataSuperDash), typeof(MasterSkillDataLaser), typeof(MasterSkillDataSummon),
        typeof(MasterSkillDataTimeStop), typeof(MasterSkillDataMother), typeof(MasterSkillDataClone),
        typeof(MasterSkillDataRotatingBall), typeof(MasterSkillDataVoice), typeof(MasterSkillDataMissile),
        typeof(MasterSkillDataThunder), typeof(MasterSkillDataPillar), typeof(MasterSkillDataPinball),
        typeof(MasterSkillDataDamageZone), typeof(MasterSkillDataPunch),
    ];

    public override MasterSkillData Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var row = JsonElement.ParseValue(ref reader);
        var template = row.TryGetProperty("b", out var number) ? number.GetInt32() : 0;
        return template >= 1 && template <= Records.Length
            ? (MasterSkillData)row.Deserialize(Records[template - 1], options)!
            : throw new JsonException($"There is no skill template {template}.");
    }

    public override void Write(Utf8JsonWriter writer, MasterSkillData value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, value.GetType(), options);
}
