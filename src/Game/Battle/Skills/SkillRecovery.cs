/*
 * Gives health to the owner's side, either by healing or by revival, as the level decides. IsOfUse
 * tells whether a use would help, which the automatic start asks before it calls Execute. Execute
 * then picks the units, works out the health for each, and shows the effect on those that accepted
 * it.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataRecovery : MasterSkillData<MasterSkillLevelDataRecovery>
{
    [Key("d")] public SkillTarget Target { get; init; } = SkillTarget.Group;

    protected override IReadOnlyList<object> GetValues(int level) => [.. base.GetValues(level), Target];
}

public sealed record MasterSkillLevelDataRecovery : MasterSkillLevelData
{
    /// <summary>Percent.</summary>
    [Key("a")] public float HealRate { get; init; }
    [Key("e")] public string EffectName { get; init; } = "";
    [Key("f")] public bool IsRevival { get; init; }

    internal override IReadOnlyList<string> EffectNames => [EffectName];
    internal override IReadOnlyList<object> Values => [HealRate];
}

/// <summary>Heals our side, or brings the fallen back.</summary>
public sealed class SkillRecovery(MasterSkillDataRecovery data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataRecovery>(data, owner)
{
    /// <summary>Whom it can bring back.</summary>
    readonly CharacterBase[] _team = data.Target is SkillTarget.All
        ? [.. owner.Fight.Chara.CharaUnitList, .. owner.Fight.Chara.CharaUnitList.SelectMany(static chara => chara.Workers)]
        : [.. owner.Workers];

    /// <summary>
    /// Healing counts as useful even at full health; a revival needs somebody fallen in the team.
    /// </summary>
    public override bool IsOfUse => !Level.IsRevival || Array.Exists(_team, static unit => !unit.IsAlive);

    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.Heal, Owner);
        // A revival goes through the fixed team, which without the target All holds the owner's
        // workers but not himself. Healing looks up its units anew at each use, and includes him.
        IEnumerable<CharacterBase> units = Level.IsRevival ? _team
            : data.Target is SkillTarget.All ? Fight.Chara.AllAliveList : [Owner, .. Owner.Workers];
        foreach (var unit in units)
        {
            // A rate of 25 gives 100 to a unit with 400 at most; 1 percent of 50 would be 0.5 and
            // is raised to 1.
            float hp = Math.Max(Level.HealRate * unit.Param.MaxHp * 0.01f, 1);
            if (Level.IsRevival ? unit.Revival(hp) : unit.Heal(hp))
                Show(unit);
        }
    }

    void Show(CharacterBase unit) => Fight.Effects.TakeFor(unit, Level.EffectName, this).Finish();
}
