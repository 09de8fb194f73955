using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.World.Battle;
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>Sends the company's first team to a stage and home again. Nobody who has been beaten pays for a second chance.</summary>
/// <param name="neverUses">Whose skills nobody ever uses, by the employee's number; null when all are used.</param>
sealed class Travels(SingleRandom random, Predicate<int>? neverUses = null)
{
    static readonly HomeTables Tables = BakedBoards.Home;

    readonly DispatchStart _start = new(Tables, Director.I.Common);
    readonly Watch _watch = new(new(random, IsGreedy: true));

    /// <summary>Levels that foes have more than usual.</summary>
    public double Harder { get; set; }

    /// <summary>The item that the team finds in its bag when it sets out; 0 for none.</summary>
    public int Packed { get; set; }

    /// <summary>The fights that were won on the last trip, and how long each took.</summary>
    public List<(EnemyGroup Group, double Seconds)> Victories { get; } = [];

    public bool CanAfford(MasterSugorokuWorldData stage) => stage.StageId == Define.TutorialStageId || _start.CanAfford(stage.Stamina);

    /// <summary>Answers what came of it, and how many seconds it took.</summary>
    public (TripResult Result, double Seconds) Go(MasterSugorokuWorldData stage)
    {
        Victories.Clear();
        bool isFirst = stage.StageId == Define.TutorialStageId;
        if (isFirst)
            RunRecord.Prepare(Tables, Director.I.Common);
        else
            _start.Begin(stage.WorldId, stage.StageId, 0, out _);
        var state = RunState.Load();
        if (Packed != 0)
            state.Items[Packed] = new() { Id = Packed, Quantity = 1 };
        var play = new Trip(Tables, BakedBoards.Routes(stage.WorldId, stage.StageId), _watch, random, Fight).Play(state);
        var result = play.GetAwaiter().GetResult().Settle(Trip.IsLost(state) ? TripEnd.Lost : TripEnd.Cleared,
            isFirst ? static () => DataStore.Scenario.SetTutorial(TutorialState.End) : null);
        return (result, _watch.Take());
    }

    void Fight(RunState trip)
    {
        if (Harder != 0)
            trip.BattleData = Raised(trip.BattleData);
        if (neverUses is not null)
            foreach (var member in trip.Characters.Where(member => neverUses(member.Id)))
                member.SkillCool = float.MaxValue;
        var fight = UnseenFight.Play(Tables, BakedBoards.Figures, trip, random.Next(), random);
        _watch.Add(fight.Clock.Now);
        if (fight.IsWon)
        {
            Victories.Add((trip.BattleData.Group, fight.Clock.Now));
            return;
        }
        if (trip.IsTutorial)
            fight.Data.Continue(new(Price: 0, Health: 1, Attack: 0));
        else
            trip.ContinueCount = 0;
    }

    UserBattleData Raised(UserBattleData battle) =>
        new(battle.Ids, battle.Levels.Select(level => Math.Max(1, level + (int)Math.Floor(Harder + random.Fraction()))), (int)battle.Group,
            battle.Exp, battle.BaseGold, battle.TreasureRate, false, false, battle.IsExistClearedScenario);
}
