/// <summary>
/// Exercises stamina, the first save of a new company and the question before quitting, through
/// CommonManager as the running Director holds it. Results are read back from two places, the
/// manager in memory and DataStore, because a change may reach the first without the second. Each
/// test relies on the order of its calls: a start value or user is set first, then the change is
/// made, then both places are compared.
/// </summary>
public class CommonTests : GameTest
{
    CommonManager Common => Director.Common;

    [Theory]
    [InlineData(3, -5, false, 0)]
    [InlineData(3, -5, true, 3)] // with a pass nothing is taken
    [InlineData(28, 10, false, 38)]
    [InlineData(28, 10, true, 38)]
    public void Stamina_never_falls_below_0_and_may_exceed_the_maximum(int before, int amount, bool hasPass, int after)
    {
        // The start value is set before the listener is attached, so heard holds just the two
        // AddStamina calls.
        List<(int, int)> heard = [];
        Common.SetStamina(before, false);
        Common.IsSkipStamina = hasPass;
        Common.ChangeStaminaValue += (old, now) => heard.Add((old, now));
        Common.AddStamina(amount, false);
        // With false the new value stays in memory and the store still reads 0; the later call
        // with true writes it even though it adds 0. For example 3 - 5 stops at 0, while 28 + 10
        // gives 38.
        Assert.Equal((after, 0), (Common.Stamina, DataStore.User.GetStamina()));
        Common.AddStamina(0, true);
        Assert.Equal(after, DataStore.User.GetStamina());
        Assert.Equal([(before, after), (after, after)], heard);
    }

    [Fact]
    public void A_new_company_has_one_employee_in_all_groups_one_room_and_full_stamina()
    {
        Common.UserId = "u1";
        Common.SaveInitialData();
        var employee = Assert.Single(DataStore.Character.GetCharacterList());
        Assert.Equal((1, 1, 101), (employee.Id, employee.Level, employee.HireDate));
        Assert.All(DataStore.Character.GetDeck(), group => Assert.Equal([1], group.Value));
        Assert.Equal(4, DataStore.Character.GetDeck().Count);
        Assert.Equal(HistoryType.JoinCompany, Assert.Single(DataStore.User.GetHistoryList()).HistoryType);
        Assert.Equal(FloorState.Open, Assert.Single(DataStore.Office.GetFloorDataList()).FloorState);
        Assert.Equal((30, 30), (Common.Stamina, Common.MaxStamina));
        // Both calls pass the same second, so no time goes by between them and the 5 spent points
        // must not grow back: 30 - 5 = 25.
        Director.Time.Synchronise(1_700_000_000);
        Common.AddStamina(-5, true);
        Director.Time.Synchronise(1_700_000_000); // as the office does
        Assert.Equal(25, Common.Stamina);
    }

    [Fact]
    public void Quitting_asks_first()
    {
        Common.EndApplication();
        var dialog = Engine.Canvas.Find<CommonManagerDialog>()!;
        Step(60);
        Assert.False(Engine.IsClosed);
        Assert.True(dialog.RightButton.IsShown);
    }
}
