/*
 * Checks when areas in a world touch: by their shapes, through their callbacks, and through
 * searches. The test framework makes a new instance for each case, so the world and the log start
 * empty every time. Overlaps and FindOverlaps are asked without a step, whereas the tests of
 * callbacks call Step before they look into the log. Areas lie on top of each other unless a test
 * moves them.
 */
using System.Numerics;
using Stage;

public class AreaTests : StageTest
{
    readonly World _world;
    readonly List<string> _log = [];

    public AreaTests() => _world = Engine.Canvas.Add(new World());

    /// <summary>
    /// The two numbers enclose the distance at which contact ends: 1 + 1 = 2 for circle and box, 1
    /// + √2 ≈ 2.41 for the turned box. At 1.2 the arrow's slanted edges pass the centre at 2.4 / √5
    /// ≈ 1.07 and are free, though a hull around its tips would still touch.
    /// </summary>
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
        // Reads the last entry, so it would throw if it ran before TouchBegan had written one.
        // Repeated touches are noted once.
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
        // Off and on between two steps leads to a second begin without an end. The only end comes
        // from Destroy.
        fist.IsActive = false;
        fist.IsActive = true;
        Step(5);
        foe.Destroy();
        Step(5);
        Assert.Equal(["begin", "stay", "begin", "stay", "end"], _log);
    }

    [Fact]
    public void Everybody_hears_of_every_touch_though_those_who_strike_vanish_at_once()
    {
        var foe = _world.Add(Area.Circle(1));
        foe.TouchBegan = _ => _log.Add("foe");
        foreach (int i in Enumerable.Range(0, 3))
        {
            var missile = _world.Add(Area.Circle(1));
            missile.TouchBegan = _ =>
            {
                _log.Add($"missile {i}");
                // Switches itself off inside its own callback, and still the foe must hear of all
                // three.
                missile.IsActive = false;
            };
            missile.Notices = 1 << 3;
        }
        foe.Layer = 3;
        Step(5);
        Assert.Equal(["foe", "foe", "foe", "missile 0", "missile 1", "missile 2"], _log.Order());
    }

    [Fact]
    public void An_area_that_was_switched_off_and_on_touches_the_others_anew()
    {
        var foe = _world.Add(Area.Circle(1));
        var person = _world.Add(Area.Circle(1));
        person.TouchBegan = _ => _log.Add("hurt");
        // No step follows the last switch, so three rounds give three touches.
        for (int i = 0; i < 3; i++)
        {
            Step(10);
            foe.IsActive = false;
            foe.IsActive = true;
        }
        Assert.Equal(["hurt", "hurt", "hurt"], _log);
    }

    [Fact]
    public void An_area_can_have_the_outline_of_a_picture()
    {
        var graphics = new NullGraphics(1, 1);
        Sprite sprite = new(graphics.CreateTexture(1, 1), 0, 0, 1, 1);
        var fixture = _world.Add(Area.Circle(0.01f));
        var card = _world.Add(new Area());
        card.X = 0.9f;
        // At 1/60 the picture is 2 by 1, and its left edge at 0.9 - 1 = -0.1 lies beyond the
        // fixture. The triangle's side is at 0.9 - 25/60 ≈ 0.48 at that height and misses it.
        bool Touches(Vector2[]? outline) => card.SetOutline(new Picture(sprite, new(120, 60), outline: outline), 1 / 60f).Overlaps(fixture);
        Assert.Equal((true, false), (Touches(null), Touches([new(0, 30), new(50, -30), new(-50, -30)])));
    }

    [Fact]
    public void A_search_finds_some_layers_the_longest_shown_first()
    {
        var areas = Enumerable.Range(0, 4).Select(i => _world.Add(Area.Circle(1))).ToArray();
        areas[0].IsActive = false;
        areas[0].IsActive = true;
        areas[2].Layer = 5;
        List<Area> found = [];
        // The mask 1 stands for layer 0 and leaves out areas[2]. Being switched off and on made
        // areas[0] the latest shown, so it comes last.
        areas[3].FindOverlaps(1, found);
        Assert.Equal([areas[1], areas[0]], found);
    }
}
