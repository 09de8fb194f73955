namespace Q8206.World.Battle;

/// <summary>The skills of a fight, one for each employee.</summary>
public sealed class SkillManager
{
    /// <summary>
    /// Seconds of the fight before the first skills start by themselves. The sides run towards each other until then, which the player watches
    /// in half the time; earlier skills would miss the foes, and later ones the moment.
    /// </summary>
    const float FirstAuto = 1.6f;

    /// <summary>
    /// Seconds after which somebody who has fallen is helped by a skill that starts by itself: the player has seen who it was, and whoever falls
    /// right after him is helped as well.
    /// </summary>
    const float FirstAid = 1;

    readonly Fight _fight;
    readonly SkillBase[] _skills;

    internal SkillManager(Fight fight)
    {
        _fight = fight;
        _skills = [.. fight.Chara.CharaUnitList.Select(chara => Create(fight, chara))];
        foreach (var skill in _skills)
            skill.OnSkillCoolReset += () => UseIfReady(skill);
        if (fight.Data.ShareOf(HiddenTreasureEvent.DuringBattle_ReduceSkillCoolTime_UseSkill) is > 0 and var chance)
            foreach (var skill in _skills)
                skill.OnSkillExecute += () => ReturnAtOnce(skill, chance);
    }

    static SkillBase Create(Fight fight, CharacterUnit owner)
    {
        var data = fight.Data.Tables.SkillMaster[owner.Data.Master.SkillID];
        return SkillTemplates.All[data.Template].Create(data, owner);
    }

    /// <summary>In the order of the team.</summary>
    public IReadOnlyList<SkillBase> SkillList => _skills;

    /// <summary>Each is used in the moment in which it is ready.</summary>
    public bool IsAuto
    {
        get;
        set
        {
            field = value;
            UseReady();
        }
    }

    internal void Begin() => _fight.Clock.After(FirstAuto, UseReady);

    void UseReady()
    {
        foreach (var skill in _skills)
            UseIfReady(skill);
    }

    void UseIfReady(SkillBase skill)
    {
        if (IsAuto && _fight.State is BattleState.Battle or BattleState.Scenario && skill is { CurrentCool: <= 0, IsOfUse: true })
            skill.DoExecute();
    }

    /// <summary>Somebody is gone. A skill may have waited for that.</summary>
    internal void Miss() => _fight.Clock.After(FirstAid, UseReady);

    /// <summary>Somebody has been revived. His skill can have become ready while he was not there to use it.</summary>
    internal void Return(CharacterUnit back) => UseIfReady(_skills[back.Index]);

    /// <summary>A worn relic now and then leaves only a tenth of the wait.</summary>
    void ReturnAtOnce(SkillBase skill, float chance)
    {
        if (_fight.Luck.Range(0f, 1f) <= chance)
            skill.DoCoolDownReduction(Define.HiddenTreasure_ReduceSkillCoolTime_UseSkill_ReduceRate * skill.TotalCool);
    }

    /// <summary>Another relic lets an employee's skill make up for a worker who has fallen.</summary>
    internal void Replace(WorkerUnit fallen)
    {
        var skill = _skills[fallen.Chara.Index];
        if (_fight.Data.ShareOf(HiddenTreasureEvent.DuringBattle_ReduceSkillCoolTime_WorkerDead) is > 0 and var share)
            skill.DoCoolDownReduction(share * skill.Data.CoolDown(skill.SkillLv));
    }

    internal void DoUpdate()
    {
        foreach (var skill in _skills)
            skill.DoUpdate();
    }
}
