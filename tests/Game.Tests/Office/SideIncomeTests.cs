/*
 * Checks what SideIncome pays for the time between the stored offline time and the clock, which is
 * set by hand through Director.Time. The second test starts without any known time and goes on to
 * the tap on OfflineMark.
 */
using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>The money that the company earns by itself.</summary>
public class SideIncomeTests : GameTest
{
    const long Begun = 1_000_000;

    static readonly HomeTables Tables = BakedBoards.Home with
    {
        SugorokuWorldMaster = new Dictionary<(int, int), MasterSugorokuWorldData>
        {
            [(2, 1)] = new() { WorldId = 2, StageId = 1, GoldBase = 120, GoldUp = 30, PotentialBase = 3, PotentialUp = 1 },
        },
    };

    /// <summary>
    /// 2-1 is the last stage with a clear count and has the one row in Tables; rates looked up for
    /// 2-2 or 3-1 would find none.
    /// </summary>
    public SideIncomeTests() =>
        DataStore.World.SetWorldProgressList([new(1, 3) { ClearCount = 2 }, new(2, 1) { ClearCount = 1 }, new(2, 2), new(3, 1)]);

    /// <summary>
    /// 30 hours count as twelve: 120 + 11 * 30 = 450 funds and 3 + 11 * 1 = 14 points. The video
    /// adds half of that, which makes 675 and 21. A clock 500 seconds behind pays nothing.
    /// </summary>
    [Theory]
    [InlineData(3599, false, 0, 0)]
    [InlineData(7199, false, 120, 3)]
    [InlineData(30 * 3600, false, 450, 14)]
    [InlineData(30 * 3600, true, 675, 21)]
    [InlineData(-500, true, 0, 0)]
    public void Every_full_hour_pays_up_to_twelve(int seconds, bool hasSeenVideo, int funds, int talentPoints)
    {
        DataStore.User.SetMoney(1000);
        DataStore.User.SetOfflineTime(Begun);
        Director.Time.Synchronise(Begun + seconds);
        var income = new SideIncome(Tables);

        income.Collect(hasSeenVideo);
        Assert.Empty(income.Collect(hasSeenVideo));

        Assert.Equal((1000 + funds, talentPoints), (DataStore.User.GetMoney(), DataStore.User.GetPotentialPoint()));
        // If nothing was paid, the hour that has begun goes on.
        Assert.Equal(funds > 0 || seconds < 0 ? Begun + seconds : Begun, DataStore.User.GetOfflineTime());
    }

    [Fact]
    public void The_first_hour_is_ready_as_soon_as_the_time_is_known()
    {
        var income = new SideIncome(Tables);
        bool isOpened = false;
        var mark = Engine.Canvas.Add(new OfflineMark(income, () => isOpened = true));
        Assert.Empty(income.Collect(false));
        Assert.False(DataStore.User.ExistsKey(UserDataKind.OfflineTime));

        Director.Time.Synchronise(Begun);
        for (int i = 0; i < 5; i++)
            Step();
        Assert.Equal(1, income.Hours);
        mark.Find<ButtonBase>()!.Tap();
        for (int i = 0; i < 60; i++)
            Step();
        Assert.True(isOpened);
    }
}
