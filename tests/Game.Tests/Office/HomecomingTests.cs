using Q8206.OfficeTop;
using Q8206.World.Data;

public class HomecomingTests : ShellTest
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Funds_and_medal_fill_from_what_they_were_for_two_seconds_at_most_and_any_touch_ends_that(bool isTouched)
    {
        const int Late = 118;
        DataStore.User.SetMoney(2000);
        DataStore.User.SetCompanyLevel(2);
        DataStore.User.SetCompanyExp(120);
        DataStore.User.SetYear(2);
        DataStore.User.SetMonth(1);
        var header = Show(new HeaderManager());
        header.LoadData();
        header.SetActive(true);
        Load();
        float after = Medal();
        var calendar = Show(new Calendar());
        calendar.SetYears(1, 12);
        var home = Show(new Homecoming(calendar, header, CompanyValues.Current with { Money = 1000, Exp = 100 }));
        Assert.Equal(("1,000", RankMedal.GaugeMin), (Funds(), Medal()));

        var end = home.Play(isMore: true);
        Step(5);
        Assert.InRange(long.Parse(Funds(), System.Globalization.NumberStyles.Number), 1001, 1999);
        Assert.InRange(Medal(), RankMedal.GaugeMin, after);
        if (isTouched)
            Tap(new Vector2(320, 900));
        Step(isTouched ? 2 : Late - 5);
        Assert.Equal(("2,000", after, true), (Funds(), Medal(), end.IsCompleted));

        float Medal() => header.Find<RankMedal>()!.FillAmount;
        string Funds() => header.Children.OfType<Pill>().Last().Text;
    }
}
