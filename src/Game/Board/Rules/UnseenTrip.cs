using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>A whole trip that nobody sees, from its record to its end: for tests, and for counting what a stage pays.</summary>
/// <param name="fight">Fights what waits in the record, and leaves the result there.</param>
public sealed class UnseenTrip(RunTables tables, IReadOnlyList<CreatedMapInfo> routes, IBoardPresenter player, IRandom random,
    Action<RunState> fight)
{
    /// <summary>Answers how the trip stands at its end.</summary>
    public async Task<DataManager> Play(RunState state)
    {
        while (true)
        {
            var data = new DataManager(tables, state, routes);
            if (await new ProgressManager(data, player, random, new NoWaiting()).Play() is not TripPause.Battle)
                return data;
            fight(state);
            if (IsLost(state))
                return data;
        }
    }

    /// <summary>Beaten, and nobody to help them up.</summary>
    public static bool IsLost(RunState state) => state is { ContinueCount: < 1, BattleData: { IsWin: false, IsContinue: false } };
}
