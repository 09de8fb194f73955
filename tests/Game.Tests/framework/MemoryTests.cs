/*
 * Measures memory in two ways: what a frame allocates while something on the screen moves, and
 * what is still held after hundreds of scene changes. Both run a first batch before they compare,
 * so that what is allocated only once does not count.
 */
using System.Numerics;
using Q8206;
using Q8206.Definition;
using Q8206.Util;
using Stage;

public class MemoryTests : GameTest
{
    sealed class Rows() : CommonInfiniteScroll<FileRow>(() => new FileRow())
    {
        /// <summary>
        /// Left empty, so that scrolling measures the list itself and not the filling of its rows.
        /// </summary>
        protected override void InfoChange(FileRow row, int index) { }
    }

    [Theory]
    [InlineData("still")]
    [InlineData("scrolling")]
    [InlineData("gauges")]
    [InlineData("header")]
    public void Frames_cost_no_memory(string what)
    {
        var gauge = new LifeGauge { Bounds = new(20, 20, 300, 46), Value = 1 };
        var rows = new Rows { Bounds = new(0, 100, 600, 1000), CellSize = new(560, 104) };
        Engine.Canvas.Add(new Node { Size = Engine.Canvas.Size }).Add(rows).InitScroll(1000);
        foreach (var node in (ReadOnlySpan<Node>)[new ScrollBar(rows) { Bounds = new(604, 100, 624, 1000) }, gauge, new StampButton("OK"),
            new Badge(40, 40), new ToggleButton("On", "Off"), new Ruler { Size = new(200, 40) }])
            Engine.Canvas.Add(node);
        var header = Engine.Canvas.Add(new HeaderManager());
        header.SetActive(true);
        Director.ToFront();
        long Frames(int count)
        {
            // Counts what this thread has allocated in total, so a collection in between cannot
            // hide anything.
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < count; i++)
            {
                // Over both batches the value falls by 200 × 0.002, from 1 to 0.6, so the gauge is
                // still moving while it is measured.
                if (what == "gauges")
                    gauge.Value -= 0.002f;
                Engine.Step();
                Engine.Paint();
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        if (what == "scrolling")
            rows.Velocity = new(0, 6000);
        if (what == "header")
            header.SetMoneyAnimation(0, 1_000_000, 10);
        Frames(100);
        // The case is part of the tuple so that a failure names it.
        Assert.Equal((what, 0), (what, Frames(100)));
    }

    [Fact]
    public void Hundreds_of_scenes_leave_nothing_behind()
    {
        foreach (var name in (ReadOnlySpan<SceneName>)[SceneName.Shop, SceneName.Locker])
            SceneList.Set(name, () => new ComingScene(name));
        long Change(int count)
        {
            for (int i = 0; i < count; i++)
            {
                Director.Scene.ChangeScene(i % 2 == 0 ? SceneName.Shop : SceneName.Locker, true);
                Engine.Step();
                Engine.Step();
                if (i % 50 == 0)
                    Engine.Canvas.Find<MenuDialog>(hidden: true)!.OpenDialog(); // a change may come at any moment
                Engine.Step();
            }
            // Passing true collects garbage first, so the number is close to what is still
            // referenced.
            return GC.GetTotalMemory(true);
        }
        WeakReference Last() => new(Engine.Canvas.Find<ComingScene>()); // apart, or this frame of the stack would hold it
        long before = Change(100);
        // The scene shown after the first 100 changes, held weakly. After 300 more nothing may
        // keep it alive.
        var last = Last();
        long after = Change(300);
        Assert.False(last.IsAlive);
        // Less memory than before is fine, hence the open lower end.
        Assert.InRange(after - before, long.MinValue, 600_000); // 2 KB a scene
        Assert.Single(Engine.Canvas.Children.OfType<ComingScene>());
    }
}
