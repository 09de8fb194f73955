using System.Text.Json.Serialization;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>
/// A skill. Each <see cref="SkillTemplate"/> has a record of its own, with what is the same at every level; what changes
/// with the level stands in a row for each. An employee's skill is as high as his class step.
/// Times are in seconds, angles in degrees.
/// </summary>
public abstract record MasterSkillData : MasterDataBase
{
    [Key("a"), JsonPropertyOrder(-3)] public uint Id { get; init; }
    [Key("b"), JsonPropertyOrder(-2)] public SkillTemplate Template { get; init; } = SkillTemplate.Meteor;
    [Key("c"), JsonPropertyOrder(-1)] public SkillCategory Category { get; init; } = SkillCategory.Attack;

    public string GetName() => Localization.GetText(LocalizeSheet.SkillName, (int)Id) ?? "";

    /// <summary>
    /// What the skill does. The text can have places for numbers: category, strength, the three times below, and then what else a level of this
    /// template has.
    /// </summary>
    public string GetDetail(int level)
    {
        IReadOnlyList<object> values = GetValues(level);
        return string.Format(Localization.GetText(LocalizeSheet.SkillDetail, (int)Id) ?? "",
            [Category, values[0], CoolDown(level), StartCool(level), UseTimes(level), .. values.Skip(1)]);
    }

    /// <summary>Strength first.</summary>
    protected abstract IReadOnlyList<object> GetValues(int level);

    /// <summary>The plate with the skill's own sign, among the icons of screens.</summary>
    [JsonIgnore] public string Plate => $"skill-{Template}";

    /// <summary>Names of the effects that the skill shows, to be loaded before a battle.</summary>
    public abstract IReadOnlyList<string> GetEffectNames(int level);

    /// <summary>Seconds between two uses.</summary>
    public abstract float CoolDown(int level);

    /// <summary>Seconds before the first use on a trip.</summary>
    public abstract float StartCool(int level);

    /// <summary>Uses on a trip; 0 for any number.</summary>
    public abstract int UseTimes(int level);
}

/// <summary>A skill with its levels.</summary>
public abstract record MasterSkillData<TLevel> : MasterSkillData where TLevel : MasterSkillLevelData
{
    /// <summary>One row for each level, from the first.</summary>
    [Key("lv"), JsonPropertyOrder(1)] public IReadOnlyList<TLevel> Levels { get; init; } = [];

    /// <summary>The row of a level, 1 for the first. A level that the skill does not have is out of range.</summary>
    public TLevel GetLvData(int level) => level >= 1 && level <= Levels.Count
        ? Levels[level - 1]
        : throw new ArgumentOutOfRangeException(nameof(level), level, $"Skill {Id} has {Levels.Count} levels.");

    public override float CoolDown(int level) => GetLvData(level).CoolDown;
    public override float StartCool(int level) => GetLvData(level).StartCool;
    public override int UseTimes(int level) => GetLvData(level).UseTimes;
    public override IReadOnlyList<string> GetEffectNames(int level) => GetLvData(level).EffectNames;
    protected override IReadOnlyList<object> GetValues(int level) => GetLvData(level).Values;
}

/// <summary>What every skill has at each level.</summary>
public abstract record MasterSkillLevelData
{
    [Key("b")] public float CoolDown { get; init; }
    [Key("c")] public float StartCool { get; init; }
    [Key("d")] public int UseTimes { get; init; }

    internal virtual IReadOnlyList<string> EffectNames => [];

    /// <summary>What a text can say of the level: how strong it is, and then the rest.</summary>
    internal abstract IReadOnlyList<object> Values { get; }
}

/// <summary>A level of a skill that hurts enemies.</summary>
public abstract record MasterSkillHitData : MasterSkillLevelData
{
    [Key("a")] public float DamageRate { get; init; }
    [Key("h")] public float KnockbackX { get; init; }
    [Key("i")] public float KnockbackY { get; init; }
    [Key("j")] public ExtraDamage ExtraDamageType { get; init; }
    [Key("k")] public float ExtraDamageRate { get; init; }

    internal sealed override IReadOnlyList<object> Values => [DamageRate, .. Extent, ExtraDamageRate];

    /// <summary>How much of it there is, and for how long.</summary>
    internal virtual IReadOnlyList<object> Extent => [];
}

/// <summary>A level of a skill that hurts enemies with an effect of the level's own.</summary>
public abstract record MasterSkillEffectData : MasterSkillHitData
{
    [Key("e")] public string EffectName { get; init; } = "";

    internal override IReadOnlyList<string> EffectNames => [EffectName];
}
