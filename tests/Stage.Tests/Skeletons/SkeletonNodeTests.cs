/*
 * Plays the one-second motion of a small figure, in a world and on the canvas, and checks the
 * vertices, draw commands, bone heights and memory that result. StageTest supplies the running
 * engine, whose Step advances by a sixtieth of a second, so 60 steps are one whole motion.
 * Engine.Paint then returns the draw list, in which the figure added first comes first.
 */
using Stage.Skeletons;

public class SkeletonNodeTests : StageTest
{
    /// <summary>One unit high, with a picture from (0, 0) to (1, 1) on a bone that a motion lifts by one in a second.</summary>
    static SkeletonData Riser()
    {
        using var graphics = new NullGraphics();
        // Both slots hang on bone 1. The motion lifts that bone and shows the box only from 0.5 to
        // 0.9 s.
        return new("Riser", "", [new("root", -1, Joint.Rest), new("Main", 0, Joint.Rest)], [new("picture", 1, "picture"), new("fist", 1, null)],
            [new("", [(0, new PictureAttachment("picture", 0, 0, 8, 8, new(0, 1), new(1, 1))),
                (1, new BoxAttachment("fist", [new(0, 0), new(1, 0), new(1, 1), new(0, 1)]))])],
            [new("Rise", 1,
                [new BoneTimeline(1, BoneChange.Move, [0, 1], [default, new(0, 1)]), new AttachmentTimeline(1, [0, .5f, .9f], [null, "fist", null])],
                [])])
        {
            Texture = graphics.CreateTexture(8, 8),
        };
    }

    [Fact]
    public void A_figure_stands_upright_in_a_world_and_on_the_canvas()
    {
        var world = Engine.Canvas.Add(new World { Size = new(640, 400), Camera = { HalfHeight = 2 } });
        var inWorld = world.Add(new SkeletonAnimation { Data = Riser(), Position = new(1, 0) });
        var onCanvas = Engine.Canvas.Add(new SkeletonGraphic { Data = Riser(), Position = new(100, 900), Scale = new(.5f) });
        foreach (SkeletonNode figure in new SkeletonNode[] { inWorld, onCanvas })
            figure.Player!.Play("Rise", false);
        Step(60);

        var corners = Engine.Paint().Vertices.ToArray().Select(v => Vector2.Round(v.Position)).ToArray();
        Assert.Equal([new(420, 0), new(520, 0), new(520, 100), new(420, 100)], corners[..4]); // two units above the middle, 100 pixels each
        // One unit is 200 pixels here, halved by Scale: the picture's lower edge, lifted by one
        // unit, stands 100 above 900.
        Assert.Equal([new(100, 700), new(200, 700), new(200, 800), new(100, 800)], corners[4..]);
        Assert.Equal(new Vector2(100, 100), Vector2.Round(onCanvas.ShownSize));
    }

    [Fact]
    public void A_translucent_colour_fades_the_figure_as_one_picture()
    {
        var figure = Engine.Canvas.Add(new SkeletonGraphic { Data = Riser(), Position = new(100, 900), Colour = Rgba.Of(1, 0, 0, .5f) });
        var list = Engine.Paint();
        Assert.Equal([DrawKind.BeginLayer, DrawKind.Triangles, DrawKind.EndLayer], list.Commands.ToArray().Select(c => c.Kind));
        Assert.Equal(new Rgba(255, 0, 0, 255), list.Vertices[0].Color);
        Assert.Equal(128, list.Vertices[^1].Color.A);
        // The layer is bounded by the figure at full size: one unit of 200 pixels, upwards from
        // 900.
        Assert.Equal(new ClipRect(100, 700, 200, 200), list.Commands[0].Clip);
        figure.Colour = default;
        Assert.Equal(0, Engine.Paint().Commands.Length);
    }

    [Fact]
    public void A_pause_stops_a_figure_unless_it_belongs_to_a_menu()
    {
        var figure = Engine.Canvas.Add(new SkeletonGraphic { Data = Riser() });
        float Height() => MathF.Round(figure.Skeleton!.Bones[1].Position.Y, 2);
        figure.Player!.Play("Rise", true);
        Step(30);
        Time.IsPaused = true;
        Step(5);
        Assert.Equal(0.5f, Height());
        figure.IgnoresPause = true;
        Step(31); // round to the beginning
        // 61 frames have counted, so the loop is 1/60 into its second round, which Height rounds
        // to 0.02.
        Assert.InRange(Height(), 0, 0.02f);
    }

    [Fact]
    public void Looks_put_on_in_turns_begin_at_rest_and_cost_no_memory()
    {
        SkeletonData[] looks = [Riser(), Riser()];
        var figure = Engine.Canvas.Add(new SkeletonGraphic { Data = looks[0] });
        int ends = 0;
        figure.Completed += _ => ends++;
        long before = 0;
        for (int i = 0; i < 20; i++)
        {
            // The first ten rounds may allocate, as when a look is put on for the first time; the
            // later ten are measured.
            if (i == 10)
                before = GC.GetAllocatedBytesForCurrentThread();
            figure.Data = looks[i % 2];
            if (figure.Skeleton!.Bones[1].Position != default)
                Assert.Fail("not at rest");
            figure.Player!.Play("Rise", false);
            // Two seconds reach past the end of the motion, so each round adds one end, told to a
            // handler that has to survive the change of Data.
            figure.Step(2);
            looks[0].FindMotion("Rise")!.Travel(1);
        }
        Assert.Equal((20, 0), (ends, GC.GetAllocatedBytesForCurrentThread() - before));
    }
}
