/*
 * Checks how the camera over the office answers fingers and the wheel, and how tags that float
 * above the office follow it. Over builds an office of one square room, opens its floor, updates
 * the camera's limits and runs a frame, so each test starts from a settled view. Touches are then
 * sent through the engine in canvas units times PixelsPerUnit, and the tests compare the camera's
 * place and size before and after.
 */
using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>The camera above the office.</summary>
public class OfficeCameraTests : GameTest
{
    static readonly Vector2 Start = new(320, 500);

    /// <summary>The camera over an office of one room, with so many cells on each side.</summary>
    MoveOfficeCamera Over(int cells)
    {
        // The room is a square of free cells, so the number of cells alone decides how far the
        // camera can travel.
        var furnishing = new FurnishingPlan([], [], new(0, 0, [.. Enumerable.Repeat(new string('.', cells), cells)]));
        var office = new OfficeObjectManager(new([new(Rooms.GeneralAffairs, default, default, [furnishing])], []));
        var camera = Engine.Canvas.Add(new MoveOfficeCamera(office));
        office.UpdateOpenFloor(new(BakedBoards.Home));
        camera.UpdateLimit();
        Step();
        return camera;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void What_a_finger_has_pushed_glides_on(int reports)
    {
        var camera = Over(cells: 40);
        var before = camera.Place;
        float pixels = Engine.Canvas.PixelsPerUnit, way = 100 * 640f / 1080;
        Engine.Step([new(InputKind.PointerDown, Start * pixels)]);
        // The finger goes left and the camera right. All reports fall into one frame, so their
        // number must not change the speed with which the office glides on.
        Engine.Step([.. Enumerable.Range(1, reports).Select(i =>
            new InputEvent(InputKind.PointerMove, (Start - new Vector2(way * i / reports, 0)) * pixels))]);
        Assert.Equal(0.3f, camera.Place.X - before.X, 0.001f);
        Engine.Step([new(InputKind.PointerUp, (Start - new Vector2(way, 0)) * pixels)]);

        // Two frames, the push and the lift, have already run. The loop ends after a frame in
        // which nothing moved, and that one is taken off again below: 2 + 38 - 1 = 39.
        int frames = 2;
        for (var last = before; camera.Place != last; frames++)
        {
            last = camera.Place;
            Step();
        }
        Assert.Equal(2.95f, camera.Place.X - before.X, 0.01f);
        Assert.Equal(39, frames - 1);
        Assert.Equal(before.Y, camera.Place.Y);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(20, false)]
    public void A_finger_that_stops_holds_the_office_which_glides_on_only_if_the_finger_is_lifted_at_once(int frames, bool glides)
    {
        var camera = Over(cells: 40);
        float pixels = Engine.Canvas.PixelsPerUnit;
        Engine.Step([new(InputKind.PointerDown, Start * pixels)]);
        for (int i = 1; i <= 5; i++)
            Engine.Step([new(InputKind.PointerMove, (Start - new Vector2(20 * i, 0)) * pixels)]);
        float held = camera.Place.X;
        Step(frames);
        Assert.Equal(held, camera.Place.X);
        // The finger is lifted where the last move left it, 5 * 20 = 100 units from the start, so
        // the lift itself adds no way.
        Engine.Step([new(InputKind.PointerUp, (Start - new Vector2(100, 0)) * pixels)]);
        Step(60);
        Assert.Equal(glides, camera.Place.X > held);
    }

    [Theory]
    [InlineData(false, 7.22f)]
    [InlineData(true, 8.3f)]
    public void Two_fingers_bring_the_office_nearer_unless_something_lies_over_it(bool isCovered, float size)
    {
        var camera = Over(cells: 40);
        var place = camera.Place;
        Engine.Pointers.AllowsMany = true;
        // The cover is there in both cases and only its activity differs. While it is active, the
        // size must stay at 8.3.
        Engine.Canvas.Add(new Node { Size = Engine.Canvas.Size, BlocksTouches = true, IsActive = isCovered });
        Fingers(InputKind.PointerDown, 100);
        Assert.Equal(8.3f, Size(), 0.001f);
        Fingers(InputKind.PointerMove, 228);
        Assert.Equal(size, Size(), 0.001f);

        // Two other fingers start from the present view, wherever they touch it.
        Fingers(InputKind.PointerUp, 228);
        // The fingers now touch 60 units apart instead of 228. Size and place must stay, because
        // only a change of distance after the touch may count.
        Fingers(InputKind.PointerDown, 60);
        Assert.Equal((size, place), (Size(), camera.Place));

        // ScalingCamera is a multiple of the smallest size. Rounding to three places allows the
        // exact comparison of tuples above.
        float Size() => MathF.Round(camera.ScalingCamera * MoveOfficeCamera.ScalingCameraMin, 3);

        void Fingers(InputKind kind, float apart)
        {
            var half = new Vector2(apart / 2, 0);
            float pixels = Engine.Canvas.PixelsPerUnit;
            Engine.Step([new(kind, (Start - half) * pixels, Finger: 1), new(kind, (Start + half) * pixels, Finger: 2)]);
        }
    }

    [Theory]
    [InlineData(6)]
    [InlineData(60)]
    public void The_whole_office_is_seen_until_the_eye_returns_to_where_it_was(int cells)
    {
        var camera = Over(cells);
        var (place, size) = (camera.Place, camera.ScalingCamera);
        camera.IsExpanding = true;
        // Hovering, the wheel and a drag are all tried while the whole office is shown. None of
        // them may push a corner out of view.
        Engine.Step([new(InputKind.PointerMove, Start)]);
        Engine.Step([new(InputKind.Wheel, new(0, 3))]);
        Drag(Start, new(20, 0), frames: 4, reports: 1);
        var (min, max) = camera.Office.RangeMinMax;
        // The range gives two opposite corners, so the other two are put together from their
        // coordinates.
        Assert.All((Vector2[])[min, max, new(min.X, max.Y), new(max.X, min.Y)], corner =>
            Assert.True(camera.Contains(camera.Office.ToCanvas(corner)), $"{corner}"));

        camera.IsExpanding = false;
        Step();
        Assert.Equal((place, size), (camera.Place, camera.ScalingCamera));
    }

    [Fact]
    public void Nothing_in_the_office_can_be_pressed_before_the_last_finger_has_left_it()
    {
        var camera = Over(cells: 40);
        Engine.Pointers.AllowsMany = true;
        // Select runs lazily while Assert.Equal reads it, so each value is taken straight after
        // its own touch. When the first finger leaves, the second still holds the office, and only
        // the fourth value is false.
        Assert.Equal([true, true, true, false], ((InputEvent[])
        [
            new(InputKind.PointerDown, Start, Finger: 1), new(InputKind.PointerDown, Start, Finger: 2),
            new(InputKind.PointerUp, Start, Finger: 1), new(InputKind.PointerUp, Start, Finger: 2),
        ]).Select(touch =>
        {
            Engine.Step([touch]);
            return camera.Office.LetsTouchesThrough;
        }));
    }

    [Fact]
    public void In_a_small_office_it_stays_in_the_middle()
    {
        var camera = Over(cells: 1);
        Assert.Equal(OfficeMap.PlaceOf(0.5f, 0.5f), camera.Place);
    }

    [Theory]
    [InlineData(-100, 10, 0.7f)]
    [InlineData(0, 5, 0.85f)]
    [InlineData(100, 2.5f, 1.7f)]
    public void Tags_can_be_read_from_everywhere(int clicks, float size, float scale)
    {
        var camera = Over(cells: 6);
        var tag = camera.Add(new FloatingTags(camera)).Float(new Node(), () => new(1, 2), .7f, 1.7f);
        // Turns of 100 go far past both ends, so the size stops at 10 or 2.5. The row with 0
        // stands for a turn of 6.6, which leads to 5.
        camera.OnWheel(new(0, clicks == 0 ? 6.6f : clicks));
        Step();
        Assert.Equal(size, camera.ScalingCamera * MoveOfficeCamera.ScalingCameraMin, 0.001f);
        // The rows fit 4.25 / size, held between .7 and 1.7: size 5 gives 0.85, size 2.5 gives
        // 1.7, and size 10 would give 0.425 and is raised to 0.7.
        Assert.Equal(scale, tag.Scale.X, 0.001f);
        Assert.True(Vector2.Distance(new(1, 2), camera.Office.FromCanvas(tag.Position)) < 0.001f);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(580)]
    public void Tags_are_seen_whole_at_the_edge_of_the_screen_with_their_badges(float x)
    {
        var camera = Over(cells: 6);
        // The tag is asked to float 60 units from the left or right edge of a canvas 640 wide, too
        // near for its width unless it is moved inwards.
        var tag = camera.Add(new FloatingTags(camera)).Float(new OpenFloorButton(1), () => camera.Office.FromCanvas(new(x, 500)), .7f, 1.7f);
        tag.Badge.IsActive = true;
        Step();
        Assert.True(Vector2.Transform(default, tag.Matrix).X > 0);
        Assert.True(Vector2.Transform(tag.Badge.Size, tag.Badge.Matrix).X < Engine.Canvas.Width);
    }
}
