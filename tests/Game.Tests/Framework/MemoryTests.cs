/*
 * Measures what the running engine costs in managed memory: first the bytes allocated while frames
 * are stepped and painted, then the bytes still held after hundreds of scene changes. Both tests
 * do a warm-up run before they measure, so that what is allocated only once does not count. Row
 * and Rows give the first test a list whose cells are refilled as it scrolls.
 */
using Q8206;

public class MemoryTests : GameTest
{
    /// <summary>A row with all widgets that change when it is filled anew.</summary>
    sealed class Row : Node
    {
        /// <summary>
        /// Built once, so that Show can change texts without making new strings, which would count
        /// as memory of the frame.
        /// </summary>
        static readonly string[] Names = [.. Enumerable.Range(0, 10).Select(i => $"Name {i}")];

        readonly FileRow _file = new();
        readonly ItemFrame _item = new() { Bounds = new(300, 0, 400, 100) };
        readonly RaritySign _rarity = new(420, 50, 44);
        readonly CategorySign _skill = new(480, 50, 44);
        readonly Photo _photo = new() { Bounds = new(500, 0, 560, 80) };

        public Row()
        {
            _file.Fill();
            foreach (var part in (ReadOnlySpan<Node>)[_file, _item, _rarity, _skill, _photo])
                Add(part);
        }

        /// <summary>
        /// The remainders keep each value in its range for every index from 0 up: index 7 gives
        /// "Name 7", grade 2, rarity 3 and category 2.
        /// </summary>
        public void Show(int index)
        {
            _file.Title = _file.Sub = Names[index % 10];
            (_item.Grade, _item.Count) = (index % 3 + 1, Names[index % 10]);
            (_rarity.Rarity, _skill.Category, _photo.Who) = (index % 5 + 1, (SkillCategory)(index % 3 + 1), index);
        }
    }

    sealed class Rows() : CommonInfiniteScroll<Row>(() => new Row())
    {
        protected override void InfoChange(Row row, int index) => row.Show(index);
    }

    [Theory]
    [InlineData("still")]
    [InlineData("scrolling", 10_000)] // one row is drawn anew
    [InlineData("gauges")]
    [InlineData("header")]
    public void Frames_cost_no_memory(string what, int bytes = 0)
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
            // This counter only grows and covers only this thread, so a collection during the run
            // cannot hide an allocation.
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < count; i++)
            {
                // Warm-up and three measured runs make 400 frames, in which the value falls by 0.8
                // to about 0.2, so it still changes in the last one.
                if (what == "gauges")
                    gauge.Value -= 0.002f;
                if (what == "scrolling")
                    rows.Velocity = new(0, 6000); // a new row in almost every frame
                Engine.Step();
                Engine.Paint();
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
        if (what == "header")
            header.SetMoneyAnimation(0, 1_000_000, 10);
        Frames(100);
        // What an earlier test was still loading may come in one of them.
        Assert.InRange(Enumerable.Range(0, 3).Min(_ => Frames(100)), 0, 100 * bytes);
    }

    [Fact]
    public void Hundreds_of_scenes_leave_nothing_behind()
    {
        foreach (var name in (ReadOnlySpan<SceneName>)[SceneName.Shop, SceneName.Locker])
            Director.Scene.Scenes.Set(name, () => new PlainScene());
        long Change(int count)
        {
            for (int i = 0; i < count; i++)
            {
                // Both runs have an even count and end on Locker, so the second one also begins
                // with a real change, to Shop.
                Director.Scene.ChangeScene(i % 2 == 0 ? SceneName.Shop : SceneName.Locker, true);
                Step(4);
                if (i % 50 == 0)
                    Engine.Canvas.Find<MenuDialog>(hidden: true)!.OpenDialog(); // the scene may change while a dialog is open
                Step();
            }
            // Passing true has garbage collected first, so the figure stands for what is still
            // referenced.
            return GC.GetTotalMemory(true);
        }
        WeakReference Last() => new(Engine.Canvas.Find<PlainScene>()); // in a method of its own, as this one would keep a reference
        long before = Change(100);
        var last = Last();
        long after = Change(300);
        Assert.False(last.IsAlive);
        // 300 changes at 2,000 bytes each give the limit. There is no lower one, as the heap may
        // also shrink.
        Assert.InRange(after - before, long.MinValue, 600_000); // 2 KB a scene
        Assert.Single(Engine.Canvas.Children.OfType<PlainScene>());
    }
}
