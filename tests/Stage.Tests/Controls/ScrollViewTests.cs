/// <summary>
/// Drives a scroll view with pointer and wheel events and checks where its content comes to rest.
/// Ten nodes of 100 in a view 400 high leave 600 to scroll. The constructor steps once so that the
/// column has its size before any input arrives.
/// </summary>
public class ScrollViewTests : StageTest
{
    readonly ScrollView _view;

    public ScrollViewTests()
    {
        var column = new Column();
        for (int i = 0; i < 10; i++)
            column.Add(new Node { Size = new(200, 100) });
        _view = Engine.Canvas.Add(new ScrollView(column) { Size = new(200, 400) });
        Step();
    }

    /// <summary>
    /// Moves in ten steps, one event each, so that the view sees a gradual drag. Without release
    /// the pointer stays down at the target, and the caller has to send PointerUp.
    /// </summary>
    void Drag(Vector2 from, Vector2 to, bool release = true)
    {
        Engine.Step([new(InputKind.PointerDown, from)]);
        for (int i = 1; i <= 10; i++)
            Engine.Step([new(InputKind.PointerMove, Vector2.Lerp(from, to, i / 10f))]);
        if (release)
            Engine.Step([new(InputKind.PointerUp, to)]);
    }

    [Fact]
    public void Pulled_beyond_its_end_it_gives_way_and_returns()
    {
        Drag(new(100, 100), new(100, 300), release: false);
        // The pointer went 200 down, but beyond its end the view follows only part of the way.
        Assert.InRange(_view.Scroll.Y, -150, -50);
        Engine.Step([new(InputKind.PointerUp, new(100, 300))]);
        Step(90);
        Assert.Equal(0, _view.Scroll.Y);
    }

    [Fact]
    public void The_wheel_stops_at_the_end()
    {
        Engine.Step([new(InputKind.PointerMove, new(100, 100)), new(InputKind.Wheel, new(0, -2))]);
        Step(60);
        // Two notches make 192, so one is worth 96. Twenty more would be 1920 and are cut to 600.
        Assert.Equal(192, _view.Scroll.Y, 0.5f);
        Engine.Step([new(InputKind.Wheel, new(0, -20))]);
        Step(60);
        Assert.Equal(600, _view.Scroll.Y, 0.5f);
    }

    [Fact]
    public void The_wheel_turns_it_from_beside_it_but_not_through_what_lies_in_front()
    {
        _view.X = (Engine.Canvas.Size.X - _view.Width) / 2;
        Engine.Step([new(InputKind.PointerMove, new(10, 100)), new(InputKind.Wheel, new(0, -2))]);
        Step(60);
        Assert.Equal(192, _view.Scroll.Y, 0.5f);
        // Added last, it lies in front of the view. The pointer has not moved, so only this node
        // can make the difference.
        Engine.Canvas.Add(new Node { Size = Engine.Canvas.Size, BlocksTouches = true });
        Engine.Step([new(InputKind.Wheel, new(0, -2))]);
        Step(60);
        Assert.Equal(192, _view.Scroll.Y, 0.5f);
    }

    [Fact]
    public void A_drag_along_the_other_way_moves_the_view_around_it()
    {
        // The second child spans 100 to 200 in height, so both drags start on the inner view,
        // which has 500 - 200 = 300 to scroll sideways.
        var inner = _view.Content.Children[1].Add(
            new ScrollView(new Node { Size = new(500, 100) }) { Size = new(200, 100), IsHorizontal = true, IsVertical = false });
        Drag(new(150, 150), new(150, 50));
        Assert.Equal((0, true), (inner.Scroll.X, _view.Scroll.Y >= 100));
        // Lets all movement run out before the scroll is set back, which also brings the inner
        // view under the pointer again.
        Step(200);
        _view.Scroll = Vector2.Zero;
        Drag(new(150, 150), new(50, 150));
        Assert.Equal((true, 0), (inner.Scroll.X >= 100, _view.Scroll.Y));
    }
}
