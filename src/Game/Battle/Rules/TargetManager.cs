namespace Q8206.World.Battle;

/// <summary>
/// The two targets of a fight: the one of ours at whom all foes aim, and the foe at whom all of ours aim. Everybody faces his target.
/// </summary>
public sealed class TargetManager(Fight fight)
{
    const int FacingFrames = 30;

    /// <summary>The target on our side. If he has fallen, another one is found in the next step.</summary>
    public CharacterBase? CharaTarget { get; private set; }

    /// <inheritdoc cref="CharaTarget"/>
    public EnemyUnit? EnemyTarget { get; private set; }

    UnitList<CharacterBase> Ours => fight.Chara.AllAliveList;
    UnitList<EnemyUnit> Foes => fight.Enemy.EnemyUnitList;

    internal void DoUpdate()
    {
        bool isTime = fight.Clock.IsEvery(FacingFrames);
        if (isTime)
            fight.Map.FindFieldCenter();
        FindTargetClosestCamera();
        if (isTime)
            Face();
    }

    /// <summary>In place of a target that has fallen comes whoever stands nearest to the middle of the view.</summary>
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
        CharaTarget = Ours.Nearest(fight.Map.FieldCenter) ?? CharaTarget;
        EnemyTarget = Foes.Nearest(fight.Map.FieldCenter) ?? EnemyTarget;
        Face();
    }

    /// <summary>All of ours go for the next foe instead, and after the last one for the first again.</summary>
    public void ChangeEnemyTarget()
    {
        if (EnemyTarget is null || Foes.Count == 0)
            return;
        EnemyTarget = Foes[(Foes.IndexOf(EnemyTarget) + 1) % Foes.Count];
        Ours.Face(EnemyTarget);
    }

    void Face()
    {
        Ours.Face(EnemyTarget);
        Foes.Face(CharaTarget);
    }
}
