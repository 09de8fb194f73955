using Q8206.World.Battle;

namespace Q8206.Definition;

/// <summary>Pushes a unit, in one of three ways that differ in what can refuse them.</summary>
/// <param name="dir">1 to the right, −1 to the left.</param>
public delegate void KonckbackAction(UnitBase unit, float dir, float hitBackX, float hitBackY);

/// <summary>Damage on top of a hit.</summary>
/// <param name="rate">A fraction for advantages over races, otherwise percent.</param>
public delegate float ExtraDamageFunction(float originDamage, float rate, UnitBase self, UnitBase target);

public static partial class Define
{
    /// <summary>The formats of the skill effects that are not figures. Most are.</summary>
    static readonly Dictionary<string, SkillEffectFormat> SkillEffectFormats = new()
    {
        ["Namecard"] = SkillEffectFormat.Sprite,
        ["BattleEffect0005"] = SkillEffectFormat.SpriteAnimation, ["BattleEffect0006"] = SkillEffectFormat.SpriteAnimation,
        ["BattleEffect0007"] = SkillEffectFormat.SpriteAnimation, ["BattleSkill_LaserHit00001"] = SkillEffectFormat.SpriteAnimation,
        ["Line1"] = SkillEffectFormat.Texture, ["Line2"] = SkillEffectFormat.Texture, ["Noise"] = SkillEffectFormat.Texture,
    };

    public static SkillEffectFormat GetSkillEffectFormat(string effect) => SkillEffectFormats.GetValueOrDefault(effect, SkillEffectFormat.Skeleton);

    public static KonckbackAction ToKonckbackAction(KonckbackLevel level) => level switch
    {
        KonckbackLevel.HighLv => static (unit, dir, x, y) => unit.SetHitBackUnitBase(dir, x, y),
        KonckbackLevel.Force => static (unit, dir, x, y) => unit.SetHitBackForce(dir, x, y),
        _ => static (unit, dir, x, y) => unit.SetHitBack(dir, x, y),
    };

    public static ExtraDamageFunction ToExtraDamageFunction(ExtraDamage type) => type switch
    {
        ExtraDamage.SelfMaxHP => static (_, rate, self, _) => self.Param.MaxHp * rate * .01f,
        ExtraDamage.SelfCurrentHP => static (damage, rate, self, _) => self.Param.HpShare * damage * rate * .01f,
        ExtraDamage.SelfLossHP => static (damage, rate, self, _) => (1 - self.Param.HpShare) * damage * rate * .01f,
        ExtraDamage.TargetMaxHP => static (_, rate, _, target) => target.Param.MaxHp * rate * .01f,
        ExtraDamage.TargetCurrentHP => static (damage, rate, _, target) => target.Param.HpShare * damage * rate * .01f,
        ExtraDamage.TargetLossHP => static (damage, rate, _, target) => (1 - target.Param.HpShare) * damage * rate * .01f,
        ExtraDamage.SelfMoveSpeed => static (_, rate, self, _) => self.Param.MoveSpeed * rate * .01f,
        >= ExtraDamage.Slime and <= ExtraDamage.Dragon => static (damage, rate, _, _) => damage * rate,
        _ => static (_, _, _, _) => 0,
    };
}
