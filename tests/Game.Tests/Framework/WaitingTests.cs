using Q8206.Comic;

namespace Game.Tests.Framework;

/// <summary>Scenes that wait for what they show.</summary>
public class WaitingTests : ShellTest
{
    [Fact]
    public void A_picture_that_cannot_be_read_keeps_no_scene_waiting()
    {
        TakeThread();
        Assets.Files["comic/1/frame01"] = new Picture(default, new(640, 1136));
        var comic = Show(new ComicManager());
        for (int frame = 0; frame < 60; frame++)
        {
            Load();
            Step();
        }
        Assert.NotNull(comic.Find<ComicPage01>());
    }

    [Fact]
    public void Nothing_goes_on_for_a_scene_that_went_while_it_loaded()
    {
        TakeThread();
        var scene = Show(new Node());
        Assets.Load<string>("late", static _ => { });
        var loading = scene.Loaded();
        Step();
        Assert.False(loading.IsCompleted);
        scene.Destroy();
        Step();
        Assert.True(loading.IsCanceled);
    }
}
