using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataTimeStop : MasterSkillData<MasterSkillLevelDataTimeStop>
{
    public override IReadOnlyList<string> GetEffectNames(int level) => [];
}

public sealed record MasterSkillLevelDataTimeStop : MasterSkillLevelData
{
    [Key("a")] public float DurationTime { get; init; }

    internal override IReadOnlyList<object> Values => [DurationTime];
}

/// <summary>Foes wait, and nothing happens to us meanwhile.</summary>
public sealed class SkillTimeStop(MasterSkillDataTimeStop data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataTimeStop>(data, owner)
{
    /// <summary>All skills of this kind give the same cause: if two stop the time at once, it only stands still for longer.</summary>
    static readonly object Stillness = new();

    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.UsingSkill, Owner);
        foreach (var unit in Fight.Chara.AllAliveList)
            Fight.Buff.Add(unit, Stillness, Level.DurationTime, new(Invincible: 1));
        foreach (var foe in Fight.Enemy.EnemyUnitList)
            Fight.Buff.Add(foe, Stillness, Level.DurationTime, new(TimeScale: -1));
        Fight.Presenter.TimeStopped(Level.DurationTime);
    }
}
