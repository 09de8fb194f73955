using Q8206.OfficeTop;
using Q8206.World.Data;

public class HomecomingTests : ShellTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Funds_count_up_from_what_they_were_for_two_seconds_at_most_and_any_touch_ends_that(bool isTouched)
    {
        const int Late = 118;
        DataStore.User.SetMoney(2000);
        DataStore.User.SetYear(2);
        DataStore.User.SetMonth(1);
        var header = Show(new HeaderManager());
        header.SetActive(true);
        Director.TempData.Add(TempKey.CompanyBefore, CompanyValues.Current with { Money = 1000 });
        var calendar = Show(new Calendar());
        calendar.SetYears(1, 12);
        var home = Show(new Homecoming(calendar, header));
        Assert.Equal("1,000", Funds());

        var end = home.Play(isMore: true);
        Step(5);
        Assert.InRange(long.Parse(Funds(), System.Globalization.NumberStyles.Number), 1001, 1999);
        if (isTouched)
            Tap(new Vector2(320, 900));
        Step(isTouched ? 2 : Late - 5);
        Assert.Equal(("2,000", true), (Funds(), end.IsCompleted));
        Assert.False(Director.TempData.Exists(TempKey.CompanyBefore));

        string Funds() => header.Children.OfType<Pill>().Last().Text;
    }
}
