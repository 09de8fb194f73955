/*
 * Changes scenes and fades through Director and looks at what is left over. Three scene names are
 * set to build the same empty Room, so nothing in a scene itself affects the results. Change lets
 * three frames pass after its request before a test looks.
 */
using Q8206.Definition;
using Q8206.Util;
using Stage;

public class SceneTests : GameTest
{
    sealed class Room : Node;

    SceneManager Scene => Director.Scene;

    public SceneTests()
    {
        foreach (var name in new[] { SceneName.OfficeTop, SceneName.Shop, SceneName.Locker })
            SceneList.Set(name, () => new Room());
    }

    void Change(SceneName to)
    {
        Scene.ChangeScene(to, true);
        Step(3);
    }

    [Fact]
    public void Of_two_changes_in_a_frame_the_first_counts_and_the_office_begins_the_history_anew()
    {
        Change(SceneName.Locker);
        Scene.ChangeScene(SceneName.OfficeTop, true);
        Scene.ChangeScene(SceneName.Shop, true);
        Step(3);
        // The request for the shop is dropped. The office empties OldScene, although the locker
        // came before it, and only there are several pointers allowed.
        Assert.Equal((SceneName.OfficeTop, 0, true), (Scene.CurrentScene, Scene.OldScene.Count, Engine.Pointers.AllowsMany));
        Change(SceneName.Shop);
        Assert.Equal([SceneName.OfficeTop], Scene.OldScene);
        Assert.False(Engine.Pointers.AllowsMany);
    }

    [Fact]
    public void A_change_leaves_nothing_behind_that_could_lock_the_next_scene()
    {
        Change(SceneName.OfficeTop);
        var old = Engine.Canvas.Find<Room>()!;
        bool heard = false;
        Director.Dialog.OpenDialog("a", "b").SetCloseAction(() => heard = true);
        Director.Dialog.ShowLoading();
        Time.Speed = 0;
        Change(SceneName.Shop);
        // The dialog, the loading display and the stopped time could each block the shop. All are
        // cleared, and the dialog goes without its close action being run.
        Assert.Equal((1f, false, true, false, false, true),
            (Time.Speed, Director.Dialog.IsActiveLoadingDialog(), Director.BackKey.IsEnabled, Engine.Pointers.Cover.IsOn, heard, old.IsGone));
        Assert.Null(Engine.Canvas.Find<CommonManagerDialog>(hidden: true));
    }

    [Fact]
    public void A_new_fade_ends_the_old_one_and_is_heard_once()
    {
        List<string> log = [];
        // Fades have to go on while the game's time is paused.
        Time.IsPaused = true;
        Director.Fade.SetFadeColor(1, 1, 1, 1);
        Director.Fade.FadeOut(() => log.Add("out"), 0.2f);
        // 6 frames are half of the 0.2 seconds. The fade out is replaced there, so its callback
        // must stay silent.
        Step(6);
        Director.Fade.FadeIn(() => log.Add("in"), 0.2f);
        Step(30);
        Assert.Equal(["in"], log);
        Assert.False(Director.Fade.IsFadeOut());
        // With a duration of 0 the fade is complete at once, without a Step.
        Director.Fade.FadeOut(null, 0);
        Assert.True(Director.Fade.IsFadeOut());
    }
}
