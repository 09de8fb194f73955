namespace Q8206.Util;

/// <summary>Keeps a scene from standing still behind its black cover when something in it goes wrong.</summary>
public static class SceneFlow
{
    /// <summary>
    /// Runs a part of a scene. An error in it would leave the scene as it is for ever, so the player is told, and the game returns to the title.
    /// </summary>
    /// <param name="trouble">What the player is told.</param>
    public static void Begin(this Node scene, Func<Task> part, string trouble) => scene.Begin(part, _ => scene.Leave(SceneName.Title, trouble));

    /// <summary>The same, with an action of the scene's own for errors.</summary>
    public static void Begin(this Node scene, Func<Task> part, Action<Exception> broken)
    {
        Go().Forget();

        async Task Go()
        {
            try
            {
                await part();
            }
            catch (Exception error) when (error is not OperationCanceledException) // else the scene has ended
            {
                Fault.Report(error);
                if (!scene.IsGone)
                    broken(error);
            }
        }
    }

    /// <summary>Covers the scene with plain paper, tells why it ends, and then changes to the next one.</summary>
    public static void Leave(this Node scene, SceneName next, string why, string? title = null)
    {
        scene.ShowPaper();
        Go().Forget();

        async Task Go()
        {
            await Director.I.Dialog.OpenDialog(title, why).Closed;
            Director.I.Scene.FadeTo(next, saveFlag: false);
        }
    }

    /// <summary>The same, but the player can choose another way instead: then it answers with true, and the scene stays.</summary>
    public static async Task<bool> Choose(this Node scene, SceneName next, string why, string leave, string other)
    {
        scene.ShowPaper();
        if (await Director.I.Dialog.OpenDialog(null, why, leave, other).Answer is true)
            return true;
        Director.I.Scene.FadeTo(next, saveFlag: false);
        return false;
    }

    /// <summary>Covers what a broken scene has shown so far.</summary>
    internal static void ShowPaper(this Node scene)
    {
        scene.Add(new ScrollBackGround(Palette.Manila));
        Director.I.Dialog.EndLoading(); // it would lie above what the player is told
        Director.I.Fade.FadeIn(FadeManager.FadeTime).Forget();
    }
}
