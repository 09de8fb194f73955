namespace Q8206.Util;

/// <summary>
/// The covers that hide one scene and show the next: a plain one that grows opaque, and one that closes along a grey picture.
/// Both run on unscaled time. A new fade takes the place of the one that runs: whoever awaits that is cancelled.
/// </summary>
public sealed class FadeManager : Node
{
    /// <summary>The usual durations, which callers hand in.</summary>
    public const float FadeTime = 0.2f, EffectFadeTime = 0.6f;

    /// <summary>After so many seconds of a dark screen the loading mark appears, so that nobody thinks the game has crashed.</summary>
    const float Patience = 1.5f;

    static readonly Rgba Black = new(0, 0, 0, 255);

    readonly Cover _defaultImage, _effectImage;
    readonly Node _loadingMark;
    Routine? _fade, _effect, _patience;

    public FadeManager(Node loadingMark)
    {
        Fill();
        _defaultImage = Add(new Cover { Name = "FadeCover", Colour = Black, Range = 1, IsActive = false, BlocksTouches = true });
        _defaultImage.Fill();
        _effectImage = Add(new Cover
        {
            Name = "EffectCover", Colour = (Rgba)Palette.Char,
            Edge = [(.015f, (Rgba)Palette.Ink), (.025f, (Rgba)Palette.Card)], IsActive = false
        });
        _effectImage.Fill();
        _loadingMark = _defaultImage.Add(loadingMark);
        _loadingMark.IsActive = false;
    }

    /// <summary>Covers the screen and leaves it covered.</summary>
    /// <param name="keepsPicture">Covers the screen not with a colour, but with a copy of what is on it, which stays until the next scene is
    /// ready.</param>
    public Task FadeOut(float time, bool isMark = false, bool keepsPicture = false)
    {
        SwitchLoadingMark(isMark);
        if (keepsPicture && !_defaultImage.IsActive)
            _defaultImage.KeepPicture();
        return Start(1, time);
    }

    /// <summary>Uncovers the screen, also where a scene has broken off before it took away what was torn off the one before.</summary>
    public Task FadeIn(float time)
    {
        if (_effectImage.IsActive)
            EffectFadeIn(time).Forget();
        return Start(0, time);
    }

    async Task Start(float to, float time)
    {
        _fade?.Stop();
        _patience?.Stop();
        float from = _defaultImage.IsActive ? _defaultImage.Opacity : 0;
        _defaultImage.Opacity = from;
        _defaultImage.IsActive = true;
        _fade = Run(Fade(time, part => _defaultImage.Opacity = from + (to - from) * part));
        await _fade.End;
        _defaultImage.IsActive = to > 0;
        if (to == 0)
            _defaultImage.Colour = Black;
        else
            _patience = AfterUnscaled(Patience, () => SwitchLoadingMark(true));
    }

    /// <summary>Moves from 0 to 1 over a time; the end comes a frame after the last step.</summary>
    static IEnumerator<Wait> Fade(float time, Action<float> show)
    {
        for (float elapsed = 0; elapsed < time; elapsed += Time.Unscaled)
        {
            show(elapsed / time);
            yield return Wait.Frame;
        }
        show(1);
        yield return Wait.Frame;
    }

    /// <summary>Covers or uncovers at once; the colour stays.</summary>
    public void SwitchFadeImmediately(bool isFadeOut)
    {
        _fade?.Stop();
        _patience?.Stop();
        _defaultImage.Opacity = isFadeOut ? 1 : 0;
        _defaultImage.IsActive = isFadeOut;
    }

    public void SwitchLoadingMark(bool isMark) => _loadingMark.IsActive = isMark;
    public void SetFadeColor(float red, float green, float blue, float alpha) => _defaultImage.Colour = Rgba.Of(red, green, blue, alpha);
    public void SetEnableRaycast(bool isEnable) => _defaultImage.BlocksTouches = isEnable;

    /// <summary>Whether the plain cover is up, at whatever opacity.</summary>
    public bool IsFadeOut() => _defaultImage.IsActive;

    /// <summary>The same for the cover that closes along a picture.</summary>
    public bool IsEffectFadeOut() => _effectImage.IsActive;

    public void SetEffectFadeImage(ITexture? mask) => _effectImage.Mask = mask;

    /// <summary>Tears the screen off. What was seen there stays until the next scene is ready.</summary>
    public Task EffectFadeOut(float time)
    {
        if (!_effectImage.IsActive)
            _effectImage.KeepPicture();
        return StartEffect(1, time);
    }

    public Task EffectFadeIn(float time) => StartEffect(0, time);

    async Task StartEffect(float to, float time)
    {
        _effect?.Stop();
        float from = _effectImage.Range;
        _effectImage.IsActive = true;
        _effect = Run(Fade(time, part => _effectImage.Range = from + (to - from) * part));
        await _effect.End;
        _effectImage.IsActive = to > 0;
    }
}
