/*
 * Checks the employees, the steps of their careers, their office animations and their workers.
 * Steps and profiles must name each other, and each profile also needs a first worker and an
 * animation. The lookups at the start serve several chains: steps by employee, levels by skill,
 * and the ids of all profiles. Pictures are checked through the same register methods with which
 * the game loads them.
 */
using Bake.Art;
using Bake.Tables;

namespace Bake.Checks;

/// <summary>What employees and their workers need.</summary>
static class StaffRelations
{
    public static void Check(TableCheck check, GameTables tables)
    {
        // A lookup, so an employee without steps gives an empty sequence and no exception.
        var steps = tables.Rows<MasterCharacterData>().ToLookup(row => row.Id);
        // Repeated skill ids are dropped first, because ToDictionary would throw on them.
        var skills = tables.Rows<MasterSkillData>().DistinctBy(skill => skill.Id).ToDictionary(skill => skill.Id, SkillRelations.LevelsOf);
        var employees = tables.Rows<MasterCharacterProfileData>().Select(row => row.Id).ToArray();

        // ClassId is also the level of the skill, so step 5 fails with a skill of four levels. An
        // unknown skill counts as having int.MaxValue levels, which leaves the fault to Names
        // alone. Steps form a chain: step 3 at ClassLevel 40 needs a step 2 of the same employee
        // below 40. Rarity and SkillID must be equal on all steps of one employee.
        check.Table<MasterCharacterData>(row => (row.Id, row.ClassId))
            .Needs("step 1 of employee 1", row => (row.Id, row.ClassId) == Define.BaseCharaInfo)
            .Names("Id", row => row.Id, employees, "CharacterProfile")
            .Names("SkillID", row => row.SkillID, skills.Keys, "Skill")
            .Rule("ClassId", row => row.ClassId <= skills.GetValueOrDefault(row.SkillID, int.MaxValue), "has no level of the skill")
            .Rule("ClassId", row => row.ClassId == 1
                || steps[row.Id].Any(below => below.ClassId == row.ClassId - 1 && below.ClassLevel < row.ClassLevel),
                "does not follow on a lower step")
            .Rule("Rarity", row => steps[row.Id].All(other => other.Rarity == row.Rarity), "differs from that of another step")
            .Rule("SkillID", row => steps[row.Id].All(other => other.SkillID == row.SkillID), "differs from that of another step")
            .HasText(row => $"CharaClass/CharaClass_{row.Id}_{row.ClassId}");

        // Ids stay below the section chief's, so that his is never taken by an employee. (9999, 0)
        // is accepted as a place although no stage has it. For the guide, rows that do not qualify
        // give 0, which is no world, so only announced employees with ScoutArea 3 fill a world's
        // need. A price may be in either money; without one, the employee must be announced or be
        // the initial one.
        check.Table<MasterCharacterProfileData>(row => row.Id)
            .Rule("Id", row => row.Id < Define.SectionChiefCharacterId,
                $"is too high: {Define.SectionChiefCharacterId} is the section chief's, and more employees are not foreseen")
            .Names("Id", row => row.Id, steps.Select(step => step.Key), "Character")
            .Names("Id", row => row.Id, tables.Rows<MasterWorkerData>().Where(worker => worker.OpenClassLevel == 1)
                .Select(worker => worker.EmployeeId), "Worker with a first worker")
            .Names("Id", row => row.Id, tables.Rows<MasterOfficeAnimationData>().Select(animation => animation.Id), "OfficeAnimation")
            .Names("(ScoutId, ScoutArea)", row => (row.ScoutId, row.ScoutArea), Relations.Places(tables).Append((9999, 0)), "SugorokuWorld")
            .NeedsEach("somebody whom the guide announces for world", Relations.AllWorlds, row => row is { ScoutArea: 3, IsInduce: true }
                ? row.ScoutId : 0)
            .Needs("whoever is hired in the tutorial, for a price,", row => row is { ScoutId: 1, ScoutArea: 0, ScoutMoney: > 0 })
            .Rule("ScoutMoney", row => row.ScoutMoney > 0 || row.ScoutBlackMoney > 0 || row.IsInduce || row.Id == Define.InitialCharacterId,
                "is 0, so whoever clears the stage gets this employee for nothing; only those whom the guide announces are free")
            .IsDrawn("IconName", row => row.IconName, (assets, row) => assets.RegisterListIconOfficePerson(row.IconName))
            .IsDrawn("IconSilhouette", row => row.IconSilhouette, (assets, row) => assets.RegisterListIconOfficePerson(row.IconSilhouette))
            .IsDrawn("MiniIconName", row => row.MiniIconName, (assets, row) => assets.RegisterListIconOfficePersonMini(row.MiniIconName))
            .IsDrawn("MiniIconSilhouette", row => row.MiniIconSilhouette, (assets, row) =>
                assets.RegisterListIconOfficePersonMini(row.MiniIconSilhouette))
            .IsDrawn("WorldIconName", row => row.WorldIconName, (assets, row) => assets.RegisterListIconWorldPerson(row.WorldIconName))
            .IsDrawn("AnimeName", row => row.AnimeName, (assets, row) => assets.RegisterListWorldPerson(row.AnimeName))
            .HasText(row => $"CharaName/CharaName_{row.Id}")
            .HasText(row => $"CharaNickName/CharaNickName_{row.Id}")
            .HasText(row => $"CharaDetail/CharaDetail_{row.Id}");

        // The section chief has no profile but may have animations, so his id is added. The name
        // of the animation is a format that takes the office pattern and the pattern id; employee
        // 7 is looked up under OfficePerson007.
        check.Table<MasterOfficeAnimationData>(row => (row.Id, row.Animation, row.OfficePattern, row.PatternId))
            .Names("Id", row => row.Id, employees.Append(Define.SectionChiefCharacterId), "CharacterProfile")
            .IsDrawn("Animation", row => row.Animation.ToString(), (assets, row) =>
                assets.RegisterListOfficePerson($"OfficePerson{row.Id:000}",
                    string.Format(Define.AnimeName(row.Animation), row.OfficePattern, row.PatternId)));

        // Workers must cover each number from 1 to People.WorkerCount. OpenClassLevel is compared
        // with ClassId, not with ClassLevel: a worker who opens at 3 needs an employee with a step
        // 3.
        check.Table<MasterWorkerData>(row => row.WorkerId)
            .NeedsEach("worker", Enumerable.Range(1, People.WorkerCount), row => row.WorkerId)
            .Rule("Status", row => check.Exists(Define.GetSpecialStatusIcon(row.Status)), "has no icon")
            .Names("EmployeeId", row => row.EmployeeId, employees, "CharacterProfile")
            .Rule("OpenClassLevel", row => steps[row.EmployeeId].Any(step => step.ClassId == row.OpenClassLevel),
                "is a step that the employee never reaches")
            .IsDrawn("IconName", row => row.IconName, (assets, row) => assets.RegisterListIconWorldWorker(row.IconName))
            .IsDrawn("AnimeName", row => row.AnimeName, (assets, row) => assets.RegisterListWorldWorker(row.AnimeName))
            .HasText(row => $"WorkerFullName/WorkerFullName_{row.EmployeeId}_{row.WorkerId}");

        check.Table<MasterWorkerFamilyData>(row => row.Id).HasText(row => $"WorkerFamily/WorkerFamily_{row.Id}");
        check.Table<MasterWorkerNameData>(row => row.Id).HasText(row => $"WorkerName/WorkerName_{row.Id}");
        // Other rows are free, but the one with id 1 must exist.
        check.Table<MasterWorkerAbilityData>(row => row.Id).Needs("row 1", row => row.Id == 1);
        // These pictures use the same register methods as those of MasterWorkerData, so both
        // tables draw on the same places.
        check.Table<MasterWorkerPersonData>(row => row.Id)
            .Needs("row 1", row => row.Id == 1)
            .IsDrawn("Icon", row => row.Icon, (assets, row) => assets.RegisterListIconWorldWorker(row.Icon))
            .IsDrawn("AnimeName", row => row.AnimeName, (assets, row) => assets.RegisterListWorldWorker(row.AnimeName));
    }
}
