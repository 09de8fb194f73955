using Q8206.Definition;
using Stage;

namespace Q8206.Util;

/// <summary>Keeps a scene from standing still behind its black cover when something in it goes wrong.</summary>
public static class SceneFlow
{
    /// <summary>
    /// Runs a part of a scene. After an error in it nothing would go on by itself, so the player hears of it and gets to the title.
    /// </summary>
    /// <param name="trouble">What the player hears.</param>
    public static async void Begin(this Node scene, Func<Task> part, string trouble)
    {
        try
        {
            await part();
        }
        catch (OperationCanceledException) { } // the scene has ended
        catch (Exception error)
        {
            Fault.Report(error);
            scene.Leave(SceneName.Title, trouble);
        }
    }

    /// <summary>Says on plain paper why a scene goes, and then leads to the next one.</summary>
    public static void Leave(this Node scene, SceneName next, string why, string? title = null, Action? closed = null)
    {
        scene.Add(new ScrollBackGround(Palette.Manila));
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
        Director.I.Dialog.OpenDialog(title, why).SetCloseAction(() =>
        {
            closed?.Invoke();
            Director.I.Scene.FadeTo(next, saveFlag: false);
        });
    }
}
