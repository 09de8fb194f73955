namespace Bake.Art;

/// <summary>
/// Covers that close over the screen. Each tells for a place, in units of 640 × 1136, when it is covered, 0 to 1.
/// </summary>
static class Wipes
{
    public static readonly Dictionary<string, Func<float, float, float>> All = new()
    {
        ["torn"] = Torn, ["punched"] = Punched, ["stamps"] = Stamps, ["pleats"] = Pleats, ["confetti"] = Confetti, ["notes"] = Notes,
    };

    /// <summary>Two torn sheets meet in the middle.</summary>
    static float Torn(float x, float y)
    {
        var tear = 26 * MathF.Abs(x / 34 % 2 - 1) + 34 * MathF.Sin(x / 71) + 14 * MathF.Sin(x / 19);
        return MathF.Min(1, MathF.Min(y + tear + 20, 1136 - y - tear + 60) / 620);
    }

    /// <summary>A punched hole closes.</summary>
    static float Punched(float x, float y) => 1 - MathF.Sqrt((x - 320) * (x - 320) + (y - 568) * (y - 568)) / 660;

    /// <summary>One stamp after the other is stuck on, in rows.</summary>
    static float Stamps(float x, float y)
    {
        var (i, j) = ((int)(x / 128), (int)(y / 142));
        var order = (j * 5 + (j % 2 == 0 ? i : 4 - i)) / 40f;
        var (u, v) = (MathF.Abs(x - i * 128 - 64) / 64, MathF.Abs(y - j * 142 - 71) / 71);
        return order * .86f + .13f * MathF.Max(u, v);
    }

    /// <summary>A folded fan opens.</summary>
    static float Pleats(float x, float y)
    {
        var at = x / 640 * 6;
        return (at - MathF.Floor(at)) * .62f + y / 1136 * .36f;
    }

    /// <summary>Confetti grows together.</summary>
    static float Confetti(float x, float y)
    {
        var odd = (int)MathF.Floor(y / 64) % 2 * 37f;
        var (u, v) = ((x + odd) % 74 - 37, y % 64 - 32);
        return MathF.Min(1, MathF.Sqrt(u * u + v * v) / 50 * .6f + (x + y) / 1776 * .4f);
    }

    /// <summary>Sticky notes, higgledy-piggledy.</summary>
    static float Notes(float x, float y)
    {
        var first = 1f;
        foreach (var (px, py, cos, sin, r, when) in Thrown)
        {
            var (u, v) = ((x - px) * cos + (y - py) * sin, (y - py) * cos - (x - px) * sin);
            if (MathF.Abs(u) < r && MathF.Abs(v) < r)
                first = MathF.Min(first, when);
        }
        return first;
    }

    static readonly (float X, float Y, float Cos, float Sin, float Reach, float When)[] Thrown = [.. Throw(new(5))];

    static IEnumerable<(float, float, float, float, float, float)> Throw(Dicer d)
    {
        for (var i = 0; i < 64; i++)
        {
            var (x, y, turn, reach) = (i % 7 * 107f + d.Next(-34, 34), i / 7 % 9 * 142f + d.Next(-40, 40), d.Next(-.5f, .5f), d.Next(92, 118));
            var when = 1 - MathF.Pow(1 - d.Next(), 3.5f); // early notes are few, so that half the time covers half the picture
            yield return (x, y, MathF.Cos(turn), MathF.Sin(turn), reach, when);
        }
    }
}
