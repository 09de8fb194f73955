using Q8206.Data;
using Q8206.Definition;

namespace Q8206.World.Battle;

/// <summary>Everybody is there twice for a while.</summary>
public sealed class SkillClone(MasterSkillDataClone data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataClone>(data, owner)
{
    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.UsingSkill);
        var team = Fight.Chara.CharaUnitList;
        IEnumerable<CharacterBase> people = data.Target is SkillTarget.All
            ? [.. team, .. team.SelectMany(chara => chara.Workers)]
            : [Owner, .. Owner.Workers];
        foreach (var unit in people)
            for (int i = 0; i < Level.Count && unit.IsAlive; i++)
                Fight.Guests.CallDouble(unit, Level.InheritedHpRate * 0.01f, Level.InheritedAttackRate * 0.01f,
                    new(unit.Position.X, Level.DurationTime, Level.EffectName));
    }
}
