using Q8206.Data;
using Q8206.Definition;
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>Whole trips through a stage. Every fight is won at once, and pays no more than its experience.</summary>
static class Trips
{
    public static void Run(Options options)
    {
        if (options.Word(1).Split('-') is not [var first, var second] || !int.TryParse(first, out int world) || !int.TryParse(second, out int stage))
            throw new FormatException("A stage is written like 1-1.");
        var (count, seed, level) = (options.Number("count", 1000), options.Number("seed", 1), options.Number("level", 10));
        string team = options.Text("team", "1,5,7"), policy = options.Text("policy", "random");
        var routes = BakedBoards.Routes(world, stage);
        if (routes.Count == 0)
            throw new FormatException($"There is no map of {world}-{stage}.");
        if (policy is not ("random" or "greedy"))
            throw new FormatException("A policy is random or greedy.");
        List<UserCharacterData> employees = [.. team.Split(',').Select(id => Employee(id, level))];

        Console.WriteLine($"{count:N0} trips through {world}-{stage}, employees {team} at level {level}, policy {policy}, seed {seed}\n");
        var random = new SingleRandom((uint)seed);
        var ledger = new Ledger(new(random, policy is "greedy"));
        var trip = new Trip(BakedBoards.Tables, routes, ledger, random, state =>
        {
            state.BattleData.IsWin = true;
            ledger.Fights++;
        });
        for (int i = 0; i < count; i++)
        {
            var play = trip.Play(new()
            {
                WorldId = world, StageId = stage, Employees = employees.ToDictionary(employee => employee.Id),
                Characters = employees.ConvertAll(employee => RunRecord.CreateMember(BakedBoards.Tables, employee)),
            });
            if (!play.IsCompleted)
                throw new InvalidOperationException($"Trip {i + 1} waits for something that never comes.");
            ledger.End(play.GetAwaiter().GetResult());
        }
        ledger.Print();
    }

    static UserCharacterData Employee(string id, int level) =>
        int.TryParse(id, out int number) && BakedBoards.Tables.CharacterMaster.ContainsKey((number, 1))
            ? new() { Id = number, Level = level, CareerCount = 1 } : throw new FormatException($"Nobody has the number {id}.");
}
