/*
 * Checks what items from the bag do during a turn, by the rules and without a scene. Most tests
 * build a RunState with Worn, put items into it and let Play run with a Witness that holds the
 * player's answers in order; they then compare the cues told, the state and how the play ended.
 * The state is changed in place, so a second Play on it goes on where the first stopped. The last
 * test plays whole trips with Spender, a player who picks items by himself.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

using static DiceKind;

public class ItemTests : BagTest
{
    /// <summary>What each item does for a team with three dice on a road without events. {0} is its value, {1} how many turns it lasts.</summary>
    [Theory]
    [InlineData(ItemEvent.HPHeal, "life +{0}, 3 dice")]
    [InlineData(ItemEvent.BringingItem_HpHeal, "life +{0}, 3 dice")]
    [InlineData(ItemEvent.DiceFixed, "at 1, at 2, at 3, at 4, Start, 3 dice", 4)]
    [InlineData(ItemEvent.DiceRafting, "at 1, at 2, Start, 3 dice", 0, 2)]
    [InlineData(ItemEvent.DiceRafting, "item 77, 3 dice", 0, null)]
    [InlineData(ItemEvent.DiceShuffle, "3 dice")]
    [InlineData(ItemEvent.Buff_DicePlus, "DicePlus +1 for {1}, 4 dice")]
    [InlineData(ItemEvent.DeliveryTelephone, "Shop, 3 dice")]
    [InlineData(ItemEvent.DrawingWhistle, "BattleHard, 3 dice")]
    [InlineData(ItemEvent.SimplePortal, "3 dice")]
    [InlineData(ItemEvent.Buff_Smoke, "Smoke +1 for {1}, 3 dice")]
    [InlineData(ItemEvent.Buff_GetGold, "GetGold +{0} for {1}, 3 dice")]
    [InlineData(ItemEvent.Buff_RatioMaxHp, "RatioMaxHp +{0} for {1}, 3 dice")]
    [InlineData(ItemEvent.Buff_RatioAttack, "RatioAttack +{0} for {1}, 3 dice")]
    [InlineData(ItemEvent.Buff_RatioCritical, "RatioCritical +{0} for {1}, 3 dice")]
    [InlineData(ItemEvent.Buff_RatioTreasureDrop, "RatioTreasureDrop +{0} for {1}, 3 dice")]
    [InlineData(ItemEvent.Buff_RatioBattleExp, "RatioBattleExp +{0} for {1}, 3 dice")]
    [InlineData(ItemEvent.Buff_RatioGold, "RatioGold +{0} for {1}, 3 dice")]
    [InlineData(ItemEvent.Buff_RatioHpHeal, "RatioHpHeal +{0} for {1}, 3 dice")]
    public void Every_item_does_what_it_is_for(ItemEvent itemEvent, string effect, int value = 0, int? number = 1)
    {
        // The hand has no die lower than five, so a walk of four or two squares can only come from
        // the item.
        var (item, state) = (ItemOf(itemEvent, value), Worn([], Num6, Num6, Num5));
        state.Items[item.Id] = new() { Id = item.Id, Quantity = 1 };
        // The raft asks a second question, how far to go. With 2 the team walks two squares; with
        // null the player declines, and item 77 is told as handed back.
        object?[] answers = itemEvent is ItemEvent.DiceRafting ? [new TurnChoice.Item(item), number] : [new TurnChoice.Item(item)];
        var (told, _, end) = Play(state, new(answers));

        // A rate is stored in percent but told as a fraction: a value of 25, for example, is told
        // as 0.25.
        float strength = item.EffectUnit is EffectUnit.Rate ? item.Value / 100f : item.Value;
        Assert.Equal(string.Format(effect, strength, item.DurationTurn), string.Join(", ", told));
        // The whistle stops the play for a battle and the portal ends the trip. For the other
        // items Play reports no pause.
        Assert.Equal(itemEvent switch
        {
            ItemEvent.DrawingWhistle => TripPause.Battle,
            ItemEvent.SimplePortal => TripPause.WentHome,
            _ => (TripPause?)null,
        }, end);
    }

    [Fact]
    public void A_die_from_the_bag_leaves_the_hand_as_it_is()
    {
        var (item, state) = (ItemOf(ItemEvent.DiceFixed, 4), Worn([], Num6, Num6, Num5));
        state.Items[item.Id] = new() { Id = item.Id, Quantity = 2 };
        Play(state, new(new TurnChoice.Item(item)));
        Assert.Equal([Num6, Num6, Num5], state.Dice);
        // The four squares come from the item's value, and one of the two pieces is used up.
        Assert.Equal((4, 1), (state.RouteListIndex, state.Items[item.Id].Quantity));
    }

    [Fact]
    public void A_fourth_die_goes_when_its_time_is_over()
    {
        var (clip, state) = (ItemOf(ItemEvent.Buff_DicePlus), Worn([], Num1, Num1, Num1));
        state.Items[clip.Id] = new() { Id = clip.Id, Quantity = 1 };
        var die = new TurnChoice.Die(0);
        // The same state is played twice. After the clip and four throws the fourth die is still
        // there, and one more throw takes it away.
        Assert.Equal(4, Play(state, new(new TurnChoice.Item(clip), die, die, die, die)).Data.DiceList.Count);
        Assert.Equal(3, Play(state, new(die)).Data.DiceList.Count);
    }

    [Fact]
    public void Items_that_act_by_themselves_or_have_no_effect_now_are_not_offered()
    {
        // The relic and the four dice stand for a team that already has its extra die, so another
        // one would have no effect.
        var state = Worn([HiddenTreasureEvent.InitialBuff_AddDice], Num1, Num1, Num1, Num1);
        foreach (var item in Tables.ItemMaster.Values.Where(RewardDraws.IsOnBoard))
            state.Items[item.Id] = new() { Id = item.Id, Quantity = 1 };
        var witness = new Witness();
        Play(state, witness);
        // Takes the offered items from those in the bag, and what is left are the ones held back.
        // They are sorted, as the order in the bag does not matter.
        Assert.Equal([ItemEvent.GoldCard, ItemEvent.ProtectionAmulet, ItemEvent.Buff_DicePlus],
            state.Items.Keys.Select(id => Tables.ItemMaster[id]).Except(witness.Turn!.Items).Select(item => item.ItemEvent).Order());
    }

    [Fact]
    public void The_hand_can_be_rolled_anew_three_times_on_a_trip()
    {
        DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Action);
        // The first and the last turn just look at the number left, and the three between use one
        // each. The witness keeps the question asked after the reshuffle, which gives 3, 2, 1, 0
        // and again 0.
        int[] left = [.. Enumerable.Range(0, 5).Select(turn =>
        {
            // Each time the game has been closed in between.
            var witness = new Witness(turn is 0 or 4 ? [] : [new TurnChoice.Reshuffle()]);
            // The state is loaded anew each time, so the count has to come from the store and not
            // from memory.
            Play(RunState.Load(), witness);
            return witness.Turn!.Reshuffles;
        })];
        Assert.Equal([3, 2, 1, 0, 0], left);
    }

    /// <summary>An enemy that is called by the whistle does not find the team in smoke, and the turn goes on.</summary>
    [Fact]
    public void A_whistle_in_smoke_calls_nobody()
    {
        var (whistle, state) = (ItemOf(ItemEvent.DrawingWhistle), Worn([], Num1, Num1, Num1));
        state.Items[whistle.Id] = new() { Id = whistle.Id, Quantity = 1 };
        state.Buffs[(int)BuffType.Smoke] = [new() { Id = (int)BuffType.Smoke, Remaining = 2 }];
        var (told, _, end) = Play(state, new(new TurnChoice.Item(whistle)));
        // No pause and the phase Action mean that the player can still throw a die after the
        // whistle.
        Assert.Equal((null, PhaseStatus.Action), (end, state.Phase));
        Assert.DoesNotContain("BattleHard", told);
    }

    /// <summary>Uses every item as soon as possible. All trips have to end.</summary>
    [Fact]
    public void A_thousand_trips_on_which_every_item_is_used_end()
    {
        // One seeded source serves the player, the trip and the choice of items, so a trip that
        // sticks can be repeated. An additional draw anywhere changes the trips after it.
        var random = new SingleRandom(1);
        var player = new Spender(random);
        var trip = new UnseenTrip(Tables, BakedBoards.Routes(1, 1), player, random, static state => state.BattleData.IsWin = true);
        for (int i = 0; i < 1000; i++)
        {
            var state = Worn([]);
            state.Phase = PhaseStatus.Start;
            state.Gold = 5000;
            // Each item is in the bag on about one trip in three, since the upper bound 3 is
            // excluded.
            foreach (var item in Tables.ItemMaster.Values.Where(item => ItemEvents.All.ContainsKey(item.ItemEvent) && random.Range(0, 3) == 0))
                state.Items[item.Id] = new() { Id = item.Id, Quantity = 1 };
            // The player is kept for the thousand trips, so the mark of the last one has to be
            // cleared.
            player.IsHome = false;
            var end = trip.Play(state);
            // The task is looked at, not awaited: a trip that waits for something is not completed
            // and fails here at once, where an await would hang.
            Assert.True(end.IsCompletedSuccessfully, $"Trip {i} sticks at {state.RouteListNum}, {state.RouteListIndex}: {end.Exception}");
        }
        // Used gathers over the whole run, so this fails if an item was not offered on a single
        // trip.
        Assert.Equal(ItemEvents.All.Keys.Order(), player.Used.Order());
    }

    /// <summary>
    /// Answers turns with an item as long as there is one, and leaves other questions to Unseen.
    /// </summary>
    sealed class Spender(IRandom random) : Unseen(new(random))
    {
        public HashSet<ItemEvent> Used { get; } = [];

        public bool IsHome { get; set; }

        public override Task<T> Ask<T>(Question<T> question)
        {
            // Home is set when the portal is chosen, so any question after that means that the
            // trip went on.
            Assert.False(IsHome, "Nobody walks on who has gone home.");
            if (question is not ChooseTurn { Items: { Count: > 0 } items })
                return base.Ask(question);
            // The item that ends the trip is used last.
            var item = items.MinBy(static item => item.ItemEvent is ItemEvent.SimplePortal)!;
            Used.Add(item.ItemEvent);
            IsHome = item.ItemEvent is ItemEvent.SimplePortal;
            // The compiler does not know here that T is TurnChoice, so the cast has to go through
            // object.
            return Task.FromResult((T)(object)new TurnChoice.Item(item));
        }
    }
}
