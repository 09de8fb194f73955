/*
 * Checks how workers are drawn by chance and how they are assigned to bosses, using Recruits on
 * the baked home tables. Company seeds the random source and recruits a given number, so a test
 * starts from the same draws in each run. The tests then dismiss, add or auto-select workers and
 * read the outcome through MembersOf, BossOf and Find. Bosses are either stored in
 * DataStore.Character first or made on the spot.
 */
using Q8206.Drawers;
using Q8206.OfficeTop;

namespace Game.Tests.Drawers;

/// <summary>Workers who are recruited by chance.</summary>
public class RecruitTests : GameTest
{
    static Recruits Company(int count)
    {
        Chance.Seed(5);
        var recruits = new Recruits(BakedBoards.Home, seats: 200, free: 200);
        for (int i = 0; i < count; i++)
            recruits.Recruit();
        return recruits;
    }

    /// <summary>
    /// The shares 70, 15, 10 and 5 add up to upper limits of 70, 85, 95 and 100 for rarities 2 to
    /// 5, and a limit belongs to the lower rarity. Rarity 1 has a share of 0, so even a roll of 0
    /// gives 2. A roll just over 100 still gives the last rarity.
    /// </summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(70, 2)]
    [InlineData(70.5f, 3)]
    [InlineData(95, 4)]
    [InlineData(100.001f, 5)]
    public void Every_rarity_has_its_share_and_none_comes_without(float at, int rarity) =>
        Assert.Equal(rarity, Talents.RarityAt(at, [0, 70, 15, 10, 5]));

    [Fact]
    public void Whoever_comes_takes_the_first_free_number_and_a_name_that_suits_him()
    {
        var recruits = Company(5);
        // Numbers 3 and 5 are freed out of 1 to 5, so the next three recruits fill these gaps
        // before 6 is used.
        recruits.Dismiss(new HashSet<int> { 3, 5 });
        Assert.Equal([3, 5, 6], Enumerable.Range(0, 3).Select(_ => recruits.Recruit().Id));
        Assert.All(recruits.Workers, worker =>
        {
            Assert.Equal(BakedBoards.Home.WorkerNameMaster[worker.NameId].Type, BakedBoards.Home.WorkerPersonMaster[worker.PersonId].Type);
            Assert.True(worker.Personality is not Personality.None && Enum.IsDefined(worker.Personality));
        });
        Assert.Equal(101, Company(101).Workers[^1].Id);
    }

    [Fact]
    public void A_worker_has_one_boss_and_a_boss_as_many_workers_as_titles()
    {
        DataStore.Character.SetCharacterList(
            [new() { Id = 1, CareerCount = 2, WorkerIds = [1] }, new() { Id = 2, CareerCount = 1, WorkerIds = [9] }]);
        var (recruits, staff) = (Company(4), DataStore.Character.GetCharacterList());
        // Workers 4 and 2 fill both places of the first boss, so 3 is refused. When the second
        // boss takes 4, the first one loses him and keeps only 2.
        Assert.True(recruits.Add(staff[0], 4) && recruits.Add(staff[0], 2));
        Assert.False(recruits.Add(staff[0], 3));
        Assert.True(recruits.Add(staff[1], 4));
        Assert.Equal([2], recruits.MembersOf(1));
        Assert.Equal(2, recruits.BossOf(4));
        recruits.Dismiss(new HashSet<int> { 4 });
        Assert.Empty(recruits.MembersOf(2));
        // In the save these ids stand for other workers.
        Assert.Equal([1, 9], DataStore.Character.GetCharacterList().SelectMany(employee => employee.WorkerIds));
    }

    [Theory]
    [InlineData(AutoSelect.Speed)]
    [InlineData(AutoSelect.Ghost)]
    public void The_best_who_are_free_fill_somebodys_places_and_nobody_loses_his(AutoSelect wish)
    {
        var recruits = Company(60);
        var (boss, other) = (new UserCharacterData { Id = 1, CareerCount = 3 }, new UserCharacterData { Id = 2, CareerCount = 1 });
        // The other boss chooses first and so holds the best worker, whom the later choice must
        // not take away.
        recruits.UpdateAutoSelect(other, wish);
        int taken = recruits.MembersOf(2).Single();
        // The worst worker takes a place first, to show that auto-select replaces him with a
        // better one.
        recruits.Add(boss, recruits.Workers.MinBy(Value)!.Id);
        recruits.UpdateAutoSelect(boss, wish);
        Assert.Equal(taken, recruits.MembersOf(2).Single());
        // Values are compared instead of ids, so workers who are equally good may stand in for
        // each other.
        Assert.Equal(recruits.Workers.Where(worker => worker.Id != taken).Select(Value).OrderDescending().Take(3),
            recruits.MembersOf(1).Select(id => Value(recruits.Find(id)!)));

        float Value(UserWorkerData worker) => wish is AutoSelect.Speed ? recruits.AbilityOf(worker).BaseMoveSpeed
            : recruits.AbilityOf(worker).Advantages.FirstOrDefault(static race => race.EnemyType is EnemyType.Ghost)?.Value ?? 0;
    }
}
