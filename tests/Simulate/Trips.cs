using Q8206.World.Battle;
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>Whole trips through a stage. Fights are those that a player would see; after a defeat the team goes on as often as it may.</summary>
static class Trips
{
    public static void Run(Options options)
    {
        using var engine = Campaign.Launch();
        var expedition = Expedition.Read(options);
        var (count, seed, policy) = (options.Number("count", 1000), options.Number("seed", 1), options.Text("policy", "random"));
        if (policy is not ("random" or "greedy"))
            throw new FormatException("A policy is random or greedy.");

        expedition.FoundCompany(options);
        Console.WriteLine($"{count:N0} trips through {expedition}, policy {policy}, seed {seed}\n");
        var random = new SingleRandom((uint)seed);
        var ledger = new Ledger(new(random, policy is "greedy"));
        var trip = new UnseenTrip(BakedBoards.Tables, expedition.Routes, ledger, random, state =>
        {
            var fight = UnseenFight.Play(BakedBoards.Tables, BakedBoards.Figures, state, random.Next(), random);
            if (!fight.IsWon && state.ContinueCount > 0)
                fight.Data.Continue(new(Price: 0, Health: 1, Attack: 0));
            ledger.Fights++;
            ledger.Defeats += fight.IsWon ? 0 : 1;
        });
        for (int i = 0; i < count; i++)
        {
            var play = trip.Play(expedition.Begin());
            if (!play.IsCompleted)
                throw new InvalidOperationException($"Trip {i + 1} waits for something that never comes.");
            ledger.End(play.GetAwaiter().GetResult());
        }
        ledger.Print();
    }
}
