namespace Q8206.World.Battle;

// What a hit does, always in this order: damage, spark, push. All three draw from the fight's one source of chance, so another order would give
// another fight.
public abstract partial class UnitBase
{
    /// <summary>Whose hit was the last one.</summary>
    public UnitBase? Killer { get; private set; }

    /// <summary>A hit from another unit. False when it is refused, by somebody dead or invincible.</summary>
    /// <param name="critical">Its chance to count twice, in percent.</param>
    public virtual bool Damage(float damage, UnitBase attacker, float critical, out bool isCriticized)
    {
        isCriticized = false;
        if (!IsAlive)
            return false;
        isCriticized = Random.Range(0f, 100f) <= critical;
        if (isCriticized)
            damage += damage;
        if (Param.Invincible > 0)
            return false;
        int lost = (int)(Math.Max(damage, 1) * Param.DamageReduction);
        Param.Hp -= Withstand(Math.Min(Param.Hp, lost));
        if (attacker.Param.LifeSteal > 0)
            attacker.Heal(attacker.Param.LifeSteal * lost);
        fight.Presenter.Hurt(this, lost, isCriticized);
        if (!IsAlive)
        {
            Killer = attacker;
            DoDie();
        }
        return true;
    }

    /// <summary>A worn treasure can leave one point to somebody who has more than that.</summary>
    int Withstand(int lost) =>
        lost == Param.Hp && lost >= 2 && Param.IsWithstandAttack
        && fight.Luck.Range(0f, 1f) <= fight.Data.ShareOf(HiddenTreasureEvent.DuringBattle_WithstandAttack) ? lost - 1 : lost;

    public bool Heal(float hp) => IsAlive && HealCore(hp);

    /// <summary>Heals the fallen, too.</summary>
    protected bool HealCore(float hp)
    {
        int room = Param.MaxHp - Param.Hp;
        if (room <= 0)
            return false;
        int gained = (int)Math.Min(Math.Max(hp, 1), room);
        Param.Hp += gained;
        fight.Presenter.Healed(this, gained);
        return true;
    }

    void Recovery()
    {
        if (fight.Clock.IsEvery(180) && Param.Recovery > 0)
            Heal(Param.Recovery * Param.MaxHp);
    }

    /// <summary>Shows where a blow has met the unit, and answers the direction in which it pushes: away from the middle of what struck.</summary>
    public int CommonHit(Vector2 sendHitCenter, bool isCriticized)
    {
        var spark = Meet(sendHitCenter, isCriticized, out int push);
        fight.Presenter.Struck(spark);
        return push;
    }

    /// <summary>The same with an effect of the skill's own in place of the spark.</summary>
    public int CommonHit(Vector2 sendHitCenter, SkillEffect effect)
    {
        var spark = Meet(sendHitCenter, false, out int push);
        (effect.Position, effect.Rotation, effect.Scale) = (spark.At, spark.Angle, spark.Scale);
        return push;
    }

    Spark Meet(Vector2 from, bool isCriticized, out int push)
    {
        var at = EdgeTowards(from, out var way);
        push = way.X > 0 ? -1 : 1;
        float angle = Random.Range(0f, 360f);
        var scale = new Vector3(Random.Range(0.8f, 1.2f), Random.Range(0.8f, 1.2f), Random.Range(0.8f, 1.2f));
        return new(this, at, angle, new(scale.X, scale.Y), isCriticized);
    }

    /// <summary>The side of the body that looks towards a place.</summary>
    /// <param name="way">There, one long; none from the very middle.</param>
    public Vector2 EdgeTowards(Vector2 place, out Vector2 way)
    {
        var (middle, size) = (Body.Middle, Body.Max - Body.Min);
        float length = Vector2.Distance(place, middle);
        way = length > 0.00001f ? (place - middle) / length : default;
        return middle + way * Math.Min(length, (size.X + size.Y) / 4);
    }

    // Whoever falls spins out of the field.

    /// <summary>The last flight; null for whoever stands, and for whoever is gone.</summary>
    public DeathFlight? Flight { get; private set; }

    protected abstract void DoDie();

    /// <summary>Tells those who have bound something to the unit.</summary>
    protected void Fall(UnitState state)
    {
        SetState(state);
        OnUnitDie?.Invoke(this);
        fight.Buff.RemoveAll(this);
    }

    protected void FlyOut(float seconds)
    {
        Flight = new(this, seconds);
        if (!fight.Flying.Contains(this))
            fight.Flying.Add(this);
    }

    /// <summary>Answers whether he still flies.</summary>
    internal bool FlyOn(float seconds)
    {
        if (Flight is null)
            return false;
        if (Flight.Step(seconds))
            return true;
        Flight = null;
        return false;
    }
}

/// <summary>Head over heels, backwards and out of the picture.</summary>
public sealed class DeathFlight(UnitBase unit, float seconds)
{
    const float Width = 15, Height = 15, Depth = -10, Turn = 0.15f;

    /// <summary>How long it can still be seen where he flew.</summary>
    public const float TrailSeconds = 0.25f;

    readonly Vector2 _from = unit.Body.Middle;
    readonly int _direction = unit.Direction;
    float _time;

    /// <summary>The middle about which he turns, seen from his feet.</summary>
    public Vector2 Middle { get; } = unit.Body.Middle - unit.Position;

    /// <summary>Degrees by which he had turned some seconds ago.</summary>
    public float Angle(float ago) => _direction * Math.Max(_time - ago, 0) / Turn * 360 % 360;

    internal bool Step(float delta)
    {
        _time += delta;
        unit.Position = Before(0) - Middle;
        return _time < seconds;
    }

    /// <summary>Where his middle was some seconds ago.</summary>
    public Vector2 Before(float ago)
    {
        float t = Math.Clamp((_time - ago) / seconds, 0, 1);
        var to = new Vector2(_from.X - _direction * Width, Depth);
        return Vector2.Lerp(_from, to, t) + new Vector2(0, 4 * Height * t * (1 - t));
    }
}
