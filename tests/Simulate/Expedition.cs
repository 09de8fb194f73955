using Q8206;
using Q8206.Locker;
using Q8206.Sample;
using Q8206.World.Data;

namespace Simulate;

/// <summary>Who goes where, as the command line names them: a stage, and teams of several companies.</summary>
/// <param name="Level">That of the teams.</param>
/// <param name="Named">The employees who go for every company. Where nobody is named, each sends its own team.</param>
/// <param name="Companies">
/// Relics, rooms and talents differ from company to company, and so does what a team can do: many companies tell more than many tries of one.
/// </param>
/// <param name="Tries">Of each company.</param>
sealed record Expedition(int World, int Stage, IReadOnlyList<CreatedMapInfo> Routes, int Level, IReadOnlyList<UserCharacterData> Named,
    int Companies, int Tries)
{
    /// <summary>How many companies give a steady answer, and how many tries those have together.</summary>
    const int UsualCompanies = 40, UsualCount = 1000;

    public static Expedition Read(Options options)
    {
        var (world, stage) = Options.Stage(options.Word(1));
        var routes = BakedBoards.Routes(world, stage);
        if (routes.Count == 0)
            throw new FormatException($"There is no map of {world}-{stage}.");
        int level = options.Number("level", BakedBoards.Tables.SugorokuWorldMaster[(world, stage)].RecommendedLevel);
        string[] team = options.Text("team", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        int count = Math.Max(options.Number("count", UsualCount), 1), companies = Math.Clamp(options.Number("players", UsualCompanies), 1, count);
        return new(world, stage, routes, level, [.. team.Select(id => Employee(id, level))], companies, count / companies);
    }

    /// <inheritdoc cref="SampleFight.Employee"/>
    public static UserCharacterData Employee(string id, int level) =>
        int.TryParse(id, out int number) && SampleFight.Employee(BakedBoards.Tables, number, level) is { } employee
            ? employee : throw new FormatException($"Nobody has the number {id}.");

    /// <summary>
    /// Somebody plays a company until the stage is open to it, since without its rooms, relics and talents nobody could win late stages. Then its
    /// team is made ready.
    /// </summary>
    public void FoundCompany(uint seed)
    {
        Campaign.Found(seed, (World, Math.Max(Stage, 1)), without: []);
        var team = Named.Count > 0 ? Named : [.. DataStore.Character.GetDeck()[0].Select(id => Employee($"{id}", Level))];
        DataStore.Character.SetCharacterList([.. team, .. DataStore.Character.GetCharacterList().ExceptBy(team.Select(Id), Id)]);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [.. team.Select(Id)] });

        static int Id(UserCharacterData employee) => employee.Id;
    }

    /// <summary>The company's team sets out. Afterwards the company is as it was before.</summary>
    public void Go(Action<RunState> play) => Rehearsal.Pretend(() =>
    {
        new DispatchStart(BakedBoards.Home, Director.I.Common).Begin(World, Stage, team: 0, out _);
        play(RunState.Load());
    });

    public override string ToString() => $"{World}-{Stage}: {Tries:N0} by each of {Companies:N0} companies that have just come there, with "
        + (Named.Count == 0 ? "its own team" : $"employees {string.Join(", ", Named.Select(static employee => employee.Id))}") + $" at level {Level}";
}
