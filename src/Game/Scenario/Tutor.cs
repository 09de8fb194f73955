namespace Q8206.Util;

/// <summary>
/// The steps that lessons are made of: somebody talks, then one thing is lit, and the lesson goes on when the player has used it. As long as a tutor
/// exists, everything else on the screen is blocked, except for dialogs that open above it.
/// </summary>
public sealed class Tutor : Node
{
    readonly IReadOnlyList<MasterTutorialScenarioData> _lines;
    readonly Spotlight _light;
    readonly ScenarioDialog _box;
    readonly TaskCompletionSource _broken = new();

    /// <param name="scene">The screen on which the lesson is held. The tutor is destroyed with it.</param>
    public Tutor(Node scene, IReadOnlyList<MasterTutorialScenarioData> lines)
    {
        Fill();
        _lines = lines;
        _light = Add(new Spotlight());
        _box = Add(new ScenarioDialog());
        Director.I.Dialog.DialogRoot.Add(this);
        scene.Gone.Register(Destroy);
    }

    /// <summary>Waits for a step, or for an error in what the player has pressed for the lesson: the step would never come then.</summary>
    public async Task Wait(Task step) => await await Task.WhenAny(step, _broken.Task).WaitAsync(Gone);

    void Break(Exception error)
    {
        Fault.Report(error);
        _broken.TrySetException(error);
    }

    protected override void OnEnable() => Director.I.BackKey.HoldWhileShown(this, static () => { });

    /// <summary>Ends after the last line. The box stays open until <see cref="Hush"/>, or until the player has to do something.</summary>
    /// <param name="onLine">Runs when a line begins, with its number from 0.</param>
    /// <param name="about">What the box must not hide meanwhile.</param>
    public Task Talk(TutorialState lesson, int number, Action<int>? onLine = null, Node? about = null)
    {
        ToFront();
        _box.Spare(about);
        return Wait(_box.Talk(SpokenLine.Of(_lines, lesson, number), onLine));
    }

    public Task Hush()
    {
        _light.Free = null;
        return Wait(_box.Close());
    }

    /// <inheritdoc cref="ScenarioDialog.FadeBackground"/>
    public Task FadeBackground(bool isFadeOut, float fadeTime) => Wait(_box.FadeBackground(isFadeOut, fadeTime));

    /// <inheritdoc cref="ScenarioDialog.PointAt"/>
    public void PointAt(Node? lit, Direction4 dir = Direction4.Down)
    {
        if (lit is ButtonBase button)
            Calm(button);
        _light.Free = lit as ButtonBase;
        _box.PointAt(lit, dir);
    }

    /// <summary>Lights a button, and ends when it was pressed and its action is complete. That may have destroyed the button.</summary>
    /// <param name="card">What is lit in place of the button alone, such as the card that it is on.</param>
    public Task Press(ButtonBase button, Direction4 dir, Node? card = null) => Use(card ?? button, dir, () => Pressed([button]), button);

    /// <summary>Lets the player press one of several buttons.</summary>
    /// <param name="area">What is lit: the area that contains the buttons.</param>
    public Task Press(IReadOnlyList<ButtonBase> buttons, Direction4 dir, Node area) => Use(area, dir, () => Pressed(buttons));

    Task Pressed(IReadOnlyList<ButtonBase> buttons) => this.Await(pressed =>
    {
        foreach (var button in buttons)
        {
            Calm(button);
            button.Broken = Break;
            button.AddClickAction(pressed);
        }
    });

    /// <summary>Prevents a quick second tap, which could undo the step, and a long press, which could lead elsewhere.</summary>
    static void Calm(ButtonBase button)
    {
        button.IsCover = true;
        button.SetEnableLongPress(false);
    }

    /// <summary>Gives the player time to see what has happened. Nothing can be touched meanwhile.</summary>
    public Task Watch(float seconds) => Director.I.Overlay.CoverFor(seconds, this);

    /// <param name="used">Ends when the thing was used, or in the error that has prevented it: otherwise nobody could leave the lesson.</param>
    /// <param name="usable">The part that can be touched, if it is not all.</param>
    public async Task Use(Node lit, Direction4 dir, Func<Task> used, Node? usable = null)
    {
        await Hush();
        ToFront();
        _light.PointAt(lit, dir, usable);
        await Wait(used());
        _light.Release();
    }
}
