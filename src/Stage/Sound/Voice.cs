namespace Stage;

/// <summary>
/// Plays one sound at a time. Whether it plays is a matter of the game's clock, so that a game without a sound device, or one
/// that runs faster than real time, goes the same way. What is heard follows by itself.
/// </summary>
public sealed class Voice
{
    /// <summary>Whoever stands at the far left is still heard a little by the right ear.</summary>
    const float Side = 0.75f;

    readonly MixerGroup _group;
    Start? _start, _last;
    double _rest;
    float _nearness = 1;

    // Of the thread that renders:
    Deck _deck = new(), _leaving = new();
    Start? _heard;

    internal Voice(MixerGroup group) => _group = group;

    /// <summary>Between 0 and 1.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>1 as it was made, 2 twice as fast and an octave higher.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>-1 is left, 1 is right.</summary>
    public float Pan { get; set; }

    /// <summary>Stands still where it is. A sound that is started meanwhile waits for its end.</summary>
    public bool IsPaused { get; set; }

    /// <summary>False when there is nothing to hear: paused, stopped, or a sound that plays once has ended.</summary>
    public bool IsPlaying => !IsPaused && _rest > 1e-6;

    /// <summary>How many seconds of its sound it has played, each round counted.</summary>
    public double Played { get; private set; }

    /// <summary>By how many semitones a jingle has to move to go with what is heard here after so many seconds more.</summary>
    public int KeyAfter(double seconds) => IsPlaying && _last?.Sound is { Keys: { Length: > 0 } keys } music
        ? keys[Math.Min(music.SampleAt(Played + seconds) * Sound.KeysASecond / music.Rate, keys.Length - 1)] : 0;

    /// <param name="played">Seconds after which somebody has left a sound that goes round: it goes on from there.</param>
    public void Play(Sound sound, bool loops = false, double played = 0)
    {
        (_rest, Played) = (loops ? double.PositiveInfinity : sound.Seconds, played);
        _last = played > 0 ? new(sound, loops, sound.SampleAt(played)) : sound.StartAfter(_last, Volatile.Read(ref _heard), loops);
        Volatile.Write(ref _start, _last);
    }

    /// <summary>Stops at once. A sound that has ended by the game's clock may ring out, if the device is a little behind.</summary>
    public void Stop()
    {
        if (_rest > 1e-6)
            Volatile.Write(ref _start, null);
        _rest = 0;
    }

    /// <summary>
    /// Lets it sound from a place, seen from the listener: full up to <paramref name="near"/>, silent from <paramref name="far"/> on.
    /// </summary>
    public void Place(Vector2 offset, float near, float far)
    {
        float distance = offset.Length();
        _nearness = Math.Clamp((far - distance) / (far - near), 0, 1);
        Pan = Side * offset.X / Math.Max(distance, near);
    }

    /// <summary>Lets it sound from nowhere in particular.</summary>
    public void Unplace() => (_nearness, Pan) = (1, 0);

    internal void Rejoin() =>
        Volatile.Write(ref _start, _last = _rest > 1e-6 ? new(_last!.Sound, _last.Loops, _last.Sound.SampleAt(Played)) : null);

    internal void Step()
    {
        if (!IsPlaying)
            return;
        _rest -= Pitch / 60.0;
        Played += Pitch / 60.0;
    }

    /// <summary>Adds what is heard of it. What it played before dies away beside the new sound, instead of ending in a click.</summary>
    internal void AddTo(Span<float> stereo, int rate)
    {
        if (Volatile.Read(ref _start) is var start && start != _heard)
        {
            _heard = start;
            if (!_deck.IsFree)
                (_deck, _leaving) = (_leaving, _deck);
            _deck.Begin(start);
        }
        float pitch = Pitch, volume = Volume * _nearness * _group.Volume;
        double step = Math.Max(pitch, 0) / rate;
        _leaving.AddTo(stereo, step, 0, 0, rests: true);
        _deck.AddTo(stereo, step, volume * Math.Min(1, 1 - Pan), volume * Math.Min(1, 1 + Pan), IsPaused || pitch <= 0);
    }
}
