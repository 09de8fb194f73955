using Q8206.Data;

namespace Q8206.World.Battle;

/// <summary>The skills of a fight, one for each employee.</summary>
public sealed class SkillManager
{
    readonly SkillBase[] _skills;

    internal SkillManager(Fight fight) => _skills =
    [
        .. from chara in fight.Chara.CharaUnitList
           let data = fight.Data.Tables.SkillMaster[chara.Data.Master.SkillID]
           select Create(data, chara),
    ];

    /// <summary>What skills can do. A new template is a class beside this one and a line here.</summary>
    static SkillBase Create(MasterSkillData data, CharacterUnit owner) => data switch
    {
        // They fly, fall or roll.
        MasterSkillDataMissile missile => new SkillMissile(missile, owner),
        // They strike where they are.
        MasterSkillDataDamageZone zone => new SkillDamageZone(zone, owner),
        MasterSkillDataPillar pillar => new SkillPillar(pillar, owner),
        MasterSkillDataThunder thunder => new SkillThunder(thunder, owner),
        MasterSkillDataVoice voice => new SkillVoice(voice, owner),
        // They help our side.
        MasterSkillDataBuff buff => new SkillBuff(buff, owner),
        MasterSkillDataCD_Reduction reduction => new SkillCD_Reduction(reduction, owner),
        MasterSkillDataRecovery recovery => new SkillRecovery(recovery, owner),
        _ => new SkillToCome(data, owner),
    };

    /// <summary>In the order of the team.</summary>
    public IReadOnlyList<SkillBase> SkillList => _skills;

    /// <summary>Each is used as soon as it is ready.</summary>
    public bool IsAuto { get; set; }

    internal void DoUpdate()
    {
        foreach (var skill in _skills)
        {
            skill.DoUpdate();
            if (IsAuto && skill.CurrentCool <= 0 && !skill.IsUsedUp)
                skill.DoExecute();
        }
    }
}
