namespace Q8206.World.Battle;

/// <summary>What is added to the numbers of a unit; a weakness is negative.</summary>
public readonly record struct BuffValues(int Attack = 0, float Critical = 0, float MoveSpeed = 0, int Defense = 0, float LifeSteal = 0,
    float Recovery = 0, int Invincible = 0, float TimeScale = 0)
{
    internal void Add(ParameterBase to, int times)
    {
        to.Attack += Attack * times;
        to.Critical += Critical * times;
        to.MoveSpeed += MoveSpeed * times;
        to.Defense += Defense * times;
        to.LifeSteal += LifeSteal * times;
        to.Recovery += Recovery * times;
        to.Invincible += Invincible * times;
        to.TimeScale += TimeScale * times;
    }
}

/// <summary>
/// Changes the numbers of units for a while. When the time is over or the unit falls, exactly what was added is taken away again. Skills change
/// dozens of units at once, so finished buffs are kept and used again.
/// </summary>
public sealed class BuffManager(BattleClock clock)
{
    sealed class Buff
    {
        public UnitBase? Unit;
        public object? Cause;
        public BuffValues Values;
        public SkillEffect? Effect;
        public float Seconds;
        public BattleClock.Sequence? Timer;
        public readonly Action Remove;

        public Buff(BuffManager home) => Remove = () => home.Remove(this);
    }

    readonly List<Buff> _running = [];
    readonly Stack<Buff> _idle = [];

    /// <summary>
    /// Changes a unit. If the same cause already changes it, nothing is added a second time: only the time begins anew, with the longer of both
    /// durations.
    /// </summary>
    /// <param name="seconds">0 for the rest of the fight.</param>
    /// <param name="effect">Shows the change around the unit. Several buffs can share one; it ends with the last of them.</param>
    public void Add(UnitBase unit, object cause, float seconds, in BuffValues values, SkillEffect? effect = null)
    {
        var buff = Find(unit, cause);
        if (buff is null)
        {
            buff = _idle.TryPop(out var free) ? free : new(this);
            (buff.Unit, buff.Cause, buff.Values, buff.Effect) = (unit, cause, values, effect);
            _running.Add(buff);
            values.Add(unit.Param, 1);
            if (effect is not null)
                effect.Users++;
        }
        buff.Timer?.Stop();
        buff.Seconds = Math.Max(buff.Seconds, seconds);
        if (buff.Seconds > 0)
            buff.Timer = clock.After(buff.Seconds, buff.Remove);
    }

    Buff? Find(UnitBase unit, object cause)
    {
        foreach (var buff in _running)
            if (buff.Unit == unit && buff.Cause!.Equals(cause))
                return buff;
        return null;
    }

    /// <summary>Ends before its time what a cause does to a unit. False when it does nothing to it.</summary>
    public bool Remove(UnitBase unit, object cause)
    {
        if (Find(unit, cause) is not { } buff)
            return false;
        Remove(buff);
        return true;
    }

    /// <summary>The unit has fallen.</summary>
    internal void RemoveAll(UnitBase unit)
    {
        for (int i = 0; i < _running.Count;)
            if (_running[i].Unit == unit)
                Remove(_running[i]);
            else
                i++;
    }

    void Remove(Buff buff)
    {
        _running.Remove(buff);
        buff.Timer?.Stop();
        buff.Values.Add(buff.Unit!.Param, -1);
        if (buff.Effect is { } effect && --effect.Users == 0)
            effect.Finish();
        (buff.Unit, buff.Cause, buff.Effect, buff.Seconds, buff.Timer) = (null, null, null, 0, null);
        _idle.Push(buff);
    }
}
