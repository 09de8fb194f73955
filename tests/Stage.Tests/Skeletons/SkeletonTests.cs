/*
 * Steps a MotionPlayer over a Skeleton built from a small figure in code, and checks what is told,
 * where bones end up and what is drawn. Play sets the skeleton to the start of a motion, and Step
 * moves on by seconds and tells events and ends on the way. Arm returns new data at each call, so
 * a test may change its own without touching another.
 */
using Stage.Skeletons;

public class SkeletonTests
{
    /// <summary>
    /// An arm of one unit that points to the right, with a lantern at its end and a blow in the motion "Swing" (1 s, a quarter turn up).
    /// </summary>
    static SkeletonData Arm() => new("Arm", "Arm.png",
        [
            new("root", -1, Joint.Rest), new("Main", 0, Joint.Rest), new("arm", 1, Joint.Rest),
            new("lantern", 2, Joint.Rest with { Position = new(1, 0) }, StaysLevel: true),
        ],
        [new("arm", 2, "arm"), new("hit", 2, null)],
        [
            new("", [(0, new PictureAttachment("arm", 0, 0, 10, 2, new(0, .1f), new(1, .2f))),
                (1, new BoxAttachment("fist", [new(0, 0), new(1, 0), new(1, 1)]))]),
            new("bare", [(0, new PictureAttachment("arm", 0, 2, 10, 2, new(0, .1f), new(1, .2f)))]),
        ],
        [
            new("Swing", 1,
                [new BoneTimeline(2, BoneChange.Turn, [0, 1], [default, new(90, 0)]), new AttachmentTimeline(1, [0, .5f], [null, "fist"])],
                [new(0, "begin"), new(.5f, "hit")]),
            new("Still", 0, [], []),
            new("Jump", 1, [new BoneTimeline(1, BoneChange.Move, [0, 1], [new(0, 1), new(0, 1)])], []),
        ]);

    static void Near(Vector2 expected, Vector2 actual) => Assert.True(Vector2.Distance(expected, actual) < 1e-3f, $"{actual} instead of {expected}");

    [Theory]
    [InlineData("Swing", false, new[] { .4f, .4f, .4f, .4f }, "begin hit end")]
    [InlineData("Swing", true, new[] { .5f, .5f, .5f, .5f }, "begin hit end begin hit end")]
    [InlineData("Swing", true, new[] { 2.6f }, "begin hit end begin hit end begin hit")]
    [InlineData("Still", false, new[] { .1f, .1f }, "end")]
    [InlineData("Still", true, new[] { .1f, .1f }, "end end")]
    public void Every_event_and_every_end_is_told_once(string motion, bool loop, float[] steps, string expected)
    {
        var player = new MotionPlayer(new Skeleton(Arm()));
        var told = new List<string>();
        player.Reached += told.Add;
        player.Completed += _ => told.Add("end");
        player.Play(motion, loop);
        // Four steps of 0.5 land exactly on the event and on the ends at 1 and 2; nothing may be
        // told twice there, and the begin of a third round is not told yet. One step of 2.6 has to
        // tell two whole rounds and the events up to 0.6. Still has no length and, when it loops,
        // ends once in each step.
        foreach (float step in steps)
            player.Step(step);
        Assert.Equal(expected, string.Join(" ", told));
    }

    [Fact]
    public void A_motion_replaced_while_it_tells_something_falls_silent()
    {
        var player = new MotionPlayer(new Skeleton(Arm()));
        int ends = 0;
        player.Reached += _ => player.Play("Still", true);
        player.Completed += motion =>
        {
            Assert.Equal("Still", motion.Name);
            ends++;
        };
        player.Play("Swing", true);
        player.Step(3.5f);
        // The event at 0 replaces Swing, so the rest of the 3.5 s tells nothing more, not even an
        // end of Still. That comes with the next step.
        Assert.Equal(0, ends);
        player.Step(.1f);
        Assert.Equal(1, ends);
    }

    [Theory] // figure's scale, expected end of the arm, where the lantern's right side looks
    [InlineData(1, 0, 1, 1)]
    [InlineData(-2, 0, 1, -1)]
    public void Bones_follow_their_parents_and_level_things_only_their_place(float scale, float x, float y, float turn)
    {
        var arm = new Skeleton(Arm()) { Scale = new(scale, 1) };
        var player = new MotionPlayer(arm);
        player.Play("Swing", false);
        player.Step(1);
        var lantern = arm.FindBone("lantern")!;
        Near(new(x, y), lantern.WorldPosition);
        // The first row of the matrix is where the bone's x axis points. The arm's quarter turn
        // leaves it level, and only the mirrored figure points it to the left.
        Near(new(turn, 0), Vector2.Normalize(new(lantern.Matrix.M11, lantern.Matrix.M12)));
        Assert.True(arm.Bounds(out var min, out var max));
        // The quarter turn makes the picture's half height of 0.1 its half width, or 0.2 at scale
        // -2. The box shown by now would reach out to -1, so boxes do not count in the bounds.
        Near(new(-.1f * Math.Abs(scale), 0), min);
        Near(new(.1f * Math.Abs(scale), 1), max);
    }

    [Fact]
    public void A_new_motion_begins_at_rest_but_keeps_what_the_game_moved()
    {
        var arm = new Skeleton(Arm());
        var player = new MotionPlayer(arm);
        arm.Bones[0].Position = new(5, 0);
        player.Play("Swing", false);
        player.Step(1);
        Assert.IsType<BoxAttachment>(arm.FindSlot("hit")!.Attachment);

        player.Play("Jump", false);
        // Play poses at once, without a step: 5 from the root and 1 along the arm, which no longer
        // is turned, and 1 up from Jump.
        Near(new(6, 1), arm.FindBone("lantern")!.WorldPosition);
        Assert.Null(arm.FindSlot("hit")!.Attachment);
    }

    [Fact]
    public void A_written_skeleton_reads_back_and_draws_the_same()
    {
        using var graphics = new NullGraphics();
        using var file = new MemoryStream();
        SkeletonFile.Write(Arm(), file);
        file.Position = 0;

        Assert.Equal(Draw(Arm()), Draw(SkeletonFile.Read(file)));

        (Vector2, Vector2)[] Draw(SkeletonData data)
        {
            data.Texture = graphics.CreateTexture(10, 4);
            var arm = new Skeleton(data);
            var player = new MotionPlayer(arm);
            player.Play("Swing", false);
            player.Step(.5f);
            arm.Wear("bare");
            arm.Scale = new(-1, 1);
            player.Pose();
            var list = new DrawList();
            list.Begin(100, 100);
            arm.Draw(list, Matrix3x2.CreateScale(10, -10), Rgba.White);
            // Four corners are the picture alone; the box, shown from 0.5 s on, draws nothing.
            Assert.Equal(4, list.Vertices.Length);
            return [.. list.Vertices.ToArray().Select(v => (v.Position, v.Uv))];
        }
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(-1, 1)]
    [InlineData(1, -1)] // turned round by what shows it, as effects are
    public void Letters_stay_readable_on_a_figure_that_looks_left(float figure, float place)
    {
        using var graphics = new NullGraphics();
        var data = Arm();
        data.Texture = graphics.CreateTexture(10, 4);
        data.Bones[2] = data.Bones[2] with { IsWritten = true };
        var arm = new Skeleton(data) { Scale = new(figure, 1) };
        arm.Place();
        var list = new DrawList();
        list.Begin(100, 100);
        arm.Draw(list, Matrix3x2.CreateScale(10 * place, -10), Rgba.White);
        var corners = list.Vertices.ToArray();
        // The corner with the smallest u is on the picture's left edge, which has to stay on the
        // left of the screen whatever does the mirroring.
        Assert.True(corners.MinBy(v => v.Uv.X).Position.X < corners.MaxBy(v => v.Uv.X).Position.X);
    }
}
