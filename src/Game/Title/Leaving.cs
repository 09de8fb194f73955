namespace Q8206.Util;

/// <summary>Ends a scene whose music the next one does not go on with.</summary>
static class Leaving
{
    /// <summary>From a screen that is covered already.</summary>
    public static void ChangeScene(SceneName nextScene)
    {
        Director.I.Sound.FadeOutMainBgm(BgmDefine.None, SoundManager.DefaultFadeTime);
        Director.I.Sound.ClearSound();
        Director.I.Scene.ChangeScene(nextScene, true);
    }

    public static void FadeTo(SceneName nextScene) =>
        Director.I.Fade.FadeOut(() => ChangeScene(nextScene), FadeManager.FadeTime, keepsPicture: true);
}
