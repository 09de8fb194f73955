/*
 * Opens the real shop through a scene change and looks for what the player would see among its
 * nodes. The save has to be prepared before the change, because the shop chooses its tab and its
 * lesson by it. Then the tests wait until a list is there and the fade is over, and go on with
 * taps or direct calls. OpenInLesson does all this for a company in the middle of the tutorial.
 */
using Q8206;
using Q8206.Shop;

/// <summary>The shop as a whole scene.</summary>
public class ShopSceneTests : SceneTest
{
    /// <summary>
    /// A wish left in TempData leads to the items, without one the shop opens at the staff. In the
    /// lesson of Phase7 the wish for gold is passed over, since the lesson is about hiring.
    /// </summary>
    [Theory]
    [InlineData(TutorialState.End, TempKey.None, typeof(ScoutShop))]
    [InlineData(TutorialState.End, TempKey.ShopGold, typeof(ItemShop))]
    [InlineData(TutorialState.End, TempKey.ShopBlackCoin, typeof(ItemShop))]
    [InlineData(TutorialState.Phase7, TempKey.ShopGold, typeof(ScoutShop))]
    public void It_opens_at_what_the_player_came_for_and_in_a_lesson_at_the_staff(TutorialState state, TempKey key, Type tab)
    {
        TakeThread();
        DataStore.Scenario.SetTutorial(state);
        DataStore.World.SetWorldProgressList([new(1, 1) { ClearCount = 1 }]);
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 1, CareerCount = 1 }]);
        Director.TempData.Add(key, true);
        Director.Scene.Scenes.Set(SceneName.Shop, static () => new ShopManager());
        Director.Scene.ChangeScene(SceneName.Shop, true);
        Until(() => All<ShopList>().Length > 0 && !Director.Fade.IsFadeOut(), "The shop");
        Assert.IsType(tab, Assert.Single(All<ShopList>()));
        // The wish is used up even if the lesson has passed over it. Otherwise a later visit would
        // still open at the items.
        Assert.False(Director.TempData.Get(TempKey.ShopGold, false) || Director.TempData.Get(TempKey.ShopBlackCoin, false));
    }

    [Fact]
    public void A_lesson_waits_until_the_player_has_read_what_he_has_earned()
    {
        TakeThread();
        DataStore.Scenario.SetTutorial(TutorialState.Phase7);
        DataStore.World.SetWorldProgressList([new(1, 1)]);
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 1, CareerCount = 1 }]);
        // 30 seals that the shop collects when it opens, which brings up the message the lesson
        // has to wait for.
        Engine.Preferences.Set("PracticeOffers", """{"Balance":30}""");
        Director.Scene.Scenes.Set(SceneName.Shop, static () => new ShopManager());
        Director.Scene.ChangeScene(SceneName.Shop, true);
        Until(() => All<ScoutShop>().Length > 0 && !Director.Fade.IsFadeOut(), "The shop");
        // Two seconds in which a lesson that does not wait would have appeared. Without them the
        // missing Tutor would prove little.
        Step(120);
        var message = Assert.Single(All<CommonManagerDialog>());
        Assert.Empty(All<Tutor>());
        message.CloseDialog();
        Until(() => All<Tutor>().Length > 0, "The lesson");
    }

    [Fact]
    public void An_employee_hired_in_the_lesson_no_longer_counts_for_the_badge()
    {
        var shop = OpenInLesson();
        shop.IsLesson = true;
        Assert.Contains(All<ShopTabButton>(), HasBadge);
        // The name of a card ends in the id, so "Employee2" gives 2. Single demands that just one
        // card has a badge. The task is not awaited: the badge has to be gone as soon as the call
        // returns.
        _ = shop.ShowHired(int.Parse(All<ScoutShopItem>().Single(HasBadge).Name["Employee".Length..]));
        Assert.DoesNotContain(All<ShopTabButton>(), HasBadge);

        static bool HasBadge(Node node) => node.Find<Badge>() is not null;
    }

    [Fact]
    public void If_the_new_colleague_cannot_be_shown_the_lesson_breaks_off()
    {
        var shop = OpenInLesson();
        // Taps through the talk until a spotlight leaves something usable. The number of taps is
        // not fixed, so the test does not depend on the length of the talk.
        Until(() =>
        {
            Tap(new Vector2(320, 900)); // somebody talks
            Step(10);
            return shop.IsLesson && All<Spotlight>().Any(static light => light.Usable is not null);
        }, "The arrow");
        Step(20);
        Tap(All<ScoutShopItem>().First(static card => card.Name == "Employee2").BuyButton);
        Until(() => All<CommonManagerDialog>().Length > 0, "The question");
        // Errors are collected from here on, because the next line provokes one.
        KeepErrors();
        // Set only when the question is already open, so that the shop and the lesson get this far
        // with a proper list.
        DataStore.Character.SetCharacterList([null!]); // who could be hired next cannot be told any more
        All<CommonManagerDialog>()[0].RightButton.ClickCallback!();
        Until(() => All<CommonManagerDialog>() is [{ LeftButton.IsActive: false }], "The message");
    }

    /// <summary>
    /// Has to come first in a test, as it also takes the thread. The company has one employee and
    /// 800 in money. The result is the staff tab, of which there must be exactly one.
    /// </summary>
    ScoutShop OpenInLesson()
    {
        TakeThread();
        DataStore.Scenario.SetTutorial(TutorialState.Phase7);
        DataStore.World.SetWorldProgressList([new(1, 1)]);
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 1, CareerCount = 1 }]);
        DataStore.User.SetMoney(800);
        Director.Scene.Scenes.Set(SceneName.Shop, static () => new ShopManager());
        Director.Scene.ChangeScene(SceneName.Shop, true);
        Until(() => All<ScoutShop>().Length > 0 && !Director.Fade.IsFadeOut(), "The shop");
        return Assert.Single(All<ScoutShop>());
    }

    [Fact]
    public void The_figures_beside_the_passes_are_there_as_soon_as_their_tab_opens()
    {
        OpenInLesson();
        Step(60);
        All<ShopManager>()[0].ChangeShopType(ShopManager.ShopType.Pack, isSound: false);
        // No step lies between the change of tab and this search, so figures that come later would
        // be missed. Only those under PackShop count, not the ones of other tabs.
        var figures = All<ScreenFigure>().Where(static figure => figure.Above<PackShop>() is not null).ToArray();
        // Needed because the check of all figures would also pass with none.
        Assert.NotEmpty(figures);
        Assert.All(figures, static figure => Assert.NotNull(figure.Data));
    }

    /// <summary>Otherwise he could pay for it a second time when nothing more can be stored.</summary>
    [Fact]
    public void What_the_player_has_bought_for_good_is_no_longer_sold_while_he_reads_of_it()
    {
        TakeThread();
        DataStore.Scenario.SetTutorial(TutorialState.End);
        // All fifteen stages are cleared, because the practice store lets a player spend only what
        // cleared stages have earned. With too few the button on its sheet would be disabled.
        DataStore.World.SetWorldProgressList([.. from world in Enumerable.Range(1, 5) from stage in Enumerable.Range(1, 3)
                                                 select new UserWorldProgressData(world, stage) { ClearCount = 1 }]);
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 1, CareerCount = 1 }]);
        Director.Time.Synchronise(1_700_000_000);
        Director.Common.UserId = "1";
        Director.Scene.Scenes.Set(SceneName.Shop, static () => new ShopManager());
        Director.Scene.ChangeScene(SceneName.Shop, true);
        Until(() => All<ShopList>().Length > 0 && !Director.Fade.IsFadeOut(), "The shop");
        All<ShopManager>().Single().ChangeShopType(ShopManager.ShopType.Pack, isSound: false);
        Step(60);
        Tap(Named("CompletePack"));
        // The sheet may be there while the cover is still on, so both are waited for before the
        // tap.
        Until(() => All<Node>().Any(static node => node.Name == "StoreBuy") && !Engine.Pointers.Cover.IsOn, "The sheet");
        Step(60);
        Tap(Named("StoreBuy"));
        Until(() => All<ItemGetDialog>().Length > 0, "The goods");
        // Checked while the dialog with the goods is still open; closing it first would miss the
        // moment in question.
        Assert.DoesNotContain(All<Node>(), static node => node.Name == "CompletePack");
    }
}
