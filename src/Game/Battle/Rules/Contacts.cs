namespace Q8206.World.Battle;

/// <summary>
/// Finds out who touches whom, and reports each touch when it begins. Foes forget every few tenths of a second whom they touch, so that people who
/// stay close hurt each other again. Areas of skills touch only foes. The blows of foes are not looked for here but in
/// <see cref="CanAttackEnemyUnit"/>.
/// </summary>
public sealed class Contacts(Fight fight)
{
    readonly List<(CharacterBase Chara, EnemyUnit Foe)> _met = [];
    readonly List<HitArea> _areas = [];

    public void Add(HitArea area) => _areas.Add(area);
    public void Remove(HitArea area) => _areas.Remove(area);

    internal void Step()
    {
        foreach (var foe in fight.Enemy.EnemyUnitList)
            foreach (var chara in fight.Chara.AllAliveList)
                if (IsNew(foe.Touching, chara, !foe.IsThrown && chara.IsTouchable && foe.IsTouchedBy(chara.Body)))
                    _met.Add((chara, foe));
        // Only now, since units can fall by it and leave the lists above.
        foreach (var (chara, foe) in _met)
            foe.Tackle(chara);
        _met.Clear();
        for (int i = _areas.Count - 1; i >= 0; i = Math.Min(i, _areas.Count) - 1)
            _areas[i].Step(fight.Enemy.EnemyUnitList);
    }

    internal static bool IsNew<T>(List<T> touching, T other, bool touches)
    {
        if (touches == touching.Contains(other))
            return false;
        if (touches)
            touching.Add(other);
        else
            touching.Remove(other);
        return touches;
    }
}

/// <summary>A part of the field that hurts foes who come into it. Whoever has put it there moves it and takes it away.</summary>
public sealed class HitArea(Action<EnemyUnit> touched)
{
    readonly List<EnemyUnit> _touching = [], _met = [];

    public Shape Shape { get; } = new();

    /// <summary>After it has been switched off and on, everybody in it counts as touched anew.</summary>
    public bool IsOn
    {
        get;
        set
        {
            field = value;
            _touching.Clear();
        }
    }

    internal void Step(UnitList<EnemyUnit> foes)
    {
        if (!IsOn)
            return;
        foreach (var foe in foes)
            if (Contacts.IsNew(_touching, foe, foe.IsTouchedBy(Shape)))
                _met.Add(foe);
        foreach (var foe in _met)
            touched(foe);
        _met.Clear();
    }
}
