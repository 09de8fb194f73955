namespace Bake.Sound;

/// <summary>The mixing desk: places sounds in time and space, then adds one small room around all of them.</summary>
public sealed class Desk(double seconds)
{
    /// <summary>Seconds after which nothing rings any more.</summary>
    public const double Tail = 3;

    readonly float[] _left = Instrument.Silence(seconds + Tail);
    readonly float[] _right = Instrument.Silence(seconds + Tail);
    readonly float[] _room = Instrument.Silence(seconds + Tail);

    /// <param name="side">-1 is left, 1 is right.</param>
    /// <param name="room">How far away it stands, 0 to 1.</param>
    public void Add(float[] sound, double at, double volume, double side = 0, double room = 0.2)
    {
        int start = Math.Max(0, (int)(at * Instrument.Rate));
        float left = (float)(volume * Math.Cos((side + 1) * Math.PI / 4) * 1.414);
        float right = (float)(volume * Math.Sin((side + 1) * Math.PI / 4) * 1.414), far = (float)(volume * room);
        int length = Math.Min(sound.Length, _left.Length - start);
        for (int i = 0; i < length; i++)
        {
            _left[start + i] += sound[i] * left;
            _right[start + i] += sound[i] * right;
            _room[start + i] += sound[i] * far;
        }
    }

    /// <summary>
    /// The finished sound. When all of it loops, whatever still rings at the end is laid over the start:
    /// so no seam can be heard.
    /// </summary>
    /// <param name="loop">Second to which the end returns, or null when it plays once.</param>
    public Wave Finish(double? loop)
    {
        Room.AddTo(_left, _right, _room);
        if (loop is not { } back)
            return new Wave(Trim(_left), Trim(_right));
        int end = (int)(seconds * Instrument.Rate), start = (int)(back * Instrument.Rate);
        foreach (var side in new[] { _left, _right })
            for (int i = end; i < side.Length && start == 0; i++)
                side[i % end] += side[i];
        return new Wave(_left[..end], _right[..end], start);
    }

    /// <summary>Ends a sound when both sides have died away.</summary>
    float[] Trim(float[] side)
    {
        float silence = Math.Max(Wave.PeakOf(_left), Wave.PeakOf(_right)) / 700;
        int end = _left.Length;
        while (end > 1000 && Math.Abs(_left[end - 1]) < silence && Math.Abs(_right[end - 1]) < silence)
            end--;
        var kept = side[..end];
        int fade = Math.Min(end, 1500);
        for (int i = 1; i <= fade; i++)
            kept[^i] *= (i - 1) / (float)fade;
        return kept;
    }
}

/// <summary>A small office room: four echoes of unequal length that feed each other and lose their treble.</summary>
static class Room
{
    static readonly int[] Lengths = [1217, 1553, 1933, 2399];

    public static void AddTo(float[] left, float[] right, float[] send)
    {
        var lines = Lengths.Select(n => new double[n]).ToArray();
        var at = new int[4];
        var dull = new double[4];
        const int late = 760;
        for (int i = 0; i < send.Length; i++)
        {
            double sum = 0;
            for (int k = 0; k < 4; k++)
                sum += dull[k] += 0.55 * (lines[k][at[k]] - dull[k]);
            double fresh = i < late ? 0 : send[i - late];
            for (int k = 0; k < 4; k++)
            {
                lines[k][at[k]] = fresh + 0.84 * (dull[k] - sum / 2);
                at[k] = at[k] + 1 < Lengths[k] ? at[k] + 1 : 0;
            }
            left[i] += (float)(dull[0] - dull[2] * 0.7);
            right[i] += (float)(dull[1] - dull[3] * 0.7);
        }
    }
}
