using Q8206.World.Data;

namespace Q8206.World.Battle;

/// <summary>
/// The skill of an employee: it cools down, can be used so many times, and does something. What it does is the template's: <see cref="Execute"/>
/// starts it. Whatever takes its time waits on the fight's clock (<see cref="BattleClock.Run"/>) and goes on when the owner falls, unless the
/// template stops it; whatever stands or flies on the field is an effect from <see cref="Fight.Effects"/>.
/// </summary>
public abstract class SkillBase(MasterSkillData data, CharacterUnit owner)
{
    public MasterSkillData Data => data;
    public CharacterUnit Owner => owner;
    public int SkillLv => owner.Data.SkillLv;
    protected Fight Fight => owner.Fight;

    /// <summary>Seconds until it is ready, and how many there are in all. Both can go back to an earlier fight of the trip.</summary>
    public float CurrentCool { get; private set; } = owner.Data.WorldSave.SkillCool;
    public float TotalCool { get; private set; } = IsFresh(data, owner.Data) ? data.StartCool(owner.Data.SkillLv) : data.CoolDown(owner.Data.SkillLv);

    /// <summary>
    /// How fast time passes for the skill: for its cool-down, and for the effects that it has put on the field. Pauses between its steps count the
    /// fight's own time.
    /// </summary>
    public float TimeScale { get; set; } = 1;
    public bool IsFreeze => TimeScale == 0;
    public float DeltaTime => Fight.Clock.Delta * TimeScale;

    /// <summary>Uses on a trip; 0 for any number.</summary>
    public int TotalUseTimes { get; } = data.UseTimes(owner.Data.SkillLv);

    /// <summary>Uses left on this trip; 0 for a skill without a limit, too.</summary>
    public int CurrentUseTimes { get; private set; } = owner.Data.WorldSave.SkillUseTimes;

    public bool IsUsedUp => TotalUseTimes > 0 && CurrentUseTimes <= 0;

    /// <summary>Whether it would do anything now. Until then its button waits, and it does not start by itself.</summary>
    public virtual bool IsOfUse => true;

    /// <summary>
    /// Whether it could have been used when its owner was last on his feet; null if nobody needed it then. It cools down also while he is out.
    /// </summary>
    public bool? WasReady { get; private set; }

    /// <summary>
    /// Whether it has not been used yet on this trip. For a skill that can be used any number of times, that is guessed from how long it still has to
    /// cool down.
    /// </summary>
    static bool IsFresh(MasterSkillData data, CharacterData owner) =>
        owner.WorldSave.SkillUseTimes >= data.UseTimes(owner.SkillLv) && owner.WorldSave.SkillCool <= data.StartCool(owner.SkillLv);

    /// <summary>It is ready again. Whoever hears it may use it at once.</summary>
    public event Action? OnSkillCoolReset;
    public event Action? OnSkillExecute;
    public event Action? OnSkillCoolReduction;

    internal virtual void DoUpdate()
    {
        if (CurrentCool > 0)
            Cool(DeltaTime);
        if (owner.IsAlive)
            WasReady = CurrentCool > 0 || IsUsedUp ? false : IsOfUse ? true : null;
    }

    /// <summary>Shortens the wait from outside.</summary>
    public void DoCoolDownReduction(float time)
    {
        OnSkillCoolReduction?.Invoke();
        Cool(time);
    }

    void Cool(float time)
    {
        CurrentCool = Math.Max(CurrentCool - time, 0);
        if (CurrentCool == 0)
            OnSkillCoolReset?.Invoke();
    }

    /// <summary>
    /// Uses it. False, and nothing happens, when its owner has fallen or nothing is left of it. Whether it is ready is the caller's matter.
    /// </summary>
    public bool DoExecute()
    {
        if (!owner.IsAlive || IsUsedUp)
            return false;
        CurrentUseTimes = TotalUseTimes > 0 ? CurrentUseTimes - 1 : 0;
        CurrentCool = TotalCool = data.CoolDown(SkillLv);
        OnSkillExecute?.Invoke();
        Fight.Presenter.Used(this);
        Execute();
        return true;
    }

    protected abstract void Execute();

    /// <summary>Plays a sound from its beginning, in place of the same sound if that is still heard.</summary>
    protected void SoundAnew(SeDefine sound, UnitBase from)
    {
        Fight.Presenter.Silenced(sound);
        Fight.Presenter.Sounded(sound, from);
    }

    /// <summary>One blow: an effect plays its end at a place, and hits each foe that it touches there.</summary>
    protected SkillEffect Strike(MasterSkillEffectData hit, Vector2 at, SeDefine? sound = null)
    {
        var effect = Fight.Effects.PlayOnce(hit.EffectName, at, this);
        effect.SetOnTriggerEnter(foe =>
        {
            if (sound is { } heard)
                Fight.Presenter.Sounded(heard, foe);
            Hit(foe, hit, effect.Area.Shape.Middle);
        });
        return effect;
    }

    /// <summary>Hits a foe as most skills do: with a share of the owner's attack, a spark, and a push away from what has struck.</summary>
    /// <param name="from">The middle of what has struck.</param>
    /// <param name="share">Skills that hit many times do a part of it each time.</param>
    /// <param name="push">An ordinary push, unless said otherwise.</param>
    protected void Hit(EnemyUnit foe, MasterSkillHitData hit, Vector2 from, float share = 1, KonckbackLevel push = KonckbackLevel.Normal)
    {
        if (!foe.IsAlive)
            return;
        int dir = foe.CommonHit(from, Hurt(foe, hit, share));
        Define.ToKonckbackAction(push)(foe, dir, hit.KnockbackX, hit.KnockbackY);
    }

    /// <summary>Only the damage of a hit. Answers whether it was critical.</summary>
    protected bool Hurt(EnemyUnit foe, MasterSkillHitData hit, float share = 1)
    {
        float damage = owner.Param.Attack * hit.DamageRate * share;
        // The rule of a race does not ask whom it meets.
        if (hit.ExtraDamageType < ExtraDamage.Slime || hit.ExtraDamageType == Define.GetExtraDamageFromEnemyType(foe.Master.EnemyType))
            damage += Define.ToExtraDamageFunction(hit.ExtraDamageType)(damage, hit.ExtraDamageRate, owner, foe) * share;
        Fight.Presenter.Landed(this, foe);
        foe.Damage(damage, owner, owner.Param.Critical, out bool isCriticized);
        return isCriticized;
    }

    /// <summary>The foe whom all of ours attack, or the nearest one when that has just fallen.</summary>
    protected EnemyUnit? CommonTarget =>
        Fight.Target.EnemyTarget is { IsAlive: true } target ? target : Fight.Enemy.EnemyUnitList.Nearest(owner.Position.X);

    /// <summary>An effect that hits whom it touches.</summary>
    protected SkillEffect Take(string effectName, MasterSkillHitData hit)
    {
        var effect = Fight.Effects.Take(effectName, this);
        effect.SetOnTriggerEnter(foe => Hit(foe, hit, effect.Area.Shape.Middle));
        return effect;
    }
}

/// <summary>A skill with the numbers of its level.</summary>
public abstract class SkillBase<TLevel>(MasterSkillData<TLevel> data, CharacterUnit owner) : SkillBase(data, owner)
    where TLevel : MasterSkillLevelData
{
    protected TLevel Level { get; } = data.GetLvData(owner.Data.SkillLv);
}
