using Q8206.Definition;
using Stage;

namespace Q8206.Util;

/// <summary>What a player does. One that is <see cref="Stop"/> is free.</summary>
public enum SoundState { None, Stop, Play, FadeOut, FadeIn }

/// <summary>Name of a tune or of an effect; the other one is none.</summary>
public readonly record struct SoundName(BgmDefine Bgm, SeDefine Se)
{
    public static implicit operator SoundName(BgmDefine bgm) => new(bgm, SeDefine.None);
    public static implicit operator SoundName(SeDefine se) => new(BgmDefine.None, se);
}

/// <summary>
/// Plays one sound at a time, from an optional delay and a fade in to its end or a fade out. All of it counts unscaled
/// time, so music goes on and fades while the game stands still. The <see cref="SoundManager"/> keeps a fixed number.
/// </summary>
public sealed class SoundPlayer(string mixerGroup) : Node
{
    /// <summary>Less than this is left of a time when rounding is all that is left.</summary>
    const float Rounding = 1e-4f;

    readonly Voice _voice = Engine.Current.Mixer.AddVoice(mixerGroup);

    float _volume = 1, _volumeRate = 1;
    Action? _completedCallback;

    // The sound that is to start, until it has; and which start this is.
    Sound? _clip;
    bool _isLoop;
    int _play;

    // The running fade: it begins after a delay, at the volume that was heard then.
    bool _isFading, _isDelay;
    float _delayTime, _fadeTime, _elapsed, _startVolume;
    long _steppedIn;

    // Whether the end of a sound that plays once is still to come.
    bool _awaitsEnd;

    public SoundState State { get; private set; } = SoundState.Stop;
    public SoundName Sound { get; private set; }

    public BgmDefine Bgm => Sound.Bgm;
    public SeDefine Se => Sound.Se;
    public bool IsPlaying => State is SoundState.Play or SoundState.FadeIn;
    public bool IsPause => _voice.IsPaused;

    /// <param name="mainVolume">The player's setting for music or effects.</param>
    /// <param name="endVolume">This sound's own part of it.</param>
    /// <param name="callback">Runs when a sound that plays once has ended by itself.</param>
    public void FadeInPlay(Sound audioClip, float mainVolume, float endVolume, SoundName sound, float fadeTime, float delayTime, bool isLoop = false,
        float timeScale = 1, Action? callback = null)
    {
        _play++;
        _voice.Stop();
        _voice.Volume = 0;
        (_clip, _isLoop, _volume, _volumeRate) = (audioClip, isLoop, mainVolume, endVolume);
        (State, Sound) = (SoundState.FadeIn, sound);
        UnPause();
        SetTimeScale(timeScale);
        (_awaitsEnd, _completedCallback) = (!isLoop, isLoop ? null : callback);
        FadeVolume(fadeTime, delayTime);
    }

    public void Stop()
    {
        (_isFading, _isDelay, _awaitsEnd, _clip) = (false, false, false, null);
        (State, Sound, _volume, _volumeRate) = (SoundState.Stop, default, 0, 0);
        _voice.Stop();
        SetTimeScale(1);
        UnPause();
    }

    /// <summary>Fades to silence and is free then. Nobody is called back.</summary>
    public void FadeOutStop(float fadeTime)
    {
        _volumeRate = 0;
        State = SoundState.FadeOut;
        FadeVolume(fadeTime, 0);
    }

    /// <summary>Fades what is playing to another part of the volume.</summary>
    public void Fade(float fadeTime, float endVolume, float delayTime)
    {
        if (State == SoundState.Stop)
            return;
        _volumeRate = endVolume;
        State = SoundState.FadeIn;
        FadeVolume(fadeTime, delayTime);
    }

    /// <summary>Changes the main volume: at once, or where the running fade is going.</summary>
    public void SetVolume(float volume)
    {
        _volume = volume;
        if (State == SoundState.Play)
            _voice.Volume = EndVolume;
    }

    /// <summary>What is heard now.</summary>
    public float GetVolume() => _voice.Volume;

    public void Pause() => _voice.IsPaused = true;
    public void UnPause() => _voice.IsPaused = false;
    public void SetTimeScale(float timeScale) => _voice.Pitch = timeScale;

    public void ForgetCallbacks() => _completedCallback = null;

    float EndVolume => Math.Clamp(_volume * _volumeRate, 0, 1);

    void FadeVolume(float fadeTime, float delayTime)
    {
        (_isFading, _isDelay, _delayTime, _fadeTime, _elapsed, _startVolume) = (true, delayTime > 0, delayTime, fadeTime, 0, _voice.Volume);
        StepFade();
    }

    void StepFade()
    {
        _steppedIn = Time.Frame;
        if (_isDelay || _elapsed < _fadeTime - Rounding)
        {
            if (IsPause)
                return;
            if (_delayTime > Rounding)
            {
                _delayTime -= Time.Unscaled;
                return;
            }
            _isDelay = false;
            _voice.Volume = _fadeTime > 0 ? _startVolume + (EndVolume - _startVolume) * Math.Min(1, _elapsed / _fadeTime) : EndVolume;
            StartClip();
            _elapsed += Time.Unscaled;
            return;
        }
        _isFading = false;
        if (State == SoundState.FadeOut)
        {
            Stop();
            return;
        }
        _voice.Volume = EndVolume;
        StartClip();
        State = SoundState.Play;
    }

    /// <summary>Starts the sound once; a fade that lasts longer than it does not start it again.</summary>
    void StartClip()
    {
        if (_clip is null || State == SoundState.FadeOut)
            return;
        _voice.Play(_clip, _isLoop);
        _clip = null;
    }

    protected override void OnUpdate()
    {
        if (State == SoundState.Stop)
            return;
        if (_isFading && _steppedIn != Time.Frame)
            StepFade();
        if (_awaitsEnd && _clip is null && !_voice.IsPlaying && !IsPause)
            End();
    }

    void End()
    {
        _awaitsEnd = false;
        int play = _play;
        _completedCallback?.Invoke();
        // Who was called may have started the next sound here already.
        if (play == _play)
            Stop();
    }
}
