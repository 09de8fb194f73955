namespace Q8206.World.Battle;

/// <summary>How far the fight reaches along the field. While one side has nobody there, the last values stay.</summary>
public sealed class MapManager(Fight fight)
{
    const float FieldRadius = 50;

    // The two who stand farthest from each other, of either side.
    public float UnitMin { get; private set; }
    public float UnitMax { get; private set; }

    public float FieldCenter => UnitMin + (UnitMax - UnitMin) * 0.5f;

    // Where the field ends, however few stand on it.
    public float FieldMin => FieldCenter - FieldRadius;
    public float FieldMax => FieldCenter + FieldRadius;

    internal void FindFieldCenter()
    {
        var (ours, foes) = (fight.Chara.AllAliveList, fight.Enemy.EnemyUnitList);
        if (ours.Count == 0 || foes.Count == 0)
            return;
        (UnitMin, UnitMax) = (float.MaxValue, float.MinValue);
        foreach (var unit in ours)
            Reach(unit);
        foreach (var unit in foes)
            Reach(unit);

        void Reach(UnitBase unit) => (UnitMin, UnitMax) = (Math.Min(UnitMin, unit.Position.X), Math.Max(UnitMax, unit.Position.X));
    }
}
