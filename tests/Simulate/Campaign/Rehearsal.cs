using Q8206;
using Q8206.World.Data;

namespace Simulate;

/// <summary>
/// What a stage is like for a team of exactly the level that it asks for: how many levels more or less foes might have for the team to win two
/// trips of three, and what a victory pays. Afterwards the company is as it was before.
/// </summary>
sealed record Rehearsal(double Levels, double Pay)
{
    const int LossesWeigh = 2, SearchSteps = 3;

    public static Rehearsal Play(MasterSugorokuWorldData stage, Travels travels, int trips, Action prepare)
    {
        List<double> levels = [], pays = [];
        int search = trips / 4;
        double step = Math.Max(0.4, stage.RecommendedLevel * 0.015);
        Pretend(() =>
        {
            prepare();
            for (int i = 0; i < trips; i++)
            {
                Director.I.Common.SetStamina(Director.I.Common.MaxStamina, false);
                var (result, _) = travels.Go(stage);
                bool isWon = result.End is TripEnd.Cleared;
                if (isWon)
                    pays.Add(result.Gold);
                if (i >= search)
                    levels.Add(travels.Harder);
                travels.Harder += step * (i < search ? SearchSteps : 1) * (isWon ? 1 : -LossesWeigh);
            }
        });
        travels.Harder = 0;
        return new(levels.Average(), pays.DefaultIfEmpty().Average());
    }

    /// <summary>Does something to the company, and undoes it all.</summary>
    public static void Pretend(Action play)
    {
        var undo = Director.I.Common.Remember();
        try
        {
            DataStore.Together(() =>
            {
                play();
                throw new OperationCanceledException();
            });
        }
        catch (OperationCanceledException)
        {
            // Nothing of all that has been written.
            undo();
            Director.I.Time.Synchronise(Director.I.Time.GetNowTime());
        }
    }
}
