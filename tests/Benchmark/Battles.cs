using System.Diagnostics;
using Q8206.World.Battle;
using Q8206.World.Data;

namespace Benchmark;

/// <summary>
/// A fight of 33 of ours against 10 foes, none of whom ever falls: a frame may keep the game's thread busy for a quarter of its sixtieth of a
/// second, 4.2 ms, and leaves nothing behind. The same holds when all use their skills at once, one of which lets everybody be there twice.
/// </summary>
static class Battles
{
    /// <summary>Doubles for all, something over each head, signs, files and cards everywhere.</summary>
    static readonly int[] Team = [19, 15, 3, 17, 5];

    /// <summary>Frames between two uses: as long as doubles stay.</summary>
    const int Pause = 500;

    /// <summary>Health for all the steps that a frame can make.</summary>
    const int Enough = 1_000_000;

    public static void Run()
    {
        using var engine = Windowless.StartGame();
        BattleManager? battle = null;
        Begin().Forget();
        while (battle?.Fight is not { State: BattleState.Battle })
            Play();
        var fight = battle.Fight;
        Console.WriteLine($"{fight.Chara.AllAliveList.Count} of ours, {fight.Enemy.EnemyUnitList.Count} foes");
        Measure.Print("a frame of the fight", 2000, PlayOn);
        int most = 0;
        long start = Stopwatch.GetTimestamp();
        UseSkills();
        double slowest = 0;
        for (int i = 0; i < Pause; i++, start = Stopwatch.GetTimestamp())
        {
            PlayOn();
            slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        Console.WriteLine($"  the slowest frame when all use their skills for the first time {slowest:0.0} ms, {most} of ours");
        int frame = 0;
        Measure.Print("a frame while they use them again and again", 2000, () =>
        {
            if (frame++ % Pause == 0)
                UseSkills();
            PlayOn();
        });

        async Task Begin()
        {
            var tables = await RunTables.Load();
            DataStore.Scenario.SetTutorial(TutorialState.End);
            UserCharacterData[] team = [.. Team.Select(id => new UserCharacterData
            {
                Id = id, Level = 10, CareerCount = 1,
                WorkerIds = [.. tables.WorkerMaster.Values.Where(worker => worker.EmployeeId == id).Take(5).Select(worker => worker.WorkerId)],
            })];
            DataStore.Character.SetCharacterList(team);
            RunRecord.Begin(tables, 1, 1, [.. team.Select(employee => RunRecord.CreateMember(tables, employee))]);
            DataStore.Dispatch.SetCompanionList([.. Enumerable.Range(0, 3).Select(i => new UserWorldCompanionData
            {
                Id = i, MasterId = i % tables.CompanionMaster.Count + 1, Hp = 500, MaxHp = 500, Attack = 50,
            })]);
            int[] foes = [1, 2, 4, 5, 7, 8, 10, 11, 13, 14];
            DataStore.Dispatch.SetBattleData(new(foes, foes.Select(_ => 1), 0, 0, 1, 0, false, false, false));
            battle = engine.Canvas.Add(new BattleManager { Waves = new(1, 0, 0) });
        }

        void Play()
        {
            engine.Receive();
            engine.Step();
            engine.Paint();
        }

        void UseSkills()
        {
            foreach (var skill in fight.Skill.SkillList)
                skill.DoExecute();
            most = fight.Chara.AllAliveList.Count;
        }

        void PlayOn()
        {
            foreach (var unit in fight.Chara.AllAliveList)
                unit.Param.Hp = Enough;
            foreach (var foe in fight.Enemy.EnemyUnitList)
                foe.Param.Hp = Enough;
            Play();
        }
    }
}
