/*
 * Checks how buttons react to taps, drags, holding and being disabled, hidden or destroyed in the
 * middle of a click. One log collects both the names of played sounds and the clicks, so a single
 * string shows what happened and in which order. A click runs only some frames after the tap, so
 * tests step frames before they look at the log. IsFree tells whether touches and the back key
 * have been released again.
 */
using Q8206;

public class ButtonTests : GameTest
{
    /// <summary>
    /// Both points share the same x, but Off lies below the button, which is 100 high.
    /// </summary>
    static readonly Vector2 On = new(50, 50), Off = new(50, 400);
    readonly List<string> _log = [];
    readonly CommonButton _button;

    public ButtonTests()
    {
        _button = new StampButton("OK") { Bounds = new(0, 0, 200, 100) };
        _button.SetClick(() => _log.Add("click"));
        Engine.Canvas.Insert(_button, 0);
        Director.Sound.Played += se => _log.Add(se.ToString());
    }

    string Log => string.Join(' ', _log);
    /// <summary>
    /// A click in progress blocks the back key and covers the screen, and both must end with it.
    /// </summary>
    bool IsFree => Director.BackKey.IsEnabled && !Engine.Pointers.Cover.IsOn;

    [Theory]
    [InlineData(1f)]
    [InlineData(0f)] // buttons also work while the game is paused
    public void A_click_acts_when_the_animation_has_come_to_rest(float speed)
    {
        Time.Speed = speed;
        Tap(On);
        Assert.Equal(("ButtonOK", false), (Log, IsFree));
        Tap(On); // has no effect, as the screen is covered
        Step(20);
        Assert.Equal(("ButtonOK click", true), (Log, IsFree));
        Tap(On);
        Step(20);
        // Two clicks with a sound each make four entries; the tap on the covered screen left not
        // even a sound.
        Assert.Equal(4, _log.Count);
    }

    [Fact]
    public void All_click_actions_run_even_if_one_replaces_them_and_destroys_the_button()
    {
        Tap(On);
        _button.SetClick(() =>
        {
            _log.Add("new");
            // The list of actions is emptied and the button destroyed while its actions are
            // running. The second action must still run, and the screen must still be freed.
            _button.SetClick(null);
            _button.Destroy();
        });
        _button.AddClickAction(() => _log.Add("second"));
        Step(20);
        Assert.Equal(("ButtonOK new second", true), (Log, IsFree));
    }

    [Fact]
    public void A_press_that_leaves_or_drags_is_no_click()
    {
        Tap(On, Off);
        // The finger ends at (50, 66), still on the button, but a move of 16 already counts as a
        // drag.
        Tap(On, On + new Vector2(0, 16));
        Step(20);
        Assert.Equal((true, true), (_log.Count == 0, IsFree));
    }

    [Fact]
    public void A_disabled_button_answers_with_a_sound_only()
    {
        _button.IsEnable = false;
        Tap(On);
        _button.IsEnable = true;
        Tap(On);
        _button.IsEnable = false; // after the finger was lifted, but before the click
        Step(20);
        // The first tap gives only the sound for a disabled button. The second one starts a click,
        // which is dropped because the button is disabled when it is due.
        Assert.Equal(("ButtonDisable ButtonOK", true), (Log, IsFree));
    }

    [Theory]
    [InlineData(true, true, 0)]
    [InlineData(true, false, 1)] // the last tap was elsewhere, so the player means this button
    [InlineData(false, true, 1)]
    public void A_costly_button_that_appears_under_a_tapping_finger_ignores_it_at_first(bool isCostly, bool wasThere, int clicks)
    {
        _button.IsCostly = isCostly;
        _button.IsActive = false;
        Tap(wasThere ? On : Off);
        Step(20);
        // The button appears 20 frames after the last tap and is tapped at once. Only a costly
        // button under the same spot ignores that; about a second later it accepts a tap as well.
        _button.IsActive = true;
        Tap(On);
        Step(30);
        Assert.Equal(clicks, _log.Count("click".Equals));
        Step(30);
        Tap(On);
        Step(20);
        Assert.Equal(clicks + 1, _log.Count("click".Equals));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void A_button_that_is_destroyed_or_hidden_during_a_click_unblocks_touches_and_the_back_key(bool released, bool dies)
    {
        // A lifted finger means that the click is already on its way, while a finger still down
        // means that the button is only pressed. Both states block input.
        if (released)
            Tap(On);
        else
            Engine.Step([new(InputKind.PointerDown, On)]);
        Assert.False(IsFree);
        if (dies)
            _button.Destroy();
        else
            _button.IsActive = false;
        Assert.True(IsFree);
        Engine.Step([new(InputKind.PointerUp, On)]);
        if (!dies)
            _button.IsActive = true;
        // Showing the button again must neither finish the old click nor leave the button sunk.
        Step(20);
        Assert.Equal((false, 0f), (_log.Contains("click"), _button.BackImage.Sunk));
    }

    [Theory]
    [InlineData(10, "ButtonCancel click", SceneName.Splash)]
    [InlineData(40, "ButtonCancel", SceneName.OfficeTop)]
    public void The_way_back_leads_to_the_office_when_it_is_held(int frames, string log, SceneName scene)
    {
        // An empty node takes the place of the office, so the test needs nothing of the real
        // scene. Holding for 10 frames is still a click, while 40 frames change the scene and run
        // no click.
        Director.Scene.Scenes.Set(SceneName.OfficeTop, () => new Node());
        _button.Destroy();
        var back = new ReturnButton { Bounds = new(0, 0, 200, 100) };
        back.SetClick(() => _log.Add("click"));
        Engine.Canvas.Insert(back, 0);
        Engine.Step([new(InputKind.PointerDown, On)]);
        Step(frames);
        Engine.Step([new(InputKind.PointerUp, On)]);
        Step(30);
        Assert.Equal((log, scene), (Log, Director.Scene.CurrentScene));
    }

    [Fact]
    public void A_held_button_goes_on_clicking_until_it_can_no_more()
    {
        _button.Destroy();
        int clicks = 0;
        var button = new RepeatButton("+") { Bounds = new(0, 0, 200, 100) };
        button.SetClick(() =>
        {
            if (++clicks == 12)
                button.IsEnable = false;
        });
        Engine.Canvas.Insert(button, 0);
        Engine.Step([new(InputKind.PointerDown, On)]);
        // The frames add up to 42, 60, 108 and 168. After a first delay there is one click every 6
        // frames, as 48 frames bring 8. The last 60 would bring 10 more, but the button disables
        // itself at the twelfth.
        foreach (var (frames, expected) in (ReadOnlySpan<(int, int)>)[(42, 0), (18, 3), (48, 11), (60, 12)])
        {
            Step(frames);
            Assert.Equal(expected, clicks);
        }
    }
}
