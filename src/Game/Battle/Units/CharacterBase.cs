using Q8206.World.Data;

namespace Q8206.World.Battle;

/// <summary>One of our side. He runs into foes, faster and faster, and can come back when he has fallen.</summary>
public abstract class CharacterBase : UnitBase
{
    const float AccelerationLimit = 12, AccelerationPerSecond = 3, AccelerationStart = 1;

    readonly Action _runOn;
    float _acceleration, _running;

    /// <param name="size">How much of him can be touched; he stands on the middle of its lower edge.</param>
    protected CharacterBase(Fight fight, ParameterBase param, Vector2 size) : base(fight, param)
    {
        Body.SetOutline([new(-size.X / 2, 0), new(size.X / 2, 0), new(size.X / 2, size.Y), new(-size.X / 2, size.Y)]);
        HeightScale = size.Y / BaseHeight;
        _runOn = () => Figure?.Loop(Define.AnimRun);
    }

    /// <summary>A double of somebody, who is only visiting.</summary>
    public bool IsDouble { get; init; }

    /// <summary>After a victory everybody stays where he is and cheers.</summary>
    protected override void SetMove()
    {
        base.SetMove();
        if (!Fight.IsWon)
            return;
        Velocity = default;
        Figure?.Loop("Cheer");
    }

    /// <summary>Plays a motion of the figure once, and then lets it run again.</summary>
    internal void Act(string motion) => Figure?.Once(motion, _runOn);

    internal void Cheer()
    {
        if (Has(UnitState.Move))
            SetMove();
    }

    protected override void CheckState()
    {
        base.CheckState();
        if (!Has(UnitState.Move) || Fight.IsWon)
            return;
        if (_running < AccelerationStart)
        {
            _running += DeltaTime;
        }
        // At the limit his speed is no longer set here: he keeps it until he turns, and then only walks. Else everybody would dart to and fro in
        // large fights.
        else if (_acceleration + Param.MoveSpeed < AccelerationLimit)
        {
            _acceleration += DeltaTime * AccelerationPerSecond;
            Velocity = new((_acceleration + Param.MoveSpeed) * Direction, 0);
        }
    }

    public void ResetMoveAcceleration()
    {
        (_acceleration, _running) = (0, 0);
        Velocity = new(Param.MoveSpeed * Direction, 0);
    }

    protected override void DoDie()
    {
        DoDieNonAnimation();
        FlyOut(1);
    }

    /// <summary>He leaves the living without a flight: the time for which somebody was called is over.</summary>
    public void DoDieNonAnimation()
    {
        Param.Hp = 0;
        Fall(UnitState.Rest);
        Fight.Chara.Remove(this);
    }

    /// <summary>Brings a fallen one back to the others. False for the living.</summary>
    public bool Revival(float hp)
    {
        if (IsAlive || !HealCore(hp))
            return false;
        Fight.Chara.Return(this);
        return true;
    }
}

/// <summary>An employee, with his skill.</summary>
/// <param name="index">His place in the team.</param>
public sealed class CharacterUnit(Fight fight, CharacterData data, int index, ParameterBase param)
    : CharacterBase(fight, param, new(0.5f, BaseHeight))
{
    public CharacterData Data => data;
    public int Index => index;

    /// <summary>His workers, also the fallen ones.</summary>
    public IReadOnlyList<WorkerUnit> Workers { get; internal set; } = [];

    /// <summary>Where his skills begin.</summary>
    public Vector2 HeadPos => Position + new Vector2(0.5f * Direction, 0.85f);
}

/// <summary>A worker of an employee.</summary>
public sealed class WorkerUnit(Fight fight, WorkerData data, CharacterUnit chara, int index, ParameterBase param)
    : CharacterBase(fight, param, new(0.45f, 0.85f))
{
    public WorkerData Data => data;
    public CharacterUnit Chara => chara;

    /// <summary>His place among them.</summary>
    public int Index => index;

    protected override void DoDie()
    {
        base.DoDie();
        if (!IsDouble)
            Fight.Skill.Replace(this);
    }
}

/// <summary>Somebody whom a skill has called, and who is none of the others.</summary>
public sealed class SummonsUnit(Fight fight, ParameterBase param, UnitFigure? figure)
    : CharacterBase(fight, param, figure?.Size ?? new(0.5f, BaseHeight));

/// <summary>Somebody who joined on the board.</summary>
public sealed class CompanionUnit(Fight fight, CompanionData data, ParameterBase param)
    : CharacterBase(fight, param, new(0.5f, BaseHeight))
{
    public CompanionData Data => data;
}
