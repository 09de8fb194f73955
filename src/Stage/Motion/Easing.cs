namespace Stage;

/// <summary>How a motion spreads over its time. The numbers are those that the game's tables use.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
    InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce,
    Flash, InFlash, OutFlash, InOutFlash,
}

public static class Easing
{
    /// <summary>How far a back motion overshoots unless told otherwise: a tenth of the way.</summary>
    public const float Overshoot = 1.70158f;

    /// <summary>The share of the way done at a share of the time.</summary>
    /// <param name="overshoot">Of back motions; the amplitude of elastic ones (1 at least); the number of flashes.</param>
    /// <param name="period">Of elastic motions, as a share of the time; 0 takes 0.3.</param>
    public static float At(this Ease ease, float time, float overshoot = Overshoot, float period = 0)
    {
        time = Math.Clamp(time, 0, 1);
        if (ease == Ease.Linear)
            return time;
        if (ease >= Ease.Flash)
            return Flash(ease, time, overshoot);
        // In runs a curve as it is, Out turns it round, InOut joins two halves.
        int family = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(family, time, overshoot, period),
            1 => 1 - In(family, 1 - time, overshoot, period),
            _ when time < 0.5f => In(family, time * 2, BothEnds(family, overshoot), period) / 2,
            _ => 1 - In(family, 2 - time * 2, BothEnds(family, overshoot), period) / 2,
        };
    }

    /// <summary>Each half of a back motion is half as long, so it swings farther to look the same.</summary>
    static float BothEnds(int family, float overshoot) => family == 8 ? overshoot * 1.525f : overshoot;

    static float In(int family, float t, float overshoot, float period) => family switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1)),
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => Elastic(t, overshoot, period),
        8 => t * t * ((overshoot + 1) * t - overshoot),
        _ => Bounce(t),
    };

    static float Elastic(float t, float amplitude, float period)
    {
        if (t is 0 or 1)
            return t;
        if (period <= 0)
            period = 0.3f;
        amplitude = Math.Max(amplitude, 1);
        float shift = period / (2 * MathF.PI) * MathF.Asin(1 / amplitude);
        return -amplitude * MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - shift) * 2 * MathF.PI / period);
    }

    /// <summary>A ball that falls to 1 and hops ever lower, seen backwards.</summary>
    static float Bounce(float t)
    {
        t = 1 - t;
        float hop = t < 1 / 2.75f ? 0 : t < 2 / 2.75f ? 1.5f : t < 2.5f / 2.75f ? 2.25f : 2.625f;
        float floor = hop switch { 0 => 0, 1.5f => 0.75f, 2.25f => 0.9375f, _ => 0.984375f };
        t -= hop / 2.75f;
        return 1 - (7.5625f * t * t + floor);
    }

    /// <summary>There and back in even strokes, which grow, fade, or do both.</summary>
    static float Flash(Ease ease, float t, float strokes)
    {
        strokes = Math.Max(1, MathF.Round(strokes));
        float at = t * strokes, stroke = MathF.Min(MathF.Floor(at), strokes - 1);
        float value = stroke % 2 == 0 ? at - stroke : stroke + 1 - at;
        return value * ease switch { Ease.InFlash => t, Ease.OutFlash => 1 - t, Ease.InOutFlash => 1 - MathF.Abs(2 * t - 1), _ => 1 };
    }
}

/// <summary>A curve through keys, smooth and never beyond the keys that it joins.</summary>
public sealed class Curve(params (float Time, float Value)[] keys)
{
    public float At(float time)
    {
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            if (time > keys[i].Time)
                continue;
            float width = keys[i].Time - keys[i - 1].Time, t = (time - keys[i - 1].Time) / width;
            float a = keys[i - 1].Value, b = keys[i].Value, t2 = t * t, t3 = t2 * t;
            return (2 * t3 - 3 * t2 + 1) * a + (3 * t2 - 2 * t3) * b + ((t3 - 2 * t2 + t) * Slope(i - 1) + (t3 - t2) * Slope(i)) * width;
        }
        return keys[^1].Value;
    }

    float Slope(int i)
    {
        if (i == 0 || i == keys.Length - 1)
            return 0;
        float before = (keys[i].Value - keys[i - 1].Value) / (keys[i].Time - keys[i - 1].Time);
        float after = (keys[i + 1].Value - keys[i].Value) / (keys[i + 1].Time - keys[i].Time);
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }
}
