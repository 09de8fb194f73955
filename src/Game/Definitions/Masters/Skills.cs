using System.Text.Json.Serialization;
using Q8206.Definition;
using Q8206.Util;
using Stage;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>
/// A skill. Each <see cref="SkillTemplate"/> has a record of its own, with what is the same at every level; what changes
/// with the level stands in a row for each. An employee's skill is as high as his class step.
/// </summary>
public abstract record MasterSkillData : MasterDataBase
{
    [Key("a"), JsonPropertyOrder(-3)] public uint Id { get; init; }
    [Key("b"), JsonPropertyOrder(-2)] public SkillTemplate Template { get; init; } = SkillTemplate.Meteor;
    [Key("c"), JsonPropertyOrder(-1)] public SkillCategory Category { get; init; } = SkillCategory.Attack;

    public string GetName() => Localization.GetText(LocalizeSheet.SkillName, (int)Id) ?? "";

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
}

/// <summary>What every skill has at each level.</summary>
public abstract record MasterSkillLevelData
{
    [Key("b")] public float CoolDown { get; init; }
    [Key("c")] public float StartCool { get; init; }
    [Key("d")] public int UseTimes { get; init; }

    internal virtual IReadOnlyList<string> EffectNames => [];
}

/// <summary>A level of a skill that hurts enemies.</summary>
public abstract record MasterSkillHitData : MasterSkillLevelData
{
    [Key("a")] public float DamageRate { get; init; }
    [Key("h")] public float KnockbackX { get; init; }
    [Key("i")] public float KnockbackY { get; init; }
    [Key("j")] public ExtraDamage ExtraDamageType { get; init; }
    [Key("k")] public float ExtraDamageRate { get; init; }
}

/// <summary>A level of a skill that hurts enemies with an effect of the level's own.</summary>
public abstract record MasterSkillEffectData : MasterSkillHitData
{
    [Key("e")] public string EffectName { get; init; } = "";

    internal override IReadOnlyList<string> EffectNames => [EffectName];
}

// The templates, each with its levels. Times are in seconds, angles in degrees.

public sealed record MasterSkillDataMeteor : MasterSkillData<MasterSkillLevelDataMeteor>
{
    [Key("d")] public float Height { get; init; }
    [Key("e")] public float Angle { get; init; }
    [Key("f")] public float FallTime { get; init; }
    [Key("g")] public float Delay { get; init; }
    [Key("h")] public Ease Curve { get; init; }
}

public sealed record MasterSkillLevelDataMeteor : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float Range { get; init; }
}

public sealed record MasterSkillDataRecovery : MasterSkillData<MasterSkillLevelDataRecovery>
{
    [Key("d")] public SkillTarget Target { get; init; } = SkillTarget.Group;
}

public sealed record MasterSkillLevelDataRecovery : MasterSkillLevelData
{
    /// <summary>Percent.</summary>
    [Key("a")] public float HealRate { get; init; }
    [Key("e")] public string EffectName { get; init; } = "";
    [Key("f")] public bool IsRevival { get; init; }

    internal override IReadOnlyList<string> EffectNames => [EffectName];
}

public sealed record MasterSkillDataBuff : MasterSkillData<MasterSkillLevelDataBuff>
{
    [Key("d")] public SkillBuffTarget Target { get; init; } = SkillBuffTarget.Group;
}

public sealed record MasterSkillLevelDataBuff : MasterSkillLevelData
{
    [Key("a")] public float DurationTime { get; init; }
    [Key("e")] public string EffectName { get; init; } = "";
    [Key("f")] public float Attack { get; init; }
    [Key("g")] public float Critical { get; init; }
    [Key("h")] public float MoveSpeed { get; init; }
    [Key("i")] public int Defense { get; init; }
    [Key("j")] public float LifeSteal { get; init; }
    [Key("k")] public float Recovery { get; init; }
    [Key("l")] public sbyte Invincible { get; init; }

    internal override IReadOnlyList<string> EffectNames => [EffectName];
}

public sealed record MasterSkillDataCD_Reduction : MasterSkillData<MasterSkillLevelDataCD_Reduction>
{
    public override IReadOnlyList<string> GetEffectNames(int level) => [];
}

public sealed record MasterSkillLevelDataCD_Reduction : MasterSkillLevelData
{
    [Key("a")] public float FastForward { get; init; }
}

public sealed record MasterSkillDataOmnipotentAttack : MasterSkillData<MasterSkillLevelDataOmnipotentAttack>
{
    [Key("d")] public SkillSpawnPosition SpawnPos { get; init; } = SkillSpawnPosition.ScreenCenter;
}

public sealed record MasterSkillLevelDataOmnipotentAttack : MasterSkillEffectData;

public sealed record MasterSkillDataShuriken : MasterSkillData<MasterSkillLevelDataShuriken>
{
    [Key("d")] public float CenterAngle { get; init; }
    [Key("e")] public float RangeAngle { get; init; }
    [Key("f")] public float UpDistance { get; init; }
    [Key("g")] public float DownDistanceRate { get; init; }
    [Key("h")] public float UpTime { get; init; }
    [Key("i")] public float DownTime { get; init; }
    [Key("j")] public Ease CurveUp { get; init; }
    [Key("k")] public Ease CurveDown { get; init; }
    [Key("l")] public float Delay { get; init; }
    [Key("m")] public float RotateSpeed { get; init; }
    [Key("n")] public bool HitOnce { get; init; }
}

public sealed record MasterSkillLevelDataShuriken : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
}

public sealed record MasterSkillDataSuperDash : MasterSkillData<MasterSkillLevelDataSuperDash>
{
    [Key("d")] public KonckbackLevel Konckback { get; init; }
}

public sealed record MasterSkillLevelDataSuperDash : MasterSkillEffectData
{
    [Key("f")] public float MoveSpeed { get; init; }
}

public sealed record MasterSkillDataLaser : MasterSkillData<MasterSkillLevelDataLaser>
{
    [Key("d")] public float Width { get; init; }
    [Key("e")] public string LaserTextureName { get; init; } = "";
    [Key("f")] public Rgba LaserTextureColor { get; init; }
    [Key("g")] public string NoiseTextureName { get; init; } = "";
    [Key("h")] public Rgba NoiseTextureColor { get; init; }
    [Key("j")] public float NoiseSpeed { get; init; }
    [Key("k")] public string HeadEffectName { get; init; } = "";
    [Key("l")] public string TrailEffectName { get; init; } = "";
    [Key("m")] public string HitEffectName { get; init; } = "";
    [Key("n")] public bool IsHitFirstOne { get; init; }

    public override IReadOnlyList<string> GetEffectNames(int level) =>
        [LaserTextureName, NoiseTextureName, HeadEffectName, TrailEffectName, HitEffectName];
}

public sealed record MasterSkillLevelDataLaser : MasterSkillHitData
{
    [Key("e")] public float DurationTime { get; init; }
    [Key("f")] public float Length { get; init; }
}

public sealed record MasterSkillDataSummon : MasterSkillData<MasterSkillLevelDataSummon>;

public sealed record MasterSkillLevelDataSummon : MasterSkillLevelData
{
    [Key("a")] public float DurationTime { get; init; }
    [Key("e")] public string AssetFullPath { get; init; } = "";
    internal string FigureName => Path.GetFileName(Path.GetDirectoryName(AssetFullPath)!);
    [Key("e1")] public string EffectName { get; init; } = "";
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float InheritedHpRate { get; init; }
    [Key("h")] public float InheritedAttackRate { get; init; }
    [Key("j")] public int BaseHp { get; init; }
    [Key("k")] public int BaseAttack { get; init; }
    [Key("l")] public int UpHp { get; init; }
    [Key("m")] public int UpAttack { get; init; }
    [Key("n")] public float Critical { get; init; }
    [Key("o")] public float MoveSpeed { get; init; }
    [Key("p")] public float HitbackRate { get; init; }
    [Key("q")] public float KnockbackRateX { get; init; }
    [Key("r")] public float KnockbackRateY { get; init; }
    [Key("s")] public int Defense { get; init; }
    [Key("t")] public float LifeSteal { get; init; }
    [Key("u")] public float Recovery { get; init; }

    internal override IReadOnlyList<string> EffectNames => [EffectName];
}

public sealed record MasterSkillDataTimeStop : MasterSkillData<MasterSkillLevelDataTimeStop>
{
    public override IReadOnlyList<string> GetEffectNames(int level) => [];
}

public sealed record MasterSkillLevelDataTimeStop : MasterSkillLevelData
{
    [Key("a")] public float DurationTime { get; init; }
}

public sealed record MasterSkillDataMother : MasterSkillData<MasterSkillLevelDataMother>
{
    [Key("d")] public float Delay { get; init; }
    [Key("e")] public float MoveSpeed { get; init; }
    [Key("f")] public KonckbackLevel Konckback { get; init; }
    [Key("g")] public string SpawnEffectName { get; init; } = "";
    [Key("h")] public float SpawnEventTime { get; init; }

    public override IReadOnlyList<string> GetEffectNames(int level) => [GetLvData(level).EffectName, SpawnEffectName];
}

public sealed record MasterSkillLevelDataMother : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float Distance { get; init; }
}

public sealed record MasterSkillDataClone : MasterSkillData<MasterSkillLevelDataClone>
{
    [Key("d")] public SkillTarget Target { get; init; } = SkillTarget.Group;
}

public sealed record MasterSkillLevelDataClone : MasterSkillLevelData
{
    [Key("a")] public float DurationTime { get; init; }
    [Key("e")] public int Count { get => Math.Max(field, 1); init; }
    [Key("e1")] public string EffectName { get; init; } = "";
    [Key("f")] public float InheritedHpRate { get; init; }
    [Key("g")] public float InheritedAttackRate { get; init; }

    internal override IReadOnlyList<string> EffectNames => [EffectName];
}

public sealed record MasterSkillDataRotatingBall : MasterSkillData<MasterSkillLevelDataRotatingBall>
{
    [Key("d")] public float RotateSpeed { get; init; }
    [Key("e")] public Ease Curve { get; init; }
}

public sealed record MasterSkillLevelDataRotatingBall : MasterSkillEffectData
{
    [Key("l")] public int Count { get; init; }
    [Key("m")] public float DurationTime { get; init; }
    [Key("n")] public float ScalingTime { get; init; }
    [Key("o")] public float Distance { get; init; }
}

public sealed record MasterSkillDataVoice : MasterSkillData<MasterSkillLevelDataVoice>
{
    [Key("d")] public SkillSpawnPosition SpawnPos { get; init; } = SkillSpawnPosition.ScreenCenter;
}

public sealed record MasterSkillLevelDataVoice : MasterSkillEffectData;

public sealed record MasterSkillDataMissile : MasterSkillData<MasterSkillLevelDataMissile>
{
    [Key("d")] public float MoveSpeed { get; init; }
    [Key("e")] public float EmitDelay { get; init; }
    [Key("f")] public float Scale { get; init; }
}

public sealed record MasterSkillLevelDataMissile : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    /// <summary>Missiles that fly at once.</summary>
    [Key("g")] public int EmitMaxCount { get => Math.Min(field, Count); init; }
}

public sealed record MasterSkillDataThunder : MasterSkillData<MasterSkillLevelDataThunder>
{
    [Key("d")] public float DelayOverall { get; init; }
    [Key("e")] public float Delay { get; init; }
    [Key("f")] public int LoopCount { get; init; }
    [Key("g")] public float LoopDelay { get; init; }
    [Key("h")] public bool Tracking { get; init; }
}

public sealed record MasterSkillLevelDataThunder : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float Range { get; init; }
}

public sealed record MasterSkillDataPillar : MasterSkillData<MasterSkillLevelDataPillar>
{
    [Key("d")] public SkillSpawnPosition SpawnPos { get; init; } = SkillSpawnPosition.ScreenCenter;
    [Key("e")] public float ColumnDelay { get; init; }
    [Key("f")] public float RowDelay { get; init; }
    /// <summary>How far a pillar can stand from its place.</summary>
    [Key("g")] public float Random { get; init; }
}

public sealed record MasterSkillLevelDataPillar : MasterSkillEffectData
{
    [Key("l")] public int Column { get => Math.Max(field, 1); init; }
    [Key("m")] public float ColumnSpace { get; init; }
    [Key("n")] public int Row { get => Math.Max(field, 1); init; }
    [Key("o")] public float RowSpace { get; init; }
}

public sealed record MasterSkillDataPinball : MasterSkillData<MasterSkillLevelDataPinball>
{
    [Key("d")] public float MoveSpeed { get; init; }
    [Key("e")] public float Delay { get; init; }
}

public sealed record MasterSkillLevelDataPinball : MasterSkillEffectData
{
    [Key("f")] public int Times { get; init; }
    [Key("g")] public int Count { get => Math.Max(field, 1); init; }
}

public sealed record MasterSkillDataDamageZone : MasterSkillData<MasterSkillLevelDataDamageZone>;

public sealed record MasterSkillLevelDataDamageZone : MasterSkillEffectData
{
    [Key("l")] public float DurationTime { get; init; }
    [Key("m")] public float Range { get; init; }
    [Key("o")] public int Count { get; init; }
    [Key("p")] public float Scale { get; init; }
}

public sealed record MasterSkillDataPunch : MasterSkillData<MasterSkillLevelDataPunch>;

public sealed record MasterSkillLevelDataPunch : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float Time { get; init; }
}
