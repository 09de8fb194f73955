namespace Q8206.Util;

/// <summary>
/// Plays one tune at a time. Methods that take a tune do something only while it plays; <see cref="BgmDefine.None"/> stands for any tune.
/// </summary>
public sealed class MusicChannel(SoundManager manager, SoundPlayer player)
{
    (BgmDefine Tune, double Played) _left;

    internal SoundPlayer Player => player;

    /// <summary>Starts a tune in place of the present one. If it is playing here already, it goes on as it is.</summary>
    public void FadeIn(BgmDefine bgm, float fadeTime = SoundManager.DefaultFadeTime, float delayTime = 0, bool isLoop = true, float timeScale = 1)
    {
        if (!manager.IsThere(bgm) || manager.Bgms.Find(bgm) is not { } clip || player.Bgm == bgm && player.IsPlaying)
            return;
        double played = 0;
        if (bgm == _left.Tune)
            (played, _left) = (_left.Played, default);
        player.Stop();
        player.FadeInPlay(clip, manager.ChosenBgmVolume, 1, SoundType.Bgm, bgm, fadeTime, delayTime, isLoop, timeScale, played: played);
    }

    public void Play(BgmDefine bgm, float delayTime = 0, bool isLoop = true, float timeScale = 1) =>
        FadeIn(bgm, 0, delayTime, isLoop, timeScale);

    public void FadeOut(BgmDefine bgm = BgmDefine.None, float fadeTime = SoundManager.DefaultFadeTime)
    {
        if (Plays(bgm))
            player.FadeOutStop(fadeTime);
    }

    /// <summary>Starts a tune when the one that is fading out has ended.</summary>
    public void Follow(BgmDefine bgm, float timeScale = 1)
    {
        Go().Forget();

        async Task Go()
        {
            await player.FadedOut();
            Play(bgm, timeScale: timeScale);
        }
    }

    /// <summary>Fades the tune out, and then pauses it.</summary>
    public void FadePause(BgmDefine bgm = BgmDefine.None, float fadeTime = SoundManager.DefaultFadeTime)
    {
        if (Plays(bgm) && player.IsPlaying)
            player.FadePause(fadeTime);
    }

    /// <summary>Continues a paused tune. If it is not playing here, it starts.</summary>
    public void GoOn(BgmDefine bgm, float fadeTime = 0)
    {
        UnPause(bgm);
        Follow(bgm);
        FadeVolume(1, fadeTime);
    }

    public void Stop(BgmDefine bgm = BgmDefine.None) => FadeOut(bgm, 0);

    /// <summary>Stops the tune so that others can be played. When it is played here again, it goes on from the same point.</summary>
    public void Leave()
    {
        _left = (player.Bgm, player.Played);
        Stop();
    }

    public void Pause(BgmDefine bgm = BgmDefine.None)
    {
        if (Plays(bgm))
            player.Pause();
    }

    public void UnPause(BgmDefine bgm = BgmDefine.None)
    {
        if (Plays(bgm))
            player.UnPause();
    }

    public void SetTimeScale(float timeScale = 1, BgmDefine bgm = BgmDefine.None)
    {
        if (Plays(bgm))
            player.SetTimeScale(timeScale);
    }

    public void FadeVolume(float endVolume, float fadeTime = SoundManager.DefaultFadeTime, float delayTime = 0)
    {
        if (player.IsPlaying)
            player.Fade(fadeTime, Math.Clamp(endVolume, 0, 1), delayTime);
    }

    bool Plays(BgmDefine bgm) => bgm == BgmDefine.None || player.Bgm == bgm;
}
