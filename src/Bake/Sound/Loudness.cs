using System.Runtime.Intrinsics;

namespace Bake.Sound;

/// <summary>How loud people find a sound, in LUFS: the measure of ITU-R BS.1770.</summary>
public static class Loudness
{
    /// <summary>A whole tune: quiet passages do not count.</summary>
    public static double OfMusic(Wave wave)
    {
        var blocks = Blocks(wave, 0.1, 4);
        double Mean(double gate) => blocks.Where(b => ToLufs(b) > gate).DefaultIfEmpty(0).Average();
        return ToLufs(Mean(ToLufs(Mean(-70)) - 10));
    }

    /// <summary>An effect: its loudest tenth of a second.</summary>
    public static double OfEffect(Wave wave) => ToLufs(Blocks(wave, 0.01, 10).Max());

    static double ToLufs(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    /// <summary>The power of all blocks of so many steps; each begins a step after the one before.</summary>
    static List<double> Blocks(Wave wave, double step, int steps)
    {
        int hop = (int)(step * Instrument.Rate), size = hop * steps;
        var after = new List<double> { 0 }; // each step: the power of all until then
        // Left and right at once, now and one and two samples ago: as played, behind the head, and as heard.
        Vector128<double> played1 = default, played2 = default, behind1 = default, behind2 = default, heard1 = default, heard2 = default;
        var sum = Vector128<double>.Zero;
        var (head, ear) = (Head, Ear);
        for (int i = 0, next = hop; i < wave.Left.Length; i++)
        {
            var played = Vector128.Create((double)wave.Left[i], wave.Right[i]);
            var behind = head.Pass(played, played1, played2, behind1, behind2);
            var heard = ear.Pass(behind, behind1, behind2, heard1, heard2);
            (played2, played1, behind2, behind1, heard2, heard1) = (played1, played, behind1, behind, heard1, heard);
            sum += heard * heard;
            if (i + 1 == next)
            {
                after.Add(Vector128.Sum(sum));
                next += hop;
            }
        }
        return after.Count > steps ? [.. after.Skip(steps).Zip(after, (end, start) => (end - start) / size)] : [Vector128.Sum(sum) / size];
    }

    /// <summary>The head in the way lifts the treble.</summary>
    static readonly Biquad Head = new(1681.97, 0.7072, 3.9998);

    /// <summary>The ear hardly hears the lowest bass.</summary>
    static readonly Biquad Ear = new(38.135, 0.5003, null);

    /// <summary>A high shelf of so many decibels, or a high pass when there are none.</summary>
    readonly struct Biquad
    {
        readonly double _b0, _b1, _b2, _a1, _a2;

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

        /// <param name="x1">What went in a sample ago.</param>
        /// <param name="y1">What came out then.</param>
        public Vector128<double> Pass(Vector128<double> x, Vector128<double> x1, Vector128<double> x2, Vector128<double> y1, Vector128<double> y2) =>
            _b0 * x + _b1 * x1 + _b2 * x2 - _a1 * y1 - _a2 * y2;
    }
}
