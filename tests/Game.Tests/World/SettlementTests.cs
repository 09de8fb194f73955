/*
 * Checks what the end of a trip pays and costs, and that the save holds either all of it or
 * nothing. Trip writes a trip with chosen gold, goods and square to the save and loads it. Tests
 * then pass it to Settlement directly or wrap it in a Run, which also handles fights and second
 * chances. Expected values are compared with DataStore, not just with the returned result, because
 * the save is what the player keeps. Several tests fail on purpose in the middle, by an exception,
 * a missing disk or half-written files, and then read the save again.
 */
using Q8206.World.Data;

namespace Game.Tests.World;

public class SettlementTests : GameTest
{
    /// <summary>
    /// Tables below gives three of these ids a set price: 40 for Junk, 150 for Goods and 300 for
    /// RelicOfWorld2. Other items are worth 1, so that an unexpected sale shows as an odd amount.
    /// </summary>
    internal const int Junk = 100, Goods = 110, RelicOfWorld1 = 13, OtherRelicOfWorld1 = 17, RelicOfWorld2 = 1;

    /// <summary>The game's own tables, except for a few values that these tests rely on.</summary>
    internal static readonly RunTables Tables = BakedBoards.Tables with
    {
        ItemMaster = BakedBoards.Tables.ItemMaster.Values
            .Select(item => item with { SaleValue = item.Id switch { Junk => 40, Goods => 150, RelicOfWorld2 => 300, _ => 1 } })
            .ToDictionary(item => item.Id),
        SugorokuWorldMaster = BakedBoards.Tables.SugorokuWorldMaster.Values
            .Select(stage => stage with { CompanyExp = 130, Stamina = 5 }).ToDictionary(stage => (stage.WorldId, stage.StageId)),
    };

    /// <summary>
    /// The initial data already holds employee 1 and one open stage, and the counts in the tests
    /// below start from there.
    /// </summary>
    public SettlementTests()
    {
        Director.Common.UserId = "somebody";
        Director.Common.SaveInitialData();
        DataStore.Scenario.SetTutorial(TutorialState.End);
    }

    /// <summary>A trip in the save, some way from its start.</summary>
    static RunState Trip(int stage = 1, int square = 5, long gold = 0, Dictionary<int, int>? treasures = null, int item = 0)
    {
        // The trip is charged 4 stamina although the table says 5. So a refund shows whether it
        // returns what was really paid.
        RunRecord.Begin(Tables, 1, stage, [RunRecord.CreateMember(Tables, new() { Id = 1, Level = 1, CareerCount = 1 })], stamina: 4);
        DataStore.Dispatch.SetRouteListIndex(square);
        DataStore.Dispatch.SetPlayerGold(gold);
        DataStore.Dispatch.SetBattleData(new([1], [1], 0, 0, 0, 0, false, false, false));
        DataStore.Dispatch.SetTreasureList(
            (treasures ?? []).Select(treasure => new UserTreasureData { Id = treasure.Key, Quantity = treasure.Value }));
        DataStore.Dispatch.SetItemList(item == 0 ? [] : [new() { Id = item, Quantity = 3 }]);
        return RunState.Load();
    }

    [Fact]
    public void A_cleared_stage_pays_gold_things_and_a_quarter_more_and_a_film_half_of_that_again()
    {
        DataStore.User.SetMoney(1000);
        // The id 99999 is in no table. It must neither be sold nor stop the payment.
        var trip = Trip(gold: 12_345, item: Junk, treasures: new() { [Goods] = 2, [RelicOfWorld1] = 2, [99999] = 4 });
        var result = Settlement.Settle(Tables, trip, TripEnd.Cleared);

        // The sale brings 3 × 40 + 2 × 150 = 420, which makes 12,765 with the gold of the trip. A
        // quarter of that is 3,191.25 and is rounded up to 3,192, for 15,957 in all.
        Assert.Equal((12_345, 3_192, 15_957), (result.RunGold, result.NoContinueBonus, result.Gold));
        Assert.Equal([120, 300], result.Sold.Select(item => item.Amount));
        Assert.Equal([(RelicOfWorld1, 2)], DataStore.HiddenTreasure.GetHiddenTreasureList().Select(relic => (relic.Id, relic.Quantity)));
        Assert.Equal((1000, 16_957), (result.Before.Money, DataStore.User.GetMoney()));
        // The second round must pay nothing. Half of 15,957 is 7,978.5 and is rounded down, so the
        // film adds 7,978 once.
        for (int film = 0; film < 2; film++)
            Settlement.PayVideoBonus(result);
        Assert.Equal((7_978, 16_957 + 7_978), (result.VideoBonus, DataStore.User.GetMoney()));
    }

    [Theory]
    [InlineData(4)]
    [InlineData(5)]
    public void Goods_from_a_chest_are_worth_as_much_as_a_square_full_of_gold_in_the_middle_of_the_game(int world)
    {
        // Reads the baked tables and not the ones above, where the sale values are replaced.
        var goods = BakedBoards.Tables.ItemMaster.Values.Where(item => item.TreasureType is TreasureType.Goods).ToList();
        Assert.All(BakedBoards.Tables.SugorokuWorldMaster.Values.Where(stage => stage.WorldId == world), stage =>
            Assert.InRange(goods.Average(item => item.SaleValue) / stage.BaseGold, Define.MinRate_GoldPlus, Define.MaxRate_GoldPlus));
    }

    /// <summary>
    /// On square 0 nothing is paid, but the 4 stamina come back: 10 + 4 = 14. From square 1 on the
    /// stamina stays spent, and half the gold, rounded down, is lost: 7 loses 3 and 8 loses 4, so
    /// both pay 4.
    /// </summary>
    [Theory]
    [InlineData(TripEnd.Left, 0, 7, 0, 14)] // as if the trip had not begun
    [InlineData(TripEnd.Lost, 0, 7, 0, 14)]
    [InlineData(TripEnd.Left, 1, 7, 4, 10)]
    [InlineData(TripEnd.Lost, 1, 8, 4, 10)]
    public void Coming_home_early_costs_half_the_gold_and_all_things(TripEnd end, int square, long gold, long paid, int stamina)
    {
        Director.Common.SetStamina(10, true);
        var result = Settlement.Settle(Tables, Trip(square: square, gold: gold, item: Junk, treasures: new() { [RelicOfWorld1] = 1 }), end);

        Assert.Equal((paid, stamina, gold - paid), (DataStore.User.GetMoney(), DataStore.User.GetStamina(), result.GoldLeftBehind));
        Assert.Equal((0, 0, 0), (result.Exp, DataStore.User.GetCompanyExp(), DataStore.HiddenTreasure.GetHiddenTreasureList().Count));
        Assert.Equal((DispatchProgress.Return, 0), (DataStore.Dispatch.GetProgress(), DataStore.Dispatch.GetCharacterList().Count));
        // The stage stays in the list of progress, but without a clear.
        Assert.Equal(0, Assert.Single(DataStore.World.GetWorldProgressList()).ClearCount);
    }

    [Fact]
    public void The_door_home_pays_for_what_was_carried_but_clears_nothing()
    {
        // Stage 3 is chosen because its first clear would bring a colleague and open the next
        // stage, and neither may happen here.
        var trip = Trip(stage: 3, gold: 100, treasures: new() { [RelicOfWorld1] = 1, [RelicOfWorld2] = 1 });
        var result = Settlement.Settle(Tables, trip, TripEnd.WentHome);

        // The relic of world 2 is foreign to this trip and is sold for 300, which makes 400 with
        // the gold. The one of world 1 is kept as a relic.
        Assert.Equal((400, 130), (DataStore.User.GetMoney(), DataStore.User.GetCompanyExp()));
        Assert.Equal((0, 0, 0), (result.NoContinueBonus, result.TalentPoints, result.NewColleague));
        Assert.Equal(RelicOfWorld1, Assert.Single(result.Relics).Treasure.Id);
        Assert.Equal((1, 1), (DataStore.World.GetWorldProgressList().Count, DataStore.Character.GetCharacterList().Count));
        Assert.Equal(DispatchProgress.Clear, DataStore.Dispatch.GetProgress());
    }

    [Fact]
    public void Each_rank_passed_on_the_way_brings_its_rewards_and_fills_the_stamina_up()
    {
        Director.Common.SetStamina(20, true);
        var result = Settlement.Settle(Tables, Trip(), TripEnd.Cleared);

        Assert.Equal([2, 3], result.Ranks.Select(rank => rank.Rank));
        // Stamina rises from 20 to 83 over two ranks, far above the maximum of 32. So filling up
        // adds to what is there and does not stop at the limit. The value in the save and the one
        // in memory must agree.
        Assert.Equal((83, 83, 32), (DataStore.User.GetStamina(), Director.Common.Stamina, Director.Common.MaxStamina));
        long Sum(ItemType type) => result.Ranks.SelectMany(rank => rank.Rewards).Where(reward => reward.Type == type).Sum(reward => reward.Quantity);
        // Without this the next comparison would also hold if the ranks gave no seals and none
        // were saved.
        Assert.NotEqual(0, Sum(ItemType.BlackMoney));
        Assert.Equal(Sum(ItemType.BlackMoney), DataStore.User.GetBlackMoney(PaymentType.Free));
        // Five talent points come on top of those that the ranks bring.
        Assert.Equal(Sum(ItemType.PotentialPoint) + 5, DataStore.User.GetPotentialPoint());
        Assert.Equal(Sum(ItemType.StaminaRecovery), DataStore.Item.GetItemList().Sum(item => item.Quantity));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_rank_that_the_table_lacks_is_told_and_the_trip_paid_all_the_same(int rank)
    {
        var told = new List<string>();
        var before = Fault.NoteHandler;
        Fault.NoteHandler = told.Add;
        try
        {
            // Takes one row out of the rank table, either that of the present rank or that of the
            // next.
            var gap = Tables with { CompanyExpMaster = Tables.CompanyExpMaster.Where(row => row.Key != rank).ToDictionary() };
            Settlement.Settle(gap, Trip(gold: 8), TripEnd.Left);
            Assert.Contains("会社経験値", Assert.Single(told));
            Settlement.Settle(Tables, Trip(gold: 8), TripEnd.Left);
            // The second settlement uses the full table and must add no note of its own.
            Assert.Single(told);
        }
        finally
        {
            // The handler is static, so the former one is put back even when an assertion fails.
            Fault.NoteHandler = before;
        }
        // Both trips are paid, the one with the gap too: 8 loses 4 each time, so twice 4 is in the
        // purse.
        Assert.Equal(2 * (8 - 8 / Define.LostGoldPart), DataStore.User.GetMoney());
    }

    [Fact]
    public void The_first_clear_opens_the_next_stage_and_brings_whoever_waited_there()
    {
        // Finds the one colleague who waits at stage 3 of world 1. Single also fails if the table
        // has none or several, which would make the test meaningless.
        int waiting = Tables.CharacterProfileMaster.Values.Single(static profile => profile is { ScoutId: 1, ScoutArea: 3, IsInduce: true }).Id;
        var result = Settlement.Settle(Tables, Trip(stage: 3), TripEnd.Cleared);
        Assert.Equal((true, Tables.SugorokuWorldMaster[(1, 3)].BlackCoinAmount), (result.IsFirstClear, result.Seals));
        Assert.Equal((waiting, 0), (result.NewColleague, DataStore.Character.GetCharacterList()[1].WorkerIds.Count));
        // The newcomer joins each team of the deck directly behind employee 1.
        Assert.All(DataStore.Character.GetDeck().Values, team => Assert.Equal([1, waiting], team));
        Assert.Equal([(HistoryType.JoinCompany, 1), (HistoryType.ClearWorld, 1), (HistoryType.JoinCompany, waiting)],
            DataStore.User.GetHistoryList().Select(entry => (entry.HistoryType, entry.Value)));
        // Stage 3 is the last of world 1 here, so the next stage to open is the first of world 2.
        Assert.Contains(DataStore.World.GetWorldProgressList(), stage => (stage.Id, stage.StageId) == (2, 1));

        // Clearing the stage again brings neither seals nor a colleague, and the staff stays at
        // two.
        var again = Settlement.Settle(Tables, Trip(stage: 3), TripEnd.Cleared);
        Assert.Equal((false, 0, 0, 2), (again.IsFirstClear, again.Seals, again.NewColleague, DataStore.Character.GetCharacterList().Count));
    }

    [Fact]
    public async Task A_trip_is_paid_once_whatever_still_comes_from_it()
    {
        var run = new Run(Trip(gold: 8));
        run.State.Stories.Add(StoryScenario.End_9_3); // heard on the board just now
        // The callback runs as part of the settlement, so the new state of the tutorial is saved
        // together with the payment.
        var first = await run.Settle(TripEnd.Cleared, () => DataStore.Scenario.SetTutorial(TutorialState.Phase6));
        // Gold that arrives after the settlement, even with a save of its own, must reach neither
        // the purse nor the trip.
        run.AddGold(500);
        await run.SaveAtOnce(SaveKind.Gold);
        // A second call returns the first result, although it names another end. The purse holds 8
        // and the quarter of 2, so 10.
        Assert.Same(first, await run.Settle(TripEnd.Left));
        Assert.Equal((10, 0), (DataStore.User.GetMoney(), DataStore.Dispatch.GetPlayerGold()));
        Assert.Equal(TutorialState.Phase6, DataStore.Scenario.GetTutorial());
        Assert.Equal([StoryScenario.End_9_3], DataStore.Scenario.GetStoryScenarioList());
    }

    /// <summary>As if the game was killed before the commit.</summary>
    [Fact]
    public void An_interrupted_settlement_leaves_the_trip_as_it_was()
    {
        Director.Common.SetStamina(20, true);
        // Stamina is also kept in memory, outside the save, and has to be rolled back as well when
        // the settlement fails.
        var (stamina, most) = (Director.Common.Stamina, Director.Common.MaxStamina);
        var trip = Trip(stage: 3, gold: 8);
        // The callback throws after the settlement has begun and before it is committed, so the
        // purse, the gold of the trip and the staff must stay as they were.
        Assert.Throws<TimeoutException>(() => Settlement.Settle(Tables, trip, TripEnd.Cleared, () => throw new TimeoutException()));
        Assert.Equal((0, 8, 1), (DataStore.User.GetMoney(), DataStore.Dispatch.GetPlayerGold(), DataStore.Character.GetCharacterList().Count));
        Assert.Equal((stamina, most), (Director.Common.Stamina, Director.Common.MaxStamina));
        // The same trip object must still be usable after the failure, and now pays 8 + 2 = 10.
        var result = Settlement.Settle(Tables, trip, TripEnd.Cleared);
        Assert.Equal(10, result.Gold);

        // The failed write must not mark the bonus as paid. Otherwise the next call would skip it,
        // and the 5 would be lost.
        WithoutDisk(() => Assert.ThrowsAny<IOException>(() => Settlement.PayVideoBonus(result)));
        Settlement.PayVideoBonus(result);
        Assert.Equal((5, 15), (result.VideoBonus, DataStore.User.GetMoney()));
    }

    /// <summary>
    /// A won fight ends the trip at the boss, unless a story is still to come. A lost one ends it
    /// when no chances are left. A null means that the trip goes on.
    /// </summary>
    [Theory]
    [InlineData(EnemyGroup.Boss, true, false, 3, TripEnd.Cleared)]
    [InlineData(EnemyGroup.Boss, true, true, 3, null)] // the story comes first
    [InlineData(EnemyGroup.Middle, true, false, 0, null)]
    [InlineData(EnemyGroup.Normal, false, false, 1, null)] // there is a second chance
    [InlineData(EnemyGroup.Normal, false, false, 0, TripEnd.Lost)]
    public async Task A_fight_ends_the_trip_with_the_boss_or_when_nobody_can_go_on(
        EnemyGroup group, bool isWin, bool hasStory, int chances, TripEnd? end)
    {
        var trip = Trip();
        trip.ContinueCount = chances;
        trip.BattleData = new([1], [1], (int)group, 0, 0, 0, false, false, hasStory);
        var run = new Run(trip);
        Assert.Equal(end, (await run.EndFight(isWin))?.End);
        // With a story pending, the clear is remembered as a flag, since the trip is not settled
        // yet.
        Assert.Equal(hasStory, run.HasFlag(FlagKind.StageClear));
        // The victory is noted in the save only where the trip goes on.
        Assert.Equal(end is null && isWin, DataStore.Dispatch.GetBattleData().IsWin);
    }

    /// <summary>The game is killed while the files that belong to a second chance are written one after the other.</summary>
    [Fact]
    public async Task A_game_killed_while_seals_buy_a_second_chance_has_sold_it_or_not()
    {
        DataStore.User.SetBlackMoney(80, PaymentType.Free);
        var run = new Run(Trip());
        run.CharaWorldSaveList[0].Hp = 0;
        await run.SaveAtOnce(SaveKind.Chara);
        // Keeps the bytes of each file before the purchase, to rebuild the folder later as a
        // broken-off write would leave it.
        var before = Files();
        Assert.True(await run.Continue(SecondChance.BlackCoin));
        // Takes just the files that the purchase changed, with the commit file first, as false
        // sorts before true. The loop below relies on this as the order of writing.
        var written = Files().Where(file => !before.GetValueOrDefault(file.Key, []).SequenceEqual(file.Value))
            .OrderBy(file => !Path.GetFileName(file.Key).StartsWith("commit")).ToArray();
        // The fixed seed makes the same forty interruptions come in each run.
        var random = new Random(1);
        var found = Enumerable.Range(0, 40).Select(_ =>
        {
            // The second factor is 0 or 1, so about half of the rounds break off in the first
            // file, the commit, where the outcome is decided.
            int last = random.Next(written.Length) * random.Next(2);
            foreach (var (i, (path, after)) in written.Index())
            {
                byte[] old = before.GetValueOrDefault(path, []);
                // Files before the break are whole, those after it are old, and the one at the
                // break has a random number of new bytes.
                int done = i < last ? after.Length : i > last ? 0 : random.Next(after.Length + 1);
                // Behind the new bytes the rest of the old file remains, as if it was being
                // overwritten in place.
                File.WriteAllBytes(path, done == after.Length ? after : [.. after[..done], .. old.Skip(done)]);
            }
            DataStore.Open(SaveFolder);
            var trip = RunState.Load();
            return (DataStore.User.GetBlackMoney(), trip.ContinueCount, trip.Characters[0].Hp > 0, trip.BattleData.IsContinue);
        }).ToHashSet();
        // Forty breaks may lead to two states only, and both must occur: sold, with 50 of 80 seals
        // gone, one chance fewer and the employee alive, or not sold, with everything as before. A
        // mixture would add a third entry to the set.
        Assert.Equal([(30, 2, true, true), (80, 3, false, false)], found.Order());

        Dictionary<string, byte[]> Files() => Directory.GetFiles(SaveFolder).ToDictionary(path => path, File.ReadAllBytes);
    }

    [Fact]
    public async Task A_second_chance_waits_until_the_disk_takes_it_and_is_paid_once()
    {
        TakeThread();
        var errors = KeepErrors();
        DataStore.User.SetBlackMoney(80, PaymentType.Free);
        var run = new Run(Trip());
        Task<bool> chance = null!;
        // The task is kept and not awaited here, because it cannot end before the player has
        // closed the message and the disk is back.
        WithoutDisk(() => chance = run.Continue(SecondChance.BlackCoin));
        Step(40);
        Assert.Equal((false, 80, 3), (chance.IsCompleted, DataStore.User.GetBlackMoney(), RunState.Load().ContinueCount));

        // Closing the message makes the purchase try again, now with a disk.
        Engine.Canvas.Find<CommonManagerDialog>()!.CloseDialog();
        Step(40);
        // IsCompleted is asked first, so a purchase that still hangs fails the test and does not
        // block it.
        Assert.True(chance.IsCompleted && await chance);
        var saved = RunState.Load();
        Assert.Equal((30, 2, true), (DataStore.User.GetBlackMoney(), saved.ContinueCount, saved.BattleData.IsContinue));
        // The buff must be there once and with the value of one chance, although the purchase was
        // tried twice.
        Assert.Equal(0.1f, Assert.Single(saved.Buffs[(int)BuffType.RatioAttack]).ValueF);
        Assert.Single(errors);
    }

    [Fact]
    public async Task A_second_chance_needs_its_price_and_makes_everybody_stronger_for_good()
    {
        var run = new Run(Trip());
        run.CharaWorldSaveList[0].Hp = 0;
        DataStore.User.SetBlackMoney(Define.BlackCoinContinueRequiredAmount - 1, PaymentType.Free);
        Assert.False(await run.Continue(SecondChance.BlackCoin));
        // The refusal costs nothing: all three chances and the 49 seals are still there.
        Assert.Equal((3, 49), (run.ContinueCount, DataStore.User.GetBlackMoney()));

        DataStore.User.SetBlackMoney(Define.BlackCoinContinueRequiredAmount, PaymentType.Free);
        Assert.True(await run.Continue(SecondChance.BlackCoin));
        // The video costs no seals, so the second chance succeeds with an empty balance.
        Assert.True(await run.Continue(SecondChance.Video));
        var saved = RunState.Load();
        Assert.Equal((1, 0, true), (saved.ContinueCount, DataStore.User.GetBlackMoney(), saved.BattleData.IsContinue));
        // The first chance gives 0.1 and the second adds 0.05. Both go into one buff and do not
        // make a second entry.
        Assert.Equal(0.15f, Assert.Single(saved.Buffs[(int)BuffType.RatioAttack]).ValueF);
        var chara = run.CharaList.Values.First();
        // The employee had no health left, and the second chance brings it back to the full value,
        // which is also in the save.
        Assert.Equal(run.MaxHp(chara), saved.Characters[0].Hp);

        var strong = new CharacterData(chara.Master with { BaseAttack = 240 }, chara.ProfileMaster, chara.Employee, chara.WorldSave);
        // At level 0 the attack is 240 × 1.15 = 276. The higher value at level 10 shows that the
        // buff does not replace what the level adds.
        Assert.Equal([276, 332], ((int[])[0, 10]).Select(level =>
        {
            strong.WorldSave.Level = level;
            return run.Attack(strong);
        }));
    }

    /// <summary>
    /// Binds the trip to the tables with the set prices, so that a Run pays by the same values as a
    /// direct call of Settlement.
    /// </summary>
    sealed class Run(RunState trip) : DataBase(SettlementTests.Tables, trip);
}
