using System.Collections.Concurrent;

namespace Bake.Sound;

/// <summary>A wind, a reed, a pipe, a bow: one wave, held as long as the note lasts.</summary>
/// <param name="Overtones">Strength of the nth overtone, counted from 1.</param>
/// <param name="Attack">Seconds to speak.</param>
/// <param name="Release">Seconds to fall silent.</param>
public sealed record Blow(Func<int, double> Overtones, double Attack, double Release) : Instrument
{
    const int Size = 1024;
    readonly ConcurrentDictionary<int, float[]> _waves = new(), _twins = new();

    /// <summary>Strength of the twin that <see cref="Play"/> lets drift against the wave.</summary>
    const double Uneven = 0.4;

    /// <summary>Depth in semitones. It sets in late, and the note itself is reached from just below, as players do.</summary>
    public double Vibrato { get; init; }

    /// <summary>Air beside the tone.</summary>
    public double Breath { get; init; }

    /// <summary>Overtones let through at full force; 0 lets all through. Brass opens with its loudness.</summary>
    public double Open { get; init; }

    /// <summary>Two voices so many hertz apart: the shimmer of an accordion.</summary>
    public double Beat { get; init; }

    public override float[] Play(Tone tone)
    {
        double top = tone.Hertz * Math.Max(1, tone.Glide);
        int overtones = Math.Clamp((int)(16000 / top), 1, 40);
        float[] wave = _waves.GetOrAdd(overtones, n => Draw(n, 0)), twin = _twins.GetOrAdd(overtones, n => Draw(n, 0.382));
        double seconds = Math.Max(tone.Seconds, Attack);
        var sound = new float[Samples(seconds + Release)];
        var noise = new Noise((uint)tone.Hertz);
        var air = new Filter();
        double phase = 0, second = 0.37, dull = 0, duller = 0;
        double fall = Math.Pow(10, -2.6 / (Release * Rate)), level = 0, bend = 1;
        int held = Samples(seconds);
        // No breath and no bow is even: each overtone swells and fades by itself.
        double start = tone.Hertz * 0.37 % 1 * 6.28, drift = 0, goesOn = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            double t = i / (double)Rate;
            if (i < held)
                level += (1 - level) * 3.5 / (Attack * Rate);
            else
                level *= fall;
            if (i % 32 == 0)
            {
                double sway = Math.Clamp((t - 0.25) * 3, 0, 1) * Math.Sin(2 * Math.PI * 5.3 * t) - 1.5 * Math.Exp(-t / 0.025);
                bend = Math.Pow(2, Vibrato * sway / 12) * Math.Pow(tone.Glide, Math.Min(1, t / seconds));
                goesOn = (0.3 * Math.Sin(5.1 * t + start) + 0.14 * Math.Sin(13.7 * t + 2 * start) - drift) / 32;
            }
            double step = tone.Hertz * bend / Rate;
            double s = At(wave, phase += step - Beat / 2 / Rate);
            s += Uneven * At(twin, phase + (drift += goesOn));
            if (Beat != 0)
                s = 0.6 * (s + At(wave, second += step + Beat / 2 / Rate));
            if (Open > 0)
            {
                double pass = Math.Min(0.9, 6.28 * step * (1 + Open * level * tone.Force));
                dull += pass * (s - dull);
                duller += pass * (dull - duller);
                s = duller;
            }
            if (Breath > 0)
            {
                air.Push(noise.Next(), tone.Hertz * 2, 0.5);
                s += air.Band * Breath * (0.3 + 2 * Math.Exp(-t / 0.03));   // most air goes into the first moment
            }
            sound[i] = (float)(s * level * tone.Force * Gain);
        }
        int end = Math.Min(sound.Length, 200);
        for (int i = 1; i <= end; i++)
            sound[^i] *= i / (float)end;
        return sound;
    }

    /// <summary>One turn of the wave, with only so many overtones as the pitch leaves room for.</summary>
    /// <param name="lag">Scatters them: each begins at another part of its turn.</param>
    float[] Draw(int overtones, double lag)
    {
        var wave = new float[Size + 1];
        double power = 0;
        for (int n = 1; n <= overtones; n++)
        {
            double strength = Overtones(n);
            power += strength * strength;
            if (lag > 0 && n == 1)
                strength *= 0.3; // or the whole tone would sway
            for (int i = 0; i <= Size; i++)
                wave[i] += (float)(strength * Math.Sin(2 * Math.PI * (n * i / (double)Size + lag * n * n)));
        }
        float even = (float)(0.5 / Math.Sqrt(power));
        for (int i = 0; i <= Size; i++)
            wave[i] *= even;
        return wave;
    }

    static double At(float[] wave, double phase)
    {
        double at = (phase - Math.Floor(phase)) * Size;
        int i = (int)at;
        return wave[i] + (wave[i + 1] - wave[i]) * (at - i);
    }
}
