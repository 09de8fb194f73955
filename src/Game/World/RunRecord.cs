namespace Q8206.World.Data;

/// <summary>The record of a trip in the save: how it begins, whether it can be played, and how it goes.</summary>
public static class RunRecord
{
    /// <summary>A member of a new trip's team. Whoever sends it adds the bonuses.</summary>
    public static UserWorldCharacterData CreateMember(RunTables tables, UserCharacterData employee)
    {
        var master = tables.CharacterMaster[(employee.Id, employee.CareerCount)];
        var skill = tables.SkillMaster[master.SkillID];
        return new()
        {
            Id = employee.Id, Class = employee.CareerCount, WorkerIds = [.. employee.WorkerIds],
            Hp = Define.GetHp(master, employee.Level), Attack = Define.GetAttack(master, employee.Level),
            SkillCool = skill.StartCool(employee.SkillLv), SkillUseTimes = skill.UseTimes(employee.SkillLv),
        };
    }

    /// <summary>Writes a new trip over any other.</summary>
    /// <param name="stamina">What the player has paid for it.</param>
    public static void Begin(RunTables tables, int worldId, int stageId, IReadOnlyCollection<UserWorldCharacterData> team, int stamina = 0)
    {
        if (team.Count == 0)
            throw new ArgumentException("Nobody goes on this trip", nameof(team));
        DataStore.Together(() =>
        {
            DataStore.Dispatch.DeleteFile();
            DataStore.Dispatch.SetCharacterList(team);
            DataStore.Dispatch.SetSugorokuMap(worldId, stageId, (int)tables.SugorokuWorldMaster[(worldId, stageId)].MainBGMId);
            DataStore.Dispatch.SetProgress(DispatchProgress.Dispatch);
            if (stamina > 0)
                DataStore.Dispatch.SetPaidStamina(stamina);
        });
    }

    /// <summary>The trip with which every company begins: its first employee, alone, on a straight road.</summary>
    static void BeginFirst(RunTables tables)
    {
        var (id, career) = Define.BaseCharaInfo;
        Begin(tables, Define.TutorialWorldId, Define.TutorialStageId, [CreateMember(tables, new() { Id = id, Level = 1, CareerCount = career })]);
    }

    /// <summary>Looks at the trip in the save before it is played. In the lessons, the first trip begins where there is none.</summary>
    /// <exception cref="InvalidDataException">Nobody could play it.</exception>
    public static void Prepare(RunTables tables)
    {
        if (tables.Missing.Count > 0)
            throw new InvalidDataException(string.Join("; ", tables.Missing));
        var team = DataStore.Dispatch.GetCharacterList();
        bool isFirst = team.Count == 0 && DataStore.Scenario.IsTutorial;
        if (team.Count == 0 && !isFirst)
            throw new InvalidDataException("キャラクターセーブデータがないため、スプラッシュに戻る");
        if (!tables.CharacterMaster.ContainsKey(Define.BaseCharaInfo))
            throw new InvalidDataException(isFirst ? $"キャラクタマスターデータ取得失敗 : {Define.BaseCharaInfo.Id} {Define.BaseCharaInfo.ClassId}"
                : "ベースキャラクターのマスターデータがない");
        if (isFirst)
            BeginFirst(tables);
        foreach (var member in team)
            Check(tables, member);
    }

    static void Check(RunTables tables, UserWorldCharacterData member)
    {
        if (!tables.CharacterMaster.TryGetValue((member.Id, member.Class), out var row))
            throw new InvalidDataException($"{member.Id} のキャラクターマスターデータがない");
        if (!tables.CharacterProfileMaster.ContainsKey(member.Id))
            throw new InvalidDataException($"{member.Id} のキャラクタープロフィールマスターデータがない");
        if (!tables.SkillMaster.ContainsKey(row.SkillID))
            throw new InvalidDataException($"There is no skill {row.SkillID}");
    }

    /// <summary>Deletes a trip that is not to be played, and in the same commit gives back the stamina paid for it.</summary>
    public static void Delete(CommonManager common) => DataStore.Together(() =>
    {
        int stamina = DataStore.Dispatch.GetPaidStamina();
        DataStore.Dispatch.DeleteFile();
        if (stamina > 0)
            common.AddStamina(stamina, true);
    });
}
