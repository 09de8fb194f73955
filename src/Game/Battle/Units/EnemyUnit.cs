using Stage.Skeletons;

namespace Q8206.World.Battle;

/// <summary>A foe that only runs into people: it hurts them, and they hurt it.</summary>
public class EnemyUnit : UnitBase
{
    const float TackleInterval = 0.3f;

    /// <summary>Foes were drawn as they stand beside people on the board. In a fight they have to be somebody.</summary>
    const float Larger = 1.8f, BossLarger = 3.2f;

    readonly Slot? _collision;
    readonly ExtraDamageFunction _extraDamage;
    float _untilAnew = TackleInterval;

    public EnemyUnit(Fight fight, MasterEnemyData master, int level, EnemySkeletonData skeleton) : base(fight, Parameters.Of(master, level))
    {
        (Master, Skeleton, Figure) = (master, skeleton, new(skeleton.Look, SizeOf(master.EnemyCategory)));
        _extraDamage = Define.ToExtraDamageFunction(Define.GetExtraDamageFromEnemyType(master.EnemyType));
        _collision = Figure.Skeleton.FindSlot(Define.CollisionMain);
        PlaceBody();
        HeightScale = (Body.Max.Y - Body.Min.Y) / BaseHeight;
    }

    static float SizeOf(EnemyCategory category) => category is EnemyCategory.Boss or EnemyCategory.MiddleBoss ? BossLarger : Larger;

    public MasterEnemyData Master { get; }
    public EnemySkeletonData Skeleton { get; }

    /// <summary>Whom it touches. Each of them is hit once, and again after the list has been cleared.</summary>
    internal List<CharacterBase> Touching { get; } = [];

    /// <summary>
    /// It flies through the air after a push. Then it neither hurts people nor is hurt by touching them: else a foe that is pushed far would suffer
    /// most.
    /// </summary>
    internal bool IsThrown => Has(UnitState.HitBack) && !Param.IsFreeze;

    protected sealed override void PlaceBody()
    {
        if (_collision is null)
            return;
        if (_collision.Attachment is BoxAttachment box)
            Body.SetOutline(box.Corners);
        Body.Place(_collision.Bone.Matrix * Matrix3x2.CreateTranslation(Position));
    }

    public override void DoUpdate()
    {
        base.DoUpdate();
        _untilAnew -= DeltaTime;
        if (_untilAnew > 0)
            return;
        _untilAnew = TackleInterval;
        Touching.Clear();
    }

    /// <summary>Whoever has an advantage over its race does more.</summary>
    public override bool Damage(float damage, UnitBase attacker, float critical, out bool isCriticized)
    {
        var advantage = attacker.Param.EnemyTypeDic.GetValueOrDefault(Define.GetSpecialStatusFromEnemyType(Master.EnemyType));
        return base.Damage(damage + _extraDamage(damage, advantage?.ValueF ?? 0, attacker, this), attacker, critical, out isCriticized);
    }

    /// <summary>Every other push, by chance, does not move a foe.</summary>
    public override void SetHitBack(float dir, float hitBackX, float hitBackY)
    {
        if (Random.Fraction() < 0.5f)
            base.SetHitBack(dir, hitBackX, hitBackY);
    }

    protected override void SetHitBackAnime() => Figure!.Loop("Hitback");

    /// <summary>One of ours has run into it.</summary>
    public void Tackle(CharacterBase chara)
    {
        if (IsThrown || !IsAlive || !chara.IsAlive || chara.Has(UnitState.HitBack) && !Has(UnitState.Attack))
            return;
        _untilAnew = TackleInterval;
        Damage(chara.Param.Attack, chara, chara.Param.Critical, out bool isCriticized);
        int dir = CommonHit(chara.Body.Middle, isCriticized);
        SetHitBack(dir, chara.Param.KnockbackX, chara.Param.KnockbackY);
        chara.Act(Define.AnimAttack);
        TackleChara(chara, -dir);
    }

    protected virtual void TackleChara(CharacterBase chara, int dir)
    {
        chara.Damage(Param.Attack, this, Param.Critical, out _);
        if (!IsAlive)
            return;
        chara.ResetMoveAcceleration();
        chara.SetHitBack(dir, Param.KnockbackX, Param.KnockbackY);
    }

    protected override void DoDie()
    {
        Fall(UnitState.Dead);
        Fight.Enemy.Remove(this);
        Figure!.Loop("Hitback");
        Fight.Presenter.Sounded(SeDefine.EnemyDead, this);
        FlyOut(1.5f);
    }
}
