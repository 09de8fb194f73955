using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.World.Battle;
using Q8206.World.Data;
using Stage;

namespace Gallery;

/// <summary>Any team against any line-up: --team 1,5,7 --level 10 --foes 1,4,5 --foe-level 3 --stage 1-1 --group Boss --seed 3.</summary>
class Fights : Page
{
    protected virtual string Foes => "1,4,5,1";
    protected virtual string Group => "Normal";

    /// <summary>Seconds of the fight before the first picture.</summary>
    protected virtual float Start => 3.5f;

    public override (int, int) Motion => (10, 6);

    public Fights()
    {
        int[] stage = Numbers("stage", "1-1"), team = Numbers("team", "1,2,3,5,6"), foes = Numbers("foes", Foes);
        int level = Program.Number("level") ?? 10, foeLevel = Program.Number("foe-level") ?? 3;
        Director.I.Fade.SwitchFadeImmediately(true);
        RunTables.Register();
        DataStore.Resource.SetCompletedAll(() =>
        {
            var tables = new RunTables();
            DataStore.Scenario.SetTutorial(TutorialState.End);
            var employees = team.Select(id => new UserCharacterData
            {
                Id = id, Level = level, CareerCount = 1,
                WorkerIds = [.. tables.WorkerMaster.Values.Where(worker => worker.EmployeeId == id).Take(2).Select(worker => worker.WorkerId)],
            }).ToList();
            DataStore.Character.SetCharacterList(employees);
            RunRecord.Begin(tables, stage[0], stage[1], [.. employees.Select(employee => RunRecord.CreateMember(tables, employee))]);
            DataStore.Dispatch.SetBattleData(new(foes, foes.Select(_ => foeLevel), (int)Enum.Parse<EnemyGroup>(Program.Option("group") ?? Group),
                0, 30, 0.3f, false, false, false));
            Add(new BattleManager { Seed = (uint)(Program.Number("seed") ?? 1), Ended = () => Director.I.Fade.FadeOut(null, 1) });
        });
        DataStore.Resource.StartLoadAll();
    }

    static int[] Numbers(string option, string otherwise) => [.. (Program.Option(option) ?? otherwise).Split(',', '-').Select(int.Parse)];

    public override void Before(int picture)
    {
        if (picture == 0)
            while (Find<BattleManager>()?.Fight is not { } fight || fight.Clock.Now < (Program.Number("after") ?? (int)(Start * 10)) / 10f)
                Settle(1);
    }
}

/// <summary>The widest view: the sides have lost sight of each other.</summary>
sealed class FightsFar : Fights
{
    protected override float Start => 3;

    public override (int, int) Motion => (1, 1);

    public override void Before(int picture)
    {
        base.Before(picture);
        var fight = Find<BattleManager>()!.Fight!;
        foreach (var (i, unit) in fight.Chara.AllAliveList.Concat<UnitBase>(fight.Enemy.EnemyUnitList).Index())
        {
            unit.Param.TimeScale = 0;
            unit.Position = new(unit is EnemyUnit ? 30 + i : -i, 0);
        }
        Settle(700);
    }
}
