namespace Bake.Sound;

/// <summary>Paper, brushes, wind and tape: noise whose colour moves from one place to another.</summary>
/// <param name="From">Colour at the start, in hertz at c4.</param>
/// <param name="To">Colour at the end.</param>
/// <param name="Width">1 is a sigh, 0.05 a squeal.</param>
public sealed record Rub(double From, double To, double Width) : Instrument
{
    /// <summary>Part of the time in which it grows; the rest dies away.</summary>
    public double Peak { get; init; } = 0.3;

    /// <summary>Crackles a second: paper is many small snaps. 0 is smooth.</summary>
    public double Grain { get; init; }

    /// <summary>Beats a second, as of a page in the wind.</summary>
    public double Flutter { get; init; }

    /// <summary>It neither grows nor dies: for sounds that loop.</summary>
    public bool Steady { get; init; }

    public override float[] Play(Tone tone)
    {
        var sound = new float[Samples(tone.Seconds)];
        var noise = new Noise((uint)(tone.Hertz + From + To));
        Filter first = new(), second = new();
        double size = tone.Hertz / C4, snap = 1, strength = tone.Force * Gain / Math.Sqrt(Width);
        for (int i = 0; i < sound.Length; i++)
        {
            double part = i / (double)sound.Length;
            double shape = Steady ? Math.Min(1, Math.Min(i, sound.Length - i) / 400.0)
                : part < Peak ? part / Peak : Math.Pow((1 - part) / (1 - Peak), 1.6);
            if (Grain > 0 && (noise.Next() + 1) / 2 < Grain / Rate)
                snap = 0.4 + Math.Abs(noise.Next()) * 2;
            if (Grain > 0)
                snap *= 0.9975;
            if (Flutter > 0)
                shape *= 0.5 + 0.5 * Math.Sin(2 * Math.PI * Flutter * i / Rate);
            double hertz = size * From * Math.Pow(To / From * tone.Glide, part);
            first.Push(noise.Next(), hertz, Width);
            second.Push(first.Band * Width, hertz, Math.Max(Width, 0.3));
            sound[i] = (float)(second.Band * shape * snap * strength);
        }
        return sound;
    }
}
