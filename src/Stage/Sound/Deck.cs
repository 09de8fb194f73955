namespace Stage;

/// <summary>One start of a sound by a voice. Each is another object than the one before, so that starting the same sound again is noticed.</summary>
/// <param name="at">The sample it begins with.</param>
sealed class Start(Sound sound, bool loops, int at = 0)
{
    public Sound Sound => sound;
    public bool Loops => loops;
    public int At => at;
}

/// <summary>Plays one start of a sound at any speed. Only the thread that renders touches it.</summary>
sealed class Deck
{
    /// <summary>Sounds as fast as this are not asked for.</summary>
    const double MostStep = 8;

    /// <summary>What counts as silence.</summary>
    const float Silence = 1e-4f;

    // The samples around the place that is heard: one before it, and some after.
    readonly float[] _window = new float[2 * ((int)(Mixer.Chunk * MostStep) + 4)];
    int _filled, _end;
    double _at;

    Start? _start;
    Decoder? _decoder;
    int _next;
    float _left, _right;
    bool _isFresh;

    public bool IsFree => _start is null;

    public void Begin(Start? start)
    {
        (_start, _next, _isFresh) = (start, start?.At ?? 0, true);
        (_window[0], _window[1], _filled, _at, _end) = (0, 0, 1, 1, int.MaxValue);
        if (start?.Sound.Packets is { } packets)
            (_decoder ??= new()).Seek(packets, _next);
    }

    /// <summary>Adds the next samples. The volume glides to the one given, so that no change clicks.</summary>
    /// <param name="step">Samples of the sound for one that is heard.</param>
    /// <param name="rests">Falls silent and then waits where it is.</param>
    public void AddTo(Span<float> stereo, double step, float left, float right, bool rests)
    {
        if (_start is null)
            return;
        // A sound that loops begins with the echo of its own end, and would click unless it fades in.
        if (_isFresh)
            (_left, _right, _isFresh) = rests || _start.Loops ? (0, 0, false) : (left, right, false);
        if (rests)
        {
            if (_left < Silence && _right < Silence)
                return;
            (left, right) = (0, 0);
        }
        int frames = stereo.Length / 2;
        step = Math.Clamp(step * _start.Sound.Rate, 0, MostStep);
        Fill((int)(_at + frames * step) + 3);
        float leftStep = (left - _left) / (2 * frames), rightStep = (right - _right) / (2 * frames);
        for (int i = 0; i < stereo.Length; i += 2)
        {
            int at = (int)_at;
            float part = (float)(_at - at);
            var near = _window.AsSpan(2 * at - 2, 8);
            stereo[i] += _left * (part == 0 ? near[2] : Between(near[0], near[2], near[4], near[6], part));
            stereo[i + 1] += _right * (part == 0 ? near[3] : Between(near[1], near[3], near[5], near[7], part));
            (_left, _right, _at) = (_left + leftStep, _right + rightStep, _at + step);
        }
        int gone = (int)_at - 1;
        _window.AsSpan(2 * gone, 2 * (_filled - gone)).CopyTo(_window);
        (_filled, _at) = (_filled - gone, _at - gone);
        if (_end != int.MaxValue && (_end -= gone) < _at)
            _start = null;
    }

    /// <summary>The curve through the two middle samples that leaves each in the direction of its neighbours.</summary>
    static float Between(float a, float b, float c, float d, float part) =>
        b + 0.5f * part * (c - a + part * (2 * a - 5 * b + 4 * c - d + part * (3 * (b - c) + d - a)));

    /// <summary>Reads on until the window holds so many samples; silence follows the end.</summary>
    void Fill(int count)
    {
        var sound = _start!.Sound;
        while (_filled < count)
        {
            var room = _window.AsSpan(2 * _filled, 2 * (count - _filled));
            if (_next == sound.Length)
            {
                if (!_start.Loops || sound.LoopStart == sound.Length)
                {
                    room.Clear();
                    _end = Math.Min(_end, _filled);
                    _filled = count;
                    return;
                }
                _next = sound.LoopStart;
                if (sound.Packets is not null)
                    _decoder!.Loop();
            }
            int frames = Math.Min(room.Length / 2, sound.Length - _next);
            room = room[..(2 * frames)];
            if (sound.Samples is { } samples)
                for (int i = 0; i < room.Length; i++)
                    room[i] = samples[2 * _next + i] * (1 / 32768f);
            else
                _decoder!.Read(room);
            _next += frames;
            _filled += frames;
        }
    }
}
