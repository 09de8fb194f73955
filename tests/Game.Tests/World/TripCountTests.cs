/*
 * Checks what Settlement.Count pays at the end of a trip, from the tables, a RunState and the
 * company's values alone. Trip builds a fresh state with 10 gold for each call, because the tests
 * change it.
 */
using Q8206.World.Data;

namespace Game.Tests.World;

using static SettlementTests;

/// <summary>What a trip pays, calculated without a running game.</summary>
public class TripCountTests
{
    static readonly CompanyValues Company = new(Money: 0, BlackMoney: 0, Exp: 0, Level: 1);

    static RunState Trip() => new() { WorldId = 1, StageId = 1, RouteListIndex = 5, Gold = 10 };

    [Theory] // a bonus of a quarter, rounded up, for teams that needed no second chance
    [InlineData(Define.ContinueCount, 13)]
    [InlineData(Define.ContinueCount - 1, 10)]
    public void A_second_chance_costs_the_bonus_of_a_quarter(int chances, long gold)
    {
        var trip = Trip();
        // With all chances left, the quarter of 10 is 2.5, rounded up to 3, which makes 13. One
        // chance used leaves the 10.
        trip.ContinueCount = chances;
        Assert.Equal(gold, Settlement.Count(Tables, trip, TripEnd.Cleared, Company, clears: 1).Gold);
    }

    [Theory]
    [InlineData(29, -1, 0)]
    [InlineData(30, -8, -8)]
    public void The_last_rank_counts_no_further(int level, int missing, int after)
    {
        // Exp is a running total, so row 30 gives the ceiling. From level 29, one point short, the
        // clear stops exactly at the total; at level 30, eight points short, nothing is added.
        int top = Tables.CompanyExpMaster[30].TotalExp;
        var result = Settlement.Count(Tables, Trip(), TripEnd.Cleared, Company with { Level = level, Exp = top + missing }, clears: 1);
        Assert.Equal((30, top + after), (result.CompanyLevel, result.CompanyExp));
    }

    [Fact]
    public void Of_two_equal_relics_only_the_first_is_new()
    {
        var trip = new RunState
        {
            WorldId = 1, StageId = 1, OwnedTreasures = new HashSet<int> { OtherRelicOfWorld1 },
            Treasures = new()
            {
                [RelicOfWorld1] = new() { Id = RelicOfWorld1, Quantity = 2 },
                [OtherRelicOfWorld1] = new() { Id = OtherRelicOfWorld1, Quantity = 1 },
            },
        };
        // Quantity 2 yields two entries, new and then not new. The third relic is in
        // OwnedTreasures already.
        Assert.Equal([true, false, false], Settlement.Count(Tables, trip, TripEnd.WentHome, Company, clears: 0).Relics.Select(relic => relic.IsNew));
    }
}
