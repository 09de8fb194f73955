/*
 * Checks what both video gifts pay for a chosen random draw and that both then have to wait, by
 * synchronising the clock, paying and reading the totals back from DataStore.User.
 */
using Q8206.Shop;
using Q8206.World.Data;

public class VideoGiftTests : GameTest
{
    /// <summary>Gives the same number for every draw.</summary>
    sealed class Fixed(float drawn) : IRandom
    {
        public int Range(int from, int to) => from;
        /// <summary>
        /// A draw of 0 gives the lower end and 1 the upper end itself, so the cases reach both
        /// borders.
        /// </summary>
        public float Range(float from, float to) => from + drawn * (to - from);
    }

    [Theory]
    [InlineData(0, 5, 20)]
    [InlineData(.5f, 10, 30)]
    [InlineData(.98f, 20, 50)]
    [InlineData(1, 100, 500)]
    public void One_film_in_a_hundred_is_worth_much_more(float drawn, long seals, long points)
    {
        Assert.False(VideoGift.Seals.IsReady); // the server's time is unknown
        Director.Time.Synchronise(1_700_000_000);
        Assert.True(VideoGift.Seals.IsReady);

        VideoGift.Seals.Pay(new Fixed(drawn));
        VideoGift.TalentPoints.Pay(new Fixed(drawn));

        // The bonus count is 2 because both gifts were paid.
        Assert.Equal((seals, points, 2), (DataStore.User.GetBlackMoney(), DataStore.User.GetPotentialPoint(), DataStore.User.GetVideoBonus()));
        Assert.Equal((4 * TimeManager.Hour, false), (VideoGift.Seals.Wait, VideoGift.TalentPoints.IsReady));
    }
}
