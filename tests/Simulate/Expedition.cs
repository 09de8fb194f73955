using Q8206.Sample;
using Q8206.World.Data;

namespace Simulate;

/// <summary>Who goes where: a stage and a team, as the command line names them.</summary>
sealed record Expedition(int World, int Stage, IReadOnlyList<CreatedMapInfo> Routes, IReadOnlyList<UserCharacterData> Team)
{
    /// <summary>Who goes along where nobody is named: a company has so many people when it comes to a world.</summary>
    public static IEnumerable<int> TeamFor(int world) => new[] { 1, 5, 7, 8, 9 }.Take(world + 2);

    public static Expedition Read(Options options)
    {
        var (world, stage) = Options.Stage(options.Word(1));
        var routes = BakedBoards.Routes(world, stage);
        if (routes.Count == 0)
            throw new FormatException($"There is no map of {world}-{stage}.");
        int level = options.Number("level", BakedBoards.Tables.SugorokuWorldMaster[(world, stage)].RecommendedLevel);
        return new(world, stage, routes, [.. options.Text("team", string.Join(',', TeamFor(world))).Split(',').Select(id => Employee(id, level))]);
    }

    /// <inheritdoc cref="SampleFight.Employee"/>
    public static UserCharacterData Employee(string id, int level) =>
        int.TryParse(id, out int number) && SampleFight.Employee(BakedBoards.Tables, number, level) is { } employee
            ? employee : throw new FormatException($"Nobody has the number {id}.");

    /// <summary>The team sets out; no save knows of it.</summary>
    public RunState Begin() => new()
    {
        WorldId = World, StageId = Stage, Employees = Team.ToDictionary(employee => employee.Id),
        Characters = [.. Team.Select(employee => RunRecord.CreateMember(BakedBoards.Tables, employee))],
    };

    public override string ToString() => $"{World}-{Stage}, employees {string.Join(", ", Team.Select(employee => employee.Id))} at level {Team[0].Level}";
}
