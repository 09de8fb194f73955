namespace Bake.Sound;

/// <summary>What an instrument is asked for: one note, or one knock of an office thing.</summary>
/// <param name="Hertz">Pitch. Office things have their natural size at c4.</param>
/// <param name="Seconds">How long it is held. What is plucked or struck rings on by itself.</param>
/// <param name="Force">0 to 1: how hard.</param>
/// <param name="Glide">Pitch at the end, as a multiple of the pitch at the start.</param>
public readonly record struct Tone(double Hertz, double Seconds, double Force = 1, double Glide = 1);

/// <summary>Turns a tone into samples. There are four ways: pluck, strike, blow and rub.</summary>
public abstract record Instrument
{
    public const int Rate = Packets.Rate;
    protected const double C4 = 261.63;

    /// <summary>An office thing: it knocks, but plays no chords.</summary>
    public bool Office { get; init; }

    /// <summary>The note in the middle of its range.</summary>
    public int Home { get; init; } = 69;

    /// <summary>Loudness, so set that all are alike at home: then scores can write volumes by feeling.</summary>
    public double Gain { get; init; } = 1;

    public abstract float[] Play(Tone tone);

    protected static int Samples(double seconds) => Math.Max(1, (int)(seconds * Rate));

    /// <summary>
    /// For sounds that are added up. It is written at once: fresh memory that is read before it was ever written stops all cores for a moment,
    /// page by page.
    /// </summary>
    public static float[] Silence(double seconds)
    {
        var silence = GC.AllocateUninitializedArray<float>(Samples(seconds));
        Array.Clear(silence);
        return silence;
    }
}

/// <summary>White noise from -1 to 1, the same on every machine and in every run.</summary>
public struct Noise(uint seed)
{
    uint _state = seed * 2654435761 | 1;

    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state / 2147483648f;
    }
}

/// <summary>A filter with two poles: gives what lies below and what lies around its frequency.</summary>
public struct Filter
{
    double _first, _second, _hertz, _g;
    public double Low { get; private set; }
    public double Band { get; private set; }

    /// <param name="width">1 is broad, 0.02 whistles.</param>
    public void Push(double sample, double hertz, double width)
    {
        if (hertz != _hertz)
            _g = Math.Tan(Math.PI * Math.Min(_hertz = hertz, 18000) / Instrument.Rate);
        Band = (_first + _g * (sample - _second)) / (1 + _g * (_g + width));
        Low = _second + _g * Band;
        _first = 2 * Band - _first;
        _second = 2 * Low - _second;
    }
}
