using Q8206.World.Battle;
using Q8206.World.Data;

namespace Q8206.Sample;

/// <summary>
/// The playground's numbered fights: each against the last boss of a world, on his own land. They belong to no trip, so nothing comes of them,
/// and whoever has won or lost is back in the playground.
/// </summary>
public static class SampleFight
{
    public const int Count = 10;

    /// <summary>Who fights unless the company's own team does.</summary>
    static readonly int[] Team = [1, 5, 7, 8, 9];

    /// <param name="useDeckChara">Whether the team that is chosen in the office fights.</param>
    public static void Start(int number, bool useDeckChara)
    {
        Director.I.TempData.Add(TempKey.DebugBattleSampleUseDeckChara, useDeckChara);
        Director.I.TempData.Add(TempKey.DebugBattleSample, number);
        Director.I.Fade.EffectFadeOut(static () => Director.I.Scene.ChangeScene(SceneName.Battle, true), FadeManager.EffectFadeTime);
    }

    /// <summary>The scene for the fight that was asked for last; null when that has been fought, and a trip wants to go on.</summary>
    public static BattleManager? CreateScene()
    {
        var data = Director.I.TempData;
        var (number, useDeckChara) = (data.Get(TempKey.DebugBattleSample, 0), data.Get(TempKey.DebugBattleSampleUseDeckChara, false));
        return !data.Remove(TempKey.DebugBattleSample) ? null : new()
        {
            Seed = 0, Trip = tables => Begin(tables, number, useDeckChara),
            Ended = static fade => Director.I.Scene.FadeTo(SceneName.SampleScene, fadeTime: fade),
        };
    }

    static RunState Begin(RunTables tables, int world, bool useDeckChara)
    {
        var stage = tables.SugorokuWorldMaster[(world, Define.LastStage)];
        var team = useDeckChara ? Deck() : [];
        if (team.Count == 0)
            team = [.. Team.Select(id => Employee(tables, id, stage.RecommendedLevel)!)];
        var trip = new RunState
        {
            WorldId = world, StageId = Define.LastStage, FieldBgm = stage.MainBGMId, Employees = team.ToDictionary(static employee => employee.Id),
            Characters = [.. team.Select(employee => RunRecord.CreateMember(tables, employee))],
        };
        var board = new World.Sugoroku.DataManager(tables, trip, []);
        board.ChangeAllCharaHp_Rate(1);
        board.SetBattleData(EnemyGroup.Boss, 0, new GlobalRandom());
        return trip;
    }

    static List<UserCharacterData> Deck()
    {
        var ids = DataStore.Character.GetDeck().GetValueOrDefault(DataStore.Character.GetDeckIndex(), []);
        return DataStore.Character.GetCharacterList().FindAll(employee => ids.Contains(employee.Id));
    }

    /// <summary>Somebody promoted as far as his level allows, with the first workers whom he can choose. Null when nobody has the number.</summary>
    public static UserCharacterData? Employee(RunTables tables, int id, int level)
    {
        int career = tables.CharacterMaster.Values.Where(step => step.Id == id && step.ClassLevel <= level)
            .Select(static step => step.ClassId).DefaultIfEmpty().Max();
        return career == 0 ? null : new()
        {
            Id = id, Level = level, CareerCount = career, SkillLv = career,
            WorkerIds =
                [.. tables.WorkerMaster.Values.Where(worker => worker.EmployeeId == id).Take(career).Select(static worker => worker.WorkerId)],
        };
    }
}
