namespace Bake.Sound;

/// <summary>How loud people find a sound, in LUFS: the measure of ITU-R BS.1770.</summary>
public static class Loudness
{
    /// <summary>A whole tune: quiet passages do not count.</summary>
    public static double OfMusic(Wave wave)
    {
        var blocks = Blocks(wave, 0.4, 0.1);
        double Mean(double gate) => blocks.Where(b => ToLufs(b) > gate).DefaultIfEmpty(0).Average();
        return ToLufs(Mean(ToLufs(Mean(-70)) - 10));
    }

    /// <summary>An effect: its loudest tenth of a second.</summary>
    public static double OfEffect(Wave wave) => ToLufs(Blocks(wave, 0.1, 0.01).Max());

    static double ToLufs(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    static List<double> Blocks(Wave wave, double seconds, double step)
    {
        int size = (int)(seconds * Instrument.Rate), hop = (int)(step * Instrument.Rate);
        var sums = new double[wave.Left.Length + 1];
        Ear left = new(), right = new();
        double leftSum = 0, rightSum = 0;
        for (int i = 0; i < wave.Left.Length; i++)
        {
            double l = left.Hear(wave.Left[i]), r = right.Hear(wave.Right[i]);
            sums[i + 1] = (leftSum += l * l) + (rightSum += r * r);
        }
        var blocks = new List<double>();
        for (int i = 0; i == 0 || i + size < sums.Length; i += hop)
            blocks.Add((sums[Math.Min(i + size, sums.Length - 1)] - sums[i]) / size);
        return blocks;
    }

    /// <summary>The head in the way lifts the treble; the ear hardly hears the lowest bass.</summary>
    struct Ear()
    {
        Biquad _shelf = new(1681.97, 0.7072, 3.9998), _pass = new(38.135, 0.5003, null);

        public double Hear(double sample) => _pass.Push(_shelf.Push(sample));
    }

    /// <summary>A high shelf of so many decibels, or a high pass when there are none.</summary>
    struct Biquad
    {
        readonly double _b0, _b1, _b2, _a1, _a2;
        double _x1, _x2, _y1, _y2;

        public Biquad(double hertz, double q, double? decibels)
        {
            double k = Math.Tan(Math.PI * hertz / Instrument.Rate), a0 = 1 + k / q + k * k;
            if (decibels is { } lift)
            {
                double high = Math.Pow(10, lift / 20), band = Math.Pow(high, 0.4997);
                (_b0, _b1, _b2) = ((high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0);
            }
            else
                (_b0, _b1, _b2) = (1, -2, 1);
            (_a1, _a2) = (2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
        }

        public double Push(double x)
        {
            double y = _b0 * x + _b1 * _x1 + _b2 * _x2 - _a1 * _y1 - _a2 * _y2;
            (_x2, _x1, _y2, _y1) = (_x1, x, _y1, y);
            return y;
        }
    }
}
