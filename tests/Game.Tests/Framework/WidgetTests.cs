/*
 * Checks widgets by painting them or by sending them pointer and key input. Sounds and widget
 * callbacks write into the same _log, so Log shows their order as one text. Where a test reads
 * corners by their index, the widget is inserted into the canvas at position 0, so that its
 * corners come first in Engine.Paint().Vertices. The number of steps between two inputs decides
 * how far a press, a slide or an animation has got.
 */
using Q8206;
using Q8206.Util.UiEffect;

public class WidgetTests : GameTest
{
    readonly List<string> _log = [];

    public WidgetTests()
    {
        Director.Sound.Played += se => _log.Add(se.ToString());
    }

    string Log => string.Join(' ', _log);

    [Theory]
    [InlineData(FillAxis.Horizontal, false, 0, 50, 0, 100)]
    [InlineData(FillAxis.Horizontal, true, 50, 100, 0, 100)]
    [InlineData(FillAxis.Vertical, false, 0, 100, 50, 100)] // from the lower edge
    public void A_filled_panel_is_cut_not_squashed(FillAxis axis, bool reverse, float left, float right, float top, float bottom)
    {
        // The borders stay 10 wide at a size of 100, so the part between them runs from 10 to 90
        // and shows 1/3 to 2/3 of the picture. At 50, halfway along it, that gives 0.5.
        var panel = new Picture(new Sprite(Engine.Graphics.CreateTexture(30, 30), 0, 0, 30, 30), new(30), borders: new(10, 10, 10, 10));
        Engine.Canvas.Insert(
            new Image { Picture = panel, Size = new(100), Modifier = new ImageFilled { Axis = axis, IsReverse = reverse, FillAmount = 0.5f } }, 0);
        // Four corners make a quad; quads without any width are dropped, so that only visible
        // pieces are measured.
        var corners = Engine.Paint().Vertices.ToArray().Chunk(4).Where(quad => quad[0].Position.X != quad[1].Position.X)
            .SelectMany(quad => quad).ToArray();
        Assert.Equal((left, right, top, bottom),
            (corners.Min(c => c.Position.X), corners.Max(c => c.Position.X), corners.Min(c => c.Position.Y), corners.Max(c => c.Position.Y)));
        // The middle of the panel shows the middle of the picture, and the corner that is left keeps its size.
        Assert.All(corners.Where(c => axis == FillAxis.Horizontal && c.Position.X == 50), c => Assert.Equal(0.5f, c.Uv.X, 0.001f));
        // The border that is left still ends at 10, or begins at 90 in reverse. In the vertical
        // case any corner satisfies this check.
        Assert.Contains(corners, c => axis == FillAxis.Vertical || c.Position.X == (reverse ? 90 : 10));
    }

    [Fact]
    public void A_gradient_colours_a_text_as_a_whole_or_each_letter()
    {
        var gradient = new GradientColor { ColorTop = Rgba.Of(1, 0, 0), ColorBottom = Rgba.Of(0, 0, 1) };
        Engine.Canvas.Insert(new Label("II\nII", new TextStyle { Colour = Rgba.White }) { Modifier = gradient }, 0);
        // Over the whole text the foot of the first of two lines lies near the middle of the
        // gradient, so red is about half of 255. With a gradient for each letter the same corner
        // is at the very end, where no red is left.
        byte RedAtTheFootOfTheFirstLine() => Engine.Paint().Vertices[2].Color.R;
        Assert.InRange(RedAtTheFootOfTheFirstLine(), 100, 220);
        gradient.SplitTextGradient = true;
        Assert.Equal(0, RedAtTheFootOfTheFirstLine());
    }

    [Fact]
    public void A_gradient_leaves_the_outline_alone()
    {
        var style = new TextStyle { Colour = Rgba.White, Outline = Rgba.White, OutlineWidth = 4 };
        Engine.Canvas.Insert(
            new Label("I", style) { Modifier = new GradientColor { ColorTop = Rgba.Of(1, 0, 0), ColorBottom = Rgba.Of(1, 0, 0) } }, 0);
        // The outline is painted before the letter. Both are white in the style, so red in the
        // second quad alone shows that the gradient passed over the outline.
        Assert.Equal([Rgba.White, Rgba.Of(1, 0, 0)], Engine.Paint().Vertices.ToArray().Chunk(4).Take(2).Select(quad => quad[0].Color));
    }

    [Theory]
    [InlineData(40, true, "ButtonOK held")]
    [InlineData(40, false, "ButtonOK held ButtonDisable")] // also while it is disabled
    [InlineData(10, true, "ButtonOK click")]
    public void A_held_button_does_one_thing_or_the_other(int frames, bool isEnable, string log)
    {
        // A press becomes a hold somewhere between 10 and 40 steps, and a hold must not be
        // followed by a click on release.
        var button = new PlusButton(50, 50) { IsEnable = isEnable };
        button.SetSE(SeDefine.ButtonOK);
        button.SetClick(() => _log.Add("click"));
        button.SetLongPressCallback(() => _log.Add("held"));
        Engine.Canvas.Insert(button, 0);
        Engine.Step([new(InputKind.PointerDown, new(50, 50))]);
        Step(frames);
        Engine.Step([new(InputKind.PointerUp, new(50, 50))]);
        Step(20);
        // The back key must work again once the button has been let go.
        Assert.Equal((log, true), (Log, Director.BackKey.IsEnabled));
    }

    [Fact]
    public void What_is_hidden_in_mid_animation_comes_back_finished()
    {
        var header = Engine.Canvas.Add(new HeaderManager());
        header.SetActive(true);
        header.SetMoveEffectCompleted(() => _log.Add("arrived"));
        var icon = Engine.Canvas.Add(new EquipIcon());
        icon.SetFrame(5);
        var button = Engine.Canvas.Add(new StampButton("") { Bounds = new(0, 200, 100, 300) });
        Step();
        header.FadeOut(1);
        header.StartExperienceEffect();
        icon.AppearIcon(AppearIconType.Special);
        Tap(new Vector2(50, 250));
        // Four steps leave the animations unfinished. Hiding and showing the widgets has to put
        // them into their final state, since the single step that follows is too short for them to
        // get there.
        Step(4);
        foreach (bool isShown in (ReadOnlySpan<bool>)[false, true])
            (header.IsActive, icon.IsActive, button.IsActive) = (isShown, isShown, isShown);
        Step();
        // The completion callback is called exactly once, although the animation was cut off.
        Assert.Equal((0, "ButtonOK arrived", Vector2.One), (header.Opacity, Log, button.Scale));
        Assert.False(header.Find<Node>(hidden: true)!.Children.Single(child => child.Name == "ButtonCover").IsActive);
        Assert.All(icon.Children.SelectMany(child => child.Children), child => Assert.Equal(Vector2.One, child.Scale));
    }

    [Fact]
    public void A_toggle_tells_its_state_before_it_slides_also_in_a_pause()
    {
        var toggle = new ToggleButton("On", "Off");
        toggle.SetChangeCallback(isOn => _log.Add(isOn.ToString()));
        Engine.Canvas.Insert(toggle, 0);
        Time.IsPaused = true;
        Tap(new Vector2(50, 20));
        Assert.Equal("ButtonOKSmall True", Log);
        Assert.Null(toggle.Find<Label>()); // without a caption while it slides
        Step(8);
        Assert.Equal("On", toggle.Find<Label>()?.Text);
        // Hiding the toggle tells its state once more, hence the second True.
        toggle.IsActive = false;
        Assert.Equal("ButtonOKSmall True True", Log);
    }

    [Fact]
    public void A_drop_down_closes_by_choice_by_a_touch_elsewhere_and_by_the_back_key()
    {
        var list = new DropDown("a", "b", "c") { Bounds = new(0, 0, 200, 60), Changed = i => _log.Add(i.ToString()) };
        Engine.Canvas.Insert(list, 0);
        // An open list shows as a veil in the canvas or as content in the overlay; both must be
        // gone before it counts as closed.
        bool IsOpen() => Engine.Canvas.Find<Veil>() != null || Director.Overlay.Content.Children.Count > 0;
        Tap(new Vector2(50, 30));
        Assert.True(IsOpen());
        Tap(new Vector2(50, 140)); // the second entry
        Assert.Equal(("1", 1, false), (Log, list.Chosen, IsOpen()));
        Tap(new Vector2(50, 30));
        Tap(new Vector2(500, 900));
        Assert.False(IsOpen());
        Tap(new Vector2(50, 30));
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        // Closing by a touch elsewhere or by the back key chooses nothing, so the log still holds
        // only the first choice.
        Assert.Equal(("1", false), (Log, IsOpen()));
    }

    [Fact]
    public void The_list_of_a_drop_down_stays_beside_it_when_the_window_changes()
    {
        var list = new DropDown("a", "b") { Anchor = new(.5f), Size = new(200, 60) };
        Engine.Canvas.Insert(list, 0);
        list.Open();
        // The label lies in the overlay and the drop-down in the canvas, so a new window size
        // could move them apart. The offset is measured afresh at each call.
        Vector2 Away() => Director.Overlay.Content.All<Label>().First().WorldPosition - list.WorldPosition;
        var away = Away();
        Engine.Canvas.SetWindow(new(1260, 540));
        Step();
        Assert.Equal(0, Vector2.Distance(away, Away()), 0.1f);
    }

    [Fact]
    public void Confetti_falls_over_the_whole_of_a_window_that_got_wider()
    {
        var chads = new Chads();
        Engine.Canvas.Insert(chads, 0);
        chads.Rain();
        Step(600);
        Engine.Canvas.SetWindow(new(1260, 540));
        // No step is made after the window changed, so pieces that are already falling must be
        // spread out as they are painted. 1134 is nine tenths of 1260, and the upper limit of 1300
        // leaves room for pieces that hang over the edge.
        Assert.InRange(Engine.Paint().Vertices.ToArray().Max(static corner => corner.Position.X), 1134, 1300);
    }

    [Fact]
    public void A_curve_between_two_points_leans_by_the_signs_of_the_way()
    {
        BezierCurve.GetControlPointQuadratic(default, new(3, -3, 0), Vector3.One, Vector3.One, out var p1, out var p2);
        // Both points are shifted by 1.4 along the signs of the way: 0 + 1.4 and 3 + 1.4 in X, 0 -
        // 1.4 and -3 - 1.4 in Y.
        Assert.Equal((1.4f, -1.4f, 4.4f, -4.4f), (MathF.Round(p1.X, 1), MathF.Round(p1.Y, 1), MathF.Round(p2.X, 1), MathF.Round(p2.Y, 1)));
    }

    [Fact]
    public void The_safe_area_follows_the_screen_and_tells_once()
    {
        var area = new SafeAreaPadding();
        area.OnSafeAreaUpdateCallback += () => _log.Add("moved");
        Engine.Canvas.Insert(area, 0);
        Step(3);
        // Three steps bring one call, because the callback belongs to a change of the area and not
        // to a frame.
        Assert.Equal((Engine.Canvas.Size, "moved"), (area.Size, Log));
        Engine.Canvas.SafeArea = new(0, 36, 640, 1136);
        Step(3);
        // With the upper edge at 36, a height of 1136 - 36 = 1100 is left, and this change brings
        // exactly one more call.
        Assert.Equal((new Vector2(640, 1100), 36, "moved moved"), (area.Size, area.WorldPosition.Y, Log));
    }

    [Fact]
    public void A_dragged_scroll_bar_keeps_its_knob_under_the_pointer()
    {
        // The card halves everything, so distances on the screen count double in the bar: the
        // pointer at 95 is at 190 there, between its edges 180 and 200.
        var card = Engine.Canvas.Add(new Node { Scale = new(.5f) });
        var view = card.Add(new ScrollView(new Node { Size = new(200, 3000) }) { Size = new(200, 300) });
        var bar = card.Add(new ScrollBar(view) { Bounds = new(180, 0, 200, 300) }); // in front of the view, whose content follows a finger
        Step();
        var knob = bar.Children[0];
        Engine.Step([new(InputKind.PointerDown, new(95, 10))]);
        // The knob travels 244 while the content scrolls 3000 - 300 = 2700. From the grip at 10 to
        // 71 the pointer moves 61, which is 122 in the bar, half the way, so the scroll is 1350.
        // At 500 and -50 the knob stops at its ends. Coming back to 40.5 gives 30.5 * 2 = 61,
        // because the place is counted from the grip and not from the last move.
        foreach (var (y, top, scroll) in new[] { (71f, 122f, 1350f), (500, 244, 2700), (40.5f, 61, 675), (-50, 0, 0) })
        {
            Engine.Step([new(InputKind.PointerMove, new(95, y))]);
            Assert.Equal((top, scroll), (MathF.Round(knob.Y, 2), MathF.Round(view.Scroll.Y, 2)));
        }
    }
}
