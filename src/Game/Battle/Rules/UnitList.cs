using System.Collections;

namespace Q8206.World.Battle;

/// <summary>The living of one side, in the order in which they came.</summary>
public sealed class UnitList<T> : IReadOnlyList<T> where T : UnitBase
{
    readonly List<T> _units = [];
    int _at = -1;

    public int Count => _units.Count;
    public T this[int index] => _units[index];

    /// <summary>−1 for somebody who is not among the living.</summary>
    public int IndexOf(T unit) => _units.IndexOf(unit);

    internal void Add(T unit) => _units.Add(unit);

    internal void Remove(T unit)
    {
        int index = _units.IndexOf(unit);
        if (index < 0)
            return;
        _units.RemoveAt(index);
        if (index <= _at)
            _at--;
    }

    internal void RemoveFallen() => _units.RemoveAll(static unit => !unit.IsAlive);

    /// <summary>Lets each unit do its step. Units can come and fall meanwhile: none is left out by that, and none has two turns.</summary>
    internal void DoUpdate()
    {
        for (_at = 0; _at < _units.Count; _at++)
            _units[_at].DoUpdate();
        _at = -1;
    }

    public long HpSum()
    {
        long sum = 0;
        foreach (var unit in _units)
            sum += unit.Param.Hp;
        return sum;
    }

    /// <summary>The one nearest to a place along the field, among equals the first; null when nobody lives.</summary>
    public T? Nearest(float x)
    {
        T? nearest = null;
        foreach (var unit in _units)
            if (nearest is null || Math.Abs(unit.Position.X - x) < Math.Abs(nearest.Position.X - x))
                nearest = unit;
        return nearest;
    }

    /// <summary>Fills a list with those whom a shape touches. It is a copy, since they may fall while the caller goes through it.</summary>
    public void FindTouched(Shape shape, List<T> found)
    {
        found.Clear();
        foreach (var unit in _units)
            if (unit.IsTouchedBy(shape))
                found.Add(unit);
    }

    public void SetDirectionForce(int direction)
    {
        foreach (var unit in _units)
            unit.SetDirectionForce(direction);
    }

    public void Face(UnitBase? target)
    {
        if (target is null)
            return;
        foreach (var unit in _units)
            unit.UpdateDirection(target);
    }

    public List<T>.Enumerator GetEnumerator() => _units.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
