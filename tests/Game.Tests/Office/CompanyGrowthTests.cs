using Q8206;
using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>What the player buys in the status folder, on the game's own tables.</summary>
public class CompanyGrowthTests : GameTest
{
    static readonly HomeTables Tables = BakedBoards.Home;

    public CompanyGrowthTests() => DataStore.Scenario.SetTutorial(TutorialState.End);

    static UserCharacterData Stored(int id) => DataStore.Character.GetCharacterList().Find(employee => employee.Id == id)!;

    static void Hire(int id, int level) =>
        DataStore.Character.SetCharacterList([.. DataStore.Character.GetCharacterList(), new() { Id = id, Level = level, CareerCount = 1 }]);

    [Fact]
    public void Levels_are_bought_as_long_as_funds_and_title_allow_and_nobody_who_joined_meanwhile_is_lost()
    {
        DataStore.User.SetMoney(2000);
        DataStore.Character.SetCharacterList([]);
        Hire(1, 9);
        var staff = new Personnel(Tables);
        Assert.True(staff.LevelUp(1));
        Assert.Equal((10, 1500), (Stored(1).Level, DataStore.User.GetMoney()));
        Hire(2, 1);
        Assert.True(staff.LevelUp(1) && staff.LevelUp(1));
        Assert.False(staff.LevelUp(1));
        Assert.Equal((12, 350, 1), (Stored(1).Level, DataStore.User.GetMoney(), Stored(2).Level));
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void A_promotion_raises_title_skill_and_places_for_workers(int more, bool isPromoted)
    {
        var next = Tables.CharacterMaster[(1, 2)];
        DataStore.User.SetMoney(next.ClassUpGold + more);
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = next.ClassLevel, CareerCount = 1, SkillLv = 1 }]);
        var staff = new Personnel(Tables);
        Assert.False(staff.LevelUp(1)); // the next title is needed first
        Assert.Equal(isPromoted, staff.Promote(1));
        int title = isPromoted ? 2 : 1;
        Assert.Equal((title, title), (Stored(1).CareerCount, Stored(1).SkillLv));
        var workers = Tables.WorkerMaster.Values.Where(worker => worker.EmployeeId == 1).ToArray();
        Assert.False(staff.ChangeWorker(1, workers.First(worker => worker.OpenClassLevel > 2).WorkerId));
        Assert.Equal(title, workers.Where(worker => worker.OpenClassLevel <= title).Count(worker => staff.ChangeWorker(1, worker.WorkerId)));
    }

    [Fact]
    public void The_first_lessons_hold_levels_back_until_they_end_and_lose_nothing_that_arrives_meanwhile()
    {
        DataStore.Scenario.SetTutorial(TutorialState.Phase6);
        DataStore.User.SetMoney(1000);
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 1, CareerCount = 1 }]);
        var staff = new Personnel(Tables);
        Assert.True(staff.LevelUp(1));
        Assert.Equal((1, 1000, 900), (Stored(1).Level, DataStore.User.GetMoney(), staff.Money));
        DataStore.User.SetMoney(DataStore.User.GetMoney() + 2000); // a purchase that arrives during the lesson
        Hire(2, 1);
        staff.Save();
        Assert.Equal((2, 1, 2900), (Stored(1).Level, Stored(2).Level, DataStore.User.GetMoney()));
    }

    [Theory]
    [InlineData(TutorialState.End)]
    [InlineData(TutorialState.Phase8)]
    public void Somebody_hired_while_the_page_of_teams_is_open_stays_in_his_teams(TutorialState lesson)
    {
        DataStore.Scenario.SetTutorial(lesson);
        DataStore.Character.SetCharacterList([]);
        Hiring.Hire(1, []);
        Hiring.Hire(2, []);
        var teams = new Teams(Tables);
        Assert.True(teams.UpdateDeckId(0, 2));
        Hiring.Hire(8, []);
        Assert.True(teams.UpdateDeckId(1, 1));
        teams.Save();
        Assert.Equal([[1, 8], [2, 8]], DataStore.Character.GetDeck().OrderBy(team => team.Key).Take(2).Select(team => team.Value));
    }

    [Fact]
    public void The_best_five_are_stored_at_once_also_in_a_lesson()
    {
        DataStore.Scenario.SetTutorial(TutorialState.Phase8);
        DataStore.Character.SetCharacterList([]);
        for (int id = 1; id <= 7; id++)
            Hire(id, level: id);
        var teams = new Teams(Tables);
        Assert.True(teams.UpdateDeckId(0, 1));
        Assert.Empty(DataStore.Character.GetDeck());
        teams.UpdateAutoSelect(0, AutoSelect.Slime);
        Assert.Equal([7, 6, 5, 4, 3], DataStore.Character.GetDeck()[0]);
    }

    /// <summary>The employee stays in the company, since a later version may know him.</summary>
    [Fact]
    public void Somebody_whom_the_tables_do_not_know_takes_no_place_in_a_team()
    {
        DataStore.Character.SetCharacterList([new() { Id = 99, Level = 50, CareerCount = 1 }]);
        for (int id = 1; id <= 5; id++)
            Hire(id, level: id);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [99, 1, 2, 3, 4] });
        var teams = new Teams(Tables);
        Assert.True(teams.UpdateDeckId(0, 5));
        teams.UpdateAutoSelect(1, AutoSelect.Slime);
        Assert.Equal([[1, 2, 3, 4, 5], [5, 4, 3, 2, 1]], DataStore.Character.GetDeck().OrderBy(team => team.Key).Take(2).Select(team => team.Value));
        Assert.Contains(DataStore.Character.GetCharacterList(), one => one.Id == 99);
    }

    [Fact]
    public void A_full_team_tells_how_to_make_room_and_takes_nobody_else()
    {
        DataStore.Character.SetCharacterList([]);
        for (int id = 1; id <= 6; id++)
            Hire(id, level: 1);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [1, 2, 3, 4] });
        ScriptLocalization.Load(ScriptLocalization.Language, "Office/Status_OrganizationIcon\tadd or remove\nHome.TakeOutFirst\tfull");
        var page = Engine.Canvas.Add(new StatusOrganization(Tables));
        page.UpdateOrganization();
        var hint = page.Find<Bubble>()!.Label;
        Assert.Equal("add or remove", hint.Text);
        TapPhoto(5);
        Assert.Equal("full", hint.Text);
        TapPhoto(6);
        Assert.Equal([1, 2, 3, 4, 5], DataStore.Character.GetDeck()[0]);
        Tap(page.Find<MinusButton>()!.WorldPosition);
        Step(30);
        Assert.Equal("add or remove", hint.Text);
        TapPhoto(6);
        Assert.Equal([2, 3, 4, 5, 6], DataStore.Character.GetDeck()[0]);
        ScriptLocalization.Load(ScriptLocalization.Language, "");

        void TapPhoto(int id)
        {
            Tap(page.GetSelectStateRect(id)!.WorldPosition);
            Step(30);
        }
    }

    [Fact]
    public void The_first_card_is_that_of_somebody_whom_the_tables_know()
    {
        DataStore.Character.SetCharacterList([new() { Id = 99, CareerCount = 1 }, new() { Id = 1, CareerCount = 9 }]);
        Hire(2, level: 1);
        Assert.Equal(2, new StatusEmployee(Tables, last: 0).CurrentId);
    }

    [Fact]
    public void Without_anybody_the_page_of_people_takes_no_touch()
    {
        DataStore.Character.SetCharacterList([]);
        var page = Engine.Canvas.Add(new StatusEmployee(Tables, last: 0));
        page.UpdateData();
        Tap(page.ChangeWorkerButton.WorldPosition);
        Step(30);
        Assert.Null(Engine.Canvas.Find<EmployeeWorkerDialog>());
    }

    [Theory]
    [InlineData(3, 3)]
    [InlineData(9, 0)]
    [InlineData(-7, 0)]
    public void Where_the_save_names_a_team_or_set_that_is_not_there_the_first_one_is_used(int stored, int used)
    {
        DataStore.Character.SetDeckIndex(stored);
        DataStore.HiddenTreasure.SetIndex(stored);
        DataStore.Potential.SetIndex(stored);
        Assert.Equal((used, used, used), (DataStore.Character.GetDeckIndex(), new RelicSets(Tables).Index, DataStore.Potential.GetIndex()));
    }

    [Fact]
    public void A_relic_that_costs_too_much_stays_at_home_and_spares_are_sold()
    {
        Relic[] all =
        [
            .. Tables.HiddenTreasureMaster.Values.Select(row => new Relic(row, Tables.ItemMaster[row.ItemId], 1)).OrderBy(relic => relic.Item.Id),
        ];
        Relic[] cheap = [.. all.Where(relic => relic.Master.TreasurePoint == 2).Take(5)];
        var dear = all.First(relic => relic.Master.TreasurePoint > 2);
        DataStore.HiddenTreasure.SetHiddenTreasureList([
            .. cheap.Select(relic => new UserHiddenTreasureData { Id = relic.Id, Quantity = relic == cheap[0] ? 4 : 1 }),
            new() { Id = dear.Id, Quantity = 2 }]);
        var sets = new RelicSets(Tables);
        Assert.Equal(10, sets.MaxPoints);
        Assert.All(cheap[..4].Reverse(), relic => Assert.True(sets.Change(relic)));
        Assert.False(sets.Change(dear));
        Assert.True(sets.Change(cheap[4]));
        Assert.Equal(cheap.Select(relic => relic.Id), DataStore.HiddenTreasure.GetIdList()[0]);

        DataStore.User.SetMoney(10_000);
        sets.SellSpares();
        Assert.Equal(10_000 + 3 * cheap[0].Item.SaleValue + dear.Item.SaleValue, DataStore.User.GetMoney());
        Assert.All(DataStore.HiddenTreasure.GetHiddenTreasureList(), relic => Assert.Equal(1, relic.Quantity));
    }

    [Fact]
    public void A_relic_that_is_gone_leaves_its_room_to_another()
    {
        var (mine, others) = (Tables.HiddenTreasureMaster.Values.First(), Tables.HiddenTreasureMaster.Values.Skip(1).Take(6));
        DataStore.HiddenTreasure.SetHiddenTreasureList([new() { Id = mine.Id, Quantity = 1 }]);
        DataStore.HiddenTreasure.SetIdList(new Dictionary<int, List<int>> { [0] = [.. others.Select(relic => relic.Id)] });
        var sets = new RelicSets(Tables);
        Assert.InRange(sets.Points, sets.MaxPoints, int.MaxValue);
        Assert.True(sets.Change(sets.Owned.Single()));
        Assert.Equal([mine.Id], DataStore.HiddenTreasure.GetIdList()[0]);
    }

    [Fact]
    public void Talents_that_the_save_lacks_are_blank_and_can_be_kept_and_drawn()
    {
        int known = Tables.PotentialMaster.Keys.First();
        DataStore.Potential.SetList(new Dictionary<int, List<UserPotentialData>> { [1] = [new() { MasterId = known, Lock = true }] });
        DataStore.User.SetPotentialPoint(1000);
        var talents = new Talents(Tables);
        Assert.True(talents.ChangeLock(4, 4));
        talents.Begin();
        Assert.InRange(talents.Draw(1), 1, 5);
        var stored = DataStore.Potential.GetList();
        Assert.Equal((5, known, true), (stored.Count, stored[1][0].MasterId, stored[4][4].Lock));
        Assert.DoesNotContain(stored[1], static slot => slot.MasterId == 0);
    }

    [Fact]
    public void The_same_seed_gives_the_same_talents_and_kept_ones_cost_more()
    {
        DataStore.User.SetPotentialSeed(77);
        DataStore.User.SetPotentialPoint(20);
        var before = DataStore.Potential.GetList();
        int[] first = Draw();
        DataStore.Potential.SetList(before);
        DataStore.User.SetPotentialSeed(77);
        Assert.Equal(first, Draw());

        var talents = new Talents(Tables);
        talents.ChangeLock(0, 1);
        talents.ChangeLock(0, 3);
        Assert.Equal((15, false), (talents.PriceOf(0), talents.CanDraw(0)));
        DataStore.User.SetPotentialPoint(15);
        Assert.Equal((17, 1), (talents.RollsForRare(0), talents.RollsLeft(0))); // two of a hundred talents are rare, and three slots are free
        talents.Begin();
        Assert.InRange(talents.Draw(0), 1, 5);
        int[] now = [.. DataStore.Potential.GetList()[0].Select(slot => slot.MasterId)];
        Assert.Equal((first[1], first[3], 0), (now[1], now[3], DataStore.User.GetPotentialPoint()));

        static int[] Draw()
        {
            var talents = new Talents(Tables);
            talents.Begin();
            talents.Draw(0);
            return [.. DataStore.Potential.GetList()[0].Select(slot => slot.MasterId)];
        }
    }

    [Fact]
    public void The_rarest_talent_that_nobody_keeps_is_at_stake()
    {
        var talents = new Talents(Tables);
        foreach (var (slot, rarity) in talents[0].Zip([3, 5, 4, 1, 2]))
            slot.MasterId = Tables.PotentialMaster.Values.First(talent => talent.Rarity == rarity).Id;
        Assert.Equal(5, talents.RareAtStake(0)?.Rarity);
        talents.ChangeLock(0, 1);
        Assert.Equal(4, talents.RareAtStake(0)?.Rarity);
        talents.ChangeLock(0, 2);
        Assert.Null(talents.RareAtStake(0));
    }

    [Fact]
    public void A_purchase_that_cannot_be_stored_is_neither_made_nor_paid_later()
    {
        DataStore.User.SetMoney(2000);
        DataStore.Character.SetCharacterList([]);
        Hire(1, 9);
        var staff = new Personnel(Tables);
        WithoutDisk(() => Assert.ThrowsAny<IOException>(() => staff.LevelUp(1)));
        Assert.Equal((9, 2000), (staff.Employees[0].Level, staff.Money));
        DataStore.User.SetMoney(7000); // earned meanwhile
        Assert.True(staff.LevelUp(1));
        Assert.Equal((10, 6500), (Stored(1).Level, DataStore.User.GetMoney()));

        DataStore.User.SetPotentialPoint(20);
        var talents = new Talents(Tables);
        int[] before = [.. talents[0].Select(slot => slot.MasterId)];
        talents.Begin();
        WithoutDisk(() => Assert.ThrowsAny<IOException>(() => talents.Draw(0)));
        talents.ChangeLock(0, 0);
        Assert.Equal(before, DataStore.Potential.GetList()[0].Select(slot => slot.MasterId));
    }
}
