namespace Q8206.World.Data;

public abstract partial class DataBase
{
    /// <summary>The employees on the trip, by id and class, in the order of the team.</summary>
    public OrderedDictionary<(int Id, int ClassId), CharacterData> CharaList { get; } = [];
    public OrderedDictionary<int, WorkerData> WorkerList { get; } = [];
    public OrderedDictionary<int, CompanionData> CompanionList { get; } = [];

    public IReadOnlyList<UserWorldCharacterData> CharaWorldSaveList => State.Characters;
    public IReadOnlyList<UserWorldWorkerData> WorkerWorldSaveList => State.Workers;
    public IReadOnlyList<UserWorldCompanionData> CompanionWorldSaveList => State.Companions;

    void ReadTeam()
    {
        foreach (var save in State.Characters)
        {
            // If he has changed class at home since the trip began, he goes on in his old class, at level 1.
            var employee = State.Employees.GetValueOrDefault(save.Id) is { } found && found.CareerCount == save.Class
                ? found
                : new() { Id = save.Id, Level = 1, CareerCount = save.Class };
            CharaList[(save.Id, save.Class)] =
                new(Tables.CharacterMaster[(save.Id, save.Class)], Tables.CharacterProfileMaster[save.Id], employee, save)
                {
                    EquipWeapon = State.Equipment.GetValueOrDefault(employee.WeaponId),
                    EquipArmor = State.Equipment.GetValueOrDefault(employee.ArmorId),
                    EquipAccessory = State.Equipment.GetValueOrDefault(employee.AccessoryId),
                };
        }
        foreach (var owner in CharaList.Values)
            foreach (var id in owner.WorkerIds)
                AddWorker(id, owner);
        foreach (var save in State.Companions)
            if (FindRow(Tables.CompanionMaster, save.MasterId, "仲間NPC") is { } master)
                CompanionList[save.Id] = new(master, save);
    }

    /// <summary>Finds a row of a table. Members of the team without one are left out.</summary>
    static T? FindRow<T>(IReadOnlyDictionary<int, T> table, int id, string name) where T : class
    {
        var row = table.GetValueOrDefault(id);
        if (row is null)
            Fault.Note($"{id} の{name}マスターデータがない");
        return row;
    }

    void AddWorker(int id, CharacterData owner)
    {
        var worker = State.EmployeesWorkers.GetValueOrDefault(id) ?? new() { Id = id, Level = 1, AbilityId = 1, PersonId = 1 };
        if (FindRow(Tables.WorkerMaster, id, "アルバイター") is not { } master
            || FindRow(Tables.WorkerAbilityMaster, worker.AbilityId, "アルバイター(能力) ") is not { } ability
            || FindRow(Tables.WorkerPersonMaster, worker.PersonId, "アルバイター (見た目) ") is not { } person)
            return;
        var save = State.Workers.Find(known => known.Id == id);
        var view = new WorkerData(master, ability, person, owner, worker, save ?? new() { Id = id });
        if (save is null)
        {
            (view.WorldSave.Hp, view.WorldSave.Attack) = (view.MaxHp, view.Attack);
            State.Workers.Add(view.WorldSave);
        }
        WorkerList[id] = view;
    }

    public IEnumerable<WorkerData> WorkersOf(CharacterData owner) => WorkerList.Values.Where(worker => worker.Owner == owner);

    // What a trip adds to the values: its level, the bonuses with which the team left, and buffs.

    public int MaxHp(CharacterData chara) => MaxHp(chara.WorldSave, chara.MaxHp);
    public int Attack(CharacterData chara) => Attack(chara.WorldSave, chara.Attack);
    public int MaxHp(WorkerData worker) => MaxHp(worker.Owner.WorldSave, worker.MaxHp);

    public int Attack(WorkerData worker) => Attack(worker.Owner.WorldSave, worker.Attack);

    int MaxHp(UserWorldCharacterData chara, int baseHp) => Define.GetSugorokuHP(
        chara.Level, baseHp, Define.GetStatusUpValue(chara.StatusUp, SpecialStatus.HpUp), BuffValueSum(BuffType.RatioMaxHp));

    int Attack(UserWorldCharacterData chara, int baseAttack) => Define.GetSugorokuAttack(
        chara.Level, baseAttack, Define.GetStatusUpValue(chara.StatusUp, SpecialStatus.AttackUp), BuffValueSum(BuffType.RatioAttack));

    /// <summary>How much an employee's bonuses raise a value; 0 when none does, or he is at home.</summary>
    public float GetStatusUpValue(int charaId, SpecialStatus kind) =>
        Define.GetStatusUpValue(State.Characters.Find(chara => chara.Id == charaId)?.StatusUp ?? [], kind);

    /// <summary>Heals everybody, or hurts them, by a share of what each can have. Nobody falls by it.</summary>
    public void ChangeAllCharaHp_Rate(float rate) => ChangeAllHp((_, max) => (int)MathF.Ceiling(max * rate));

    /// <inheritdoc cref="ChangeAllCharaHp_Rate"/>
    public void ChangeAllCharaHp_Value(int value) => ChangeAllHp((_, _) => value);

    /// <summary>Nothing could heal anybody.</summary>
    public bool IsUnhurt => CharaList.Values.All(chara => chara.WorldSave.Hp >= MaxHp(chara))
        && WorkerList.Values.All(worker => worker.WorldSave.Hp >= MaxHp(worker))
        && CompanionWorldSaveList.All(companion => companion.Hp >= companion.MaxHp);

    protected void ChangeAllHp(Func<int, int, int> change)
    {
        foreach (var chara in CharaList.Values)
            chara.WorldSave.Hp = Changed(chara.WorldSave.Hp, MaxHp(chara));
        foreach (var worker in WorkerList.Values)
            worker.WorldSave.Hp = Changed(worker.WorldSave.Hp, MaxHp(worker));
        foreach (var companion in CompanionWorldSaveList)
            companion.Hp = Changed(companion.Hp, companion.MaxHp);
        QueueTeam();

        int Changed(int hp, int max) => Math.Max(Math.Min(hp + change(hp, max), max), 1);
    }

    protected void QueueTeam()
    {
        Queue(SaveKind.Chara);
        if (WorkerList.Count > 0)
            Queue(SaveKind.Worker);
        if (CompanionList.Count > 0)
            Queue(SaveKind.Companion);
    }

    /// <summary>Gives everybody experience or takes it. Hit points keep their share when the level changes.</summary>
    public void ChangeAllCharaExperience(int add)
    {
        foreach (var chara in CharaList.Values)
        {
            var workers = WorkersOf(chara).ToList();
            var before = (Chara: MaxHp(chara), Workers: workers.ConvertAll(MaxHp));
            var save = chara.WorldSave;
            save.Experience = Define.GetAccumulatedExperience(save.Experience, add);
            var level = Define.GetLevelForAccumulatedExperience(save.Experience);
            if (level == save.Level)
                continue;
            save.Level = level;
            save.Hp = Scaled(MaxHp(chara), save.Hp, before.Chara);
            save.Attack = Attack(save, chara.Attack);
            foreach (var (worker, old) in workers.Zip(before.Workers))
            {
                worker.WorldSave.Level = level;
                worker.WorldSave.Hp = Scaled(MaxHp(worker), worker.WorldSave.Hp, old);
                worker.WorldSave.Attack = Attack(save, worker.Attack);
            }
        }
        QueueTeam();
        UpdateCompanionStatus();

        // Rounded up, in whole numbers: with thousands of points a float would come out above what an unhurt one can have.
        static int Scaled(int max, int hp, int oldMax) => (int)(((long)max * hp + oldMax - 1) / oldMax);
    }

    /// <summary>Raises everybody by whole levels, or lowers them.</summary>
    public void ChangeAllCharaLevel(int value)
    {
        if (value != 0)
            ChangeAllCharaExperience(Define.GetAccumulatedExperienceForLevel(value));
    }

    /// <summary>Lets skills cool down by a share of their whole time.</summary>
    public void ReduceAllCharaSkillCoolTime(float percent)
    {
        foreach (var chara in CharaList.Values)
        {
            var whole = Tables.SkillMaster[chara.Master.SkillID].CoolDown(chara.SkillLv);
            chara.WorldSave.SkillCool = Math.Max(chara.WorldSave.SkillCool - whole * percent, 0);
        }
        Queue(SaveKind.Chara);
    }

    // Companions are as strong as the team's average allows.

    public (float MaxHp, float Attack) GetAllCharacterMaxHpAndAttackAverage() => CharaList.Count == 0 ? default :
        (CharaList.Values.Sum(MaxHp) / CharaList.Count, CharaList.Values.Sum(Attack) / CharaList.Count);

    /// <summary>Somebody joins the team; null when there is no such companion.</summary>
    public CompanionData? AddCompanion(int masterId)
    {
        if (!Tables.CompanionMaster.TryGetValue(masterId, out var master))
            return null;
        var (hp, attack) = Strength(master);
        var companion = new CompanionData(master, new() { Id = State.Companions.Count, MasterId = masterId, Hp = hp, MaxHp = hp, Attack = attack });
        CompanionList[companion.WorldSave.Id] = companion;
        State.Companions.Add(companion.WorldSave);
        Queue(SaveKind.Companion);
        return companion;
    }

    (int Hp, int Attack) Strength(MasterCompanionData master)
    {
        var (hp, attack) = GetAllCharacterMaxHpAndAttackAverage();
        return ((int)MathF.Ceiling(hp * master.RateHp), (int)MathF.Ceiling(attack * master.RateAttack));
    }

    protected void UpdateCompanionStatus()
    {
        if (CompanionList.Count == 0)
            return;
        foreach (var (master, save) in CompanionList.Values)
        {
            var old = save.MaxHp;
            (save.MaxHp, save.Attack) = Strength(master);
            save.Hp = Math.Max(Math.Min((int)MathF.Ceiling((float)save.MaxHp / old * save.Hp), save.MaxHp), 1);
        }
        Queue(SaveKind.Companion);
    }
}
