using Q8206.Data;
using Q8206.Definition;

namespace Q8206.World.Battle;

/// <summary>The skills of a fight, one for each employee.</summary>
public sealed class SkillManager
{
    /// <summary>What skills can do. A new template is a class beside this one and a line here.</summary>
    static readonly Dictionary<SkillTemplate, Func<MasterSkillData, CharacterUnit, SkillBase>> Templates = [];

    readonly SkillBase[] _skills;

    internal SkillManager(Fight fight) => _skills =
    [
        .. from chara in fight.Chara.CharaUnitList
           let data = fight.Data.Tables.SkillMaster[chara.Data.Master.SkillID]
           select Templates.TryGetValue(data.Template, out var create) ? create(data, chara) : new SkillToCome(data, chara),
    ];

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
