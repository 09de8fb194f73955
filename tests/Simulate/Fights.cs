/*
 * Tries out each kind of fight on a stage and prints a row for each kind. Play founds a company
 * for each seed, lets its team set out afresh for each try and hands out the outcomes one by one,
 * while Run groups what Crowd returns. The company lives in the shared DataStore, so its fights
 * have to be over before the next is founded.
 */
using Q8206.World.Battle;
using Q8206.World.Data;

namespace Simulate;

/// <summary>The fights of a stage, each kind so many times, with teams that have just set out.</summary>
static class Fights
{
    /// <summary>What came of a fight.</summary>
    /// <param name="Life">What the team had left of it, from 0 to 1.</param>
    public sealed record Outcome(EnemyGroup Group, bool IsWon, double Seconds, double Life, long Gold);

    public static void Run(Options options)
    {
        var expedition = Expedition.Read(options);
        Console.WriteLine($"Fights of each kind in {expedition}, seed {options.Number("seed", 1)}."
            + " On a trip the road helps as well: companions, items and buffs.\n");
        Console.WriteLine($"{"",-10}{"won",8}{"lost",8}{"seconds",10}{"longest",10}{"life left, %",15}{"gold",12}");
        foreach (var kind in Crowd.Play<Outcome>(options, expedition.Companies).GroupBy(static fight => fight.Group))
            Console.WriteLine($"{kind.Key,-10}{kind.Count(static fight => fight.IsWon),8:N0}{kind.Count(static fight => !fight.IsWon),8:N0}"
                + $"{kind.Average(static fight => fight.Seconds),10:N1}{kind.Max(static fight => fight.Seconds),10:N1}"
                + $"{kind.Average(static fight => fight.Life) * 100,15:N0}{kind.Average(static fight => fight.Gold),12:N0}");
    }

    /// <summary>One company after the other.</summary>
    public static IEnumerable<Outcome> Play(Options options)
    {
        // With the usual 1000 tries and 40 companies, each company fights 25 times against each
        // kind. The division drops the rest, so 1010 tries come to the same 25.
        var expedition = Expedition.Read(options);
        foreach (uint seed in Crowd.Seeds(options, expedition.Companies))
        {
            expedition.FoundCompany(seed);
            // All fights of a company draw from this one source, so another order of kinds or one
            // more draw changes the fights that follow.
            var random = Founder.LuckOf(seed);
            foreach (var group in Enum.GetValues<EnemyGroup>())
                for (int i = 0; i < expedition.Tries; i++)
                {
                    // Go takes an action without a result, so the outcome comes back through this
                    // variable.
                    Outcome? outcome = null;
                    expedition.Go(trip => outcome = Fight(trip, expedition, group, random));
                    if (outcome is not null)
                        yield return outcome;
                }
        }
    }

    /// <summary>Null where the stage has no such fight.</summary>
    static Outcome? Fight(RunState trip, Expedition expedition, EnemyGroup group, SingleRandom random)
    {
        // The full name is needed because Q8206.World.Battle, imported above, has a DataManager
        // too.
        var board = new Q8206.World.Sugoroku.DataManager(BakedBoards.Tables, trip, expedition.Routes);
        board.ChangeAllCharaHp_Rate(1);
        if (!board.SetBattleData(group, 0, random))
            return null;
        var fight = UnseenFight.Play(BakedBoards.Tables, BakedBoards.Figures, trip, random.Next(), random);
        // An unfinished fight must not be counted as lost, which would distort the shares and the
        // seconds.
        if (fight.State is not BattleState.End)
            throw new InvalidOperationException($"A fight against {string.Join(", ", trip.BattleData.Ids)} never ends.");
        // Each member weighs the same in the life left, however much life it has in full. The gold
        // is all that the trip holds afterwards, not a difference.
        return new(group, fight.IsWon, fight.Clock.Now, fight.Chara.CharaUnitList.Average(static chara => chara.Param.HpShare), trip.Gold);
    }
}
