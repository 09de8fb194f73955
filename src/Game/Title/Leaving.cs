namespace Q8206.Util;

/// <summary>Leaves a scene when the next one has other music.</summary>
static class Leaving
{
    /// <summary>For a screen that is covered already, so that no fade is needed.</summary>
    public static void ChangeScene(SceneName nextScene)
    {
        try
        {
            Director.I.Sound.FadeOutMainBgm(BgmDefine.None, SoundManager.DefaultFadeTime);
            Director.I.Sound.ClearSound();
        }
        finally
        {
            Director.I.Scene.ChangeScene(nextScene, true); // or the screen would stay covered
        }
    }

    public static void FadeTo(SceneName nextScene)
    {
        Go().Forget();

        async Task Go()
        {
            await Director.I.Fade.FadeOut(FadeManager.FadeTime, keepsPicture: true);
            ChangeScene(nextScene);
        }
    }
}
