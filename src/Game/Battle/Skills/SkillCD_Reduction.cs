/*
 * Takes a fixed number of seconds off the cool-down of every other skill in the fight, as soon as
 * it is used.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataCD_Reduction : MasterSkillData<MasterSkillLevelDataCD_Reduction>
{
    public override IReadOnlyList<string> GetEffectNames(int level) => [];
}

public sealed record MasterSkillLevelDataCD_Reduction : MasterSkillLevelData
{
    [Key("a")] public float FastForward { get; init; }

    internal override IReadOnlyList<object> Values => [FastForward];
}

/// <summary>Makes the skills of all colleagues ready sooner, also those of the fallen.</summary>
public sealed class SkillCD_Reduction(MasterSkillDataCD_Reduction data, CharacterUnit owner)
    : SkillBase<MasterSkillLevelDataCD_Reduction>(data, owner)
{
    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.UsingSkill, Owner);
        // Its own new cool-down was set before Execute ran, and must stay whole. With FastForward
        // 5, a wait of 8 becomes 3, and one of 3 stops at 0 and raises OnSkillCoolReset.
        foreach (var skill in Fight.Skill.SkillList)
            if (skill != this)
                skill.DoCoolDownReduction(Level.FastForward);
    }
}
