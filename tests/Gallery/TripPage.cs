using Q8206.World.Data;

namespace Gallery;

/// <summary>A page that shows something of a trip. The same options always give the same pictures.</summary>
abstract class TripPage : Page
{
    /// <summary>Loads the tables that a trip needs, in a company that is past its lessons.</summary>
    protected static async Task<RunTables> Load()
    {
        var tables = await RunTables.Load();
        Chance.Seed(Program.Number("seed") ?? 1);
        DataStore.Scenario.SetTutorial(TutorialState.End);
        return tables;
    }

    /// <summary>Sends a team to the stage after --stage, each with so many workers, and with the --companions who have joined it.</summary>
    protected static void Send(RunTables tables, int[] team, int level, int skillLevel, int workers)
    {
        int[] stage = Numbers("stage", [1, 1]);
        UserCharacterData[] employees = [.. team.Select(id => new UserCharacterData
        {
            Id = id, Level = level, CareerCount = 1, SkillLv = skillLevel,
            WorkerIds = [.. tables.WorkerMaster.Values.Where(worker => worker.EmployeeId == id).Take(workers).Select(worker => worker.WorkerId)],
        })];
        DataStore.Character.SetCharacterList(employees);
        RunRecord.Begin(tables, stage[0], stage[1], [.. employees.Select(employee => RunRecord.CreateMember(tables, employee))]);
        DataStore.Dispatch.SetCompanionList(Numbers("companions", []).Index().Select(static companion => new UserWorldCompanionData
        {
            Id = companion.Index, MasterId = companion.Item, Hp = 5000, MaxHp = 5000, Attack = 100,
        }));
    }

    /// <summary>What follows an option, such as 1,5,7 or 1-2.</summary>
    protected static int[] Numbers(string option, int[] otherwise) =>
        Program.Option(option)?.Split(',', '-').Select(int.Parse).ToArray() ?? otherwise;
}
