namespace Q8206.World.Battle;

/// <summary>In how many waves foes come, and how many at a time; the last wave brings all that are left.</summary>
/// <param name="WaveInterval">Seconds from the end of a wave to the next one.</param>
public sealed record WaveData(int WaveCount, int OneWaveEnemyCount, float WaveInterval)
{
    public static readonly WaveData Ordinary = new(3, 4, 1);
}

/// <summary>The foes of the record, who come in waves: each when all of the one before have fallen.</summary>
public sealed class EnemyManager
{
    const float Start = 8, Gap = Define.BattleUnitDistance;

    readonly Fight _fight;
    readonly WaveData _waves;
    int _wave;
    float? _untilNext;

    internal EnemyManager(Fight fight, BattleFigures figures, WaveData waves)
    {
        (_fight, _waves) = (fight, waves);
        var battle = fight.Data.BattleData;
        LineUp = [.. battle.Ids.Zip(battle.Levels, (id, level) =>
        {
            var master = fight.Data.Tables.EnemyMaster[id];
            var skeleton = figures.Enemy(master);
            return skeleton.IsCanAttack ? new CanAttackEnemyUnit(fight, master, level, skeleton) : new EnemyUnit(fight, master, level, skeleton);
        })];
        Bosses = fight.Data.IsTutorial()
            ? [.. LineUp.Take(battle.Group is EnemyGroup.Boss ? 1 : 0)]
            : [.. LineUp.Where(foe => foe.Master.EnemyCategory is EnemyCategory.MiddleBoss or EnemyCategory.Boss)];
    }

    /// <summary>Everybody who comes in this fight, in the order of the record.</summary>
    public IReadOnlyList<EnemyUnit> LineUp { get; }

    /// <summary>The bosses of all waves, who have a large gauge.</summary>
    public IReadOnlyList<EnemyUnit> Bosses { get; }

    /// <summary>Whether one of them is left.</summary>
    public bool HasBoss
    {
        get
        {
            for (int i = 0; i < Bosses.Count; i++)
                if (Bosses[i].IsAlive)
                    return true;
            return false;
        }
    }

    /// <summary>The living on the field.</summary>
    public UnitList<EnemyUnit> EnemyUnitList { get; } = new();

    public int SpawnedCount { get; private set; }

    /// <summary>Brings the next wave when it is time for it.</summary>
    internal void CheckSpawn()
    {
        if (EnemyUnitList.Count > 0 || SpawnedCount >= LineUp.Count)
            return;
        if (_untilNext is null)
        {
            _fight.Chara.AllAliveList.SetDirectionForce(Fight.StageDir);
            _untilNext = _wave == 0 ? 0 : _waves.WaveInterval;
        }
        else
        {
            _untilNext -= _fight.Clock.Delta;
        }
        // Our last one can have fallen together with theirs: then there is nobody to come to.
        if (_untilNext <= 0.0001f && _fight.Chara.AllAliveList is [var first, ..])
            Spawn(_wave == 0 ? default : first.Position);
    }

    void Spawn(Vector2 anchor)
    {
        _untilNext = null;
        int left = LineUp.Count - SpawnedCount, count = ++_wave < _waves.WaveCount ? Math.Min(_waves.OneWaveEnemyCount, left) : left;
        for (; count > 0; count--, SpawnedCount++)
        {
            var foe = LineUp[SpawnedCount];
            foe.Position = anchor + new Vector2(Start + Gap * SpawnedCount, 0);
            foe.EnterBattle();
            EnemyUnitList.Add(foe);
        }
        _fight.Target.FindTargetClosestFieldCenter();
    }

    /// <summary>A foe has fallen. It pays before it leaves the list of the living, since only the last boss in that list drops a relic.</summary>
    internal void Remove(EnemyUnit foe)
    {
        _fight.Loot.GetGoldAndTreasure(foe);
        EnemyUnitList.Remove(foe);
    }

    /// <summary>Middle bosses count only where no boss stands.</summary>
    public int GetAliveBossCount()
    {
        int bosses = EnemyUnitList.Count(foe => foe.Master.EnemyCategory is EnemyCategory.Boss);
        return bosses > 0 ? bosses : EnemyUnitList.Count(foe => foe.Master.EnemyCategory is EnemyCategory.MiddleBoss);
    }
}
