using System.Numerics;
using Q8206;
using Q8206.Definition;
using Q8206.Util;
using Stage;

public class WidgetTests : GameTest
{
    readonly List<string> _log = [];

    public WidgetTests()
    {
        Director.Sound.Played += se => _log.Add(se.ToString());
    }

    string Log => string.Join(' ', _log);

    [Theory]
    [InlineData(40, true, "ButtonOK held")]
    [InlineData(40, false, "ButtonOK held ButtonDisable")] // also while it is disabled
    [InlineData(10, true, "ButtonOK click")]
    public void A_held_button_does_one_thing_or_the_other(int frames, bool isEnable, string log)
    {
        var button = new PlusButton(50, 50) { IsEnable = isEnable };
        button.SetSE(SeDefine.ButtonOK);
        button.SetClick(() => _log.Add("click"));
        button.SetLongPressCallback(() => _log.Add("held"));
        Engine.Canvas.Insert(button, 0);
        Engine.Step([new(InputKind.PointerDown, new(50, 50))]);
        Step(frames);
        Engine.Step([new(InputKind.PointerUp, new(50, 50))]);
        Step(20);
        Assert.Equal((log, true), (Log, Director.BackKey.IsEnabled));
    }

    [Fact]
    public void What_is_hidden_in_mid_animation_comes_back_finished()
    {
        var header = Engine.Canvas.Add(new HeaderManager());
        header.SetActive(true);
        var icon = Engine.Canvas.Add(new EquipIcon());
        icon.SetFrame(5);
        var button = Engine.Canvas.Add(new StampButton("") { Bounds = new(0, 200, 100, 300) });
        Step();
        header.FadeOut(1);
        icon.AppearIcon(AppearIconType.Special);
        Tap(new Vector2(50, 250));
        Step(4);
        foreach (bool isShown in (ReadOnlySpan<bool>)[false, true])
            (header.IsActive, icon.IsActive, button.IsActive) = (isShown, isShown, isShown);
        Step();
        Assert.Equal((0, "ButtonOK", Vector2.One), (header.Opacity, Log, button.Scale));
        Assert.False(header.Find<Node>(hidden: true)!.Children.Single(child => child.Name == "ButtonCover").IsActive);
        Assert.All(icon.Children.SelectMany(child => child.Children), child => Assert.Equal(Vector2.One, child.Scale));
    }

    [Fact]
    public void A_toggle_slides_also_in_a_pause()
    {
        var toggle = new ToggleButton("On", "Off");
        Engine.Canvas.Insert(toggle, 0);
        Time.IsPaused = true;
        Tap(new Vector2(50, 20));
        Assert.True(toggle.IsSelect);
        Assert.Null(toggle.Find<Label>()); // no caption on the way
        Step(8);
        Assert.Equal("On", toggle.Find<Label>()?.Text);
    }

    [Fact]
    public void A_drop_down_closes_by_choice_by_a_touch_elsewhere_and_by_the_back_key()
    {
        var list = new DropDown("a", "b", "c") { Bounds = new(0, 0, 200, 60), Changed = i => _log.Add(i.ToString()) };
        Engine.Canvas.Insert(list, 0);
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
        Assert.Equal(("1", false), (Log, IsOpen()));
    }

    [Fact]
    public void A_curve_between_two_points_leans_by_the_signs_of_the_way()
    {
        BezierCurve.GetControlPointQuadratic(default, new(3, -3, 0), Vector3.One, Vector3.One, out var p1, out var p2);
        Assert.Equal((1.4f, -1.4f, 4.4f, -4.4f), (MathF.Round(p1.X, 1), MathF.Round(p1.Y, 1), MathF.Round(p2.X, 1), MathF.Round(p2.Y, 1)));
    }
}
