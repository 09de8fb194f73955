using Game.Tests.Server;
using Q8206.OfficeTop;

/// <summary>An office that is left open over night, with the real server.</summary>
public sealed class NewDayTests : ServerTest
{
    double _real;

    async Task<int> LogIn()
    {
        await Today.LogIn();
        Today.Begin();
        return StaminaRefill.VideosLeft;
    }

    [Fact]
    public void The_day_begins_at_three_in_Japan_without_anybody_at_the_title()
    {
        Time.RealSource = () => _real;
        // Two in the morning in Japan, the day after tomorrow, by the server's clock.
        var night = new DateTimeOffset(DateTimeOffset.UtcNow.Date.AddDays(2), TimeSpan.Zero).AddHours(2 - 9);
        Ahead = night - DateTimeOffset.UtcNow;
        Found("Soup & Co.");
        Director.Time.Synchronise(night.ToUnixTimeSeconds());
        Await(LogIn());
        DataStore.User.SetStaminaVideo(3);
        foreach (var (minutes, films) in new[] { (50, 0), (20, 3) })
        {
            _real += minutes * 60;
            Ahead += TimeSpan.FromMinutes(minutes);
            Step();
            Assert.Equal(films, Await(LogIn()));
        }
    }
}
