using System.Runtime.CompilerServices;

public class SingletonTests : SceneTest
{
    sealed class OnlyScene : SingletonBehaviour<OnlyScene>;

    [Fact]
    public void A_scene_that_has_been_left_does_not_stay_in_memory()
    {
        var scene = Leave();
        Step(5);
        GC.Collect();
        Assert.False(scene.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)] // no reference may be left on the stack while garbage is collected
    WeakReference Leave()
    {
        var scene = Engine.Canvas.Add(new OnlyScene());
        Assert.Same(scene, OnlyScene.I);
        Step(2);
        scene.Destroy();
        return new(scene);
    }
}
