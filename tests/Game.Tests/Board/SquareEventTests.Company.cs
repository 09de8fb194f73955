/*
 * Runs board events whose outcome hangs on dice, on answers at a gate or on the number of turns.
 * Where the numbers matter, Dice hands them out in a fixed order and Guest gives the answers;
 * elsewhere the seeded Source draws, and the tests count how often something happens. Visit and
 * Pass run events on a DataManager, and EndTurns then lets turns pass on the same data, so that
 * buffs and followers run out. Pass works on the _data of the test itself.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

using static SquareKind;

/// <summary>Squares with dice, gates, and companions.</summary>
public partial class SquareEventTests
{
    /// <summary>Gives these numbers one after the other, and notes the limits for each draw.</summary>
    sealed class Dice(params int[] numbers) : IRandom
    {
        /// <summary>
        /// Must hold a number for every whole-number draw of the event: Dequeue throws when the
        /// queue is empty, so an unexpected extra roll fails the test.
        /// </summary>
        readonly Queue<int> _numbers = new(numbers);

        public List<(int, int)> Asked { get; } = [];

        public int Range(int from, int to)
        {
            // The limits are noted but not applied, so a test can give numbers outside of them.
            Asked.Add((from, to));
            return _numbers.Dequeue();
        }

        public float Range(float from, float to) => from;
    }

    /// <summary>
    /// With prepared answers and no waiting, the event has to be over when the call returns; a task
    /// that is still pending fails here.
    /// </summary>
    static Guest Visit(DataManager data, Guest guest, Dice dice, SquareKind kind)
    {
        Assert.True(new ProgressManager(data, guest, dice, new NoWaiting()).Event.EventSquare(kind, 0).IsCompletedSuccessfully);
        return guest;
    }

    [Theory]
    [InlineData(BuffAttack, 24, 2, 6)]
    [InlineData(BuffAttack, 24, 6)]
    [InlineData(DebuffMaxHp, -5, 1)]
    [InlineData(DebuffMaxHp, -6, 4, 2)]
    [InlineData(Witch, 25, 6, 1)]
    [InlineData(ShintoShrine, 50, 3, 6)]
    public void The_second_die_is_always_better_unless_it_is_free(SquareKind kind, int percent, params int[] numbers)
    {
        var (data, dice) = (With(100), new Dice(numbers));
        Visit(data, new(true), dice, kind);
        // The last die alone sets the strength: 2 and then 6 give the same 24 percent as a 6 at
        // once. Both Single calls also make sure that no second buff was added.
        Assert.Equal(percent / 100f, data.BuffSave.Single().Value.Single().ValueF);
        (int, int) better = kind switch { BuffAttack => (numbers[0] + 1, 7), DebuffMaxHp => (1, numbers[0]), _ => (1, 7) };
        Assert.Equal(numbers.Length == 1 ? (1, 7) : better, dice.Asked[^1]);
    }

    [Theory]
    [InlineData(4, 6, true, true)]
    [InlineData(4, 3, true, false)]
    [InlineData(4, 3, false, true)]
    [InlineData(4, 4, true, false)]
    [InlineData(4, 4, false, false)]
    public void A_right_guess_about_the_die_opens_the_gate_and_a_draw_does_not(int keeper, int own, bool isHigh, bool isOpen)
    {
        Assert.Equal(isOpen, Pass(new(CheckPointEventKind.HighAndLow, isHigh), keeper, own));
        // A guess costs nothing, whether it is right or wrong.
        Assert.Equal(3000, _data.Gold);
    }

    [Theory]
    [InlineData(CheckPointEventKind.PayGold, true, 0)]
    [InlineData(null, false, 3000)]
    public void A_toll_with_too_little_gold_opens_and_thinking_it_over_is_free(CheckPointEventKind? choice, bool isOpen, long left)
    {
        Assert.Equal(isOpen, Pass(new(choice)));
        Assert.Equal(left, _data.Gold);
    }

    [Fact]
    public void A_toll_is_five_to_ten_times_the_stages_gold()
    {
        // The 500 null answers decline every toll, so the gold plays no part, and so many draws
        // let all six factors from 5 to 10 turn up.
        var tolls = Visit(_data, new([.. Enumerable.Repeat<object?>(null, 500)]), [.. Enumerable.Repeat(CheckPoint, 500)]).Tolls;
        Assert.Equal(Enumerable.Range(5, 6).Select(times => (long)times * _data.BaseGoldAmount), tolls.Distinct().Order());
    }

    /// <summary>Tries to pass a gate with 3,000 gold, where the toll is ten times the stage's usual amount.</summary>
    bool Pass(Guest guest, params int[] dice)
    {
        _data.AddGold(3000);
        // The first number goes to the draw of the toll, which comes before any roll; the keeper's
        // die and then the player's own follow.
        var trip = new ProgressManager(_data, guest, new Dice([10_000, .. dice]), new NoWaiting());
        Assert.True(trip.Event.EventSquare(CheckPoint, 0).IsCompletedSuccessfully);
        return trip.Event.IsSucceededEnterEvent;
    }

    /// <summary>Lets so many turns end, and answers what was seen in each.</summary>
    static List<Cue[]> EndTurns(DataManager data, int turns)
    {
        List<Cue[]> seen = [];
        for (int i = 0; i < turns; i++)
        {
            // A new guest for each turn keeps the cues of the turns apart, while buffs and
            // followers live on in data.
            var guest = new Guest();
            Assert.True(new BuffManager(new ProgressManager(data, guest, Source, new NoWaiting()).Event).StartTurnProcess().IsCompletedSuccessfully);
            seen.Add([.. guest.Seen]);
        }
        return seen;
    }

    [Theory]
    [InlineData(Devil, Define.BuffDurationTurn_Devil)]
    [InlineData(Fairy, Define.BuffDurationTurn_Base)]
    public void A_follower_does_magic_in_each_turn_and_leaves_after_the_last_one(SquareKind kind, int turns)
    {
        Visit(_data, new(), kind, kind); // the same one does not come twice
        var seen = EndTurns(_data, turns + 1);
        Assert.Equal([.. Enumerable.Repeat(true, turns), false], seen.Select(cues => cues.OfType<FollowerCasts>().Any()));
        // The follower leaves in the same turn as its last magic: with three turns it casts at
        // indexes 0, 1 and 2 and leaves at 2. The extra turn shows that nothing comes afterwards.
        Assert.Equal(turns - 1, seen.FindIndex(cues => cues.OfType<FollowerLeaves>().Any()));
    }

    [Fact]
    public void The_amulet_keeps_Norma_away()
    {
        _data.GetItem(ItemOf(ItemEvent.ProtectionAmulet));
        Visit(_data, new(), Devil);
        Assert.Empty(_data.BuffSave);
        // The amulet is used up by the visit that it prevents.
        Assert.Empty(_data.ItemSave);
    }

    [Fact]
    public void A_buff_pays_in_its_last_turn_too()
    {
        _data.AddBuff([new() { Id = (int)BuffType.GetGold, ValueF = 300, Remaining = 2 }]);
        EndTurns(_data, 3);
        // Two turns remain, so 300 gold come twice, and the third turn pays nothing.
        Assert.Equal(600, _data.Gold);
    }

    [Fact]
    public void The_prize_draw_gives_each_prize_as_often_and_its_buffs_for_five_more_turns()
    {
        const int Draws = 100_000;
        var guest = new Guest();
        Visit(_data, guest, [.. Enumerable.Repeat(Casino, Draws)]);
        var prizes = guest.Seen.OfType<ReelsRun>().CountBy(reels => reels.Prize).ToDictionary();
        Assert.Equal(4, prizes.Count);
        // Four equal prizes mean a quarter each; half a percent either way is left to chance.
        Assert.All(prizes.Values, count => Assert.InRange(count / (double)Draws, 0.245, 0.255));
        Assert.Equal(prizes[3], guest.Seen.OfType<Got>().Count(got => got.Kind is ItemGetKind.InventoryItem));
        // Each win adds an entry of its own to the list of this buff, so the entries can be
        // counted against the draws.
        Assert.Equal(prizes[2], _data.BuffSave[(int)BuffType.RatioGold].Count);

        EndTurns(_data, 5);
        // Three of the four prizes are buffs. They outlast five turn changes and are gone with the
        // sixth.
        Assert.Equal(3, _data.BuffSave.Count);
        EndTurns(_data, 1);
        Assert.Empty(_data.BuffSave);
    }

    /// <summary>The stamps and the flags at the edge show everybody who is on the board, and would tell too early who comes.</summary>
    [Theory]
    [InlineData(MagicCircle, typeof(RingLightsUp))]
    [InlineData(Devil, typeof(FollowerJoins))]
    public void Companions_are_shown_only_after_they_have_arrived(SquareKind kind, Type comes)
    {
        // The event hangs at the cue of the arrival, so the data show what had been entered up to
        // that moment.
        Visit(_data, new() { StopsAt = comes }, kind);
        Assert.Equal((0, 0), (_data.CompanionList.Count, _data.BuffSave.Count));
    }

    [Fact]
    public void A_fourth_companion_does_not_come()
    {
        var seen = Visit(_data, new(), MagicCircle, MagicCircle, MagicCircle, MagicCircle).Seen;
        // The fourth visit still has to end normally, but neither adds a companion nor shows one
        // coming.
        Assert.Equal((3, 3), (_data.CompanionList.Count, seen.OfType<CompanionComes>().Count()));
    }
}
