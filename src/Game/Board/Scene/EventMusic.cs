using Q8206.Definition;

namespace Q8206.World.Sugoroku;

/// <summary>The music that some squares have of their own. Meanwhile the stage's is silent.</summary>
public sealed class EventMusic(BgmDefine field)
{
    const float FadeTime = 0.5f;

    bool _isPlaying;

    public void Play(SquareKind kind)
    {
        if (SquareEvents.Of(kind).Music is not { } tune)
            return;
        _isPlaying = true;
        Director.I.Sound.FadeOutMainBgm(fadeTime: FadeTime);
        Director.I.Sound.FadeInSubBgm(tune, FadeTime);
    }

    public void Stop()
    {
        if (!_isPlaying)
            return;
        Hush();
        Director.I.Sound.FadeInMainBgm(field, FadeTime);
    }

    /// <summary>Nothing plays at all, until somebody begins the stage's music anew.</summary>
    public void Hush()
    {
        _isPlaying = false;
        Director.I.Sound.FadeOutSubBgm(fadeTime: FadeTime);
    }
}
