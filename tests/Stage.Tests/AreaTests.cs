using System.Numerics;
using Stage;

public class AreaTests : StageTest
{
    readonly World _world;
    readonly List<string> _log = [];

    public AreaTests() => _world = Engine.Canvas.Add(new World());

    [Theory] // Each shape against a circle of radius 1 at x = 0.
    [InlineData("circle", 1.9f, 2.1f)]
    [InlineData("box", 1.9f, 2.1f)]
    [InlineData("capsule", 2.9f, 3.1f)]
    [InlineData("turned", 2.3f, 2.5f)] // a box on its corner
    [InlineData("arrow", 0.9f, 1.2f)] // hollow towards the circle
    public void Shapes_touch_where_they_show(string shape, float near, float far)
    {
        var fixture = _world.Add(Area.Circle(1));
        var other = _world.Add(shape switch
        {
            "circle" => Area.Circle(1),
            "capsule" => Area.Capsule(new(4, 1)),
            "arrow" => new Area().SetOutline([new(0, 0), new(-1, 2), new(3, 0), new(-1, -2)]),
            _ => Area.Box(new(2)),
        });
        if (shape == "turned")
            other.Rotation = 45;
        other.X = near;
        bool touchesNear = fixture.Overlaps(other);
        other.X = far;
        Assert.Equal((true, false), (touchesNear, fixture.Overlaps(other)));
    }

    [Fact]
    public void A_touch_begins_lasts_and_ends_and_begins_anew_after_a_switch()
    {
        var fist = _world.Add(Area.Circle(1));
        fist.TouchBegan = other => _log.Add("begin");
        fist.Touches = _ =>
        {
            if (_log[^1] != "stay")
                _log.Add("stay");
        };
        fist.TouchEnded = _ => _log.Add("end");
        fist.Notices = 1 << 3;
        var foe = _world.Add(Area.Circle(1));
        Step(5);
        Assert.Empty(_log); // not a layer that it notices

        foe.Layer = 3;
        Step(5);
        fist.IsActive = false;
        fist.IsActive = true;
        Step(5);
        foe.Destroy();
        Step(5);
        Assert.Equal(["begin", "stay", "begin", "stay", "end"], _log);
    }

    [Fact]
    public void A_search_finds_some_layers_the_longest_shown_first()
    {
        var areas = Enumerable.Range(0, 4).Select(i => _world.Add(Area.Circle(1))).ToArray();
        areas[0].IsActive = false;
        areas[0].IsActive = true;
        areas[2].Layer = 5;
        List<Area> found = [];
        areas[3].FindOverlaps(1, found);
        Assert.Equal([areas[1], areas[0]], found);
    }
}
