using System.Collections.ObjectModel;

namespace Q8206.World.Battle;

/// <summary>The numbers with which a unit fights. Buffs add to them, and take away the same when they end.</summary>
public class ParameterBase
{
    const float DefenseOffset = 0.06f, HitBackX = 4, HitBackY = 3;

    public int Hp { get; set; }
    public int MaxHp { get; init; }
    public int Attack { get; set; }

    /// <summary>Percent.</summary>
    public float Critical { get; set; }
    public float MoveSpeed { get; set; }

    public int Defense
    {
        get;
        set
        {
            field = value;
            float points = value * DefenseOffset;
            DamageReduction = value >= 0 ? 1 - points / (points + 1) : 2 - MathF.Pow(1 - DefenseOffset, -value);
        }
    }

    /// <summary>What defence leaves of a hit; more than 1 when there is less than none.</summary>
    public float DamageReduction { get; private set; } = 1;

    /// <summary>The share of the damage done that heals.</summary>
    public float LifeSteal { get; set; }

    /// <summary>The share of the largest health that comes back now and then.</summary>
    public float Recovery { get; set; }

    /// <summary>How many things make the unit invincible.</summary>
    public int Invincible { get; set; }

    /// <summary>How far pushes throw the unit.</summary>
    public float HitbackRate { get; set; }

    // How hard it pushes others.
    public float KnockbackRateX { get; set; }
    public float KnockbackRateY { get; set; }
    public float KnockbackX => KnockbackRateX * HitBackX;
    public float KnockbackY => KnockbackRateY * HitBackY;

    /// <summary>Multiplies the gold of the foes that the unit beats.</summary>
    public float GoldUpBuff { get; set; } = 1;

    /// <summary>Adds to the chance that they drop something.</summary>
    public float TreasureUpBuff { get; set; }

    /// <summary>Advantages over races.</summary>
    public IReadOnlyDictionary<SpecialStatus, UserStatusUpData> EnemyTypeDic { get; init; } =
        ReadOnlyDictionary<SpecialStatus, UserStatusUpData>.Empty;

    /// <summary>A deadly hit may leave one point.</summary>
    public bool IsWithstandAttack { get; init; }

    /// <summary>The unit's own time: 0 freezes it.</summary>
    public float TimeScale { get; set; } = 1;
    public bool IsFreeze => TimeScale == 0;

    public float HpShare => MaxHp > 0 ? (float)Hp / MaxHp : 0;

    /// <summary>A copy with a share of health and attack, but without the buffs that act on the other.</summary>
    public ParameterBase Clone(float hpRate, float attackRate) => new()
    {
        Hp = Math.Max((int)(Hp * hpRate), 1), MaxHp = Math.Max((int)(MaxHp * hpRate), 1), Attack = (int)(Attack * attackRate),
        Critical = Critical, MoveSpeed = MoveSpeed,
        HitbackRate = HitbackRate, KnockbackRateX = KnockbackRateX, KnockbackRateY = KnockbackRateY,
        GoldUpBuff = GoldUpBuff, TreasureUpBuff = TreasureUpBuff, EnemyTypeDic = EnemyTypeDic,
    };
}
