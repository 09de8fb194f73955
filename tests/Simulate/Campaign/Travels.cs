using Q8206;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.World.Battle;
using Q8206.World.Data;
using Q8206.World.Sugoroku;
using FightData = Q8206.World.Battle.DataManager;

namespace Simulate;

/// <summary>Sends the company's first team to a stage and home again. Nobody who has been beaten pays for a second chance.</summary>
sealed class Travels(SingleRandom random)
{
    static readonly HomeTables Tables = BakedBoards.Home;

    readonly DispatchStart _start = new(Tables, Director.I.Common);
    readonly Watch _watch = new(new(random, IsGreedy: true));

    /// <summary>Levels that foes have more than usual.</summary>
    public double Harder { get; set; }

    /// <summary>The item that the team finds in its bag when it sets out; 0 for none.</summary>
    public int Packed { get; set; }

    /// <summary>Whose skills nobody ever uses, by the employee's number; null when all are used.</summary>
    public Predicate<int>? NeverUses { get; init; }

    /// <summary>Whether the team gets every second chance for nothing.</summary>
    public bool GetsUp { get; init; }

    /// <summary>
    /// The fights of the last trip, won or not, with the life of the whole team before and after, from 0 to 1. After a defeat it is below 0 by what
    /// the foes had left.
    /// </summary>
    public List<(double Before, double After)> Lives { get; } = [];

    /// <summary>The fights that were won on the last trip, and how long each took.</summary>
    public List<(EnemyGroup Group, double Seconds)> Victories { get; } = [];

    /// <summary>The kind of its last fight.</summary>
    public EnemyGroup Last { get; private set; }

    public bool CanAfford(MasterSugorokuWorldData stage) => stage.StageId == Define.TutorialStageId || _start.CanAfford(stage.Stamina);

    /// <summary>Answers what came of it, and how many seconds it took.</summary>
    public (TripResult Result, double Seconds) Go(MasterSugorokuWorldData stage)
    {
        Victories.Clear();
        Lives.Clear();
        bool isFirst = stage.StageId == Define.TutorialStageId;
        if (isFirst)
            RunRecord.Prepare(Tables);
        else
            _start.Begin(stage.WorldId, stage.StageId, 0, out _);
        var state = RunState.Load();
        if (Packed != 0)
            state.Items[Packed] = new() { Id = Packed, Quantity = 1 };
        var play = new UnseenTrip(Tables, BakedBoards.Routes(stage.WorldId, stage.StageId), _watch, random, Fight).Play(state);
        var result = play.GetAwaiter().GetResult().Settle(UnseenTrip.IsLost(state) ? TripEnd.Lost : TripEnd.Cleared,
            isFirst ? static () => DataStore.Scenario.SetTutorial(TutorialState.End) : null).GetAwaiter().GetResult();
        return (result, _watch.Take());
    }

    void Fight(RunState trip)
    {
        // Chance of its own: however a fight goes, it does not change the dice that follow.
        var luck = new SingleRandom(random.Next());
        if (Harder != 0)
            trip.BattleData = Raised(trip.BattleData, luck);
        if (NeverUses is not null)
            foreach (var member in trip.Characters.Where(member => NeverUses(member.Id)))
                member.SkillCool = float.MaxValue;
        Last = trip.BattleData.Group;
        double before = Life(new FightData(Tables, trip));
        var fight = UnseenFight.Play(Tables, BakedBoards.Figures, trip, luck.Next(), luck);
        _watch.Add(fight.Clock.Now);
        Lives.Add((before, fight.IsWon ? Life(fight.Data) : -fight.Enemy.LineUp.Average(static foe => Math.Max(foe.Param.HpShare, 0))));
        if (fight.IsWon)
        {
            Victories.Add((trip.BattleData.Group, fight.Clock.Now));
            return;
        }
        if (trip.IsTutorial || GetsUp && trip.ContinueCount > 0)
            fight.Data.Continue(new(Price: 0, Health: 1, Attack: 0));
        else
            trip.ContinueCount = 0;
    }

    static double Life(DataBase run) => run.CharaList.Values.Average(member => (double)member.WorldSave.Hp / run.MaxHp(member));

    UserBattleData Raised(UserBattleData battle, SingleRandom luck) =>
        new(battle.Ids, battle.Levels.Select(level => Math.Max(1, level + (int)Math.Floor(Harder + luck.Fraction()))), (int)battle.Group,
            battle.Exp, battle.BaseGold, battle.TreasureRate, false, false, battle.IsExistClearedScenario);
}
