namespace Q8206.Util;

/// <summary>What a player does. One that is <see cref="Stop"/> is free.</summary>
public enum SoundState { None, Stop, Play, FadeOut, FadeIn }

/// <summary>What a player is used for. An <see cref="Se3D"/> has a place.</summary>
public enum SoundType { None, Bgm, Se, Se3D }

/// <summary>Name of a tune or of an effect; the other one is none.</summary>
public readonly record struct SoundName(BgmDefine Bgm, SeDefine Se)
{
    public static implicit operator SoundName(BgmDefine bgm) => new(bgm, SeDefine.None);
    public static implicit operator SoundName(SeDefine se) => new(BgmDefine.None, se);

    public override string ToString() => Se == default ? $"music {Bgm}" : $"{Se}";
}

/// <summary>
/// Plays one sound at a time, from an optional delay and a fade in to its end or a fade out. All of it counts unscaled
/// time, so music goes on and fades while the game stands still. The <see cref="SoundManager"/> keeps a fixed number.
/// </summary>
public sealed class SoundPlayer(string mixerGroup) : Adulation
{
    const float Se3dMinDistance = 5, Se3dMaxDistance = 20;

    /// <summary>A remaining time shorter than this is only a rounding error, and counts as over.</summary>
    const float Rounding = 1e-4f;

    readonly Voice _voice = Engine.Current.Mixer.AddVoice(mixerGroup);

    float _volume = 1, _volumeRate = 1;
    readonly Waiters _waiting = new();
    Waiters _following = new();
    Action? _stopCallback;

    // The sound that has been asked for and has not started yet.
    Sound? _clip;
    double _played;

    // The running fade: it begins after a delay, at the volume that was heard then.
    bool _isFading, _isDelay, _thenPauses;
    float _delayTime, _fadeTime, _elapsed, _startVolume;
    long _steppedIn;

    // Whether the end of a sound that plays once is still to come.
    bool _awaitsEnd;

    Camera? _listener;

    public SoundState State { get; private set; } = SoundState.Stop;
    public SoundType Type { get; private set; }
    public SoundName Sound { get; private set; }

    public BgmDefine Bgm => Sound.Bgm;
    public SeDefine Se => Sound.Se;
    public bool IsPlaying => State is SoundState.Play or SoundState.FadeIn;
    public bool IsPause => _voice.IsPaused;
    public bool IsLoop { get; private set; }

    /// <summary>For how many seconds its sound has been playing.</summary>
    public double Played => _voice.Played;

    /// <inheritdoc cref="Voice.KeyAfter"/>
    public int KeyAfter(double seconds) => _voice.KeyAfter(seconds);

    /// <summary>How many sounds it has started, with which a caller can tell whether his own is still the present one.</summary>
    public int Starts { get; private set; }

    /// <param name="mainVolume">The player's setting for music or effects.</param>
    /// <param name="endVolume">This sound's own part of it.</param>
    /// <param name="adulationTrans">The node from whose place a positional effect is heard.</param>
    /// <param name="played">Where in the tune to begin, in seconds, if it was interrupted before.</param>
    public void FadeInPlay(Sound audioClip, float mainVolume, float endVolume, SoundType type, SoundName sound, float fadeTime, float delayTime,
        bool isLoop = false, float timeScale = 1, Node? adulationTrans = null, double played = 0)
    {
        Starts++;
        _voice.Stop();
        _voice.Volume = 0;
        (_clip, _played, IsLoop, _volume, _volumeRate) = (audioClip, played, isLoop, mainVolume, endVolume);
        (State, Type, Sound) = (SoundState.FadeIn, type, sound);
        UnPause();
        SetTimeScale(timeScale);
        SetPlace(adulationTrans);
        _waiting.Cancel();
        _awaitsEnd = !isLoop;
        FadeVolume(fadeTime, delayTime);
    }

    public void Play(Sound audioClip, float mainVolume, float endVolume, SoundType type, SoundName sound, bool isLoop = false, float timeScale = 1,
        Node? constraintTrans = null) =>
        FadeInPlay(audioClip, mainVolume, endVolume, type, sound, 0, 0, isLoop, timeScale, constraintTrans);

    /// <summary>Ends when a sound that plays once has ended by itself. If it is stopped before, whoever waits is cancelled.</summary>
    public Task Ended => _waiting.Add();

    public void Stop()
    {
        var callback = _stopCallback;
        _stopCallback = null;
        callback?.Invoke();
        Reset();
    }

    void Reset()
    {
        (_isFading, _isDelay, _awaitsEnd, _clip) = (false, false, false, null);
        (State, Type, Sound, _volume, _volumeRate) = (SoundState.Stop, SoundType.None, default, 0, 0);
        _voice.Stop();
        SetTimeScale(1);
        UnPause();
        // Otherwise the last battle would stay in memory, with its pictures, until this player is used again.
        _listener = null;
        SetAdulationTransform(null);
        _waiting.Cancel();
        _following.Cancel();
    }

    /// <summary>Fades out and then stops, without its stop callback. What follows silence does not wait for a fade.</summary>
    public void FadeOutStop(float fadeTime)
    {
        if (State == SoundState.Stop)
            return;
        _following.Cancel();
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

    /// <summary>Fades out and then pauses, until it is faded in and continued.</summary>
    public void FadePause(float fadeTime)
    {
        Fade(fadeTime, 0, 0);
        if (_isFading)
            _thenPauses = true;
        else
            Pause();
    }

    /// <summary>
    /// Ends when the sound that is fading out has stopped; at once if there is none, or if it is paused. Only the last one to wait goes
    /// on, and nobody if something else is played before.
    /// </summary>
    public Task FadedOut()
    {
        _following.Cancel();
        return State == SoundState.FadeOut && !IsPause ? _following.Add() : Task.CompletedTask;
    }

    /// <summary>Changes the main volume: at once, or where the running fade is going.</summary>
    public void SetVolume(float volume)
    {
        _volume = volume;
        if (State == SoundState.Play)
            _voice.Volume = EndVolume;
    }

    /// <summary>The volume at this moment.</summary>
    public float GetVolume() => _voice.Volume;

    public void Pause() => _voice.IsPaused = true;
    public void UnPause() => _voice.IsPaused = false;
    public void SetTimeScale(float timeScale) => _voice.Pitch = timeScale;

    /// <summary>Runs once, when the sound is stopped or has ended, but not after a fade out.</summary>
    public void SetStopCallback(Action? callback) => _stopCallback = callback;

    public void ForgetCallbacks()
    {
        _stopCallback = null;
        _waiting.Cancel();
        _following.Cancel();
    }

    float EndVolume => Math.Clamp(_volume * _volumeRate, 0, 1);

    void SetPlace(Node? target)
    {
        SetAdulationTransform(target);
        _voice.Unplace();
        if (Type != SoundType.Se3D)
            return;
        _listener = (target?.Space as Stage.World)?.Camera;
        WorldPosition = target?.WorldPosition ?? default;
        Place();
    }

    void Place() =>
        _voice.Place(WorldPosition - (_listener is { IsGone: false } ? _listener.WorldPosition : default), Se3dMinDistance, Se3dMaxDistance);

    void FadeVolume(float fadeTime, float delayTime)
    {
        (_isFading, _isDelay, _thenPauses) = (true, delayTime > 0, false);
        (_delayTime, _fadeTime, _elapsed, _startVolume) = (delayTime, fadeTime, 0, _voice.Volume);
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
            var following = _following;
            _following = new(); // these are not cancelled with the rest
            Reset();
            following.Tell();
            return;
        }
        _voice.Volume = EndVolume;
        StartClip();
        State = SoundState.Play;
        if (_thenPauses)
            Pause();
    }

    /// <summary>Starts the sound once; a fade that lasts longer than it does not start it again.</summary>
    void StartClip()
    {
        if (_clip is null || State == SoundState.FadeOut)
            return;
        _voice.Play(_clip, IsLoop, _played);
        _clip = null;
    }

    protected override void OnUpdate()
    {
        if (State == SoundState.Stop)
            return;
        if (Type == SoundType.Se3D)
        {
            base.OnUpdate();
            Place();
        }
        if (_isFading && _steppedIn != Time.Frame)
            StepFade();
        if (_awaitsEnd && _clip is null && !_voice.IsPlaying && !IsPause)
            End();
    }

    void End()
    {
        _awaitsEnd = false;
        int start = Starts;
        _waiting.Tell();
        // Whoever waited may already have started the next sound on this player.
        if (start == Starts)
            Stop();
    }
}
