namespace Q8206.Util;

/// <summary>
/// What lessons are written with: somebody talks, then one thing is lit, and the lesson goes on when the player has used that. As long as there
/// is a tutor nothing else can be done; questions and other dialogs that open meanwhile lie above him.
/// </summary>
public sealed class Tutor : Node
{
    readonly IReadOnlyList<MasterTutorialScenarioData> _lines;
    readonly Spotlight _light;
    readonly ScenarioDialog _box;

    /// <param name="scene">Where he teaches. He goes with it.</param>
    public Tutor(Node scene, IReadOnlyList<MasterTutorialScenarioData> lines)
    {
        Fill();
        _lines = lines;
        _light = Add(new Spotlight());
        _box = Add(new ScenarioDialog());
        Director.I.Dialog.DialogRoot.Add(this);
        scene.Gone.Register(Destroy);
    }

    protected override void OnEnable() => Director.I.BackKey.HoldWhileShown(this, static () => { });

    /// <summary>Ends with the last line. The box stays until <see cref="Hush"/> or until the player has to do something.</summary>
    /// <param name="onLine">Runs when a line begins, with its number from 0.</param>
    /// <param name="about">What the player has to see meanwhile.</param>
    public Task Talk(TutorialState lesson, int number, Action<int>? onLine = null, Node? about = null)
    {
        ToFront();
        _box.Spare(about);
        return _box.Talk(SpokenLine.Of(_lines, lesson, number), onLine).WaitAsync(Gone);
    }

    public Task Hush()
    {
        _light.Free = null;
        return _box.Close().WaitAsync(Gone);
    }

    /// <inheritdoc cref="ScenarioDialog.FadeBackground"/>
    public Task FadeBackground(bool isFadeOut, float fadeTime) => _box.FadeBackground(isFadeOut, fadeTime).WaitAsync(Gone);

    /// <inheritdoc cref="ScenarioDialog.PointAt"/>
    public void PointAt(Node? lit, Direction4 dir = Direction4.Down)
    {
        if (lit is ButtonBase button)
            Calm(button);
        _light.Free = lit as ButtonBase;
        _box.PointAt(lit, dir);
    }

    /// <summary>Lets the player press a button, and ends when that has done its work. It may have destroyed the button.</summary>
    /// <param name="card">What is lit with it.</param>
    public Task Press(ButtonBase button, Direction4 dir, Node? card = null)
    {
        Calm(button);
        return Use(card ?? button, dir, button.AddClickAction, button);
    }

    /// <summary>The same with several buttons of which he presses one.</summary>
    /// <param name="area">Where those stand that he can press.</param>
    public Task Press(IReadOnlyList<ButtonBase> buttons, Direction4 dir, Node area) => Use(area, dir, used =>
    {
        foreach (var button in buttons)
        {
            Calm(button);
            button.AddClickAction(used);
        }
    });

    /// <summary>Nobody takes back with a quick second tap what he has just done, or holds a button to get elsewhere.</summary>
    static void Calm(ButtonBase button)
    {
        button.IsCover = true;
        button.SetEnableLongPress(false);
    }

    /// <summary>Leaves the player time to see what he has done. Nothing can be pressed meanwhile.</summary>
    public Task Watch(float seconds) => Director.I.Overlay.CoverFor(seconds, this);

    /// <param name="onUsed">Hands over what has to run when the thing has been used.</param>
    /// <param name="usable">The part that can be touched, if it is not all.</param>
    public async Task Use(Node lit, Direction4 dir, Action<Action> onUsed, Node? usable = null)
    {
        await Hush();
        ToFront();
        _light.PointAt(lit, dir, usable);
        await TaskExtension.CallbackAwait(end => onUsed(() =>
        {
            _light.Release();
            end();
        })).WaitAsync(Gone);
    }
}
