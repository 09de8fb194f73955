/*
 * Checks which callback the back key reaches when several owners have registered one. The
 * constructor registers a scene and then a dialog above it, and Press sends Escape and returns
 * what the callbacks wrote to the log. Tests hide, destroy or remove owners, or lay covers and
 * error dialogs over them, and then press again.
 */
using Q8206;

public class BackKeyTests : GameTest
{
    readonly AndroidBackKey _key;
    readonly Node _scene, _dialog;
    string _log = "";

    public BackKeyTests()
    {
        _key = Director.BackKey;
        (_scene, _dialog) = (Engine.Canvas.Add(new Node()), Engine.Canvas.Add(new Node()));
        _key.AddKeyCallback(_scene, () => _log += "scene ");
        _key.AddKeyCallback(_dialog, () => _log += "dialog ");
        // A second callback for the same owner has no effect: a press logs only "dialog ", and a
        // single removal uncovers the scene.
        _key.AddKeyCallback(_dialog, () => _log += "twice ");
    }

    string Press()
    {
        _log = "";
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        return _log;
    }

    [Fact]
    public void Only_the_newest_acts_and_a_hidden_one_lets_no_older_one_act()
    {
        Assert.Equal("dialog ", Press());
        // A hidden owner keeps its place as the newest, so the press is swallowed until its
        // callback is removed.
        _dialog.IsActive = false;
        Assert.Equal("", Press());
        _key.RemoveKeyCallback(_dialog);
        Assert.Equal("scene ", Press());
    }

    [Fact]
    public void A_destroyed_owner_does_not_lock_the_key()
    {
        _dialog.Destroy();
        Assert.Equal("scene ", Press());
    }

    [Fact]
    public void A_press_while_it_is_suspended_is_lost()
    {
        _key.SetEnabled(false, _dialog);
        Assert.Equal("", Press());
        _dialog.IsActive = false; // which makes the key work again
        _dialog.IsActive = true;
        Step();
        // The earlier press was not kept for later: enabling the key again runs nothing until
        // there is a new press.
        Assert.Equal("", _log);
        Assert.Equal("dialog ", Press());
    }

    [Theory]
    [InlineData("loading")]
    [InlineData("fade")]
    [InlineData("wipe")]
    public void Under_a_cover_only_an_error_above_it_can_be_closed(string cover)
    {
        switch (cover)
        {
            case "loading": Director.Dialog.ShowLoading(); break;
            case "fade": Director.Fade.FadeOut(0.2f).Forget(); break;
            default: Director.Fade.EffectFadeOut(0.2f).Forget(); break;
        }
        Assert.Equal("", Press());
        var error = Director.Dialog.OpenDialog("error", "", isError: true);
        Step(30);
        Press();
        Step(30);
        // The error is gone, yet the last press logs nothing, as the cover still keeps the key
        // from the dialog and the scene.
        Assert.Equal((true, ""), (error.IsGone, Press()));
    }

    [Fact]
    public void An_error_closes_before_what_has_opened_behind_it()
    {
        var error = Director.Dialog.OpenDialog("error", "", isError: true);
        Step(30);
        var behind = Director.Dialog.OpenDialog("behind", "");
        Step(30);
        // The error was opened first but lies above, so it takes the first press and the newer
        // dialog the second.
        Press();
        Step(30);
        Assert.Equal((true, false), (error.IsGone, behind.IsGone));
        Press();
        Step(30);
        Assert.True(behind.IsGone);
    }
}
