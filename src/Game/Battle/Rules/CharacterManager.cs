namespace Q8206.World.Battle;

/// <summary>Our side: the employees, each with his workers behind him, companions, and whoever skills call.</summary>
public sealed class CharacterManager
{
    const float Start = -8, Gap = Define.BattleUnitDistance;

    readonly Fight _fight;

    internal CharacterManager(Fight fight, BattleFigures figures)
    {
        _fight = fight;
        var run = fight.Data;
        CharaUnitList = [.. run.CharaList.Values.Select((data, i) => new CharacterUnit(fight, data, i, Parameters.Of(run, data))
        {
            Figure = figures.Figure(data.ProfileMaster.AnimeName), Position = new(Start - Gap * i, 0),
        })];
        foreach (var chara in CharaUnitList)
            chara.Workers = [.. run.WorkersOf(chara.Data).Select((data, i) => new WorkerUnit(fight, data, chara, i, Parameters.Of(run, data))
            {
                Position = chara.Position - new Vector2(Gap * (i + 1), 0),
            })];
        CompanionUnitList = [.. run.CompanionList.Values.Select((data, i) => new CompanionUnit(fight, data, Parameters.Of(run, data))
        {
            Figure = figures.Figure(data.Master.AnimeName), Position = new(Start - Gap * i, 0),
        })];
        foreach (var unit in CharaUnitList.Concat<CharacterBase>(CharaUnitList.SelectMany(chara => chara.Workers)).Concat(CompanionUnitList))
            if (unit.IsAlive)
                AllAliveList.Add(unit);
    }

    /// <summary>The employees in the order of the team, also the fallen ones.</summary>
    public IReadOnlyList<CharacterUnit> CharaUnitList { get; }

    public IReadOnlyList<CompanionUnit> CompanionUnitList { get; }

    /// <summary>Everybody who lives: employees, workers, companions, then who came later.</summary>
    public UnitList<CharacterBase> AllAliveList { get; } = new();

    /// <summary>Whether nobody of the staff stands any more. Whoever is left fights on.</summary>
    public bool IsStaffOut
    {
        get
        {
            for (int i = 0; i < CharaUnitList.Count; i++)
                if (CharaUnitList[i].IsAlive)
                    return false;
            return true;
        }
    }

    internal void EnterBattle()
    {
        foreach (var unit in AllAliveList)
            unit.EnterBattle();
    }

    /// <summary>Somebody whom a skill has called steps onto the field.</summary>
    public void Add(CharacterBase unit)
    {
        unit.EnterBattle();
        AllAliveList.Add(unit);
        Face(unit);
    }

    internal void Remove(CharacterBase unit)
    {
        AllAliveList.Remove(unit);
        _fight.Skill.Miss();
    }

    /// <summary>Somebody who had fallen comes back, beside his own people if any of them stand.</summary>
    internal void Return(CharacterBase unit)
    {
        var owner = unit as CharacterUnit ?? (unit as WorkerUnit)?.Chara;
        var beside = AllAliveList.FirstOrDefault(other => other is WorkerUnit { IsDouble: false } worker && worker.Chara == owner)
            ?? First<CharacterUnit>() ?? First<WorkerUnit>() ?? First<CompanionUnit>() ?? unit;
        unit.Position = new(beside.Position.X + _fight.Random.Range(-0.5f, 0.5f), 0);
        Add(unit);
        _fight.Presenter.Returned(unit);
        if (unit is CharacterUnit chara)
            _fight.Skill.Return(chara);

        CharacterBase? First<T>() where T : CharacterBase => AllAliveList.FirstOrDefault(static other => other is T { IsDouble: false });
    }

    void Face(CharacterBase unit)
    {
        if (_fight.Enemy.EnemyUnitList.Count > 0 && _fight.Target.EnemyTarget is { } target)
            unit.UpdateDirection(target);
        else
            unit.SetDirectionForce(Fight.StageDir);
    }
}
