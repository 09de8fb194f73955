using Q8206.Data;

namespace Q8206.World.Battle;

/// <summary>Calls helpers who grow with their owner and have a share of his health and strength.</summary>
public sealed class SkillSummon(MasterSkillDataSummon data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataSummon>(data, owner)
{
    protected override void Execute()
    {
        for (int i = 0; i < Level.Count; i++)
            Fight.Guests.CallHelper(Level.FigureName, CreateParameter(), new(Owner.Position.X, Level.DurationTime, Level.EffectName));
    }

    ParameterBase CreateParameter()
    {
        var of = Owner.Param;
        int level = Owner.Data.WorldSave.Level;
        int hp = Level.BaseHp + Level.UpHp * level + (int)(Level.InheritedHpRate * of.MaxHp * 0.01f);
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
