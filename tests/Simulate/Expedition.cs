using Q8206;
using Q8206.Locker;
using Q8206.Sample;
using Q8206.World.Data;

namespace Simulate;

/// <summary>Who goes where: a stage and the level of the team, as the command line names them.</summary>
sealed record Expedition(int World, int Stage, IReadOnlyList<CreatedMapInfo> Routes, int Level)
{
    public static Expedition Read(Options options)
    {
        var (world, stage) = Options.Stage(options.Word(1));
        var routes = BakedBoards.Routes(world, stage);
        if (routes.Count == 0)
            throw new FormatException($"There is no map of {world}-{stage}.");
        return new(world, stage, routes, options.Number("level", BakedBoards.Tables.SugorokuWorldMaster[(world, stage)].RecommendedLevel));
    }

    /// <inheritdoc cref="SampleFight.Employee"/>
    public static UserCharacterData Employee(string id, int level) =>
        int.TryParse(id, out int number) && SampleFight.Employee(BakedBoards.Tables, number, level) is { } employee
            ? employee : throw new FormatException($"Nobody has the number {id}.");

    IReadOnlyList<UserCharacterData> Team { get; set; } = [];

    /// <summary>
    /// Somebody plays a company until the stage is open to it: without its rooms, relics and talents nobody could win late stages. Its own team goes
    /// there if none is named.
    /// </summary>
    public void FoundCompany(Options options)
    {
        Campaign.Found((uint)options.Number("seed", 1), (World, Math.Max(Stage, 1)), without: []);
        string own = string.Join(',', DataStore.Character.GetDeck()[0]);
        Team = [.. options.Text("team", own).Split(',').Select(id => Employee(id, Level))];
        DataStore.Character.SetCharacterList([.. Team, .. DataStore.Character.GetCharacterList().ExceptBy(Team.Select(Id), Id)]);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [.. Team.Select(Id)] });

        static int Id(UserCharacterData employee) => employee.Id;
    }

    /// <summary>The company's team sets out; no save knows of it.</summary>
    public RunState Begin() => new()
    {
        WorldId = World, StageId = Stage, Employees = Team.ToDictionary(employee => employee.Id),
        Characters = new DispatchStart(BakedBoards.Home, Director.I.Common).MembersOf(0),
        HiddenTreasures = DataStore.HiddenTreasure.GetIdList().GetValueOrDefault(DataStore.HiddenTreasure.GetIndex(), []).ToHashSet(),
        OwnedTreasures = DataStore.HiddenTreasure.GetHiddenTreasureList().Select(relic => relic.Id).ToHashSet(),
    };

    public override string ToString() => $"{World}-{Stage}, employees {string.Join(", ", Team.Select(employee => employee.Id))} at level {Level},"
        + " with the rooms, relics and talents of a company that has just come there";
}
