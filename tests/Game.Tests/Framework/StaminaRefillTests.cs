/*
 * Checks how stamina is refilled with seals or by watching films, and how films are counted from
 * day to day. The constructor sets up a logged-in player with 7 stamina and the clock at 10,000
 * seconds. The tests then act through StaminaRefill, Today or the dialog and read the result back
 * from DataStore.User. With this setup a full bar holds 30 points, and a refill adds a whole bar
 * even beyond its end, so 7 becomes 37.
 */
using Q8206;
using Q8206.OfficeTop;

namespace Game.Tests.Framework;

public class StaminaRefillTests : GameTest
{
    public StaminaRefillTests()
    {
        Director.Common.IsLogin = true;
        Director.Common.SetMaxStamina(1);
        Director.Common.SetStamina(7, true);
        Director.Time.Synchronise(10_000);
    }

    [Theory]
    [InlineData(99, false, 7, 99)]
    [InlineData(130, true, 37, 30)]
    public void A_refill_costs_a_hundred_seals_and_is_added_to_the_stamina(int seals, bool isPaid, int stamina, int left)
    {
        DataStore.User.SetBlackMoney(seals, PaymentType.Free);
        // 99 seals are one too few, so the call returns false and both values stay as they were.
        Assert.Equal(isPaid, StaminaRefill.ForSeals());
        Assert.Equal((stamina, left), (DataStore.User.GetStamina(), DataStore.User.GetBlackMoney()));
    }

    [Fact]
    public void The_time_to_a_full_bar_counts_the_point_that_is_on_its_way()
    {
        Director.Common.SetStamina(10, true);
        // The point on its way began 180 seconds ago. 20 of 30 points are missing, and the time
        // already waited for the first of them is taken off.
        DataStore.User.SetStaminaTime(10_000 - 180);
        Director.Time.Synchronise(10_000);
        Assert.Equal(20 * Define.StaminaRecoverySecond - 180, Director.Time.SecondsToFull);
    }

    [Fact]
    public void A_film_fills_the_bar_and_the_next_one_comes_in_an_hour()
    {
        Assert.True(StaminaRefill.VideoWait <= 0);
        StaminaRefill.ForVideo();
        Assert.Equal((37, 2, 3600L, 1),
            (DataStore.User.GetStamina(), StaminaRefill.VideosLeft, StaminaRefill.VideoWait, DataStore.User.GetVideoBonus()));
    }

    [Fact]
    public void Three_films_are_enough_until_the_first_login_of_another_day()
    {
        for (int i = 0; i < 3; i++)
            StaminaRefill.ForVideo();
        DataStore.User.SetVideoBonus(Define.VideoRewardMaxCount);
        // No new day is flagged yet, so this call must not give any films back.
        Today.Begin();
        Assert.Equal(0, StaminaRefill.VideosLeft);
        // Two new days begin, but the first one sets the bonus count to zero, so the seals are
        // paid once and not twice.
        for (int i = 0; i < 2; i++)
        {
            DataStore.User.SetLoginDateChange(true);
            Today.Begin();
        }
        Assert.Equal(3, StaminaRefill.VideosLeft);
        Assert.Equal((0, Define.VideoRewardBC), (DataStore.User.GetVideoBonus(), DataStore.User.GetBlackMoney())); // paid when the new day began
    }

    [Fact]
    public void Seals_for_five_films_are_counted_in_the_dialog_at_once_although_the_bar_is_full()
    {
        ScriptLocalization.Load(ScriptLocalization.Language, "Common/RecoveryStamina_5\tSeals: {0}");
        Director.Common.SetStamina(30, true);
        DataStore.User.SetVideoBonus(Define.VideoRewardMaxCount);
        var dialog = Engine.Canvas.Add(new RecoveryStaminaDialog());
        dialog.OpenDialog();
        Step(60);
        Assert.Contains("Seals: 0", Texts(dialog));
        dialog.Find<VideoReward>()!.Find<CommonButton>()!.Tap();
        Step(60);
        Assert.Contains($"Seals: {Define.VideoRewardBC}", Texts(dialog));
        ScriptLocalization.Load(ScriptLocalization.Language, "");

        // Walks the whole tree below the node; a node that is no label adds an empty text, which
        // matches neither assertion.
        static IEnumerable<string> Texts(Node node) => node.Children.SelectMany(Texts).Append((node as Label)?.Text ?? "");
    }
}
