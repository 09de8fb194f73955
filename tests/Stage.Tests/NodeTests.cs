/// <summary>
/// Tests the tree of nodes through a whole engine without a window: the base class supplies Engine
/// and Step, which advances the game by frames of a sixtieth of a second. Nodes are hung into
/// Engine.Canvas, stepped, and then judged by what they logged, where their matrices put them, or
/// which vertices Engine.Paint returns. Small node classes inside the tests write down their calls,
/// throw on purpose or draw one box. The canvas starts at 640 × 1136 with y pointing down, whereas
/// a World counts y upwards from its camera, and most expected numbers follow from that.
/// </summary>
public class NodeTests : StageTest
{
    /// <summary>
    /// Nodes that share one log show the order of calls between them, not just within one node.
    /// </summary>
    sealed class Witness(string name, List<string> log) : Node
    {
        void Say(string what) => log.Add($"{name} {what}");
        protected override void OnWake() => Say("wake");
        protected override void OnEnable() => Say("enable");
        protected override void OnStart() => Say("start");
        protected override void OnUpdate() => Say("update");
        protected override void OnDisable() => Say("disable");
        protected override void OnDestroy() => Say("destroy");
    }

    [Fact]
    public void A_node_lives_from_its_first_showing_to_its_end()
    {
        List<string> log = [];
        var parent = new Witness("a", log) { IsActive = false };
        var child = parent.Add(new Witness("b", log));
        Engine.Canvas.Add(parent);
        Step();
        Assert.Empty(log); // never shown

        parent.IsActive = true;
        Step();
        child.IsActive = false;
        Step();
        child.IsActive = true;
        parent.Destroy();
        Step();
        // Waking and enabling go node by node from the parent down, and both starts come before
        // the first update. Showing b again enables it without a second wake or start. On the way
        // out the parent is disabled first but destroyed last.
        Assert.Equal([
            "a wake", "a enable", "b wake", "b enable", "a start", "b start", "a update", "b update", "b disable", "a update",
            "b enable", "a disable", "b disable", "b destroy", "a destroy"], log);
    }

    [Fact]
    public void What_a_node_started_ends_when_it_is_hidden()
    {
        var node = Engine.Canvas.Add(new Node());
        int steps = 0;
        bool cleaned = false;
        IEnumerator<Wait> Count()
        {
            try
            {
                while (true)
                {
                    steps++;
                    yield return Wait.Frame;
                }
            }
            finally
            {
                // An iterator that is merely dropped does not run its finally block, so this flag
                // proves that the routine was disposed.
                cleaned = true;
            }
        }
        var routine = node.Run(Count());
        Assert.Equal(1, steps); // the first step runs inside the call
        node.After(0.01f, () => steps = 1000);
        Engine.Pointers.Cover.On(node);

        node.IsActive = false;
        // Five frames last about 0.083 seconds, well past the 0.01 of the delayed action, which
        // would have set steps to 1000.
        Step(5);
        Assert.Equal((1, true, true, false), (steps, routine.IsDone, cleaned, Engine.Pointers.Cover.IsOn));
    }

    [Fact]
    public void A_routine_that_fails_lets_go_of_the_cover_that_its_node_holds()
    {
        KeepErrors();
        var node = Engine.Canvas.Add(new Node());
        node.After(0.1f, static () => throw new InvalidOperationException());
        Engine.Pointers.Cover.On(node);
        // Three frames are 0.05 seconds, so the action due at 0.1 has not failed yet and the cover
        // must still be there.
        Step(3);
        Assert.True(Engine.Pointers.Cover.IsOn);
        Step(10);
        Assert.False(Engine.Pointers.Cover.IsOn);
    }

    sealed class Broken : Node
    {
        protected override void OnUpdate() => throw new InvalidOperationException("update");
        protected override void OnDraw(Painter painter) => throw new InvalidOperationException("draw");
        protected override void OnResize() => throw new InvalidOperationException("resize");
    }

    [Fact]
    public void What_is_broken_in_one_node_neither_stops_nor_hides_the_others()
    {
        List<string> errors = [];
        Fault.Handler = error => errors.Add(error.Message);
        try
        {
            var broken = Engine.Canvas.Add(new Broken());
            broken.Run(WaitInVain());
            broken.Size = new(5);
            var next = Engine.Canvas.Add(new Thing { Size = new(10) });
            int seconds = 0;
            next.After(0.01f, () => seconds++);
            Step(2);
            Assert.Equal(1, seconds);
            // One quad has four corners. The broken node comes first and throws while drawing, yet
            // the picture of the next one arrives.
            Assert.Equal(4, Engine.Paint().Vertices.Length);
            // "update" comes once for each of the two steps, so a node that failed is still
            // updated, but "wait" comes once: a routine that failed is over. "draw" comes from
            // Paint, as Step does not draw.
            Assert.Equal(["resize", "update", "wait", "update", "draw"], errors);
        }
        finally
        {
            // The handler is static and would outlive this test, so it is taken away even when an
            // assertion fails.
            Fault.Handler = null;
        }

        static IEnumerator<Wait> WaitInVain()
        {
            yield return Wait.Frame;
            yield return Wait.Until(static () => throw new InvalidOperationException("wait"));
        }
    }

    sealed class Clinging : Node
    {
        protected override void OnDisable() => throw new InvalidOperationException("disable");
        protected override void OnDestroy() => throw new InvalidOperationException("destroy");
    }

    [Fact]
    public void Who_fails_to_leave_keeps_nobody_back()
    {
        List<string> errors = [], log = [];
        Fault.Handler = error => errors.Add(error.Message);
        try
        {
            var scene = Engine.Canvas.Add(new Node());
            scene.Add(new Clinging());
            // The witness sits between two nodes that fail, so a walk that broke off at the first
            // error would leave it without its calls.
            scene.Add(new Witness("b", log));
            scene.Add(new Clinging());
            scene.Destroy();
            Step();
            Assert.Equal(["b wake", "b enable", "b disable", "b destroy"], log);
            // Both nodes fail twice: the whole scene is disabled before any of it is destroyed,
            // and a failure in OnDisable does not spare a node its OnDestroy.
            Assert.Equal(["disable", "disable", "destroy", "destroy"], errors);
        }
        finally
        {
            Fault.Handler = null;
        }
    }

    sealed class Jealous(Node other) : Node
    {
        protected override void OnEnable() => other.Destroy();
    }

    /// <summary>As a dialog does that takes over the dark behind the one before it.</summary>
    [Fact]
    public void Who_takes_the_place_of_another_when_he_is_shown_hides_nobody_else()
    {
        var screen = Engine.Canvas.Add(new Node { IsActive = false });
        // The inner Add runs first, so the victim stands before its destroyer in the list of
        // children. If it were removed while the screen shows its children one by one, the rest
        // would move up and the last could be skipped.
        screen.Add(new Jealous(screen.Add(new Node())));
        var last = screen.Add(new Node());
        screen.IsActive = true;
        // There is no Step before this, so showing must have reached the last child by the time
        // IsActive was set.
        Assert.True(last.IsShown);
    }

    [Fact]
    public void Pause_and_speed_change_what_a_frame_counts_and_nothing_else()
    {
        var node = Engine.Canvas.Add(new Node());
        int scaled = 0, unscaled = 0;
        node.After(1, () => scaled++);
        node.AfterUnscaled(1, () => unscaled++);
        Time.Speed = 2;
        // At double speed 29 frames count 58 sixtieths, just short of the scaled second. The 40
        // paused frames add nothing to it but bring the unscaled time to 69, past its second. One
        // more frame then makes 60 sixtieths.
        Step(29);
        Time.IsPaused = true;
        Step(40);
        Assert.Equal((0, 1, 0f), (scaled, unscaled, Time.Delta));
        Time.IsPaused = false;
        Step(1);
        Assert.Equal((1, 2f), (scaled, Time.Speed));
    }

    /// <summary>A game may stay open for weeks. Single precision would round such a time to a quarter of a second.</summary>
    [Fact]
    public void After_weeks_everything_still_moves_frame_by_frame()
    {
        // Counted in seconds despite its name: 2,592,000. As a whole number it lets a phase of one
        // second begin at 0.
        const long Days = 30 * 24 * 60 * 60;
        // The setters are not open to tests, so reflection puts the clock forward instead of
        // stepping through a month. Frame and Now have to agree at 60 frames a second.
        typeof(Time).GetProperty(nameof(Time.Frame))!.SetValue(null, Days * 60);
        typeof(Time).GetProperty(nameof(Time.Now))!.SetValue(null, (double)Days);
        Time.RealSource = static () => Time.UnscaledNow;
        int steps = 0;
        Engine.Canvas.Add(new Node()).Run(Count());
        // Stops at 59, as the phase would begin again at 0 with frame 60. Run has already taken
        // the routine to its first wait, so each Step adds exactly one to steps.
        for (int frame = 1; frame < 60; frame++)
        {
            Step();
            Assert.Equal(frame, steps);
            Assert.Equal(frame / 60f, Animator.Phase(1), 1e-4f);
            Assert.Equal(frame / 60f, Animator.Phase(1, isScaled: true), 1e-4f);
        }

        IEnumerator<Wait> Count()
        {
            for (; steps < 60; steps++)
                yield return Wait.Frames(1);
        }
    }

    [Fact]
    public void A_box_hangs_on_its_parents_corners()
    {
        var window = Engine.Canvas;
        var bar = window.Add(new Node { Size = new(0, 50) });
        bar.Anchors = (new(0, 0), new(1, 0)); // as wide as the window
        var button = bar.Add(new Node { Size = new(40, 20), Pivot = new(1, 0.5f), Anchor = new(1, 0.5f), Position = new(-10, 0) });
        // The anchor is the middle of the bar's right edge, (640, 25). Ten to the left, the pivot
        // lies at (630, 25), and the size of 40 × 20 puts the upper left corner at (590, 15).
        Assert.Equal(new Vector2(590, 15), Vector2.Transform(default, button.Matrix));

        window.SetWindow(new(1280, 1136)); // a wider window shows more, not larger
        Assert.Equal((1280, new Vector2(1230, 15)), (bar.Width, Vector2.Transform(default, button.Matrix)));
    }

    sealed class Page : Node
    {
        public float Arranged { get; private set; }
        protected override void OnArrange() => Arranged = Width;
    }

    [Fact]
    public void A_node_is_arranged_for_the_size_in_which_it_is_seen()
    {
        var window = Engine.Canvas;
        var page = window.Add(new Page { Anchors = (Vector2.Zero, Vector2.One) });
        Assert.Equal(640, page.Arranged);
        window.SetWindow(new(1280, 1136));
        Assert.Equal(1280, page.Arranged);
        page.IsActive = false;
        // The window changes while the page is hidden. No frame passes before the check, so the
        // new width must be in place as soon as the page is shown.
        window.SetWindow(new(900, 1136));
        page.IsActive = true;
        Assert.Equal(900, page.Arranged);
    }

    sealed class Thing : Node
    {
        protected override void OnDraw(Painter painter) => painter.List.Quad(new(Ink, 0, 0, 1, 1), painter.Box, Size, Rgba.White);
        public static readonly ITexture Ink = new NullGraphics().CreateTexture(1, 1);
    }

    [Fact]
    public void A_world_shows_upright_pictures_the_near_ones_last()
    {
        var world = Engine.Canvas.Add(new World { Camera = { HalfHeight = 568 } });
        world.Fill();
        world.Add(new Thing { Position = new(0, 0), Size = new(10, 20), Pivot = new(0.5f, 1) });
        world.Add(new Thing { Position = new(100, 50), Size = new(10, 20), Pivot = new(0.5f, 1) }); // farther up, so behind
        var corners = Engine.Paint().Vertices;
        // The camera looks at (0, 0) in the middle of the canvas, (320, 568), and one unit is one
        // pixel. The pivot is at the feet, so the near box begins at (320 - 5, 568 - 20). The far
        // one, added second, takes the first four vertices.
        Assert.Equal([new(415, 498), new(315, 548)], [corners[0].Position, corners[4].Position]);
        Assert.Equal(new Vector2(100, 50), Round(world.FromCanvas(world.ToCanvas(new(100, 50)))));
    }

    sealed class Group : Node
    {
        /// <summary>
        /// With this the group is sorted into the world as one thing, at its own y, and draws its
        /// children itself.
        /// </summary>
        protected override bool DrawsChildren => true;
    }

    [Fact]
    public void A_node_of_a_world_may_take_its_children_along()
    {
        var world = Engine.Canvas.Add(new World { Size = new(640, 1136), Camera = { HalfHeight = 568 } });
        var group = world.Add(new Group { Opacity = 0.5f });
        group.Add(new Thing { Position = new(0, 90), Size = new(10, 10) });
        world.Add(new Thing { Position = new(0, 50), Size = new(20, 20) }); // farther away than the group, nearer than its child
        var corners = Engine.Paint().Vertices;
        // The group stands at y = 0, nearer than the box at 50, so that box of width 20 is drawn
        // first. Sorted by itself, the child at 90 would have come before it. Vertices 0 and 2 of
        // a quad are opposite corners.
        Assert.Equal([20, 10], [corners[2].Position.X - corners[0].Position.X, corners[6].Position.X - corners[4].Position.X]);
    }

    sealed class Post(string name) : Node, IPressTarget
    {
        public override string ToString() => name;
        public void OnPointerDown(Pointer pointer) { }
        public void OnPointerUp(Pointer pointer) { }
        public void OnPointerExit(Pointer pointer) { }
    }

    [Fact]
    public void A_touch_in_a_world_takes_whom_the_picture_has_in_front()
    {
        var world = Engine.Canvas.Add(new World { Size = new(640, 1136), Camera = { HalfHeight = 568 } });
        Post Put(string name, float y, int order = 0) =>
            world.Add(new Post(name) { Position = new(0, y), Size = new(100, 200), Pivot = new(0.5f, 1), SortOrder = order });
        var near = Put("near", -10);
        var far = Put("far", 10);
        // The point lies 68 above the middle. Near reaches from -10 to 190 and far from 10 to 210,
        // so both are under it and depth decides.
        Assert.Same(near, Engine.Pointers.Hit(new(320, 500)));
        near.IsActive = false;
        Assert.Same(far, Engine.Pointers.Hit(new(320, 500)));
        near.IsActive = true;
        // The flag stands farthest away, at 50, but its higher SortOrder counts before the depth.
        Assert.Same(Put("flag", 50, 1), Engine.Pointers.Hit(new(320, 500)));
    }

    [Fact]
    public void A_full_pool_gives_up_what_comes_back()
    {
        List<int> gone = [];
        int made = 0;
        var pool = new Pool<object>(() => ++made, destroy: thing => gone.Add((int)thing), maximum: 2);
        foreach (var thing in new[] { pool.Get(), pool.Get(), pool.Get() })
            pool.Release(thing);
        // Things 1 and 2 fill the pool, so 3 is destroyed on its return. Get hands out the one
        // that came back last, which is 2.
        Assert.Equal((2, 3), ((int)pool.Get(), Assert.Single(gone)));
    }

    static Vector2 Round(Vector2 v) => new(MathF.Round(v.X, 2), MathF.Round(v.Y, 2));
}

public class AwaitingTests : StageTest
{
    [Fact]
    public void Delays_wait_in_the_games_own_time_and_end_with_their_node()
    {
        var node = Engine.Canvas.Add(new Node());
        List<string> log = [];
        // Runs up to its await inside the call, so the first delay is set before the pause and the
        // second during it. Nobody can await it, which is why the log has to tell the outcome.
        async void Wait(TimeProvider clock, string name)
        {
            try
            {
                await Task.Delay(TimeSpan.FromSeconds(0.5), clock, node.Gone);
                log.Add(name);
            }
            catch (OperationCanceledException)
            {
                log.Add(name + " cancelled");
            }
        }
        Wait(GameClock.Unscaled, "menu");
        Time.IsPaused = true;
        Wait(GameClock.Scaled, "play");
        // Half a second is 30 frames. Three more leave room for the delay to end, while the scaled
        // clock stands still under the pause.
        Step(33);
        Assert.Equal(["menu"], log);
        // Destroying the node cancels its token Gone, and that ends the delay which the paused
        // clock would have held up.
        node.Destroy();
        Step(2);
        Assert.Equal(["menu", "play cancelled"], log);
    }
}

public class TileLayerTests : StageTest
{
    static readonly Picture Paper = new(new Sprite(new NullGraphics().CreateTexture(1, 1), 0, 0, 1, 1), new(1, 1));

    [Fact]
    public void Every_cell_is_found_at_its_place()
    {
        // Cells of 2 × 1, and columns that differ from their rows (i equals 99 - i for no whole
        // number), let no mix-up of the two axes pass.
        var layer = new TileLayer(100, 100, new(2, 1));
        for (int i = 0; i < 100; i += 7)
            Assert.Equal((i, 99 - i), layer.CellAt(layer.PlaceOf(i, 99 - i)));
    }

    [Fact]
    public void Of_a_field_only_what_is_in_view_is_drawn()
    {
        var world = Engine.Canvas.Add(new World { Camera = { HalfHeight = 3, Position = new(50, 50) } });
        world.Size = new(600, 600);
        var board = world.Add(new TileLayer(100, 100, new(1)));
        board.FillAll(new(Paper, Matrix3x2.CreateRotation(MathF.PI / 2)));
        // Six indices make a quad. The view is 6 × 6 cells, so 36 are needed at least, and up to
        // 100 leaves a margin of two cells on each side. The whole field would be 10,000.
        Assert.InRange(Engine.Paint().Indices.Length / 6, 36, 100);
    }

    /// <summary>A sign of 10 × 20 lies on the right, swings over to the left and back; another rides three cells and is seen all the way.</summary>
    [Fact]
    public void Pictures_on_cells_swing_about_their_feet_and_are_drawn_as_far_as_they_go()
    {
        var world = Engine.Canvas.Add(new World { Unit = new(100, 100), Camera = { HalfHeight = 300, Position = new(50, 50) } });
        world.Size = new(600, 600);
        var signs = world.Add(new TileLayer(100, 100, new(1)) { IsStanding = true });
        var sign = new Picture(Paper.Sprite, new(10, 20));
        var swing = new TileMotion(2, [new(0, -90, default, Vector2.One), new(0.5f, 90, default, Vector2.One)], isTogether: true);
        // The foot of a standing picture is at the middle of its cell. Half a cell back in both
        // directions puts it at (50, 50), where the camera looks, which is 300 on the canvas.
        signs[50, 50] = new(sign, Matrix3x2.CreateTranslation(-0.5f, -0.5f), swing);
        // Frames to the next even second, where the motion of two seconds begins anew. Its second
        // key, at 0.5 of the period, then comes 60 frames later.
        float start = 60 * (2 - (float)(Time.Now % 2));
        Step((int)MathF.Round(start));
        Assert.Equal((300, 320), Sides());
        Step(60);
        Assert.Equal((280, 300), Sides());

        // Its cell lies two columns beyond the left edge of the view.
        signs[50, 50] = null;
        var ride = new TileMotion(2, [new(0, 0, default, Vector2.One), new(0.5f, 0, new(300, 0), Vector2.One)], isTogether: true);
        signs[45, 50] = new(sign, null, ride);
        // The clock is now half a period on, so the ride begins at its far end: the foot at -150
        // plus 300 is 150, with 5 to either side.
        Assert.Equal((145, 155), Sides());
        Step(60);
        // Back over its own cell the picture is outside the view, yet its vertices are still
        // there.
        Assert.Equal((-155, -145), Sides());

        (float, float) Sides()
        {
            var places = Engine.Paint().Vertices.ToArray().Select(vertex => MathF.Round(vertex.Position.X)).ToArray();
            return (places.Min(), places.Max());
        }
    }

    /// <summary>Paints one colour over its box.</summary>
    sealed class Post : Node
    {
        protected override void OnDraw(Painter painter) => painter.Fill(default, Size, Rgba.White);
    }

    [Fact]
    public void On_slanted_ground_cells_are_wider_than_high_and_what_stands_there_is_not()
    {
        var world = Engine.Canvas.Add(new World { Unit = new(100, 84), Camera = { HalfHeight = 568, Position = new(10.5f, 20.5f) } });
        world.Size = new(640, 1136);
        // One unit to the right is 100 pixels, one unit up only 84.
        Assert.Equal(new(420, 568 - 84), world.ToCanvas(new(11.5f, 21.5f)));

        // A post of 20 × 60 on the square to the right, with a flag of 10 × 10 on its top, which hangs 60 above its foot.
        var post = world.Add(new Post { Size = new(20, 60), Pivot = new(0.5f, 1), Position = new(11.5f, 20.5f) });
        var flag = post.Add(new Post { Size = new(10), Pivot = new(0, 1), Position = new(0, 60) });
        // Two corners for each quad, the post before its flag. The post keeps its full height of
        // 60, from 508 to 568, and is not flattened by 84 to 100 as the ground is.
        Assert.Equal([new(410, 508), new(430, 568), new(420, 498), new(430, 508)], Corners());
        Assert.Same(post, Inside(new(412, 510)));

        // A tree that stands nearer covers the post, one farther away is covered.
        var trees = world.Add(new TileLayer(100, 100, new(1)) { IsStanding = true });
        trees[11, 19] = new(new Picture(Paper.Sprite, new(40, 80)), Matrix3x2.CreateTranslation(0, 0.5f));
        // The last quad is the nearest. The middle of row 19 is at 652, and half a cell up, 42
        // pixels, puts the foot at 610.
        Assert.Equal([new(400, 530), new(440, 610)], Corners()[^2..]);
        trees[11, 19] = default;
        trees[11, 21] = new(new Picture(Paper.Sprite, new(40, 80)));
        Assert.Equal([new(400, 404), new(440, 484)], Corners()[..2]);

        Vector2[] Corners()
        {
            var vertices = Engine.Paint().Vertices;
            var corners = new Vector2[vertices.Length / 2];
            for (int i = 0; i < corners.Length; i++)
                corners[i] = Vector2.Round(vertices[i / 2 * 4 + i % 2 * 2].Position);
            return corners;
        }

        Node? Inside(Vector2 at)
        {
            // The post takes no presses of its own, so it has to block touches for Hit to find it.
            post.BlocksTouches = true;
            return Engine.Pointers.Hit(at);
        }
    }
}
