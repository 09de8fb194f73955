/*
 * Runs single squares of the board without a screen and checks what they do to the trip. Visit
 * builds a ProgressManager around a DataManager and a Guest and sends it through the given
 * squares; the Guest answers questions from a queue and notes the cues, chests, tolls and goods,
 * while the result is read from the DataManager. Tests that need known hit points build their data
 * using With, and others use _data. Random results are checked by many repetitions with a wide
 * enough margin.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

using static SquareKind;

public partial class SquareEventTests : BoardTest
{
    /// <summary>
    /// Shared by the tests of this class, so the numbers one test gets depend on those drawn before
    /// it. Expected results must therefore hold for any stretch of the sequence, not for one
    /// particular draw.
    /// </summary>
    static readonly SingleRandom Source = new(7);

    /// <summary>
    /// xUnit creates the class anew for each test case, so gold, items and buffs start afresh every
    /// time.
    /// </summary>
    readonly DataManager _data = new(Tables, NewTrip(), [Route(0, "S....")]);

    /// <summary>Ends every animation at once, notes what was shown, and gives the prepared answers.</summary>
    sealed class Guest(params object?[] answers) : Unseen(new(Source))
    {
        /// <summary>
        /// Answers are used up in the order of the questions, whatever is asked, and each must fit
        /// the type of its question, or the cast fails.
        /// </summary>
        readonly Queue<object?> _answers = new(answers);

        public List<Cue> Seen { get; } = [];

        /// <summary>At this moment the game is closed.</summary>
        public Type? StopsAt { get; init; }

        /// <summary>All chests from which one was drawn.</summary>
        public List<ChestKind> Chests { get; } = [];

        /// <summary>What was asked for at all gates.</summary>
        public List<long> Tolls { get; } = [];

        /// <summary>The goods of the last shop.</summary>
        public IReadOnlyList<Good> Offered { get; private set; } = [];

        public override Task<T> Ask<T>(Question<T> question)
        {
            if (question is ChooseChest choice)
                Chests.AddRange(choice.Chests);
            if (question is ChooseAtGate gate)
                Tolls.Add(gate.Toll);
            if (question is ChooseGood shop)
                Offered = shop.Goods;
            // A prepared null counts as an answer too; the base class answers once the queue is
            // empty.
            return _answers.TryDequeue(out var answer) ? Task.FromResult((T)answer!) : base.Ask(question);
        }

        public override Task Show(Cue cue)
        {
            Seen.Add(cue);
            // The task of the new source is never completed, so the event stays at this cue as if
            // the game had been closed. The type must match exactly, a derived cue does not stop
            // it, and the cue has been noted by then.
            return cue.GetType() == StopsAt ? new TaskCompletionSource().Task : Task.CompletedTask;
        }
    }

    /// <summary>Runs the events of these squares, one after the other.</summary>
    static Guest Visit(DataManager data, Guest guest, params SquareKind[] kinds)
    {
        var trip = new ProgressManager(data, guest, Source, new NoWaiting());
        // An event that is still pending fails the test, unless the guest was told to stop
        // somewhere. All squares share one ProgressManager and one queue of answers.
        foreach (var kind in kinds)
            Assert.True(trip.Event.EventSquare(kind, 0).IsCompletedSuccessfully || guest.StopsAt is not null);
        return guest;
    }

    static int ItemOf(ItemEvent itemEvent) => Tables.ItemMaster.Values.First(item => item.ItemEvent == itemEvent).Id;

    /// <summary>A trip with one employee, who has so many hit points and an attack of 100.</summary>
    static DataManager With(int hp)
    {
        var data = new DataManager(Tables, NewTrip(), []);
        // Single also makes sure that the new trip has exactly one employee.
        var (key, one) = data.CharaList.Single();
        // The master record is copied, so the tables that all tests share keep their values. The
        // new entry gets the same WorldSave, which is why the hit points set through the old one
        // below count for it too.
        data.CharaList[key] = new(one.Master with { BaseHp = hp, BaseAttack = 100 }, one.ProfileMaster, one.Employee, one.WorldSave);
        one.WorldSave.Hp = hp;
        return data;
    }

    [Theory]
    [InlineData(100, 80, Damage)]
    [InlineData(100, 60, Damage, Damage)]
    [InlineData(100, 100, Damage, Damage, Heal)]
    [InlineData(95, 76, Damage)]
    [InlineData(100, 1, GodOfDeath)]
    [InlineData(100, 1, GodOfDeath, Damage)]
    public void Drawing_pins_take_a_fifth_and_nobody_falls(int hp, int left, params SquareKind[] kinds)
    {
        // A fifth is taken from the greatest health, not from what is left: 100 becomes 80 and
        // then 60, not 64. With 95 it is 19, which leaves 76. Healing 60 by half of 100 stops at
        // 100, and someone with 1 point keeps it.
        var data = With(hp);
        Visit(data, new(), kinds);
        Assert.Equal(left, data.CharaWorldSaveList.Single().Hp);
    }

    [Fact]
    public void A_tea_break_gives_back_half_of_the_hit_points()
    {
        var data = With(100);
        data.CharaWorldSaveList.Single().Hp = 10;
        Visit(data, new(), Heal);
        // Half of the greatest health is added: 10 and 50 make 60.
        Assert.Equal(60, data.CharaWorldSaveList.Single().Hp);
    }

    [Fact]
    public void A_change_without_a_unit_changes_nobody_and_goes_on()
    {
        var data = With(100);
        var board = new ProgressManager(data, new Unseen(new(Source)), Source, new NoWaiting()).Event;
        Assert.True(board.ChangeHPProcess(-30, EffectUnit.None).IsCompletedSuccessfully);
        Assert.Equal(100, data.CharaWorldSaveList.Single().Hp);
    }

    [Fact]
    public void A_windfall_is_one_two_or_three_times_the_stages_gold_equally_often()
    {
        const int Times = 30_000;
        var gains = Visit(_data, new(), [.. Enumerable.Repeat(GoldPlus, Times)]).Seen.OfType<GoldChanges>()
            .CountBy(change => (int)change.Value).ToDictionary();
        // Sorting the amounts that occurred and comparing the whole list also rules out any fourth
        // amount.
        Assert.Equal([_data.BaseGoldAmount, 2 * _data.BaseGoldAmount, 3 * _data.BaseGoldAmount], gains.Keys.Order());
        Assert.All(gains.Values, count => Assert.Equal(1 / 3f, count / (float)Times, 0.01f));
    }

    [Fact]
    public void Buffs_change_attack_and_greatest_health_but_not_the_present_health()
    {
        var data = With(100);
        data.AddBuff([new() { Id = (int)BuffType.RatioAttack, ValueF = 0.24f, IsInfinity = 1 }]);
        data.AddBuff([new() { Id = (int)BuffType.RatioMaxHp, ValueF = -0.05f, IsInfinity = 1 }]);
        var one = data.CharaList.Values.Single();
        // 100 attack and 24 percent make 124, and 5 percent less health makes 95. The present 100
        // points may stay above the new limit until the next change.
        Assert.Equal((124, 95, 100), (data.Attack(one), data.MaxHp(one), one.WorldSave.Hp));
        Visit(data, new(), Heal);
        // Healing brings the points down to the limit of 95 here, instead of raising them.
        Assert.Equal(95, one.WorldSave.Hp);
    }

    [Fact]
    public void A_square_takes_no_more_gold_than_there_is()
    {
        // One less than the stage's usual amount, so that the square wants more than there is.
        int gold = _data.BaseGoldAmount - 1;
        _data.AddGold(gold);
        var seen = Visit(_data, new(), GoldMinus, GoldMinus).Seen.OfType<GoldChanges>();
        // The second visit takes nothing but still shows a loss of 0.
        Assert.Equal([new(-gold, IsLoss: true), new(0, IsLoss: true)], seen);
        Assert.Equal(0, _data.Gold);
    }

    [Fact]
    public void The_amulet_prevents_one_event_without_a_message()
    {
        _data.GetItem(ItemOf(ItemEvent.ProtectionAmulet));
        _data.AddGold(10_000);
        var seen = Visit(_data, new(), GoldMinus).Seen;
        Assert.Equal(10_000, _data.Gold);
        Assert.DoesNotContain(seen, cue => cue is EventBegins);
        // The amulet went with the first visit, so the same square now takes gold.
        Visit(_data, new(), GoldMinus);
        Assert.True(_data.Gold < 10_000);
    }

    /// <summary>The door that leads home, at a price of 1,000, and two cheap items.</summary>
    static readonly int[] Offers = [75, 61, 62];

    /// <summary>
    /// Writes the goods of the next shop as flags, one for each item with its id in SubId; the shop
    /// then offers these instead of drawing its own.
    /// </summary>
    void Offer(params int[] items) =>
        _data.AddFlagList(items.Select(item => new UserFlagData { Id = (int)FlagKind.ShopLineup, SubId = item }));

    [Fact]
    public void Nobody_is_offered_a_second_company_card()
    {
        int card = ItemOf(ItemEvent.GoldCard);
        var draws = new RewardDraws(_data, Source);
        // Shows that the card can be drawn at all; otherwise its absence below would prove
        // nothing.
        Assert.Contains(draws.GetRandomItemReward(100), item => item.Id == card);
        _data.GetItem(card);
        Assert.DoesNotContain(draws.GetRandomItemReward(100), item => item.Id == card);
    }

    [Fact]
    public void The_company_card_takes_a_fifth_off()
    {
        _data.GetItem(ItemOf(ItemEvent.GoldCard));
        // Enough for the door at 800, but not at its full price of 1,000.
        _data.AddGold(850);
        Offer(Offers);
        var seen = Visit(_data, new(null, false, 0), Shop).Seen; // first wants to leave, and then stays
        Assert.Equal((50, 1), (_data.Gold, _data.ItemSave[75].Quantity));
        // The stored goods are cleared when the visit is over, so that the next shop can draw new
        // ones.
        Assert.False(_data.HasFlag(FlagKind.ShopLineup));
        Assert.Contains(new GoldChanges(-800, IsLoss: true), seen);
        // Four fifths of 999 are 799.2, and the price is a whole number.
        Assert.Equal(799, Good.Of(new() { BuyValue = 999 }, _data).Price);
    }

    [Fact]
    public void A_shop_has_the_same_goods_after_a_restart_of_the_game()
    {
        DataManager Load() => new(Tables, RunState.Load(), []);
        // Each call loads the stored trip again, so it shows what was really saved and not what an
        // earlier DataManager still holds. It takes all flags, which works because this trip has
        // no others.
        IEnumerable<int> Offered() => Load().FlagSave.Select(flag => flag.SubId);
        // The goods have to be stored before the shop opens; if they were saved later, nothing
        // would be found after this closing.
        Visit(Load(), new() { StopsAt = typeof(PlaceOpens) }, Shop);
        Restart();
        int[] first = [.. Offered()];
        var data = Load();
        data.AddGold(100_000);
        // Wants to leave and confirms it, so nothing is bought and the goods can be compared as
        // they were offered.
        var goods = new Guest(null, true);
        Visit(data, goods, Shop);
        Assert.Equal(3, first.Distinct().Count());
        Assert.Equal(first, goods.Offered.Select(good => good.Item.Id));
        Assert.False(data.HasFlag(FlagKind.ShopLineup));
    }

    [Fact]
    public void Nobody_pays_for_what_the_bag_does_not_take()
    {
        _data.AddGold(100_000);
        // Fills the bag with exactly the three items on offer, so that every purchase would have
        // to be refused.
        foreach (int item in Offers)
            _data.GetItem(item, 99);
        Offer(Offers);
        Visit(_data, new(), Shop);
        Assert.Equal(100_000, _data.Gold);
    }

    [Theory]
    [InlineData(299, true, 299, false)]
    [InlineData(300, true, 0, true)]
    [InlineData(300, false, 300, false)]
    public void A_nap_makes_everybody_well_for_300(int gold, bool liesDown, int left, bool isWell)
    {
        // Half of the health is missing, so that both a nap and its refusal show in the result. At
        // 299 gold even a yes changes nothing, and at 300 the nap takes all of it.
        var data = With(100);
        data.AddGold(gold);
        data.ChangeAllCharaHp_Value(-50);
        Visit(data, new(liesDown), Inn);
        Assert.Equal((left, isWell ? 100 : 50), (data.Gold, data.CharaWorldSaveList.Single().Hp));
    }

    [Theory]
    [InlineData("S.$...", 2, 500L, 0)]
    [InlineData("S.$...", 3, 0L, 0)]
    [InlineData("S.M...", 2, 0L, 5)]
    public void Stopping_exactly_at_a_house_or_a_boss_is_rewarded(string road, int steps, long gold, int attack)
    {
        var data = new DataManager(Tables, NewTrip(), [Route(0, road)]);
        // The house or boss stands at index 2. A first die of 2 stops there and brings 500 gold or
        // 5 percent attack, while a 3 passes the house and brings nothing.
        data.DiceList.AddRange([(DiceKind)steps, DiceKind.Num1, DiceKind.Num1]);
        // The task is dropped because the trip need not end: the player stops at the shop, before
        // gold could be spent. All that counts has happened by the time Play returns.
        _ = new ProgressManager(data, new Player([0]) { StopsAt = Shop }, new SingleRandom(1), new NoWaiting()).Play();
        // Rounded because the buff is a float, and 0.05 times 100 need not be exactly 5.
        Assert.Equal((gold, attack), (data.Gold, (int)MathF.Round(data.BuffValueSum(BuffType.RatioAttack) * 100)));
    }

    [Fact]
    public void A_plain_square_gives_eight_to_twelve_percent_of_the_stages_drive()
    {
        var stage = Tables.SugorokuWorldMaster[(1, 1)] with { BaseTensionValue = 1000 };
        // Replaces the stage in a copy of the tables. The base of 1,000 makes each tenth of a
        // percent one point, and the dictionary needs no stage but the one of this trip.
        var data = new DataManager(Tables with { SugorokuWorldMaster = new Dictionary<(int, int), MasterSugorokuWorldData> { [(1, 1)] = stage } },
            NewTrip(), []);
        var gains = Visit(data, new(), [.. Enumerable.Repeat(Normal, 2000)]).Seen.OfType<DriveChanges>().Select(change => change.Value).ToList();
        // The gains are whole numbers from 81 to 120, and 2,000 draws are plenty for both ends to
        // occur.
        Assert.Equal((81, 120), (gains.Min(), gains.Max()));
    }

    [Theory]
    [InlineData(ChestNormal, new[] { ChestKind.ChestOld, ChestKind.ChestNormal, ChestKind.ChestSuperRare })]
    [InlineData(ChestRare, new[] { ChestKind.ChestRare, ChestKind.ChestSuperRare })]
    [InlineData(ChestSuspicious, new[] { ChestKind.ChestSuspicious, ChestKind.ChestOld })]
    public void Chests_are_as_good_as_their_square_and_only_odd_ones_bite(SquareKind square, ChestKind[] kinds)
    {
        var guest = new Guest();
        // Goes on until as many kinds as expected have turned up and at least 3,000 cues were
        // shown, which gives an unexpected kind or bite time to appear.
        while (guest.Chests.Distinct().Count() < kinds.Length || guest.Seen.Count < 3000)
        {
            // The last round may have left a treasure or, after a bite, the battle phase; both
            // would spoil the check of this one.
            _data.TreasureSave.Clear();
            _data.Phase = PhaseStatus.Event;
            int seen = guest.Seen.Count;
            Visit(_data, guest, square);
            // Looks at the cues of this visit alone, since the guest collects them over all
            // rounds.
            bool isBitten = guest.Seen[seen..].Exists(cue => cue is ChestBites);
            Assert.True(!isBitten || square is ChestSuspicious);
            // A bite starts a fight and gives no treasure; any other chest gives exactly one.
            Assert.Equal(isBitten ? (PhaseStatus.Battle, 0) : (PhaseStatus.Event, 1), (_data.Phase, _data.TreasureSave.Count));
            if (isBitten)
                Assert.Equal(EnemyGroup.Mimic, _data.BattleData.Group);
        }
        // The kinds are sorted by their enum value, so the expected ones above have to be in that
        // order too.
        Assert.Equal(kinds, guest.Chests.Distinct().Order());
    }

    [Fact]
    public void Three_of_five_odd_chests_bite()
    {
        const int Times = 5000;
        int odd = 0, bites = 0;
        for (int i = 0; i < Times; i++)
        {
            var guest = Visit(_data, new(0), ChestSuspicious); // which takes the first
            // An old chest may stand first on this square as well, so only visits in which the odd
            // one was taken count as tries.
            odd += guest.Chests[0] is ChestKind.ChestSuspicious ? 1 : 0;
            bites += guest.Seen.OfType<ChestBites>().Count();
        }
        // Three of five are 0.6, and 0.04 either way is left to chance.
        Assert.Equal(0.6, bites / (double)odd, 0.04);
    }

    [Fact]
    public void A_relic_is_new_until_the_company_owns_it()
    {
        var relics = Tables.HiddenTreasureMaster.Values.Where(relic => relic.WorldId == 1).ToList();
        var state = new RunState
        {
            WorldId = 1, StageId = 1, Characters = [.. NewTrip().Characters], OwnedTreasures = relics.Skip(1).Select(relic => relic.Id).ToHashSet(),
        };
        var guest = new Guest();
        // Each visit gets its own DataManager, so treasures do not pile up in one bag over the
        // 1,000 rounds.
        for (int i = 0; i < 1000; i++)
            Visit(new(Tables, state, []), guest, ChestRare);
        var found = guest.Seen.OfType<ChestOpens>().Select(chest => chest.Find!).Where(find => find.Kind is ItemGetKind.HiddenTreasure).ToList();
        Assert.Equal([Got.NameOf(Tables.ItemMaster[relics[0].ItemId])], found.Where(find => find.IsNew).Select(find => find.Name).Distinct());
        // Owned relics must still be found. They are counted by icon, so each relic needs an icon
        // of its own.
        Assert.Equal(relics.Count, found.DistinctBy(find => find.Icon).Count());
    }

    [Fact]
    public void A_surprise_is_the_event_of_the_square_at_which_the_reel_stops()
    {
        _data.AddGold(100_000);
        for (int i = 0; i < 50; i++)
        {
            _data.ItemSave.Clear(); // an amulet would prevent some of the events
            var seen = Visit(_data, new(), Happening).Seen;
            var reel = seen.OfType<ReelRolls>().First();
            // The surprise itself begins first, then the event that was won. Any further
            // beginnings are left out by Take.
            Assert.Equal([Happening, reel.Squares[reel.Won].Kind], seen.OfType<EventBegins>().Take(2).Select(begin => begin.Kind));
        }
    }

    [Fact]
    public void The_wheel_gives_the_prize_at_which_it_stops()
    {
        for (int i = 0; i < 200; i++)
        {
            // Leaves the new prize as the only item in the bag, which Single relies on below.
            _data.ItemSave.Clear();
            var wheel = Visit(_data, new(), Item).Seen.OfType<WheelTurns>().Single();
            Assert.Equal(6, wheel.Items.Distinct().Count());
            // Won is an index into the items shown, so the picture and the gift have to agree.
            Assert.Equal(wheel.Items[wheel.Won].Id, Assert.Single(_data.ItemSave).Key);
        }
    }
}
