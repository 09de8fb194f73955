using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.World.Battle;
using Q8206.World.Data;
using Stage;
using Stage.Desktop;

namespace Benchmark;

/// <summary>
/// A fight of 33 of ours against 10 foes, none of whom ever falls: a frame may keep the game's thread busy for a quarter of its sixtieth of a
/// second, 4.2 ms, and leaves nothing behind.
/// </summary>
static class Battles
{
    public static void Run()
    {
        var graphics = new NullGraphics(640, 1136);
        using var engine = new Engine(graphics,
            new TextPainter(new Atlas(graphics, 1024, TextureUse.Plain), Fonts.FromSystem())) { Assets = new Assets(graphics,
            DesktopHost.FindAssets()) };
        DataStore.Open(Directory.CreateTempSubdirectory("benchmark").FullName);
        Director.Launch();
        RunTables.Register();
        BattleManager? battle = null;
        DataStore.Resource.SetCompletedAll(() =>
        {
            var tables = new RunTables();
            DataStore.Scenario.SetTutorial(TutorialState.End);
            UserCharacterData[] team = [.. Enumerable.Range(1, 5).Select(id => new UserCharacterData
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
        });
        DataStore.Resource.StartLoadAll();
        while (battle?.Fight is not { State: BattleState.Battle })
            Play();
        var fight = battle.Fight;

        void Play()
        {
            engine.Receive();
            engine.Step();
            engine.Paint();
        }
        Console.WriteLine($"{fight.Chara.AllAliveList.Count} of ours, {fight.Enemy.EnemyUnitList.Count} foes");
        Measure.Print("a frame of the fight", 2000, () =>
        {
            foreach (var unit in fight.Chara.AllAliveList)
                unit.Param.Hp = unit.Param.MaxHp;
            foreach (var foe in fight.Enemy.EnemyUnitList)
                foe.Param.Hp = foe.Param.MaxHp;
            Play();
        });
    }
}
