using Q8206.World.Data;

namespace Q8206.World.Battle;

/// <summary>
/// Whoever fights: where he is, what he is doing, how he moves and is pushed. x runs along the field, y is the height above the ground. What
/// hits do to him stands in the other half.
/// </summary>
public abstract partial class UnitBase(Fight fight, ParameterBase param)
{
    public const float BaseHeight = 0.95f;

    /// <summary>Dust comes in so many looks.</summary>
    public const int DustLooks = 3;

    const float Gravity = -9.81f;
    const float NormalSpeed = 1, HitBackSpeed = 1.25f;

    float _speed = NormalSpeed;

    public Fight Fight => fight;
    public ParameterBase Param { get; internal set; } = param;
    protected SingleRandom Random => fight.Random;

    /// <summary>Null for those whose look the rules need not know.</summary>
    public UnitFigure? Figure { get; init; }

    /// <summary>What can be touched of him.</summary>
    public Shape Body { get; } = new();

    /// <summary>A motion of the figure can hide the body for a while.</summary>
    public bool IsTouchable => Figure is not { HidesBody: true };

    public bool IsTouchedBy(Shape shape) => IsTouchable && shape.Overlaps(Body);

    /// <summary>Compared with a grown-up; effects that are bound to him are so large.</summary>
    public float HeightScale { get; protected set; } = 1;

    public UnitState State { get; private set; }
    public Vector2 Velocity { get; set; }

    /// <summary>1 looks right, −1 left.</summary>
    public int Direction { get; private set; } = 1;

    public Vector2 Position { get; set; }

    /// <summary>Degrees by which a skill has turned him, counter-clockwise. He never flies on his back.</summary>
    public float Rotation { get; set; }

    /// <summary>Seconds that have passed for him.</summary>
    public float Age { get; private set; }

    public bool IsAlive => Param.Hp > 0;

    /// <summary>Stands on the field, or flies out of it.</summary>
    public bool IsShown => State is not UnitState.None && (IsAlive || Flight is not null);

    public float DeltaTime => fight.Clock.Delta * Param.TimeScale;

    /// <summary>He has fallen, or his time is over. Skills drop what they have bound to him.</summary>
    public event Action<UnitBase>? OnUnitDie;

    protected virtual void PlaceBody() => Body.Place(Matrix3x2.CreateTranslation(Position));

    public bool Has(UnitState flags) => (State & flags) != 0;
    public void AddState(UnitState flags) => State |= flags;
    public void RemoveState(UnitState flags) => State &= ~flags;
    protected void SetState(UnitState only) => State = only;

    /// <summary>Steps onto the field.</summary>
    public void EnterBattle()
    {
        Flight = null;
        State = UnitState.Wait;
        Figure?.Loop(Define.AnimRun);
        PlaceBody();
        fight.Presenter.Entered(this);
    }

    public virtual void DoUpdate()
    {
        Age += DeltaTime;
        if (Figure?.Step(DeltaTime) is { } way && way != default)
            Position += way;
        Recovery();
        CheckState();
        MoveUpdate();
        PlaceBody();
    }

    protected virtual void CheckState()
    {
        if (State is UnitState.None || Has(UnitState.SkillAction))
            return;
        bool isInAir = Position.Y > 0;
        if (isInAir)
            Velocity += new Vector2(0, DeltaTime * Gravity);
        if (isInAir && !Has(UnitState.HitBack | UnitState.Attack))
            SetFall();
        else if (Has(UnitState.Wait) || Has(UnitState.HitBack) && !isInAir && Velocity.Y <= 0)
            SetMove();
        else if (Has(UnitState.Move))
            RunDust();
    }

    void MoveUpdate()
    {
        if (Has(UnitState.Attack | UnitState.SkillAction) || Has(UnitState.Skill) && Has(UnitState.Move))
            return;
        var to = Position + Velocity * (DeltaTime * _speed);
        Position = to with { Y = Math.Max(to.Y, 0) };
    }

    void RunDust()
    {
        if (!Param.IsFreeze && fight.Clock.IsEvery(20) && !Has(UnitState.HitBack | UnitState.Attack | UnitState.Skill | UnitState.SkillAction))
            fight.Presenter.Dusty(this, Random.Range(0, DustLooks));
    }

    void Replace(UnitState state) => State = State & ~(UnitState.Wait | UnitState.Move | UnitState.HitBack | UnitState.Attack) | state;

    protected virtual void SetMove()
    {
        _speed = NormalSpeed;
        Velocity = new(Param.MoveSpeed * Direction, 0);
        Replace(UnitState.Move);
        Figure?.Loop(Define.AnimRun);
    }

    /// <summary>Lets go in the air.</summary>
    public void SetFall()
    {
        if (!IsAlive)
            return;
        _speed = HitBackSpeed;
        Replace(UnitState.HitBack);
        SetHitBackAnime();
    }

    // Facing.

    /// <summary>Turns towards another one; to the left if he stands in the same place.</summary>
    public void UpdateDirection(UnitBase target)
    {
        if (!Has(UnitState.HitBack | UnitState.Attack | UnitState.SkillAction))
            Turn(target.Position.X > Position.X ? 1 : -1);
    }

    public void SetDirectionForce(int direction)
    {
        if (!Has(UnitState.Attack | UnitState.SkillAction))
            Turn(direction);
    }

    void Turn(int direction)
    {
        if (Direction != direction)
            Figure?.Turn(direction);
        Direction = direction;
        if (Has(UnitState.Move))
            Velocity = Velocity with { X = Param.MoveSpeed * direction };
    }

    // Pushes. Each of these three works on units that the one before it does not move.

    public virtual void SetHitBack(float dir, float hitBackX, float hitBackY)
    {
        if (!Has(UnitState.WantAttack | UnitState.AttackOver))
            SetHitBackUnitBase(dir, hitBackX, hitBackY);
    }

    public void SetHitBackUnitBase(float dir, float hitBackX, float hitBackY)
    {
        if (!Has(UnitState.Attack | UnitState.SkillAction))
            SetHitBackForce(dir, hitBackX, hitBackY);
    }

    public void SetHitBackForce(float dir, float hitBackX, float hitBackY)
    {
        if (!IsAlive || Param.HitbackRate <= 0)
            return;
        float along = Random.Range(0.95f, 1.05f), up = Random.Range(0.95f, 1.05f);
        Fly(new(along * hitBackX * Param.HitbackRate * dir, Math.Max(up * hitBackY * Param.HitbackRate, 0.01f)));
    }

    internal void Fly(Vector2 velocity)
    {
        _speed = HitBackSpeed;
        Velocity = velocity;
        Replace(UnitState.HitBack);
        SetHitBackAnime();
    }

    protected virtual void SetHitBackAnime() { }
}
