/*
 * Plays the album as a whole scene, from the locker to its pages and back. Open prepares a locker
 * index, changes the scene and waits until the pages can be touched; the tests then send pointer
 * or wheel input, step frames and compare the scroll position with the current page.
 */
using Q8206;
using Q8206.Collection;

/// <summary>The album, played by touch, with three worlds reached.</summary>
public class AlbumSceneTests : SceneTest
{
    public AlbumSceneTests()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        // Worlds 1 and 2 are cleared and world 3 is just reached, which gives the three pages
        // expected below.
        DataStore.World.SetWorldProgressList([new(1, 1) { ClearCount = 1 }, new(2, 1) { ClearCount = 1 }, new(3, 1)]);
    }

    /// <summary>Opens the album from the lockers, where the locker with this index is in the middle.</summary>
    CollectionScroll Open(int index)
    {
        TakeThread();
        Director.Scene.ChangeScene(SceneName.Locker, true);
        Step(5);
        // The index is handed over through TempData, so it must be there before the album is faded
        // to.
        Director.TempData.Add(TempKey.CollectionIndex, index);
        Director.Scene.FadeTo(SceneName.Collection);
        // Pages alone are not enough: during the fade or under the cover, touches could be lost.
        Until(() => All<CollectionScroll>() is [{ Count: > 0 }] && !Director.Fade.IsFadeOut() && !Engine.Pointers.Cover.IsOn, "The album");
        return All<CollectionScroll>()[0];
    }

    [Fact]
    public void It_opens_at_the_world_of_the_locker_and_leads_back_to_it()
    {
        var pages = Open(2);
        Assert.Equal((3, 2, 1f), (pages.Count, pages.CurrentIndex, All<Ruler>()[0].Value));
        Escape();
        Until(() => Director.Scene.CheckScene(SceneName.Locker), "The locker");
        Assert.Equal(2, Director.TempData.Get(TempKey.CollectionIndex, 0));
    }

    [Fact]
    public void Pages_follow_the_finger_across_the_middle()
    {
        var pages = Open(1);
        var at = new Vector2(500, 500);
        float start = pages.Scroll.X;
        Engine.Step([new(InputKind.PointerDown, at)]);
        // Moves 20 units at a time up to 400. The scroll must follow one to one and stand still
        // while the finger does.
        for (int way = 20; way <= 400; way += 20)
        {
            Engine.Step([new(InputKind.PointerMove, at - new Vector2(way, 0))]);
            float seen = pages.Scroll.X;
            Step(2); // the finger does not move for a moment
            Assert.Equal(seen, pages.Scroll.X);
            Assert.Equal(start + way, seen, 0.5f);
        }
        pages.OnWheel(new(0, 1)); // takes no page away from under it
        Step(30);
        Assert.Equal(2, pages.CurrentIndex);
    }

    [Fact]
    public void A_click_of_the_wheel_turns_a_page()
    {
        var pages = Open(1);
        pages.OnWheel(new(0, -1));
        Step(30);
        Assert.Equal(2, pages.CurrentIndex);
        pages.OnWheel(new(-1, 0));
        Step(30);
        Assert.Equal(1, pages.CurrentIndex);
    }

    [Fact]
    public void After_any_flick_or_wheel_it_rests_exactly_on_its_page()
    {
        var pages = Open(1);
        var start = new Vector2(320, 500);
        foreach (int speed in (int[])[5, 15, 20, 25, 40, 80])
            foreach (int way in (int[])[-1, -1, -1, 1, 1, 1])
            {
                var at = start;
                Engine.Step([new(InputKind.PointerDown, at)]);
                for (int i = 0; i < 8; i++)
                    Engine.Step([new(InputKind.PointerMove, at += new Vector2(way * speed, 0))]);
                Engine.Step([new(InputKind.PointerUp, at)]);
                Rest($"{speed * way} a frame");
            }
        pages.OnWheel(new(0, -1));
        Rest("The wheel");

        void Rest(string what)
        {
            Step(180);
            // Pages are 560 wide, so page 2 has to rest at exactly 1120. The comparison has no
            // tolerance, and a remainder of a fraction fails.
            Assert.True(pages.Scroll.X == pages.CurrentIndex * 560, $"{what}: {pages.Scroll.X}");
        }
    }
}
