using Stage.Skeletons;

namespace Q8206.World.Battle;

/// <summary>A foe that strikes: now and then it wants to, and does so when somebody is near. Its figure says where the blow hurts.</summary>
public sealed class CanAttackEnemyUnit : EnemyUnit
{
    const float Reach = 7, Breath = 0.5f;

    /// <summary>An area that a blow shows, and whom it has hurt.</summary>
    sealed record Box(Slot Slot, HashSet<CharacterBase> Hurt);

    readonly Shape _shape = new();
    readonly Box[] _boxes;
    readonly HashSet<CharacterBase> _hurt = [];
    readonly List<CharacterBase> _found = [];
    readonly Action _setOverAttck;
    MasterEnemySkeletonAttackData? _attack;
    float _breath;

    public CanAttackEnemyUnit(Fight fight, MasterEnemyData master, int level, EnemySkeletonData skeleton) : base(fight, master, level, skeleton)
    {
        _boxes = [.. skeleton.AttackColNames.Select(Figure!.Skeleton.FindSlot).OfType<Slot>().Select(slot => new Box(slot, []))];
        _setOverAttck = SetOverAttck;
    }

    /// <summary>The blow that it is striking. Null while it only runs: some kinds hurt people even then, with their plain strength.</summary>
    MasterEnemySkeletonAttackData? Blow => Has(UnitState.Attack) ? _attack : null;

    bool IsOnFoot => Has(UnitState.Wait | UnitState.Move | UnitState.HitBack);

    protected override void CheckState()
    {
        base.CheckState();
        if (Has(UnitState.AttackOver) && (_breath -= Fight.Clock.Delta) <= 0)
            RemoveState(UnitState.AttackOver);
        if (IsOnFoot && Fight.Clock.IsEvery(150) && Random.Range(0, 5) != 0)
            AddState(UnitState.WantAttack);
        if (Has(UnitState.WantAttack) && !Has(UnitState.HitBack) && Fight.Target.CharaTarget is { IsAlive: true } target
            && Math.Abs(target.Position.X - Position.X) <= Reach)
            SetAttck(Random.Range(0, Skeleton.Blows.Count));
        if (Has(UnitState.Attack) || IsOnFoot && Skeleton.Master.IsMovingUseAttckCollider)
            DoAttackUpdate();
    }

    void SetAttck(int index)
    {
        (string motion, _attack) = Skeleton.Blows[index];
        _hurt.Clear();
        foreach (var box in _boxes)
            box.Hurt.Clear();
        SetState(UnitState.Attack);
        Figure!.Once(motion, _setOverAttck);
    }

    void SetOverAttck()
    {
        Position = Position with { Y = 0 };
        SetMove();
        AddState(UnitState.AttackOver);
        _breath = Breath;
    }

    /// <summary>Hurts whom the blow's areas reach, as often as the blow may.</summary>
    void DoAttackUpdate()
    {
        foreach (var box in _boxes)
        {
            if (box.Slot.Attachment is not BoxAttachment area)
            {
                box.Hurt.Clear();
                continue;
            }
            _shape.SetOutline(area.Corners).Place(box.Slot.Bone.Matrix * Matrix3x2.CreateTranslation(Position));
            Fight.Chara.AllAliveList.FindTouched(_shape, _found);
            foreach (var chara in _found)
                if (Blow?.HitType switch { HitType.Once => _hurt.Add(chara), HitType.EveryFrame => true, _ => box.Hurt.Add(chara) })
                    Strike(chara);
        }
    }

    void Strike(CharacterBase chara)
    {
        if (!IsAlive || !chara.IsAlive)
            return;
        var (rate, x, y) = Strength(Blow);
        chara.Damage(rate * Param.Attack, this, Param.Critical, out bool isCriticized);
        chara.Act("Hurt");
        chara.SetHitBack(chara.CommonHit(_shape.Middle, isCriticized), x * Param.KnockbackX, y * Param.KnockbackY);
    }

    /// <summary>Touching it during a blow hurts as much as the blow does, unless the table says that this blow leaves the body out.</summary>
    protected override void TackleChara(CharacterBase chara, int dir)
    {
        chara.ResetMoveAcceleration();
        var (rate, x, y) = Strength(Blow is { IsExclusionBodyCollider: false } blow ? blow : null);
        chara.Damage(rate * Param.Attack, this, Param.Critical, out _);
        chara.SetHitBack(dir, x * Param.KnockbackX, y * Param.KnockbackY);
    }

    static (float Rate, float X, float Y) Strength(MasterEnemySkeletonAttackData? attack) =>
        attack is null ? (1, 1, 1) : (attack.DamageRate, attack.KnockbackAddRateX, attack.KnockbackAddRateY);
}
