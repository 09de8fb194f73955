using Q8206.World.Battle;
using Q8206.World.Data;

namespace Q8206.Sample;

/// <summary>
/// The playground's numbered fights, each against the last boss of a world in that world's scenery. They belong to no trip: nothing is stored or
/// paid, and afterwards the playground returns.
/// </summary>
public static class SampleFight
{
    public const int Count = 10;

    /// <summary>The employees who fight if the company's own team is not used.</summary>
    static readonly int[] Team = [1, 5, 7, 8, 9];

    /// <param name="useDeckChara">Whether the team that is chosen in the office fights.</param>
    public static void Start(int number, bool useDeckChara)
    {
        Director.I.TempData.Add(TempKey.DebugBattleSampleUseDeckChara, useDeckChara);
        Director.I.TempData.Add(TempKey.DebugBattleSample, number);
        Enter().Forget();
    }

    public static async Task Enter()
    {
        await Director.I.Fade.EffectFadeOut(FadeManager.EffectFadeTime);
        Director.I.Scene.ChangeScene(SceneName.Battle, true);
    }

    /// <summary>The scene for the sample fight that was started last; null if there is none, and the scene belongs to a trip.</summary>
    public static BattleManager? CreateScene()
    {
        var data = Director.I.TempData;
        var (number, useDeckChara) = (data.Get(TempKey.DebugBattleSample, 0), data.Get(TempKey.DebugBattleSampleUseDeckChara, false));
        return !data.Remove(TempKey.DebugBattleSample) ? null : new()
        {
            Seed = 0, Trip = tables => Begin(tables, number, useDeckChara),
            GoBack = static fade => Director.I.Scene.FadeTo(SceneName.SampleScene, fadeTime: fade),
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

    /// <summary>An employee, promoted as far as the level allows, with the first workers whom he can choose. Null for an unknown id.</summary>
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
