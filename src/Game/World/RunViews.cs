namespace Q8206.World.Data;

// What stays the same about the members of a team during a trip, each with the record that changes.

/// <summary>An employee on the trip.</summary>
public sealed record CharacterData(
    MasterCharacterData Master, MasterCharacterProfileData ProfileMaster, UserCharacterData Employee, UserWorldCharacterData WorldSave)
{
    public string Name => Localization.GetText(LocalizeSheet.CharaNickName, Master.Id) ?? "";

    /// <summary>Before what the trip adds; so is <see cref="Attack"/>.</summary>
    public int MaxHp { get; } = Define.GetHp(Master, Employee.Level);
    public int Attack { get; } = Define.GetAttack(Master, Employee.Level);
    public int SkillLv => Employee.SkillLv;
    public IReadOnlyList<int> WorkerIds { get; } = [.. Employee.WorkerIds.Take(Define.MaxWorkerEachCharacter)];

    // What he wears; the tables tell what it does.

    public UserEquipData? EquipWeapon { get; init; }
    public UserEquipData? EquipArmor { get; init; }
    public UserEquipData? EquipAccessory { get; init; }
}

/// <summary>A worker of an employee on the trip, who has a share of his employee's values.</summary>
public sealed record WorkerData(MasterWorkerData Master, MasterWorkerAbilityData MasterAbility, MasterWorkerPersonData MasterPerson,
    CharacterData Owner, UserWorkerData Worker, UserWorldWorkerData WorldSave)
{
    public int FamilyId => Worker.FamilyId;
    public int NameId => Worker.NameId;
    public int MaxHp { get; } = Define.GetWorkerHp(Owner.Master, Owner.Employee.Level);
    public int Attack { get; } = Define.GetWorkerAttack(Owner.Master, Owner.Employee.Level);
    public float Critical { get; } = Define.GetWorkerCritical(Owner.Master);
    public float MoveSpeed { get; } = Define.GetWorkerMoveSpeed(Owner.Master);
}

/// <summary>Somebody who joined on the way.</summary>
public sealed record CompanionData(MasterCompanionData Master, UserWorldCompanionData WorldSave);
