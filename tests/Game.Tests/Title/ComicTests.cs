/*
 * Plays the opening comic frame by frame, once read with taps and once skipped, and checks that
 * both ways end in the board scene with the same save. Open starts the comic with an empty node
 * registered as the board scene, Until steps the engine to an awaited moment and returns the time
 * taken, and Saved is compared with FirstTrip at the end.
 */
using Q8206.Comic;
using Q8206.World.Sugoroku.Util;

namespace Game.Tests.Title;

/// <summary>The opening comic, read page by page or skipped.</summary>
public class ComicTests : GameTest
{
    ComicTests Open()
    {
        TakeThread();
        Director.Scene.Scenes.Set(SceneName.Sugoroku, static () => new Stage.Node());
        Director.Scene.Begin(SceneName.Comic);
        Until(() => Find<ComicManager>() is not null);
        return this;
    }

    static T? Find<T>() where T : Stage.Node => Stage.Engine.Current.Canvas.Find<T>();

    float Until(Func<bool> condition)
    {
        int frames = 0;
        for (; !condition(); frames++)
        {
            // Fails after 3000 frames, 50 seconds at 60 a second, instead of hanging.
            Assert.True(frames < 3000);
            Step();
        }
        return frames / 60f;
    }

    static (bool, DispatchProgress, (int, int, int)) Saved =>
        (DataStore.Scenario.GetComicFlag(), DataStore.Dispatch.GetProgress(), DataStore.Dispatch.GetSugorokuMap());

    static readonly (bool, DispatchProgress, (int, int, int)) FirstTrip = (true, DispatchProgress.Dispatch, (1, 0, (int)BgmDefine.Field01));

    [Fact]
    public void Each_page_waits_for_a_tap_and_the_last_leads_to_the_first_trip()
    {
        Open();
        foreach (float seconds in (ReadOnlySpan<float>)[14.3f, 7.3f + 1, 14.9f + 1.2f]) // including the changes from page to page
        {
            Assert.InRange(Until(() => Find<FrontCoverButton>() is { IsActive: true }), seconds - 0.3f, seconds + 0.3f);
            Tap(new System.Numerics.Vector2(320, 500));
        }
        Until(() => Director.Scene.CheckScene(SceneName.Sugoroku));
        Assert.Equal(FirstTrip, Saved);
    }

    [Fact]
    public void The_comic_waits_while_the_player_is_asked_and_skipping_it_leads_to_the_same_save()
    {
        Open();
        Step(300);
        PressSkip();
        // The first page needs 14.3 seconds. These 10 seconds on top of the 5 before would bring
        // its button if the dialog did not hold the comic.
        Step(600);
        Assert.Null(Find<FrontCoverButton>());
        Find<CommonManagerDialog>()!.LeftButton.ClickCallback!();
        // Of 14.3 seconds 5 were played before the question, so about 9.3 remain.
        Assert.InRange(Until(() => Find<FrontCoverButton>() is { IsActive: true }), 8, 10);
        var comic = PressSkip();
        Step(60);
        Find<CommonManagerDialog>()!.RightButton.ClickCallback!();
        Until(() => Director.Scene.CheckScene(SceneName.Sugoroku));
        Assert.Equal(FirstTrip, Saved);
        Step(2);
        GC.Collect();
        Assert.False(comic.IsAlive);
    }

    /// <summary>In a method of its own, as the test would otherwise keep a reference to the comic.</summary>
    static WeakReference PressSkip()
    {
        var comic = Find<ComicManager>()!;
        comic.Find<IconButton>()!.ClickCallback!();
        return new(comic);
    }
}
