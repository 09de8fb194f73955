namespace Q8206.Util;

/// <summary>Plays one tune at a time. Where a tune may be named, only that one is meant; none means whatever plays.</summary>
public sealed class MusicChannel(SoundManager manager, SoundPlayer player)
{
    (BgmDefine Tune, double Played) _left;

    internal SoundPlayer Player => player;

    /// <summary>Whatever played ends at once. A tune that plays here already goes on as it is.</summary>
    public void FadeIn(BgmDefine bgm, float fadeTime = SoundManager.DefaultFadeTime, float delayTime = 0, bool isLoop = true, float timeScale = 1,
        Action? completed = null)
    {
        if (!manager.IsThere(bgm) || manager.Bgms.Find(bgm) is not { } clip || player.Bgm == bgm && player.IsPlaying)
            return;
        double played = 0;
        if (bgm == _left.Tune)
            (played, _left) = (_left.Played, default);
        player.Stop();
        player.FadeInPlay(clip, manager.BgmVolume, 1, SoundType.Bgm, bgm, fadeTime, delayTime, isLoop, timeScale, completed, played: played);
    }

    public void Play(BgmDefine bgm, float delayTime = 0, bool isLoop = true, float timeScale = 1, Action? completed = null) =>
        FadeIn(bgm, 0, delayTime, isLoop, timeScale, completed);

    public void FadeOut(BgmDefine bgm = BgmDefine.None, float fadeTime = SoundManager.DefaultFadeTime)
    {
        if (Plays(bgm))
            player.FadeOutStop(fadeTime);
    }

    /// <summary>Begins when the tune that is fading out has gone.</summary>
    public void Follow(BgmDefine bgm, float timeScale = 1) => player.AfterFadeOut(() => Play(bgm, timeScale: timeScale));

    /// <summary>Fades out and waits where it is.</summary>
    public void FadePause(BgmDefine bgm = BgmDefine.None, float fadeTime = SoundManager.DefaultFadeTime)
    {
        if (Plays(bgm) && player.IsPlaying)
            player.FadePause(fadeTime);
    }

    /// <summary>Goes on with a tune from where it was paused; one that does not play begins.</summary>
    public void GoOn(BgmDefine bgm, float fadeTime = 0)
    {
        UnPause(bgm);
        Follow(bgm);
        FadeVolume(1, fadeTime);
    }

    public void Stop(BgmDefine bgm = BgmDefine.None) => FadeOut(bgm, 0);

    /// <summary>Stops what plays, for others. When it plays here again, it goes on from there.</summary>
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
