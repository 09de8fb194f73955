namespace Bake.Sound;

/// <summary>
/// A plucked string: a pulse runs round in a delay line as long as one period,
/// and each round takes away some treble and some strength.
/// </summary>
/// <param name="Bright">0 is a thumb on gut, 1 a nail on steel.</param>
/// <param name="Ring">Seconds until a middle c has died away.</param>
public sealed record Pluck(double Bright, double Ring) : Instrument
{
    /// <summary>Where the string is plucked, as a part of its length. Near the end it twangs.</summary>
    public double Place { get; init; } = 0.2;

    /// <summary>Seconds for the hand to silence the string when the note is over.</summary>
    public double Damp { get; init; } = 0.12;

    public override float[] Play(Tone tone)
    {
        double period = Rate / tone.Hertz, treble = 0.5 - 0.42 * Bright;
        int length = (int)(period - treble - 0.1);
        double rest = period - treble - length, allpass = (1 - rest) / (1 + rest);
        var line = Pulse(length, tone.Force);

        double ring = Ring * Math.Pow(C4 / tone.Hertz, 0.4);
        double keep = Math.Pow(10, -3 * period / Rate / ring);
        var sound = new float[Samples(Math.Min(tone.Seconds + Damp, ring))];
        int held = Samples(tone.Seconds), touch = Samples(0.004 * (1 - Bright));   // a soft finger does not click
        double before = 0, input = 0, output = 0;
        for (int i = 0, at = 0; i < sound.Length; i++, at = at + 1 == length ? 0 : at + 1)
        {
            double now = line[at], dull = (now + treble * (before - now)) * keep;
            before = now;
            output = allpass * (dull - output) + input;   // a fraction of a sample more, for the right pitch
            input = dull;
            line[at] = output;
            double hand = i < touch ? i / (double)touch : i < held ? 1 : Math.Max(0, 1 - (i - held) / (Damp * Rate));
            sound[i] = (float)(output * hand * tone.Force * Gain);
        }
        return sound;
    }

    /// <summary>The wave at the moment the string is let go. Soft, broad fingers round it off.</summary>
    double[] Pulse(int length, double force)
    {
        var line = new double[length];
        line[0] = 1;
        line[(int)(length * Place)] -= 1;
        double dull = 1 - Bright, weight = 1.3 - 0.5 * force;
        foreach (double breadth in new[] { 0.15 * dull + 0.01, 0.03 * dull * dull + 0.002 })
        {
            double soft = Math.Exp(-1 / (breadth * weight * length)), last = 0;
            for (int i = 0; i < length * 3; i++)   // three times round, since the string has no beginning
            {
                double shape = line[i % length] * (1 - soft) * Math.Sqrt(length);
                last = shape + soft * last;
                if (i >= length * 2)
                    line[i % length] = last;
            }
        }
        return line;
    }
}
