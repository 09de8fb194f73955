/*
 * Closes the game at chosen moments of a trip and checks what the next start makes of the stored
 * records. Most tests write to the global DataStore, directly or by playing a road, then load it
 * again with RunState.Load into a new DataManager, or with Restart and another Play. Position,
 * phase, dice, gains and battle results must neither be lost nor count twice. Other tests load a
 * trip onto a road that has changed since, or look at the moment at which DataBase writes its
 * gains.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Game.Tests.Board;

public class SavePointTests : BoardTest
{
    static readonly CreatedMapInfo[] Road = [Route(0, "S..tb...........")];

    [Fact]
    public void A_trip_killed_in_the_middle_of_a_turn_goes_on_from_the_last_save_point()
    {
        SetHand(DiceKind.Num2, DiceKind.Num2, DiceKind.Num2);
        // Die 0 leads from index 0 to 2 and ends a turn; die 1 leads on to the fight at index 4,
        // where the game is closed. The second move is not saved yet, so the trip must resume at 2
        // with die 1 still in hand.
        Play(Road, new([0, 1]) { StopsAt = SquareKind.BattleNormal });
        Restart();
        var (data, _) = Play(Road, new([]));

        Assert.Equal((0, 2, PhaseStatus.Action), (data.RouteListNum, data.RouteListIndex, data.Phase));
        Assert.Equal(DiceKind.Num2, data.DiceList[1]);
    }

    /// <summary>Otherwise the player could open the same chest again, or get a new die each time.</summary>
    [Fact]
    public void A_trip_that_was_killed_during_an_event_goes_on_from_that_square()
    {
        SetHand(DiceKind.Num2, DiceKind.Num3, DiceKind.Num2);
        Play(Road, new([1]) { StopsAt = SquareKind.ChestNormal });
        // Choice 1 is the die with a three, which leads to the chest at index 3. The stored index
        // still says 0, so the next start must learn the square from another record than this one.
        Assert.Equal(0, DataStore.Dispatch.GetRouteListIndex());
        Restart();
        var (first, _) = Play(Road, new([]));
        Restart();
        var (second, _) = Play(Road, new([]));

        Assert.Equal((3, 3), (first.RouteListIndex, second.RouteListIndex));
        Assert.Equal((true, false), (first.IsInitialMove, second.IsInitialMove));
        Assert.Equal(first.DiceList, second.DiceList);
    }

    /// <summary>The game is closed at every moment of such an event in turn.</summary>
    [Theory]
    [InlineData('+')]
    [InlineData('t')]
    [InlineData('i')]
    [InlineData('r')]
    [InlineData('a')]
    [InlineData('f')]
    [InlineData('m')]
    public void Whoever_closes_the_game_while_he_reads_what_he_has_got_keeps_it(char square)
    {
        CreatedMapInfo[] road = [Route(0, $"S{square}...")];
        Player player;
        int sees = 0;
        // Each round starts a new trip and lets the player see one cue more than the round before,
        // until the closing falls on EventEnds. The number of rounds thus follows the length of
        // the event and need not be kept up to date here.
        do
        {
            SetOut();
            SetHand(DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
            (var before, player) = Play(road, new([0]) { Sees = sees++ });
            Restart();
            // What the closed game held in memory is compared with what the restarted one has, so
            // a gain may be missing from both, but not from one alone.
            Assert.Equal(Gains(before), Gains(Play(road, new([])).Data));
        }
        while (player.ClosedAt is not EventEnds);
        // Without this check a square that gives nothing at all would pass every comparison above.
        Assert.NotEqual(default, Gains(Play(road, new([])).Data));

        // Compares the amount of gold and the number of entries, not which treasure, item, buff or
        // companion it was.
        static (long, int, int, int, int) Gains(DataManager data) =>
            (data.Gold, data.TreasureSave.Count, data.ItemSave.Count, data.BuffSave.Count, data.CompanionList.Count);
    }

    [Fact]
    public void Whoever_closes_the_game_after_he_has_bought_something_by_phone_has_it()
    {
        int phone = Tables.ItemMaster.Values.First(static item => item.ItemEvent is ItemEvent.DeliveryTelephone).Id;
        Player player;
        int sees = 0;
        do
        {
            SetOut();
            DataStore.Dispatch.SetPlayerGold(5000);
            DataStore.Dispatch.SetItemList([new() { Id = phone, Quantity = 1 }]);
            (_, player) = Play(Road, new([-1]) { Sees = sees++ });
            Restart();
            var (data, _) = Play(Road, new([]));
            // Both sides must agree: once the purchase was seen, the gold is spent and the bag has
            // one entry; before that, this must not hold. The untouched bag has one entry too, the
            // phone, so the count alone would prove nothing without the gold.
            Assert.Equal(player.Seen.Contains("buys"), data is { Gold: < 5000, ItemSave.Count: 1 });
        }
        while (player.ClosedAt is not EventEnds);
    }

    /// <summary>Relics give the team something before its first turn, one of them a whole item square.</summary>
    [Fact]
    public void Whoever_closes_the_game_before_his_first_turn_gets_nothing_twice()
    {
        HiddenTreasureEvent[] relics = [HiddenTreasureEvent.InitialItem_HealRank1, HiddenTreasureEvent.Other_ItemSquare];
        DataStore.HiddenTreasure.SetHiddenTreasureList(relics.Select(relic => new UserHiddenTreasureData { Id = (int)relic, IsEquip = 1 }));
        // There is no new trip between the rounds, so all five closings hit the same one, each a
        // cue later. A relic that gave its item again at a later start would raise the sum below
        // above two.
        for (int sees = 0; sees < 5; sees++)
            Play(Road, new([]) { Sees = sees });
        // Quantities are added up because two equal items share one entry.
        Assert.Equal(2, Play(Road, new([])).Data.ItemSave.Values.Sum(item => item.Quantity));
    }

    /// <summary>An update of the game may change maps during a trip.</summary>
    [Theory]
    [InlineData(0, 9, 0, 3)]
    [InlineData(7, 2, 0, 0)]
    [InlineData(1, 9, 1, 2)]
    [InlineData(1, 3, 1, 2)]
    public void A_trip_whose_square_is_gone_goes_on_from_the_nearest_and_before_the_boss(int route, int index, int newRoute, int newIndex)
    {
        DataStore.Dispatch.SetRouteListNum(route);
        DataStore.Dispatch.SetRouteListIndex(index);
        // The new road has indexes 0 to 3 on both routes, with the boss at the end of route 1.
        // Index 9 on route 0 becomes its last square, 3; the missing route 7 leads back to the
        // start; on route 1 both 9 and 3 become 2, since the boss has not been fought.
        var data = new DataManager(Tables, RunState.Load(), [Route(0, "S...", null, To(1, Direction4.Right)), Route(1, "...B")]);
        Assert.Equal((newRoute, newIndex), (data.RouteListNum, data.RouteListIndex));
    }

    /// <summary>An update can come while a fight has been won, and nobody has been back on the board since.</summary>
    [Theory]
    [InlineData(EnemyGroup.Hard, "S..B", 2)]
    [InlineData(EnemyGroup.Hard, "S..W", 2)]
    [InlineData(EnemyGroup.Boss, "S..B", 3)]
    public void Only_whoever_has_beaten_the_boss_stands_at_the_end_when_the_road_gets_shorter(EnemyGroup beaten, string road, int index)
    {
        // Index 4 lies behind the end of the new road, whose last square is 3. A won Hard fight
        // moves the team to 2, so that the last square is still ahead; a won Boss fight puts it on
        // 3. The kind of square is looked up by the fight that it starts.
        DataStore.Dispatch.SetNextSquareInfo(new() { Kind = SquareEvents.All.First(square => square.Value.Fight == beaten).Key, Index = 4 });
        DataStore.Dispatch.SetBattleData(new([], [], (int)beaten, 0, 0, 0, false, isWin: true, false));
        Assert.Equal(index, new DataManager(Tables, RunState.Load(), [Route(0, road)]).RouteListIndex);
    }

    /// <summary>After a lost battle the team is back where its turn began.</summary>
    [Theory]
    [InlineData(true, false, 4, 30)]
    [InlineData(true, true, 4, 0)]
    [InlineData(false, false, 0, 0)]
    public void A_battle_changes_the_trip_only_once(bool isWin, bool isContinue, int index, int experience)
    {
        DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Battle);
        DataStore.Dispatch.SetNextSquareInfo(new() { Kind = SquareKind.BattleNormal, Index = 4, DiceIndex = 0 });
        DataStore.Dispatch.SetBattleData(new([], [], (int)EnemyGroup.Normal, 30, 0, 0, isContinue, isWin, false));
        // Three starts in a row show that the result is used up by the first: if it counted each
        // time, the won fight would give 90 experience instead of 30.
        for (var start = 0; start < 3; start++)
        {
            Restart();
            var (data, _) = Play(Road, new([]));
            Assert.Equal((index, experience), (data.RouteListIndex, data.CharaWorldSaveList.First().Experience));
        }
        Assert.False(DataStore.Dispatch.ExistsKey(UserDispatchKind.BattleData));
    }

    /// <summary>The record of the square has already been deleted then, but the victory still counts.</summary>
    [Fact]
    public void A_trip_killed_between_a_won_fight_and_the_end_of_its_turn_stays_on_the_square()
    {
        DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Battle);
        DataStore.Dispatch.SetNextSquareInfo(new() { Kind = SquareKind.BattleMiddle, Index = 4, DiceIndex = 0 });
        DataStore.Dispatch.SetBattleData(new([], [], (int)EnemyGroup.Middle, 30, 0, 0, false, true, false));
        // SaveReturn takes over the result of the fight, but nothing is played afterwards, so the
        // next start falls exactly between the victory and the end of the turn.
        new DataManager(Tables, RunState.Load(), Road).SaveReturn();
        Restart();
        var data = new DataManager(Tables, RunState.Load(), Road);

        Assert.Equal((4, true), (data.RouteListIndex, data.BattleData.IsWin));
        // The flag has to be there once, neither lost with the deleted record nor counted again by
        // the second load.
        Assert.Equal(1, data.FlagSave.Single(flag => flag.Id == (int)FlagKind.RemoveMiddleBossObj).Count);
    }

    [Fact]
    public async Task A_trip_killed_after_its_last_fight_has_arrived_all_the_same()
    {
        DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Battle);
        DataStore.Dispatch.SetFlagList([new() { Id = (int)FlagKind.StageClear, Count = 1 }]);
        // Neither a square nor a battle result is stored here, so the StageClear flag has to be
        // enough to end the trip. The cast gives access to the result of the task.
        Assert.Equal(TripPause.Arrived, await (Task<TripPause>)Play(Road, new([])).Player.Trip);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Of_two_bosses_the_beaten_one_is_gone(int road)
    {
        CreatedMapInfo[] routes = [Route(0, "S.", null, To(1, Direction4.Right), To(2, Direction4.Down)), Route(1, "..B"), Route(2, "..B")];
        // X is the index on the route and Y the route, so the bosses of the two branches differ in
        // Y alone.
        BossTileObjInfo Boss(int route) => new() { Category = EnemyCategory.Boss, Pos = new(2, route) };
        DataStore.Dispatch.SetNextSquareInfo(new() { Kind = SquareKind.BattleBoss, Num = road, Index = 2 });
        DataStore.Dispatch.SetBattleData(new([], [], (int)EnemyGroup.Boss, 30, 0, 0, false, true, false));

        var data = new DataManager(Tables, RunState.Load(), routes) { AllBossObjInfoList = [Boss(1), Boss(2)] };
        // The bosses have to be in the list before this call. For road 1 it must mark (2, 1) as
        // absent and leave (2, 2) standing.
        data.SaveReturn();
        Assert.Equal([new(2, road)], data.AbsentBosses);
    }

    [Fact]
    public void Gains_wait_for_a_save_point_and_are_written_once()
    {
        var run = new Saved();
        run.AddGold(300);
        run.AddGold(400);
        run.AddTreasure(10000, 1);
        // Writes the treasures at once, while the 700 gold stay in memory until the next Save.
        run.SaveAtOnce(SaveKind.Treasure);
        Assert.Equal((0, 1), (DataStore.Dispatch.GetPlayerGold(), DataStore.Dispatch.GetTreasureList().Count));
        run.Save();
        Assert.Equal(700, DataStore.Dispatch.GetPlayerGold());
        // Changing the stored amount behind the back of the run shows whether the second Save
        // writes again: it must leave the 1 alone, because no gold was added since the first.
        DataStore.Dispatch.SetPlayerGold(1);
        run.Save();
        Assert.Equal(1, DataStore.Dispatch.GetPlayerGold());
    }

    sealed class Saved() : DataBase(BakedBoards.Tables, RunState.Load())
    {
        /// <summary>
        /// Makes the save point of the base class callable from the test.
        /// </summary>
        public void Save() => SaveProcess();
    }
}
