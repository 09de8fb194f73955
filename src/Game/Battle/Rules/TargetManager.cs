namespace Q8206.World.Battle;

/// <summary>The two whom the fight is about: he of ours at whom all foes aim, and the foe at whom all of ours do. Everybody looks there.</summary>
public sealed class TargetManager(Fight fight)
{
    const int FacingFrames = 30;

    float _fieldCenter;

    /// <summary>Of our side. He can have fallen, until another one is found.</summary>
    public CharacterBase? CharaTarget { get; private set; }

    /// <inheritdoc cref="CharaTarget"/>
    public EnemyUnit? EnemyTarget { get; private set; }

    UnitList<CharacterBase> Ours => fight.Chara.AllAliveList;
    UnitList<EnemyUnit> Foes => fight.Enemy.EnemyUnitList;

    internal void DoUpdate()
    {
        bool isTime = fight.Clock.IsEvery(FacingFrames);
        if (isTime)
            FindFieldCenter();
        FindTargetClosestCamera();
        if (isTime)
            Face();
    }

    /// <summary>The middle between the two ends of the fight.</summary>
    void FindFieldCenter()
    {
        if (Ours.Count == 0 || Foes.Count == 0)
            return;
        float min = float.MaxValue, max = float.MinValue;
        foreach (var unit in Ours)
            (min, max) = (Math.Min(min, unit.Position.X), Math.Max(max, unit.Position.X));
        foreach (var unit in Foes)
            (min, max) = (Math.Min(min, unit.Position.X), Math.Max(max, unit.Position.X));
        _fieldCenter = min + (max - min) * 0.5f;
    }

    /// <summary>Whoever has fallen is followed by the one nearest to what the player sees.</summary>
    void FindTargetClosestCamera()
    {
        if (Ours.Count == 0 || Foes.Count == 0)
            return;
        if (CharaTarget is not { IsAlive: true })
            CharaTarget = Ours.Nearest(fight.Camera.X);
        if (EnemyTarget is not { IsAlive: true })
            EnemyTarget = Foes.Nearest(fight.Camera.X);
    }

    /// <summary>A new wave: both sides choose anew.</summary>
    internal void FindTargetClosestFieldCenter()
    {
        CharaTarget = Ours.Nearest(_fieldCenter) ?? CharaTarget;
        EnemyTarget = Foes.Nearest(_fieldCenter) ?? EnemyTarget;
        Face();
    }

    void Face()
    {
        Ours.Face(EnemyTarget);
        Foes.Face(CharaTarget);
    }
}
