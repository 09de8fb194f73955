/*
 * Plays whole trips for each company and prints the ledgers that come of them. Run checks the
 * options and prints the heading, then Play founds the companies one by one and has one Clerk keep
 * the books for all tries of each.
 */
using Q8206.World.Battle;
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>Whole trips through a stage. Fights are those that a player would see; after a defeat the team goes on as often as it may.</summary>
static class Trips
{
    public static void Run(Options options)
    {
        var expedition = Expedition.Read(options);
        Console.WriteLine($"Trips through {expedition}, policy {PolicyOf(options)}, seed {options.Number("seed", 1)}\n");
        Ledger.Print(Crowd.Play<Ledger>(options, expedition.Companies));
    }

    /// <summary>
    /// Any other word ends in a FormatException, which Program prints as a plain message.
    /// </summary>
    static string PolicyOf(Options options) => options.Text("policy", "random") is var policy and ("random" or "greedy")
        ? policy : throw new FormatException("A policy is random or greedy.");

    /// <summary>One company after the other.</summary>
    public static IEnumerable<Ledger> Play(Options options)
    {
        var expedition = Expedition.Read(options);
        foreach (uint seed in Crowd.Seeds(options, expedition.Companies))
        {
            expedition.FoundCompany(seed);
            yield return Play(expedition, Founder.LuckOf(seed), PolicyOf(options) is "greedy");
        }
    }

    static Ledger Play(Expedition expedition, SingleRandom random, bool isGreedy)
    {
        // Policy, trip and fights share one source of chance, so one more draw in any of them
        // changes all that follows for this company.
        var clerk = new Clerk(new(random, isGreedy));
        var trip = new UnseenTrip(BakedBoards.Tables, expedition.Routes, clerk, random, state =>
        {
            var fight = UnseenFight.Play(BakedBoards.Tables, BakedBoards.Figures, state, random.Next(), random);
            // Going on costs nothing and is done only while the trip has continues left; otherwise
            // the defeat stands.
            if (!fight.IsWon && state.ContinueCount > 0)
                fight.Data.Continue(new(Price: 0, Health: 1, Attack: 0));
            clerk.NoteFight(fight.IsWon);
        });
        for (int i = 0; i < expedition.Tries; i++)
            expedition.Go(state =>
            {
                var play = trip.Play(state);
                // Nobody is there to finish a waiting task, so a trip has to be complete when Play
                // returns. Without this check GetResult could block for good.
                if (!play.IsCompleted)
                    throw new InvalidOperationException($"Trip {i + 1} waits for something that never comes.");
                clerk.NoteEnd(play.GetAwaiter().GetResult());
            });
        return clerk.Ledger;
    }
}
