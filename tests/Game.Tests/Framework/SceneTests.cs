/*
 * Checks changes of scene, together with the dialogs, covers and fades that surround them, by
 * stepping a running game frame by frame. The constructor gives three scene names a factory that
 * makes an empty Room, so a test can tell from the Rooms on the canvas which scene lives and which
 * is gone. Change asks for a scene and runs three frames; tests that need two requests in one
 * frame call ChangeScene themselves. Time is counted in frames, sixty to a second.
 */
using R3;

public class SceneTests : GameTest
{
    sealed class Room : Node;

    SceneManager Scene => Director.Scene;

    public SceneTests()
    {
        // The title has no factory here, so a test that ends there has to set one first.
        foreach (var name in new[] { SceneName.OfficeTop, SceneName.Shop, SceneName.Locker })
            Director.Scene.Scenes.Set(name, () => new Room());
    }

    void Change(SceneName to)
    {
        Scene.ChangeScene(to, true);
        Step(3);
    }

    [Fact]
    public void Of_two_changes_in_a_frame_the_first_counts_and_the_office_begins_the_history_anew()
    {
        // Starting from the locker makes sure that there is a scene before the office which the
        // history could have kept.
        Change(SceneName.Locker);
        Scene.ChangeScene(SceneName.OfficeTop, true);
        Scene.ChangeScene(SceneName.Shop, true);
        Step(3);
        // The count is 0 although the locker was left a moment ago: entering the office empties
        // the history.
        Assert.Equal((SceneName.OfficeTop, 0, true), (Scene.CurrentScene, Scene.OldScene.Count, Engine.Pointers.AllowsMany));
        Change(SceneName.Shop);
        Assert.Equal([SceneName.OfficeTop], Scene.OldScene);
        Assert.False(Engine.Pointers.AllowsMany);
    }

    [Fact]
    public void A_change_leaves_nothing_behind_that_could_lock_the_next_scene()
    {
        Change(SceneName.OfficeTop);
        // Fetched before the change, since afterwards the same search would find the Room of the
        // shop.
        var old = Engine.Canvas.Find<Room>()!;
        bool heard = false;
        Director.Dialog.OpenDialog("a", "b").SetCloseAction(() => heard = true);
        Director.Dialog.ShowLoading();
        // The clock of the game stands still from here, so the change has to get through without
        // it and set the speed back to 1.
        Time.Speed = 0;
        Change(SceneName.Shop);
        // The close action must stay unheard: the dialog is removed with its scene, not closed as
        // if by the player.
        Assert.Equal((1f, false, true, false, false, true),
            (Time.Speed, Director.Dialog.IsActiveLoadingDialog(), Director.BackKey.IsEnabled, Engine.Pointers.Cover.IsOn, heard, old.IsGone));
        Assert.Null(Engine.Canvas.Find<CommonManagerDialog>(hidden: true));
    }

    [Fact]
    public void A_question_that_is_always_asked_again_does_not_prevent_a_change_of_scene()
    {
        int asked = 0;
        void Ask()
        {
            asked++;
            // Each "no" opens the next question, so a change that answered questions until none
            // was left would not end.
            Director.Dialog.OpenDialogObservable("a", "b", "no", "yes").Where(id => id == DialogManager.NoButtonId).Subscribe(_ => Ask());
        }
        Ask();
        Change(SceneName.Shop);
        // Two questions: the one asked above, and the one that its "no" brought up during the
        // change. A third would mean that this one was answered as well.
        Assert.Equal((SceneName.Shop, 2), (Scene.CurrentScene, asked));
    }

    [Theory]
    [InlineData("left")]
    [InlineData("made")]
    public void A_scene_that_cannot_be_left_or_made_says_so_and_leads_to_the_title(string broken)
    {
        var faults = KeepErrors();
        Director.Scene.Scenes.Set(SceneName.Title, () => new Room());
        // In the case "left" the handler throws only while no error has been kept; otherwise the
        // way to the title, which is a change too, would fail in the same manner.
        if (broken is "made")
            Director.Scene.Scenes.Set(SceneName.Shop, () => throw new InvalidOperationException("broken"));
        else
            Scene.OnSceneChange += () => _ = faults.Count == 0 ? throw new InvalidOperationException("broken") : 0;
        Change(SceneName.Shop);
        Step(20);
        Assert.Equal("broken", Assert.Single(faults).Message);
        Tap(Engine.Canvas.Find<CommonManagerDialog>()!.RightButton.WorldPosition);
        Step(60);
        Assert.True(Scene.CheckScene(SceneName.Title));
        // One Room is left, that of the title, so the broken change has left no half-made scene
        // behind.
        Assert.Single(Engine.Canvas.Children.OfType<Room>());
    }

    /// <summary>Black, covered or just without a button: nobody could leave it.</summary>
    [Theory]
    [InlineData(SceneName.Shop, true, 1)]
    [InlineData(SceneName.Title, true, 2)] // there he can also quit
    [InlineData(SceneName.Shop, false, 0)]
    public void A_screen_without_anything_to_touch_leads_to_the_title_if_there_was_an_error(SceneName name, bool isBroken, int ways)
    {
        KeepErrors();
        Director.Scene.Scenes.Set(name, () => new Room());
        Director.Scene.Scenes.Set(SceneName.Title, () => new Room());
        Change(name);
        Engine.Canvas.Find<Room>()!.Add(new StampButton("") { Bounds = new(100, 100, 300, 200), Opacity = 0 }); // which nobody sees
        if (isBroken)
            Fault.Report(new TimeoutException());
        // Ends one second before the patience runs out; the 100 frames after the check lead past
        // it and leave time for the dialog to open.
        Step(60 * (WayOut.Patience - 1));
        Assert.Null(Engine.Canvas.Find<CommonManagerDialog>());
        Step(100);
        var told = Engine.Canvas.Find<CommonManagerDialog>();
        // Without a dialog both buttons are null and the count is 0, which is what the case
        // without an error expects.
        Assert.Equal(ways, new[] { told?.LeftButton, told?.RightButton }.Count(static button => button is { IsActive: true }));
        if (told is null)
            return;
        // Held before the tap, because in the case of the title the name of the scene stays the
        // same and only the loss of the old Room proves a change.
        var room = Engine.Canvas.Find<Room>()!;
        Tap(told.RightButton.WorldPosition);
        Step(60);
        Assert.True(Scene.CheckScene(SceneName.Title) && room.IsGone);
    }

    [Fact]
    public void After_an_error_nothing_stays_covered_that_is_covered_for_moments_only()
    {
        KeepErrors();
        Fault.Report(new TimeoutException());
        Director.Overlay.SetEnableCover(true);
        Director.BackKey.SetEnabled(false);
        Step(60 * (WayOut.CoverPatience - 1)); // who has covered it may still be at work, and a second tap would disturb him
        Assert.True(Engine.Pointers.Cover.IsOn);
        // Three seconds more make CoverPatience + 2 in all, which is past the limit.
        Step(60 * 3);
        Assert.Equal((false, true), (Engine.Pointers.Cover.IsOn, Director.BackKey.IsEnabled));
    }

    /// <summary>He may be paying in another window, or have a slow server.</summary>
    [Theory]
    [InlineData("server")]
    [InlineData("store")]
    public void Who_waits_for_others_is_not_led_to_the_title(string other)
    {
        KeepErrors();
        Change(SceneName.Shop);
        Fault.Report(new TimeoutException());
        // A using on null does nothing, so in the case "store" no server is awaited. Otherwise the
        // expectation lasts until the end of the test.
        using var server = other is "server" ? MainThread.Expect() : null;
        if (other is "store")
            Outside.Ask(static asking =>
            {
                asking(true);
                // This task is never completed, so the question to the outside stays open for the
                // whole test.
                return new TaskCompletionSource().Task;
            }).Forget();
        Step(60 * 3 * WayOut.Patience);
        Assert.Null(Engine.Canvas.Find<CommonManagerDialog>());
    }

    [Fact]
    public void A_scene_that_asks_for_another_one_while_it_is_made_is_replaced_by_it()
    {
        // The second request comes in the middle of the first change, before the Room of the
        // locker even exists.
        Director.Scene.Scenes.Set(SceneName.Locker, () =>
        {
            Scene.ChangeScene(SceneName.Shop, true);
            return new Room();
        });
        Change(SceneName.Locker);
        Step(3);
        Assert.True(Scene.CheckScene(SceneName.Shop));
        Assert.Single(Engine.Canvas.Children.OfType<Room>());
    }

    [Fact]
    public void Who_waits_for_something_to_load_is_cancelled_with_his_scene()
    {
        Director.Sound.RegisterBgm(BgmDefine.OfficeHome);
        Task[] loads =
        [
            Director.Sound.LoadSound(), Director.Resource.LoadItem("A"), Director.Resource.StartLoadAll(), Director.LocalLoad.LoadAsync<string>("B"),
        ];
        Change(SceneName.Shop);
        // Lets the loads that are under way deliver their results first, so that a late result,
        // too, is shown not to complete a cancelled task.
        while (Engine.Receive())
            Thread.Sleep(1);
        Step(3);
        Assert.All(loads, static load => Assert.True(load.IsCanceled));
    }

    [Fact]
    public void After_a_while_in_the_dark_the_loading_mark_appears()
    {
        bool IsTold() => Director.Fade.Find<LoadingMark>() != null;
        Director.Fade.FadeOut(0.2f).Forget();
        Step(60);
        Assert.False(IsTold());
        Step(60);
        Assert.True(IsTold());
        Director.Fade.FadeIn(0.2f).Forget();
        // After this pause the wait has to count from the new fade: 60 frames in the dark are
        // again too few for the mark, though there were 120 before.
        Step(180);
        Director.Fade.FadeOut(0.2f).Forget();
        Step(60);
        Assert.False(IsTold());
    }

    /// <summary>A fight that breaks off while it loads has not yet taken away what was torn off the board.</summary>
    [Fact]
    public void Uncovering_the_screen_also_takes_away_what_was_torn_off_before()
    {
        Director.Fade.EffectFadeOut(.2f).Forget();
        Step(20);
        Assert.True(Director.Fade.IsEffectFadeOut());
        Director.Fade.FadeIn(.2f).Forget();
        Step(20);
        Assert.False(Director.Fade.IsEffectFadeOut());
    }

    [Fact]
    public void A_new_fade_ends_the_old_one_and_is_heard_once()
    {
        List<string> log = [];
        // Fades have to run on in a pause of the game.
        Time.IsPaused = true;
        Director.Fade.SetFadeColor(1, 1, 1, 1);
        log.AddAfter(Director.Fade.FadeOut(0.2f), "out");
        // Six frames are 0.1 seconds, half of the fade, so the next one breaks into it and "out"
        // must not be logged.
        Step(6);
        log.AddAfter(Director.Fade.FadeIn(0.2f), "in");
        Step(30);
        Assert.Equal(["in"], log);
        Assert.False(Director.Fade.IsFadeOut());
        // A fade of no length is complete at once, without a frame in between.
        Director.Fade.FadeOut(0).Forget();
        Assert.True(Director.Fade.IsFadeOut());
    }
}
