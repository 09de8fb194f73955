using Q8206;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Game.Tests.Office;

/// <summary>The values that the company's own screens calculate, on the game's own tables.</summary>
public class HomeRulesTests : GameTest
{
    static readonly HomeTables Tables = BakedBoards.Home;

    static UserCharacterData Employee(int id, int level) => new() { Id = id, Level = level, CareerCount = 1, SkillLv = 1 };

    static void Wear(SpecialStatus kind, out int percent)
    {
        var treasure = Tables.HiddenTreasureMaster.Values.First(row => row.StatusUpKind == kind);
        percent = treasure.StatusUpValue;
        DataStore.HiddenTreasure.SetIdList(new Dictionary<int, List<int>> { [0] = [treasure.Id] });
        DataStore.HiddenTreasure.SetHiddenTreasureList([new() { Id = treasure.Id, Quantity = 1 }]);
    }

    [Fact]
    public void A_talent_counts_in_whole_percent_on_screens_and_in_full_on_a_trip()
    {
        var talent = Tables.PotentialMaster.Values.Where(row => row.Type == SpecialStatus.AttackUp).MaxBy(row => row.Value % 1)!;
        DataStore.Potential.SetList(new Dictionary<int, List<UserPotentialData>> { [0] = [new() { MasterId = talent.Id }] });
        var employee = Employee(1, 12);
        var status = new EmployeeStatus(Tables);
        int attack = Define.GetAttack(Tables.ClassOf(employee)!, 12);

        Assert.Equal(attack + (int)MathF.Ceiling(attack * (int)talent.Value / 100f), status.Shown(employee).Attack);
        var onTrip = status.ForTrip(employee, [employee]).Single(bonus => bonus.StatusType == SpecialStatus.AttackUp).Value;
        Assert.Equal((int)(talent.Value * 100) + (int)(EmployeeStatus.LevelBoost([employee]).Attack * 100), onTrip);
    }

    [Theory]
    [InlineData(9, 0)]
    [InlineData(47, 2)]
    public void Training_a_new_employee_to_the_level_of_the_team_costs_what_the_shop_says(int level, int team)
    {
        const long Purse = 1_000_000_000;
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.Character.SetCharacterList([Employee(1, level), Employee(3, 1)]);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [team] = [1, 3] });
        DataStore.Character.SetDeckIndex(team);
        DataStore.User.SetMoney(Purse);
        var staff = new Personnel(Tables);
        while (staff.LevelUp(3) && staff.Employees[1].Level < level || staff.Promote(3))
        {
        }
        Assert.Equal((staff.Employees[1].Level, Purse - staff.Money), Scouting.TrainingOf(Tables.CharacterMaster.Values, 3));
    }

    [Theory]
    [InlineData(53, 2.6f)]
    [InlineData(123, 6.1f)]
    public void The_levels_of_all_raise_everybody(int levels, float percent) =>
        Assert.Equal(percent, EmployeeStatus.LevelBoost([Employee(1, levels - 50), Employee(2, 50)]).Hp, 0.0001f);

    [Theory]
    [InlineData(int.MaxValue, Define.MaxLevelCharacter, Define.MaxSkillLevel)]
    [InlineData(int.MinValue, 0, 1)]
    public void Impossible_levels_in_a_damaged_save_do_not_prevent_a_trip(int damaged, int level, int skill)
    {
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [1, 2] });
        DataStore.World.SetWorldProgressList([new(1, 1)]);
        DataStore.SaveData(Define.SaveFileName.CharacterFile, Define.KeyName(UserCharacterKind.CharacterList),
            $$"""{"target":[{"a":1,"b":{{damaged}},"d":1,"f":{{damaged}}},{"a":2,"b":2,"d":1,"f":1}]}""");
        DataStore.SaveData(Define.SaveFileName.UserFile, Define.KeyName(UserDataKind.CompanyLevel), damaged);
        Director.Common.Init();
        Director.Common.SetStamina(Director.Common.MaxStamina, true);

        Assert.True(new DispatchStart(Tables, Director.Common).Begin(1, 1, team: 0, out _));
        Assert.Equal([1, 2], DataStore.Dispatch.GetCharacterList().Select(member => member.Id));
        Assert.Equal((level, skill), (DataStore.Character.GetCharacterList()[0].Level, DataStore.Character.GetCharacterList()[0].SkillLv));
    }

    [Fact]
    public void A_team_leaves_with_what_it_has_and_whoever_is_not_there_stays_at_home()
    {
        Wear(SpecialStatus.SpeedUp, out int percent);
        DataStore.Character.SetCharacterList([Employee(1, 12), Employee(2, 41)]);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [2, 99, 1], [1] = [99] });
        DataStore.World.SetWorldProgressList([new(1, 1)]);
        Director.Common.IsLogin = true;
        Director.Time.Synchronise(1000);
        Director.Common.SetMaxStamina(1);
        Director.Common.SetStamina(Director.Common.MaxStamina, true);
        Step();
        var start = new DispatchStart(Tables, Director.Common);

        Assert.False(start.Begin(1, 1, team: 1, out _));
        Assert.Equal(DispatchProgress.None, DataStore.Dispatch.GetProgress());

        Assert.True(start.Begin(1, 1, team: 0, out bool isFirst) && isFirst);
        int cost = Tables.SugorokuWorldMaster[(1, 1)].Stamina, left = Director.Common.MaxStamina - cost;
        Assert.Equal([2, 1], DataStore.Dispatch.GetCharacterList().Select(member => member.Id));
        Assert.All(DataStore.Dispatch.GetCharacterList(),
            member => Assert.Equal([(SpecialStatus.SpeedUp, percent * 100), (SpecialStatus.HpUp, 260), (SpecialStatus.AttackUp, 260)],
                member.StatusUp.Select(bonus => (bonus.StatusType, bonus.Value))));
        Assert.Equal((left, cost), (DataStore.User.GetStamina(), DataStore.Dispatch.GetPaidStamina()));
        Assert.InRange(DataStore.User.GetStaminaTime(), 1000, 1060); // a busy machine may need some seconds for this test
        Assert.Equal(1, DataStore.HiddenTreasure.GetHiddenTreasureList().Single().IsEquip);

        start.CallOff();
        Assert.Equal((left + cost, DispatchProgress.None), (DataStore.User.GetStamina(), DataStore.Dispatch.GetProgress()));
    }

    [Theory]
    [InlineData(DispatchProgress.Return, 5, 12, 6, 1)]
    [InlineData(DispatchProgress.Clear, 999, 12, 999, 1)]
    [InlineData(DispatchProgress.Retry, 3, 4, 3, 5)]
    [InlineData(DispatchProgress.Dispatch, 3, 4, 3, 4)]
    public void A_month_has_passed_when_a_trip_is_closed(DispatchProgress progress, int year, int month, int nextYear, int nextMonth)
    {
        DataStore.User.SetYear(year);
        DataStore.User.SetMonth(month);
        DataStore.Dispatch.SetProgress(progress);
        ReturnedDispatch.Close();
        Assert.Equal(DispatchProgress.None, ReturnedDispatch.Close());
        Assert.Equal((nextYear, nextMonth), (DataStore.User.GetYear(), DataStore.User.GetMonth()));
    }

    [Theory]
    [InlineData(1, 0, 100, 2, 100)]
    [InlineData(4, 400, 10, 4, 410)]
    [InlineData(29, 91_700, 99_999, 30, 99_999)]
    public void What_a_closed_trip_still_holds_is_paid_once(int level, int exp, int gain, int after, int expAfter)
    {
        DataStore.User.SetCompanyLevel(level);
        DataStore.User.SetCompanyExp(exp);
        DataStore.User.SetMoney(50);
        DataStore.Dispatch.SetProgress(DispatchProgress.Return);
        DataStore.Dispatch.SetPlayerGold(1000);
        DataStore.Dispatch.SetExperience(gain);
        for (int i = 0; i < 2; i++)
            ReturnedDispatch.Close();
        Assert.Equal((1050, after, expAfter, Define.GetMaxStamina(after)),
            (DataStore.User.GetMoney(), DataStore.User.GetCompanyLevel(), DataStore.User.GetCompanyExp(), Director.Common.MaxStamina));
    }

    [Fact]
    public void Whatever_a_cleared_world_opens_is_told_once_and_in_order()
    {
        DataStore.World.SetWorldProgressList([new(1, 1), new(1, 2), new(1, 3) { ClearCount = 1 }]);
        Assert.Equal([OpenContent.Offline], Unlocks.Untold(Tables).Select(content => content.Content));
        DataStore.World.SetWorldProgressList(Enumerable.Range(0, 4).Select(stage => new UserWorldProgressData(1, stage) { ClearCount = 1 }));
        var untold = Unlocks.Untold(Tables);
        Assert.Equal([OpenContent.Offline, OpenContent.ExpansionOffice, OpenContent.World02], untold.Select(content => content.Content));
        foreach (var (content, _) in untold)
            DataStore.User.SetOpenContent(content);
        Assert.Empty(Unlocks.Untold(Tables));
    }

    static void Clear(params (int World, int Stage)[] stages) =>
        DataStore.World.SetWorldProgressList(stages.Select(stage => new UserWorldProgressData(stage.World, stage.Stage) { ClearCount = 1 }));

    [Theory]
    [InlineData(0, true)]
    [InlineData(3, true)]
    [InlineData(10, false)]
    public void The_banner_leads_to_the_next_world_until_the_last_one_is_cleared(int cleared, bool isShown)
    {
        DataStore.World.SetWorldProgressList(
        [
            .. Enumerable.Range(1, cleared).Select(static world => new UserWorldProgressData(world, Define.LastStage) { ClearCount = 1 }),
            new(cleared + 1, 2) { ClearCount = 1 }, new(cleared + 1, Define.LastStage),
        ]);
        var banner = Engine.Canvas.Add(new InduceCharacter());
        banner.InitInduceCharacter(Tables);
        Assert.Equal((cleared, isShown), (banner.ClearMaxId, banner.IsActive));
    }

    [Fact]
    public void Stories_of_cleared_stages_are_told_in_their_order_and_the_last_one_pays_once()
    {
        Clear((2, 3), (3, 1), (10, 3));
        List<(int, long)> told = [];
        while (OfficeStory.Choose(Tables, new SingleRandom(1)) is { } story)
            told.Add(((int)story.Kind, story.Remember().Sum(reward => reward.Quantity)));
        Assert.Equal([(206, 0), (207, 0), (230, 500_000)], told);
        Assert.Equal(500_000, DataStore.User.GetMoney());
    }

    [Fact]
    public void The_last_story_counts_who_and_what_is_there()
    {
        ScriptLocalization.Load("English", "StageClearScenario/StageClearScenario_189\t{0} of {1}, {2} of {3}");
        Clear((10, 3));
        DataStore.Character.SetCharacterList([Employee(3, 1), Employee(7, 1)]);
        DataStore.HiddenTreasure.SetHiddenTreasureList([new() { Id = 5, Quantity = 3 }]);
        var said = OfficeStory.Choose(Tables, new SingleRandom(1))!.Conversations(Tables).SelectMany(static talk => talk);
        Assert.Contains(said, line => line.Text == $"2 of {Tables.CharacterProfileMaster.Count}, 1 of {Tables.HiddenTreasureMaster.Count}");
    }

    [Fact]
    public void Three_in_ten_returns_bring_a_story_of_somebody_who_works_here_until_all_are_told()
    {
        DataStore.Character.SetCharacterList([Employee(3, 1), Employee(7, 1)]);
        var random = new SingleRandom(7);
        var told = Enumerable.Range(0, 10_000).Select(_ => OfficeStory.Choose(Tables, random)?.Kind).Where(kind => kind != null).ToList();
        Assert.InRange(told.Count, 2800, 3200);
        Assert.Equal([StoryScenario.Chara3, StoryScenario.Chara7], told.Distinct().Order().Select(kind => kind!.Value));

        DataStore.Scenario.SetStoryScenarioList([StoryScenario.Chara3, StoryScenario.Chara7]);
        Assert.All(Enumerable.Range(0, 100), _ => Assert.Null(OfficeStory.Choose(Tables, random)));
    }
}
