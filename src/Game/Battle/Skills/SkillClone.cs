/*
 * Calls temporary doubles of living people, each with a share of the original's health and attack.
 * Execute chooses between the whole team with its workers and only the owner with his. It then
 * asks the fight's guests for each double, passing on where it appears, how long it lasts and its
 * effect.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataClone : MasterSkillData<MasterSkillLevelDataClone>
{
    [Key("d")] public SkillTarget Target { get; init; } = SkillTarget.Group;
}

public sealed record MasterSkillLevelDataClone : MasterSkillLevelData
{
    [Key("a")] public float DurationTime { get; init; }
    /// <summary>
    /// At least 1, so data without a count, or with 0, still gives one double.
    /// </summary>
    [Key("e")] public int Count { get => Math.Max(field, 1); init; }
    [Key("e1")] public string EffectName { get; init; } = "";
    [Key("f")] public float InheritedHpRate { get; init; }
    [Key("g")] public float InheritedAttackRate { get; init; }

    internal override IReadOnlyList<string> EffectNames => [EffectName];
    internal override IReadOnlyList<object> Values => [DurationTime];
}

/// <summary>Everybody is there twice for a while.</summary>
public sealed class SkillClone(MasterSkillDataClone data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataClone>(data, owner)
{
    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.UsingSkill, Owner);
        var team = Fight.Chara.CharaUnitList;
        // Gathered into a list of its own before the first call, so people who join the team
        // meanwhile are not doubled in turn.
        IEnumerable<CharacterBase> people = data.Target is SkillTarget.All
            ? [.. team, .. team.SelectMany(chara => chara.Workers)]
            : [Owner, .. Owner.Workers];
        foreach (var unit in people)
            for (int i = 0; i < Level.Count && unit.IsAlive; i++)
                Fight.Guests.CallDouble(unit, Level.InheritedHpRate * 0.01f, Level.InheritedAttackRate * 0.01f,
                    new(unit.Position.X, Level.DurationTime, Level.EffectName));
    }
}
