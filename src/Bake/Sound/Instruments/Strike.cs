namespace Bake.Sound;

/// <summary>One of the pitches that ring when a thing is struck.</summary>
/// <param name="Ratio">Its pitch, as a multiple of the note.</param>
/// <param name="Seconds">Until it has died away, at c4.</param>
public readonly record struct Mode(double Ratio, double Gain, double Seconds);

/// <summary>A struck thing rings in a few dying tones, after a short knock of noise.</summary>
public sealed record Strike(params Mode[] Modes) : Instrument
{
    /// <summary>The knock: its strength, its colour in hertz and its seconds.</summary>
    public (double Gain, double Hertz, double Seconds) Knock { get; init; } = (0, 1000, 0.01);

    /// <summary>How much higher the tones start; they fall at once. It makes the thump of a stamp.</summary>
    public double Drop { get; init; }

    /// <summary>A thing of the office: its modes are written in hertz.</summary>
    public static Strike Thing(params Mode[] modes) =>
        new([.. modes.Select(m => m with { Ratio = m.Ratio / C4 })]) { Office = true, Home = 60 };

    public override float[] Play(Tone tone)
    {
        double size = Math.Sqrt(C4 / tone.Hertz);
        double longest = Math.Max(Knock.Seconds, Modes.Max(m => m.Seconds)) * size;
        var sound = Silence(longest);
        foreach (var mode in Modes)
            Ring(sound, mode, tone, size);
        if (Knock.Gain > 0)
            AddKnock(sound, tone);

        int soft = Math.Min(sound.Length, 30);   // a felt edge of less than a millisecond, so that nothing clicks
        for (int i = 0; i < soft; i++)
            sound[i] *= i / (float)soft;
        return sound;
    }

    void Ring(float[] sound, Mode mode, Tone tone, double size)
    {
        double hertz = tone.Hertz * mode.Ratio;
        if (hertz > Rate * 0.45)
            return;
        double seconds = mode.Seconds * size, dying = Math.Pow(10, -3 / (seconds * Rate));
        // Hard strokes wake the upper tones more than soft ones.
        double x = 0, y = mode.Gain * Gain * tone.Force * (mode.Ratio > 1 ? 0.4 + 0.6 * tone.Force : 1);
        double cos = 0, sin = 0;
        int length = Math.Min(sound.Length, Samples(seconds));
        for (int i = 0; i < length; i++)
        {
            if (i % 32 == 0 && (i == 0 || Drop > 0 || tone.Glide != 1))
            {
                double drop = 1 + Drop * Math.Exp(-i / (0.012 * Rate));
                double turn = 2 * Math.PI * hertz * drop * Math.Pow(tone.Glide, i / (double)length) / Rate;
                (sin, cos) = Math.SinCos(turn);
            }
            (x, y) = ((x * cos + y * sin) * dying, (y * cos - x * sin) * dying);
            sound[i] += (float)x;
        }
    }

    void AddKnock(float[] sound, Tone tone)
    {
        var noise = new Noise((uint)(tone.Hertz * 16));
        var colour = new Filter();
        double dying = Math.Pow(10, -3 / (Knock.Seconds * Rate)), strength = Knock.Gain * Gain * tone.Force;
        int length = Math.Min(sound.Length, Samples(Knock.Seconds));
        double hertz = Office ? Knock.Hertz * tone.Hertz / C4 : Knock.Hertz;
        for (int i = 0; i < length; i++, strength *= dying)
        {
            colour.Push(noise.Next(), hertz, 0.8);
            sound[i] += (float)(colour.Band * strength);
        }
    }
}
