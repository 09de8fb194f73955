/*
 * Checks that each skill has an owner, texts, an icon, drawn effects and settings that do
 * something. Templates keep their levels in lists of different types, so Levels and AtLevels reach
 * them by reflection, and the rules for settings work by property name. LevelsOf also serves
 * StaffRelations, which compares the steps of employees with it.
 */
using Bake.Tables;
using Q8206.World.Battle;

namespace Bake.Checks;

/// <summary>What skills need.</summary>
static class SkillRelations
{
    /// <summary>The battle knows how to draw these, and no others.</summary>
    static readonly string[] SkillEffects =
    [
        "BattleEffect0005", "BattleEffect0006", "BattleEffect0007", "BattleEffect0008", "BattleEffect0009", "BattleEffect0010", "BattleEffect0011",
        "BattleEffect0013", "BattleEffect0014", "BattleEffect0017", "BattleEffect0018", "BattleEffect0019", "BattleSkill_LaserHead00001",
        "BattleSkill_LaserTrail00001", "BattleSkill_LaserHit00001", "BattleSkill_Missile00001", "BattleSkill_OkanBody00001",
        "BattleSkill_OkanDoor00001",
        "Namecard", "Line1", "Line2", "Noise",
    ];

    /// <summary>Without one of these that its template has, a skill would do nothing.</summary>
    static readonly string[] Strengths = ["DamageRate", "HealRate", "DurationTime", "FastForward", "Count", "Column", "Row"];

    /// <summary>Seconds in which a zone hurts twice.</summary>
    const float ShortestZone = 0.4f;

    public static void Check(TableCheck check, GameTables tables)
    {
        // Counted over the whole table beforehand, because a rule sees only one row at a time.
        int reboots = tables.Rows<MasterSkillData>().Count(row => row is MasterSkillDataCD_Reduction);
        var known = tables.Rows<MasterCharacterData>().Select(step => step.SkillID).ToHashSet();
        // Unknown effect names are reported by Names; Intersect leaves them out of the next rule,
        // so that they are not also called undrawn. The rules for summons and zones pass rows of
        // other templates at once. A zone with levels of 0.5 s and 0.3 s fails, as each level must
        // last long enough. Level texts are numbered from 1, so a skill with three levels needs
        // the endings _1, _2 and _3.
        var skills = check.Table<MasterSkillData>(row => row.Id)
            .NeedsEach("in skills.txt a skill of the template", Enum.GetValues<SkillTemplate>(), row => row.Template)
            .Rule("Id", row => known.Contains(row.Id), "stands in no row of employees.txt, so nobody has the skill")
            .Names("EffectName", row => EffectsOf(row), SkillEffects, "the effects that a battle can show")
            .Rule("EffectName", row => EffectsOf(row).Intersect(SkillEffects).All(effect => check.Exists("Assets/AssetBundle/Battle/", effect)),
                "is not drawn")
            .Rule("AssetFullPath", row => row is not MasterSkillDataSummon summon
                || summon.Levels.All(level => check.Exists(level.AssetFullPath)), "is not drawn")
            .Rule("DurationTime", row => row is not MasterSkillDataDamageZone zone || zone.Levels.All(level => level.DurationTime >= ShortestZone),
                $"of a zone is shorter than {ShortestZone} s")
            .Rule("Template", row => row is not MasterSkillDataCD_Reduction || reboots == 1, "is there twice, and the two would never let each other wait")
            .Rule("Template", row => check.Exists($"ui/icon/{row.Plate}"), "has no icon skill-TEMPLATE in content/art/icons")
            .HasText(row => $"SkillName/SkillName_{row.Id}")
            .HasText(row => $"SkillDetail/SkillDetail_{row.Id}")
            .Rule("Levels", row => Enumerable.Range(1, LevelsOf(row)).All(level => check.HasTerm($"SkillDetail/SkillDetail_{row.Id}_{level}")),
                "have not all a text SkillDetail_ID_LEVEL");
        // The pattern matches only a float above 0, so a null fails like a 0.
        skills.Rule("CoolDown", row => AtLevels(row, "CoolDown").All(static value => value is > 0f), "is missing or 0, so the skill never rests");
        // A template without the setting yields no values, and All is true for none, so only
        // templates that have it are tested. Whole numbers and floats are both accepted.
        foreach (string strength in Strengths)
            skills.Rule(strength, row => AtLevels(row, strength).All(static value => value is > 0 or > 0f), "is missing or 0, so the skill does nothing");
    }

    /// <summary>Each template has a list of levels of its own kind.</summary>
    public static int LevelsOf(MasterSkillData skill) => Levels(skill).Count;

    /// <summary>
    /// Each template's class needs a public property Levels, whose elements derive from
    /// MasterSkillLevelData; the list's covariance then allows the cast. A renamed property would
    /// only show when this runs.
    /// </summary>
    static IReadOnlyList<MasterSkillLevelData> Levels(MasterSkillData skill) =>
        (IReadOnlyList<MasterSkillLevelData>)skill.GetType().GetProperty("Levels")!.GetValue(skill)!;

    /// <summary>A setting of each level; nothing where the template has no such setting.</summary>
    static IEnumerable<object?> AtLevels(MasterSkillData skill, string setting) =>
        from level in Levels(skill)
        let property = level.GetType().GetProperty(setting)
        where property is not null
        select property.GetValue(level);

    /// <summary>
    /// Asks for the names at each level, counting from 1, and keeps each name once.
    /// </summary>
    static IEnumerable<string> EffectsOf(MasterSkillData skill) => Enumerable.Range(1, LevelsOf(skill)).SelectMany(skill.GetEffectNames).Distinct();
}
