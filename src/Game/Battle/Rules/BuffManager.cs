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
/// Changes of units that last a while. Each takes away exactly what it has added, when its time is over or its unit falls.
/// </summary>
public sealed class BuffManager(BattleClock clock)
{
    sealed class Buff(Action remove)
    {
        public float Seconds;
        public BattleClock.Sequence? Timer;
        public readonly Action Remove = remove;
    }

    readonly Dictionary<(UnitBase Unit, object Cause), Buff> _running = [];

    /// <summary>
    /// Changes a unit. What the same cause still does to it is not added again, but lasts anew from now on, and no shorter than it was to. False
    /// then.
    /// </summary>
    /// <param name="seconds">0 for the rest of the fight.</param>
    /// <param name="removed">Hears when it is over.</param>
    public bool Add(UnitBase unit, object cause, float seconds, in BuffValues values, Action? removed = null)
    {
        bool isNew = !_running.TryGetValue((unit, cause), out var buff);
        if (buff is null)
        {
            var added = values;
            _running[(unit, cause)] = buff = new(() => Remove(unit));
            added.Add(unit.Param, 1);
            unit.OnUnitDie += Remove;

            void Remove(UnitBase _)
            {
                if (!_running.Remove((unit, cause), out var ended))
                    return;
                ended.Timer?.Stop();
                unit.OnUnitDie -= Remove;
                added.Add(unit.Param, -1);
                removed?.Invoke();
            }
        }
        buff.Timer?.Stop();
        buff.Seconds = Math.Max(buff.Seconds, seconds);
        if (buff.Seconds > 0)
            buff.Timer = clock.After(buff.Seconds, buff.Remove);
        return isNew;
    }
}
