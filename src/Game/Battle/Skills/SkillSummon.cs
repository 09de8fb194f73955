/*
 * Calls Count helpers to the owner's place when the skill is used. Execute asks CreateParameter
 * for the values of each helper and hands them to the fight's guests together with the figure's
 * name, the owner's X, the duration and the effect. The level record holds the numbers that
 * CreateParameter combines with the owner's own.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataSummon : MasterSkillData<MasterSkillLevelDataSummon>
{
    /// <summary>The figure of whoever is called.</summary>
    public string GetAssetFullPath(int level) => GetLvData(level).AssetFullPath;
}

public sealed record MasterSkillLevelDataSummon : MasterSkillLevelData
{
    [Key("a")] public float DurationTime { get; init; }
    [Key("e")] public string AssetFullPath { get; init; } = "";
    /// <summary>
    /// The figure is named after the folder that holds the asset: "Units/Bear/figure.asset" gives
    /// "Bear".
    /// </summary>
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
    internal override IReadOnlyList<object> Values => [DurationTime];
}

/// <summary>Calls helpers who grow with their owner and have a share of his health and strength.</summary>
public sealed class SkillSummon(MasterSkillDataSummon data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataSummon>(data, owner)
{
    protected override void Execute()
    {
        for (int i = 0; i < Level.Count; i++)
            Fight.Guests.CallHelper(Level.FigureName, CreateParameter(), new(Owner.Position.X, Level.DurationTime, Level.EffectName));
    }

    /// <summary>
    /// Runs once for each helper, so each gets a parameter object of its own.
    /// </summary>
    ParameterBase CreateParameter()
    {
        var of = Owner.Param;
        int level = Owner.Data.WorldSave.Level;
        // With BaseHp 100, UpHp 10, level 5, a rate of 15 and an owner's MaxHp of 250 this is 100
        // + 50 + 37 = 187: the cast cuts only the inherited 37.5. It counts from MaxHp, so a
        // wounded owner's helpers are no weaker.
        int hp = Level.BaseHp + Level.UpHp * level + (int)(Level.InheritedHpRate * of.MaxHp * 0.01f);
        // LifeSteal and Recovery are turned from percent into shares here, while Critical and the
        // knockback rates are passed on as they stand.
        return new()
        {
            Hp = hp, MaxHp = hp,
            Attack = Level.BaseAttack + Level.UpAttack * level + (int)(Level.InheritedAttackRate * of.Attack * 0.01f),
            Critical = Level.Critical, MoveSpeed = Level.MoveSpeed, Defense = Level.Defense,
            HitbackRate = Level.HitbackRate, KnockbackRateX = Level.KnockbackRateX, KnockbackRateY = Level.KnockbackRateY,
            LifeSteal = Level.LifeSteal * 0.01f, Recovery = Level.Recovery * 0.01f,
            EnemyTypeDic = of.EnemyTypeDic, GoldUpBuff = of.GoldUpBuff, TreasureUpBuff = of.TreasureUpBuff,
        };
    }
}
