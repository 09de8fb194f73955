namespace Stage;

/// <summary>
/// The game's clock. A frame always counts 1/60 s of unscaled time; <see cref="Speed"/> and pause change only how much
/// scaled time it brings, so that everything can run faster than real without a window and still go the same way.
/// </summary>
public static class Time
{
    public const float FrameStep = 1f / 60;
    /// <summary>The step of <see cref="Node.OnFixedUpdate"/> in scaled seconds.</summary>
    public const float FixedStep = 0.02f;
    static double _untilFixed;

    /// <summary>How fast play runs: 1 is normal, 0 stands still. A pause leaves it as it is.</summary>
    public static float Speed { get; set; } = 1;

    public static bool IsPaused { get; set; }

    /// <summary><see cref="Speed"/>, or 0 in a pause.</summary>
    public static float Scale => IsPaused ? 0 : Speed;

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Unscaled seconds of a frame, for menus, which move while the game stands still.</summary>
    public static float Unscaled => FrameStep;

    /// <summary>Frames since the start.</summary>
    public static long Frame { get; private set; }

    /// <summary>Scaled and unscaled seconds since the start, as of this frame.</summary>
    public static double Now { get; private set; }
    public static double UnscaledNow => Frame / 60.0;

    /// <summary>
    /// Real seconds since the start, which go on while the computer sleeps. A run without a window, faster than real,
    /// replaces the source by the game's own clock.
    /// </summary>
    public static double Real => RealSource();

    public static Func<double> RealSource { get; set; } = static () => AwakeClock.Seconds;

    /// <summary>The computer's date and time of day, which its owner may change at any moment; a script brings its own.</summary>
    public static TimeProvider Calendar { get; set; } = TimeProvider.System;

    /// <summary>Advances by one frame and answers how many fixed steps fall into it.</summary>
    internal static int Advance()
    {
        Frame++;
        Delta = FrameStep * Scale;
        Now += Delta;
        _untilFixed += Delta;
        int steps = (int)(_untilFixed / FixedStep + 1e-4);
        _untilFixed = Math.Max(0, _untilFixed - steps * (double)FixedStep);
        return steps;
    }

    internal static void Reset()
    {
        (Speed, IsPaused, Delta, Frame, Now, _untilFixed) = (1, false, 0, 0, 0, 0);
        (RealSource, Calendar) = (static () => AwakeClock.Seconds, TimeProvider.System);
    }
}
