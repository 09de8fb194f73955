/// <summary>
/// Checks the header bar: rank ring, stamina gauge, countdown, money counter, plus buttons and
/// sparks. The constructor stores money and stamina first, then shows the bar, loads its data and
/// activates it, so each test starts from 18 stamina and a bar at rest. Tests change the shared
/// managers or call the bar directly and read the result from its child nodes. Several hide the bar
/// in between, because it must show current values when it returns.
/// </summary>
public class HeaderTests : ShellTest
{
    readonly HeaderManager _header;

    public HeaderTests()
    {
        DataStore.User.SetMoney(12450);
        Director.Common.Stamina = 18;
        _header = Show(new HeaderManager());
        _header.LoadData();
        _header.SetActive(true);
        Load();
    }

    float Gauge => _header.Find<RankMedal>()!.FillAmount;
    /// <summary>
    /// The button is looked for beside the gauge, under the same parent, and counts as an offer
    /// while it is active.
    /// </summary>
    bool OffersStamina => _header.Find<StaminaGauge>()!.Parent!.Children.Any(child => child is PlusButton { IsActive: true });

    /// <summary>
    /// The ring runs from .18 to .83, a span of .65, and level 2 goes from 100 to 300 points. At
    /// 200 half of it is done: .18 + .65 / 2 = .505; at 299 it is .18 + .65 * .995 = .82675. Points
    /// beyond the next rank stop at .83, and the highest level fills the whole ring.
    /// </summary>
    [Theory]
    [InlineData(2, 100, .18f)] // right after a new rank
    [InlineData(2, 200, .505f)]
    [InlineData(2, 299, .82675f)]
    [InlineData(2, 900, .83f)]
    [InlineData(3, 0, 1)] // there is no higher rank
    public void The_ring_fills_between_two_ranks(int level, int exp, float fill)
    {
        DataStore.User.SetCompanyLevel(level);
        DataStore.User.SetCompanyExp(exp);
        _header.LoadData();
        Assert.Equal(fill, Gauge, 1e-5f);
    }

    /// <summary>
    /// 8 of 30 brings the offer and 10 does not. With a pass there is none even at 3, and a word
    /// takes the place of the numbers.
    /// </summary>
    [Theory]
    [InlineData(8, false, true, "8/30")]
    [InlineData(10, false, false, "10/30")]
    [InlineData(3, true, false, "endless")]
    public void With_little_stamina_a_refill_is_offered(int stamina, bool hasPass, bool offers, string text)
    {
        Director.Common.IsSkipStamina = hasPass;
        _header.SetStamina(stamina, 30);
        Assert.Equal((offers, text), (OffersStamina, _header.Find<StaminaGauge>()!.Text));
    }

    [Fact]
    public void The_countdown_shows_minutes_and_hides_at_the_end()
    {
        // 125 seconds are two minutes and five seconds, with the seconds padded to two digits.
        _header.SetStaminaTime(125);
        Assert.Contains("2:05", Read(_header));
        _header.SetStaminaTime(0);
        Assert.DoesNotContain(Read(_header), text => text.Contains(':'));
    }

    [Fact]
    public void A_new_count_replaces_the_running_one_also_in_a_pause()
    {
        Time.IsPaused = true;
        _header.SetMoneyAnimation(0, 100, 1);
        Step(10);
        // Replaces the first count after 10 steps. Half of its second later the value must be near
        // 1500; if the old count were still running it would pull the number back below 100.
        _header.SetMoneyAnimation(1000, 2000, 1);
        Step(30);
        Assert.InRange(Money, 1400, 1600);
        Step(40);
        Assert.Equal(2000, Money);
        _header.SetMoneyAnimation(0, 99_999_999_999, 1);
        // Hiding the bar ends the count at its target instead of leaving it halfway. The target
        // has eleven digits, but the display stops at 9,999,999,999.
        _header.SetActive(false); // the bar is hidden during the rest of the count
        _header.SetActive(true);
        Assert.Equal(9_999_999_999, Money);
    }

    /// <summary>
    /// Money stands in the last Pill. Its text has separators between the thousands, which
    /// NumberStyles.Number accepts.
    /// </summary>
    long Money => long.Parse(_header.Children.OfType<Pill>().Last().Text, System.Globalization.NumberStyles.Number);

    [Fact]
    public void The_gauge_follows_stamina_and_a_hidden_one_is_there_at_once()
    {
        Director.Common.AddStamina(-10, false);
        Step(10);
        // The gauge is on its way from 18 to 8, so after 10 steps it must lie strictly between
        // them; 20 steps later it has arrived.
        Assert.InRange(_header.Find<StaminaGauge>()!.Value, 9 / 30f, 17 / 30f);
        Step(20);
        Assert.Equal("8/30", _header.Find<StaminaGauge>()!.Text);
        _header.SetActive(false);
        Director.Common.AddStamina(12, false);
        // Nothing animates while the bar is hidden, so 8 + 12 = 20 must be there without a step.
        // The search needs hidden: true to find the gauge at all.
        Assert.Equal("20/30", _header.Find<StaminaGauge>(hidden: true)!.Text);
    }

    [Fact]
    public void A_pass_that_ends_while_the_bar_is_hidden_has_ended_when_it_comes_back()
    {
        Director.Common.IsSkipStamina = true;
        Director.Common.SetStamina(30, false);
        _header.ChangeMode(HeaderManager.HeaderMode.BlackMoney);
        // This change comes while the gauge is hidden and the pass still holds. The pass then ends
        // without a further change of stamina, so the gauge must look at it again on return
        // instead of showing what it noted here.
        Director.Common.SetStamina(30, false);
        Director.Common.IsSkipStamina = false;
        _header.ChangeMode(HeaderManager.HeaderMode.Normal);
        Assert.Equal("30/30", _header.Find<StaminaGauge>()!.Text);
    }

    [Fact]
    public void The_plus_beside_the_seals_leads_to_the_shop_and_is_missing_there()
    {
        // An empty node takes the place of the shop, so the change of scene needs nothing of the
        // real one.
        Director.Scene.Scenes.Set(SceneName.Shop, () => new Node());
        Click(_header.Children.OfType<Pill>().First().Plus!);
        Assert.Equal((SceneName.Shop, true, false),
            (Director.Scene.CurrentScene, Director.TempData.Exists(TempKey.ShopBlackCoin), Director.TempData.Exists(TempKey.ShopGold)));
        // The scene is now the shop, so a header built here gets no plus buttons that would lead
        // to where the player already is.
        Assert.All(new HeaderManager().Children.OfType<Pill>(), pill => Assert.Null(pill.Plus));
    }

    [Fact]
    public void Forty_sparks_fly_and_tell_once_when_the_last_has_popped()
    {
        int heard = 0;
        _header.SetMoveEffectCompleted(() => heard++);
        _header.StartExperienceEffect();
        // After 60 steps some sparks are still under way, so nothing may be told yet. After 180
        // the call has come once, not once per spark.
        Step(60);
        Assert.Equal(0, heard);
        Step(120);
        Assert.Equal(1, heard);
    }
}
