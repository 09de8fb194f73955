namespace Q8206.World.Sugoroku;

/// <summary>The stage's tune, and the music that some squares have of their own. Meanwhile the tune waits where it is.</summary>
public sealed class EventMusic(BgmDefine field)
{
    const float FadeTime = 0.5f;

    bool _isPlaying;

    /// <summary>Brings the stage's tune back, whatever has silenced it.</summary>
    public void GoOn(float fadeTime = 0) => Director.I.Sound.GoOnMainBgm(field, fadeTime);

    /// <summary>Begins the tune, unless a fight has silenced it.</summary>
    public void Begin() => Director.I.Sound.FollowMainBgm(field);

    /// <summary>What comes now has no use for it.</summary>
    public void Rest() => Director.I.Sound.FadePauseMainBgm(field, FadeTime);

    public void Play(SquareKind kind)
    {
        if (SquareEvents.Of(kind).Music is not { } tune)
            return;
        _isPlaying = true;
        Rest();
        var sound = Director.I.Sound;
        if (sound.GetBgmPlayer(BgmType.Sub) is { IsPlaying: true } player && player.Bgm == tune)
            sound.GoOnSubBgm(tune, FadeTime); // nobody wants to hear its beginning at each counter
        else
            sound.FadeInSubBgm(tune, FadeTime);
    }

    public void Stop()
    {
        if (!_isPlaying)
            return;
        Hush();
        GoOn(FadeTime);
    }

    /// <summary>Nothing plays at all, until the tune is let go on.</summary>
    public void Hush()
    {
        _isPlaying = false;
        Director.I.Sound.FadePauseSubBgm(fadeTime: FadeTime);
    }
}
