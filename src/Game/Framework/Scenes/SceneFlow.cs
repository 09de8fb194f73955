namespace Q8206.Util;

/// <summary>Keeps a scene from standing still behind its black cover when something in it goes wrong.</summary>
public static class SceneFlow
{
    /// <summary>
    /// Runs a part of a scene. After an error in it nothing would go on by itself, so the player hears of it and gets to the title.
    /// </summary>
    /// <param name="trouble">What the player hears.</param>
    public static void Begin(this Node scene, Func<Task> part, string trouble) => scene.Begin(part, () => scene.Leave(SceneName.Title, trouble));

    /// <summary>The same for a scene that knows more to do after an error.</summary>
    public static async void Begin(this Node scene, Func<Task> part, Action broken)
    {
        try
        {
            await part();
        }
        catch (OperationCanceledException) { } // the scene has ended
        catch (Exception error)
        {
            Fault.Report(error);
            broken();
        }
    }

    /// <summary>Says on plain paper why a scene goes, and then leads to the next one.</summary>
    public static void Leave(this Node scene, SceneName next, string why, string? title = null, Action? closed = null)
    {
        scene.ShowPaper();
        Director.I.Dialog.OpenDialog(title, why).SetCloseAction(() =>
        {
            closed?.Invoke();
            Director.I.Scene.FadeTo(next, saveFlag: false);
        });
    }

    /// <summary>The same with another way that the player may take instead.</summary>
    public static void Choose(this Node scene, SceneName next, string why, string leave, string other, Action otherWay)
    {
        scene.ShowPaper();
        Director.I.Dialog.OpenDialog(null, why, leave, () => Director.I.Scene.FadeTo(next, saveFlag: false), other, otherWay);
    }

    static void ShowPaper(this Node scene)
    {
        scene.Add(new ScrollBackGround(Palette.Manila));
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }
}
