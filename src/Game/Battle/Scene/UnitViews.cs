namespace Q8206.World.Battle;

/// <summary>
/// The views of all units of a fight. A unit gets its view when it is first shown, and keeps it. Here is decided in which row it stands.
/// </summary>
sealed class UnitViews(BattleField field, Stage.World world)
{
    readonly Dictionary<UnitBase, UnitView> _views = [];

    public Dictionary<UnitBase, UnitView>.ValueCollection All => _views.Values;

    /// <summary>Makes the views of all foes at once, since the place of each depends on who comes with it.</summary>
    public void LineUp(IReadOnlyList<EnemyUnit> foes)
    {
        foreach (var wave in foes.Chunk(WaveData.Ordinary.OneWaveEnemyCount))
            foreach (var (smaller, foe) in wave.OrderByDescending(OrderOf).Index())
                _views[foe] = world.Add(OfFoe(foe, Row.OfFoe(smaller, wave.Length)));
    }

    public UnitView Of(UnitBase unit)
    {
        if (!_views.TryGetValue(unit, out var view))
            _views[unit] = view = world.Add(unit switch
            {
                CharacterUnit chara => OfOurs(chara),
                WorkerUnit worker => OfWorker(worker),
                CompanionUnit companion => OfCompanion(companion),
                _ => new(field, unit, Row.OfGuest(_views.Count), -_views.Count),
            });
        return view;
    }

    UnitView OfOurs(CharacterUnit chara)
    {
        if (chara.IsDouble)
            return new(field, chara, Row.OfGuest(chara.Index), -chara.Index);
        var view = new UnitView(field, chara, Row.OfEmployee(chara.Index), chara.Index);
        world.Add(new LunchBox(chara, view));
        return view;
    }

    UnitView OfCompanion(CompanionUnit companion)
    {
        int place = companion.Fight.Chara.CharaUnitList.Count + companion.Data.WorldSave.Id;
        return new(field, companion, Row.OfCompanion(place), -place);
    }

    UnitView OfWorker(WorkerUnit worker) =>
        new(field, worker, Row.OfHelper(worker.Chara.Index * 5 + worker.Index), 100 * worker.Chara.Index + 1 + worker.Index,
            DataStore.Resource.GetWorldWorker(worker.Data.Master.AnimeName));

    UnitView OfFoe(EnemyUnit foe, Row row)
    {
        var bosses = foe.Fight.Enemy.Bosses;
        int place = bosses.TakeWhile(boss => boss != foe).Count();
        return new(field, foe, place < bosses.Count ? Row.OfBoss(place, bosses.Count) : row, OrderOf(foe));
    }

    /// <summary>Within a row, larger foes stand behind smaller ones.</summary>
    static int OrderOf(EnemyUnit foe) => -(1000 * (int)foe.Skeleton.Master.EnemySize + foe.Master.Id);
}
