using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>What the office names as the next goal.</summary>
public class GoalTests : GameTest
{
    const int Desert = 2, Records = 4, Founder = 1;

    static readonly HomeTables Tables = BakedBoards.Home;

    /// <summary>A company that has reached everything.</summary>
    public GoalTests()
    {
        DataStore.World.SetWorldProgressList(
            [.. Tables.SugorokuWorldMaster.Values.Select(stage => new UserWorldProgressData(stage.WorldId, stage.StageId) { ClearCount = 1 })]);
        DataStore.Character.SetCharacterList([.. Tables.CharacterMaster.Values.GroupBy(title => title.Id).Select(titles => new UserCharacterData
        {
            Id = titles.Key, Level = Define.MaxLevelCharacter, CareerCount = titles.Count(),
        })]);
        Find([.. Tables.HiddenTreasureMaster.Keys]);
        DataStore.Collection.SetCollectionList(
            [.. Tables.CollectionMaster.Keys.Select(world => new UserCollectionData { Id = world, IsGetComplete = true })]);
        DataStore.Office.SetOfficeDataList(
            [.. Tables.OfficeMaster.Values.Select(room => new UserOfficeData { Id = room.Id, Level = room.FloorList.Count })]);
    }

    static void Find(int[] relics) =>
        DataStore.HiddenTreasure.SetHiddenTreasureList([.. relics.Select(id => new UserHiddenTreasureData { Id = id, IsRelease = 1 })]);

    static (GoalKind, int)? Next => Goal.Next(Tables) is { } goal ? (goal.Kind, goal.Id) : null;

    [Fact]
    public void What_is_most_nearly_done_comes_first()
    {
        Assert.Null(Next);

        var staff = DataStore.Character.GetCharacterList();
        var founder = staff.Find(employee => employee.Id == Founder)!;
        (founder.Level, founder.CareerCount) = (Define.MaxLevelCharacter / 2, 1);
        DataStore.Character.SetCharacterList(staff);
        Assert.Equal((GoalKind.Skill, Founder), Next);

        var rooms = DataStore.Office.GetOfficeDataList();
        rooms.Find(room => room.Id == Records)!.Level--;
        DataStore.Office.SetOfficeDataList(rooms);
        Assert.Equal((GoalKind.Room, Records), Next);

        int missing = Tables.HiddenTreasureMaster.Values.First(relic => relic.WorldId == Desert).Id;
        DataStore.Collection.SetCollectionList([.. DataStore.Collection.GetCollectionList().Where(page => page.Id != Desert)]);
        Find([.. Tables.HiddenTreasureMaster.Keys.Where(relic => relic != missing)]);
        Assert.Equal((GoalKind.Relics, Desert), Next);

        Find([.. Tables.HiddenTreasureMaster.Keys]);
        Assert.Equal((GoalKind.RelicPrize, Desert), Next);
    }

    [Theory]
    [InlineData(0, 0, 3)]
    [InlineData(3, 0, 7)]
    [InlineData(3, 1_000_000, 2)]
    public void Before_the_last_world_it_is_who_can_be_paid_or_joins_for_the_next_world(int cleared, int money, int colleague)
    {
        DataStore.World.SetWorldProgressList([.. DataStore.World.GetWorldProgressList().Where(stage => stage.Id <= cleared), new(cleared + 1, 3)]);
        DataStore.Character.SetCharacterList([.. DataStore.Character.GetCharacterList()
            .Where(static employee => employee.Id == Founder || Tables.CharacterProfileMaster[employee.Id].IsInduce)]);
        DataStore.User.SetMoney(money);
        Assert.Equal((money > 0 ? GoalKind.Colleague : GoalKind.World, colleague), Next);
    }
}
