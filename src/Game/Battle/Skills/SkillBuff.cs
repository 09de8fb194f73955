/*
 * Changes the values of several units for a limited time. The records hold the skill's numbers,
 * read from JSON under short keys. Execute picks the units by the data's target, with a sign that
 * is negative for foes, and Add hands each unit's amounts to the fight's buffs together with an
 * effect around it. Nothing here counts the time down: duration, cause and effect are passed on
 * with the values.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataBuff : MasterSkillData<MasterSkillLevelDataBuff>
{
    [Key("d")] public SkillBuffTarget Target { get; init; } = SkillBuffTarget.Group;

    protected override IReadOnlyList<object> GetValues(int level) => [.. base.GetValues(level), Target];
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
    internal override IReadOnlyList<object> Values => [DurationTime, Attack, Critical, MoveSpeed, Defense, LifeSteal, Recovery];
}

/// <summary>Makes our side stronger for a while, or the foes weaker. Everybody shows it as long as it lasts.</summary>
public sealed class SkillBuff(MasterSkillDataBuff data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataBuff>(data, owner)
{
    /// <summary>
    /// Taken from the skill's data, so it is the same for every owner of that skill.
    /// </summary>
    readonly object _cause = data.Id;

    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.UsingSkill, Owner);
        switch (data.Target)
        {
            case SkillBuffTarget.Enemy: Add(Fight.Enemy.EnemyUnitList, -1); break;
            case SkillBuffTarget.All: Add(Fight.Chara.AllAliveList, 1); break;
            // Only for his workers: the owner himself gets nothing.
            default: Add(Owner.Workers.Where(worker => worker.IsAlive), 1); break;
        }
    }

    void Add(IEnumerable<UnitBase> units, int sign)
    {
        foreach (var unit in units)
        {
            // Skills that show the same effect around a unit share it, and it goes with the last of them.
            var effect = Fight.Effects.FindShared(unit, Level.EffectName) ?? Fight.Effects.TakeFor(unit, Level.EffectName, this);
            // Counted from the unit that the effect follows. A shared effect plays its start
            // again, too.
            effect.Position = new(0, unit.HeightScale);
            effect.Appear();
            Fight.Buff.Add(unit, _cause, Level.DurationTime, ValuesFor(unit.Param, sign), effect);
        }
    }

    /// <summary>
    /// Attack and MoveSpeed are percentages of the unit's own values at the moment of use; the
    /// others do not depend on the unit. Attack is cut to a whole number before the sign is
    /// applied: 15 percent of 50 is 7.5, so ours gain 7 and foes lose 7.
    /// </summary>
    BuffValues ValuesFor(ParameterBase unit, int sign) => new((int)(Level.Attack * unit.Attack * 0.01f) * sign, Level.Critical * sign,
        unit.MoveSpeed * Level.MoveSpeed * 0.01f * sign, Level.Defense * sign, Level.LifeSteal * 0.01f * sign, Level.Recovery * 0.01f * sign,
        Level.Invincible * sign);
}
