namespace Q8206.World.Data;

/// <summary>The record of a trip in the save: how it begins, whether it can be played, and what becomes of one that cannot.</summary>
public static class RunRecord
{
    public enum State
    {
        /// <summary>It can be played.</summary>
        Usable,
        /// <summary>Tables or its map are not there: nothing can be said about it.</summary>
        NotLoaded,
        /// <summary>It could not, and is gone. The player must hear of it.</summary>
        Deleted,
        /// <summary>The same, and the tutorial's first trip stands in its place.</summary>
        Renewed,
    }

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

    /// <summary>
    /// Looks at the trip in the save before it is played. One that nobody could play would lead here again at every start,
    /// so it goes, and the stamina paid for it comes back in the same commit.
    /// </summary>
    /// <param name="tables">All of them: see <see cref="RunTables.Missing"/>.</param>
    public static State Prepare(RunTables tables, CommonManager common)
    {
        var tutorial = DataStore.Scenario.GetTutorial();
        var team = DataStore.Dispatch.GetCharacterList();
        bool isFirst = team.Count == 0 && tutorial is TutorialState.None;
        if (!tables.CharacterMaster.ContainsKey(Define.BaseCharaInfo))
        {
            Fault.Note(isFirst ? $"キャラクタマスターデータ取得失敗 : {Define.BaseCharaInfo.Id} {Define.BaseCharaInfo.ClassId}"
                : "ベースキャラクターのマスターデータがない");
            return State.NotLoaded;
        }
        if (isFirst)
        {
            BeginFirst(tables);
            return State.Usable;
        }
        if (IsUsable(tables, team))
            return State.Usable;
        return Discard(tables, common);
    }

    /// <summary>Deletes a trip that is not to be played, and in the same commit gives back the stamina paid for it.</summary>
    public static void Delete(CommonManager common) => DataStore.Together(() =>
    {
        int stamina = DataStore.Dispatch.GetPaidStamina();
        DataStore.Dispatch.DeleteFile();
        if (stamina > 0)
            common.AddStamina(stamina, true);
    });

    /// <summary>Gives up a trip that nobody could play. In the tutorial, its first trip takes the place.</summary>
    public static State Discard(RunTables tables, CommonManager common)
    {
        bool isTutorial = DataStore.Scenario.IsTutorial;
        DataStore.Together(() =>
        {
            Delete(common);
            if (isTutorial)
                BeginFirst(tables);
        });
        return isTutorial ? State.Renewed : State.Deleted;
    }

    static bool IsUsable(RunTables tables, List<UserWorldCharacterData> team)
    {
        if (team.Count == 0)
            Fault.Note("キャラクターセーブデータがないため、スプラッシュに戻る");
        return team.Count > 0
            && DataStore.Dispatch.GetSugorokuMap() is var (world, stage, _) && tables.SugorokuWorldMaster.ContainsKey((world, stage))
            && team.TrueForAll(member => IsUsable(tables, member));
    }

    static bool IsUsable(RunTables tables, UserWorldCharacterData member)
    {
        if (!tables.CharacterMaster.TryGetValue((member.Id, member.Class), out var row))
            Fault.Note($"{member.Id} のキャラクターマスターデータがない");
        else if (!tables.CharacterProfileMaster.ContainsKey(member.Id))
            Fault.Note($"{member.Id} のキャラクタープロフィールマスターデータがない");
        else
            return tables.SkillMaster.ContainsKey(row.SkillID);
        return false;
    }
}
