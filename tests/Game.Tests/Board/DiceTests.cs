/*
 * Checks which dice are drawn, what they show and how the hand grows and shrinks, using
 * DiceManager without a scene. Worn relics and the hand are put into the store first, and Trip
 * then loads a RunState from it. The random numbers come from a fixed seed, so the measured shares
 * are the same in each run.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

using static DiceKind;

public class DiceTests : BoardTest
{
    [Fact]
    public void The_first_numbers_of_a_seed_never_change()
    {
        var random = new SingleRandom(1);
        Assert.Equal((270369u, 67634689u), (random.Next(), random.Next()));
        // The upper bound is excluded, so Range(3, 6) gives 3, 4 or 5.
        Assert.All(Enumerable.Range(0, 1000), _ => Assert.InRange(random.Range(3, 6), 3, 5));
    }

    /// <summary>
    /// The strengths are read from the table, so the expected shares follow when its values change.
    /// </summary>
    static readonly int Low = Amount(HiddenTreasureEvent.Other_RateUpLowerDice), High = Amount(HiddenTreasureEvent.Other_RateUpHigherDice);

    static int Amount(HiddenTreasureEvent relic) => Tables.HiddenTreasureMaster[(int)relic].Amount;

    /// <summary>The last number is how much more often low numbers come, and high ones less often.</summary>
    public static TheoryData<HiddenTreasureEvent[], double[], int> Shares => new()
    {
        { [], [7, 20, 20, 20, 13, 11, 9, 0], 0 },
        { [HiddenTreasureEvent.Other_ChangeNormalDiceToLowerDice], [0, 20, 20, 20, 13, 11, 9, 7], 0 },
        { [HiddenTreasureEvent.Other_RateUpHigherDice], [7, 20, 20, 20, 13, 11, 9, 0], -High },
        { [HiddenTreasureEvent.Other_RateUpLowerDice, HiddenTreasureEvent.Other_RateUpHigherDice], [7, 20, 20, 20, 13, 11, 9, 0], Low - High },
    };

    [Theory, MemberData(nameof(Shares))]
    public void Dice_are_drawn_by_their_weights(HiddenTreasureEvent[] worn, double[] percent, int lower)
    {
        DataStore.HiddenTreasure.SetHiddenTreasureList(worn.Select(treasure => new UserHiddenTreasureData { Id = (int)treasure, IsEquip = 1 }));
        var dice = new DiceManager(Trip(), new SingleRandom(1));
        // With 100,000 draws, a count divided by 1000 is a percentage: 20,000 draws are 20.
        var drawn = Enumerable.Range(0, 100_000).CountBy(_ => dice.GetDiceRoll()).ToDictionary();

        // The shift is added to Num1 to Num3 and taken from Num4 to Num6, so the sum stays 100.
        // With the higher relic alone it is negative, and Num1 falls to 20 - High while Num4 rises
        // to 13 + High.
        Assert.All(new[] { Normal, Num1, Num2, Num3, Num4, Num5, Num6, Lower }.Zip(percent),
            share => Assert.Equal(share.Second + (share.First is >= Num1 and <= Num3 ? lower : share.First is >= Num4 and <= Num6 ? -lower : 0),
                drawn.GetValueOrDefault(share.First) / 1000.0, 0.5));
    }

    [Theory]
    [InlineData(Normal, 1, 6)]
    [InlineData(Lower, 1, 3)]
    [InlineData(Num4, 4, 4)]
    public void A_die_shows_what_stands_on_its_faces(DiceKind kind, int lowest, int highest)
    {
        var dice = new DiceManager(Trip(), new SingleRandom(1));
        var rolls = Enumerable.Range(0, 200).Select(_ => dice.Roll(kind)).ToList();
        Assert.Equal((lowest, highest), (rolls.Min(), rolls.Max()));
    }

    /// <summary>The extra die is removed together with the one that was used; if none was used, with the last one.</summary>
    [Theory]
    [InlineData(-1, new[] { Num1, Num2, Num3 })]
    [InlineData(1, new[] { Num1, Num3, Num4 })]
    public void An_extra_die_comes_and_goes(int selected, DiceKind[] left)
    {
        SetHand(Num1, Num2, Num3, Num4);
        var data = Trip();
        var dice = new DiceManager(data, new SingleRandom(1)) { Selected = selected };
        // One die goes in either case: with -1 it is the last, Num4, and with 1 it is Num2, after
        // which Num4 stays.
        dice.ChangeDiceCount(false);
        Assert.Equal(left, data.DiceList);
        dice.ChangeDiceCount(true);
        Assert.Equal(4, data.DiceList.Count);
    }

    [Fact]
    public void A_die_of_another_version_of_the_game_can_be_thrown()
    {
        // 42 is no kind that the table of shares knows, yet it has to roll like a normal die.
        SetHand(Num1, (DiceKind)42, Num3);
        var data = Trip();
        Assert.InRange(new DiceManager(data, new SingleRandom(1)).Roll(data.DiceList[1]), 1, 6);
    }

    static DataManager Trip() => new(Tables, RunState.Load(), [Route(0, "S....")]);
}
