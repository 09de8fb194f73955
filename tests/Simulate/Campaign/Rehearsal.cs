using Q8206;
using Q8206.Data;
using Q8206.World.Data;

namespace Simulate;

/// <summary>
/// What a stage is like for a team of exactly the level that it asks for: how many levels more or less foes might have for the team to win two
/// trips of three, and what a victory pays. Afterwards the company is as it was before.
/// </summary>
/// <param name="Error">By how many levels chance may have moved them, two times of three.</param>
sealed record Rehearsal(double Levels, double Error, double Pay, double Seconds)
{
    const int LossesWeigh = 2, SearchSteps = 3, Samples = 10;

    public static Rehearsal Play(MasterSugorokuWorldData stage, Travels travels, int trips, Action prepare)
    {
        List<double> levels = [], pays = [], times = [];
        var common = Director.I.Common;
        int stamina = common.Stamina, search = trips / 4;
        double step = Math.Max(0.4, stage.RecommendedLevel * 0.015);
        try
        {
            DataStore.Together(() =>
            {
                prepare();
                for (int i = 0; i < trips; i++)
                {
                    common.SetStamina(common.MaxStamina, false);
                    var (result, seconds) = travels.Go(stage);
                    bool isWon = result.End is TripEnd.Cleared;
                    if (isWon)
                    {
                        pays.Add(result.Gold);
                        times.Add(seconds);
                    }
                    if (i >= search)
                        levels.Add(travels.Harder);
                    travels.Harder += step * (i < search ? SearchSteps : 1) * (isWon ? 1 : -LossesWeigh);
                }
                throw new OperationCanceledException();
            });
        }
        catch (OperationCanceledException)
        {
            // Nothing of all that has been written.
            travels.Harder = 0;
            common.Init();
            common.SetStamina(stamina, false);
            Director.I.Time.Synchronise(Director.I.Time.GetNowTime());
        }
        return new(levels.Average(), ErrorOf(levels), pays.DefaultIfEmpty().Average(), times.DefaultIfEmpty().Average());
    }

    /// <summary>How far the means of a few long samples lie apart: trips that follow each other are too much alike.</summary>
    static double ErrorOf(List<double> levels)
    {
        var means = levels.Chunk(Math.Max(1, levels.Count / Samples)).Take(Samples).Select(static sample => sample.Average()).ToList();
        double mean = means.Average();
        return Math.Sqrt(means.Sum(one => (one - mean) * (one - mean)) / Math.Max(1, means.Count - 1) / means.Count);
    }
}
